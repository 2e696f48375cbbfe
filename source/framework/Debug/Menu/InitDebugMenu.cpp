#include "engine/reflection/Class.h"
#include "engine/scene/Component.h"

namespace Aldoran::Debug::Menu {

// Marks the object below which a debug menu would open. Scenes may contain it, but this program has no such
// menu.
class InitDebugMenu final : public Component {};

}  // namespace Aldoran::Debug::Menu

template struct reflect::Class<Aldoran::Debug::Menu::InitDebugMenu, engine::Component>;
