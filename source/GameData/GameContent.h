#pragma once
#include "GameData/Abilities.h"
#include "GameData/BossFights.h"
#include "GameData/Chapters.h"
#include "GameData/Characters.h"
#include "GameData/ContentUnlocks.h"
#include "GameData/Currencies.h"
#include "GameData/Dialogs.h"
#include "GameData/Events.h"
#include "GameData/GameConstants.h"
#include "GameData/InteractiveObjects.h"
#include "GameData/News.h"
#include "GameData/Progressions.h"
#include "GameData/Sales.h"
#include "GameData/SquadMissions.h"
#include "GameData/StoreOffers.h"
#include "GameData/Subscriptions.h"
#include "GameData/Tooltips.h"
#include "GameData/WelcomeBackCalendars.h"
#include "engine/text/Unicode.h"

namespace DataModels {

struct Migration {
  Text id;
  std::int32_t version = 0;
};

// The document "gameContent": characters, missions, the shop's tabs and so on. The keys of most tables are
// the ids of their records. Tables of lists (abilities, effects, costs and so on) use the Id with which the
// owner names its list.
struct GameContent {
  // The only entry of GameConstants that the game reads.
  static constexpr std::string_view kDefaultConstantTableKey = "Default";

  Map<DataModels::ActionParameters> ActionParameters;
  Map<DataModels::GameConstants> GameConstants;
  Map<ChapterGroup> ChapterGroups;
  Map<Character> Characters;
  Map<CompanionData> Companions;
  Map<Rank> Ranks;
  Map<EffectList> Effects;
  Map<EffectTag> EffectTags;
  Map<AbilityList> Abilities;
  Map<CostList> Costs;
  Map<ProgressionCostList> ProgressionCosts;
  Map<ProgressionRewardList> ProgressionRewards;
  Map<XpProgressionList> XpProgressions;
  DataModels::PowerParameters PowerParameters;
  Map<ProjectileList> Projectiles;
  Map<InteractiveObjectList> InteractiveObjects;
  Map<EquipmentList> Equipments;
  Map<DialogList> Dialogs;
  Map<Formula> Formulas;
  Map<StoreCategory> StoreCategories;
  Map<Objective> Objectives;
  Map<RewardCollection> RewardCollections;  // By the id of a crate, an item of the inventory.
  Map<Mastery> Masteries;
  Map<TessarinEvent> Events;
  Map<WelcomeBackCalendar> WelcomeBackCalendars;
  Map<CurrencyGameSpecificData> CurrenciesGameSpecificData;
  Map<SquadMission> SquadMissions;
  Map<SquadMissionSet> SquadMissionSets;
  Map<DataModels::FindData> FindData;
  Map<ContentUnlock> ContentUnlocks;
  Map<DataModels::Barks> Barks;
  Map<BossFight> BossFights;
  Map<Migration> Migrations;
  Map<Sale> Sales;
  Map<DataModels::News> News;
  List<Tooltip> Tooltips;
  Map<VIP> VIPs;

  const DataModels::GameConstants& GetGameConstants() const {
    return GameConstants.at(kDefaultConstantTableKey);
  }
  // The only entry of ActionParameters that the game reads.
  const DataModels::ActionParameters& GetActionParameters() const { return ActionParameters.at("default"); }

  // Returns the first one in the order of the document, or null.
  const Chapter* TryGetChapterFromId(std::string_view id) const;
  const Mission* TryGetMissionFromId(std::string_view id) const;
  const Chapter* TryGetChapterFromMissionId(std::string_view missionId) const;
  const ChapterGroup* TryGetChapterGroupFromId(std::string_view id) const { return ChapterGroups.find(id); }
  const ChapterGroup* TryGetChapterGroupFromChapterId(std::string_view chapterId) const;
  const ChapterGroup* TryGetChapterGroupFromMissionId(std::string_view missionId) const;
  const Mission* GetDailyMission() const;

  // Returns the live event to which a group, or the group of a chapter or mission, belongs, or null. A null
  // argument is allowed.
  const TessarinEvent* TryGetAssociatedEvent(const ChapterGroup*) const;
  const TessarinEvent* TryGetAssociatedEvent(const Chapter&) const;
  const TessarinEvent* TryGetAssociatedEvent(const Mission&) const;
  // Returns the first chapter of the event's first group that has chapters.
  const Chapter* TryGetAssociatedChapter(const TessarinEvent&) const;

  struct EventAndChapter {
    const TessarinEvent& event;
    const Chapter& chapter;
  };
  // Returns the group's event and its first chapter, or nullopt when one of them is missing.
  std::optional<EventAndChapter> TryGetAssociatedEventAndChapter(const ChapterGroup&) const;
};

// Returns the record that an optional id names, or null when the id is blank or the table lacks it.
template <class Record>
const Record* FindNamed(const Map<Record>& table, std::string_view id) {
  return isBlank(id) ? nullptr : table.find(id);
}

}  // namespace DataModels
