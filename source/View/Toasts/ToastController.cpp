/*
 * Keeps the waiting toasts sorted by rising priority and shows one banner at a time. Adding a
 * toast, resuming the queue and the end of a banner's closing all lead to ShowNextToast(), which
 * takes from the back of the list. _currentToast marks the screen as taken from before the view
 * opens until its closing has ended.
 */
#include "View/Toasts/ToastController.h"

#include "View/Toasts/ToastView.h"
#include "framework/UI/ViewController.h"

namespace Tessarin {
namespace {

bool IsOfKind(const ToastData& toast, const Text& groupId, ToastData::ToastType type) {
  return toast.Type == type && toast.GroupId == groupId;
}

}  // namespace

ToastController::ToastController(std::shared_ptr<Aldoran::UI::ViewController> viewController,
                                 bool isSquashingEnabled)
    : _viewController(std::move(viewController)), _isSquashingEnabled(isSquashingEnabled) {}

void ToastController::AddToastToQueue(std::shared_ptr<ToastData> toast) {
  if (_isDisabled) return;
  if (_isSquashingEnabled)
    std::erase_if(_waitingToasts, [&](auto& each) { return IsOfKind(*each, toast->GroupId, toast->Type); });
  // Finds the first toast of equal or higher priority, so a newcomer is shown after its equals:
  // with 1, 3, 3 waiting, another 3 goes to index 1. Squashing has to come first, as erasing would
  // invalidate this place.
  const auto place = std::ranges::lower_bound(_waitingToasts, toast->Priority, {}, &ToastData::Priority);
  _waitingToasts.insert(place, std::move(toast));
  ShowNextToast();
}

void ToastController::CancelQueuedToast(const std::shared_ptr<ToastData>& toast) {
  // Compares pointers, so an equal copy of a toast cancels nothing.
  if (const auto found = std::ranges::find(_waitingToasts, toast); found != _waitingToasts.end())
    _waitingToasts.erase(found);
}

void ToastController::ResumeQueue() {
  _isPaused = false;
  // A banner that closed during the pause started no successor, so the queue must be set going
  // again here.
  ShowNextToast();
}

void ToastController::RequestDisableFeature(Feature feature) {
  if (feature != Feature::Toaster) return;
  _isDisabled = true;
  _waitingToasts.clear();
}

void ToastController::RequestEnableFeature(Feature feature) {
  if (feature == Feature::Toaster) _isDisabled = false;
}

bool ToastController::IsToastRedundantWithCurrentToast(const Text& groupId, ToastData::ToastType type) const {
  return _currentToast && IsOfKind(*_currentToast, groupId, type);
}

void ToastController::ShowNextToast() {
  // If a view fails to open, _currentToast is null again and the loop tries the next toast.
  while (!_currentToast && !_isPaused && !_waitingToasts.empty()) {
    std::shared_ptr<ToastData> next = std::move(_waitingToasts.back());
    _waitingToasts.pop_back();
    ShowToast(std::move(next));
  }
}

void ToastController::ShowToast(std::shared_ptr<ToastData> toast) {
  // Set before Open(), so that a toast added during that call waits.
  _currentToast = toast;
  auto* view = _viewController->Open<ToastView>(toast);
  if (!view) {
    // No close would ever come, and all later toasts would wait for it.
    _currentToast = nullptr;
    logWarning("The toast \"" + toast->TitleLocKey + "\" is dropped: its view is not loaded");
    return;
  }
  view->OnClosingEnded.add(this, &ToastController::HandleClosingEnded);
  view->OnCloseRequested.add(this, &ToastController::HandleCloseRequested);
  view->OnRequestedGoTo.add(this, &ToastController::HandleRequestedGoTo);
}

void ToastController::HandleCloseRequested(ToastView& view) { _viewController->Close(&view); }

void ToastController::HandleClosingEnded(ToastView& view) {
  view.OnClosingEnded.remove(this);
  view.OnCloseRequested.remove(this);
  view.OnRequestedGoTo.remove(this);
  // Must be cleared first, or ShowNextToast() would do nothing.
  _currentToast = nullptr;
  ShowNextToast();
}

}  // namespace Tessarin
