/*
 * Turns the JSON text of each content document into typed records and keeps every successfully
 * parsed version as an edition. ForEachDocument pairs each document's name with its reader and its
 * storage; loading and checking both run through it, so an entry there serves both. Readers report
 * bad content by throwing.
 */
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
  // Optional, so that an absent result can be told from an empty one.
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
    // The key is looked up before the assignment moves the record, so its id is still intact here.
    records[record.id] = std::move(record);
  }
  return records;
}

GameContent ReadGameContent(std::string_view text) {
  auto content = ReadPayload<GameContent>(text);
  // GetGameConstants looks this entry up without a fallback, so content that lacks it is refused
  // here.
  if (!content.GameConstants.contains(GameContent::kDefaultConstantTableKey))
    throw FormatError("/result/GameConstants: the member 'Default' is missing");
  return content;
}

DailyObjectiveConfiguration ReadFirst(std::string_view text) {
  auto configurations = ReadPayload<List<DailyObjectiveConfiguration>>(text);
  if (configurations.empty()) throw FormatError("/result: the list is empty");
  return std::move(configurations.front());
}

}  // namespace

// Defined here because destroying the editions needs the complete record types from the includes
// above.
GameDefinitions::GameDefinitions() = default;
GameDefinitions::~GameDefinitions() = default;

template <class Definitions>
bool GameDefinitions::Read(std::string_view name, const Source& source, Definitions (*read)(std::string_view),
                           Document<Definitions>& document) {
  try {
    const auto text = source(name);
    if (!text) return false;
    auto digest = sha256(*text);
    // Unchanged text counts as read and is not parsed again.
    if (digest == document.digest) return true;
    // A throwing reader leaves the list as it was, and earlier editions stay in place beside the
    // new one.
    document.editions.push_back(std::make_unique<Definitions>(read(*text)));
    // Stored only after a successful parse, so text that failed is tried again on the next call.
    document.digest = std::move(digest);
    return true;
  } catch (const Error&) {
    logError(std::current_exception(), "the content document '" + std::string(name) + "' is left out");
    return false;
  }
}

// Calls visit(name, function that reads its text, document) for each document.
template <class Visitor>
void GameDefinitions::ForEachDocument(const Visitor& visit) {
  // type_identity_t keeps the reader out of deduction: the document alone fixes Definitions, which
  // then selects the matching instance of ReadById or ReadPayload.
  const auto each = [&]<class Definitions>(std::string_view name,
                                           std::type_identity_t<Definitions> (*read)(std::string_view),
                                           Document<Definitions>& document) { visit(name, read, document); };
  each("action", ReadById, actions_);
  each("actionQueue", ReadById, actionQueues_);
  each("gameContent", ReadGameContent, gameContent_);
  each("catalog", ReadById, catalog_);
  each("currency", ReadPayload, currencies_);
  each("achievement", ReadById, achievements_);
  each("dailyObjectiveDefinition", ReadById, dailyObjectives_);
  each("dailyObjectiveConfiguration", ReadFirst, dailyObjectiveConfiguration_);
  each("store", ReadById, storeOffers_);
  each("leaderboard", ReadById, leaderboards_);
  each("lootTable", ReadById, lootTables_);
}

bool GameDefinitions::Read(const Source& source) {
  bool areAllRead = true;
  ForEachDocument([&](std::string_view name, auto read, auto& document) {
    // Unlike &&, this doesn't short-circuit: if one of the eleven documents fails, the other ten
    // are still read and the result is false.
    areAllRead &= Read(name, source, read, document);
  });
  return areAllRead;
}

void GameDefinitions::Check(std::string_view document, std::string_view text) {
  // The temporary object only supplies the document types; the parsed records are discarded, and
  // bad text shows as the reader's exception.
  GameDefinitions().ForEachDocument([&](std::string_view name, auto read, auto&) {
    if (name == document) read(text);
  });
}

// Changes made through the pointer alter the loaded content itself; an edition parsed later starts
// from its text without them.
Mission* GameDefinitions::TryGetGeneratedMission(std::string_view id) {
  return const_cast<Mission*>(GetGameContent().TryGetMissionFromId(id));
}

}  // namespace Tessarin
