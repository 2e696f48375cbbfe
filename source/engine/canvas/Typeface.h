#pragma once

struct hb_font_t;

namespace engine {

// A font file of the system. It is opened when it is first used; a missing one throws NotFoundError. All
// measures are whole numbers of the file divided by its em, so they depend on neither the screen nor the
// machine's font settings.
class Typeface {
 public:
  static const Typeface& text(bool bold);
  static const Typeface& emoji();
  static const Typeface& symbols();  // One-coloured icons, which are found by name.
  static const Typeface& manyAlphabets();
  // Called when the program starts, so that a missing font is reported before the game begins.
  static void openAll();

  // Returns the first typeface that has the character, in the order text, emoji, other alphabets; text when
  // none has it.
  static const Typeface& forCharacter(char32_t character, bool bold);

  struct Glyph {
    std::uint32_t id = 0;       // 0 when the font has none.
    std::size_t character = 0;  // The index of the first character that it stands for.
    float advance = 0;          // Ems.
  };
  std::vector<Glyph> shape(std::u32string_view characters) const;  // With kerning, from left to right.
  std::uint32_t glyphNamed(std::string_view name) const;           // 0 when there is none.

  hb_font_t* font() const { return font_.get(); }
  float unitsPerEm() const;

 private:
  Typeface(std::string_view file, std::string_view package);
  bool has(char32_t character) const;

  std::shared_ptr<hb_font_t> font_;
};

}  // namespace engine
