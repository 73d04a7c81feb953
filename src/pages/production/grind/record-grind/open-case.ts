/*
 * Holds the one case being entered, by label or by hand, and takes it to the grind log. A scan
 * passes through `read`, which asks the server about the label, has it judged together with a
 * first label still waiting for its partner, and then opens, joins, refuses or keeps. Typed
 * letters pass through `type`, and `save` checks the entry, hands it to the log and empties the
 * form. The entry, the copy it is compared with and the waiting first label must change together,
 * so replacements go through `show` or `put`.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { text } from '@app/common/text';
import type { BarcodeEvent } from '@app/domain/barcodes/barcode-event';
import type { CaseField } from '@app/domain/production/case-labels/case-fields';
import { hasSerialNumber, isReadTwice } from '@app/domain/production/case-labels/case-identity';
import {
  type Gs1Extra,
  gs1Value,
  ITF,
  PRIMARY_SCAN,
} from '@app/domain/production/case-labels/label-data';
import {
  entryForm,
  entryFromLabel,
  entryProblems,
  finished,
  GrindDataAction,
  type GrindLogEntry,
  invalidText,
  manualEntry,
  offersManufacturer,
  withTypedOf,
  withValue,
} from '@app/domain/production/grind/entry';
import { manufacturerRecord } from '@app/domain/production/grind/envelopes';
import { twinOf } from '@app/domain/production/grind/log';
import { judgeLabel } from '@app/domain/production/grind/label-verdict';
import { Portal } from '@app/providers/portal/portal';
import { CaseLabelsService } from '@app/providers/production/case-labels.service';
import { GrindService } from '@app/providers/production/grind.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { PendingFirstLabel } from '../../first-label';
import { GrindLog } from './grind-log';

/** The case on the form, from its labels or its first typed letter until the server has it. Provided by the page. */
@Injectable()
export class OpenCase {
  private readonly grind = inject(GrindService);
  private readonly labels = inject(CaseLabelsService);
  private readonly log = inject(GrindLog);
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  /**
   * Holds the extra data of a first label while its second is awaited. `show` resets it with an
   * empty `begin`, so a label left from one case cannot be joined to the next.
   */
  private readonly wait = new PendingFirstLabel<{ extra: Gs1Extra }>();
  /**
   * The entry as it was last put on the form, which `type` hands to `withValue` as the state
   * before typing. It must be set together with `entry`, as `put` does.
   */
  private shown?: GrindLogEntry;
  /** The manual form as it was opened, before the first typed letter. */
  private blank?: GrindLogEntry;

  readonly entry = signal<GrindLogEntry | undefined>(undefined);
  readonly needsSecondLabel = computed(() => !!this.wait.first());
  readonly form = computed(() => {
    const entry = this.entry();
    return entry && entryForm(entry, this.log.layout());
  });
  /**
   * Compares with the blank form by identity: an untouched manual form is still the same object
   * and does not count as unsaved. Once typing puts another object in its place, it counts until
   * the log reports it as saved.
   */
  readonly isUnsaved = computed(() => {
    const entry = this.entry();
    return !!entry && entry !== this.blank && !this.log.isSaved(entry);
  });

  beginManual(): void {
    this.blank = manualEntry(this.log.entryContext());
    this.show(this.blank);
  }

  edit(entry: GrindLogEntry): void {
    // The spread makes a new object, so the entry in the log keeps its own action while the copy
    // is edited.
    this.show({ ...entry, dataAction: GrindDataAction.EDIT });
  }

  drop(): void {
    this.show(undefined);
  }

  /** Drops the case, and what a failed save left of it in the log. */
  discard(): void {
    // Read before `drop`, which empties the signal and would leave nothing to revert.
    const entry = this.entry();
    if (entry) this.log.revert(entry);
    this.drop();
  }

  type(field: CaseField, value: string): void {
    // With no case open the entry stays undefined, so typing cannot start a case without
    // `beginManual` or a label.
    this.entry.update((entry) => entry && withValue(entry, field, value, this.shown));
    // A scan into a field also puts back the label's own value.
    this.wait.type(field, this.entry()?.[field].edited ? value : '');
  }

  /** True if the label of the same case was read again. */
  isRepeated(code: BarcodeEvent): boolean {
    // While a second label is awaited, a repeat of the first must reach `read`, which warns about
    // it and keeps the case open.
    if (this.needsSecondLabel()) return false;
    const open = this.entry();
    if (open?.text === code.text && hasSerialNumber(code.text, gs1Value(open.lot.value))) {
      this.tellListed(open);
      return true;
    }
    // The open case is added to the list because the log may not hold it yet.
    const isRepeated = isReadTwice(code, [...this.log.live(), ...(open ? [open] : [])]);
    if (isRepeated) this.uiTool.toast('ImsTask.Case.ReadTwice');
    return isRepeated;
  }

