#pragma once
#include "Data/Popups/PopupData.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

class AssetLoaderController;

struct PopupFields {
  bool _isUsingSnapshot = true;  // Shows a blurred picture of the screen behind the popup.
  // From its opening on, it ignores touches and the back key for so long: they were meant for what was there before.
  // The player needs longer for one that he hasn't asked for.
  float _secondsBeforeInput = 0.4f;
};

// Base of the views that the PopupController shows. The Parameters of a popup are its record:
//
//   using Parameters = std::shared_ptr<InformationPopupData>;
//   _data = args.Read<Parameters>();                        // In PrepareOpening() or UpdateData().
//   _loader = GetAssetLoader(args);                         // If it loads assets.
//
// The controller deactivates the popup as soon as it starts to close, which ends a closing animation and
// skips OnEndClosing(). So release the record in OnStartClosing().
class Popup : public TessarinView, public ILocalizedView, public IBlurredView, PopupFields {
 public:
  using Parameters = std::shared_ptr<PopupData>;

  void RequestClose() { OnCloseRequested(); }  // Templates bind their close buttons to this.
  bool BackRequested(bool isFTUECurrentlyPlaying) override;
  // The blurred picture comes and goes with it.
  void Show() override;
  void Hide() override;

  Event<> OnCloseRequested;
  std::shared_ptr<PopupData> Data;  // The latest record of this session. Set after the popup has opened.

 protected:
  static Ref<AssetLoaderController> GetAssetLoader(const Args& args);  // Null outside a session.

  Steps DoOpen() override;
  Steps DoClose() override;
  void onDestroyed() override;

 private:
  BlurredScreenshotter* GetSnapshot() const;  // Null if it shows none.
  Steps ShowOverSnapshot();

  std::shared_ptr<Routine> _showing;
};

}  // namespace Tessarin
