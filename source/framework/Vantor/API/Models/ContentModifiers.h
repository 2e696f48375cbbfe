#pragma once

namespace Aldoran::Vantor::API::Models {

// One JSON Patch operation (RFC 6902), as the content modifiers carry it.
struct JsonPatchOperation {
  Text path;                  // A JSON Pointer.
  Text op;                    // "add", "remove", "replace", "move", "copy" or "test".
  std::optional<Json> value;  // Only add, replace and test have one.
  Text from;                  // A JSON Pointer, of move and copy.
};

// Whether the modifier applies, and the JSON Patch operations that it makes to the content.
struct GetContentModifiersResult {
  bool authorizedToUseContentModifier = false;
  Text contentModifierId;
  List<JsonPatchOperation> patch;
};

// One content modifier granted by a campaign's action to a segment.
struct ActionResultGetContentModifiers {
  Text campaignId;
  Text segmentId;
  Text actionId;
  Shared<GetContentModifiersResult> result;
};

// The content modifiers that the player's segments grant.
struct SegmentationContentModifiersResponse {
  List<ActionResultGetContentModifiers> contentModifiers;
};

// Fires the manual segmentation trigger.
struct SegmentationManualTriggerBody {
  Text customArgument;
};

// What the manual trigger did.
struct SegmentationManualTrigger {
  List<Text> actionResponses;
};

struct GetAllActiveModifiersReponse {
  List<Json> modifiers;
};

}  // namespace Aldoran::Vantor::API::Models
