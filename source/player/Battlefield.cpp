#include "player/Battlefield.h"

#include "Game/AI/AICharacter.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/Attacks/AimedBallisticProjectile.h"
#include "Game/Combat/Target.h"
#include "Game/Missions/Interactive/InteractPromptBase.h"
#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Room/Exit.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Game/Presentation/Widgets/AttackForeshadow.h"
#include "Game/Presentation/Widgets/TrackingArrow.h"
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/navigation/Navigation.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"

namespace player {

using namespace engine;
using namespace Tessarin;

static bool isInPicture(Vec3 place) {
  const Camera* camera = Camera::main();
  if (!camera || !camera->layerMask()) return false;
  const Vec3 point = camera->worldToViewport(place);
  return point.z > 0 && point.x >= 0 && point.x <= 1 && point.y >= 0 && point.y <= 1;
}

static bool isSeen(const CharacterBase& character) {
  return character.IsAlive() && character.GetModelVisibility().RenderMode != RenderMode::Invisible &&
         isInPicture(character.GetOwnTarget()->GetWorldCenterOfMass());
}

static const Hero* findHero() {
  for (const Hero* each : Scenes::findAll<Hero>())
    if (isSeen(*each)) return each;
  return nullptr;
}

static Vec2 seenFromAbove(Vec3 vector) { return {vector.x, vector.z}; }

// Returns the ground at a point of the picture, given as a fraction of it.
static Vec3 groundAt(Vec2 point) {
  const Camera* camera = Camera::main();
  if (!camera) return {};
  const Ray ray = camera->viewportRay(point);
  return ray.direction.y < 0 ? ray.at(-ray.origin.y / ray.direction.y) : Vec3{};
}

// Returns the hero's place, or the middle of the picture while he isn't visible.
static Vec3 ownPlace() {
  const Hero* hero = findHero();
  return hero ? hero->transform().position() : groundAt({0.5f, 0.5f});
}

std::optional<float> Battlefield::heroHealth() {
  const Hero* hero = findHero();
  return hero ? std::optional(hero->GetHealthRatio()) : std::nullopt;
}

std::vector<Battlefield::Enemy> Battlefield::enemies() {
  const Vec3 own = ownPlace();
  std::vector<Enemy> found;
  for (const AICharacter* each : Scenes::findAll<AICharacter>())
    if (each->GetFaction() == Faction::Mob && isSeen(*each))
      found.push_back({seenFromAbove(each->transform().position() - own), each->GetHealthRatio()});
  std::ranges::sort(found, {}, [](const Enemy& each) { return each.place.squaredLength(); });
  return found;
}

std::optional<Vec2> Battlefield::Warning::wayOut(float distance) const {
  const Vec2 across{along.y, -along.x};
  const Vec2 own{-dot(place, across), -dot(place, along)};  // The hero, as the area sees him.
  const Vec2 left = halfSize + Vec2{distance, distance} - Vec2{std::abs(own.x), std::abs(own.y)};
  if (left.x <= 0 || left.y <= 0) return std::nullopt;
  return left.x < left.y ? across * std::copysign(left.x, own.x) : along * std::copysign(left.y, own.y);
}

template <class Mark>
static void findWarnings(std::vector<Battlefield::Warning>& found) {
  const Vec3 own = ownPlace();
  for (const Mark* each : Scenes::findAll<Mark>()) {
    const auto* area = each->object().template findBelow<Renderer>();
    if (!area) continue;
    const Bounds bounds = area->bounds();
    const Vec3 middle = area->transform().toWorld(bounds.center);
    const Vec3 across = area->transform().toWorld(bounds.center + Vec3::right * (bounds.extents.x)) - middle;
    const Vec3 along = area->transform().toWorld(bounds.center + Vec3::forward * (bounds.extents.z)) - middle;
    found.push_back(
        {seenFromAbove(middle - own), seenFromAbove(along).normalized(), {across.length(), along.length()}});
  }
}

std::vector<Battlefield::Warning> Battlefield::warnings() {
  std::vector<Warning> found;
  findWarnings<AttackForeshadow>(found);
  findWarnings<AimedBallisticProjectileIndicator>(found);  // Where something thrown comes down.
  return found;
}

template <class Arrow>
static void findArrows(std::vector<Vec2>& found) {
  const Vec3 own = ownPlace();
  for (const Arrow* each : Scenes::findAll<Arrow>()) {
    const auto* arrow = each->object().template findBelow<Picture>();
    if (!arrow || !arrow->shown() || CanvasGroup::effectOn(arrow->object()).alpha <= 0) continue;
    const Vec2 point = arrow->object().template find<Rectangle>()->screenRect().center();
    found.push_back(seenFromAbove(groundAt(Camera::screenToViewport(point)) - own).normalized());
  }
}

std::vector<Vec2> Battlefield::arrows() {
  std::vector<Vec2> found;
  findArrows<TrackingUnderfootWidget>(found);
  findArrows<TrackingArrow>(found);
  return found;
}

// Returns the nearest one first.
static std::vector<Vec2> findObjects(
    const std::function<bool(const InteractiveObjectStateTransition&)>& isWanted) {
  const Vec3 own = ownPlace();
  std::vector<Vec2> found;
  for (InteractiveObject* each : Scenes::findAll<InteractiveObject>()) {
    const InteractiveObjectState* state = each->GetCurrentState();
    if (!state || !isInPicture(each->transform().position())) continue;
    if (std::ranges::any_of(state->GetTransitions(), [&](const auto& way) { return isWanted(*way); }))
      found.push_back(seenFromAbove(each->transform().position() - own));
  }
  std::ranges::sort(found, {}, &Vec2::squaredLength);
  return found;
}

std::vector<Vec2> Battlefield::objects() {
  return findObjects([](const auto& way) { return way.GetType() == StateTransitionType::OnInteracted; });
}

std::vector<Vec2> Battlefield::pickUps() {
  return findObjects([](const auto& way) {
    return way.GetType() == StateTransitionType::OnTriggerEntered && way.GetSettings().IsCollectingRewards;
  });
}

std::vector<Vec2> Battlefield::crates() {
  return findObjects([](const auto& way) {
    return way.GetType() == StateTransitionType::OnHitCountReached && way.GetSettings().IsDroppingRewards;
  });
}

std::optional<Vec2> Battlefield::exit() {
  for (const Exit* each : Scenes::findAll<Exit>())
    if (isInPicture(each->transform().position()))
      return seenFromAbove(each->transform().position() - ownPlace());
  return std::nullopt;
}

constexpr NavFilter groundForHim{.areaMask = NavMeshAreas::kReachable};

std::optional<Vec2> Battlefield::wayTo(Vec2 place) {
  constexpr float reach = 3;  // What he goes to may itself stand in the way.
  const Vec3 own = ownPlace();
  const auto goal = Navigation::nearestPoint(own + Vec3{place.x, 0, place.y}, reach, groundForHim);
  NavPath path;
  if (!goal || !Navigation::findPath(own, *goal, groundForHim, path) || !path.complete()) return std::nullopt;
  for (const Vec3 corner : path.corners)
    if (const Vec2 way = seenFromAbove(corner - own); way.length() > 0.3f) return way.normalized();
  return std::nullopt;
}

bool Battlefield::isFree(Vec2 place) {
  const Vec3 own = ownPlace();
  return !Navigation::cast(own, own + Vec3{place.x, 0, place.y}, groundForHim).stopped;
}

std::vector<Vec2> Battlefield::prompts() {
  std::vector<Vec2> found;
  std::size_t next = 0;
  const auto isOffered = [](const InteractPromptBase& each) {
    const InteractiveObject* object = each.GetInteractiveObject().get();
    return each.IsInteractable() && (each.IsNext() || !object || !object->IsMissionGoal);
  };
  for (const InteractPromptBase* each : Scenes::findAll<InteractPromptBase>())
    if (const auto* button = each->object().findBelow<Button>(); button && isOffered(*each))
      if (const auto point = Screen::findTouchPoint(button->object())) {
        if (each->IsNext()) next = found.size();
        found.push_back(*point);
      }
  if (!found.empty()) std::swap(found.front(), found[next]);
  return found;
}

}  // namespace player
