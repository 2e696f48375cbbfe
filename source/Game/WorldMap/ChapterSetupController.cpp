/*
 * Keeps a regular selection and an event selection side by side, and IsInEventMode decides which
 * of them the getters return. The select methods fill one of the two and then raise
 * OnSelectionUpdated, even when the mode hides the one that changed. The refresh methods replace
 * only what is missing or no longer visible. Chapters, groups and events are held as plain
 * pointers, so the content they come from has to stay in memory.
 */
#include "Game/WorldMap/ChapterSetupController.h"

#include "Data/Missions/LastPlayedMissionData.h"
#include "Data/Player/EventDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameDefinitions.h"

namespace Tessarin {

ChapterSetupController::ChapterSetupController(
    std::shared_ptr<const UserDataController> userDataController,
    std::shared_ptr<const GameDefinitions> gameDefinitions,
    std::shared_ptr<const Aldoran::Vantor::Time::VantorTime> vantorTime)
    : _userDataController(std::move(userDataController)),
      _gameDefinitions(std::move(gameDefinitions)),
      _vantorTime(std::move(vantorTime)) {}

const DataModels::GameContent& ChapterSetupController::GetContent() const {
  return _gameDefinitions->GetGameContent();
}

void ChapterSetupController::InitializeChapterSelection(const LastPlayedMissionData* lastPlayedMissionData) {
  const ChapterGroup* group = lastPlayedMissionData ? lastPlayedMissionData->ChapterGroup : nullptr;
  const TessarinEvent* event = GetContent().TryGetAssociatedEvent(group);
  // The first launch's chapter and the daily ones have no place on the map.
  const bool isOnTheMap = group && group->isEnabled && group->category != "Daily";
  // Set before the selection, because OnSelectionUpdated is raised inside it and its listeners may
  // read the mode.
  IsInEventMode = event && isOnTheMap;
  if (!isOnTheMap)
    SelectDefaultChapter();
  else if (event)
    SelectEventOrDefault(event);
  else
    SelectChapter(group, lastPlayedMissionData->Chapter);
}

void ChapterSetupController::SelectChapter(const ChapterGroup* chapterGroup, const Chapter* chapter) {
  _regular = {chapterGroup, chapter};
  OnSelectionUpdated();
}

void ChapterSetupController::SelectDefaultChapter() {
  const ChapterAndGroup last =
      UserDataUtils::GetLastUnlockedChapterAndGroup(*_userDataController, GetContent());
  SelectChapter(last.ChapterGroup, last.Chapter);
}

// ---- Events

bool ChapterSetupController::IsVisible(const TessarinEvent& tessarinEvent) const {
  return UserDataUtils::IsVisible(tessarinEvent, *_vantorTime);
}

std::optional<ChapterSetupController::ChapterData> ChapterSetupController::TryGetChapterDataForEvent(
    const TessarinEvent& tessarinEvent) const {
  const Chapter* chapter = GetContent().TryGetAssociatedChapter(tessarinEvent);
  const ChapterGroup* group =
      chapter ? GetContent().TryGetChapterGroupFromChapterId(chapter->identifier) : nullptr;
  if (!group) return std::nullopt;
  return ChapterData{group, chapter};
}

const ChapterSetupController::TessarinEvent* ChapterSetupController::SelectEventOrDefault(
    const TessarinEvent* targetEvent) {
  const auto data =
      targetEvent && IsVisible(*targetEvent) ? TryGetChapterDataForEvent(*targetEvent) : std::nullopt;
  // SelectDefaultEvent notifies by itself, so there is one update either way.
  if (!data) return SelectDefaultEvent();
  _selectedEvent = targetEvent;
  _eventChapter = *data;
  OnSelectionUpdated();
  return _selectedEvent;
}

const ChapterSetupController::TessarinEvent* ChapterSetupController::SelectAndEnableEventOrDefault(
    const TessarinEvent* targetEvent) {
  IsInEventMode = true;
  return SelectEventOrDefault(targetEvent);
}

const ChapterSetupController::TessarinEvent* ChapterSetupController::SelectDefaultEvent() {
  const EventDataController& events = _userDataController->GetEventDataController();
  // Cleared first, so that event and chapter are both empty if no candidate has a chapter.
  _selectedEvent = nullptr;
  _eventChapter = {};
  // Running events come first, then announced ones, then ended ones. One candidate of each kind is
  // tried: if the running one has no chapter, the preview is next, not another running one.
  for (const TessarinEvent* candidate :
       {events.TryGetSoonestEndingActiveEvent(), events.TryGetSoonestStartingPreviewEvent(),
        events.TryGetSoonestExpiringEndedEvent()}) {
    const auto data = candidate ? TryGetChapterDataForEvent(*candidate) : std::nullopt;
    if (!data) continue;
    _selectedEvent = candidate;
    _eventChapter = *data;
    break;
  }
  OnSelectionUpdated();
  return _selectedEvent;
}

void ChapterSetupController::SetEventModeEnabled(bool isEnabled) {
  IsInEventMode = isEnabled;
  OnSelectionUpdated();
}

void ChapterSetupController::RefreshSelectedEvent() {
  // A visible event stays, even if another has become more urgent. While there is none, each call
  // searches and notifies again.
  if (!_selectedEvent || !IsVisible(*_selectedEvent)) SelectDefaultEvent();
}

void ChapterSetupController::RefreshCurrentSelection() {
  if (IsInEventMode) RefreshSelectedEvent();
  // Checked in both modes, so that a chapter is there when the player leaves the events.
  if (!_regular.Chapter || !_regular.Group) SelectDefaultChapter();
}

}  // namespace Tessarin
