#pragma once
#include "GameData/Rewards.h"
#include "framework/Vantor/API/Models/ActionQueues.h"

namespace Tessarin {
namespace Models = Aldoran::Vantor::API::Models;

// An action is something that takes time on the backend, such as a squad mission. All times are Unix seconds.
struct ActionProgress {
  double updatedDate = 0;
  double remaining = 0;  // The remaining seconds of work at updatedDate.
};
struct ActionInstance {
  struct Owner {
    Text id;
    Text type;
  };
  struct CustomData {
    Owner owner;  // The object to which the action belongs.
    List<Cost> adSkipCosts;
  };

  Text instanceId;
  Text actionId;
  std::int64_t duration = 0;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  bool claimable = false;                  // The action has ended, and its rewards can be claimed.
  std::optional<ActionProgress> progress;  // Absent while the action waits.
  CustomData customData;
  List<Models::Reward> costs;
  List<Reward> rewards;
  std::optional<std::int64_t> gracePeriod;

  // The backend doesn't send these. ActionQueueInstance::ComputeActions() sets them.
  double computedUpdatedDate = 0;  // The start of the action, or the last report of its progress.
  double computedEndDate = 0;
};

// A queue of actions, of which only a limited number run at the same time. The others wait in their order.
struct ActionQueueInstance : Models::ActionQueueInstance {
  List<ActionInstance> actions = noItems;
  using Fields = reflect::Derived<Models::ActionQueueInstance, &ActionQueueInstance::actions>;

  // Computes when each action ends. Throws StateError when an action waits although it could run.
  void ComputeActions();
};

}  // namespace Tessarin
