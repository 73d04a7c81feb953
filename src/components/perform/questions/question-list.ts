import {
  afterNextRender,
  ChangeDetectionStrategy,
  Component,
  computed,
  effect,
  ElementRef,
  inject,
  Injector,
  input,
  linkedSignal,
  output,
  untracked,
  type WritableSignal,
} from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { add } from 'ionicons/icons';
import { plainText } from '@app/common/plain-text';
import { paging, toggled } from '@app/common/records';
import { Choices } from '@app/components/controls/choices';
import {
  barcodeGroups,
  BarcodeToggleController,
  openBarcodeGroups,
} from '@app/domain/perform/barcode-toggle-controller';
import {
  filteredOut,
  isGroup,
  listEntries,
  type ListEntry,
} from '@app/domain/perform/list-entries';
import { isHeaderQuestion, isShown, pathTo } from '@app/domain/perform/question-tree';
import type { QuestionLog } from '@app/domain/tasks/question-log';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { QuestionHost } from '@app/providers/perform/question-host';
import { redraw, watch } from '@app/providers/perform/redraw';
import { UiTool } from '@app/providers/ui/ui-tool';
import { GroupHead } from './group-head';
import { NearView } from './near-view';
import { QuestionRow } from './question-row';
import { QuestionTemplates } from './question-templates';

type Root = QuestionLog | null | undefined;

/** About a phone's screenful, and few enough to be drawn within a frame on a slow device. */
const BLOCK_SIZE = 4;
/** Empty blocks after the last drawn one, so that there is room to scroll on. */
const EMPTY_BLOCKS_AHEAD = 3;

/**
 * The questions of a record. Rows are drawn in blocks as they come near the screen, so a long task opens as fast as a
 * short one, and a jump to its end draws nothing on the way.
 */
@Component({
  selector: 'app-question-list',
  imports: [GroupHead, IonIcon, NearView, QuestionRow, TranslatePipe],
  providers: [QuestionTemplates],
  templateUrl: './question-list.html',
  styleUrl: './question-list.css',
  changeDetection: ChangeDetectionStrategy.OnPush,
})
export class QuestionList {
  private readonly choices = inject(Choices);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly injector = inject(Injector);
  private readonly templates = inject(QuestionTemplates);
  private readonly uiTool = inject(UiTool);
  protected readonly host = inject(QuestionHost);

  readonly root = input.required<Root>();
  /** A filter's test of one question. It is applied when it is set, so an answer never makes its row vanish. */
  readonly matches = input<((question: QuestionLog) => boolean) | null | undefined>();
  /** The main groups begin closed, and so do the items that were scanned or chosen for a main question. */
  readonly folded = input(false);
  readonly history = output<QuestionLog>();

  private readonly barcodeGroups = this.perRecord<BarcodeToggleController[]>((root, earlier) =>
    this.host.profile.scansItems ? barcodeGroups(root, earlier) : [],
  );
  private readonly collapsed = this.perRecord<ReadonlySet<QuestionLog>>((root, earlier) => {
    const groups = (root?.subQuestionLogList ?? []).filter(
      (question) => isGroup(question) || this.bringsItems(question),
    );
    if (!earlier) return new Set(this.folded() ? groups : []);
    const closed = [...earlier].map(({ questionId }) => questionId);
    return new Set(groups.filter(({ questionId }) => closed.includes(questionId)));
  });
  private readonly filteredOut = computed(() => {
    const root = this.root();
    const matches = this.matches();
    return matches ? untracked(() => filteredOut(root, matches)) : new Set<QuestionLog>();
  });
  private readonly showsAllSubQuestions = computed(() => this.host.settings().showsAllSubQuestions);
  private readonly entries = computed(() => {
    const root = this.root();
    return listEntries(root && watch(root), {
      barcodeGroups: this.barcodeGroups(),
      collapsed: this.collapsed(),
      filteredOut: this.filteredOut(),
      showsAllSubQuestions: this.showsAllSubQuestions(),
    });
  });
  /** A reload of the same record keeps its blocks, and with them the place where the user was. */
  protected readonly drawn = linkedSignal<unknown, ReadonlySet<number>>({
    source: computed(() => this.root()?.questionId),
    computation: () => new Set([0]),
  });
  protected readonly blocks = computed(() => {
    const count = Math.max(...this.drawn()) + 1 + EMPTY_BLOCKS_AHEAD;
    return paging(this.entries().slice(0, count * BLOCK_SIZE), BLOCK_SIZE);
  });

