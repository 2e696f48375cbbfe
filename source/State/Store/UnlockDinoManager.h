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

// The player gets a creature as soon as he has enough of its DNA. This service checks that whenever counters
// may show new amounts. It unlocks the creatures, and shows them in a popup when he is on the world map.
class UnlockDinoManager final : public Service, public IDisposable {
 public:
  using Character = DataModels::Character;
  using Characters = std::vector<const Character*>;

  static constexpr int kUnLockDinoPopupPriority = 50;

  UnlockDinoManager(TessarinStateMachine& stateMachine, std::shared_ptr<SpritesContainer> spritesContainer);
  void Dispose() override;

  // For things that have to wait until new creatures have been shown, such as icons that fly to counters.
  // Call it right after a release of rewards. It ends at once when there are no new creatures, and otherwise
  // when the player has closed their popup.
  Task<> WaitForPresentationAsync();

  // Raised after each release with the new creatures; the list is often empty. The flag is true when no popup
  // shows them.
  Event<const Characters&, bool> OnDinoUnlocked;
  Event<> OnDinoUnlockPopupClosed;
  // True while OnDinoUnlocked has yet to be raised.
  bool IsDinoUnlockInProgress() const { return _decisionsInProgress > 0; }
  bool IsBeingBought(const Text& characterId) const { return _beingBought.contains(characterId); }

  // Belongs to the world map, and is empty elsewhere.
  std::weak_ptr<const WorldMapCharacterVisualsContainer> CharacterVisualsContainer;

 private:
  struct Release {
    std::vector<Text> completed;  // The creatures that the player can unlock now.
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

  // Ends the calling task without an error when the session is over.
  TessarinStateMachine& GetStateMachine() const;

  Ref<TessarinStateMachine> _tessarinStateMachine;
  std::shared_ptr<SpritesContainer> _spritesContainer;
  std::vector<std::weak_ptr<PopupData>> _popups;
  std::set<Text> _beingBought;
  int _decisionsInProgress = 0;
};

}  // namespace Tessarin
