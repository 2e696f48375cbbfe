#pragma once
#include <cstdint>

namespace Aldoran {

// Marks a static function that runs at the start of the program, before the first scene. One line in its .cpp:
//
//   template struct reflect::Function<&Tessarin::Loggers::OnPreBoot,
//                                     Aldoran::BootMethod{Aldoran::BootStep::PreBoot, 1}>;
//
// They run by step, then by order, then by the names of class and function. PreBoot makes containers and
// loggers ready; Boot starts the application.
enum class BootStep : std::uint8_t { PreBoot, Boot, PostBoot };
struct BootMethod {
  BootStep step;
  int order = 0;
};

}  // namespace Aldoran
