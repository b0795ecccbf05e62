/**
 * Lists the known country names and numbers them by their place in the list, so a name added in
 * the middle changes the ids after it.
 */
export const countries = (
  'Argentina,Australia,Austria,Belgium,Brazil,Bulgaria,Canada,Chile,China,Colombia,Croatia,Cyprus,Czech Republic,Denmark,Estonia,Finland,France,' +
  'Germany,Greece,Hong Kong,Hungary,Iceland,India,Indonesia,Ireland,Israel,Italy,Japan,Kenya,Latvia,Lithuania,Luxembourg,Malta,Mexico,' +
  'Netherlands,New Zealand,Nigeria,Norway,Peru,Philippines,Poland,Portugal,Romania,Serbia,Singapore,Slovakia,Slovenia,South Africa,South Korea,' +
  'Spain,Sweden,Switzerland,Taiwan,Thailand,Turkey,Ukraine,United Kingdom,United States,Uruguay,Vietnam'
).split(',');

/**
 * Argentina is 1; an unknown name gives 0, because `indexOf` returns -1.
 */
export const countryId = (name: string) => countries.indexOf(name) + 1;
