#pragma once
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Names.h"

namespace engine {
class ScrollView;
}
namespace DataModels {
struct Character;
}

namespace Tessarin {

class RarityColor;
class SpritesContainer;
class TooltipControllerBehaviour;
struct CharacterDatabase;

struct CharacterIconWidgetFields {
  Ref<Picture> _iconImage, _backgroundColor;
  Ref<RarityColor> _rarityColor;
  Ref<Sprite> _tooltipButtonSprite;
};

// A character's picture on the card of a mastery. A button in its tooltip opens the character's screen.
class CharacterIconWidget final : public Component, CharacterIconWidgetFields {
 public:
  Event<const Text&> OnDinosaurRequest;  // Passes the character's id.

  // The scroll view is the one that contains the card.
  void Setup(Ref<Sprite> iconSprite, Ref<ScrollView> masteryScroll, const DataModels::Character& character,
             Ref<const ILocalizationProvider> localizationProvider,
             Ref<TooltipControllerBehaviour> tooltipController);
  // Templates bind their control to these. They stop the list's scrolling while the tooltip is open, as it
  // would not move with the icon.
  void ShowTooltip();
  void ToggleScrolling(bool scrollActive);

 private:
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<TooltipControllerBehaviour> _tooltipController;
  Ref<ScrollView> _masteryScroll;
  Text _characterId;
};

struct CharacterPortraitFields {
  Ref<SceneObject> _portraitWidget;
  Ref<Picture> _portraitImage;
};

// A character's picture, or an empty place.
class CharacterPortrait final : public Component, CharacterPortraitFields {
 public:
  void Initialize() { _portraitWidget->setActive(false); }
  void Setup(const Text& characterId, const CharacterDatabase& characterDatabase,
             const SpritesContainer& sprites);
  void Cleanup() { _portraitWidget->setActive(false); }
};

struct CharacterSimpleLevelWidgetFields {
  Ref<Label> _levelText;
};
class CharacterSimpleLevelWidget final : public Component, CharacterSimpleLevelWidgetFields {
 public:
  void SetLevel(int level, const ILocalizationProvider& localizationProvider);
};

struct CharacterSimpleRankWidgetFields {
  Ref<Label> _rankText;
};
class CharacterSimpleRankWidget final : public Component, CharacterSimpleRankWidgetFields {
 public:
  void SetRank(int rank, const ILocalizationProvider& localizationProvider);
};

struct CharacterTagWidgetFields {
  Ref<Label> _tagText;
};
class CharacterTagWidget final : public Component, CharacterTagWidgetFields {
 public:
  void SetTagText(Text tag) { _tagText->setText(std::move(tag)); }
};

}  // namespace Tessarin
