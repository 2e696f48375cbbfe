#pragma once
#include "framework/NetworkService/INetworkConfig.h"
#include "framework/NetworkService/IRequestOperation.h"
#include "framework/NetworkService/RequestDefinition.h"

namespace Aldoran::Network {

class IJSONSerializer;

// Converts a request into the bytes that are sent, and the received bytes into the request's response. Derive
// from it to add something to every request, or to read answers in another form.
class RequestConverter {
 public:
  virtual ~RequestConverter() = default;

  // Returns nullopt when the request can't be sent: a required value or the configuration's end point is
  // missing, or a path value would lead to another path.
  virtual std::optional<RawRequest> ConvertRequest(const RequestDefinition& definition,
                                                   INetworkConfig& config, const Headers& sessionHeaders,
                                                   const IJSONSerializer& serializer) const;

  // Reads the answer of a finished operation. An answer that can't be read leaves the response without a
  // value.
  void ConvertResponse(const IRequestOperation& operation, RequestDefinition& definition,
                       const IJSONSerializer& serializer) const;

 protected:
  // isError is true when the text came with an HTTP error status.
  virtual void ConvertJSONResponse(std::string_view text, bool isError, RequestResponse& response,
                                   const IJSONSerializer& serializer) const;
};

}  // namespace Aldoran::Network
