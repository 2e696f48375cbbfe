/*
 * Moves bodies in fixed steps and opens the contacts that they meet on the way. The loop hook
 * steps each enabled body, which either goes to a goal left by sweepTo or, when it is not
 * kinematic, follows its velocities; both ways lead to sweep(). That takes candidates from
 * ColliderList and hands the touches to Contacts::enter, whose listeners run in the middle of the
 * move. The last way and its time remain for lags().
 */
#include "engine/physics/Body.h"

#include "engine/physics/ColliderList.h"
#include "engine/physics/Contacts.h"
#include "engine/physics/Physics.h"
#include "engine/scene/EnabledList.h"
#include "engine/scene/SceneObject.h"

template struct reflect::Class<engine::Body, engine::Component, engine::BodyFields>;

namespace engine {
namespace {

EnabledList<Body> enabledBodies;

struct Meeting {
  float share;  // Of the way, from 0 to 1.
  const Collider* mover;
  ColliderPair pair;
};

// Returns the new contacts that the colliders would have on a straight way, the nearest first.
std::vector<Meeting> meetingsAlong(const std::vector<Collider*>& movers, Vec3 way) {
  std::vector<Meeting> meetings;
  for (Collider* mover : movers) {
    const std::uint32_t mask = Physics::layersTouching(mover->object().layer());
    ColliderList::forEachNear(ColliderList::swept(mover->bounds(), way), mask, [&](Collider& other) {
      ColliderPair pair(*mover, other);
      if (!pair.mayTouch() || Contacts::has(pair)) return;
      if (const auto share = firstTouch(mover->shape(), way, other.shape()))
        meetings.push_back({*share, mover, std::move(pair)});
    });
  }
  // Touches at the same share are ordered by the life numbers of their pair, so ties have a fixed
  // order.
  std::ranges::sort(meetings, {}, [](const Meeting& each) { return std::pair(each.share, each.pair.key()); });
  return meetings;
}

}  // namespace

const LoopHook Body::stepAll_(LoopPlace::BodyMovement, [] { enabledBodies.forEach(&Body::step); });

void Body::onCreated() {
  // Colliders that were enabled earlier may be attached to a farther body or to none, so each
  // looks for its nearest one again.
  for (Collider* collider : object().findAllBelow<Collider>()) collider->attachToBody();
}

void Body::onEnabled() { enabledBodies.add(*this); }

void Body::onDisabled() {
  enabledBodies.remove(*this);
  goal_.reset();
  lastWay_ = {};
}

Vec3 Body::centerOfMass() const {
  if (colliders_.empty()) return transform().position();
  Vec3 sum;
  for (const Collider* collider : colliders_) sum += collider->shape().center;
  return sum / static_cast<float>(colliders_.size());
}

Vec3 Body::closestPoint(Vec3 point) const {
  std::optional<Vec3> closest;
  for (const Collider* collider : colliders_) {
    const Vec3 candidate = collider->bounds().closestPoint(point);
    if (!closest || (candidate - point).squaredLength() < (*closest - point).squaredLength())
      closest = candidate;
  }
  return closest.value_or(transform().position());
}

std::vector<Body::Lag> Body::lags() {
  std::vector<Lag> lags;
  enabledBodies.forEach([&](const Body& each) {
    if (each.lastWay_ == Vec3{} || Loop::fixedStep <= 0) return;
    const float passed = static_cast<float>(Loop::exactGameTime() - each.lastStep_) / Loop::fixedStep;
    // With a way of 2 along x and a quarter of the step passed, the factor is 0.25 - 1 = -0.75, so
    // the object is drawn 1.5 behind its real place.
    if (passed < 1) lags.push_back({&each.object(), each.lastWay_ * (std::max(passed, 0.f) - 1)});
  });
  return lags;
}

void Body::step() {
  lastWay_ = {};
  lastStep_ = Loop::exactGameTime();
  // The goal is taken out before the sweep, so one that a listener sets meanwhile is kept for the
  // next step.
  if (const auto goal = std::exchange(goal_, std::nullopt))
    sweep(*goal);
  else if (!kinematic)
    fly(Loop::delta());
}

void Body::fly(float seconds) {
  const Vec3 gain = gravity ? Physics::gravity * seconds : Vec3{};
  // The mean velocity keeps a throw exactly on its parabola.
  const Vec3 way = (velocity + gain / 2) * seconds;
  velocity += gain;
  if (angularVelocity != Vec3{}) {
    const auto turn = Quaternion::about(angularVelocity, toDegrees(angularVelocity.length() * seconds));
    transform().setRotation((turn * transform().rotation()).normalized());
  }
  if (way != Vec3{}) sweep(transform().position() + way);
}

void Body::sweep(Vec3 goal) {
  const Vec3 start = transform().position(), way = goal - start;
  for (const Meeting& meeting : meetingsAlong(colliders_, way)) {
    // A listener of an earlier meeting may have switched a collider off or made the pair ignore
    // each other.
    if (!meeting.pair.mayTouch()) continue;
    transform().setPosition(start + way * meeting.share);
    Contacts::enter(meeting.pair);
    // It is off, back in its pool, or already out again on another flight.
    if (meeting.pair.hasEndedFor(*meeting.mover)) return;
  }
  transform().setPosition(goal);
  // Not reached when the flight ended early, so such a body has no lag in drawing.
  lastWay_ = way;
}

}  // namespace engine
