import { Dice } from '../world/random';
import type { Beer } from '../world/types';
import { drawContainer, drawGlass, glassCount } from './glasses';
import { labelArt } from './labels';
import { mix, svg } from './svg';

interface Place {
  /** From the ceiling to the edge of the table. */
  air: [string, string, string];
  lights: string[];
  table: [string, string];
  /** What stands far behind, between 0 and 270. */
  far: (dice: Dice) => string;
}

const shelves = (dice: Dice) =>
  [70, 150]
    .map(
      y =>
        `<path d="M0 ${y + 48}h650v7H0z" fill="#000" fill-opacity=".3"/>` +
        Array.from({ length: 13 }, (_, i) => {
          const height = dice.whole(26, 44);
          return `<rect x="${i * 52 + dice.whole(2, 14)}" y="${y + 48 - height}" width="${dice.whole(13, 20)}" height="${height}" rx="5" fill="${dice.pick(['#7A3B1A', '#3E5A3C', '#A4672A', '#2D4A56', '#C08A3A'])}" fill-opacity=".38"/>`;
        }).join(''),
    )
    .join('');

const harbour = (dice: Dice) => {
  const x = dice.whole(60, 220);
  const roofs = Array.from(
    { length: 9 },
    (_, i) => `l${dice.whole(10, 18)}-${dice.whole(8, 20)} ${dice.whole(10, 18)} ${dice.whole(8, 20)} ${i % 3} 0`,
  ).join('');
  return (
    `<circle cx="${x + 130}" cy="176" r="30" fill="#FFE2A0" fill-opacity=".9"/><path d="M0 204h650v80H0z" fill="#28435C" fill-opacity=".75"/>` +
    `<path d="M${x + 92} 210h76M${x + 104} 222h52M${x + 96} 234h68M${x + 112} 247h36" stroke="#FFD98F" stroke-opacity=".65" stroke-width="5" stroke-linecap="round"/>` +
    `<path d="M400 206v-14${roofs}V206z" fill="#1B2B40" fill-opacity=".75"/><path d="M${x - 6} 206l5-66h12l5 66zM${x - 3} 138h14v-9H${x - 3}z" fill="#1B2B40" fill-opacity=".85"/>`
  );
};

const garden = (dice: Dice) =>
  Array.from(
    { length: 12 },
    () =>
      `<ellipse cx="${dice.whole(0, 650)}" cy="${dice.whole(60, 250)}" rx="${dice.whole(50, 110)}" ry="${dice.whole(40, 80)}" fill="${dice.pick(['#4E7A3A', '#6F9C4A', '#3C6433', '#97B95B'])}" fill-opacity=".4"/>`,
  ).join('');

const panes = () =>
  '<path d="M70 0h220v236H70zM330 0h220v236H330z" fill="#6F95B3" fill-opacity=".32"/><path d="M180 0v236M440 0v236M70 110h220M330 110h220" stroke="#16202B" stroke-width="9" stroke-opacity=".55"/><path d="M40 236h540v14H40z" fill="#16202B" fill-opacity=".55"/>';

const places: Place[] = [
  {
    air: ['#2A1B14', '#5A3018', '#2B160C'],
    lights: ['#F2B75A', '#F6D28C', '#D9783A', '#E8A24A'],
    table: ['#7A4420', '#2B150A'],
    far: shelves,
  },
  {
    air: ['#1B2838', '#27404F', '#1A1A1E'],
    lights: ['#F0B25E', '#7FB2C9', '#E36F45', '#BFD9E0'],
    table: ['#6A4025', '#24140C'],
    far: () => '',
  },
  { air: ['#37456B', '#D98A5E', '#F3C583'], lights: ['#FFE0A6', '#FFC27A'], table: ['#8A6A50', '#3B2A20'], far: harbour },
  { air: ['#DDE8B8', '#A8C272', '#5E8444'], lights: ['#FFFBE0', '#F3F2B0', '#D9EBA0'], table: ['#B98A5A', '#6B4728'], far: garden },
  { air: ['#1E2C3B', '#2E4254', '#1C242E'], lights: ['#F4C777', '#A9C8DD', '#E58E4E'], table: ['#5F4230', '#20140D'], far: panes },
  { air: ['#5B2323', '#8A3A2A', '#3A1512'], lights: ['#F7C56E', '#F09A5A', '#F9E0A4'], table: ['#4A2B1E', '#1B0E08'], far: shelves },
];

