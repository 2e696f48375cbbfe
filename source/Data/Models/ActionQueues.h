#pragma once
#include "GameData/Rewards.h"
#include "framework/Vantor/API/Models/ActionQueues.h"

namespace Tessarin {
namespace Models = Aldoran::Vantor::API::Models;

// An action takes time on the backend, such as a squad mission. All times are Unix seconds.
struct ActionProgress {
  double updatedDate = 0;
  double remaining = 0;  // Seconds of work that were left at updatedDate.
};
struct ActionInstance {
  struct Owner {
    Text id;
    Text type;
  };
  struct CustomData {
    Owner owner;  // What the action belongs to.
    List<Cost> adSkipCosts;
  };

  Text instanceId;
  Text actionId;
  std::int64_t duration = 0;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  bool claimable = false;                  // It is over, and its rewards wait.
  std::optional<ActionProgress> progress;  // Absent while the action waits for its turn.
  CustomData customData;
  List<Models::Reward> costs;
  List<Reward> rewards;
  std::optional<std::int64_t> gracePeriod;

  // The backend doesn't send these: ActionQueueInstance::ComputeActions() works them out.
  double computedUpdatedDate = 0;  // When the action starts, or when its progress was last reported.
  double computedEndDate = 0;
};

// Actions of which only so many run at the same time. The others wait, in their order.
struct ActionQueueInstance : Models::ActionQueueInstance {
  List<ActionInstance> actions = noItems;
  using Fields = reflect::Derived<Models::ActionQueueInstance, &ActionQueueInstance::actions>;

  // Works out when each action ends. Throws StateError when one waits although it could run.
  void ComputeActions();
};

}  // namespace Tessarin
