#pragma once
#include "framework/Application/BaseApplication.h"

namespace Tessarin {

class TessarinAppBehaviour;

class TessarinApplication final : public Aldoran::Application::BaseApplication {
 protected:
  Steps OnSessionPreLoad() override;
  Steps OnSessionPreUnload() override;
  std::shared_ptr<Aldoran::Application::BaseApplicationSession> CreateSession() override;

 private:
  static void OnBoot();
  TessarinAppBehaviour& GetPartner() const;

  int _sessionCount = 0;
};

}  // namespace Tessarin
