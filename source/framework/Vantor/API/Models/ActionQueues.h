#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// The limits of an action queue.
struct ActionQueueSize {
  std::int32_t threads = 0;  // Actions that run at the same time.
  std::optional<std::int32_t> maxTime;
  std::optional<std::int32_t> maxActions;
};

// One action queue of the player: timed actions run in it, a limited number at a time.
struct ActionQueueInstance {
  Text instanceId;
  Text definitionId;
  Text userId;
  bool isPersistent = false;
  Shared<ActionQueueSize> size;
  float actionTimeMultiplier = 0;
  Json customData;
};

// The player's action queues.
struct ActionQueueInstanceList {
  List<ActionQueueInstance> items;
};

struct ActionProgress {
  std::int64_t duration = 0;
  std::int64_t startDate = 0;
};

// One timed action in a queue.
struct ActionInstance {
  Text instanceId;
  Text actionId;
  std::int64_t duration = 0;
  std::optional<std::int64_t> startDate;
  std::optional<std::int64_t> endDate;
  bool claimable = false;
  Json customData;
  Shared<ActionProgress> progress;
  List<Reward> costs;
  List<Reward> rewards;
  std::optional<std::int64_t> gracePeriod;
};

// The actions of a queue.
struct ActionInstanceList {
  List<ActionInstance> items;
};

struct ActionQueueAppendActionPayload {
  Text actionId;
  Json customData;
};

// The action appended and what it cost.
struct ActionAppendResult {
  Shared<ActionInstance> action;
  List<Inventory> updatedInventory;
  List<WalletEntry> updatedWallet;
};

struct ActionsToAppend {
  Text queueInstanceId;
  Text actionDefinitionId;
  Json customData;
};

// Appends several actions, each to its own queue.
struct ActionQueueAppendMultipleActionPayload {
  List<ActionsToAppend> batch;
};

// One action appended and what it cost.
struct ActionQueueAppendMultipleItem {
  List<Reward> processedCosts;
  List<UpdateWallet> updatedWallet;
  Text queueInstanceId;
  Shared<ActionInstance> action;
};

struct ActionClaimPayload {
  std::optional<bool> repeat;
  bool instantClaim = false;
  Json instantClaimExtraParam;
};

// The action claimed and what the claim changed.
struct ActionClaimResult {
  Shared<ActionInstance> action;
  List<Inventory> updatedInventory;
  List<WalletEntry> updatedWallet;
};

struct ActionClaimPayloadItem {
  Text actionInstanceId;
  Text queueInstanceId;
  std::optional<bool> repeat;
  std::optional<bool> instantClaim;
  Json instantClaimExtraParam;
};

struct ActionClaimMultiplePayload {
  List<ActionClaimPayloadItem> actionsToClaim;
};

// One action claimed and what the claim changed.
struct ActionClaimMultipleResultItem {
  Shared<ActionInstance> action;
  Text queueInstanceId;
  List<Inventory> updatedInventory;
  List<WalletEntry> updatedWallet;
};

}  // namespace Aldoran::Vantor::API::Models
