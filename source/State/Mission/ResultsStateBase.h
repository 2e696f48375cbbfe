#pragma once
#include "State/TessarinStateBase.h"

namespace Tessarin {

class EndMissionView;

// Base of the states that show the results of a mission. The player may watch an advert to increase a reward
// there.
class ResultsStateBase : public TessarinStateBase {
 protected:
  void ListenForAdverts();  // Call it when the view is open.

  Ref<EndMissionView> _endMissionView;

 private:
  Task<> ShowAdAsync(Text storeOfferId);
};

}  // namespace Tessarin
