#pragma once
#include <set>

namespace Tessarin {

// What the game's banks in assets/sounds/ know.
const std::set<std::string>& soundNames();

// The events among what Audio wrote down for which no bank has a sound, each once.
std::set<std::string> eventsWithoutSound(const std::vector<std::string>& audioCalls);

}  // namespace Tessarin
