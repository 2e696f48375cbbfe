#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/ContentModifiers.h"

namespace Aldoran::Vantor::Content {

// For the server of the content documents, which is another one than the backend's.
struct GetContent {
  static constexpr API::Endpoint endpoint{API::Get, "/{version}/{type}"};
  using Success = Text;
  struct Path {
    Required<Text> version;
    Required<Text> type;
  } path;
};

// The same as API::Segmentation::ContentModifierTrigger, but in the game's part of the backend.
struct TessarinContentModifierTrigger {
  static constexpr API::Endpoint endpoint{API::Post, "/contentModifier/setAuthorizedContentModifier"};
  using Success = API::Models::SegmentationContentModifiersResponse;
};

}  // namespace Aldoran::Vantor::Content
