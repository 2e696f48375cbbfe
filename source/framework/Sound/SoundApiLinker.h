#pragma once

namespace Aldoran::Sound {

class SoundApiLinker {
 public:
  static void LinkSoundAPI();  // Happens by itself before the first scene.
};

}  // namespace Aldoran::Sound
