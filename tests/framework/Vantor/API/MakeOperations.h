#pragma once
#include "framework/NetworkService/RequestDefinition.h"

namespace Aldoran::Vantor::API {

// Creates a request for each operation of the backend: those below "/management", and all others.
using Operations = std::vector<std::unique_ptr<Network::RequestDefinition>>;
Operations ManagementOperations();
Operations PlayerOperations();

template <class... TEndpoints>
Operations MakeOperations() {
  Operations all;
  for (auto make :
       {+[]() -> Network::RequestDefinition* { return new Network::DefinitionOf<TEndpoints>(); }...})
    all.emplace_back(make());
  return all;
}

}  // namespace Aldoran::Vantor::API
