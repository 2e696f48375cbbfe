#pragma once
#include "Data/Backend/BackendCore.h"
#include "Data/Requests/Challenges.h"

namespace Tessarin {

// Fetches the daily objectives. Requests from several callers run one after the other.
inline Task<> FetchDailyObjectivesAsync(std::shared_ptr<BackendCore> backendCore) {
  const auto request = backendCore->CreateRequest<GetAllDailyObjectivesRequest>();
  request->RegisterLock(GetAllDailyObjectivesRequest::kLock);
  co_await backendCore->ManagedSend(request);
}

}  // namespace Tessarin
