#pragma once
#include "engine/scene/Finder.h"

namespace engine {

class PlaceWatcher;
class Scene;

enum class Keep { World, Local };   // What stays the same when an object gets another parent.
enum class Search { Active, All };  // All also searches below objects that are switched off.
enum class Letters { Exact, IgnoreCase };

// A named node in a tree, with a transform, components and children.
//
// Build a tree first, and then put it into a scene. Until then no callback is made, so components can be
// added, filled and linked to each other in any order:
//
//   auto door = std::make_unique<SceneObject>("Door");
//   door->add<Hinge>().handle = &door->addChild("Handle");
//   door->validate();                                            // when it stands for authored data
//   SceneObject& placed = Scenes::active().add(std::move(door));  // runs onCreated and onEnabled
//
// A tree that stays outside a scene is a template for instantiate(). In a scene, objects belong to their
// parent or, as roots, to the scene, and end only with destroy(). Everybody else holds a Ref.
class SceneObject : public Tracked {
 public:
  explicit SceneObject(std::string name);
  ~SceneObject() override;
  // Makes an empty, active object as a root of the active scene.
  static SceneObject& create(std::string name);

  const std::string& name() const noexcept { return name_; }
  void setName(std::string name) { name_ = std::move(name); }
  int id() const noexcept { return id_; }  // Unique until the loop shuts down.
  int layer() const noexcept { return layer_; }
  void setLayer(int layer);  // 0 to 31.
  Transform& transform() noexcept { return transform_; }
  const Transform& transform() const noexcept { return transform_; }

  // Only for an object in a scene. The watcher must be removed before it or the object is destroyed.
  void watch(PlaceWatcher& watcher);
  void unwatch(PlaceWatcher& watcher);

  // Makes the callbacks of all components below the object inside the call, parents first.
  void setActive(bool active);
  bool activeSelf() const noexcept { return activeSelf_; }  // Its own switch, whatever its ancestors' are.
  // True in a scene when it and all its ancestors are switched on.
  bool active() const noexcept { return active_; }

  // ---- The tree. An index past the end means last.
  SceneObject* parent() const noexcept { return parent_; }
  // A copy, because children may be added and removed while you loop over it.
  std::vector<SceneObject*> children() const;
  int childCount() const noexcept { return static_cast<int>(children_.size()); }
  SceneObject& child(int index) const;
  int index() const;  // The object's position among its siblings.
  void setIndex(int index);
  SceneObject& addChild(std::string name);
  SceneObject& addChild(std::unique_ptr<SceneObject> tree);
  // The object becomes the last child. Null makes it a root of the same scene.
  void setParent(SceneObject* parent, Keep keep);

  Scene* scene() const noexcept;  // Returns null for a tree outside a scene.
  void moveTo(Scene& scene);      // The object becomes a root of that scene.
  void surviveSceneLoads();  // Only for roots: moves the object to a scene of its own that is never unloaded.

  void destroy();                        // Destroys it with everything below it; see Component::destroy().
  bool beingDestroyed() const noexcept;  // Also true when an ancestor is being destroyed.

  // ---- Components.
  template <std::derived_from<Component> T>
  T& add() {
    return static_cast<T&>(add(std::make_unique<T>()));
  }
  // On an active object, the component's onCreated runs inside this call.
  Component& add(std::unique_ptr<Component> component);
  void validate();  // Validates every component of the tree, parents first.

  // ---- Lookups. T is a class, a base or an interface. They return null, or an empty list, when there is
  // none.
  template <class T>
  T* find() const {
    FindFirst<T> finder;
    showOwn(finder);
    return finder.found;
  }
  template <class T>
  std::vector<T*> findAll() const {
    FindAll<T> finder;
    showOwn(finder);
    return finder.found;
  }
  // Searches this object, then its ancestors, the nearest first.
  template <class T>
  T* findAbove() const {
    for (const SceneObject* object = this; object; object = object->parent_)
      if (T* found = object->find<T>()) return found;
    return nullptr;
  }
  // Searches this object, then everything below it, depth first.
  template <class T>
  T* findBelow(Search search = Search::Active) const {
    FindFirst<T> finder;
    showBelow(search, finder);
    return finder.found;
  }
  template <class T>
  std::vector<T*> findAllBelow(Search search = Search::Active) const {
    FindAll<T> finder;
    showBelow(search, finder);
    return finder.found;
  }

  // Searches everything below the object, depth first, whether switched on or not.
  SceneObject* findChild(std::string_view name, Letters letters = Letters::Exact) const;
  SceneObject* childAt(std::string_view path) const;  // Takes a path of names, such as "Viewport/Content".

 private:
  friend class ColliderPair;
  friend class Component;
  friend class Destruction;
  friend class Scene;
  friend class Scenes;
  friend class Transform;

  void tellWatchers() const;

  bool showOwn(Finder& finder) const;  // Returns true when the finder has what it looks for.
  bool showBelow(Search search, Finder& finder) const;
  bool showTree(Search search, Finder& finder) const;

  using Siblings = std::vector<std::unique_ptr<SceneObject>>;
  Siblings& siblings() const;  // The list includes the object itself.
  void requireOwner(const char* what) const;
  void move(SceneObject* parent, Scene* scene, Keep keep);
  void tellOfParent(Keep keep);
  static void placed(std::span<SceneObject* const> tops);  // Called after these objects were moved or added.
  // Called after these objects were switched on or off.
  static void settle(std::span<SceneObject* const> tops);
  bool standsInEndingPlace() const noexcept;
  void expireAll() noexcept {
    expire();
    transform_.expire();
  }
  void spreadActive(std::vector<Component*>& affected);

  std::string name_;
  int id_;
  int layer_ = 0;
  bool activeSelf_ = true;
  bool active_ = false;
  bool condemned_ = false;  // Set by destroy().
  bool ending_ = false;     // Its last callbacks have begun.
  SceneObject* parent_ = nullptr;
  Scene* scene_ = nullptr;  // Set only for a root.
  Transform transform_{*this};
  std::vector<Owned<Component>> components_;
  Siblings children_;
  std::vector<PlaceWatcher*> watchers_;  // Its own and those of all objects below it.
};

}  // namespace engine
