const sounds = new Map<string, HTMLAudioElement>();

/** Loads a sound, so that it plays without delay. */
export function preload(id: string, url: string): Promise<void> {
  const sound = new Audio(url);
  sounds.set(id, sound);
  return new Promise((resolve, reject) => {
    sound.oncanplaythrough = () => resolve();
    sound.onerror = () => reject(new Error(`${url} cannot be played.`));
    sound.preload = 'auto';
  });
}

/** Rejects when the device does not let the sound play. */
export async function play(id: string): Promise<void> {
  await sounds.get(id)?.play();
}
