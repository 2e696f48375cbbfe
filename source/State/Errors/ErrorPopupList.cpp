/*
 * Keeps the ErrorHandler's popups in step with the PopupController. TryToShow() queues a popup
 * after MakeRoomFor() has compared its close behaviour with that of the listed ones.
 * HandlePopupClosed() later moves it to the completed popups, where its result stays until
 * Finish() collects it.
 */
#include "State/Errors/ErrorPopupList.h"

#include <ranges>

#include "View/Popups/BanPopup.h"
#include "View/Popups/PopupController.h"

namespace Tessarin {
namespace {

bool IsConnectionLost(const ErrorPopupList::Record& popup) {
  return dynamic_cast<const ConnectionLostErrorPopupData*>(popup.get()) != nullptr;
}

}  // namespace

ErrorPopupList::ErrorPopupList(PopupController& popupController) : _popupController(&popupController) {
  popupController.OnPopupClosed.add(this, &ErrorPopupList::HandlePopupClosed);
}

bool ErrorPopupList::TryToShow(const Record& popup) {
  if (!MakeRoomFor(popup)) return false;
  // Listed before it is shown, because HandlePopupClosed() only records popups that it finds in
  // the list.
  _currentPopupDatas.push_back(popup);
  if (const auto ban = std::dynamic_pointer_cast<BannedErrorPopupData>(popup))
    _popupController->ShowPopup<BanPopup>(ban);
  else
    _popupController->ShowPopup<ErrorPopup>(popup);
  return true;
}

bool ErrorPopupList::MakeRoomFor(const Record& popup) {
  if (_currentPopupDatas.empty()) return true;
  const Record& first = _currentPopupDatas.front();
  // A reboot popup gives way to nothing, not even to a second one. A lost connection is only
  // announced when no other error is listed.
  if (first->OnCloseBehaviour == CloseBehaviour::Reboot ||
      first->OnCloseBehaviour > popup->OnCloseBehaviour || IsConnectionLost(popup))
    return false;
  // With an equal behaviour the new popup joins the queue, unless the first one reports a lost
  // connection.
  if (popup->OnCloseBehaviour > first->OnCloseBehaviour || IsConnectionLost(first))
    WithdrawAll([](const Record&) { return true; });
  return true;
}

// The queue drops its popups without an event when the session ends.
bool ErrorPopupList::IsListed(const Record& popup) const {
  return std::ranges::count(_currentPopupDatas, popup) > 0 && _popupController &&
         _popupController->IsShownOrWaiting(*popup);
}

bool ErrorPopupList::IsAnyListed() const {
  return std::ranges::any_of(_currentPopupDatas, [this](const Record& popup) { return IsListed(popup); });
}

bool ErrorPopupList::Finish(const Record& popup) {
  // Read before Withdraw(), because cancelling a visible popup can itself record it as completed.
  // The erase below then removes that trace too.
  const bool wasClosed = _completedPopups.contains(popup);
  Withdraw(popup);
  _completedPopups.erase(popup);
  return wasClosed;
}

bool ErrorPopupList::HasConnectionLostPopup() const {
  return std::ranges::any_of(_currentPopupDatas, IsConnectionLost);
}

void ErrorPopupList::WithdrawConnectionLostPopups() { WithdrawAll(IsConnectionLost); }

// Removes them from the last to the first, so that waiting popups don't open when the visible one closes.
void ErrorPopupList::WithdrawAll(bool (*isMeant)(const Record&)) {
  // A copy, because Withdraw() and HandlePopupClosed() erase from the list during the loop.
  const std::vector<Record> popups = _currentPopupDatas;
  for (const Record& popup : popups | std::views::reverse) {
    if (!isMeant(popup)) continue;
    Withdraw(popup);
    OnWithdrawn();
  }
}

void ErrorPopupList::Withdraw(const Record& popup) {
  if (IsListed(popup)) _popupController->TryToCancelPopup(popup);
  std::erase(_currentPopupDatas, popup);
}

void ErrorPopupList::HandlePopupClosed(const std::shared_ptr<PopupData>& data) {
  if (_popupController->WillComeBack(*data)) return;
  const Record popup = std::dynamic_pointer_cast<ErrorPopupData>(data);
  // Popups of other kinds give a null record here, which isn't in the list, so they leave no
  // result.
  if (std::erase(_currentPopupDatas, popup) > 0) _completedPopups.insert(popup);
}

}  // namespace Tessarin
