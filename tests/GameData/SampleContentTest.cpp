/*
 * Reads the sample documents once into a single record and walks through it by reflection. One
 * test first gathers the ids that records go by and then looks up those that other records name;
 * one finds record types without an example in the documents; the last has GameDefinitions read
 * the same documents as the game does. The tests share the strictly read copy from GetDocuments.
 */
#include <set>

#include "GameData/Achievements.h"
#include "GameData/Actions.h"
#include "GameData/DailyObjectives.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "GameData/Leaderboards.h"
#include "GameData/LootTables.h"
#include "engine/reflection/RecordPlan.h"
#include "engine/reflection/Records.h"
#include "engine/reflection/Values.h"
#include "framework/Vantor/API/Models/Definitions.h"
#include "support/LoopTest.h"
#include "support/SampleContent.h"

// The documents in assets/content say nothing that the game doesn't understand, and no id leads nowhere.
namespace Tessarin {
namespace {

// Each member's name is also the name of the document that fills it, so a new member brings its
// document into the walks below without further code.
struct Documents {
  GameContent gameContent;
  List<ActionDefinition> action;
  List<ActionQueueDefinition> actionQueue;
  List<CatalogItem> catalog;
  List<Currency> currency;
  List<AchievementDefinition> achievement;
  List<DailyObjectiveDefinition> dailyObjectiveDefinition;
  List<DailyObjectiveConfiguration> dailyObjectiveConfiguration;
  List<StoreOfferDefinition> store;
  List<Leaderboard> leaderboard;
  List<LootTable> lootTable;
  List<Aldoran::Vantor::API::Models::ConsentDefinition> consent;
};

const Documents& GetDocuments() {
  // Built on first use and kept for the rest of the run, so the pointers that visit hands out stay
  // valid.
  static const auto documents = [] {
    Map<Json> texts;
    for (const auto& member : reflect::RecordPlan::of(reflect::typeOf<Documents>()).members)
      texts[member.key] = Json::parse(sampleDocument(member.key))["result"];
    return reflect::fromJson<Documents>(Json(texts), {.strict = true});
  }();
  return documents;
}

template <class Each>
void VisitDocuments(Each each) {
  // visit takes a pointer that isn't const; the callbacks here just read, and must, since the
  // tests share the documents.
  reflect::visit(reflect::typeOf<Documents>(), const_cast<Documents*>(&GetDocuments()), each);
}

// Knows the ids of all records by the type that refers to them, and looks up every id that a record names.
class References {
 public:
  // Has to finish before the first Check, because a record may name an id that comes later in the
  // documents.
  References() {
    const auto& all = GetDocuments();
    const auto& content = all.gameContent;
    AddTables(content.Abilities, content.Barks, content.BossFights, content.ChapterGroups, content.Characters,
              content.Costs, content.Dialogs, content.Effects, content.EffectTags, content.Equipments,
              content.Events, content.FindData, content.Formulas, content.InteractiveObjects,
              content.Masteries, content.Objectives, content.ProgressionCosts, content.ProgressionRewards,
              content.Projectiles, content.Ranks, content.RewardCollections, content.SquadMissionSets,
              content.StoreCategories, content.VIPs, content.WelcomeBackCalendars, content.XpProgressions);
    AddRecords(all.action, all.catalog, all.currency, all.leaderboard, all.lootTable, all.store);
    // Chapters and missions go by identifier rather than id, so they are added one by one.
    for (const auto& [id, group] : content.ChapterGroups)
      for (const auto& chapter : group.chapters) {
        Add<Chapter>(chapter.identifier);
        for (const auto& mission : chapter.missions) {
          Add<Mission>(mission.identifier);
          AddRecords(mission.difficulties);
        }
      }
    // The outer keys added above name lists, the inner ones single abilities, projectiles and
    // effects. These share one set per type, so a key may not recur in another list.
    for (const auto& [id, list] : content.Abilities) AddTables(list.abilities);
    for (const auto& [id, list] : content.Projectiles) AddTables(list.projectiles);
    for (const auto& [id, list] : content.Effects) AddTables(list.effects);
    // Conditions sit inside other records, so a walk through the documents collects them. Two with
    // an empty id would count as a duplicate.
    VisitDocuments([&](const reflect::Type& type, const void* value) {
      if (&type == &reflect::typeOf<Condition>()) Add<Condition>(static_cast<const Condition*>(value)->id);
    });
  }

