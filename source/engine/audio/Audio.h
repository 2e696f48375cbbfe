#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {

// The sound middleware: the game loads banks of sounds, opens the file packages that hold them, and posts
// events by name on objects. Sound is heard only while a Speaker is open (Speaker.h).
class Audio {
 public:
  // A record of the calls, such as "loadBank Fight" or "postEvent Roar on Dragon". It isn't kept while a
  // person listens.
  static inline std::vector<std::string> calls;

  static std::string platformName();  // The name of the folder with this platform's packages.
  static void addBasePath(const std::string& folder);  // A folder in which packages are looked for.
  static void loadInitBank();                          // Must be loaded before any other bank.
  static void loadBank(const std::string& name);
  static void unloadBank(const std::string& name);
  static void clearBanks();

  enum Result { Success = 1, Fail = 2 };
  struct Package {
    Result result = Fail;  // Stays Fail when the file doesn't exist.
    std::uint32_t id = 0;
  };
  static Package loadFilePackage(const std::string& file);
  static void unloadFilePackage(std::uint32_t id);
  static void unloadAllFilePackages();

  // Does nothing without a name, or when the object is gone.
  static void postEvent(const std::string& event, const Ref<SceneObject>& object);
  static void stopAll();

  // Sets what the sounds depend on: a switch of one object, or a state or a number of the whole game. Does
  // nothing without names.
  static void setSwitch(const std::string& group, const std::string& value, const Ref<SceneObject>& object);
  static void setState(const std::string& group, const std::string& value);
  static void setParameter(const std::string& name, float value);
};

}  // namespace engine
