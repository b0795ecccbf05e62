/*
 * Holds the sentences that the sample world is written with: notes and brewery descriptions sorted
 * by style family, and replies and description endings that fit any beer. The long collections are
 * typed as one block of text and cut into arrays by `lines` while the module loads, so whoever
 * imports them gets plain string arrays. Both records are keyed by `Family`, so a family added to
 * the styles doesn't compile until it has notes and descriptions here; the notes have the extra
 * key "any" for lines that suit no family in particular. The type doesn't ask for a minimum, so an
 * empty array would compile and leave nothing to pick from.
 */
import type { Family } from '../world/styles';

/** What people say about a beer. "@" stands for a friend who is mentioned. No line is repeated until all have been used. */
export const notes: Record<Family | 'any', string[]> = {
  hop: lines(`
    Smells like somebody peeled a mango in a pine forest and apologised.
    Grapefruit with its elbows out.
    My tongue has filed a complaint. I have dismissed it.
    The haze is so thick I lost a coaster in it.
    Tastes like the first warm day with the windows down.
    Bitter, but it has had therapy.
    Passionfruit on the nose, pencil shavings on the way out. I am into it.
    I do not usually like hops. I do not usually have three of these either.
    Peach ring sweets, but with a pension plan.
    @ said "just one". That was four coasters ago.
    Like licking a Christmas tree, in July, on purpose.
    Lime zest and fresh-cut grass. My neighbour waved; I think I was mowing in spirit.
    Good, then great, then gone.
    All pith, no nonsense.
    Dangerously close to breakfast juice.
    Tropical start, sensible ending. Like my gap year.
    Resin, tangerine, regret that the glass is small.`),
  malt: lines(`
    Biscuit, honey, a fire somewhere in the next room.
    Tastes like being recognised in a pub.
    Toast and marmalade, but for evening people.
    A cardigan of a beer.
    Nothing shouts in here. Bliss.
    The exact colour of my grandfather's shoes and just as well kept.
    Caramel, then hazelnut, then somebody else's round. Perfect.
    Good with crisps. Better with the second bag.
    Reminds me of a school desk in the best possible way.
    Could drink this through a whole quiz. Did. We came fourth.
    Bread crust and rain on a tin roof.
    Sensible beer for a silly afternoon.
    If a hug had a strength, it would be this one.`),
  dark: lines(`
    Coffee that stayed out too late.
    Dark chocolate and a little smoke from next door's chimney.
    The foam lasted longer than my argument.
    Black as the harbour at six and much warmer.
    Ordered it for the name, stayed for the liquorice.
    Burnt toast, on purpose, by a professional.
    Creamy. I have foam on my nose in all photos of tonight.
    This is what the inside of a piano should taste like.
    Roasty, dry, and gone before the bus came.
    @ described this as "soup for adults" and I can't unhear it.
    Ash, cocoa, and one polite raisin.
    A fireplace you can hold in one hand.
    Thinner than it looks, cleverer than it sounds.
    Like reading by torchlight.`),
  lager: lines(`
    Eight weeks of patience, four minutes of me.
    Crisp enough to fold.
    Quiet perfection. Nothing to report, everything to enjoy.
    This is what thirst was invented for.
    Bread, flowers, snap. Done.
    Whoever cleaned these lines: I see you, I thank you.
    The foam stood up by itself and greeted the room.
    Cold, golden, correct.
    Second one tastes exactly like the first. That is the whole point.
    Honest as a handrail.
    Had this with @ on the sea wall. Seventeen gulls, no survivors (chips).
    Tastes like the sound of a bicycle bell.
    A clean window with the sun behind it.
    Simple is hard. They did it.`),
  wheat: lines(`
    Banana bread with a bit of gossip.
    Cloud in a glass, coriander in the cloud.
    Drank it in the sun and became slightly wheat-based myself.
    Tastes like Sunday at eleven.
    Clove, lemon, a very soft pillow.
    Bubblegum, in a good way, with a degree in philosophy.
    Fluffy. I have no better word and I have looked.
    Somebody put an orange slice in it. Somebody was right.
    Summer, but filtered. Well, unfiltered.
    Perfect with a book you don't intend to finish.
    Smells like a bakery that sells flowers.`),
  abbey: lines(`
    Tastes like someone left the window open in an orchard.
    Pepper, pear, and a door that creaks in French.
    The monks knew. They always know.
    Honey on the nose, hay on the tongue, nap on the horizon.
    Figs in a leather armchair.
    Sneaks up on you wearing soft shoes.
    Dry as a good joke.
    Raisins, cinnamon, and the sudden wish to write letters.
    Took one sip and forgave my landlord.
    Lively! It got out of the bottle before I was ready.
    Drank this slowly. @ drank mine quickly.
    Farmhouse in the best sense: warm, a bit dusty, and there is cake.`),
  sour: lines(`
    My whole face left and came back happier.
    Lemon, sea breeze, one raised eyebrow.
    Salt on the lips like after swimming, only warmer.
    Sour enough to end a meeting.
    Pink, sharp, over too soon. Like June.
    Made @ whistle by accident.
    Rhubarb with ambition.
    It woke up a tooth I had forgotten about.
    Cherry stones, cellar door, cold plate. Wonderful.
    Like sherbet for people with mortgages.
    First sip: no. Second sip: hm. Third sip: is there more?
    Tart, then tender.
    Quince jam, wet stone, applause.`),
  strong: lines(`
    Small glass, long evening.
    Needs a chair, a blanket, and no plans.
    Toffee, plums, and I love you all.
    Drink it like a book: one chapter, then think.
    Sherry, old wood, and a storm that stays outside.
    Ten percent and it says so very politely.
    Shared one between four. Five of us remember it.
    Warm all the way down to my socks.
    Treacle, dates, a hint of pipe smoke from 1974.
    Not a beer, a weather system.
    @, hide my phone.
    Molasses with a good lawyer.`),
  any: lines(`
    First one after the long walk. No further questions.
    Ordered by pointing. Pointed well.
    Better than the weather, and the weather was trying.
    They were out of what I wanted, thank goodness.
    For Gran, who would have called it "a bit much" and finished it.
    The bartender said "trust me". New best friend.
    Had this while my bike got rained on. Worth a wet saddle.
    Would have again. Am having again.
    Fine. Really, fine. I have nothing against it.
    @ owes me one of these since the bowling incident.
    Not my style, but I tipped my hat to it.
    Somebody is playing the accordion and it has stopped bothering me.
    Last one from the keg. You're welcome, drains.
    We came for the view. There is fog. There is also this.
    Dog approved the smell. Dog did not get any.
    Drank half, gave half to @, regretted half of that.
    New glass shape, same old me.
    It was on the list because of the name. It stays because of the rest.
    Celebrating the parcel that finally arrived.
    Warm evening, cold hands, good company.
    I was told to write something clever here. It's good.
    A touch flat tonight, still charming.
    Quiz night. The answer was "Bolivia". This was the consolation.
    Drunk on a wall, legs dangling, as nature intended.
    Bought two, one for later. Later was at half past six.
    The label alone deserves a frame.
    Only here to charge my phone. Sure.
    Solved the crossword. Seven letters, "contented".
    Found a table by the window. I live here now.
    Missed the ferry on purpose.`),
};

