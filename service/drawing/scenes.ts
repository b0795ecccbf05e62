/*
 * Composes a picture of 650 by 400 from a place, a table, a glass and some things beside it.
 * drawScene makes one random generator from the seed and hands it to the helpers, which return
 * markup and keep no state. Their draws share one sequence, so adding, removing or moving one
 * changes what comes after it. The helpers also refer to filters and gradients by ids that
 * drawScene defines, and can't be used without those definitions.
 */
import { Random } from '../world/random';
import type { Beer } from '../world/types';
import { drawContainer, drawGlass } from './glasses';
import { labelArt } from './labels';
import { places } from './places';
import { mix, svg } from './svg';

/**
 * Numbers of glass shapes for drawGlass. A repeated number raises its chance: hop gets shape 0 two
 * times out of three.
 */
const glassOf: Record<Beer['style']['family'], number[]> = {
  hop: [0, 0, 1],
  malt: [0, 3, 0],
  dark: [0, 1, 3],
  lager: [3, 0, 2],
  wheat: [2],
  abbey: [1],
  sour: [1, 4],
  strong: [4],
};

/** A photo of the beer as somebody would take it: lights out of focus behind, a full glass in front, sometimes its bottle. */
export function drawScene(seed: string, beer: Beer, container: string, outside: boolean): string {
  const random = new Random(`photo ${seed}`);
  const place = random.pick(places.filter(one => !!one.outside === outside));
  const colour = beer.style.colour;
  // The height at which the table begins. The things in front stand at about 372, well below it.
  const edge = random.integer(276, 300);
  const x = random.integer(330, 470);
  const which = random.pick(glassOf[beer.style.family]);
  // The list corrects the size by shape and needs an entry for each number in glassOf. Shape 2 at
  // 1.4 becomes 1.204, written as 1.20.
  const size = random.between(1.32, 1.5) * [1, 1, 0.86, 1.05, 1.12][which];
  const packed = container === 'Bottle' || container === 'Can';
  // Drawn even if nothing is packed, so the sequence up to here is the same for any container.
  const packedAt = x - random.integer(150, 175);

  // The pieces are joined from back to front, and their random draws happen in that same order.
  // The snack's chance is only drawn when there is no bottle or can.
  return svg(
    650,
    400,
    `<defs>${blur('far', 7)}${blur('near', 4)}${blur('soft', 9)}${fade('air', place.air)}${fade('table', place.table)}` +
      // Discs of light are a little brighter at their rim, as lenses draw them.
      `${place.lights.map((light, i) => `<radialGradient id="o${i}"><stop stop-color="${light}" stop-opacity=".7"/><stop offset=".86" stop-color="${light}" stop-opacity=".85"/><stop offset=".95" stop-color="${light}"/><stop offset="1" stop-color="${light}" stop-opacity="0"/></radialGradient>`).join('')}` +
      '<radialGradient id="edge" cx=".58" cy=".5" r=".78"><stop offset=".5" stop-opacity="0"/><stop offset="1" stop-opacity=".55"/></radialGradient></defs>' +
      `<path fill="url(#air)" d="M0 0h650v400H0z"/><g filter="url(#far)">${place.far(random)}</g><g filter="url(#near)">${lights(random, place.lights, edge)}</g>` +
      (random.chance(0.6) ? neighbour(random, x, edge) : '') +
      table(random, edge) +
      `<ellipse cx="${x - 40}" cy="372" rx="190" ry="26" fill="${mix(colour, '#FFD27A', 0.4)}" fill-opacity=".5" filter="url(#soft)"/>` +
      (packed
        ? `${shadow(packedAt, 62)}<g transform="translate(${packedAt} 371) scale(1.3)">${drawContainer(container === 'Can' ? 'can' : 'bottle', colour, labelArt(beer), 's')}</g>`
        : '') +
      (!packed && random.chance(0.4) ? snack(random, x - random.integer(190, 230)) : '') +
      `${shadow(x, 74)}<ellipse cx="${x}" cy="373" rx="76" ry="13" fill="#E9DCC3"/><ellipse cx="${x}" cy="371" rx="76" ry="13" fill="#F7EFDF"/><ellipse cx="${x}" cy="371" rx="52" ry="8" fill="none" stroke="#B98322" stroke-opacity=".6" stroke-width="2"/>` +
      `<g transform="translate(${x} 372) scale(${size.toFixed(2)})">${drawGlass(which, colour, 'm', random)}</g><path fill="url(#edge)" d="M0 0h650v400H0z"/>`,
    1,
  );
}

