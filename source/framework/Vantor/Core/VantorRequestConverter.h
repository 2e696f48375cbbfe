#pragma once
#include "engine/tasks/Service.h"
#include "framework/NetworkService/RequestConverter.h"

namespace Aldoran::Vantor::Core {

// The backend packs what an endpoint gives together with what else has changed:
//
//   {"response": …, "dataUpdated": {…}, "dataDeleted": {…}, "gameSpecificData": …}
//
// An object without "response" is itself what the endpoint gives. Errors come bare, as API::Models::Error
// unless the endpoint names a failure type of its own.
class VantorRequestConverter : public Service, public Network::RequestConverter {
 protected:
  void ConvertJSONResponse(std::string_view text, bool isError, Network::RequestResponse& response,
                           const Network::IJSONSerializer& serializer) const override;
};

}  // namespace Aldoran::Vantor::Core
