import values from '../../build-settings.json';

/** Overrides single settings: `ng build --define "QV_SETTINGS={...}"`, or a script that runs before the app. */
declare const QV_SETTINGS: Partial<typeof values> | undefined;

export const buildSettings: typeof values = { ...values, ...(typeof QV_SETTINGS === 'undefined' ? {} : QV_SETTINGS) };

/** The origin for a configured host. An empty host means the app's own origin. */
const originOf = (host: string): string => (host ? `https://${host}` : location.origin);

export const apiBase = `${originOf(buildSettings.apiHost)}/v4`;
export const searchBase = buildSettings.searchHost ? originOf(buildSettings.searchHost) : `${location.origin}/search`;
export const insightsBase = buildSettings.insightsHost ? originOf(buildSettings.insightsHost) : `${location.origin}/search`;
/** Serves shared pictures and maps. */
export const contentBase = originOf(buildSettings.contentHost);

/** The host of the web site, as it appears in scanned codes and links. */
export const webHost = new URL(buildSettings.webSite).host;
