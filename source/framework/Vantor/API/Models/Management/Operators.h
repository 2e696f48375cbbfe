#pragma once
#include "framework/Vantor/API/Models/Accounts.h"
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::API::Models {

// Creates an operator account of the administration.
struct CreateManagementAccount {
  Text id;
  Text username;
  List<Text> roles;
};

// The operator's own session.
struct MeManagement {
  Text tokenId;
  Text userId;
  List<Provider> providers;
  Text email;
  Shared<RoleModule> permissions;
  List<Text> roleIds;
};

// An operator account.
struct ManagementAccount {
  Text userId;
  Text id;
};

// Creates an operator in the identity pool (Amazon Cognito).
struct CognitoCreateAdminUser {
  Text username;
};

// The operator created.
struct CognitoCreateAdminUserResponse {
  Text id;
  Text username;
};

// An operator role with its permissions.
struct Role {
  Text id;
  Shared<RoleModule> permissions;
};

struct RoleIds {
  List<Text> list;
};

// The names of the account providers.
struct ProviderList {
  List<Text> providers;
};

// The account of a provider identity.
struct UserIdInfo {
  Text userId;
};

// The providers linked to an account.
struct UserProviderList {
  List<Provider> providers;
};

// The body and query of an audited request.
struct AuditDataObject {
  Json body;
  Json query;
};

// One audited administration request.
struct Audit {
  Text route;
  Text method;
  Text email;
  std::int32_t statusCode = 0;
  std::int64_t timestamp = 0;
  Shared<AuditDataObject> data;
};

// One page of the administration's audit log.
struct AuditEntries {
  List<Audit> results;
  std::optional<std::int64_t> nextOffset;
};

}  // namespace Aldoran::Vantor::API::Models
