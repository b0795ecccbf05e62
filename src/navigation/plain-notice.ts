const NOT_LOADED = 'This could not be loaded. Please check your connection and try again.';

/** Tells the user something without Ionic's toast, whose code may be what could not be fetched. Leaves at the next tap. */
export function showPlainNotice(message = NOT_LOADED): void {
  document.querySelector('.plain-notice')?.remove();
  const notice = Object.assign(document.createElement('div'), { className: 'plain-notice', role: 'alert', textContent: message });
  document.body.append(notice);
  const leave = () => notice.remove();
  window.addEventListener('click', leave, { capture: true, once: true });
  setTimeout(leave, 7000);
}
