/*
 * Moves agents over the navigation mesh. In each frame moveAll() lists the enabled agents as discs
 * and lets them move in turn: by a velocity that was set, or else along the path, with a new
 * search first when the object was displaced or the mesh has changed. standsAt_ links the steps,
 * as the place where the path expects the agent at its next move. setDestination() bends the last
 * leg of the current path where it can, and searches where it can't.
 */
#include "engine/navigation/NavAgent.h"

#include "engine/navigation/NavSurface.h"
#include "engine/scene/Transform.h"

template struct reflect::Class<engine::NavAgent, engine::Component, engine::NavAgentFields>;

namespace engine {
namespace {

// When the goal has moved farther than this since the last search, there may be a shorter way.
constexpr float farthestGoalShift = 1;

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

// ---- Where it stands

NavAgent::MeshView NavAgent::meshView() const { return {NavSurface::changes(), agentKind, areaMask}; }

std::optional<Vec3> NavAgent::placeOnMesh() const {
  const Vec3 position = flat(transform().position());
  // No search is needed while the agent stands where it was last found and neither the mesh nor
  // its filter has changed.
  if (footing_ && footing_->position == position && footing_->view == meshView()) return footing_->position;
  const auto place = Navigation::nearestPoint(position, navReach, filter());
  if (place) footing_ = {*place, meshView()};
  return place;
}

bool NavAgent::onMesh() const { return activeAndEnabled() && placeOnMesh(); }

bool NavAgent::warp(Vec3 position) {
  const auto place = Navigation::nearestPoint(position, navReach, filter());
  if (!place || !activeAndEnabled()) return false;
  clearPath();
  transform().setPosition(*place);
  return true;
}

NavRay NavAgent::cast(Vec3 to) const { return Navigation::cast(transform().position(), to, filter()); }

// ---- Its path

bool NavAgent::findPath(Vec3 to, NavPath& path) const {
  path.clear();
  return activeAndEnabled() && Navigation::findPath(transform().position(), to, filter(), path);
}

bool NavAgent::setDestination(Vec3 destination) {
  if (!shiftGoalTo(destination)) return search(destination);
  destination_ = destination;
  return true;
}

bool NavAgent::search(Vec3 destination) {
  NavPath path;
  findPath(destination, path);
  if (!setPath(path)) return false;
  // Both come after setPath(), which resets searchedFor_ and takes the last corner as the goal. On
  // a partial path that corner is not the destination.
  destination_ = destination;
  searchedFor_ = flat(destination);
  return true;
}

// An agent that chases a target sets a new goal in every frame. While the last part of the path stays clear,
// that needs no search.
bool NavAgent::shiftGoalTo(Vec3 destination) {
  if (!hasPath() || !path_.complete() || !searchedFor_ || corner_ == 0) return false;
  // Measured from the last search, so small shifts add up: a goal that runs straight on by 0.4 a
  // call needs a new search at the third, at 1.2.
  if (distanceBetween(*searchedFor_, flat(destination)) > farthestGoalShift) return false;
  if (pathView_ != meshView() || flat(transform().position()) != standsAt_) return false;
  const bool isOnLastLeg = corner_ + 1 == path_.corners.size();
  // corner_ is at least 1 here, so the path has a corner before its last one.
  const Vec3 legStart = isOnLastLeg ? standsAt_ : path_.corners[path_.corners.size() - 2];
  if (Navigation::cast(legStart, destination, filter()).stopped) return false;
  path_.corners.back() = flat(destination);
  return true;
}

bool NavAgent::setPath(const NavPath& path) {
  // This is not clearPath(), because the pace and the steering carry over: an agent that gets a
  // new path on its way doesn't start from rest.
  path_.clear();
  if (path.corners.empty() || !onMesh()) return false;
  path_ = path;
  destination_ = path.corners.back();
  searchedFor_.reset();
  standsAt_ = flat(transform().position());
  pathView_ = meshView();
  corner_ = 0;
  while (corner_ + 1 < path_.corners.size() && path_.corners[corner_] == standsAt_) ++corner_;
  return true;
}

void NavAgent::clearPath() {
  path_.clear();
  pace_ = 0;
  steering_.reset();
}

float NavAgent::distanceLeft(Vec3 position) const {
  float distance = 0;
  // Adds the way to the next corner, then the legs between corners: at 0 on a line with corners at
  // 3 and 7 it gives 3 + 4 = 7.
  for (std::size_t i = corner_; i < path_.corners.size(); position = path_.corners[i++])
    distance += distanceBetween(position, path_.corners[i]);
  return distance;
}

float NavAgent::remainingDistance() const {
  return hasPath() ? distanceLeft(flat(transform().position())) : 0;
}

Vec3 NavAgent::nextCorner() const { return hasPath() ? path_.corners[corner_] : transform().position(); }

// ---- The frame

void NavAgent::moveAll() {
  // move() divides by this time.
  if (Loop::delta() <= 0) return;
  std::vector<Steering::Disc> crowd;
  crowd.reserve(enabled_.size());
  for (const NavAgent* agent : enabled_)
    crowd.push_back({flat(agent->transform().position()), agent->radius});
  for (std::size_t i = 0; i < crowd.size(); ++i) {
    enabled_[i]->move(Loop::delta(), crowd, i);
    // Agents later in the list steer around the new place, while earlier ones saw the old one.
    // crowd and enabled_ share their indexes.
    crowd[i].center = flat(enabled_[i]->transform().position());
  }
}

void NavAgent::move(float seconds, std::span<const Steering::Disc> crowd, std::size_t self) {
  // Taken out before any return, so that it is used up by this move even when the agent is off the
  // mesh.
  const auto wanted = std::exchange(nextVelocity_, std::nullopt);
  velocity_ = {};
  const auto start = placeOnMesh();
  if (!start) return clearPath();

  Vec3 end = *start;
  if (wanted) {
    if (*wanted != Vec3{})
      end = NavSurface::meshOf(agentKind)->slidePast(*start, *start + *wanted * seconds, areaMask);
  } else if (hasPath() && !stopped) {
    // An agent that doesn't move its object can't expect to find it at standsAt_, so for it only a
    // changed mesh calls for a new search.
    const bool displaced = movesObject && *start != standsAt_;
    if ((displaced || pathView_.changes != NavSurface::changes()) && !search(destination_))
      return clearPath();
    standsAt_ = end = follow(*start, seconds);
    if (mayGiveWay(*start)) end = giveWay(*start, steering_.bend(end - *start, crowd, self, seconds));
  } else {
    pace_ = 0;
  }
  velocity_ = (end - *start) / seconds;
  if (end == *start) return;
  footing_ = {end, meshView()};
  if (movesObject) transform().setPosition(end);
  if (turnsObject) turnTo(end - *start, seconds);
}

// Near its goal it goes straight, or several agents with one goal would circle it for ever.
bool NavAgent::mayGiveWay(Vec3 position) const {
  return givesWay && hasPath() && distanceLeft(position) - stoppingDistance > 2 * radius;
}

Vec3 NavAgent::giveWay(Vec3 start, Vec3 step) {
  if (start + step == standsAt_) return standsAt_;
  const NavMesh& mesh = *NavSurface::meshOf(agentKind);
  const Vec3 end = mesh.slide(start, start + step, areaMask);
  // Where the next corner is out of sight, the agent counts as displaced, and its next move searches anew.
  if (mesh.isClear(end, path_.corners[corner_], areaMask)) standsAt_ = end;
  return end;
}

Vec3 NavAgent::follow(Vec3 position, float seconds) {
  const float left = distanceLeft(position) - stoppingDistance;
  pace_ = moveTowards(pace_, speed, acceleration * seconds);
  // The highest pace from which it can still stop in the distance left: with an acceleration of 8
  // and 0.25 left, the root of 4, which is 2.
  if (autoBraking) pace_ = std::min(pace_, std::sqrt(2 * acceleration * std::max(left, 0.0f)));
  float step = pace_ * seconds;
  const bool arrives = step >= left;
  if (arrives) step = std::max(left, 0.0f);
  while (step > 0 && corner_ < path_.corners.size()) {
    // A step longer than the leg goes on past the corner: 1.5 with the corner 1 away leaves 0.5
    // for the next leg.
    const Vec3 corner = path_.corners[corner_];
    const float distance = distanceBetween(position, corner);
    position = moveTowards(position, corner, step);
    step -= distance;
    if (step >= 0 && corner_ + 1 < path_.corners.size())
      ++corner_;
    else
      break;
  }
  // Clearing the path makes the remaining distance exactly 0, and keeps mayGiveWay() from letting
  // this last step be bent.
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
