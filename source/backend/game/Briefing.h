#pragma once
#include <set>

#include "backend/game/PlayerRecord.h"

namespace backend::game {

// The kinds of data that a client can request as a whole.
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

// Remembers which data a player's client has received, so that an answer contains exactly what has changed
// since. The game's rules only change the record; they don't have to list their changes or count versions.
class Briefing {
 public:
  // Data that an answer includes even if it has not changed.
  struct Repeat {
    bool everything = false;
    std::set<Subject> subjects;
  };

  // Fills the answer's updated and deleted data, and raises the version of each part of the state that has
  // changed.
  void tell(PlayerRecord& record, const Repeat& repeat, TessarinRequestResponse& answer);

  // Whether a value that is sent outside the game's usual answer has changed. It then counts as received.
  bool isNews(Subject subject, const Json& value, const Repeat& repeat);

 private:
  Map<Map<Text>> told_;  // JSON texts, by table and key.
};

}  // namespace backend::game
