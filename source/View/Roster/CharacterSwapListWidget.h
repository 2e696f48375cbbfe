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

// A scrolling list of cards. Its owner fills them.
class CharacterWidgetPoolingScrollHandler final : public PoolingScrollHandler<CharacterWidget> {
 public:
  Event<CharacterWidget&, int> OnShowWidget, OnHideWidget;  // Passes the item and its index.

  // Cards that are in view already are shown again, and the list keeps its position.
  void FillScroll(int count);

 protected:
  void UpdateShownItem(CharacterWidget& card, int index) override { OnShowWidget(card, index); }
  void UpdateHiddenItem(CharacterWidget& card, int index) override { OnHideWidget(card, index); }

 private:
  bool _isFilled = false;
};

struct CharacterSwapListWidgetFields {
  Ref<Button> _backButton, _confirmButton;
  Ref<SceneObject> _errorText;  // "Nobody fits here."
  Ref<CharacterWidgetPoolingScrollHandler> _scrollHandler;
  // For so long a spinner shows after a change, so that the player notices it. Seconds of real time.
  float _fakeLoadingDuration = 0.1f;
  Ref<SceneObject> _loadingObject;  // May be null.
};

// From which the player chooses who goes on a mission. The cards' template decides whether it lists heroes or creatures.
class CharacterSwapListWidget final : public FTUEWidget, CharacterSwapListWidgetFields {
 public:
  // The definition ids of those who are selected now. An empty slot has an empty one.
  using Selection = std::vector<Text>;

  Event<> OnBackRequested, OnConfirmRequested;
  Event<const CharacterSplinteredState*> OnCharacterClicked;  // Null when he can't be chosen.

  CharacterPowerSetupData PowerSetupData;

  void Initialize(Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer, Ref<const GameDefinitions> gameDefinitions,
                  Ref<const CharacterDatabase> characterDatabase,
                  Ref<const UserDataController> userDataController,
                  Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime);

  // The list shows them in this order. Without a selection it is left as it was, and so is the confirm button. The busy
  // ones come by the object ids of their states, each with his end date if that is known.
  void InitializeCharacterList(std::vector<RosterEntry> characters, Map<std::optional<double>> busyEndDates,
                               std::optional<Selection> selectedCharacters, bool isSelectionValid);
  // The same, and keeps the position in a long list.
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
