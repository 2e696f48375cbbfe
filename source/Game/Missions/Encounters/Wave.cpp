#include "Game/Missions/Encounters/Wave.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Combat/Target.h"
#include "engine/frame/Loop.h"
#include "engine/physics/Body.h"

template struct reflect::Class<Tessarin::Wave, engine::Component, Tessarin::WaveFields>;

namespace Tessarin {
namespace {

// Mobs that have survived a reset can still complete their wave. Unless the wave has a timer, it starts again
// when it is initialised.
bool StaysCompleted(const Wave& wave) {
  return wave.IsCompleted() &&
         (wave.IsInitialized() || wave.GetTriggerCondition() == WaveTriggerCondition::Timer);
}

}  // namespace

const Wave* WaveList::ContainsCyclicReferences() const {
  for (const Ref<Wave>& wave : Waves)
    if (wave && wave->IsRequiringWaveToCompleteInOrderToStart(wave.get())) return wave.get();
  return nullptr;
}

bool Wave::IsRequiringWaveToCompleteInOrderToStart(const Wave* requiredWave) const {
  if (!requiredWave) return false;
  std::vector<const Wave*> found{this};
  for (std::size_t i = 0; i < found.size(); ++i) {
    if (found[i]->_triggerCondition != WaveTriggerCondition::WavesCompleted) continue;
    for (const Ref<Wave>& awaited : found[i]->_wavesToComplete.Waves) {
      if (awaited == requiredWave) return true;
      if (awaited && std::ranges::find(found, awaited.get()) == found.end()) found.push_back(awaited.get());
    }
  }
  return false;
}

bool Wave::HasMobs() const {
  return std::ranges::any_of(_spawns,
                             [](const Ref<WaveSpawn>& spawn) { return spawn && spawn->GetMobTemplate(); });
}

void Wave::onCreated() {
  GetStartObjects().SetCondition(RoomEventCondition::WaveStart);
  GetEndObjects().SetCondition(RoomEventCondition::WaveEnd);
}

// ---- Conditions for the start

void Wave::Initialize() {
  if (_isInitialized) return;
  _isCompleted = StaysCompleted(*this);
  _isInitialized = true;
  _hasAnyMobBeenEngaged = false;
  if (_triggerCondition == WaveTriggerCondition::None) StartWave();
  if (_triggerCondition == WaveTriggerCondition::WavesCompleted) AwaitListedWaves();
}

// A wave in the list may be completed already: one with a timer, or one of an earlier encounter.
void Wave::AwaitListedWaves() {
  for (const Ref<WaveSpawn>& spawn : _spawns)
    if (spawn) spawn->IsTargetingHeroWhenSpawned = true;

  bool namesAnotherWave = false;
  for (const Ref<Wave>& wave : _wavesToComplete.Waves) {
    if (!wave || wave == this) continue;
    namesAnotherWave = true;
    if (StaysCompleted(*wave) || std::ranges::count(_cachedWavesToComplete, wave) > 0) continue;
    _cachedWavesToComplete.push_back(wave);
    wave->OnCompleted.add(this, &Wave::HandleAwaitedWaveCompleted);
  }
  if (namesAnotherWave && _cachedWavesToComplete.empty()) StartWave();
}

void Wave::HandleAwaitedWaveCompleted(Wave& wave) {
  wave.OnCompleted.remove(this);
  std::erase(_cachedWavesToComplete, &wave);
  if (_cachedWavesToComplete.empty()) StartWave();
}

void Wave::onUpdate() {
  if (_triggerCondition != WaveTriggerCondition::Timer || _isStarted || !AreMobsPreloaded()) return;
  _startTimeDelay -= Loop::delta();
  if (_startTimeDelay <= 0) StartWave();
}

// A wave without slots doesn't know whether the room is ready, so it waits for its encounter.
bool Wave::AreMobsPreloaded() const {
  bool hasSpawns = false;
  for (const Ref<WaveSpawn>& spawn : _spawns) {
    if (!spawn) continue;
    if (!spawn->IsPreloaded()) return false;
    hasSpawns = true;
  }
  return hasSpawns || _isInitialized;
}

// ---- The fight

void Wave::StartWave() {
  _charactersLeft = 0;
  for (const Ref<WaveSpawn>& spawn : _spawns) {
    if (!spawn || !spawn->GetAICharacter()) continue;
    ++_charactersLeft;
    Follow(*spawn, *spawn->GetAICharacter());
    spawn->StartDelayedSpawning();
  }
  if (_charactersLeft == 0) forget(CompleteOnNextFrameAsync());
  GetStartObjects().SpawnAndTrigger();
  OnStarted(*this);
  _isStarted = true;
}

// A mob that has survived a reset still has its listeners. Removes them first, so that it doesn't count
// twice.
void Wave::Follow(WaveSpawn& spawn, AICharacter& mob) {
  auto& onTargetChanged = mob.GetTargetingBehaviour()->OnTargetChanged;
  onTargetChanged.remove(this);
  onTargetChanged.add(this, &Wave::HandleTargetChanged);
  mob.OnKilled.remove(this);
  mob.OnKilled.add(this, &Wave::HandleMobKilled);
  spawn.OnMobSpawned.remove(this);
  spawn.OnMobSpawned.add(this, &Wave::HandleMobSpawned);
  mob.WaveId = GetWaveId();
}

// Waits a frame: while an encounter is initialised, its later waves and the monitor have no listeners yet.
Task<> Wave::CompleteOnNextFrameAsync() {
  const int resetCount = _resetCount;
  co_await nextFrame();
  if (resetCount == _resetCount && !_isCompleted) CompleteWave();
}

void Wave::HandleTargetChanged(CharacterBase& mob, Target* target) {
  mob.GetTargetingBehaviour()->OnTargetChanged.remove(this);
  if (!_aggroAllMobsWhenFirstEngaged || _hasAnyMobBeenEngaged || !target || !target->GetRigidbody()) return;
  const auto* targeted = target->GetRigidbody()->object().find<CharacterBase>();
  if (!targeted || targeted->GetFaction() != Faction::Player) return;
  _hasAnyMobBeenEngaged = true;
  OnMobEngaged(*this, mob);
}

// Mobs that are removed with the room are reported as killed too, but were not defeated by anybody.
void Wave::HandleMobKilled(DamageableBase& mob) {
  if (object().beingDestroyed()) return;
  OnMobDefeated(mob);
  mob.OnKilled.remove(this);
  if (--_charactersLeft == 0) CompleteWave();
}

void Wave::CompleteWave() {
  _isCompleted = true;
  OnCompleted(*this);
  GetEndObjects().SpawnAndTrigger();
  for (const Ref<WaveSpawn>& spawn : _spawns)
    if (spawn) spawn->OnMobSpawned.remove(this);
}

void Wave::Reset(bool shouldKillSpawns) {
  if (!_isInitialized) return;
  _isInitialized = _isStarted = _isCompleted = false;
  ++_resetCount;
  if (!shouldKillSpawns) return;
  for (const Ref<WaveSpawn>& spawn : _spawns) {
    if (!spawn || !spawn->GetAICharacter()) continue;
    spawn->GetAICharacter()->OnKilled.remove(this);
    spawn->OnMobSpawned.remove(this);
    spawn->Despawn();
  }
}

}  // namespace Tessarin
