#pragma once
#include "engine/maths/Color.h"
#include "engine/maths/Vec2.h"
#include "engine/rendering/Material.h"
#include "engine/scene/Component.h"

namespace engine {

class Canvas;
class Rectangle;

struct GraphicFields {
  Color color_ = Color::white;
  bool catchesTouches_ = true;
  Ref<Material> material_;
};

// Base of what is seen on a canvas, and touched, in the Rectangle of its object.
class Graphic : public Component, GraphicFields {
 public:
  Color color() const { return color_; }
  void setColor(Color color) { color_ = color; }
  bool catchesTouches() const { return catchesTouches_; }
  void setCatchesTouches(bool catches) { catchesTouches_ = catches; }

  // None, or one whose tint multiplies the colour. It is shared: copy it before you change it.
  const Ref<Material>& material() const { return material_; }
  void setMaterial(Ref<Material> material) { material_ = std::move(material); }

  // An opacity of this one graphic, apart from that of its colour. Setting it ends a cross-fade.
  float alpha() const;
  void setAlpha(float alpha) { fade_ = {alpha, alpha}; }
  void crossFadeAlpha(float goal, float seconds);  // Evenly from the present alpha, over game time.

  Rectangle& rectangle() const;
  Canvas* canvas() const;  // The nearest one, or null.

  // It is active and enabled, so are all its canvases, and neither its alpha nor a group has faded it out.
  // Something else may cover it.
  bool shown() const;
  // A touch at this point of the screen would reach it, if nothing lay on top.
  bool catches(Vec2 screenPoint) const;

 protected:
  void onCreated() override;

 private:
  struct Fade {
    float from = 1, to = 1;
    float start = 0, end = 0;  // Game time.
  };
  bool onEnabledCanvases() const;

  Fade fade_;
};

}  // namespace engine
