#pragma once

namespace engine {

// One change of a JSON Patch (RFC 6902). Paths are JSON Pointers such as "/offers/0/id".
struct PatchOperation {
  Text op;  // "add", "remove", "replace", "move", "copy" or "test".
  Text path;
  Text from;                  // The source path of "move" and "copy".
  std::optional<Json> value;  // The value of "add", "replace" and "test". It may be a JSON null.
};

// Returns the reason when the operation fails, or nullopt. A failed operation leaves the document as it was;
// the caller decides whether to go on with the next one.
[[nodiscard]] std::optional<std::string> applyPatch(Json& document, const PatchOperation&);

}  // namespace engine
