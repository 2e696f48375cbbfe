/*
 * Shows one line of dialogue at a time, with the speaker's name, title and portrait. Each
 * UpdateDialog() call replaces this content and decides through isRaycastBlockingEnabled whether
 * the view takes touches. A tap on the background, or the back key in its place, raises
 * OnNextDialogRequested; the view does not advance by itself but waits for the next
 * UpdateDialog().
 */
#include "View/Tutorial/DialogView.h"

#include "Utilities/Constants/Characters.h"
#include "View/Tutorial/DialogNames.h"
#include "View/Widgets/PressIfShown.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/text/Format.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::DialogView, Tessarin::TessarinView, Tessarin::DialogViewFields>;

namespace Tessarin {

void DialogView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_skipButton->onClicked, [this] { OnSkipSequenceRequested(); });
  Listen(_backgroundButton->onClicked, [this] { OnNextDialogRequested(); });
}

// It leads on, as a tap does.
bool DialogView::BackRequested(bool) {
  // A view that lets touches through leaves the key to others. During an input block the key
  // counts as used but presses nothing.
  return GetCanvasGroup()->blocksTouches &&
         (IsCurrentlyBlockingInput() || PressIfShown(_backgroundButton->object()));
}

void DialogView::UpdateDialog(const Dialog& dialog, Ref<Sprite> characterSprite, const Text& actorId,
                              const Text& formatStringLocID, bool isRaycastBlockingEnabled) {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _characterName->setText(texts.GetText(format(Constants::Dialogs::kActorNameTemplate, actorId)));
  _characterTitle->setText(texts.GetText(format(Constants::Dialogs::kActorTitleTemplate, actorId)));
  // The placeholder's value is itself a key, so it is looked up first.
  _lineText->setText(formatStringLocID ? texts.GetText(dialog.id, {texts.GetText(formatStringLocID)})
                                       : texts.GetText(dialog.id));

  _skipButton->object().setActive(isRaycastBlockingEnabled && dialog.isSequenceSkippable);
  _tapHint->setActive(isRaycastBlockingEnabled);
  GetCanvasGroup()->blocksTouches = isRaycastBlockingEnabled;

  const bool isLeft = ParseDialogName<DataModels::DialogOrientation>(dialog.orientation) ==
                      DataModels::DialogOrientation::Left;
  // Both sides get the sprite, but only the side named by the orientation is shown.
  _leftCharacterImage->setSprite(characterSprite);
  _rightCharacterImage->setSprite(std::move(characterSprite));
  SetPortraitShown(*_leftCharacterImage, isLeft);
  SetPortraitShown(*_rightCharacterImage, !isLeft);
}

// Sets the alpha as well as the active state, so activating the object alone does not bring back a
// portrait that was hidden here.
void DialogView::SetPortraitShown(Picture& portrait, bool isShown) {
  portrait.object().setActive(isShown);
  Color color = portrait.color();
  color.a = isShown ? 1.0f : 0.0f;
  portrait.setColor(color);
}

void DialogView::OnStartClosing() {
  TessarinView::OnStartClosing();
  // Their sprites may go before the view has faded out.
  SetPortraitShown(*_leftCharacterImage, false);
  SetPortraitShown(*_rightCharacterImage, false);
}

}  // namespace Tessarin
