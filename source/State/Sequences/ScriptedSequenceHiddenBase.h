#pragma once
#include "Core/Bridge/BridgedComponentCollectionController.h"

namespace engine {
class CanvasGroup;
}

namespace Tessarin {

// A part of the interface that is hidden while a scripted sequence plays. When several play at once, it is
// shown again after the last one.
class ScriptedSequenceHiddenBase : public BridgedComponent {
 public:
  void Hide();
  // Does nothing for a part that isn't hidden, for example one that was created after the others were hidden.
  void Show();

 private:
  virtual void SetIsHidden(bool isHidden) = 0;
  int _hiddenTimes = 0;
};

struct ScriptedSequenceHiddenCanvasGroupFields {
  Ref<CanvasGroup> _canvasGroup;  // When it is null, the component on the same object is used.
};

class ScriptedSequenceHiddenCanvasGroup : public ScriptedSequenceHiddenBase,
                                          ScriptedSequenceHiddenCanvasGroupFields {
 protected:
  void validate() override;

 private:
  void SetIsHidden(bool isHidden) override;
  float _lastAlphaValue = 1;
};

// Hides the part by switching its object off.
class ScriptedSequenceHiddenGameObject : public ScriptedSequenceHiddenBase {
 private:
  void SetIsHidden(bool isHidden) override;
};

// All these parts in a session.
class ScriptedSequenceHiddenCollectionController final
    : public BridgedComponentCollectionController<ScriptedSequenceHiddenBase> {
 public:
  using BridgedComponentCollectionController::BridgedComponentCollectionController;
};

}  // namespace Tessarin
