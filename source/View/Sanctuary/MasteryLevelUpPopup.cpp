/*
 * Fills and empties the popup that announces a mastery's new level. UpdateData takes the shared
 * data, writes the title, level and icon, and leaves the reward list empty but ready for use.
 * OnEndOpening fills that list once the popup is open, and OnStartClosing empties it again.
 */
#include "View/Sanctuary/MasteryLevelUpPopup.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/PlayerPopupData.h"
#include "Data/Rewards/LevelProgressionUtils.h"
#include "Data/Rewards/RewardsUtils.h"
#include "GameData/GameContent.h"
#include "View/Rewards/ItemPoolingScrollHandler.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::MasteryLevelUpPopup, Tessarin::Popup,
                               Tessarin::MasteryLevelUpPopupFields>;

namespace Tessarin {

void MasteryLevelUpPopup::UpdateData(const Args& args) {
  Popup::UpdateData(args);
  _data = args.Read<Parameters>();
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  const Text& family = _data->Mastery->master;
  _titleText->setText(texts.GetText("sanctuary_MasteryIncreased_title",
                                    {texts.GetText(format("sanctuary_dinoFamily_{0}_name", family))}));
  // The data counts levels from 0 and the screen from 1, so a Level of 3 is shown as 4.
  _levelText->setText(texts.GetText("int_number", {_data->Level + 1}));
  _masteryIconImage->setSprite(GetSessionSpritesContainer()->GetSprite(format("UI_Icon_{0}", family)));
  _rewardsContainer->IsAnimated = false;
  // Emptied here as well as on closing, so that new data doesn't start with the cells of the old.
  _rewardsContainer->EmptyScroll();
  _rewardsContainer->Initialize(RewardServicesOf(*this));
}

void MasteryLevelUpPopup::OnStartOpening() {
  Popup::OnStartOpening();
  for (const Ref<Button>& button : {_closeButton, _backgroundButton})
    Listen(button->onClicked, &MasteryLevelUpPopup::RequestClose);
}

// The backend's answer with the new level may have brought other rewards too.
void MasteryLevelUpPopup::OnEndOpening() {
  Popup::OnEndOpening();
  if (_data->RewardList.empty()) return;
  List<Reward> predicted;
  // Works out the rewards that belong to the level just reached. The filter gets them together
  // with the rewards that were received, because the latter can contain more.
  LevelProgressionUtils::FillMasteryLevelUpRewards(
      _data->Level, GetGameDefinitionDataController()->GetGameContent(), *GetUserDataController(),
      _data->Mastery->master, predicted);
  _rewardsContainer->SetRewards(RewardsUtils::FilterByPredictedRewards(_data->RewardList, predicted),
                                GetUserDataController()->GetWallet(), /*haveAlreadyBeenRewarded=*/true);
}

void MasteryLevelUpPopup::OnStartClosing() {
  Popup::OnStartClosing();
  _rewardsContainer->EmptyScroll();
}

bool MasteryLevelUpPopup::BackRequested(bool isFTUECurrentlyPlaying) {
  // The || stops once a tooltip was hidden, so the first press of back closes only the tooltip and
  // the next one reaches the popup.
  return GetTooltipController()->TryHideTooltip() || Popup::BackRequested(isFTUECurrentlyPlaying);
}

}  // namespace Tessarin
