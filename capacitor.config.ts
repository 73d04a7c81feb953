/** All that the native shells need from here; their own projects live outside this repository. */
const config = {
  appId: 'com.kerova.zorvi',
  appName: 'Kerova Zorvi',
  webDir: 'dist/app',
  plugins: {
    // The portal is another origin than the app's own, and its sessions live in cookies.
    CapacitorCookies: { enabled: true },
    CapacitorHttp: { enabled: true },
    // The start hides it, once the first screen is there.
    SplashScreen: { launchAutoHide: false },
  },
};

export default config;
