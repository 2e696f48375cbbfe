#pragma once

namespace engine {

class SceneObject;

// What is wrong with the screen below `top` as it stands now, one line for each fault:
//
// - a text that doesn't fit, is too small, leaves the screen, runs into another one, lacks a glyph, or shows a key
//   or a placeholder. A label marked "fromOutside" may be cut and may show anything.
// - a control that is too small for a finger, leaves the screen, or is covered by something else of the same screen.
//   One named "Background" lies behind its panel, and is left alone.
// - an icon that no font has.
//
// It can't see ugliness: look at the pictures of scripts/screens too.
std::vector<std::string> layoutFaults(const SceneObject& top);

}  // namespace engine
