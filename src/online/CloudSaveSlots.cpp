#include "online/CloudSaveSlots.h"

bool CloudSaveSlots::IsSaveFileUploaded(const Ref<SaveFile>&) {
    return false;
}
void CloudSaveSlots::Upload(const Ref<SaveFile>&) {}
void CloudSaveSlots::Download(const Ref<SaveFile>&) {}
void CloudSaveSlots::Delete(const Ref<SaveFile>&) {}
