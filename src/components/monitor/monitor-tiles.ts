/*
 * Lays out ready-made tiles, each with a figure, an optional progress bar and a translated label.
 * The figure also goes to the label as `count`, so the wording can follow the number. Tiles grow
 * from a basis of 30 percent, which lets three share a line; in a container of at most 220px each
 * takes a whole line, with its figure beside the label.
 */
import { Component, input } from '@angular/core';
import { ShareBar } from '@app/components/controls/share-bar/share-bar';
import type { MonitorTile } from '@app/domain/monitor/monitor-summary';
import { TranslatePipe } from '@app/pipes/translate.pipe';

/** The figures of the user's own organization, three in a row where there is room. */
@Component({
  selector: 'app-monitor-tiles',
  imports: [ShareBar, TranslatePipe],
  template: `
    @for (tile of tiles(); track tile.labelKey) {
      <div>
        <b class="tag" [class.state]="tile.color" [style.--state]="tile.color">
          {{ tile.figure }}
          @if (tile.progress; as progress) {
            <app-share-bar [shares]="progress.shares" [total]="progress.total" />
          }
        </b>
        <small>{{ tile.labelKey | translate: { count: tile.figure } }}</small>
      </div>
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-wrap: wrap;
      gap: 8px;
      container-type: inline-size;
    }
    div {
      display: grid;
      flex: 1 1 max(8.4rem, 30%);
      gap: 2px;
      align-content: start;
      text-align: center;
    }
    .tag {
      grid-template-columns: 100%;
      min-width: 0;
    }
    app-share-bar {
      height: 6px;
      margin: 0 6px 4px;
    }
    @container (max-width: 220px) {
      div {
        flex-basis: 100%;
        grid-template-columns: 44px 1fr;
        column-gap: 8px;
        align-items: center;
        text-align: start;
      }
    }
  `,
})
export class MonitorTiles {
  /**
   * The loop tracks tiles by `labelKey`, so no two of them should share one.
   */
  readonly tiles = input.required<readonly MonitorTile[]>();
}