/**
 * The region is 20% larger on each side, since a blur spreads beyond the shape's own box.
 */
const blur = (id: string, by: number) =>
  `<filter id="${id}" x="-20%" y="-20%" width="140%" height="140%"><feGaussianBlur stdDeviation="${by}"/></filter>`;

/**
 * Spaces the stops evenly: three colours land at 0, 0.5 and 1. A single colour would divide zero
 * by zero.
 */
const fade = (id: string, stops: string[]) =>
  `<linearGradient id="${id}" x1="0" y1="0" x2="0" y2="1">${stops.map((colour, i) => `<stop offset="${i / (stops.length - 1)}" stop-color="${colour}"/>`).join('')}</linearGradient>`;

const shadow = (at: number, wide: number) =>
  `<ellipse cx="${at + 24}" cy="374" rx="${wide}" ry="12" fill="#000" fill-opacity=".55" filter="url(#near)"/>`;

/**
 * Centres stay 50 above the table and radii end at 34, so the discs keep clear of it. The numbers
 * after "o" must match the gradients made from the same list.
 */
function lights(random: Random, colours: string[], edge: number): string {
  return Array.from({ length: 24 }, () => {
    const r = random.integer(7, 34);
    return `<circle cx="${random.integer(0, 650)}" cy="${random.integer(0, edge - 50)}" r="${r}" fill="url(#o${random.integer(0, colours.length - 1)})" fill-opacity="${random.between(0.2, 0.8).toFixed(2)}"/>`;
  }).join('');
}

/** Somebody else's glass, out of focus. */
function neighbour(random: Random, x: number, edge: number): string {
  // Goes to the side with more room: a main glass at 410 puts this one at 540 or beyond, one at
  // 411 puts it at 200 or less.
  const at = x > 410 ? random.integer(90, 200) : random.integer(540, 610);
  return `<g filter="url(#near)" opacity=".85"><g transform="translate(${at} ${edge + 14}) scale(.8)">${drawGlass(random.pick([0, 1, 3]), random.pick(['#E8A83C', '#C2701F', '#F0C050', '#5A2A12']), 'r')}</g></g>`;
}

function table(random: Random, edge: number): string {
  const grain = Array.from({ length: 16 }, () => {
    const y = random.integer(edge + 6, 396);
    return `<path d="M${random.integer(-100, 300)} ${y}q${random.integer(80, 160)} ${random.integer(-3, 3)} ${random.integer(200, 420)} ${random.integer(-2, 2)}"/>`;
  }).join('');
  return (
    `<path fill="url(#table)" d="M0 ${edge}h650v${400 - edge}H0z"/><g fill="none" stroke="#000" stroke-opacity=".13" stroke-width="1.600">${grain}</g>` +
    `<path d="M0 ${edge + 38}h650" stroke="#000" stroke-opacity=".28" stroke-width="2"/><path d="M0 ${edge + 1}h650" stroke="#FFDDAA" stroke-opacity=".4" stroke-width="2.500"/>`
  );
}

/** A bowl of crisps. */
function snack(random: Random, at: number): string {
  const crisps = Array.from({ length: 15 }, (_, i) => {
    const x = at + random.integer(-42, 42);
    // Heaps the crisps: one 40 off the middle lies 10 lower than it would at the centre.
    const y = 326 - random.integer(0, 16) + Math.abs(x - at) / 4;
    return `<ellipse cx="${x}" cy="${y}" rx="15" ry="9" transform="rotate(${random.integer(-50, 50)} ${x} ${y})" fill="${['#EDBE5C', '#F4D07A', '#DDA640'][i % 3]}" stroke="#B57A22" stroke-opacity=".5"/>`;
  }).join('');
  // The bowl's front is painted after the crisps and hides their lower parts.
  return `${shadow(at, 58)}<ellipse cx="${at}" cy="332" rx="62" ry="13" fill="#23333B"/>${crisps}<path fill="#35515C" d="M${at - 62} 332c14 12 110 12 124 0-4 26-22 42-36 44h-52c-14-2-32-18-36-44z"/><path fill="none" stroke="#8FB0BA" stroke-opacity=".5" stroke-width="2" d="M${at - 62} 332c14 12 110 12 124 0"/>`;
}
