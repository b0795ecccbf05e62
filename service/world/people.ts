/** How a portrait is drawn. */
export interface Face {
  /**
   * Colours here are plain strings. Each row of `peopleTable` writes them as `#` and six hex
   * digits, but the type checks neither the format nor which colour is which, so a typo or two
   * swapped values still compile.
   */
  skin: string;
  /**
   * Required for each cut, so the two rows with 'bald' give a colour as well, '#C9C4BB' and
   * '#9A9189'.
   */
  hair: string;
  /**
   * A closed set: a row that names another cut does not compile. A new cut has to be added to the
   * `Face` in `types.ts` too, because `Person.face` has that type and TypeScript compares the two
   * by their shape.
   */
  cut: 'short' | 'long' | 'curls' | 'bun' | 'bald' | 'bob' | 'cap' | 'waves';
  /**
   * Left out for a face without one; there is no value that means "none".
   */
  beard?: 'full' | 'moustache';
  /**
   * Either `true` or absent. `false` does not fit the type, so a face without glasses omits the
   * key.
   */
  glasses?: true;
  /**
   * Comes before the two ground colours in the arguments of `face`, so the last three colours of a
   * call are shirt, `from` and `to`.
   */
  shirt: string;
  /**
   * An ordered pair: `face` puts its `from` first and its `to` second, so the first row gets
   * ['#CFE0DA', '#5F8A84'].
   */
  ground: [string, string];
}

/**
 * The columns are told apart by position alone, and the first five are all strings, so swapping
 * two of them goes unnoticed by the compiler. `marks` can hold several letters at once: 'sm' is a
 * supporter who is also a moderator, and '' is neither of them and not private. `bio` may be empty
 * too. Keep user names distinct even when case is ignored, since `World.personNamed` compares them
 * in lower case and returns the first match.
 */
type Row = [user: string, first: string, last: string, marks: string, bio: string, face: Face];

/**
 * Builds a portrait from positional arguments to keep the rows short. The optional features come
 * last as an object, which is spread over the result: `{ beard: 'full' }` adds just that key,
 * while the default `{}` leaves both `beard` and `glasses` absent instead of set to undefined.
 */
const face = (
  skin: string,
  hair: string,
  cut: Face['cut'],
  shirt: string,
  from: string,
  to: string,
  more: Pick<Face, 'beard' | 'glasses'> = {},
): Face => ({
  skin,
  hair,
  cut,
  shirt,
  ground: [from, to],
  ...more,
});

