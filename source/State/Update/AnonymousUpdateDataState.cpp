/*
 * Only supplies the base class with its update options and the transition that follows
 * localisation.
 */
#include "State/Update/AnonymousUpdateDataState.h"

#include "State/Loading/LoadingState.h"

namespace Tessarin {

AnonymousUpdateDataState::AnonymousUpdateDataState()
    : UpdateDataStateBase({.useContentPatches = false}, Transition::InnerEntry<LoadingState>()) {}

}  // namespace Tessarin
