/*
 * Opens the sample pages in four languages and on two screen heights and gathers what is wrong
 * with each: flaws in the layout, things lost from right to left, things under the attack alarm
 * and logged errors. A feature and a language make one test, and a page that fails leaves a
 * picture. Two further tests guard what this rests on, that page names are unique and that the
 * samples reach the layouts named in the game's code.
 */
#include "game/app/gallery/samplePages.h"
#include "engine/app/Display.h"
#include "engine/base/dice.h"
#include "engine/base/find.h"
#include "engine/files/Files.h"
#include "engine/layout/Layouts.h"
#include "engine/text/TextNode.h"
#include "engine/tree/Stage.h"
#include "engine/widget/Button.h"
#include "game/app/gallery/gallery.h"
#include "game/core/text/I18n.h"
#include "game/core/text/Language.h"
#include "game/screens/home/AttackAlarm.h"
#include "game/ui/effects/nodeEffects.h"
#include "phone/ScreenTest.h"
#include "phone/places.h"
#include "support/flaws.h"
#include <algorithm>
#include <filesystem>
#include <map>
#include <regex>
#include <set>
#include <string>
#include <vector>

namespace
{
// The keys end the names of the tests and of the pictures, and are looked up again when a test
// runs.
const std::map<std::string, LanguageType> languages = {{"en", LanguageType::ENGLISH},
                                                       {"ar", LanguageType::ARABIC},
                                                       {"zh", LanguageType::CHINESE},
                                                       {"hk", LanguageType::TRADITIONALCHINESE}};

// "heroes_ar"
std::vector<std::string> featuresInLanguages()
{
    std::vector<std::string> all;
    for (const auto &[feature, pages] : samplePageNames())
        for (const auto &[name, language] : languages)
            all.push_back(feature + "_" + name);
    return all;
}

struct SamplePages : ScreenTest, testing::WithParamInterface<std::string> {
    static void open(const std::string &page, LanguageType language)
    {
        // The language comes first, since the page is built with it. Seeded dice let the English
        // and the Arabic opening draw the same numbers, without which the two could not be
        // compared. Twenty frames make one second.
        setGameLanguage(language);
        dice().seed();
        showSamplePage(page);
        for (int frame = 0; frame < 20; ++frame)
            stage().advance(0.05);
    }
    // What he could tap or read there, if no army marched on him. Over the city and the map it is the land.
    static std::string hiddenByAlarm()
    {
        const auto alarm = make<AttackAlarm>();
        addWidgetToCurWindow(alarm, Layer::AttackAlarm);
        alarm->setVisible(true);
        stage().advance(0.05);
        // Measured after a frame, then taken away again before the search, or the alarm itself
        // would count as an obstacle to what lies beneath it.
        const Rect place = alarm->worldBox();
        alarm->removeFromParent();
        std::string hidden;
        // Only an alarm that touches the upper edge of the screen is judged; elsewhere the result
        // is empty.
        if (place.y + place.height == display().height)
            stage().scene()->forEach([&](Node &node) {
                const bool isMeant = dynamic_cast<Button *>(&node) || dynamic_cast<TextNode *>(&node);
                if (isMeant && place.contains(node.worldBox().center()) && obstacleTo(node).empty())
                    hidden += placeOf(node) + " lies where an attack is counted down\n";
            });
        return hidden;
    }
    // All that is wrong with the page, a line each. From right to left it shows what it does from left to
    // right.
    std::string look(const std::string &page, LanguageType language, Canvas &canvas)
    {
        // Stays empty for the other languages, so the search for lost things below finds nothing
        // there.
        std::map<std::string, double> english;
        if (language == LanguageType::ARABIC) {
            open(page, LanguageType::ENGLISH);
            english = inView(*stage().scene());
        }
        // Created after the English page was opened, to gather the errors of the page under test
        // alone.
        LoggedErrors errors;
        open(page, language);
        const auto here = inView(*stage().scene()); // to draw it puts it in another order
        canvas.begin(Black);
        stage().draw(canvas, display().toPixels());
        std::string wrong;
        for (const std::string &flaw : flawsOf(*stage().scene()))
            wrong += flaw + "\n";
        // A fall from 1 to 0.4 counts as lost; from 1 to 0.6 doesn't, nor does anything that had
        // 0.9 or less in English. The search ends at the first one found.
        const auto lost = std::ranges::find_if(
            english, [&](const auto &each) { return each.second > 0.9 && valueIn(here, each.first) < 0.5; });
        if (lost != english.end())
            wrong += lost->first + " and perhaps more can't be seen, but in English\n";
        return wrong + hiddenByAlarm() + errors.take();
    }
};
}

