/*
 * Compares the events that a test has posted with the names in the sound banks.
 */
#include "support/SoundNames.h"

#include <filesystem>

#include "engine/device/Files.h"
#include "engine/reflection/Json.h"

namespace Tessarin {

const std::set<std::string>& soundNames() {
  // The banks are read once per process, from a path relative to the working directory.
  static const std::set<std::string> names = [] {
    std::set<std::string> found;
    for (const auto& file : std::filesystem::directory_iterator("assets/sounds")) {
      if (file.path().extension() != ".json") continue;
      const Json bank = Json::parse(Files::read(file.path()));
      // A bank may lack either part.
      for (const char* part : {"sounds", "events"})
        if (bank[part].isObject())
          for (const auto& [name, content] : bank[part].object()) found.insert(name);
    }
    return found;
  }();
  return names;
}

std::set<std::string> eventsWithoutSound(const std::vector<std::string>& audioCalls) {
  std::set<std::string> missing;
  for (std::string_view call : audioCalls) {
    constexpr std::string_view verb = "postEvent ";
    if (!call.starts_with(verb)) continue;
    call.remove_prefix(verb.size());
    // "postEvent Step on Rex" yields "Step"; without " on ", the whole rest is the event.
    const std::string event(call.substr(0, call.find(" on ")));
    if (!soundNames().contains(event)) missing.insert(event);
  }
  return missing;
}

}  // namespace Tessarin
