#pragma once

namespace engine {

class SceneObject;

// Returns the faults of the screen below `top` in its present state, one line for each:
//
// - A text that doesn't fit, is too small, leaves the screen, overlaps another text, lacks a glyph, or shows
// a key or a placeholder. A label marked "fromOutside" may be cut off and may show anything.
// - A control that is too small for a finger, leaves the screen, or is covered by another part of the same
// screen. Controls named "Background" are ignored.
// - An icon that is in no font.
//
// It can't judge whether a screen looks good: check the pictures of scripts/screens as well.
std::vector<std::string> layoutFaults(const SceneObject& top);

// Only those that a text has by itself, wherever it stands: it is cut, too small, lacks a glyph or shows a key.
std::vector<std::string> wordingFaults(const SceneObject& top);

}  // namespace engine
