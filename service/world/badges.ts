/*
 * Turns a hand-written text table into the badge records that earning works from. The table is
 * parsed once, when the module loads: `rows` yields the cells of each row, and the mapping at the
 * end splits rule, colours and optional marks into typed fields and links a badge to its pack. Ids
 * and default ages come from a row's position, so the order of the table is part of the data. In
 * earning.ts, `due` filters the result by id, venue and rule to find what a check-in brings.
 */
import type { BadgeSegment } from '../../src/core/records';
import { rows } from './table';

/**
 * One parsed row. `due` in earning.ts decides by `badge_id`, `venue` and `rule`. For a badge with
 * a `venue` it counts just the check-ins at a place of exactly that name, so the cell has to match
 * the venue's name letter for letter.
 */
export interface BadgeFacts {
  /**
   * Row position plus one, so First Ring is 1 and Night Shift is 2. A row put in higher up
   * renumbers the badges below it, and `due` recognises a badge that a person already has by this
   * number alone, so new rows belong at the end.
   */
  badge_id: number;
  /**
   * history.ts looks up "Night Shift" by this name and expects to find it; renaming that row makes
   * filling the history throw.
   */
  name: string;
  /**
   * Cast from the table's second cell without a check, so the compiler does not notice a misspelt
   * segment.
   */
  segment: BadgeSegment;
  /**
   * Not unique: First Ring and Hundred Rings both have "ring", so it cannot identify a badge.
   */
  art: string;
  /**
   * Split at single spaces. Two spaces in a row in the cell would add an empty entry and shift the
   * colours after it.
   */
  colours: string[]; // edge, field, sign
  /** How many of what earn it: see `measure` in the badge rules. */
  rule: { of: number; what: string };
  /** "#" stands for the number that the level took. */
  text: string;
  /** HTML. "~" stands for "more", once there is a level. */
  hint: string;
  /** Where a local badge is earned. */
  venue?: string;
  /** How often it can be earned, each time with `rule.of` more. */
  levels: number;
  /**
   * Undefined for a row without a `pack:` mark, because `Number(undefined)` is NaN and equals no
   * `pack_id`. A number that `packs` lacks ends the same way, without an error.
   */
  pack?: BadgePack;
  /** Days before the service's start. */
  made: number;
  /**
   * Taken from a `retired:` mark, so "retired:70" gives 70, and undefined without one. Test for
   * undefined rather than for truth, since "retired:0" would give 0.
   */
  retired?: number;
  /**
   * This flag and `isUntracked` are set when their word occurs anywhere in the marks cell, so a
   * notice must not use "sponsored" or "untracked" in its wording.
   */
  isSponsored: boolean;
  /** Nobody is told how far they are. */
  isUntracked: boolean;
  /** A change that its owners should know of. */
  notice?: string;
}

/**
 * Badges of one pack point to the same object in `packs`, not to copies, so they can be grouped by
 * identity and a change to it shows on all of them.
 */
export interface BadgePack {
  /**
   * The number that a row names in its `pack:` mark.
   */
  pack_id: number;
  name: string;
}

/**
 * Has to stand above `badgeFacts`, whose mapping runs at load and searches this array; a `const`
 * cannot be read before its own line has run.
 */
const packs: BadgePack[] = [
  { pack_id: 1, name: 'Coast Path' },
  { pack_id: 2, name: 'Ferry Timetable' },
];

