#pragma once
#include "framework/Localization/TextAssetCultureDataLoader.h"

namespace Tessarin {

// The loader that containers give to the localisation provider. The game's files have the framework's form.
class TessarinCultureDataLoader final : public Aldoran::Localization::TextAssetCultureDataLoader {};

}  // namespace Tessarin
