#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Moderation.h"

namespace Aldoran::Vantor::API::Profanityfilter {

struct SanitizeMessage {
  static constexpr Endpoint endpoint{Post, "/profanityfilter/sanitizer/message"};
  using Success = Models::SanitizeMessageResponse;
  Shared<Models::SanitizeMessageBody> body;
};

}  // namespace Aldoran::Vantor::API::Profanityfilter
