#pragma once

namespace omnira {

// What the forge can do to a focus. Players know Ascend as "Elevate".
enum class ForgeOperation : int { Identify, Sacrifice, Twist, Imbue, Ascend, Excise, Sync };

}  // namespace omnira
