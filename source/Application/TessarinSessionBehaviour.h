#pragma once
#include "framework/Application/SessionBehaviour.h"

namespace Tessarin {

// On the object template of which every session has a copy, with everything that is authored for a session.
class TessarinSessionBehaviour final : public Aldoran::Application::SessionBehaviour {};

}  // namespace Tessarin
