#include "Game/Presentation/FxHelper.h"
#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "engine/animation/Animator.h"
#include "engine/animation/StateBehaviour.h"

namespace Tessarin {

struct FootstepsFields {
  Text _soundEvent;
  float _slowestSpeed = 0.15f;  // Normalised. Below it the feet only shuffle.
};

// Belongs to an animator state in which a model walks. Plays a sound for each step: at the start and in the
// middle of each cycle.
class Footsteps final : public StateBehaviour, FootstepsFields {
 public:
  void onUpdate(SceneObject& object, const StateInfo& state, int) override {
    const int step = toInt(2 * state.normalizedTime);
    if (std::exchange(_step, step) == step) return;
    const auto* animator = object.find<Animator>();
    if (animator &&
        animator->getFloat(CharacterAnimationUtils::FloatParameter::NormalizedMovementSpeed) >= _slowestSpeed)
      FxHelper::TriggerSoundEvent(_soundEvent, &object);
  }

 private:
  int _step = 0;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::Footsteps, engine::StateBehaviour, Tessarin::FootstepsFields>;
