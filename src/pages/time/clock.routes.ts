import type { CredentialSlots } from '@app/domain/session/credential';
import type { ChargeId, OrgJobCodeData } from '@app/domain/time/charge';
import type { ClockPunch, PunchType } from '@app/domain/time/punch';
import { pageRoutes } from '@app/providers/navigation/page-routes';
import type { Contract } from '@app/providers/navigation/page-contracts';

declare module '@app/providers/navigation/page-contracts' {
  interface PageContracts {
    /** Only `HomeActions.openClock` opens this page. With `punch`, it punches immediately. */
    clock: Contract<{ punch?: PunchType }>;
    /** Answers with the punch to send again, or with null if the user canceled. */
    attestation: Contract<{ associate: ClockPunch }, ClockPunch | null>;
    'charge-org-change': Contract<{
      orgJobCodeData: OrgJobCodeData;
      /** The arguments of the request that opened it. */
      slots: Partial<CredentialSlots>;
      weekid: ChargeId;
      associateId: ChargeId;
      shiftId: ChargeId;
      dailyData: { associateName?: string | null; dateStr?: string | null };
      showJobCode?: boolean;
    }>;
  }
}

export const clockRoutes = pageRoutes({
  clock: () => import('./clock/clock.page'),
  attestation: () => import('./attestation/attestation.page'),
  'charge-org-change': () => import('./charge-org-change/charge-org-change.page'),
});
