#pragma once
#include "engine/assets/Image.h"
#include "engine/display/Brush.h"

// Letters, icons and images on a brush whose y goes up.
namespace engine {

class Label;

void paintText(const Brush& brush, const Label& label, Color color);  // In the space of the label's object.

// As Look::icon names it. An unknown one shows as a question mark.
void paintIcon(const Brush& brush, std::string_view name, Rect square, Color color);

// `part` counts pixels from the bottom left. The tint's opacity is not used.
void paintImage(const Brush& brush, const Image& image, Rect part, Rect area, Color tint);

}  // namespace engine
