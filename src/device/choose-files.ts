import { toDataUrl } from '@app/common/data-url';
import { DRAWABLE, scalePhoto } from '@app/common/pictures';

export interface FileChoice {
  /** File types as the file field takes them: "image/*", or endings such as ".pdf,.docx". */
  accept?: string;
  multiple?: boolean;
  /** Phones open the camera instead of the file chooser. */
  camera?: boolean;
}

export interface ChosenFile {
  name: string;
  /** The content as a data URL, once it has been read. */
  content: Promise<string>;
}

/**
 * Lets the user choose files; none when they close the chooser. Images are scaled to the size in which photos are
 * stored.
 */
export async function chooseFiles(choice: FileChoice): Promise<ChosenFile[]> {
  const files = await pickFiles(choice);
  return files.map((file) => chosenFile(file.name, contentOf(file)));
}

/** Lets the user choose files and returns them unchanged. */
export async function pickFiles({ accept, multiple, camera }: FileChoice): Promise<File[]> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = accept ?? '';
  input.multiple = !!multiple;
  input.hidden = true;
  if (camera) input.setAttribute('capture', 'environment');
  // Safari drops an input that is not in the document.
  document.body.append(input);
  await new Promise((resolve) => {
    input.addEventListener('change', resolve);
    input.addEventListener('cancel', resolve);
    // Safari takes a `click` only during the tap itself, and a sheet may have closed since.
    input.showPicker();
  });
  input.remove();
  return [...(input.files ?? [])];
}

export function chosenFile(name: string, content: Promise<string>): ChosenFile {
  // Avoids an unhandled rejection where a screen turns the file down and never reads it.
  content.catch(() => undefined);
  return { name, content };
}

/** A PNG stays a PNG, since it may be transparent. */
function contentOf(file: File): Promise<string> {
  if (!DRAWABLE.test(file.type)) return toDataUrl(file);
  return scalePhoto(file, file.type === 'image/png' ? file.type : undefined);
}
