/*
 * Gathers the joystick widgets below the screen interface during validation and hands the
 * container's input processor to each of them on creation.
 */
#include "Game/Missions/Room/CommonRoomContainer.h"

#include "Game/Input/ActionModeInputProcessor.h"
#include "Game/Presentation/Cameras/CameraScreenFX.h"
#include "Game/Presentation/Widgets/ActionModeJoystickWidget.h"
#include "Game/Presentation/Widgets/FloatingCombatTextPooler.h"
#include "Game/Presentation/Widgets/FloatingRewardTextPooler.h"
#include "Game/Presentation/Widgets/GameScreenCanvasController.h"
#include "Utilities/Scene/ComponentLinks.h"

template struct reflect::Class<Tessarin::CommonRoomContainer, engine::Component,
                               Tessarin::CommonRoomContainerFields>;

namespace Tessarin {

void CommonRoomContainer::validate() {
  LinkRequired(*this, _inputProcessor, "_inputProcessor");
  // Without a screen transform the joystick list keeps the entries it had.
  if (!_screenUITransform) return;
  // Emptied first, so that repeated validation doesn't list a widget twice.
  _joystickWidgets.clear();
  for (auto* stick : _screenUITransform->object().findAllBelow<ActionModeJoystickWidget>(Search::All))
    _joystickWidgets.push_back(stick);
}

void CommonRoomContainer::onCreated() {
  for (const Ref<ActionModeJoystickWidget>& stick : _joystickWidgets) stick->InputProcessor = _inputProcessor;
}

}  // namespace Tessarin
