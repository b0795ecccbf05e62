import { expect, type Page } from '@playwright/test';
import { Refusal, nativeSide, newPhone, type Ability, type PhoneState, type System } from './phone-plugins';

/** The requests that need a network. The app's own files are on the phone. */
const outsidePhone = /^https?:\/\/[^/]+\/(v4|search|pictures)\/|verfied-venue/;

/**
 * A phone around the page: it defines the native side of Capacitor's bridge, so that the app believes to be installed. Its state
 * lives outside the page and outlasts a restart of the app (`page.reload()`).
 *
 *   await phone.press('back');
 *   phone.position = 'off';
 *   await expect.poll(() => phone.asked('Share.share')).toHaveLength(1);
 */
export class Phone {
  readonly state: PhoneState;
  /** The plugin methods that fail. */
  readonly failing = new Set<Ability>();
  private readonly native: Native;
  private readonly calls: { ability: string; options: unknown }[] = [];
  /** Events that native code retains until a listener is added. */
  private retained: { plugin: string; event: string; data: unknown }[] = [];
  private webViewsShown = 0;
  private messageCount = 0;

  private constructor(
    private readonly page: Page,
    system: System,
  ) {
    this.state = newPhone(system);
    // Native events are delivered asynchronously, after the call has returned.
    this.native = nativeSide(this.state, (...event) => void setTimeout(() => this.emit(...event).catch(() => undefined)));
  }

  /** Call it before the page opens the app. */
  static async around(page: Page, system: System): Promise<Phone> {
    const phone = new Phone(page, system);
    await page.exposeFunction('phoneAnswers', (plugin: string, method: string, options: never) => phone.answer(plugin, method, options));
    await page.exposeFunction('phoneKept', (plugin: string, event: string) => phone.takeRetained(plugin, event));
    await page.addInitScript(bridge, { system, headers: headersOf(phone.native) });
    await page.route('**/_capacitor_file_/**', route => {
      const path = decodeURIComponent(new URL(route.request().url()).pathname).replace('/_capacitor_file_', '');
      const body = phone.state.files[path];
      return route.fulfill(body ? { body, contentType: path.endsWith('.png') ? 'image/png' : 'image/jpeg' } : { status: 404 });
    });
    return phone;
  }

  /** The app was built without this plugin. Call it before the page opens the app. */
  async lacks(plugin: keyof ReturnType<typeof nativeSide>): Promise<void> {
    await this.page.addInitScript(plugin => {
      const { Capacitor } = window as unknown as { Capacitor: { PluginHeaders: { name: string }[] } };
      Capacitor.PluginHeaders = Capacitor.PluginHeaders.filter(({ name }) => name !== plugin);
    }, plugin);
  }

  /** The options of each call that the app has made to a plugin method. */
  asked(ability: Ability): unknown[] {
    return this.calls.filter(call => call.ability === ability).map(call => call.options);
  }

  async press(_button: 'back'): Promise<void> {
    await this.emit('App', 'backButton', { canGoBack: false });
  }

  async loseNetwork(): Promise<void> {
    this.state.online = false;
    await this.page.route(outsidePhone, route => route.abort('internetdisconnected'));
    await this.emit('Network', 'networkStatusChange', { connected: false, connectionType: 'none' });
  }

  async findNetwork(): Promise<void> {
    this.state.online = true;
    await this.page.unroute(outsidePhone);
    await this.emit('Network', 'networkStatusChange', { connected: true, connectionType: 'wifi' });
  }

  async pause(): Promise<void> {
    await this.emit('App', 'pause');
  }

  async resume(): Promise<void> {
    await this.emit('App', 'resume');
  }

  /** The system ends the app while the camera is open, and starts it again with the photo. */
  async restartFromCamera(): Promise<void> {
    const { value } = await this.answer('Camera', 'getPhoto', { source: 'CAMERA' } as never);
    this.retained.push({
      plugin: 'App',
      event: 'appRestoredResult',
      data: { pluginId: 'Camera', methodName: 'getPhoto', success: true, data: value },
    });
    await this.page.reload();
  }

  /** Somebody opens a link in the app's own scheme. */
  async openLink(url: string): Promise<void> {
    await this.emitOrRetain('App', 'appUrlOpen', { url });
  }

  /** A push message arrives while the app is in the foreground. */
  async receivePush(title: string, data: Record<string, string>): Promise<void> {
    await this.emitOrRetain('PushNotifications', 'pushNotificationReceived', { id: String(++this.messageCount), title, data });
  }

  /** The user opens a message, or presses one of its buttons. iOS may report the one that starts the app twice. */
  async openPush(title: string, data: Record<string, string>, actionId = 'tap'): Promise<void> {
    const opened = { actionId, notification: { id: String(++this.messageCount), title, data } };
    const isHeard = await this.emitOrRetain('PushNotifications', 'pushNotificationActionPerformed', opened);
    if (!isHeard && this.state.system === 'ios') await this.emitOrRetain('PushNotifications', 'pushNotificationActionPerformed', opened);
  }

  /** The user holds the phone to a tag. */
  async readTag(text: string): Promise<void> {
    if (!this.state.readsTags) return;
    // iOS reads one tag at a time.
    if (this.state.system === 'ios') this.state.readsTags = false;
    const record = { tnf: 1, type: [...Buffer.from('T')], id: [], payload: [2, ...Buffer.from(`en${text}`)] };
    await this.emitOrRetain('CapacitorNfc', 'nfcEvent', { type: 'ndef', tag: { ndefMessage: [record] } });
  }

