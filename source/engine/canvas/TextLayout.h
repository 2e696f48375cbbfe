#pragma once
#include "engine/canvas/RichText.h"
#include "engine/maths/Rect.h"

namespace engine {

class Typeface;

// Where the glyphs of a text stand. Heights, links and the display all ask here, so they can't disagree. Lengths
// are canvas units.
class TextLayout {
 public:
  static constexpr float lineHeight = 1.2f;  // Times the largest font size in the line.
  static constexpr float baseline = 0.27f;   // Font sizes above a line's bottom, which centres the capitals.

  TextLayout(std::string_view text, float fontSize, bool bold);

  const RichText& text() const { return text_; }
  float height(float width) const;
  float widestLine() const;
  bool fits(Vec2 room) const;  // Without breaking a word. A single line fits into any height.

  struct Glyph {
    const Typeface* face = nullptr;
    std::uint32_t id = 0;
    std::size_t character = 0;  // An index into the text's characters.
    float size = 0;             // Its font size.
    Rect cell;                  // As wide as its advance and as high as its line.
  };
  // The glyphs at `scale` times their size. Lines that don't fit are left out, and "…" ends the last one then.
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
  std::vector<Glyph> glyphs_;    // Only the width of their cells is set.
  std::vector<float> advances_;  // For each character.
};

}  // namespace engine
