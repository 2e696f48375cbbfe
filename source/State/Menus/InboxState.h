#pragma once
#include "Data/Player/InboxMessage.h"
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class InboxView;
class InformationPopupTemplate;
class WwwSpritesController;
struct TessarinRequestResponse;

// The inbox. The screen shows at once that the player reads or deletes a message; the requests wait for each
// other, and are sent even if he leaves meanwhile. Only one claim is under way at a time: others do nothing.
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
  // Does nothing, because all read messages are deleted together; see HandleReadMessagesDeleted().
  void HandleDeleteAllRequested() {}
  void HandleMessageRead(const Message& message);
  void HandleMessageDeleted(const Message& message);
  void HandleReadMessagesDeleted(const Messages& messages);
  void HandleMessageClaimed(const Message& message);
  void HandleGoToRequested(const Message& message);
  void HandleAllMessagesClaimed();

  bool CanSendFor(const Message& message);  // Shows the player a message when this one has expired.
  bool HasExpired(const InboxMessage& message) const;
  void HandleMessageExpired();

  // The screen shows them as deleted already.
  Task<> DeleteAsync(Messages messages);
  template <class TRequest>
  Task<> ClaimAsync(std::shared_ptr<TRequest> request);
  void CompleteClaimRequest(const List<Reward>* rewards);  // Null when the claim has failed.

  Ref<InboxView> _inboxView;
  std::shared_ptr<WwwSpritesController> _wwwSpritesController;  // Of the pictures that this visit loads.
  bool _isClaimPending = false;
};

}  // namespace Tessarin
