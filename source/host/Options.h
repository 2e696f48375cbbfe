#pragma once
#include <optional>
#include <span>

enum class Player : std::uint8_t { Auto, None };

// What the program was asked for on its command line.
struct Options {
  bool help = false;
  bool fast = false;        // as fast as the machine can, in steps of the target frame rate
  bool log = false;         // switches the game's log channels on
  bool badNetwork = false;  // between the game and the local backend
  Player player = Player::Auto;
  std::optional<int> frames;  // at most
  std::optional<int> seed;    // of the random numbers; the same run again
};

extern const char* const usage;

// Throws ArgumentError, with what is wrong in plain words.
Options readOptions(std::span<char* const> arguments);
