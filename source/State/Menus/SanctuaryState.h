#pragma once
#include "GameData/Rewards.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class SanctuaryView;
struct PopupData;

// The sanctuary, with the player's level and masteries. He may change his name here.
class SanctuaryState final : public TessarinStateBase, public IBackableState {
 public:
  StateContext GetBackStateData() const override { return {.Type = ContextType::Sanctuary, .Focus = ""}; }

 protected:
  void OnEnter() override;
  void OnExit() override;

 private:
  bool MayEditName() const;
  void HandleOpenEditNameRequested();
  void HandleEditNamePopupClosed(const std::shared_ptr<PopupData>& popup);
  Task<> ShowRewardsAsync(Text origin, List<Reward> displayedRewards, List<Reward> allRewards);

  Ref<SanctuaryView> _sanctuaryView;
};

}  // namespace Tessarin
