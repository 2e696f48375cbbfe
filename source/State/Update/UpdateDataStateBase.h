#pragma once
#include "State/TessarinStateBase.h"
#include "framework/Vantor/Content/ContentUpdate.h"

namespace Tessarin {

// Updates the content documents, and continues with the localisation when the definitions have been read.
// When the update fails, the content on the device is used. When that can't be read either, the player is
// asked to try again.
class UpdateDataStateBase : public TessarinStateBase {
 protected:
  UpdateDataStateBase(Aldoran::Vantor::Content::UpdateOptions options, Transition afterLocalization);

  void OnEnter() final;
  Transition GetTransition() override;

  // Returns false when the stored documents lack something that the next states need.
  virtual bool TryReadContent();

 private:
  Task<bool> TryLoadContentAsync();
  Task<Aldoran::Vantor::Content::UpdateResult> UpdateVantorContentAsync();

  Aldoran::Vantor::Content::UpdateOptions _options;
  Transition _transitionCache;
  std::optional<Task<>> _pendingUpdate;
};

}  // namespace Tessarin