  async showKeyboard(): Promise<void> {
    await this.emit('Keyboard', 'keyboardWillShow', { keyboardHeight: 300 });
    await this.emit('Keyboard', 'keyboardDidShow', { keyboardHeight: 300 });
  }

  /** The web view that the app has opened navigates to this URL. */
  async loadInWindow(url: string): Promise<void> {
    await this.emit('InAppBrowser', 'browserPageNavigationCompleted', { url });
  }

  /** Shows the web view that the app opens next or has open, with the local service in place of the web site. The app hears of each page. */
  async webView(): Promise<Page> {
    await expect.poll(() => this.asked('InAppBrowser.openInWebView').length).toBeGreaterThan(this.webViewsShown);
    const { url } = this.asked('InAppBrowser.openInWebView')[this.webViewsShown++] as { url: string };
    const { origin, pathname, search } = new URL(url);
    const view = await this.page.context().newPage();
    view.on('load', () => void this.loadInWindow(view.url().replace(new URL(view.url()).origin, origin)));
    await view.goto(pathname + search);
    return view;
  }

  private async answer(plugin: string, method: string, options: never): Promise<Answer> {
    const ability = `${plugin}.${method}`;
    this.calls.push({ ability, options });
    if (this.failing.has(ability as Ability)) return { error: { code: 'FAILED', message: 'The phone has failed.' } };
    return callPlugin(this.native, plugin, method, options);
  }

  /** Returns how many listeners received the event. */
  private emit(plugin: string, event: string, data?: unknown): Promise<number> {
    return this.page.evaluate(([plugin, event, data]) => (window as unknown as PhoneWindow).phoneTells(plugin, event, data), [
      plugin,
      event,
      data,
    ] as const);
  }

  /** Returns whether somebody has listened. */
  private async emitOrRetain(plugin: string, event: string, data: unknown): Promise<boolean> {
    const listenerCount = await this.emit(plugin, event, data).catch(() => 0);
    if (!listenerCount) this.retained.push({ plugin, event, data });
    return !!listenerCount;
  }

  private takeRetained(plugin: string, event: string): unknown[] {
    const wanted = this.retained.filter(retained => retained.plugin === plugin && retained.event === event);
    this.retained = this.retained.filter(retained => !wanted.includes(retained));
    return wanted.map(retained => retained.data);
  }
}

type Native = Record<string, Record<string, (options: never) => unknown>>;

interface Answer {
  value?: unknown;
  error?: { code: string; message: string };
}

/** The plugins and their methods, as native code announces them to the app. */
export const headersOf = (native: Native) =>
  Object.entries(native).map(([name, methods]) => ({
    name,
    methods: [
      ...Object.keys(methods).map(method => ({ name: method, rtype: 'promise' })),
      { name: 'addListener', rtype: 'callback' },
      { name: 'removeListener', rtype: 'callback' },
    ],
  }));

/** Calls a plugin method, and returns its value or error as the bridge passes it on. */
export async function callPlugin(native: Native, plugin: string, method: string, options: never): Promise<Answer> {
  try {
    return { value: await native[plugin][method](options) };
  } catch (error) {
    if (error instanceof Refusal) return { error: { code: error.code, message: error.message } };
    throw error;
  }
}

export interface PhoneWindow {
  phoneAnswers(plugin: string, method: string, options: unknown): Promise<Answer>;
  phoneKept(plugin: string, event: string): Promise<unknown[]>;
  phoneTells(plugin: string, event: string, data: unknown): number;
  [name: string]: unknown;
}

/** Runs in the page, before the app. */
export function bridge({ system, headers }: { system: System; headers: unknown[] }): void {
  const phone = window as unknown as PhoneWindow;
  const listeners = new Map<string, { plugin: string; event: string; callback: (data: unknown) => void }>();
  let lastId = 0;
  const channel = { postMessage: () => undefined };
  if (system === 'android') phone['androidBridge'] = channel;
  else {
    phone['webkit'] = { messageHandlers: { bridge: channel } };
    // The size of `-apple-system-body` on a new iPhone. Other systems don't know that font.
    const textSize = new CSSStyleSheet();
    textSize.replaceSync(':where(html) { font-size: 17px }');
    document.adoptedStyleSheets.push(textSize);
  }

  phone.phoneTells = (plugin, event, data) => {
    const concerned = [...listeners.values()].filter(listener => listener.plugin === plugin && listener.event === event);
    concerned.forEach(listener => listener.callback(data));
    return concerned.length;
  };
  phone['Capacitor'] = {
    PluginHeaders: headers,
    convertFileSrc: (path: string) => `${location.origin}/_capacitor_file_${path.replace('file://', '')}`,
    nativePromise: async (plugin: string, method: string, options: unknown) => {
      const { value, error } = await phone.phoneAnswers(plugin, method, options ?? {});
      if (error) throw Object.assign(new Error(error.message), error);
      return value;
    },
    nativeCallback: (
      plugin: string,
      method: string,
      options: { eventName: string; callbackId: string },
      callback: (data: unknown) => void,
    ) => {
      if (method === 'removeListener') return void listeners.delete(options.callbackId);
      const id = String(++lastId);
      listeners.set(id, { plugin, event: options.eventName, callback });
      void phone.phoneKept(plugin, options.eventName).then(retained => retained.forEach(callback));
      return id;
    },
  };
}
