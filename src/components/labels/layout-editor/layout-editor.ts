import { Component, input, output, signal } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { addOutline, chevronDown, chevronUp, removeOutline } from 'ionicons/icons';
import { toggled } from '@app/common/records';
import { CheckField } from '@app/components/controls/form-field/check-field';
import type { SettingSection } from '@app/domain/labels/layout-settings';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { SettingRows } from './setting-rows';

/** Which section is open, and which blocks are collapsed. The page holds it, so that it outlives the editor. */
export class LayoutEditorState {
  readonly openSection = signal('');
  readonly foldedBlocks = signal<ReadonlySet<string>>(new Set());

  constructor(openSection: string) {
    this.openSection.set(openSection);
  }

  toggleBlock(key: string): void {
    this.foldedBlocks.update((folded) => toggled(folded, key));
  }
}

/** The settings of a label's layout. They change their record in place: make the sections again on `changed`. */
@Component({
  selector: 'app-layout-editor',
  imports: [CheckField, IonIcon, SettingRows, TranslatePipe],
  templateUrl: './layout-editor.html',
  styles: `
    :host {
      display: block;
    }
    section {
      border-bottom: 1px solid var(--line);
    }
    section > .head {
      min-height: 52px;
      margin: 0;
    }
    section > :last-child:not(.head) {
      margin-bottom: 16px;
    }
    section > .head + * {
      margin-top: 0;
    }
    .row > app-check-field {
      flex: 1;
      font-weight: var(--strong);
    }
  `,
})
export class LayoutEditor {
  readonly sections = input.required<readonly SettingSection[]>();
  readonly state = input.required<LayoutEditorState>();
  readonly changed = output();

  constructor() {
    addIcons({ addOutline, chevronDown, chevronUp, removeOutline });
  }
}
