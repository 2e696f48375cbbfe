#include "Application/TessarinApplication.h"

#include "Application/TessarinAppBehaviour.h"
#include "Application/TessarinSession.h"
#include "Utilities/TimeController.h"
#include "engine/input/Input.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Scenes.h"
#include "framework/Boot/BootMethod.h"

namespace Tessarin {

namespace {

// So that nothing of a session's scenes is left when it goes, and nothing else is there when the next one comes.
Steps LoadEmptyScene() {
  Scenes::loadEmpty(LoadMode::Single);
  co_yield frame;
}

}  // namespace

void TessarinApplication::OnBoot() {
  TimeController::Instance().SetTargetFrameRate(30);
  Input::multiTouch = true;
  Boot<TessarinApplication>();
}

Steps TessarinApplication::OnSessionPreLoad() { return LoadEmptyScene(); }
Steps TessarinApplication::OnSessionPreUnload() { return LoadEmptyScene(); }

std::shared_ptr<Aldoran::Application::BaseApplicationSession> TessarinApplication::CreateSession() {
  return std::make_shared<TessarinSession>(GetPartner().GetSessionTemplate(), _sessionCount++);
}

TessarinAppBehaviour& TessarinApplication::GetPartner() const {
  return dynamic_cast<TessarinAppBehaviour&>(*BaseApplication::GetPartner());
}

}  // namespace Tessarin

template struct reflect::Function<&Tessarin::TessarinApplication::OnBoot,
                                  Aldoran::BootMethod{Aldoran::BootStep::Boot}>;
