#pragma once
#include "engine/rendering/Material.h"
#include "engine/rendering/Mesh.h"
#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

namespace engine {

struct RendererFields {
  List<Solid> solids;
  Ref<Mesh> mesh;  // Its solids are shown in addition to those below.
  // Materials that others may share. The first one colours the solids; Material lists the properties that are
  // visible.
  List<Ref<Material>> materials;
  // The radius of a round shadow on the ground. At 0, blocks cast shadows of their own shape.
  float shadow = 0;
  bool castsShadows = true;

  // The display ignores these; they are only remembered.
  bool receivesShadows = true;
  std::int32_t lightmapIndex = -1;  // An index of Lighting::lightmaps; -1 for none.
  Vec4 lightmapScaleOffset;
};

// How an object looks in the world: a few solids, seen by the cameras whose layer mask has the object's layer.
//
//   "Renderer": {"shadow": 0.6, "solids": [{"at": [0, 0.5, 0], "to": [0, 1.2, 0], "radius": 0.35, "color": "$red"}]}
class Renderer : public Component, public RendererFields {
 public:
  Bounds bounds() const;  // Around all its solids, in its object's space; a point when there are none.

  // Returns the first material, or null. A change to it shows on every renderer that shares it.
  Ref<Material> sharedMaterial() const { return materials.empty() ? nullptr : materials[0]; }
  void setSharedMaterial(Ref<Material> material);

  // Returns a copy of the first material that only this renderer uses. The first call makes the copy and puts
  // it in the material's place; it is destroyed with the renderer. A renderer without a material gets one
  // without properties.
  Material& ownMaterial();

 protected:
  void onDestroyed() override;

 private:
  // Copies stay alive when another material takes their place, because callers may put them back.
  std::vector<Ref<Material>> copies_;
};

struct SkinnedRendererFields {
  List<Ref<Transform>> bones;
  Ref<Transform> rootBone;
  bool updatesOffScreen = false;
};

// A renderer that also remembers bones and blend shapes. Neither changes its solids.
class SkinnedRenderer : public Renderer, public SkinnedRendererFields {
 public:
  // The weight is from 0 to 100, the index that of a name in the mesh's blendShapes. Any other index throws
  // ArgumentError.
  float blendShapeWeight(int index) const;
  void setBlendShapeWeight(int index, float weight);

 private:
  void checkBlendShape(int index) const;

  std::map<int, float> weights_;
};

}  // namespace engine
