/*
 * Shows the player's messages as a scrolling list beside the selected letter with its pictures,
 * rewards and button. UpdateMessages is the centre: it filters the messages, finds the selection
 * again, refreshes the rows and redraws the letter, both after opening and on each change of the
 * data. Claims, deletions and links leave as events for the owner, while the view itself sets the
 * Read and Archived statuses. _selectedIndex refers to the current _messages and is -1 when
 * nothing is selected, so the two must change together. Listening starts before the opening
 * animation ends, and the list is filled afterwards.
 */
#include "View/Inbox/InboxView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/MessageDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/InformationPopupTemplate.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/Rewards/DoobersView.h"
#include "View/Rewards/RewardCollectionWidget.h"
#include "View/Widgets/ButtonWithStates.h"
#include "View/Widgets/ShowOrHide.h"
#include "View/Widgets/Tooltips/ViewUtils.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::InboxView, Tessarin::TessarinView, Tessarin::InboxViewFields>;

namespace Tessarin {

using StatusFlag = InboxMessage::StatusFlag;

// ---- Opening and closing

void InboxView::SetWwwSpritesController(std::shared_ptr<WwwSpritesController> wwwSpritesController) {
  _wwwSpritesController = std::move(wwwSpritesController);
}

void InboxView::PrepareOpening(const Args& args) {
  TessarinView::PrepareOpening(args);
  _doobersView = args.Read<Parameters>().DoobersView;
  // Show dereferences the slot's picture, so both slots are bound before any message can be set
  // up.
  _header.Image = _headerImage;
  _footer.Image = _footerImage;
}

void InboxView::OnStartOpening() {
  TessarinView::OnStartOpening();
  _internalInteractionButton->Setup(GetLocalizationProvider(), 0);
  _externalInteractionButton->Setup(GetLocalizationProvider(), 0);
  _rewardCollectionWidget->Initialize(GetLocalizationProvider(), GetSessionSpritesContainer(),
                                      &GetUserDataController()->GetWallet(), GetRewardController());
  // New messages may come before it is open.
  _referenceTime = VantorTimeExtensions::NowInSeconds(*GetVantorTime());
  // From here on an update can run UpdateMessages, which needs the reference time and the widgets
  // prepared above.
  Subscribe();
}

void InboxView::OnEndOpening() {
  TessarinView::OnEndOpening();
  // Each opening starts at the top: -1 gives no selected message, and UpdateMessages then raises
  // the index to 0.
  _selectedIndex = -1;
  _poolingScrollHandler->EmptyScroll();
  _poolingScrollHandler->FillScroll(0);
  InitializeData();
}

void InboxView::OnStartClosing() {
  TessarinView::OnStartClosing();
  if (_doobersView) _doobersView->KillDoobers();
  _poolingScrollHandler->EmptyScroll();
  for (MessageImage* image : {&_header, &_footer}) {
    // Stopped before the picture is cleared, so that a late download can't put it back.
    image->Load.Stop();
    if (image->Image) image->Show(nullptr);
  }
}

void InboxView::Subscribe() {
  Listen(_backButton->onClicked, &InboxView::RequestBack);
  Listen(_deleteButton->onClicked, &InboxView::HandleDeleteClicked);
  Listen(_deleteAllButton->onClicked, [this] { OnDeleteRequested(_deleteAllPopupData); });
  Listen(_claimAllButton->onClicked, [this] { OnAllMessagesClaimed(); });
  Listen(_internalInteractionButton->GetStateButton()->onClicked, &InboxView::HandleInteractButtonSelected);
  Listen(_externalInteractionButton->GetStateButton()->onClicked, &InboxView::HandleGoToSelected);
  Listen(_poolingScrollHandler->OnShowMessagePreviewWidget, &InboxView::HandleMessagePreviewShown);
  Listen(_poolingScrollHandler->OnHideMessagePreviewWidget,
         [this](MessagePreviewWidget& widget, int) { HandleMessagePreviewHidden(widget); });
  Listen(_rewardCollectionWidget->OnTooltipToggled, &InboxView::HandleTooltipToggled);
  // Each of the three popups needs at least one button, and its first one confirms. What gets
  // deleted is the message selected at the time of that press.
  Listen(_deletePopupData->GetPopupData()->Buttons.front()->OnPressed, &InboxView::DeleteSelectedMessage);
  Listen(_deleteUnclaimedPopupData->GetPopupData()->Buttons.front()->OnPressed,
         &InboxView::DeleteSelectedMessage);
  Listen(_deleteAllPopupData->GetPopupData()->Buttons.front()->OnPressed, &InboxView::DeleteAllMessages);
  Listen(GetUserDataController()->GetMessageDataController().OnDataUpdated, &InboxView::UpdateMessages);
}

// ---- The messages

void InboxView::InitializeData() {
  // Later updates filter by this moment too, not by the current time.
  _referenceTime = VantorTimeExtensions::NowInSeconds(*GetVantorTime());
  UpdateMessages();
}

// Keeps the player's message selected even if its place in the list has changed. If it is gone, the next
// message is selected.
void InboxView::UpdateMessages() {
  // Read before _messages is replaced, since the index belongs to the old list.
  const Message selected = GetSelectedMessage();
  _messages = GetUserDataController()->GetMessageDataController().GetAllMessages();
  std::erase_if(_messages, [this](const Message& each) { return !each->ShouldBeDisplayed(_referenceTime); });
  const auto place = std::ranges::find(_messages, selected);
  const int count = static_cast<int>(_messages.size());
  // If message 2 of five is gone, the index stays 2, where the next one now stands. If it was the
  // last, index 4 becomes 3. An empty list gives min(0, -1), which is -1.
  _selectedIndex = place != _messages.end() ? static_cast<int>(place - _messages.begin())
                                            : std::min(std::max(_selectedIndex, 0), count - 1);

  ToggleMessage(count > 0);
  _noMessagesSection->setActive(count == 0);
  _claimAllButton->object().setActive(std::ranges::any_of(
      _messages, [](const Message& each) { return each->GetReward() && !each->GetReward()->IsClaimed(); }));
  _deleteAllButton->object().setActive(count > 0);

  const Message shown = GetSelectedMessage();
  const bool isNew = shown && shown->Status != StatusFlag::Read;
  // Set before UpdateScroll, so that a row drawn by it gets no notifier for the message that is
  // being opened.
  if (isNew) shown->Status = StatusFlag::Read;
  _poolingScrollHandler->UpdateScroll(count);
  if (shown) SetupMessage(*shown);
  // Comes last because listeners may change the messages and so run this method again; by then the
  // list and the letter are consistent.
  if (isNew) TellThatItWasRead(shown);
}

InboxView::Message InboxView::GetSelectedMessage() const {
  // The cast turns -1 into the largest value, so one comparison rejects both no selection and an
  // index past the end.
  const auto index = static_cast<std::size_t>(_selectedIndex);
  return index < _messages.size() ? _messages[index] : nullptr;
}

void InboxView::TellThatItWasRead(const Message& message) {
  OnMessageRead(Message(message));  // A copy: listeners may change the list.
  GetUserDataController()->GetMessageDataController().UpdateNewMessageCountAndNotification();
}

// ---- The list

MessageServices InboxView::GetWidgetServices() const {
  return {RewardServicesOf(*this), GetVantorTime(), &GetUserDataController()->GetWallet()};
}

void InboxView::HandleMessagePreviewShown(MessagePreviewWidget& widget, int index) {
  // UpdateMessages replaces _messages before it updates the scroll, so the indexes asked for there
  // belong to the new list.
  const Message& message = _messages.at(static_cast<std::size_t>(index));
  widget.Initialize(GetWidgetServices());
  widget.UpdateMessage(message);
  widget.SetNotifier(message->Status == StatusFlag::New);
  // A row can be shown again for another message, and its handler must not be attached twice.
  widget.OnMessageSelected.remove(this);
  widget.OnMessageSelected.add(this, &InboxView::HandleMessagePreviewSelected);
  widget.Index = index;
  if (index == _selectedIndex)
    ShowSelectedFeedback(widget);
  else if (_selectedPreview == &widget)
    _selectedPreview = nullptr;
}

void InboxView::HandleMessagePreviewHidden(MessagePreviewWidget& widget) {
  widget.Teardown();
  widget.OnMessageSelected.remove(this);
  if (_selectedPreview != &widget) return;
  widget.HideSelectedFeedback();
  // Otherwise the next selection would switch off the feedback on a row that may be in use for
  // another message.
  _selectedPreview = nullptr;
}

void InboxView::HandleMessagePreviewSelected(MessagePreviewWidget& widget) {
  const Message message = widget.GetMessage();
  const bool isNew = message->Status != StatusFlag::Read;
  message->Status = StatusFlag::Read;
  // Set before listeners hear of the reading, so that an update they cause keeps this message
  // selected.
  _selectedIndex = widget.Index;
  widget.UpdateMessage(message);
  widget.SetNotifier(false);
  ShowSelectedFeedback(widget);
  SetupMessage(*message);
  if (isNew) TellThatItWasRead(message);
}

void InboxView::ShowSelectedFeedback(MessagePreviewWidget& widget) {
  if (_selectedPreview && _selectedPreview != &widget) _selectedPreview->HideSelectedFeedback();
  _selectedPreview = &widget;
  widget.ShowSelectedFeedback();
}

// ---- The selected message

void InboxView::ToggleMessage(bool isShown) { _message->setActive(isShown); }

void InboxView::SetupMessage(const InboxMessage& message) {
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _titleText->setText(LocalizeMessageText(message.GetTitleLocalizationKey(), message, texts));
  _bodyText->setText(LocalizeMessageText(message.GetBodyLocalizationKey(), message, texts));
  SetupAttachment(message);
  // Refreshed with each letter, because opening a message can make it the first that "delete all"
  // may remove.
  _deleteAllButton->setInteractable(
      std::ranges::any_of(_messages, [](const Message& each) { return IsReadAndDone(*each); }));
  const std::optional<MessageGameSpecificData>& game = message.GetData().gameSpecificData;
  PrepareMessageImage(game ? game->headerImageLink : Text(), _header);
  PrepareMessageImage(game ? game->footerImageLink : Text(), _footer);
}

// The only place that shows or hides it: the letter gives it its room, and takes that back.
void InboxView::ShowAttachmentSection(bool isShown) {
  // Without this check a second call with the same value would resize the letter again.
  if (_attachmentSection->activeSelf() == isShown) return;
  _attachmentSection->setActive(isShown);
  // Showing a section 200 high makes the letter 200 shorter and moves it up by 100, which with a
  // centred pivot leaves its top edge in place. Hiding reverses both.
  const Vec2 gain{0, Rectangle::of(*_attachmentSection).size().y * (isShown ? -1.0f : 1.0f)};
  _letter->setSizeDelta(_letter->sizeDelta() + gain);
  _letter->setAnchoredPosition(_letter->anchoredPosition() - gain / 2);
}

// A message can have a reward and a link out of the game, but only one button: the first click claims the
// reward.
void InboxView::SetupAttachment(const InboxMessage& message) {
  const std::optional<MessageReward>& reward = message.GetReward();
  const std::optional<GoToData>& goTo = message.GetGoToData();
  ShowAttachmentSection(reward || goTo);
  // Comes before the early return, so that a message without an attachment doesn't keep the
  // previous one's rewards.
  _rewardCollectionWidget->ClearRewards();
  if (!reward && !goTo) return;

  // A reward keeps the internal button even when the link is external. Without a reward, goTo has
  // a value here because of the return above.
  const bool isExternal = !reward && goTo->isExternal;
  _internalInteractionButton->object().setActive(!isExternal);
  _externalInteractionButton->object().setActive(isExternal);
  const InteractButtonStates state = GetInteractButtonState(message);
  if (reward) _rewardCollectionWidget->FillRewards(reward->data, {.ShouldAggregateAmounts = true});
  _rewardCollectionWidget->SetRewardsActive(state != InteractButtonStates::AlreadyClaimed);
  const std::optional<MessageGameSpecificData>& game = message.GetData().gameSpecificData;
  (isExternal ? _externalInteractionButton : _internalInteractionButton)
      ->ShowState(static_cast<int>(state), "", "", game ? game->buttonText : Text());
}

InboxView::InteractButtonStates InboxView::GetInteractButtonState(const InboxMessage& message) {
  using enum InteractButtonStates;
  if (message.GetReward()) return message.GetReward()->IsClaimed() ? AlreadyClaimed : Claim;
  // SetupAttachment returns early for a message with neither reward nor link, so it never shows
  // this last Claim.
  return message.GetGoToData() ? GoTo : Claim;
}

void InboxView::PrepareMessageImage(const Text& link, MessageImage& image) {
  // A picture still loading for the previous message must not arrive in this one.
  image.Load.Stop();
  if (!WwwSpritesController::IsStringValidWwwSpriteKey(link)) {
    image.Show(isBlank(link) ? nullptr : GetSessionSpritesContainer()->GetSprite(link));
    return;
  }
  image.Show(nullptr);
  // The callback holds a reference to the slot, so callers must pass a member that outlives the
  // load, not a local variable. Without a controller the slot stays empty.
  if (_wwwSpritesController)
    image.Load.Start(_wwwSpritesController, link,
                     [&image](const Ref<Sprite>& sprite) { image.Show(sprite); });
}

void InboxView::MessageImage::Show(const Ref<Sprite>& sprite) {
  Rectangle& rectangle = Rectangle::of(Image->object());
  // The first call remembers the size from the layout, since the last line of this method
  // overwrites it. Each later call starts again from that size.
  if (!AuthoredSize) AuthoredSize = rectangle.sizeDelta();
  ShowOrHide(*Image, sprite);
  rectangle.setSizeDelta(*AuthoredSize);
  const Ref<Texture> texture = sprite ? sprite->texture() : nullptr;
  // Also prevents a division by zero below.
  if (!texture || texture->width() <= 0) return;
  Layout::rebuild(*Image->object().parent());  // Which gives it its width.
  const Vec2 size = rectangle.size();
  // A texture of 800 by 400 gives 0.5, so a picture laid out 600 wide becomes 300 high.
  const float ratio = static_cast<float>(texture->height()) / static_cast<float>(texture->width());
  rectangle.setSize({size.x, size.x * ratio});
}

void InboxView::CompleteClaimRequest() {
  // Brings back the section that HandleInteractButtonSelected has hidden. The button follows the
  // reward's state, so an unclaimed reward can be claimed again.
  if (const Message selected = GetSelectedMessage()) SetupMessage(*selected);
}

void InboxView::HandleInteractButtonSelected() {
  const Message selected = GetSelectedMessage();
  if (!selected) return;
  if (!selected->GetReward()) return HandleGoToSelected();
  // Hidden first, which prevents a second click during the claim. If a listener completes the
  // claim at once, hiding it afterwards would undo CompleteClaimRequest.
  ShowAttachmentSection(false);
  OnMessageClaimed(selected);
}

void InboxView::HandleGoToSelected() {
  const Message selected = GetSelectedMessage();
  if (selected && selected->GetGoToData()) OnGoToRequested(selected);
}

// ---- Deleting

bool InboxView::CanDeleteMessage(const InboxMessage& message) {
  if (message.GetReward() && !message.GetReward()->IsClaimed()) return false;
  return message.IsDeleteable() || message.Status == StatusFlag::Read;
}

// Returns whether "delete all" deletes the message. Messages that the player has not opened are kept.
bool InboxView::IsReadAndDone(const InboxMessage& message) {
  return message.Status == StatusFlag::Read && CanDeleteMessage(message);
}

void InboxView::HandleDeleteClicked() {
  // Both popups lead to DeleteSelectedMessage, so the choice affects what the player is told and
  // not what is deleted.
  if (const Message selected = GetSelectedMessage())
    OnDeleteRequested(CanDeleteMessage(*selected) ? _deletePopupData : _deleteUnclaimedPopupData);
}

void InboxView::DeleteSelectedMessage() {
  const Message selected = GetSelectedMessage();
  if (!selected) return;
  OnMessageDeleted(selected);
  // Listeners of the deletion still see the old status; the new one has to be set before
  // UpdateMessages filters the list.
  selected->Status = StatusFlag::Archived;
  UpdateMessages();
}

void InboxView::DeleteAllMessages() {
  // A copy, because _messages has to match _selectedIndex until UpdateMessages has read the
  // selection.
  Messages deletable = _messages;
  std::erase_if(deletable, [](const Message& each) { return !IsReadAndDone(*each); });
  OnReadMessagesDeleted(deletable);
  for (const Message& each : deletable) each->Status = StatusFlag::Archived;
  UpdateMessages();
}

void InboxView::SetNextMessageIndex(int index) { _selectedIndex = GetNextMessageIndex(index); }

// Returns the index of the following message, which moves up into the deleted one's place.
int InboxView::GetNextMessageIndex(int index) const {
  // Expects the deleted message to be still in the list. Of five messages, index 2 stays 2 and
  // index 4 becomes 3; a single message gives -1.
  return index + 1 < std::ssize(_messages) ? index : std::max(index - 1, -1);
}

void InboxView::HandleTooltipToggled(const ItemAmountWidget& cell, bool isActive) {
  ViewUtils::ShowBasicTooltip(cell, isActive, *GetTooltipController());
}

bool InboxView::BackRequested(bool isFTUECurrentlyPlaying) {
  // An open tooltip takes the back press, and the inbox stays open.
  return GetTooltipController()->TryHideTooltip() || TessarinView::BackRequested(isFTUECurrentlyPlaying);
}

}  // namespace Tessarin
