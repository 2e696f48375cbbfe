#include "engine/canvas/Graphic.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Rectangle.h"
#include "engine/canvas/Viewport.h"
#include "engine/maths/Scalar.h"
#include "engine/reflection/Class.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::Graphic, engine::Component, engine::GraphicFields>;

namespace engine {

void Graphic::onCreated() { Rectangle::of(object()); }

Rectangle& Graphic::rectangle() const { return Rectangle::of(object()); }

Canvas* Graphic::canvas() const { return object().findAbove<Canvas>(); }

bool Graphic::onEnabledCanvases() const {
  const Canvas* each = canvas();
  if (!each) return false;
  while (each && each->enabled() && each->isInView()) each = each->outer();
  return !each;
}

float Graphic::alpha() const {
  if (Loop::gameTime() >= fade_.end) return fade_.to;
  return lerp(fade_.from, fade_.to, inverseLerp(fade_.start, fade_.end, Loop::gameTime()));
}

void Graphic::crossFadeAlpha(float goal, float seconds) {
  fade_ = {alpha(), goal, Loop::gameTime(), Loop::gameTime() + seconds};
}

bool Graphic::shown() const {
  return activeAndEnabled() && alpha() > 0 && onEnabledCanvases() &&
         CanvasGroup::effectOn(object()).alpha > 0;
}

bool Graphic::catches(Vec2 screenPoint) const {
  return catchesTouches_ && activeAndEnabled() && rectangle().contains(screenPoint) && onEnabledCanvases() &&
         CanvasGroup::effectOn(object()).blocksTouches && !Viewport::cutsOff(object(), screenPoint);
}

}  // namespace engine
