#pragma once
#include "State/Store/FrozenCurrenciesManager.h"

namespace DataModels {
struct Character;
}

namespace Tessarin {

class SpritesContainer;
class TessarinStateMachine;
class WorldMapCharacterVisualsContainer;
struct PopupData;
struct UnlockDino;

// Creatures join the player as soon as he has enough of their DNA. Whenever counters may show new amounts, this service buys
// the creatures that have become complete, and presents them in a popup once he is on the world map.
class UnlockDinoManager final : public Service, public IDisposable {
 public:
  using Character = DataModels::Character;
  using Characters = std::vector<const Character*>;

  static constexpr int kUnLockDinoPopupPriority = 50;

  UnlockDinoManager(TessarinStateMachine& stateMachine, std::shared_ptr<SpritesContainer> spritesContainer);
  void Dispose() override;

  // Call it right after a release of rewards, for what has to wait for the new creatures, such as icons that fly to
  // counters. It ends at once if there are none, or else when the player has closed their popup.
  Task<> WaitForPresentationAsync();

  // After each release: the new creatures, often none. The flag says that no popup presents them.
  Event<const Characters&, bool> OnDinoUnlocked;
  Event<> OnDinoUnlockPopupClosed;
  // OnDinoUnlocked is still to come.
  bool IsDinoUnlockInProgress() const { return _decisionsInProgress > 0; }
  bool IsBeingBought(const Text& characterId) const { return _beingBought.contains(characterId); }

  // Of the world map. None elsewhere.
  std::weak_ptr<const WorldMapCharacterVisualsContainer> CharacterVisualsContainer;

 private:
  struct Release {
    std::vector<Text> completed;  // The creatures that the player could have now.
    bool skipSequence = false;
    bool isReturningFromMission = false;
  };

  void HandleUnfrozenCurrencies(const std::vector<CurrencyAmount>& unfrozenCurrencies, bool skipSequence,
                                bool isReturningFromMission);
  std::vector<Text> GetUnlockedDinoIds(const std::vector<CurrencyAmount>& unfrozenCurrencies) const;
  Task<> UnfrozenCurrenciesAsync(Release release);
  Task<bool> HandleCharacterUnlockAsync(Text characterId);
  Task<> DoUnlockCharacterAsync(Text characterId);
  Task<UnlockDino> GetUnlockSequenceElementsAsync(Text characterId);
  bool IsPopupPending();
  bool ShowUnlockPopup(std::vector<UnlockDino> unlocked, bool isReturningFromMission);

  void HandlePopupOpenRequested(const std::shared_ptr<PopupData>& popupData);
  void HandlePopupCloseRequested(const std::shared_ptr<PopupData>& popupData);
  void SendTutorialStep(const Text& dinosaurId) const;

  TessarinStateMachine& GetStateMachine() const;  // Ends a task quietly once the session is over.

  Ref<TessarinStateMachine> _tessarinStateMachine;
  std::shared_ptr<SpritesContainer> _spritesContainer;
  std::vector<std::weak_ptr<PopupData>> _popups;
  std::set<Text> _beingBought;
  int _decisionsInProgress = 0;
};

}  // namespace Tessarin
