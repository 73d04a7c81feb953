import { appState } from '@app/common/app-state';
import { scalePhoto } from '@app/common/pictures';
import { fileNameOf } from '@app/domain/attachments/file-kinds';
import { ChosenFile, chosenFile, pickFiles } from '@app/device/choose-files';
import { platform } from '@app/device/platform';

/**
 * The phone scales photos with less memory than the web view. Full quality, since `scalePhoto` compresses them later.
 */
const photoOptions = () => ({
  quality: 100,
  targetWidth: appState.IMG_WIDTH,
  targetHeight: appState.IMG_WIDTH,
  correctOrientation: true,
});

/**
 * Lets the user take a photo. When they close the camera, it resolves with nothing in a browser, but rejects on a
 * phone.
 */
export async function takePhoto(): Promise<ChosenFile | undefined> {
  if (!platform.isNative) {
    const [photo] = await pickFiles({ accept: 'image/*', camera: true });
    return photo && picked(photo);
  }
  const { Camera, EncodingType } = await import('@capacitor/camera');
  const photo = await Camera.takePhoto({
    ...photoOptions(),
    encodingType: EncodingType.JPEG,
    saveToGallery: false,
    webUseInput: true,
  });
  return taken(photo);
}

/** Lets the user choose pictures from the gallery. */
export async function choosePhotos(max: number): Promise<ChosenFile[]> {
  const isSeveral = max > 1;
  if (!platform.isNative) {
    return (await pickFiles({ accept: 'image/*', multiple: isSeveral })).map(picked);
  }
  const { Camera, MediaTypeSelection } = await import('@capacitor/camera');
  const { results } = await Camera.chooseFromGallery({
    ...photoOptions(),
    mediaType: MediaTypeSelection.Photo,
    allowMultipleSelection: isSeveral,
    limit: max,
  });
  return results.map(taken);
}

function picked(file: File): ChosenFile {
  return chosenFile(file.name, scalePhoto(file));
}

function taken({ webPath = '' }: { webPath?: string }): ChosenFile {
  const photo = fetch(webPath).then((file) => file.blob());
  return chosenFile(
    fileNameOf(webPath),
    photo.then((file) => scalePhoto(file)),
  );
}
