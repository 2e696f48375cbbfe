#pragma once
#include "engine/tasks/Service.h"
#include "framework/AppReview/IAppReviewer.h"

namespace Aldoran::AppReview {

// For platforms without a store. It never asks the player.
class InvalidAppReviewer final : public Service, public IAppReviewer {
 public:
  Steps Fetch() override { return {}; }
  Steps Launch() override { return {}; }
};

}  // namespace Aldoran::AppReview
