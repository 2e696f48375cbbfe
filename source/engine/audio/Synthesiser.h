#pragma once
#include "engine/audio/Samples.h"
#include "engine/audio/Sound.h"
#include "engine/maths/Random.h"

namespace engine {

// The sound of a recipe's layers, for one ear. Takes some 10 ms for each second of a layer; any thread may call it.
Samples synthesise(const List<SoundLayer>& layers, Random& random);

}  // namespace engine
