#pragma once

#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"

namespace omnira {

struct UpgradeTemplate;

// Tells the player that a card is in the shop now, and what earned it. It takes its time even while the game
// stands still; a card of familiar ground comes more quietly.
class UpgradeUnlockedNotification final : public Component {
 public:
  static constexpr float SpacingSeconds = 0.4f;

  Widget<Label> TheText{this, "TheText"};

  static UpgradeUnlockedNotification& Announce(const UpgradeTemplate& card, float delay);
  // In place of its own card it tells how many there are, and stays while more of them come. False if it is
  // on its way out.
  bool SpeakForOneMore();
  void Go(std::string WithText, float delay, const UpgradeTemplate* ut);
  Routine GoDelayed(std::string WithText, float delay, const UpgradeTemplate* ut);

 private:
  void SwoopIn(float fromScale, float delay);
  void SendCardHome();
  void RiseAway();

  Widget<Particles> GoParticles{this, "GoParticles"};
  Widget<Image> CardSprite{this, "CardSprite"}, CardPicture{this, "CardPicture"};
  int spokenFor_ = 1;
  bool isLeaving_ = false;
};

}  // namespace omnira
