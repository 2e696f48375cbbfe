/*
 * Stores the services of a page and ends its subscriptions when it closes.
 */
#include "View/Settings/SettingsTab.h"

#include "engine/scene/SceneObject.h"

template struct reflect::Class<Tessarin::SettingsTab, engine::Component, Tessarin::SettingsTabFields>;

namespace Tessarin {

void SettingsTab::Setup(Ref<ILocalizationProvider> localizationProvider,
                        Ref<VantorGameDefinitionDataController> gameContentController, const Services&) {
  // A derived page must call this before it subscribes, as a repeated Setup() drops the old
  // subscriptions here.
  StopListening();
  _localizationProvider = std::move(localizationProvider);
  _gameDataController = std::move(gameContentController);
}

void SettingsTab::Teardown() {
  StopListening();
  object().setActive(false);
}

}  // namespace Tessarin
