import type { FastifyInstance } from 'fastify';
import { readFileSync } from 'node:fs';
import { bridge, callPlugin, headersOf, type PhoneWindow } from '../phone';
import { nativeSide, newPhone } from '../phone-plugins';

export type Device = 'browser' | 'ios';

/** Serves the app at /start, with a script before it that gives it what the device has and WebKit on a server lacks. */
export function serveApp(service: FastifyInstance, device: Device): void {
  const script = `(${saveFrames})(); ${device === 'ios' ? simulateIphone(service) : `(${givePosition})()`}`;
  const html = readFileSync('dist/quorvel/browser/index.html', 'utf8').replace('<head>', head => `${head}<script>${script}</script>`);
  service.get('/start', (_request, reply) => reply.type('text/html').send(html));
}

/** Answers the calls of the app to its plugins. Returns the phone's script. */
function simulateIphone(service: FastifyInstance): string {
  let events: unknown[][] = [];
  const native = nativeSide(newPhone('ios'), (...event) => events.push(event));
  service.post<{ Params: { plugin: string; method: string } }>('/phone/:plugin/:method', async ({ params, body }) => {
    const answer = await callPlugin(native, params.plugin, params.method, body as never);
    const raised = events;
    events = [];
    return { ...answer, events: raised };
  });
  return `(${askPhone})(); (${stretchAtTop})(); (${bridge})(${JSON.stringify({ system: 'ios', headers: headersOf(native) })})`;
}

// The functions below run in the page.

/** An iPhone that saves power draws half as often, so that more timers run before the next frame. */
function saveFrames(): void {
  const { requestAnimationFrame, cancelAnimationFrame } = window;
  const postponed = new Map<number, number>();
  window.requestAnimationFrame = draw => {
    const id = requestAnimationFrame(() => {
      const next = requestAnimationFrame(time => {
        postponed.delete(id);
        draw(time);
      });
      postponed.set(id, next);
    });
    return id;
  };
  window.cancelAnimationFrame = id => {
    cancelAnimationFrame(postponed.get(id) ?? id);
    postponed.delete(id);
  };
}

function givePosition(): void {
  const coords = { latitude: 55.42, longitude: -1.6, accuracy: 10 };
  navigator.geolocation.getCurrentPosition = found => found({ timestamp: Date.now(), coords } as GeolocationPosition);
}

function askPhone(): void {
  const phone = window as unknown as PhoneWindow;
  phone.phoneAnswers = async (plugin, method, options) => {
    const headers = { 'Content-Type': 'application/json' };
    const reply = await fetch(`/phone/${plugin}/${method}`, { method: 'POST', headers, body: JSON.stringify(options) });
    const { events, ...answer } = await reply.json();
    setTimeout(() => events.forEach((event: [string, string, unknown]) => phone.phoneTells(...event)));
    return answer;
  };
  phone.phoneKept = async () => [];
}

/** On an iPhone a list can be pulled down below its top, which makes its scroll position negative. Ionic's pull-to-refresh uses that. */
function stretchAtTop(): void {
  Object.defineProperty(navigator, 'maxTouchPoints', { value: 5 });
  const { supports } = CSS;
  CSS.supports = (...condition: [string]) => condition[0].includes('apple-pay-logo') || supports.apply(CSS, condition);

  const touch = (event: MouseEvent) => {
    const scroller = event.composedPath().find(one => one instanceof Element && one.matches('.inner-scroll')) as Element | undefined;
    if (scroller?.scrollTop !== 0) return;
    const stretch = ({ clientY }: MouseEvent) => {
      Object.defineProperty(scroller, 'scrollTop', { value: Math.min(0, event.clientY - clientY), configurable: true });
      scroller.dispatchEvent(new Event('scroll'));
    };
    const release = () => {
      removeEventListener('mousemove', stretch, true);
      delete (scroller as Partial<Element>).scrollTop;
    };
    addEventListener('mousemove', stretch, true);
    addEventListener('mouseup', release, { capture: true, once: true });
  };
  addEventListener('mousedown', touch, true);
}
