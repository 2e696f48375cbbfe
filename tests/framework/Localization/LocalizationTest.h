/*
 * Writes the assets and settings in the constructor, so that a test can still overwrite them
 * before MakeProvider boots the framework and resolves the provider.
 */
#pragma once
#include "engine/assets/AssetTest.h"
#include "framework/Boot/Booter.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Aldoran::Localization {

// Base of tests with a localisation provider from the container. Its texts are some English ones, and French
// ones for two countries.
class LocalizationTest : public AssetTest {
 protected:
  LocalizationTest() {
    write("en-first.txt", "!#title=First title#! !#wait=Please wait#!");
    write("en.txt", "!#title=Title#! !#hello=Hello {0}#!");
    write("fr.txt", "!#title=Titre#!");
    // A culture names its texts by "@" and the asset's name without extension. Both French
    // cultures share one asset and have no initial texts.
    write("Cultures.json", R"({"type": "TextAssetCultureSettings", "_supportedCulturesData": [
        {"_culture": "en-US", "_initialData": "@en-first", "_completeData": "@en"},
        {"_culture": "fr-FR", "_completeData": "@fr"},
        {"_culture": "fr-CA", "_completeData": "@fr"}]})");
    WriteSettings(R"("_cultureSettings": "@Cultures")");
  }
  // Takes the inside of a JSON object, without braces. It must hold at least one field, because a
  // comma already stands before it.
  void WriteSettings(const std::string& fields) const {
    write("resources/Aldoran.Localization.Settings.json",
          R"({"type": "LocalizationSettings", )" + fields + "}");
  }

  // Boots on each call, so a test that wants a second provider resets the loop first.
  static std::shared_ptr<ILocalizationProvider> MakeProvider() {
    Boot::Booter::Run(BootStep::PreBoot);
    return Resolver::GetInstance<ILocalizationProvider>();
  }
  static bool Finish(const Task<bool>& load) {
    frames(3);
    return load.result();
  }
};

}  // namespace Aldoran::Localization
