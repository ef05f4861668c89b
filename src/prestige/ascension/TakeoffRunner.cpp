/*
 * Plays the takeoff as one long routine that walks through a table of stages. Each stage types its
 * text, waits, hands over a holder and a piece to drag, and rests until dragSpinner turns false,
 * which TakeoffDragDrop sees to once the piece has landed. After the last stage the engine fades,
 * the overlay closes over the screen and the main scene loads.
 */
#include "prestige/ascension/TakeoffRunner.h"

#include "engine/device/Analytics.h"
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/Tween.h"
#include "foundation/Texts.h"
#include "shell/juice/Entrances.h"
#include "shell/start/Markers.h"

namespace omnira {

// The wait begins together with the typing, so WaitSeconds has to be the longer one. In the table
// it is longer by one second, a pause before the pieces appear.
struct TakeoffRunner::Stage {
  const char* Text;
  float TypingSeconds, WaitSeconds;
  const char *HolderSprite, *DragSprite;
};

namespace {

constexpr int SkipClicks = 11;

void Show(Image& image, const char* picture) {
  image.SetPicture(picture);
  FadeIn(image, 0.1f);
}

// Starts silent and keeps running; from then on only the volume is moved.
void Loop(AudioSource& source, const char* clip) {
  source.Clip = clip;
  source.Loop = true;
  source.SetVolume(0);
  source.Play();
}

}  // namespace

void TakeoffRunner::OnFirstRun() {
  DebugSkipper->Clicked.Add({this, &TakeoffRunner::DebugSkipClick});
  TheActualDragger->target = &TakeoffHolder->Frame();
  Loop(*DroneSource, "EngineDrone");
  Loop(*SplitflapSource, "SplitflapLoop");
  Start(TakeoffRoutine());
}

Routine TakeoffRunner::TakeoffRoutine() {
  static constexpr Stage Stages[] = {
      {"This is the final boarding call for flight QZ016 to Omnira Island", 4, 5, "BeltBuckle", "BeltTongue"},
      {"Please explore everything the island has to offer", 3, 4, "TravelBag", "IslandMap"},
      {"Build a nice home and fill it with Pets", 3, 4, "PetHut", "BoardingPet"},
      {"Get Rich!", 1, 2, "CoinPurse", "FirstCoin"},
      {"Most Importantly, Enjoy your stay.\n\n            --The Omnira Island Tourist Board", 5, 6,
       "TrayTable", "WelcomeDrink"},
  };

  Device::Analytics().Send("TakeoffRunner");
  TakeoffText->SetAlpha(0);
  TakeoffHolder->SetAlpha(0);
  TakeoffDragger->SetAlpha(0);
  tween::VolumeTo(DroneSource.Get(), 0.2f, 0.5f);
  co_await Seconds{0.5};

  // By reference, as the first and the last stage are told by their address in the table.
  for (const Stage& stage : Stages) {
    Announce(stage);
    co_await Seconds{stage.WaitSeconds};
    HandOver(stage, &stage == std::begin(Stages));
    co_await Until{[this] { return !dragSpinner; }};
    // Leaves the last text and pictures standing until the closing FadeAll.
    if (&stage == std::end(Stages) - 1) break;
    co_await Seconds{0.3};
    FadeAll();
    co_await Seconds{0.15};
  }

  tween::VolumeTo(DroneSource.Get(), 0, 0.1f);
  OneShotSource->PlayOnce("TakeoffClip", 0.5f);
  OverlayImg->Object().SetActive(true);
  tween::FadeTo(OverlayImg.Get(), 1, 4);
  Markers::SetForNextScene(Markers::FromTakeoffToken);
  TookOff();
  co_await Seconds{0.1};
  FadeAll();
  co_await Seconds{0.1};
  // With the two short waits this makes 4.2 seconds, so the overlay, which takes 4, has closed
  // before the scene changes.
  co_await Seconds{4};
  Scenes::Load("MainScene");
}

void TakeoffRunner::Announce(const Stage& stage) {
  TakeoffText->SetText(stage.Text);
  TakeoffText->Block.Look.Wrap = !Contains(stage.Text, "\n");  // a signature stays on its line
  TakeoffText->SetAlpha(1);
  const auto rattle = [this](float volume) {
    return [this, volume] { tween::VolumeTo(SplitflapSource.Get(), volume, 0.05f); };
  };
  TypeOut(*TakeoffText, stage.TypingSeconds)
      .With(Ease::Linear)
      .OnStart({this, rattle(0.3f)})
      .OnEnd({this, rattle(0)});
}

void TakeoffRunner::HandOver(const Stage& stage, bool isFirst) {
  OneShotSource->PlayOnce("SeatbeltClip", 0.5f);
  TheActualDragger->AllowMovement = true;
  if (!isFirst) TheActualDragger->GoHome();
  Show(*TakeoffHolder, stage.HolderSprite);
  Show(*TakeoffDragger, stage.DragSprite);
  // The routine waits on this right after the call; left false, the stage would pass at once.
  dragSpinner = true;
  constexpr float PuzzledAfterSeconds = 2;
  tween::FadeTo(DragHint.Get(), 1, 0.3f).Delay(PuzzledAfterSeconds);
}

void TakeoffRunner::FadeAll() {
  tween::FadeTo(TakeoffText.Get(), 0, 0.1f);
  tween::FadeTo(TakeoffHolder.Get(), 0, 0.1f);
  tween::FadeTo(TakeoffDragger.Get(), 0, 0.1f);
  // Stops a hint that is still in its delay, which would otherwise appear after a quick passenger
  // is done.
  tween::Kill(DragHint.Get());
  tween::FadeTo(DragHint.Get(), 0, 0.1f);
}

void TakeoffRunner::DebugSkipClick() {
  // Equality, so clicks after the eleventh don't load the scene again.
  if (++skipCount == SkipClicks) Scenes::Load("MainScene");
}

}  // namespace omnira
