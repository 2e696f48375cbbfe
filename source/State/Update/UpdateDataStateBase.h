#pragma once
#include "State/TessarinStateBase.h"
#include "framework/Vantor/Content/ContentUpdate.h"

namespace Tessarin {

// Brings the content documents up to date, and goes on to the localisation once the game has its definitions.
// When the update fails, the content that lies on the device serves. When there is none that can be read, the
// player is asked to try again.
class UpdateDataStateBase : public TessarinStateBase {
 protected:
  UpdateDataStateBase(Aldoran::Vantor::Content::UpdateOptions options, Transition afterLocalization);

  void OnEnter() final;
  Transition GetTransition() override;

  virtual bool TryReadContent();  // False when the stored documents lack something that the next states need.

 private:
  Task<bool> TryLoadContentAsync();
  Task<Aldoran::Vantor::Content::UpdateResult> UpdateVantorContentAsync();

  Aldoran::Vantor::Content::UpdateOptions _options;
  Transition _transitionCache;
  std::optional<Task<>> _pendingUpdate;
};

}  // namespace Tessarin
