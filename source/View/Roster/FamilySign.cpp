/*
 * Shows the icon of a character's family and, on request, a tooltip about that family's mastery.
 * Show() sets the sprite and keeps the services, the tooltip controller and the family id.
 * ShowTooltip() reads all three later, so Show() has to come first.
 */
#include "View/Roster/FamilySign.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/AbilityDescriptions.h"
#include "GameData/GameContent.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Picture.h"
#include "engine/scene/Callable.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::FamilySign, engine::Component>;
template struct engine::Callable<&Tessarin::FamilySign::ShowTooltip>;

namespace Tessarin {

void FamilySign::Show(const Character& character, const RosterWidgetServices& services,
                      Ref<TooltipControllerBehaviour> tooltipController) {
  _services = services;
  _tooltipController = std::move(tooltipController);
  _family = character.master;
  Ref(object().find<Picture>())
      ->setSprite(_services.spritesContainer->GetSprite(format("UI_Icon_{0}", _family)));
}

void FamilySign::ShowTooltip() {
  const GameContent& content = _services.GetGameContent();
  const Mastery* mastery = content.Masteries.find(_family);
  // A family without an entry in Masteries opens no tooltip, since the bonus text is worked out
  // from that entry and then passed into the description.
  if (!mastery) return;
  const ILocalizationProvider& texts = *_services.localizationProvider;
  const std::string bonus =
      RosterUtils::GetFamilyBonusText(*mastery, texts, *_services.userDataController, content);
  _tooltipController->ShowTooltip(&transform(),
                                  {.Description = texts.GetText("sanctuary_family_desc", {bonus}),
                                   .Title = texts.GetText(format("sanctuary_dinoFamily_{0}_name", _family))});
}

}  // namespace Tessarin
