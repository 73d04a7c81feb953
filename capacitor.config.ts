/** All that the native shells need from here; their own projects live outside this repository. */
const config = {
  appId: 'com.kerova.zorvi',
  appName: 'Kerova Zorvi',
  webDir: 'dist/app',
  plugins: {
    // The portal is another origin than the app's own, and its sessions live in cookies.
    CapacitorCookies: { enabled: true },
    CapacitorHttp: { enabled: true },
    // Otherwise every call fails where Android's key store does, though the database is not encrypted.
    CapacitorSQLite: { androidIsEncryption: false },
    // The start hides it, once the first screen is there.
    SplashScreen: { launchAutoHide: false },
    // White text on the blue header, also after the camera has closed.
    StatusBar: { style: 'DARK' },
  },
};

export default config;
