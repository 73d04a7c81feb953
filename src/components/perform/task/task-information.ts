/*
 * Prepares what the template shows of the open task: the description in full and in short, the
 * result and the compliance. All of it is computed from the one task signal of OpenTask, so a
 * change of task redraws the lot. The short description is made from the plain text, not from the
 * raw one, so the two forms cannot drift apart.
 */
import { PercentPipe } from '@angular/common';
import { ChangeDetectionStrategy, Component, computed, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { attachOutline, documentTextOutline } from 'ionicons/icons';
import { plainText } from '@app/common/plain-text';
import { WebLink } from '@app/components/perform/questions/web-link';
import { isPdf } from '@app/domain/attachments/file-kinds';
import { asTriBool } from '@app/domain/perform/compliance';
import { getShortDescription, showsResult } from '@app/domain/perform/task-details';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';
import { OpenTask } from '@app/providers/perform/open-task';
import { QuestionHost } from '@app/providers/perform/question-host';

/** The description of a task with its attachments, and its result. Further facts can be projected as content. */
@Component({
  selector: 'app-task-information',
  imports: [IonIcon, PercentPipe, TranslatePipe, WebLink],
  changeDetection: ChangeDetectionStrategy.OnPush,
  host: { class: 'rows' },
  templateUrl: './task-information.html',
  styles: `
    :host:empty {
      display: none;
    }
    p {
      margin-bottom: 0;
      white-space: pre-line;
    }
    p:first-child,
    small + p {
      margin-top: 0;
    }
  `,
})
export class TaskInformation {
  private readonly open = inject(OpenTask);
  private readonly settings = inject(QuestionHost).settings;
  protected readonly viewer = inject(AttachmentViewer);

  /** Over the description. */
  readonly heading = input('');

  protected readonly task = this.open.task;
  /**
   * Read once when the component is created, unlike the computed values below, so a later change
   * of the parameters would not show.
   */
  protected readonly fromTemplate = !!this.open.parameters.fromTemplate;
  protected readonly showFullDescription = signal(false);
  protected readonly description = computed(() => plainText(this.task().taskDescription));
  protected readonly shortDescription = computed(() => getShortDescription(this.description()));
  protected readonly showsResult = computed(() => showsResult(this.task()));
  /**
   * Null as soon as the settings hide compliance, whatever the task holds. A task without a root
   * question log passes undefined on to asTriBool.
   */
  protected readonly compliance = computed(() =>
    this.settings().complianceNoShow ? null : asTriBool(this.task().rootQuestionLog?.compliance),
  );
  /**
   * A template reaches only members of its class, so the imported function is offered as one.
   */
  protected readonly isPdf = isPdf;

  constructor() {
    addIcons({ attachOutline, documentTextOutline });
  }
}
