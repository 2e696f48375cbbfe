#pragma once
#include <set>

namespace Tessarin {

// Returns the names in the game's sound banks in assets/sounds/.
const std::set<std::string>& soundNames();

// Returns the events in Audio's record that have no sound in any bank, without duplicates.
std::set<std::string> eventsWithoutSound(const std::vector<std::string>& audioCalls);

}  // namespace Tessarin
