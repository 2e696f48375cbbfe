#pragma once

namespace Aldoran::Network {

class IRequestOperation;

// The transport of a network service. Each request gets an operation of its own.
class IRequestOperationProvider {
 public:
  virtual ~IRequestOperationProvider() = default;
  virtual std::shared_ptr<IRequestOperation> CreateOperation() = 0;
};

}  // namespace Aldoran::Network
