#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Player/IServerDataReceiver.h"

namespace Tessarin {

class GameDefinitions;

// Missions that the backend generates for this player. Their place, requirements, objective and enemies are
// written over the content's mission with the same id, where all code reads them. They stay there when the
// generated mission is deleted. Rewards and costs are kept here, by the mission's id; a mission without any
// has no entry.
class GeneratedMissionDataController final : public Tracked,
                                             public IServerDataReceiver<GeneratedMissionSplinteredState> {
 public:
  explicit GeneratedMissionDataController(GameDefinitions& gameDefinitions)
      : _gameDefinitions(gameDefinitions) {}

  const Map<const Mission*>& GetGeneratedMissions() const { return _missions; }
  const Map<List<Reward>>& GetGeneratedMissionRewards() const { return _rewards; }
  const Map<List<Cost>>& GetGeneratedMissionCosts() const { return _costs; }

  void UpdateData(const GeneratedMissionSplinteredState& receivedData) override;
  void DeleteData(const GeneratedMissionSplinteredState& receivedData) override;

  // These two are raised after OnDataUpdated.
  Event<const Mission&> OnMissionDataUpdated;
  Event<const Mission*> OnMissionDataDeleted;  // Passes null when the mission wasn't in this controller.

 private:
  void Remove(std::string_view missionId);

  GameDefinitions& _gameDefinitions;
  Map<const Mission*> _missions;
  Map<List<Reward>> _rewards;
  Map<List<Cost>> _costs;
};

// Values that the generated mission lacks are not written.
void ApplyGeneratedValues(const GeneratedMissionServerData& generated, Mission& mission);

}  // namespace Tessarin
