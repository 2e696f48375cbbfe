/*
 * Prepares a request's operation for one more try by giving it a last resort that always agrees.
 */
#include "Data/Backend/SecondTry.h"

#include "Data/Backend/TessarinWebRequestOperation.h"

namespace Tessarin {

void AllowSecondTry(Network::Request& request) {
  request.Pend();
  auto* operation = dynamic_cast<TessarinWebRequestOperation*>(request.GetOperation());
  if (!operation) return;
  operation->ExpectJson();
  operation->SetLastResort([]() -> Task<bool> { co_return true; });
}

}  // namespace Tessarin
