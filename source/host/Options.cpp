#include "host/Options.h"

#include "engine/text/Parse.h"

// ./play prints this text straight from here, so that --help needs no build.
const char* const usage = R"(Usage: ./play [options]

  --fast        as fast as the machine can, not in real time
  --player WHO  auto: a scripted player touches the screen (the default); none: nobody does
  --frames N    give up after N frames
  --log         also each request, and what the game writes to its own log channels
  --bad-network lets the answers of the local backend come late, damaged or not at all
  --seed N      the same random numbers as in the run that named this seed; with --fast
                also the same bad network
  --help        this text

The program ends by itself when the game has come as far as it can be played, and
with the exit code 1 when it gets stuck or reports errors. Ctrl-C ends it cleanly.

The game keeps its data, the saved game included, in the folder that TESSARIN_DATA names,
else in $XDG_DATA_HOME/tessarin, else in ~/.local/share/tessarin. With an empty folder it
is a first launch. Only one program at a time can use a folder.
)";

static int wholeNumber(std::string_view option, std::string_view text) {
  const int value = engine::parseInt(text).value_or(0);
  if (value < 1)
    throw engine::ArgumentError(std::string(option) + " needs a whole number above 0, not \"" +
                                std::string(text) + "\"");
  return value;
}

static Player playerNamed(std::string_view name) {
  if (name == "auto") return Player::Auto;
  if (name == "none") return Player::None;
  throw engine::ArgumentError("--player needs auto or none, not \"" + std::string(name) + "\"");
}

Options readOptions(std::span<char* const> arguments) {
  Options options;
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    const std::string_view option = arguments[i];
    const auto value = [&]() -> std::string_view {
      if (++i == arguments.size()) throw engine::ArgumentError(std::string(option) + " needs a value");
      return arguments[i];
    };
    if (option == "--help" || option == "-h")
      options.help = true;
    else if (option == "--fast")
      options.fast = true;
    else if (option == "--log")
      options.log = true;
    else if (option == "--bad-network")
      options.badNetwork = true;
    else if (option == "--player")
      options.player = playerNamed(value());
    else if (option == "--frames")
      options.frames = wholeNumber(option, value());
    else if (option == "--seed")
      options.seed = wholeNumber(option, value());
    else
      throw engine::ArgumentError("there is no option \"" + std::string(option) + "\"");
  }
  return options;
}
