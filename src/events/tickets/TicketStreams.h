#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Widget.h"
#include "engine/world/Particles.h"
#include "foundation/Prelude.h"

namespace omnira {

// What is seen wherever tickets are gained: some rain down for the player, and many more fly into a small
// ticket machine that has come out for them.
class TicketStreams final : public Component {
 public:
  // How the word leaps that says that the machine takes no more.
  struct Leap {
    float Height;  // in units of the world
    float Punch;
    float FadeDelay;
  };

  Widget<CanvasGroup> TicketMachineHinter{this, "TicketMachineHinter"};

  // A part of the show grows out of the middle of its parent, and shrinks back into it.
  static void BringOut(CanvasGroup& part, Vec2 place, float scale);
  static void PutAway(CanvasGroup& part);

  void BringOutMachine(Vec2 place);
  void Pour(int tickets);
  void StopPouring();
  void SayFull(Leap leap);
  // The sound of one ticket.
  static void Clatter();

  void OnDeactivated() override;

 private:
  Widget<Particles> InstantTicketsParticles{this, "InstantTicketsParticles"};
  Widget<Particles> PiggyTicketsParticles{this, "PiggyTicketsParticles"};
  Widget<Label> FullText{this, "FullText"};
  Widget<SceneObject> Leaps{this, "Leaps"};
};

}  // namespace omnira
