/*
 * Stores the histories of each mission for all periods that the backend sends, and answers
 * questions about the present one. Nearly every question goes through FindHistory(), which finds
 * the mission's chapter group, derives the period's key from it and the time, and picks the
 * history under that key. Nothing has to be cleared when a period ends: the key changes, and the
 * old history is no longer found.
 */
#include "Data/Player/MissionHistoryDataController.h"

#include "Data/Rules/MissionHistoryUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Time/VantorTimeExtensions.h"

namespace Tessarin {

void MissionHistoryDataController::UpdateData(const MissionHistorySplinteredState& receivedData) {
  // An unknown mission is stored all the same. FindHistory() returns null for it as long as the
  // content has no group with that mission.
  if (!FindGroup(receivedData.objectId)) WarnOfUnknownDefinition("mission", receivedData.objectId);
  _missionHistories[receivedData.objectId] = receivedData.data;
  OnDataUpdated();
}

void MissionHistoryDataController::DeleteData(const MissionHistorySplinteredState& receivedData) {
  _missionHistories.erase(receivedData.objectId);
  OnDataUpdated();
}

const MissionHistory* MissionHistoryDataController::GetMissionHistory(std::string_view missionId) const {
  return FindHistory(missionId, GetNow());
}

bool MissionHistoryDataController::IsMissionCompleted(std::string_view missionId) const {
  return MissionHistoryUtils::IsCompleted(GetMissionHistory(missionId));
}

bool MissionHistoryDataController::IsMissionDifficultyCompleted(const Mission& mission,
                                                                const MissionDifficulty& difficulty) const {
  const auto* played =
      MissionHistoryUtils::FindDifficulty(GetMissionHistory(mission.identifier), difficulty.id);
  return played && played->difficultyCompleted;
}

bool MissionHistoryDataController::IsDifficultyCompleted(std::string_view difficultyId) const {
  // One time for the whole loop, so that all missions are judged at the same moment.
  const double now = GetNow();
  // A mission without a history in the present period is passed over, so a win in an earlier run
  // of an event doesn't count. The search ends at the first history with the difficulty, even if
  // it wasn't won there.
  for (const auto& [missionId, periods] : _missionHistories)
    if (const auto* played = MissionHistoryUtils::FindDifficulty(FindHistory(missionId, now), difficultyId))
      return played->difficultyCompleted;
  return false;
}

bool MissionHistoryDataController::IsChapterCompleted(std::string_view chapterId) const {
  const Chapter* chapter = _gameDefinitions.GetGameContent().TryGetChapterFromId(chapterId);
  // A mission that lacks the chapter's difficulty doesn't hold the chapter back. With three
  // missions of which two have the difficulty, winning those two is enough. A chapter without
  // missions counts as completed.
  return chapter && std::ranges::all_of(chapter->missions, [&](const Mission& mission) {
           const MissionDifficulty* difficulty = mission.TryGetDifficultyByType(chapter->type);
           return !difficulty || IsMissionDifficultyCompleted(mission, *difficulty);
         });
}

std::int32_t MissionHistoryDataController::GetRepetitionsCount(const MissionHistory* history,
                                                               const Mission& mission) const {
  return MissionHistoryUtils::GetRepetitionsCount(history, mission, GetNow());
}

std::int64_t MissionHistoryDataController::GetNextResetTime(const MissionHistory* history,
                                                            const Mission& mission) const {
  return MissionHistoryUtils::GetNextResetTime(history, mission, GetNow());
}

bool MissionHistoryDataController::IsMissionMaxRepetitionsCompleted(const Mission& mission) const {
  return MissionHistoryUtils::IsMaxRepetitionsCompleted(GetMissionHistory(mission.identifier), mission,
                                                        GetNow());
}

bool MissionHistoryDataController::IsAnyMissionAvailableInChapter(const Chapter& chapter) const {
  // A chapter without missions has none available, so the result is false.
  return std::ranges::any_of(chapter.missions, [this](const Mission& mission) {
    return !IsMissionMaxRepetitionsCompleted(mission);
  });
}

bool MissionHistoryDataController::ShouldPlayDialog(std::string_view missionId,
                                                    std::string_view dialogId) const {
  const MissionHistory* history = GetMissionHistory(missionId);
  // Without a history nobody can tell which dialogs were seen, so none is played.
  return history &&
         std::ranges::none_of(history->seenDialogs, [&](const Text& seen) { return seen == dialogId; });
}

const ChapterGroup* MissionHistoryDataController::FindGroup(std::string_view missionId) const {
  const GameContent& content = _gameDefinitions.GetGameContent();
  // Compares the address of the content with that of the last call and remembers the new one. The
  // first call finds null there and so builds the index. The index points into the content, so it
  // has to be replaced together with it.
  if (std::exchange(_indexedContent, &content) != &content) {
    _groupsByMission.clear();
    for (const auto& [id, group] : content.ChapterGroups)
      for (const Chapter& chapter : group.chapters)
        for (const Mission& mission : chapter.missions)
          if (!_groupsByMission.contains(mission.identifier)) _groupsByMission[mission.identifier] = &group;
  }
  // Yields a pointer to the stored pointer, or null for a mission that is in no chapter group,
  // hence the second step below.
  const auto* group = _groupsByMission.find(missionId);
  return group ? *group : nullptr;
}

const MissionHistory* MissionHistoryDataController::FindHistory(std::string_view missionId,
                                                                double now) const {
  const MissionHistoryServerData* periods = _missionHistories.find(missionId);
  const ChapterGroup* group = periods ? FindGroup(missionId) : nullptr;
  // Null here means that the mission was never received or that the content doesn't know it. The
  // lookup below adds a third case: there are histories, but none for the present period.
  if (!group) return nullptr;
  return periods->missionHistories.find(
      MissionHistoryUtils::GetPeriodKey(*group, _gameDefinitions.GetGameContent(), now));
}

double MissionHistoryDataController::GetNow() const { return VantorTimeExtensions::NowInSeconds(_time); }

}  // namespace Tessarin
