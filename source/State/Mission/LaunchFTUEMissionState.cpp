/*
 * Answers the request for a transition with a move to MissionState, filled with the mission,
 * difficulty, hero and companion that the game constants name.
 */
#include "State/Mission/LaunchFTUEMissionState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "GameData/GameContent.h"
#include "State/Mission/MissionState.h"

namespace Tessarin {

Transition LaunchFTUEMissionState::GetTransition() {
  const GameContent& content = GetServices().gameDefinitionDataController->GetGameContent();
  const GameConstants& constants = content.GetGameConstants();
  const Map<CharacterSplinteredState>& characters = GetServices().userDataController->GetOwnedCharacters();
  // The constants name the chapter's group, and the mission stands in one chapter only.
  const Chapter* chapter = content.TryGetChapterFromMissionId(constants.fTUEMissionId);
  // Both characters must already be among the owned ones, because at() has no fallback for a
  // missing id. A chapter that is not found is replaced by fTUEChapterId.
  return Transition::Sibling<MissionState>(
      {.Mission = {.ChapterId = chapter ? chapter->identifier : Text(constants.fTUEChapterId),
                   .MissionId = constants.fTUEMissionId,
                   .DifficultyId = constants.fTUEDifficultyId},
       .Hero = characters.at(constants.fTUEHeroId),
       .Companions = {characters.at(constants.fTUECompanionId)}});
}

}  // namespace Tessarin
