import { DeviceInfo } from '../../platform/device-info';

/** The fields that identify this phone and the app's build to the server. */
export async function phoneRecord(device: DeviceInfo) {
  const [app, model, id, osVersion] = await Promise.all([device.app(), device.model(), device.id(), device.osVersion()]);
  return {
    app_version: app.version,
    app_build: app.build,
    device_name: model,
    device_udid: id,
    device_version: osVersion,
    device_platform: device.platformName(),
  };
}
