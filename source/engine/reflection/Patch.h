#pragma once

namespace engine {

// One change of a JSON Patch (RFC 6902). Paths are JSON Pointers such as "/offers/0/id".
struct PatchOperation {
  Text op;  // "add", "remove", "replace", "move", "copy" or "test".
  Text path;
  Text from;                  // The source path of "move" and "copy".
  std::optional<Json> value;  // The value of "add", "replace" and "test". Null is a value too.
};

// Answers why the operation failed, or nothing. A failed one leaves the document as it was, and whether to go
// on with the next is for the caller to decide.
[[nodiscard]] std::optional<std::string> applyPatch(Json& document, const PatchOperation&);

}  // namespace engine
