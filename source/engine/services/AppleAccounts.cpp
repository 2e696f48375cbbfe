#include "engine/services/AppleAccounts.h"

#include "engine/services/Phone.h"

namespace engine {

Task<AppleAccount> AppleAccounts::signIn(std::string, std::string) {
  return answerLater([this] { return choice ? *choice : throw IoError(error); });
}

}  // namespace engine
