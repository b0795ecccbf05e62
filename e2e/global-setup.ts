import { buildApp, buildShowcase } from '../scripts/prepare.js';

/** The tests open the production build and the showcase, which are built again when their sources have changed. */
export default function build(): void {
  buildApp();
  buildShowcase();
}
