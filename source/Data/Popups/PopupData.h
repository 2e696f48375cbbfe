#pragma once
#include "Data/Popups/LocalizationArguments.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

// Popups wait in one list each. That of ReturnToWorldMap is opened when the player is back on the world map.
enum class PopupListType { General, ReturnToWorldMap };

// Base of what a popup shows. Whoever wants one makes its record, listens to its events and hands it to the
// popup controller:
//
//   auto popup = std::make_shared<BusyCharacterPopupData>();
//   popup->Priority = 99;
//   popup->OnGoToSquadMissionRequested.add(this, &RosterState::GoToSquadMission);
struct PopupData : Service {
  std::int32_t Priority = 0;  // The highest comes first.
  PopupListType ListType = PopupListType::General;
};

// One that belongs to the tutorial. When a more urgent popup takes its place before the tutorial is over, it
// doesn't come back.
struct FTUEPopupData : PopupData {};

}  // namespace Tessarin
