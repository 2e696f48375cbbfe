/*
 * Checks how a settings provider finds its asset, shares it and lets it go. The authored case
 * writes a JSON resource, boots to PreBoot and resolves the provider through the settings
 * interface, while the default case builds a provider directly with nothing written. In both,
 * repeated Get calls hand out one object until Unload or Dispose ends its life.
 */
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

#include "engine/assets/AssetTest.h"
#include "engine/reflection/Class.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"

namespace Tessarin {

class IPriceSettings {
 public:
  virtual ~IPriceSettings() = default;
  virtual int GetPrice() const = 0;
};
struct PriceSettingsFields {
  std::int32_t _price = 5;
};
class PriceSettings : public Asset, public IPriceSettings, PriceSettingsFields {
 public:
  int GetPrice() const override { return _price; }
};
using PriceSettingsProvider = Aldoran::ScriptableRuntimeSettingsProvider<IPriceSettings, PriceSettings>;

}  // namespace Tessarin

// An explicit instantiation has to stand in a namespace that encloses the template, so these two
// lines cannot move into Tessarin.
template struct reflect::Class<Tessarin::PriceSettings, engine::Asset, Tessarin::PriceSettingsFields>;
template struct reflect::Class<Tessarin::PriceSettingsProvider>;

namespace Tessarin {
namespace {

using SettingsProviderTest = engine::AssetTest;

TEST_F(SettingsProviderTest, GivesWhatIsAuthored) {
  write("resources/PriceSettings.json", R"({"type": "PriceSettings", "_price": 7})");
  Aldoran::Boot::Booter::Run(Aldoran::BootStep::PreBoot);
  const auto provider = Resolver::GetInstance<Aldoran::ISettingsProvider<IPriceSettings>>();
  // The load is begun but not finished when Get asks for the same settings. Both must end with one
  // object, not two copies.
  const auto later = provider->GetAsync();
  const Ref<IPriceSettings> settings = provider->Get();
  EXPECT_EQ(settings->GetPrice(), 7);
  frames();
  EXPECT_EQ(later.result(), settings);

  // The new price stays unseen while the provider holds its loaded object, and Unload makes the
  // next Get read 8.
  write("resources/PriceSettings.json", R"({"type": "PriceSettings", "_price": 8})");
  EXPECT_EQ(provider->Get(), settings);
  provider->Unload();
  EXPECT_EQ(provider->Get()->GetPrice(), 8);
}

TEST_F(SettingsProviderTest, GivesDefaultsWhenNothingIsAuthored) {
  Aldoran::ScriptableRuntimeSettingsProvider<PriceSettings> provider;
  const Ref<PriceSettings> settings = provider.Get();
  EXPECT_EQ(settings->GetPrice(), 5);
  EXPECT_EQ(settings->name(), "PriceSettings");
  EXPECT_EQ(provider.Get(), settings);
  // The Ref does not keep the settings alive: it turns empty once the disposal has had its frame.
  provider.Dispose();
  frames();
  EXPECT_FALSE(settings);
}

TEST(SettingsUtils, NamesSettingsByModule) {
  EXPECT_EQ(Aldoran::Settings::GetDefaultPath(typeid(Aldoran::DependencyResolution::Container)),
            "Aldoran.DependencyResolution.Container");
}

}  // namespace
}  // namespace Tessarin
