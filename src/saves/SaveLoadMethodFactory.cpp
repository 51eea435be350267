#include "saves/SaveLoadMethodFactory.h"

#include "saves/BinarySaveLoad.h"
#include "saves/JsonSaveLoad.h"

std::unique_ptr<SaveLoadMethod> SaveLoadMethodFactory::CreateMethod(SaveLoadType type) {
    if (type == SaveLoadType::BINARY)
        return std::make_unique<BinarySaveLoad>();
    return std::make_unique<JsonSaveLoad>();
}
