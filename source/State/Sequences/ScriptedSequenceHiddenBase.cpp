/*
 * Counts the hides of each interface part, so that sequences which overlap switch it only at the
 * first Hide() and at the last matching Show().
 */
#include "State/Sequences/ScriptedSequenceHiddenBase.h"

#include "Utilities/Scene/ComponentLinks.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::ScriptedSequenceHiddenCanvasGroup, Tessarin::BridgedComponent,
                               Tessarin::ScriptedSequenceHiddenCanvasGroupFields>;
template struct reflect::Class<Tessarin::ScriptedSequenceHiddenGameObject, Tessarin::BridgedComponent>;

namespace Tessarin {

void ScriptedSequenceHiddenBase::Hide() {
  if (_hiddenTimes++ == 0) SetIsHidden(true);
}

void ScriptedSequenceHiddenBase::Show() {
  if (_hiddenTimes == 0) return;
  --_hiddenTimes;
  if (_hiddenTimes == 0) SetIsHidden(false);
}

void ScriptedSequenceHiddenCanvasGroup::validate() { LinkRequired(*this, _canvasGroup, "_canvasGroup"); }

void ScriptedSequenceHiddenCanvasGroup::SetIsHidden(bool isHidden) {
  // Hide() gets here only when the count leaves 0, so alpha is still the visible value. Saving it
  // again on a nested hide would store 0 and keep the part invisible.
  if (isHidden) _lastAlphaValue = _canvasGroup->alpha;
  _canvasGroup->alpha = isHidden ? 0 : _lastAlphaValue;
  _canvasGroup->blocksTouches = !isHidden;
}

void ScriptedSequenceHiddenGameObject::SetIsHidden(bool isHidden) { object().setActive(!isHidden); }

}  // namespace Tessarin
