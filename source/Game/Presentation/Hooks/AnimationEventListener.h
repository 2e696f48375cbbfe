#pragma once
#include "Data/Combat/CharacterType.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace Tessarin {

class VFXPlayer;

struct AnimationEventListenerFields {
  Ref<VFXPlayer> _vfxPlayer;
  // By default an effect for a joint uses the first list that matches its tags.
  CharacterType _characterType{};
  Text _characterId;
};

// Plays the effects of the events in animation clips, for models that are not characters, such as previews.
// Belongs on the object with the animator.
class AnimationEventListener : public Component, AnimationEventListenerFields {
 public:
  static constexpr std::string_view PlayFXDataFunctionName = "PlayFXData",
                                    IgnoreEventFunctionName = "IgnoreEvent";

  void SetVFXPlayer(Ref<VFXPlayer> player) { _vfxPlayer = std::move(player); }

  // Does nothing without a player, or if the asset is not an FXEventData.
  void PlayFXData(const Ref<Asset>& objectReferenceParameter);
  void IgnoreEvent() {}  // Receives events without an effect, because each event needs a receiver.
};

}  // namespace Tessarin
