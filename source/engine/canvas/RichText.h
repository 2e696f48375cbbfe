#pragma once
#include "engine/maths/Color.h"

namespace engine {

// <link="id">…</link>. Places are bytes of the text with its tags.
struct TextLink {
  std::string id;
  std::size_t start = 0;           // Right behind its tag, where the tags that colour it stand.
  std::size_t firstCharacter = 0;  // Its first visible character, behind those tags.
  std::size_t end = 0;
};

// A text with tags, taken apart. What only looks like a tag stays text. These tags change how it looks:
//
//   <b> <i> <u> <s> <br>
//   <color=#8588FE> <color=red>         they nest: the closing tag brings the colour before back
//   <size=40> <size=120%> <size=+4>     they nest too
class RichText {
 public:
  explicit RichText(std::string_view text);

  struct Size {
    float factor = 1, plus = 0;
    float of(float fontSize) const { return std::max(fontSize * factor + plus, 0.0f); }
  };
  struct Style {
    bool bold = false, italic = false, struck = false, underlined = false;
    std::optional<Color> color;  // Empty: that of the label.
    Size size;
  };
  struct Character {
    std::size_t place = 0;  // In the text with its tags.
    char32_t code = 0;
    Style style;
  };
  const std::vector<Character>& characters() const { return characters_; }  // The visible ones.
  const std::string& visibleText() const { return visibleText_; }
  const std::vector<TextLink>& links() const { return links_; }  // Without those that show nothing.

  // A range of the characters, without the space or line end that follows it.
  struct Line {
    std::size_t first = 0, count = 0;
  };
  // Breaks at line ends and spaces, and inside a word that is longer than a line. There is one advance for each
  // character, in the unit of the width.
  std::vector<Line> lines(float width, std::span<const float> advances) const;

 private:
  void addCharacter(std::string_view character, std::size_t place);
  void applyTag(std::string_view tag, std::size_t place);
  void applyStyleTag(std::string_view name, std::string_view value);
  void closeLink(std::size_t place);

  std::vector<Character> characters_;
  std::string visibleText_;
  std::vector<TextLink> links_;

  // The state while the text is read.
  std::optional<TextLink> openLink_;
  Style style_;
  std::vector<std::optional<Color>> outerColors_;
  std::vector<Size> outerSizes_;
};

}  // namespace engine
