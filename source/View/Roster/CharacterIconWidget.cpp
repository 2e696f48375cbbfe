/*
 * Fills small roster widgets: an icon with a tooltip, a portrait, and labels for a level, a rank
 * or a tag. The icon's Setup stores the services, the scroll view and the id that ShowTooltip and
 * ToggleScrolling use later, so it must run before either. A press on the tooltip's button comes
 * back through a callback and leaves the icon as OnDinosaurRequest. The other widgets store
 * nothing between calls and write straight to their images and labels.
 */
#include "View/Roster/CharacterIconWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "GameData/Characters.h"
#include "Utilities/Looks/RarityColor.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/ScrollView.h"
#include "engine/scene/Callable.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::CharacterIconWidget, engine::Component,
                               Tessarin::CharacterIconWidgetFields>;
template struct reflect::Class<Tessarin::CharacterPortrait, engine::Component,
                               Tessarin::CharacterPortraitFields>;
template struct reflect::Class<Tessarin::CharacterSimpleLevelWidget, engine::Component,
                               Tessarin::CharacterSimpleLevelWidgetFields>;
template struct reflect::Class<Tessarin::CharacterSimpleRankWidget, engine::Component,
                               Tessarin::CharacterSimpleRankWidgetFields>;
template struct reflect::Class<Tessarin::CharacterTagWidget, engine::Component,
                               Tessarin::CharacterTagWidgetFields>;
template struct engine::Callable<&Tessarin::CharacterIconWidget::ShowTooltip>;
template struct engine::Callable<&Tessarin::CharacterIconWidget::ToggleScrolling>;

namespace Tessarin {

void CharacterIconWidget::Setup(Ref<Sprite> iconSprite, Ref<ScrollView> masteryScroll,
                                const Character& character,
                                Ref<const ILocalizationProvider> localizationProvider,
                                Ref<TooltipControllerBehaviour> tooltipController) {
  _localizationProvider = std::move(localizationProvider);
  _tooltipController = std::move(tooltipController);
  _masteryScroll = std::move(masteryScroll);
  _characterId = character.id;
  _iconImage->setSprite(std::move(iconSprite));
  _backgroundColor->setColor(_rarityColor->GetRarityColor(character.rarity));
}

void CharacterIconWidget::ShowTooltip() {
  // The title's text key is built from the id, so a character with the id "rex" is looked up as
  // "rex_name".
  _tooltipController->ShowTooltip(&transform(),
                                  {.Title = _localizationProvider->GetText(format("{0}_name", _characterId)),
                                   .ButtonIconSprite = _tooltipButtonSprite,
                                   .UseButton = true,
                                   .ButtonAction = [self = Ref(this)] {
                                     // The button may be pressed long after the tooltip was
                                     // opened, so the reference is tested first. The id is also
                                     // read at that moment, which means that a Setup in between
                                     // changes the character that is requested.
                                     if (self) self->OnDinosaurRequest(self->_characterId);
                                   }});
}

// Affects the vertical direction alone and takes the value as it comes; what was set before is not
// remembered.
void CharacterIconWidget::ToggleScrolling(bool scrollActive) { _masteryScroll->setVertical(scrollActive); }

void CharacterPortrait::Setup(const Text& characterId, const CharacterDatabase& characterDatabase,
                              const SpritesContainer& sprites) {
  const CharacterTemplate* look = characterDatabase.GetTemplateById(characterId);
  // An id without a template removes the picture, but the portrait object is still shown, which
  // gives the empty place. Initialize and Cleanup are what hide it.
  _portraitImage->setSprite(look ? sprites.GetSprite(look->IconSpriteName) : nullptr);
  _portraitWidget->setActive(true);
}

void CharacterSimpleLevelWidget::SetLevel(int level, const ILocalizationProvider& localizationProvider) {
  _levelText->setText(localizationProvider.GetInt(level));
}

void CharacterSimpleRankWidget::SetRank(int rank, const ILocalizationProvider& localizationProvider) {
  _rankText->setText(localizationProvider.GetInt(rank));
}

}  // namespace Tessarin
