#include "Game/Presentation/OwnedFX.h"

#include "Game/Characters/CharacterBase.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Pooling/Poolable.h"

namespace Tessarin {

Task<> OwnedFX::PlayAsync(const FXData& fxData, CharacterBase& character) {
  if (!_objects) _objects = std::make_shared<FXObjects>();
  return FxHelper::TriggerFXAsync(fxData, &character, _objects);
}

void OwnedFX::Remove() {
  if (!_objects) return;
  for (const Ref<SceneObject>& object : std::exchange(*_objects, {}))
    if (object) ReturnToPoolOrDestroy(*object);
}

void OwnedFX::Forget() {
  if (_objects) _objects->clear();
}

}  // namespace Tessarin
