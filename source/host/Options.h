#pragma once
#include <optional>
#include <span>

enum class Player : std::uint8_t { Person, Auto, None };

struct ScreenSize {
  int width = 0, height = 0;  // Pixels.
};

// What the program was asked for on its command line.
struct Options {
  bool help = false;
  bool fast = false;        // as fast as the machine can, in steps of the target frame rate
  bool log = false;         // switches the game's log channels on
  bool artViewer = false;   // opens the artists' scene in place of the game
  bool frameRate = false;   // shows the frames per second
  bool badNetwork = false;  // between the game and the local backend
  bool window = true;       // Whether to open one if there is a desktop.
  // When none is named, a person plays if there is a window, else the scripted player.
  std::optional<Player> player;
  std::optional<ScreenSize> size;
  std::optional<std::string> pictures;  // The folder for them.
  int secondsBetweenPictures = 5;
  std::optional<std::string> sound;  // The WAV file to record it in.
  bool silent = false;
  std::optional<int> frames;  // at most
  std::optional<int> seed;    // of the random numbers; the same run again
  std::string link;           // Into the game; empty: none.
};

extern const char* const usage;

// Throws ArgumentError, with what is wrong in plain words.
Options readOptions(std::span<char* const> arguments);
