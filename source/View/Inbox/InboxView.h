#pragma once
#include "Core/Sprites/WwwSpriteLoad.h"
#include "View/Inbox/MessagePreviewWidget.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
}

namespace Tessarin {

class DoobersView;
class InformationPopupTemplate;

struct InboxViewFields {
  Ref<Button> _backButton;
  Ref<MessagePreviewPoolingScrollHandler> _poolingScrollHandler;
  Ref<Button> _claimAllButton, _deleteButton, _deleteAllButton;
  Ref<SceneObject> _noMessagesSection;
  Ref<SceneObject> _message;  // The panel of the selected message.
  Ref<Label> _titleText, _bodyText;
  Ref<Picture> _headerImage, _footerImage;
  // The first button of each popup confirms the deletion.
  Ref<InformationPopupTemplate> _deletePopupData, _deleteUnclaimedPopupData, _deleteAllPopupData;
  Ref<SceneObject> _attachmentSection;
  Ref<Rectangle> _letter;  // The area for the text, above the attachments. It is larger when there are none.
  // Only one of them is active, in one of the InteractButtonStates. The second is for links out of the game.
  Ref<ButtonWithStates> _internalInteractionButton, _externalInteractionButton;
  Ref<RewardCollectionWidget> _rewardCollectionWidget;
};

// The player's messages, as a list beside the selected message. Changes are made in the player's data at
// once, and reported by events so that the state can send them to the backend. Messages that expire while the
// screen is open stay until InitializeData() is called.
class InboxView final : public TessarinView,
                        public ILocalizedView,
                        public ISessionSpriteView,
                        public IUserDataView,
                        public ITimeView,
                        public IRewardView,
                        public ITooltipControllerView,
                        InboxViewFields {
 public:
  enum class InteractButtonStates { Claim, GoTo, AlreadyClaimed };
  using Message = std::shared_ptr<InboxMessage>;
  using Messages = std::vector<Message>;

  struct Parameters {
    Ref<Tessarin::DoobersView> DoobersView;  // May be null.
  };
  // Loads the pictures of the messages. Set it before the view opens.
  void SetWwwSpritesController(std::shared_ptr<WwwSpritesController> wwwSpritesController);

  // Passes the popup that asks the player to confirm.
  Event<const Ref<InformationPopupTemplate>&> OnDeleteRequested;
  Event<const Message&> OnMessageRead, OnMessageDeleted, OnMessageClaimed, OnGoToRequested;
  Event<const Messages&> OnReadMessagesDeleted;
  Event<> OnAllMessagesClaimed;

  void InitializeData();        // Also removes messages that have expired since the screen was opened.
  void CompleteClaimRequest();  // Call it when the rewards of the selected message have been claimed.
  void ToggleMessage(bool isShown);
  void SetNextMessageIndex(int index);
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareOpening(const Args& args) override;
  void OnStartOpening() override;
  void OnEndOpening() override;
  void OnStartClosing() override;

 private:
  // A picture inside the message. Its height follows from the picture's proportions.
  struct MessageImage {
    Ref<Picture> Image;
    WwwSpriteLoad Load;
    std::optional<Vec2> AuthoredSize;

    void Show(const Ref<Sprite>& sprite);
  };

  void Subscribe();
  void UpdateMessages();
  Message GetSelectedMessage() const;  // Returns null without messages.

  void HandleMessagePreviewShown(MessagePreviewWidget& widget, int index);
  void HandleMessagePreviewHidden(MessagePreviewWidget& widget);
  void HandleMessagePreviewSelected(MessagePreviewWidget& widget);
  void ShowSelectedFeedback(MessagePreviewWidget& widget);
  void TellThatItWasRead(const Message& message);

  void SetupMessage(const InboxMessage& message);
  void ShowAttachmentSection(bool isShown);
  void SetupAttachment(const InboxMessage& message);
  static InteractButtonStates GetInteractButtonState(const InboxMessage& message);
  void PrepareMessageImage(const Text& link, MessageImage& image);
  void HandleInteractButtonSelected();
  void HandleGoToSelected();

  static bool CanDeleteMessage(const InboxMessage& message);
  static bool IsReadAndDone(const InboxMessage& message);
  void HandleDeleteClicked();
  void DeleteSelectedMessage();
  void DeleteAllMessages();
  int GetNextMessageIndex(int index) const;
  void HandleTooltipToggled(const ItemAmountWidget& cell, bool isActive);
  MessageServices GetWidgetServices() const;

  Messages _messages;  // In the order of the list.
  int _selectedIndex = -1;
  Ref<MessagePreviewWidget> _selectedPreview;  // Null while it is scrolled out of view.
  MessageImage _header, _footer;
  std::shared_ptr<WwwSpritesController> _wwwSpritesController;
  double _referenceTime = 0;  // The time for which expired messages are left out, in Unix seconds.
  Ref<DoobersView> _doobersView;
};

}  // namespace Tessarin
