/*
 * Finds chapters, missions and events by walking the chapter groups in order. A chapter or mission
 * lookup first finds the group that holds the id, then asks that group for the record, so a single
 * search decides which group wins. Results point into the content's own tables and are null when
 * nothing matches.
 */
#include "GameData/GameContent.h"

#include "engine/reflection/Enumeration.h"

namespace DataModels {

const ChapterGroup* GameContent::TryGetChapterGroupFromChapterId(std::string_view chapterId) const {
  for (const auto& [id, group] : ChapterGroups)
    if (group.TryGetChapter(chapterId)) return &group;
  return nullptr;
}

const ChapterGroup* GameContent::TryGetChapterGroupFromMissionId(std::string_view missionId) const {
  for (const auto& [id, group] : ChapterGroups)
    if (group.TryGetMission(missionId)) return &group;
  return nullptr;
}

const Chapter* GameContent::TryGetChapterFromId(std::string_view id) const {
  const auto* group = TryGetChapterGroupFromChapterId(id);
  return group ? group->TryGetChapter(id) : nullptr;
}

const Mission* GameContent::TryGetMissionFromId(std::string_view id) const {
  const auto* group = TryGetChapterGroupFromMissionId(id);
  return group ? group->TryGetMission(id) : nullptr;
}

const Chapter* GameContent::TryGetChapterFromMissionId(std::string_view missionId) const {
  const auto* group = TryGetChapterGroupFromMissionId(missionId);
  return group ? group->TryGetChapterFromMissionId(missionId) : nullptr;
}

// Groups of the event that have no chapters are passed over, so a later group can still supply the
// chapter.
const Chapter* GameContent::TryGetAssociatedChapter(const TessarinEvent& event) const {
  for (const auto& [id, group] : ChapterGroups)
    if (group.eventId == event.id && !group.chapters.empty()) return &group.chapters.front();
  return nullptr;
}

const Mission* GameContent::GetDailyMission() const {
  for (const auto& [id, group] : ChapterGroups) {
    // The category is stored as text, hence the comparison with the enumerator's name.
    if (group.category != reflect::nameOf(ChapterCategory::Daily)) continue;
    // The first daily group decides: if it has no chapter, or its first chapter no mission, the
    // result is null even when a later daily group has one.
    const bool hasMission = !group.chapters.empty() && !group.chapters.front().missions.empty();
    return hasMission ? &group.chapters.front().missions.front() : nullptr;
  }
  return nullptr;
}

// The null check lets the overloads below pass on a failed group search directly.
const TessarinEvent* GameContent::TryGetAssociatedEvent(const ChapterGroup* group) const {
  return group && !group->eventId.empty() ? Events.find(group->eventId) : nullptr;
}

const TessarinEvent* GameContent::TryGetAssociatedEvent(const Chapter& chapter) const {
  return TryGetAssociatedEvent(TryGetChapterGroupFromChapterId(chapter.identifier));
}

const TessarinEvent* GameContent::TryGetAssociatedEvent(const Mission& mission) const {
  return TryGetAssociatedEvent(TryGetChapterGroupFromMissionId(mission.identifier));
}

std::optional<GameContent::EventAndChapter> GameContent::TryGetAssociatedEventAndChapter(
    const ChapterGroup& group) const {
  const TessarinEvent* event = TryGetAssociatedEvent(&group);
  // EventAndChapter holds references, so both records must exist before it is built.
  if (!event || group.chapters.empty()) return std::nullopt;
  return EventAndChapter{*event, group.chapters.front()};
}

}  // namespace DataModels
