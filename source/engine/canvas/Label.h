#pragma once
#include "engine/canvas/Alignment.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/RichText.h"
#include "engine/maths/Rect.h"

namespace engine {

struct LabelFields {
  Text text_;
  float fontSize_ = 36;
  Alignment align_ = Alignment::Center;
};

// A text on the screen. It keeps what it was given, tags of rich text included.
//
// No font is asked for measures: a visible character is half the font size wide, a line 1.2 sizes high, whatever
// the tags say. Lines break at the Rectangle's width, and may be more than its height holds.
class Label : public Graphic, LabelFields {
 public:
  const Text& text() const { return text_; }
  void setText(Text text);
  std::string visibleText() const { return parsed().visibleText(); }  // without the tags

  float preferredHeight(float width) const;

  std::vector<TextLink> links() const { return parsed().links(); }
  std::optional<TextLink> linkAt(Vec2 screenPoint) const;
  // The middle of a visible character, such as a link's first one. Throws NotFoundError for another place.
  Vec2 screenPointOf(std::size_t placeInText) const;

 private:
  struct Cell {
    std::size_t place;
    Rect rect;
  };
  std::vector<Cell> cells() const;  // where its visible characters stand
  Vec2 cellSize() const { return {fontSize_ / 2, fontSize_ * 1.2f}; }
  const RichText& parsed() const;
  const std::vector<RichText::Line>& lines(float width) const;

  // Worked out when somebody asks: most texts are only set.
  mutable std::optional<RichText> parsed_;
  mutable std::optional<float> linesWidth_;
  mutable std::vector<RichText::Line> lines_;
};

}  // namespace engine
