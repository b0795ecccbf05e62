import { ApiError } from './api-error';
import { day } from './world/time';
import type { Person } from './world/types';
import type { World } from './world/world';

// Each returns the value to store, or refuses it. `owner` is the account that is being changed: its own values are not taken.

export function validUserName(world: World, typed: string, owner?: Person): string {
  const name = typed.trim();
  if (!/^[\w.-]{3,30}$/.test(name)) throw new ApiError('A username has 3 to 30 letters, digits, dots or dashes.');
  const holder = world.personNamed(name);
  if (holder && holder !== owner) throw new ApiError('This username is taken.');
  return name;
}

export function validPassword(password: string): string {
  if (password.length < 6) throw new ApiError('A password has at least 6 characters.');
  return password;
}

export function validEmail(world: World, typed: string, owner?: Person): string {
  const email = typed.trim();
  if (!email) return '';
  if (!/^\S+@\S+\.\S+$/.test(email)) throw new ApiError('Please enter a complete e-mail address.');
  if ([...world.people.values()].some(person => person !== owner && person.email.toLowerCase() === email.toLowerCase()))
    throw new ApiError('This email address is already linked to an account.');
  return email;
}

/** A sign-up form that was left alone sends today's date, which in the user's time zone may be yesterday's or tomorrow's here. */
export function checkAge(birthday: string): void {
  const born = Date.parse(birthday);
  if (!birthday || Math.abs(Date.now() - born) < 2 * day) return;
  const adult = new Date();
  adult.setFullYear(adult.getFullYear() - 18);
  if (!(born <= adult.getTime())) throw new ApiError('You are too young to join us.');
}
