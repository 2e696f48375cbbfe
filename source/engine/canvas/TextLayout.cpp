/*
 * Shapes a text once and then answers questions about its size and places its glyphs. The
 * constructor cuts the text into runs of one typeface and stores glyphs with their widths, along
 * with the advance of each character. Measuring and placing both break the text through lines(),
 * with the same tolerance, so a text placed in its measured size breaks as it did when measured.
 */
#include "engine/canvas/TextLayout.h"

#include <limits>

#include "engine/canvas/Typeface.h"

namespace engine {
namespace {

// A text must fit into the size that was measured for it, in spite of rounding errors.
constexpr float measureTolerance = 0.02f;

float widthOfGlyphs(std::span<const TextLayout::Glyph> glyphs) {
  float width = 0;
  for (const TextLayout::Glyph& glyph : glyphs) width += glyph.cell.width;
  return width;
}

}  // namespace

TextLayout::TextLayout(std::string_view text, float fontSize, bool bold)
    : text_(text), fontSize_(fontSize), bold_(bold), advances_(text_.characters().size()) {
  const auto& characters = text_.characters();
  const auto faceAt = [&](std::size_t i) {
    return &Typeface::forCharacter(characters[i].code, bold || characters[i].style.bold);
  };
  // Each run is as long as possible, since kerning works only between characters that are shaped
  // together. "ab😀c" gives the runs 0 to 2, 2 to 3 and 3 to 4 when only the emoji needs another
  // face. Comparing addresses is enough because each typeface exists once.
  for (std::size_t first = 0, end = 0; first < characters.size(); first = end) {
    const Typeface* face = faceAt(first);
    while (end < characters.size() && faceAt(end) == face) ++end;
    shape(first, end, *face);
  }
}

void TextLayout::shape(std::size_t first, std::size_t end, const Typeface& face) {
  std::u32string run;
  for (std::size_t i = first; i < end; ++i)
    run += std::max(text_.characters()[i].code, U' ');  // Fonts have no glyphs for line ends and tabs.
  for (const Typeface::Glyph& shaped : face.shape(run)) {
    // The shaped index counts from the start of the run. Runs are added in the order of the text,
    // which keeps glyphs_ sorted by character, as glyphsOf() needs.
    const std::size_t character = first + shaped.character;
    const float size = sizeAt(character);
    glyphs_.push_back({&face, shaped.id, character, size, {.width = shaped.advance * size}});
    // One character may have several glyphs, so their advances add up; a character without any
    // keeps 0. An advance of 0.5 em at size 40 adds 20 units.
    advances_[character] += shaped.advance * size;
  }
}

float TextLayout::sizeAt(std::size_t character) const {
  return text_.characters()[character].style.size.of(fontSize_);
}

std::vector<RichText::Line> TextLayout::lines(float width) const {
  return text_.lines(width + measureTolerance, advances_);
}

float TextLayout::heightOf(Line line) const {
  // An empty line has no character to measure and takes the text's own font size, so at size 40 it
  // is still 48 high.
  float largest = line.count == 0 ? fontSize_ : 0;
  for (std::size_t i = 0; i < line.count; ++i) largest = std::max(largest, sizeAt(line.first + i));
  return largest * lineHeight;
}

float TextLayout::height(float width) const {
  float sum = 0;
  for (const Line line : lines(width)) sum += heightOf(line);
  return sum;
}

float TextLayout::widestLine() const {
  float widest = 0;
  // With infinite width no line is broken for lack of room.
  for (const Line line : lines(std::numeric_limits<float>::infinity()))
    widest = std::max(widest, widthOfGlyphs(glyphsOf(line)));
  return widest;
}

std::size_t TextLayout::countWithin(std::span<const Line> lines, float height) const {
  std::size_t count = 0;
  for (float used = 0; count < lines.size(); ++count) {
    used += heightOf(lines[count]);
    // The first line counts even if it is too high. In a height of 100, lines of 48 add up to 48,
    // 96 and 144, so two of them count.
    if (count > 0 && used > height + measureTolerance) break;
  }
  return count;
}

bool TextLayout::fits(Vec2 room) const {
  const std::vector<Line> all = lines(room.x);
  // Two lines with no character left out between them were parted inside a word, unless the first
  // ends with a hyphen.
  const auto breaksWord = [this](Line line, Line next) {
    return line.first + line.count == next.first && text_.characters()[next.first - 1].code != '-';
  };
  return countWithin(all, room.y) == all.size() && std::ranges::adjacent_find(all, breaksWord) == all.end();
}

std::vector<TextLayout::Glyph> TextLayout::glyphsOf(Line line) const {
  // Both binary searches rely on glyphs_ being sorted by character; the end of the line is
  // exclusive.
  return {std::ranges::lower_bound(glyphs_, line.first, {}, &Glyph::character),
          std::ranges::lower_bound(glyphs_, line.first + line.count, {}, &Glyph::character)};
}

void TextLayout::endWithEllipsis(std::vector<Glyph>& line, float width) const {
  if (line.empty()) return;
  const Typeface& face = Typeface::text(bold_);
  const Typeface::Glyph dots = face.shape(U"…").front();
  // The ellipsis takes the size and the character of the last glyph, which must be copied before
  // the loop removes it.
  const Glyph last = line.back();
  const Glyph ellipsis{&face, dots.id, last.character, last.size, {.width = dots.advance * last.size}};
  float used = widthOfGlyphs(line) + ellipsis.cell.width;
  // Five glyphs of 20 and dots of 15 need 115; in a width of 100 one glyph goes and 95 remain. If
  // not even the dots fit, they are placed alone.
  for (; !line.empty() && used > width; line.pop_back()) used -= line.back().cell.width;
  line.push_back(ellipsis);
}

std::vector<TextLayout::Glyph> TextLayout::place(Rect area, Vec2 alignment, float scale) const {
  // Lines are broken in unscaled units, so the room is divided by the scale and the results are
  // multiplied by it.
  const Vec2 room = area.size() / scale, anchor = area.pointAt(alignment);
  const std::vector<Line> all = lines(room.x);
  const auto shown = std::span(all).first(countWithin(all, room.y));
  float y = anchor.y;
  // This finds the top of the whole block, from which each line then steps down. Two lines of 48
  // at alignment 0.5 start 48 above the anchor and end 48 below it.
  for (const Line line : shown) y += heightOf(line) * scale * (1 - alignment.y);

  std::vector<Glyph> placed;
  for (const Line& line : shown) {
    std::vector<Glyph> glyphs = glyphsOf(line);
    // Comparing addresses finds the last shown line, so the loop must go by reference. The dots
    // come before the width is measured, so that the alignment includes them.
    if (&line == &shown.back() && shown.size() < all.size()) endWithEllipsis(glyphs, room.x);
    const float height = heightOf(line) * scale;
    float x = anchor.x - widthOfGlyphs(glyphs) * scale * alignment.x;
    y -= height;
    for (Glyph& glyph : glyphs) {
      glyph.size *= scale;
      glyph.cell = {x, y, glyph.cell.width * scale, height};
      x += glyph.cell.width;
      placed.push_back(glyph);
    }
  }
  return placed;
}

}  // namespace engine
