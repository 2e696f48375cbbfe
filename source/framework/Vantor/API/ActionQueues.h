/*
 * Describes the requests for reading action queues, appending actions to them and claiming
 * actions. Appending and claiming exist in two forms: one names its queue in the path, the other
 * handles several items and leaves it to the body to name them. The ids in Path must be spelled
 * like the placeholders in the endpoint.
 */
#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/ActionQueues.h"

namespace Aldoran::Vantor::API::ActionQueues {

struct GetActionQueues {
  static constexpr Endpoint endpoint{Get, "/actionQueues"};
  using Success = Models::ActionQueueInstanceList;
};

struct GetActionQueue {
  static constexpr Endpoint endpoint{Get, "/actionQueues/{queueInstanceId}"};
  using Success = Models::ActionQueueInstance;
  struct Path {
    Required<Text> queueInstanceId;
  } path;
};

struct AppendAction {
  static constexpr Endpoint endpoint{Post, "/actionQueues/{queueInstanceId}/actions"};
  using Success = Models::ActionAppendResult;
  struct Path {
    Required<Text> queueInstanceId;
  } path;
  Shared<Models::ActionQueueAppendActionPayload> body;
};

// The answer is a list of items here, not the single result of AppendAction.
struct AppendActions {
  static constexpr Endpoint endpoint{Post, "/actionQueues/actions"};
  using Success = List<Models::ActionQueueAppendMultipleItem>;
  Shared<Models::ActionQueueAppendMultipleActionPayload> body;
};

struct GetActions {
  static constexpr Endpoint endpoint{Get, "/actionQueues/{queueInstanceId}/actions"};
  using Success = Models::ActionInstanceList;
  struct Path {
    Required<Text> queueInstanceId;
  } path;
  struct Query {
    // Being optional, it can be left unset, which differs from an explicit false.
    std::optional<bool> claimablesOnly;
  } query;
};

// An action is addressed by both ids, that of its queue and its own.
struct GetAction {
  static constexpr Endpoint endpoint{Get, "/actionQueues/{queueInstanceId}/actions/{actionInstanceId}"};
  using Success = Models::ActionInstance;
  struct Path {
    Required<Text> queueInstanceId;
    Required<Text> actionInstanceId;
  } path;
};

// For the queue q1 and the action a7 the path becomes /actionQueues/q1/actions/a7/claim.
struct ClaimAction {
  static constexpr Endpoint endpoint{Post,
                                     "/actionQueues/{queueInstanceId}/actions/{actionInstanceId}/claim"};
  using Success = Models::ActionClaimResult;
  struct Path {
    Required<Text> queueInstanceId;
    Required<Text> actionInstanceId;
  } path;
  Shared<Models::ActionClaimPayload> body;
};

// No Path here: queues and actions have to come from the body.
struct ClaimActions {
  static constexpr Endpoint endpoint{Post, "/actionQueues/actions/claim"};
  using Success = List<Models::ActionClaimMultipleResultItem>;
  Shared<Models::ActionClaimMultiplePayload> body;
};

}  // namespace Aldoran::Vantor::API::ActionQueues
