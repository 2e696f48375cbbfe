#pragma once
#include "Data/Rules/EventDates.h"
#include "Data/Rules/IPlayerState.h"
#include "Data/Rules/ProgressiveValues.h"
#include "Data/Rules/UnlockConditions.h"

namespace Aldoran::Vantor::Inventory {
class InventoryItem;
class VantorInventory;
}  // namespace Aldoran::Vantor::Inventory
namespace Aldoran::Vantor::Time {
class VantorTime;
}
namespace Aldoran::Vantor::Wallet {
class Currency;
class VantorWallet;
}  // namespace Aldoran::Vantor::Wallet
namespace DataModels {
struct CatalogMetaData;
struct Equipment;
struct XpProgression;
}  // namespace DataModels

namespace Tessarin {

class EventDataController;
class UserDataController;

// How much a scaling value is increased, to get the values of a later level: {1, "Level"}.
struct ScalingOffset {
  std::int32_t Amount = 0;
  std::string_view Type;

  std::int32_t AddTo(std::int32_t value, std::string_view scalingType) const;
};

// The player's progress in a mission at one difficulty.
struct MissionProgress {
  const MissionHistory* History = nullptr;
  std::string_view DifficultyId;
};

struct ChapterAndGroup {
  const DataModels::Chapter* Chapter = nullptr;
  const DataModels::ChapterGroup* ChapterGroup = nullptr;
};

}  // namespace Tessarin

