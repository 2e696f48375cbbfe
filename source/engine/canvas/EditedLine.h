#pragma once

namespace engine {

// A line of text that is being edited: its characters, the caret, and the selection, which lies between the
// caret and the place where selecting began. Places count characters. The caret never stops between a letter
// and its accents, or inside an emoji of several characters.
class EditedLine {
 public:
  std::string text() const { return textBetween(0, size()); }
  std::string textBetween(std::size_t start, std::size_t end) const;
  std::size_t size() const { return characters_.size(); }
  void setText(std::string_view text);  // The caret keeps its distance from the end.

  std::size_t caret() const { return caret_; }
  std::size_t selectionStart() const { return std::min(caret_, anchor_); }
  std::size_t selectionEnd() const { return std::max(caret_, anchor_); }
  std::string selected() const { return textBetween(selectionStart(), selectionEnd()); }
  void moveCaret(std::size_t place, bool selecting);
  void selectWordAt(std::size_t place);

  // Return the nearest place before or after this one at which the caret can stop.
  std::size_t before(std::size_t place) const;
  std::size_t after(std::size_t place) const;

  // Takes a character, Input::backspace or an EditKey that changes the text or moves the caret. Ignores all
  // others.
  void type(char32_t character, std::size_t limit);
  // Replaces the selection with as much of the text as fits. Line ends become spaces.
  void insert(std::string_view text, std::size_t limit);
  void eraseSelection();

 private:
  void moveBy(char32_t editKey);
  std::size_t wordBefore(std::size_t place) const;
  std::size_t wordAfter(std::size_t place) const;

  std::u32string characters_;
  std::size_t caret_ = 0, anchor_ = 0;
};

}  // namespace engine
