#include "engine/canvas/Label.h"

#include "engine/canvas/Rectangle.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Label, engine::Graphic, engine::LabelFields>;

namespace engine {

// On a phone. A text shrinks no further, and one that was authored smaller doesn't shrink at all.
constexpr float smallestReadableSize = 28;

void Label::setText(Text text) {
  const bool same = text.view() == text_.view();
  text_ = std::move(text);
  if (!same) forgetMeasures();
}

void Label::setFontSize(float size) {
  if (std::exchange(fontSize_, size) != size) forgetMeasures();
}

void Label::forgetMeasures() {
  layout_.reset();
  fit_.reset();
  preferredSize_.reset();
}

const TextLayout& Label::layout() const {
  if (!layout_) layout_.emplace(text_.view(), fontSize_, bold_);
  return *layout_;
}

float Label::preferredHeight(float width) const {
  if (!preferredSize_ || preferredSize_->x != width) preferredSize_ = Vec2{width, layout().height(width)};
  return preferredSize_->y;
}

const Label::Fit& Label::fit() const {
  const Vec2 room = rectangle().size();
  if (fit_ && fit_->room == room) return *fit_;
  const float smallestScale = std::clamp(smallestReadableSize / fontSize_, 0.7f, 1.0f);
  for (const float step : {1.0f, 0.9f, 0.8f, 0.7f}) {
    const float scale = std::max(step, smallestScale);
    if (fit_.emplace(Fit{room, scale, layout().fits(room / scale)}).whole || scale == smallestScale) break;
  }
  return *fit_;
}

std::vector<TextLayout::Glyph> Label::glyphs() const {
  return layout().place(rectangle().rect(), fractionOf(align_), fit().scale);
}

std::optional<TextLink> Label::linkAt(Vec2 screenPoint) const {
  const Vec2 point = rectangle().toLocal(screenPoint);
  for (const TextLayout::Glyph& glyph : glyphs()) {
    if (!glyph.cell.contains(point)) continue;
    const std::size_t place = layout().characterOf(glyph).place;
    for (const TextLink& link : layout().text().links())
      if (link.start <= place && place < link.end) return link;
  }
  return std::nullopt;
}

Vec2 Label::screenPointOf(std::size_t placeInText) const {
  for (const TextLayout::Glyph& glyph : glyphs())
    if (layout().characterOf(glyph).place == placeInText) return rectangle().toScreen(glyph.cell.center());
  throw NotFoundError("the label shows no character at " + std::to_string(placeInText));
}

}  // namespace engine
