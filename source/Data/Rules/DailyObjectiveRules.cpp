/*
 * Finds which held daily objectives a refresh can exchange and what can replace them. Both
 * searches go through the definitions, so the results come in that order and not in the order of
 * the held ones.
 */
#include "Data/Rules/DailyObjectiveRules.h"

#include "Data/Rules/RequirementsUtils.h"
#include "GameData/DailyObjectives.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"

namespace Tessarin::DailyObjectiveRules {

List<Text> FindOthers(const GameDefinitions& definitions, const Text& set,
                      const List<DailyObjectiveData>& held, const IPlayerState& player) {
  List<Text> others;
  for (const auto& [id, definition] : definitions.GetDailyObjectives())
    if (definition.set == set && std::ranges::count(held, id, &DailyObjectiveData::id) == 0 &&
        RequirementsUtils::Evaluate(definition.gameSpecificData.requirements, player,
                                    definitions.GetGameContent()))
      others.push_back(id);
  return others;
}

List<Text> FindExchangeable(const GameDefinitions& definitions, const List<DailyObjectiveData>& held,
                            const IPlayerState& player) {
  List<Text> exchangeable;
  Map<std::size_t> left;  // By set: the others that are not taken yet.
  for (const auto& [id, definition] : definitions.GetDailyObjectives()) {
    const auto objective = std::ranges::find(held, id, &DailyObjectiveData::id);
    if (objective == held.end() || objective->status != "pending" || objective->completion.goal > 0) continue;
    // The number is worked out once per set, when its first candidate turns up, and is then
    // counted down.
    if (!left.contains(definition.set))
      left[definition.set] = FindOthers(definitions, definition.set, held, player).size();
    if (left[definition.set] == 0) continue;
    // Each exchange uses up one replacement. With three objectives of a set to exchange and two
    // others, the first two are listed and the third stays.
    --left[definition.set];
    exchangeable.push_back(id);
  }
  return exchangeable;
}

}  // namespace Tessarin::DailyObjectiveRules
