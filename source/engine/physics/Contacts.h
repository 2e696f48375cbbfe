#pragma once
#include "engine/physics/Collider.h"

namespace engine {

// Two colliders during one life of each: it ends when either is switched off, even if that one comes back.
class ColliderPair {
 public:
  using Key = std::pair<std::uint64_t, std::uint64_t>;  // The lives, the older one first.

  ColliderPair(Collider& one, Collider& other);
  Key key() const { return key_; }
  bool mayTouch() const;  // Every condition of a contact holds, except perhaps the overlap.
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

// Keeps the contacts from one fixed step to the next, and reports what changes. Only the physics uses it.
namespace Contacts {

bool has(const ColliderPair& pair);
void enter(const ColliderPair& pair);  // Does nothing when they are in contact already or may not touch.

}  // namespace Contacts
}  // namespace engine
