import type { Point } from '../world/geo';
import { Random } from '../world/random';
import { farShore, inPlan, planZoom, riverAt, riverWidth, shoreAt, spotOf, type Spot } from '../world/town-plan';
import { svg } from './svg';

/** A square of the plan: its top left corner and its side. */
interface Area extends Spot {
  side: number;
}

const colours = { land: '#F6F3ED', town: '#EFEAE1', house: '#E5DED2', park: '#D5E4C3', water: '#B9D3DD' };
const tileSize = 256;
/** The grid of streets: the side of a block, and how far each row and column is shifted against the one before. */
const block = 26;
const shear = 3;

/** One tile of the endless map around the harbour. */
export function drawTile(zoom: number, column: number, row: number, harbour: Point): string {
  const side = tileSize * 2 ** (planZoom - zoom);
  return svg(tileSize, tileSize, drawArea({ ...inPlan({ x: column * side, y: row * side }, harbour), side }, zoom), 1);
}

/** The streets around a place, with a pin in the middle. */
export function drawMap(at: Point, harbour: Point): string {
  const { x, y } = spotOf(at, harbour);
  const side = 200;
  const pin =
    '<ellipse cx="320" cy="322" rx="14" ry="5" fill="#1F1813" fill-opacity=".3"/><path fill="#1F1813" d="M320 320c-8-18-30-32-30-56a30 30 0 0 1 60 0c0 24-22 38-30 56z"/><circle cx="320" cy="264" r="12" fill="#CB9928"/>';
  const streets = drawArea({ x: x - side / 2, y: y - side / 2, side }, planZoom + 1);
  return svg(640, 640, `<g transform="scale(${640 / tileSize})">${streets}</g>${pin}`, 1);
}

const corner = (i: number, j: number): Spot => ({
  x: block * i + 20 * Math.sin(j / 3.1 + i / 7) + 5 * Math.sin(2.3 * i) + shear * j,
  y: block * j + 16 * Math.sin(i / 2.7 + j / 9) + 5 * Math.sin(1.9 * j) - shear * i,
});
const isBuiltUp = (i: number, j: number) => Math.sin(i / 19 + 1.9) * Math.cos(j / 17) > 0.45;
const isGreen = (i: number, j: number) =>
  Math.sin(0.83 * i + 2 * Math.sin(0.4 * j)) * Math.sin(0.71 * j + 0.2 * i + 1) > (isBuiltUp(i, j) ? 0.8 : 0.5);

/** Markup of a tile's size. Whatever is left to chance comes from a block's numbers, so that neighbouring tiles meet without a seam. */
function drawArea(area: Area, zoom: number): string {
  const scale = tileSize / area.side;
  const line = (spots: Spot[]) =>
    `M${spots.map(({ x, y }) => `${((x - area.x) * scale).toFixed(1)} ${((y - area.y) * scale).toFixed(1)}`).join(' ')}`;
  const fill = (colour: string, shapes: Spot[][]) => (shapes.length ? `<path fill="${colour}" d="${shapes.map(line).join('')}"/>` : '');
  const stroke = (colour: string, width: number, lines: Spot[][]) =>
    lines.length ? `<path stroke="${colour}" stroke-width="${width.toFixed(2)}" d="${lines.map(line).join('')}"/>` : '';
  // Streets grow more slowly than the map, as on any street map.
  const streetScale = Math.max(0.3, scale ** 0.72);
  const { town, parks, houses, lanes, streets, roads } = blocksOf(area, zoom);
  const { sea, river } = waterOf(area);
  return [
    `<path fill="${colours.land}" d="M0 0h${tileSize}v${tileSize}H0z"/><g fill="none" stroke-linecap="round" stroke-linejoin="round">`,
    fill(colours.town, town),
    fill(colours.park, parks),
    fill(colours.house, houses),
    stroke('#FFFFFF', 2.2 * streetScale, lanes),
    stroke(colours.water, riverWidth * scale, river),
    stroke('#FFFFFF', 4 * streetScale, streets),
    stroke('#E6C987', 7 * streetScale, roads),
    stroke('#FAF1DD', 5.5 * streetScale, roads),
    fill(colours.water, sea),
    '</g>',
  ].join('');
}

