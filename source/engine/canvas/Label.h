#pragma once
#include "engine/scene/Component.h"

namespace engine {

struct LabelFields {
  Text text_;
};

// A text on the screen. It keeps what it was given, tags of rich text included.
class Label : public Component, LabelFields {
 public:
  const Text& text() const { return text_; }
  void setText(Text text) { text_ = std::move(text); }
};

}  // namespace engine
