import { appState } from '@app/common/app-state';
import { scalePhoto } from '@app/common/pictures';
import { asJpeg } from '@app/domain/attachments/attachment';
import { fileNameOf } from '@app/domain/attachments/file-kinds';
import { ChosenFile, chosenFile, pickFiles } from '@app/device/choose-files';
import { platform } from '@app/device/platform';
import { listen, Stop } from '@app/device/plug-ins';

interface TakenPhoto {
  webPath?: string;
  /** A JPEG in base64, without a prefix. */
  thumbnail?: string;
}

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
  if (platform.name === 'android') return takeOnAndroid();
  const { Camera, EncodingType } = await import('@capacitor/camera');
  const photo = await Camera.takePhoto({
    ...photoOptions(),
    encodingType: EncodingType.JPEG,
    saveToGallery: false,
    webUseInput: true,
  });
  return taken(photo);
}

/**
 * Android can end the app while the camera is open. Of the plug-in's calls, only this older one keeps the photo then, for
 * `onRestoredPhoto`. It scales by leaving out pixels, which makes small print unreadable: `scalePhoto` does the last half.
 */
async function takeOnAndroid(): Promise<ChosenFile> {
  const { Camera, CameraResultType, CameraSource } = await import('@capacitor/camera');
  const { targetWidth: width, targetHeight: height, ...options } = photoOptions();
  const photo = await Camera.getPhoto({
    ...options,
    width: 2 * width,
    height: 2 * height,
    source: CameraSource.Camera,
    resultType: CameraResultType.Uri,
  });
  return takenOnAndroid(photo);
}

/** Hands over the photo that the user was taking when Android ended the app, once it has started again. */
export function onRestoredPhoto(listener: (photo: ChosenFile) => void): Stop {
  return listen(async () => {
    const { App } = await import('@capacitor/app');
    return App.addListener('appRestoredResult', ({ pluginId, success, data }) => {
      if (pluginId === 'Camera' && success) listener(takenOnAndroid(data as TakenPhoto));
    });
  });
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

/** The plug-in leaves this photo among the app's own files, where nobody else would ever remove it. */
function takenOnAndroid(photo: TakenPhoto): ChosenFile {
  const file = taken(photo);
  const remove = async (): Promise<void> => {
    const { Directory, Filesystem } = await import('@capacitor/filesystem');
    await Filesystem.deleteFile({ path: `Pictures/${file.name}`, directory: Directory.External });
  };
  file.content
    .then(remove, remove)
    .catch((error: unknown) => console.log('The file of a photo was not removed:', error));
  return file;
}

function taken({ webPath = '', thumbnail }: TakenPhoto): ChosenFile {
  const photo = fetch(webPath).then((file) => file.blob());
  return chosenFile(
    fileNameOf(webPath),
    photo.then((file) =>
      scalePhoto(file).catch((error: unknown) => {
        // Android's web view draws no HEIC.
        if (!thumbnail) throw error;
        return asJpeg(thumbnail);
      }),
    ),
  );
}
