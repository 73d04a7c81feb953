/*
 * Presents one node of the answer tree, with everything derived from two inputs: the node and its
 * level. The level takes part in deciding whether the node is a section, where it starts and
 * whether children are shown at all. Whether the node is expanded is its own state, so opening one
 * node does not affect its siblings.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp } from 'ionicons/icons';
import { fileNameOf } from '@app/domain/attachments/file-kinds';
import {
  DEEPEST_LEVEL,
  extraValues,
  isSection,
  type JournalDetailNode,
  sectionStart,
  sectionStatus,
} from '@app/domain/journal/detail-tree';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';

/**
 * Keyed by the results of sectionStatus. A neutral section has no entry to draw, so `state` is
 * undefined for it.
 */
const STATES = {
  pending: { label: 'common.pending', color: 'var(--green)' },
  violation: { label: 'common.violation', color: 'var(--red)' },
  neutral: undefined,
};

/** A section or question of a logged task run. When expanded, it includes the nodes below it. */
@Component({
  selector: 'app-journal-node',
  imports: [IonIcon, NgTemplateOutlet, TranslatePipe],
  host: { '[class.lined]': 'level() <= 2 && !fields().object9' },
  templateUrl: './journal-node.html',
  styles: `
    :host {
      display: block;
      padding-block: 8px;
      overflow-wrap: anywhere;
    }
    :host(.lined) {
      border-bottom: 1px solid var(--line);
    }
    .head {
      margin: 0;
      padding: 0;
    }
    div.head {
      min-height: 0;
    }
    .head b {
      display: block;
    }
    .children {
      padding-inline-start: 12px;
    }
    .children.dashed {
      margin-top: 8px;
      border-top: 1px dashed var(--edge);
    }
    .picture {
      padding: 0;
    }
    img {
      display: block;
      width: 8rem;
      height: 8rem;
      border-radius: 8px;
      object-fit: cover;
    }
  `,
})
export class JournalNode {
  readonly node = input.required<JournalDetailNode>();
  /**
   * Counts from 1 for a node placed without a level. Nodes on levels 1 and 2 get a line below
   * them, unless their `object9` is filled.
   */
  readonly level = input(1);
  readonly orgName = input<string | null>();

  protected readonly viewer = inject(AttachmentViewer);

  /**
   * Templates reach only members of the class, so the imported function is repeated as a field.
   */
  protected readonly fileNameOf = fileNameOf;
  protected readonly expanded = signal(false);
  protected readonly fields = computed(() => this.node().detailTreeNode);
  protected readonly isSection = computed(() => isSection(this.fields(), this.level()));
  protected readonly start = computed(() => sectionStart(this.fields(), this.level()));
  protected readonly state = computed(() => STATES[sectionStatus(this.fields())]);
  protected readonly extras = computed(() => extraValues(this.fields()));
  /**
   * Stops the tree at DEEPEST_LEVEL: a node on that level gets an empty list even if its data has
   * children, while a node one level above still shows its own. A missing list counts as empty
   * too.
   */
  protected readonly children = computed(() =>
    this.level() < DEEPEST_LEVEL ? (this.node().childMobileJournalDetailDataList ?? []) : [],
  );

  constructor() {
    addIcons({ chevronDown, chevronUp });
  }
}
