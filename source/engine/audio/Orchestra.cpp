#include "engine/audio/Orchestra.h"

#include <fluidsynth.h>

#include <mutex>

#include "engine/audio/Notation.h"
#include "engine/device/Files.h"
#include "engine/maths/Random.h"

namespace engine {
namespace {

// Belongs to a package that scripts/packages.txt lists.
constexpr const char* soundFont = "/usr/share/sounds/sf3/FluidR3Mono_GM.sf3";
constexpr int drumChannel = 9;

const std::map<std::string_view, int> drums = {
    {"Kick", 36},    {"Snare", 38},    {"Rim", 37},        {"Clap", 39},     {"Hat", 42},
    {"OpenHat", 46}, {"Crash", 49},    {"Ride", 51},       {"LowTom", 45},   {"MidTom", 47},
    {"HighTom", 50}, {"Shaker", 70},   {"Tambourine", 54}, {"LowConga", 64}, {"HighConga", 63},
    {"Claves", 75},  {"Triangle", 81}, {"WoodBlock", 76}};

}  // namespace

struct Orchestra::Note {
  double time = 0;  // Seconds.
  int channel = 0, key = 0;
  int velocity = 0;  // 0 ends it.
};

Orchestra::Orchestra(const std::atomic<bool>* stop) : stop_(stop), settings_(new_fluid_settings()) {
  fluid_set_log_function(FLUID_WARN, nullptr, nullptr);
  fluid_set_log_function(FLUID_INFO, nullptr, nullptr);
  fluid_settings_setnum(settings_, "synth.sample-rate", Samples::rate);
  fluid_settings_setnum(settings_, "synth.gain", 0.4);
  fluid_settings_setint(settings_, "synth.threadsafe-api", 0);
  // Else it unpacks all instruments, for 3 seconds.
  fluid_settings_setint(settings_, "synth.dynamic-sample-loading", 1);
  // These two take half of the time, and go on from tune to tune. The output has an echo.
  fluid_settings_setint(settings_, "synth.chorus.active", 0);
  fluid_settings_setint(settings_, "synth.reverb.active", 0);
  {
    static std::mutex one;  // The first synthesiser of all prepares tables that the others need.
    const std::scoped_lock lock(one);
    synth_ = new_fluid_synth(settings_);
  }
  if (Files::exists(soundFont) && fluid_synth_sfload(synth_, soundFont, 1) != FLUID_FAILED) return;
  delete_fluid_synth(synth_);
  delete_fluid_settings(settings_);
  throw NotFoundError(std::string("the sound font is missing: ") + soundFont);
}

Orchestra::~Orchestra() {
  delete_fluid_synth(synth_);
  delete_fluid_settings(settings_);
}

void Orchestra::choose(int channel, std::string_view instrument) {
  fluid_sfont_t* font = fluid_synth_get_sfont(synth_, 0);
  fluid_sfont_iteration_start(font);
  while (fluid_preset_t* preset = fluid_sfont_iteration_next(font)) {
    if (instrument != fluid_preset_get_name(preset)) continue;
    fluid_synth_program_select(synth_, channel, fluid_sfont_get_id(font), fluid_preset_get_banknum(preset),
                               fluid_preset_get_num(preset));
    return;
  }
  throw FormatError("the sound font has no instrument " + std::string(instrument));
}

std::vector<Samples> Orchestra::play(const Tune& tune, bool loops) {
  std::vector<Samples> layers;
  for (const TunePart& part : tune.parts) {
    Samples one = play(tune, part, loops);
    one.steady(loops);
    while (std::cmp_less_equal(layers.size(), part.layer)) layers.push_back({.channels = 2});
    layers[part.layer].add(one, 0, equalLoudness({&one, 1}) * fromDecibels(part.volume));
  }
  return layers;
}

Samples Orchestra::play(const Tune& tune, const TunePart& part, bool loops) {
  const double beat = 60 / tune.tempo;
  const auto drum = drums.find(part.instrument.view());
  const int channel = drum == drums.end() ? 0 : drumChannel;
  fluid_synth_system_reset(synth_);
  if (drum == drums.end()) choose(channel, part.instrument);
  constexpr int sideControl = 10;  // It goes from 0 to 127.
  fluid_synth_cc(synth_, channel, sideControl, static_cast<int>(64 + 63 * part.side));

  std::vector<Note> notes;
  Random random(1);  // Nobody plays like a machine.
  for (const WrittenNote& note : readNotes(tune, part)) {
    const int key = drum == drums.end() ? note.key : drum->second;
    const double start = note.start * beat;
    notes.push_back({start, channel, key, (note.accented ? 115 : 92) + random.intIn(-6, 7)});
    notes.push_back({start + note.length * beat * 0.97, channel, key, 0});
  }
  std::ranges::sort(notes, {},
                    [](const Note& note) { return std::tuple(note.time, note.velocity, note.key); });
  return play(notes, static_cast<double>(readChords(tune.chords).size()) * tune.beats * beat, loops);
}

Samples Orchestra::play(const std::vector<Note>& notes, double seconds, bool loops) {
  constexpr double ringing = 3;  // Seconds in which the last notes die away.
  // The synthesiser works in blocks. What is left of one would sound at the start of the next tune, and shift it.
  constexpr std::size_t block = 64;
  const auto length = static_cast<std::size_t>(seconds * Samples::rate);
  Samples result{.channels = 2};
  const std::size_t end = length + static_cast<std::size_t>(ringing * Samples::rate);
  result.values.resize(2 * (end - end % block));
  std::size_t at = notes.empty() ? 0 : static_cast<std::size_t>(notes.front().time * Samples::rate);
  at -= at % block;
  const auto playUntil = [&](std::size_t next) {
    if (next <= at) return;
    fluid_synth_write_float(synth_, static_cast<int>(next - at), result.values.data(),
                            static_cast<int>(2 * at), 2, result.values.data(), static_cast<int>(2 * at + 1),
                            2);
    at = next;
  };
  for (const Note& note : notes) {
    if (stop_ && *stop_) break;
    playUntil(std::min(static_cast<std::size_t>(note.time * Samples::rate), result.length()));
    if (note.velocity > 0)
      fluid_synth_noteon(synth_, note.channel, note.key, note.velocity);
    else
      fluid_synth_noteoff(synth_, note.channel, note.key);
  }
  if (!stop_ || !*stop_) playUntil(result.length());
  if (loops) result.wrap(length);
  return result;
}

}  // namespace engine
