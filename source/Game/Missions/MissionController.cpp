/*
 * Resolves the player's choice into definitions and tracks one attempt from loading the shell to
 * its outcome. The constructor looks up everything once, and the getters and the data for
 * interactive objects draw on these results. The shell's load request links LoadShellAsync() with
 * UnloadShellAsync(), which needs it to find and release the scene.
 */
#include "Game/Missions/MissionController.h"

#include "Core/AssetLoader/SceneController.h"
#include "Game/Missions/Interactive/InteractiveObjectsController.h"
#include "GameData/GameContent.h"
#include "Utilities/Assets/LoadingContextExtensions.h"
#include "engine/scene/Scenes.h"

namespace Tessarin {
namespace {

const Mission& FindChosenMission(const Text& id, const Map<const Mission*>& generatedMissions,
                                 const Chapter* chapter) {
  // The map holds pointers, so the result refers to the mission itself and not to the map, which
  // may be temporary.
  if (const Mission* const* generated = generatedMissions.find(id)) return **generated;
  if (const Mission* mission = chapter ? chapter->TryGetMission(id) : nullptr) return *mission;
  throw NotFoundError("the mission \"" + id + "\" is neither generated nor in its chapter");
}

}  // namespace

// The members are initialized in the order of their declaration. The mission needs the chapter,
// and difficulty, boss fight and faction need the mission, so keep that order in the header.
MissionController::MissionController(const GameContent& gameContent,
                                     std::shared_ptr<SceneController> sceneLoader,
                                     const MissionChoice& choice, Ref<LayoutController> layoutController,
                                     const Map<const Mission*>& generatedMissions)
    : _sceneLoader(std::move(sceneLoader)),
      _layoutController(std::move(layoutController)),
      _chapterGroup(gameContent.TryGetChapterGroupFromChapterId(choice.ChapterId)),
      _chapter(gameContent.TryGetChapterFromId(choice.ChapterId)),
      _mission(&FindChosenMission(choice.MissionId, generatedMissions, _chapter)),
      _currentMissionDifficultyData(_mission->TryGetDifficulty(choice.DifficultyId)),
      _bossFightDefinition(_mission->bossFightId ? gameContent.BossFights.find(_mission->bossFightId)
                                                 : nullptr),
      _missionFaction(FindMissionFaction(*_mission)) {}

// A later entry replaces "no faction" and "every faction", but not a single faction.
FactionTag MissionController::FindMissionFaction(const Mission& mission) {
  std::int32_t mask = 0;
  for (const TagObjectives& entry : mission.tagObjectives) {
    // Masks of -1, 4 and 2 in successive entries give 4: -1 is replaced, and the positive 4 ends
    // the search.
    if (mask > 0) break;
    const auto faction = std::ranges::find_if(entry.missionTags, [](const Tag& tag) {
      return tag.tagSetType == "FactionsTags" && tag.maskType == "Include";
    });
    if (faction != entry.missionTags.end()) mask = faction->mask;
  }
  return static_cast<FactionTag>(mask);
}

bool MissionController::IsFoughtForPoints() const {
  return _bossFightDefinition && _chapterGroup && !_chapterGroup->eventId.empty();
}

InteractiveObjectsMission MissionController::GetInteractiveObjectsMission(const MissionInfo* info) const {
  InteractiveObjectsMission mission{
      .Info = info, .BossFight = _bossFightDefinition, .Layout = _layoutController};
  // Without a difficulty the id keeps its default.
  if (GetDifficulty()) mission.InteractiveObjectsArrayId = GetDifficulty()->interactiveObjectsArrayId;
  return mission;
}

Task<> MissionController::LoadShellAsync() {
  if (_mission->biomeLocations.empty()) co_return;
  // The request is stored before the wait, so that UnloadShellAsync() can find it while the load
  // is running or after it has failed.
  _shellLoadRequest = _sceneLoader->Load(std::string(_mission->biomeLocations.front().shellId.view()),
                                         /*allowDownloads=*/true, LoadMode::Additive);
  Scenes::setActive(co_await RequireLoaded(_shellLoadRequest));
}

Task<> MissionController::UnloadShellAsync() {
  // This copy keeps the request alive across the waits below, whatever happens to the member
  // meanwhile.
  const ShellLoad load = _shellLoadRequest;
  if (!load) co_return;
  // A load that still runs is waited for, or its scene would arrive after the mission and stay.
  if (const Ref<Scene> shell = co_await load->GetTask()) co_await _sceneLoader->UnloadAsync(shell);
  // Released after the scene is unloaded, and also if the load gave no scene.
  _sceneLoader->Release(load);
  _shellLoadRequest = nullptr;
}

void MissionController::FinishMission(bool heroAlive) {
  if (_progressionState == MissionProgressionState::Abandoned) return;
  _progressionState = heroAlive ? MissionProgressionState::Succeeded : MissionProgressionState::Failed;
}

}  // namespace Tessarin
