#pragma once
#include "State/Sequences/SequenceManager.h"
#include "View/Sanctuary/ReceivedRewardRarity.h"

namespace DataModels {
struct Reward;
}  // namespace DataModels

namespace engine {
class SkinnedRenderer;
class Timeline;
}  // namespace engine

namespace Tessarin {

class GachaLootWidget;
class GachaView;
class GenericRewardsView;
class TessarinStateMachine;

struct GachaLootWidgetOrder {
  Ref<Tessarin::GachaLootWidget> GachaLootWidget;
  std::int32_t Order = 0;  // The widget is used only when a page has more rewards than this number.
};

struct GachaSequenceManagerFields {
  Text _autoSkipTrackName = "Auto Skip Track";
  Ref<Timeline> _openCrateSequence;  // It must be in the director from the start.
  // The widgets of one page, in the order in which they are filled.
  List<GachaLootWidgetOrder> _gachaLootWidget;
  Ref<SceneObject> _gachaObject;           // The crate.
  std::int32_t _switchingItemsTime = 200;  // Milliseconds between two pages.
};

// A component of the scenes in which crates are opened. It plays the opening, shows the content page by page
// while the timeline waits for the player, and lists all of it at the end. After the last crate it asks the
// GachaView to close.
//
// When all crates are opened at once, the timeline skips each part that begins with a SkipPartGacha clip, up
// to the next marker of the auto-skip track. These markers must call PassAutoSkipPoint().
class GachaSequenceManager final : public SequenceManager, GachaSequenceManagerFields {
 public:
  using Reward = DataModels::Reward;
  using ReceivedRewards = std::vector<ReceivedRewardRarity>;

  void Init(Ref<GachaView> gachaView, TessarinStateMachine& tessarinStateMachine);

  // Raised when this crate is about to be shown. Listeners set the materials of the renderers.
  Event<GachaSequenceManager&, const Reward&> OnLoadMaterialsRequested;
  const std::vector<Ref<SkinnedRenderer>>& GetGachaRenderers() const { return _gachaRenderers; }

  // These end when the list of all rewards has opened.
  Task<> OpenOneCrateAsync(const ReceivedRewards& rewardsToShow, const Text& gachaOrigin) {
    return OpenCratesAsync(rewardsToShow, gachaOrigin, /*areAll=*/false);
  }
  Task<> OpenAllCratesAsync(const ReceivedRewards& rewardsToShow, const Text& gachaOrigin) {
    return OpenCratesAsync(rewardsToShow, gachaOrigin, /*areAll=*/true);
  }

  // Called by clips and markers.
  void DisplayRewards();
  void HideRewards();
  void AutoSkip();
  void PassAutoSkipPoint() { _autoSkipPoints.Pass(); }

  using SequenceManager::EndWaitContinue;
  using SequenceManager::PrepareWaitContinue;
  void PrepareWaitContinue(const Tracked& owner, std::function<Task<>()> onContinuePressed) override;
  void EndWaitContinue(const Tracked& owner) override;

 protected:
  void Init() override;
  void onCreated() override;

 private:
  Task<> OpenCratesAsync(ReceivedRewards rewardsToShow, Text gachaOrigin, bool areAll);
  Task<> PlaySequenceAsync(Text gachaOrigin);
  void SendGachaOpenedAnalytics(const Text& gachaOrigin);
  void HandleSkip();

  Task<> DisplayRewardsAsync(std::size_t beginIndex, bool isSwitching);
  void ShowWidgetsFor(std::size_t rewardCount);
  float GetArchHeight(float x) const;  // Between the authored places.
  void HideWidgets();
  void ShowReward(GachaLootWidget& widget, const ReceivedRewardRarity& reward) const;
  void NextRewards();
  void PreviousRewards();

  // Shows the list, and then new creatures. When no crate is left, the view closes.
  void ShowRewardList();
  Task<> HandleUnfreezeRewardsAsync(List<Reward> displayedRewards);
  void GachaSequenceDone();

  Ref<TessarinStateMachine> _stateMachine;
  Ref<GachaView> _gachaView;
  Ref<GenericRewardsView> _genericView;
  std::vector<Ref<SkinnedRenderer>> _gachaRenderers;
  std::map<float, float> _arch;  // The authored heights of the widgets, from left to right.

  ReceivedRewards _rewardsToShow;
  std::size_t _currentIndex = 0;  // The first reward of the page.
  int _pageTurns = 0;             // Counts the turns, so that a late page doesn't replace a newer one.
  bool _skipSequence = false;     // True when all crates are opened at once.
  TimelineSkipPoints _autoSkipPoints;
  std::set<Text> _analyticsUniqueIdSend;  // Crates that were reported to analytics.
};

}  // namespace Tessarin
