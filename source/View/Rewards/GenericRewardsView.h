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

// Lists what the player has received. When he collects it, the rewards fly to their counters:
//
//   auto* view = sessionUI->ShowView<GenericRewardsView>({.Rewards = rewards, .DoobersView = doobers});
//   view->OnUnfreezeRewards.add(this, &ShopState::HandleUnfreezeRewards);
//
// Shown again while it is open, it first hands over the rewards that it had.
class GenericRewardsView final : public TessarinView,
                                 public ILocalizedView,
                                 public IUserDataView,
                                 public ISessionSpriteView,
                                 public IRewardView,
                                 public ITooltipControllerView,
                                 GenericRewardsViewFields {
 public:
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;

  // With it, the rewards that a subscription has raised stand out.
  struct VIPData {
    bool ShouldHighlightVIPRewards = false;
    List<Text> VipPerkSources;
  };
  struct Parameters {
    List<Reward> Rewards;
    Text TitleKey = "generic_Reward_Display_title";
    Text DescriptionKey = "generic_Reward_Display_desc";  // Blank: without a description.
    Ref<Tessarin::DoobersView> DoobersView;               // Null if nothing is to fly.
    Ref<const Transform> DooberStartTarget;               // Null for the place in the icons' configurations.
    bool HaveAlreadyBeenRewarded = false;                 // The wallet has the rewards already.
    bool OpenGacha = false;  // Lists what was in the crates instead of the crates.
    std::optional<VIPData> VipData;
  };
  static List<Reward> ToRewards(const List<ReceivedReward>& receivedRewards);

  Event<> OnCollectRequested;  // Raised before the view closes.
  // While it closes: the rewards that it has shown, whose counters may move now, and all that it was given.
  Event<const List<Reward>&, const List<Reward>&> OnUnfreezeRewards;

  bool BackRequested(bool isFTUECurrentlyPlaying) override;  // Only the button closes the view.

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
  List<Reward> _rewardsList = noItems;  // The part of the given rewards that is shown.
};

}  // namespace Tessarin
