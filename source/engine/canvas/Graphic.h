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

// Base of everything that is drawn on a canvas and can be touched there, in the Rectangle of its object.
class Graphic : public Component, GraphicFields {
 public:
  Color color() const { return color_; }
  void setColor(Color color) { color_ = color; }
  bool catchesTouches() const { return catchesTouches_; }
  void setCatchesTouches(bool catches) { catchesTouches_ = catches; }

  // May be null. Its tint multiplies the colour. Others may share the material, so copy it before you change
  // it.
  const Ref<Material>& material() const { return material_; }
  void setMaterial(Ref<Material> material) { material_ = std::move(material); }

  // The opacity of this graphic alone, multiplied with that of its colour. Setting it ends a cross-fade.
  float alpha() const;
  void setAlpha(float alpha) { fade_ = {alpha, alpha}; }
  // Changes the alpha evenly from its present value, in game time.
  void crossFadeAlpha(float goal, float seconds);

  Rectangle& rectangle() const;
  Canvas* canvas() const;  // Returns the nearest canvas above it, or null.

  // Whether it is active and enabled, all its canvases are too, and neither its alpha nor a group has faded
  // it out. Something else may still cover it.
  bool shown() const;
  // Whether a touch at this point of the screen would reach it if nothing lay on top.
  bool catches(Vec2 screenPoint) const;

 protected:
  void onCreated() override;

 private:
  struct Fade {
    float from = 1, to = 1;
    float start = 0, end = 0;  // In game time.
  };
  bool onEnabledCanvases() const;

  Fade fade_;
};

}  // namespace engine
