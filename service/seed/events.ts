/** Name, venue, days from now, hours long, in a sentence. */
export const eventTable: [string, string, number, number, string][] = [
  ['Tap Takeover: Hollin Yard', 'The Late Heron', -0.1, 6, 'Eight taps, one yard, and the dog if he feels like it.'],
  ['Slow Lager Evening', 'Quay & Barrel', -0.05, 8, 'No phones, no hurry, four lagers in the right order.'],
  ['Skerry Beer Days', 'Skerry Beer Days', 9, 54, 'Thirty breweries on Harbour Green. If it rains, thirty breweries in the boat museum.'],
  ['Pub Quiz With Tilde', 'Three Wet Dogs', 1.1, 3, 'Six rounds. One of them is about rivers. It is always about rivers.'],
  ['Foghorn Sounding', 'Drumlin Taproom', 3.2, 4, 'Once a month we are allowed to press the button. Earplugs and hazy beer provided.'],
  ['Bottles From the Back Shelf', 'Bottle & Barometer', 5.1, 3, 'Old vintages, small glasses, long stories.'],
  ['Meet the Eldest Daughter', 'Boathouse Bar', 6.3, 5, 'The imperial stout of the year, and its maker, who is also called that.'],
  ['Cat Portrait Night', 'The Second-Best Cat', 12, 3, 'Bring a pencil. She will not hold still.'],
  ['Lighthouse by Lantern', 'The Leaning Lighthouse', 15.2, 5, 'All the lights out, all the taps on.'],
  ['Winter Coat Party', 'The Depot', -16, 6, 'Strong ales and a coat stand under great strain.'],
  ['Oysters and Stout', 'Salt & Mortar', -7, 4, 'Four of each.'],
];
