#include "engine/navigation/NavAgent.h"

#include "engine/navigation/NavSurface.h"
#include "engine/scene/Transform.h"

template struct reflect::Class<engine::NavAgent, engine::Component, engine::NavAgentFields>;

namespace engine {
namespace {

constexpr float reach = 1;  // an object this near the mesh stands on it

Vec3 flat(Vec3 position) { return {position.x, 0, position.z}; }

}  // namespace

const LoopHook NavAgent::atFrame_(LoopPlace::NavigationAgents, &NavAgent::moveAll);

void NavAgent::onEnabled() {
  enabled_.push_back(this);
  warp(transform().position());
}

void NavAgent::onDisabled() {
  std::erase(enabled_, this);
  clearPath();
  velocity_ = {};
  nextVelocity_.reset();
}

bool NavAgent::onMesh() const {
  return activeAndEnabled() && Navigation::nearestPoint(transform().position(), reach, filter());
}

bool NavAgent::warp(Vec3 position) {
  const auto place = Navigation::nearestPoint(position, reach, filter());
  if (!place || !activeAndEnabled()) return false;
  clearPath();
  transform().setPosition(*place);
  return true;
}

bool NavAgent::findPath(Vec3 to, NavPath& path) const {
  path.clear();
  return activeAndEnabled() && Navigation::findPath(transform().position(), to, filter(), path);
}

NavRay NavAgent::cast(Vec3 to) const { return Navigation::cast(transform().position(), to, filter()); }

bool NavAgent::setDestination(Vec3 destination) {
  NavPath path;
  findPath(destination, path);
  if (!setPath(path)) return false;
  destination_ = destination;
  return true;
}

bool NavAgent::setPath(const NavPath& path) {
  path_.clear();
  if (path.corners.empty() || !onMesh()) return false;
  path_ = path;
  destination_ = path.corners.back();
  standsAt_ = flat(transform().position());
  meshChanges_ = NavSurface::changes();
  corner_ = 0;
  while (corner_ + 1 < path_.corners.size() && path_.corners[corner_] == standsAt_) ++corner_;
  return true;
}

void NavAgent::clearPath() {
  path_.clear();
  pace_ = 0;
}

float NavAgent::distanceLeft(Vec3 position) const {
  float distance = 0;
  for (std::size_t i = corner_; i < path_.corners.size(); position = path_.corners[i++])
    distance += distanceBetween(position, path_.corners[i]);
  return distance;
}

float NavAgent::remainingDistance() const {
  return hasPath() ? distanceLeft(flat(transform().position())) : 0;
}

Vec3 NavAgent::nextCorner() const { return hasPath() ? path_.corners[corner_] : transform().position(); }

void NavAgent::moveAll() {
  if (Loop::delta() <= 0) return;
  for (NavAgent* agent : enabled_) agent->move(Loop::delta());
}

void NavAgent::move(float seconds) {
  const auto wanted = std::exchange(nextVelocity_, std::nullopt);
  velocity_ = {};
  const NavMesh* mesh = NavSurface::meshOf(agentKind);
  const auto start = mesh ? mesh->nearestPoint(transform().position(), reach, areaMask) : std::nullopt;
  if (!start) return clearPath();

  Vec3 end = *start;
  if (wanted) {
    if (*wanted != Vec3{}) end = mesh->slide(*start, *start + *wanted * seconds, areaMask);
  } else if (hasPath() && !stopped) {
    const bool displaced = movesObject && *start != standsAt_;
    if ((displaced || meshChanges_ != NavSurface::changes()) && !setDestination(destination_))
      return clearPath();
    end = follow(*start, seconds);
    standsAt_ = end;
  } else {
    pace_ = 0;
  }
  velocity_ = (end - *start) / seconds;
  if (end == *start) return;
  if (movesObject) transform().setPosition(end);
  if (turnsObject) turnTo(end - *start, seconds);
}

Vec3 NavAgent::follow(Vec3 position, float seconds) {
  const float left = distanceLeft(position) - stoppingDistance;
  pace_ = moveTowards(pace_, speed, acceleration * seconds);
  if (autoBraking) pace_ = std::min(pace_, std::sqrt(2 * acceleration * std::max(left, 0.0f)));
  float step = pace_ * seconds;
  const bool arrives = step >= left;
  if (arrives) step = std::max(left, 0.0f);
  while (step > 0 && corner_ < path_.corners.size()) {
    const Vec3 corner = path_.corners[corner_];
    const float distance = distanceBetween(position, corner);
    position = moveTowards(position, corner, step);
    step -= distance;
    if (step >= 0 && corner_ + 1 < path_.corners.size())
      ++corner_;
    else
      break;
  }
  if (arrives) {
    if (stoppingDistance <= 0) position = path_.corners.back();
    clearPath();
  }
  return position;
}

void NavAgent::turnTo(Vec3 direction, float seconds) {
  transform().setRotation(
      turnTowards(transform().rotation(), Quaternion::lookAlong(direction), angularSpeed * seconds));
}

}  // namespace engine
