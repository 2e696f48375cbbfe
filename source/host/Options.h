#pragma once
#include <optional>
#include <span>

enum class Player : std::uint8_t { Person, Auto, None };

struct ScreenSize {
  int width = 0, height = 0;  // Pixels.
};

// The options of the program's command line.
struct Options {
  bool help = false;
  bool fast = false;        // Runs as fast as the machine can, in steps of the target frame rate.
  bool log = false;         // Switches the game's log channels on.
  bool artViewer = false;   // Opens the artists' scene in place of the game.
  bool frameRate = false;   // Shows the frames per second.
  bool badNetwork = false;  // Simulates a bad network between the game and the local backend.
  bool window = true;       // Whether to open a window if there is a desktop.
  // Absent when none is named: then a person plays if there is a window, or else the scripted player.
  std::optional<Player> player;
  std::optional<ScreenSize> size;
  std::optional<std::string> pictures;  // The folder for pictures; absent when none are wanted.
  int secondsBetweenPictures = 5;
  std::optional<std::string> sound;  // The WAV file for the sound; absent when none is wanted.
  bool silent = false;
  std::optional<int> frames;  // The number of frames after which the program ends.
  std::optional<int> seed;    // The seed of the random numbers. The same one repeats a run.
  std::string link;           // A link that leads into the game; empty for none.
};

extern const char* const usage;

// Throws ArgumentError with a text for the user.
Options readOptions(std::span<char* const> arguments);
