import { readFileSync } from 'node:fs';
import type { AppPlugin } from '@capacitor/app';
import type { AppLauncherPlugin } from '@capacitor/app-launcher';
import type { CapacitorBarcodeScannerScanResult } from '@capacitor/barcode-scanner';
import type { CameraPermissionState, CameraPlugin } from '@capacitor/camera';
import type { ClipboardPlugin } from '@capacitor/clipboard';
import type { HttpOptions, HttpResponse, PermissionState, SystemBars, SystemBarsStyle, SystemBarType } from '@capacitor/core';
import type { DevicePlugin } from '@capacitor/device';
import type { GeolocationPlugin, Position } from '@capacitor/geolocation';
import type { HapticsPlugin } from '@capacitor/haptics';
import type { InAppBrowserPlugin } from '@capacitor/inappbrowser';
import type { KeyboardPlugin } from '@capacitor/keyboard';
import type { LocalNotificationsPlugin } from '@capacitor/local-notifications';
import type { NetworkPlugin } from '@capacitor/network';
import type { PreferencesPlugin } from '@capacitor/preferences';
import type { PushNotificationsPlugin } from '@capacitor/push-notifications';
import type { ScreenReaderPlugin } from '@capacitor/screen-reader';
import type { SharePlugin } from '@capacitor/share';
import type { SplashScreenPlugin } from '@capacitor/splash-screen';
import type { StatusBarPlugin } from '@capacitor/status-bar';
import type { CapacitorNfcPlugin } from '@capgo/capacitor-nfc';
import type { AppShortcutsPlugin } from '@capawesome/capacitor-app-shortcuts';
import type { CapacitorCalendarPlugin } from '@ebarooni/capacitor-calendar';
import type { FacebookLoginPlugin, FacebookLoginResponse } from '@capacitor-community/facebook-login';
import type { EmailComposerPlugin } from 'capacitor-email-composer';
import type { NativeSettingsPlugin } from 'capacitor-native-settings';
import { photoPlugins } from './phone-photos';

export type System = 'android' | 'ios';

type ScannedCode = { text: string; qr: boolean } | null;

/** How the phone is set up. A test changes what it needs before or while the app runs. */
export interface PhoneState {
  system: System;
  osVersion: string;
  online: boolean;
  /** The phone's position, or why there is none. */
  position: { latitude: number; longitude: number } | 'off' | 'slow';
  permissions: Record<'location' | 'camera' | 'notifications', PermissionState> & { photos: CameraPermissionState };
  /** What the user answers when the system asks for a permission. */
  userAllows: boolean;
  /** What the album calls the photo that the user takes or picks; null when they cancel, or when the album is empty. */
  photo: string | null;
  /** The contents of the files that the app and the plugins have made, by their paths. */
  files: Record<string, Buffer>;
  /** What the scanner reads; null when the user cancels. A promise keeps the scanner open. */
  code: ScannedCode | Promise<ScannedCode>;
  /** What the user does with the calendar's form for a new entry. */
  savesEntries: boolean;
  nfc: 'NFC_OK' | 'NO_NFC' | 'NFC_DISABLED';
  /** The app takes the tags that the phone finds. On Android nobody can pay by phone meanwhile. */
  readsTags: boolean;
  /** Other apps, by package name or URL scheme. */
  apps: string[];
  screenReader: boolean;
  mailAccount: boolean;
  /** The token of whoever signs in to Facebook; null when they back out. */
  facebookToken: string | null;
  /** The token that the phone keeps until it is signed out of Facebook, also when it has expired. */
  facebookSession: string | null;
  facebookExpired: boolean;
  pushToken: string;
  /** Whether the text and buttons of the system's bars are for a "LIGHT" or a "DARK" page. */
  bars: Record<SystemBarType, SystemBarsStyle>;
  preferences: Record<string, string>;
  secure: Record<string, string>;
}

export const newPhone = (system: System): PhoneState => ({
  system,
  osVersion: system === 'ios' ? '18.1' : '15',
  online: true,
  position: { latitude: 40.7128, longitude: -74.006 },
  permissions: { location: 'granted', camera: 'prompt', photos: 'prompt', notifications: 'granted' },
  userAllows: true,
  photo: 'image:48',
  files: {},
  code: { text: '0123456789012', qr: false },
  savesEntries: true,
  nfc: 'NFC_OK',
  readsTags: false,
  apps: [],
  screenReader: false,
  mailAccount: true,
  facebookToken: 'facebook-token',
  facebookSession: null,
  facebookExpired: false,
  pushToken: 'push-token',
  bars: { StatusBar: 'DEFAULT', NavigationBar: 'DEFAULT' } as PhoneState['bars'],
  preferences: {},
  secure: {},
});

/** An error as native code reports it. */
export class Refusal extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message);
  }
}

export type Answers<P> = {
  [M in keyof P]?: P[M] extends (...options: infer O) => Promise<infer R> ? (options: NonNullable<O[0]>) => R | Promise<R> : never;
};

/** A photo in portrait as a phone's camera stores it: large, and lying on its side. */
export const photoFile = new URL('photo.jpg', import.meta.url);

