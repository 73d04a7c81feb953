/*
 * Collects a supervisor's entries in signals, merges them into the portal's record and sends the
 * result for saving or for a preview. Both of these go through completeTask, which checks the
 * entries and builds on filledIn, while the search for recipients calls filledIn directly and so
 * also runs with an incomplete form. A successful search replaces the whole record, so entries are
 * merged into it only when a request is built. The times need care: building a request may settle
 * them anew, except shortly after an attempt to save.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { requestCredential } from '@app/common/credential';
import { parseIonDateTime } from '@app/common/dates/control-texts';
import { formatDateTime } from '@app/common/dates/display';
import { isAlike } from '@app/common/records';
import { taskPerformRoute } from '@app/common/task-routes';
import { AppForm } from '@app/components/controls/form-field/app-form';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { ChoiceField } from '@app/components/controls/form-field/choice-field';
import { TextField } from '@app/components/controls/form-field/text-field';
import type { Attachment } from '@app/domain/attachments/attachment';
import { REPEATED_WITHIN_MS } from '@app/domain/portal/sending';
import {
  defaultQuestions,
  employeeOptions,
  lacksTemplate,
  recipientsOf,
  startLater,
  StoreTaskData,
  StoreTaskQuestion,
} from '@app/domain/tasks/store-task';
import {
  endsBeforeStart,
  proposedTimes,
  settle,
  type StoreTaskTimes,
} from '@app/domain/tasks/store-task-times';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { Forms } from '@app/providers/portal/forms';
import { currentPage, Pages } from '@app/providers/navigation/pages';
import { holdsUnsaved } from '@app/providers/navigation/unsaved';
import { Portal } from '@app/providers/portal/portal';
import { TaskService } from '@app/providers/tasks/task.service';
import { UiTool } from '@app/providers/ui/ui-tool';
import { AttachmentField } from './attachment-field';
import { EstimatedTimeField } from './estimated-time-field';
import { QuestionsField } from './questions-field';
import { RecipientsField } from './recipients-field';
import { TimesField } from './times-field';

/** The form in which a supervisor creates a task for colleagues, with its questions, times and recipients. */
@Component({
  selector: 'app-create-new-store-task',
  imports: [
    AppForm,
    AttachmentField,
    ChoiceField,
    CommonHeader,
    EstimatedTimeField,
    IonContent,
    PageFooter,
    PageHeader,
    QuestionsField,
    RecipientsField,
    TextField,
    TimesField,
    TranslatePipe,
  ],
  templateUrl: './create-new-store-task.page.html',
})
export class CreateNewStoreTaskPage {
  private readonly appData = inject(AppDataService);
  private readonly forms = inject(Forms);
  private readonly pages = inject(Pages);
  private readonly portal = inject(Portal);
  private readonly taskSvc = inject(TaskService);
  private readonly uiTool = inject(UiTool);

  protected readonly page = currentPage('create-new-store-task');
  /**
   * The record with which the page was opened. It supplies the initial values and the answer
   * templates, and stays the same when a search brings a newer record.
   */
  private readonly prepared = this.page.parameters.taskData;
  /** The recipients that the portal has selected by itself. */
  private proposed = recipientsOf(this.prepared);
  /** The times of the last attempt to save. */
  private attempted?: StoreTaskTimes;
  /**
   * The portal's record. The user's entries are stored separately below, since a new list of recipients replaces this
   * record.
   */
  protected readonly task = signal(this.prepared);
  protected readonly name = signal('');
  protected readonly description = signal(this.prepared.easyDescription ?? '');
  protected readonly attachment = signal<Attachment | undefined>(undefined);
  protected readonly times = signal(
    proposedTimes(
      this.prepared.startDate,
      this.appData.getNumber('STORE_TASK_DEFAULT_END_DAYS', 0),
    ),
  );
  protected readonly estimatedMinutes = signal(this.prepared.actorDuration);
  protected readonly questions = signal<readonly StoreTaskQuestion[]>([]);

  protected readonly templates = this.prepared.responseTemplateList ?? [];
  protected readonly asksEstimatedTime = this.appData.getBoolean('STORE_TASK_LABOR_HOURS', true);
  /**
   * Depends on the times as well as on the record, so switching between now and later recalculates
   * the options.
   */
  protected readonly employeeOptions = computed(() =>
    employeeOptions(this.task(), this.times().startsNow),
  );
  /**
   * Requires a question in the form itself. The default questions that completeTask can add do not
   * enable the preview.
   */
  protected readonly canPreview = computed(() => !!this.name() && this.questions().length > 0);

  constructor() {
    // These fields may start with values from the portal, so they are compared with a snapshot.
    // Name, attachment and questions start empty, so there any content counts as a change.
    const entered = () => [this.description(), this.times(), this.estimatedMinutes()];
    const begun = entered();
    holdsUnsaved(
      () =>
        !!this.name() ||
        !!this.attachment() ||
        this.questions().length > 0 ||
        !isAlike(entered(), begun) ||
        !isAlike(recipientsOf(this.task()), this.proposed),
    );
    void this.findRecipients();
  }

