import { webHost } from '../build-settings';
import { isPublicAddress, readCode, readQrCode } from './read-code';
import { readTag } from './read-tag';

const page = (pageType: string, actionId: string) => ({ pageType, actionId });

it.each([
  [`https://${webHost}/b/a-fine-ale/42`, page('beer', '42')],
  [`${webHost}/B/a-fine-ale/42`, page('beer', '42')],
  [`${webHost}/b/42`, undefined],
  [`${webHost}/v/the-corner/7/menu`, page('venue', '7/menu')],
  [`${webHost}/w/some-brewery/9`, page('brewery', '9')],
  [`${webHost}/Brewery/9`, page('brewery', '9')],
  [`${webHost}/user/anna.b`, page('profile', 'anna.b')],
  [`${webHost}/terms/of/use`, undefined],
  [`https://${webHost}/SomeBrewery`, { breweryPage: 'SomeBrewery' }],
  ['pub.example.com/menu', { address: 'http://pub.example.com/menu' }],
  ['https://pub.example.com/menu', { address: 'https://pub.example.com/menu' }],
  ['192.168.1.20/admin', undefined],
  ['qv-venue-7', page('venue', '7')],
  ['qv-venue-7-8', undefined],
  ['xy-venue-7', undefined],
  ['javascript:alert(1)', undefined],
])('reads the code %s', (code, meaning) => expect(readCode(code)).toEqual(meaning));

it.each([
  [`https://${webHost}/qr/checkin/7003`, page('checkin', '7003')],
  [`http://${webHost}/qr/venue/the_late-heron/menu`, page('venue', 'the_late-heron')],
  [`https://${webHost}/qr/beer/`, undefined],
  [`https://${webHost}/qr/beer`, undefined],
  [`https://${webHost}/qr/beer/..%2Fcheckin`, undefined],
  [`https://${webHost}/qr/user/7`, undefined],
  [`https://${webHost}.example/qr/beer/7`, undefined],
  ['Happy hour at five', undefined],
])('reads the QR code %s', (code, meaning) => expect(readQrCode(code)).toEqual(meaning));

it('knows public web addresses', () => {
  const valid = ['http://a.example', 'https://me:pw@bière.example:8080/x?y#z', 'ftp://8.8.8.8', 'HTTP://A.EXAMPLE.'];
  const invalid = [
    'a.example',
    'http://localhost',
    'http://a.b1',
    'http://-a.example',
    'http://10.0.0.1',
    'http://172.20.0.1',
    'http://a.example /',
  ];
  expect([...valid, ...invalid].filter(isPublicAddress)).toEqual(valid);
});

it('reads the text of a tag by the type of its record', () => {
  const bytes = (text: string) => [...new TextEncoder().encode(text)];
  const tag = (type: string, payload: number[], tnf = 1) => readTag([{ tnf, type: bytes(type), payload }]);
  expect(tag('T', [2, ...bytes('enqv-beer-42')])).toBe('qv-beer-42');
  expect(tag('T', [0x82, ...bytes('en'), 0, 0x68, 0, 0x69])).toBe('hi');
  expect(tag('U', [4, ...bytes('a.example/ä')])).toBe('https://a.example/ä');
  expect(tag('text/plain', bytes('qv-beer-42'), 2)).toBe('qv-beer-42');
  expect(readTag([])).toBeUndefined();
});
