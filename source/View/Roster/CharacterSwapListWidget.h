#pragma once
#include "View/Roster/CharacterSorter.h"
#include "View/Roster/CharacterWidget.h"
#include "View/Tutorial/FTUEWidget.h"
#include "View/Widgets/Lists/PoolingScrollHandler.h"

namespace engine {
class Button;
}
namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

struct CharacterDatabase;

// A scrolling list of cards. Its owner fills them when they are shown.
class CharacterWidgetPoolingScrollHandler final : public PoolingScrollHandler<CharacterWidget> {
 public:
  Event<CharacterWidget&, int> OnShowWidget, OnHideWidget;  // Passes the item and its index.

  // Visible cards are filled again, and the scroll position is kept.
  void FillScroll(int count);

 protected:
  void UpdateShownItem(CharacterWidget& card, int index) override { OnShowWidget(card, index); }
  void UpdateHiddenItem(CharacterWidget& card, int index) override { OnHideWidget(card, index); }

 private:
  bool _isFilled = false;
};

struct CharacterSwapListWidgetFields {
  Ref<Button> _backButton, _confirmButton;
  Ref<SceneObject> _errorText;  // Shown when the list is empty.
  Ref<CharacterWidgetPoolingScrollHandler> _scrollHandler;
  // After a change a spinner is shown for this long, in seconds of real time, so that the player notices the
  // change.
  float _fakeLoadingDuration = 0.1f;
  Ref<SceneObject> _loadingObject;  // May be null.
};

// The list from which the player chooses the characters for a mission. Whether it lists heroes or creatures
// depends on the template of its cards.
class CharacterSwapListWidget final : public FTUEWidget, CharacterSwapListWidgetFields {
 public:
  // The definition ids of the selected characters, with an empty one for each empty slot.
  using Selection = std::vector<Text>;

  Event<> OnBackRequested, OnConfirmRequested;
  // Passes null for a character that can't be chosen.
  Event<const CharacterSplinteredState*> OnCharacterClicked;

  CharacterPowerSetupData PowerSetupData;

  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer, Ref<const GameDefinitions> gameDefinitions,
                  Ref<const CharacterDatabase> characterDatabase,
                  Ref<const UserDataController> userDataController,
                  Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime);

  // Shows the characters in the given order. Without a selection the previous one and the confirm button stay
  // unchanged. Busy characters are given by the object ids of their states, each with the time of return if
  // that is known.
  void InitializeCharacterList(std::vector<RosterEntry> characters, Map<std::optional<double>> busyEndDates,
                               std::optional<Selection> selectedCharacters, bool isSelectionValid);
  // The same, but the scroll position is kept.
  void UpdateCharacterList(std::vector<RosterEntry> characters, Map<std::optional<double>> busyEndDates,
                           std::optional<Selection> selectedCharacters, bool isSelectionValid,
                           bool showFakeLoading);
  void SelectCharacters(Selection selectedCharacters, bool isSelectionValid);
  void ClearCharacterList();

 protected:
  void onCreated() override;

 private:
  void ShowCard(CharacterWidget& widget, int index);
  void HideCard(CharacterWidget& widget);
  bool IsSelected(const RosterEntry& character) const;
  Steps FakeLoading() const;

  std::vector<RosterEntry> _characters;
  std::optional<Selection> _selectedCharacters;
  Map<std::optional<double>> _busyEndDatesByCharacterId;
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const SpritesContainer> _spritesContainer;
  Ref<const GameDefinitions> _gameDefinitions;
  Ref<const CharacterDatabase> _characterDatabase;
  Ref<const UserDataController> _userDataController;
  Ref<const Aldoran::Vantor::Time::VantorTime> _vantorTime;
  std::shared_ptr<Routine> _fakeLoading;
};

}  // namespace Tessarin