  /** "kept": the label was not the second one of the open case, which stays as it is. */
  async read(code: BarcodeEvent): Promise<'opened' | 'kept' | 'refused'> {
    const target = this.log.target();
    if (!target) return 'refused';
    // Taken before the request, so the verdict is based on the label that was waiting when this
    // scan began.
    const first = this.wait.first()?.extra;
    // An ITF code is turned down as a second label without asking the server; as a first label it
    // goes on to the lookup.
    if (code.format === ITF && first) return this.mismatch();
    const lookup = {
      codeText: code.text,
      codeType: code.format,
      orgId: target.orgId,
      surveyType: target.type,
      action: PRIMARY_SCAN,
    };
    const { ok, reply } = await this.portal.call(() => this.labels.readLabel(lookup));
    if (!ok) return 'refused';
    const { info, isLegacy } = reply;
    const scanned = { extra: info.extra ?? {}, format: code.format, isLegacy };
    let verdict = judgeLabel(scanned, first);
    // Joining as judged would cost the user typed values. Unless it is the same label again, the
    // new one is judged alone and, if usable, the open case is saved first. If that save fails,
    // the open case stays and the new label is not opened.
    if (this.wait.losesTyped(verdict)) {
      // The first label again: the case would be listed twice.
      if (code.text === this.entry()?.text) {
        this.uiTool.warn('ImsTask.Case.SecondLabel');
        return 'kept';
      }
      const alone = judgeLabel(scanned);
      // A label that is refused alone leaves the first verdict in force, and the open case is not
      // saved for it.
      if (alone.kind !== 'refused') {
        if (!(await this.save())) return 'kept';
        verdict = alone;
      }
    }
    switch (verdict.kind) {
      case 'mismatch':
        return this.mismatch();
      case 'refused':
        this.uiTool.warn(verdict.message);
        return 'refused';
      case 'conflict':
        // Both labels go, so the next scan starts a new case instead of being joined to the
        // conflicting one.
        this.drop();
        this.uiTool.warn('ImsTask.Case.Conflict', { field: verdict.field });
        return 'refused';
      case 'case': {
        const { extra, needsSecondLabel, isJoined } = verdict;
        const label = { ...code, itemId: info.itemId, extra };
        const read = entryFromLabel(label, this.log.entryContext());
        const open = isJoined && this.entry();
        // A joined label builds a fresh entry from the merged `extra`, then takes over what was
        // typed in the open one. Without a join there is nothing to carry over.
        const entry = open ? withTypedOf(open, read) : read;
        // A case the log already lists is opened for editing, so it is not added a second time.
        const listed = twinOf(this.log.live(), entry);
        if (listed) {
          this.edit(listed);
          this.tellListed(listed);
        } else {
          // Uses `put` rather than `show`, since `show` would reset the waiting label before
          // `join` could continue from it.
          this.put(entry);
          const label = needsSecondLabel ? { extra } : undefined;
          if (isJoined) this.wait.join(label);
          else this.wait.begin(label);
        }
        return 'opened';
      }
    }
  }

  /** True if no case is open afterwards. A case that fails its checks, or that the server does not take, stays open. */
  async save(): Promise<boolean> {
    const open = this.entry();
    // Nothing open and an already saved case both count as success, so callers can go on without
    // telling them apart.
    if (!open || this.log.isSaved(open)) {
      this.drop();
      return true;
    }
    const entry = finished(open);
    const problems = entryProblems(entry, this.log.layout());
    if (problems.length) {
      this.uiTool.warn(`${invalidText(problems)} ${text('ImsTask.Case.Check.Reenter')}`);
      return false;
    }
    // The finished entry goes on the form before it is sent, so after a failed save the form holds
    // the same object that the log was given.
    this.show(entry);
    if (!(await this.log.save(entry))) return false;
    // Asked after the case is saved; declining, or a failed request here, does not change the
    // result of `save`.
    if (offersManufacturer(entry)) await this.offerManufacturer(entry);
    this.drop();
    return true;
  }

  private async offerManufacturer(entry: GrindLogEntry): Promise<void> {
    if (!(await this.uiTool.confirm('ImsTask.Case.SaveManufacturer', { no: 'common.cancel' })))
      return;
    const { ok } = await this.portal.call(() =>
      this.grind.saveDatataskData(manufacturerRecord(this.log.profile.type, entry)),
    );
    if (ok) this.uiTool.toast('ImsTask.Submitted');
  }

  private mismatch(): 'kept' {
    this.uiTool.warn('ImsTask.Case.Mismatch');
    return 'kept';
  }

  private tellListed({ lot }: GrindLogEntry): void {
    this.uiTool.toast('ImsTask.Case.Listed', { serial: gs1Value(lot.value) });
  }

  private show(entry: GrindLogEntry | undefined): void {
    this.put(entry);
    this.wait.begin();
  }

  private put(entry: GrindLogEntry | undefined): void {
    this.shown = entry;
    this.entry.set(entry);
  }
}
