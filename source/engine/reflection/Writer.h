#pragma once
#include "engine/reflection/Records.h"

namespace reflect {

struct Member;

// Appends values to a JSON text.
class Writer {
 public:
  Writer(std::string& to, const Writing& options) : to_(to), options_(options) {}

  void write(const Type&, const void* value);
  void write(const engine::Json&);
  void writeText(std::string_view);

 private:
  void writePresent(const Type&, const void* value);
  void writeMember(const Member&, const void* value);
  void writeInteger(std::int64_t);

  // Write the brackets around a list or object. Call next() before each element, and key() before each
  // member's value.
  void open(char bracket);
  void next();
  void key(std::string_view key);
  void key(const Member&);
  void close(char bracket);
  void newLine();

  std::string& to_;
  const Writing& options_;
  int depth_ = 0;
};

}  // namespace reflect
