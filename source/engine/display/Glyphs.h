#pragma once
#include "engine/assets/Image.h"
#include "engine/display/Brush.h"

// Draws letters, icons and images. The brush's y axis points up.
namespace engine {

class Label;

void paintText(const Brush& brush, const Label& label, Color color);  // In the space of the label's object.

// `name` is that of Look::icon. An unknown one is drawn as a question mark.
void paintIcon(const Brush& brush, std::string_view name, Rect square, Color color);

// `part` counts pixels from the bottom left. The tint's opacity is not used.
void paintImage(const Brush& brush, const Image& image, Rect part, Rect area, Color tint);

}  // namespace engine
