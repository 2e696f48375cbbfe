/*
 * Turns the events of animation clips into effects: an event calls PlayFXData() with its asset,
 * and the data in that asset is passed on to FxHelper.
 */
#include "Game/Presentation/Hooks/AnimationEventListener.h"

#include "Data/Animation/AnimationEventData.h"
#include "Game/Presentation/FxHelper.h"
#include "Game/Presentation/VFXPlayer.h"
#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::AnimationEventListener, engine::Component,
                               Tessarin::AnimationEventListenerFields>;
template struct engine::Callable<&Tessarin::AnimationEventListener::PlayFXData>;
template struct engine::Callable<&Tessarin::AnimationEventListener::IgnoreEvent>;

namespace Tessarin {

void AnimationEventListener::PlayFXData(const Ref<Asset>& objectReferenceParameter) {
  const auto* event = dynamic_cast<const FXEventData*>(objectReferenceParameter.get());
  if (!event || !_vfxPlayer) return;
  Transform& figure = _vfxPlayer->transform();
  // The effect starts at the player's transform, not at this object. Player, type and id are
  // passed explicitly, because there may be no character to take them from.
  FxHelper::TriggerFX(
      event->Data, &figure, figure.position(),
      {.VFXPlayer = _vfxPlayer, .CharacterType = _characterType, .CharacterId = _characterId});
}

}  // namespace Tessarin
