#pragma once
#include "View/TessarinView.h"

namespace Tessarin {

// Covers the screens while the advert network shows its list of offers. The network is only simulated, and
// the view's template says so.
class OfferwallView final : public TessarinView {};

}  // namespace Tessarin
