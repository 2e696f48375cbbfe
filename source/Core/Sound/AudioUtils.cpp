/*
 * Copies the fields of the first initialised asset, so the static setters leave the asset itself
 * unchanged.
 */
#include "Core/Sound/AudioUtils.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::AudioUtils, engine::Asset, Tessarin::AudioUtilsFields>;

namespace Tessarin {

void AudioUtils::Initialize() const {
  if (!std::exchange(*_isInstantiated, true)) *_current = *this;
}

}  // namespace Tessarin
