#pragma once
#include "engine/scene/Component.h"
#include "framework/Names.h"
#include "framework/UI/Subscriber.h"

namespace Aldoran::Notifications {
class NotificationsController;
}

namespace Tessarin {

class CustomerSupportController;
class VantorGameDefinitionDataController;

struct SettingsTabFields {
  Text _settingsTabId;  // The ids of its button's text and icon are made from it.
};

// Base of the pages of the settings. The screen calls Setup() for all pages whenever it opens, and shows one
// at a time. Teardown() ends the subscriptions that were made with Listen().
class SettingsTab : public Component, public Aldoran::UI::Subscriber, SettingsTabFields {
 public:
  struct Services {
    Ref<Aldoran::Notifications::NotificationsController> NotificationsController;
    Ref<Tessarin::CustomerSupportController> CustomerSupportController;
  };

  const Text& GetSettingsTabId() const { return _settingsTabId; }

  virtual void Setup(Ref<ILocalizationProvider> localizationProvider,
                     Ref<VantorGameDefinitionDataController> gameContentController, const Services& services);
  virtual void Teardown();

  // Closes what the page has opened on top of itself. Returns false if there is nothing to close.
  virtual bool BackRequested() { return false; }

  Event<const Text&, const Text&> OnSettingsChanged;  // Passes the setting's name and its new value.

 protected:
  const Ref<ILocalizationProvider>& GetLocalizationProvider() const { return _localizationProvider; }
  const Ref<VantorGameDefinitionDataController>& GetGameDataController() const { return _gameDataController; }

 private:
  Ref<ILocalizationProvider> _localizationProvider;
  Ref<VantorGameDefinitionDataController> _gameDataController;
};

}  // namespace Tessarin
