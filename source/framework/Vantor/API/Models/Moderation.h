#pragma once

namespace Aldoran::Vantor::API::Models {

// A report on a player or other entity.
struct FeedbackCreationPayload {
  Text type;
  Text entityId;
  Text platformId;
  Text reason;
  Text details;
  Json gameSpecificData;
};

// A stored report with its handling state.
struct Feedback {
  Text id;
  Text type;
  Text userId;
  Text entityId;
  Text platformId;
  Text reason;
  Text details;
  Json gameSpecificData;
  std::int64_t timestamp = 0;
  Text comment;
  Text state;
};

// A text to check against the profanity lists.
struct SanitizeMessageBody {
  Text message;
  Text category;
  Text subcategory;
};

// The checked text and whether it passed.
struct SanitizeMessageResponse {
  Text message;
  bool isValid = false;
};

// A dedicated server's request to check a player's text.
struct DSSanitizeMessageBody {
  Shared<SanitizeMessageBody> messageBody;
  Text playerId;
};

}  // namespace Aldoran::Vantor::API::Models
