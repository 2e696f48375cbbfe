#include "host/Options.h"

#include <charconv>

const char* const usage = R"(Usage: ./play [options]

  --fast        as fast as the machine can, not in real time
  --frames N    end after N frames, and fail if the game got stuck before
  --log         also what the game writes to its own log channels
  --bad-network lets the answers of the local backend come late, damaged or not at all
  --seed N      the same random numbers as in the run that named this seed
  --help        this text

Ctrl-C ends the game cleanly.
)";

static int wholeNumber(std::string_view option, std::string_view text) {
  int value = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size() || value < 1)
    throw engine::ArgumentError(std::string(option) + " needs a whole number above 0, not \"" +
                                std::string(text) + "\"");
  return value;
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
    else if (option == "--frames")
      options.frames = wholeNumber(option, value());
    else if (option == "--seed")
      options.seed = wholeNumber(option, value());
    else
      throw engine::ArgumentError("there is no option \"" + std::string(option) + "\"");
  }
  return options;
}
