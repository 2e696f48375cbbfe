/*
 * Asks the UI subsystem for four views in turn and stops at the first open one; a view that comes
 * back as null counts as closed.
 */
#include "View/Rewards/ShownRewards.h"

#include "View/Rewards/EndMissionView.h"
#include "View/Rewards/GenericRewardsView.h"
#include "View/Roster/UnlockDinoPopup.h"
#include "View/Sanctuary/GachaView.h"

namespace Tessarin {

bool AreRewardsShown(const BaseUISubsystem& ui) {
  const auto isOpen = [](const View* view) { return view && view->IsOpen(); };
  return isOpen(ui.FindView<GenericRewardsView>()) || isOpen(ui.FindView<EndMissionView>()) ||
         isOpen(ui.FindView<GachaView>()) || isOpen(ui.FindView<UnlockDinoPopup>());
}

}  // namespace Tessarin
