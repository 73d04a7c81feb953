/*
 * Works out what surrounds the questions of a task: header item, notes, segments and the buttons
 * for saving, documents and actions. Nearly everything is computed from the task signal of
 * OpenTask together with the chosen segment in sensorBox, so switching the segment also changes
 * which buttons show. The device's back key is routed to the same goBack that a page can call.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { isSameValue } from '@app/common/records';
import { text } from '@app/common/text';
import { Answering } from '@app/components/perform/answering/answering';
import { footerButtons, showsButtons } from '@app/domain/perform/task-buttons';
import { taskHeaderItem } from '@app/domain/perform/task-details';
import { hasResources } from '@app/domain/sensors/sensor-resources';
import { BaseQuestionType } from '@app/domain/tasks/task-data';
import { onDeviceBack } from '@app/providers/navigation/page-lifecycle';
import { OpenTask } from '@app/providers/perform/open-task';
import { TaskActions } from '@app/providers/perform/task-actions';
import { TaskChain } from '@app/providers/perform/task-chain';

const SEGMENTS = [
  { value: 'perform', label: 'tickets.ticketlist.Perform' },
  { value: 'history', label: 'task.nodeView.History' },
  { value: 'map', label: 'sensor.resources' },
];

/** What both layouts of the task screen show around the questions. A page provides it beside the task session. */
@Injectable()
export class TaskScreen {
  private readonly actions = inject(TaskActions);
  private readonly answering = inject(Answering);
  private readonly chain = inject(TaskChain);
  private readonly open = inject(OpenTask);
  private readonly parameters = this.open.parameters;

  readonly task = this.open.task;
  readonly isGrid = computed(() =>
    isSameValue(this.task().baseQuestionTypeId, BaseQuestionType.GRID),
  );
  /** The card that opened the page tells nothing about a triggered task. */
  readonly item = computed(() => {
    // The card is used only while the open task has the node of the card. After moving to a task
    // of another node an empty object takes its place.
    const { taskData, taskItem } = this.parameters;
    return taskHeaderItem(
      this.task(),
      isSameValue(this.task().nodeId, taskData.nodeId) ? taskItem : {},
    );
  });
  /** Whether there is anything for `app-task-notes` to show. */
  readonly hasNotes = computed(() => {
    const { auditItems, nodeComment, postMessage } = this.task();
    return !!(auditItems?.length || nodeComment || postMessage);
  });

  /**
   * Has to stand before segments, whose filter reads it while the fields are initialised.
   */
  readonly sensor = this.parameters.fromSensor ? this.parameters.sensorDetail : undefined;
  /**
   * Starts on the questions, so they show until another segment is set.
   */
  readonly sensorBox = signal<string | undefined>('perform');
  readonly segments = SEGMENTS.filter(
    ({ value }) => value !== 'map' || (this.sensor && hasResources(this.sensor)),
  ).map(({ value, label }) => ({ value, label: text(label) }));
  readonly showsQuestions = computed(() => this.sensorBox() === 'perform');

  private readonly showsButtons = computed(() =>
    showsButtons(this.task(), { ...this.parameters, showsQuestions: this.showsQuestions() }),
  );
  /** Undefined where none shows. */
  readonly buttons = computed(() => {
    const buttons = footerButtons(this.task());
    // Only narrows a scan button that is already wanted. It runs before the check below, so a
    // footer whose sole button was scan disappears altogether when the task is read-only.
    buttons.scan &&= this.showsQuestions() && !this.open.readOnly();
    return this.showsButtons() && Object.values(buttons).includes(true) ? buttons : undefined;
  });
  /**
   * The same condition as for the footer, so documents and actions vanish together with the save
   * buttons.
   */
  readonly hasDocuments = computed(() => this.showsButtons() && !!this.actions.documents().length);
  readonly hasActions = computed(() => this.showsButtons() && !!this.actions.actions().length);

  constructor() {
    onDeviceBack(() => this.goBack());
  }

  goBack(): void {
    // The edit is ended before the chain leaves the task, so that no answer is still open for
    // typing while the page changes.
    this.answering.endEdit();
    void this.chain.goBack();
  }
}
