#pragma once
#include "GameData/Achievements.h"

namespace DataModels {

struct DailyObjectiveGameSpecificData {
  Text description;
  float rewardMultiplier = 0;
  std::int32_t sortPriority = 0;
  GoToData goToData;
  bool showToaster = false;  // Whether a toast is shown when it is completed.
  List<Filter> filters;
  Text titleOverridenLocKey = "";
  Text descOverridenLocKey = "";
  List<Requirement> requirements;
  Id<FindData> findDataId;
};

struct DailyObjectiveCompletionGoal {
  Text type;
  std::int32_t amount = 0;
};
struct DailyObjectiveCompletion {
  DailyObjectiveCompletionGoal goal;
};

struct DailyObjectiveDefinition {
  Text id;
  Text set;  // The backend draws some objectives from each set; those of "DOSet" have trackers.
  DailyObjectiveGameSpecificData gameSpecificData;
  DailyObjectiveCompletion completion;
  List<Reward> rewards;
};

struct SelectorParams {
  Text set;
  std::int32_t amount = 0;
};
struct DailyObjectiveConfiguration {
  List<Cost> refreshCosts;
  List<SelectorParams> selectorParams;
};
struct DailyObjectiveConfigurations {  // No content document contains these yet.
  DailyObjectiveConfiguration dailyObjectiveConfiguration;
};

}  // namespace DataModels
