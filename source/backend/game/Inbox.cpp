/*
 * Answers the client's requests about messages, deletes expired ones and puts new letters into the
 * inbox. A message is stored under the text of its time of receipt, which together with the
 * recipient is its whole identity, so send must never use a time twice and every lookup rebuilds
 * the key from it. Claiming first marks the rewards as claimed and then gives them to the player.
 */
#include "backend/game/Inbox.h"

#include "Data/Requests/Inbox.h"
#include "Utilities/Constants/Time.h"
#include "backend/game/Game.h"
#include "backend/game/Rewards.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Unicode.h"

namespace backend::game {
namespace {

// Null also for a message that names another recipient, even if the player has one with the same
// time.
InboxMessageData* findMessage(Player& player, const MessageOriginIdentifier& which) {
  return which.recipientId == player.userId() ? player.record.messages.find(std::to_string(which.received))
                                              : nullptr;
}

InboxMessageData& messageOf(Player& player, const MessageOriginIdentifier& which) {
  InboxMessageData* message = findMessage(player, which);
  return message ? *message : throw Refusal::ofUnknown("there is no such message");
}

bool hasRewardsWaiting(const InboxMessageData& message) {
  return message.message.claimable && !message.message.claimable->IsClaimed();
}

// The message must have rewards waiting, as claimable is read without a check. The maximum marks
// the message as read but keeps a flag that ranks higher.
List<Reward> takeRewards(InboxMessageData& message) {
  message.message.claimable->state = "claimed";
  message.flag = std::max(message.flag, InboxMessageData::StatusFlag::Read);
  return message.message.claimable->data;
}

// Each message is marked before the next is looked at, so one that is listed twice is refused the
// second time.
void claimMessages(const ClaimMessagesRewardsRequest& asked, Player& player) {
  for (const MessageOriginIdentifier& which : asked.body.messages) {
    InboxMessageData& message = messageOf(player, which);
    if (!hasRewardsWaiting(message))
      throw Refusal::ofRule("nothingToClaim", "the message has no rewards waiting");
    give(player, takeRewards(message));
  }
}

// Gives the collected rewards after the loop, when the messages are no longer being iterated.
void claimAllMessages(const ClaimAllMessagesRewardsRequest&, Player& player) {
  List<Reward> rewards;
  for (auto& [key, message] : player.record.messages)
    if (hasRewardsWaiting(message)) append(rewards, takeRewards(message));
  give(player, rewards);
}

// A message that has expired meanwhile counts as deleted. Rewards in a deleted message are lost: the client
// has asked the player about that.
void deleteMessages(const DeleteMessagesRequest& asked, Player& player) {
  for (const MessageOriginIdentifier& which : asked.body.messages)
    if (findMessage(player, which)) player.record.messages.erase(std::to_string(which.received));
}

void flagMessages(const UpdateMessageFlagsRequest& asked, Player& player) {
  // The enumerators are capitalised, so "read" and "READ" both become "Read".
  const auto flag = reflect::valueOf<InboxMessageData::StatusFlag>(capitalized(lowerCase(asked.body.flag)));
  if (!flag) throw Refusal::ofInput("there is no such flag");
  for (const MessageOriginIdentifier& which : asked.body.messages) messageOf(player, which).flag = *flag;
}

void listMessages(const GetAllMessagesRequest& asked, Player& player) {
  const auto isNewer = [&](const auto& entry) {
    // Strictly newer: a message with exactly the client's timestamp doesn't count.
    return entry.value.received > asked.body.messageFilterTimestamp;
  };
  if (std::ranges::any_of(player.record.messages, isNewer)) player.repeat(Subject::Messages);
}

}  // namespace

void answerInbox(Game& game) {
  game.answer(listMessages);
  game.answer(claimMessages);
  game.answer(claimAllMessages);
  game.answer(deleteMessages);
  game.answer(flagMessages);
}

void updateInbox(Player& player) {
  // A message without an expiry stays, and one that expires this very second stays until the next.
  eraseIf(player.record.messages,
          [&](auto& message) { return message.expireAt && *message.expireAt < player.now(); });
}

void send(Player& player, Letter letter) {
  constexpr std::int64_t month = std::int64_t{30} * Constants::Time::kSecondsInDay;
  // The time is also the key, so it must grow with each message. If now is 1000 and the last
  // message has 1000, this one gets 1001, and another in the same second 1002.
  const std::int64_t received = player.record.lastMessage =
      std::max(player.now(), player.record.lastMessage + 1);
  letter.presentation.isDeleteable = true;
  if (letter.presentation.messagePreview.empty()) letter.presentation.messagePreview = nullptr;
  InboxMessageData& message = player.record.messages[std::to_string(received)];
  message = {.received = received,
             .message = {letter.title, letter.body},
             .expireAt = player.now() + (letter.secondsUntilExpiry > 0 ? letter.secondsUntilExpiry : month),
             .origin = "system",
             .recipientId = player.userId(),
             .gameSpecificData = std::move(letter.presentation)};
  // Without rewards claimable stays absent, which hasRewardsWaiting takes as nothing to claim.
  if (!letter.rewards.empty())
    message.message.claimable = MessageReward{"rewards", std::move(letter.rewards)};
}

}  // namespace backend::game
