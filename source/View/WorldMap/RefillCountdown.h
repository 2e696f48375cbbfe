#pragma once
#include "framework/Names.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}
namespace Aldoran::Vantor::Wallet {
class Currency;
}

namespace Tessarin {

class UITimer;

// Counts down to the currency's next refill, or hides the group of the countdown when there is none.
void ShowNextRefill(const Aldoran::Vantor::Wallet::Currency* currency, const Ref<SceneObject>& group,
                    UITimer& timer, const Ref<const ILocalizationProvider>& localizationProvider,
                    const Ref<const Aldoran::Vantor::Time::VantorTime>& vantorTime);

}  // namespace Tessarin
