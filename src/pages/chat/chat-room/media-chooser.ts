/*
 * Offers a menu of camera, gallery and video, and appends what the user picks to the shared draft
 * as strings. Both photo sources go through one method, videos through another that checks their
 * size first. A file that can't be read leads to a toast and is skipped, while the others are
 * still added.
 */
import { inject, Injectable } from '@angular/core';
import { cameraOutline, imagesOutline, videocamOutline } from 'ionicons/icons';
import { toDataUrl } from '@app/common/data-url';
import { type ChosenFile, pickFiles } from '@app/device/choose-files';
import { MAX_VIDEO_BYTES } from '@app/domain/chat/media';
import { ChatDraft } from '@app/providers/chat/chat-drafts';
import { Photos } from '@app/providers/devices/photos';
import { UiTool } from '@app/providers/ui/ui-tool';

/** Adds photos and videos to the draft. */
@Injectable()
export class MediaChooser {
  private readonly draft = inject(ChatDraft);
  private readonly photos = inject(Photos);
  private readonly uiTool = inject(UiTool);

  offer(): Promise<void> {
    return this.uiTool.menu('community.chat.attach', [
      {
        label: 'task.TaskAttachment.Camera',
        icon: cameraOutline,
        // The camera gives one photo or undefined, wrapped in an array so that both photo sources
        // can share addPhotos.
        run: async () => this.addPhotos([await this.photos.take()]),
      },
      {
        label: 'task.TaskAttachment.Gallary',
        icon: imagesOutline,
        run: async () => this.addPhotos(await this.photos.choose()),
      },
      { label: 'community.chat.video', icon: videocamOutline, run: () => this.addVideos() },
    ]);
  }

  private async addPhotos(files: (ChosenFile | undefined)[]): Promise<void> {
    // Reading one file after the other keeps the chosen order. The update works on the list as it
    // is after the wait, so a photo removed meanwhile stays removed.
    for (const file of files) {
      const photo = file && (await this.read(file.content));
      if (photo) this.draft.photos.update((photos) => [...photos, photo]);
    }
  }

  private async addVideos(): Promise<void> {
    const files = await UiTool.fromOtherApp(pickFiles({ accept: 'video/*', multiple: true }));
    // Checked before reading, so that an oversized video is never turned into a data URL. With
    // three files and one too large, 2 < 3 shows a single toast and two are added.
    const fitting = files.filter(({ size }) => size <= MAX_VIDEO_BYTES);
    if (fitting.length < files.length) this.uiTool.toast('community.chat.tooLarge');
    for (const file of fitting) {
      const video = await this.read(toDataUrl(file));
      if (video) this.draft.videos.update((videos) => [...videos, video]);
    }
  }

  private read(content: Promise<string>): Promise<string | void> {
    // Catching here makes a failure resolve without a string, which the callers skip.
    return content.catch(() => this.uiTool.toast('community.chat.unreadableFile'));
  }
}
