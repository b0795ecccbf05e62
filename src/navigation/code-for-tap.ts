import { showComing } from './coming-sign';
import { showPlainNotice } from './plain-notice';

/**
 * Fetches code that a tap needs. Meanwhile the user sees that something is coming, and if it does not come, `message` or an error.
 * Firefox never fetches a script again that it could not fetch once, and after an update the server may no longer have it: then only a
 * reload helps.
 */
export async function codeForTap<T>(load: () => Promise<T>, message?: string): Promise<T | undefined> {
  let isOnline = false;
  const loadAgain = async () => {
    isOnline = await fetch('.', { method: 'HEAD', cache: 'no-store' }).then(
      () => true,
      () => false,
    );
    return isOnline ? load() : undefined;
  };
  const code = await showComing(load().catch(loadAgain)).catch(() => undefined);
  if (code) return code;
  if (isOnline && !message) showPlainNotice('This could not be loaded.', reloadButton());
  else showPlainNotice(message);
  return undefined;
}

function reloadButton(): HTMLButtonElement {
  const button = Object.assign(document.createElement('button'), { type: 'button', className: 'btn', textContent: 'Reload' });
  button.addEventListener('click', () => location.reload());
  return button;
}
