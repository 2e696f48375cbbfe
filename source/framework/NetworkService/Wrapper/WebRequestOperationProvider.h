#pragma once
#include "engine/tasks/Service.h"
#include "framework/NetworkService/IRequestOperationProvider.h"

namespace Aldoran::Network::Wrapper {

class WebRequestOperationProvider final : public Service, public IRequestOperationProvider {
 public:
  std::shared_ptr<IRequestOperation> CreateOperation() override;
};

}  // namespace Aldoran::Network::Wrapper
