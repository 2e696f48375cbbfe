#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/FactionTag.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

// What the rules of the game ask about a player. In the client it is the UserDataController; the local backend
// answers for its accounts, so that both sides decide with the same code. The rules keep no state and may run on
// any thread that owns the player.
//
// What is answered by reference or pointer is valid until the player's data changes.
class IPlayerState {
 public:
  virtual ~IPlayerState() = default;

  virtual const PlayerServerData& GetProfile() const = 0;
  virtual const Map<CharacterSplinteredState>& GetOwnedCharacters() const = 0;  // By their definition's id.

  // The history of the present period (see MissionHistoryUtils); null when the mission wasn't played in it.
  virtual const MissionHistory* GetMissionHistory(std::string_view missionId) const = 0;
  virtual bool IsDifficultyCompleted(std::string_view difficultyId) const = 0;

  virtual bool IsSubscribed(std::string_view subscriptionId) const = 0;

  virtual bool HasCurrency(std::string_view currencyId) const = 0;  // Whether the wallet knows it at all.
  // The balance that the backend has confirmed; none before it has told one.
  virtual std::optional<std::int32_t> GetSynchedBalance(std::string_view currencyId) const = 0;

  // FindFactionBonus(), which the client caches.
  virtual std::optional<BonusDamageRatioAgainstFaction> TryGetCharacterFactionBonus(
      const Character& character, const GameContent& gameContent) const;
};

// The faction against which a character's shared effects give it more damage, whether or not they are unlocked.
// Throws FormatError when that effect's value is no number.
std::optional<BonusDamageRatioAgainstFaction> FindFactionBonus(const Character& character,
                                                               const GameContent& gameContent);

}  // namespace Tessarin
