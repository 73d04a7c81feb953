/*
 * Renders the page for editing a post with stubbed services, then checks the length limits of its
 * text areas and the texts that a save sends. The post has three texts, one for each way in which
 * the page treats them.
 */
import { CUSTOM_ELEMENTS_SCHEMA } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { appState } from '@app/common/app-state';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import type { UserInfo } from '@app/domain/session/user-info';
import { provideCurrentPage } from '@app/providers/navigation/pages.fixture';
import { NewsService } from '@app/providers/news/news.service';
import { Portal } from '@app/providers/portal/portal';
import { NewsMedia } from '../news-media';
import { ManageNewsDetailEditPage } from './manage-news-detail-edit.page';

// The app state is shared by the whole module, so the user set in a test must not remain for the
// next one.
afterEach(() => (appState.userInfo = null));

it('corrects a long text, and sends markup that nobody has touched as it came', async () => {
  appState.userInfo = { credential: {} } as UserInfo;
  const saveMessageForEdit = vi.fn();
  // Stands in for the portal and reports success only for a truthy reply. The save stub returns
  // undefined, so the page stops after the request, before its toast and its answer.
  const call = async (request: () => unknown) => {
    const reply = await request();
    return { ok: !!reply, reply };
  };
  // The first text has a tag and an entity and so goes to the rich-text editor. The second is
  // longer than the usual limit of 255, and the third is short and plain.
  const texts = { body: '<p style="margin: 0">A &amp; B</p>', body1: 'x'.repeat(300), body2: 'C' };
  const requestDetailData = { messageLayout: 2, subject: 'S', ...texts };
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      provideCurrentPage({ requestDetailData, query: {} }),
      {
        provide: NewsService,
        useValue: { loadMessageForMessageBoard: async () => requestDetailData, saveMessageForEdit },
      },
      { provide: Portal, useValue: { call } },
    ],
  }).overrideComponent(ManageNewsDetailEditPage, {
    remove: { imports: [CommonHeader, NewsMedia] },
    add: { schemas: [CUSTOM_ELEMENTS_SCHEMA] },
  });
  const fixture = TestBed.createComponent(ManageNewsDetailEditPage);
  await fixture.whenStable();
  const page = fixture.nativeElement as HTMLElement;
  // Only the two plain texts have a textarea. The limit grows to 300 for the long one and stays at
  // 255 for the short one.
  expect([...page.querySelectorAll('textarea')].map(({ maxLength }) => maxLength)).toEqual([
    300, 255,
  ]);
  // Unlike submit(), requestSubmit() validates the form and fires the submit event to which the
  // page reacts.
  page.querySelector('form')?.requestSubmit();
  // The save first waits for the merge, so the request comes some time after the submit. The
  // markup must arrive unchanged, including its style attribute and the &amp; entity.
  await vi.waitFor(() => expect(saveMessageForEdit.mock.calls.at(-1)).toMatchObject([texts]));
});
