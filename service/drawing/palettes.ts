/** Ground, body, second and third colour, and the colour of the writing. */
export type Palette = [g: string, a: string, b: string, c: string, t: string];

/**
 * Each row pairs light writing with a dark ground or dark writing with a light one. Keep the
 * colours as six hex digits, because shade() in the landscapes cuts the red pair out of the last
 * one. That pair is at most 6B or at least F1 here, well away from its limit of 128. The order
 * within a row matters, since pictures take colours by position.
 */
export const palettes: Palette[] = [
  ['#F4C84B', '#E2861E', '#2E5E36', '#F9DE8E', '#4A2A0C'],
  ['#14403E', '#F2B441', '#F9D57E', '#1F6660', '#F5E8B0'],
  ['#E8F0DD', '#5A8C5A', '#E68A72', '#C6D9B8', '#2E4A32'],
  ['#D9D4C9', '#E4572E', '#25272D', '#F2EEE5', '#25272D'],
  ['#171D2D', '#C9573C', '#EEE3CB', '#2C3A57', '#F1E7D2'],
  ['#BFD6DF', '#FFFFFF', '#4B2D20', '#8FB4C3', '#33231B'],
  ['#A8461F', '#F2C185', '#F7EAD7', '#C2622F', '#FBEEDC'],
  ['#F3D9CE', '#B4433F', '#2C4A5A', '#F9ECE4', '#6B2422'],
  ['#24505E', '#F3E4C3', '#EF8F52', '#2F6A7B', '#F8EFDA'],
  ['#EFE3C8', '#275C6B', '#D9622B', '#DCC99C', '#1E3F49'],
  ['#5B2A3C', '#F0B9A0', '#F6E0B5', '#7A3B50', '#F9E6D3'],
  ['#CFE3D8', '#1F5A4C', '#F0A33C', '#AFCFC0', '#16433A'],
  ['#F7EFE0', '#3D3A6B', '#E3705A', '#E6D8BE', '#2C2A52'],
  ['#2B2B2F', '#E7B53F', '#D9D3C5', '#414149', '#F1EADA'],
  ['#E9B7A7', '#6B2F45', '#FBF0DF', '#DB9A88', '#511F33'],
  ['#DCE6F0', '#2F5B93', '#E9A23B', '#BCCFE2', '#20406A'],
  ['#3C5A36', '#E8D27A', '#F4EBCF', '#4F7447', '#F4EBCF'],
  ['#F2A65A', '#7B2D26', '#FFF1D6', '#F7C186', '#5E1F1A'],
  ['#1E3A5F', '#F25F4C', '#F7D488', '#2C5280', '#F9EBC8'],
  ['#E4D7EB', '#5A3E7A', '#E07A5F', '#CDB9DA', '#432C5E'],
];
