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

namespace DataModels {

struct Migration {
  Text id;
  std::int32_t version = 0;
};

// The document "gameContent": characters, missions, the shop's tabs … Most tables are by the id of their
// records, those of lists (abilities, effects, costs …) by the Id that the owner of a list names.
struct GameContent {
  // The only entry of GameConstants that the game reads.
  static constexpr std::string_view DefaultConstantTableKey = "Default";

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
  Map<RewardCollection> RewardCollections;  // by the id of a crate, an item of the inventory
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
    return GameConstants.at(DefaultConstantTableKey);
  }
  // The only entry of ActionParameters that the game reads.
  const DataModels::ActionParameters& GetActionParameters() const { return ActionParameters.at("default"); }

  // The first in the order of the document, or null.
  const Chapter* TryGetChapter(std::string_view id) const;
  const Mission* TryGetMission(std::string_view id) const;
  const Chapter* TryGetChapterOfMission(std::string_view missionId) const;
  const Chapter* TryGetChapterOfEvent(const TessarinEvent&) const;
  const ChapterGroup* TryGetGroupOfChapter(std::string_view chapterId) const;
  const ChapterGroup* TryGetGroupOfMission(std::string_view missionId) const;
  const Mission* TryGetDailyMission() const;

  // The live event that a group belongs to; null also without a group.
  const TessarinEvent* TryGetEvent(const ChapterGroup*) const;
};

}  // namespace DataModels
