/*
 * Checks that a text which the portal sets itself reaches the screens that use it. Each row of the
 * table gives a key, the piece of HTML expected, a component and its data. `draw` makes a portal
 * record of the key, turns that into translations, renders the component and returns its markup
 * for the search.
 */
import { provideHttpClient } from '@angular/common/http';
import { CUSTOM_ELEMENTS_SCHEMA, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ownTexts } from '@app/domain/session/configuration';
import { CandidatePicker } from '@app/pages/master-schedule/candidate-picker';
import { MasterScheduleReplacerPage } from '@app/pages/master-schedule/master-schedule-replacer/master-schedule-replacer.page';
import { VirtualBidApprovalPage } from '@app/pages/master-schedule/virtual-bid-approval/virtual-bid-approval.page';
import { VirtualSaveAndPostPage } from '@app/pages/master-schedule/virtual-save-and-post/virtual-save-and-post.page';
import { ViewSurrenderRequestPage } from '@app/pages/requests/view-surrender-request/view-surrender-request.page';
import { AddPunchPage } from '@app/pages/time/add-punch/add-punch.page';
import { AdjustmentPage } from '@app/pages/time/adjustment/adjustment.page';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { provideTexts } from '@app/providers/ui/provide-texts';
import { Sheets } from '@app/providers/ui/sheets';
import { RequestsCard } from '@app/widgets/requests/requests-card';
import { SensorsCard } from '@app/widgets/sensors/sensors-card';
import { SollantWidgetDashboardContext } from '@app/widgets/shared/dashboard-context';

/**
 * These take their data from the dashboard context and need a `widget` input, while the pages read
 * the data they were opened with. `draw` supplies the data both ways, so that one table serves
 * both kinds.
 */
const CARDS: Type<unknown>[] = [RequestsCard, SensorsCard];

/**
 * `shown` is searched for in raw HTML, so it can pin the place too: `title="Own"` matches an
 * attribute, `>schedule.surrender Own<` a whole text between two tags.
 */
type Place = [key: string, shown: string, screen: Type<unknown>, data: object];

/** Draws a page that was opened with this data, or a large card that shows it, on a portal that calls the text "Own". */
async function draw([key, , screen, data]: Place): Promise<string> {
  // This must precede the first `TestBed.inject`, after which the test module can no longer be
  // configured. With the two imports removed, the schema keeps Angular from reporting their tags
  // as unknown elements.
  TestBed.configureTestingModule({
    providers: [
      provideTexts(),
      provideHttpClient(),
      provideCurrentPage(data),
      { provide: Sheets, useValue: {} },
    ],
  }).overrideComponent(screen, {
    remove: { imports: [CandidatePicker, CommonHeader] },
    add: { schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  const dataList = [{ paraCode: key, paraValue: 'Own' }];
  const texts = ownTexts({ paraCode: 'TRANSLATION', paraValue: 'en-US', dataList });
  const translate = TestBed.inject(TranslateService);
  translate.setTranslation('en-US', texts);
  translate.use('en-US');
  TestBed.inject(SollantWidgetDashboardContext).publish(data);
  const fixture = TestBed.createComponent(screen);
  // Only the cards get this input, since Angular reports an error when a component does not
  // declare the one that is set.
  if (CARDS.includes(screen)) fixture.componentRef.setInput('widget', { size: '2x2' });
  await fixture.whenStable();
  return (fixture.nativeElement as HTMLElement).innerHTML;
}

const surrender = { requestData: {} };
const timesheet = { weeklyData: {}, filterData: {}, adjustmentData: {}, addPunchData: {} };
/**
 * `fill` puts the same object in all five places, so a change to one element would show in each.
 */
const requests = Array(5).fill({ requestFrom: 1, requestSource: 1, mrequest: {} });
const sensors = Array(5).fill({});

// The rest parameter gathers the four columns into one `Place`, and the title prints the first
// two. In `2 Own` the number is the `totalBids` of that row's data.
it.each<Place>([
  [
    'schedule.viewSurrenderRequest.SurrenderSchedule',
    'title="schedule.surrender Own"',
    ViewSurrenderRequestPage,
    surrender,
  ],
  [
    'schedule.viewSurrenderRequest.SurrenderStartTime',
    '>schedule.surrender Own<',
    ViewSurrenderRequestPage,
    surrender,
  ],
  [
    'schedule.viewSurrenderRequest.SurrenderendTime',
    '>schedule.surrender Own<',
    ViewSurrenderRequestPage,
    surrender,
  ],
  [
    'supervisor.transitionScheduleReplacer.title',
    'title="Own"',
    MasterScheduleReplacerPage,
    { msRequestData: {}, isWhole: false },
  ],
  [
    'additionalTranslation.Bidders',
    '2 Own',
    VirtualBidApprovalPage,
    { requestDatail: { virtualSchedule: { totalBids: 2 } } },
  ],
  ['supervisor_msd_settvtas', 'Own:', VirtualSaveAndPostPage, { posts: {} }],
  ['supervisor.ta.adjustment.Day', 'Own', AdjustmentPage, timesheet],
  ['supervisor.ta.addPunch.WorkOrgsameasChargeOrg', 'Own', AddPunchPage, timesheet],
  [
    'sollant.widget.moreRequests',
    'Own',
    RequestsCard,
    { requests: { ready: true, requestListData: { mSpecificPageDataList: requests } } },
  ],
  [
    'sollant.widget.moreSensors',
    'Own',
    SensorsCard,
    {
      sensors: {
        ready: true,
        sensorListData: { sensorList: sensors },
        newSenorListForFilter: sensors,
      },
    },
  ],
])("the portal's own text for %s reads %s", async (...place) =>
  expect(await draw(place)).toContain(place[1]),
);
