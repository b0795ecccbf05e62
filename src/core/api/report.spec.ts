/*
 * Checks the text that errors of many shapes become in the log, with credentials replaced by
 * asterisks.
 */
import { ApiResponse } from './api-response';
import { describe as textOf } from './report';

const json = new Headers({ 'Content-Type': 'application/json; charset=utf-8' });

// Responses log only the path, so their whole query disappears, and a missing detail leaves no
// trailing space. In the nested reply the quotes are escaped, so the pattern must also accept
// backslashes around the name and value. App links lose every parameter, whatever its name.
it.each<[string, unknown, string]>([
  [
    'a refusal',
    new ApiResponse('POST', 'https://api.example/v4/beer/add?access_token=t0k', 400, json, '{"meta":{"error_detail":"No."}}'),
    '400 POST /v4/beer/add No.',
  ],
  [
    'a reply that is no JSON',
    new ApiResponse('GET', 'https://api.example/v4/x?client_secret=s', 502, new Headers(), '<h1>'),
    '502 GET /v4/x',
  ],
  ['an address', 'https://api.example/v4?a=1&access_token=t0k&b=2', 'https://api.example/v4?a=1&access_token=***&b=2'],
  [
    'the record of a failed upload',
    { code: 3, source: 'https://a.example?client_id=c' },
    '{"code":3,"source":"https://a.example?client_id=***"}',
  ],
  ['a form', { client_secret: 's3', fb_token: 'f' }, '{"client_secret":"***","fb_token":"***"}'],
  ['a reply within a record', { body: '{"access_token":"t0k"}' }, '{"body":"{\\"access_token\\":\\"***\\"}"}'],
  ['a link into the app', 'quorvel://beer?type=5&secret=1 failed', 'quorvel://beer?*** failed'],
])('logs %s without credentials', (_, error, text) => expect(textOf(error)).toBe(text));

// The stack already contains the message, so it is logged alone and the message is not repeated.
it('logs an error with its stack', () => {
  expect(textOf(new TypeError('bad ?access_token=t0k'))).toMatch(/^TypeError: bad \?access_token=\*\*\*\n +at /);
});
