#pragma once
#include "State/Update/UpdateDataStateBase.h"

namespace Tessarin {

// Updates the content for a player without an account, so without any patches. Loading follows right after
// the localisation.
class AnonymousUpdateDataState final : public UpdateDataStateBase {
 public:
  AnonymousUpdateDataState();
};

}  // namespace Tessarin
