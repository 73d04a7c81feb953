import { platform } from '@app/device/platform';

/** Reads a text file from the device's external storage; rejects when there is none. */
export async function readExternalText(path: string): Promise<string> {
  if (!platform.isNative) throw new Error('A browser has no external storage.');
  const { Directory, Encoding, Filesystem } = await import('@capacitor/filesystem');
  const options = { path, directory: Directory.ExternalStorage, encoding: Encoding.UTF8 };
  return String((await Filesystem.readFile(options)).data);
}
