#pragma once
#include "Utilities/Texts/InjectCssUtils.h"
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class FindDefinition;
class MultiplePoolingScrollHandler;
class UITimer;
struct FindPopupData;

struct FindPopupFields {
  Ref<Label> _title, _leftSubtitle, _rightSubtitle;
  Ref<Picture> _currencyImage, _currencyBackgroundImage;
  Ref<Button> _closeButton;
  Ref<SceneObject> _findDataParent, _noFindDataParent;      // Only one of them is active.
  Ref<MultiplePoolingScrollHandler> _poolingScrollHandler;  // Has a template for each type of FindDefinition.
  Ref<Label> _noFindDataText;
  // Formats of the player's amount when it is enough and when it is not, of the whole fraction, and of the
  // price.
  InjectCssUtils::CssText _numeratorCssText, _numeratorUnaffordableCssText, _slashCssText,
      _denominatorCssText;
};

// Lists where the player can get a currency, such as a creature's DNA, and shows how much the player has.
// Each source has a button that opens it.
class FindPopup final : public Popup,
                        public ITimeView,
                        public ISessionSpriteView,
                        public IUserDataView,
                        FindPopupFields {
 public:
  using Parameters = std::shared_ptr<FindPopupData>;

 protected:
  void PrepareOpening(const Args& args) override;
  void OnEndOpening() override;
  void OnStartClosing() override;

 private:
  void ShowAmounts() const;
  void ShowPlaces();
  void HandleRowShown(SceneObject& row, int index);
  void GoTo(const FindDefinition& place);

  Parameters _popupData;
  std::vector<std::shared_ptr<FindDefinition>> _filteredFindDefinitions;
};

struct FindWidgetFields {
  Ref<SceneObject> _unlockedStateTranform, _lockedStateTranform;
  Ref<Button> _goToButton;
  // Any of these may be null.
  Ref<SceneObject> _timerParent;
  Ref<UITimer> _expirationTimer;
  Ref<Label> _findTitle, _findSubtitle;
};

// A source in that list.
class FindWidget final : public Component, FindWidgetFields {
 public:
  Event<const FindDefinition&> OnGoToRequested;

  void Setup(std::shared_ptr<const FindDefinition> findDefinition,
             Ref<const ILocalizationProvider> localizationProvider,
             Ref<const Aldoran::Vantor::Time::VantorTime> vantorTime);

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  Steps KeepSubtitleCurrent();

  std::shared_ptr<const FindDefinition> _findDefinition;
  std::shared_ptr<Routine> _waitBeforeUpdatingSubtitle;
};

}  // namespace Tessarin
