#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Vec2.h"
#include "engine/scene/Component.h"

namespace engine {

class Canvas;
class Rectangle;

struct GraphicFields {
  Color color_ = Color::white;
  bool catchesTouches_ = true;
};

// Base of what is seen on a canvas, and touched, in the Rectangle of its object.
class Graphic : public Component, GraphicFields {
 public:
  Color color() const { return color_; }
  void setColor(Color color) { color_ = color; }
  bool catchesTouches() const { return catchesTouches_; }
  void setCatchesTouches(bool catches) { catchesTouches_ = catches; }

  Rectangle& rectangle() const;
  Canvas* canvas() const;  // the nearest one, or null

  // It is active and enabled, so are all its canvases, and no group has faded it out. Something else may cover it.
  bool shown() const;
  // A touch at this point of the screen would reach it, if nothing lay on top.
  bool catches(Vec2 screenPoint) const;

 protected:
  void onCreated() override;

 private:
  bool onEnabledCanvases() const;
};

}  // namespace engine
