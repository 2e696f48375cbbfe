/*
 * Leads the encounters of a room as one fight and triggers its own objects when the last mandatory
 * one is completed. Encounters are added first, then their mobs are chosen, and
 * InitializeEncounters starts them. Each one then reports back through OnCompleted, where
 * HandleEncounterCompleted looks at the status of them all. IsFightLeft and FindFightLeft use the
 * same status to tell what remains to be won.
 */
#include "Game/Missions/Encounters/EncounterMonitor.h"

#include "Game/AI/AICharacter.h"

template struct reflect::Class<Tessarin::EncounterMonitor, Tessarin::BridgedComponent,
                               Tessarin::EncounterMonitorFields>;

namespace Tessarin {

void EncounterMonitor::onCreated() {
  BridgedComponent::onCreated();
  GetEndObjects().SetCondition(RoomEventCondition::CompleteRoom);
}

void EncounterMonitor::AddEncounters(std::span<const Ref<Encounter>> encounters) {
  _encounters.insert(_encounters.end(), encounters.begin(), encounters.end());
}

void EncounterMonitor::InitializeRandomSpawnersWithWarpoints(const MobChoiceContext& context,
                                                             std::int32_t enemyPower) {
  for (const Ref<Encounter>& encounter : _encounters)
    if (encounter) encounter->PrepareSpawnTemplatesWithWarpoints(context, enemyPower);
}

void EncounterMonitor::FillSpawnsList(std::vector<Ref<WaveSpawn>>& spawns) const {
  for (const Ref<Encounter>& encounter : _encounters)
    if (encounter) encounter->FillSpawnsList(spawns);
}

void EncounterMonitor::SetWavesEnabled(bool enabled) const {
  for (const Ref<Encounter>& encounter : _encounters) {
    if (!encounter) continue;
    for (const Ref<Wave>& wave : encounter->GetWaves())
      if (wave) wave->setEnabled(enabled);
  }
}

void EncounterMonitor::InitializeEncounters() {
  // HoldWaves may have disabled them, and a wave's timer counts down in its update.
  SetWavesEnabled(true);
  for (const Ref<Encounter>& encounter : _encounters) {
    if (!encounter) continue;
    encounter->Initialize();
    // Early enough after Initialize, because waves without mobs complete a frame later at the
    // earliest.
    encounter->OnCompleted.add(this, &EncounterMonitor::HandleEncounterCompleted);
  }
}

void EncounterMonitor::Reset(bool shouldKillSpawns) {
  // Completing an encounter also removes the monitor's listener, so InitializeEncounters doesn't
  // add a second one.
  for (const Ref<Encounter>& encounter : _encounters)
    if (encounter) encounter->Reset(shouldKillSpawns);
  // Runs after all resets, because a wave may await one of another encounter and must not find it
  // still completed.
  InitializeEncounters();
}

void EncounterMonitor::FillCompletedWaveIds(std::vector<int>& completedWaveIds) const {
  completedWaveIds.clear();
  for (const Ref<Encounter>& encounter : _encounters) {
    if (!encounter) continue;
    for (const Ref<Wave>& wave : encounter->GetWaves())
      if (wave && wave->IsCompleted()) completedWaveIds.push_back(wave->GetWaveId());
  }
}

// ---- What is left to do

static bool IsLeft(const Ref<Encounter>& encounter) {
  // HasMobs looks at the chosen templates and not at living mobs, so a fight is still left in the
  // pause between two waves.
  return encounter && !encounter->IsOptional && encounter->GetStatus() != EncounterStatus::Completed &&
         std::ranges::any_of(encounter->GetWaves(),
                             [](const Ref<Wave>& wave) { return wave && wave->HasMobs(); });
}

bool EncounterMonitor::IsFightLeft() const { return std::ranges::any_of(_encounters, &IsLeft); }

SceneObject* EncounterMonitor::FindFightLeft(Vec3 from) const {
  SceneObject* nearest = nullptr;
  // Any finite distance is shorter, so the first candidate is taken. Of two equally near ones, the
  // earlier stays.
  float shortest = std::numeric_limits<float>::infinity();
  const auto consider = [&](SceneObject& object) {
    const float distance = distanceBetween(object.transform().position(), from);
    if (distance >= shortest) return;
    shortest = distance;
    nearest = &object;
  };
  std::vector<Ref<WaveSpawn>> spawns;
  for (const Ref<Encounter>& encounter : _encounters) {
    if (!IsLeft(encounter)) continue;
    // FillSpawnsList appends, so the slots of the previous encounter have to go.
    spawns.clear();
    encounter->FillSpawnsList(spawns);
    bool isAnyoneThere = false;
    for (const Ref<WaveSpawn>& spawn : spawns) {
      const Ref<AICharacter>& mob = spawn->GetAICharacter();
      if (!mob || !mob->object().active() || !mob->IsAlive()) continue;
      isAnyoneThere = true;
      consider(mob->object());
    }
    // The encounter's own place counts only without living mobs. If it is 3 away but its nearest
    // mob is 9 away, it counts as 9, and another fight at 8 is nearer.
    if (!isAnyoneThere) consider(encounter->object());
  }
  return nearest;
}

void EncounterMonitor::HandleEncounterCompleted(Encounter& encounter) {
  encounter.OnCompleted.remove(this);
  // An optional encounter gives false without a look at the others. If it ends after the last
  // mandatory one, the end objects are therefore not triggered again.
  const bool areAllMandatoryCompleted =
      !encounter.IsOptional && std::ranges::all_of(_encounters, [](const Ref<Encounter>& each) {
        return !each || each->IsOptional || each->GetStatus() == EncounterStatus::Completed;
      });
  // Listeners hear of the completion before the end objects appear.
  OnEncounterCompleted(encounter.object().name(), areAllMandatoryCompleted);
  if (areAllMandatoryCompleted) GetEndObjects().SpawnAndTrigger();
}

}  // namespace Tessarin
