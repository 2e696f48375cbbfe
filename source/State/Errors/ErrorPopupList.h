#pragma once
#include <set>

#include "Data/Popups/InformationPopupData.h"

namespace Tessarin {

class PopupController;

// The error popups that the ErrorHandler has queued, and their results. All have the same close behaviour: a
// popup with a higher behaviour replaces them, and one with a lower behaviour isn't shown.
//
// A popup that is withdrawn while it is visible counts as closed by the player.
class ErrorPopupList final : public Tracked {
 public:
  using Record = std::shared_ptr<ErrorPopupData>;

  explicit ErrorPopupList(PopupController& popupController);

  [[nodiscard]] bool TryToShow(const Record& popup);
  bool IsListed(const Record& popup) const;  // True while it is shown or waits for its turn.
  bool IsAnyListed() const;

  // Withdraws the popup if it is still listed, and forgets it. Returns whether it had been closed.
  bool Finish(const Record& popup);

  bool HasConnectionLostPopup() const;
  void WithdrawConnectionLostPopups();

  Event<> OnWithdrawn;  // Raised for each withdrawn popup, except by Finish().

 private:
  bool MakeRoomFor(const Record& popup);
  void WithdrawAll(bool (*isMeant)(const Record&));
  void Withdraw(const Record& popup);
  void HandlePopupClosed(const std::shared_ptr<PopupData>& data);

  Ref<PopupController> _popupController;
  std::vector<Record> _currentPopupDatas;  // The oldest comes first.
  std::set<Record> _completedPopups;       // Popups that were closed. Finish() removes them.
};

}  // namespace Tessarin
