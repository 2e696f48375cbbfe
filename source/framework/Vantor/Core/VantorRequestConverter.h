#pragma once
#include "engine/tasks/Service.h"
#include "framework/NetworkService/RequestConverter.h"

namespace Aldoran::Vantor::Core {

// The backend sends an endpoint's result together with other changed data:
//
//   {"response": …, "dataUpdated": {…}, "dataDeleted": {…}, "gameSpecificData": …}
//
// An object without "response" is itself the result. An error is sent alone: as API::Models::Error, unless
// the endpoint names a failure type of its own.
class VantorRequestConverter : public Service, public Network::RequestConverter {
 protected:
  void ConvertJSONResponse(std::string_view text, bool isError, Network::RequestResponse& response,
                           const Network::IJSONSerializer& serializer) const override;
};

}  // namespace Aldoran::Vantor::Core
