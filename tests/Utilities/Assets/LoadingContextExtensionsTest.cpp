/*
 * Checks that releasing a load does nothing without a context, frees the asset with one, and may
 * be repeated.
 */
#include "Utilities/Assets/LoadingContextExtensions.h"

#include "engine/assets/TextAsset.h"
#include "framework/AddressableAssets/AddressableContext.h"
#include "framework/AddressableAssets/LoadingTest.h"

namespace Tessarin {
namespace {

using LoadingContextExtensionsTest = Aldoran::AddressableAssets::LoadingTest;

TEST_F(LoadingContextExtensionsTest, ReleasesWhereThereIsSomethingToRelease) {
  const auto context = std::make_shared<Aldoran::AddressableAssets::AddressableContext>();
  context->Initialize(&downloads, &scenes);
  const auto load = context->Load<TextAsset>("Wind", false);
  frames(2);
  const Ref<TextAsset> wind = load->GetResult();
  // The asset must outlive this call, as there is no context to release it from.
  Release(nullptr, load);
  frames();
  EXPECT_TRUE(wind);
  Release(context.get(), load);
  // The second release of the same load must do no harm.
  Release(context.get(), load);
  frames();
  EXPECT_FALSE(wind);
}

}  // namespace
}  // namespace Tessarin
