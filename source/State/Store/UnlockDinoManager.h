#pragma once
#include "framework/IDisposable.h"

namespace DataModels {
struct Character;
}

namespace Tessarin {

class SpritesContainer;
class TessarinStateMachine;
class WorldMapCharacterVisualsContainer;

// Creatures join the player as soon as he has enough of their DNA. Whenever counters may show new amounts, this service buys
// the creatures that have become complete, and presents them in a popup.
class UnlockDinoManager : public Service, public IDisposable {
 public:
  using Character = DataModels::Character;

  UnlockDinoManager(TessarinStateMachine& stateMachine, std::shared_ptr<SpritesContainer> spritesContainer);
  void Dispose() override {}

  // After each release of rewards: the new creatures, often none. The popup that presents them, if there are any, waits
  // to be shown; the flag says that it is left out. Icons that fly to counters wait for this.
  Event<const std::vector<const Character*>&, bool> OnDinoUnlocked;
  Event<> OnDinoUnlockPopupClosed;

  bool IsDinoUnlockInProgress() const;  // OnDinoUnlocked is still to come.

  // Of the world map, which sets it and takes it back.
  std::shared_ptr<WorldMapCharacterVisualsContainer> CharacterVisualsContainer;
};

}  // namespace Tessarin
