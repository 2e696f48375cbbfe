#pragma once
#include "framework/Vantor/Economy/Operation.h"

namespace Aldoran::Vantor::Economy {

// Returns one line for each operation.
template <std::derived_from<Operation> T>
std::string Describe(const std::vector<T>& operations) {
  std::string text;
  for (const T& operation : operations) text += operation.ToString() + '\n';
  return text;
}

}  // namespace Aldoran::Vantor::Economy
