#pragma once
#include "engine/tasks/TaskHost.h"

namespace engine {

class AssetFile;

// Base of authored data: settings, templates of all kinds, pictures. What people author is a plain struct
// that the class inherits privately; one line in the .cpp makes the class known to files:
//
//   struct WeatherFields {
//     float _rain = 0.5f;
//     Ref<Sound> _thunder;       in the file: "@sounds/Thunder"
//   };
//   class Weather : public Asset, WeatherFields { … };
//   template struct reflect::Class<Tessarin::Weather, engine::Asset, Tessarin::WeatherFields>;
//
// Assets belong to the engine, which keeps a loaded one as long as somebody uses its file. Everybody else
// holds a Ref.
class Asset : public TaskHost {
 public:
  // Makes an asset during the game. It stays until destroy() is called.
  template <std::derived_from<Asset> T, class... A>
  static T& create(std::string name, A&&... arguments) {
    auto* asset = new T(std::forward<A>(arguments)...);
    adopt(asset, std::move(name));
    return *asset;
  }

  // Takes effect at the end of the frame: then every Ref to the asset reads null. The next load reads a
  // loaded asset anew.
  void destroy();

  const std::string& name() const noexcept { return name_; }
  void setName(std::string name) { name_ = std::move(name); }

 protected:
  // Completes and checks authored values. Called once for each load, when all references are set.
  virtual void validate() {}
  // Builds what is derived from the authored values. Called after validate(), and also for assets that are
  // made during the game. An error is logged, and the asset is used as far as it has got.
  virtual void onEnabled() {}

 private:
  friend class AssetFile;
  static void adopt(Asset* asset, std::string name);
  void call(const char* name, void (Asset::*callback)()) noexcept;

  std::string name_;
  AssetFile* file_ = nullptr;  // Null once it is being destroyed.
};

}  // namespace engine
