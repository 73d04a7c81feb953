import { Component, computed, input } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { chevronDown, chevronUp } from 'ionicons/icons';
import { StatusLine } from '@app/components/monitor/status-line';
import type { StatusCounts } from '@app/domain/monitor/monitor-entry';
import type { TreeLine } from '@app/domain/monitor/org-trees';
import { nodeStatusList } from '@app/domain/monitor/status-segments';

/** An organization of a tree: its content as the figure, its name and its status bar. As a button it expands. */
@Component({
  selector: '[appTreeBranch]',
  imports: [IonIcon, StatusLine],
  host: {
    class: 'row',
    '[attr.aria-expanded]': 'appTreeBranch().depth ? appTreeBranch().isExpanded : null',
  },
  template: `
    @let line = appTreeBranch();
    <ng-content />
    <span>
      <b>{{ line.node.name }}</b>
      <app-status-line [segments]="statuses()" />
    </span>
    @if (line.depth) {
      <ion-icon [name]="line.isExpanded ? 'chevron-up' : 'chevron-down'" />
    }
  `,
  styles: `
    :host::after {
      display: none;
    }
  `,
})
export class TreeBranch {
  readonly appTreeBranch = input.required<TreeLine<StatusCounts & { name: string }>>();

  protected readonly statuses = computed(() => nodeStatusList(this.appTreeBranch().node));

  constructor() {
    addIcons({ chevronDown, chevronUp });
  }
}
