import type { BadgeSegment } from '../../src/core/records';
import { rows } from './table';

export interface BadgeFacts {
  badge_id: number;
  name: string;
  segment: BadgeSegment;
  art: string;
  colours: string[]; // edge, field, sign
  /** How many of what earn it: see `progress`. */
  rule: { of: number; what: string };
  text: string;
  hint: string;
  /** Where a local badge is earned. */
  venue?: string;
}

/** Name, segment, sign, colours, what earns it, the words on it, how to get it, and the venue of a local badge. */
const table = `
First Ring | special | ring | #7A5200 #CB9928 #FFF6E0 | 1 checkins | Your first beer has left its ring in the book. Many more may follow. | Check in a beer.
Night Shift | special | moon | #1E2B45 #2E4268 #E9C46A | 3 22-4 | Three check-ins between ten and four. The harbour lights know your name. | Check in at night.
Elevenses | special | cup | #7C3B2A #B4573C #F6E3C2 | 2 6-12 | Before noon, and why not. | Check in before noon.
Five Ways Round | beer | rainbow | #2D4A5A #3F6D82 #F2D9A0 | 5 styles | Five different styles. You are getting around. | Drink five different styles.
Style Council | beer | rainbow | #4A2F55 #6D477C #F0CBE0 | 15 styles | Fifteen different styles and an opinion on each. | Drink fifteen different styles.
Hop Scotch (Level 1) | beer | hop | #2C5A3B #3F7B50 #EBDFA8 | 5 hop | Five hoppy beers, one leg at a time. | Drink five pale ales or IPAs.
After Dark (Level 1) | beer | glass | #26180F #46301F #E6C79A | 5 dark | Five beers that no light gets through. | Drink five stouts or porters.
Pucker Up | beer | lemon | #9A3B5A #C75B7B #FBE58F | 3 sour | Three sour beers, one face. | Drink three sour beers.
Worth the Wait | beer | clock | #8A6414 #C99A2E #FFF6DA | 5 lager | Five lagers. Somebody waited eight weeks for each. | Drink five lagers.
Brother Wolbert | beer | candle | #5B2A1C #85432D #F6D28A | 3 abbey | Three abbey and farmhouse beers, in contemplation. | Drink three Belgian ales or saisons.
Cloud Watcher | beer | cloud | #3E7490 #69A3BE #FFFFFF | 3 wheat | Three wheat beers, all of them cloudy. | Drink three wheat beers.
Big Coat | beer | snow | #28404F #41667C #E6F1F4 | 3 strong | Three very strong beers. Mind the step. | Drink three strong ales.
Twenty Five Rings | special | ring | #2F5D57 #468A80 #F3E6C4 | 25 beers | Twenty-five different beers in the book. | Drink 25 different beers.
Fifty Rings | special | ring | #54305C #7C4A87 #F3D9F0 | 50 beers | Fifty different beers. Is there any table left? | Drink 50 different beers.
Out and About | venue | road | #2C5A3B #3F7B50 #EBDFA8 | 5 venues | Five different places. Your sofa misses you. | Check in at five different venues.
Harbour Pilot | venue | anchor | #1F4257 #2F6482 #F2E3BE | 15 venues | Fifteen places. You could do it in the fog. | Check in at fifteen different venues.
Passport, Please | special | globe | #7A2E24 #AB4A3B #F8E2C0 | 5 countries | Beers from five countries. | Drink beers from five countries.
Regular at the Quay | local_badges | barrel | #6A3E1B #99602E #F8E0B4 | 2 checkins | Your stool is now your stool. | Check in two beers at Quay & Barrel. | Quay & Barrel
Heron Watch | local_badges | crane | #2F4D55 #4D7984 #F4EBD2 | 2 checkins | It came in late. It always does. | Check in two beers at The Late Heron. | The Late Heron
End of the Rope | local_badges | knot | #57452E #86704E #F7EBCB | 2 checkins | You have seen both ends of the ropewalk. | Check in two beers at Ropewalk Taproom. | Ropewalk Taproom
Foghorn Volunteer | local_badges | fog | #A33C1F #D8623B #FBEBD8 | 2 checkins | You may touch it now. Once. | Check in two beers at Drumlin Taproom. | Drumlin Taproom
Keeper of the Tilt | local_badges | lighthouse | #253B63 #3E5C93 #FFE39B | 2 checkins | It leans. So do you. | Check in two beers at The Leaning Lighthouse. | The Leaning Lighthouse
Lap of Honour | local_badges | cat | #3D2B4C #644A7B #F6D6A8 | 2 checkins | The second-best cat sat on you. | Check in two beers at The Second-Best Cat. | The Second-Best Cat
`;

export const badgeFacts = rows(table).map(([name, segment, art, colours, rule, text, hint, venue], index): BadgeFacts => {
  const [of, what] = rule.split(' ');
  return {
    badge_id: index + 1,
    name,
    segment: segment as BadgeSegment,
    art,
    colours: colours.split(' '),
    rule: { of: Number(of), what },
    text,
    hint,
    venue,
  };
});
