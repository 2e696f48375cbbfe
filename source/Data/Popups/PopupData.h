#pragma once
#include "Data/Popups/LocalizationArguments.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

// Each kind of popup waits in a list of its own. The popups in ReturnToWorldMap are opened when the player is
// back on the world map.
enum class PopupListType { General, ReturnToWorldMap };

// The base of the data for popups. To open a popup, create its data, listen to the events, and pass it to the
// popup controller:
//
//   auto popup = std::make_shared<BusyCharacterPopupData>();
//   popup->Priority = 99;
//   popup->OnGoToSquadMissionRequested.add(this, &RosterState::GoToSquadMission);
struct PopupData : Service {
  std::int32_t Priority = 0;  // Popups with a higher priority come first.
  PopupListType ListType = PopupListType::General;
};

// A popup that belongs to the tutorial. When a more urgent popup replaces it before the tutorial is over, it
// doesn't return.
struct FTUEPopupData : PopupData {};

}  // namespace Tessarin
