#include "framework/NetworkService/Wrapper/WebRequestOperationProvider.h"

#include "engine/reflection/Class.h"
#include "framework/NetworkService/Wrapper/WebRequestOperation.h"

namespace Aldoran::Network::Wrapper {

std::shared_ptr<IRequestOperation> WebRequestOperationProvider::CreateOperation() {
  return std::make_shared<WebRequestOperation>();
}

}  // namespace Aldoran::Network::Wrapper

template struct reflect::Class<Aldoran::Network::Wrapper::WebRequestOperationProvider>;
