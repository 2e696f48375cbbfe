/*
 * Compares two views of one player by turning each into a map from a subject, such as an id, to a
 * text. What both sides offer through IPlayerState is described by shared code, and the two
 * describe() overloads add the rest from their own sources. A subject must get the same key and
 * the same form of text in both, or equal data would be reported as different. Currencies that
 * refill are left out of the maps and compared with a tolerance at the end.
 */
#include "support/SameAccount.h"

#include <gtest/gtest.h>

#include "Data/Player/AchievementDataController.h"
#include "Data/Player/DailyObjectiveDataController.h"
#include "Data/Player/MessageDataController.h"
#include "Data/Player/PlayerDataController.h"
#include "Data/Player/SquadMissionsDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Player/WelcomeBackController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Store/StoreOfferDataController.h"
#include "backend/game/Player.h"
#include "engine/reflection/Records.h"

namespace Tessarin {
namespace {

// Texts that can be compared, by their subjects.
using Facts = std::map<std::string, std::string>;

// Returns everything that the rules can ask about a player.
Facts describeForRules(const IPlayerState& player, const GameDefinitions& definitions) {
  Facts facts{{"profile", reflect::toJson(player.GetProfile())}};
  for (const auto& [id, character] : player.GetOwnedCharacters()) facts[id] = reflect::toJson(character);
  // An unknown balance becomes "-1", which keeps it distinct from a balance of 0. Currencies with
  // a refill period are skipped, because their amount changes with the time and an exact
  // comparison could fail.
  for (const Currency& currency : definitions.GetCurrencies())
    if (currency.refill.periodInSec == 0)
      facts[currency.id] = std::to_string(player.GetSynchedBalance(currency.id).value_or(-1));
  // Only missions with a history get an entry, so one that is known to a single side shows up as a
  // missing subject.
  for (const auto& [id, group] : definitions.GetGameContent().ChapterGroups)
    for (const Chapter& chapter : group.chapters)
      for (const Mission& mission : chapter.missions)
        if (const MissionHistory* history = player.GetMissionHistory(mission.identifier))
          facts[mission.identifier] = reflect::toJson(*history);
  return facts;
}

// A message without a gift and one with an unclaimed gift give the same text; only a claimed gift
// adds to it.
std::string describeMessage(const InboxMessageData& message) {
  const auto& gift = message.message.claimable;
  return reflect::toJson(message.flag) + (gift && gift->IsClaimed() ? " claimed" : "");
}

Facts describe(const UserDataController& mirror, const GameDefinitions& definitions) {
  Facts facts = describeForRules(mirror, definitions);
  facts["name"] = mirror.GetPlayerDataController().GetPlayerFullName();
  for (const auto& [id, achievement] : mirror.GetAchievementDataController().GetAchievementsProgresses())
    facts[id] = reflect::toJson(achievement->GetAchievementState());
  // The prefix keeps a daily objective apart from an achievement with the same id, as all subjects
  // share one map.
  for (const auto& [id, objective] : mirror.GetDailyObjectiveDataController().GetDailyObjectivesProgresses())
    facts["today: " + id] = reflect::toJson(objective->GetUserObjective());
  // The time of receipt serves as the key. It is a number here and a text in the backend's record,
  // so both must have the same digits.
  for (const auto& message : mirror.GetMessageDataController().GetAllMessages())
    facts["message " + std::to_string(message->GetData().received)] = describeMessage(message->GetData());
  for (const auto& [id, offer] : mirror.GetStoreOfferDataController().GetStoreOffers())
    facts[id] = reflect::toJson(*offer);
  // Only the presence of the id matters, so the text is a constant that the other overload has to
  // repeat exactly.
  for (const Text& id : mirror.GetSquadMissionsDataController().GetActiveSquadMissionIds())
    facts[id] = "on offer";
  // The controller answers only for a given id, so the ids come from the content. A calendar that
  // the backend has recorded but the content lacks is therefore reported as a difference.
  for (const auto& [id, calendar] : definitions.GetGameContent().WelcomeBackCalendars)
    if (const auto* days = mirror.GetWelcomeBackController().TryGetClaimedDays(id))
      facts[id] = reflect::toJson(*days);
  return facts;
}

// Reads the backend's record directly. A kind of data added here needs its counterpart in the
// overload above, and the other way round.
Facts describe(const backend::game::Player& account) {
  const backend::game::PlayerRecord& record = account.record;
  Facts facts = describeForRules(account, account.definitions);
  facts["name"] = record.name;
  for (const auto& [id, achievement] : record.achievements) facts[id] = reflect::toJson(achievement);
  for (const DailyObjectiveData& objective : record.dailyObjectives.objectives)
    facts["today: " + objective.id] = reflect::toJson(objective);
  for (const auto& [received, message] : record.messages)
    facts["message " + received] = describeMessage(message);
  for (const auto& [id, offer] : record.offers) facts[id] = reflect::toJson(offer);
  for (const Text& id : record.squadMissions.data.activeSquadMissionIds) facts[id] = "on offer";
  for (const auto& [id, calendar] : record.calendars) facts[id] = reflect::toJson(calendar.data.claimedDays);
  return facts;
}

}  // namespace

// Looking up a subject that the device lacks inserts an empty text, which then differs from the
// backend's fact. The second loop finds only what the device has in addition: a subject inserted
// by the first loop is known to the backend, so it isn't reported twice.
void expectSameAccount(const UserDataController& mirror, const backend::game::Player& account) {
  Facts onDevice = describe(mirror, account.definitions), atBackend = describe(account);
  for (const auto& [subject, fact] : atBackend) EXPECT_EQ(onDevice[subject], fact) << subject;
  for (const auto& [subject, fact] : onDevice)
    if (!atBackend.contains(subject)) ADD_FAILURE() << "the backend knows no " << subject << ": " << fact;

  // These refill on both sides, and the two clocks may differ by a moment.
  for (const Currency& currency : account.definitions.GetCurrencies())
    if (currency.refill.periodInSec > 0) {
      // Balances of 9 and 10 pass, 8 and 10 don't. A balance that the backend doesn't know counts
      // as 0 here.
      EXPECT_NEAR(UserDataUtils::GetForeseenBalance(mirror.GetWallet(), currency.id),
                  account.GetSynchedBalance(currency.id).value_or(0), 1)
          << currency.id.view();
    }
}

}  // namespace Tessarin
