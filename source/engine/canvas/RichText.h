#pragma once

namespace engine {

// <link="id">…</link>. Places are bytes of the text with its tags.
struct TextLink {
  std::string id;
  std::size_t start = 0;  // The position right behind the link's opening tag, where its colour tags stand.
  std::size_t firstCharacter = 0;  // The link's first visible character.
  std::size_t end = 0;
};

// A text with tags such as <b>, <color=#8588FE> and <br>, taken apart. What only looks like a tag stays text.
class RichText {
 public:
  explicit RichText(std::string_view text);

  struct Character {
    std::size_t place = 0;  // The position in the text, tags included.
    char firstByte = 0;
  };
  const std::vector<Character>& characters() const { return characters_; }  // the visible ones
  const std::string& visibleText() const { return visibleText_; }
  const std::vector<TextLink>& links() const { return links_; }  // without those that show nothing

  // Broken at line ends and spaces; a word that is longer than a line, wherever the line is full.
  struct Line {
    std::size_t first = 0, count = 0;  // The line's characters, without the space or line break that follows.
  };
  std::vector<Line> lines(std::size_t charactersPerLine) const;

 private:
  void addCharacter(std::string_view character, std::size_t place);
  void applyTag(std::string_view tag, std::size_t place);
  void closeLink(std::size_t place);

  std::vector<Character> characters_;
  std::string visibleText_;
  std::vector<TextLink> links_;
  std::optional<TextLink> openLink_;
};

}  // namespace engine
