/*
 * Turns the reports of the areas, the boss's effects and the mission into the course of the fight,
 * its points and the events that describe it. When an area's fight starts or ends, the loop's
 * timer runs or pauses, and the hero's summons and endurance change with it. When an area is left,
 * the next one is entered or the loop is completed. Points are added in Award, which keeps the
 * total and raises the event. _loopCount selects a loop's duration and points, so it rises only
 * after the loop has been paid.
 */
#include "Game/Missions/BossFight/BossFightController.h"

#include "Core/ActionModeGameConstants.h"
#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Characters/BossCharacter.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/BossFight/BlindingBlizzardHazard.h"
#include "Game/Missions/BossFight/BossFightArea.h"
#include "Game/Missions/BossFight/EvacuationByHelicopterSequence.h"
#include "Game/Missions/BossFight/IBossFightTimer.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Encounters/Encounter.h"
#include "Game/Missions/MissionController.h"
#include "Game/Presentation/Widgets/HealthBar.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/navigation/NavAgent.h"

template struct reflect::Class<Tessarin::BossFightController, Tessarin::BridgedComponent,
                               Tessarin::BossFightControllerFields>;

namespace Tessarin {

// ---- Setup

void BossFightController::validate() {
  LinkRequired(*this, _evacuationByHelicopterSequence, "_evacuationByHelicopterSequence");
}

void BossFightController::onCreated() {
  BridgedComponent::onCreated();
  LinkIfPresent(*this, _evacuationByHelicopterSequence);
}

void BossFightController::onStart() {
  BridgedComponent::onStart();
  for (const Ref<BossFightArea>& area : _areas) {
    area->OnAreaExited.add(this, &BossFightController::HandleAreaExited);
    area->OnIsFightActiveChanged.add(this, &BossFightController::HandleIsFightActiveChanged);
  }
}

void BossFightController::SetupBossFightPointsDatas(PointsByLoop pointsDatasByLoopCount,
                                                    float pointsForMissionCompletion) {
  _pointsDatasByLoopCount = std::move(pointsDatasByLoopCount);
  _pointsForMissionCompletion = pointsForMissionCompletion;
}

void BossFightController::Initialize(MissionController& missionController, Hero& hero) {
  _hero = &hero;
  missionController.OnMissionEnded.add(this, &BossFightController::HandleMissionEnded);
  hero.OnEvacuationStarted.add(this, &BossFightController::HandleHeroEvacuationStarted);
  // There is no fight yet, so the hero starts with infinite endurance. This needs _hero, which is
  // why it is set first.
  SetInfiniteEnduranceEnabled(true);
}

void BossFightController::SetupFight(BossCharacter& boss) {
  // This runs at the start of each loop. A boss with the same id keeps its listener, its health
  // bar and its areas, and isn't activated again.
  if (!_boss || _boss->GetCharacterData()->CharacterId != boss.GetCharacterData()->CharacterId) SetBoss(boss);
  if (const Ref<ShootingBehaviour>& shooting = _hero->GetShootingBehaviour())
    shooting->SetOffscreenBuffer(_heroTargetingBufferRatios);
  ActiveArea = GetClosestArea(MathUtils::XZ(boss.transform().position()));
  OnBossFightEventAdded({.EventType = BossFightEvent::Type::FightReady, .TotalPoints = _totalPoints});
}

void BossFightController::SetBoss(BossCharacter& boss) {
  // Damage to the former boss must not give points any more.
  if (_boss) _boss->GetEffectsController()->OnEffectApplied.remove(this);
  _boss = &boss;
  boss.GetEffectsController()->OnEffectApplied.add(this, &BossFightController::HandleBossEffectApplied);
  if (BossHealthBar) BossHealthBar->Initialize(boss, nullptr);
  boss.Activate();  // The bar appears only with the next activation.
  for (const Ref<BossFightArea>& area : _areas) area->Initialize(boss);
}

// ---- Queries

const BossFightPointsData* BossFightController::TryGetPointsData(std::int32_t loopCount) const {
  const auto found = _pointsDatasByLoopCount.find(loopCount);
  return found == _pointsDatasByLoopCount.end() ? nullptr : &found->second;
}

const BossFightPointsData& BossFightController::GetPoints() const {
  // Static, because a reference to it is returned. It lets callers calculate with a loop that has
  // no points data.
  static const BossFightPointsData none;
  const BossFightPointsData* points = TryGetPointsData(_loopCount);
  return points ? *points : none;
}

std::optional<std::int32_t> BossFightController::GetLoopDuration(std::int32_t loopCount) const {
  return BossFightData ? Tessarin::GetLoopDuration(*BossFightData, loopCount) : std::nullopt;
}

bool BossFightController::IsLastLoop() const {
  // _loopCount counts completed loops: with three loops, the last one is running when it is 2. The
  // answer therefore depends on being asked before CompleteLoop raises the count.
  return BossFightData && _loopCount + 1 >= BossFightData->numLoops;
}

bool BossFightController::IsBossGivingUp(const BossFightEvent& bossFightEvent) const {
  // The type is tested first, because ActiveArea is null between two loops. When a loop is paused,
  // the boss hasn't left its area yet.
  return bossFightEvent.EventType == BossFightEvent::Type::LoopPaused && ActiveArea->ExitsToRestArea() &&
         IsLastLoop();
}

BossFightArea* BossFightController::GetClosestArea(Vec2 xzPosition) const {
  const auto closest = std::ranges::min_element(_areas, {}, [&](const Ref<BossFightArea>& area) {
    return (MathUtils::XZ(area->transform().position()) - xzPosition).squaredLength();
  });
  return closest == _areas.end() ? nullptr : closest->get();
}

// ---- Loops

void BossFightController::HandleIsFightActiveChanged(bool isFightActive) {
  // Set before the calls below, so that listeners who ask IsFightActive() during their events get
  // the new value.
  _isFightActive = isFightActive;
  SetSummonsEnabled(isFightActive);
  SetInfiniteEnduranceEnabled(!isFightActive);
  if (isFightActive) {
    StartLoop();
    AudioController::SetState(AudioUtils::GetState().HeavyCombatState);
  } else {
    DismissAllCompanions();
    PauseLoop();
  }
}

void BossFightController::HandleAreaExited(BossFightArea* newArea) {
  ActiveArea = newArea;
  // ActiveArea is already null while the loop is completed, so code that runs from there must not
  // rely on it.
  newArea ? newArea->Enter() : CompleteLoop();
  AudioController::SetState(AudioUtils::GetState().ExplorationState);
}

void BossFightController::StartLoop() {
  using enum BossFightEvent::Type;
  // The timer lasts for a whole loop. If it is already initialized, the boss has come from another
  // area of the same loop, and the remaining time continues.
  const bool isResumed = Timer->IsInitialized();
  if (isResumed) {
    Timer->Resume();
  } else {
    const std::optional<std::int32_t> duration = GetLoopDuration(_loopCount);
    // Without a duration the timer doesn't begin, and no LoopStarted event is raised.
    if (!duration) return;
    Timer->Begin(static_cast<float>(*duration), GetPoints().PointsPerRemainingSecondAtLoopEnd);
  }
  OnBossFightEventAdded(DescribeLoop(isResumed ? LoopResumed : LoopStarted));
}

void BossFightController::PauseLoop() {
  Timer->Pause();
  _hero->GetMovementBehaviour()->StopMovement();
  // Ends an earlier HoldHero that is still waiting. With a hold of 5 seconds, one begun 3 seconds
  // ago would otherwise release the hero after 2.
  stopRoutines();
  startRoutine(HoldHero());
  const BossFightEvent pause = DescribeLoop(BossFightEvent::Type::LoopPaused);
  // The player may leave before the boss has gone, and keeps what he has won.
  _hasTimeBonus = IsBossGivingUp(pause);
  // If the bonus is given here, _hasTimeBonus stays set until CompleteLoop, which then adds 0
  // instead of paying it twice.
  _hasTimeBonus ? Award(GetTimeBonus(), pause) : OnBossFightEventAdded(pause);
}

// Only whole seconds count, as in the ranking.
float BossFightController::GetTimeBonus() const {
  // With 2 points per second and 41.8 seconds left, the bonus is 82.
  return GetPoints().PointsPerRemainingSecondAtLoopEnd * std::floor(Timer->GetTimeRemaining());
}

// Lets the boss leave first.
Steps BossFightController::HoldHero() {
  _hero->GetMovementBehaviour()->GetAgent()->setEnabled(false);
  // The hero may be gone after this wait, so _hero is tested again before its use.
  co_yield seconds(_durationOfHeroMovementPreventionBetweenAreas);
  // A hero who has boarded the helicopter meanwhile must not be put back on the ground.
  if (_hero && _hero->GetMovementBehaviour()->enabled())
    _hero->GetMovementBehaviour()->GetAgent()->setEnabled(true);
}

void BossFightController::CompleteLoop() {
  // Has to be asked before _loopCount rises, or the loop before the last would already count as
  // the victory.
  _isHeroVictorious = IsLastLoop();
  // The mission's objective asks then whether this was the last one.
  for (const Ref<Encounter>& encounter : _encounters) encounter->Reset(/*shouldKillSpawns=*/false);
  BossFightEvent completion = DescribeLoop(BossFightEvent::Type::LoopCompleted);
  completion.IsHeroVictorious = _isHeroVictorious;
  // The exchange also clears the flag for the next loop. The event is raised even if no points are
  // added, since it reports the completion too.
  Award(std::exchange(_hasTimeBonus, false) ? 0 : GetTimeBonus(), completion);
  _hero->ResetEndurance();
  _hero->GetCharacterData()->SetCurrentAbilityPoints(
      static_cast<float>(ActionModeGameConstants::GetMaxAbilityPoints()));
  // The boss's level equals the number of completed loops: after the second loop both are 2. The
  // steps above still need the old count for the points of this loop.
  _boss->PowerUpLevel = ++_loopCount;
  // Comes last, because the event and the time bonus read the remaining time. The next StartLoop
  // then begins a new timer instead of resuming this one.
  Timer->End();
}

// ---- Points

BossFightEvent BossFightController::DescribeNow(BossFightEvent::Type type) const {
  return {.EventType = type,
          .LoopCount = _loopCount,
          .TimeRemainingInLoop = Timer->GetTimeRemaining(),
          .TotalPoints = _totalPoints};
}

BossFightEvent BossFightController::DescribeLoop(BossFightEvent::Type type) const {
  BossFightEvent description = DescribeNow(type);
  description.DamagePointsMultiplier = GetPoints().DamagePointsMultiplier;
  return description;
}

// The event is taken by value, so the caller's description stays unchanged. The total is raised
// first: 82 points on top of 100 are reported as 82 added and 182 in total.
void BossFightController::Award(float points, BossFightEvent occasion) {
  _totalPoints += points;
  occasion.AddedPoints = points;
  occasion.TotalPoints = _totalPoints;
  OnBossFightEventAdded(occasion);
}

// The multiplier is only shown on the screen: a loop's points for damage already include it.
void BossFightController::HandleBossEffectApplied(const EffectDataPtr& effect, bool) {
  using enum BossFightEvent::Type;
  const BossFightPointsData* points = TryGetPointsData(_loopCount);
  // A loop without points data raises no event for damage at all, unlike the loop events, which
  // GetPoints() supplies with default values.
  if (!points || !effect->IsDamagingEffect()) return;
  const Ref<ActionModeCharacterData>& source = effect->Result.SourceCharacterData;
  // Damage without a known source counts as the hero's.
  const bool isFromCompanion = source && dynamic_cast<const Companion*>(source->Character.get());

  BossFightEvent hit = DescribeLoop(isFromCompanion ? CompanionDamage : HeroDamage);
  hit.Damage = effect->Result.DamageDealt;
  hit.PointsPerDamage = isFromCompanion ? points->PointsPerCompanionDamage : points->PointsPerHeroDamage;
  // At 0.5 points per damage, a hit of 120 gives 60 points.
  Award(hit.PointsPerDamage * hit.Damage, hit);
}

// Points for taking part are also given for a failed mission.
void BossFightController::HandleMissionEnded(bool) {
  Award(_pointsForMissionCompletion, DescribeNow(BossFightEvent::Type::FightCompleted));
  // This includes areas whose hazards keep running after their fight because
  // _stopHazardsOnFightEnded is false.
  for (const Ref<BossFightArea>& area : _areas) area->StopHazards();
}

// ---- The hero and the companions

void BossFightController::SetHazardActivation(bool isActive, Text spriteKey, Text warningLocalizationKey) {
  OnHazardActivationChanged(isActive, {std::move(spriteKey), std::move(warningLocalizationKey)});
}

void BossFightController::SetHazardState(std::string_view hazardId, bool active) {
  // Ignored between two areas, where summons are disabled anyway. Otherwise a blizzard that runs
  // out after the fight would enable them again.
  if (hazardId == BlindingBlizzardHazard::kHazardId && _isFightActive) SetSummonsEnabled(!active);
}

void BossFightController::SetInfiniteEnduranceEnabled(bool isEnabled) {
  // Runs both when the fight starts and when it ends, so in such an area the endurance is reset
  // each time. Before the first SetupFight there may be no active area.
  if (ActiveArea && ActiveArea->ExitsToRestArea()) _hero->ResetEndurance();
  ActionModeCharacterData& data = *_hero->GetCharacterData();
  // A counter and not a flag, so each call with true needs one with false. Initialize raises it by
  // 1, the start of a fight takes that back, and its end raises it again.
  data.SetHasInfiniteEnduranceCounter(data.GetHasInfiniteEnduranceCounter() + (isEnabled ? 1 : -1));
}

void BossFightController::DismissAllCompanions() {
  // A copy, because listeners to a companion's leaving may change the list.
  for (const Ref<CharacterBase>& each : std::vector(_hero->GetCharactersController()->GetAllCharacters()))
    if (dynamic_cast<Companion*>(each.get()) && each->IsAlive()) each->Kill();
}

void BossFightController::HandleHeroEvacuationStarted() {
  DismissAllCompanions();
  // The companions leave even if no boss has been set up yet.
  if (!_boss) return;
  _boss->GetEffectsController()->ClearEffects();
  ActionModeCharacterData& data = *_boss->GetCharacterData();
  // ClearEffects deals with the effects that the boss already has, and the two raised counters
  // with those that would follow during the evacuation.
  data.SetIsImmuneToEffectsCounter(data.GetIsImmuneToEffectsCounter() + 1);
  data.SetIsImmuneToCrowdControlsCounter(data.GetIsImmuneToCrowdControlsCounter() + 1);
}

}  // namespace Tessarin
