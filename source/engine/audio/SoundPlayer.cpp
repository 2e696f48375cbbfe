#include "engine/audio/SoundPlayer.h"

#include "engine/audio/AudioListener.h"

namespace engine {

// Seconds in which a loop fades in, and in which a stopped sound fades out.
static constexpr float fadeTime = 0.25f;

SoundPlayer::SoundPlayer(Mode mode)
    : isLive_(mode == Mode::Live),
      effectWorkshop_(isLive_),
      musicWorkshop_(isLive_),
      library_(effectWorkshop_),
      music_(musicWorkshop_, isLive_) {
  current_ = this;
}

SoundPlayer::~SoundPlayer() { current_ = nullptr; }

// ---- Banks and settings

void SoundPlayer::loadBank(const std::string& name) {
  library_.load(
      "Init");  // Without the buses' volumes the first sounds would be too loud, and never switched off.
  library_.load(name);
  updateBuses();
}
void SoundPlayer::unloadBank(const std::string& name) { library_.unload(name); }
void SoundPlayer::clearBanks() { library_.clear(); }

void SoundPlayer::setParameter(const std::string& name, float value) {
  parameters_[name] = value;
  updateBuses();
}

const float* SoundPlayer::busVolume(std::string_view bus) {
  const auto found = busVolumes_.find(bus);
  if (found != busVolumes_.end()) return &found->second;
  const float* volume = &busVolumes_.emplace(bus, 1).first->second;
  updateBuses();
  return volume;
}

void SoundPlayer::updateBuses() {
  for (auto& [name, volume] : busVolumes_) {
    const SoundBus* bus = library_.bus(name);
    if (!bus) continue;  // Between two sessions the last volume holds.
    const auto parameter = parameters_.find(bus->parameter.view());
    volume = fromDecibels(bus->volume) * (parameter == parameters_.end() ? 1 : parameter->second);
  }
}

// ---- Events

void SoundPlayer::post(const std::string& name, const Ref<SceneObject>& object) {
  if (!isLive_) story_.push_back(name + " on " + object->name() + ":");
  carryOut(name, object);
}

// An event comes before a sound of the same name, unless that event itself plays the name.
void SoundPlayer::carryOut(std::string_view name, const Ref<SceneObject>& object, int depth) {
  constexpr int deepest = 5;  // Events that lead to each other come to an end.
  const SoundEvent* event = depth < deepest ? library_.event(name) : nullptr;
  if (!event) return play(name, object);
  const auto goOn = [&](const Text& next) {
    if (next) next == name ? play(next, object) : carryOut(next, object, depth + 1);
  };
  for (const Text& sound : event->stop) stop(sound, object);
  if (event->music) playMusic(name, *event);
  for (const Text& next : event->play) goOn(next);
  const Text* special = event->group ? event->cases.find(valueOf(event->group, object.get())) : nullptr;
  goOn(special ? *special : event->otherwise);
}

void SoundPlayer::playMusic(std::string_view event, const SoundEvent& content) {
  if (!isLive_) story_.back().append(" music ").append(content.music);
  const Playlist* found = library_.playlist(content.music);
  if (!found) return music_.stop();
  Playlist playlist = *found;
  if (!content.scores.empty()) {
    const std::size_t turn = turns_[std::string(event)]++;
    const Ref<Score>& score = content.scores[turn % content.scores.size()];
    if (!playlist.otherwise.score) playlist.otherwise.score = score;
    for (auto& [state, entry] : playlist.states)
      if (!entry.score) entry.score = score;
  }
  music_.play(std::move(playlist));
}

void SoundPlayer::play(std::string_view name, const Ref<SceneObject>& object) {
  const std::shared_ptr<LoadedSound> sound = library_.sound(name);
  const std::string_view problem = sound ? begin(sound, object) : " (in no loaded bank)";
  if (!isLive_) story_.back().append(" ").append(name).append(problem);
}

// Also searches above the object, because effects are on objects below the character whose switch was set.
const std::string& SoundPlayer::valueOf(std::string_view group, const SceneObject* object) const {
  static const std::string none;
  for (; object; object = object->parent()) {
    const auto known = switches_.find(object);
    if (known == switches_.end() || !known->second.object) continue;
    const auto value = known->second.values.find(group);
    if (value != known->second.values.end()) return value->second;
  }
  const auto state = states_.find(group);
  return state == states_.end() ? none : state->second;
}

void SoundPlayer::setSwitch(const std::string& group, const std::string& value,
                            const Ref<SceneObject>& object) {
  Switches& switches = switches_[object.get()];
  if (!switches.object) {
    switches = {.object = object, .values = {}};
    std::erase_if(switches_, [](const auto& each) { return !each.second.object; });
  }
  switches.values[group] = value;
}

std::string_view SoundPlayer::begin(const std::shared_ptr<LoadedSound>& sound,
                                    const Ref<SceneObject>& object) {
  const Sound& recipe = sound->recipe;
  Playing playing{.what = sound,
                  .busVolume = busVolume(recipe.bus),
                  .object = object,
                  .place = object->transform().position(),
                  .fade = recipe.loops ? 0.f : 1.f};
  if (!recipe.loops) {
    const int variant = random_.intIn(0, static_cast<int>(sound->variants.size()));
    playing.clip = sound->variants[variant];
    if (!playing.clip->isReady()) return " (not made yet)";
  }
  playing.pitch = recipe.pitch + random_.floatIn(-recipe.spread, recipe.spread);
  if (time_ - sound->lastStart < recipe.pause) return " (too soon)";
  if (!recipe.loops && volumeOf(playing) <= 0) return " (too far away, or switched off)";
  if (!makeRoom(*sound)) return " (plays already)";
  sound->lastStart = time_;
  playing_.push_back(std::move(playing));
  follow(playing_.back(), 0);
  return {};
}

void SoundPlayer::stop(std::string_view name, const Ref<SceneObject>& object) {
  for (Playing& playing : playing_)
    if (playing.what->name == name && (playing.what->recipe.range == 0 || playing.object == object))
      playing.isEnding = true;
}

void SoundPlayer::stopAll() {
  for (Playing& playing : playing_) playing.isEnding = true;
  music_.stop();
}

// Ends the oldest sound, but never a loop.
bool SoundPlayer::makeRoom(const LoadedSound& sound) {
  const auto isSame = [&](const Playing& playing) {
    return playing.what->name == sound.name && !playing.isEnding;
  };
  if (std::ranges::count_if(playing_, isSame) < sound.recipe.atMost) return true;
  if (sound.recipe.loops) return false;
  std::ranges::find_if(playing_, isSame)->isEnding = true;
  return true;
}

// ---- The frame

void SoundPlayer::finishSounds() {
  effectWorkshop_.finish();
  musicWorkshop_.finish();
}

void SoundPlayer::update(float seconds) {
  if (!isLive_) finishSounds();
  time_ += seconds;
  float lowered = 0;
  std::erase_if(playing_, [&](Playing& playing) {
    if (playing.voice) lowered = std::max(lowered, playing.what->recipe.lowersMusic);
    return !follow(playing, seconds);
  });
  musicVolume_ += (fromDecibels(-lowered) - musicVolume_) * std::min(1.f, 5 * seconds);
  music_.update(seconds, states_, musicVolume_ * *busVolume("Music"));
}

bool SoundPlayer::follow(Playing& playing, float seconds) {
  const bool loops = playing.what->recipe.loops;
  if (loops && !playing.object) playing.isEnding = true;
  playing.fade = std::min(1.f, playing.fade + (playing.isEnding ? -seconds : seconds) / fadeTime);
  if (playing.isEnding && playing.fade <= 0) return false;
  if (playing.voice && !loops && time_ >= playing.end && playing.voice->ended()) return false;

  if (playing.object) playing.place = playing.object->transform().position();
  const float volume = volumeOf(playing);
  if (!playing.voice) {
    if (volume > 0) startVoice(playing, volume);
  } else if (loops && volume <= 0) {
    playing.voice.reset();  // Rain on a dry day costs nothing.
  } else {
    playing.voice->setVolume(volume);
    turnToListener(playing);
  }
  return true;
}

void SoundPlayer::startVoice(Playing& playing, float volume) {
  const Sound& recipe = playing.what->recipe;
  if (!playing.clip) {
    auto& variants = playing.what->variants;
    if (variants.empty()) variants = effectWorkshop_.make(recipe);
    playing.clip = variants.front();
  }
  if (!playing.clip->isReady()) {
    playing.fade = 0;
    return;
  }
  playing.voice = std::make_unique<SoundVoice>(
      playing.clip,
      SoundVoice::Settings{.pitch = playing.pitch, .loops = recipe.loops, .echoes = recipe.echoes});
  playing.end = time_ + playing.clip->seconds() / std::exp2(playing.pitch / 12);
  playing.voice->setVolume(volume);
  turnToListener(playing);
  playing.voice->play();
}

void SoundPlayer::turnToListener(const Playing& playing) {
  const float range = playing.what->recipe.range;
  const Transform* listener = range > 0 ? AudioListener::place() : nullptr;
  if (!listener) return;
  const float side = dot(playing.place - listener->position(), listener->right()) / range;
  playing.voice->setSide(std::clamp(side, -1.f, 1.f));
}

float SoundPlayer::volumeOf(const Playing& playing) const {
  const Sound& recipe = playing.what->recipe;
  float volume = playing.fade * *playing.busVolume;
  if (volume <= 0) return 0;
  volume *= fromDecibels(recipe.volume);
  if (recipe.parameter) {
    const auto parameter = parameters_.find(recipe.parameter.view());
    volume *= parameter == parameters_.end() ? 0 : std::clamp(parameter->second / recipe.full, 0.f, 1.f);
  }
  const Transform* listener = recipe.range > 0 ? AudioListener::place() : nullptr;
  if (!listener) return volume;
  const float nearness = std::max(0.f, 1 - (playing.place - listener->position()).length() / recipe.range);
  return volume * nearness * (2 - nearness);
}

}  // namespace engine
