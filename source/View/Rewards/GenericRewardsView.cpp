/*
 * Shows received rewards in a list and hands them over when that list is dismissed or replaced.
 * UpdateData() stores the parameters and works out which rewards to list. The cells are filled by
 * OnEndOpening(), or at once by UpdateData() if the view has already opened. Collecting and
 * withdrawing both close the view, and OnStartClosing() then calls HandOverRewards().
 */
#include "View/Rewards/GenericRewardsView.h"

#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rewards/RewardsUtils.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/ItemPoolingScrollHandler.h"
#include "View/Sanctuary/ReceivedRewardRarity.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/UI/ViewController.h"

template struct reflect::Class<Tessarin::GenericRewardsView, Tessarin::TessarinView,
                               Tessarin::GenericRewardsViewFields>;

namespace Tessarin {

// Each reward keeps the id of its crate. Lists then show the crate, which is opened afterwards.
List<Reward> GenericRewardsView::ToRewards(const List<ReceivedReward>& receivedRewards) {
  List<Reward> rewards = noItems;
  for (const ReceivedReward& each : receivedRewards) {
    const ReceivedRewardRarity origin{each, {}};
    Reward& reward = rewards.emplace_back(RewardsUtils::ToReward(each));
    reward.itemSpecificData.groupId = origin.GetGroupId();
    reward.itemSpecificData.groupUniqueId = origin.GetGroupUniqueId();
  }
  return rewards;
}

void GenericRewardsView::UpdateData(const Args& args) {
  TessarinView::UpdateData(args);
  // Has to run before _shown is replaced, because the previous rewards, their DoobersView and
  // their start target are still read from it.
  if (IsOpen()) HandOverRewards();
  _shown = args.Read<Parameters>();
  _rewardsList.clear();
  GetRewardController()->GetRewardsToDisplay(_shown.Rewards, _rewardsList, _shown.OpenGacha);

  _rewardsContainer->IsAnimated = false;
  _rewardsContainer->Initialize(RewardServicesOf(*this));
  _rewardsContainer->EmptyScroll();
  _rewardsText->setText(GetLocalizationProvider()->GetText(_shown.TitleKey));
  const bool hasDescription = !isBlank(_shown.DescriptionKey);
  _rewardsDescription->object().setActive(hasDescription);
  if (hasDescription) _rewardsDescription->setText(GetLocalizationProvider()->GetText(_shown.DescriptionKey));
  // In any other state the cells wait for OnEndOpening().
  if (GetState() == Aldoran::UI::ViewState::Opened) ShowRewards();
}

void GenericRewardsView::OnStartOpening() {
  TessarinView::OnStartOpening();
  Listen(_collectButton->onClicked, &GenericRewardsView::HandleCollectClicked);
}

void GenericRewardsView::OnEndOpening() {
  TessarinView::OnEndOpening();
  ShowRewards();
}

void GenericRewardsView::ShowRewards() {
  Map<DisplayedReward> aggregated = noItems;
  AggregateRewardsForDisplay(_rewardsList, aggregated, GetUserDataController()->GetWallet(),
                             _shown.HaveAlreadyBeenRewarded);
  const VIPData vip = _shown.VipData.value_or(VIPData());
  _rewardsContainer->SetData(aggregated, vip.ShouldHighlightVIPRewards, vip.VipPerkSources);
}

void GenericRewardsView::HandleCollectClicked() {
  OnCollectRequested();
  GetController()->Close(this);
}

void GenericRewardsView::Withdraw() {
  // Both lists have to be empty before Close(), since closing hands over whatever they still hold.
  _rewardsList = _shown.Rewards = noItems;
  GetController()->Close(this);
}

void GenericRewardsView::OnStartClosing() {
  HandOverRewards();
  TessarinView::OnStartClosing();
}

// Takes the rewards out of _rewardsList, so a second call before the next UpdateData() passes an
// empty first list. _shown.Rewards stays and is passed again as the second.
void GenericRewardsView::HandOverRewards() {
  // Copies, because listeners may show the view again with others.
  const List<Reward> displayed = std::exchange(_rewardsList, noItems), all = _shown.Rewards;
  // Crates are opened next. Then everything flies together.
  const bool hasCrates = std::ranges::any_of(
      displayed, [this](const Reward& each) { return GetRewardController()->IsRewardAGacha(each); });
  // One crate holds back the icons of the whole list. For 50 coins and a crate, hasCrates is true
  // and ShowDoobers() is skipped, but the event still passes both rewards.
  if (_shown.DoobersView && !hasCrates) _shown.DoobersView->ShowDoobers(displayed, _shown.DooberStartTarget);
  OnUnfreezeRewards(displayed, all);
}

// Going back doesn't collect the rewards or close the view here. It returns true whether or not
// there was a tooltip to hide.
bool GenericRewardsView::BackRequested(bool) {
  GetTooltipController()->TryHideTooltip();
  return true;
}

}  // namespace Tessarin
