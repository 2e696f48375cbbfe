#pragma once

namespace Aldoran::Sound {

class SoundApiLinker {
 public:
  static void LinkSoundAPI();  // Called by itself before the first scene.
};

}  // namespace Aldoran::Sound
