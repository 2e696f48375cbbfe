#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Player/IServerDataReceiver.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}
namespace DataModels {
struct GameContent;
}

namespace Tessarin {

class GameDefinitions;

// The player's results in each mission. All functions return those of the present period, by the backend's
// time: the missions of a live event start again with each of its runs. Data/Rules/MissionHistoryUtils.h
// explains the repetitions.
class MissionHistoryDataController final : public Tracked,
                                           public IServerDataReceiver<MissionHistorySplinteredState> {
 public:
  MissionHistoryDataController(const GameDefinitions& gameDefinitions,
                               const Aldoran::Vantor::Time::VantorTime& time)
      : _gameDefinitions(gameDefinitions), _time(time) {}

  void UpdateData(const MissionHistorySplinteredState& receivedData) override;
  void DeleteData(const MissionHistorySplinteredState& receivedData) override;

  // Returns null when the mission wasn't played. Valid until the next change.
  const MissionHistory* GetMissionHistory(std::string_view missionId) const;

  bool IsMissionCompleted(std::string_view missionId) const;  // Whether it was won at any difficulty.
  bool IsMissionDifficultyCompleted(const Mission& mission, const MissionDifficulty& difficulty) const;
  // Only the first history that has the difficulty counts.
  bool IsDifficultyCompleted(std::string_view difficultyId) const;
  // Whether each of its missions that has the chapter's difficulty was won at it. False for an unknown
  // chapter.
  bool IsChapterCompleted(std::string_view chapterId) const;

  std::int32_t GetRepetitionsCount(const MissionHistory* history, const Mission& mission) const;
  std::int64_t GetNextResetTime(const MissionHistory* history, const Mission& mission) const;
  bool IsMissionMaxRepetitionsCompleted(const Mission& mission) const;
  bool IsAnyMissionAvailableInChapter(const Chapter& chapter) const;

  // Returns false when there is no history. The backend creates one when the mission starts.
  bool ShouldPlayDialog(std::string_view missionId, std::string_view dialogId) const;

 private:
  const ChapterGroup* FindGroup(std::string_view missionId) const;
  const MissionHistory* FindHistory(std::string_view missionId, double now) const;
  double GetNow() const;

  const GameDefinitions& _gameDefinitions;
  const Aldoran::Vantor::Time::VantorTime& _time;
  Map<MissionHistoryServerData> _missionHistories;  // By the mission's id.

  // An index of the content, because searching it for each of a thousand missions would take too long. It is
  // built again for new content.
  mutable const GameContent* _indexedContent = nullptr;
  mutable Map<const ChapterGroup*> _groupsByMission;
};

}  // namespace Tessarin
