#pragma once
#include "View/TessarinView.h"

namespace Tessarin {

// What the player looks at while the game starts or reboots. Its template is all there is to it.
class BootView final : public TessarinView {};

}  // namespace Tessarin
