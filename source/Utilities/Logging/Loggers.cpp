/*
 * Decides which logger each of the game's channels points to during the program's life. A table
 * ties the channel variables to their ids, and the functions that touch all channels walk through
 * it. Static initialization points them to one silent logger, PreBoot replaces that with the
 * framework's logger for each id, and the shutdown hook puts a silent one back. Callers can thus
 * use a channel before and after the real loggers exist, without a check for null.
 */
#include "Utilities/Logging/Loggers.h"

#include "Utilities/Logging/TessarinLogger.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "engine/reflection/Class.h"
#include "framework/Boot/BootMethod.h"
#include "framework/DependencyResolution/Logger.h"
#include "framework/DependencyResolution/Utils.h"

namespace Tessarin {

namespace {

// Each channel that is declared in the class needs an entry here. One without it would stay null,
// because both Silence and OnPreBoot reach the channels through this table, and its first use
// would dereference null.
struct {
  Loggers::Channel& channel;
  std::string_view id;
} const channels[] = {
    {Loggers::Default, "Tessarin"},
    {Loggers::Flow, "Flow"},
    {Loggers::DependencyResolution, "DependencyResolution"},
    {Loggers::Localization, "Localization"},
    {Loggers::ApplicationCore, "Application - Core"},
    {Loggers::ApplicationLifecycle, "Application - Lifecycle"},
    {Loggers::ExtendedRoutines, "ExtendedRoutines"},
    {Loggers::HSM, "HSM"},
    {Loggers::VantorContent, "Vantor - Content"},
    {Loggers::Vantor, "Vantor"},
    {Loggers::VantorEconomy, "Vantor - Economy"},
    {Loggers::VantorInventory, "Vantor - Inventory"},
    {Loggers::VantorLogin, "Vantor - Login"},
    {Loggers::VantorTime, "Vantor - Time"},
    {Loggers::VantorWallet, "Vantor - Wallet"},
    {Loggers::NetworkService, "NetworkService"},
    {Loggers::Time, "Time"},
    {Loggers::Notification, "Notification"},
    {Loggers::UIViewController, "UI - ViewController"},
    {Loggers::Analytics, "Aldoran - Analytics"},
    {Loggers::InteractiveObject, "Game - InteractiveObject"},
    {Loggers::AI, "Game - AI"},
    {Loggers::Ability, "Game - Ability"},
    {Loggers::Audio, "Game - Audio"},
    {Loggers::Character, "Game - Character"},
    {Loggers::Effect, "Game - Effect"},
    {Loggers::Encounter, "Game - Encounter"},
    {Loggers::Inputs, "Game - Inputs"},
    {Loggers::Mission, "Game - Mission"},
    {Loggers::Shooting, "Game - Shooting"},
    {Loggers::Cheats, "Game - Cheats"},
    {Loggers::Store, "Store"},
    {Loggers::NativeSharing, "Native Sharing"},
    {Loggers::Challenges, "Challenges"},
    {Loggers::Conditions, "Conditions"},
    {Loggers::QualitySettings, "QualitySettings"},
    {Loggers::FTUE, "FTUE"},
    {Loggers::FTUEAnalytics, "FTUEAnalytics"},
    {Loggers::Formulas, "Game - Formulas"},
    {Loggers::Damage, "Game - Damage"},
    {Loggers::AppsFlyer, "AppsFlyer"},
    {Loggers::Events, "Game - Events"},
    {Loggers::RateApp, "Aldoran - RateApp"},
    {Loggers::Leaderboards, "Game - Leaderboards"},
    {Loggers::DDNA, "DDNA - Analytics"},
    {Loggers::Deeplinks, "Deeplinks"},
    {Loggers::Ads, "Ads"},
    {Loggers::Offerwall, "Offerwall"},
};

// The keys begin with the working directory, which is "/" on a phone.
std::string preferenceKey(const std::string& id) { return "/_Loggers_" + id; }

}  // namespace

// The initializer does two things: it silences the channels at once, during static initialization,
// and it registers the same function for the shutdown, so that services which end late still have
// a logger to call.
const LoopHook Loggers::atShutDown = [] {
  Silence();
  return LoopHook(LoopPlace::ShutDownServices, &Loggers::Silence);
}();

// The result holds copies of the pointers as they are now, in the order of the table. It doesn't
// follow when OnPreBoot or Silence replaces the loggers.
std::vector<Loggers::Channel> Loggers::GetAll() {
  std::vector<Channel> all;
  for (const auto& [channel, id] : channels) all.push_back(channel);
  return all;
}

void Loggers::SetLoggerEnabled(IAldoranLogger& logger, bool enabled) {
  logger.SetLogEnabled(enabled);
  Device::preferences().setInt(preferenceKey(logger.GetId()), enabled);
}

// For a logger with the id "Game - AI", the filter is stored under "/_Loggers_Game - AI_LogType",
// and its switch under the same key without the ending.
void Loggers::SetLoggerFilter(IAldoranLogger& logger, LogType filter) {
  logger.SetFilterLogType(filter);
  Device::preferences().setInt(preferenceKey(logger.GetId()) + "_LogType", static_cast<int>(filter));
}

void Loggers::OnPreBootBeforeDependencyResolution() {
  const int enabled = Device::preferences().getInt(preferenceKey("Dependency Resolution"));
  // This is a static switch of the framework's own, separate from the DependencyResolution
  // channel.
  Aldoran::DependencyResolution::Logger::SetLogEnabled(enabled != 0);
}

void Loggers::OnPreBoot() {
  for (const auto& [channel, id] : channels) {
    // The name channel stands for a reference to the variable in Loggers, so the assignment works
    // although the table is const. Code that copied a channel earlier keeps the silent logger.
    channel = Aldoran::GetLoggerInstance(id);
    channel->SetLogEnabled(false);
    channel->SetFilterLogType(LogType::Exception);  // whoever switches one on hears everything
  }
}

void Loggers::Silence() {
  // All channels share this one object. It is switched off, so it allows no type of message, and
  // its missing handler isn't needed.
  const auto silent = std::make_shared<TessarinLogger>("", nullptr, false);
  for (const auto& [channel, id] : channels) channel = silent;
}

}  // namespace Tessarin

// An explicit instantiation may name private members, so these boot functions need not be public.
template struct reflect::Function<&Tessarin::Loggers::OnPreBootBeforeDependencyResolution,
                                  Aldoran::BootMethod{Aldoran::BootStep::PreBoot, -1}>;
template struct reflect::Function<&Tessarin::Loggers::OnPreBoot,
                                  Aldoran::BootMethod{Aldoran::BootStep::PreBoot, 1}>;
