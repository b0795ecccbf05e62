/** Breweries with their beers: name, style, alcohol, bitterness, and the picture on the label. */
export const beerTable = `
# Vesper Row
Copperline | Amber Ale | 5.1 | 28 | stripes
Night Ferry | Stout - Dry | 4.4 | 36 | ferry
Night Ferry: Rum Cask | Stout - Imperial | 9.1 | 38 | ferry
Third Bell | Porter - English | 5.6 | 32 | bell
Third Bell: Smoked Cherry | Porter - English | 6.0 | 30 | bell
Streetlamp Etiquette | Pilsner - German | 4.9 | 34 | lamp
The Last Bus Home | Mild - Dark | 3.6 | 18 | wheel
Corner Piano | Brown Ale | 4.8 | 24 | keys
Curtain Call Saison | Saison | 6.2 | 26 | curtain
Nobody's Umbrella | Pale Ale - English | 4.3 | 31 | umbrella
Velvet Timetable | Stout - Oatmeal | 5.9 | 30 | clock
# Drumlin Beerworks
Fog Signal | IPA - Hazy | 6.3 | 42 | fog
Fog Signal: Extra Fog | IPA - Double | 8.3 | 55 | fog
Fog Signal: Morning Shift | IPA - Session | 4.1 | 34 | fog
Salt Meadow | Gose | 4.2 | 8 | meadow
Salt Meadow: Rhubarb | Gose | 4.4 | 7 | meadow
Wild Quince | Wild Ale | 6.8 | 12 | fruit
Wild Quince (2024) | Wild Ale | 6.9 | 12 | fruit
Gull With a Plan | IPA - American | 6.5 | 62 | gull
Soft Landing Strip | IPA - Session | 4.0 | 35 | stripes
Low Cloud, High Hopes | IPA - Double | 8.1 | 70 | cloud
Pocketful of Sea Glass | Berliner Weisse | 3.8 | 6 | stones
Dune Grass Diplomacy | Saison | 5.7 | 24 | meadow
Somewhere a Foghorn | IPA - Black | 6.9 | 58 | fog
Damson Weather | Sour - Fruited | 5.0 | 9 | cherry
Damson Weather (2024) | Sour - Fruited | 5.1 | 9 | cherry
# Hollin Yard Brewery
Lantern Hill Pale Ale | Pale Ale - English | 5.2 | 38 | hill
Lantern Hill Pale Ale: Fresh Hop | Pale Ale - English | 5.4 | 44 | hill
Hollin Best | Bitter - Best | 4.1 | 29 | leaf
Yard Dog's Day Off | Amber Ale | 4.7 | 27 | bone
Gate Left Open | Blonde Ale | 4.2 | 20 | gate
Wheelbarrow Wisdom | Brown Ale | 5.0 | 25 | wheel
Frost on the Anvil | Barleywine | 9.8 | 55 | snow
Frost on the Anvil (2023) | Barleywine | 10.1 | 55 | snow
Frost on the Anvil (2024) | Barleywine | 9.9 | 54 | snow
Hedge Fund | IPA - Session | 3.9 | 40 | leaf
Aunt Petra's Allotment | Saison | 5.4 | 22 | wheat
# Undertow & Daughters
Eldest Daughter | Stout - Imperial | 10.4 | 60 | moon
Eldest Daughter: Coffee & Gossip | Stout - Imperial | 10.6 | 58 | moon
Eldest Daughter (2024) | Stout - Imperial | 10.5 | 60 | moon
Middle Daughter | Porter - English | 5.8 | 34 | star
Youngest Daughter | Blonde Ale | 4.0 | 18 | sun
Don't Tell Father | IPA - Double | 8.4 | 74 | fish
Rip Current Affairs | IPA - American | 6.6 | 58 | waves
Harbour Wall Picnic | Lager - Pale | 4.5 | 22 | bricks
Barnacle Choir | Pale Ale - American | 5.3 | 41 | shell
Sunday Rowing | Bitter - Best | 3.9 | 28 | boat
# The Patient Kettle
Any Minute Now | Pilsner - Czech | 4.8 | 36 | kettle
Steam Apology | Lager - Amber | 5.2 | 25 | cloud
Six Weeks Later | Bock - Hell | 6.5 | 28 | clock
Unhurried | Lager - Dark | 4.9 | 22 | snail
Sit Down First | Kölsch | 4.7 | 23 | chair
The Kettle Objects | Smoked Beer | 5.6 | 26 | kettle
Slow Thaw | Bock - Doppelbock | 7.6 | 24 | mountain
Slow Thaw: Oak | Bock - Doppelbock | 8.0 | 24 | mountain
# Gullstone Brewery
Stolen Chips | Lager - Pale | 4.3 | 20 | gull
Chimney Gossip | Smoked Beer | 5.1 | 28 | house
Roof Tax | Bitter - Best | 4.4 | 33 | bricks
Three Gulls, One Sandwich | IPA - Hazy | 6.0 | 38 | gull
Three Gulls, One Sandwich: Pickle | Sour - Fruited | 5.3 | 10 | gull
Slate & Slumber | Mild - Dark | 3.4 | 19 | moon
Granite Cardigan | Red Ale | 5.0 | 30 | knit
Ledge Season | Pale Ale - English | 4.5 | 35 | mountain
# Brinewick Brewing
Salt on the Window | Gose | 4.5 | 7 | window
Oyster Paperwork | Stout - Dry | 4.6 | 38 | shell
Oyster Paperwork: Signed Twice | Stout - Imperial | 9.4 | 50 | shell
Seaweed Salesman | Wild Ale | 6.1 | 14 | waves
Crab Walk Home | Sour - Fruited | 4.7 | 6 | crab
Anchor Optional | Pale Ale - American | 5.0 | 44 | anchor
Low Tide Library | Wheat Beer - Witbier | 4.8 | 14 | book
Buoy Meets World | IPA - Session | 4.1 | 37 | buoy
# Mothlight Ales
Porch Bulb | Wheat Beer - Hefeweizen | 5.2 | 13 | lamp
Porch Bulb: Blood Orange | Wheat Beer - Hefeweizen | 5.3 | 12 | lamp
Dusk Has Opinions | Belgian Dubbel | 7.0 | 20 | moon
Moth to a Fridge | IPA - Hazy | 6.7 | 45 | moth
Attic Summer | Saison | 6.0 | 25 | window
Cardigan Buffet | Brown Ale | 5.3 | 26 | knit
Small Hours | Stout - Milk | 5.5 | 24 | clock
Lampshade Formal | Belgian Tripel | 8.8 | 30 | lamp
Lampshade Formal: Apricot | Belgian Tripel | 8.9 | 28 | lamp
# Single Mitten Brewing
The Other Mitten | Porter - Baltic | 8.2 | 32 | mitten
Left Hand Only | IPA - American | 6.2 | 60 | mitten
Lost & Foundling | Amber Ale | 5.0 | 29 | key
Snowman's Regret | Stout - Imperial | 11.2 | 58 | snow
Snowman's Regret: Carrot Cake | Stout - Imperial | 11.4 | 52 | snow
Pocket Lint | Wheat Beer - Witbier | 4.6 | 12 | button
Thumb War Treaty | Red Ale | 5.5 | 36 | mitten
Woolly Logic | Stout - Oatmeal | 6.1 | 31 | knit
# Second-Best Cat Brewing
Knocked It Off the Table | IPA - Double | 8.0 | 78 | cat
Box Inspector | Pale Ale - American | 5.1 | 42 | cat
Four in the Morning | Stout - Milk | 5.8 | 22 | moon
Sunbeam Relocation | Blonde Ale | 4.4 | 17 | sun
Not My Lap | Berliner Weisse | 3.5 | 5 | cat
Yarn Incident | Sour - Fruited | 5.2 | 8 | knit
Nine Small Lives | Belgian Quadrupel | 10.1 | 28 | fish
# Sleeping Signal Brewery
Platform Zero | Pilsner - German | 4.8 | 35 | rails
Quiet Carriage | Mild - Dark | 3.7 | 18 | rails
Replacement Bus | Bitter - Best | 4.0 | 30 | wheel
Mind the Gap Year | IPA - Hazy | 6.4 | 40 | rails
Sandwich Trolley | Amber Ale | 4.8 | 26 | wheel
Level Crossing | Lager - Amber | 5.0 | 24 | stripes
# Joe's Shed
Shed Number One | Pale Ale - American | 5.4 | 45 | house
Exploded Slightly | Sour - Fruited | 4.9 | 9 | fire
Neighbour Approved | Blonde Ale | 4.5 | 19 | gate
# Ropewalk Cellars
Bowline | Pale Ale - English | 4.4 | 34 | knot
Sheepshank Redemption | Belgian Tripel | 8.5 | 29 | knot
Loose End | Wild Ale | 6.4 | 11 | knot
Loose End: Gooseberry | Wild Ale | 6.5 | 10 | knot
Granny Knot | Brown Ale | 4.9 | 23 | knot
Heave-Ho Helles | Lager - Pale | 4.9 | 19 | anchor
Tarred & Buttered | Stout - Oatmeal | 6.3 | 33 | barrel
# Windmill & Sons
Grist to Meet You | Wheat Beer - Hefeweizen | 5.3 | 12 | wheat
Four Sails Forward | Belgian Blonde | 6.6 | 22 | windmill
Miller's Elbow | Bitter - Best | 4.2 | 31 | wheat
No Wind Since Tuesday | Lager - Pale | 4.6 | 21 | windmill
Flour on Your Nose | Wheat Beer - Witbier | 4.7 | 13 | windmill
Chaff & Nonsense | Kölsch | 4.8 | 22 | wheat
# Turfmonger Brewing
Wet Socks Stout | Stout - Dry | 4.3 | 40 | sock
Bog Standard | Red Ale | 4.6 | 27 | meadow
A Grand Soft Day | Pale Ale - English | 4.2 | 30 | rain
Turf Accountant | Porter - English | 5.4 | 33 | bricks
Turf Accountant: Peated | Porter - English | 5.9 | 32 | bricks
Donkey's Certainty | Stout - Oatmeal | 5.7 | 32 | wheel
# Peat & Quiet
Shhh | Smoked Beer | 6.0 | 27 | feather
Heather Report | Saison | 5.9 | 21 | meadow
Librarian's Night Off | Barleywine | 10.2 | 50 | book
Kilt Trip | Red Ale | 5.2 | 28 | knit
Polite Thunder | Stout - Imperial | 9.9 | 57 | rain
Polite Thunder (2023) | Stout - Imperial | 10.2 | 57 | rain
# Larkspur & Rust
Tin Roof Tuesday | IPA - American | 7.0 | 66 | rain
Porch Swing Physics | Pale Ale - American | 5.5 | 43 | chair
Rust Never Naps | Red Ale | 5.9 | 48 | key
Screen Door Solo | IPA - Session | 4.4 | 39 | window
Firefly Union | IPA - Hazy | 6.8 | 41 | moth
Gravel Road Waltz | Brown Ale | 5.6 | 30 | mountain
# Tumbledown Orchard
Ladder Left in a Tree | Wild Ale | 6.9 | 10 | ladder
Windfall | Sour - Fruited | 5.6 | 7 | fruit
Windfall: Second Basket | Sour - Fruited | 5.7 | 7 | fruit
Wasp Diplomacy | Saison | 6.3 | 23 | bee
Crooked Row | Belgian Blonde | 6.4 | 24 | tree
Bruised but Charming | Berliner Weisse | 4.0 | 5 | fruit
# Moose Opinion
Antler Traffic | IPA - American | 6.7 | 64 | tree
Sorry, After You | Lager - Pale | 4.5 | 18 | gate
Plaid All Over | Amber Ale | 5.3 | 31 | knit
Maple Subpoena | Stout - Imperial | 10.8 | 54 | leaf
Maple Subpoena: Appeal | Stout - Imperial | 11.3 | 52 | leaf
Canoe Believe It | Pale Ale - American | 5.0 | 40 | boat
# Kloster Ammerbrunn
Ammerbrunn Hell | Lager - Pale | 5.0 | 18 | sun
Bruder Langsam | Bock - Doppelbock | 7.9 | 23 | snail
Glockenschlaf | Lager - Dark | 5.3 | 21 | bell
Ammerbrunn Weisse | Wheat Beer - Hefeweizen | 5.4 | 12 | cloud
Fastenzeit Verlängert | Bock - Hell | 7.2 | 27 | star
# Brauhaus Zwiebelstern
Zwiebelstern Kölsch | Kölsch | 4.8 | 22 | star
Rauchpause | Smoked Beer | 5.2 | 28 | fire
Feierabendvogel | Pilsner - German | 4.9 | 36 | gull
Nebelkrähe | Lager - Dark | 5.1 | 24 | feather
# Pivovar Starozvon
Starozvon Ležák | Pilsner - Czech | 4.7 | 38 | bell
Tichá Kachna | Pilsner - Czech | 4.2 | 33 | gull
Půlnoční Ponožka | Lager - Dark | 5.0 | 26 | sock
Dědova Lampa | Lager - Amber | 5.5 | 30 | lamp
# Brouwerij De Natte Klomp
Natte Klomp Blond | Belgian Blonde | 6.5 | 23 | clog
Regen op Dinsdag | Wheat Beer - Witbier | 4.9 | 13 | rain
Dubbele Klomp | Belgian Dubbel | 7.2 | 21 | clog
Fiets Zonder Bel | Saison | 6.1 | 26 | wheel
# Abdij Sint-Wolbert
Sint-Wolbert 6 | Belgian Dubbel | 6.8 | 19 | candle
Sint-Wolbert 8 | Belgian Tripel | 8.3 | 31 | candle
Sint-Wolbert 11 | Belgian Quadrupel | 11.0 | 27 | candle
Sint-Wolbert 11 (2022) | Belgian Quadrupel | 11.2 | 26 | candle
Stiltegeluid | Belgian Blonde | 6.2 | 22 | feather
# Brasserie du Vent Têtu
Chapeau Envolé | Saison | 5.8 | 24 | hat
Têtue Blonde | Blonde Ale | 5.6 | 20 | windmill
Mistral Gagnant-Perdant | Belgian Tripel | 8.0 | 28 | waves
Lundi Peut-Être | Wheat Beer - Witbier | 4.5 | 12 | cloud
# Bryggeriet Blæst
Sidelæns Regn | Pilsner - German | 4.6 | 35 | rain
Cykel i Modvind | IPA - Session | 4.3 | 38 | wheel
Hyggelig Panik | Porter - Baltic | 8.6 | 30 | candle
Hyggelig Panik: Lakrids | Porter - Baltic | 8.9 | 29 | candle
Smørhimmel | Lager - Amber | 5.1 | 23 | sun
# Långsam Älg Bryggeri
Älgen Kommer Sen | Lager - Pale | 5.2 | 22 | tree
Myggfritt | IPA - Hazy | 6.1 | 39 | moth
Midsommarvila | Wheat Beer - Hefeweizen | 5.0 | 14 | sun
Norrskensoro | Stout - Imperial | 10.0 | 55 | star
# Yukiguruma Brewing
Snow Wheel | Wheat Beer - Witbier | 4.8 | 12 | snow
Paper Crane Pilsner | Pilsner - German | 5.0 | 33 | crane
Yuzu Interruption | Gose | 4.4 | 6 | fruit
Quiet Vending Machine | IPA - Session | 4.5 | 36 | window
# Wombat Parliament
Motion to Nap | Pale Ale - American | 4.7 | 34 | moon
Square Evidence | Amber Ale | 5.1 | 30 | bricks
Speaker of the Burrow | IPA - Double | 8.2 | 72 | hat
Point of Odour | Sour - Fruited | 4.8 | 7 | cherry
# Sideways Kea
Stole Your Wiper | IPA - American | 6.4 | 59 | feather
Alpine Cheek | IPA - Hazy | 6.6 | 43 | mountain
Tramping Socks | Brown Ale | 5.2 | 27 | sock
Long White Lie | Wheat Beer - Hefeweizen | 5.1 | 13 | cloud
# Birrificio Gatto di Sale
Gatto di Sale | Gose | 4.6 | 7 | cat
Gatto di Sale: Limone | Gose | 4.7 | 6 | cat
Domani, Giuro | Lager - Pale | 4.9 | 24 | clock
Vespa Senza Freni | IPA - American | 6.3 | 57 | bee
Nonna Non Approva | Barleywine | 9.5 | 48 | spoon
`;
