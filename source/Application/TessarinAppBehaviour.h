#pragma once
#include "framework/Application/ApplicationBehaviour.h"

namespace Tessarin {

class TessarinSessionBehaviour;

struct TessarinAppFields {
  Ref<TessarinSessionBehaviour> _sessionTemplate;
};

// Stands in the first scene, with everything that is authored for the whole run.
class TessarinAppBehaviour final : public Aldoran::Application::ApplicationBehaviour, TessarinAppFields {
 public:
  const Ref<TessarinSessionBehaviour>& GetSessionTemplate() const { return _sessionTemplate; }

 private:
  Aldoran::Application::BaseApplication& GetOrCreateApplication() override;
};

}  // namespace Tessarin
