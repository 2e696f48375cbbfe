#pragma once
#include <set>

#include "backend/game/PlayerRecord.h"

namespace backend::game {

// The kinds of data that a client can ask for as a whole.
enum class Subject {
  Progress,
  Characters,
  Histories,
  GeneratedMissions,
  Squads,
  Offers,
  Adverts,
  Subscriptions,
  Achievements,
  DailyObjectives,
  Calendars,
  Events,
  Messages
};

// Remembers what a player's client was told, so that an answer carries exactly what has changed since. The rules
// only change the record; none of them has to list its changes or to count versions.
class Briefing {
 public:
  // What an answer repeats although it has not changed.
  struct Repeat {
    bool everything = false;
    std::set<Subject> subjects;
  };

  // Fills the answer's updated and deleted data, and raises the version of each state part that has changed.
  void tell(PlayerRecord& record, const Repeat& repeat, TessarinRequestResponse& answer);

  // Whether a value that travels outside the game's answer has to be sent. It counts as told from then on.
  bool isNews(Subject subject, const Json& value, const Repeat& repeat);

 private:
  Map<Map<Text>> told_;  // JSON texts, by table and key
};

}  // namespace backend::game
