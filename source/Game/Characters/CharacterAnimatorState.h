#pragma once
#include "Game/Presentation/OwnedFX.h"
#include "Utilities/Animation/BaseAnimatorState.h"

namespace engine {
struct AnimationEvent;
}

namespace Tessarin {

class AnimationBehaviour;
struct AnimationClipInfo;

struct CharacterAnimatorStateFields {
  Text _stateName;  // The name of the animator's state that it belongs to.
};

// Belongs to each state of the characters' animator graph. It reports the playing clip to the
// AnimationBehaviour, and raises the clip's events: effects, and the projectiles of the used ability.
//
// Layers come in pairs: even layers are for the combat stance and odd ones for the relaxed stance. Only the
// layers of the current stance are active. Layers 0 and 1 animate the whole body. Layers 2 and 3 keep the
// legs moving if the clip above doesn't animate them.
class CharacterAnimatorState : public BaseAnimatorState, CharacterAnimatorStateFields {
 public:
  // How many of a state's events have been raised. All layers share this record.
  struct Info {
    std::size_t EventIndex = 0;  // The index of the next event.
    int Cycle = 0;
  };

  // The record must exist as long as the animation behaviour.
  void Connect(AnimationBehaviour& animationBehaviour, Info& stateInfo);
  std::int32_t GetStateId() const;  // Returns 0 for a name that is not in the characters' graph.

  // Ends the effects and plays the sounds that belong to the end of the state. The object is that of the
  // animator.
  void EndLeftovers(SceneObject& object);

  void onEnter(SceneObject& object, const StateInfo& state, int layer) override;
  void onUpdate(SceneObject& object, const StateInfo& state, int layer) override;
  void onExit(SceneObject& object, const StateInfo& state, int layer) override;

 private:
  bool IsLayerActive(int layer) const;
  bool AreEventsLeftToOtherLayers(int layer) const;
  void RefreshClipInfo(const StateInfo& state, int layer);
  void AnnounceClip();
  void FireDueEvents(const StateInfo& state);
  void Fire(const AnimationEvent& event);
  void ForgetLeftovers();

  Ref<AnimationBehaviour> _animationBehaviour;
  Info* _stateInfo = nullptr;
  std::int32_t _stateId = 0;
  const AnimationClipInfo* _currentClipInfo = nullptr;
  std::vector<const AnimationClipInfo*> _animationClipInfos;  // A member only to reuse its memory.
  OwnedFX _vfxGameObjectsToDeleteOnStateChange;
  std::vector<Text> _soundEventsToPlayOnStateChange;
};

}  // namespace Tessarin
