#pragma once
#include "engine/scene/Component.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}
namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

class IStoreOffer;
class UITimer;

struct FreeAttemptButtonWidgetFields {
  Ref<Button> _button;
  Ref<Label> _attemptUsageText;
  Ref<SceneObject> _attemptRefillTimerGroup;
  Ref<UITimer> _attemptRefillTimer;
};

// Starts a mission for an advert instead of stamina. This is possible only a few times in each period.
class FreeAttemptButtonWidget final : public Component, FreeAttemptButtonWidgetFields {
 public:
  Event<> OnButtonPressed, OnTimerExpired;

  // One that is paid is there also when the offer has run out.
  void Setup(std::shared_ptr<const IStoreOffer> storeOffer, bool isPaid, bool isMissionPlayable,
             Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime,
             Ref<const ILocalizationProvider> localization);
  void SetDisplayedValues(bool isMissionPlayable);
  void Cleanup();

 private:
  std::shared_ptr<const IStoreOffer> _attemptStoreOffer;
  bool _isPaid = false;
  Ref<const Aldoran::Vantor::Time::VantorTime> _vantorTime;
  Ref<const ILocalizationProvider> _localizationProvider;
};

}  // namespace Tessarin
