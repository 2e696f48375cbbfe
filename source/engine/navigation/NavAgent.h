#pragma once
#include "engine/navigation/Navigation.h"
#include "engine/navigation/Steering.h"
#include "engine/scene/Component.h"

namespace engine {

struct NavAgentFields {
  std::int32_t agentKind = 0;
  std::uint32_t areaMask = ~0u;
  float speed = 3.5f, acceleration = 8;  // Speed in units a second, acceleration in units a second squared.
  float angularSpeed = 120;              // Degrees a second.
  float stoppingDistance = 0;            // The agent has arrived when it is this near its goal.
  float radius = 0.5f;                   // Others steer around it at this distance.
  float height = 2;                      // Only remembered for the game.
  // Whether it steers around other agents while it follows a path. Switch it off for a charge.
  bool givesWay = true;
  bool autoBraking = true;  // Whether it slows down before the goal.
  bool movesObject = true, turnsObject = true;
};

// Walks its object over the navigation mesh, once in each frame. Other code may move the object too: the
// agent goes on from its new place. Enabling the agent puts the object on the mesh, if that is within 1.
// While it is disabled, its functions return false and 0. Agents never push each other, but one that follows
// a path steers around the others.
//
// On the way remainingDistance() is above 0. On arrival it is exactly 0, and hasPath() returns false. The
// same happens when there is no way.
class NavAgent : public Component, public NavAgentFields {
 public:
  // The path exists when the call returns. It may be partial. Returns false when there is none; the old path
  // is dropped in any case.
  bool setDestination(Vec3 destination);
  bool setPath(const NavPath& path);
  void clearPath();
  bool warp(Vec3 position);  // Drops the path. Does nothing and returns false for a place off the mesh.

  bool onMesh() const;
  bool hasPath() const { return activeAndEnabled() && !path_.corners.empty(); }
  bool pathPending() const { return false; }
  float remainingDistance() const;
  Vec3 nextCorner() const;  // Returns the agent's own position when it has no path.

  // velocity() returns how fast the agent has really moved, in units a second. A velocity that is set holds
  // for the next move only and slides along edges; after that the agent follows its path again.
  Vec3 velocity() const { return activeAndEnabled() ? velocity_ : Vec3{}; }
  void setVelocity(Vec3 velocity) { nextVelocity_ = velocity; }
  // Whether a velocity was set that the agent has not moved by yet.
  bool velocityPending() const { return nextVelocity_.has_value(); }

  bool stopped = false;  // A stopped agent keeps its path but doesn't move, even when given a new one.

  // Starts at the agent's place and uses its own filter.
  NavFilter filter() const { return {agentKind, areaMask}; }
  bool findPath(Vec3 to, NavPath& path) const;
  NavRay cast(Vec3 to) const;

 protected:
  void onEnabled() override;
  void onDisabled() override;

 private:
  struct MeshView {  // Results that were found on the mesh stay valid while these values stay the same.
    int changes = 0;
    std::int32_t agentKind = 0;
    std::uint32_t areaMask = 0;
    bool operator==(const MeshView&) const = default;
  };
  struct Footing {
    Vec3 position;
    MeshView view;
  };
  MeshView meshView() const;
  std::optional<Vec3> placeOnMesh() const;
  bool search(Vec3 destination);
  bool shiftGoalTo(Vec3 destination);

  static void moveAll();
  void move(float seconds, std::span<const Steering::Disc> crowd, std::size_t self);
  bool mayGiveWay(Vec3 position) const;
  Vec3 giveWay(Vec3 start, Vec3 step);
  Vec3 follow(Vec3 position, float seconds);
  float distanceLeft(Vec3 position) const;
  void turnTo(Vec3 direction, float seconds);

  NavPath path_;
  std::size_t corner_ = 0;  // The index of the next corner of the path.
  Vec3 destination_;
  // The goal of the last search; nullopt when the path was given by the caller.
  std::optional<Vec3> searchedFor_;
  Vec3 standsAt_;  // Where the path expects the agent to be.
  MeshView pathView_;
  mutable std::optional<Footing> footing_;  // The last position that is known to lie on the mesh.
  Steering steering_;
  float pace_ = 0;
  Vec3 velocity_;
  std::optional<Vec3> nextVelocity_;
  static inline std::vector<NavAgent*> enabled_;
  static const LoopHook atFrame_;
};

}  // namespace engine
