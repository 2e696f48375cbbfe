#pragma once
#include "Data/Player/InboxMessage.h"
#include "View/Rewards/RewardWidgetServices.h"
#include "View/Widgets/CountdownText.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"

namespace engine {
class Picture;
}
namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

namespace Tessarin {

class ButtonWithStates;
class ItemAmountWidget;
class RewardCollectionWidget;

// Returns a text of the message with the message's values in its placeholders.
std::string LocalizeMessageText(const Text& key, const InboxMessage& message,
                                const ILocalizationProvider& texts);

// The services that the widgets of messages need.
struct MessageServices : RewardWidgetServices {
  Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime;
  Ref<Aldoran::Vantor::Wallet::VantorWallet> vantorWallet;
};

struct MessagePreviewWidgetFields {
  Ref<Label> _titleText, _summaryText, _expiryText;
  Ref<SceneObject> _expiryObject;
  Ref<SceneObject> _notifier;
  Ref<RewardCollectionWidget> _rewardCollectionWidget;
  Ref<Picture> _openedIcon, _unopenedIcon;
  // State 0 is the usual look, state 1 the look of the selected message.
  Ref<ButtonWithStates> PreviewButton;
};

// An entry in the inbox's list of messages.
class MessagePreviewWidget final : public Component, MessagePreviewWidgetFields {
 public:
  Event<MessagePreviewWidget&> OnMessageSelected;
  int Index = 0;  // The message's place in the list.

  void Initialize(const MessageServices& services);
  void UpdateMessage(std::shared_ptr<InboxMessage> message);
  void Teardown();

  void SetNotifier(bool shouldBeOn);
  void ShowSelectedFeedback();
  void HideSelectedFeedback();
  const std::shared_ptr<InboxMessage>& GetMessage() const { return _message; }

 protected:
  void onCreated() override;
  void onUpdate() override;

 private:
  void ShowReward();
  void UpdateTimer();
  void HandleTooltipToggled(const ItemAmountWidget& cell, bool isActive);

  std::shared_ptr<InboxMessage> _message;
  MessageServices _services;
  CountdownText _countdown;
};

// The list of messages. Its owner fills the entries when they are shown.
class MessagePreviewPoolingScrollHandler final : public PoolingScrollHandler<MessagePreviewWidget> {
 public:
  // Passes the item and its index.
  Event<MessagePreviewWidget&, int> OnShowMessagePreviewWidget, OnHideMessagePreviewWidget;

  void FillScroll(int count) { SetCount(count); }

 protected:
  void UpdateShownItem(MessagePreviewWidget& item, int index) override {
    OnShowMessagePreviewWidget(item, index);
  }
  void UpdateHiddenItem(MessagePreviewWidget& item, int index) override {
    OnHideMessagePreviewWidget(item, index);
  }
};

}  // namespace Tessarin
