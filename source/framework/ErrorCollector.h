#pragma once
#include "engine/core/Error.h"

namespace Aldoran {

class AggregateError : public Error {
 public:
  explicit AggregateError(std::vector<std::exception_ptr> errors);
  const std::vector<std::exception_ptr> Errors;  // In the order in which they occurred.
};

// Runs steps that all have to run, even if some of them fail:
//
//   ErrorCollector errors;
//   errors.Try([&] { StopListening(); });
//   errors.Try([&] { ReleaseAssets(); });
//   errors.Throw();
class ErrorCollector {
 public:
  template <class Step>
  void Try(const Step& step) {
    try {
      step();
    } catch (...) { _errors.push_back(std::current_exception()); }
  }

  std::exception_ptr ToException() const;  // Returns null, the only error, or an AggregateError.
  void Throw() const;                      // Throws the result of ToException(), unless that is null.

 private:
  std::vector<std::exception_ptr> _errors;
};

}  // namespace Aldoran
