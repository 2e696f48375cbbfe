#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Moderation.h"

namespace Aldoran::Vantor::API::Feedback {

struct CreateFeedback {
  static constexpr Endpoint endpoint{Post, "/feedback"};
  using Success = Models::Feedback;
  Shared<Models::FeedbackCreationPayload> body;
};

}  // namespace Aldoran::Vantor::API::Feedback
