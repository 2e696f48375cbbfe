#pragma once
#include "engine/assets/AssetUse.h"
#include "engine/audio/Sound.h"
#include "engine/audio/SoundWorkshop.h"

namespace engine {

// A sound of a loaded bank.
struct LoadedSound {
  std::string name;
  Sound recipe;
  std::vector<std::shared_ptr<SoundClip>>
      variants;  // A loop's are made when it is first heard: they are large.
  double lastStart = -1;
};

// The banks that the game has loaded. Names are looked for in all of them.
class SoundLibrary {
 public:
  explicit SoundLibrary(SoundWorkshop& workshop) : workshop_(workshop) {}

  void load(const std::string& name);  // One that is missing or broken is logged.
  void unload(const std::string& name) { banks_.erase(name); }
  void clear() { banks_.clear(); }

  std::shared_ptr<LoadedSound> sound(std::string_view name) const;
  const SoundEvent* event(std::string_view name) const { return find(&SoundBankFields::events, name); }
  const Playlist* playlist(std::string_view name) const { return find(&SoundBankFields::music, name); }
  const SoundBus* bus(std::string_view name) const { return find(&SoundBankFields::buses, name); }

 private:
  struct Bank {
    AssetUse file;
    const SoundBank* content;
    std::map<std::string, std::shared_ptr<LoadedSound>, std::less<>> sounds;
  };
  std::shared_ptr<LoadedSound> make(const std::string& name, const Sound& recipe, const Bank& bank) const;
  template <class T>
  const T* find(const Map<T> SoundBankFields::* part, std::string_view name) const {
    for (const auto& [key, bank] : banks_)
      if (const T* found = (bank.content->*part).find(name)) return found;
    return nullptr;
  }

  SoundWorkshop& workshop_;
  std::map<std::string, Bank> banks_;
};

}  // namespace engine
