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

// How much higher one scaling value is taken to be, to ask what a later level would give: {1, "Level"}.
struct ScalingOffset {
  std::int32_t Amount = 0;
  std::string_view Type;

  std::int32_t AddTo(std::int32_t value, std::string_view scalingType) const;
};

// A mission at one difficulty, as far as the player has played it.
struct MissionProgress {
  const MissionHistory* History = nullptr;
  std::string_view DifficultyId;
};

struct ChapterAndGroup {
  const DataModels::Chapter* Chapter = nullptr;
  const DataModels::ChapterGroup* ChapterGroup = nullptr;
};

}  // namespace Tessarin

// What things cost, give and are worth for a player or one of his characters. A character given as a pointer is null
// when the player doesn't own it. A record that the content names but lacks throws NotFoundError.
namespace Tessarin::UserDataUtils {

// ---- Affordability (Affordability.cpp)

// What the player may spend: costs of requests under way are already taken off. What is unknown counts 0.
std::int32_t GetForeseenBalance(Aldoran::Vantor::Wallet::VantorWallet& wallet, std::string_view currencyId);
std::int32_t GetForeseenBalance(Aldoran::Vantor::Inventory::VantorInventory& inventory,
                                std::string_view itemId);
std::int32_t GetForeseenBalance(const Aldoran::Vantor::Wallet::Currency* currency);
std::int32_t GetForeseenBalance(const Aldoran::Vantor::Inventory::InventoryItem* item);
const CatalogMetaData* GetMetaData(const Aldoran::Vantor::Inventory::InventoryItem& item);

// Only costs of the types "currency" and "inventory" can be too high; those with the same id add up. The last
// argument receives how much is missing of each.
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
// True without a condition, and for a character that isn't owned.
bool IsUnlocked(const Unlock* condition, const CharacterSplinteredState* character,
                const GameContent& gameContent, ScalingOffset offset = {});

// Amounts and values are those of ProgressiveValues.h.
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

// The progression type names the slot: "Equipment01Level" is the first. Null when there is nothing in it.
const Equipment* GetEquipment(std::string_view progressionType, const CharacterSplinteredState* character,
                              const GameContent& gameContent);
const CharacterEquipmentData* GetEquipmentData(const Equipment* equipment,
                                               const CharacterSplinteredState* character);
const CharacterEquipmentData* GetEquipmentData(std::string_view progressionType,
                                               const CharacterSplinteredState* character,
                                               const GameContent& gameContent);
// 0 while the piece is locked. Once unlocked it has level 1 until it is upgraded, whereas the rule of the same name in
// UnlockConditions.h counts 0 then.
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

// The first band that reaches up to the level, or null.
const XpProgression* GetCurrentXpProgression(const List<XpProgression>& bands, std::int32_t level);

// The price of going from that level or rank to the next. It is empty beyond the last one.
CostList GetLevelUpCosts(const Character& definition, const CharacterSplinteredState& state,
                         const GameContent& gameContent, std::int32_t level);
CostList GetRankUpCosts(const Character& definition, const CharacterSplinteredState& state,
                        const GameContent& gameContent, std::int32_t displayedRank);

std::int32_t GetMaxLevelForCurrentRank(const Character& definition, const CharacterSplinteredState& state,
                                       const GameContent& gameContent);
bool IsAtCurrentMaxLevel(const Character& definition, const CharacterSplinteredState& state,
                         const GameContent& gameContent);
// -1 when there is no next rank.
std::int32_t GetMinLevelForNextRank(const Character& definition, const CharacterSplinteredState& state,
                                    const GameContent& gameContent);
// Whether the next rank has to wait for a higher level. False when there is no next rank.
bool IsAtCurrentMaxRank(const Character& definition, const CharacterSplinteredState& state,
                        const GameContent& gameContent);
std::int32_t GetMaxLevel(const Character& definition, const GameContent& gameContent);
std::int32_t GetMaxRank(const Character& definition, const GameContent& gameContent);  // 0 without ranks.

// Those of the enemy types against which the character's unlocked effects do more damage, once for each effect.
List<Text> GetEnemyTypesAdvantages(const Character* definition, const CharacterSplinteredState* state,
                                   const GameContent& gameContent, const List<Text>& enemyTypesTags);

// ---- Missions and chapters (MissionPreview.cpp)

// A list of progressive rewards or costs, as it is for the player's next run. Rewards whose requirements he doesn't
// meet are left out. A blank id gives an empty list.
List<Reward> GetProgressiveMissionRewards(std::string_view rewardsArrayId, const IPlayerState& player,
                                          const GameContent& gameContent, MissionProgress mission);
List<Cost> GetProgressiveMissionCosts(std::string_view costsArrayId, const IPlayerState& player,
                                      const GameContent& gameContent, MissionProgress mission);

// Replace the list's content with what a mission shows before it is played. Characters that the player owns already
// are no reward.
void PopulateMissionRewards(const Mission& mission, const MissionDifficulty& difficulty,
                            const UserDataController& userData, const GameContent& gameContent,
                            List<Reward>& rewards);
void PopulateMissionCosts(std::string_view missionId, const MissionDifficulty& difficulty,
                          const UserDataController& userData, const GameContent& gameContent,
                          List<Cost>& costs);

// Where the world map opens: the last standard chapter that is open and not completed, else the very last one. Both
// are null when the content has no standard group.
ChapterAndGroup GetLastUnlockedChapterAndGroup(const UserDataController& userData,
                                               const GameContent& gameContent);
// The first chapter when none is open; null for a group without chapters.
const Chapter* GetLastUnlockedChapterInChapterGroup(const ChapterGroup& group, const IPlayerState& player,
                                                    const GameContent& gameContent);

// ---- Live events, by the backend's time (EventStatus.cpp)

// A run is Active after its start up to its end, whereas IsActive() also counts the second of the start. Before its
// preview it is Expired.
EventStatus GetEventStatus(const TessarinEvent* event, double now);
bool IsVisible(const TessarinEvent& event, double now);  // From its preview to its expiration.
bool IsActive(const TessarinEvent& event, double now);

EventStatus GetEventStatus(const TessarinEvent* event, const Aldoran::Vantor::Time::VantorTime& time);
bool IsVisible(const TessarinEvent& event, const Aldoran::Vantor::Time::VantorTime& time);
bool IsActive(const TessarinEvent& event, const Aldoran::Vantor::Time::VantorTime& time);

}  // namespace Tessarin::UserDataUtils
