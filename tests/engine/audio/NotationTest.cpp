#include "engine/audio/Notation.h"

#include <gtest/gtest.h>

#include <fmt/format.h>

#include "engine/core/Error.h"

namespace engine {
namespace {

// "62 from 0 for 2; …", in keys and beats.
std::string notesOf(const char* notes, const char* chords = "C") {
  std::string text;
  for (const WrittenNote& note : readNotes({.chords = chords}, {.notes = notes}))
    text += fmt::format("{} from {} for {}{}; ", note.key, note.start, note.length, note.accented ? "!" : "");
  return text;
}

TEST(NotationTest, ReadsNotesOnAGrid) {
  struct Case {
    const char *notes, *chords, *expected;
  };
  for (const Case& each : std::vector<Case>{
           {"D5 - E5 .", "C", "74 from 0 for 2; 76 from 2 for 1; "},
           {"Bb3! - - - | F#4 . . .", "C G", "58 from 0 for 4!; 66 from 4 for 1; "},
           {"1 2 3 4", "Am", "69 from 0 for 1; 72 from 1 for 1; 76 from 2 for 1; 81 from 3 for 1; "},
           {"x - - -", "C5 G5", "60 from 0 for 4; 67 from 0 for 4; 67 from 4 for 4; 62 from 4 for 4; "},
           {"1 - - .", "C % F", "60 from 0 for 3; 60 from 4 for 3; 65 from 8 for 3; "},
       })
    EXPECT_EQ(notesOf(each.notes, each.chords), each.expected) << each.notes << " over " << each.chords;
}

TEST(NotationTest, NamesWhatItCannotRead) {
  for (const auto& [notes, chords] : std::vector<std::pair<const char*, const char*>>{
           {"H4", "C"}, {"C", "C"}, {"", "C"}, {"C4", "Cmin"}, {"C4", ""}, {"0", "C"}, {"-3", "C"}})
    EXPECT_THROW(notesOf(notes, chords), FormatError) << notes << " over " << chords;
}

}  // namespace
}  // namespace engine
