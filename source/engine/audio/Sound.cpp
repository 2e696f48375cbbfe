#include "engine/audio/Sound.h"

template struct reflect::Class<engine::Score, engine::Asset, engine::ScoreFields>;
template struct reflect::Class<engine::SoundBank, engine::Asset, engine::SoundBankFields>;
