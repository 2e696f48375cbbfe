#include "GameData/GameDefinitions.h"

#include "GameData/Achievements.h"
#include "GameData/Actions.h"
#include "GameData/DailyObjectives.h"
#include "GameData/GameContent.h"
#include "GameData/Leaderboards.h"
#include "GameData/LootTables.h"
#include "engine/crypto/Hash.h"
#include "engine/reflection/Records.h"

namespace Tessarin {
namespace {

template <class Payload>
struct Envelope {
  std::optional<Payload> result;
};

template <class Payload>
Payload ReadPayload(std::string_view text) {
  auto envelope = reflect::fromJson<Envelope<Payload>>(text, {.convert = true});
  if (!envelope.result) throw FormatError("/: the member 'result' is missing");
  return std::move(*envelope.result);
}

template <class Record>
Map<Record> ReadById(std::string_view text) {
  Map<Record> records;
  for (auto& record : ReadPayload<List<Record>>(text)) {
    if (record.id.empty()) throw FormatError("/result: a record has no id");
    if (records.contains(record.id))
      throw FormatError("/result: two records have the id '" + record.id + "'");
    records[record.id] = std::move(record);
  }
  return records;
}

GameContent ReadGameContent(std::string_view text) {
  auto content = ReadPayload<GameContent>(text);
  if (!content.GameConstants.contains(GameContent::kDefaultConstantTableKey))
    throw FormatError("/result/GameConstants: the member 'Default' is missing");
  return content;
}

DailyObjectiveConfiguration ReadFirst(std::string_view text) {
  return std::move(ReadPayload<List<DailyObjectiveConfiguration>>(text).front());
}

}  // namespace

GameDefinitions::GameDefinitions() = default;
GameDefinitions::~GameDefinitions() = default;

template <class Definitions>
bool GameDefinitions::Read(std::string_view name, const Source& source, Definitions (*read)(std::string_view),
                           Document<Definitions>& document) {
  try {
    const auto text = source(name);
    if (!text) return false;
    auto digest = sha256(*text);
    if (digest == document.digest) return true;
    document.editions.push_back(std::make_unique<Definitions>(read(*text)));
    document.digest = std::move(digest);
    return true;
  } catch (const Error&) {
    logError(std::current_exception(), "the content document '" + std::string(name) + "' is left out");
    return false;
  }
}

bool GameDefinitions::Read(const Source& source) {
  const std::array wasRead{
      Read("action", source, ReadById, actions_),
      Read("actionQueue", source, ReadById, actionQueues_),
      Read("gameContent", source, ReadGameContent, gameContent_),
      Read("catalog", source, ReadById, catalog_),
      Read("currency", source, ReadPayload, currencies_),
      Read("achievement", source, ReadById, achievements_),
      Read("dailyObjectiveDefinition", source, ReadById, dailyObjectives_),
      Read("dailyObjectiveConfiguration", source, ReadFirst, dailyObjectiveConfiguration_),
      Read("store", source, ReadById, storeOffers_),
      Read("leaderboard", source, ReadById, leaderboards_),
      Read("lootTable", source, ReadById, lootTables_),
  };
  return std::ranges::all_of(wasRead, std::identity());
}

Mission* GameDefinitions::TryGetGeneratedMission(std::string_view id) {
  return const_cast<Mission*>(GetGameContent().TryGetMissionFromId(id));
}

}  // namespace Tessarin
