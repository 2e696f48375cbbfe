#pragma once
#include "State/Update/UpdateDataStateBase.h"

namespace Tessarin {

// Updates the content for an account, with this player's patches. The mandatory consent follows after the
// localisation.
class UpdateDataState final : public UpdateDataStateBase {
 public:
  UpdateDataState();

 private:
  bool TryReadContent() override;
};

}  // namespace Tessarin
