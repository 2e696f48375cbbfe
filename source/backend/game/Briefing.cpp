/*
 * Finds out what an answer must contain by comparing the JSON text of each part of the record with
 * the text that was last told. Briefing keeps these texts by table, and a short-lived ToldTable
 * works on one of them, copying news into the answer and listing what has vanished as deleted.
 * Comparing already counts as telling, so whatever is reported as news has to reach the client.
 */
#include "backend/game/Briefing.h"

#include "engine/reflection/Enumeration.h"
#include "engine/reflection/Records.h"

namespace backend::game {
namespace {

// The data of one table of the record that the client has received.
struct ToldTable {
  // Refers to the table inside Briefing, so that the texts outlast this object.
  Map<Text>& texts;
  bool isRepeated;

  template <class T>
  bool isNews(std::string_view key, T& value) {
    // An unknown key gets an empty text here, which differs from the value's JSON, so a new value
    // is news.
    Text& told = texts[key];
    if (told == reflect::toJson(value)) return isRepeated;
    // Raised before the text is stored. Otherwise the stored text would have the old version, and
    // the next comparison would find a change again. Unchanged data that is repeated keeps its
    // version.
    if constexpr (requires { value.version; }) ++value.version;
    told = reflect::toJson(value);
    return true;
  }

  template <class T>
  void update(T& value, std::optional<T>& updated) {
    if (isNews("", value)) updated = value;
  }

  template <class T>
  void update(Map<T>& table, List<T>& updated) {
    if (isRepeated) updated = noItems;
    for (auto& [key, value] : table)
      if (isNews(key, value)) updated.push_back(value);
  }

  template <class T>
  void update(Map<T>& table, List<T>& updated, List<T>& deleted) {
    update(table, updated);
    // The keys are collected first, because erasing changes the map that the loop reads.
    List<Text> gone;
    for (const auto& [key, text] : texts)
      if (!table.contains(key)) gone.push_back(key);
    for (const Text& key : gone) {
      // The record no longer has the value, so it is rebuilt from the last text that was told.
      deleted.push_back(reflect::fromJson<T>(texts.at(key).view()));
      texts.erase(key);
    }
  }
};

bool isRepeated(Subject subject, const Briefing::Repeat& repeat) {
  return repeat.everything || repeat.subjects.contains(subject);
}

}  // namespace

void Briefing::tell(PlayerRecord& record, const Repeat& repeat, TessarinRequestResponse& answer) {
  const auto told = [&](const char* table, Subject subject) {
    return ToldTable{told_[table], isRepeated(subject, repeat)};
  };
  auto& updated = answer.updatedData;
  auto& deleted = answer.deletedData;
  using enum Subject;
  told("progress", Progress).update(record.progress, updated.player);
  told("characters", Characters).update(record.characters, updated.characters);
  told("histories", Histories).update(record.histories, updated.missionHistories);
  told("generated", GeneratedMissions)
      .update(record.generatedMissions, updated.generatedMissions, deleted.generatedMissions);
  // Three tables share this subject, so a request for squads repeats all of them.
  told("queues", Squads).update(record.queues, updated.actionQueues);
  told("squads", Squads).update(record.squadMissions, updated.squadMissions);
  told("assignments", Squads).update(record.assignments, updated.assignments, deleted.assignments);
  told("adverts", Adverts).update(record.adverts, updated.ad);
  told("subscriptions", Subscriptions).update(record.subscriptions, updated.subscriptions);
  told("daily", DailyObjectives).update(record.dailyObjectives, updated.dailyObjectives);
  told("calendars", Calendars).update(record.calendars, updated.welcomeBacks, deleted.welcomeBacks);
  told("messages", Messages).update(record.messages, updated.messages, deleted.messages);

  for (auto& [id, state] : record.achievements)
    if (told("achievements", Achievements).isNews(id, state))
      updated.achievementProgress.push_back({id, state});
  // An offer that was bought is in the answer already, with its rewards.
  for (auto& [id, state] : record.offers) {
    const auto listed = std::ranges::find(updated.storeOffers, id, &StoreOfferData::id);
    // Called for listed offers too, so that their version is raised and their text remembered.
    // Otherwise the next answer would report them again.
    const bool hasNews = told("offers", Offers).isNews(id, state);
    if (listed != updated.storeOffers.end())
      listed->offer = state;
    else if (hasNews)
      updated.storeOffers.push_back({id, state, noItems});
  }
}

bool Briefing::isNews(Subject subject, const Json& value, const Repeat& repeat) {
  // There is one text for each subject, so two different values under the same subject would
  // replace each other.
  return ToldTable{told_["others"], isRepeated(subject, repeat)}.isNews(reflect::nameOf(subject), value);
}

}  // namespace backend::game
