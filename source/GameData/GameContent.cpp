#include "GameData/GameContent.h"

#include "engine/reflection/Enumeration.h"

namespace DataModels {

const ChapterGroup* GameContent::TryGetGroupOfChapter(std::string_view chapterId) const {
  for (const auto& [id, group] : ChapterGroups)
    if (group.TryGetChapter(chapterId)) return &group;
  return nullptr;
}

const ChapterGroup* GameContent::TryGetGroupOfMission(std::string_view missionId) const {
  for (const auto& [id, group] : ChapterGroups)
    if (group.TryGetMission(missionId)) return &group;
  return nullptr;
}

const Chapter* GameContent::TryGetChapter(std::string_view id) const {
  const auto* group = TryGetGroupOfChapter(id);
  return group ? group->TryGetChapter(id) : nullptr;
}

const Mission* GameContent::TryGetMission(std::string_view id) const {
  const auto* group = TryGetGroupOfMission(id);
  return group ? group->TryGetMission(id) : nullptr;
}

const Chapter* GameContent::TryGetChapterOfMission(std::string_view missionId) const {
  const auto* group = TryGetGroupOfMission(missionId);
  return group ? group->TryGetChapterOfMission(missionId) : nullptr;
}

const Chapter* GameContent::TryGetChapterOfEvent(const TessarinEvent& event) const {
  for (const auto& [id, group] : ChapterGroups)
    if (group.eventId == event.id && !group.chapters.empty()) return &group.chapters.front();
  return nullptr;
}

const Mission* GameContent::TryGetDailyMission() const {
  for (const auto& [id, group] : ChapterGroups) {
    if (group.category != reflect::nameOf(ChapterCategory::Daily)) continue;
    const bool hasMission = !group.chapters.empty() && !group.chapters.front().missions.empty();
    return hasMission ? &group.chapters.front().missions.front() : nullptr;
  }
  return nullptr;
}

const TessarinEvent* GameContent::TryGetEvent(const ChapterGroup* group) const {
  return group ? Events.find(group->eventId) : nullptr;
}

}  // namespace DataModels
