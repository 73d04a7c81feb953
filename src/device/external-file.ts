import { toBase64 } from './base64';
import { platform } from './platform';

/** Reads a text file from the device's external storage; rejects when there is none. */
export async function readExternalText(path: string): Promise<string> {
  if (!platform.isNative) throw new Error('A browser has no external storage.');
  const { Directory, Encoding, Filesystem } = await import('@capacitor/filesystem');
  const options = { path, directory: Directory.ExternalStorage, encoding: Encoding.UTF8 };
  return String((await Filesystem.readFile(options)).data);
}

/** Reads a file by the path that a picker gave; a browser's picker gives an object URL. */
export async function readFileBase64(path: string): Promise<string> {
  if (path.startsWith('blob:')) {
    const file = await fetch(path);
    return toBase64(new Uint8Array(await file.arrayBuffer()));
  }
  const { Filesystem } = await import('@capacitor/filesystem');
  return String((await Filesystem.readFile({ path })).data);
}
