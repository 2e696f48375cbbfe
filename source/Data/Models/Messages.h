#pragma once
#include "GameData/Common.h"
#include "GameData/Rewards.h"

namespace Tessarin {

// Identifies a message.
struct MessageOriginIdentifier {
  std::int64_t received = 0;
  Text recipientId;
};

struct MessageReward {
  Text type;
  List<Reward> data;
  Text state;

  bool IsClaimed() const { return !state.empty(); }
};
struct MessageContent {
  Text title;
  Text body;
  std::optional<MessageReward> claimable;
};
struct MessageGameSpecificData {
  std::optional<GoToData> goToData;
  Text messagePreview;
  Text buttonText;
  Text headerImageLink;
  Text footerImageLink;
  std::int32_t visibilityOffsetDuration = 0;  // Seconds.
  bool isDeleteable = false;
  List<Json> localizationParameters;
};

// A message in the player's inbox.
struct InboxMessageData {
  enum class StatusFlag { New, Read, Archived };

  std::int64_t received = 0;  // The time of receipt, which together with the recipient identifies a message.
  StatusFlag flag = StatusFlag::New;
  MessageContent message;
  List<Text> tag;
  std::optional<std::int64_t> expireAt;
  Text origin;
  Text recipientId;
  std::optional<MessageGameSpecificData> gameSpecificData;
};

}  // namespace Tessarin