/** The blocks that reach into an area, and the streets between them. From afar, one block stands for many. */
function blocksOf(area: Area, zoom: number) {
  const step = 2 ** Math.max(0, planZoom - 1 - zoom);
  const found: Record<'town' | 'parks' | 'houses' | 'lanes' | 'streets' | 'roads', Spot[][]> = {
    town: [],
    parks: [],
    houses: [],
    lanes: [],
    streets: [],
    roads: [],
  };
  const [columns, rows] = gridOf(area, step);
  for (const i of columns) {
    for (const j of rows) {
      const shape = [corner(i, j), corner(i + step, j), corner(i + step, j + step), corner(i, j + step)];
      const random = new Random(`${i},${j}`);
      // Seen from farther than a district, towns would be single blocks strewn at random.
      const builtUp = step <= 8 && isBuiltUp(i, j);
      const addEdge = (number: number, edge: Spot[]) => {
        const isLane = random.chance(0.8) && builtUp && step === 1;
        if (number % (12 * step) === 0) found.roads.push(edge);
        else if (number % (4 * step) === 0) found.streets.push(edge);
        else if (isLane) found.lanes.push(edge);
      };
      addEdge(j, [shape[0], shape[1]]);
      addEdge(i, [shape[0], shape[3]]);
      if (step <= 2 && isGreen(i, j)) found.parks.push(shape);
      else if (builtUp) {
        found.town.push(shape);
        if (zoom > planZoom) found.houses.push(...housesIn(shape, random));
      }
    }
  }
  return found;
}

/** The numbers of the columns and rows that cover an area, with two more all round for their bends. */
function gridOf({ x, y, side }: Area, step: number): number[][] {
  const corners = [x, x + side].flatMap(x => [y, y + side].map(y => ({ x, y })));
  const square = block ** 2 + shear ** 2;
  return [corners.map(({ x, y }) => (block * x - shear * y) / square), corners.map(({ x, y }) => (shear * x + block * y) / square)].map(
    numbers => {
      const first = Math.floor(Math.min(...numbers) / step) - 2;
      const last = Math.ceil(Math.max(...numbers) / step) + 1;
      return Array.from({ length: last - first + 1 }, (_, index) => (first + index) * step);
    },
  );
}

/** Two rows of three houses. */
function housesIn([a, b, c, d]: Spot[], random: Random): Spot[][] {
  const between = (from: Spot, to: Spot, share: number) => ({ x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share });
  const within = (across: number, down: number) => between(between(a, b, across), between(d, c, across), down);
  return [0.14, 0.4, 0.66].flatMap(left =>
    [0.14, 0.86].map(front => {
      const right = left + random.between(0.15, 0.22);
      const back = front + Math.sign(0.5 - front) * random.between(0.18, 0.3);
      return [within(left, front), within(right, front), within(right, back), within(left, back)];
    }),
  );
}

/** The sea's outline and the river's course, as far as they touch an area. */
function waterOf({ x, y, side }: Area): Record<'sea' | 'river', Spot[][]> {
  const samples = (from: number) => Array.from({ length: 97 }, (_, index) => from + ((index - 16) * side) / 64);
  const shore = samples(y).map(y => ({ x: shoreAt(y), y }));
  const river = samples(x)
    .filter(x => x < farShore)
    .map(x => ({ x, y: riverAt(x) }));
  const sea = [...shore, { x: farShore, y: y + 2 * side }, { x: farShore, y: y - side }];
  return {
    sea: x < farShore && shore.some(spot => spot.x < x + side) ? [sea] : [],
    river: river.some(spot => Math.abs(spot.y - y - side / 2) < side + riverWidth) ? [river] : [],
  };
}
