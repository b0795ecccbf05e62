import { DeepLinkTarget } from '../../navigation/events';
import { webHost } from '../build-settings';

/** What a scanned code points to: a page of the app, a name that may be a brewery's page, or a web page. */
export type CodeMeaning = DeepLinkTarget | { breweryPage: string } | { address: string };

const SHORT_FORMS = new Map([
  ['b', 'beer'],
  ['v', 'venue'],
  ['w', 'brewery'],
]);

export function readCode(code: string): CodeMeaning | undefined {
  const host = code.indexOf(`${webHost}/`);
  if (host >= 0) {
    const path = code.slice(host + webHost.length + 1);
    const [first, ...rest] = path.split('/');
    if (first === 'user' && rest.length) return target('profile', rest.join('/'));
    if (rest.length) {
      const type = first.toLowerCase();
      const longForm = SHORT_FORMS.get(type);
      // The short form has the record's name before its id.
      if (longForm) return target(longForm, rest.slice(1).join('/'));
      return [...SHORT_FORMS.values()].includes(type) ? target(type, rest.join('/')) : undefined;
    }
    if (/^\w+$/.test(path)) return { breweryPage: path };
  }
  const address = [code, `http://${code}`].find(isPublicAddress);
  if (address) return { address };
  const parts = code.split('-');
  return parts.length === 3 && parts[0] === 'qv' ? target(parts[1], parts[2]) : undefined;
}

/** The page that a QR code of the web site points to. */
export function readQrCode(code: string): DeepLinkTarget | undefined {
  const [, path = ''] = code.split(`//${webHost}/qr/`);
  const [type, id = ''] = path.split('/');
  // The id goes into the requests of the page that it opens.
  return ['beer', 'checkin', 'brewery', 'venue'].includes(type) && /^[\w-]+$/.test(id) ? target(type, id) : undefined;
}

const target = (pageType: string, actionId: string): DeepLinkTarget | undefined => (actionId ? { pageType, actionId } : undefined);

const ADDRESS = /^(?:https?|ftp):\/\/(?:[^\s/?#]+@)?([^\s/?#:@]+)(?::\d{2,5})?(?:[/?#]\S*)?$/i;
const HOST_NAME = /^(?:[a-z\d\u00a1-\uffff](?:[a-z\d\u00a1-\uffff-]*[a-z\d\u00a1-\uffff])?\.)+[a-z\u00a1-\uffff]{2,}\.?$/i;

/** A well-formed web address outside private networks. */
export function isPublicAddress(url: string): boolean {
  const host = ADDRESS.exec(url)?.[1];
  return !!host && (HOST_NAME.test(host) || isPublicIp(host));
}

function isPublicIp(host: string): boolean {
  if (!/^\d{1,3}(\.\d{1,3}){3}$/.test(host)) return false;
  const [a, b, c, d] = host.split('.').map(Number);
  const isPrivate = a === 10 || a === 127 || (a === 169 && b === 254) || (a === 192 && b === 168) || (a === 172 && b >= 16 && b <= 31);
  return !isPrivate && a >= 1 && a <= 223 && b <= 255 && c <= 255 && d >= 1 && d <= 254;
}
