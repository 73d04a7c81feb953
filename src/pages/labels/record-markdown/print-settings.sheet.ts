/*
 * Shows the layout editor with the sections that suit the server: the configurable ones for the
 * chosen symbology, or the legacy ones. The editor changes the layout in place and then calls
 * `refresh`, which puts a copy into the `config` signal so that everything computed from it runs
 * again. The sheet returns no result, and storing the layout is left to its opener.
 */
import { Component, computed, input } from '@angular/core';
import {
  LayoutEditorState,
  LayoutEditor,
} from '@app/components/labels/layout-editor/layout-editor';
import type { Symbology } from '@app/domain/labels/markdown/barcode-layout';
import { configurableSections, legacySections } from '@app/domain/labels/markdown/settings-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { Sheet } from '@app/providers/ui/sheets';
import { MarkdownSetup } from './markdown-setup';

/** Edits the label's layout. A change applies at once, however the sheet is closed. */
@Component({
  selector: 'app-print-settings',
  imports: [LayoutEditor, TranslatePipe],
  template: `
    <h2>{{ 'ImsTask.Markdown.PrintConfig.title' | translate }}</h2>
    <div class="options ion-content-scroll-host">
      <app-layout-editor
        [sections]="sections()"
        [state]="editorState()"
        (changed)="setup().refresh()"
      />
    </div>
    <div class="choices">
      <button type="button" class="btn primary" (click)="cancel()">
        {{ 'common.close' | translate }}
      </button>
    </div>
  `,
  // Room for the focus ring.
  styles: '.options { margin-inline-start: -6px; padding-inline-start: 6px; }',
})
export class PrintSettingsSheet extends Sheet<never> {
  readonly setup = input.required<MarkdownSetup>();
  readonly symbology = input.required<Symbology>();
  /**
   * Owned by the opener, so it outlives the sheet and the next opening continues with the same
   * state.
   */
  readonly editorState = input.required<LayoutEditorState>();

  protected readonly sections = computed(() => {
    // These are the signals themselves; calling them below is what makes the sections follow a
    // refreshed layout.
    const { config, isAdvanced } = this.setup();
    return isAdvanced()
      ? configurableSections(config(), this.symbology())
      : legacySections(config());
  });
}
