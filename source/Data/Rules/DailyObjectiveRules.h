#pragma once
#include "Data/Models/Challenges.h"

namespace Tessarin {
class GameDefinitions;
class IPlayerState;
}  // namespace Tessarin

namespace Tessarin::DailyObjectiveRules {

// The ids of those that a refresh exchanges: those that the player hasn't begun, as far as their sets have others that he
// can do.
List<Text> FindExchangeable(const GameDefinitions& definitions, const List<DailyObjectiveData>& held,
                            const IPlayerState& player);

// The ids of those that may take their place.
List<Text> FindOthers(const GameDefinitions& definitions, const Text& set,
                      const List<DailyObjectiveData>& held, const IPlayerState& player);

}  // namespace Tessarin::DailyObjectiveRules
