#include "util/SContentCreator.h"
#include "platform/scene/Description.h"
#include "platform/scene/SceneFixture.h"

namespace {

class PooledRow : public Component {
public:
    static void Describe(Description<PooledRow>&) {}
};
const ComponentClass<PooledRow> registration("PooledRow");

class SContentCreatorTest : public SceneFixture {
protected:
    void SetUp() override {
        SceneObject& templateObject = SceneObject::Create("Row (0)");
        rowTemplate = &templateObject.Add<PooledRow>();
        holder = &SceneObject::Create("Rows");
    }

    Ref<PooledRow> rowTemplate;
    Ref<SceneObject> holder;
    std::vector<Ref<PooledRow>> rows;
};

} // namespace

// Each row of a list that is filled anew holds what it held before: texts and pictures stay as they were.
TEST_F(SContentCreatorTest, RowsAreHiddenUntilTheyComeBackInTheirOldOrder) {
    for (int i = 0; i < 3; ++i)
        SContentCreator::GetInstance(*rowTemplate, *holder, rows);
    const std::vector<Ref<PooledRow>> made = rows;
    EXPECT_EQ(made[2]->Object().Name(), "Row (2)");

    SContentCreator::RemoveAllInstances(*holder, rows);
    EXPECT_TRUE(rows.empty());
    EXPECT_FALSE(made[1]->Object().IsActive());
    EXPECT_EQ(&SContentCreator::GetInstance(*rowTemplate, *holder, rows), made[0].Get());
    EXPECT_EQ(&SContentCreator::GetInstance(*rowTemplate, *holder, rows), made[1].Get());
    EXPECT_TRUE(made[1]->Object().IsActive());
    EXPECT_EQ(made[1]->Object().SiblingIndex(), 2);

    // A shorter filling leaves the others waiting in their order.
    SContentCreator::RemoveAllInstances(*holder, rows);
    for (int i = 0; i < 3; ++i)
        SContentCreator::GetInstance(*rowTemplate, *holder, rows);
    EXPECT_EQ(rows, made);
}

TEST_F(SContentCreatorTest, DestroyedRowsAreNeverReused) {
    SContentCreator::GetInstance(*rowTemplate, *holder, rows);
    SContentCreator::GetInstance(*rowTemplate, *holder, rows);
    SContentCreator::RemoveOrDestroyInstance(rows[0], *holder, rows, true);
    EXPECT_EQ(rows.size(), 1u);
    SContentCreator::RemoveOrDestroyInstance(rows[0], *holder, rows);
    holder->Children().front()->Destroy(); // idle in the pool
    Step();
    SContentCreator::GetInstance(*rowTemplate, *holder, rows);
    EXPECT_TRUE(rows[0]);
    EXPECT_EQ(holder->Children().size(), 1u);
}
