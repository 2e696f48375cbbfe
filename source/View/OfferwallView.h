#pragma once
#include "View/TessarinView.h"

namespace Tessarin {

// Covers the screens while the advert network shows its wall of offers. The network is a stand-in that has no offers,
// so the view's template says that.
class OfferwallView final : public TessarinView {};

}  // namespace Tessarin
