/*
 * Shows a maintenance notice, with a way back and a way to ask for the servers again.
 */
#include "game/screens/login/MaintenancePage.h"
#include "game/core/gViewEvent.h"
#include "game/model/login/ServerMgr.h"
#include "game/ui/widgets/textLabels.h"

MaintenancePage::MaintenancePage(std::function<void()> back)
{
    UseCSBFile("wei_hu_gong_gao.csb");
    // Copied here and moved on the next line; the other way round, this call would get an empty
    // function.
    gViewEvent().addBackSecondEventView(this, back);
    btn_return->onTap(std::move(back));
    btn_refresh->onTap([] { serverMgr().ReqServerList(); });
}

void MaintenancePage::show(const MaintenanceNotice &notice)
{
    lab_announcement->setText(notice.title);
    lab_time->setText(notice.time);
    // The same page can be shown a notice again, so the old text goes first.
    list_content->removeAllItems();
    list_content->addItem(paragraph(notice.content, "ink", list_content->width()));
}
