#pragma once
#include "framework/Names.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}

// A view says by its bases what it needs, and its UI subsystem gives it that when it is loaded:
//
//   class ToastView : public TessarinView, public ILocalizedView, public ISessionSpriteView
//
// Persistent views get the texts only.
namespace Tessarin {

class GameDefinitionDataController;
class IBlurredScreenshotter;
class ICustomerSupportController;
class RewardController;
class SpritesContainer;
class TooltipControllerBehaviour;
class UserDataController;

template <class T>
class ViewNeed {
 public:
  virtual ~ViewNeed() = default;

 protected:
  Ref<T> _given;
};

class ILocalizedView : ViewNeed<ILocalizationProvider> {
 public:
  virtual void SetLocalizationProvider(Ref<ILocalizationProvider> provider) { _given = std::move(provider); }
  const Ref<ILocalizationProvider>& GetLocalizationProvider() const { return _given; }
};

class ISessionSpriteView : ViewNeed<SpritesContainer> {
 public:
  virtual void SetSessionSpritesContainer(Ref<SpritesContainer> container) { _given = std::move(container); }
  const Ref<SpritesContainer>& GetSessionSpritesContainer() const { return _given; }
};

class ICustomerSupportPopup : ViewNeed<ICustomerSupportController> {
 public:
  virtual void SetCustomerSupportController(Ref<ICustomerSupportController> support) {
    _given = std::move(support);
  }
  const Ref<ICustomerSupportController>& GetCustomerSupportController() const { return _given; }
};

}  // namespace Tessarin
