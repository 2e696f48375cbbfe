/*
 * Describes the requests that read a counter and increment it; both use the same path and answer
 * with a CounterDefinition.
 */
#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Progression.h"

namespace Aldoran::Vantor::API::Counter {

struct GetCounter {
  static constexpr Endpoint endpoint{Get, "/counter/{counterId}"};
  using Success = Models::CounterDefinition;
  struct Path {
    Required<Text> counterId;
  } path;
};

// Has no body or query, so a caller can't give an amount.
struct IncrementCounter {
  static constexpr Endpoint endpoint{Put, "/counter/{counterId}"};
  using Success = Models::CounterDefinition;
  struct Path {
    Required<Text> counterId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Counter
