#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Accounts.h"

// Codes that link another device to the account.
namespace Aldoran::Vantor::API::Device {

struct GenerateDeviceLinkCode {
  static constexpr Endpoint endpoint{Post, "/device/code"};
  using Success = Models::GenerateDeviceLinkCode;
};

}  // namespace Aldoran::Vantor::API::Device
