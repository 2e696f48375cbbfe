/*
 * Wraps text in a color tag and then in a size tag, so the size is the outer one. Text and values
 * go in as they are, and an empty value still writes its tag.
 */
#pragma once
#include "engine/reflection/Text.h"

// Builds rich text for labels.
namespace Tessarin::InjectCssUtils {

struct CssText {
  Text Color;  // "#ff8000" or a name.
  Text Size;   // "120%"
};

inline std::string InjectCssColor(const std::string& text, const std::string& color) {
  return "<color=" + color + ">" + text + "</color>";
}
inline std::string InjectCssSize(const std::string& text, const std::string& size) {
  return "<size=" + size + ">" + text + "</size>";
}
inline std::string InjectCssText(const std::string& text, const CssText& css) {
  return InjectCssSize(InjectCssColor(text, css.Color), css.Size);
}

}  // namespace Tessarin::InjectCssUtils