/** A photo of the beer as somebody would take it: lights out of focus behind, a full glass in front, sometimes its bottle. */
export function drawScene(seed: string, beer: Beer, container: string): string {
  const dice = new Dice(seed);
  const place = dice.pick(places);
  const colour = beer.style.colour;
  const glow = mix(colour, '#FFD27A', 0.4);
  const tableAt = dice.whole(262, 286);
  const x = dice.whole(300, 450);
  const which =
    beer.style.family === 'wheat'
      ? 2
      : beer.style.family === 'strong'
        ? 4
        : beer.style.family === 'abbey'
          ? 1
          : dice.pick([0, 0, 1, 3]) % glassCount;
  const size = dice.between(1.02, 1.2) * (which === 2 ? 0.86 : 1);
  const bubbles = Array.from({ length: which === 4 ? 6 : 22 }, (): [number, number, number] => [
    dice.whole(-26, 26),
    dice.whole(14, which === 4 ? 40 : 120),
    dice.pick([1.2, 1.6, 2.2, 3]),
  ]);
  const lights = Array.from({ length: place.far === harbour ? 7 : 20 }, () => {
    const r = dice.between(9, 36);
    return `<circle cx="${dice.whole(0, 650)}" cy="${dice.whole(10, tableAt - 40)}" r="${r.toFixed(0)}" fill="url(#o${dice.whole(0, place.lights.length - 1)})" fill-opacity="${dice.between(0.25, 0.75).toFixed(2)}"/>`;
  }).join('');
  const withPackage = container === 'Bottle' || container === 'Can';
  const packageAt = x > 370 ? x - dice.whole(112, 140) : x + dice.whole(112, 140);
  const friend = dice.chance(0.5);
  const friendAt = x > 380 ? dice.whole(90, 190) : dice.whole(530, 600);

  const shadow = (at: number, wide: number) => `<ellipse cx="${at + 16}" cy="346" rx="${wide}" ry="13" fill="#000" fill-opacity=".4"/>`;
  return svg(
    650,
    400,
    `<defs><linearGradient id="air" x1="0" y1="0" x2="0" y2="1">${place.air.map((stop, i) => `<stop offset="${i / 2}" stop-color="${stop}"/>`).join('')}</linearGradient>` +
      `<linearGradient id="table" x1="0" y1="0" x2="0" y2="1"><stop stop-color="${place.table[0]}"/><stop offset="1" stop-color="${place.table[1]}"/></linearGradient>` +
      // Discs of light have a soft middle and a brighter rim, as lenses draw them.
      place.lights
        .map(
          (light, i) =>
            `<radialGradient id="o${i}"><stop stop-color="${light}" stop-opacity=".75"/><stop offset=".8" stop-color="${light}" stop-opacity=".85"/><stop offset=".9" stop-color="${light}"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></radialGradient>`,
        )
        .join('') +
      `<radialGradient id="pool"><stop stop-color="${glow}" stop-opacity=".6"/><stop offset="1" stop-color="${glow}" stop-opacity="0"/></radialGradient>` +
      '<radialGradient id="edge" cx=".55" cy=".5" r=".75"><stop offset=".55" stop-opacity="0"/><stop offset="1" stop-opacity=".5"/></radialGradient></defs>' +
      `<path fill="url(#air)" d="M0 0h650v${tableAt}H0z"/>${place.far(dice)}${lights}` +
      (friend
        ? `<g transform="translate(${friendAt} ${tableAt + 16}) scale(.62)" opacity=".5">${drawGlass(dice.pick([0, 1, 3]), dice.pick(['#E8A83C', '#C2701F', '#F0C050']), 'r', [])}</g>`
        : '') +
      `<path fill="url(#table)" d="M0 ${tableAt}h650v${400 - tableAt}H0z"/><path d="M0 ${tableAt + 1}h650" stroke="#FFD9A0" stroke-opacity=".35" stroke-width="2.500"/>` +
      `<g stroke="#000" stroke-opacity=".14" stroke-width="2">${[0.25, 0.55].map(part => `<path d="M0 ${tableAt + part * (400 - tableAt)}h650"/>`).join('')}</g>` +
      `<ellipse cx="${x - 30}" cy="352" rx="170" ry="34" fill="url(#pool)"/>` +
      (withPackage
        ? `${shadow(packageAt, 48)}<g transform="translate(${packageAt} 344)">${drawContainer(container === 'Can' ? 'can' : 'bottle', colour, labelArt(beer), 's')}</g>`
        : '') +
      `${shadow(x, 54)}<g transform="translate(${x} 350) scale(${size.toFixed(2)})">${drawGlass(which, colour, 'm', bubbles)}</g>` +
      '<path fill="url(#edge)" d="M0 0h650v400H0z"/>',
  );
}
