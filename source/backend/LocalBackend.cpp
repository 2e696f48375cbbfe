/*
 * Connects one Backend to two HTTP servers, one for the game's requests and one for its documents;
 * both handlers are passed through over together with the optional network settings.
 */
#include "backend/LocalBackend.h"

namespace backend {

// The handlers use backend_, which is declared before the servers and so is created before them
// and destroyed after them.
LocalBackend::LocalBackend(BackendSettings settings, std::optional<BadNetworkSettings> badNetwork)
    : backend_(std::move(settings)),
      server_(over(badNetwork, [this](const ServerRequest& request) { return backend_.answer(request); })),
      documents_(over(badNetwork, [this](const ServerRequest& request) {
        return backend_.documents().answer(request);
      })) {
  logInfo("A local backend stands in for the game's server at " + url());
}

}  // namespace backend