// Prices, rewards and values for a player or one of his characters. A pointer to a character is null when the
// player doesn't own it. Throws NotFoundError when the content names a record that it lacks.
namespace Tessarin::UserDataUtils {

// ---- Affordability (Affordability.cpp)

// Returns how much the player may spend: the costs of requests that have not ended are already subtracted. An
// unknown balance counts as 0.
std::int32_t GetForeseenBalance(Aldoran::Vantor::Wallet::VantorWallet& wallet, std::string_view currencyId);
std::int32_t GetForeseenBalance(Aldoran::Vantor::Inventory::VantorInventory& inventory,
                                std::string_view itemId);
std::int32_t GetForeseenBalance(const Aldoran::Vantor::Wallet::Currency* currency);
std::int32_t GetForeseenBalance(const Aldoran::Vantor::Inventory::InventoryItem* item);
const CatalogMetaData* GetMetaData(const Aldoran::Vantor::Inventory::InventoryItem& item);

// Only costs of the types "currency" and "inventory" can be too high. Costs with the same id are added up.
// The last parameter receives the missing amount of each.
bool CanAfford(const List<Cost>& costs, const UserDataController& userData,
               Map<std::int32_t>* missingResources = nullptr);
bool CanAfford(const CostList& costs, const UserDataController& userData,
               Map<std::int32_t>* missingResources = nullptr);
bool CanAfford(const Cost& cost, const UserDataController& userData,
               std::optional<Cost>* missingResource = nullptr);

// ---- Values that grow with a character: its "Level", "Rank" or "Equipment01Level" … (ScaledValues.cpp)

std::int32_t GetScalingValue(std::string_view scalingType, const CharacterSplinteredState* character,
                             const GameContent& gameContent);
float GetScaledValue(std::string_view scalingType, const CharacterSplinteredState* character,
                     const Formula& formula, const GameContent& gameContent, ScalingOffset offset = {});
// Also returns true without a condition, and for a character that isn't owned.
bool IsUnlocked(const Unlock* condition, const CharacterSplinteredState* character,
                const GameContent& gameContent, ScalingOffset offset = {});

// ProgressiveValues.h explains amounts and values.
Cost GetCost(const ProgressionCost& cost, const CharacterSplinteredState* character,
             const GameContent& gameContent, ScalingOffset offset = {});
Reward GetReward(const ProgressionReward& reward, const CharacterSplinteredState* character,
                 const GameContent& gameContent, ScalingOffset offset = {});
float GetValue(const Effect& effect, const CharacterSplinteredState* character,
               const GameContent& gameContent, ScalingOffset offset = {});
float GetValue(const Condition& condition, const CharacterSplinteredState* character,
               const GameContent& gameContent, ScalingOffset offset = {});
float GetValue(const Effect& effect, std::int32_t scalingValue, const GameContent& gameContent);
using Tessarin::GetFloatValue;

// The progression type names the slot: "Equipment01Level" is the first. Returns null when the slot is empty.
const Equipment* GetEquipment(std::string_view progressionType, const CharacterSplinteredState* character,
                              const GameContent& gameContent);
const CharacterEquipmentData* GetEquipmentData(const Equipment* equipment,
                                               const CharacterSplinteredState* character);
const CharacterEquipmentData* GetEquipmentData(std::string_view progressionType,
                                               const CharacterSplinteredState* character,
                                               const GameContent& gameContent);
// Returns 0 while the piece is locked. An unlocked piece has level 1 until it is upgraded, whereas the
// function with the same name in UnlockConditions.h returns 0 then.
std::int32_t GetEquipmentLevel(std::string_view progressionType, const CharacterSplinteredState* character,
                               const GameContent& gameContent);
using Tessarin::GetLockStatusFromSourceId;

// ---- Values that grow with the player: his "Level", a "Mastery", a "MissionCount" or "DifficultyCount"

std::int32_t GetScalingValue(std::string_view scalingType, const IPlayerState& player,
                             std::string_view masteryId = {}, MissionProgress mission = {});
float GetScaledValue(std::string_view scalingType, const IPlayerState& player, const Formula& formula,
                     std::string_view masteryId = {}, MissionProgress mission = {},
                     ScalingOffset offset = {});
bool IsUnlocked(const Unlock* condition, const IPlayerState& player, std::string_view masteryId = {},
                ScalingOffset offset = {});

Cost GetCost(const ProgressionCost& cost, const IPlayerState& player, const GameContent& gameContent,
             std::string_view masteryId = {}, ScalingOffset offset = {});
Reward GetReward(const ProgressionReward& reward, const IPlayerState& player, const GameContent& gameContent,
                 std::string_view masteryId = {}, ScalingOffset offset = {});
Cost GetMissionCost(const ProgressionCost& cost, const IPlayerState& player, const GameContent& gameContent,
                    MissionProgress mission, std::string_view masteryId = {}, ScalingOffset offset = {});
Reward GetMissionReward(const ProgressionReward& reward, const IPlayerState& player,
                        const GameContent& gameContent, MissionProgress mission,
                        std::string_view masteryId = {}, ScalingOffset offset = {});
float GetValue(const Effect& effect, const GameContent& gameContent, const IPlayerState& player,
               std::string_view masteryId = {}, ScalingOffset offset = {});
float GetValue(const Condition& condition, const GameContent& gameContent, const IPlayerState& player,
               std::string_view masteryId = {}, ScalingOffset offset = {});

// ---- Levels and ranks of a character (CharacterProgression.cpp)

// Returns the first band that reaches the level, or null.
const XpProgression* GetCurrentXpProgression(const List<XpProgression>& bands, std::int32_t level);

// Returns the price for the next level or rank. It is empty beyond the last one.
CostList GetLevelUpCosts(const Character& definition, const CharacterSplinteredState& state,
                         const GameContent& gameContent, std::int32_t level);
CostList GetRankUpCosts(const Character& definition, const CharacterSplinteredState& state,
                        const GameContent& gameContent, std::int32_t displayedRank);

std::int32_t GetMaxLevelForCurrentRank(const Character& definition, const CharacterSplinteredState& state,
                                       const GameContent& gameContent);
bool IsAtCurrentMaxLevel(const Character& definition, const CharacterSplinteredState& state,
                         const GameContent& gameContent);
// Returns -1 when there is no next rank.
std::int32_t GetMinLevelForNextRank(const Character& definition, const CharacterSplinteredState& state,
                                    const GameContent& gameContent);
// Whether a higher level is needed for the next rank. False when there is no next rank.
bool IsAtCurrentMaxRank(const Character& definition, const CharacterSplinteredState& state,
                        const GameContent& gameContent);
std::int32_t GetMaxLevel(const Character& definition, const GameContent& gameContent);
// Returns 0 when there are no ranks.
std::int32_t GetMaxRank(const Character& definition, const GameContent& gameContent);

// Returns the enemy types against which the character's unlocked effects do more damage, one entry for each
// effect.
List<Text> GetEnemyTypesAdvantages(const Character* definition, const CharacterSplinteredState* state,
                                   const GameContent& gameContent, const List<Text>& enemyTypesTags);

// ---- Missions and chapters (MissionPreview.cpp)

// Returns a list of progressive rewards or costs for the player's next run. Rewards whose requirements he
// doesn't meet are left out. A blank id gives an empty list.
List<Reward> GetProgressiveMissionRewards(std::string_view rewardsArrayId, const IPlayerState& player,
                                          const GameContent& gameContent, MissionProgress mission);
List<Cost> GetProgressiveMissionCosts(std::string_view costsArrayId, const IPlayerState& player,
                                      const GameContent& gameContent, MissionProgress mission);

// Replace the content of the list with the rewards that are shown before a mission. A victory that meets all
// objectives brings at least these amounts. Characters that the player owns already are left out.
void PopulateMissionRewards(const Mission& mission, const MissionDifficulty& difficulty,
                            const UserDataController& userData, const GameContent& gameContent,
                            List<Reward>& rewards);
void PopulateMissionCosts(std::string_view missionId, const MissionDifficulty& difficulty,
                          const UserDataController& userData, const GameContent& gameContent,
                          List<Cost>& costs);

// Returns where the world map opens: at the last standard chapter that is open and not completed, or else at
// the very last one. Both are null when the content has no standard group.
ChapterAndGroup GetLastUnlockedChapterAndGroup(const UserDataController& userData,
                                               const GameContent& gameContent);
// Returns the first chapter when none is open; null for a group without chapters.
const Chapter* GetLastUnlockedChapterInChapterGroup(const ChapterGroup& group, const IPlayerState& player,
                                                    const GameContent& gameContent);

// ---- Live events, by the backend's time (EventStatus.cpp)

// An event is Active after its start and until its end, whereas IsActive() also includes the second of the
// start. Before its preview it is Expired.
EventStatus GetEventStatus(const TessarinEvent* event, double now);
bool IsVisible(const TessarinEvent& event, double now);  // True from the event's preview to its expiration.
bool IsActive(const TessarinEvent& event, double now);

EventStatus GetEventStatus(const TessarinEvent* event, const Aldoran::Vantor::Time::VantorTime& time);
bool IsVisible(const TessarinEvent& event, const Aldoran::Vantor::Time::VantorTime& time);
bool IsActive(const TessarinEvent& event, const Aldoran::Vantor::Time::VantorTime& time);

}  // namespace Tessarin::UserDataUtils
