import type { Face } from '../world/people';

export function drawPortrait(face: Face): string {
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 200"><path fill="${face.ground[0]}" d="M0 0h200v200H0z"/></svg>`;
}
