#pragma once

#include "ui/framework/panels/PanelInterfaces.h"
#include "ui/framework/texts/HoverNote.h"

#include <vector>

class Image;
class Text;
class WarMarkRow;
class WarTile;
struct WarMark;

// An icon on the war map with a note. While the note shows, the tiles that it speaks of are lit.
class TemplateWarMark : public HoverNote, public ClickHandler, public IMapMark {
public:
    static void Describe(Description<TemplateWarMark>& description);

    void Setup(const WarMark& mark, const WarMarkRow& owner, bool isPlayers);

    void OnPointerEnter(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;

protected:
    void OnShown(bool isShown) override { Light(isShown); }

private:
    void Light(bool isOn);

    Ref<SceneObject> playerBackground; // round as the player's units, or square
    Ref<SceneObject> enemyBackground;
    Ref<Image> icon;
    Ref<Text> tooltipTitle;
    Ref<Text> tooltipSubtitle;

    Ref<const WarMarkRow> row;
    std::vector<Ref<WarTile>> litTiles;
};
