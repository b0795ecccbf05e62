/*
 * Derives a venue's public details from its name, category, id and verified flag, without storing
 * anything. `venueFacts` looks up the text by name and the week by category, and has `openingDay`
 * turn each day of that week into API records. Links and features vary with the id, so the same
 * venue gets the same facts on each call.
 */
import type { OpeningDay, VenueContact } from '../../src/core/records';
import { slug } from '../format';
import type { Venue } from './types';

/** What a venue publishes about itself. */
export interface VenueFacts {
  /**
   * Looked up by the exact venue name, verified or not; empty for a name that has no text.
   */
  text: string;
  /**
   * Empty for unverified venues and for festivals.
   */
  telephone: string;
  contact: VenueContact;
  /**
   * Seven days from Monday on, or an empty list if the venue is unverified or its category has no
   * week, as with 'Festival'.
   */
  hours: OpeningDay[];
  features: string[];
  payments: string[];
}

/**
 * Must start on Monday, like the strings in `weeks`, because `openingDay` pairs the two by index.
 */
const weekdays = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'];

/** By category, from Monday on. "-" is a closed day, and "+" joins the periods of one day. */
const weeks: Record<string, string> = {
  Pub: '12-23 12-23 12-23 12-23 12-1 11-1 12-22:30',
  Bar: '- 17-0 17-0 17-0 17-2 15-2 15-23',
  Brewery: '- 16-22 16-22 16-23 11-14:30+17-23:30 11-14:30+17-23:30 12-20',
  'Bottle Shop': '10-19 10-19 10-19 10-20 10-20 9:30-18 -',
  Restaurant: '- - 12-14:30+18-22 12-14:30+18-22 12-14:30+18-23 12-23 12-16',
};

export const features = ['Dog Friendly', 'Outdoor Seating', 'Kitchen', 'Growler Fills', 'Wheelchair Accessible', 'Free Wi-Fi'];

const texts: Record<string, string> = {
  'Quay & Barrel':
    'The oldest door on the quay, and it still sticks. Fourteen taps, two hand pumps and a fire that has not been out since October. ' +
    'The high-water marks on the wall are real. So is the cat. We keep a table free for whoever has missed the last ferry.',
  'The Late Heron': 'Up the steps, second landing. Small room, long list.',
  'Ropewalk Taproom': 'Ninety metres long and four wide. They made rope here; we make you walk to the bar.',
  'Drumlin Taproom':
    'Our taproom under the old foghorn, ten steps from the tanks. Whatever was kegged this week is on by Friday, and the garden is ' +
    'open whenever you can see the end of it. Dogs, children and opinions about haze are welcome until nine.',
  'The Depot': 'Where the trams slept. Long tables, strong ales and a coat stand.',
  'Hollin Yard': 'A farmyard with a bar in it. Mind the dog, he is in charge.',
  'The Leaning Lighthouse': 'Three degrees off upright since 1911. Hold on to your glass.',
  'Bottle & Barometer': 'Six hundred bottles and one instrument that always says "change". Drink in or take away.',
  'Three Wet Dogs': 'Towels by the door, quiz on Sundays.',
  'Boathouse Bar': 'At the foot of the slipway. Check the tide table before you choose a seat.',
  'The Second-Best Cat': 'Small batches, soft chairs. The best cat lives next door.',
  'Skerry Beer Days': 'Thirty breweries, one green. Your glass is your ticket.',
  'The Overdue Book': 'A quiet bar in the old reading room. No fines.',
  'Salt & Mortar': 'Fish from the boats, beer to go with it.',
  'The Signal Box': 'The end of the line, with levers.',
};

export const isFestival = (venue: Venue): boolean => venue.category === 'Festival';

/** Only verified venues publish hours and details. The others have links, unless they are private homes. */
export function venueFacts(venue: Venue): VenueFacts {
  const { venue_id: id, verified } = venue;
  const handle = slug(venue.name);
  // A verified venue that is no home gets each link. An unverified one depends on its id: 1002
  // divides by 2 but not by 4, so it has a Twitter name, a Facebook page and a website, but no
  // Yelp entry.
  const link = (text: string, everyNth: number) => (!venue.home && (verified || id % everyNth === 0) ? text : '');
  return {
    text: texts[venue.name] ?? '',
    // Numbers from the range that is reserved for fiction.
    telephone: verified && !isFestival(venue) ? `01632 960${id}` : '',
    contact: {
      twitter: link(`@skerry_${id}`, 2),
      yelp: link(`${handle}-skerrymouth`, 4),
      facebook: link(`${handle}-skerrymouth`, 2),
      venue_url: link(`https://${handle}.example`, 2),
    },
    hours: verified ? (weeks[venue.category]?.split(' ').map(openingDay) ?? []) : [],
    features: verified ? features.filter((_, index) => (id + index) % 3 > 0) : [],
    payments: verified ? ['Cash', 'Credit Card', 'Contactless'] : [],
  };
}

/**
 * Serves as the callback of `map`, so `index` is the day's place in the week. '11-14:30+17-23:30'
 * gives two periods, 11:00:00 to 14:30:00 and 17:00:00 to 23:30:00.
 */
function openingDay(periods: string, index: number): OpeningDay {
  // Adds the missing minutes, then seconds, then a leading zero: '9:30' becomes '09:30:00' and '0'
  // becomes '00:00:00'.
  const clock = (time: string) => `${time.includes(':') ? time : `${time}:00`}:00`.padStart(8, '0');
  const hours = (periods === '-' ? [] : periods.split('+')).map(period => {
    // An end that is earlier than its start, as in '17-2', falls after midnight but stays with the
    // day on which the period began.
    const [start_time, end_time] = period.split('-').map(clock);
    return { start_time, end_time };
  });
  // A closed day is still listed, with no periods and `is_open` false, so the week keeps its seven
  // entries.
  return { day_name: weekdays[index], is_open: hours.length > 0, hours };
}
