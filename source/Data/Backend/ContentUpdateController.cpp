/*
 * Decides which content the game loads and rejects documents that don't fit. Versions are filtered
 * by the prefix from ContentVersionOverrideSettings and then compared number by number.
 * CheckDocument leaves the general check to GameDefinitions, then looks for lists of the wrong
 * kind and for a missing mandatory consent; a FormatError reports either. The segmentation route
 * is asked from the backend's configuration.
 */
#include "Data/Backend/ContentUpdateController.h"

#include <charconv>

#include "Data/Backend/ContentVersionOverrideSettings.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/StoredValues.h"
#include "engine/device/Device.h"
#include "engine/reflection/Class.h"
#include "engine/reflection/Records.h"
#include "engine/text/Unicode.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/API/Config.h"
#include "framework/Vantor/API/Models/Definitions.h"
#include "framework/Vantor/Core/VantorCore.h"

namespace Tessarin {
namespace {

// Returns 1, 4, 2, 3 for "1.4.2.3b": what follows the digits of a part is ignored.
std::vector<std::uint64_t> GetNumbers(std::string_view id) {
  std::vector<std::uint64_t> numbers;
  // Each part first adds a 0, which from_chars overwrites only on success. A part that doesn't
  // start with a digit, or whose number is too large, therefore counts as 0: "1.x.3" gives 1, 0,
  // 3.
  for (const std::string_view part : split(id, "."))
    std::from_chars(part.data(), part.data() + part.size(), numbers.emplace_back());
  return numbers;
}

// Nearly all members of a record are optional, so a list of one kind of records can be read as another kind.
// These members exist in only one document, and so reveal the wrong kind.
constexpr std::pair<std::string_view, std::string_view> kTellingMembers[] = {
    {"achievement", "progressionSaveStrategy"},
    {"achievement", "resetOnComplete"},
    {"action", "actionType"},
    {"actionQueue", "actionQueueType"},
    {"catalog", "metaData"},
    {"consent", "versions"},
    {"currency", "currencyGroup"},
    {"dailyObjectiveConfiguration", "selectorParams"},
    {"dailyObjectiveDefinition", "completion"},
    {"leaderboard", "recordingMode"},
    {"lootTable", "lootItems"},
    {"store", "enabled"},
};

// One record with a telling member is enough to reveal a kind. Finding the document's own member
// ends the check at once, even after a lookalike. A list of actions passed as "store" has
// "actionType" but no "enabled", so it is rejected as 'action'. An empty list passes, since all_of
// is true for it.
void CheckIsNoOtherDocument(std::string_view contentType, const List<Json>& records) {
  std::string_view lookalike;
  for (const auto& [type, member] : kTellingMembers) {
    if (std::ranges::all_of(records,
                            [&member = member](const Json& record) { return record[member].isNull(); }))
      continue;
    if (type == contentType) return;
    lookalike = type;
  }
  if (!lookalike.empty()) throw FormatError("its records are those of '" + std::string(lookalike) + "'");
}

// Nobody gets past the login without the mandatory consent.
void CheckConsents(const Json& records) {
  using Aldoran::Vantor::API::Models::ConsentDefinition;
  const std::string mandatory(Constants::ConsentIds::kMandatoryGDPR);
  const auto consents = reflect::fromJson<List<ConsentDefinition>>(records, {.convert = true});
  // An empty list is rejected too, as none_of is true for it.
  if (std::ranges::none_of(consents,
                           [&](const ConsentDefinition& consent) { return consent.id == mandatory; }))
    throw FormatError("it has no consent '" + mandatory + "'");
}

}  // namespace

std::optional<ContentUpdateController::Version> ContentUpdateController::SelectLatestContentVersion(
    const std::optional<Version>& current, const Map<Version>& available) const {
  const auto settings = Resolver::GetInstance<Aldoran::ISettingsProvider<ContentVersionOverrideSettings>>();
  const std::string prefix = settings->Get()->GetContentVersion() + ".";
  const Version* latest = nullptr;
  for (const auto& [key, version] : available)
    if (key.view().starts_with(prefix) && (!latest || GetNumbers(latest->id) <= GetNumbers(version.id)))
      latest = &version;
  // Without a match the current version stays, which may be none.
  return latest ? *latest : current;
}

std::optional<bool> ContentUpdateController::IsContentVersionValid(const Version& version) const {
  return version.id.starts_with(Device::facts().version);
}

List<Text> ContentUpdateController::GetRequiredContentTypes() const {
  // Each type here except gameContent has a row in kTellingMembers. A new list type needs one as
  // well, or its records could pass unnoticed as another document.
  return {"actionQueue",
          "action",
          "catalog",
          "consent",
          "currency",
          "gameContent",
          "achievement",
          "dailyObjectiveConfiguration",
          "dailyObjectiveDefinition",
          "store",
          "leaderboard",
          "lootTable"};
}

void ContentUpdateController::CheckDocument(std::string_view contentType, std::string_view text) const {
  GameDefinitions::Check(contentType, text);
  if (contentType == "gameContent") return;  // It is no list, and no other document can be read as this one.
  const Json document = Json::parse(text);
  CheckIsNoOtherDocument(contentType, document["result"].list());
  if (contentType == "consent") CheckConsents(document["result"]);
}

Task<ContentUpdateController::SegmentationRouteType> ContentUpdateController::FetchSegmentationRouteAsync(
    std::shared_ptr<Aldoran::Vantor::Core::VantorCore> core) {
  const auto request = core->CreateRequest<Aldoran::Vantor::API::Config::GetConfigItemRaw>();
  if (!request) co_return SegmentationRouteType::Undefined;
  request->data.path.keyName = "useDDNASegmentationRoute";
  co_await request->Send();
  // The view below points into the answer, which the request held by this coroutine keeps alive.
  // After a failure the answer is null and the route is Undefined, as for a text such as "yes"; "
  // TRUE " gives DDNA.
  const Text* answer = request->GetSuccess();
  const std::string_view usesDDNA = answer ? trim(*answer) : "";
  if (equalsIgnoringCase(usesDDNA, "true")) co_return SegmentationRouteType::DDNA;
  co_return equalsIgnoringCase(usesDDNA, "false") ? SegmentationRouteType::Vantor
                                                  : SegmentationRouteType::Undefined;
}

}  // namespace Tessarin

template struct reflect::Class<Tessarin::ContentUpdateController>;
