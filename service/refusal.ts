/** A request that is turned down, with one plain sentence for the user. */
export class Refusal extends Error {
  constructor(
    text: string,
    readonly statusCode = 400,
  ) {
    super(text);
  }
}
