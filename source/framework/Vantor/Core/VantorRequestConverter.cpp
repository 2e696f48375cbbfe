/*
 * Separates an endpoint's result from the changed data that surrounds it. Errors leave early and
 * carry no changes.
 */
#include "framework/Vantor/Core/VantorRequestConverter.h"

#include "engine/reflection/Class.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Vantor/API/Models/Error.h"

namespace Aldoran::Vantor::Core {

void VantorRequestConverter::ConvertJSONResponse(std::string_view text, bool isError,
                                                 Network::RequestResponse& response,
                                                 const Network::IJSONSerializer& serializer) const {
  if (isError && response.HasFailureType()) return response.DecodeFailure(text, serializer);
  if (isError) {
    // Text that can't be read as an Error leaves the response without one.
    if (auto error = serializer.TryDeserialize<API::Models::Error>(text)) response.Set(std::move(*error));
    return;
  }
  auto envelope = serializer.TryDeserialize<Map<Json>>(text);
  // Text that isn't a map of JSON values ends here, with nothing decoded.
  if (!envelope) return;
  const Json* value = envelope->find("response");
  if (!value) return response.Decode(text, serializer);

  // Moves a map out of the local envelope. A missing key or a value that isn't an object gives an
  // empty map, so there is nothing to distribute for it.
  const auto takeChanges = [&](std::string_view key) {
    Json* data = envelope->find(key);
    return data && data->isObject() ? std::move(data->object()) : Map<Json>();
  };
  // These moves empty other entries of the envelope, so value still points to an intact "response"
  // afterwards.
  response.updatedData = takeChanges("dataUpdated");
  response.deletedData = takeChanges("dataDeleted");
  if (Json* data = envelope->find("gameSpecificData")) response.gameSpecificData = std::move(*data);
  response.Decode(*value, serializer);
}

}  // namespace Aldoran::Vantor::Core

template struct reflect::Class<Aldoran::Vantor::Core::VantorRequestConverter>;
