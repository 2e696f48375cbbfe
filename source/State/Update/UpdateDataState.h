#pragma once
#include "State/Update/UpdateDataStateBase.h"

namespace Tessarin {

// For an account: the content with this player's patches. The mandatory consent follows the localisation.
class UpdateDataState final : public UpdateDataStateBase {
 public:
  UpdateDataState();

 private:
  bool TryReadContent() override;
};

}  // namespace Tessarin
