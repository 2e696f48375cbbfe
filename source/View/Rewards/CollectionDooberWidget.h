#pragma once
#include "engine/assets/Sprite.h"
#include "engine/reflection/List.h"
#include "engine/scene/Component.h"

namespace engine {
class Picture;
class Transform;
}  // namespace engine

namespace Tessarin {

class DooberPositionTweener;
class TriggerSFX;
struct PositionTweenerConfiguration;

struct CollectionDooberWidgetFields {
  Ref<DooberPositionTweener> _tweener;  // Stands on the flying object.
  Ref<TriggerSFX> _triggerSFX;
  List<Ref<Picture>> _icons;  // They fly together, and all show the reward.
  float _delayInSeconds = 0.5f;
};

// A reward's icon that flies to its counter, always along the way of one configuration.
class CollectionDooberWidget final : public Component, CollectionDooberWidgetFields {
 public:
  // With the configuration's id, if that asks for it. A flight that is killed counts as finished, whether or not it
  // has left already: counters rely on one report for each flight.
  Event<const Text&> OnDooberFinished;

  void Init(Ref<const PositionTweenerConfiguration> config);
  void Teardown();

  // Waits a moment at the start and then flies. Without a start target it begins where the configuration says.
  // False when it has nowhere to go, or is flying already.
  bool ShowDoober(bool playSFX, Ref<const Transform> startTarget, Ref<const Transform> endTarget,
                  const Ref<Sprite>& icon);
  void KillDoober();
  bool CanShowDoober(int amount) const;  // Some configurations are only for large or small amounts.

 protected:
  void onCreated() override;

 private:
  Steps Fly(Ref<const Transform> endTarget);
  bool IsWaiting() const;
  void ReportEnd();

  std::shared_ptr<Routine> _flight;
};

}  // namespace Tessarin
