#pragma once
#include "Data/Store/SalesController.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

class TessarinStateMachine;
struct PopupData;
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
  static Task<> PurchaseSequenceAsync(std::shared_ptr<SalesFlowController> self,
                                      std::shared_ptr<SalesPopupData> popup);
  void HandlePopupClosed(const std::shared_ptr<PopupData>& popupData);

  Ref<TessarinStateMachine> _tessarinStateMachine;
  std::shared_ptr<SalesPopupData> _salesPopupData;  // Of the sale that was shown last.
};

}  // namespace Tessarin
