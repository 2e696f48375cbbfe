/*
 * Describes a view that receives its rewards through Parameters and asks to be closed through an
 * event. The rewards are stored, because they arrive before the view is ready to show them.
 */
#pragma once
#include "GameData/Rewards.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

class ItemPoolingScrollHandler;

struct LevelUpViewFields {
  Ref<Button> _claimButton;
  Text _levelUpTitleKey;
  Ref<Label> _levelUpTitleText, _levelText;
  Ref<ItemPoolingScrollHandler> _rewardsContainer;
};

// Announces a new level of the player with its rewards. Its owner closes it on request.
class LevelUpView final : public TessarinView,
                          public ILocalizedView,
                          public IUserDataView,
                          public ISessionSpriteView,
                          public IRewardView,
                          public ITooltipControllerView,
                          LevelUpViewFields {
 public:
  struct Parameters {
    List<Reward> Rewards;
  };

  // Raised by a click on the claim button. The click handler does nothing else, so without a
  // listener the view stays open.
  Event<> OnCloseRequested;

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;

 private:
  void ShowRewards();

  // Set by UpdateData and read by ShowRewards, which may run only once the opening has ended.
  List<Reward> _rewardsList;
};

}  // namespace Tessarin
