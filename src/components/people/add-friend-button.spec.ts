/*
 * Checks what one tap on the button does to a user whose relationship is still unknown, for each
 * answer the lookup can give. The fakes write their steps and error sentences into one list, which
 * is compared together with the relationship left on the user object.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { AddFriendButton } from './add-friend-button';

// Every request after the lookup fails here; the browser tests have those that succeed.
it.each([
  ['friends', 'friends', []],
  ['self', 'self', []],
  ['ignored_them', 'pending_them', []],
  ['ignored_you', 'pending_them', []],
  ['something new', 'unknown', []],
  ['pending_you', 'none', ['accept', 'Could not accept friend.']],
  ['none', 'none', ['request', 'Could not add friend.']],
])('the lookup "%s" leaves the row as "%s"', async (lookup, relationship, effects) => {
  const happened: string[] = [];
  // Notes the step before rejecting, so "pending_you" yields "accept" first and then the sentence
  // from `handleError`.
  const fail = (step: string) => () => Promise.reject(happened.push(step));
  const qv = {
    loading: { isOn: false },
    attempt: (work: () => unknown) => work(),
    handleError: (_: unknown, sentence: string) => happened.push(sentence),
  };
  const userSvc = { userRelationship: async () => lookup, addFriend: fail('request'), acceptFriendRequest: fail('accept') };
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: qv },
      { provide: UserService, useValue: userSvc },
    ],
  });
  const user = { uid: 7, user_name: 'nora', relationship: 'unknown' };
  const button = TestBed.createComponent(AddFriendButton);
  button.componentRef.setInput('user', user);
  button.detectChanges();

  (button.nativeElement as HTMLElement).querySelector('button')!.click();
  // The timer fires after the chain of already settled promises has run, so the expectation sees
  // the final state.
  await new Promise(done => setTimeout(done));

  expect([user.relationship, happened]).toEqual([relationship, effects]);
});
