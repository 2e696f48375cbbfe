/*
 * Looks up mission records by their texts and computes when repeating cycles end. The searches are
 * linear, a group's going through its chapters in order, and they return pointers into the lists
 * themselves, which hold only while those lists stay unchanged.
 */
#include "GameData/Chapters.h"

namespace DataModels {
namespace {

template <class Record>
const Record* FindBy(Text Record::* member, std::string_view text, const List<Record>& records) {
  // The first match wins when texts repeat; a record whose member tests false is never found.
  for (const auto& record : records)
    if (record.*member && record.*member == text) return &record;
  return nullptr;
}

}  // namespace

const MissionDifficulty* Mission::TryGetDifficulty(std::string_view difficultyId) const {
  return FindBy(&MissionDifficulty::id, difficultyId, difficulties);
}

const MissionDifficulty* Mission::TryGetDifficultyByType(std::string_view difficultyType) const {
  return FindBy(&MissionDifficulty::type, difficultyType, difficulties);
}

std::int64_t Mission::GetNextResetTime(double now) const {
  return NextReset(startTimestamp, cycleDuration, now);
}

std::int64_t NextReset(std::int64_t start, std::int64_t cycleDuration, double now) {
  if (cycleDuration <= 0) return 0;
  const auto elapsed = static_cast<std::int64_t>(std::floor(now)) - start;
  auto cycles = elapsed / cycleDuration;
  // Division rounds toward zero, so a time before the start needs one cycle less: with start 100,
  // length 10 and now 95, elapsed is -5, cycles goes from 0 to -1, and the result is 100.
  if (elapsed % cycleDuration < 0) cycles--;
  return start + cycleDuration * (cycles + 1);
}

const Mission* Chapter::TryGetMission(std::string_view id) const {
  return FindBy(&Mission::identifier, id, missions);
}

const MissionDifficulty* Chapter::TryGetDifficulty(const Mission& mission) const {
  const auto* difficulty = mission.TryGetDifficultyByType(type);
  // Still null when the mission has no easy difficulty either.
  return difficulty ? difficulty : mission.TryGetDifficultyByType("Easy");
}

const Chapter* ChapterGroup::TryGetChapter(std::string_view id) const {
  return FindBy(&Chapter::identifier, id, chapters);
}

const Chapter* ChapterGroup::TryGetChapterFromMissionId(std::string_view missionId) const {
  for (const auto& chapter : chapters)
    if (chapter.TryGetMission(missionId)) return &chapter;
  return nullptr;
}

const Mission* ChapterGroup::TryGetMission(std::string_view id) const {
  const auto* chapter = TryGetChapterFromMissionId(id);
  return chapter ? chapter->TryGetMission(id) : nullptr;
}

}  // namespace DataModels
