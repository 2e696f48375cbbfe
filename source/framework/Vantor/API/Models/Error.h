#pragma once

namespace Aldoran::Vantor::API::Models {

// What the backend answers when it refuses a request.
struct Error {
  Text type;              // such as "BadRequestException"
  Text localizationCode;  // such as "userNotFound"; also the key of a localised message
  Text message;
};

}  // namespace Aldoran::Vantor::API::Models
