/*
 * Describes the settings in which a beer can be photographed: colours for the air, the lights and
 * the table, and a function that draws what is far away. drawScene picks one entry, turns the
 * colours into gradients and calls far with its own random generator. The number of draws made in
 * far therefore shifts whatever the scene draws afterwards. Many shapes start at -20 and run past
 * 650, so that the blur laid over them doesn't thin out at the picture's sides.
 */
import type { Random } from '../world/random';

interface Place {
  /**
   * Left out for indoor places; drawScene reads a missing value as false.
   */
  outside?: true;
  /**
   * From top to bottom. At least two colours are needed, here and for the table, because fade()
   * divides by their number less one.
   */
  air: string[];
  lights: string[];
  table: string[];
  /** What stands far behind the table. */
  far: (random: Random) => string;
}

const shelves = (random: Random) =>
  [60, 150, 240]
    .map(
      y =>
        `<path d="M-20 ${y}h690v9H-20z" fill="#000" fill-opacity=".45"/>` +
        Array.from({ length: 16 }, (_, i) => {
          // Drawn first because both the top and the height need it: the foot must stand on the
          // board at y. With steps of 42, a shift of at most 12 and a width of at most 22,
          // neighbours don't touch.
          const height = random.integer(34, 62);
          return `<rect x="${i * 42 + random.integer(0, 12)}" y="${y - height}" width="${random.integer(14, 22)}" height="${height}" rx="6" fill="${random.pick(['#A4501F', '#4E7A4C', '#C98A2F', '#3D6A7E', '#E0B45A', '#7A2E24'])}" fill-opacity=".75"/>`;
        }).join(''),
    )
    .join('');

const street = (random: Random) =>
  Array.from(
    { length: 8 },
    (_, i) =>
      `<rect x="${i * 90 - 20}" y="${random.integer(10, 130)}" width="84" height="300" fill="${random.pick(['#14202C', '#22384A', '#2C2A34', '#1A2A30'])}"/><rect x="${i * 90 + 6}" y="${random.integer(130, 200)}" width="26" height="34" fill="#F0B25E" fill-opacity="${random.pick([0.2, 0.7])}"/>`,
  ).join('');

const harbour = (random: Random) => {
  // The reflection and the tower are placed from the sun's x, so they move along with it.
  const sun = random.integer(60, 260);
  const houses = Array.from({ length: 7 }, (_, i) => {
    // The wall's top must stay above 212, as the path writes a minus sign before the difference.
    const [x, top] = [390 + i * 42, random.integer(142, 168)];
    return `<path d="M${x} 212v-${212 - top}l20-20 20 20v${212 - top}z" fill="${random.pick(['#243650', '#2F3D55', '#3A3A52'])}"/><path d="M${x + 14} ${top + 12}h10v12h-10z" fill="#FFD68A"/>`;
  }).join('');
  return (
    `<circle cx="${sun}" cy="186" r="34" fill="#FFEDB8"/><path d="M-20 210h700v120H-20z" fill="#3A5878"/>` +
    `<path d="M${sun - 46} 222h92M${sun - 30} 238h60M${sun - 40} 254h80M${sun - 22} 270h44" stroke="#FFDD9A" stroke-width="8" stroke-linecap="round"/>${houses}` +
    `<path d="M${sun + 112} 212l7-104h18l7 104zM${sun + 116} 106v-16h24v16z" fill="#2A2F47"/><path d="M${sun + 120} 92h16v12h-16z" fill="#FFF2C0"/>`
  );
};

const garden = (random: Random) =>
  Array.from(
    { length: 26 },
    () =>
      `<ellipse cx="${random.integer(0, 650)}" cy="${random.integer(20, 290)}" rx="${random.integer(26, 80)}" ry="${random.integer(20, 60)}" fill="${random.pick(['#4E7A3A', '#7FAE52', '#35592E', '#A9C968', '#5F8F42'])}" fill-opacity=".8"/>`,
  ).join('');

const panes = () =>
  '<path d="M60-20h240v262H60zM340-20h240v262H340z" fill="#8FB4D0" fill-opacity=".75"/><path d="M60 150q120-40 240 0v92H60zM340 140q120 30 240-10v112H340z" fill="#54748C"/><path d="M180-20v262M460-20v262M60 112h240M340 112h240" stroke="#1A242E" stroke-width="11"/><path d="M30 240h580v20H30z" fill="#1A242E"/>';

const sea = (random: Random) =>
  `<path d="M-20 150h700v170H-20z" fill="#5FA0B5"/><path d="M-20 190h700v14H-20zM-20 222h700v8H-20z" fill="#A6D2DC" fill-opacity=".7"/><path d="M-20 250h700v80H-20z" fill="#EBD9AE"/><path d="M${random.integer(20, 560)} 250l56-98 56 98z" fill="${random.pick(['#D9573C', '#2F6482', '#E9A23B', '#F7F1E2'])}"/>`;

/**
 * Four places are indoors and three outside. drawScene filters by that, so at least one of either
 * kind has to remain.
 */
export const places: Place[] = [
  {
    air: ['#1D110B', '#5A3018', '#331A0D'],
    lights: ['#F2B75A', '#F6D28C', '#D9783A', '#E8A24A'],
    table: ['#8A5028', '#2B150A'],
    far: shelves,
  },
  {
    air: ['#16222F', '#27404F', '#2A1F1C'],
    lights: ['#F0B25E', '#7FB2C9', '#E36F45', '#F3D9A2'],
    table: ['#74482A', '#24140C'],
    far: street,
  },
  { air: ['#37456B', '#E0906A', '#F3C583'], lights: ['#FFE0A6', '#FFC27A'], table: ['#94735A', '#3B2A20'], far: harbour, outside: true },
  {
    air: ['#E6EFBF', '#A8C272', '#5E8444'],
    lights: ['#FFFBE0', '#F3F2B0', '#D9EBA0'],
    table: ['#C49664', '#7A5232'],
    far: garden,
    outside: true,
  },
  { air: ['#26333F', '#33495A', '#1C242E'], lights: ['#F4C777', '#A9C8DD', '#E58E4E'], table: ['#6B4A36', '#20140D'], far: panes },
  { air: ['#4A1B1B', '#8A3A2A', '#3A1512'], lights: ['#F7C56E', '#F09A5A', '#F9E0A4'], table: ['#5A3524', '#1B0E08'], far: shelves },
  { air: ['#BFE0EA', '#DDEFF2', '#BFE0EA'], lights: ['#FFFFFF', '#FFF6DA'], table: ['#D8B98C', '#9A7448'], far: sea, outside: true },
];
