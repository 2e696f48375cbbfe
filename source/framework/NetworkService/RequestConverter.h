#pragma once
#include "framework/NetworkService/INetworkConfig.h"
#include "framework/NetworkService/IRequestOperation.h"
#include "framework/NetworkService/RequestDefinition.h"

namespace Aldoran::Network {

class IJSONSerializer;

// Turns a request into what goes over the wire, and what comes back into the request's response. Derive from
// it to add to every request, or to read answers that come in another form.
class RequestConverter {
 public:
  virtual ~RequestConverter() = default;

  // None when the request can't be sent: a required value or the configuration's end point is missing, or a
  // path value would lead to another path.
  virtual std::optional<RawRequest> ConvertRequest(const RequestDefinition& definition,
                                                   INetworkConfig& config, const Headers& sessionHeaders,
                                                   const IJSONSerializer& serializer) const;

  // Of a finished operation. An answer that can't be read leaves no value.
  void ConvertResponse(const IRequestOperation& operation, RequestDefinition& definition,
                       const IJSONSerializer& serializer) const;

 protected:
  // isError: the text comes with an HTTP error status.
  virtual void ConvertJSONResponse(std::string_view text, bool isError, RequestResponse& response,
                                   const IJSONSerializer& serializer) const;
};

}  // namespace Aldoran::Network
