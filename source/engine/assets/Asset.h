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
// Assets belong to the engine, which keeps a loaded one as long as somebody uses its file. Everybody holds a
// Ref.
class Asset : public TaskHost {
 public:
  // One that is made during the game and stays until destroy().
  template <std::derived_from<Asset> T, class... A>
  static T& create(std::string name, A&&... arguments) {
    auto* asset = new T(std::forward<A>(arguments)...);
    adopt(asset, std::move(name));
    return *asset;
  }

  // At the end of the frame it is gone and every Ref to it reads null. A loaded one is read anew by the next
  // load.
  void destroy();

  const std::string& name() const noexcept { return name_; }
  void setName(std::string name) { name_ = std::move(name); }

 protected:
  // Completes and checks authored values. Called once for each load, when all references are set.
  virtual void validate() {}
  // Builds what is derived from them. Called after that, and for what is made during the game. An error is
  // logged, and the asset is used as far as it came.
  virtual void onEnabled() {}

 private:
  friend class AssetFile;
  static void adopt(Asset* asset, std::string name);
  void call(const char* name, void (Asset::*callback)()) noexcept;

  std::string name_;
  AssetFile* file_ = nullptr;  // Null once it is being destroyed.
};

}  // namespace engine