  /**
   * Resolves with the new record, or with nothing to tell the caller that the search failed. As an
   * arrow function it keeps its page when it is passed on as a value.
   */
  protected readonly findRecipients = async (): Promise<StoreTaskData | undefined> => {
    const request = this.filledIn();
    const answer = await this.portal.call(() => this.taskSvc.getSearchingItemsForUI15(request));
    if (answer.ok) {
      this.task.set(answer.reply);
      // Must change together with the record, or recipients newly selected by the portal would
      // count as unsaved entries.
      this.proposed = recipientsOf(answer.reply);
    }
    return answer.reply;
  };

  protected startLater(): void {
    // The argument is the imported function, not this method. It receives the current record and
    // returns the next one.
    this.task.update(startLater);
  }

  protected async assignTo(slectedEmployeeOption: string): Promise<void> {
    const before = this.task();
    // Set before the search because filledIn reads the record from this signal. The selection is
    // emptied so that the request does not carry people found for the former option.
    this.task.set({ ...before, slectedEmployeeOption, associateSelection: [] });
    // Without a reply the former option and its people come back, so the two still match.
    if (!(await this.findRecipients())) this.task.set(before);
  }

  protected async submit(): Promise<void> {
    const task = this.completeTask();
    if (!task) return;
    // Stored after completeTask, which may have replaced the times. isRepeated compares object
    // identity, so this must be the very object that was sent.
    this.attempted = this.times();
    await this.forms.send(
      () => this.taskSvc.saveStoreTask(task),
      'supervisor.createNewStoreTask.toastSaveStoreTaskSuccess',
    );
  }

  /**
   * Completes the task as for saving, so it shows the same messages and may add the default
   * questions to the form. It leaves the last attempt alone, so a preview by itself does not fix
   * the start for a later save.
   */
  protected async preview(): Promise<void> {
    const task = this.completeTask();
    if (!task) return;
    await this.pages.loadAndOpen(
      taskPerformRoute(this.appData),
      () => this.taskSvc.previewFastTask(task),
      (taskData) => ({
        taskData,
        queryData: requestCredential({ paramBool1: false }),
        viewOnly: true,
        fromMme: true,
        fromTemplate: true,
      }),
    );
  }

  /** The task to save, or undefined after a message about what is missing. */
  private completeTask(): StoreTaskData | undefined {
    // Has to come first, since it may settle the times that the next check reads.
    const task = this.filledIn();
    if (endsBeforeStart(this.times()))
      return this.complain('supervisor.createNewStoreTask.EndBeforeStart');
    if (this.questions().some(lacksTemplate))
      return this.complain('supervisor.createNewStoreTask.responseRequired');
    // Stored in the signal, so that the added questions also appear in the form. The length is
    // read again below because the defaults can be empty too.
    if (!this.questions().length) this.questions.set(this.defaultQuestions());
    if (!this.questions().length)
      return this.complain('supervisor.createNewStoreTask.questionRequired');
    return {
      ...task,
      taskMessage: undefined,
      questionList: [...this.questions()],
      attachment: this.attachment(),
    };
  }

  private filledIn(): StoreTaskData {
    // Must run before the times are read below, so that the request and the form hold the same
    // start and end.
    if (!this.isRepeated()) this.times.update(settle);
    const { start, end } = this.times();
    // The record is spread first, so that the entries below replace the values that came from the
    // portal.
    return {
      ...this.task(),
      credential: requestCredential({ paramString5: '' }),
      dto: { ...this.task().dto, searchingItems: [] },
      subject: this.name(),
      easyDescription: this.description(),
      startDate: formatDateTime(parseIonDateTime(start)),
      endDate: formatDateTime(parseIonDateTime(end)),
      actorDuration: this.estimatedMinutes(),
    };
  }

  /** A task that starts now keeps its start after a lost reply, or the portal would create a second one. */
  private isRepeated(): boolean {
    const times = this.times();
    const age = Date.now() - parseIonDateTime(times.start).getTime();
    // Identity is enough here: the first attempt stores its settled times, and a second one finds
    // the same object and sends the same start. An edit in the times field creates a new object
    // and ends the repetition, as does the passing of the time limit.
    return times === this.attempted && age < REPEATED_WITHIN_MS;
  }

  private defaultQuestions(): StoreTaskQuestion[] {
    return defaultQuestions(
      this.appData.get('STORE_TASK_DEFAULT_QUESTION_TEXT', ''),
      this.appData.get('STORE_TASK_DEFAULT_RESPONSES', ''),
    );
  }

  /**
   * Returns undefined so that completeTask can warn and stop in a single return statement.
   */
  private complain(key: string): undefined {
    this.uiTool.warn(key);
  }
}
