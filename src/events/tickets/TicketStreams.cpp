/*
 * Moves, fades and feeds the parts of the ticket rain. BringOutMachine sets the places, Pour and
 * StopPouring switch both particle streams together, and SayFull throws up a word that removes
 * itself.
 */
#include "events/tickets/TicketStreams.h"

#include "engine/scene/CopyLooks.h"
#include "engine/tween/Tween.h"
#include "engine/world/View.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Jukebox.h"

namespace omnira {
namespace {

constexpr float MachineScale = 2;
constexpr int MachineTicketsForOne = 5;

}  // namespace

void TicketStreams::BringOut(CanvasGroup& part, Vec2 place, float scale) {
  SceneObject* object = &part.Object();
  // A PutAway that still runs would pull the part back to the middle and shrink it.
  tween::Kill(object);
  object->SetLocalPosition({});
  object->SetLocalScale(0);
  FadeIn(part, 0.2f);
  tween::MoveLocalTo(object, place, 0.4f).With(Ease::OutBack);
  tween::ScaleTo(object, scale, 0.4f);
}

void TicketStreams::PutAway(CanvasGroup& part) {
  tween::FadeTo(&part, 0, 0.4f);
  tween::MoveLocalTo(&part.Object(), {}, 0.4f).With(Ease::OutBack);
  tween::ScaleTo(&part.Object(), 0, 0.4f);
}

void TicketStreams::BringOutMachine(Vec2 place) {
  constexpr Vec2 Above{0, 90};
  BringOut(*TicketMachineHinter, place, MachineScale);
  // Only the hinter travels; the stream and the words get their final place at once. A place of
  // {100, 50} puts the words at {100, 140}.
  PiggyTicketsParticles->Object().SetLocalPosition(place);
  Leaps->SetLocalPosition(place + Above);
}

void TicketStreams::Pour(int tickets) {
  // For 6 tickets the rates are 6 and 30. They are set before the objects are activated, so the
  // streams start at the right rate.
  InstantTicketsParticles->Rate = float(tickets);
  PiggyTicketsParticles->Rate = float(MachineTicketsForOne * tickets);
  InstantTicketsParticles->Object().SetActive(true);
  PiggyTicketsParticles->Object().SetActive(true);
}

void TicketStreams::StopPouring() {
  InstantTicketsParticles->Object().SetActive(false);
  PiggyTicketsParticles->Object().SetActive(false);
}

void TicketStreams::SayFull(Leap leap) {
  // Each call leaps with its own copy, so several words can be in the air. It rises for 0.3
  // seconds and falls for 0.4; FadeDelay must stay within 1.8 for the fade to finish before the
  // copy is destroyed.
  SceneObject& word = CopyLooks(FullText->Object(), Leaps.Get());
  word.SetActive(true);
  const float height = leap.Height * View::UnitsPerWorldUnit;
  tween::MoveLocalBy(&word, {0, height}, 0.3f).With(Ease::OutSine);
  tween::MoveLocalBy(&word, {0, -height}, 0.4f).With(Ease::InSine).Delay(0.3f);
  tween::PunchScale(&word, {leap.Punch, leap.Punch}, 2, 0, 0.5f);
  tween::FadeTo(&word.Get<Label>(), 0, 0.2f).Delay(leap.FadeDelay);
  DestroyAfter(word, 2);
}

void TicketStreams::Clatter() {
  Jukebox::Get()->PlayRandom("TicketMachineDispense", 0.2f);
}

void TicketStreams::OnDeactivated() {
  if (!TicketMachineHinter) return;  // the scene ends
  // Otherwise the streams would still be switched on at the next activation.
  StopPouring();
  TicketMachineHinter->Object().SetActive(false);
}

}  // namespace omnira
