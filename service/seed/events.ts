/** `link` is the organiser's page. */
interface EventRow {
  /**
   * Also the key by which other seeding finds an event: the check-ins look up "Tap Takeover:
   * Hollin Yard" by this exact text, so a renamed event has to be renamed there too.
   */
  name: string;
  /**
   * The venue's name as plain text, which the compiler cannot check against the venues that exist.
   * It may equal the event's own name, as with Skerry Beer Days, which is both.
   */
  venue: string;
  /** Days from today and the time of day, or "now" for one that is going on. */
  start: [days: number, hour: number] | 'now';
  /** None for an open end. */
  hours?: number;
  /**
   * A blank line, written as \n\n, separates paragraphs; the quiz and the foghorn evening have two
   * of them.
   */
  text: string;
  /**
   * Left out for events without a page of their own; row then sets it to undefined, so readers
   * must expect that.
   */
  link?: string;
}

/**
 * Turns positional arguments into an EventRow, which keeps the table short. The hours come before
 * the text and cannot be skipped: an event with an open end has to pass undefined in their place,
 * as Vinyl and Bitter does, or the text would land in the wrong parameter. Only the link at the
 * end may be left off.
 */
const row = (name: string, venue: string, start: EventRow['start'], hours: number | undefined, text: string, link?: string): EventRow => ({
  name,
  venue,
  start,
  hours,
  text,
  link,
});

/**
 * The rows are not in order of date, so nothing may take the first as the next to come. Days count
 * from today and negative ones are past: [-16, 19] is seven in the evening 16 days ago. Hours of
 * the day may be fractions, so 21.5 is half past nine. A length may run past midnight or over
 * several days: Lighthouse by Lantern starts at 21 and lasts 5 hours, until two at night, and
 * Skerry Beer Days starts at noon on day 9 and lasts 54, until six in the evening on day 11.
 */
export const eventTable: EventRow[] = [
  row('Tap Takeover: Hollin Yard', 'The Late Heron', 'now', 6, 'Eight taps, one yard, and the dog if he feels like it.'),
  row('Slow Lager Tasting', 'Quay & Barrel', 'now', 8, 'No phones, no hurry, four lagers in the right order.'),
  row(
    'Skerry Beer Days',
    'Skerry Beer Days',
    [9, 12],
    54,
    'Thirty breweries on Harbour Green. If it rains, thirty breweries in the boat museum.',
    'https://skerrymouth.example/beer-days',
  ),
  row(
    'Pub Quiz With Tilde',
    'Three Wet Dogs',
    [1, 20],
    3,
    'Six rounds. One of them is about rivers. It is always about rivers.\n\nTeams of up to five. Dogs count as half a person.',
  ),
  row(
    'Foghorn Sounding',
    'Drumlin Taproom',
    [3, 19],
    4,
    'Once a month we are allowed to press the button. Earplugs and hazy beer provided.\n\nThe horn sounds at eight sharp.',
    'https://drumlin.example/foghorn',
  ),
  row('Bottles From the Back Shelf', 'Bottle & Barometer', [5, 18.5], 3, 'Old vintages, small glasses, long stories.'),
  row('Meet the Eldest Daughter', 'Boathouse Bar', [6, 17], 5, 'The imperial stout of the year, and its maker, who is also called that.'),
  row('Cat Portrait Night', 'The Second-Best Cat', [12, 19], 3, 'Bring a pencil. She will not hold still.'),
  row('Lighthouse by Lantern', 'The Leaning Lighthouse', [15, 21], 5, 'All the lights out, all the taps on.'),
  row('Winter Coat Party', 'The Depot', [-16, 19], 6, 'Strong ales and a coat stand under great strain.'),
  row('Oysters and Stout', 'Salt & Mortar', [-7, 18], 4, 'Four of each.'),

  row('Mussels on a Monday', 'Oyster Shed No. 4', [2, 18], 3, 'A bucket for two and a witbier each. Bibs are compulsory.'),
  row('Vinyl and Bitter', 'The Tin Whistle', [2, 20], undefined, 'Bring one record. We play it all, including the bad side.'),
  row('Silent Reading Hour', 'The Overdue Book', [3, 17], 2, 'One hour, one pint, one book. Whispering only to order.'),
  row(
    'Ropewalk Cellar Tour',
    'Ropewalk Taproom',
    [4, 15],
    2,
    'Forty steps down, six samples, forty-six steps up.',
    'https://ropewalk.example/tours',
  ),
  row('Open Mic, Closed Windows', 'The Foggy Notion', [4, 20], 4, 'Out of respect for the neighbours.'),
  row('Cheese, Mostly', 'Grape, Grain & Gossip', [5, 19], 2, 'Seven cheeses and the beers that they deserve.'),
  row('Bowling for Barrels', 'Slow Lane Bowling', [6, 19], 3, 'The first strike of each team pours the next round.'),
  row('Sunday Roast, Smoked Porter', 'Pillar of Salt', [7, 13], 4, 'Until the last potato.'),
  row('Night Market Pairings', 'Night Market', [7, 18], 5, 'Five stalls, five small beers, one very long table.'),
  row('The Last Ferry Party', 'The Last Ferry Missed', [8, 22], undefined, 'You have missed it already. Stay.'),
  row('Homebrew Swap', 'Allotment 17', [8, 14], 3, 'Bring three bottles, take three bottles, blame nobody.'),
  row('Sour Hour', 'Half Past Nine', [10, 21.5], 1, 'It begins, of course, at half past nine.'),
  row('Harbour Shanties', 'The Unsinkable', [10, 20], 3, 'All twelve verses. Choruses are not optional.'),
  row('Film and a Pint: The Lighthouse Keepers', 'Harbour Cinema', [11, 20], 2, 'Black and white, like the stout.'),
  row('Chilli and Pale Ale', 'Smoke on the Quay', [13, 18], 4, 'Four heats. Milk is sold at the bar, without judgement.'),
  row('Beginners’ Tasting', 'Cask & Compass', [14, 18], 2, 'What is a hop, where does the foam come from, and other good questions.'),
  row('Wild Yeast Walk', 'Lock Cottage Garden', [16, 11], 3, 'We look for it along the canal, and then drink some that was found earlier.'),
  row('Board Games and Barley Wine', 'Board Game Attic', [17, 19], 4, 'Short rules, long beers.'),
  row('Harvest Table', 'Windmill Inn', [18, 17], 5, 'One table through the whole garden. Bring a jumper.'),
  row('Goose Race', 'The Wayward Goose', [20, 15], 2, 'No geese are hurried. That is the difficulty.'),
  row('Regatta Breakfast', 'Museum of Small Boats', [21, 9], 3, 'Kippers, coffee stout, and a good view of other people rowing.'),
  row('Smoke Signals', 'The Signal Box', [24, 18], 5, 'Everything smoked: the beer, the cheese, the stationmaster.'),
  row(
    'Castle Cask Weekend',
    'The Draughty Castle',
    [26, 12],
    30,
    'Sixteen casks and, at last, a use for the dungeon.',
    'https://draughtycastle.example/casks',
  ),
];

/** The weekly quiz goes back a long way. */
export const quizTopics =
  'Rivers Lighthouses Cheese Knots Moons Capitals Sandwiches Owls Bridges Shipwrecks Soup Clouds Islands Hats Volcanoes Ferries Mustard Tides Trains Beards Maps Wool Thunder Apples Anchors Foghorns Queens Puddles Gulls'.split(
    ' ',
  );
