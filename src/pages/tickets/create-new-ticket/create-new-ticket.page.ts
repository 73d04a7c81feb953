/*
 * Keeps the chosen category and issue in subject and the data loaded for them in draft; the
 * displayed task is computed from the two. A new choice goes through load, which asks before it
 * discards answers and replaces the draft in one step. Saving checks the required answers, then
 * asks about non-compliance, then sends. Input is also kept in storage, and restore merges it with
 * the portal's present questions when the page is created.
 */
import { Component, computed, ElementRef, inject, signal, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { CommonLabel } from '@app/common/common-label';
import { withoutMarkup } from '@app/common/plain-text';
import { getItemsByIds, getItemsJoinName, isSameValue } from '@app/common/records';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { asksAboutNonCompliance, nonComplianceWarning } from '@app/domain/perform/compliance';
import { checkRequired } from '@app/domain/perform/required';
import { mapVersions } from '@app/domain/portal/merge';
import type { Choice } from '@app/domain/session/choice';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import type { TaskData } from '@app/domain/tasks/task-data';
import { NEW_TICKET_RULES } from '@app/domain/tickets/question-rules';
import type { Id, QuestionAndLogData, WorkflowItem } from '@app/domain/tickets/ticket';
import { keepMine, mergeAnswers, missingText, withTimesOf } from '@app/domain/tickets/ticket-merge';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { currentPage } from '@app/providers/navigation/pages';
import { holdsUnsaved, Unsaved } from '@app/providers/navigation/unsaved';
import { LoadedChoice } from '@app/providers/portal/loaded-choice';
import { Portal } from '@app/providers/portal/portal';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { keepInput } from '@app/providers/storage/input-drafts';
import { NewTickets, type TicketSubject } from '@app/providers/tickets/new-tickets';
import { UiTool } from '@app/providers/ui/ui-tool';
import { TicketQuestions } from '../ticket-questions';
import { WorkflowSearch } from './workflow-search';

/**
 * The loaded data for the selected category and issue. It is only replaced as a whole, so that the questions always
 * match the issue.
 */
interface Draft extends Questions {
  /**
   * These belong to the category, so they stay when another issue of the same category is chosen.
   */
  issues: Choice[];
  /** Set for answers that were there before this page was opened. */
  isAnswered?: boolean;
}

/**
 * The part of a draft that findQuestions supplies. Callers spread it over the issues they have.
 */
interface Questions {
  questionAndLogData: QuestionAndLogData;
  /** A copy without the user's answers, which are written into the questions. */
  asked?: QuestionLog | null;
}

/**
 * A shared value, so the draft is replaced by new objects and this one is not written to.
 */
const NOTHING: Draft = { issues: [], questionAndLogData: {} };

/** Raises a ticket: a category, an issue, and the creator's questions of that issue. */
@Component({
  selector: 'app-create-new-ticket',
  imports: [
    ChoiceField,
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    TicketQuestions,
    TranslatePipe,
    WorkflowSearch,
  ],
  templateUrl: './create-new-ticket.page.html',
})
export class CreateNewTicketPage {
  private readonly appData = inject(AppDataService);
  private readonly element = inject<ElementRef<Element>>(ElementRef).nativeElement;
  private readonly newTickets = inject(NewTickets);
  private readonly page = currentPage('create-new-ticket');
  private readonly portal = inject(Portal);
  private readonly uiTool = inject(UiTool);
  private readonly unsaved = inject(Unsaved);

  /**
   * Undefined while the template displays no questions, hence the optional calls on it.
   */
  private readonly questions = viewChild(TicketQuestions);
  private readonly search = viewChild(WorkflowSearch);

  protected readonly rules = NEW_TICKET_RULES;
  protected readonly canSearch = this.newTickets.canSearch();
  protected readonly categorydata = this.page.parameters.categorydata;
  protected readonly subject = new LoadedChoice<TicketSubject>({ category: null, issue: null });
  protected readonly draft = signal(NOTHING);
  /**
   * Without a question log there is no task, and the checks before sending then get undefined.
   */
  protected readonly task = computed((): TaskData | undefined => {
    const { issues, questionAndLogData } = this.draft();
    const { questionLog, temperatureUnit, maxLength } = questionAndLogData;
    const taskName = getItemsJoinName(getItemsByIds(issues, this.subject.loaded().issue));
    return questionLog
      ? { rootQuestionLog: questionLog, taskName, temperatureUnit, maxLength }
      : undefined;
  });
  protected readonly settings = computed(() => ({
    collapseTemp: this.appData.getBoolean('COLLAPSE_TEMP_CHECK_QUESTIONS'),
    lookupCredential: this.draft().questionAndLogData.credential,
  }));
  /**
   * Nothing is handed over for keeping until a category is chosen.
   */
  private readonly kept = keepInput(
    () => 'new_ticket',
    () => {
      const subject = this.subject.loaded();
      // The changes are counted by the questions component, not in the draft, so the flag has to
      // be written into the kept copy.
      const draft: Draft = { ...this.draft(), isAnswered: this.isAnswered() };
      return subject.category === null ? undefined : { subject, draft };
    },
  );
  /** The answers at the last attempt to raise the ticket. */
  private sent?: QuestionLog | null;
  private isSaving = false;

  constructor() {
    holdsUnsaved(() => this.isAnswered());
    // A constructor cannot wait, so the kept input arrives after the page has been created.
    void this.restore();
  }

  protected async chooseCategory(category: Id | null): Promise<void> {
    // Without this, choosing the same category again would reach load with the issue null, which
    // differs from a chosen issue and would drop it.
    if (isSameValue(category, this.subject.loaded().category)) return;
    if (!(await this.load({ category, issue: null }))) return;
    // A separate call, so that the loaded issues stay available if the portal refuses this one.
    const { ok, reply } = await this.portal.call(() => this.findQuestions(this.subject.loaded()));
    // The reply has no issues of its own, so the spread keeps those just loaded.
    if (ok) this.draft.update((draft) => ({ ...draft, ...reply }));
  }

  protected async chooseIssue(issue: Id | null): Promise<void> {
    await this.load({ category: this.subject.loaded().category, issue });
  }

  protected async selectedWorkFlow({ categoryId, workflowId }: WorkflowItem): Promise<void> {
    // If the user keeps the old answers or the loading fails, the search stays open with its
    // results.
    if (await this.load({ category: categoryId, issue: workflowId })) this.search()?.end();
  }

  protected async saveNewTicket(): Promise<void> {
    if (this.isSaving) return;
    // Set before the first await, so a second tap during the confirmation or the portal call does
    // nothing.
    this.isSaving = true;
    try {
      // Required answers come first, so nobody has to confirm a warning for a ticket that cannot
      // be sent yet.
      if (this.hasRequiredAnswers() && (await this.confirmNonCompliance())) await this.send();
    } finally {
      // Also reached after a refusal or an error; otherwise the ticket could not be tried again.
      this.isSaving = false;
    }
  }

  /**
   * Loads the questions for a category or issue. Resolves with whether they are displayed. Current ones are not loaded
   * again, since that would delete the answers.
   */
  private async load(subject: TicketSubject): Promise<boolean> {
    const shown = this.subject.loaded();
    const isSameCategory = isSameValue(subject.category, shown.category);
    if (isSameCategory && isSameValue(subject.issue, shown.issue)) return true;
    // Issues and questions are gathered before anything is set, so a failure of either leaves the
    // old draft whole. Going from issue 2 to issue 3 of one category reuses the issues and asks
    // for the questions alone. With the issue null, the questions are left empty, and
    // chooseCategory asks for them afterwards.
    const findDraft = async (): Promise<Draft> => ({
      issues: isSameCategory
        ? this.draft().issues
        : await this.newTickets.findIssues(subject.category),
      ...(subject.issue === null ? { questionAndLogData: {} } : await this.findQuestions(subject)),
    });
    return this.subject.choose(subject, async () => {
      // Asked before the portal call, so keeping the answers costs no request. The false tells
      // choose that the new subject was not loaded.
      if (!(await this.unsaved.confirmDiscard(this.element))) return false;
      const { ok, reply } = await this.portal.call(findDraft);
      if (ok) this.draft.set(reply);
      return ok;
    });
  }

  private async findQuestions(subject: TicketSubject): Promise<Questions> {
    const questionAndLogData = await this.newTickets.findQuestions(subject);
    // Cloned before the questions are displayed. A shared reference would receive the answers too,
    // and restore could no longer compare the two.
    return { questionAndLogData, asked: structuredClone(questionAndLogData.questionLog) };
  }

  /** Brings back what was entered before the app was ended, with the choices and questions that the portal has now. */
  private async restore(): Promise<void> {
    const kept = await this.kept.restore();
    if (!kept) return;
    // Without the portal, the page stays as it was left.
    this.subject.setLoaded(kept.subject);
    // Set together with the subject, with no await between them, so that the issue and its
    // questions match.
    this.draft.set(kept.draft);
    const { ok, reply } = await this.portal.call(() => this.findAgain(kept.subject));
    if (!ok) return;
    const { asked, questionAndLogData } = kept.draft;
    const loaded = reply.draft.questionAndLogData;
    // Lines up the questions as first loaded, with the user's answers, and as the portal has them
    // now.
    const versions = mapVersions(
      { opened: asked, mine: questionAndLogData.questionLog, present: loaded.questionLog },
      (rootQuestionLog) => ({ rootQuestionLog }),
    );
    const merged = mergeAnswers(versions, keepMine);
    const answered = { ...loaded, questionLog: merged.rootQuestionLog };
    this.subject.setLoaded(reply.subject);
    // If no questions are left after the merge, there are no answers to lose, and leaving needs no
    // question.
    const isAnswered = kept.draft.isAnswered && !!merged.rootQuestionLog;
    this.draft.set({ ...reply.draft, questionAndLogData: answered, isAnswered });
    // The merged questions take the place of the portal's, so the warning is based on what the
    // page now displays.
    const missing = missingText({ ...versions, present: merged });
    if (missing) this.uiTool.warn(missing);
  }

  /** The subject as far as the portal still offers it. */
  private async findAgain(
    wanted: TicketSubject,
  ): Promise<{ subject: TicketSubject; draft: Draft }> {
    // An id that is no longer among the choices becomes null.
    const find = (choices: Choice[], id: Id | null) =>
      getItemsByIds(choices, id).at(0)?.value ?? null;
    const category = find(this.categorydata, wanted.category);
    // Without its category, an issue cannot be looked up, so the page starts empty.
    if (category === null) return { subject: { category, issue: null }, draft: NOTHING };
    const issues = await this.newTickets.findIssues(category);
    const subject = { category, issue: find(issues, wanted.issue) };
    // If just the issue is gone, the questions are asked for with the category alone, as in
    // chooseCategory.
    return { subject, draft: { issues, ...(await this.findQuestions(subject)) } };
  }

  private isAnswered(): boolean {
    // The flag covers restored answers, which came before the component began to count. A draft
    // set by load has no flag, so it goes with its questions.
    return !!this.questions()?.changes() || !!this.draft().isAnswered;
  }

  private hasRequiredAnswers(): boolean {
    // One finding is handled per attempt: its question is revealed and its message displayed.
    const finding = checkRequired(this.task()?.rootQuestionLog, this.rules);
    if (!finding) return true;
    void this.questions()?.reveal(finding.question);
    this.uiTool.warn(withoutMarkup(finding.message));
    return false;
  }

  private async confirmNonCompliance(): Promise<boolean> {
    // Becomes false or empty if there is nothing to ask, and then the ticket goes on without a
    // question.
    const warning =
      asksAboutNonCompliance(this.appData) && nonComplianceWarning(this.task()?.rootQuestionLog);
    return !warning || this.uiTool.confirm(withoutMarkup(warning), { title: CommonLabel.WARN });
  }

  private async send(): Promise<void> {
    const { questionAndLogData } = this.draft();
    const questionLog = withTimesOf(this.sent, questionAndLogData.questionLog);
    // Stored before the call, because it is after a failed attempt that the next one needs it.
    this.sent = questionLog;
    // Read once, so save and transport get the same subject.
    const subject = this.subject.loaded();
    const { ok } = await this.portal.call(() =>
      this.kept.sending(() =>
        this.newTickets.save(
          subject,
          { ...questionAndLogData, questionLog },
          this.kept.transport([subject, questionLog]),
        ),
      ),
    );
    // After a failure the page stays open with its answers, ready for another attempt.
    if (!ok) return;
    this.uiTool.toast('task.toastSubmitSuccess');
    await this.page.answer(true);
  }
}
