#pragma once
#include "engine/scene/Component.h"

namespace Tessarin {

// Base of entries of lists, world-map nodes and the like, which guided sequences find by a part of their id: the
// mission, the creature. The TessarinUXInterfaceElement on the entry puts it in place of "{0}" in its own id.
class UXIdSubstringProvider : public Component {
 public:
  virtual std::optional<Text> TryGetUXIdSubstring() const = 0;  // Nullopt while it shows nothing.

  Event<const Text&> OnUXIdSubstringUpdated;
  Event<> OnUXIdSubstringCleared;
};

}  // namespace Tessarin
