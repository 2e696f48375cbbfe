#pragma once
#include "Data/Models/SplinteredStates.h"
#include "GameData/FactionTag.h"

namespace DataModels {
struct GameContent;
}

namespace Tessarin {

// The player's state as the game's rules see it. On the client this is the UserDataController. The local
// backend implements it for its accounts, so that both sides decide with the same code. The rules have no
// state of their own, and may run on any thread that owns the player.
//
// References and pointers that are returned are valid until the player's data changes.
class IPlayerState {
 public:
  virtual ~IPlayerState() = default;

  virtual const PlayerServerData& GetProfile() const = 0;
  virtual const Map<CharacterSplinteredState>& GetOwnedCharacters() const = 0;  // By their definition's id.

  // Returns the history of the present period (see MissionHistoryUtils), or null when the mission wasn't
  // played in it.
  virtual const MissionHistory* GetMissionHistory(std::string_view missionId) const = 0;
  virtual bool IsDifficultyCompleted(std::string_view difficultyId) const = 0;

  virtual bool IsSubscribed(std::string_view subscriptionId) const = 0;

  // Whether the wallet has this currency at all.
  virtual bool HasCurrency(std::string_view currencyId) const = 0;
  // Returns the balance that the backend has confirmed, or nullopt until it has sent one.
  virtual std::optional<std::int32_t> GetSynchedBalance(std::string_view currencyId) const = 0;

  // The result of FindFactionBonus(), which the client caches.
  virtual std::optional<BonusDamageRatioAgainstFaction> TryGetCharacterFactionBonus(
      const Character& character, const GameContent& gameContent) const;
};

// Returns the faction against which a character's shared effects increase its damage, whether or not they are
// unlocked. Throws FormatError when the value of that effect is no number.
std::optional<BonusDamageRatioAgainstFaction> FindFactionBonus(const Character& character,
                                                               const GameContent& gameContent);

}  // namespace Tessarin
