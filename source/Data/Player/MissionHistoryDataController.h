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

// What the player has done in each mission. All answers are about the present period, by the backend's time: the
// missions of a live event begin anew with each of its runs. Data/Rules/MissionHistoryUtils.h explains the repetitions.
class MissionHistoryDataController final : public Tracked,
                                           public IServerDataReceiver<MissionHistorySplinteredState> {
 public:
  MissionHistoryDataController(const GameDefinitions& gameDefinitions,
                               const Aldoran::Vantor::Time::VantorTime& time)
      : _gameDefinitions(gameDefinitions), _time(time) {}

  void UpdateData(const MissionHistorySplinteredState& receivedData) override;
  void DeleteData(const MissionHistorySplinteredState& receivedData) override;

  // Null when the mission wasn't played. Valid until the next change.
  const MissionHistory* GetMissionHistory(std::string_view missionId) const;

  bool IsMissionCompleted(std::string_view missionId) const;  // At any difficulty.
  bool IsMissionDifficultyCompleted(const Mission& mission, const MissionDifficulty& difficulty) const;
  // The first history that names it decides.
  bool IsDifficultyCompleted(std::string_view difficultyId) const;
  // Each of its missions that has the chapter's difficulty is won at it. False for an unknown chapter.
  bool IsChapterCompleted(std::string_view chapterId) const;

  std::int32_t GetRepetitionsCount(const MissionHistory* history, const Mission& mission) const;
  std::int64_t GetNextResetTime(const MissionHistory* history, const Mission& mission) const;
  bool IsMissionMaxRepetitionsCompleted(const Mission& mission) const;
  bool IsAnyMissionAvailableInChapter(const Chapter& chapter) const;

  // False without a history, which the backend creates when the mission starts.
  bool ShouldPlayDialog(std::string_view missionId, std::string_view dialogId) const;

 private:
  const ChapterGroup* FindGroup(std::string_view missionId) const;
  const MissionHistory* FindHistory(std::string_view missionId, double now) const;
  double GetNow() const;

  const GameDefinitions& _gameDefinitions;
  const Aldoran::Vantor::Time::VantorTime& _time;
  Map<MissionHistoryServerData> _missionHistories;  // By the mission's id.

  // Searching the content for each of a thousand missions would take too long, so each edition of it gets an index.
  mutable const GameContent* _indexedContent = nullptr;
  mutable Map<const ChapterGroup*> _groupsByMission;
};

}  // namespace Tessarin
