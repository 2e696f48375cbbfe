#pragma once

namespace Aldoran::Network {

class IRequestOperation;

// Creates the operations that send a network service's requests, one for each request.
class IRequestOperationProvider {
 public:
  virtual ~IRequestOperationProvider() = default;
  virtual std::shared_ptr<IRequestOperation> CreateOperation() = 0;
};

}  // namespace Aldoran::Network
