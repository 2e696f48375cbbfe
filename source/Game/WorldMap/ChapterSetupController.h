#pragma once
#include "GameData/GameContent.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

class GameDefinitions;
class UserDataController;
struct LastPlayedMissionData;

// The chapter that the world map shows. It remembers one of the story and one of the live events, so that the player
// finds the first again when he leaves the events.
class ChapterSetupController final : public Service {
 public:
  using Chapter = DataModels::Chapter;
  using ChapterGroup = DataModels::ChapterGroup;
  using TessarinEvent = DataModels::TessarinEvent;

  ChapterSetupController(std::shared_ptr<const UserDataController> userDataController,
                         std::shared_ptr<const GameDefinitions> gameDefinitions,
                         std::shared_ptr<const Aldoran::Vantor::Time::VantorTime> vantorTime);

  Event<> OnSelectionUpdated;

  // Where the player comes from; null when the game has just started.
  void InitializeChapterSelection(const LastPlayedMissionData* lastPlayedMissionData);

  void SelectChapter(const ChapterGroup* chapterGroup, const Chapter* chapter);
  void SelectDefaultChapter();  // The last one that is open.

  // An event that can't be seen, or has no chapter, is replaced by the most urgent one that has. They return the event
  // that is selected then, or null.
  const TessarinEvent* SelectEventOrDefault(const TessarinEvent* targetEvent);
  const TessarinEvent* SelectAndEnableEventOrDefault(const TessarinEvent* targetEvent);
  const TessarinEvent* SelectDefaultEvent();

  void SetEventModeEnabled(bool isEnabled);
  // After time has passed: replaces an event that is over, and finds a chapter when there is none.
  void RefreshCurrentSelection();
  void RefreshSelectedEvent();

  struct ChapterData {
    const ChapterGroup* Group = nullptr;
    const DataModels::Chapter* Chapter = nullptr;
  };
  std::optional<ChapterData> TryGetChapterDataForEvent(const TessarinEvent& tessarinEvent) const;

  const Chapter* GetSelectedChapter() const { return (IsInEventMode ? _eventChapter : _regular).Chapter; }
  const ChapterGroup* GetSelectedChapterGroup() const {
    return (IsInEventMode ? _eventChapter : _regular).Group;
  }
  const TessarinEvent* GetSelectedEvent() const { return IsInEventMode ? _selectedEvent : nullptr; }

  bool IsInEventMode = false;

 private:
  bool IsVisible(const TessarinEvent& tessarinEvent) const;
  const DataModels::GameContent& GetContent() const;

  std::shared_ptr<const UserDataController> _userDataController;
  std::shared_ptr<const GameDefinitions> _gameDefinitions;
  std::shared_ptr<const Aldoran::Vantor::Time::VantorTime> _vantorTime;
  ChapterData _regular, _eventChapter;
  const TessarinEvent* _selectedEvent = nullptr;
};

}  // namespace Tessarin
