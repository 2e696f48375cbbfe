/*
 * Matches a player's deeds against the filters and trigger rules of the content, and passes them
 * on. report is the entry: it offers a deed to achievements first, then to daily objectives,
 * offers and events. Those subjects can call back into passesAny or fires to learn whether the
 * deed concerns them.
 */
#include "backend/game/Deed.h"

#include "Data/Missions/BossFightPoints.h"
#include "backend/game/Achievements.h"
#include "backend/game/DailyObjectives.h"
#include "backend/game/Events.h"
#include "backend/game/Store.h"

namespace backend::game {

// Compares the value with those of all parameters, whatever their keys. An empty "and" is true, so
// a rule without conditions fires on its trigger alone; an unknown operator is false.
static bool holds(const RulesLogic& rule, const Deed& deed) {
  const auto holdsToo = [&](const RulesLogic& inner) { return holds(inner, deed); };
  if (rule.operator_ == "and") return std::ranges::all_of(rule.rules, holdsToo);
  if (rule.operator_ == "or") return std::ranges::any_of(rule.rules, holdsToo);
  return rule.operator_ == "==" &&
         std::ranges::any_of(deed.parameters, [&](const auto& entry) { return entry.value == rule.value; });
}

// A parameter that the filter wants but the deed lacks makes that filter fail.
bool Deed::passesAny(const List<Filter>& filters) const {
  return std::ranges::any_of(filters, [&](const Filter& filter) {
    return filter.trigger == trigger && std::ranges::all_of(filter.filterParameters, [&](const auto& wanted) {
             const Text* value = parameters.find(wanted.key);
             return value && AreConditionsMet(filter, wanted.key, *value);
           });
  });
}

bool Deed::fires(const EventTriggers& triggers) const {
  return triggers.enabled && std::ranges::any_of(triggers.rules, [&](const RuleInfo& info) {
           return info.eventType == trigger && holds({.operator_ = "and", .rules = info.rule.and_}, *this);
         });
}

void report(Player& player, const Deed& deed) {
  if (deed.amount <= 0) return;
  countForAchievements(player, deed);
  if (deed.isOnlyForRankings) return;
  countForDailyObjectives(player, deed);
  triggerOffers(player, deed);
  triggerEvents(player, deed);
}

}  // namespace backend::game
