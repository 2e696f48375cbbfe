#pragma once
#include "GameData/GameContent.h"
#include "State/Mission/MissionState.h"
#include "engine/reflection/Json.h"

namespace Tessarin {

// Starts a mission from any state of the game: enter<MissionDoor>().
class MissionDoor final : public TessarinStateBase {
 public:
  static inline MissionLaunch launch;

  // Chooses the creatures instead of the player.
  static void lead(const GameContent& content, std::string_view missionId,
                   const CharacterSplinteredState& hero) {
    const Chapter& chapter = *content.TryGetChapterFromMissionId(missionId);
    launch = {.Mission = {.ChapterId = chapter.identifier,
                          .MissionId = missionId,
                          .DifficultyId = chapter.TryGetMission(missionId)->difficulties.front().id},
              .Hero = hero};
  }

  // Removes all restrictions from the missions: they may be played at any time, any number of times and by
  // any team, and their fights start at once.
  static Json withOpenMissions(const std::string& gameContent) {
    Json document = Json::parse(gameContent);
    Map<Json>& content = document.object()["result"].object();
    content["GameConstants"].object()["Default"].object()["gameStartDelay"] = 0.5;
    const auto open = [](Json& part) {
      for (const char* lock : {"requirements", "visibilityRequirements", "slotRequirements",
                               "forceEquipHandlerId", "requiredDinoFactionSynergy"})
        part.object().erase(lock);
    };
    for (auto& [id, group] : content["ChapterGroups"].object()) {
      group.object().erase("eventId");
      group.object()["isEnabled"] = true;
      for (Json& chapter : group.object()["chapters"].list()) {
        open(chapter);
        for (Json& mission : chapter.object()["missions"].list()) {
          open(mission);
          mission.object()["maxRepetitions"] = -1;
          for (Json& difficulty : mission.object()["difficulties"].list()) open(difficulty);
        }
      }
    }
    return document;
  }

 private:
  Transition GetTransition() override { return Transition::Sibling<MissionState>(launch); }
};

}  // namespace Tessarin
