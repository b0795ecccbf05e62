import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import type { ActionPerformed, PushNotificationSchema, RegistrationError, Token } from '@capacitor/push-notifications';
import { PushNotifications } from '@capacitor/push-notifications';
import { injectListen, type Stop } from './listen';
import { asked, type Permission } from './permission';

export interface PushMessage {
  title: string;
  additionalData: { foreground: boolean; extras?: Record<string, unknown>; [field: string]: unknown };
}

/** iOS reports the message that starts the app up to twice: from the launch, and from its notification centre. */
const REPEATED_WITHIN = 5_000;

/** Push notifications. Where there are none, the permission is always "denied" and no listener is ever called. */
@Injectable({ providedIn: 'root' })
export class Push {
  private readonly listen = injectListen();
  /** False in a browser, and in an Android app that was built without a Firebase project. */
  readonly isAvailable = Capacitor.isNativePlatform() && Capacitor.isPluginAvailable('PushNotifications');
  private lastOpened = { id: '', time: 0 };

  async permission(): Promise<Permission> {
    if (!this.isAvailable) return 'denied';
    return asked((await PushNotifications.checkPermissions()).receive);
  }

  /**
   * Requests the permission if needed, then the device token, which arrives through `onToken`. Sound and vibration are for Android, which
   * takes them from the first registration only; after that the phone's settings decide.
   */
  async register(options: { sound: boolean; vibration: boolean }): Promise<void> {
    if (!this.isAvailable) return;
    const { receive } = await PushNotifications.requestPermissions();
    if (receive !== 'granted') throw new Error('Notifications are not allowed.');
    // Messages arrive without a channel of their own, too.
    if (Capacitor.getPlatform() === 'android') await this.createChannel(options).catch(() => undefined);
    await PushNotifications.register();
  }

  /** Registers the action buttons of a notification category, on iOS. `onMessage` reports which one was pressed. */
  async offerActions(category: string, buttons: { id: string; title: string }[]): Promise<void> {
    if (Capacitor.getPlatform() !== 'ios') return;
    const { LocalNotifications } = await import('@capacitor/local-notifications');
    await LocalNotifications.registerActionTypes({
      types: [{ id: category, actions: buttons.map(button => ({ ...button, foreground: true })) }],
    });
  }

  onToken(callback: (token: string) => void): Stop {
    return this.addListener<Token>('registration', token => callback(token.value));
  }

  onError(callback: (error: string) => void): Stop {
    return this.addListener<RegistrationError>('registrationError', event => callback(event.error));
  }

  /** Messages that arrive while the app is in the foreground, and those that the user opens, with the action button if one was pressed. */
  onMessage(callback: (message: PushMessage, button?: string) => void): Stop {
    const stops = [
      this.addListener<PushNotificationSchema>('pushNotificationReceived', event => callback(message(event, true))),
      // One listener for both cases: the message that launches the app is delivered only to the first listener.
      this.addListener<ActionPerformed>('pushNotificationActionPerformed', ({ actionId, notification }) => {
        if (!this.isRepeated(notification.id)) callback(message(notification, false), actionId === 'tap' ? undefined : actionId);
      }),
    ];
    return () => stops.forEach(stop => stop());
  }

  private isRepeated(id: string): boolean {
    const { lastOpened } = this;
    this.lastOpened = { id, time: performance.now() };
    return id === lastOpened.id && this.lastOpened.time - lastOpened.time < REPEATED_WITHIN;
  }

  private createChannel({ sound, vibration }: { sound: boolean; vibration: boolean }): Promise<void> {
    return PushNotifications.createChannel({
      id: 'quorvel',
      name: 'Quorvel',
      importance: sound || vibration ? 4 : 2,
      vibration,
      // Naming a sound file that does not exist makes the channel silent.
      sound: sound ? undefined : 'none',
    });
  }

  private addListener<T>(event: string, callback: (event: T) => void): Stop {
    if (!this.isAvailable) return () => undefined;
    return this.listen<T>(listener => PushNotifications.addListener(event as 'registration', listener as never), callback);
  }
}

const message = (notification: PushNotificationSchema, foreground: boolean): PushMessage => ({
  title: notification.title ?? '',
  additionalData: { ...notification.data, foreground },
});
