#pragma once
#include "View/MissionSetup/MissionSetupViewBase.h"

namespace Tessarin {

class ErrorFloatingTextWidget;
class FreeAttemptButtonWidget;
class IStoreOffer;
class MissionObjectiveBannerWidget;
class MultiCounterWidget;
class MultiSourceSpriteController;
class Timer;
struct ObjectiveTemplate;

struct StandardMissionSetupViewFields {
  Ref<SceneObject> _costImageParent;
  Ref<Picture> _costImage;
  Ref<Label> _costText;
  Ref<Button> _skipButton;
  Ref<Picture> _skipCostImage;
  Ref<Label> _skipCostText, _skipRequirementsText;
  Ref<FreeAttemptButtonWidget> _freeAttemptButton;
  Ref<MissionObjectiveBannerWidget> _bannerWidget;
  Ref<UITimer> _timer;  // Counts down to the reset of the repetitions.
  Ref<MultiCounterWidget> _playcountWidget;
  Ref<SceneObject> _playcountParentObject;
  Ref<ErrorFloatingTextWidget> _errorMessageWidget;
  Ref<Label> _missionPowerText, _missionDifficultyText;
  Ref<UIColorTemplate> _powerColorTemplate;  // Null, or the colours for the types of difficulty.
  Ref<Timer> _eventExpiredTimer;
  Ref<EnemyTypesWidget> _enemyTypesWidget;
};

// The line-up for a mission of the world map, with its requirements and costs. There are three ways to do the
// mission: to play it, to play it once for an advert, and to skip one that was won before.
class StandardMissionSetupView final : public MissionSetupViewBase, StandardMissionSetupViewFields {
 public:
  struct FreeAttemptParams {
    std::shared_ptr<const IStoreOffer> FreeAttemptStoreOffer;  // Null if there is none.
    std::optional<Task<bool>> AreAdsAvailableAsync;            // Needed for an offer only.
    bool IsPaid = false;                                       // The player has watched the advert already.
  };
  struct Parameters : ParamsBase {
    const DataModels::Mission* Mission = nullptr;
    const MissionDifficulty* Difficulty = nullptr;
    int MissionPowerLevel = 0;
    const ObjectiveTemplate* MainObjective = nullptr;  // Null if no objective is shown.
    bool IsEventMission = false;
    List<Cost> Costs;  // Only the first one is shown.
    Ref<MultiSourceSpriteController> MissionBannerSpriteController;
    FreeAttemptParams FreeAttempt;
  };

  Event<> OnSkipRequested, OnFreeAttemptRequested;

  void SetSelectedHero(Character hero) override;
  void SetSelectedCompanions(const Companions& companions) override;
  void DisplayFloatingText(std::string_view localizationKey);
  void DEBUGRefreshPlaycountAndButton();

 protected:
  void PrepareOpening(const Aldoran::Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;
  void FillRewards(const ParamsBase& params) override;

 private:
  bool ShowCosts();  // Returns whether the mission can be skipped, now or later.
  void ShowEnemyTypes();
  void ShowRepetitions();
  void ShowBanner();
  void ShowDifficulty();
  void StartEventTimer();
  void SetPowerSetupData();
  Task<> ShowFreeAttemptAsync();
  int CountRepetitions() const;
  bool AreSkipRequirementsSatisfied(Text* failureKey = nullptr) const;
  bool HasRepetitionsLeft() const {  // A negative number means no limit.
    const std::int32_t most = _params.Mission->maxRepetitions;
    return most < 0 || _missionRepetitionCount < most;
  }
  bool IsOpen() const;
  bool CanPlay() const { return IsOpen() && HasSelectedHero() && AreSlotRequirementsSatisfied(); }
  void EvaluateButtons();

  Parameters _params;
  int _missionRepetitionCount = 0;  // Repetitions in the current cycle, counted when the view opened.
  bool _areMissionRequirementsSatisfied = false;
  bool _isCurrentlyInEvent = false;
  bool _isEventTimerExpired = false;
  // Counts the openings, so that a late answer of the advert network doesn't change another mission's screen.
  int _openings = 0;
};

}  // namespace Tessarin
