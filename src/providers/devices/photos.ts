import { inject, Injectable } from '@angular/core';
import { appState } from '@app/common/app-state';
import { errorText } from '@app/common/error-text';
import { choosePhotos, onRestoredPhoto, takePhoto } from '@app/device/camera/camera';
import { ChosenFile, chosenFile } from '@app/device/choose-files';
import { editPhoto, hasPhotoEditor } from '@app/device/camera/photo-editor';
import { storeGet, storeSet } from '@app/device/storage/key-value-store';
import { asJpeg } from '@app/domain/attachments/attachment';
import { currentRole } from '@app/providers/session/current-role';
import { AppDataService } from '@app/providers/storage/app-data.service';
import { CameraPermissionService } from './camera-permission.service';
import { UiTool } from '@app/providers/ui/ui-tool';

/** The gallery gives no more than this at once. */
const MAX_AT_ONCE = 9;
/** Who has opened the camera last: a photo that has outlived the app is offered to nobody else. */
const CAMERA_OWNER = 'camera_owner';

export interface Photo extends ChosenFile {
  /** Whether the user changed it in the editor; known once its content is there. */
  isEdited?: boolean;
}

/**
 * Photos for every screen, as data URLs in the size in which they are kept. A photo is there at once, and its content
 * when it has been read and edited; the content of one that cannot be read fails.
 */
@Injectable({ providedIn: 'root' })
export class Photos {
  private readonly appData = inject(AppDataService);
  private readonly permission = inject(CameraPermissionService);
  private readonly uiTool = inject(UiTool);

  readonly canEdit = hasPhotoEditor();
  /** The user was taking it when Android ended the app. */
  private restored?: ChosenFile;

  constructor() {
    onRestoredPhoto((photo) => (this.restored = photo));
  }

  /** Takes a photo, which the user can edit at once where the portal wants that. */
  async take(): Promise<ChosenFile | undefined> {
    const photo = await this.takeUnedited();
    return photo && this.editNew(photo);
  }

  async takeUnedited(): Promise<ChosenFile | undefined> {
    const answer = await this.askAboutRestored();
    if (!answer) return undefined;
    const { restored } = this;
    this.restored = undefined;
    if (answer === 'use') return restored;
    if (!(await this.permission.ensureCameraPermission())) return undefined;
    const photos = await this.from(
      async () => {
        if (appState.isAndroid) await this.noteOwner();
        return [await takePhoto()];
      },
      () => this.permission.showPermissionError(),
    );
    return photos.at(0);
  }

  /** Lets the user choose pictures from the gallery; a single one can be edited at once as a new photo can. */
  async choose(most = MAX_AT_ONCE): Promise<Photo[]> {
    const photos = await this.chooseUnedited(most);
    return photos.length === 1 ? photos.map((photo) => this.editNew(photo)) : photos;
  }

  chooseUnedited(most = MAX_AT_ONCE): Promise<ChosenFile[]> {
    return this.from(
      () => choosePhotos(Math.min(most, MAX_AT_ONCE)),
      () => this.showGalleryError(),
    );
  }

  /** Opens the editor. The photo stays as it is when the user keeps it, and when the editor fails. */
  async edit(photo: string): Promise<string> {
    try {
      const edited = await editPhoto({
        imageBase64: photo,
        APP_IMAGE_CORRECTIONS: this.appData.getBoolean('APP_IMAGE_CORRECTIONS'),
        APP_IMAGE_EFFECTS: this.appData.getBoolean('APP_IMAGE_EFFECTS'),
      });
      return edited ? asJpeg(edited) : photo;
    } catch (error) {
      this.uiTool.toast(errorText(error) ?? '');
      return photo;
    }
  }

  /** A full device is no reason not to take the photo. */
  private noteOwner(): Promise<void> {
    return storeSet(CAMERA_OWNER, currentRole()).catch(() => undefined);
  }

  /** Resolves with nothing when the user leaves the question open: then the photo is offered again. */
  private async askAboutRestored(): Promise<'use' | 'retake' | undefined> {
    if (!this.restored || (await storeGet(CAMERA_OWNER)) !== currentRole()) return 'retake';
    return this.uiTool.ask({
      title: 'task.TaskAttachment.Restored',
      message: 'task.TaskAttachment.RestoredMessage',
      answers: { use: 'task.TaskAttachment.UsePhoto', retake: 'task.TaskAttachment.NewPhoto' },
      cancel: null,
    });
  }

  private editNew(taken: ChosenFile): Photo {
    const isWanted = this.canEdit && this.appData.getBoolean('AUTO_EDIT_ON_PHOTO_CAPTURE');
    if (!isWanted) return taken;
    const edit = async (): Promise<string> => {
      const content = await taken.content;
      const edited = await this.edit(content);
      photo.isEdited = edited !== content;
      return edited;
    };
    const photo: Photo = chosenFile(taken.name, edit());
    return photo;
  }

  private async from(
    source: () => Promise<(ChosenFile | undefined)[]>,
    showRefusal: () => void,
  ): Promise<ChosenFile[]> {
    try {
      const photos = await UiTool.fromOtherApp(source());
      return photos.filter((photo) => photo !== undefined);
    } catch (error) {
      // iOS tells the user itself.
      if (appState.isAndroid && !isCameraGetPictureUserCancelled(error)) showRefusal();
      return [];
    }
  }

  private showGalleryError(): void {
    const appName = appState.limitedPackagesMap.get(appState.app_package_name) ?? '';
    const key = 'task.TaskAttachment.ChooseFile.Permission.Message';
    this.uiTool.warn(key, { appName });
  }
}

/** Whether the user closed the camera or the gallery without a picture, which is no error to show. */
export function isCameraGetPictureUserCancelled(error: unknown): boolean {
  const text = error instanceof Object && 'message' in error ? error.message : error;
  return /cancel/i.test(String(text));
}
