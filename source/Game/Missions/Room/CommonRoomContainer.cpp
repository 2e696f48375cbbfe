#include "Game/Missions/Room/CommonRoomContainer.h"

#include "Game/Input/ActionModeInputProcessor.h"
#include "Game/Presentation/Cameras/CameraScreenFX.h"
#include "Utilities/Scene/ComponentLinks.h"

template struct reflect::Class<Tessarin::CommonRoomContainer, engine::Component,
                               Tessarin::CommonRoomContainerFields>;

namespace Tessarin {

void CommonRoomContainer::validate() { LinkRequired(*this, _inputProcessor, "_inputProcessor"); }

}  // namespace Tessarin
