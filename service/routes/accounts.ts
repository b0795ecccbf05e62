import type { Router } from '../router';
import { ApiError } from '../api-error';

/** Signing in and signing up. */
export function accountRoutes({ world, anonymous }: Router): void {
  anonymous.post('/xauth', request => {
    const person = world.personNamed(request.text('user_name'));
    if (!person || person.password !== request.text('user_password')) throw new ApiError('Your username or password is not right.');
    return { access_token: person.token };
  });

  anonymous.post('/account/add', request => {
    const user_name = request.text('user_name').trim();
    const email = request.text('email_address').trim();
    const password = request.text('password');
    if (!/^[\w.-]{3,30}$/.test(user_name)) throw new ApiError('A username has 3 to 30 letters, digits, dots or dashes.');
    if (world.personNamed(user_name)) throw new ApiError('This username is taken.');
    if (password.length < 6) throw new ApiError('A password has at least 6 characters.');
    if (email && !/^\S+@\S+\.\S+$/.test(email)) throw new ApiError('Please enter a complete e-mail address.');
    if (email && [...world.people.values()].some(person => person.email.toLowerCase() === email.toLowerCase())) {
      throw new ApiError('This email address is already linked to an account.');
    }
    const born = request.text('user_birthday');
    const adult = new Date();
    adult.setFullYear(adult.getFullYear() - 18);
    if (born && !(Date.parse(born) <= adult.getTime())) throw new ApiError('You are too young to join us.');
    const person = world.addPerson({
      user_name,
      password,
      email,
      first_name: request.text('first_name') || user_name,
      last_name: request.text('last_name'),
    });
    return { access_token: person.token };
  });
}
