/*
 * Brings the advertising and attribution ids that the backend stores for a player up to date. It
 * reads the stored state, works out the ids that should be there now, and writes them if they
 * differ or if nothing is stored yet. Without permission to track, the new ids are empty, which
 * clears those stored earlier.
 */
#include "State/Loading/ThirdPartyIds.h"

#include "Data/Backend/BackendCore.h"
#include "Data/Models/PlayerStates.h"
#include "State/Errors/ErrorHandler.h"
#include "engine/services/AdvertisingId.h"
#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Vantor/API/Models/Error.h"
#include "framework/Vantor/API/Players.h"

namespace Tessarin {
namespace {

using namespace Aldoran::Vantor::API;
using StoredIds = Models::SplinteredState;

constexpr const char* kThirdPartyIdsState = "thirdpartyIds";
constexpr const char* kNotFoundError = "splinteredStateNotFound";

// Returns nullopt when the backend has not answered, and a state without data when it has none yet.
Task<std::optional<StoredIds>> ReadStoredIds(std::shared_ptr<BackendCore> backendCore, Text playerId) {
  const auto request = backendCore->CreateRequest<Players::GetSplinteredStates>();
  request->data.path = {playerId, Text(kThirdPartyIdsState), Text(kThirdPartyIdsState)};
  co_await BackendCore::Send(request, &ErrorHandler::SilentRetryHandler);
  if (const StoredIds* stored = request->GetSuccess()) co_return *stored;
  const auto* error = request->GetDefinition().response.Get<Models::Error>();
  // Only this error means that there is no state yet. After any other failure the stored ids are
  // unknown, and the caller must not overwrite them.
  if (!error || error->localizationCode != kNotFoundError) co_return std::nullopt;
  co_return StoredIds{.userId = playerId, .version = 1};
}

Task<ThirdPartyIdsData> RefreshIds(ThirdPartyIdsData ids) {
  const auto request = phone<AdvertisingId>().request();
  // Where no advertising id can be requested, the known ids stay and count as unchanged.
  if (!request) co_return ids;
  ids.gaid = (co_await *request).id;
  ids.appsflyer_id = Attribution::installId();
  co_return ids;
}

}  // namespace

Task<> UpdateThirdPartyIdsAsync(std::shared_ptr<BackendCore> backendCore,
                                std::shared_ptr<const Network::IJSONSerializer> serializer, Text playerId,
                                bool isTrackingAllowed) {
  const std::optional<StoredIds> stored = co_await ReadStoredIds(backendCore, playerId);
  if (!stored) co_return;
  const auto known =
      serializer->TryDeserialize<ThirdPartyIdsData>(stored->data).value_or(ThirdPartyIdsData());
  ThirdPartyIdsData ids;
  if (isTrackingAllowed) ids = co_await RefreshIds(known);
  // Empty ids equal the default for a state without data, so the second test is needed to create
  // that state the first time.
  if (ids == known && !stored->data.isNull()) co_return;

  const auto request = backendCore->CreateRequest<Players::UpsertSplinteredState>();
  request->data.path = {playerId, Text(kThirdPartyIdsState), Text(kThirdPartyIdsState)};
  // Sends back the versions that were read. A new state starts with version 1.
  request->data.body = Models::UpsertSplinteredState{
      .version = stored->version, .schemaVersion = stored->schemaVersion, .data = reflect::toValue(ids)};
  co_await request->Send();
}

}  // namespace Tessarin
