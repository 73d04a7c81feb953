/*
 * Covers two ways in which getting a photo can go wrong without an error for the caller: an editor
 * that fails, and a user who closes the camera. `edit` uses neither the permission service nor a
 * camera, so an empty object is enough for the former.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { CameraPermissionService } from './camera-permission.service';
import { isCameraGetPictureUserCancelled, Photos } from './photos';
import { UiTool } from '@app/providers/ui/ui-tool';

it('keeps a photo as it is when the editor fails, and says so', async () => {
  const toast = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideTranslateService(),
      { provide: CameraPermissionService, useValue: {} },
      { provide: UiTool, useValue: { toast } },
    ],
  });
  // Browsers have no editor: each call to it fails.
  expect(await TestBed.inject(Photos).edit('data:,photo')).toBe('data:,photo');
  expect(toast).toHaveBeenCalledWith(expect.stringContaining('PhotoEditor'));
});

// The check looks for "cancel" in the message, in upper or lower case, and accepts plain objects
// as well as errors. `undefined` is turned into text first, so it does not throw.
it('knows when the user closed the camera', () => {
  expect(isCameraGetPictureUserCancelled(new Error('User cancelled photos app'))).toBe(true);
  expect(isCameraGetPictureUserCancelled({ message: 'Unable to access camera' })).toBe(false);
  expect(isCameraGetPictureUserCancelled(undefined)).toBe(false);
});