  void Check(const reflect::Type& type, const void* value) {
    if (type.kind == reflect::Kind::Text && &type != &reflect::typeOf<Text>()) {  // an Id
      const auto& id = *static_cast<const Text*>(value);
      // An empty id names nothing and passes. For a type that the constructor added nothing for,
      // the brackets make an empty set, so a filled id fails.
      EXPECT_TRUE(id.empty() || ids_[&type].contains(id)) << id.view();
    }
    // These records have references whose target hangs on another member, or follow a rule of
    // their own, so the type of the id alone can't settle them.
    CheckRecord<Cost, Reward, ProgressionCost, ProgressionReward, LootItem, Requirement, Condition, Effect,
                MetaAbility, AbilityDisplay, Equipment, DisplaySource, Filter, ActionQueueDefinition>(type,
                                                                                                      value);
  }

 private:
  template <class T>
  void Add(const Text& id) {
    EXPECT_TRUE(ids_[&reflect::typeOf<Id<T>>()].insert(id).second) << id.view() << " occurs twice";
  }
  template <class... T>
  void AddTables(const Map<T>&... tables) {
    (std::for_each(tables.begin(), tables.end(), [&](auto& entry) { Add<T>(entry.key); }), ...);
  }
  template <class... T>
  void AddRecords(const List<T>&... lists) {
    (std::for_each(lists.begin(), lists.end(), [&](auto& record) { Add<T>(record.id); }), ...);
  }

  template <class T>
  bool Has(std::string_view id) {
    // at throws if no record of this type was added, so a type left out of the constructor can't
    // pass for a missing id.
    return ids_.at(&reflect::typeOf<Id<T>>()).contains(id);
  }

  // Calls the Look that belongs to the record's type and does nothing for types not in the list;
  // void() gives both branches the same type.
  template <class... Records>
  void CheckRecord(const reflect::Type& type, const void* value) {
    ((&type == &reflect::typeOf<Records>() ? Look(*static_cast<const Records*>(value)) : void()), ...);
  }

  // The type picks the table: a currency with the id Gems passes if there is such a currency, and
  // fails if Gems is just a lootTable. ad and offerwall need no id, Dynamic needs no currency of
  // that name, and an unknown type fails.
  void LookUpItem(std::string_view type, std::string_view id) {
    EXPECT_TRUE(
        type == "ad" || type == "offerwall" || (type == "leaderboard" && Has<Leaderboard>(id)) ||
        ((type == "currency" || type == "walletTier") && (Has<Currency>(id) || id == "Dynamic")) ||
        (type == "character" && Has<Character>(id)) || (type == "collection" && Has<RewardCollection>(id)) ||
        (type == "lootTable" && Has<LootTable>(id)) || (type == "calendar" && Has<WelcomeBackCalendar>(id)) ||
        (type == "xp" && (id == "Sanctuary" || id == "Mastery" || Has<Mastery>(id))) ||
        (type == "inventory" && Has<CatalogItem>(id)) || (type == "Effect" && Has<Effect>(id)))
        << type << ' ' << id;
  }
  // Checks both ways: a progressive value must name a formula, and a fixed one must not happen to.
  void LookUpValue(std::string_view value, bool isFormula) {
    EXPECT_EQ(Has<Formula>(value), isFormula) << value;
  }
  void LookUpSource(std::string_view type, std::string_view id) {
    EXPECT_TRUE((type == "Ability" && Has<Ability>(id)) || (type == "Projectile" && Has<Projectile>(id)) ||
                (type == "Effect" && Has<Effect>(id)))
        << type << ' ' << id;
  }

