/*
 * Edits the stored price layout and previews it with the item passed in, or with placeholders. Two
 * signals keep typing and drawing apart: the edited layout changes with each input, and the
 * previewed one follows after a pause, completed by completePrintConfig. The ZPL derives from the
 * previewed layout alone, so it does not change at every keystroke.
 */
import { Component, computed, DestroyRef, inject, signal } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PageFooter, PageHeader } from '@app/components/controls/page-bars';
import {
  LayoutEditorState,
  LayoutEditor,
} from '@app/components/labels/layout-editor/layout-editor';
import { ZplPreview } from '@app/components/labels/zpl-preview/zpl-preview';
import { CommonHeader } from '@app/components/shell/common-header/common-header';
import { priceLabelZpl, withPlaceholders } from '@app/domain/labels/price-change/label-zpl';
import {
  completePrintConfig,
  type PriceChangePrintConfig,
} from '@app/domain/labels/price-change/print-config';
import { priceLayoutSections } from '@app/domain/labels/price-change/settings-form';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { getPriceLayout, savePriceLayout } from '@app/providers/labels/stored-layouts';
import { askBeforeBack } from '@app/providers/navigation/back-question';
import { currentPage } from '@app/providers/navigation/pages';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Each preview is a request to the rendering service. */
const PREVIEW_DEBOUNCE_MS = 300;

/** Sets up the layout of the price label, beside a preview of it. */
@Component({
  selector: 'app-price-config',
  imports: [
    CommonHeader,
    IonContent,
    PageFooter,
    PageHeader,
    LayoutEditor,
    TranslatePipe,
    ZplPreview,
  ],
  templateUrl: './price-config.page.html',
})
export class PriceConfigPage {
  private readonly uiTool = inject(UiTool);
  /** The layout as typed: a measure may be any text. */
  private readonly edited = signal(completePrintConfig());
  /**
   * Set by user input only: loading the stored layout does not make Back ask.
   */
  private isChanged = false;
  private previewTimer?: ReturnType<typeof setTimeout>;

  protected readonly page = currentPage('price-config');
  protected readonly goBack = askBeforeBack(() => this.isChanged);
  protected readonly editorState = new LayoutEditorState('orientation');
  protected readonly sections = computed(() => priceLayoutSections(this.edited()));
  protected readonly previewed = signal<PriceChangePrintConfig | undefined>(undefined);
  protected readonly generatedZPL = computed(() => {
    // Undefined until the stored layout has been loaded, which gives an empty ZPL string.
    const layout = this.previewed();
    return layout ? priceLabelZpl(layout, withPlaceholders(this.page.parameters.itemInfo)) : '';
  });

  constructor() {
    // Without this, a pending timer would still refresh the preview after the page is gone.
    inject(DestroyRef).onDestroy(() => clearTimeout(this.previewTimer));
    void getPriceLayout().then((layout) => {
      this.edited.set(layout);
      this.refreshPreview();
    });
  }

  protected onConfigChange(): void {
    this.isChanged = true;
    // Signals compare by identity, so a layout changed in place needs a new object before the
    // sections are computed again.
    this.edited.update((layout) => ({ ...layout }));
    clearTimeout(this.previewTimer);
    // Each change restarts the wait: inputs at 0, 100 and 200 ms lead to one refresh, at about 500
    // ms.
    this.previewTimer = setTimeout(() => this.refreshPreview(), PREVIEW_DEBOUNCE_MS);
  }

  protected async submit(): Promise<void> {
    // Saves the completed layout, not the raw text. If saving fails, the page stays open with the
    // input intact.
    if (await savePriceLayout(completePrintConfig(this.edited()))) await this.page.close();
    else this.uiTool.warn('ImsTask.Label.LayoutNotSaved');
  }

  private refreshPreview(): void {
    this.previewed.set(completePrintConfig(this.edited()));
  }
}
