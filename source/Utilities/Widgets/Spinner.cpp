/*
 * Turns the object by its speed times the frame's duration, so the pace doesn't depend on the
 * frame rate.
 */
#include "Utilities/Widgets/Spinner.h"

#include "engine/frame/Loop.h"
#include "engine/reflection/Class.h"
#include "engine/scene/Transform.h"

template struct reflect::Class<Tessarin::Spinner, engine::Component, Tessarin::SpinnerFields>;

namespace Tessarin {

void Spinner::onUpdate() { transform().turn(SpinSpeed * Loop::delta()); }

}  // namespace Tessarin
