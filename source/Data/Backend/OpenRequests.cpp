/*
 * Keeps weak references, so that the list doesn't prolong a request's life, and drops finished
 * ones whenever another is added.
 */
#include "Data/Backend/OpenRequests.h"

#include "engine/frame/Static.h"
#include "framework/NetworkService/Request.h"

namespace Tessarin::OpenRequests {

using Aldoran::Network::Request;

static engine::Static<std::vector<std::weak_ptr<Request>>> openRequests;

void Add(const std::shared_ptr<Request>& request) {
  std::erase_if(*openRequests, [](const auto& each) { return each.expired() || each.lock()->IsDone(); });
  openRequests->push_back(request);
}

void AbortAll() {
  // The list is emptied first, so an Add during an Abort can't disturb this loop.
  for (const auto& each : std::exchange(*openRequests, {}))
    if (const auto request = each.lock()) request->Abort();
}

}  // namespace Tessarin::OpenRequests
