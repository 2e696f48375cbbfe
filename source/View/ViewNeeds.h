/*
 * Gives each service an interface of its own, with a setter, a getter and one stored Ref. A view
 * inherits the interfaces it needs, and the setters fill them after loading. Until then the
 * getters return null Refs, so code that runs earlier can't count on a service.
 */
#pragma once
#include "framework/Names.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}

// Base classes by which a view tells what it needs. Its UI subsystem passes these services to the view after
// loading it:
//
//   class ToastView : public TessarinView, public ILocalizedView, public ISessionSpriteView
//
// Persistent views only get the texts.
namespace Tessarin {

// Declarations are enough to hold a Ref here. Code that calls a service has to include its full
// definition.
class VantorGameDefinitionDataController;
class BlurredScreenshotter;
class CustomerSupportController;
class RewardController;
class SpritesContainer;
class TooltipControllerBehaviour;
class UserDataController;

// Each service type makes a separate base class, so a view with several needs holds a separate
// _given for each.
template <class T>
class ViewNeed {
 public:
  // Makes the destructors of all interfaces below virtual too.
  virtual ~ViewNeed() = default;

 protected:
  // The interfaces inherit this privately, so a view can't reach it directly and has to use the
  // getter.
  Ref<T> _given;
};

class ILocalizedView : ViewNeed<ILocalizationProvider> {
 public:
  // A view may override this to react when the service arrives. The override has to call this
  // version, or the getter stays null.
  virtual void SetLocalizationProvider(Ref<ILocalizationProvider> given) { _given = std::move(given); }
  // Returns a reference to the stored Ref, which shows a later replacement and is valid only as
  // long as the view.
  const auto& GetLocalizationProvider() const { return _given; }
};

class IUserDataView : ViewNeed<UserDataController> {
 public:
  virtual void SetUserDataController(Ref<UserDataController> given) { _given = std::move(given); }
  const auto& GetUserDataController() const { return _given; }
};

class ISessionSpriteView : ViewNeed<SpritesContainer> {
 public:
  virtual void SetSessionSpritesContainer(Ref<SpritesContainer> given) { _given = std::move(given); }
  const auto& GetSessionSpritesContainer() const { return _given; }
};

class IGameContentView : ViewNeed<VantorGameDefinitionDataController> {
 public:
  virtual void SetGameDefinitionDataController(Ref<VantorGameDefinitionDataController> given) {
    _given = std::move(given);
  }
  const auto& GetGameDefinitionDataController() const { return _given; }
};

class ITimeView : ViewNeed<Aldoran::Vantor::Time::VantorTime> {
 public:
  virtual void SetVantorTime(Ref<Aldoran::Vantor::Time::VantorTime> given) { _given = std::move(given); }
  const auto& GetVantorTime() const { return _given; }
};

class IRewardView : ViewNeed<RewardController> {
 public:
  virtual void SetRewardController(Ref<RewardController> given) { _given = std::move(given); }
  const auto& GetRewardController() const { return _given; }
};

// Nothing in it is limited to popups.
class ICustomerSupportPopup : ViewNeed<CustomerSupportController> {
 public:
  virtual void SetCustomerSupportController(Ref<CustomerSupportController> given) {
    _given = std::move(given);
  }
  const auto& GetCustomerSupportController() const { return _given; }
};

class IBlurredView : ViewNeed<BlurredScreenshotter> {
 public:
  virtual void SetBlurredScreenshotter(Ref<BlurredScreenshotter> given) { _given = std::move(given); }
  const auto& GetBlurredScreenshotter() const { return _given; }
};

class ITooltipControllerView : ViewNeed<TooltipControllerBehaviour> {
 public:
  virtual void SetTooltipController(Ref<TooltipControllerBehaviour> given) { _given = std::move(given); }
  // Test the result for null if the view may be used before the setter was called.
  const auto& GetTooltipController() const { return _given; }
};

}  // namespace Tessarin
