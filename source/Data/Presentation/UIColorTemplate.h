#pragma once
#include "Data/Templates/Template.h"
#include "engine/maths/Color.h"
#include "engine/reflection/Map.h"

namespace Tessarin {

struct ColorData {
  Color Text = Color::white;
  Color Number = Color::white;
};
struct UIColorTemplateFields {
  Map<Tessarin::ColorData> ColorData;  // By the name of a difficulty or of a kind of power.
};

// Colours for texts that rate something, such as a difficulty.
struct UIColorTemplate : Template, UIColorTemplateFields {};

}  // namespace Tessarin
