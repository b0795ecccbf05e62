import { androidPackage } from './build-settings.json';

// Read by the Capacitor CLI, which only phone builds install: see phone/README.md.
export default {
  appId: androidPackage,
  appName: 'Quorvel',
  webDir: 'dist/quorvel/browser',
  plugins: {
    // The app takes it away when it has something to show.
    SplashScreen: { launchAutoHide: false, backgroundColor: '#000000' },
    // What arrives while the app is in front shows up as a count on its tab.
    PushNotifications: { presentationOptions: [] },
  },
};
