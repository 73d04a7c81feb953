/*
 * Gathers a sensor's map and attachments for the template and opens them in the viewer. The
 * resources are derived from `detail`, and the map's address is taken out of them separately.
 * Drawing a map as a PDF needs both that address and the rendered `mapPages` element, so it
 * happens only when the two are there.
 */
import { Component, computed, ElementRef, inject, input, viewChild } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons';
import { attachOutline, documentTextOutline } from 'ionicons/icons';
import { awaited } from '@app/common/awaited';
import { fileNameOf, isImage, isPdf } from '@app/domain/attachments/file-kinds';
import type { SensorDetail } from '@app/domain/sensors/sensor';
import { sensorResources } from '@app/domain/sensors/sensor-resources';
import { TranslatePipe } from '@app/pipes/translate.pipe';
import { AttachmentThumbnailService } from '@app/providers/devices/attachment-thumbnail.service';
import { AttachmentViewer } from '@app/providers/devices/attachment-viewer';

/** Where a sensor is and what belongs to it: its map, photos and documents. */
@Component({
  selector: 'app-sensor-resources',
  imports: [IonIcon, TranslatePipe],
  templateUrl: './sensor-resources.html',
  styles: `
    section + section {
      margin-top: 20px;
    }
    .map {
      display: block;
      width: 100%;
      min-height: 48px;
      padding: 0;
    }
    .map > img {
      display: block;
      width: 100%;
      border-radius: 8px;
    }
  `,
})
export class SensorResourcesPanel {
  private readonly thumbnails = inject(AttachmentThumbnailService);
  private readonly viewer = inject(AttachmentViewer);

  readonly detail = input.required<SensorDetail>();

  protected readonly resources = computed(() => sensorResources(this.detail()));
  /**
   * A computed of its own notifies its readers only when the address differs, so a new `detail`
   * with the same map gives no cause to draw again.
   */
  private readonly map = computed(() => this.resources().map);
  /**
   * Undefined as long as the template does not render an element with this name.
   */
  private readonly mapPages = viewChild<ElementRef<HTMLElement>>('mapPages');
  /** A PDF is drawn whole: on a thumbnail nobody could read a map. */
  protected readonly drawnMap = awaited(async () => {
    // Both signals are read before the `await`, because Angular does not track reads that come
    // after it.
    const pages = this.mapPages()?.nativeElement;
    const url = this.map();
    // False means that nothing has been drawn; true comes only after the rendering has finished.
    if (!pages || !url) return false;
    await this.thumbnails.renderPdfFullPreview(pages, { url });
    return true;
  });
  /**
   * Templates reach only members of the class, so the imported functions are held as fields.
   */
  protected readonly fileNameOf = fileNameOf;
  protected readonly isImage = isImage;
  protected readonly isPdf = isPdf;

  constructor() {
    addIcons({ attachOutline, documentTextOutline });
  }

  /**
   * A missing or empty address does nothing.
   */
  protected open(url: string | undefined): void {
    if (url) void this.viewer.show(url);
  }
}
