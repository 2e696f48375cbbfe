#pragma once
#include "engine/reflection/Map.h"

namespace DataModels {
struct AchievementDefinition;
struct ActionDefinition;
struct ActionQueueDefinition;
struct CatalogItem;
struct Currency;
struct DailyObjectiveConfiguration;
struct DailyObjectiveDefinition;
struct GameContent;
struct Leaderboard;
struct LootTable;
struct Mission;
struct StoreOfferDefinition;
}  // namespace DataModels

namespace Tessarin {
using namespace DataModels;

// The content of all documents: the game reads all its definitions here. The tables are empty until the first
// document has been read.
//
// A definition stays in memory at the same address as long as this object, even when newer content has
// replaced it in the tables. So references and pointers to definitions may be kept.
class GameDefinitions {
 public:
  GameDefinitions();
  ~GameDefinitions();

  // Returns the text of a document, such as "store", or nullopt when it isn't available now.
  using Source = std::function<std::optional<std::string>(std::string_view document)>;

  // Reads the documents that have changed. An invalid document is logged and ignored as a whole, so its
  // earlier definitions stay. Returns true when all documents were available and valid.
  bool Read(const Source&);

  // Throws FormatError for a text that Read() would ignore. Accepts all documents that Read() doesn't use.
  static void Check(std::string_view document, std::string_view text);

  const GameContent& GetGameContent() const { return gameContent_.Get(); }
  const Map<ActionDefinition>& GetActionDefinitions() const { return actions_.Get(); }
  const Map<ActionQueueDefinition>& GetActionQueueDefinitions() const { return actionQueues_.Get(); }
  const Map<CatalogItem>& GetCatalog() const { return catalog_.Get(); }
  const List<Currency>& GetCurrencies() const { return currencies_.Get(); }
  const Map<AchievementDefinition>& GetAchievements() const { return achievements_.Get(); }
  const Map<DailyObjectiveDefinition>& GetDailyObjectives() const { return dailyObjectives_.Get(); }
  const DailyObjectiveConfiguration& GetDailyObjectiveConfiguration() const {
    return dailyObjectiveConfiguration_.Get();
  }
  const Map<StoreOfferDefinition>& GetStoreOffers() const { return storeOffers_.Get(); }
  const Map<Leaderboard>& GetLeaderboards() const { return leaderboards_.Get(); }
  const Map<LootTable>& GetLootTables() const { return lootTables_.Get(); }

  // Returns a mission that the backend generates for each player. Its data is written over the definition, so
  // that everybody reads it there. Null when there is no such mission.
  Mission* TryGetGeneratedMission(std::string_view id);

 private:
  template <class Definitions>
  struct Document {
    std::vector<std::unique_ptr<Definitions>> editions;  // The last edition is the current one.
    std::string digest;                                  // The digest of the document's text.

    Document() { editions.push_back(std::make_unique<Definitions>()); }

    const Definitions& Get() const { return *editions.back(); }
  };
  template <class Visitor>
  void ForEachDocument(const Visitor& visit);
  template <class Definitions>
  static bool Read(std::string_view name, const Source&, Definitions (*read)(std::string_view text),
                   Document<Definitions>&);

  Document<GameContent> gameContent_;
  Document<Map<ActionDefinition>> actions_;
  Document<Map<ActionQueueDefinition>> actionQueues_;
  Document<Map<CatalogItem>> catalog_;
  Document<List<Currency>> currencies_;
  Document<Map<AchievementDefinition>> achievements_;
  Document<Map<DailyObjectiveDefinition>> dailyObjectives_;
  Document<DailyObjectiveConfiguration> dailyObjectiveConfiguration_;
  Document<Map<StoreOfferDefinition>> storeOffers_;
  Document<Map<Leaderboard>> leaderboards_;
  Document<Map<LootTable>> lootTables_;
};

}  // namespace Tessarin
