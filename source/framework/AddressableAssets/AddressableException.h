/*
 * An error that carries, beside its message, the operation it concerns, so that a handler can
 * still read that operation's status and error.
 */
#pragma once
#include "framework/AddressableAssets/IAddressableOperation.h"

namespace Aldoran::AddressableAssets {

class AddressableException : public Error {
 public:
  AddressableException(std::shared_ptr<IBaseAddressableOperation> operation, const std::string& message)
      : Error(message), AddressableOperation(std::move(operation)) {}
  const std::shared_ptr<IBaseAddressableOperation> AddressableOperation;
};

}  // namespace Aldoran::AddressableAssets
