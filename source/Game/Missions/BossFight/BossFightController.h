#pragma once
#include "Core/Bridge/BridgedComponent.h"
#include "Data/Missions/BossFightPoints.h"
#include "Data/Missions/OffscreenBufferRatios.h"
#include "Game/Combat/CombatTypes.h"

namespace Tessarin {

class BossCharacter;
class BossFightArea;
class Encounter;
class EvacuationByHelicopterSequence;
class HealthBar;
class Hero;
class IBossFightTimer;
class LayoutController;
class MissionController;

struct BossFightControllerFields {
  List<Ref<BossFightArea>> _areas;
  List<Ref<Encounter>> _encounters;                         // Reset at the end of each loop.
  float _durationOfHeroMovementPreventionBetweenAreas = 5;  // Seconds.
  // How far outside the screen the hero can still target the boss.
  OffscreenBufferRatios _heroTargetingBufferRatios;
  // If null, the one on the same object.
  Ref<EvacuationByHelicopterSequence> _evacuationByHelicopterSequence;
};

// Controls the fight in a boss's room: its loops, their timer and the points. In each loop the boss fights in
// one area after another, until it takes a path that leads to no further area. The loop has a single timer,
// which is paused between the areas.
//
// The mission sets the four links below and calls SetupBossFightPointsDatas() and Initialize(). From then on
// the boss's behaviour tree controls the fight: it calls SetupFight() at the start of each loop, and the
// areas report the rest. The mission starts the evacuation after the last loop, or when the timer has run
// out.
//
// A loop without points data gives no points, but counts for the victory like any other.
class BossFightController : public BridgedComponent, BossFightControllerFields {
 public:
  using PointsByLoop = std::map<std::int32_t, BossFightPointsData>;

  Event<const BossFightEvent&> OnBossFightEventAdded;
  // Raised when a warning has to be shown or hidden.
  Event<bool, const BossFightHazardEventArgs&> OnHazardActivationChanged;
  Event<bool> OnSummonsEnabledChanged;

  Ref<IBossFightTimer> Timer;
  Ref<HealthBar> BossHealthBar;  // May be null.
  Ref<Tessarin::LayoutController> LayoutController;
  const BossFight* BossFightData = nullptr;  // Points into the content, which outlives the mission.

  Ref<BossFightArea> ActiveArea;  // Null between two loops.

  void SetupBossFightPointsDatas(PointsByLoop pointsDatasByLoopCount, float pointsForMissionCompletion);
  void Initialize(MissionController& missionController, Hero& hero);
  void SetupFight(BossCharacter& boss);  // Activates the area that is closest to the boss.

  void SetSummonsEnabled(bool areActive) { OnSummonsEnabledChanged(areActive); }
  void SetHazardActivation(bool isActive, Text spriteKey, Text warningLocalizationKey);
  void SetHazardState(std::string_view hazardId, bool active);
  void DismissAllCompanions();

  std::int32_t GetLoopCount() const { return _loopCount; }  // The number of completed loops.
  bool IsHeroVictorious() const { return _isHeroVictorious; }
  bool IsFightActive() const { return _isFightActive; }  // False between two areas.
  bool IsLastLoop() const;
  // True for the event with which the boss runs away for good: he can't win any more.
  bool IsBossGivingUp(const BossFightEvent& bossFightEvent) const;
  const Ref<BossCharacter>& GetBoss() const { return _boss; }
  const Ref<EvacuationByHelicopterSequence>& GetEvacuationByHelicopterSequence() const {
    return _evacuationByHelicopterSequence;
  }
  const BossFightPointsData* TryGetPointsData(std::int32_t loopCount) const;
  std::optional<std::int32_t> GetLoopDuration(std::int32_t loopCount) const;  // Seconds.
  // Returns the first one of equally close areas, or null if there is none.
  BossFightArea* GetClosestArea(Vec2 xzPosition) const;

 protected:
  void validate() override;
  void onCreated() override;
  void onStart() override;

 private:
  void SetBoss(BossCharacter& boss);
  void SetInfiniteEnduranceEnabled(bool isEnabled);

  void StartLoop();
  void PauseLoop();
  void CompleteLoop();
  float GetTimeBonus() const;
  Steps HoldHero();
  const BossFightPointsData& GetPoints() const;  // Of this loop.
  BossFightEvent DescribeNow(BossFightEvent::Type type) const;
  BossFightEvent DescribeLoop(BossFightEvent::Type type) const;
  void Award(float points, BossFightEvent occasion);

  void HandleBossEffectApplied(const EffectDataPtr& effect, bool);
  void HandleIsFightActiveChanged(bool isFightActive);
  void HandleAreaExited(BossFightArea* newArea);
  void HandleMissionEnded(bool);
  void HandleHeroEvacuationStarted();

  Ref<Hero> _hero;
  Ref<BossCharacter> _boss;
  PointsByLoop _pointsDatasByLoopCount;
  float _pointsForMissionCompletion = 0, _totalPoints = 0;
  std::int32_t _loopCount = 0;
  bool _isFightActive = false, _isHeroVictorious = false;
  bool _hasTimeBonus = false;  // He has got this loop's already.
};

}  // namespace Tessarin
