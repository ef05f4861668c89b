/*
 * Resolves a running project to its template by name on each call.
 */
#include "upgrades/records/ActiveJob.h"

#include "foundation/definitions/Database.h"

namespace omnira {

const JobTemplate& ActiveJob::GetTemplate() const {
  return Database::Get()->GetJobByName(JobName);
}

}  // namespace omnira
