#pragma once
#include "engine/tasks/Steps.h"
#include "framework/Names.h"

namespace Aldoran::AppReview {

enum class ReviewResponse : std::int32_t { Rate, Decline, Requested, Unavailable, NativeError };

// Lets the platform's store ask the player for a review:
//
//   co_yield reviewer->Fetch();
//   co_yield reviewer->Launch();
class IAppReviewer {
 public:
  virtual ~IAppReviewer() = default;

  virtual Steps Fetch() = 0;   // Asks the store for permission, which is valid for one prompt.
  virtual Steps Launch() = 0;  // Shows the prompt. Ends at once without a permission.

  // Passes Rate when the prompt is over, whatever the player has done, because the store doesn't say. Passes
  // NativeError when one of the steps has failed.
  Event<ReviewResponse> OnReviewAnswered;
};

}  // namespace Aldoran::AppReview
