/*
 * Drives ServerSetting and ServerSwitches with senders and responses that the tests control, and
 * compares what was sent, what is shown and how often a failure was reported. The table cases play
 * a script of choices and responses against a fake server that leaves each request open until the
 * script answers it. The later cases cover loads that overlap a change, requests whose response
 * was lost, and a session that has ended.
 */
import { ApiResponse } from '../api/api-response';
import { SessionEnded } from '../api/session';
import { ServerSetting, ServerSwitches } from './server-setting';

/** A setting that starts at 0, on a server whose responses the test gives. */
function setUp() {
  const sent: number[] = [];
  const open: { ok(): void; fail(): void }[] = [];
  // Records the value at the moment of the failure callback, which shows that the setting is put
  // back before the callback runs.
  const shownAtFailure: number[] = [];
  const setting: ServerSetting<number> = new ServerSetting(
    0,
    value => {
      sent.push(value);
      return new Promise<void>((ok, fail) => open.push({ ok, fail }));
    },
    () => shownAtFailure.push(setting.value),
  );
  // Answers the open request. Expecting exactly one proves that requests never overlap. The
  // timeout lets the pending promise callbacks run, so that a follow-up request is already open
  // when the next step starts.
  const respond = async (outcome: 'ok' | 'fail') => {
    expect(open, 'open requests').toHaveLength(1);
    open.pop()![outcome]();
    await new Promise(done => setTimeout(done));
  };
  return { setting, sent, open, shownAtFailure, respond };
}

// In the case 1, 2, 3, ok, fail, the first ok confirms 1 and the loop then sends 3, skipping 2.
// When 3 is refused, the setting returns to 1, not to the 2 that was shown before it.
describe('ServerSetting', () => {
  // A number is a choice of the user; a word is the response to the open request.
  it.each<[string, (number | 'ok' | 'fail')[], { sent: number[]; shown: number; shownAtFailure: number[] }]>([
    ['sends only the latest of the choices that waited', [1, 2, 3, 'ok', 'ok'], { sent: [1, 3], shown: 3, shownAtFailure: [] }],
    ['takes back what the user has undone meanwhile', [1, 0, 'ok', 'ok'], { sent: [1, 0], shown: 0, shownAtFailure: [] }],
    ['does not send the same choice twice', [1, 0, 1, 'ok', 1], { sent: [1], shown: 1, shownAtFailure: [] }],
    [
      'goes back to the confirmed value, not the one shown before',
      [1, 2, 3, 'ok', 'fail'],
      { sent: [1, 3], shown: 1, shownAtFailure: [1] },
    ],
    ['keeps a newer choice when an older one is refused', [1, 2, 'fail', 'ok'], { sent: [1, 2], shown: 2, shownAtFailure: [2] }],
    ['has nothing to undo after a refusal', [1, 0, 'fail'], { sent: [1], shown: 0, shownAtFailure: [0] }],
    ['does not repeat a refused choice, until it is made again', [1, 'fail', 1, 'ok'], { sent: [1, 1], shown: 1, shownAtFailure: [0] }],
  ])('%s', async (_, steps, expected) => {
    const { setting, sent, open, shownAtFailure, respond } = setUp();
    // While requests run, change() returns the promise of the running loop, so awaiting the last
    // one covers the choices before it too.
    let settled = Promise.resolve();
    for (const step of steps) {
      if (typeof step === 'string') await respond(step);
      else {
        settled = setting.change(step);
        expect(setting.value).toBe(step);
      }
    }
    await settled;
    expect({ sent, shown: setting.value, shownAtFailure }).toEqual(expected);
    expect(open).toEqual([]);
  });

  it('keeps showing a choice while a load arrives, and goes back to the loaded value when it is refused', async () => {
    const { setting, respond } = setUp();
    const take = setting.beginLoad();
    void setting.change(1);
    // With a change under way, the load replaces only the confirmed value, here 5. The shown 1
    // stays until its request fails.
    take(5);
    expect(setting.value).toBe(1);
    await respond('fail');
    expect(setting.value).toBe(5);
  });

  // `held` is what a read from the server gives afterwards, undefined when that read fails too.
  // For the choices 1, 0 with 1 held, the read confirms 1 without reporting a failure, and the
  // loop goes on to send 0.
  it.each([
    { outcome: 'was taken', choices: [1], held: 1, sent: [1], shown: 1, failures: 0 },
    { outcome: 'was taken, and undone meanwhile', choices: [1, 0], held: 1, sent: [1, 0], shown: 0, failures: 0 },
    { outcome: 'never arrived', choices: [1], held: 0, sent: [1], shown: 0, failures: 1 },
    { outcome: 'cannot be known', choices: [1], held: undefined, sent: [1], shown: 0, failures: 1 },
  ])(
    'ends with what the server holds after a change without a response, which $outcome',
    async ({ choices, held, sent, shown, failures }) => {
      // Only the first request is rejected; the default set below lets later ones succeed.
      const send = vi.fn<(value: number) => Promise<void>>().mockRejectedValueOnce(new ApiResponse('POST', 'https://api.example/', 0));
      const onFailure = vi.fn();
      const read = () => (held === undefined ? Promise.reject(new Error('No connection')) : Promise.resolve(held));
      const setting = new ServerSetting(0, send.mockResolvedValue(), onFailure, read);
      await Promise.all(choices.map(choice => setting.change(choice)));
      expect(send.mock.calls.flat()).toEqual(sent);
      expect(setting.value).toBe(shown);
      expect(onFailure).toHaveBeenCalledTimes(failures);
    },
  );

  it('reports no failure of a user who has signed out', async () => {
    const onFailure = vi.fn();
    await new ServerSetting(0, () => Promise.reject(new SessionEnded()), onFailure).change(1);
    expect(onFailure).not.toHaveBeenCalled();
  });
});

describe('ServerSwitches', () => {
  it('sets the switches without sending, and lets no late response undo a confirmed change', async () => {
    const send = vi.fn(async () => undefined);
    const switches = new ServerSwitches(async () => ({ a: false, b: false }));
    const a = switches.add(record => record.a, send);
    const b = switches.add(record => record.b, send);

    let respond!: (record: { a: boolean; b: boolean }) => void;
    const late = switches.load(new Promise(done => (respond = done)));
    // This confirmation comes after the load began, so the late record is ignored for `a`. Nothing
    // has changed `b`, which takes its true from the same record.
    await a.change(true);
    respond({ a: false, b: true });
    await late;
    expect([a.value, b.value]).toEqual([true, true]);

    // This load starts after the confirmation, so its false counts for `a` as well. The single
    // call of `send` is that of the change, since loads send nothing.
    await switches.load();
    expect([a.value, b.value]).toEqual([false, false]);
    expect(send).toHaveBeenCalledTimes(1);
  });
});
