import { NgTemplateOutlet } from '@angular/common';
import {
  afterNextRender,
  Component,
  computed,
  inject,
  Injector,
  signal,
  viewChild,
} from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonFooter } from '@ionic/angular/ion-footer';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonIcon } from '@ionic/angular/ion-icon';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import {
  alertCircleOutline,
  barcodeOutline,
  chevronDown,
  documentTextOutline,
  ellipsisVertical,
  informationCircleOutline,
  list,
} from 'ionicons/icons';
import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import { ChoiceBar } from '@app/components/controls/choice-bar/choice-bar';
import { Answering, provideAnswering } from '@app/components/perform/answering/answering';
import { InputToolbar } from '@app/components/perform/answering/input-toolbar';
import { QuestionGrid } from '@app/components/perform/questions/question-grid';
import { QuestionList } from '@app/components/perform/questions/question-list';
import { SensorHistory } from '@app/components/sensors/sensor-history';
import { SensorResourcesPanel } from '@app/components/sensors/sensor-resources';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { onBackButton } from '@app/device/app';
import { checkRequired } from '@app/domain/perform/required';
import { footerButtons, showsButtons } from '@app/domain/perform/task-buttons';
import { taskHeaderItem } from '@app/domain/perform/task-details';
import { hasResources } from '@app/domain/sensors/sensor-resources';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { BaseQuestionType } from '@app/domain/tasks/task-data';
import { shownTime, taskDueMoment } from '@app/domain/tasks/task-times';
import { StripTagsPipe } from '@app/pipes/text-pipes';
import { whileShown } from '@app/providers/navigation/page-lifecycle';
import { OpenTask, type ShowReason } from '@app/providers/perform/open-task';
import { TaskActions } from '@app/providers/perform/task-actions';
import { TaskChain } from '@app/providers/perform/task-chain';
import { TaskSaver } from '@app/providers/perform/task-saver';
import { provideTaskSession, TaskSession } from '@app/providers/perform/task-session';
import { Sheets } from '@app/providers/ui/sheets';
import { OutlineSheet } from './outline.sheet';
import { QuickNavBar } from './quick-nav';
import { TaskDetails } from './task-details';
import { TaskOutline } from './task-outline';

/** Above the app's own handling of the Back key, below that of sheets and menus. */
const BACK_PRIORITY = 20;

const SEGMENTS = [
  { value: 'perform', label: 'tickets.ticketlist.Perform' },
  { value: 'history', label: 'task.nodeView.History' },
  { value: 'map', label: 'sensor.resources' },
];

/** Performing a task. The session decides and sends; this page places what is shown. */
@Component({
  selector: 'app-perform',
  imports: [
    ChoiceBar,
    CommonHeader,
    InputToolbar,
    IonContent,
    IonFooter,
    IonHeader,
    IonIcon,
    IonToolbar,
    NgTemplateOutlet,
    QuestionGrid,
    QuestionList,
    QuickNavBar,
    SensorHistory,
    SensorResourcesPanel,
    StripTagsPipe,
    TaskDetails,
    TranslatePipe,
  ],
  providers: [provideTaskSession(), provideAnswering(), TaskOutline],
  templateUrl: './task-question-list-v30.page.html',
})
export class TaskQuestionListV30Page {
  private readonly injector = inject(Injector);
  private readonly open = inject(OpenTask);
  private readonly sheets = inject(Sheets);
  protected readonly actions = inject(TaskActions);
  protected readonly answering = inject(Answering);
  protected readonly chain = inject(TaskChain);
  protected readonly outline = inject(TaskOutline);
  protected readonly saver = inject(TaskSaver);

  private readonly content = viewChild.required(IonContent);
  protected readonly list = viewChild(QuestionList);

  private isPlaced = false;

  private readonly parameters = this.open.parameters;
  protected readonly task = this.open.task;
  protected readonly isGrid = computed(() =>
    isSameValue(this.task().baseQuestionTypeId, BaseQuestionType.GRID),
  );
  /** The card that opened the page tells nothing about a triggered task. */
  protected readonly item = computed(() => {
    const { taskData, taskItem } = this.parameters;
    return taskHeaderItem(
      this.task(),
      isSameValue(this.task().nodeId, taskData.nodeId) ? taskItem : {},
    );
  });
  protected readonly due = computed(() => shownTime(taskDueMoment(this.item())));
  protected readonly auditName = computed(() => {
    const { auditAssociateName, auditItems, nodeDetailId } = this.task();
    return auditAssociateName || auditItems?.find(({ id }) => isSameValue(id, nodeDetailId))?.name;
  });

  protected readonly sensor = this.parameters.fromSensor ? this.parameters.sensorDetail : undefined;
  protected readonly sensorBox = signal<string | undefined>('perform');
  protected readonly segments = SEGMENTS.filter(
    ({ value }) => value !== 'map' || (this.sensor && hasResources(this.sensor)),
  ).map(({ value, label }) => ({ value, label: text(label) }));
  protected readonly showsQuestions = computed(() => this.sensorBox() === 'perform');

  protected readonly showsButtons = computed(() =>
    showsButtons(this.task(), { ...this.parameters, showsQuestions: this.showsQuestions() }),
  );
  /** Undefined where the footer would be empty. */
  protected readonly buttons = computed(() => {
    const buttons = footerButtons(this.task());
    buttons.scan &&= this.showsQuestions() && !this.open.readOnly();
    return this.showsButtons() && Object.values(buttons).includes(true) ? buttons : undefined;
  });

  constructor() {
    addIcons({
      alertCircleOutline,
      barcodeOutline,
      chevronDown,
      documentTextOutline,
      ellipsisVertical,
      informationCircleOutline,
      list,
    });
    whileShown(() => onBackButton(BACK_PRIORITY, () => this.goBack()));
    this.open.shown.subscribe((reason) => this.placeView(reason));
    this.open.blocked.subscribe((question) => this.reveal(question));
    inject(TaskSession).start();
  }

  protected goBack(): void {
    this.answering.endEdit();
    void this.chain.goBack();
  }

  protected async openOutline(): Promise<void> {
    const question = await this.sheets.open(OutlineSheet, { items: this.outline.items() });
    if (question) this.reveal(question);
  }

  /** A task opens at the first required question that is still blank. */
  private placeView(reason: ShowReason): void {
    if (reason === 'autoSaved') return;
    // A new page is at its top, and scrolling would lay it out once more.
    const isNew = !this.isPlaced;
    this.isPlaced = true;
    this.afterRender(async () => {
      const blank = checkRequired(this.task().rootQuestionLog)?.question;
      const isFirst = blank === this.outline.leaves().at(0)?.question;
      if (blank && !isFirst && this.passesFilter(blank)) await this.list()?.reveal(blank);
      else if (!isNew && (blank || reason !== 'saved')) await this.content().scrollToTop();
    });
  }

  private reveal(question: QuestionLog): void {
    this.sensorBox.set('perform');
    this.outline.s30QuickNav.set('all');
    this.afterRender(() => this.list()?.reveal(question));
  }

  private passesFilter(question: QuestionLog): boolean {
    return this.outline.matches()?.(question) ?? true;
  }

  private afterRender(run: () => unknown): void {
    if (!this.open.isClosed) afterNextRender(() => void run(), { injector: this.injector });
  }
}
