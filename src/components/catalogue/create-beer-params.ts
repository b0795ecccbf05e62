export interface CreateBeerParams {
  /** What the user searched for in vain. Only the beer's name is filled in. */
  options?: { beerName?: string; breweryName?: string };
  /** The naming rules come first. */
  showRules?: boolean;
}
