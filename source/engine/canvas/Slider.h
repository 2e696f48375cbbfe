#pragma once
#include "engine/canvas/Pointers.h"
#include "engine/scene/Component.h"

namespace engine {

struct SliderFields {
  float minimum_ = 0;
  float maximum_ = 1;
  float value_ = 0;
  bool wholeNumbers_ = false;
};

// A number that the player sets by touching or dragging along its Rectangle, from left to right.
class Slider : public Component, public PressListener, public DragListener, SliderFields {
 public:
  float minimum() const { return minimum_; }
  float maximum() const { return maximum_; }
  float value() const { return value_; }
  void setValue(float value);
  Event<float> onValueChanged;  // inside the call that changes it
};

}  // namespace engine
