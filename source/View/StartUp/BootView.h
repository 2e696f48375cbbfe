#pragma once
#include "View/TessarinView.h"

namespace Tessarin {

// Shown while the game starts or restarts. Everything visible is in its template.
class BootView final : public TessarinView {};

}  // namespace Tessarin
