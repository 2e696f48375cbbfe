/*
 * Registers BaseAnimatorState for reflection as a StateBehaviour; its methods are defined in the
 * class.
 */
#include "Utilities/Animation/BaseAnimatorState.h"

template struct reflect::Class<Tessarin::BaseAnimatorState, engine::StateBehaviour>;
