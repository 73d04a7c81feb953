import type { SimulatedDevice } from './simulated-phone';

interface Phone {
  device: SimulatedDevice;
  set(changes: Partial<SimulatedDevice>): void;
  pause(): void;
  resume(): void;
}

/** The camera of the simulated phone: the browser's file chooser takes the photo. */
export class SimulatedCamera {
  private isOpen = false;

  constructor(private readonly phone: Phone) {}

  /** What the phone answers to the app's camera plug-in. */
  readonly answers = {
    checkPermissions: () => ({ camera: this.phone.device.cameraAnswer }),
    requestPermissions: () => {
      const cameraAnswer = this.phone.device.cameraAllowed ? 'granted' : 'denied';
      // The system's question covers the app, which gets the answer before it resumes.
      this.phone.pause();
      setTimeout(() => this.phone.resume());
      this.phone.set({ cameraAnswer });
      return { camera: cameraAnswer };
    },
    getPhoto: async () => {
      const { pickFiles } = await import('@app/device/choose-files');
      this.isOpen = true;
      const [photo] = await pickFiles({ accept: 'image/*', camera: true });
      this.isOpen = false;
      if (!photo) throw new Error('User cancelled photos app');
      return { format: 'jpeg', webPath: URL.createObjectURL(photo) };
    },
  };

  /**
   * Ends the app while its camera is open, as Android does when it needs the memory, and starts it again with the photo
   * that the user has taken meanwhile. The plug-in hands over only what `getPhoto` was asked for.
   */
  endApp(webPath: string): void {
    const photo = { pluginId: 'Camera', methodName: 'getPhoto', success: true, data: { webPath } };
    this.phone.set({ restoredResult: this.isOpen ? photo : null });
    location.reload();
  }
}
