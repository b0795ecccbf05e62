import { apiPath, withQuery } from '../api/paths';
import { buildSettings } from '../build-settings';

/** The address of a page of the web site: `siteUrl('/checkin/flag', checkin_id)`. As in `apiPath`, each id becomes one segment. */
export function siteUrl(...pathAndIds: Parameters<typeof apiPath>): string {
  return buildSettings.webSite + apiPath(...pathAndIds);
}

export const passwordResetUrl = withQuery(siteUrl('/account/reset_password'), { force_logout: true });
