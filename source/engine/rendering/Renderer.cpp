/*
 * Measures a renderer's solids, manages its materials and stores blend shape weights.
 * ownMaterial() swaps a private copy into the first slot and records it in copies_, which
 * onDestroyed() uses to destroy the copies.
 */
#include "engine/rendering/Renderer.h"

#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Renderer, engine::Component, engine::RendererFields>;
template struct reflect::Class<engine::SkinnedRenderer, engine::Renderer, engine::SkinnedRendererFields>;

namespace engine {

Bounds Renderer::bounds() const {
  // A temporary mesh gathers both sources of solids, so that Mesh::bounds() also handles the empty
  // case.
  Mesh all;
  all.solids = solids;
  if (mesh)
    for (const Solid& solid : mesh->solids) all.solids.push_back(solid);
  return all.bounds();
}

void Renderer::setSharedMaterial(Ref<Material> material) {
  if (materials.empty())
    materials.push_back(std::move(material));
  else
    materials[0] = std::move(material);
}

Material& Renderer::ownMaterial() {
  const Ref<Material> shared = sharedMaterial();
  // A first material that is one of the copies is returned as it is, so repeated calls make no
  // more of them, even after a caller has put an earlier copy back.
  if (shared && std::ranges::count(copies_, shared) > 0) return *shared;
  Material& copy = shared ? shared->copy() : Material::fromShader(nullptr);
  copies_.emplace_back(&copy);
  setSharedMaterial(&copy);
  return copy;
}

void Renderer::onDestroyed() {
  for (const Ref<Material>& copy : copies_)
    if (copy) copy->destroy();
}

void SkinnedRenderer::checkBlendShape(int index) const {
  // The index is signed and the size unsigned; cmp_greater_equal compares them by value.
  if (!mesh || index < 0 || std::cmp_greater_equal(index, mesh->blendShapes.size()))
    throw ArgumentError("there is no blend shape " + std::to_string(index));
}

float SkinnedRenderer::blendShapeWeight(int index) const {
  checkBlendShape(index);
  // A weight that was never set reads as 0 and adds no entry.
  const auto weight = weights_.find(index);
  return weight == weights_.end() ? 0 : weight->second;
}

void SkinnedRenderer::setBlendShapeWeight(int index, float weight) {
  checkBlendShape(index);
  weights_[index] = weight;
}

}  // namespace engine
