#pragma once
#include "Data/Rules/RewardDisplay.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"
#include "framework/Vantor/API/Models/Common.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

class DoobersView;
class ItemPoolingScrollHandler;

struct GenericRewardsViewFields {
  Ref<Label> _rewardsText, _rewardsDescription;
  Ref<ItemPoolingScrollHandler> _rewardsContainer;
  Ref<Button> _collectButton;
};

// Lists rewards that the player has received. When the player collects them, their icons fly to the counters:
//
//   auto* view = sessionUI->ShowView<GenericRewardsView>({.Rewards = rewards, .DoobersView = doobers});
//   view->OnUnfreezeRewards.add(this, &ShopState::HandleUnfreezeRewards);
//
// If it is shown again while it is open, it first raises OnUnfreezeRewards for the previous rewards.
class GenericRewardsView final : public TessarinView,
                                 public ILocalizedView,
                                 public IUserDataView,
                                 public ISessionSpriteView,
                                 public IRewardView,
                                 public ITooltipControllerView,
                                 GenericRewardsViewFields {
 public:
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;

  // Highlights the rewards that a subscription has increased.
  struct VIPData {
    bool ShouldHighlightVIPRewards = false;
    List<Text> VipPerkSources;
  };
  struct Parameters {
    List<Reward> Rewards;
    Text TitleKey = "generic_Reward_Display_title";
    Text DescriptionKey = "generic_Reward_Display_desc";  // No description is shown if it is blank.
    Ref<Tessarin::DoobersView> DoobersView;               // If null, no icons fly.
    Ref<const Transform> DooberStartTarget;  // If null, the icons start where their configurations say.
    bool HaveAlreadyBeenRewarded = false;    // Whether the wallet contains the rewards already.
    bool OpenGacha = false;                  // Lists the contents of crates instead of the crates.
    std::optional<VIPData> VipData;
  };
  static List<Reward> ToRewards(const List<ReceivedReward>& receivedRewards);

  Event<> OnCollectRequested;  // Raised before the view closes.
  // Raised while the view closes. Passes the rewards that it has shown, whose counters may now show their new
  // amounts, and all rewards that it was given.
  Event<const List<Reward>&, const List<Reward>&> OnUnfreezeRewards;

  // Closes the view when the player doesn't get the rewards after all. No icons fly, and OnUnfreezeRewards passes none.
  void Withdraw();

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;

 private:
  void ShowRewards();
  void HandOverRewards();
  void HandleCollectClicked();

  Parameters _shown;
  List<Reward> _rewardsList = noItems;  // The given rewards that are worth showing.
};

}  // namespace Tessarin
