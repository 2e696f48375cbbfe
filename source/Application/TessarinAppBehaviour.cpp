#include "Application/TessarinAppBehaviour.h"

#include "Application/TessarinApplication.h"
#include "Application/TessarinSessionBehaviour.h"
#include "engine/reflection/Class.h"

namespace Tessarin {

Aldoran::Application::BaseApplication& TessarinAppBehaviour::GetOrCreateApplication() {
  return TessarinApplication::GetOrCreate<TessarinApplication>();
}

}  // namespace Tessarin

template struct reflect::Class<Tessarin::TessarinAppBehaviour, engine::Component,
                               Tessarin::TessarinAppFields>;
