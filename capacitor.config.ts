/** All that the native shells need from here; their own projects live outside this repository. */
const config = {
  appId: 'com.kerova.zorvi',
  appName: 'Kerova Zorvi',
  webDir: 'dist',
};

export default config;
