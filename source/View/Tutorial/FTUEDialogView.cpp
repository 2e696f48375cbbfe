/*
 * Shows tutorial lines in a small box that moves to one of nine places within its area.
 * UpdateDialog() fills in the texts and stores the place, but the box can move only after
 * onStart() has measured _reach. Whichever of the two comes last therefore calls MoveBox() with
 * both values known. A tap on the background or the back key asks for the next line.
 */
#include "View/Tutorial/FTUEDialogView.h"

#include "Utilities/Constants/Characters.h"
#include "View/Tutorial/DialogNames.h"
#include "View/Widgets/PressIfShown.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/text/Format.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::FTUEDialogView, Tessarin::TessarinView,
                               Tessarin::FTUEDialogViewFields>;

namespace Tessarin {

void FTUEDialogView::onStart() {
  TessarinView::onStart();
  // Half the free space: an area of 1000 by 600 and a box of 400 by 200 give a reach of 300 by
  // 200.
  _reach = (_contentRect->size() - _dialogRect->size()) * 0.5f;
  constexpr Vec2 middle{0.5f, 0.5f};
  _dialogRect->setAnchors(middle, middle);
  // Added once in the view's life and not at each opening, so onDestroyed() removes it.
  _backgroundButton->onClicked.add(this, [this] { OnNextDialogRequested(); });
  MoveBox();
}

void FTUEDialogView::onDestroyed() {
  _backgroundButton->onClicked.remove(this);
  TessarinView::onDestroyed();
}

// It leads on, as a tap does.
bool FTUEDialogView::BackRequested(bool) {
  // Without touch blocking the key is left to others; during an input block it is used up without
  // a press.
  return GetCanvasGroup()->blocksTouches &&
         (IsCurrentlyBlockingInput() || PressIfShown(_backgroundButton->object()));
}

void FTUEDialogView::UpdateDialog(const Dialog& dialog, Ref<Sprite> characterSprite, const Text& actorId,
                                  const Text& /*formatStringLocID*/, bool isRaycastBlockingEnabled) {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _characterName->setText(texts.GetText(format(Constants::Dialogs::kActorNameTemplate, actorId)));
  _characterTitle->setText(texts.GetText(format(Constants::Dialogs::kActorTitleTemplate, actorId)));
  _dialogText->setText(GetWording(dialog.id, texts));
  _characterImage->setSprite(std::move(characterSprite));
  _tapHint->setActive(isRaycastBlockingEnabled);
  GetCanvasGroup()->blocksTouches = isRaycastBlockingEnabled;

  _dialogPosition = ParseDialogName<DataModels::DialogPosition>(dialog.position);
  if (_reach) MoveBox();
}

std::string FTUEDialogView::GetWording(const Text& line, const ILocalizationProvider& texts) {
  const Text forKeys = line + "_keys";
  if (KeyNames->empty() || !texts.ContainsKey(forKeys)) return texts.GetText(line);
  std::vector<std::string> names;
  // The order of KeyNames decides which value of the text each name becomes.
  for (const std::string& key : *KeyNames) names.push_back(texts.GetText(key));
  return texts.GetText(forKeys, std::vector<FormatArgument>(names.begin(), names.end()));
}

// The positions are numbered row by row, three in each.
void FTUEDialogView::MoveBox() {
  const int place = static_cast<int>(_dialogPosition);
  // Place 0 gives column -1 and row 1, the upper left; place 4 is the middle; place 5 gives column
  // 1 and row 0, a move by _reach->x to the right.
  const int column = place % 3 - 1, row = 1 - place / 3;
  _dialogRect->setAnchoredPosition(
      {_reach->x * static_cast<float>(column), _reach->y * static_cast<float>(row)});
}

}  // namespace Tessarin
