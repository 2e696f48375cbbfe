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
  std::int32_t Order = 0;  // The widget is there when a page has more things than this.
};

struct GachaSequenceManagerFields {
  Text _autoSkipTrackName = "Auto Skip Track";
  Ref<Timeline> _openCrateSequence;             // The director has to have it from the start.
  List<GachaLootWidgetOrder> _gachaLootWidget;  // One page. They are filled in this order.
  Ref<SceneObject> _gachaObject;                // The crate.
  std::int32_t _switchingItemsTime = 200;       // Milliseconds between two pages.
};

// Stands in a scene in which crates are opened. It plays the opening, shows what was inside, page by page while the timeline
// waits for the player, and lists it at the end. After the last crate it asks the GachaView to quit.
//
// When all crates are opened at once, the timeline jumps over each of its parts that begins with a SkipPartGacha clip, to the
// next marker of the auto-skip track. Those markers have to call PassAutoSkipPoint().
class GachaSequenceManager final : public SequenceManager, GachaSequenceManagerFields {
 public:
  using Reward = DataModels::Reward;
  using ReceivedRewards = std::vector<ReceivedRewardRarity>;

  void Init(Ref<GachaView> gachaView, TessarinStateMachine& tessarinStateMachine);

  // This crate is to be shown: whoever hears it dresses the renderers.
  Event<GachaSequenceManager&, const Reward&> OnLoadMaterialsRequested;
  const std::vector<Ref<SkinnedRenderer>>& GetGachaRenderers() const { return _gachaRenderers; }

  // They end when the list of all that was inside has opened.
  Task<> OpenOneCrateAsync(const ReceivedRewards& rewardsToShow, const Text& gachaOrigin) {
    return OpenCratesAsync(rewardsToShow, gachaOrigin, /*areAll=*/false);
  }
  Task<> OpenAllCratesAsync(const ReceivedRewards& rewardsToShow, const Text& gachaOrigin) {
    return OpenCratesAsync(rewardsToShow, gachaOrigin, /*areAll=*/true);
  }

  // For clips and markers.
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
  void HideWidgets();
  void ShowReward(GachaLootWidget& widget, const ReceivedRewardRarity& reward) const;
  void NextRewards();
  void PreviousRewards();

  // The end: the list, then new creatures, then the view quits if no crate is left.
  void ShowRewardList();
  Task<> HandleUnfreezeRewardsAsync(List<Reward> displayedRewards);
  void GachaSequenceDone();

  Ref<TessarinStateMachine> _stateMachine;
  Ref<GachaView> _gachaView;
  Ref<GenericRewardsView> _genericView;
  std::vector<Ref<SkinnedRenderer>> _gachaRenderers;

  ReceivedRewards _rewardsToShow;
  std::size_t _currentIndex = 0;  // The first reward of the page.
  int _pageTurns = 0;             // Counts them, so that a late page doesn't appear over a newer one.
  bool _skipSequence = false;     // True when all crates are opened at once.
  TimelineSkipPoints _autoSkipPoints;
  std::set<Text> _analyticsUniqueIdSend;  // Crates that analytics know of.
};

}  // namespace Tessarin
