/*
 * Builds a row for each consent toggle and passes each change straight to the Consent, so Done and
 * Close merely destroy the dialog.
 */
#include "shell/dialogs/ConsentDialog.h"

#include "engine/ui/Layouts.h"

namespace omnira {

void ConsentDialog::Show(Consent& consent, bool dismissible) {
  for (const ConsentToggle& toggle : consent.Toggles) {
    auto& row = Layouts::Make<ConsentRow>(Rows.Get());
    row.Title->SetText(toggle.Title);
    row.Description->SetText(toggle.Description);
    row.Choice->SetOn(toggle.On);
    // The Consent is held by reference and must outlive the rows.
    row.Choice->Changed.Add({&row, [&consent, id = toggle.Id](bool isOn) { consent.Toggle(id, isOn); }});
  }
  Close->Object().SetActive(dismissible);
  for (const auto& button : {Done.Get(), Close.Get()}) {
    button->Clicked.Add({this, [this] { Object().Destroy(); }});
  }
}

}  // namespace omnira
