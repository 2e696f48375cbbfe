#pragma once
#include "State/SessionServices.h"

// Decides when the news open by themselves on the map.
namespace Tessarin::AutomaticNews {

// Returns true at most once in a UTC day, and only for news that were not in the last automatic opening. The
// limit for each news starts again after its period.
bool AreDue(const SessionServices& services);

}  // namespace Tessarin::AutomaticNews