  void Look(const Cost& cost) { LookUpItem(cost.type, cost.id); }
  void Look(const LootItem& item) { LookUpItem(item.type, item.id); }
  void Look(const ProgressionCost& cost) {
    LookUpItem(cost.type, cost.id);
    LookUpValue(cost.value, !!cost.progressionType);
  }
  void Look(const Condition& condition) { LookUpValue(condition.value, condition.isProgressive); }
  void Look(const Effect& effect) {
    LookUpValue(effect.effectValue, effect.isProgressive);
    // One cycle needs no delay; with 3, say, cyclesDelay must be above 0.
    EXPECT_TRUE(effect.cycles == 1 || effect.cyclesDelay > 0)
        << effect.effectId.view() << " cycles without a delay";
    // Again both ways: a value that names an effect list demands the mode ApplyEffect, just as
    // that mode demands such a value.
    EXPECT_EQ(Has<EffectList>(effect.effectValue), effect.mode == "ApplyEffect") << effect.effectValue.view();
    EXPECT_EQ(Has<EffectTag>(effect.effectValue), effect.mode == "AddTag") << effect.effectValue.view();
  }
  void Look(const MetaAbility& ability) { LookUpSource(ability.unlockType, ability.unlockSourceId); }
  void Look(const AbilityDisplay& display) { LookUpSource(display.unlockType, display.unlockSourceId); }
  void Look(const Equipment& equipment) { LookUpSource(equipment.unlockType, equipment.unlockSourceId); }
  void Look(const DisplaySource& source) {
    EXPECT_TRUE(source.type == "Condition" ? Has<Condition>(source.contentId) : Has<Effect>(source.contentId))
        << source.contentId.view();
  }
  void Look(const Requirement& requirement) {
    const std::string_view type = requirement.type;
    if (type == "MissionCompleted") {
      EXPECT_TRUE(Has<Mission>(requirement.values[0]));
    } else if (type.starts_with("Difficulty")) {
      EXPECT_TRUE(Has<MissionDifficulty>(requirement.values[0]));
    } else if (type == "MinBalance") {
      EXPECT_EQ(requirement.values.size(), 2);
    } else if (type == "HeroOwned" || type == "DinoOwned") {
      // DinoOwned has to be caught before the general Dino prefix further down, or its character
      // would not be looked up.
      EXPECT_TRUE(Has<Character>(requirement.values[0]));
    } else {
      EXPECT_TRUE(type == "PlayerLevel" || type == "HeroMinLevel" || type.starts_with("Dino") ||
                  type.starts_with("Team"))
          << type;
    }
  }
  void Look(const Filter& filter) {
    if (const auto* missions = filter.filterParameters.find("missionId"))
      for (const auto& id : missions->values) EXPECT_TRUE(Has<Mission>(id)) << id.view();
  }
  void Look(const ActionQueueDefinition& queue) {
    for (const auto& id : queue.actionAccepted) EXPECT_TRUE(Has<ActionDefinition>(id)) << id.view();
  }

  // Keyed by the Id type that a referring member has, so Check can use the member's type directly.
  // The transparent comparison allows lookups by string_view without a new string.
  std::map<const reflect::Type*, std::set<std::string, std::less<>>> ids_;
};

TEST(SampleContent, EveryIdThatARecordNamesExists) {
  References references;
  VisitDocuments([&](const reflect::Type& type, const void* value) { references.Check(type, value); });
}

// Collects the record types that can be reached from a type, through the elements of lists and
// tables. A type already in the set ends the descent, which keeps records that contain themselves
// from recursing forever.
void AddKinds(const reflect::Type& type, std::set<const reflect::Type*>& kinds) {
  if (type.element) return AddKinds(*type.element, kinds);
  if (type.kind != reflect::Kind::Record || !kinds.insert(&type).second) return;
  for (const auto& member : reflect::RecordPlan::of(type).members) AddKinds(*member.type, kinds);
}

// Starts with the types that could occur and strikes out those the walk meets. What is left has no
// example, so the lookups above never try it.
TEST(SampleContent, HasEveryKindOfRecord) {
  std::set<const reflect::Type*> kinds;
  AddKinds(reflect::typeOf<Documents>(), kinds);
  VisitDocuments([&](const reflect::Type& type, const void*) { kinds.erase(&type); });
  for (const auto* missing : kinds) ADD_FAILURE() << missing->names;
}

using SampleContentTest = LoopTest;
TEST_F(SampleContentTest, IsReadByTheGame) {
  GameDefinitions definitions;
  definitions.Read(sampleDocument);
  // Equal counts show that the game dropped no offer of the strictly read document.
  EXPECT_EQ(definitions.GetStoreOffers().size(), GetDocuments().store.size());
  const auto& content = definitions.GetGameContent();
  EXPECT_TRUE(content.TryGetMissionFromId(content.GetGameConstants().fTUEMissionId));
}

}  // namespace
}  // namespace Tessarin
