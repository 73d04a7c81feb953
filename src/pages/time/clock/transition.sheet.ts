/*
 * Completes a transition punch with either an organization or a code. The two entries are kept in
 * separate signals, so switching the view loses neither, but `submit` uses the one in view. The
 * result extends the punch that came with `trans`, and confirming the sheet hands it to
 * `Punching`, which sends it.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import { getDateDuration } from '@app/common/dates/schedule-texts';
import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import { type ClockPunch, type ClockTransData, orgLabel, PunchType } from '@app/domain/time/punch';
import { APStrPipe } from '@app/pipes/time-pipes';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { ClockService } from '@app/providers/time/clock.service';
import { Sheet } from '@app/providers/ui/sheets';

type View = 'org' | 'code';

/** Asks for the new place of work during a shift. Resolves with the punch to send. */
@Component({
  selector: 'app-transition',
  imports: [APStrPipe, AppForm, ChoiceBar, ChoiceField, TextField, TranslatePipe],
  templateUrl: './transition.sheet.html',
})
export class TransitionSheet extends Sheet<ClockPunch> {
  readonly trans = input.required<ClockTransData>();

  protected readonly hasCodes = inject(ClockService).settings.transCodeEnable;
  protected readonly views: { value: View; label: string }[] = [
    { value: 'org', label: text('clock.transitionOrg') },
    { value: 'code', label: text('clock.transitionCode') },
  ];
  protected readonly view = signal<View>('org');
  protected readonly orgId = signal<ClockPunch['transitionOrgId'] | undefined>(null);
  protected readonly code = signal('');

  /**
   * A reply without details gives an empty list, so the lookups below need no check of their own.
   */
  private readonly details = computed(() => this.trans().transDetails ?? []);
  protected readonly orgs = computed(() =>
    this.details().map((detail) => ({ value: detail.orgId, label: orgLabel(detail) })),
  );
  /**
   * The chosen id is looked up in the list, which gives undefined as long as nothing matches.
   */
  protected readonly chosen = computed(() =>
    this.details().find(({ orgId }) => isSameValue(orgId, this.orgId())),
  );
  protected readonly orgLabel = orgLabel;
  protected readonly lengthOf = getDateDuration;

  constructor() {
    super();
    // An entry counts as unsaved even if it belongs to the view that is hidden at the moment.
    holdsUnsaved(() => !!(this.chosen() || this.code()));
  }

  /**
   * The field that isn't in view is set to null, so the punch never carries both. With code "12"
   * typed and organization 7 chosen, the organization view sends 7 and a null code, and the code
   * view sends a null organization and 12. These fields come after the spread and replace values
   * already in the punch.
   */
  protected submit(): void {
    const isCode = this.view() === 'code';
    this.confirm({
      ...this.trans().mtcAssociate,
      punchType: PunchType.TRANS,
      transitionOrgId: isCode ? null : (this.chosen()?.orgId ?? null),
      transitionCode: isCode ? Number(this.code()) : null,
    });
  }
}
