#pragma once
#include "Data/Store/SalesController.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class TessarinStateMachine;
struct SalesPopupData;

// Shows the sales that are due when the player enters or leaves a place, and does what he chooses there: it buys the
// offer at once, or leads to it in the shop.
class SalesFlowController final : public Service {
 public:
  using State = SalesController::State;

  explicit SalesFlowController(TessarinStateMachine& tessarinStateMachine);

  // Whether a sale was due. During the tutorial none is. The names of places are those of the content's CutPoints.
  bool TryOpenSalePopup(std::string_view stateName, State state);

 private:
  bool IsStoreOfferValid(const Text& offerId) const;
  void HandleCallToAction(const std::shared_ptr<SalesPopupData>& popup);
  Task<> PurchaseSequenceAsync(std::shared_ptr<SalesPopupData> popup);

  Ref<TessarinStateMachine> _tessarinStateMachine;
  bool _isPurchaseInProgress = false;
};

}  // namespace Tessarin
