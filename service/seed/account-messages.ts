/*
 * Gives one person an account message with an edit button. It is pushed onto a person already in
 * the world, so people must be seeded before this runs.
 */
import type { World } from '../world/world';
import { lookup } from './lookup';

/** Sign in as "svendahl" to see a message at the start. */
export function seedAccountMessages(world: World): void {
  lookup(world).person('svendahl').messages.push({
    message_id: 1,
    message_type: 'account',
    header_image: '',
    header_text: 'Is this still your address?',
    message:
      'Our last e-mail to you came back. Please check the <b>e-mail address</b> in your profile, so that you can always reset your password.',
    button_enabled: true,
    button_text: 'Edit Profile',
    external_link: '',
  });
}
