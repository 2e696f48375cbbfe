#pragma once
#include "engine/canvas/Alignment.h"
#include "engine/canvas/Font.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/TextLayout.h"

namespace engine {

struct LabelFields {
  Text text_;
  float fontSize_ = 36;
  Alignment align_ = Alignment::Center;
  bool bold_ = false;
  bool outlined_ = false;  // A dark line around the letters, for texts on pictures.
  // Its words come from a server or a player, so the test of layouts lets it be cut.
  bool fromOutside_ = false;
  Ref<Font> font_;  // Only remembered: every label is drawn with the typefaces of Typeface.h.
};

// A text on the screen. It keeps what it was given, tags of rich text included.
//
// Lines break at the Rectangle's width. A text that is too long shrinks, by 30 % at most; then it loses its last
// lines and ends in "…". Measures are those of the real font, with or without a display.
class Label : public Graphic, LabelFields {
 public:
  const Text& text() const { return text_; }
  void setText(Text text);
  std::string visibleText() const { return layout().text().visibleText(); }  // Without the tags.

  float fontSize() const { return fontSize_; }
  void setFontSize(float size);
  Alignment alignment() const { return align_; }
  void setAlignment(Alignment alignment) { align_ = alignment; }
  bool bold() const { return bold_; }
  bool outlined() const { return outlined_; }
  bool fromOutside() const { return fromOutside_; }
  const Ref<Font>& font() const { return font_; }

  // The room that it needs at its full font size.
  float preferredHeight(float width) const;
  float preferredWidth() const { return layout().widestLine(); }  // When only line ends break it.

  std::vector<TextLink> links() const { return layout().text().links(); }
  std::optional<TextLink> linkAt(Vec2 screenPoint) const;
  // The middle of a visible character, such as a link's first one. Throws NotFoundError for another place.
  Vec2 screenPointOf(std::size_t placeInText) const;

  // ---- How it stands in its Rectangle now.
  float shownSize() const { return fontSize_ * fit().scale; }  // The font size after shrinking.
  bool fits() const { return fit().whole; }                    // No line is lost and no word broken.
  std::vector<TextLayout::Glyph> glyphs() const;               // In its object's space.
  const TextLayout& layout() const;

 private:
  struct Fit {
    Vec2 room;
    float scale = 1;
    bool whole = true;
  };
  const Fit& fit() const;
  void forgetMeasures();

  // These are worked out when somebody asks, because most texts are only set.
  mutable std::optional<TextLayout> layout_;
  mutable std::optional<Fit> fit_;
  mutable std::optional<Vec2> preferredSize_;  // The last width that was asked for, and its height.
};

}  // namespace engine
