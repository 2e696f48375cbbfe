/*
 * Turns the player's actions on his messages into requests that share one lock. Reading and
 * deleting don't hold up the screen; if a deletion fails, its messages are put back. Claiming
 * shows a waiting screen, and a flag keeps a second claim from starting. Afterwards either the
 * list of rewards or a failure toast appears. Actions on a single expired message stop before a
 * request is made, and the list is fetched again.
 */
#include "State/Menus/InboxState.h"

#include "Core/Sprites/WwwSpritesController.h"
#include "Data/Backend/BackendCore.h"
#include "Data/Player/MessageDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/InformationPopupTemplate.h"
#include "Data/Requests/Inbox.h"
#include "Data/Rules/InboxUtils.h"
#include "State/Errors/ErrorHandler.h"
#include "State/Menus/ClaimedRewards.h"
#include "State/Navigation/GoToController.h"
#include "State/Notice.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Inbox/InboxView.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/DoobersView.h"
#include "View/RunWhenClosed.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/Toasts/IToastController.h"
#include "View/WaitingView.h"
#include "engine/reflection/Enumeration.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/UI/Analytics/Events.h"

namespace Tessarin {

// What the player does to his messages reaches the backend one after the other.
static const Network::Lock kInboxLock{"Inbox"};

void InboxState::OnEnter() {
  const SessionServices& services = GetServices();
  _wwwSpritesController = std::make_shared<WwwSpritesController>();
  _inboxView = services.sessionUI->ShowView<InboxView>({services.sessionUI->FindView<DoobersView>()});
  _inboxView->SetWwwSpritesController(_wwwSpritesController);
  // Not awaited: the screen opens with the messages that are known already.
  FetchMessages();
  ListenToView();
}

void InboxState::ListenToView() {
  InboxView& view = *_inboxView;
  view.OnBackRequested.add(this, &InboxState::GoBack);
  view.OnDeleteRequested.add(this, &InboxState::HandleDeleteRequested);
  view.OnMessageRead.add(this, &InboxState::HandleMessageRead);
  view.OnMessageDeleted.add(this, &InboxState::HandleMessageDeleted);
  view.OnReadMessagesDeleted.add(this, &InboxState::HandleReadMessagesDeleted);
  view.OnMessageClaimed.add(this, &InboxState::HandleMessageClaimed);
  view.OnGoToRequested.add(this, &InboxState::HandleGoToRequested);
  view.OnAllMessagesClaimed.add(this, &InboxState::HandleAllMessagesClaimed);
}

void InboxState::OnExit() {
  GetServices().sessionUI->CloseView(_inboxView.get());
  // The view may still show its pictures while it closes, so they are released only after that.
  // The function shares ownership of the controller, which therefore lives on even if this state
  // is gone by then.
  forget(RunWhenClosed(_inboxView, [pictures = _wwwSpritesController] { pictures->ReleaseAll(); }));
}

void InboxState::FetchMessages() const {
  const SessionServices& services = GetServices();
  forget(InboxUtils::UpdateMessagesAsync(services.backendCore.get(), services.userDataController.get()));
}

void InboxState::HandleDeleteRequested(const Ref<InformationPopupTemplate>& popup) {
  ShowPopup<InformationPopup>(popup->GetPopupData());
}

void InboxState::HandleGoToRequested(const Message& message) {
  // A message without a destination is ignored.
  if (message->GetGoToData()) GetServices().goToController->GoToLocation(*message->GetGoToData());
}

// ---- Messages that have expired

bool InboxState::HasExpired(const InboxMessage& message) const {
  // A message without this time never expires. Otherwise the comparison is strict and in seconds:
  // with a limit of 1000 the message still counts at 1000.0, and has expired at 1000.5.
  const std::optional<std::int64_t>& expireAt = message.GetData().expireAt;
  return expireAt &&
         static_cast<double>(*expireAt) < VantorTimeExtensions::NowInSeconds(*GetServices().vantorTime);
}

// Not a pure check: on false the list has been set up again, a fetch is under way and a popup is
// on its way. Callers just have to stop.
bool InboxState::CanSendFor(const Message& message) {
  if (!HasExpired(*message)) return true;
  HandleMessageExpired();
  return false;
}

void InboxState::HandleMessageExpired() {
  _inboxView->InitializeData();
  FetchMessages();
  const auto popup = MakeNotice("inbox_ExpiredMessagePopup_title", "inbox_ExpiredMessagePopup_desc");
  popup->Priority = 1;
  GetServices().popupController->ShowPopup<InformationPopup>(popup);
}

// ---- Reading and deleting

static MessageOriginIdentifier GetOrigin(const std::shared_ptr<InboxMessage>& message) {
  return MessageDataController::GetMessageOriginIdentifier(message->GetData());
}

void InboxState::HandleMessageRead(const Message& message) {
  if (!CanSendFor(message)) return;
  const auto request = GetServices().backendCore->CreateRequest<UpdateMessageFlagsRequest>();
  // The flag is sent as the enumerator's name in upper case, here "READ". Renaming the enumerator
  // would therefore change what the backend receives.
  request->data.body = {{GetOrigin(message)}, upperCase(reflect::nameOf(InboxMessage::StatusFlag::Read))};
  request->RegisterLock(kInboxLock);
  forget(GetServices().backendCore->ManagedSend(request));
}

void InboxState::HandleMessageDeleted(const Message& message) {
  if (CanSendFor(message)) forget(DeleteAsync({message}));
}

void InboxState::HandleReadMessagesDeleted(const Messages& messages) {
  Messages present = messages;
  // Expired messages are dropped without the popup, since one of them shouldn't stop the others.
  // Of five messages with two expired, three are sent; if all have expired, there is no request.
  std::erase_if(present, [this](const Message& message) { return HasExpired(*message); });
  if (!present.empty()) forget(DeleteAsync(std::move(present)));
}

// Owns its copy of the messages, because they are needed again after the wait if the request
// fails.
Task<> InboxState::DeleteAsync(Messages messages) {
  const auto request = GetServices().backendCore->CreateRequest<DeleteMessagesRequest>();
  request->data.body.messages = noItems;
  for (const Message& message : messages) request->data.body.messages.push_back(GetOrigin(message));
  request->RegisterLock(kInboxLock);
  co_await GetServices().backendCore->ManagedSend(request);
  if (request->GetSuccess()) co_return;
  // Those that are still there come back into the list.
  for (const Message& message : messages) message->UpdateMessage(InboxMessageData(message->GetData()));
  // The messages are restored even if the player has left; only the screen's list depends on him
  // still being here.
  if (IsActive()) _inboxView->InitializeData();
}

// ---- Claiming

void InboxState::HandleMessageClaimed(const Message& message) {
  // The screen has hidden the rewards already.
  if (_isClaimPending || !CanSendFor(message)) return _inboxView->CompleteClaimRequest();
  const auto request = GetServices().backendCore->CreateRequest<ClaimMessagesRewardsRequest>();
  request->data.body.messages = {GetOrigin(message)};
  forget(ClaimAsync(request));
}

void InboxState::HandleAllMessagesClaimed() {
  const std::string& menu = _inboxView->object().name();
  // Logged before the check below, so a press counts even while another claim is pending.
  GetServices().analyticsDispatcher->LogEvent(
      Aldoran::UI::Analytics::ButtonInteractionEvent("collect_all", menu, menu));
  if (!_isClaimPending)
    forget(ClaimAsync(GetServices().backendCore->CreateRequest<ClaimAllMessagesRewardsRequest>()));
}

// Returns the rewards of all messages that have been claimed. Absent when there are none.
static List<Reward> FindClaimedRewards(const std::vector<std::shared_ptr<InboxMessage>>& messages) {
  List<Reward> rewards;
  // Each message passed in must have a reward, because it is read without a check. ClaimAsync()
  // selects them that way. The messages are shared with the player's data, so a claim that was
  // recorded during the wait is visible here.
  for (const auto& message : messages)
    if (message->GetReward()->IsClaimed())
      for (const Reward& reward : message->GetReward()->data) rewards.push_back(reward);
  return rewards;
}

// Works for one message as well as for all, since only the request differs. The messages that are
// unclaimed beforehand are remembered, so that the outcome can be told without an answer. If A and
// B were unclaimed and only A is marked as claimed afterwards, the claim counts as successful with
// A's rewards.
template <class TRequest>
Task<> InboxState::ClaimAsync(std::shared_ptr<TRequest> request) {
  // A copy and not a reference, so that the services remain at hand after the wait.
  const SessionServices services = GetServices();
  Messages unclaimed;
  // Has to happen before the request is sent. Later, messages claimed just now couldn't be told
  // from those claimed long ago, whose rewards would be shown again.
  for (const Message& message : services.userDataController->GetMessageDataController().GetAllMessages())
    if (message->GetReward() && !message->GetReward()->IsClaimed()) unclaimed.push_back(message);
  {
    _isClaimPending = true;
    // The guard resets the flag however the block is left. A flag that stayed set would block all
    // further claims of this visit. The waiting screen was created later, so it goes first.
    const engine::OnExit done([this] { _isClaimPending = false; });
    const WaitingScreen waiting(*services.sessionUI);
    request->RegisterLock(kInboxLock);
    co_await services.backendCore->ManagedSend(request, &ErrorHandler::SilentRetryHandler);
  }
  // When the answer was lost for good, the player's data still tells what was claimed.
  const TessarinRequestResponse* answer = request->GetSuccess();
  // The answer takes precedence. The comparison with the remembered messages is only the fallback.
  const List<Reward> rewards = answer ? answer->rewards : FindClaimedRewards(unclaimed);
  const bool isClaimed = answer || rewards.present();
  if (isClaimed && !IsActive()) ReleaseRewards(services, rewards);
  CompleteClaimRequest(isClaimed ? &rewards : nullptr);
}

void InboxState::CompleteClaimRequest(const List<Reward>* rewards) {
  const SessionServices& services = GetServices();
  // The view has to end its own pending claim in both cases, whether a list or a toast follows.
  _inboxView->CompleteClaimRequest();
  // The inbox is passed as the screen too, so its back key is blocked while the rewards are
  // uncollected.
  if (rewards) return ShowClaimedRewards(services, {*rewards, "inbox", nullptr, _inboxView});
  services.toastController->AddToastToQueue(MakeFailureToast());
}

}  // namespace Tessarin
