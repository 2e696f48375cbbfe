#pragma once
#include "GameData/Achievements.h"
#include "backend/game/Player.h"

namespace backend::game {

// An action of a player that achievements, daily objectives, offers and events can count or react to:
//
//   trigger              parameters                                  amount
//   missionFinished      missionId, missionType, missionState        1       ("Successful", "Failed", "Abandoned")
//   enemyDefeated        missionId, characterId, characterType       1
//   companionSummoned    missionId, characterId                      summons
//   bossDamage           missionId, loopCount, characterType         damage  (by a "Hero" or a "Companion")
//   bossLoopCompleted    missionId, loopCount, missionState          seconds left
//   characterUnlocked, characterLevelUp, characterRankUp, equipmentUpgraded
//                        characterId, characterType                  1
//   squadMissionClaimed  squadMissionId                              1
//   offerPurchased       offerId, place ("Shop", "Elsewhere")        quantity
//   dailyObjectiveClaimed  set                                       1
struct Deed {
  Text trigger;
  Map<Text> parameters = noItems;
  std::int32_t amount = 1;
  bool isOnlyForRankings =
      false;  // Counts only for achievements that give points of a ranking, and nothing else.

  // A filter matches when it names this trigger and all its parameters fit.
  bool passesAny(const List<Filter>& filters) const;
  // The rule "==" is true when a parameter has its value; "and" and "or" combine other rules.
  bool fires(const EventTriggers& triggers) const;
};

void report(Player& player, const Deed& deed);

}  // namespace backend::game
