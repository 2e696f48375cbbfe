/*
 * Ends a sign-in with the chosen account or, without one, with an IoError carrying error.
 */
#include "engine/services/AppleAccounts.h"

#include "engine/services/SignInPrompt.h"

namespace engine {

Task<AppleAccount> AppleAccounts::signIn(std::string, std::string) {
  return answerAfterSignIn("Apple", [this] { return choice ? *choice : throw IoError(error); });
}

}  // namespace engine
