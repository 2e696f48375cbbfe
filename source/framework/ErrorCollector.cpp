#include "framework/ErrorCollector.h"

namespace Aldoran {

namespace {

std::string Describe(const std::vector<std::exception_ptr>& errors) {
  std::string text = std::to_string(errors.size()) + " errors";
  for (const auto& error : errors) text += "; " + errorText(error);
  return text;
}

}  // namespace

AggregateError::AggregateError(std::vector<std::exception_ptr> errors)
    : Error(Describe(errors)), Errors(std::move(errors)) {}

std::exception_ptr ErrorCollector::ToException() const {
  if (_errors.empty()) return nullptr;
  return _errors.size() == 1 ? _errors.front() : std::make_exception_ptr(AggregateError(_errors));
}

void ErrorCollector::Throw() const {
  if (const auto error = ToException()) std::rethrow_exception(error);
}

}  // namespace Aldoran
