#pragma once
#include "View/Roster/RosterPopupWidget.h"

namespace DataModels {
struct Character;
}

namespace Tessarin {

class TooltipControllerBehaviour;

// The sign of a character's family. A tap on it tells what the family's mastery does.
class FamilySign final : public Component {
 public:
  void Show(const DataModels::Character& character, const RosterWidgetServices& services,
            Ref<TooltipControllerBehaviour> tooltipController);
  void ShowTooltip();  // Templates bind their control to it.

 private:
  RosterWidgetServices _services;
  Ref<TooltipControllerBehaviour> _tooltipController;
  Text _family;
};

}  // namespace Tessarin
