#include "View/Widgets/TimelineSkipTrackHandler.h"

#include "Utilities/Scene/ComponentLinks.h"
#include "engine/scene/Callable.h"
#include "engine/timelines/TimelineDirector.h"

template struct reflect::Class<Tessarin::TimelineSkipTrackHandler, engine::Component,
                               Tessarin::TimelineSkipTrackHandlerFields>;
template struct engine::Callable<&Tessarin::TimelineSkipTrackHandler::PassSkipPoint>;
template struct engine::Callable<&Tessarin::TimelineSkipTrackHandler::Skip>;

namespace Tessarin {

void TimelineSkipTrackHandler::validate() { LinkRequired(*this, _playableDirector, "_playableDirector"); }

void TimelineSkipTrackHandler::ResetSkipTrack() {
  _skipPoints.Clear();
  _skipPoints.Restart();
}

}  // namespace Tessarin
