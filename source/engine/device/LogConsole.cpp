/*
 * Builds a terminal line from the time, a label and the text, which consoleLine() consumes from
 * the front. At each position takeMark() may cut off a known tag and return its escape code.
 * Otherwise one byte is copied, dropped or, for a line break, replaced.
 */
#include "engine/device/LogConsole.h"

#include <fmt/format.h>

#include <charconv>

namespace engine {

namespace {

constexpr std::string_view bold = "\x1b[1m", red = "\x1b[31m", yellow = "\x1b[33m", normal = "\x1b[0m",
                           noBold = "\x1b[22m", noColour = "\x1b[39m";

struct Label {
  std::string_view text, colour;
};
Label labelOf(LogType type) {
  switch (type) {
    case LogType::Log: return {};
    case LogType::Warning: return {"Warning: ", yellow};
    case LogType::Assert: return {"Assertion failed: ", red};
    default: return {"Error: ", red};
  }
}

// Removes a tag from the front of the text and returns the terminal's code for it, or nullopt when there is
// no tag.
std::optional<std::string> takeMark(std::string_view& text) {
  if (!text.starts_with('<')) return {};
  for (const auto& [mark, code] : {std::pair("<b>", bold), {"</b>", noBold}, {"</color>", noColour}}) {
    if (!text.starts_with(mark)) continue;
    text.remove_prefix(std::string_view(mark).size());
    return std::string(code);
  }
  constexpr std::string_view colour = "<color=#";
  constexpr std::size_t size = colour.size() + 6;
  // Only six digits fit: in "<color=#ff8000>" the closing bracket is at 8 + 6 = 14, and the colour
  // becomes 255;128;0. Other forms stay visible as text.
  if (!text.starts_with(colour) || text.find('>') != size) return {};
  unsigned rgb = 0;
  if (std::from_chars(text.data() + colour.size(), text.data() + size, rgb, 16).ptr != text.data() + size)
    return {};
  text.remove_prefix(size + 1);
  return fmt::format("\x1b[38;2;{};{};{}m", rgb >> 16, rgb >> 8 & 255, rgb & 255);
}

}  // namespace

std::string consoleLine(LogType type, std::string_view text, double seconds, bool colours) {
  const Label label = labelOf(type);
  std::string line = fmt::format("{:9.3f}  ", seconds);
  // Measured before the label and its invisible codes are added, so further lines start below the
  // label, at 11 columns for 12.345 seconds.
  const std::string indent = '\n' + std::string(line.size(), ' ');
  if (colours && !label.text.empty())
    line.append(label.colour).append(label.text).append(noColour);
  else
    line += label.text;
  while (!text.empty()) {
    if (const auto mark = takeMark(text)) {
      if (colours) line += *mark;
      continue;
    }
    const char c = text.front();
    // The cast below keeps the bytes of UTF-8 characters from 128 up, which may be negative as
    // char.
    if (c == '\n')
      line += indent;
    else if (c == '\t' || static_cast<unsigned char>(c) >= ' ')
      line += c;
    text.remove_prefix(1);
  }
  // The reset keeps an unclosed tag from colouring the next lines.
  return line.append(colours ? normal : "") + '\n';
}

}  // namespace engine
