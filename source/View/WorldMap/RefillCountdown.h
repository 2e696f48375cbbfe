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

// Counts down to the moment at which a currency refills itself next, or hides the countdown's group when there is none.
void ShowNextRefill(const Aldoran::Vantor::Wallet::Currency* currency, const Ref<SceneObject>& group,
                    UITimer& timer, const Ref<const ILocalizationProvider>& localizationProvider,
                    const Ref<const Aldoran::Vantor::Time::VantorTime>& vantorTime);

}  // namespace Tessarin
