#include "Data/Backend/ContentUpdateController.h"

#include <charconv>

#include "Data/Backend/ContentVersionOverrideSettings.h"
#include "engine/device/Device.h"
#include "engine/reflection/Class.h"
#include "engine/text/Unicode.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/API/Config.h"
#include "framework/Vantor/Core/VantorCore.h"

namespace Tessarin {
namespace {

// "1.4.2.3b" is 1, 4, 2, 3: what follows the digits of a part doesn't count.
std::vector<std::uint64_t> GetNumbers(std::string_view id) {
  std::vector<std::uint64_t> numbers;
  for (const std::string_view part : split(id, "."))
    std::from_chars(part.data(), part.data() + part.size(), numbers.emplace_back());
  return numbers;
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
  return latest ? *latest : current;
}

std::optional<bool> ContentUpdateController::IsContentVersionValid(const Version& version) const {
  return version.id.starts_with(Device::facts().version);
}

List<Text> ContentUpdateController::GetRequiredContentTypes() const {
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

Task<ContentUpdateController::SegmentationRouteType> ContentUpdateController::FetchSegmentationRouteAsync(
    std::shared_ptr<Aldoran::Vantor::Core::VantorCore> core) {
  const auto request = core->CreateRequest<Aldoran::Vantor::API::Config::GetConfigItemRaw>();
  if (!request) co_return SegmentationRouteType::Undefined;
  request->data.path.keyName = "useDDNASegmentationRoute";
  co_await request->Send();
  const Text* answer = request->GetSuccess();
  const std::string_view usesDDNA = answer ? trim(*answer) : "";
  if (equalsIgnoringCase(usesDDNA, "true")) co_return SegmentationRouteType::DDNA;
  co_return equalsIgnoringCase(usesDDNA, "false") ? SegmentationRouteType::Vantor
                                                  : SegmentationRouteType::Undefined;
}

}  // namespace Tessarin

template struct reflect::Class<Tessarin::ContentUpdateController>;
