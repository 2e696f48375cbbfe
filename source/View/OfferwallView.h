#pragma once
#include "View/TessarinView.h"

namespace Tessarin {

// Has no content of its own. It covers the screens while the advert network shows its wall of offers.
class OfferwallView final : public TessarinView {};

}  // namespace Tessarin
