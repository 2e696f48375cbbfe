/*
 * Ties the component in the first scene to the game: when it is created, it runs the base set-up
 * and then starts the audio utilities, and it names TessarinApplication as the application that
 * the base class works with.
 */
#include "Application/TessarinAppBehaviour.h"

#include "Application/TessarinApplication.h"
#include "Application/TessarinSessionBehaviour.h"
#include "Core/Sound/AudioUtils.h"
#include "View/PersistentViewProvider.h"
#include "engine/reflection/Class.h"
#include "framework/QualitySettings/QualitySettingsConfiguration.h"
#include "framework/UI/ViewControllerBehaviour.h"

namespace Tessarin {

void TessarinAppBehaviour::onCreated() {
  ApplicationBehaviour::onCreated();
  _audioUtils->Initialize();
}

Aldoran::Application::BaseApplication& TessarinAppBehaviour::GetOrCreateApplication() {
  return TessarinApplication::Instance();
}

}  // namespace Tessarin

template struct reflect::Class<Tessarin::TessarinAppBehaviour, engine::Component,
                               Tessarin::TessarinAppFields>;
