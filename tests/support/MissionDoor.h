#pragma once
#include "GameData/GameContent.h"
#include "State/Mission/MissionState.h"
#include "engine/reflection/Json.h"

namespace Tessarin {

// Leads into a mission from wherever the player is: enter<MissionDoor>().
class MissionDoor final : public TessarinStateBase {
 public:
  static inline MissionLaunch launch;

  // The creatures are chosen by the test.
  static void lead(const GameContent& content, std::string_view missionId,
                   const CharacterSplinteredState& hero) {
    const Chapter& chapter = *content.TryGetChapterFromMissionId(missionId);
    launch = {.Mission = {.ChapterId = chapter.identifier,
                          .MissionId = missionId,
                          .DifficultyId = chapter.TryGetMission(missionId)->difficulties.front().id},
              .Hero = hero};
  }

  // All missions may be played, and their fights begin at once.
  static Json withOpenMissions(const std::string& gameContent) {
    Json document = Json::parse(gameContent);
    Map<Json>& content = document.object()["result"].object();
    content["GameConstants"].object()["Default"].object()["gameStartDelay"] = 0.5;
    for (auto& [id, group] : content["ChapterGroups"].object())
      for (Json& chapter : group.object()["chapters"].list())
        for (Json& mission : chapter.object()["missions"].list()) mission.object().erase("requirements");
    return document;
  }

 private:
  Transition GetTransition() override { return Transition::Sibling<MissionState>(launch); }
};

}  // namespace Tessarin
