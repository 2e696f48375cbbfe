/*
 * Connects the backend objects through the resolver and its container. At the configuration step,
 * one web request provider is registered for later lookups. The two handlers then supply what a
 * BackendCore and a UserDataController need, fetching it from the container under the tag of the
 * object being resolved. Through the second handler, wallet accounts that arrive from the server
 * reach the wallet.
 */
#include "Data/BackendCore.h"
#include "Data/TessarinWebRequestOperationProvider.h"
#include "Data/UserDataController.h"
#include "engine/reflection/Class.h"
#include "framework/DependencyResolution/DefaultResolutionHandler.h"
#include "framework/DependencyResolution/InitMethod.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

namespace Tessarin::Data {

class DependencyResolution {
 public:
  static void ConfigureDependencyResolution() {
    // One object is registered under both its own type and the interface, so that both lookups
    // share the same provider and its state.
    const auto provider = std::make_shared<TessarinWebRequestOperationProvider>();
    Aldoran::Resolver::RegisterInstance<TessarinWebRequestOperationProvider>(provider);
    Aldoran::Resolver::RegisterInstance<Aldoran::Network::IRequestOperationProvider>(provider);
  }

  class BackendCoreResolutionHandler : public Aldoran::DefaultResolutionHandler<BackendCore> {
    void ResolveDependencies(Aldoran::Container& container, const std::string& tag,
                             BackendCore& core) override {
      // The tag is passed on so that the core is joined to the instances registered for the same
      // tag. The controller is handed over as a raw pointer, which doesn't keep it alive.
      core.Initialize(container.GetInstance<Aldoran::Vantor::Core::VantorCore>(tag),
                      container.GetInstance<UserDataController>(tag).get());
    }
  };
  class UserDataControllerResolutionHandler : public Aldoran::DefaultResolutionHandler<UserDataController> {
    void ResolveDependencies(Aldoran::Container& container, const std::string& tag,
                             UserDataController& userData) override {
      // Neither this pointer nor the lambda's copy of it owns the wallet, so the wallet must live
      // for as long as the event can call the lambda.
      auto* wallet = container.GetInstance<Aldoran::Vantor::Wallet::VantorWallet>(tag).get();
      userData.GetServerDataDispatcher().OnWalletAccountsUpdated.add(
          wallet, [wallet](const auto& accounts) { wallet->ApplyFetchedCurrencyStates(accounts, false); });
    }
  };
};

}  // namespace Tessarin::Data

template struct reflect::Function<&Tessarin::Data::DependencyResolution::ConfigureDependencyResolution,
                                  Aldoran::InitMethod{Aldoran::InitStep::Configuration}>;
template struct reflect::Class<Tessarin::Data::DependencyResolution::BackendCoreResolutionHandler>;
template struct reflect::Class<Tessarin::Data::DependencyResolution::UserDataControllerResolutionHandler>;
template struct reflect::Class<Tessarin::UserDataController>;
template struct reflect::Class<Tessarin::BackendCore>;
