/*
 * Describes the inbox operations: one reads the messages, the others claim, delete or flag them.
 * Requests that act on chosen messages name them by a list of MessageOriginIdentifier.
 */
#pragma once
#include "Data/Requests/TessarinRequest.h"

namespace Tessarin {

struct GetAllMessagesRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/inbox/getAllMessages"};
  // Has to be stated because the endpoint is a POST; without it the inherited false would make
  // this read count as a change.
  static constexpr bool onlyReads = true;
  struct Body {
    std::int64_t messageFilterTimestamp = 0;
  } body;
};

struct ClaimAllMessagesRewardsRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/inbox/claimAllMessagesRewards"};
  EmptyBody body;
};

struct ClaimMessagesRewardsRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/inbox/claimMessagesRewards"};
  struct Body {
    List<MessageOriginIdentifier> messages;
  } body;
};

struct DeleteMessagesRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/inbox/deleteMessages"};
  struct Body {
    List<MessageOriginIdentifier> messages;
  } body;
};

struct UpdateMessageFlagsRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/inbox/updateMessageFlags"};
  struct Body {
    List<MessageOriginIdentifier> messages;
    // One flag goes with the whole list, so messages that need different flags need separate
    // requests.
    Text flag;  // "READ"
  } body;
};

}  // namespace Tessarin
