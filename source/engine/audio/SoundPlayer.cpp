#include "engine/audio/SoundPlayer.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include "engine/audio/AudioListener.h"

namespace engine {
namespace {

constexpr float fading = 0.25f;  // Seconds in which a loop begins, and in which what is stopped dies away.
// Decibels for everything. The output can only lower a single sound, so what is lacking comes here; its limiter sees to
// the sum.
constexpr float master = 6;

unsigned makeEcho() {
  ALuint effect = 0, slot = 0;
  alGenEffects(1, &effect);
  alEffecti(effect, AL_EFFECT_TYPE, AL_EFFECT_REVERB);
  alEffectf(effect, AL_REVERB_DECAY_TIME, 1.1f);
  alEffectf(effect, AL_REVERB_GAIN, 0.25f);
  alEffectf(effect, AL_REVERB_GAINHF, 0.6f);
  alGenAuxiliaryEffectSlots(1, &slot);
  alAuxiliaryEffectSloti(slot, AL_EFFECTSLOT_EFFECT, static_cast<ALint>(effect));
  alDeleteEffects(1, &effect);  // The slot has a copy.
  return slot;
}

}  // namespace

SoundPlayer::SoundPlayer(bool makesSoundsInBackground)
    : workshop_(makesSoundsInBackground), echo_(makeEcho()), music_(workshop_, echo_) {
  alListenerf(AL_GAIN, fromDecibels(master));
  current_ = this;
}

SoundPlayer::~SoundPlayer() {
  current_ = nullptr;
  playing_.clear();
  music_.clear();
  alDeleteAuxiliaryEffectSlots(1, &echo_);
}

// ---- Banks

void SoundPlayer::loadBank(const std::string& name) {
  if (banks_.contains(name)) return;
  try {
    Bank bank{.file = AssetUse::of("sounds/" + name + ".json")};
    bank.content = bank.file.get<SoundBank>().get();
    for (const auto& [sound, recipe] : bank.content->sounds)
      if (!recipe.like)
        bank.sounds[sound] = std::make_shared<LoadedSound>(
            LoadedSound{.name = sound, .sound = recipe, .variants = workshop_.make(recipe)});
    for (const auto& [sound, recipe] : bank.content->sounds) {
      if (!recipe.like) continue;
      const auto model = bank.sounds.find(recipe.like.view());
      if (model == bank.sounds.end()) throw FormatError("no sound to be like: " + std::string(recipe.like));
      bank.sounds[sound] = std::make_shared<LoadedSound>(
          LoadedSound{.name = sound, .sound = recipe, .variants = model->second->variants});
    }
    banks_.emplace(name, std::move(bank));
  } catch (const Error&) {
    logError(std::current_exception(), "the sound bank " + name + " can't be loaded");
  }
}
void SoundPlayer::unloadBank(const std::string& name) { banks_.erase(name); }
void SoundPlayer::clearBanks() { banks_.clear(); }

template <class T>
const T* SoundPlayer::find(const Map<T> SoundBankFields::* part, std::string_view name) const {
  for (const auto& [key, bank] : banks_)
    if (const T* found = (bank.content->*part).find(name)) return found;
  return nullptr;
}

// ---- Events

void SoundPlayer::post(const std::string& name, const Ref<SceneObject>& object) {
  if (story_.size() == 1000) story_.clear();  // Nobody takes them.
  story_.push_back(name + " on " + object->name());
  carryOut(name, object);
}

void SoundPlayer::carryOut(std::string_view name, const Ref<SceneObject>& object) {
  const SoundEvent* event = find(&SoundBankFields::events, name);
  if (!event) return play(name, object);
  for (const Text& sound : event->stop) stop(sound, object);
  if (event->music) playMusic(*event, turns_[std::string(name)]++);
  for (const Text& sound : event->play) play(sound, object);
  const Text* special = event->group ? event->cases.find(valueOf(event->group, object.get())) : nullptr;
  const Text& next = special ? *special : event->otherwise;
  if (next) next == name ? play(name, object) : carryOut(next, object);
}

void SoundPlayer::playMusic(const SoundEvent& event, std::size_t turn) {
  const Playlist* found = find(&SoundBankFields::music, event.music);
  if (!found) return music_.stop();
  Playlist playlist = *found;
  if (!event.scores.empty()) {
    const Ref<Score>& score = event.scores[turn % event.scores.size()];
    if (!playlist.otherwise.score) playlist.otherwise.score = score;
    for (auto& [state, entry] : playlist.states)
      if (!entry.score) entry.score = score;
  }
  music_.play(std::move(playlist));
}

// Effects sound on objects below the character whose switch was set.
std::string SoundPlayer::valueOf(const std::string& group, const SceneObject* object) const {
  for (; object; object = object->parent())
    for (const Switch& each : switches_)
      if (each.object == object && each.group == group) return each.value;
  const auto state = states_.find(group);
  return state == states_.end() ? std::string() : state->second;
}

void SoundPlayer::setSwitch(const std::string& group, const std::string& value,
                            const Ref<SceneObject>& object) {
  std::erase_if(switches_, [&](const Switch& each) {
    return !each.object || (each.object == object && each.group == group);
  });
  switches_.push_back({object, group, value});
}

void SoundPlayer::play(std::string_view name, const Ref<SceneObject>& object) {
  story_.back() += ": " + std::string(name) + std::string(tryToPlay(name, object));
}

std::string_view SoundPlayer::tryToPlay(std::string_view name, const Ref<SceneObject>& object) {
  const auto bank =
      std::ranges::find_if(banks_, [&](const auto& each) { return each.second.sounds.contains(name); });
  if (bank == banks_.end()) return " (in no loaded bank)";
  const std::shared_ptr<LoadedSound>& loaded = bank->second.sounds.find(name)->second;
  const Sound& sound = loaded->sound;
  const auto& clip = loaded->variants[random_.intIn(0, static_cast<int>(loaded->variants.size()))];
  if (clip->buffer() == 0 && !sound.loops) return " (not made yet)";
  if (time_ - loaded->lastStart < sound.pause) return " (too soon)";
  if (!makeRoom(*loaded)) return " (plays already)";
  loaded->lastStart = time_;
  playing_.push_back({.what = loaded,
                      .clip = clip,
                      .pitch = sound.pitch + random_.floatIn(-sound.spread, sound.spread),
                      .object = object,
                      .fade = sound.loops ? 0.f : 1.f});
  follow(playing_.back(), 0);
  return {};
}

void SoundPlayer::stop(std::string_view name, const Ref<SceneObject>& object) {
  for (Playing& playing : playing_)
    if (playing.what->name == name && (playing.what->sound.range == 0 || playing.object == object))
      playing.isEnding = true;
}

void SoundPlayer::stopAll() {
  for (Playing& playing : playing_) playing.isEnding = true;
  music_.stop();
}

// A loop keeps its place; of the others the oldest ends.
bool SoundPlayer::makeRoom(const LoadedSound& sound) {
  const auto isSame = [&](const Playing& playing) {
    return playing.what->name == sound.name && !playing.isEnding;
  };
  if (std::ranges::count_if(playing_, isSame) < sound.sound.atMost) return true;
  if (sound.sound.loops) return false;
  std::ranges::find_if(playing_, isSame)->isEnding = true;
  return true;
}

// ---- The frame

void SoundPlayer::update(float seconds) {
  time_ += seconds;
  float lowered = 0;
  std::erase_if(playing_, [&](Playing& playing) {
    lowered = std::max(lowered, playing.what->sound.lowersMusic);
    return !follow(playing, seconds);
  });
  musicVolume_ += (fromDecibels(-lowered) - musicVolume_) * std::min(1.f, 5 * seconds);
  music_.update(seconds, states_, musicVolume_ * busVolume("Music"));
}

bool SoundPlayer::follow(Playing& playing, float seconds) {
  const Sound& sound = playing.what->sound;
  if (sound.loops && !playing.object) playing.isEnding = true;
  if (playing.clip->buffer() == 0) return !playing.isEnding;  // It is still being made.
  playing.fade = std::min(1.f, playing.fade + (playing.isEnding ? -seconds : seconds) / fading);
  if ((playing.isEnding && playing.fade <= 0) || (playing.voice && playing.voice->ended())) return false;

  const float volume = volumeOf(playing);
  if (sound.loops && volume <= 0) {  // Rain on a dry day costs nothing.
    playing.voice.reset();
    return true;
  }
  const bool begins = !playing.voice;
  if (begins)
    playing.voice = std::make_unique<SoundVoice>(
        playing.clip,
        SoundVoice::Settings{.pitch = playing.pitch, .loops = sound.loops, .echo = sound.echoes ? echo_ : 0});
  playing.voice->setVolume(volume);
  if (const Transform* listener = AudioListener::place(); listener && sound.range > 0)
    playing.voice->setSide(
        std::clamp(dot(playing.place - listener->position(), listener->right()) / sound.range, -1.f, 1.f));
  if (begins) playing.voice->play();
  return true;
}

float SoundPlayer::volumeOf(Playing& playing) const {
  const Sound& sound = playing.what->sound;
  float volume = playing.fade * busVolume(sound.bus) * fromDecibels(sound.volume);
  if (sound.parameter) {
    const auto parameter = parameters_.find(sound.parameter.view());
    volume *= parameter == parameters_.end() ? 0 : std::clamp(parameter->second / sound.full, 0.f, 1.f);
  }
  if (const Transform* listener = AudioListener::place(); listener && sound.range > 0) {
    if (playing.object) playing.place = playing.object->transform().position();
    const float nearness = std::max(0.f, 1 - (playing.place - listener->position()).length() / sound.range);
    volume *= nearness * (2 - nearness);
  }
  return volume;
}

float SoundPlayer::busVolume(std::string_view name) const {
  const SoundBus* bus = find(&SoundBankFields::buses, name);
  if (!bus) return 1;
  const auto parameter = parameters_.find(bus->parameter.view());
  return fromDecibels(bus->volume) * (parameter == parameters_.end() ? 1 : parameter->second);
}

}  // namespace engine
