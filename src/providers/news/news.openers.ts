import { inject } from '@angular/core';
import { timeZoneCredential } from '@app/common/credential';
import { Pages } from '@app/providers/navigation/pages';
import { NewsService } from './news.service';

export function openNews(): Promise<unknown> {
  const news = inject(NewsService);
  return inject(Pages).loadAndOpen(
    'news-list',
    () => news.loadMessageBoard(timeZoneCredential()),
    (messageItemData) => ({ messageItemData }),
  );
}

export function openManageNews(): Promise<unknown> {
  const news = inject(NewsService);
  return inject(Pages).loadAndOpen(
    'manage-news-list',
    () => news.enterMessageBoard(timeZoneCredential()),
    (requestListData) => ({ requestListData }),
  );
}
