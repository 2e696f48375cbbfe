#include "View/Popups/Popup.h"

#include "Core/AssetLoader/AssetLoaderController.h"
#include "View/Popups/BlurredScreenshotter.h"
#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::Popup, Tessarin::TessarinView, Tessarin::PopupFields>;
template struct engine::Callable<&Tessarin::Popup::RequestClose>;

namespace Tessarin {

Ref<AssetLoaderController> Popup::GetAssetLoader(const Args& args) {
  return args.Get<Ref<AssetLoaderController>>(1);
}

Steps Popup::DoOpen() {
  startRoutine(PauseInputForSeconds(_secondsBeforeInput));
  if (auto* snapshot = GetSnapshot()) snapshot->Activate();
  co_yield endOfFrame;  // The screenshot is taken then.
  co_yield TessarinView::DoOpen();
}

void Popup::Hide() {
  stopRoutine(std::exchange(_showing, nullptr));
  TessarinView::Hide();
  if (auto* snapshot = GetSnapshot()) snapshot->Deactivate();
}

void Popup::Show() {
  if (IsOpen() && GetSnapshot())
    _showing = startRoutine(ShowOverSnapshot());
  else
    TessarinView::Show();
}

// The popup itself isn't to be in the picture.
Steps Popup::ShowOverSnapshot() {
  GetSnapshot()->Activate();
  co_yield endOfFrame;
  TessarinView::Show();
}

Steps Popup::DoClose() {
  if (auto* snapshot = GetSnapshot()) snapshot->Deactivate();
  co_yield TessarinView::DoClose();
}

// The map's popups go with the map, also one that comes while a mission begins and that nobody has closed.
void Popup::onDestroyed() {
  if (auto* snapshot = GetSnapshot(); snapshot && IsOpen()) snapshot->Deactivate();
  TessarinView::onDestroyed();
}

BlurredScreenshotter* Popup::GetSnapshot() const {
  return _isUsingSnapshot ? GetBlurredScreenshotter().get() : nullptr;
}

bool Popup::BackRequested(bool isFTUECurrentlyPlaying) {
  if (IsCurrentlyBlockingInput()) return true;  // Nor is it meant for the screen behind it.
  if (!AcceptsBackKey(isFTUECurrentlyPlaying)) return false;
  RequestClose();
  return true;
}

}  // namespace Tessarin
