#pragma once
#include "GameData/LootTables.h"
#include "GameData/Rewards.h"
#include "View/Sanctuary/ReceivedRewardRarity.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
}

namespace Tessarin {

struct GachaViewData {
  List<Reward> Gachas;  // Stacks of crates: the amount of each is how many there are.
  std::vector<ReceivedRewardRarity> ReceivedRewards;  // Everything that is in the crates.
  const Map<LootTable>* LootTables = nullptr;
  Text GachaOrigin;  // For analytics.
};

struct GachaViewFields {
  Ref<Button> _openButton, _openAllButton, _continueButton;
  Ref<Button> _nextRewardsButton, _previousRewardsButton;  // They turn the pages of what was in the crate.
  Ref<SceneObject> _skipControl;  // Calls Skip(). It shows while a crate opens and waits for nothing.
};

// The buttons over a scene in which crates are opened. It counts the crates and picks out what is in each; the scene's
// GachaSequenceManager presents that, and calls HandleQuit() after the last one.
class GachaView final : public TessarinView,
                        public ILocalizedView,
                        public IUserDataView,
                        public ISessionSpriteView,
                        public IGameContentView,
                        GachaViewFields {
 public:
  using Parameters = GachaViewData;
  using ReceivedRewards = std::vector<ReceivedRewardRarity>;

  // The player opens one crate, or all that are left. The view waits for the task before it offers the next one.
  using OpenEvent = Event<Task<>(const ReceivedRewards&, const Text&)>;
  OpenEvent OnOpenCrate, OnOpenAllCrates;
  Event<const Reward&> OnRefreshGachaRequested;  // This crate is to be shown.
  Event<> OnContinue, OnNextRewards, OnPreviousRewards, OnSkip;
  Event<> OnQuitRequested;  // The view is about to close.

  bool IsRemainingGachas() const { return !_data.Gachas.empty(); }
  // Those that were not presented.
  ReceivedRewards TakeRemainingRewards() { return std::exchange(_data.ReceivedRewards, {}); }
  const Button& ContinueButton() const;
  void AreArrowsActive(bool active);
  void Skip() { OnSkip(); }
  void HandleQuit();

 protected:
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void onUpdate() override;

 private:
  // After an opening the scene still shows the old crate, so nobody is told of the next one.
  void RefreshDisplay(bool shouldDisplay, bool isSequenceEnded);
  Steps OpenCrate();
  Steps OpenAllCrates();
  Steps Present(OpenEvent GachaView::* event, ReceivedRewards rewards);
  ReceivedRewards TakeRewardsOfNextCrate();
  void CountCrateDown();

  GachaViewData _data;
  std::int32_t _currentGachaAmount = 0;  // Crates that are left in the first stack.
  bool _isOpeningCrates = false;
};

}  // namespace Tessarin
