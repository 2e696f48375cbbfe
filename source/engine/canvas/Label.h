#pragma once
#include "engine/canvas/Graphic.h"
#include "engine/maths/Vec2.h"

namespace engine {

struct LabelFields {
  Text text_;
  float fontSize_ = 36;
};

// A text on the screen. It keeps what it was given, tags of rich text included.
class Label : public Graphic, LabelFields {
 public:
  const Text& text() const { return text_; }
  void setText(Text text) { text_ = std::move(text); }
  std::string visibleText() const;  // without the tags

  struct TextLink {  // <link="id">…</link>
    std::string id;
    std::size_t firstCharacter = 0;  // its first visible one, as an index into text()
  };
  std::optional<TextLink> linkAt(Vec2 screenPoint) const;
};

}  // namespace engine
