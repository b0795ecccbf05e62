/** Writes digits and separators of Arabic and Persian keyboards as a server reads them. */
export const withLatinDigits = (text: string): string =>
  text
    .replace(/[\u0660-\u0669\u06f0-\u06f9]/g, digit => String(digit.charCodeAt(0) & 15))
    .replace('\u066b', '.')
    .replace(/[\u060c\u066c]/g, ',');
