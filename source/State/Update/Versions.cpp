/*
 * Requests this build's entries from the version table and stores the four versions in statics,
 * which the getters expose. Keys builds the entry names, and the same struct serves both the query
 * and the lookup in the answer, so the two can't drift apart. A failed request, or an answer that
 * is no list, leaves the stored versions as they were.
 */
#include "State/Update/Versions.h"

#include <fmt/format.h>

#include "Utilities/Logging/Loggers.h"
#include "engine/device/Device.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Unicode.h"
#include "framework/AddressableAssets/Settings.h"
#include "framework/Build/Version.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/API/Config.h"
#include "framework/Vantor/Core/VantorCore.h"

namespace Tessarin {
namespace {

using Aldoran::Vantor::Core::VantorCore;

// Used twice: as the start of each entry name and as the key in the path of the request, whose
// query therefore leaves it out.
constexpr std::string_view kGetBatchVersionPrefix = "VER_";
// An answer that is no JSON doesn't count as a network error, but without the table the session would have no
// downloads, so it is requested again.
constexpr int kTriesForAReadableTable = 3;

std::string GetKeyOfAllBuilds(std::string_view kind, const Versions::Client& client) {
  // Kind CONTENT, platform IOS, environment "live" and version 1.4.2 give
  // VER_CONTENT_IOS_LIVE_1.4.2. Only the environment is put in upper case; the platform must
  // already be spelled as in the table.
  return fmt::format("{}{}_{}_{}_{}", kGetBatchVersionPrefix, kind, client.platform,
                     upperCase(client.environment), client.appVersion);
}
std::string GetKeyOfBuild(std::string_view kind, const Versions::Client& client) {
  return GetKeyOfAllBuilds(kind, client) + '_' + client.buildVersion;
}
// Only content and bundle names go through this choice. An empty build version selects the shorter
// name, which has no trailing underscore.
std::string GetKey(std::string_view kind, const Versions::Client& client) {
  return client.buildVersion.empty() ? GetKeyOfAllBuilds(kind, client) : GetKeyOfBuild(kind, client);
}

std::string GetAssetEnvironment() {
  const auto settings =
      Resolver::GetInstance<Aldoran::ISettingsProvider<Aldoran::AddressableAssets::Settings>>();
  const auto config = settings->Get()->GetActiveConfig();
  // With no active configuration the environment part is empty, and the names built from it have
  // two underscores in a row, as in VER_BUNDLE_IOS__1.4.2.
  return config ? config->GetId() : "";
}

// The names of this build's entries in the table, for one platform.
struct Keys {
  Keys(const std::string& platform, const VantorCore& core) {
    const auto in = [&](const std::string& environment, const std::string& build) {
      return Versions::Client{platform, environment, Device::facts().version, build};
    };
    // Two environments are in play: content and sprites are looked up under that of the backend,
    // bundles and localisation under that of the asset settings. Swapping them would ask for
    // another environment's entries.
    const std::string backend = core.GetConfig()->GetId();
    const std::string assets = GetAssetEnvironment();
    const std::string build = Aldoran::Build::Version::GetBuildVersion();
    content = Versions::GetContentVersionKey(in(backend, build));
    contentOfAllBuilds = Versions::GetContentVersionKey(in(backend, ""));
    bundle = Versions::GetBundleVersionKey(in(assets, build));
    bundleOfAllBuilds = Versions::GetBundleVersionKey(in(assets, ""));
    localization = Versions::GetLocalizationVersionKey(in(assets, build));
    sprites = Versions::GetCacheSpritesVersionKey(in(backend, build));
  }

  // As a request names them: without what they all begin with.
  std::string ToQuery() const {
    std::vector<std::string> endings;
    // VER_CONTENT_IOS_LIVE_1.4.2 is sent as CONTENT_IOS_LIVE_1.4.2. Cutting by length relies on
    // each key beginning with the prefix.
    for (const auto& key : {content, contentOfAllBuilds, bundle, bundleOfAllBuilds, localization, sprites})
      endings.push_back(key.substr(kGetBatchVersionPrefix.size()));
    return join(endings, ",");
  }

  std::string content, contentOfAllBuilds, bundle, bundleOfAllBuilds, localization, sprites;
};

using VersionsRequest = Aldoran::Network::RequestOf<Aldoran::Vantor::API::Config::GetConfigItem>;

std::shared_ptr<VersionsRequest> CreateRequest(VantorCore& core) {
  auto request = core.CreateRequest<Aldoran::Vantor::API::Config::GetConfigItem>();
  if (!request) throw StateError("there is no backend");
  request->data.path.keyName = kGetBatchVersionPrefix;
  request->data.query.keys = Keys("IOS", core).ToQuery() + ',' + Keys("ANDROID", core).ToQuery();
  return request;
}

// Returns the value of the first key that has one. Entries whose value is no text are ignored.
Text Find(const List<Json>& table, std::initializer_list<std::string_view> keys) {
  // The keys form the outer loop, so their order decides and not that of the table: this build's
  // own entry wins over the one for all builds even when it comes later in the list.
  for (const std::string_view key : keys)
    for (const Json& entry : table)
      if (entry["keyName"] == Json(key) && entry["value"].isText()) return entry["value"].text();
  return nullptr;
}

}  // namespace

Task<> Versions::UpdateVersionsAsync(Ref<VantorCore> vantorCore) {
  if (!vantorCore->IsValid()) throw StateError("there is no backend");
  const Keys keys("IOS", *vantorCore);  // on every platform: that is how backends are filled
  std::shared_ptr<VersionsRequest> request;
  // Each try needs a new request. A network failure ends the loop at once; only an answer without
  // a readable body is repeated. After three of those there is neither a reason nor a body, and
  // the old versions stay.
  for (int tries = 0; tries < kTriesForAReadableTable; ++tries) {
    request = CreateRequest(*vantorCore);
    co_await request->Send();
    if (request->GetFailureReason() || request->GetSuccess()) break;
  }

  // Once a list has arrived, all four versions are overwritten, so one that the table lacks
  // becomes absent instead of keeping its value from the last session.
  if (const auto reason = request->GetFailureReason()) {
    logError(fmt::format("Failed to get versions. Error Code: {}", reflect::nameOf(*reason)));
  } else if (const Json* body = request->GetSuccess(); body && body->isList()) {
    *sContentVersion = Find(body->list(), {keys.content, keys.contentOfAllBuilds});
    *sBundleVersion = Find(body->list(), {keys.bundle, keys.bundleOfAllBuilds});
    *sLocalizationVersion = Find(body->list(), {keys.localization});
    *sSpritesVersion = Find(body->list(), {keys.sprites});
  }
  // Runs after a failure too, and then shows the versions that stay in use.
  Loggers::ApplicationCore->Log("Versions content:" + *sContentVersion + " bundle:" + *sBundleVersion +
                                " loc:" + *sLocalizationVersion + " sprites:" + *sSpritesVersion);
}

std::string Versions::GetContentVersionKey(const Client& client) { return GetKey("CONTENT", client); }
std::string Versions::GetBundleVersionKey(const Client& client) { return GetKey("BUNDLE", client); }
// Localisation and sprites have no name for all builds, so their build version must be set; an
// empty one would leave an underscore at the end.
std::string Versions::GetLocalizationVersionKey(const Client& client) {
  return GetKeyOfBuild("LOCALIZATION", client);
}
std::string Versions::GetCacheSpritesVersionKey(const Client& client) {
  return GetKeyOfBuild("SPRITES", client);
}

}  // namespace Tessarin
