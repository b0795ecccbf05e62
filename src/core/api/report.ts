import { ApiResponse } from './api-response';

const SECRETS = /\b(access_token|client_id|client_secret|fb_token)(\\*["']?\s*[=:]\s*\\*["']?)[^&"'\\\s,}]+/g;
/** Links in an app's own scheme may carry secrets under any name. */
const APP_LINKS = /\b(?!(?:https?|ftps?):)([a-z][\w+.-]*:\/\/[^\s?"']*)\?[^\s"']*/gi;

/** Logs an error without credentials. Always log through this function, because request URLs contain them. */
export function report(error: unknown): void {
  console.error(describe(error));
}

/** A failure as text that may be logged. */
export function describe(error: unknown): string {
  return textOf(error).replace(SECRETS, '$1$2***').replace(APP_LINKS, '$1?***');
}

function textOf(error: unknown): string {
  if (error instanceof ApiResponse) {
    return [error.status, error.method, new URL(error.url).pathname, error.meta.error_detail].filter(part => part !== undefined).join(' ');
  }
  if (error instanceof Error) return error.stack?.includes(error.message) ? error.stack : `${error}\n${error.stack ?? ''}`;
  if (typeof error !== 'object') return String(error);
  try {
    return JSON.stringify(error);
  } catch {
    return String(error);
  }
}
