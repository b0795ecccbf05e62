import type { AddressRule, PageName, PageRow } from './page-types';

export interface PageAddress {
  name: PageName;
  params?: object;
}

const ID = /^[1-9]\d{0,14}$/;
const USER_NAME = /^\w[\w.-]{0,63}$/;

/**
 * Parses a browser URL from "#/" on: #/settings, #/profile?username=anna or #/beer?beer={"bid":42}. URLs are untrusted, so one with
 * anything that the page's table row does not allow is ignored completely.
 */
export function readAddress(hash: string, table: Record<PageName, PageRow>): PageAddress | undefined {
  const [, segment = '', query] = /^#\/([a-z-]+)(?:\?(.*))?$/.exec(hash) ?? [];
  // "user-events" stands for UserEventsPage.
  const name = `${segment.replace(/(?:^|-)(.)/g, (_, letter) => letter.toUpperCase())}Page` as PageName;
  const rule = table[name]?.address;
  if (!rule) return undefined;
  const fields = [...new URLSearchParams(query)];
  if (rule === true) return fields.length ? undefined : { name };
  const params = fields.length === 1 ? readParams(rule, ...fields[0]) : undefined;
  return params && { name, params };
}

function readParams(rule: Exclude<AddressRule, true>, field: string, text: string): object | undefined {
  const isId = 'id' in rule;
  const [key, innerKey] = (isId ? rule.id : rule.userName).split('.');
  const given = innerKey ? onlyMember(text, innerKey) : text.replace(/^"(.*)"$/, '$1');
  if (field !== key || !(isId ? ID : USER_NAME).test(given)) return undefined;
  const value = isId ? Number(given) : given;
  return { [key]: innerKey ? { [innerKey]: value } : value };
}

/** The number or text that a JSON object holds under `key`; empty unless that is all it holds. */
function onlyMember(json: string, key: string): string {
  try {
    const record = JSON.parse(json);
    return Object.keys(record).length === 1 && ['number', 'string'].includes(typeof record[key]) ? String(record[key]) : '';
  } catch {
    return '';
  }
}
