#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/ContentModifiers.h"

namespace Aldoran::Vantor::API::Segmentation {

struct ContentModifierTrigger {
  static constexpr Endpoint endpoint{Post, "/segmentation/triggers/contentModifiers"};
  using Success = Models::SegmentationContentModifiersResponse;
};

struct ManualTrigger {
  static constexpr Endpoint endpoint{Post, "/segmentation/triggers/manual"};
  using Success = Models::SegmentationManualTrigger;
  Shared<Models::SegmentationManualTriggerBody> body;
};

}  // namespace Aldoran::Vantor::API::Segmentation
