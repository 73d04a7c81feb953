import { appState } from '@app/common/app-state';
import { scalePhoto } from '@app/common/pictures';
import { ChosenFile, chosenFile, chooseFiles } from './choose-files';
import { platform } from './platform';

/** What the phone is asked for: it scales with less memory than a web view. Quality is lost once, when we scale. */
const photoOptions = () => ({
  quality: 100,
  targetWidth: appState.IMG_WIDTH,
  targetHeight: appState.IMG_WIDTH,
  correctOrientation: true,
});

/** Lets the user take a photo; none when they close the camera of a browser. A phone's camera then fails. */
export async function takePhoto(): Promise<ChosenFile | undefined> {
  if (!platform.isNative) return (await chooseFiles({ accept: 'image/*', camera: true }))[0];
  const { Camera, EncodingType } = await import('@capacitor/camera');
  const photo = await Camera.takePhoto({
    ...photoOptions(),
    encodingType: EncodingType.JPEG,
    saveToGallery: false,
    webUseInput: true,
  });
  return taken(photo);
}

/** Lets the user choose pictures of the phone's gallery. */
export async function choosePhotos(most: number): Promise<ChosenFile[]> {
  if (!platform.isNative) return chooseFiles({ accept: 'image/*', multiple: most > 1 });
  const { Camera, MediaTypeSelection } = await import('@capacitor/camera');
  const { results } = await Camera.chooseFromGallery({
    ...photoOptions(),
    mediaType: MediaTypeSelection.Photo,
    allowMultipleSelection: most > 1,
    limit: most,
  });
  return results.map(taken);
}

function taken({ webPath = '' }: { webPath?: string }): ChosenFile {
  return chosenFile(webPath.split('/').pop() ?? '', read(webPath));
}

async function read(path: string): Promise<string> {
  return scalePhoto(await (await fetch(path)).blob());
}
