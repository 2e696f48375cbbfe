#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

class EndMissionView;

// Base of the states that show the results of a mission. There the player may watch an advert for more of a reward.
class ResultsStateBase : public TessarinStateBase {
 protected:
  void ListenForAdverts();  // Call it once the view is open.

  Ref<EndMissionView> _endMissionView;

 private:
  Task<> ShowAdAsync(Text storeOfferId);
};

}  // namespace Tessarin
