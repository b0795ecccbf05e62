import { DeviceInfo } from '../../platform/device-info';

/** How the server knows this phone and the build on it. */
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
