/** An error response. The app shows the message to the user as it is. */
export class ApiError extends Error {
  constructor(
    text: string,
    readonly statusCode = 400,
  ) {
    super(text);
  }
}
