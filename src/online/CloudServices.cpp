#include "online/CloudServices.h"

Task<> CloudServices::InitializeAsync() {
    co_return;
}
