#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/ContentModifiers.h"

namespace Aldoran::Vantor::Content {

// From the server of the content documents, which isn't the backend's own.
struct GetContent {
  static constexpr API::Endpoint endpoint{API::Get, "/{version}/{type}"};
  using Success = Text;
  struct Path {
    Required<Text> version;
    Required<Text> type;
  } path;
};

// The same as API::Segmentation::ContentModifierTrigger, from the game's part of the backend.
struct TessarinContentModifierTrigger {
  static constexpr API::Endpoint endpoint{API::Post, "/contentModifier/setAuthorizedContentModifier"};
  using Success = API::Models::SegmentationContentModifiersResponse;
};

}  // namespace Aldoran::Vantor::Content
