#include "engine/audio/SoundLibrary.h"

namespace engine {

void SoundLibrary::load(const std::string& name) {
  if (banks_.contains(name)) return;
  try {
    Bank bank{.file = AssetUse::of("sounds/" + name + ".json")};
    bank.content = bank.file.get<SoundBank>().get();
    for (const bool isLikeAnother : {false, true})  // Those that others are like come first.
      for (const auto& [sound, recipe] : bank.content->sounds)
        if (bool(recipe.like) == isLikeAnother) bank.sounds[sound] = make(sound, recipe, bank);
    banks_.emplace(name, std::move(bank));
    writeIndex();
  } catch (const Error&) {
    logError(std::current_exception(), "the sound bank " + name + " can't be loaded");
  }
}

std::shared_ptr<LoadedSound> SoundLibrary::make(const std::string& name, const Sound& recipe,
                                                const Bank& bank) const {
  LoadedSound loaded{.name = name, .recipe = recipe};
  if (recipe.like) {
    const auto model = bank.sounds.find(recipe.like.view());
    if (model == bank.sounds.end()) throw FormatError("no sound to be like: " + std::string(recipe.like));
    loaded.recipe = model->second->recipe;
    loaded.recipe.volume += recipe.volume;
    loaded.recipe.pitch += recipe.pitch;
    loaded.variants = model->second->variants;
  } else if (!recipe.loops) {
    loaded.variants = workshop_.make(recipe);
  }
  return std::make_shared<LoadedSound>(std::move(loaded));
}

void SoundLibrary::unload(const std::string& name) {
  banks_.erase(name);
  writeIndex();
}

void SoundLibrary::clear() {
  banks_.clear();
  writeIndex();
}

void SoundLibrary::writeIndex() {
  index_.clear();
  for (const auto& [key, bank] : banks_) {
    for (const auto& [name, sound] : bank.sounds)
      if (auto& known = index_[name].sound; !known) known = sound;
    for (const auto& [name, event] : bank.content->events)
      if (auto& known = index_[name.view()].event; !known) known = &event;
  }
}

const SoundLibrary::Entry& SoundLibrary::entry(std::string_view name) const {
  static const Entry none;
  const auto found = index_.find(name);
  return found == index_.end() ? none : found->second;
}

}  // namespace engine
