/*
 * Defines what the wallet's fetches and conversions return, each with its own set of errors.
 */
#pragma once
#include "framework/Vantor/Core/VantorResult.h"

namespace Aldoran::Vantor::Wallet {

enum class FetchError { CurrencyDisabled, InvalidResponse };
struct FetchResult : Core::SimpleVantorResult<FetchResult, FetchError> {};

enum class ConversionError {
  InvalidCurrency,
  InvalidAmount,
  InvalidConversion,  // There is no rate.
  // Found before sending, or reported by the backend with status 409.
  InsufficientBalance,
  InvalidResponse,
};
struct ConversionResult : Core::SimpleVantorResult<ConversionResult, ConversionError> {};

}  // namespace Aldoran::Vantor::Wallet