TEST_P(SamplePages, AreWholeOnShortAndTallScreens)
{
    // "heroes_ar" is cut at its first underscore into "heroes" and "ar". A feature with an
    // underscore in its own name would be cut too early, and the lookups would throw.
    const std::string feature = GetParam().substr(0, GetParam().find('_')),
                      language = GetParam().substr(feature.size() + 1);
    i18n.load();
    const auto pages = samplePageNames().at(feature);
    Canvas canvas(8, 8); // everything is drawn, but hardly a pixel filled
    for (const std::string &page : pages)
        for (const int height : {960, 1386}) {
            // The screen gets its size before the page is opened, so the page is laid out for it.
            display().fit({640, double(height)});
            const std::string wrong = look(page, languages.at(language), canvas);
            if (wrong.empty())
                continue;
            // The height is not in the name, so both heights would write the same file.
            const std::string picture = "failures/" + page + "." + language + ".png";
            std::filesystem::create_directories("failures");
            keepPicture(picture);
            ADD_FAILURE() << picture << " at 640x" << height << ":\n" << wrong;
            // Leaves only the loop over heights: the picture of the first failure is kept, and the
            // next page still gets its turn.
            break;
        }
}

// The parameter serves as the test's name, so it may hold only letters, digits and underscores.
INSTANTIATE_TEST_SUITE_P(, SamplePages, testing::ValuesIn(featuresInLanguages()),
                         [](const auto &info) { return info.param; });

TEST(SamplePageNames, AreEachUsedOnce)
{
    // One set for all features, because a page is opened by its name alone and its failure picture
    // carries no feature either.
    std::set<std::string> used;
    for (const auto &[feature, pages] : samplePageNames())
        for (const std::string &page : pages)
            EXPECT_TRUE(used.insert(page).second) << feature << " has a second " << page;
}

// What no sample shows, no test that looks at all pages sees.
TEST_F(ScreenTest, SamplePagesShowEveryLayoutOfTheGame)
{
    // Everything is shown first and the layouts are asked for afterwards, so the order of pages
    // doesn't matter.
    i18n.load();
    for (const auto &[feature, pages] : samplePageNames())
        for (const std::string &page : pages) {
            showSamplePage(page);
            advance(0.6);
        }
    for (int tab = 1; tab <= 14; ++tab) {
        showAlone([tab] { return makeGallery(tab); });
        advance(0.1);
    }
    // Found from the place of this source, three folders up, so the sources must still lie where
    // they were compiled.
    const auto game = std::filesystem::path(__FILE__).parent_path() / "../../../game";
    // Matches a whole literal made of word characters. A name with a folder in it, or one put
    // together from pieces, is not checked.
    const std::regex layout("\"(\\w+\\.csb)\"");
    for (const auto &file : std::filesystem::recursive_directory_iterator(game)) {
        const std::string path = file.path();
        if (!file.is_regular_file() || path.find("/spare/") != path.npos)
            continue;
        // Kept in a variable, as the iterator and its matches point into the text.
        const std::string code = readFile(path).value();
        for (std::sregex_iterator found(code.begin(), code.end(), layout), end; found != end; ++found)
            EXPECT_TRUE(layouts().knows(found->str(1)))
                << "no sample shows " << found->str(1) << " of " << file.path().filename();
    }
}
