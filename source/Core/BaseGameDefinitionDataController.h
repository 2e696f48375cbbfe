#pragma once
#include "GameData/GameDefinitions.h"
#include "engine/tasks/Service.h"
#include "framework/IDisposable.h"

namespace Tessarin {

// The game's definitions as a service of the session. A derived class decides where the documents come from.
// Code that only reads the definitions should use the base, GameDefinitions.
class BaseGameDefinitionDataController : public Service, public GameDefinitions, public IDisposable {
 public:
  // Maps the name of a sprite to the name of the sprite that is drawn behind it. See SpritesContainer.
  using SpriteBackgroundSource = std::function<Map<Text>()>;
  const std::vector<SpriteBackgroundSource>& GetSpriteBackgroundSources() const {
    return _spriteBackgroundSources;
  }

 protected:
  std::vector<SpriteBackgroundSource> _spriteBackgroundSources;
};

}  // namespace Tessarin
