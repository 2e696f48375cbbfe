#pragma once
#include "engine/navigation/Navigation.h"
#include "engine/scene/Component.h"

namespace engine {

struct NavAgentFields {
  std::int32_t agentKind = 0;
  std::uint32_t areaMask = ~0u;
  float speed = 3.5f, acceleration = 8;  // units a second
  float angularSpeed = 120;              // degrees a second
  float stoppingDistance = 0;            // The agent has arrived when it is this near its goal.
  float radius = 0.5f, height = 2;       // kept for the game: agents don't push each other
  bool autoBraking = true;               // slows down before the goal
  bool movesObject = true, turnsObject = true;
};

// Walks its object over the navigation mesh, once in each frame. The object may also be moved by others: the
// agent goes on from there. Enabling it puts the object on the mesh, when that is within 1. While disabled it
// answers false and 0.
//
// Arrival: remainingDistance() is above 0 on the way, then exactly 0, and hasPath() turns false. The same is
// seen when there is no way.
class NavAgent : public Component, public NavAgentFields {
 public:
  // The path is there at once, and may be partial. False when there is none; the old one is gone then too.
  bool setDestination(Vec3 destination);
  bool setPath(const NavPath& path);
  void clearPath();
  bool warp(Vec3 position);  // Drops the path. Off the mesh it does nothing and returns false.

  bool onMesh() const;
  bool hasPath() const { return activeAndEnabled() && !path_.corners.empty(); }
  bool pathPending() const { return false; }
  float remainingDistance() const;
  Vec3 nextCorner() const;  // The agent's own position when it has no path.

  // What was really moved, a second. What is set holds for the next move only and slides along edges; a path is
  // followed again after it.
  Vec3 velocity() const { return activeAndEnabled() ? velocity_ : Vec3{}; }
  void setVelocity(Vec3 velocity) { nextVelocity_ = velocity; }

  bool stopped = false;  // A stopped agent keeps its path but doesn't move, even when given a new one.

  // From where it stands, with its own filter.
  NavFilter filter() const { return {agentKind, areaMask}; }
  bool findPath(Vec3 to, NavPath& path) const;
  NavRay cast(Vec3 to) const;

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  static void moveAll();
  void move(float seconds);
  Vec3 follow(Vec3 position, float seconds);
  float distanceLeft(Vec3 position) const;
  void turnTo(Vec3 direction, float seconds);

  NavPath path_;
  std::size_t corner_ = 0;  // The index of the next corner of the path.
  Vec3 destination_;
  Vec3 standsAt_;        // The agent's position at its last move or path search.
  int meshChanges_ = 0;  // NavSurface::changes() at the time when the path was made.
  float pace_ = 0;
  Vec3 velocity_;
  std::optional<Vec3> nextVelocity_;
  static inline std::vector<NavAgent*> enabled_;
  static const LoopHook atFrame_;
};

}  // namespace engine
