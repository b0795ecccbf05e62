const NOT_LOADED = 'This could not be loaded. Please check your connection and try again.';

/** Tells the user something without Ionic's toast, whose code may be what could not be fetched. Leaves at the next tap beside it. */
export function showPlainNotice(message = NOT_LOADED, button?: HTMLButtonElement): void {
  document.querySelector('.plain-notice')?.remove();
  const notice = Object.assign(document.createElement('div'), { className: 'plain-notice', role: 'alert', textContent: message });
  if (button) notice.append(button);
  document.body.append(notice);
  const listeners = new AbortController();
  const leave = () => {
    listeners.abort();
    notice.remove();
  };
  // The click of a press that is still under way would take the notice with it.
  const press = ({ target }: Event) => notice.contains(target as Node) || leave();
  window.addEventListener('pointerdown', press, { capture: true, signal: listeners.signal });
  setTimeout(leave, 7000);
}
