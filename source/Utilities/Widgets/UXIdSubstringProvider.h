#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

// Base of list entries, world-map nodes and the like that guided sequences find by a part of their id, such
// as the mission or the creature. The TessarinUXInterfaceElement on the entry replaces "{0}" in its own id by
// that part.
class UXIdSubstringProvider : public Component {
 public:
  virtual std::optional<Text> TryGetUXIdSubstring() const = 0;  // Returns nullopt while it shows nothing.

  Event<const Text&> OnUXIdSubstringUpdated;
  Event<> OnUXIdSubstringCleared;
};

}  // namespace Tessarin
