#pragma once
#include "engine/canvas/LinearLayout.h"

namespace engine {

struct TextFitterFields {
  Axis axis_ = Axis::Vertical;
};

// Makes the Rectangle of its object as high as the text of the Label on it, or as wide as its widest line.
class TextFitter : public Layout, TextFitterFields {
 protected:
  void validate() override;
  void arrange() override;
};

}  // namespace engine