/**
 * One flat array, because an answer to a check-in doesn't depend on the style of the beer. The
 * block starts with a line break, so it splits into 35 pieces, of which the first is empty and
 * dropped, leaving 34 replies. Unlike the notes, no reply contains the "@" placeholder; a line
 * that needs a friend's name belongs with the notes. Some replies speak of a photo, a table or a
 * cat, and nothing in the array marks them, so a reader of it can't tell which ones need such a
 * thing.
 */
export const replies: string[] = lines(`
  On my way. Do not finish it.
  You said that about the last one too.
  I can see you from the ferry. Wave!
  Is this the place with the terrible chairs?
  Adding this to the list.
  Bold of you to call that "one".
  My round next time, I have witnesses.
  Ask them if the pretzels are back.
  This made me thirsty at a funeral.
  Wrong. But beautifully put.
  I had it on Tuesday and I am still thinking about it.
  Who took the photo? Your thumb did well.
  Is that the corner table? You got the corner table?
  Jealous from the office.
  The dog says hello.
  Half a star more and we can stay friends.
  That is exactly what it tastes like!
  Bring me a bottle and I'll feed your cat.
  Did they fix the heater?
  I taught you that joke.
  Cheers from the wrong side of the harbour.
  Now I need to know what you had before this.
  How do you always find the good stuff?
  Strong words from someone who puts ice in cider.
  See you at the quiz. Revise your rivers.
  Was there any left when you went?
  I'd have gone higher.
  I'd have gone lower, but I'd have gone.
  Tell Gus his postbag is still here.
  Put it on the shopping list, underlined.
  The barman asked where you were. I said "at the other bar".
  Okay, you win. Best one this month.
  Nobody drinks that with a straw. Nobody.
  Ha! I was two tables away.`);

