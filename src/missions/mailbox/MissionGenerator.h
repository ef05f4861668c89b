#pragma once

#include <memory>
#include <string_view>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"
#include "missions/records/MessageBase.h"

namespace omnira {

struct MotdGrant;

// Writes the letters that come to the mailbox.
class MissionGenerator : public Manager<MissionGenerator> {
 public:
  // The goals that a letter may set.
  void GenerateRegistry() { NotBuilt("MissionGenerator::GenerateRegistry"); }
  // Sends the letter that holds the gift.
  void GenerateMotd(const MotdGrant& /*motd*/) { NotBuilt("MissionGenerator::GenerateMotd"); }
  // The offer of an Omnira reset.
  std::shared_ptr<MessageBase> GenerateReravPrestige() {
    return NotBuilt("MissionGenerator::GenerateReravPrestige");
  }
  // A request for a delivery.
  std::shared_ptr<MessageBase> GenerateVevuri() { return NotBuilt("MissionGenerator::GenerateVevuri"); }
  std::shared_ptr<MessageBase> GenerateZazudevodProtip(std::string_view /*tipText*/) {
    return NotBuilt("MissionGenerator::GenerateZazudevodProtip");
  }
};

}  // namespace omnira
