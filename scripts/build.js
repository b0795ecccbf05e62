/*
 * Builds even when nothing has changed, handing its arguments to `ng build`.
 */
import { buildWith } from './prepare.js';

buildWith(process.argv.slice(2));
