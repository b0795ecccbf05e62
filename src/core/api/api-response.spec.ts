/*
 * Tests which failed responses count as the service's own refusal: it takes a JSON body with a
 * `meta` field and a status that does not point to a gateway.
 */
import { ApiResponse, isRefusal } from './api-response';

const json = new Headers({ 'Content-Type': 'application/json' });
const html = new Headers({ 'Content-Type': 'text/html' });

it.each<[string, boolean, number, Headers?, string?]>([
  ['the service says why', true, 400, json, '{"meta":{"error_detail":"No."}}'],
  ['the service says that it failed', true, 500, json, '{"meta":{},"response":{}}'],
  ['there is no response', false, 0],
  ['a page of something on the way answers', false, 500, html, '<h1>Error'],
  ['other JSON answers', false, 403, json, '{"message":"Forbidden"}'],
  ['the body is cut off', false, 400, json, '{"meta":{"error'],
  ['a gateway waited in vain, whatever it sends', false, 504, json, '{"meta":{}}'],
])('when %s, a refusal is %s', (_, expected, status, headers, text) => {
  // Rows without headers or text use the defaults of `ApiResponse`, so status 0 has no content
  // type and no `meta`.
  expect(isRefusal(new ApiResponse('POST', 'https://api.example/', status, headers, text))).toBe(expected);
});
