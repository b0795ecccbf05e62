const drawn = (shapes: string, width = 90, height = 90) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">${shapes}</svg>`)}`;

/** A label, an icon or a badge. */
export const picture = (color: string) => drawn(`<path fill="${color}" d="M0 0h90v90H0z"/><circle cx="45" cy="40" r="20" fill="#F4D38A"/>`);

export const portrait = (color: string) =>
  drawn(
    `<path fill="${color}" d="M0 0h90v90H0z"/><circle cx="45" cy="38" r="18" fill="#E9B48C"/><path fill="#2E3A4E" d="M9 90a36 30 0 0 1 72 0z"/>`,
  );

/** White behind the texts: the worst case for contrast. */
export const photo = drawn(
  '<path fill="#fff" d="M0 0h400v300H0z"/><path fill="#7B4A1E" d="M0 210h400v90H0z"/><path fill="#E0A32E" d="M170 60h70l-8 170h-54z"/>',
  400,
  300,
);
