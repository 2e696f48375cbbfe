#pragma once
#include "Data/Combat/CharacterType.h"
#include "engine/assets/Asset.h"
#include "engine/scene/Component.h"

namespace Tessarin {

class VFXPlayer;

struct AnimationEventListenerFields {
  Ref<VFXPlayer> _vfxPlayer;
  // Left out, an effect for a joint takes the first list that its tags allow.
  CharacterType _characterType{};
  Text _characterId;
};

// Stands beside the animator of a figure that is no character, such as a preview, and plays the effects that the
// events of its clips carry.
class AnimationEventListener : public Component, AnimationEventListenerFields {
 public:
  static constexpr std::string_view PlayFXDataFunctionName = "PlayFXData",
                                    IgnoreEventFunctionName = "IgnoreEvent";

  void SetVFXPlayer(Ref<VFXPlayer> player) { _vfxPlayer = std::move(player); }

  // Nothing without a player, or an FXEventData.
  void PlayFXData(const Ref<Asset>& objectReferenceParameter);
  void IgnoreEvent() {}  // Events without an effect need a receiver too.
};

}  // namespace Tessarin
