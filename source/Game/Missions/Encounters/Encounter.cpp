/*
 * Runs a fight from the choice of its mobs to the objects that appear at its end. onCreated sums
 * up the budget, PrepareSpawnTemplatesWithWarpoints spends it on mobs, and Initialize then starts
 * the waves at once or arms the trigger zone, so the calls are needed in this order. From there
 * the waves drive the encounter through their events: _wavesLeft counts down to the completion,
 * while _currentWave and _status feed the progress reports.
 */
#include "Game/Missions/Encounters/Encounter.h"

#include "Data/Rules/Formulas.h"
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharactersController.h"
#include "GameData/GameContent.h"
#include "Utilities/Scene/GameObjectExtensions.h"

template struct reflect::Class<Tessarin::Encounter, Tessarin::BridgedComponent, Tessarin::EncounterFields>;

namespace Tessarin {
namespace {

// Converts a result that is not a number to 0.
std::int32_t ClampWarpoints(double points) {
  using Limits = std::numeric_limits<std::int32_t>;
  // std::clamp would let a NaN through, and converting that to an integer is undefined. A double
  // holds both limits exactly, so 3e9 becomes 2147483647.
  return std::isnan(points)
             ? 0
             : static_cast<std::int32_t>(std::clamp<double>(points, Limits::min(), Limits::max()));
}

// Designers expect single precision, in which 1.1 times 300 is exactly 330.
std::int32_t ScaleWarpoints(std::int32_t budget, const GameContent& content, std::int32_t enemyPower) {
  const auto power = static_cast<float>(enemyPower);
  const float scale = Evaluate(content.Formulas.at("Warpoint_Scaling_Formula"), power);
  const float minimum = Evaluate(content.Formulas.at("Warpoint_Scaling_Minimum_Formula"), power);
  // The larger factor counts. If the scale is not a number, the comparison is false and the
  // minimum is used. A scale of 0.5 with a minimum of 0.75 turns a budget of 10 into 7.5, rounded
  // up to 8.
  return ClampWarpoints(std::ceil((scale > minimum ? scale : minimum) * static_cast<float>(budget)));
}

}  // namespace

void Encounter::onCreated() {
  BridgedComponent::onCreated();
  GetEndObjects().SetCondition(RoomEventCondition::CompleteEncounter);
  // The lists run in parallel: each tag set needs its pair of masks at the same index.
  for (std::size_t i = 0; i < _tagSetList.size(); ++i)
    if (_tagSetList[i]) _tagIDToMaskDict[_tagSetList[i]->Id] = _maskTupleList[i];

  // Summed as a double, so that large contributions can't overflow before they are clamped.
  double contributions = 0;
  for (const Ref<WaveSpawn>& spawn : GetSpawns()) contributions += spawn->GetWarpointContribution();
  WarpointBudget =
      _ignoreWarpointBudget ? std::numeric_limits<std::int32_t>::max() : ClampWarpoints(contributions);
}

void Encounter::onDestroyed() {
  // The zone may live on, and must not call an encounter that is gone.
  DisarmTriggerZone();
  BridgedComponent::onDestroyed();
}

void Encounter::FillSpawnsList(std::vector<Ref<WaveSpawn>>& spawns) const {
  for (const Ref<Wave>& wave : _waves) {
    if (!wave) continue;
    for (const Ref<WaveSpawn>& spawn : wave->GetSpawns())
      if (spawn) spawns.push_back(spawn);
  }
}

// Contains no null entries, so callers use the slots without a check.
std::vector<Ref<WaveSpawn>> Encounter::GetSpawns() const {
  std::vector<Ref<WaveSpawn>> spawns;
  FillSpawnsList(spawns);
  return spawns;
}

void Encounter::PrepareSpawnTemplatesWithWarpoints(const MobChoiceContext& context, std::int32_t enemyPower) {
  // Overwrites the sum from onCreated. A second call would scale what the first one has left over.
  if (!_ignoreWarpointBudget) WarpointBudget = ScaleWarpoints(WarpointBudget, context.Content, enemyPower);
  for (const Ref<WaveSpawn>& spawn : GetSpawns()) {
    const MobTemplate* chosen =
        spawn->SelectTemplateByTags(context, _tagIDToMaskDict, WarpointBudget, _ignorePlayerProgressionLevel);
    // Calculated as a double, so that the difference can't overflow. A budget of 330 and a cost of
    // 120 leave 210 for the next slots.
    if (chosen)
      WarpointBudget = ClampWarpoints(double(WarpointBudget) - chosen->GetWarpointCost(context.Content));
    // Checked after the choice, so the first slot is asked even if the budget is 0 from the start.
    if (WarpointBudget == 0) return;
  }
}

// ---- Start

void Encounter::Initialize() {
  _currentWave = 0;
  // Empty entries never report a completion, so counting them would keep the encounter open
  // forever.
  _wavesLeft =
      static_cast<int>(std::ranges::count_if(_waves, [](const Ref<Wave>& wave) { return bool(wave); }));
  if (_triggerCondition == EncounterTriggerCondition::RoomEnter) return InitializeEncounter();
  if (!_triggerZone)
    throw NotFoundError("the encounter " + object().name() + " has no trigger zone to wait for");
  ArmTriggerZone();
}

// Also handles a hero who is already in the zone.
void Encounter::ArmTriggerZone() {
  // Reset also calls this for encounters that start with the room and may have no zone.
  if (!_triggerZone) return;
  DisarmTriggerZone();
  _triggerZone->OnEnter.add(this, &Encounter::HandleTriggerZoneEntered);
  _triggerZone->OnStay.add(this, &Encounter::HandleTriggerZoneEntered);
}

void Encounter::DisarmTriggerZone() {
  if (!_triggerZone) return;
  _triggerZone->OnEnter.remove(this);
  _triggerZone->OnStay.remove(this);
}

void Encounter::HandleTriggerZoneEntered(Collider& collider) {
  // Other colliders leave the zone armed.
  if (!GameObjectExtensions::IsPartOf(collider.object(), _triggerers)) return;
  // Comes first, because OnStay would otherwise start the encounter again while the hero stands in
  // the zone.
  DisarmTriggerZone();
  InitializeEncounter();
}

// A wave with a timer doesn't wait for its encounter, so it may have started or ended already. All other
// waves start from the beginning, even if mobs have survived a reset.
void Encounter::InitializeEncounter() {
  for (const Ref<Wave>& wave : _waves) {
    if (!wave) continue;
    // Must precede the wave's Initialize, in which a wave without a condition starts and raises
    // OnStarted at once.
    Follow(*wave);
    const bool hasTimer = wave->GetTriggerCondition() == WaveTriggerCondition::Timer;
    // Its event was raised before anybody listened here, so it is made up for.
    if (hasTimer && wave->IsStarted()) HandleWaveStarted(*wave);
    if (hasTimer && wave->IsCompleted()) {
      StopFollowing(*wave);
      if (--_wavesLeft == 0) forget(CompleteOnNextFrameAsync());
    }
    // Also called for a completed wave with a timer, which stays completed.
    wave->Initialize();
  }
  // After a reset the status is Completed until here, and HandleMobEngaged ignores engagements.
  SetStatus(EncounterStatus::Initialized);
}

// Waits a frame, because the monitor listens only after it has initialised the encounter.
Task<> Encounter::CompleteOnNextFrameAsync() {
  co_await nextFrame();
  // Both may have changed during the frame, for example through a reset, which completes the
  // encounter itself.
  if (_wavesLeft == 0 && _status != EncounterStatus::Completed) CompleteEncounter();
}

// ---- Events of the waves

// A wave that was reset still has its listeners. Removes them first, so that it doesn't count twice.
void Encounter::Follow(Wave& wave) {
  StopFollowing(wave);
  wave.OnStarted.add(this, &Encounter::HandleWaveStarted);
  wave.OnCompleted.add(this, &Encounter::HandleWaveCompleted);
  wave.OnMobEngaged.add(this, &Encounter::HandleMobEngaged);
  wave.OnMobDefeated.add(this, [this](DamageableBase& mob) { OnMobDefeated(mob); });
  wave.OnMobSpawned.add(this, [this](CharacterBase& mob) { OnMobSpawned(mob); });
}

void Encounter::StopFollowing(Wave& wave) {
  wave.OnStarted.remove(this);
  wave.OnCompleted.remove(this);
  wave.OnMobEngaged.remove(this);
  wave.OnMobDefeated.remove(this);
  wave.OnMobSpawned.remove(this);
}

void Encounter::HandleWaveStarted(Wave& wave) {
  wave.OnStarted.remove(this);
  // Counts the same waves as ReportProgress. If the second of three waves is empty, the reports
  // say 1, 1 and 2 of 2.
  if (wave.HasMobs()) ++_currentWave;
  ReportProgress();
}

void Encounter::HandleWaveCompleted(Wave& wave) {
  StopFollowing(wave);
  // Waves without mobs count here too, as they also complete.
  if (--_wavesLeft == 0) CompleteEncounter();
}

void Encounter::HandleMobEngaged(Wave& wave, CharacterBase& mob) {
  wave.OnMobEngaged.remove(this);
  if (_status != EncounterStatus::Initialized) return;
  // Set before the targets, because these can make other waves report an engagement, which then
  // ends at the check above.
  SetStatus(EncounterStatus::Started);
  const Ref<Hero> hero = mob.GetCharactersController()->GetHero();
  for (const Ref<WaveSpawn>& spawn : GetSpawns())
    if (const AICharacter* each = spawn->GetAICharacter().get(); hero && each && each->IsAlive())
      each->GetTargetingBehaviour()->SetTarget(&hero->transform(), TargetAcquisitionType::Broadcast);
}

void Encounter::SetStatus(EncounterStatus status) {
  // Stores the new status first, since ReportProgress reads it.
  if (std::exchange(_status, status) != status) ReportProgress();
}

// The player would wait in vain for a wave that the budget has left empty, so it doesn't count.
void Encounter::ReportProgress() const {
  const auto waves = static_cast<int>(
      std::ranges::count_if(_waves, [](const Ref<Wave>& wave) { return wave && wave->HasMobs(); }));
  if (waves >= 2) OnMultiWavesEncounterUpdated({_currentWave, waves, _status});
}

// ---- End

void Encounter::CompleteEncounter() {
  // Must be set before the event: the monitor's handler reads the status of all encounters,
  // including this one.
  SetStatus(EncounterStatus::Completed);
  OnCompleted(*this);
  GetEndObjects().SpawnAndTrigger();
}

void Encounter::Reset(bool shouldKillSpawns) {
  // Raises the event and triggers the end objects as after a victory, however far the waves have
  // come.
  CompleteEncounter();
  ArmTriggerZone();
  for (const Ref<Wave>& wave : _waves)
    if (wave) wave->Reset(shouldKillSpawns);
}

}  // namespace Tessarin
