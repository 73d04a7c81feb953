import { platform } from './platform';

/** Copies a text in whichever way the device allows; resolves with whether it worked. */
export async function copyText(text: string): Promise<boolean> {
  if (platform.isNative && (await isWrittenByPhone(text))) return true;
  if (copyTextViaExecCommand(text)) return true;
  try {
    await navigator.clipboard.writeText(text);
    return true;
  } catch (error) {
    console.log('The text was not copied:', error);
    return false;
  }
}

async function isWrittenByPhone(text: string): Promise<boolean> {
  try {
    const { Clipboard } = await import('@capacitor/clipboard');
    await Clipboard.write({ string: text });
    return true;
  } catch (error) {
    console.warn('The text was not copied:', error);
    return false;
  }
}

/** Older web views support only the copy command, which needs a selected field. */
function copyTextViaExecCommand(text: string): boolean {
  const area = document.createElement('textarea');
  area.value = text;
  area.readOnly = true;
  Object.assign(area.style, {
    position: 'fixed',
    inset: '0 auto auto 0',
    width: '1px',
    height: '1px',
    padding: '0',
    border: '0',
    opacity: '0',
  });
  document.body.append(area);
  area.select();
  const isCopied = document.execCommand('copy');
  area.remove();
  return isCopied;
}