  constructor() {
    addIcons({ add });
    effect(() => {
      const template = this.templates.added();
      if (template) untracked(() => void this.reveal(template, 'nearest'));
    });
  }

  /**
   * Opens what the question lies in and scrolls to it. With "center" its heading comes to the middle of the view: the
   * middle of a tall card can be far from it.
   */
  async reveal(question: QuestionLog, position: ScrollLogicalPosition = 'start'): Promise<void> {
    this.expand(pathTo(this.root(), question));
    // The caller may have just cleared the filter.
    await this.rendered();
    const index = this.entries().findIndex((entry) => entry.question === question);
    if (index < 0) return;
    const block = Math.floor(index / BLOCK_SIZE);
    // Its neighbors too: drawn later, they would push the row away.
    this.draw(block - 2, block - 1, block, block + 1);
    await this.rendered();
    const row = this.element.children[block]?.children[index % BLOCK_SIZE];
    const target = position === 'center' ? row?.querySelector('h3') : row;
    target?.scrollIntoView({ block: position });
  }

  /** A label that the camera cannot read can be typed. */
  async scanBarcode(): Promise<void> {
    const scan = await this.templates.readCode();
    if (scan) this.queryBarcodeQuestion(scan.codeText);
    else if (scan === null) await this.enterManually();
  }

  async enterManually(): Promise<void> {
    const code = await this.uiTool.prompt('task.taskQuestionList.enterManually', {
      placeholder: 'task.taskQuestionList.barCode',
    });
    this.queryBarcodeQuestion(code);
  }

  queryBarcodeQuestion(text: string | null | undefined): void {
    const code = text?.trim();
    if (!code) return;
    const first = openBarcodeGroups(this.barcodeGroups(), code).at(0);
    this.refresh();
    if (first) void this.reveal(first.barcodeQuestion);
    else this.uiTool.warn('task.taskQuestionList.barcodeNotFound', { barcodeValue: `"${code}"` });
  }

  protected draw(...blocks: number[]): void {
    this.drawn.update((drawn) => new Set([...drawn, ...blocks]));
  }

  protected isExpanded({ question, barcodes }: ListEntry): boolean {
    return barcodes ? barcodes.expanded : !this.collapsed().has(question);
  }

  /** Whether the row is indented. The questions of a main group are not; everything deeper is. */
  protected isNested({ parent, depth }: ListEntry): boolean {
    return !!parent && (depth > 1 || !isGroup(parent));
  }

  protected foldsItems({ question, parent }: ListEntry): boolean {
    return !parent && this.bringsItems(question);
  }

  protected toggle({ question, barcodes }: ListEntry): void {
    if (barcodes) barcodes.toggle();
    else this.collapsed.update((collapsed) => toggled(collapsed, question));
    this.refresh();
  }

  protected async addProduct(group: BarcodeToggleController): Promise<void> {
    const { offered } = group;
    const items = offered.map((one, value) => ({ value, label: plainText(one.questionContent) }));
    const chosen = await this.choices.choose(items, null, {
      title: 'common.selectone',
      ok: 'common.Add',
    });
    if (chosen === undefined) return;
    group.userPick(offered[chosen]);
    this.refresh();
  }

  /**
   * A state that stays with its record: after a save, or on the way back from a follow-up, the groups are as the user
   * left them. `begin` gets the earlier state of a record that was shown before.
   */
  private perRecord<T>(begin: (root: Root, earlier?: T) => T): WritableSignal<T> {
    const left = new Map<unknown, T>();
    let name: unknown;
    return linkedSignal<Root, T>({
      source: () => this.root(),
      computation: (root, previous) => {
        if (previous && name) left.set(name, previous.value);
        name = root && untracked(() => this.host.nameOf?.(root) ?? root.questionId);
        return begin(root, left.get(name));
      },
    });
  }

  private bringsItems(question: QuestionLog): boolean {
    const isSource = !isGroup(question) && isHeaderQuestion(question);
    return this.folded() && isSource && !!question.subQuestionLogList?.some(isShown);
  }

  private expand(path: QuestionLog[]): void {
    this.collapsed.update((all) => new Set([...all].filter((group) => !path.includes(group))));
    const [, main, product] = path;
    const group = this.barcodeGroups().find(({ barcodeQuestion }) => barcodeQuestion === main);
    group?.open();
    group?.userPick(product);
  }

  /** Barcode groups are changed in place. */
  private refresh(): void {
    const root = this.root();
    if (root) redraw(root);
  }

  private rendered(): Promise<void> {
    return new Promise((resolve) => afterNextRender(() => resolve(), { injector: this.injector }));
  }
}
