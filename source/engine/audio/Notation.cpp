#include "engine/audio/Notation.h"

#include "engine/text/Parse.h"

namespace engine {
namespace {

using Chord = std::vector<std::int32_t>;

std::vector<std::string_view> wordsOf(std::string_view text) {
  std::vector<std::string_view> words;
  for (const auto part : std::views::split(text, ' ')) {
    const std::string_view word(part.begin(), part.end());
    if (!word.empty() && word != "|") words.push_back(word);
  }
  return words;
}

// Removes a tone from the front of the text and returns its number: 10 for "Bb".
std::int32_t takeTone(std::string_view& text) {
  constexpr std::string_view letters = "C D EF G A B";
  const std::size_t tone = text.empty() || text[0] == ' ' ? std::string_view::npos : letters.find(text[0]);
  if (tone == std::string_view::npos) throw FormatError("no note: " + std::string(text));
  text.remove_prefix(1);
  std::int32_t key = static_cast<std::int32_t>(tone);
  for (; !text.empty() && (text[0] == '#' || text[0] == 'b'); text.remove_prefix(1))
    key += text[0] == '#' ? 1 : -1;
  return key;
}

Chord readChord(std::string_view name) {
  static const std::map<std::string_view, Chord> kinds = {
      {"", {0, 4, 7}},          {"m", {0, 3, 7}},        {"7", {0, 4, 7, 10}},    {"m7", {0, 3, 7, 10}},
      {"maj7", {0, 4, 7, 11}},  {"sus2", {0, 2, 7}},     {"sus4", {0, 5, 7}},     {"add9", {0, 4, 7, 14}},
      {"madd9", {0, 3, 7, 14}}, {"dim", {0, 3, 6}},      {"5", {0, 7}},           {"6", {0, 4, 7, 9}},
      {"m6", {0, 3, 7, 9}},     {"m7b5", {0, 3, 6, 10}}, {"7sus4", {0, 5, 7, 10}}};
  std::string_view kind = name;
  const std::int32_t root = takeTone(kind);
  const auto found = kinds.find(kind);
  if (found == kinds.end()) throw FormatError("no chord: " + std::string(name));
  Chord chord = found->second;
  for (std::int32_t& tone : chord) tone += root;
  return chord;
}

// Returns a tone of the chord, counted from its root in this octave.
std::int32_t toneOf(const Chord& chord, std::int32_t number, std::int32_t octave) {
  const auto count = static_cast<std::int32_t>(chord.size());
  return chord[(number - 1) % count] + 12 * (octave + 1 + (number - 1) / count);
}

}  // namespace

std::vector<Chord> readChords(std::string_view chords) {
  std::vector<Chord> bars;
  for (const std::string_view word : wordsOf(chords))
    if (word == "%" && !bars.empty())
      bars.push_back(Chord(bars.back()));
    else
      bars.push_back(readChord(word));
  if (bars.empty()) throw FormatError("a tune needs chords, one for each bar");
  return bars;
}

std::vector<WrittenNote> readNotes(const Tune& tune, const TunePart& part) {
  const std::vector<Chord> chords = readChords(tune.chords);
  const std::vector<std::string_view> signs = wordsOf(part.notes);
  if (signs.empty()) throw FormatError("a part has no notes");
  const auto beats = static_cast<float>(tune.beats);
  const float end = beats * static_cast<float>(part.until > 0 ? part.until : chords.size());

  std::vector<WrittenNote> notes;
  std::size_t newest = 0;  // Where the notes of the last sign begin, which "-" makes longer.
  std::size_t index = 0;
  for (float at = beats * static_cast<float>(part.from - 1); at < end - 0.001f; at += part.step, ++index) {
    std::string_view sign = signs[index % signs.size()];
    if (sign == "-") {
      for (std::size_t i = newest; i < notes.size(); ++i) notes[i].length += part.step;
      continue;
    }
    newest = notes.size();
    if (sign == ".") continue;
    const bool accented = sign.ends_with('!') || sign == "X";
    if (sign.ends_with('!')) sign.remove_suffix(1);
    const Chord& chord = chords[static_cast<std::size_t>(at / beats + 0.001f) % chords.size()];
    const auto add = [&](std::int32_t key) {
      notes.push_back({.key = key, .start = at, .length = part.step, .accented = accented});
    };
    if (sign == "x" || sign == "X") {
      for (const std::int32_t tone : chord) add((tone + 12) % 12 + 12 * (part.octave + 1));
    } else if (const auto number = parseInt(sign)) {
      if (*number < 1) throw FormatError("the tones of a chord count from 1");
      add(toneOf(chord, *number, part.octave));
    } else {
      const std::int32_t tone = takeTone(sign);
      const auto octave = parseInt(sign);
      if (!octave)
        throw FormatError("a note without its octave: " + std::string(signs[index % signs.size()]));
      add(tone + 12 * (*octave + 1));
    }
  }
  return notes;
}

}  // namespace engine
