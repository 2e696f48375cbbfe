/*
 * Makes the wallet's classes known to the reflection system and tells the dependency container how
 * to complete them. The wallet is initialized with the services of the tag that is being resolved,
 * and the operation handler and the entry operation factory then receive the wallet of that same
 * tag. A separate configuration step adds the "currency" document, from which the wallet builds
 * its currencies, to the content that is required by default.
 */
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/Container.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Wallet/APIModelWalletEntryOperationFactory.h"
#include "framework/Vantor/Wallet/EconomyOperationHandler.h"

namespace Aldoran::Vantor::Wallet {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    Content::VantorContent::AddDefaultRequiredContent("currency");
  }

  class VantorWalletResolutionHandler : public DefaultResolutionHandler<VantorWallet> {
    void ResolveDependencies(Container& container, const std::string& tag, VantorWallet& wallet) override {
      // Initialize() throws when it is called twice, so a wallet may pass through here only once.
      // The dispatcher is requested without a tag, unlike the other services. The settings are
      // dereferenced at once, so their provider must have them by now.
      wallet.Initialize(
          container.GetInstance<Core::VantorCore>(tag), container.GetInstance<Content::VantorContent>(tag),
          container.GetInstance<Login::VantorLogin>(tag), container.GetInstance<Time::VantorTime>(tag),
          Resolver::GetInstance<ILifecycleDispatcher>(),
          *container.GetInstance<ISettingsProvider<Settings>>(tag)->Get());
    }
  };
  class EconomyOperationHandlerResolutionHandler : public DefaultResolutionHandler<EconomyOperationHandler> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             EconomyOperationHandler& handler) override {
      // This has to happen before the handler gets its first operation, because FindGroup() uses
      // the wallet without checking for null.
      handler.RegisterWallet(container.GetInstance<VantorWallet>(tag));
    }
  };
  class APIModelWalletEntryOperationFactoryResolutionHandler
      : public DefaultResolutionHandler<APIModelWalletEntryOperationFactory> {
    void ResolveDependencies(Container& container, const std::string& tag,
                             APIModelWalletEntryOperationFactory& factory) override {
      factory.RegisterWallet(container.GetInstance<VantorWallet>(tag));
    }
  };
};

}  // namespace Aldoran::Vantor::Wallet

// The explicit instantiation is the only mention of the method in this code, which never calls it
// directly.
template struct reflect::Function<
    &Aldoran::Vantor::Wallet::DependencyResolution::ConfigureDependencyResolution,
    Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<Aldoran::Vantor::Wallet::DependencyResolution::VantorWalletResolutionHandler>;
template struct reflect::Class<
    Aldoran::Vantor::Wallet::DependencyResolution::EconomyOperationHandlerResolutionHandler>;
template struct reflect::Class<
    Aldoran::Vantor::Wallet::DependencyResolution::APIModelWalletEntryOperationFactoryResolutionHandler>;
template struct reflect::Class<Aldoran::Vantor::Wallet::VantorWallet>;
