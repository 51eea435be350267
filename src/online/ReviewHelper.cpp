#include "online/ReviewHelper.h"

void ReviewHelper::RequestReview() {}
