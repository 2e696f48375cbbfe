#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"

namespace engine {
class CanvasGroup;
}

namespace Tessarin {

// A part of the interface that is out of sight while a scripted sequence plays. Several may play at once: the part comes
// back with the last one.
class ScriptedSequenceHiddenBase : public BridgedComponent {
 public:
  void Hide();
  void Show();  // Nothing for a part that isn't hidden, such as one that has come after the others were.

 private:
  virtual void SetIsHidden(bool isHidden) = 0;
  int _hiddenTimes = 0;
};

struct ScriptedSequenceHiddenCanvasGroupFields {
  Ref<CanvasGroup> _canvasGroup;  // Looked for on the same object when it is left out.
};

class ScriptedSequenceHiddenCanvasGroup : public ScriptedSequenceHiddenBase,
                                          ScriptedSequenceHiddenCanvasGroupFields {
 protected:
  void validate() override;

 private:
  void SetIsHidden(bool isHidden) override;
  float _lastAlphaValue = 1;
};

// Switches its object off.
class ScriptedSequenceHiddenGameObject : public ScriptedSequenceHiddenBase {
 private:
  void SetIsHidden(bool isHidden) override;
};

// Those of a session.
class ScriptedSequenceHiddenCollectionController final
    : public BridgedComponentCollectionController<ScriptedSequenceHiddenBase> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;
};

}  // namespace Tessarin
