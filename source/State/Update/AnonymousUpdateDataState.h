#pragma once
#include "State/Update/UpdateDataStateBase.h"

namespace Tessarin {

// For a player without an account: the content as it is for everybody. Loading follows the localisation at once.
class AnonymousUpdateDataState final : public UpdateDataStateBase {
 public:
  AnonymousUpdateDataState();
};

}  // namespace Tessarin
