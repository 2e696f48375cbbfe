/*
 * Finds the shader collections for an id, then loads and warms them up one by one in a coroutine.
 * An unknown id becomes an empty list, so the caller gets a task to await in either case.
 */
#include "Data/Rendering/ShaderVariantCollectionDatabase.h"

#include "engine/assets/ShaderCollection.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<Tessarin::ShaderVariantCollectionTemplate, Tessarin::Template,
                               Tessarin::ShaderVariantCollectionTemplateFields>;
template struct reflect::Class<Tessarin::ShaderVariantCollectionDatabase, engine::Asset,
                               Tessarin::DatabaseFields<Tessarin::ShaderVariantCollectionTemplate>>;

namespace Tessarin {
namespace {

// The parameters are taken by value because the coroutine may go on after its caller has returned,
// when references could dangle.
Task<> WarmUp(List<AssetReference> references, std::shared_ptr<ILoadingContext> loadingContext) {
  for (std::size_t i = 0; i < references.size(); ++i) {
    if (!references[i].valid()) continue;
    const auto load = loadingContext->Load<ShaderCollection>(references[i], true);
    const Ref<ShaderCollection> collection = co_await load->GetTask();
    // The status must be checked before the collection is used. The exception ends the loop, so
    // later collections aren't loaded.
    if (load->GetStatus() != OperationStatus::Succeeded) throw IoError(load->GetError());
    collection->warmUp();
  }
}

}  // namespace

Task<> ShaderVariantCollectionDatabase::WarmUpShaderCollectionsById(
    const Text& id, std::shared_ptr<ILoadingContext> loadingContext) const {
  const ShaderVariantCollectionTemplate* found = GetTemplateById(id);
  return WarmUp(found ? found->AssetReferences : List<AssetReference>(), std::move(loadingContext));
}

}  // namespace Tessarin
