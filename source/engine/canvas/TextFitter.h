#pragma once
#include "engine/canvas/Layout.h"

namespace engine {

// Makes the Rectangle of its object as high as the text of the Label there.
class TextFitter : public Layout {
 protected:
  void validate() override;
  void arrange() override;
};

}  // namespace engine
