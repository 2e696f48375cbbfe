/*
 * Fills a message popup from its record and keeps its pooled buttons in step with that record.
 * Each PrepareOpening hands the old buttons back to the pool and spawns one for each entry, whose
 * clicks call back into the record. The back key goes to the same buttons, and _timesOpened tells
 * that loop when a press has brought in new content.
 */
#include "View/Popups/InformationPopup.h"

#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Popups/PopupButton.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::InformationPopup, Tessarin::Popup, Tessarin::InformationPopupFields>;
template struct engine::Callable<&Tessarin::InformationPopup::ClosePopup>;

namespace Tessarin {

void InformationPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  const Parameters data = args.Read<Parameters>();
  ++_timesOpened;

  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _title->setText(texts.GetText(data->TitleLocalizationKey));
  _description->setText(
      texts.GetText(data->DescriptionLocalizationKey, ToFormat(data->DescriptionLocalizationArguments)));

  // The view is reused, so the previous record's listener has to go first, or a click would reach
  // that record too.
  _backgroundButton->removeAllListeners();
  _backgroundButton->onClicked.add(this, [data] { data->OnBackgroundPressed(); });

  RemoveButtons();
  for (const auto& button : data->Buttons)
    AddButton(button, button == data->Buttons.back() ? nullptr : _secondaryButtonSprite);
}

void InformationPopup::AddButton(const std::shared_ptr<PopupButtonData>& data,
                                 const Ref<Sprite>& defaultSprite) {
  auto& button =
      _buttonPooler->SpawnFromPool<PopupButton>(_buttonTransform.get(), true, Vec3{}, Vec3{1, 1, 1});
  _activeButtons.emplace_back(&button);
  button.Setup(
      GetLocalizationProvider()->GetText(data->LocalizationKey), data->Sprite ? data->Sprite : defaultSprite,
      [data] { data->OnPressed(); }, data->ShouldInvokeWhenBackIsPressed);
}

void InformationPopup::RemoveButtons() {
  // The exchange empties _activeButtons before the first button goes back, so the member holds no
  // button that is already in the pool.
  for (const Ref<PopupButton>& button : std::exchange(_activeButtons, {})) {
    button->RemoveListeners();
    _buttonPooler->ReturnToPool(button->object());
  }
}

bool InformationPopup::BackRequested(bool) {
  if (IsCurrentlyBlockingInput() || !CanRequestBackAction) return true;
  // A press may bring the next message into this same view, and the key was not meant for that one.
  const int opening = _timesOpened;
  // The counter is compared before each press. The loop uses an index because a press can refill
  // _activeButtons, which would invalidate an iterator.
  for (std::size_t i = 0; opening == _timesOpened && i < _activeButtons.size(); ++i)
    _activeButtons[i]->BackButtonPressed();
  return true;
}

}  // namespace Tessarin