/** Name, segment, sign, colours, what earns it, the words on it, how to get it, the venue of a local badge, and marks such as "levels:10". */
const table = `
First Ring | special | ring | #7A5200 #CB9928 #FFF6E0 | 1 checkins | Your first beer has left its ring in the book. Many more may follow. | Check in a beer.
Night Shift | special | moon | #1E2B45 #2E4268 #E9C46A | 3 22-4 | Three check-ins between ten and four. The harbour lights know your name. | Check in at night.
Elevenses | special | cup | #7C3B2A #B4573C #F6E3C2 | 2 6-12 | Before noon, and why not. | Check in before noon. | | retired:70
Five Ways Round | beer | rainbow | #2D4A5A #3F6D82 #F2D9A0 | 5 styles | Five different styles. You are getting around. | Drink five different styles.
Style Council | beer | rainbow | #4A2F55 #6D477C #F0CBE0 | 35 styles | Thirty-five different styles and an opinion on each. | Drink 35 different styles.
Hop Scotch | beer | hop | #2C5A3B #3F7B50 #EBDFA8 | 5 hop | # hoppy beers, one leg at a time. | Drink five ~pale ales or IPAs. | | levels:10
After Dark | beer | glass | #26180F #46301F #E6C79A | 5 dark | # beers that no light gets through. | Drink five ~stouts or porters. | | levels:10
Pucker Up | beer | lemon | #9A3B5A #C75B7B #FBE58F | 3 sour | Three sour beers, one face. | Drink three sour beers. | | notice:Fruited sours count towards this badge now.
Worth the Wait | beer | clock | #8A6414 #C99A2E #FFF6DA | 10 lager | Ten lagers. Somebody waited eight weeks for each. | Drink ten lagers.
Brother Wolbert | beer | candle | #5B2A1C #85432D #F6D28A | 3 abbey | Three abbey and farmhouse beers, in contemplation. | Drink three Belgian ales or saisons.
Cloud Watcher | beer | cloud | #3E7490 #69A3BE #FFFFFF | 3 wheat | Three wheat beers, all of them cloudy. | Drink three wheat beers.
Big Coat | beer | snow | #28404F #41667C #E6F1F4 | 3 strong | Three very strong beers. Mind the step. | Drink three strong ales.
Twenty Five Rings | special | ring | #2F5D57 #468A80 #F3E6C4 | 25 beers | Twenty-five different beers in the book. | Drink 25 different beers.
Fifty Rings | special | ring | #54305C #7C4A87 #F3D9F0 | 50 beers | Fifty different beers. Is there any table left? | Drink 50 different beers.
Out and About | venue | road | #2C5A3B #3F7B50 #EBDFA8 | 10 venues | # different places. Your sofa misses you. | Check in at ten ~different places. | | levels:5
Harbour Pilot | venue | anchor | #1F4257 #2F6482 #F2E3BE | 15 venues | Fifteen places. You could do it in the fog. | Check in at fifteen different venues.
Passport, Please | special | globe | #7A2E24 #AB4A3B #F8E2C0 | 5 countries | Beers from five countries. | Drink beers from five countries.
Regular at the Quay | local_badges | barrel | #6A3E1B #99602E #F8E0B4 | 2 checkins | Your stool is now your stool. | Check in two beers at Quay & Barrel. | Quay & Barrel
Heron Watch | local_badges | crane | #2F4D55 #4D7984 #F4EBD2 | 1 checkins | It came in late. It always does. | Check in a beer at The Late Heron. | The Late Heron
End of the Rope | local_badges | knot | #57452E #86704E #F7EBCB | 2 checkins | You have seen both ends of the ropewalk. | Check in two beers at Ropewalk Taproom. | Ropewalk Taproom
Foghorn Volunteer | local_badges | fog | #A33C1F #D8623B #FBEBD8 | 2 checkins | You may touch it now. Once. | Check in two beers at Drumlin Taproom. | Drumlin Taproom
Keeper of the Tilt | local_badges | lighthouse | #253B63 #3E5C93 #FFE39B | 1 checkins | It leans. So do you. | Check in a beer at The Leaning Lighthouse. | The Leaning Lighthouse
Lap of Honour | local_badges | cat | #3D2B4C #644A7B #F6D6A8 | 2 checkins | The second-best cat sat on you. | Check in two beers at The Second-Best Cat. | The Second-Best Cat
Hundred Rings | special | ring | #26415A #3E6386 #F5E2B8 | 100 beers | A hundred different beers. Buy a bigger table. | Drink 100 different beers.
All Week Long | special | sun | #8A4B16 #C4762B #FFF0CF | 7 weekdays | A beer on every day of the week, though not in the same one. | Check in on each day of the week.
Any Old Glass | special | glass | #35506A #557A9C #F3E8D2 | 4 servings | Four ways to be served, and you said yes to all of them. | Drink from draft, bottle, can and whatever else there is.
Past Your Stop | special | clock | #2C2440 #4D3F6E #E8D9A8 | 20 0-3 | You know what you did. | This one finds you. | | untracked
Street by Street | venue | house | #6B3A2A #9A5A42 #F7E6CC | 6 streets | Six streets of Skerrymouth, and a beer on each. | Check in on six different streets.
Full Foghorn | beer | fog | #7A2F1B #B3523A #FBE6D4 | 3 by Drumlin Beerworks | Three beers from the hill. Please do not touch the horn. | Drink three beers of <a rel="link-out" href="https://quorvel.example/drumlin">Drumlin Beerworks</a>. | | sponsored
Malt and Pepper | beer | barrel | #5E3A17 #8C5D2B #F7DFB4 | 5 malt | # malty ales and a warm feeling. | Drink five ~bitters, milds, red or brown ales. | | levels:10, made:45
Low Tide | beer | shell | #2E5B63 #4F8A94 #F8EBCF | 8 light | Eight small beers. You could still ride home. | Drink eight beers of up to 4.5 %. | | made:0.01
Low Beam | venue | hat | #3B2A1A #654A2E #F4DCB0 | 8 at Pub | Eight pubs, one bump on the head. | Check in at eight different pubs. | | pack:1
High Stool | venue | chair | #4A2440 #74406A #F3D3E6 | 2 at Bar | Two bars, both feet off the floor. | Check in at two different bars. | | pack:1
Warm Mash | venue | kettle | #6A4A12 #9C7426 #FFF0C8 | 5 at Brewery | Five breweries, and it always smells of breakfast. | Check in at five different breweries. | | pack:1
Paper Bag | venue | bottle | #2A4B3C #46755F #E9EBC8 | 3 at Bottle Shop | Three bottle shops. It clinked all the way home. | Check in at three different bottle shops. | | pack:1
Clean Plate | venue | spoon | #7A2E3A #A84E5C #FBE3D6 | 3 at Restaurant,Seafood Restaurant,Bistro,Pizza Place | Three restaurants, for the food of course. | Check in at three different restaurants. | | pack:1
Sand in the Glass | venue | gull | #2F5F74 #5B93AA #FFF5DC | 4 at Beach,Park,Garden,Beer Garden,Campground | Four places without a roof. | Check in at four places outdoors. | | pack:1
Crumbs | venue | cup | #7B5236 #A97B57 #FFF0DA | 4 at Café,Tea Room,Bakery | Four cafés, where you did not have coffee. | Check in at four cafés, tea rooms or bakeries. | | pack:1
Encore | venue | keys | #23283D #444C70 #EBD9F4 | 2 at Music Venue,Nightclub,Cinema,Stadium | Two shows, and a beer in a plastic cup. | Check in at two places with a stage, a screen or a pitch. | | pack:1
Eleven Brothers | beer | candle | #5A3216 #8B5630 #F9E0AE | 1 from Belgium | A Belgian. Brother Eleven nods. | Drink a beer from Belgium. | | pack:2
The Bell Rings | beer | bell | #24466B #44709E #F6E7B8 | 2 from Czech Republic | Two Czechs. You heard the bell both times. | Drink two beers from the Czech Republic. | | pack:2
No Hurry | beer | wheat | #6B5A14 #99852B #FFF7D0 | 2 from Germany | Two Germans, brewed without haste. | Drink two beers from Germany. | | pack:2
Against the Wind | beer | wheel | #2B5A55 #4A8A83 #F1F0D4 | 1 from Denmark | A Dane and a headwind. | Drink a beer from Denmark. | | pack:2
Grand Soft Day | beer | rain | #3A4A2C #617A4B #EAF0D2 | 1 from Ireland | An Irish beer. It rained. | Drink a beer from Ireland. | | pack:2
Elk Crossing | beer | snail | #2F4263 #54709C #FBE9B6 | 2 from Sweden | Two Swedes. The elk is across. | Drink two beers from Sweden. | | pack:2
`;

