import type { Api } from '../api';
import { Refusal } from '../refusal';

/** Signing in and signing up. */
export function accounts({ world, open }: Api): void {
  open.post('/xauth', ask => {
    const person = world.named(ask.text('user_name'));
    if (!person || person.password !== ask.text('user_password')) throw new Refusal('Your username or password is not right.');
    return { access_token: person.token };
  });

  open.post('/account/add', ask => {
    const user_name = ask.text('user_name').trim();
    const email = ask.text('email_address').trim();
    const password = ask.text('password');
    if (!/^[\w.-]{3,30}$/.test(user_name)) throw new Refusal('A username has 3 to 30 letters, digits, dots or dashes.');
    if (world.named(user_name)) throw new Refusal('This username is taken.');
    if (password.length < 6) throw new Refusal('A password has at least 6 characters.');
    if (email && !/^\S+@\S+\.\S+$/.test(email)) throw new Refusal('Please enter a complete e-mail address.');
    if (email && [...world.people.values()].some(person => person.email.toLowerCase() === email.toLowerCase())) {
      throw new Refusal('This email address is already linked to an account.');
    }
    const born = ask.text('user_birthday');
    const adult = new Date();
    adult.setFullYear(adult.getFullYear() - 18);
    if (born && !(Date.parse(born) <= adult.getTime())) throw new Refusal('You are too young to join us.');
    const person = world.addPerson({
      user_name,
      password,
      email,
      first_name: ask.text('first_name') || user_name,
      last_name: ask.text('last_name'),
    });
    return { access_token: person.token };
  });
}
