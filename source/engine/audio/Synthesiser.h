#pragma once
#include "engine/audio/Samples.h"
#include "engine/audio/Sound.h"
#include "engine/maths/Random.h"

namespace engine {

// Returns the sound of a recipe's layers, with one channel. It takes about 10 ms for each second of a layer.
// Any thread may call it.
Samples synthesise(const List<SoundLayer>& layers, Random& random);

}  // namespace engine
