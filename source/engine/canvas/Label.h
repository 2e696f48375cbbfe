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
  // Set for words from a server or a player. They may be of any length, so the test of layouts lets them be
  // cut.
  bool fromOutside_ = false;
  Ref<Font> font_;  // Only remembered, as every label is drawn with the typefaces of Typeface.h.
};

// A text on the screen. It keeps the text as it was given, including the tags of rich text.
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

  // The size that the text needs at its full font size.
  float preferredHeight(float width) const;
  // The width when only line ends break the text.
  float preferredWidth() const { return layout().widestLine(); }

  std::vector<TextLink> links() const { return layout().text().links(); }
  std::optional<TextLink> linkAt(Vec2 screenPoint) const;
  // Returns the middle of a visible character, such as the first one of a link. Throws NotFoundError for any
  // other place.
  Vec2 screenPointOf(std::size_t placeInText) const;

  // ---- How the text stands in its Rectangle now.
  float shownSize() const { return fontSize_ * fit().scale; }  // The font size after shrinking.
  bool fits() const { return fit().whole; }       // True when no line is cut and no word is broken.
  std::vector<TextLayout::Glyph> glyphs() const;  // In its object's space.
  const TextLayout& layout() const;

 private:
  struct Fit {
    Vec2 room;
    float scale = 1;
    bool whole = true;
  };
  const Fit& fit() const;
  void forgetMeasures();

  // Worked out only when they are needed, because most texts are set and never measured.
  mutable std::optional<TextLayout> layout_;
  mutable std::optional<Fit> fit_;
  mutable std::optional<Vec2> preferredSize_;  // The last width that was asked for, and the height for it.
};

}  // namespace engine
