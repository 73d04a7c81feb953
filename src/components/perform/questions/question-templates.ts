/*
 * Brings further questions into a record after a scan or a dropdown choice, and takes scanned
 * items out again. A replacement first asks for consent, then looks up the templates and lets the
 * user choose one. Only after the last wait does it find the question again in the shown record,
 * remove the old questions and insert the new, so a cancelled or failed lookup leaves the old ones
 * standing. Both ways end in `settle`, which marks the change and redraws, and an insertion also
 * publishes its template for the list to scroll to.
 */
import { inject, Injectable, signal } from '@angular/core';
import { requestCredential } from '@app/common/credential';
import { plainText } from '@app/common/plain-text';
import { Answering, type TemplateOutcome } from '@app/components/perform/answering/answering';
import { FollowUp } from '@app/components/perform/answering/follow-up';
import type { ScanResult } from '@app/domain/barcodes/barcode-event';
import { isBegun } from '@app/domain/perform/answer';
import { readingOf } from '@app/domain/perform/controls';
import { isBegunTask, outdatedTasks } from '@app/domain/perform/follow-ups';
import { prepareAnswers } from '@app/domain/perform/loaded-answers';
import { hasDropdownAnswer } from '@app/domain/perform/options';
import { isShown, pathTo, shownQuestions } from '@app/domain/perform/question-tree';
import {
  addNewQuestionForQuestion,
  addNewQuestionForSub,
  broughtQuestions,
  checkUpcSelector,
  hideQuestion,
  leadingInteger,
  removeChildrenQuestions,
  reopenScanQuestion,
  scanQuestionOf,
} from '@app/domain/perform/response-templates';
import { tasksWithin } from '@app/domain/perform/triggered-tasks';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { ResponseTemplates } from '@app/domain/tasks/templates';
import { BarcodeReaderService } from '@app/providers/devices/barcode-reader.service';
import { Pages } from '@app/providers/navigation/pages';
import { QuestionHost } from '@app/providers/perform/question-host';
import { redrawAll } from '@app/providers/perform/redraw';
import { Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';

const SCAN_EVENT = 'Scan UPC Bar Code';

/** Scans and choices that bring further questions, and the removal of scanned items. */
@Injectable()
export class QuestionTemplates {
  private readonly answering = inject(Answering);
  private readonly followUp = inject(FollowUp);
  private readonly host = inject(QuestionHost);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly reader = inject(BarcodeReaderService);
  private readonly taskService = inject(TaskService);
  private readonly uiTool = inject(UiTool);

  /** The newest template, for the list to bring into view. */
  readonly added = signal<QuestionLog | undefined>(undefined);
  /**
   * True while a read is pending, so that a second tap cannot start another one.
   */
  private isReading = false;

  /** Nothing is hidden until the new template is in the task: neither a scanned sub-question nor `replaced`. */
  async scanUPC(asked: QuestionLog, replaced?: QuestionLog): Promise<void> {
    // Consent is asked only when an item with a begun answer is to be replaced; a first scan has
    // no `replaced` and goes straight on.
    if (this.host.readOnly() || !(await this.mayReplace(!!replaced && isBegun(replaced)))) return;
    const parent = this.parentOf(asked);
    const reply = await this.findTemplateForUpc(asked, parent);
    const template = reply && (await this.chooseTemplate(reply));
    // The scan, the call and the choice all take time, so the question is resolved again and must
    // still lie in a shown tree. If the user has moved to another record, `root` is undefined and
    // nothing is changed.
    const question = this.followUp.current(asked);
    const root = this.rootOf(question);
    if (!template || !root) return;
    if (replaced) this.remove(root, () => hideQuestion(this.followUp.current(replaced)));
    // Only a scanned sub-question is hidden; a main question has no parent here and stays in view.
    if (parent) hideQuestion(question);
    question.showReScan = true;
    this.insert(question, template);
  }

  /**
   * Scans on behalf of the question that brought the item, or of the parent if none is found. The
   * item is passed as the one to replace, so it stays until a new template is chosen.
   */
  reScanUPC(parent: QuestionLog, item: QuestionLog): Promise<void> {
    return this.scanUPC(scanQuestionOf(parent, item) ?? parent, item);
  }

  /** The questions of the previous choice stay until the new choice is complete. */
  async findTemplateForDropdown(asked: QuestionLog): Promise<TemplateOutcome> {
    const before = this.rootOf(asked);
    const brought = before ? broughtQuestions(before, asked) : [];
    // Follow-up tasks that the new choice makes outdated count as well: one that was begun calls
    // for consent even if no brought question has an answer.
    const isAnswered = brought.some(isBegun) || outdatedTasks(asked).some(isBegunTask);
    if (!(await this.mayReplace(isAnswered))) return 'cancelled';
    // A cleared dropdown gives an empty reply and not a failure, so it continues below and removes
    // the questions of the old choice.
    const reply = await this.lookUpChoice(asked);
    // The answers to the old choice's questions must not go out under the new one.
    if (!reply) return brought.length ? 'cancelled' : 'failed';
    // An empty list is a valid result: the old questions go and none come. The choice is therefore
    // skipped, since an undefined template would otherwise look like a cancelled one.
    const hasTemplates = !!reply.templates?.length;
    const template = hasTemplates ? await this.chooseTemplate(reply) : undefined;
    const question = this.followUp.current(asked);
    const root = this.rootOf(question);
    if (!root || (hasTemplates && !template)) return 'cancelled';
    this.remove(root, () => removeChildrenQuestions(root, question));
    // `insert` settles by itself, so `settle` is called here only when there is nothing to insert.
    if (template) this.insert(question, template);
    else this.settle(question);
    return template ? 'inserted' : 'none';
  }

  async removeUpcQuestion(asked: QuestionLog): Promise<void> {
    if (this.host.readOnly()) return;
    const isSure = await this.uiTool.confirm('task.taskQuestionList.removeScanned', {
      title: 'common.warn',
      params: { question: plainText(asked.questionContent) },
      danger: true,
    });
    if (!isSure) return;
    // Resolved again because the record may have changed while the confirmation was open.
    const item = this.followUp.current(asked);
    const parent = this.parentOf(item);
    const source = parent && scanQuestionOf(parent, item);
    const root = this.rootOf(item);
    if (root) this.remove(root, () => hideQuestion(item));
    // A separate scan question is reopened so that it can be used for another item. If the parent
    // itself was the source, there is nothing to reopen.
    if (source && source !== parent) reopenScanQuestion(parent, source);
    (source ?? item).showReScan = false;
    this.settle(item);
  }

  /** Undefined after a failed scan, of which the user was told; null when no code was read. */
  async readCode(): Promise<ScanResult | null | undefined> {
    // Answered like a failed scan, so callers simply stop. Null would be wrong here: the list
    // takes it as a cue to ask for the code by hand.
    if (this.isReading) return undefined;
    this.isReading = true;
    try {
      const scan = await this.reader.read(true);
      // A result with an empty text is treated as no code at all.
      return scan?.codeText ? scan : null;
    } catch (error) {
      this.uiTool.showError(error);
      return undefined;
    } finally {
      // Released after an error too, or every later scan would be turned away.
      this.isReading = false;
    }
  }

  /**
   * Resolves to true without a dialog when no answer would be lost.
   */
  private async mayReplace(isAnswered: boolean): Promise<boolean> {
    return (
      !isAnswered || this.uiTool.confirm('task.taskQuestionList.replaceAnswered', { danger: true })
    );
  }

  private async findTemplateForUpc(
    question: QuestionLog,
    parent: QuestionLog | undefined,
  ): Promise<ResponseTemplates | undefined> {
    const record = (details?: string) =>
      this.host.recordQuestionEvent(SCAN_EVENT, question, details);
    // Recorded before the camera opens, so that an attempt without a result leaves a trace too.
    record();
    const scan = await this.readCode();
    if (scan === null && !parent) record('no bar code text return');
    if (!scan) return undefined;

    // A sub-question's scan dates its parent, a main question's scan the question itself. This
    // happens before the lookup, so the time stays even if the lookup fails.
    (parent ?? question).answerDateTime = Date.now();
    record(`bar code text ${scan.codeText}`);
    const integer = leadingInteger(scan.codeText);
    // A main question needs a number at the start of the code. For a sub-question the lookup goes
    // on with a null number and the full text.
    if (integer === undefined && !parent) {
      this.uiTool.warn('additionalTranslation.ScanUpcAlert');
      return undefined;
    }
    // The shared credential is spread first, so the parameters of this lookup win over fields of
    // the same name.
    const credential = requestCredential({
      ...this.host.settings().lookupCredential,
      paramLong1: integer ?? null,
      paramLong2: question.questionId,
      paramString1: scan.codeText,
      paramString2: scan.codeType,
    });
    const result = await this.portal.call(() =>
      this.taskService.findResponseTemplateForUpc(credential),
    );
    // A failed call looks like a scan without a code to the caller, which then changes nothing.
    return result.ok ? result.reply : undefined;
  }

  private async lookUpChoice(question: QuestionLog): Promise<ResponseTemplates | undefined> {
    // Without a selection there is nothing to ask the server, and the empty list stands for "no
    // templates".
    if (!hasDropdownAnswer(question)) return { templates: [] };
    const credential = requestCredential({
      ...this.host.settings().lookupCredential,
      paramLong1: Number(question.selectedValueInt),
      paramLong2: question.questionId,
    });
    const result = await this.portal.call(() =>
      this.taskService.findResponseTemplateForDropdown(credential),
    );
    return result.ok ? result.reply : undefined;
  }

  private async chooseTemplate(reply: ResponseTemplates): Promise<QuestionLog | undefined> {
    const templateList = reply.templates ?? [];
    // A single template needs no choice. An empty list still opens the page, which can happen
    // after a scan but not after a dropdown choice.
    if (templateList.length === 1) return templateList[0];
    return this.pages.open('upc-response-template', {
      templateList,
      upcId: reply.upc,
      upcItem: reply.upcItem ?? reply.ddsItem,
    });
  }

  private insert(question: QuestionLog, template: QuestionLog): void {
    const parent = this.parentOf(question);
    if (parent) addNewQuestionForSub(parent, question, template);
    else addNewQuestionForQuestion(question, template);
    // The answers are prepared before `settle`, so that the redraw already shows them.
    prepareAnswers(template, this.host.profile);
    this.settle(question);
    this.added.set(template);
    // A template that is itself a temperature question starts its capture at once, without another
    // tap; the insertion does not wait for it.
    if (isShown(template) && readingOf(template) === 'temperature')
      void this.answering.takeTemperature(template);
  }

  /** The tasks go too that the answers of the removed questions have raised. */
  private remove(root: QuestionLog, remove: () => void): void {
    // Must be read before the callback runs, since the questions that have gone are found by
    // comparison: with A, B and C shown before and A and C after, the tasks of B are dropped.
    const before = shownQuestions(root);
    remove();
    const left = new Set(shownQuestions(root));
    const gone = before.filter((question) => !left.has(question));
    this.host.followUps?.drop(gone.flatMap(tasksWithin));
  }

  private settle(question: QuestionLog): void {
    if (this.host.profile.scansItems)
      checkUpcSelector(this.rootOf(question), this.host.settings().baseUrl);
    this.host.markChanged(question);
    // Comes last: the tree was changed in place, so the views learn of it only here.
    redrawAll();
  }

  /** The root of the question's tree; undefined once another record is shown. */
  private rootOf(question: QuestionLog): QuestionLog | undefined {
    return pathTo(this.host.roots(), question).at(0);
  }

  /** Undefined for a main question. */
  private parentOf(question: QuestionLog): QuestionLog | undefined {
    // The record's root is cut off first, so it never counts as a parent: root, main, sub gives
    // main, while root, main leaves one entry and gives undefined.
    return pathTo(this.host.roots(), question).slice(1).at(-2);
  }
}
