#pragma once
#include "engine/physics/Collider.h"

namespace engine {

// Two colliders, for as long as both stay enabled. When one is switched off and on again, that is a new pair.
class ColliderPair {
 public:
  // The numbers of Collider::life_, the older collider first.
  using Key = std::pair<std::uint64_t, std::uint64_t>;

  ColliderPair(Collider& one, Collider& other);
  Key key() const { return key_; }
  bool mayTouch() const;  // Whether all conditions of a contact are met, except perhaps the overlap.
  bool overlaps() const;
  bool hasEndedFor(const Collider& member) const;

  void tellEnter() const;
  void tellStay() const;
  void tellExit() const;

 private:
  using Callback = void (Component::*)(Collider&);
  void tell(const char* name, Callback callback) const;

  Key key_;
  Ref<Collider> older_, younger_;
};

// Keeps the contacts from one fixed step to the next, and reports changes. Only the physics uses it.
namespace Contacts {

bool has(const ColliderPair& pair);
void enter(const ColliderPair& pair);  // Does nothing when they are in contact already or may not touch.

}  // namespace Contacts
}  // namespace engine
