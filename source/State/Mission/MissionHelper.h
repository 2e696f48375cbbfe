#pragma once
#include "Core/AssetLoader/AssetLoaderController.h"
#include "Data/Missions/MultiWavesEncounterData.h"
#include "State/Mission/MissionLaunch.h"
#include "framework/Names.h"

namespace Tessarin {

class BossFightController;
class CharacterAnimationAssetsController;
class CharacterAssetsController;
class CharactersController;
class ExitController;
class InteractiveObjectsController;
class LayoutController;
class MissionStatsController;
class ObjectivesController;
class RoomCollections;
class TessarinStateMachine;

// How far the player had come when the mission began.
struct LevelAndXp {
  std::int32_t Level = 0;
  std::int32_t Xp = 0;
};

// All that belongs to one attempt at a mission, from its loading screen to its results. The MissionState makes a new one
// for each attempt and hands it to the states inside it; the tutorial finds it among its dependencies.
class MissionHelper final : public Service {
 public:
  MissionHelper(TessarinStateMachine& stateMachine, Ref<Transform> poolStorageParent,
                const MissionLaunch& launch);

  MissionController& GetMissionController() const { return *_missionController; }
  // These are null until the room is prepared.
  const std::shared_ptr<CharactersController>& GetCharactersController() const {
    return _charactersController;
  }

 private:
  std::shared_ptr<MissionController> _missionController;
  std::shared_ptr<CharactersController> _charactersController;
};

}  // namespace Tessarin
