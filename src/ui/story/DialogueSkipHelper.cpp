#include "ui/story/DialogueSkipHelper.h"

void DialogueSkipHelper::Initialize() {}
void DialogueSkipHelper::SaveIfNeeded() {}
