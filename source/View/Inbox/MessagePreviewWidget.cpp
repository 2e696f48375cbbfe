/*
 * Fills one entry of the inbox list from a message and keeps its expiry text current. Initialize()
 * has to come first, because UpdateMessage() uses the services it stores. Title, summary, reward
 * and read icons are a snapshot taken by UpdateMessage(); between calls, onUpdate() refreshes only
 * the countdown. A click leaves through OnMessageSelected, and the selected look changes only when
 * a caller asks for it.
 */
#include "View/Inbox/MessagePreviewWidget.h"

#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Rewards/RewardCollectionWidget.h"
#include "View/Widgets/ButtonWithStates.h"
#include "View/Widgets/Tooltips/ViewUtils.h"

template struct reflect::Class<Tessarin::MessagePreviewWidget, engine::Component,
                               Tessarin::MessagePreviewWidgetFields>;
template struct reflect::Class<Tessarin::MessagePreviewPoolingScrollHandler, Tessarin::UniformPoolingScroll>;

namespace Tessarin {

std::string LocalizeMessageText(const Text& key, const InboxMessage& message,
                                const ILocalizationProvider& texts) {
  std::vector<std::string> parameters;
  // A JSON text goes in without its quotes, while other values, such as numbers, go in as their
  // JSON form. The order of the parameters decides which placeholder they fill.
  for (const Json& parameter : message.GetLocalizedParameters(texts))
    parameters.push_back(parameter.isText() ? std::string(parameter.text()) : parameter.toText());
  return texts.GetText(key, std::vector<FormatArgument>(parameters.begin(), parameters.end()));
}

void MessagePreviewWidget::onCreated() {
  PreviewButton->GetStateButton()->onClicked.add(this, [this] { OnMessageSelected(*this); });
}

void MessagePreviewWidget::Initialize(const MessageServices& services) {
  _services = services;
  PreviewButton->Setup(_services.localizationProvider, 0);
  _rewardCollectionWidget->Initialize(_services.localizationProvider, _services.spritesContainer,
                                      _services.vantorWallet, _services.rewardController);
  // Removing the handler first lets Initialize() run repeatedly on a reused entry without one
  // tooltip event being handled twice.
  _rewardCollectionWidget->OnTooltipToggled.remove(this);
  _rewardCollectionWidget->OnTooltipToggled.add(this, &MessagePreviewWidget::HandleTooltipToggled);
}

// Stores the message before anything else, since ShowReward() and UpdateTimer() read it from the
// member. The message must not be null.
void MessagePreviewWidget::UpdateMessage(std::shared_ptr<InboxMessage> message) {
  _message = std::move(message);
  const ILocalizationProvider& texts = *_services.localizationProvider;
  _titleText->setText(LocalizeMessageText(_message->GetTitleLocalizationKey(), *_message, texts));
  _summaryText->setText(LocalizeMessageText(_message->GetSummaryLocalizationKey(), *_message, texts));
  _expiryObject->setActive(_message->HasExpirationTime());
  ShowReward();
  // The entry may have shown another message before, so the countdown starts afresh and is written
  // at once instead of at the next update.
  _countdown.Reset();
  UpdateTimer();
  const bool isRead = _message->Status == InboxMessage::StatusFlag::Read;
  _openedIcon->object().setActive(isRead);
  _unopenedIcon->object().setActive(!isRead);
}

// Shows only the first reward, with a mark if there are others.
void MessagePreviewWidget::ShowReward() {
  // Clearing comes before the early return, so that an entry reused for a message without a
  // waiting reward keeps nothing of the last one.
  _rewardCollectionWidget->ClearRewards();
  const std::optional<MessageReward>& reward = _message->GetReward();
  const bool isWaiting = reward && !reward->IsClaimed() && !reward->data.empty();
  _rewardCollectionWidget->object().setActive(isWaiting);
  if (!isWaiting) return;
  // With three rewards the first is shown with the mark, with one there is no mark. The check
  // above guarantees that front() has an element.
  _rewardCollectionWidget->FillRewards({reward->data.front()},
                                       {.ShowThereAreMoreRewards = reward->data.size() > 1});
}

void MessagePreviewWidget::onUpdate() { UpdateTimer(); }

void MessagePreviewWidget::UpdateTimer() {
  // onUpdate() can run before the first UpdateMessage(), when neither message nor services are
  // set.
  if (!_message || !_message->HasExpirationTime()) return;
  const Aldoran::Vantor::Time::VantorTime& time = *_services.vantorTime;
  _countdown.Update(_message->GetSecondsUntilVisibilityExpiration(time),
                    VantorTimeExtensions::NowInSeconds(time), *_expiryText, *_services.localizationProvider);
}

void MessagePreviewWidget::HandleTooltipToggled(const ItemAmountWidget& cell, bool isActive) {
  ViewUtils::ShowBasicTooltip(cell, isActive, *_services.tooltipController);
}

void MessagePreviewWidget::SetNotifier(bool shouldBeOn) { _notifier->setActive(shouldBeOn); }
void MessagePreviewWidget::ShowSelectedFeedback() { PreviewButton->ShowState(1); }
void MessagePreviewWidget::HideSelectedFeedback() { PreviewButton->ShowState(0); }

// Undoes the tooltip subscription, so Initialize() is needed again before reuse. The message is
// kept, and GetMessage() still returns it.
void MessagePreviewWidget::Teardown() {
  _rewardCollectionWidget->OnTooltipToggled.remove(this);
  _rewardCollectionWidget->ClearRewards();
}

}  // namespace Tessarin
