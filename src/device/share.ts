import { toBase64 } from './base64';
import { download } from './download';
import { platform } from './platform';

/** Whether the device can hand files to other apps. */
export const canShare = (): boolean => platform.isNative || 'canShare' in navigator;

/** Hands a file to an app that the user chooses. It is no error when they cancel. */
export async function shareFile(url: string, name: string, type: string): Promise<void> {
  const content = await download(url);
  const sharing = platform.isNative
    ? shareOnPhone(name, content)
    : navigator.share({ files: [new File([content], name, { type })] });
  await sharing.catch((error: unknown) => {
    if (!/abort|cancel/i.test(String(error))) throw error;
  });
}

/** Android's web view cannot share, and other apps can only read files that are stored. */
async function shareOnPhone(name: string, content: Uint8Array): Promise<void> {
  const { Directory, Filesystem } = await import('@capacitor/filesystem');
  const { Share } = await import('@capacitor/share');
  const { uri } = await Filesystem.writeFile({
    path: name.replace(/[/\\]/g, '_'),
    data: toBase64(content),
    directory: Directory.Cache,
  });
  await Share.share({ files: [uri] });
}
