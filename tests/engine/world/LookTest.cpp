/*
 * Checks the particle settings against the rest of the data: each picture an effect names must be
 * found.
 */
#include <fstream>
#include <nlohmann/json.hpp>

#include "engine/EngineFixture.h"
#include "engine/store/Folders.h"
#include "engine/world/ParticleEffect.h"
#include "engine/world/Pictures.h"

namespace engine {

TEST(LookTest, ParticlesAreMadeOfPicturesThatExist) {
  std::ifstream file(Folders::Data() + "/look/particles.json");
  const auto lines = nlohmann::json::parse(file);
  for (const auto& [name, line] : lines.items()) {
    const ParticleEffect& effect = ParticleEffect::Get(name);
    for (const std::string& picture : effect.Pictures)
      EXPECT_TRUE(Pictures::Find(picture)) << name << ": " << picture;
    // Companions are effects themselves, so their names must be keys of the same file.
    for (const std::string& companion : effect.With)
      EXPECT_TRUE(lines.contains(companion)) << name << ": " << companion;
  }
}

}  // namespace engine
