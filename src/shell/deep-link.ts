import { DeepLinkTarget } from '../navigation/events';

/** Parses a link in the app's own scheme: quorvel://beer/42 or quorvel://?beer=42. Undefined when it names no target. */
export function readDeepLink(url: string): DeepLinkTarget | undefined {
  const [, pageType, actionId] = (url.includes('?') ? /quorvel:\/\/\/?(.*?)=(.*)/ : /quorvel:\/\/(.*?)\/(.*)/).exec(url) ?? [];
  const target = { pageType: pageType?.replace('?', ''), actionId };
  return target.pageType && target.actionId ? (target as DeepLinkTarget) : undefined;
}
