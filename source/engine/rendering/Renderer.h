#pragma once
#include "engine/rendering/Material.h"
#include "engine/rendering/Mesh.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

struct RendererFields {
  List<Solid> solids;
  Ref<Mesh> mesh;  // Its solids are shown too.
  // The shared materials. The first one colours the solids; see Material for the properties that show.
  List<Ref<Material>> materials;
  // The radius of a blob on the ground. Without one, blocks cast shadows of their own shape.
  float shadow = 0;
  bool castsShadows = true;

  // These are only remembered.
  bool receivesShadows = true;
  std::int32_t lightmapIndex = -1;  // In Lighting::lightmaps; -1 is none.
  Vec4 lightmapScaleOffset;
};

// How an object looks in the world: a few solids, seen by the cameras whose layer mask has the object's layer.
//
//   "Renderer": {"shadow": 0.6, "solids": [{"at": [0, 0.5, 0], "to": [0, 1.2, 0], "radius": 0.35, "color": "$red"}]}
class Renderer : public Component, public RendererFields {
 public:
  Bounds bounds() const;  // Around all its solids, in its object's space; a point when there are none.

  // The first material, or none. A change to it shows on every renderer that shares it.
  Ref<Material> sharedMaterial() const { return materials.empty() ? nullptr : materials[0]; }
  void setSharedMaterial(Ref<Material> material);

  // A private copy of the first material, which takes its place at the first call. The renderer destroys the copy
  // when it is destroyed itself. A renderer without a material gets one without properties.
  Material& ownMaterial();

 protected:
  void onDestroyed() override;

 private:
  // An earlier copy stays alive when another material takes its place, because callers may put it back.
  std::vector<Ref<Material>> copies_;
};

struct SkinnedRendererFields {
  List<Ref<Transform>> bones;
  Ref<Transform> rootBone;
  bool updatesOffScreen = false;
};

// A renderer that remembers bones and blend shapes. Neither changes its solids.
class SkinnedRenderer : public Renderer, public SkinnedRendererFields {
 public:
  // From 0 to 100, by the index of a name in the mesh's blendShapes. Another index throws ArgumentError.
  float blendShapeWeight(int index) const;
  void setBlendShapeWeight(int index, float weight);

 private:
  void checkBlendShape(int index) const;

  std::map<int, float> weights_;
};

}  // namespace engine
