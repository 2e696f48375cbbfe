#include "Core/Sound/AudioUtils.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::AudioUtils, engine::Asset, Tessarin::AudioUtilsFields>;

namespace Tessarin {

const LoopHook AudioUtils::atShutDown(LoopPlace::ShutDownServices, [] {
  _current = {};
  _isInstantiated = false;
});

void AudioUtils::Initialize() const {
  if (!std::exchange(_isInstantiated, true)) _current = *this;
}

}  // namespace Tessarin
