#include "host/Options.h"

#include "engine/text/Parse.h"

// ./play prints this text by reading this file, so that --help needs no build.
const char* const usage = R"(Usage: ./play [options]

  --player WHO  person: you play in the window (the default, if there is a window);
                auto: a scripted player touches the screen (else the default); none: nobody does
  --fast        as fast as the machine can, not in real time, and without a window
  --no-window   in real time, but without a window
  --size WxH    of the screen in pixels; 1280x720 for a window, else 1920x1080
  --pictures DIR
                writes a PNG into this folder at each new screen, and in between every 5 seconds
  --every N     seconds between those pictures
  --sound FILE  records what is heard, as a WAV file; also with --fast, in the time of the game
  --silent      plays no sound
  --frames N    give up after N frames
  --log         also each request, and what the game writes to its own log channels
  --link ADDRESS
                the player has touched this link, which leads into the game, such as
                "https://tessarin.example/?action=promocode&code=LANDFALL"
  --bad-network lets the answers of the local backend come late, damaged or not at all
  --seed N      the same random numbers as in the run that named this seed; with --fast
                also the same bad network
  --art-viewer  opens a scene with all figures of the game in place of the game: on a
                turntable, with their animations, colours and equipment
  --frame-rate  shows how many frames are made in a second
  --help        this text

In the window the mouse is a finger, the wheel scrolls and Escape is the back key. In a
fight W, A, S and D move, Space shoots, Shift dashes or sprints, 1, 2 and 3 call the
creatures, and E uses what stands there.

Unless a person plays, the program ends by itself when the world map is open, and with
the exit code 1 when the game gets stuck or reports errors. Closing the window or Ctrl-C
ends it cleanly.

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
  if (name == "person") return Player::Person;
  if (name == "auto") return Player::Auto;
  if (name == "none") return Player::None;
  throw engine::ArgumentError("--player needs person, auto or none, not \"" + std::string(name) + "\"");
}

static ScreenSize screenSize(std::string_view text) {
  constexpr int smallest = 180, largest = 8192;
  const std::size_t cross = std::min(text.find('x'), text.size());
  const int width = engine::parseInt(text.substr(0, cross)).value_or(0);
  const int height = engine::parseInt(text.substr(std::min(cross + 1, text.size()))).value_or(0);
  if (std::min(width, height) < smallest || std::max(width, height) > largest)
    throw engine::ArgumentError(
        "--size needs a width and a height from 180 to 8192, such as 1280x720, not \"" + std::string(text) +
        "\"");
  return {width, height};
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
    else if (option == "--art-viewer")
      options.artViewer = true;
    else if (option == "--frame-rate")
      options.frameRate = true;
    else if (option == "--bad-network")
      options.badNetwork = true;
    else if (option == "--player")
      options.player = playerNamed(value());
    else if (option == "--no-window")
      options.window = false;
    else if (option == "--size")
      options.size = screenSize(value());
    else if (option == "--link")
      options.link = value();
    else if (option == "--pictures")
      options.pictures = value();
    else if (option == "--every")
      options.secondsBetweenPictures = wholeNumber(option, value());
    else if (option == "--sound")
      options.sound = value();
    else if (option == "--silent")
      options.silent = true;
    else if (option == "--frames")
      options.frames = wholeNumber(option, value());
    else if (option == "--seed")
      options.seed = wholeNumber(option, value());
    else
      throw engine::ArgumentError("there is no option \"" + std::string(option) + "\"");
  }
  if (options.fast) options.window = false;
  if (options.player == Player::Person && !options.window)
    throw engine::ArgumentError("--player person needs a window, which --fast and --no-window don't open");
  return options;
}
