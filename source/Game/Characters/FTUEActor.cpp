/*
 * Prepares a tutorial actor's visual at the start; Initialize() comes first because the shader is
 * applied to the material copies it makes.
 */
#include "Game/Characters/FTUEActor.h"

template struct reflect::Class<Tessarin::FTUEActor, engine::Component, Tessarin::FTUEActorFields>;

namespace Tessarin {

void FTUEActor::onStart() {
  if (!_characterVisual) return;
  _characterVisual->Initialize();
  _characterVisual->ApplyShader(_desiredShader, /*keepVisualQueueOverUI=*/true);
}

}  // namespace Tessarin