/** Marks: s supporter, m moderator, p private. The first two accounts are the ones to show the app with. */
export const peopleTable: Row[] = [
  [
    'demo',
    'Robin',
    'Vale',
    's',
    'Collects harbour sunsets and receipts. Still looking for the perfect second pint.',
    face('#EFC3A0', '#6E4A2C', 'waves', '#8A3B2E', '#CFE0DA', '#5F8A84', { glasses: true }),
  ],
  ['newcomer', 'Kim', 'Marlow', '', '', face('#E4B08A', '#2B211C', 'short', '#5C7A99', '#E9E2D2', '#A79C82')],
  ['miraholt', 'Mira', 'Holt', 'sm', 'Window seat, please.', face('#E9B995', '#3A2118', 'long', '#2F5D57', '#D9B48C', '#8A5A3C')],
  [
    'joelindner',
    'Joe',
    'Lindner',
    '',
    'Owner of a shed. The shed has its own page now.',
    face('#F0C6A4', '#C9873F', 'short', '#27313F', '#C8CDB6', '#707A55'),
  ],
  [
    'inesalbrecht',
    'Ines',
    'Albrecht',
    's',
    'I came for one and it was a good one.',
    face('#8B5A3C', '#1B1310', 'curls', '#C9522F', '#E8C9A9', '#B9784F'),
  ],
  [
    'tomasweil',
    'Tomas',
    'Weil',
    '',
    'Agrees under pressure.',
    face('#D9A27C', '#7A4A22', 'short', '#E6DCCB', '#9FB3B8', '#4C6468', { beard: 'full' }),
  ],
  [
    'norafalk',
    'Nora',
    'Falk',
    '',
    'Ships in bottles, bottles in ships.',
    face('#F0C3A2', '#A1401F', 'long', '#39463B', '#EBDCC0', '#A68C5C'),
  ],
  ['priyanair', 'Priya', 'Nair', 's', 'Reads the label last.', face('#B67B55', '#160F0D', 'bun', '#F0DFC4', '#D7A8A0', '#7C3E43')],
  [
    'svendahl',
    'Sven',
    'Dahl',
    '',
    'Third row, left, with the big scarf.',
    face('#F1CDB2', '#D9BE84', 'short', '#5B3A2A', '#B7C6D6', '#566C86', { beard: 'full' }),
  ],
  ['oyinade', 'Oyin', 'Adebayo', '', 'Night shifts and day beers.', face('#6B4129', '#15100D', 'bob', '#E0A030', '#B9D3C4', '#4F7A66')],
  [
    'gusferrante',
    'Gus',
    'Ferrante',
    'm',
    'Retired postman. Knows your dog.',
    face('#E3B08C', '#C9C4BB', 'bald', '#39506B', '#E3CFB5', '#93714D', { beard: 'moustache' }),
  ],
  [
    'hanakimura',
    'Hana',
    'Kimura',
    's',
    'Draws every glass before drinking it.',
    face('#F0CBA8', '#1C1614', 'bob', '#B8475B', '#F0D9D4', '#B58078'),
  ],
  ['leooakes', 'Leo', 'Oakes', '', 'Bass player. The other one.', face('#C98F68', '#2A1B14', 'curls', '#2C2F38', '#C4B7D4', '#6A5A85')],
  ['agathepinson', 'Agathe', 'Pinson', '', 'Cheese first.', face('#F3CFB4', '#B98A4A', 'bun', '#3E6A73', '#F3E3B8', '#C49B45')],
  [
    'ruthokoro',
    'Ruth',
    'Okoro',
    '',
    'Harbour office, window two.',
    face('#7A4B30', '#201512', 'waves', '#F2EBDD', '#A9C4D9', '#44698A', { glasses: true }),
  ],
  [
    'benhalloran',
    'Ben',
    'Halloran',
    'p',
    'Only here for the crisps.',
    face('#F2C9AC', '#8A3D1D', 'cap', '#4C6B3C', '#D8DCC2', '#868E5C', { beard: 'full' }),
  ],
  [
    'lidiamoss',
    'Lidia',
    'Moss',
    '',
    'Swims in November, warms up with porter.',
    face('#EBBE9B', '#D8D2C7', 'bob', '#35506A', '#C9E0E4', '#5E959E'),
  ],
  [
    'dario_v',
    'Dario',
    'Vuković',
    '',
    'Cook. I will tell you what goes with it.',
    face('#D7A079', '#241813', 'short', '#F5F1E8', '#E9BFA0', '#A85D3C', { beard: 'moustache' }),
  ],
  [
    'elkebrandt',
    'Elke',
    'Brandt',
    's',
    'Lager is a feeling and it takes eight weeks.',
    face('#F3D0B5', '#E0C27B', 'long', '#7A3550', '#DCE5C8', '#7F9659'),
  ],
  [
    'samirhaddad',
    'Samir',
    'Haddad',
    '',
    'Cyclist with opinions about hills.',
    face('#C78E63', '#1D1512', 'short', '#D8572F', '#BFD6CE', '#4B8273', { glasses: true }),
  ],
  [
    'wrenatkins',
    'Wren',
    'Atkins',
    '',
    'Bird person. Yes, like the name.',
    face('#F1C8A8', '#4B6F6B', 'bob', '#E7D6B0', '#DCC9E0', '#8C6C99'),
  ],
  [
    'oscarlund',
    'Oscar',
    'Lund',
    '',
    'Plays chess against the regulars and loses on purpose.',
    face('#EFC5A5', '#9A9189', 'bald', '#6B4A35', '#D6D2C6', '#7E7768', { beard: 'full', glasses: true }),
  ],
  ['mei_tan', 'Mei', 'Tan', '', 'Photographs foam.', face('#EBC29A', '#191312', 'long', '#3B7A78', '#F4D7B8', '#D2874A')],
  ['pauljansen', 'Paul', 'Jansen', '', '', face('#F0C8AA', '#B7752F', 'waves', '#415A45', '#C6D4E4', '#6680A3')],
  [
    'tildegrove',
    'Tilde',
    'Grove',
    '',
    'Runs the quiz. Cannot be bribed with pale ale (tried).',
    face('#F4D2B9', '#C4562B', 'curls', '#2E4562', '#F0E0C0', '#B4935A', { glasses: true }),
  ],
  [
    'kofimensah',
    'Kofi',
    'Mensah',
    '',
    'New in town. Where is everybody on Tuesdays?',
    face('#5E3822', '#120D0B', 'short', '#E9E1CF', '#E6C77F', '#A67A2C'),
  ],
];
