import { PercentPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { TranslatePipe } from '@ngx-translate/core';
import { addIcons } from 'ionicons';
import { attachOutline, createOutline, documentTextOutline } from 'ionicons/icons';
import { clientNowForClipboard } from '@app/common/dates/task-times';
import { plainText } from '@app/common/plain-text';
import { ToggleController } from '@app/common/toggle-controller';
import { ToggleHead } from '@app/components/controls/toggle-head/toggle-head';
import { WebLink } from '@app/components/perform/questions/web-link';
import { isPdf } from '@app/domain/attachments/file-kinds';
import { asTriBool } from '@app/domain/perform/compliance';
import {
  getShortDescription,
  s30TaskDetailsAssigned,
  s30TaskDetailsDueValue,
  s30TaskDetailsEstimated,
  s30TaskDetailsStatus,
  showsResult,
  taskIdLabel,
} from '@app/domain/perform/task-details';
import type { TaskListItem } from '@app/domain/tasks/task-list-item';
import { taskState } from '@app/domain/tasks/task-status';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { OpenTask } from '@app/providers/perform/open-task';
import { QuestionHost } from '@app/providers/perform/question-host';
import { TaskActions } from '@app/providers/perform/task-actions';
import { currentTime } from '@app/providers/ui/current-time';

/** What there is to know about a task before answering it, and its result afterwards. */
@Component({
  selector: 'app-task-details',
  imports: [IonIcon, PercentPipe, ToggleHead, TranslatePipe, WebLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './task-details.html',
  styles: `
    :host {
      display: block;
      border-bottom: 1px solid var(--line);
    }
    .card {
      margin-bottom: 12px;
    }
    .facts {
      align-items: center;
    }
    .assignee {
      display: flex;
      align-items: center;
      justify-content: space-between;
    }
    .card > p {
      margin-top: 12px;
      white-space: pre-line;
    }
  `,
})
export class TaskDetails {
  private readonly open = inject(OpenTask);
  private readonly settings = inject(QuestionHost).settings;
  private readonly now = currentTime();
  protected readonly actions = inject(TaskActions);
  protected readonly viewer = inject(AttachmentViewer);

  readonly item = input.required<TaskListItem>();

  protected readonly task = this.open.task;
  protected readonly fromTemplate = !!this.open.parameters.fromTemplate;
  /** Closed again for each task that is shown. */
  protected readonly toggle = computed(() => new ToggleController(this.task()));
  protected readonly showFullDescription = signal(false);

  protected readonly idLabel = computed(() =>
    this.fromTemplate ? null : taskIdLabel(this.task()),
  );
  protected readonly status = computed(() => s30TaskDetailsStatus(this.item()));
  protected readonly statusColor = computed(() => taskState(this.item())?.color ?? 'var(--grey)');
  protected readonly due = computed(() => {
    this.now();
    return s30TaskDetailsDueValue(this.item(), clientNowForClipboard());
  });
  protected readonly assigned = computed(() => s30TaskDetailsAssigned(this.task()));
  protected readonly estimated = computed(() => s30TaskDetailsEstimated(this.task()));
  protected readonly description = computed(() => plainText(this.task().taskDescription));
  protected readonly shortDescription = computed(() => getShortDescription(this.description()));
  protected readonly showsResult = computed(() => showsResult(this.task()));
  protected readonly compliance = computed(() =>
    this.settings().complianceNoShow ? null : asTriBool(this.task().rootQuestionLog?.compliance),
  );
  protected readonly isPdf = isPdf;

  constructor() {
    addIcons({ attachOutline, createOutline, documentTextOutline });
  }
}