const nothing = () => undefined;

/** The native side of every plugin that the app uses. `emit` raises an event of a plugin. */
export function nativeSide(phone: PhoneState, emit: (plugin: string, event: string, data?: unknown) => void) {
  const permission = <N extends keyof PhoneState['permissions']>(name: N, ask: boolean): PhoneState['permissions'][N] => {
    const { permissions } = phone;
    if (ask && permissions[name] === 'prompt') Object.assign(permissions, { [name]: phone.userAllows ? 'granted' : 'denied' });
    return permissions[name];
  };
  // On Android the question for a permission is an activity of its own, also when the system no longer shows it.
  const interrupt = () => phone.system === 'android' && ['pause', 'resume'].forEach(event => emit('App', event));
  const location = (ask: boolean) => {
    if (phone.position === 'off') throw new Refusal('OS-PLUG-GLOC-0007', 'Location services are not enabled.');
    if (ask && phone.permissions.location !== 'granted') interrupt();
    const location = permission('location', ask);
    return { location, coarseLocation: location };
  };
  const pictures = (ask: boolean) => ({
    camera: permission('camera', ask),
    photos: phone.system === 'ios' ? permission('photos', ask) : ('granted' as const),
  });
  /** Without a token, iOS answers with nothing at all. */
  const facebook = (token: string | null, isExpired = false) => {
    if (phone.system === 'android') return { accessToken: token ? { token, isExpired } : null };
    return (token ? { accessToken: { token } } : undefined) as FacebookLoginResponse;
  };
  /** Before iOS 17 an address must have been encoded. */
  const webPage = ({ url }: { url: string }) => {
    if (phone.system === 'android') return;
    if (!/^https?:\/\//.test(url)) throw new Refusal('OS-PLUG-IABP-0003', 'The URL provided must begin with either http:// or https://.');
    if (/[^!-~]|["<>\\^`{|}]/.test(url)) throw new Refusal('OS-PLUG-IABP-0006', "The input parameters aren't valid.");
  };
  const photos = photoPlugins(phone);

  return {
    App: {
      exitApp: nothing,
      getInfo: () => ({ name: 'Quorvel', id: 'app.quorvel', version: '3.2.9', build: '329' }),
      getLaunchUrl: () => undefined,
    } satisfies Answers<AppPlugin>,
    AppLauncher: {
      canOpenUrl: ({ url }) => ({ value: phone.apps.includes(url) }),
      openUrl: () => ({ completed: true }),
    } satisfies Answers<AppLauncherPlugin>,
    AppShortcuts: { set: nothing } satisfies Answers<AppShortcutsPlugin>,
    Camera: {
      ...photos.Camera,
      checkPermissions: () => pictures(false),
      requestPermissions: options => {
        if (phone.system === 'android' && `${options.permissions}` === 'photos') throw new Refusal('', 'A real phone never answers this.');
        return pictures(true);
      },
    } satisfies Answers<CameraPlugin>,
    CapacitorBarcodeScanner: {
      scanBarcode: async (): Promise<CapacitorBarcodeScannerScanResult> => {
        const code = await phone.code;
        if (!code) throw new Refusal('OS-PLUG-BARC-0006', 'The user backed out.');
        return { ScanResult: code.text, format: code.qr ? 0 : 9 };
      },
    },
    CapacitorCalendar: {
      createEventWithPrompt: () => ({ id: phone.savesEntries && phone.system === 'ios' ? 'entry-1' : null }),
    } satisfies Answers<CapacitorCalendarPlugin>,
    CapacitorNfc: {
      getStatus: () => ({ status: phone.nfc }),
      startScanning: () => {
        if (phone.nfc !== 'NFC_OK') throw new Refusal(phone.nfc, 'NFC is not available.');
        phone.readsTags = true;
      },
      stopScanning: () => void (phone.readsTags = false),
    } satisfies Answers<CapacitorNfcPlugin>,
    CapacitorHttp: {
      get: () => ({ data: readFileSync(photoFile).toString('base64'), status: 200, headers: {}, url: '' }),
      post: (options: HttpOptions) => send('POST', phone, options),
    },
    Clipboard: { write: nothing } satisfies Answers<ClipboardPlugin>,
    Device: {
      getId: () => ({ identifier: 'phone-1' }),
      getInfo: () =>
        phone.system === 'ios'
          ? { model: 'iPhone15,2', platform: 'ios', operatingSystem: 'ios', osVersion: phone.osVersion, ...sameOnAll }
          : { model: 'Pixel 9', platform: 'android', operatingSystem: 'android', osVersion: phone.osVersion, ...sameOnAll },
    } satisfies Answers<DevicePlugin>,
    EmailComposer: { hasAccount: () => ({ hasAccount: phone.mailAccount }), open: nothing } satisfies Answers<EmailComposerPlugin>,
    FacebookLogin: {
      getCurrentAccessToken: () => facebook(phone.facebookSession, phone.facebookExpired),
      login: () => {
        phone.facebookSession = phone.facebookToken ?? phone.facebookSession;
        phone.facebookExpired &&= !phone.facebookToken;
        return facebook(phone.facebookToken);
      },
      logout: () => void (phone.facebookSession = null),
    } satisfies Answers<FacebookLoginPlugin>,
    Filesystem: photos.Filesystem,
    Geolocation: {
      checkPermissions: () => location(false),
      requestPermissions: () => location(true),
      getCurrentPosition: () => {
        if (location(true).location !== 'granted') throw new Refusal('OS-PLUG-GLOC-0003', 'Location permission request was denied.');
        if (phone.position === 'slow') throw new Refusal('OS-PLUG-GLOC-0010', 'Could not obtain location in time.');
        return { timestamp: Date.now(), coords: phone.position } as Position;
      },
    } satisfies Answers<GeolocationPlugin>,
    Haptics: {
      impact: nothing,
      notification: nothing,
      selectionStart: nothing,
      selectionChanged: nothing,
      selectionEnd: nothing,
    } satisfies Answers<HapticsPlugin>,
    InAppBrowser: {
      close: () => emit('InAppBrowser', 'browserClosed'),
      openInExternalBrowser: webPage,
      openInSystemBrowser: webPage,
      openInWebView: webPage,
    } satisfies Answers<InAppBrowserPlugin>,
    Keyboard: { hide: nothing } satisfies Answers<KeyboardPlugin>,
    LocalNotifications: { registerActionTypes: nothing } satisfies Answers<LocalNotificationsPlugin>,
    Media: photos.Media,
    NativeSettings: { open: () => ({ status: true }) } satisfies Answers<NativeSettingsPlugin>,
    Network: {
      getStatus: () => ({ connected: phone.online, connectionType: phone.online ? 'wifi' : 'none' }),
    } satisfies Answers<NetworkPlugin>,
    Preferences: {
      get: ({ key }) => ({ value: phone.preferences[key] ?? null }),
      set: ({ key, value }) => void (phone.preferences[key] = value),
      remove: ({ key }) => void delete phone.preferences[key],
      clear: () => void (phone.preferences = {}),
      keys: () => ({ keys: Object.keys(phone.preferences) }),
    } satisfies Answers<PreferencesPlugin>,
    PushNotifications: {
      checkPermissions: () => ({ receive: permission('notifications', false) }),
      requestPermissions: () => ({ receive: permission('notifications', true) }),
      createChannel: nothing,
      register: () => emit('PushNotifications', 'registration', { value: phone.pushToken }),
    } satisfies Answers<PushNotificationsPlugin>,
    ScreenReader: { isEnabled: () => ({ value: phone.screenReader }) } satisfies Answers<ScreenReaderPlugin>,
    SecureStorage: {
      internalGetItem: ({ prefixedKey }: { prefixedKey: string }) => ({ data: phone.secure[prefixedKey] ?? null }),
      internalSetItem: ({ prefixedKey, data }: { prefixedKey: string; data: string }) => void (phone.secure[prefixedKey] = data),
      internalRemoveItem: ({ prefixedKey }: { prefixedKey: string }) => ({ success: delete phone.secure[prefixedKey] }),
    },
    Share: { share: () => ({}) } satisfies Answers<SharePlugin>,
    SplashScreen: { hide: nothing } satisfies Answers<SplashScreenPlugin>,
    StatusBar: { setBackgroundColor: nothing } satisfies Answers<StatusBarPlugin>,
    SystemBars: {
      setStyle: ({ bar, style }) => {
        // iOS has only one that it can colour, and takes every call for that one.
        if (phone.system === 'ios') phone.bars.StatusBar = style;
        else for (const one of bar ? [bar] : (['StatusBar', 'NavigationBar'] as SystemBarType[])) phone.bars[one] = style;
      },
    } satisfies Answers<typeof SystemBars>,
  };
}

/** A request that the phone sends itself. Whatever is JSON comes back decoded. */
async function send(method: string, phone: PhoneState, { url, headers, data, readTimeout }: HttpOptions): Promise<HttpResponse> {
  const lost = (code: string) => () => Promise.reject(new Refusal(code, 'Unable to resolve host.'));
  if (!phone.online) return lost('UnknownHostException')();
  const signal = readTimeout ? AbortSignal.timeout(readTimeout) : undefined;
  // Without a type, no body is sent.
  const body = headers?.['Content-Type'] ? (typeof data === 'string' ? data : JSON.stringify(data)) : undefined;
  const reply = await fetch(url, { method, headers, body, signal }).catch(lost('SocketTimeoutException'));
  const text = await reply.text();
  const isJson = reply.headers.get('Content-Type')?.includes('application/json');
  return { status: reply.status, headers: Object.fromEntries(reply.headers), url: reply.url, data: isJson ? JSON.parse(text) : text };
}

const sameOnAll = { manufacturer: 'Maker', isVirtual: false, webViewVersion: '140' } as const;

type Native = ReturnType<typeof nativeSide>;
/** "Share.share", "Camera.getPhoto", ... */
export type Ability = { [P in keyof Native]: `${P}.${Extract<keyof Native[P], string>}` }[keyof Native];
