#pragma once

namespace Aldoran::Vantor::API::Models {

// What the backend answers when it refuses a request.
struct Error {
  Text type;              // Such as "BadRequestException".
  Text localizationCode;  // Such as "userNotFound"; also the key of a localised message.
  Text message;
};

}  // namespace Aldoran::Vantor::API::Models
