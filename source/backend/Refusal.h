#pragma once
#include "framework/Vantor/API/Models/Error.h"

namespace backend {

using namespace engine;
namespace API = Aldoran::Vantor::API;
namespace Models = API::Models;

// Thrown by an operation that can't be carried out. The client gets the HTTP status and the error.
class Refusal : public engine::Error {
 public:
  Refusal(int httpStatus, Models::Error answer)
      : Error(answer.message), status(httpStatus), error(std::move(answer)) {}

  // Something in the request is missing or has no sense. The type is another one than that of a login which
  // reaches an unexpected account: clients tell the two apart by it.
  static Refusal ofInput(const std::string& message) {
    return {400, {"InvalidInputException", "invalidInput", message}};
  }
  static Refusal ofUnknown(const std::string& message) {
    return {404, {"NotFoundException", "notFound", message}};
  }
  // The request is understood, but the player's state doesn't allow it. The code names the rule.
  static Refusal ofRule(const char* code, const std::string& message) {
    return {409, {"ConflictException", code, message}};
  }

  int status;
  Models::Error error;
};

}  // namespace backend
