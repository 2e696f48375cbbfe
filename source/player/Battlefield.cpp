#include "player/Battlefield.h"

#include "Game/AI/AICharacter.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Target.h"
#include "Game/Missions/Interactive/InteractPromptBase.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Presentation/Widgets/AttackForeshadow.h"
#include "Game/Presentation/Widgets/TrackingArrow.h"
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"

namespace player {

using namespace engine;
using namespace Tessarin;

// None for a place outside the picture.
static std::optional<Vec2> findInPicture(Vec3 place) {
  const Camera* camera = Camera::main();
  if (!camera || !camera->layerMask()) return std::nullopt;
  const Vec3 point = camera->worldToViewport(place);
  const bool isInside = point.z > 0 && point.x >= 0 && point.x <= 1 && point.y >= 0 && point.y <= 1;
  if (!isInside) return std::nullopt;
  const Vec2 size = Camera::screenSize();
  return Vec2{point.x * size.x, point.y * size.y};
}

static std::optional<Battlefield::Fighter> look(const CharacterBase& character) {
  const bool isSeen =
      character.IsAlive() && character.GetModelVisibility().RenderMode != RenderMode::Invisible;
  const std::optional<Vec2> point =
      isSeen ? findInPicture(character.GetOwnTarget()->GetWorldCenterOfMass()) : std::nullopt;
  if (!point) return std::nullopt;
  return Battlefield::Fighter{*point, character.GetHealthRatio()};
}

std::optional<Battlefield::Fighter> Battlefield::hero() {
  for (const Hero* each : Scenes::findAll<Hero>())
    if (const auto fighter = look(*each)) return fighter;
  return std::nullopt;
}

std::vector<Battlefield::Fighter> Battlefield::enemies() {
  std::vector<Fighter> found;
  for (const AICharacter* each : Scenes::findAll<AICharacter>())
    if (each->GetFaction() == Faction::Mob)
      if (const auto fighter = look(*each)) found.push_back(*fighter);
  const std::optional<Fighter> self = hero();
  const Vec2 from = self ? self->point : Camera::screenSize() / 2;
  std::ranges::sort(found, {}, [from](const Fighter& each) { return (each.point - from).squaredLength(); });
  return found;
}

std::vector<Battlefield::Warning> Battlefield::warnings() {
  std::vector<Warning> found;
  for (const AttackForeshadow* each : Scenes::findAll<AttackForeshadow>()) {
    const Transform& area = each->transform();
    const std::optional<Vec2> point = findInPicture(area.position());
    if (!point) continue;
    const float halfWidth = std::max(area.scale().x, area.scale().z) / 2;
    const Vec3 rim = Camera::main()->worldToScreen(area.position() + Vec3::right * halfWidth);
    found.push_back({*point, (Vec2{rim.x, rim.y} - *point).length()});
  }
  return found;
}

template <class Arrow>
static void findPictures(std::vector<Vec2>& found) {
  for (const Arrow* each : Scenes::findAll<Arrow>()) {
    const auto* arrow = each->object().template findBelow<Picture>();
    if (arrow && arrow->shown() && CanvasGroup::effectOn(arrow->object()).alpha > 0)
      found.push_back(arrow->object().template find<Rectangle>()->screenRect().center());
  }
}

std::vector<Vec2> Battlefield::arrows() {
  std::vector<Vec2> found;
  findPictures<TrackingUnderfootWidget>(found);
  findPictures<TrackingArrow>(found);
  return found;
}

std::vector<Vec2> Battlefield::objects() {
  std::vector<Vec2> found;
  for (const InteractiveObject* each : Scenes::findAll<InteractiveObject>())
    if (const auto point = findInPicture(each->transform().position())) found.push_back(*point);
  return found;
}

std::vector<Vec2> Battlefield::prompts() {
  std::vector<Vec2> found;
  for (const InteractPromptBase* each : Scenes::findAll<InteractPromptBase>())
    if (const auto* button = each->object().findBelow<Button>(); button && each->IsInteractable())
      if (const auto point = Screen::findTouchPoint(button->object())) found.push_back(*point);
  return found;
}

}  // namespace player
