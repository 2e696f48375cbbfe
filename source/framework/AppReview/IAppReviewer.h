#pragma once
#include "engine/tasks/Steps.h"
#include "framework/Names.h"

namespace Aldoran::AppReview {

enum class ReviewResponse : std::int32_t { Rate, Decline, Requested, Unavailable, NativeError };

// Lets the platform's shop ask the player for a review:
//
//   co_yield reviewer->Fetch();
//   co_yield reviewer->Launch();
class IAppReviewer {
 public:
  virtual ~IAppReviewer() = default;

  virtual Steps Fetch() = 0;   // Asks the shop for permission.
  virtual Steps Launch() = 0;  // Shows the prompt; ends at once without a permission, which serves only once.

  // Rate when the prompt is over, whatever the player did: the shop doesn't say. NativeError when one of the
  // steps has failed.
  Event<ReviewResponse> OnReviewAnswered;
};

}  // namespace Aldoran::AppReview
