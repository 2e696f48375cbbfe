/*
 * Defines the results of fetching and setting a consent, each with the errors that can make it
 * fail.
 */
#pragma once
#include "framework/Vantor/Core/VantorResult.h"

namespace Aldoran::Vantor::Consent {

enum class FetchError { ConsentDisabled, InvalidResponse };
struct FetchResult : Core::SimpleVantorResult<FetchResult, FetchError> {};

enum class SetError { ConsentDisabled, IrrevocableConsent, InvalidResponse };
struct SetResult : Core::SimpleVantorResult<SetResult, SetError> {};

}  // namespace Aldoran::Vantor::Consent
