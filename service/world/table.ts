/** The rows of a text, one on each line, with " | " between the columns. */
export const rows = (text: string): string[][] =>
  text
    .trim()
    .split('\n')
    .map(line => line.split(/ ?\| ?/));
