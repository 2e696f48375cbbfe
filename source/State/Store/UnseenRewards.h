#pragma once
#include "GameData/Rewards.h"

namespace Tessarin {

struct SessionServices;

// What the player owns already but has not seen, because the game ended too early. The device keeps it until the next
// launch shows it on the map.
namespace UnseenRewards {

enum class Origin {
  Crates,   // He hasn't opened them yet, or not to the end.
  Victory,  // Of a mission whose results he hasn't seen.
};

void Add(Origin origin, const List<Reward>& rewards);
void Forget(Origin origin);  // Call it when the player has seen them.

// Lists them, with the contents of crates. Returns false when there are none.
bool TryShow(const SessionServices& services);

}  // namespace UnseenRewards
}  // namespace Tessarin
