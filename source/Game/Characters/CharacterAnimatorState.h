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
  Text _stateName;  // The name of the state that it stands on.
};

// Stands on each state of the characters' animator graph. It tells the AnimationBehaviour which clip is playing, and
// fires that clip's events: effects, and the projectiles of the ability in use.
//
// Layers come in pairs, the even one for the combat stance and the odd one for the relaxed; only the layer of the
// present stance acts. Layers 0 and 1 move the whole body. Layers 2 and 3 keep the legs going under a clip that
// leaves them alone.
class CharacterAnimatorState : public BaseAnimatorState, CharacterAnimatorStateFields {
 public:
  // How far the events of a state have been fired. All its layers share one.
  struct Info {
    std::size_t EventIndex = 0;  // The event that comes next.
    int Cycle = 0;
  };

  // The record has to live as long as the animation behaviour does.
  void Connect(AnimationBehaviour& animationBehaviour, Info& stateInfo);
  std::int32_t GetStateId() const;  // 0 when its name is not that of a character state.

  // Removes the effects and posts the sounds that wait for the end of the state. The object is the animator's.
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
  std::vector<const AnimationClipInfo*> _animationClipInfos;  // Kept only to reuse its memory.
  OwnedFX _vfxGameObjectsToDeleteOnStateChange;
  std::vector<Text> _soundEventsToPlayOnStateChange;
};

}  // namespace Tessarin
