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
  Ref<DooberPositionTweener> _tweener;  // A component of the flying object.
  Ref<TriggerSFX> _triggerSFX;
  List<Ref<Picture>> _icons;  // They all show the reward, and fly together.
  float _delayInSeconds = 0.5f;
};

// The icon of a reward that flies to its counter. Each widget belongs to one configuration of such flights.
class CollectionDooberWidget final : public Component, CollectionDooberWidgetFields {
 public:
  // Passes the configuration's id if the configuration says so. Also raised for a flight that is stopped,
  // even before its start: counters expect one event for each flight.
  Event<const Text&> OnDooberFinished;

  void Init(Ref<const PositionTweenerConfiguration> config);
  void Teardown();

  // Starts the flight after a short delay. If the start is null, the icon starts where the configuration
  // says. Returns false without a target, or if the icon is flying already.
  bool ShowDoober(bool playSFX, Ref<const Transform> startTarget, Ref<const Transform> endTarget,
                  const Ref<Sprite>& icon);
  void KillDoober();
  bool CanShowDoober(int amount) const;  // Some configurations are only for small or for large amounts.

 protected:
  void onCreated() override;

 private:
  Steps Fly(Ref<const Transform> endTarget);
  bool IsWaiting() const;
  void ReportEnd();

  std::shared_ptr<Routine> _flight;
};

}  // namespace Tessarin
