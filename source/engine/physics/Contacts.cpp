/*
 * Finds the colliders that touch in each fixed step and tells the components on both sides.
 * Overlapping pairs are compared with openContacts: open ones that are no longer among them exit,
 * unknown ones enter, and the others stay. The sweep of a body opens contacts through the same
 * Contacts::enter, so a contact is announced once, whoever finds it first.
 */
#include "engine/physics/Contacts.h"

#include "engine/physics/ColliderList.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

struct Contact {
  ColliderPair pair;
  bool isNew = true;  // It was entered in this fixed step.
};
std::map<ColliderPair::Key, Contact> openContacts;

std::vector<ColliderPair> overlappingPairs() {
  std::vector<ColliderPair> pairs;
  for (const auto& [one, other] : ColliderList::nearPairs()) {
    ColliderPair pair(*one, *other);
    if (pair.mayTouch() && pair.overlaps()) pairs.push_back(std::move(pair));
  }
  // The binary search in endContactsOtherThan() needs this order, and it also fixes the order of
  // the reports.
  std::ranges::sort(pairs, {}, &ColliderPair::key);
  return pairs;
}

void endContactsOtherThan(const std::vector<ColliderPair>& overlapping) {
  std::vector<ColliderPair> ended;
  std::erase_if(openContacts, [&](const auto& open) {
    if (std::ranges::binary_search(overlapping, open.first, {}, &ColliderPair::key)) return false;
    ended.push_back(open.second.pair);
    return true;
  });
  // Exits are told after the erasing, so no listener runs while the map is being changed. A pair
  // with a collider that was switched off gets no exit.
  for (const ColliderPair& pair : ended)
    if (pair.mayTouch()) pair.tellExit();
}

// A listener may change anything, so each pair is checked again when its turn comes.
void findContacts() {
  const std::vector<ColliderPair> overlapping = overlappingPairs();
  endContactsOtherThan(overlapping);
  for (const ColliderPair& pair : overlapping) {
    const auto open = openContacts.find(pair.key());
    if (open == openContacts.end())
      Contacts::enter(pair);
    else if (!open->second.isNew && pair.mayTouch())
      pair.tellStay();
  }
  // Cleared after the loop, so a contact entered in this step gets its first stay in the next one.
  for (auto& [_, contact] : openContacts) contact.isNew = false;
}

const LoopHook findContactsInStep(LoopPlace::Contacts, &findContacts);
const LoopHook forgetContacts(LoopPlace::ShutDownServices, [] { openContacts.clear(); });

}  // namespace

ColliderPair::ColliderPair(Collider& one, Collider& other)
    : key_(std::minmax(one.life_, other.life_)),
      older_(one.life_ < other.life_ ? &one : &other),
      younger_(one.life_ < other.life_ ? &other : &one) {}

bool ColliderPair::mayTouch() const {
  const Collider *a = older_.get(), *b = younger_.get();
  // The pair (3, 7) fails once the second collider is off, with life 0, or on again, say as 9.
  if (!a || !b || key_ != Key(a->life_, b->life_)) return false;
  // One direction is enough, because LayerRule enters each rule for both sides.
  if (!(Physics::layersTouching(a->object().layer()) >> b->object().layer() & 1)) return false;
  if (!ColliderList::reports(*a) || !ColliderList::reports(*b)) return false;
  const Body *one = a->body(), *other = b->body();
  if (one && one == other) return false;
  const bool bothKinematic = one && other && one->kinematic && other->kinematic;
  // Without a trigger, both colliders need a body, and both bodies must be kinematic.
  return (a->isTrigger() || b->isTrigger() || bothKinematic) && !a->ignores(*b);
}

// Both colliders must still exist, so mayTouch() is asked first.
bool ColliderPair::overlaps() const { return overlap(older_->shape(), younger_->shape()); }

bool ColliderPair::hasEndedFor(const Collider& member) const {
  return member.life_ != key_.first && member.life_ != key_.second;
}

void ColliderPair::tellEnter() const { tell("onContactEnter", &Component::onContactEnter); }
void ColliderPair::tellStay() const { tell("onContactStay", &Component::onContactStay); }
void ColliderPair::tellExit() const { tell("onContactExit", &Component::onContactExit); }

// The second side is called even when the first has switched itself off, as a shot does when it hits.
void ColliderPair::tell(const char* name, Callback callback) const {
  // By index, because a listener may add components. None is removed before the end of the frame.
  const auto tellObject = [&](const SceneObject& object, Collider& other) {
    // The count is taken beforehand, so components that a listener adds are not called for this
    // event.
    for (std::size_t i = 0, count = object.components_.size(); i < count; ++i)
      object.components_[i]->call<Collider&>(name, callback, other);
  };
  const auto tellSide = [&](const Collider& self, Collider& other) {
    // Looked up before any listener of this side runs, since one may switch the collider off and
    // detach it.
    const Body* body = self.body();
    tellObject(self.object(), other);
    // A body on the collider's own object has been told already.
    if (body && &body->object() != &self.object()) tellObject(body->object(), other);
  };
  tellSide(*older_, *younger_);
  tellSide(*younger_, *older_);
}

bool Contacts::has(const ColliderPair& pair) { return openContacts.contains(pair.key()); }

void Contacts::enter(const ColliderPair& pair) {
  if (pair.mayTouch() && openContacts.try_emplace(pair.key(), Contact{pair}).second) pair.tellEnter();
}

}  // namespace engine