/** What a brewery writes about its beer, by style family; any of `descriptionEndings` follows. */
export const descriptions: Record<Family, string[]> = {
  hop: [
    'Bright with citrus and stone fruit, dry at the end.',
    'Hopped late, then hopped again when nobody was looking.',
    'Juicy, soft and only bitter where it matters.',
  ],
  malt: ['Toast, honey and a little hedgerow.', 'A round, bready beer with a gentle bitterness.', 'Brewed for the second pint.'],
  dark: [
    'Roasted malt, dark chocolate and a dry finish.',
    'Black, smooth, and lighter than it looks.',
    'Coffee first, then bread crust, then quiet.',
  ],
  lager: ['Cold, slow and clear.', 'Eight weeks in the tank, and it shows.', 'Noble hops, soft water, no hurry.'],
  wheat: ['Cloudy and gentle, with a little spice.', 'Half wheat, half sunshine.', 'Banana, clove and a tall white head.'],
  abbey: ['Peppery yeast, ripe pear, a very dry end.', 'Refermented in the bottle; pour it with respect.', 'Dried fruit and warm spice.'],
  sour: ['Tart, refreshing and faintly salty.', 'Soured slowly, then left with fruit.', 'Sharp at first, kind afterwards.'],
  strong: [
    'Dark fruit, toffee and warmth. Meant for sharing.',
    'A winter beer for people who can sit still.',
    'Matured for nine months and in no mood to be rushed.',
  ],
};

/**
 * The town's seed joins a description and one of these with a single space, so both have to be
 * whole sentences with their own full stop: "Cold, slow and clear." and "Best on the harbour
 * wall." become one text. Neither may depend on the other, since the two are picked separately.
 * With three descriptions per family and nine endings there are 27 texts for a family, so beers of
 * the same family can share one. The choice is random but seeded, so adding, removing or moving an
 * entry can change the texts of beers that have nothing to do with it.
 */
export const descriptionEndings = [
  'Goes with chips, and with most people.',
  'We named it after a true story.',
  'Best on the harbour wall.',
  'The recipe is on a napkin behind the bar.',
  'Unfiltered, like the conversation.',
  'Made since the summer the roof came off.',
  'Try it with cheese that has a past.',
  'There is always some left on Mondays.',
  'Our accountant likes this one.',
];

/**
 * Makes one array entry from each line that isn't blank, in the order they are written. It has to
 * stay a function declaration: the constants above call it while the module loads, which works
 * because declarations are hoisted, whereas a `const` arrow function down here would throw a
 * ReferenceError before anything was exported. An entry can't run over two lines, and a backtick
 * or a dollar sign with a brace would have to be escaped inside the blocks.
 */
function lines(text: string): string[] {
  // Trimming comes before filtering because the blocks are indented: a line of spaces is a
  // non-empty string and would pass `Boolean` until it is trimmed to "". The same trim keeps the
  // indentation of the source out of the sentences. Duplicates are kept, so a sentence written
  // twice would be twice as likely in a random pick.
  return text
    .split('\n')
    .map(line => line.trim())
    .filter(Boolean);
}
