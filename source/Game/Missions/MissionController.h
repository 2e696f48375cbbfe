#pragma once
#include "Data/Models/Missions.h"
#include "Game/Combat/MissionFacts.h"
#include "engine/reflection/Map.h"
#include "engine/tasks/Service.h"
#include "framework/AddressableAssets/IAddressableOperation.h"

namespace engine {
class Scene;
}

namespace DataModels {
struct BossFight;
struct Chapter;
struct ChapterGroup;
struct GameContent;
struct Mission;
}  // namespace DataModels

namespace Tessarin {

class LayoutController;
class SceneController;
struct InteractiveObjectsMission;

enum class MissionProgressionState : std::int32_t {
  InProgress = -1,
  Failed = 0,
  Succeeded = 1,
  Abandoned = 2
};

// The mission that the player has started.
struct MissionChoice {
  Text ChapterId, MissionId, DifficultyId;
};

// One attempt at a mission, with its definitions, its progress and its shell scene. The mission's states
// create it after the LayoutController and the RoomCollections. Then they call in this order:
//
//   LoadShellAsync()
//   the layout's LoadLayoutAsync(), then objectives, encounters and weather, all with the same seeded generator
//   the layout's LoadDataAsync() and CreateInstances(), then characters and interactive objects
//   the layout's InitializeTrackableComponents()
//   NotifyMissionEnded() and FinishMission()
//   the layout's ReleaseData() and Dispose(), UnloadShellAsync(), and last the collections' Dispose()
class MissionController final : public Service {
 public:
  using ShellLoad = std::shared_ptr<IAddressableOperation<Ref<Scene>>>;

  // Searches the player's generated missions before those of the chapter. Throws NotFoundError if the mission
  // doesn't exist.
  MissionController(const GameContent& gameContent, std::shared_ptr<SceneController> sceneLoader,
                    const MissionChoice& choice, Ref<LayoutController> layoutController,
                    const Map<const Mission*>& generatedMissions = {});

  Event<bool> OnMissionEnded;  // Passes whether the mission was successful.

  const Mission& GetMission() const { return *_mission; }
  // These four return null if the content has none with that id.
  const ChapterGroup* GetChapterGroup() const { return _chapterGroup; }
  const Chapter* GetChapter() const { return _chapter; }
  const MissionDifficulty* GetDifficulty() const { return _currentMissionDifficultyData; }
  const BossFight* GetBossFight() const { return _bossFightDefinition; }
  // Returns true for the boss of an event, against which each fight counts as a victory. Other bosses have to
  // be defeated.
  bool IsFoughtForPoints() const;

  const Chapter* GetCurrentChapter() const { return GetChapter(); }
  const Mission& GetCurrentMission() const { return GetMission(); }
  const MissionDifficulty* GetCurrentDifficulty() const { return GetDifficulty(); }

  FactionTag GetMissionFaction() const { return _missionFaction; }
  static FactionTag FindMissionFaction(const Mission& mission);
  const Ref<LayoutController>& GetLayoutController() const { return _layoutController; }
  // By the ids of the characters. Only used for missions that are resumed, and empty for all others.
  const Map<CharacterInfo>& GetCharactersInfoWhenPreparingRoom() const {
    return _charactersInfoWhenPreparingRoom;
  }

  MissionFacts GetFacts() const { return {_currentMissionDifficultyData, _missionFaction}; }
  // The info contains the backend's data about this attempt.
  InteractiveObjectsMission GetInteractiveObjectsMission(const MissionInfo* info) const;

  // Loads the scene of the first biome location and makes it the active one. Does nothing for a mission
  // without a location.
  Task<> LoadShellAsync();
  Task<> UnloadShellAsync();  // Also call it after a failed load; it does nothing then.
  const ShellLoad& GetShellLoadRequest() const { return _shellLoadRequest; }  // Null without a shell.

  MissionProgressionState GetProgressionState() const { return _progressionState; }
  void AbandonMission() { _progressionState = MissionProgressionState::Abandoned; }
  void FinishMission(bool heroAlive);  // An abandoned mission stays abandoned.
  void NotifyMissionEnded(bool isSuccess) const { OnMissionEnded(isSuccess); }

 private:
  std::shared_ptr<SceneController> _sceneLoader;
  Ref<LayoutController> _layoutController;
  const ChapterGroup* _chapterGroup;
  const Chapter* _chapter;
  const Mission* _mission;
  const MissionDifficulty* _currentMissionDifficultyData;
  const BossFight* _bossFightDefinition;
  FactionTag _missionFaction;
  Map<CharacterInfo> _charactersInfoWhenPreparingRoom;
  ShellLoad _shellLoadRequest;
  MissionProgressionState _progressionState = MissionProgressionState::InProgress;
};

}  // namespace Tessarin
