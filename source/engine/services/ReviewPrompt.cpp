/*
 * Simulates a review request in two steps: requestTicket() issues a new id, and launch() accepts
 * only the latest one, once.
 */
#include "engine/services/ReviewPrompt.h"

#include "engine/core/Guid.h"
#include "engine/services/Phone.h"

namespace engine {

Task<std::string> ReviewPrompt::requestTicket() {
  return answerLater([this] {
    if (!error.empty()) throw IoError(error);
    return ticket_ = newGuid();
  });
}

Task<> ReviewPrompt::launch(std::string ticket) {
  return answerLater([this, ticket = std::move(ticket)] {
    if (!error.empty()) throw IoError(error);
    // ticket_ is empty before the first request and after a launch, so an empty ticket would match
    // it.
    if (ticket.empty() || ticket != ticket_) throw ArgumentError("the ticket has been used");
    ticket_.clear();
    ++timesLaunched;
    logInfo("The shop asks for a review");
  });
}

}  // namespace engine
