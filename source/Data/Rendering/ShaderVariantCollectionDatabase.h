#pragma once
#include "Data/Templates/Database.h"
#include "engine/assets/AssetReference.h"
#include "framework/AddressableAssets/ILoadingContext.h"

namespace Tessarin {

struct ShaderVariantCollectionTemplateFields {
  List<AssetReference> AssetReferences;
};
// The shaders for one place: "WorldMap" or "Mission".
struct ShaderVariantCollectionTemplate : Template, ShaderVariantCollectionTemplateFields {};

class ShaderVariantCollectionDatabase : public Database<ShaderVariantCollectionTemplate> {
 public:
  // Compiles the shaders behind a loading screen, one collection after the other, so that none has to be
  // compiled during the game. They stay in memory as long as the context. When loading fails, the task fails
  // with an IoError. An unknown id does nothing.
  Task<> WarmUpShaderCollectionsById(const Text& id, std::shared_ptr<ILoadingContext> loadingContext) const;
};

}  // namespace Tessarin
