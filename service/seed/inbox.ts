/*
 * Prepares what demo's inbox draws on: a read mark, venue alerts, fresh taps, a conversation, news
 * and promotions. Times are counted back from the start of the world, so the same items are recent
 * at each start. The conversation rewrites a check-in that exists already, so the check-ins have
 * to be seeded first.
 */
import { day, hour, minute } from '../world/time';
import type { World } from '../world/world';
import { mention } from './checkins';
import { lookup } from './lookup';

/** Creates the news and promotions, and what else demo needs for an inbox row of every kind. */
export function seedInbox(world: World): void {
  const { person, beer, venue } = lookup(world);
  const demo = person('demo');
  // Takes fractions, and negative numbers for the future: daysAgo(-5) is five days from now.
  const daysAgo = (days: number) => world.started - days * day;
  // The mark lies twelve hours back, so that some items fall on each side of it: the first news
  // item, 0.2 days old, is newer, and the one of three days ago is older.
  demo.inboxReadAt = daysAgo(0.5);

  demo.venueAlerts.set(venue('The Depot').venue_id, 'beers');
  demo.venueAlerts.set(venue('Drumlin Taproom').venue_id, 'all');
  demo.venueAlerts.set(venue('Bottle & Barometer').venue_id, 'all');
  demo.venueAlerts.set(venue('Three Wet Dogs').venue_id, 'events');
  // Three hours ago is later than the read mark, and demo has just been given the "beers" alert
  // for this venue.
  venue('The Depot').taps[0].since = world.started - 3 * hour;
  // New on its menu, but in nobody's inbox.
  venue('Quay & Barrel').taps[0].since = world.started - 20 * minute;

  addConversation(world);

  // Replaces whatever news the world had, and lists the items newest first.
  world.news = [
    {
      title: 'Skerry Beer Days are back',
      text: 'Thirty breweries, three days & one tent that has been promised not to leak. See who is pouring on Harbour Green.',
      picture: '/pictures/badges/16',
      link: 'https://skerrymouth.example/beer-days',
      at: daysAgo(0.2),
    },
    {
      title: 'Slow Thaw Week has begun',
      text: 'Vesper, Drumlin and half the harbour have a bock on. Our list of them is on the Discover tab.',
      picture: `/pictures/beers/${beer('Slow Thaw').bid}`,
      link: '',
      at: daysAgo(3),
    },
    {
      title: 'How to rate a beer',
      text: 'There is no wrong answer, but there are quarters. A short guide for anybody stuck between 3.5 and 4.',
      picture: '/pictures/badges/1',
      link: 'https://skerrymouth.example/ratings',
      at: daysAgo(16),
    },
  ];

  // One promotion is running, from two days ago to five days ahead, and one ended three days ago,
  // so both states can be seen. The descriptions and legal texts are HTML, unlike the plain text
  // of the news.
  world.promotions = [
    {
      promo_id: 1,
      name: 'Wheat Week',
      description:
        '<p>You checked in a wheat beer during <b>Wheat Week</b>. Show this page at any <a rel="link-out" href="https://skerrymouth.example/wheat-week/bars">bar that takes part</a>, and the pretzel is on the house.</p>',
      legal: '<p>One pretzel for each guest, while the baker is awake. Please drink responsibly.</p>',
      picture: '/pictures/badges/11',
      link: { text: 'Find a Pretzel', url: 'https://skerrymouth.example/wheat-week' },
      family: 'wheat',
      start: daysAgo(2),
      end: daysAgo(-5),
    },
    {
      promo_id: 2,
      name: 'Dark Nights at the Harbour',
      description: '<p>A dark beer on a dark night: you were in the draw for a ride on the <i>last ferry</i>.</p>',
      legal: '<p>The draw has taken place. The winner has been told, and has missed the ferry.</p>',
      picture: '/pictures/badges/7',
      family: 'dark',
      start: daysAgo(6),
      end: daysAgo(3),
    },
  ];
}

/** A check-in of yesterday that mentions demo, with a comment by demo, the author's answer, and a comment that mentions demo. */
function addConversation(world: World): void {
  const { person } = lookup(world);
  const [demo, author] = [person('demo'), person('hanakimura')];
  // Takes the first match in the order that checkinsOf returns. Being more than a day old, it
  // leaves room for the comments below, which follow after 10, 20 and 30 minutes.
  const checkin = world.checkinsOf(author).find(one => one.at < world.started - day);
  if (!checkin) throw new Error(`${author.user_name} has no check-in older than a day`);
  // Overwrites the text and mentions that the random pass may have put there; the assignment below
  // does the same to the comments.
  Object.assign(checkin, mention('Drew the glass twice. @ drank the model.', demo));
  checkin.comments = [
    { by: demo, text: 'It was getting warm.', mentions: [] },
    { by: author, text: 'It was holding a pose.', mentions: [] },
    { by: person('tomasweil'), ...mention('Next round is on @ then.', demo) },
  ].map((comment, index) => ({ ...comment, comment_id: world.nextId(), at: checkin.at + (index + 1) * 10 * minute }));
}
