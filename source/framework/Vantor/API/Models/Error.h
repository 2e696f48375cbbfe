#pragma once

namespace Aldoran::Vantor::API::Models {

// The backend's answer when it refuses a request.
struct Error {
  Text type;              // Such as "BadRequestException".
  Text localizationCode;  // Such as "userNotFound"; also the key of a localised message.
  Text message;
};

}  // namespace Aldoran::Vantor::API::Models
