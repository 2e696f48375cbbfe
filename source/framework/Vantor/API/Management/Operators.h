#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Accounts.h"
#include "framework/Vantor/API/Models/Management/Operators.h"

namespace Aldoran::Vantor::API::Management {

struct ManagementSearchAuditTrail {
  static constexpr Endpoint endpoint{Get, "/management/audit"};
  using Success = Models::AuditEntries;
  struct Query {
    Text route;
    Text method;
    Text email;
    Text vantorId;
    std::optional<float> includeStatusCode;
    std::optional<float> excludeStatusCode;
    std::optional<float> startDate;
    std::optional<float> endDate;
    std::optional<float> limit;
    std::optional<float> offset;
  } query;
};

struct ManagementExportAuditToExcel {
  static constexpr Endpoint endpoint{Get, "/management/audit/excel"};
  using Success = Text;
  struct Query {
    Text email;
    std::optional<float> startDate;
    std::optional<float> endDate;
    std::optional<float> limit;
  } query;
};

struct ManagementGetUserByAuthProvider {
  static constexpr Endpoint endpoint{Get, "/management/auth/providers/{providerName}/provider/{providerId}"};
  using Success = Models::UserIdInfo;
  struct Path {
    Required<Text> providerName;
    Required<Text> providerId;
  } path;
};

struct ManagementGetUserAuthProviders {
  static constexpr Endpoint endpoint{Get, "/management/auth/user/{userId}/providers"};
  using Success = Models::UserProviderList;
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementGetAuthProviderList {
  static constexpr Endpoint endpoint{Get, "/management/auth/providers"};
  using Success = Models::ProviderList;
};

struct ManagementLoginWithCognito {
  static constexpr Endpoint endpoint{Post, "/management/auth/provider/cognito/login"};
  using Success = Models::User;
  struct Query {
    Required<Text> token;
  } query;
  Shared<Models::LoginWithClientData> body;
};

struct CreateManagementAccount {
  static constexpr Endpoint endpoint{Post, "/management/managementAccount"};
  using Success = Models::User;
  Shared<Models::CreateManagementAccount> body;
};

struct ManagementMe {
  static constexpr Endpoint endpoint{Get, "/management/managementAccount/me"};
  using Success = Models::MeManagement;
};

struct ManagementListManagementAccount {
  static constexpr Endpoint endpoint{Get, "/management/managementAccount"};
  using Success = List<Models::ManagementAccount>;
};

struct CreateCognitoAdminUser {
  static constexpr Endpoint endpoint{Post, "/management/managementAccount/cognito"};
  using Success = Models::CognitoCreateAdminUserResponse;
  Shared<Models::CognitoCreateAdminUser> body;
};

struct RemoveCognitoAdminUser {
  static constexpr Endpoint endpoint{Delete, "/management/managementAccount/cognito/{username}"};
  struct Path {
    Required<Text> username;
  } path;
};

struct RemoveManagementAccount {
  static constexpr Endpoint endpoint{Delete, "/management/managementAccount/{userId}"};
  struct Path {
    Required<Text> userId;
  } path;
};

struct ManagementGetPermissions {
  static constexpr Endpoint endpoint{Get, "/management/permissions"};
  using Success = Json;
};

struct ManagementGetRoles {
  static constexpr Endpoint endpoint{Get, "/management/role"};
  using Success = List<Models::Role>;
};

struct ManagementGetRoleById {
  static constexpr Endpoint endpoint{Get, "/management/role/{roleId}"};
  using Success = Models::Role;
  struct Path {
    Required<Text> roleId;
  } path;
};

struct ManagementInsertRole {
  static constexpr Endpoint endpoint{Put, "/management/role"};
  Shared<Models::Role> body;
};

struct ManagementDeleteRole {
  static constexpr Endpoint endpoint{Delete, "/management/role"};
  Shared<Models::RoleIds> body;
};

struct ManagementAddRolesToUser {
  static constexpr Endpoint endpoint{Put, "/management/user/{userId}/roles"};
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::RoleIds> body;
};

struct ManagementRemoveRolesFromUser {
  static constexpr Endpoint endpoint{Delete, "/management/user/{userId}/roles"};
  struct Path {
    Required<Text> userId;
  } path;
  Shared<Models::RoleIds> body;
};

struct ManagementGetPermissionsOfUser {
  static constexpr Endpoint endpoint{Get, "/management/user/{userId}/permissions"};
  struct Path {
    Required<Text> userId;
  } path;
};

}  // namespace Aldoran::Vantor::API::Management
