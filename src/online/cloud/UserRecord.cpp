#include "online/cloud/UserRecord.h"

#include "online/cloud/CloudHelper.h"

void UserRecord::NoteChange() {
    lastUpdated = CloudHelper::GetCurrentTimestamp();
    Raise(OnChange);
}
