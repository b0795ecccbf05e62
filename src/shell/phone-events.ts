import { DOCUMENT, Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api-service';
import { SettingsService } from '../core/settings/settings-service';
import { EventBus } from '../navigation/events';
import { Camera } from '../platform/camera';
import { Files } from '../platform/files';
import { Keyboard } from '../platform/keyboard';
import { Network } from '../platform/network';
import { Platform } from '../platform/platform';

/** Publishes device events on the event bus: keyboard, network, pause and resume. */
@Injectable({ providedIn: 'root' })
export class PhoneEvents {
  private readonly camera = inject(Camera);
  private readonly events = inject(EventBus);
  private readonly files = inject(Files);
  private readonly keyboard = inject(Keyboard);
  private readonly network = inject(Network);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  private readonly settingsSvc = inject(SettingsService);
  private readonly body = inject(DOCUMENT).body;
  private endNetworkWatch?: () => void;
  private wentToCamera = false;

  start(): void {
    this.watchNetwork();
    this.keyboard.on('DidShow', () => this.events.publish('keyboard:open'));
    this.keyboard.on('DidHide', () => this.events.publish('keyboard:close'));
    this.keyboard.on('WillShow', () => {
      this.events.publish('keyboard:willshow');
      this.body.classList.add('keyboard-is-open');
    });
    this.keyboard.on('WillHide', () => {
      this.events.publish('keyboard:willhide');
      this.body.classList.remove('keyboard-is-open');
    });
    this.platform.onResume(() => {
      // Android's camera is a separate app, but returning from it does not count as resuming.
      if (this.wentToCamera) this.trackCamera({ pluginId: 'Camera' });
      else this.fireResumeEvents();
      this.watchNetwork();
      // No event has told what changed in the background.
      void this.network.type().then(type => this.tellNetwork(type !== 'none'));
    });
    // The form that asked for the photo has gone. If the user keeps photos, it is in the album too.
    this.platform.onRestoredResult(({ data: photo, ...outcome }) => {
      if (outcome.pluginId !== 'Camera') return;
      this.trackCamera(outcome);
      if (photo?.path) this.files.delete(photo.path).catch(error => this.qv.logError(error));
    });
    this.platform.onPause(() => {
      this.wentToCamera = this.platform.isAndroid && this.camera.isOpen;
      this.stopNetwork();
    });
  }

  /** Without the photo's own data, which may tell where it was taken. */
  private trackCamera(outcome: object): void {
    this.qv.trackEventView(JSON.stringify(outcome), 'cameraResume');
  }

  private fireResumeEvents(): void {
    void this.settingsSvc.storeAppOpens('resume');
    this.events.publish('feed:update:resume');
    this.events.publish('discover:update:location');
  }

  private watchNetwork(): void {
    this.stopNetwork();
    this.endNetworkWatch = this.network.onChange(isConnected => this.tellNetwork(isConnected));
  }

  private tellNetwork(isConnected: boolean): void {
    this.events.publish(isConnected ? 'system:network-correct' : 'system:network-bad');
  }

  private stopNetwork(): void {
    this.endNetworkWatch?.();
    this.endNetworkWatch = undefined;
  }
}
