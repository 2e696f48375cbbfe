#include "Game/Missions/Encounters/EncounterMonitor.h"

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
  SetWavesEnabled(true);
  for (const Ref<Encounter>& encounter : _encounters) {
    if (!encounter) continue;
    encounter->Initialize();
    encounter->OnCompleted.add(this, &EncounterMonitor::HandleEncounterCompleted);
  }
}

void EncounterMonitor::Reset(bool shouldKillSpawns) {
  for (const Ref<Encounter>& encounter : _encounters)
    if (encounter) encounter->Reset(shouldKillSpawns);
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

void EncounterMonitor::HandleEncounterCompleted(Encounter& encounter) {
  encounter.OnCompleted.remove(this);
  const bool areAllMandatoryCompleted =
      !encounter.IsOptional && std::ranges::all_of(_encounters, [](const Ref<Encounter>& each) {
        return !each || each->IsOptional || each->GetStatus() == EncounterStatus::Completed;
      });
  OnEncounterCompleted(encounter.object().name(), areAllMandatoryCompleted);
  if (areAllMandatoryCompleted) GetEndObjects().SpawnAndTrigger();
}

}  // namespace Tessarin
