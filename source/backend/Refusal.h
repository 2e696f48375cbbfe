#pragma once
#include "framework/Vantor/API/Models/Error.h"

namespace backend {

using namespace engine;
namespace API = Aldoran::Vantor::API;
namespace Models = API::Models;

// Thrown by an operation that can't be carried out. The client gets its HTTP status and error.
class Refusal : public engine::Error {
 public:
  Refusal(int httpStatus, Models::Error answer)
      : Error(answer.message), status(httpStatus), error(std::move(answer)) {}

  // For a request in which something is missing or invalid. Its type differs from that of a login that
  // reaches an unexpected account, so clients can distinguish the two.
  static Refusal ofInput(const std::string& message) {
    return {400, {"InvalidInputException", "invalidInput", message}};
  }
  static Refusal ofUnknown(const std::string& message) {
    return {404, {"NotFoundException", "notFound", message}};
  }
  // For a valid request that the player's state doesn't allow. The code names the rule.
  static Refusal ofRule(const char* code, const std::string& message) {
    return {409, {"ConflictException", code, message}};
  }

  int status;
  Models::Error error;
};

}  // namespace backend
