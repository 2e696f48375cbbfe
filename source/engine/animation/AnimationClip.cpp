#include "engine/animation/AnimationClip.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::AnimationClip, engine::Asset, engine::AnimationClipFields>;
