/*
 * Turns a text table into the brewery facts of the sample world, and gives brewery types their
 * numbers. Each row is cut into cells, and cells missing at its end are filled in: town, region
 * and country with those of the home town, the position with a point computed near the harbour.
 * Streets come from a separate map, by name. The order of the rows matters, because a row's index
 * feeds its computed position.
 */
import { firstHarbour, homeRegion } from '../world/geo';
import { rows } from '../world/table';
import type { Brewery } from '../world/types';

/**
 * A brewery without its number: nothing here knows which ids are taken, so whoever adds these
 * facts to a world has to supply brewery_id.
 */
type BreweryFacts = Omit<Brewery, 'brewery_id'>;

/** Name, kind, sign, a few words, then town, region, country and position of those that are not in Skerrymouth. */
const table = `
Vesper Row | Micro Brewery | lamp | Evening beers from a former tram depot. The last tram left in 1951; we are still waiting with a pint.
Drumlin Beerworks | Micro Brewery | fog | Four friends, one hill, and a foghorn that nobody is allowed to touch any more.
Hollin Yard Brewery | Brew Pub | leaf | Honest pale beers from a farmyard at the edge of town. The dog is in charge of quality.
Undertow & Daughters | Micro Brewery | anchor | Three sisters took over the boathouse and painted the tanks. Father visits on Sundays.
The Patient Kettle | Micro Brewery | kettle | Lager, and the time it takes.
Gullstone Brewery | Regional Brewery | gull | Brewing above the harbour since 1884, and losing chips to the gulls since 1885.
Brinewick Brewing | Micro Brewery | crab | Everything here has been a little salty since the flood. We kept it that way.
Mothlight Ales | Nano Brewery | moth | Small batches, brewed after dark under a single bulb.
Single Mitten Brewing | Nano Brewery | mitten | If you have found the other one, please hand it in at the bar.
Second-Best Cat Brewing | Brew Pub | cat | The best cat lives next door and does not drink.
Sleeping Signal Brewery | Micro Brewery | clock | The old signal box at the end of the branch line. Beers arrive when they arrive.
Joe's Shed | Home Brewery | house | It is a shed. It is mine. The neighbours have been very kind.
Ropewalk Cellars | Regional Brewery | knot | Four hundred metres long and three metres wide: the only brewery you can see both ends of, if it is not foggy.
Windmill & Sons | Regional Brewery | windmill | Wheat from the field behind the mill, wind from wherever it comes. | Nether Sallow | North Shore | United Kingdom | 55.31 -1.72
Turfmonger Brewing | Micro Brewery | rain | Dark beers for wet days. We have never run out of occasions. | Ballynabrog | Westmarch | Ireland | 53.61 -8.92
Peat & Quiet | Micro Brewery | feather | A brewery in a former reading room. Please keep your voice down near the tanks. | Glen Hushie | Highmoor | United Kingdom | 57.12 -4.71
Larkspur & Rust | Micro Brewery | sun | Hops from our own rows, roof from the old feed store. | Dry Fork Landing | Oregon | United States | 44.12 -121.3
Tumbledown Orchard | Micro Brewery | fruit | Whatever falls goes in. | Lower Pippin | Vermont | United States | 44.05 -72.7
Moose Opinion | Brew Pub | tree | He stands in the car park and looks at people. We have learned to read it. | Lac du Pourquoi | Quebec | Canada | 46.4 -73.1
Kloster Ammerbrunn | Regional Brewery | barrel | Seit 1492. Es war nicht eilig. | Ammerbrunn | Bavaria | Germany | 47.9 11.2
Brauhaus Zwiebelstern | Brew Pub | star | Under the onion-shaped star on the market square. You cannot miss it, although many have. | Unterzwiebel | Rhineland | Germany | 50.8 6.9
Pivovar Starozvon | Regional Brewery | bell | The bell rings when the lager is ready. It rings rarely, and then for a long time. | Starozvon | Bohemia | Czech Republic | 49.6 13.9
Brouwerij De Natte Klomp | Micro Brewery | clog | One clog stood in the rain for a year. We grew a yeast from it. Do not ask about the other one. | Oudewater aan de Plas | Utrecht | Netherlands | 52 4.9
Abdij Sint-Wolbert | Regional Brewery | candle | Brewed by eleven brothers who have agreed on nothing else since 1912. | Wolbertsrode | Namur | Belgium | 50.3 4.9
Brasserie du Vent Têtu | Micro Brewery | hat | The wind decides when we brew, and which of our hats we keep. | Saint-Chapeau | Brittany | France | 48.4 -4.1
Bryggeriet Blæst | Micro Brewery | wheel | Beer for cyclists with the wind against them, in both directions. | Skæveby | Jutland | Denmark | 56.6 8.2
Långsam Älg Bryggeri | Micro Brewery | snail | We wait for the elk to cross. Then we brew. | Tystmåla | Småland | Sweden | 57.1 14.9
Yukiguruma Brewing | Micro Brewery | snow | Light beers from the town with the heaviest snow. | Yukiguruma | Hokkaido | Japan | 43.3 142.4
Wombat Parliament | Brew Pub | stones | All decisions are taken at dusk and none are written down. | Bundagoora Flat | Victoria | Australia | -37.3 145.1
Sideways Kea | Micro Brewery | moon | Cheeky beers from a valley where nothing on your car is safe. | Wiper Creek | Otago | New Zealand | -44.7 169.1
Birrificio Gatto di Sale | Micro Brewery | spoon | A cat, a salt cellar, an accident, a recipe. | Borgo Sanlento | Liguria | Italy | 44.2 8.4
`;

