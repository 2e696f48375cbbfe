#pragma once

namespace engine {

// A line of text while somebody edits it: its characters, the caret, and the selection between the caret and where
// that began. Places count characters. Steps don't part a letter from its accents, nor an emoji from its colour.
class EditedLine {
 public:
  std::string text() const;
  void setText(std::string_view text);  // The caret keeps its distance from the end.

  std::size_t caret() const { return caret_; }
  std::size_t selectionStart() const { return std::min(caret_, anchor_); }
  std::size_t selectionEnd() const { return std::max(caret_, anchor_); }
  std::string selected() const;
  void moveCaret(std::size_t place, bool selecting);

  // A character, Input::backspace or an EditKey for the text or its caret. Others do nothing.
  void type(char32_t character, std::size_t limit);
  // In place of the selection: as much of it as fits, with spaces for line ends.
  void insert(std::string_view text, std::size_t limit);
  void eraseSelection();

 private:
  void moveBy(char32_t editKey);
  std::size_t before(std::size_t place) const;
  std::size_t after(std::size_t place) const;
  std::size_t wordBefore(std::size_t place) const;
  std::size_t wordAfter(std::size_t place) const;

  std::u32string characters_;
  std::size_t caret_ = 0, anchor_ = 0;
};

}  // namespace engine
