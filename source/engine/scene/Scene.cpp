#include "engine/scene/Scene.h"

namespace engine {

SceneObject& Scene::add(std::unique_ptr<SceneObject> tree) {
  SceneObject* const root = tree.get();
  SceneContent content;
  content.push_back(std::move(tree));
  place(std::move(content));
  return *root;
}

void Scene::place(SceneContent content) {
  std::vector<SceneObject*> roots;
  for (auto& tree : content) {
    tree->scene_ = this;
    roots.push_back(tree.get());
    roots_.push_back(std::move(tree));
  }
  SceneObject::placed(roots);
}

std::vector<SceneObject*> Scene::roots() const {
  std::vector<SceneObject*> roots;
  for (const auto& root : roots_) roots.push_back(root.get());
  return roots;
}

}  // namespace engine
