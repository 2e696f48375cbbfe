#include "engine/canvas/Label.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Label, engine::Graphic, engine::LabelFields>;

namespace engine {

void Label::setText(Text text) {
  text_ = std::move(text);
  parsed_.reset();
  linesWidth_.reset();
}

const RichText& Label::parsed() const {
  if (!parsed_) parsed_.emplace(text_.view());
  return *parsed_;
}

const std::vector<RichText::Line>& Label::lines(float width) const {
  constexpr float rounding = 1e-3f;
  if (std::exchange(linesWidth_, width) != width)
    lines_ = parsed().lines(std::max(toInt(width / cellSize().x + rounding), 0));
  return lines_;
}

float Label::preferredHeight(float width) const {
  return static_cast<float>(lines(width).size()) * cellSize().y;
}

std::vector<Label::Cell> Label::cells() const {
  const Rect area = rectangle().rect();
  const Vec2 cell = cellSize(), alignment = fractionOf(align_);
  std::vector<Cell> all;
  float y = area.pointAt(alignment).y + preferredHeight(area.width) * (1 - alignment.y);
  for (const RichText::Line& line : lines(area.width)) {
    y -= cell.y;
    float x = area.pointAt(alignment).x - static_cast<float>(line.count) * cell.x * alignment.x;
    for (const auto& character : std::span(parsed().characters()).subspan(line.first, line.count)) {
      all.push_back({character.place, {x, y, cell.x, cell.y}});
      x += cell.x;
    }
  }
  return all;
}

std::optional<TextLink> Label::linkAt(Vec2 screenPoint) const {
  const Vec2 point = rectangle().toLocal(screenPoint);
  for (const Cell& cell : cells()) {
    if (!cell.rect.contains(point)) continue;
    for (const TextLink& link : parsed().links())
      if (link.start <= cell.place && cell.place < link.end) return link;
  }
  return std::nullopt;
}

Vec2 Label::screenPointOf(std::size_t placeInText) const {
  for (const Cell& cell : cells())
    if (cell.place == placeInText) return rectangle().toScreen(cell.rect.center());
  throw NotFoundError("the label shows no character at " + std::to_string(placeInText));
}

}  // namespace engine
