import { InjectionToken, InputSignal, Type } from '@angular/core';
import type { FileKind } from '@app/domain/attachments/file-kinds';

/** What the app shows on a screen of its own. */
export interface ShownFile {
  url: string;
  kind: FileKind;
  /** The file's name where it is missing. */
  title?: string;
  /** Draws a document that the device may hold already, in place of downloading it. */
  render?: (pages: HTMLElement) => Promise<void>;
}

/** Loads the page component that shows files. The root provides it, because this layer may not import pages. */
export const DOCUMENT_SCREEN = new InjectionToken<
  () => Promise<Type<{ file: InputSignal<ShownFile> }>>
>('the screen for files');
