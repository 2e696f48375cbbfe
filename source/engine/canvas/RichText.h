#pragma once
#include "engine/maths/Color.h"

namespace engine {

// <link="id">…</link>. Places count bytes of the text with its tags.
struct TextLink {
  std::string id;
  std::size_t start = 0;           // Right behind the opening tag, so before any tags that colour the link.
  std::size_t firstCharacter = 0;  // The first visible character, behind those tags.
  std::size_t end = 0;
};

// Splits a text with tags into visible characters. What only looks like a tag stays text. These tags are
// known:
//
//   <b> <i> <u> <s> <br>
//   <color=#8588FE> <color=red>         can be nested; the closing tag restores the colour before
//   <size=40> <size=120%> <size=+4>     can be nested, too
class RichText {
 public:
  explicit RichText(std::string_view text);

  struct Size {
    float factor = 1, plus = 0;
    float of(float fontSize) const { return std::max(fontSize * factor + plus, 0.0f); }
  };
  struct Style {
    bool bold = false, italic = false, struck = false, underlined = false;
    std::optional<Color> color;  // When absent, the label's colour is used.
    Size size;
  };
  struct Character {
    std::size_t place = 0;  // A place in the text with its tags.
    char32_t code = 0;
    Style style;
  };
  const std::vector<Character>& characters() const { return characters_; }  // Only the visible ones.
  const std::string& visibleText() const { return visibleText_; }
  // Links without any visible character are left out.
  const std::vector<TextLink>& links() const { return links_; }

  // A range of characters, without the space or line end behind it.
  struct Line {
    std::size_t first = 0, count = 0;
  };
  // Breaks the text at line ends and spaces, and inside words that are longer than a line. `advances` has one
  // width for each character, in the unit of `width`.
  std::vector<Line> lines(float width, std::span<const float> advances) const;

 private:
  void addCharacter(std::string_view character, std::size_t place);
  void applyTag(std::string_view tag, std::size_t place);
  void applyStyleTag(std::string_view name, std::string_view value);
  void closeLink(std::size_t place);

  std::vector<Character> characters_;
  std::string visibleText_;
  std::vector<TextLink> links_;

  // Used while the text is read.
  std::optional<TextLink> openLink_;
  Style style_;
  std::vector<std::optional<Color>> outerColors_;
  std::vector<Size> outerSizes_;
};

}  // namespace engine