/**
 * Cells are matched by position. A badge with marks but no venue therefore needs an empty venue
 * cell, as in "| | retired:70", and `|| undefined` turns that cell into a missing venue. Rows that
 * end earlier get empty marks by default.
 */
export const badgeFacts = rows(table).map(([name, segment, art, colours, rule, text, hint, venue, marks = ''], index): BadgeFacts => {
  // Splits "3 22-4" into 3 and "22-4", which `progress` in earning.ts reads as the hours from 22
  // up to but not including 4. A rule without a leading number and a space matches nothing, and
  // destructuring the null then throws while the module loads.
  const [, of, what] = /^(\d+) (.+)$/.exec(rule)!;
  // Finds the value after `key:` at the start of the cell or after a comma and a space. With
  // "levels:10, made:45", `mark('made')` gives "45" and `mark('pack')` gives undefined. The value
  // ends at the next comma, so a notice cannot contain one.
  const mark = (key: string) => new RegExp(`(?:^|, )${key}:([^,]+)`).exec(marks)?.[1];
  // Without a `made:` mark the age falls by 23 days a row: the first badge gets 1400, the tenth
  // 1400 - 23 * 9 = 1193. From the 62nd row on it would drop below zero, so such rows need a mark
  // of their own.
  return {
    badge_id: index + 1,
    name,
    segment: segment as BadgeSegment,
    art,
    colours: colours.split(' '),
    rule: { of: Number(of), what },
    text,
    hint,
    venue: venue || undefined,
    levels: Number(mark('levels') ?? 1),
    pack: packs.find(pack => pack.pack_id === Number(mark('pack'))),
    made: Number(mark('made') ?? 1400 - 23 * index),
    retired: mark('retired') ? Number(mark('retired')) : undefined,
    isSponsored: marks.includes('sponsored'),
    isUntracked: marks.includes('untracked'),
    notice: mark('notice'),
  };
});
