/*
 * Writes each generated mission over the content's mission with the same id and records its
 * rewards and costs in tables of its own. Every update first removes the former entries, so
 * nothing from an earlier version is mixed with the new one.
 */
#include "Data/Player/GeneratedMissionDataController.h"

#include "GameData/GameDefinitions.h"

namespace Tessarin {

void ApplyGeneratedValues(const GeneratedMissionServerData& generated, Mission& mission) {
  mission.type = generated.type;
  mission.requirements = generated.requirements;
  // Only an existing first entry is overwritten. A list that is empty in the content's mission
  // stays empty.
  if (!mission.biomeLocations.empty()) mission.biomeLocations.front() = generated.biomeLocation;
  if (!mission.tagObjectives.empty()) mission.tagObjectives.front() = generated.tagObjective;
  // Leaves the function, so values that don't depend on a difficulty must be written above this
  // line.
  if (mission.difficulties.empty()) return;
  mission.difficulties.front().enemyPower = generated.difficulty.enemyPower;
  mission.difficulties.front().playerProgressionLevel = generated.difficulty.playerProgressionLevel;
}

void GeneratedMissionDataController::UpdateData(const GeneratedMissionSplinteredState& receivedData) {
  const GeneratedMissionServerData& generated = receivedData.data;
  const std::string_view id = generated.identifier;
  // Without this, a mission that had rewards before and has none now would keep the old ones,
  // since empty lists aren't stored below.
  Remove(id);
  Mission* mission = _gameDefinitions.TryGetGeneratedMission(id);
  if (!mission) return WarnOfUnknownDefinition("generated mission", id);

  ApplyGeneratedValues(generated, *mission);
  _missions[id] = mission;
  if (!generated.difficulty.rewards.empty()) _rewards[id] = generated.difficulty.rewards;
  if (!generated.difficulty.costList.costs.empty()) _costs[id] = generated.difficulty.costList.costs;
  OnDataUpdated();
  OnMissionDataUpdated(*mission);
}

void GeneratedMissionDataController::DeleteData(const GeneratedMissionSplinteredState& receivedData) {
  const auto* held = _missions.find(receivedData.data.identifier);
  // Copies the pointer out before Remove destroys the table's entry. The mission itself belongs to
  // the game definitions, so listeners can still use it.
  const Mission* mission = held ? *held : nullptr;
  Remove(receivedData.data.identifier);
  OnDataUpdated();
  OnMissionDataDeleted(mission);
}

void GeneratedMissionDataController::Remove(std::string_view missionId) {
  _missions.erase(missionId);
  _rewards.erase(missionId);
  _costs.erase(missionId);
}

}  // namespace Tessarin
