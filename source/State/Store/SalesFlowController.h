#pragma once
#include "Data/Store/SalesController.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class TessarinStateMachine;
struct SalesPopupData;

// Shows the sales for the places that the player enters or leaves. Depending on the sale, it then buys the
// offer at once or opens it in the shop.
class SalesFlowController final : public Service {
 public:
  using State = SalesController::State;

  explicit SalesFlowController(TessarinStateMachine& tessarinStateMachine);

  // Returns whether a sale was shown. During the tutorial there are none. The names of places are those of
  // the content's CutPoints.
  bool TryOpenSalePopup(std::string_view stateName, State state);

 private:
  bool IsStoreOfferValid(const Text& offerId) const;
  void HandleCallToAction(const std::shared_ptr<SalesPopupData>& popup);
  Task<> PurchaseSequenceAsync(std::shared_ptr<SalesPopupData> popup);

  Ref<TessarinStateMachine> _tessarinStateMachine;
  bool _isPurchaseInProgress = false;
};

}  // namespace Tessarin
