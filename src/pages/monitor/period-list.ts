import { computed, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { text } from '@app/common/text';
import { ListLoad } from '@app/components/controls/list-state/list-load';
import { longList } from '@app/components/controls/long-list/long-list';
import type { MonitorTaskEntry, Period } from '@app/domain/monitor/monitor-entry';
import type { MonitorListNav } from '@app/providers/monitor/monitor-nav.service';
import { onReturn } from '@app/providers/navigation/page-lifecycle';

interface Source {
  /** The field of the entry that holds the rows. */
  field: 'myTasksDetailsMap' | 'monitorTaskDetailsMap';
  find: (entry: MonitorTaskEntry) => Promise<MonitorTaskEntry>;
  /** The number on a period's tab. */
  count: (entry: MonitorTaskEntry, period: Period) => number;
}

const PERIODS: [Period, string][] = [
  ['1', 'additionalTranslation.ActiveToday'],
  ['2', 'additionalTranslation.Future'],
  ['3', 'additionalTranslation.Past'],
];

/** The monitored tasks of today, the future and the past, one period at a time. Create it in a field initializer. */
export function periodList({ monitorTasksData, containerId }: MonitorListNav, source: Source) {
  const load = new ListLoad(() => [entry]);
  const entry = signal<MonitorTaskEntry>({ ...monitorTasksData, curContainerId: containerId });
  const period = signal<Period | undefined>('1');

  const refresh = async (): Promise<void> => {
    const request = { ...entry(), credential: requestCredential(), isRefresh: true };
    const { ok, reply } = await load.call(() => source.find(request));
    if (ok) entry.set({ ...reply, curContainerId: containerId });
  };
  // The summary of a small card may have come without its rows.
  if (monitorTasksData[source.field]) load.setLoaded();
  else void refresh();
  // A task may have been completed, abandoned or given to somebody else.
  onReturn(refresh);

  return {
    entry: entry.asReadonly(),
    period,
    load,
    refresh,
    rows: longList(() => entry()[source.field]?.[period() ?? '1'] ?? [], period),
    tabs: computed(() =>
      PERIODS.map(([value, key]) => {
        const count = source.count(entry(), value);
        return { value, label: text(key, { count }), figure: count };
      }),
    ),
  };
}
