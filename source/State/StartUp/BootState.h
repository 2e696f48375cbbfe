#pragma once
#include "State/Consent/LocalConsentState.h"

namespace Tessarin {

// The only entrance to the start-up. These states follow inside it; an indented state is inside the one
// above:
//
//   LocalConsentState
//   VantorLoginState
//   VantorAnonymousState            without an account; after the tutorial mission back to LocalConsentState
//     AnonymousUpdateDataState
//       SetupLocalizationState
//         LoadingState
//         LoadingDoneState
//           GameplayState           the tutorial mission
//   VantorLoggedInState             with an account
//     UpdateDataState
//       SetupLocalizationState
//         MandatoryConsentState
//         MandatoryAppUpdateCheckState
//           LoadingState
//           LoadingDoneState
//             GameplayState         the world map, and the missions
class BootState final : public TessarinStateBase {
 protected:
  Transition GetTransition() override { return Transition::InnerEntry<LocalConsentState>(); }
};

}  // namespace Tessarin
