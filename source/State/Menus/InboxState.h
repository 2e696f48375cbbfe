#pragma once
#include "Data/Player/InboxMessage.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class InboxView;
class InformationPopupTemplate;
class WwwSpritesController;
struct TessarinRequestResponse;

// The inbox. It tells the backend what the player does with his messages, one request at a time: what he does meanwhile
// changes only the screen, and comes back at the next start.
class InboxState final : public TessarinStateBase, public IBackableState {
 public:
  StateContext GetBackStateData() const override { return {ContextType::Inbox, {}}; }

 protected:
  void OnEnter() override;
  void OnExit() override;

 private:
  using Message = std::shared_ptr<InboxMessage>;
  using Messages = std::vector<Message>;

  void ListenToView();
  void FetchMessages() const;
  void HandleDeleteRequested(const Ref<InformationPopupTemplate>& popup);
  void HandleDeleteAllRequested() {}  // All read ones go at once, see HandleReadMessagesDeleted().
  void HandleMessageRead(const Message& message);
  void HandleMessageDeleted(const Message& message);
  void HandleReadMessagesDeleted(const Messages& messages);
  void HandleMessageClaimed(const Message& message);
  void HandleGoToRequested(const Message& message);
  void HandleAllMessagesClaimed();

  bool CanSendFor(const Message& message);  // Tells the player when the message has expired.
  bool HasExpired(const InboxMessage& message) const;
  void HandleMessageExpired();

  template <class TRequest>
  Task<> SendAsync(std::shared_ptr<TRequest> request);
  template <class TRequest>
  Task<> ClaimAsync(std::shared_ptr<TRequest> request);
  void CompleteClaimRequest(const List<Reward>* rewards);  // Null when the claim has failed.

  Ref<InboxView> _inboxView;
  std::shared_ptr<WwwSpritesController> _wwwSpritesController;  // Of the pictures that this visit loads.
  bool _isServerRequestPending = false;
};

}  // namespace Tessarin
