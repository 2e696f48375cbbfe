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
  List<Reward> Gachas;  // The amount of each entry is the number of crates of that kind.
  std::vector<ReceivedRewardRarity> ReceivedRewards;  // The contents of all crates.
  const Map<LootTable>* LootTables = nullptr;
  Text GachaOrigin;  // Reported to analytics.
};

struct GachaViewFields {
  Ref<Button> _openButton, _openAllButton, _continueButton;
  Ref<Button> _nextRewardsButton, _previousRewardsButton;  // Turn the pages with the contents of the crate.
  Ref<SceneObject> _skipControl;  // Calls Skip(). Shown while the opening of a crate can be skipped.
};

// The buttons over the scene in which crates are opened. The view counts the crates and selects the contents
// of each. The scene's GachaSequenceManager presents these, and calls HandleQuit() after the last crate.
class GachaView final : public TessarinView,
                        public ILocalizedView,
                        public IUserDataView,
                        public ISessionSpriteView,
                        public IGameContentView,
                        GachaViewFields {
 public:
  using Parameters = GachaViewData;
  using ReceivedRewards = std::vector<ReceivedRewardRarity>;

  // Raised when the player opens one crate or all remaining ones. The view waits for the task before it
  // offers the next crate.
  using OpenEvent = Event<Task<>(const ReceivedRewards&, const Text&)>;
  OpenEvent OnOpenCrate, OnOpenAllCrates;
  Event<const Reward&> OnRefreshGachaRequested;  // Raised when this crate has to be shown.
  Event<> OnContinue, OnNextRewards, OnPreviousRewards, OnSkip;
  Event<> OnQuitRequested;  // Raised before the view closes.

  bool IsRemainingGachas() const { return !_data.Gachas.empty(); }
  // Returns the rewards that have not been presented.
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
  // After an opening the scene still shows the old crate, so no event is raised for the next one.
  void RefreshDisplay(bool shouldDisplay, bool isSequenceEnded);
  Steps OpenCrate();
  Steps OpenAllCrates();
  Steps Present(OpenEvent GachaView::* event, ReceivedRewards rewards);
  ReceivedRewards TakeRewardsOfNextCrate();
  void CountCrateDown();

  GachaViewData _data;
  std::int32_t _currentGachaAmount = 0;  // The number of crates left of the first kind.
  bool _isOpeningCrates = false;
};

}  // namespace Tessarin
