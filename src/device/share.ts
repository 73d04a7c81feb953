import { download } from './download';

/** Whether the device lets a web view hand files to other apps. */
export const canShare = (): boolean => 'canShare' in navigator;

/** Hands a file to an app that the user chooses; closing the choice is no error. */
export async function shareFile(url: string, name: string, type: string): Promise<void> {
  const file = new File([await download(url)], name, { type });
  await navigator.share({ files: [file] }).catch((error: unknown) => {
    if (!(error instanceof DOMException && error.name === 'AbortError')) throw error;
  });
}
