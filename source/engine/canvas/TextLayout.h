#pragma once
#include "engine/canvas/RichText.h"
#include "engine/maths/Rect.h"

namespace engine {

class Typeface;

// Where the glyphs of a text stand. Heights, links and the display all use it, so they always agree. Lengths
// are canvas units.
class TextLayout {
 public:
  static constexpr float lineHeight = 1.2f;  // In font sizes of the line's largest character.
  // How far the baseline lies above a line's bottom, in font sizes. This centres capital letters.
  static constexpr float baseline = 0.27f;

  TextLayout(std::string_view text, float fontSize, bool bold);

  const RichText& text() const { return text_; }
  float height(float width) const;
  float widestLine() const;
  bool fits(Vec2 room) const;  // True when no word has to be broken. A single line fits into any height.

  struct Glyph {
    const Typeface* face = nullptr;
    std::uint32_t id = 0;
    std::size_t character = 0;  // An index into the text's characters.
    float size = 0;             // Its font size.
    Rect cell;                  // As wide as the glyph's advance and as high as its line.
  };
  // Returns the glyphs at `scale` times their size. When lines don't fit they are left out, and "…" ends the
  // last one.
  std::vector<Glyph> place(Rect area, Vec2 alignment, float scale) const;
  const RichText::Character& characterOf(const Glyph& glyph) const {
    return text_.characters()[glyph.character];
  }

 private:
  using Line = RichText::Line;

  void shape(std::size_t first, std::size_t end, const Typeface& face);
  float sizeAt(std::size_t character) const;
  std::vector<Line> lines(float width) const;
  float heightOf(Line line) const;
  std::size_t countWithin(std::span<const Line> lines, float height) const;
  std::vector<Glyph> glyphsOf(Line line) const;
  void endWithEllipsis(std::vector<Glyph>& line, float width) const;

  RichText text_;
  float fontSize_;
  bool bold_;
  std::vector<Glyph> glyphs_;    // Their cells have only a width.
  std::vector<float> advances_;  // One for each character.
};

}  // namespace engine
