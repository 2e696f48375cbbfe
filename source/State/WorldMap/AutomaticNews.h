#pragma once
#include "State/SessionServices.h"

// When the news open by themselves on the map.
namespace Tessarin::AutomaticNews {

// At most once in a day, UTC, and only for news that the last automatic opening didn't show. Those that have been shown
// too often count anew once their time is over.
bool AreDue(const SessionServices& services);

}  // namespace Tessarin::AutomaticNews
