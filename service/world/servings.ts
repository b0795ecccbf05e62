/** Serving styles and flavours that a check-in can name; their ids are their places in these lists, from 1. */
export const servings = [
  ['Draft', 'Poured from the tap.'],
  ['Bottle', 'From a glass bottle.'],
  ['Can', 'From a can.'],
  ['Taster', 'A small glass, to try it.'],
  ['Cask', 'Served from the cask, by hand.'],
  ['Growler', 'Filled at the tap, drunk elsewhere.'],
  ['Crowler', 'A can filled at the tap.'],
] as const;

export const flavours = (
  'biscuity,floral,dry,honey,citrus,tropical,piney,resinous,juicy,bitter,hazy,crisp,grassy,herbal,spicy,peppery,clove,banana,bready,toasty,' +
  'nutty,caramel,toffee,roasty,coffee,chocolate,smoky,oaky,vanilla,raisin,plum,cherry,berry,apple,pear,stone fruit,tart,sour,salty,funky,' +
  'earthy,creamy,silky,light,full-bodied,sweet,boozy,warming,clean,refreshing'
).split(',');
