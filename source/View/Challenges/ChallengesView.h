#pragma once
#include "GameData/Common.h"
#include "View/Challenges/AchievementWidget.h"
#include "View/Challenges/DailyObjectiveTrackerWidget.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"
#include "View/Widgets/CountdownText.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

class MultiplePoolingScrollHandler;
class NavigationTabWidget;
class RarityMaterials;

struct ChallengesViewFields {
  Text _animatorAchievementsInStateAndTriggerName = "Achievements";
  Text _animatorDailyObjectivesInStateAndTriggerName = "DailyObjectives";
  Ref<Button> _backButton;
  Ref<SceneObject> _loadingSpinner;
  Ref<DailyObjectiveTrackerWidget> _dailyObjectiveTrackerWidget;
  Ref<MultiplePoolingScrollHandler> _dailyObjectivePoolingScrollHandler;
  Ref<ChallengePoolingScrollHandler> _achievementPoolingScrollHandler;
  Ref<NavigationTabWidget> _dailyObjectiveButton, _achievementButton;
  Ref<SceneObject> _dailyObjectiveSection, _achievementSection;
  Ref<SceneObject> _allDoneText;    // Replaces an empty list of the day's objectives; may be null.
  Ref<Button> _claimAllButton;      // May be null.
  Ref<SceneObject> _refreshButton;  // May be null.
  Ref<Label> _resetTimerText;
  Ref<Picture> _dailyObjectiveCharacterImage, _dailyObjectiveBackgroundImage;
  Ref<Picture> _achievementCharacterImage, _achievementBackgroundImage;
  Ref<Transform> _dooberEndTarget;  // Where the icon of a claimed objective lands, on the tracker.
  Ref<RarityMaterials> _rarityMaterials;
};

// The screen of the achievements and of the daily objectives with their tracker. Its state opens it, shows it
// again after every change, and handles its events.
class ChallengesView final : public TessarinView,
                             public ILocalizedView,
                             public ISessionSpriteView,
                             public ITimeView,
                             public IGameContentView,
                             public IUserDataView,
                             public IRewardView,
                             public ITooltipControllerView,
                             ChallengesViewFields {
 public:
  static constexpr std::string_view kAchievementsFocus = "Achievements";
  static constexpr std::string_view kDailyObjectivesFocus = "DailyObjectives";
  static constexpr std::string_view kTrackerSet = "DOSet";  // The objectives that the tracker shows.

  struct Parameters {
    // Null without achievements. Both pointers must stay valid for the whole session.
    const Map<DataModels::AchievementDefinition>* Achievements = nullptr;
    const Map<DataModels::DailyObjectiveDefinition>* DailyObjectives = nullptr;
    bool IsLastMainFTUESequenceCompleted = false;
    Text Focus;  // The tab to open. If it is empty, the first tab with something to claim is opened.
    bool ShouldSetupTracker = false;
  };

  Event<const std::shared_ptr<AchievementProgress>&> OnClaimAchievementRequested;
  Event<> OnClaimAllAchievementsRequested;
  // Passes the places where the reward's icon starts and lands. For a claim from the tracker the second place
  // is null and the flag is true.
  Event<const std::shared_ptr<DailyObjectiveProgress>&, const Ref<const Transform>&,
        const Ref<const Transform>&, bool>
      OnClaimDailyObjectiveRequested;
  Event<> OnClaimAllDailyObjectivesRequested, OnRefreshDailyObjectivesRequested;
  Event<const GoToData&> OnGoToRequested;

  bool AreDailyObjectivesOpen = true;
  void ActivateDailyObjectiveTab();
  void ActivateAchievementTab();

  void UpdateTrackerWidget();  // The bar moves from the value that it showed last.
  void BlockAllClaimInput(bool isBlocked);
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

  // Templates bind their buttons to these.
  void HandleClaimAllRequested();
  void HandleRefreshDailyObjectivesRequested() { OnRefreshDailyObjectivesRequested(); }

 protected:
  void onCreated() override;
  void onUpdate() override;
  void UpdateData(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;

 private:
  void CollectDailyObjectives(const Parameters& given);
  void ShowBackgrounds();
  void ShowRefreshButton() const;
  void FillLists();
  bool IsAnyDailyObjectiveClaimable() const;
  bool IsAnyAchievementClaimable() const;
  void UpdateTabElements();
  void UpdateClaimAllButton() const;

  void ShowAchievement(AchievementWidget& widget, int index);
  void ShowDailyObjective(SceneObject& item, int index);
  void HandleClaimDailyObjective(const std::shared_ptr<DailyObjectiveProgress>& progress,
                                 const SceneObject& startTarget, bool isFromTracker);
  DailyObjectiveServices GetWidgetServices() const;

  std::vector<AchievementEntry> _achievements;
  std::vector<TrackerObjective> _dailyObjectives, _dailyObjectiveTrackers;
  bool _focusAchievements = false, _focusDailyObjectives = false;
  std::int64_t _nextExpirationTime = INT32_MAX;  // Unix seconds.
  CountdownText _resetCountdown;
};

}  // namespace Tessarin
