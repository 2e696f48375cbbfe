/*
 * Decides which popup has the single place on the screen and queues the others. A request opens at
 * once if its list is active and the place is free; otherwise it joins the list of its type,
 * sorted by priority. Each closing ends in OpenNextPopup, which takes the most urgent entry of the
 * active lists. Events are raised in the middle of these steps and listeners may call back in, so
 * _phase marks the place as taken until a step is complete.
 */
#include "View/Popups/PopupController.h"

#include "Core/AssetLoader/AssetLoaderController.h"
#include "Data/Tutorial/IFTUEController.h"
#include "View/Popups/Popup.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/scene/SceneObject.h"

namespace Tessarin {

PopupController::PopupController(std::shared_ptr<TessarinSessionUISubsystem> sessionUI,
                                 std::shared_ptr<TessarinPersistentUISubsystem> persistentUI)
    : _sessionUISubsystem(std::move(sessionUI)), _persistentUISubsystem(std::move(persistentUI)) {}

void PopupController::SetAssetDataLoader(Ref<AssetLoaderController> assetLoaderController) {
  _assetLoaderController = std::move(assetLoaderController);
}

void PopupController::SetFTUEController(Ref<IFTUEController> ftueController) {
  _ftueController = std::move(ftueController);
}

void PopupController::Dispose() {
  // The flag is set before anything is closed, so a request that arrives during the closing is
  // ignored. A second call does nothing.
  if (std::exchange(_isDisposed, true)) return;
  _waitingPopupsData.clear();
  _phase = Phase::Idle;
  CloseView();
  _currentPopup = nullptr;
  _current = {};
  // The persistent views can outlast the session, and would otherwise keep its last records alive.
  for (View* view : _persistentUISubsystem->GetViewController()->GetViews())
    if (auto* popup = dynamic_cast<Popup*>(view)) popup->Data = nullptr;
}

void PopupController::ShowPopup(ViewType popupType, std::shared_ptr<PopupData> data) {
  if (_isDisposed) return;
  const bool isActive = _waitingPopupsData[data->ListType].isActive;
  if (isActive && IsFree()) {
    OpenPopup({std::move(popupType), std::move(data)});
    // If the popup failed to open, the place is free again and entries queued in the meantime need
    // their turn.
    OpenNextPopup();
    return;
  }
  // Only a strictly higher priority replaces the shown popup: 5 replaces 3, but 5 waits behind 5.
  // A popup that is still opening or already closing is not interrupted.
  const bool preempts = isActive && _phase == Phase::Shown && data->Priority > _current.data->Priority;
  // Queued before the closing, because ClosePopup ends by opening the most urgent waiting entry.
  AddPopupToWaitingList({std::move(popupType), std::move(data)});
  if (preempts) ClosePopup(MayComeBack(*_current.data) ? Phase::MakingWay : Phase::Closing);
}

bool PopupController::TryToCancelPopup(const std::shared_ptr<PopupData>& popupData) {
  if (!popupData) return false;
  if (_currentPopup && _current.data == popupData) {
    if (_phase == Phase::Shown)
      ClosePopup(Phase::Closing);
    else
      _phase = Phase::Closing;  // It is closing already, and now for good.
    return true;
  }
  return std::erase_if(_waitingPopupsData[popupData->ListType].entries,
                       [&popupData](const Entry& entry) { return entry.data == popupData; }) > 0;
}

void PopupController::PauseWaitingList(PopupListType listType) {
  _waitingPopupsData[listType].isActive = false;
}

void PopupController::ResumeWaitingList(PopupListType listType) {
  _waitingPopupsData[listType].isActive = true;
  // Asked before the next popup is taken. A list with one entry is therefore not reported here,
  // but when that popup closes.
  CheckIfListIsEmpty(listType);
  OpenNextPopup();
}

Popup* PopupController::GetCurrentPopup() const { return _currentPopup.get(); }

bool PopupController::WillComeBack(const PopupData& data) const {
  return _phase == Phase::MakingWay && _current.data.get() == &data;
}

bool PopupController::IsShownOrWaiting(const PopupData& data) const {
  const auto isIt = [&data](const Entry& entry) { return entry.data.get() == &data; };
  if (isIt(_current) && !IsFree() && _phase != Phase::Closing) return true;
  // Uses find because operator[] would create a missing list, which a const method can't do.
  const auto list = _waitingPopupsData.find(data.ListType);
  return list != _waitingPopupsData.end() && std::ranges::any_of(list->second.entries, isIt);
}

// The current popup may have been destroyed with its group of views.
bool PopupController::IsFree() const {
  return _phase == Phase::Idle || (_phase == Phase::Shown && !_currentPopup);
}

bool PopupController::MayComeBack(const PopupData& data) const {
  // While the tutorial runs, a replaced FTUEPopupData is dropped for good. Without an
  // IFTUEController the tutorial counts as over.
  const bool isTutorialOver = !_ftueController || _ftueController->IsLastMainFTUESequenceCompleted();
  return isTutorialOver || !dynamic_cast<const FTUEPopupData*>(&data);
}

// ---- The waiting lists

void PopupController::AddPopupToWaitingList(Entry entry) {
  std::vector<Entry>& entries = _waitingPopupsData[entry.data->ListType].entries;
  // Finds the first entry of strictly lower priority, so equals keep the order of their requests:
  // a new 3 in the list 5, 3, 1 lands between the old 3 and the 1.
  const auto place = std::ranges::find_if(
      entries, [&entry](const Entry& other) { return other.data->Priority < entry.data->Priority; });
  entries.insert(place, std::move(entry));
}

// If the first popups of several lists are equally urgent, takes the one from the first list.
std::optional<PopupController::Entry> PopupController::TakeMostUrgent() {
  std::vector<Entry>* best = nullptr;
  for (auto& [listType, list] : _waitingPopupsData) {
    if (!list.isActive || list.entries.empty()) continue;
    if (!best || list.entries.front().data->Priority > best->front().data->Priority) best = &list.entries;
  }
  if (!best) return std::nullopt;
  Entry entry = std::move(best->front());
  best->erase(best->begin());
  return entry;
}

void PopupController::CheckIfListIsEmpty(PopupListType listType) {
  if (!_isDisposed && _waitingPopupsData[listType].entries.empty()) OnPopupListEmptied.callAll(listType);
}

// ---- Opening and closing

void PopupController::OpenNextPopup() {
  // A popup that fails to open leaves the place free, so the loop goes on with the next entry
  // until the place is taken or no active list has one.
  while (IsFree()) {
    std::optional<Entry> next = TakeMostUrgent();
    if (!next) return;
    OpenPopup(std::move(*next));
  }
}

void PopupController::OpenPopup(Entry entry) {
  // This copy keeps the record alive for the listeners below, even if one of them closes the popup
  // and so clears _current.
  const std::shared_ptr<PopupData> data = entry.data;
  _current = std::move(entry);
  _phase = Phase::Opening;
  _currentPopup = ShowView();
  if (!_currentPopup) {
    logWarning("The popup " + _current.popupType.Name + " could not be opened.");
    // Closing keeps the place taken during the event, so a popup requested by a listener is
    // queued, not opened inside this call. It also makes IsShownOrWaiting ignore the dropped
    // record.
    _phase = Phase::Closing;
    CheckIfListIsEmpty(data->ListType);  // Somebody may wait for that.
    _current = {};
    _phase = Phase::Idle;
    return;
  }
  _phase = Phase::Shown;
  _currentPopup->Data = data;
  _currentPopup->OnCloseRequested.add(this, [this] {
    if (_phase == Phase::Shown) ClosePopup(Phase::Closing);
  });
  OnPopupOpened.callAll(data);
}

// Logs errors: one faulty popup must not keep the others from being shown.
Popup* PopupController::ShowView() {
  const Args args(_current.data, _assetLoaderController);
  try {
    for (BaseUISubsystem* ui : {_sessionUISubsystem.get(), _persistentUISubsystem.get()}) {
      // Set before the attempt, so that after a success it names the subsystem that CloseView has
      // to use.
      _currentUI = ui;
      if (auto* popup = dynamic_cast<Popup*>(ui->ShowView(_current.popupType, args))) return popup;
    }
  } catch (const std::exception&) { logError(std::current_exception(), "a popup failed to open"); }
  return nullptr;
}

void PopupController::ClosePopup(Phase phase) {
  const auto self = shared_from_this();  // a listener may end the session
  // A copy, because a listener that disposes of the controller clears _current.
  const Entry closed = _current;
  _phase = phase;
  // Raised with the new phase already set, since WillComeBack() reads it.
  OnPopupClosed.callAll(closed.data);
  CloseView();
  CheckIfListIsEmpty(closed.data->ListType);

  // Reads the member again, not the parameter: during the events a cancellation changes MakingWay
  // to Closing, and Dispose changes it to Idle. Either keeps the popup out of the list. One that
  // does return goes behind waiting popups of equal priority.
  if (_phase == Phase::MakingWay) AddPopupToWaitingList(closed);
  _phase = Phase::Idle;
  _currentPopup = nullptr;
  _current = {};
  OpenNextPopup();
}

void PopupController::CloseView() {
  Popup* popup = _currentPopup.get();
  if (!popup) return;
  // Stops listening first, so a close request raised while the view closes doesn't come back here.
  popup->OnCloseRequested.remove(this);
  _currentUI->CloseView(popup);
  popup->object().setActive(false);
}

}  // namespace Tessarin
