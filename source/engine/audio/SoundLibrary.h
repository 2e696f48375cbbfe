#pragma once
#include "engine/assets/AssetUse.h"
#include "engine/audio/Sound.h"
#include "engine/audio/SoundWorkshop.h"

namespace engine {

// A sound of a loaded bank.
struct LoadedSound {
  std::string name;
  Sound recipe;
  // Empty for a loop until it is first heard, because loops are large.
  std::vector<std::shared_ptr<SoundClip>> variants;
  double lastStart = -1;
};

// The banks that the game has loaded. When several have a sound of the same name, the first bank by the
// alphabet counts.
class SoundLibrary {
 public:
  explicit SoundLibrary(SoundWorkshop& workshop) : workshop_(workshop) {}

  void load(const std::string& name);  // An error is logged when the bank is missing or broken.
  void unload(const std::string& name);
  void clear();

  std::shared_ptr<LoadedSound> sound(std::string_view name) const { return entry(name).sound; }
  const SoundEvent* event(std::string_view name) const { return entry(name).event; }
  const Playlist* playlist(std::string_view name) const { return find(&SoundBankFields::music, name); }
  const SoundBus* bus(std::string_view name) const { return find(&SoundBankFields::buses, name); }

 private:
  struct Bank {
    AssetUse file;
    const SoundBank* content;
    std::map<std::string, std::shared_ptr<LoadedSound>, std::less<>> sounds;
  };
  // The sounds and events by name, because the game asks for some in every frame. The names point into the
  // banks.
  struct Entry {
    std::shared_ptr<LoadedSound> sound;
    const SoundEvent* event = nullptr;
  };
  std::shared_ptr<LoadedSound> make(const std::string& name, const Sound& recipe, const Bank& bank) const;
  void writeIndex();
  const Entry& entry(std::string_view name) const;
  template <class T>
  const T* find(const Map<T> SoundBankFields::* part, std::string_view name) const {
    for (const auto& [key, bank] : banks_)
      if (const T* found = (bank.content->*part).find(name)) return found;
    return nullptr;
  }

  SoundWorkshop& workshop_;
  std::map<std::string, Bank> banks_;
  std::unordered_map<std::string_view, Entry> index_;
};

}  // namespace engine