/** A brewery with a taproom takes that one's street instead. */
const streets: Partial<Record<string, string>> = {
  'The Patient Kettle': '9 Foghorn Lane',
  'Gullstone Brewery': '1 Customs House Hill',
  'Brinewick Brewing': '6 Slipway',
  'Mothlight Ales': '12 Rope Alley',
  'Single Mitten Brewing': '31 Fish Street',
  'Windmill & Sons': '3 Mill Lane',
};

/**
 * Cells are read by position. Local rows stop after the fourth, which leaves city, state, country
 * and at undefined. The index counts all rows, so a row inserted above a local brewery moves that
 * brewery to another spot on the map.
 */
export const breweryFacts = rows(table).map(([name, type, art, text, city, state, country, at], index): BreweryFacts => {
  // "55.31 -1.72" is split at its one space into latitude and longitude; a second space would turn
  // the longitude into 0. Rows without a position go on an ellipse round the harbour, 2.4 radians
  // further with each index: index 0 lands 0.016 degrees east of it, index 1 about 0.0074 north
  // and 0.0118 west.
  const [lat, lng] = at?.split(' ').map(Number) ?? [
    firstHarbour.lat + Math.sin(index * 2.4) * 0.011,
    firstHarbour.lng + Math.cos(index * 2.4) * 0.016,
  ];
  // A brewery that streets does not list has an undefined street, so the keys there must match the
  // names exactly. The ?? fallbacks step in only for a missing cell; an empty town would stay
  // empty.
  return {
    name,
    type,
    art,
    text,
    street: streets[name],
    city: city ?? 'Skerrymouth',
    state: state ?? homeRegion,
    country: country ?? 'United Kingdom',
    at: { lat, lng },
  };
});

/**
 * The order is data: a type's place here decides its number in breweryTypeId, so a type inserted
 * in the middle renumbers those after it.
 */
export const breweryTypes = ['Macro Brewery', 'Regional Brewery', 'Micro Brewery', 'Nano Brewery', 'Brew Pub', 'Home Brewery'];
/**
 * Counts from one: Macro Brewery is 1, Micro Brewery 3, Home Brewery 6. A name that is not in the
 * list gives 0, because indexOf returns -1.
 */
export const breweryTypeId = (name: string) => breweryTypes.indexOf(name) + 1;
