#include "Data/Animation/AnimationEventData.h"
#include "Utilities/Scene/ComponentLinks.h"
#include "engine/timelines/StockClips.h"
#include "engine/timelines/TimelineDirector.h"

namespace Tessarin {

struct FTUEPlayableDirectorFields {
  Ref<TimelineDirector> _playableDirector;  // Looked for on the same object when it is left out.
};

// Prepares the animation clips of a timeline, so that their effects reach a model's AnimationEventListener.
// Templates refer to this class by name.
class FTUEPlayableDirector : public Component, FTUEPlayableDirectorFields {
 protected:
  void validate() override { LinkRequired(*this, _playableDirector, "_playableDirector"); }

  void onCreated() override {
    const auto* timeline = dynamic_cast<const Timeline*>(_playableDirector->timeline.get());
    if (!timeline) return;
    for (const std::shared_ptr<Track>& track : timeline->allTracks())
      for (const TimelineClip& clip : track->clips)
        if (const auto* animation = dynamic_cast<const AnimationPlayable*>(clip.behaviour.get());
            animation && animation->clip)
          NameUnnamedEvents(*animation->clip);
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::FTUEPlayableDirector, engine::Component,
                               Tessarin::FTUEPlayableDirectorFields>;
