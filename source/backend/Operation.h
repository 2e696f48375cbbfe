#pragma once
#include "backend/Call.h"
#include "engine/reflection/Records.h"
#include "framework/NetworkService/RequestDefinition.h"

namespace backend {

using Values = Map<Json>;

// An operation that a client can request. The structs of framework/Vantor/API define its data; a function of
// an area carries it out.
struct Operation {
  Aldoran::Network::Endpoint endpoint;
  std::function<std::string(Call&, const Values& path)> run;  // Returns the answer as JSON.

  // The function takes an Asked and a Call.
  template <class Asked, class Function>
  Operation(std::type_identity<Asked>, Function answer)
      : endpoint(Asked::endpoint), run([answer](Call& call, const Values& path) {
          using Result = std::invoke_result_t<Function, const Asked&, Call&>;
          static_assert(std::is_same_v<Result, typename Aldoran::Network::SuccessOf<Asked>::type>,
                        "the client expects another answer");
          Asked asked;
          if constexpr (requires { asked.path; }) read(path, asked.path);
          if constexpr (requires { asked.query; }) read(queryOf(call.request), asked.query);
          if constexpr (requires { asked.body; }) readBody(call.request.body, asked.body);
          if constexpr (std::is_void_v<Result>) {
            answer(asked, call);
            return std::string("null");
          } else {
            return reflect::toJson(answer(asked, call));
          }
        }) {}

  // Returns the values in the path when the request is for this operation, or else nullopt.
  std::optional<Values> match(const ServerRequest& request) const;

 private:
  template <class T>
  static void read(const Values& values, T& record) {
    read(values, reflect::typeOf<T>(), &record);
  }
  template <class T>
  static void readBody(std::string_view text, T& body) {
    readBody(text, reflect::typeOf<T>(), &body);
  }

  // These throw a Refusal for invalid values.
  static Values queryOf(const ServerRequest& request);
  static void read(const Values& values, const reflect::Type& type, void* record);
  static void readBody(std::string_view text, const reflect::Type& type, void* body);
};

}  // namespace backend
