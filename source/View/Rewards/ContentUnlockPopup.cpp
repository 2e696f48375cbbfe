/*
 * Fills the popup from the unlock record on opening, and gives its pooled parts back on closing.
 * PrepareOpening logs an error and stops if the record or its title is missing; otherwise it sets
 * the texts, the images and the buttons. The lines and buttons taken from pools are noted in
 * _shownTexts and _shownButtons, which OnStartClosing empties.
 */
#include "View/Rewards/ContentUnlockPopup.h"

#include "Data/Popups/PlayerPopupData.h"
#include "GameData/ContentUnlocks.h"
#include "Utilities/Logging/Loggers.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Popups/PopupButton.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ContentUnlockPopup, Tessarin::Popup,
                               Tessarin::ContentUnlockPopupFields>;
template struct reflect::Class<Tessarin::ChapterCompletePopup, Tessarin::ContentUnlockPopup>;

namespace Tessarin {

void ContentUnlockPopup::onCreated() {
  Popup::onCreated();
  // Kept before an opening can replace it, so that ShowImages can go back to it for a record
  // without a centre sprite.
  _defaultCentreSprite = _centreImage->sprite();
}

void ContentUnlockPopup::PrepareOpening(const Args& args) {
  Popup::PrepareOpening(args);
  const Parameters data = args.Read<Parameters>();
  const ContentUnlock* unlock = data->ContentUnlockData;
  if (!unlock)
    return Loggers::UIViewController->LogError("ContentUnlockPopup",
                                               "ContentUnlockPopup: Missing ContentUnlockData");
  // ShowTexts takes the first title without a check of its own, so the list needs at least one
  // entry.
  if (unlock->titleTexts.empty())
    return Loggers::UIViewController->LogError("ContentUnlockPopup",
                                               "ContentUnlockPopup: Missing TitleTexts in ContentUnlockData");
  ShowTexts(*unlock);
  ShowImages(*data);
  for (const ContentUnlockButton& button : unlock->buttons) AddButton(button, data);
  if (_newTag) _newTag->setActive(unlock->showNewTag);
}

void ContentUnlockPopup::ShowTexts(const ContentUnlock& unlock) {
  _titleText->setText(GetText(unlock.titleTexts.front()));
  for (const ContentUnlockText& text : unlock.unlockTexts) {
    auto& line = _unlockTextPooler->SpawnFromPool<Label>(_unlockTextParentTransform.get(), true, Vec3{},
                                                         Vec3{1, 1, 1});
    line.setText(GetText(text));
    _shownTexts.emplace_back(&line);
  }
}

std::string ContentUnlockPopup::GetText(const ContentUnlockText& text) const {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  // A blank main key gives an empty text without a lookup. The parameters are keys too: they are
  // translated first and then put into the main text.
  if (isBlank(text.mainLocalizationKey)) return "";
  std::vector<std::string> parameters;
  for (const Text& key : text.parameterLocalizationKeys) parameters.push_back(texts.GetText(key));
  return texts.GetText(text.mainLocalizationKey,
                       std::vector<FormatArgument>(parameters.begin(), parameters.end()));
}

void ContentUnlockPopup::ShowImages(const ContentUnlockPopupData& data) {
  ShowOrHide(*_leftImage, data.LeftSprite);
  ShowOrHide(*_rightImage, data.RightSprite);
  _centreImage->setSprite(data.CentreSprite ? data.CentreSprite : _defaultCentreSprite);
}

void ContentUnlockPopup::AddButton(const ContentUnlockButton& definition, const Parameters& data) {
  const auto* type = std::ranges::find(_buttonTypes, definition.type, &ContentUnlockPopupButton::Type);
  // A type without an entry in _buttonTypes adds no button; the other buttons still appear.
  if (type == _buttonTypes.end()) return;
  auto& button =
      type->Pool->SpawnFromPool<PopupButton>(_buttonParentTransform.get(), true, Vec3{}, Vec3{1, 1, 1});
  // The click handler holds its own share of the data and a copy of the chapter's id, so it
  // doesn't depend on the references passed to this method.
  button.Setup(
      GetLocalizationProvider()->GetText(definition.localizationKey), nullptr,
      [this, data, chapterId = Text(definition.chapterId)] {
        data->OnChapterSelected(chapterId);
        RequestClose();
      },
      false);
  _shownButtons.push_back({&button, type->Pool});
}

void ContentUnlockPopup::OnStartClosing() {
  // The exchange empties the member before the loop, so a second call can't return the same line
  // twice.
  for (const Ref<Label>& line : std::exchange(_shownTexts, {}))
    _unlockTextPooler->ReturnToPool(line->object());
  for (const ShownButton& shown : std::exchange(_shownButtons, {})) {
    // The pool may hand this button out again, and its old listener would still select the old
    // chapter.
    shown.Button->RemoveListeners();
    shown.Pool->ReturnToPool(shown.Button->object());
  }
  Popup::OnStartClosing();
}

}  // namespace Tessarin
