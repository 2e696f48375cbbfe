#pragma once
#include "engine/canvas/LinearLayout.h"

namespace engine {

struct TextFitterFields {
  Axis axis_ = Axis::Vertical;
};

// Makes the Rectangle of its object as high as the text of the Label there, or as wide as its lines.
class TextFitter : public Layout, TextFitterFields {
 protected:
  void validate() override;
  void arrange() override;
};

}  // namespace engine
