/*
 * Renders BadgeCard in a TestBed and checks the words it shows. Both tables of cases go through
 * textOf, which turns the rendered card into one string. The first table compares that string
 * exactly, so order and absence of parts count too; the second only searches it for the
 * explanation given when enough check-ins have brought no award.
 */
import { TestBed } from '@angular/core/testing';
import type { BadgeProgress } from '../../core/records';
import { PAGE_TABLE } from '../../navigation/page-types';
import { BadgeCard } from './badge-card';

beforeEach(() => TestBed.configureTestingModule({ providers: [{ provide: PAGE_TABLE, useValue: {} }] }));

/**
 * The keys of `more` are spread last and so win over the defaults, which describe 3 of 5
 * check-ins.
 */
const progress = (more: object) =>
  ({ status: 'trackable', current: 3, required: 5, percentage: 60, actual_count: 3, ...more }) as BadgeProgress;

async function textOf(badge: object, inputs: Partial<BadgeCard> = {}): Promise<string> {
  const card = TestBed.createComponent(BadgeCard);
  card.componentRef.setInput('badge', { badge_name: 'Owl', badge_description: 'Twit.', badge_hint: 'At night.', ...badge });
  for (const [name, value] of Object.entries(inputs)) card.componentRef.setInput(name, value);
  card.detectChanges();
  // The second pass below renders whatever changed while the first one was settling.
  await card.whenStable();
  card.detectChanges();
  // One entry for each direct child of the host: deeper text merges into its parent's entry, and
  // children without text, such as a lone picture, drop out.
  const lines = [...(card.nativeElement as HTMLElement).children].map(child => child.textContent.replace(/\s+/g, ' ').trim());
  return lines.filter(Boolean).join(' | ');
}

it.each<[string, object, Partial<BadgeCard>, string]>([
  [
    'earned, after a check-in',
    { user_badge_id: 7, created_at: '2026-01-02' },
    { showCreateDate: false, showProgress: false },
    'Owl | Twit.',
  ],
  ['retired and paid for', { badge_active_status: 0, is_sponsored: true }, {}, 'Owl | Retired | Twit. | Sponsored'],
  ['not earned, in brief', { user_badge_id: 0 }, { showProgress: false }, 'Owl'],
  [
    'on its way',
    { user_badge_id: 0, badge_status: progress({}) },
    {},
    'Owl | Hint: At night. | You have 3 of 5 check-ins toward this badge.',
  ],
  [
    'with levels',
    { badge_name: 'Owl (Level 2)', badge_status: progress({ badge_hint: 'More owls.' }) },
    {},
    'Owl (Level 2) | Next Level Hint: More owls. | Twit. | You have 3 of 5 check-ins toward the next level.',
  ],
])('shows a badge %s', async (_, badge, inputs, text) => {
  expect(await textOf(badge, inputs)).toBe(text);
});

it.each<[object, boolean, RegExp | undefined]>([
  [{ user_badge_id: 7 }, true, /greater than the required 5 .* one of your check-ins, or the beer/],
  [{ user_badge_id: 7 }, false, undefined],
  [{ user_badge_id: 0 }, false, /greater than the required 5 .* which is why your progress bar/],
  [{ user_badge_id: 0, retro_status: true, category_id: 2 }, false, /You have 5 qualifying/],
  [{ user_badge_id: 0, retro_status: true, category_id: 3 }, false, undefined],
])('explains why enough check-ins have not been enough: %j, own badge %s', async (badge, isAuthUser, text) => {
  // A count of 5 just meets the required 5, so `user_badge_id` and `isAuthUser` decide whether the
  // badge is overdue.
  const shown = await textOf({ ...badge, badge_status: progress({ actual_count: 5 }) }, { isAuthUser });
  if (text) expect(shown).toMatch(text);
  else expect(shown).not.toMatch(/greater than|qualifying/);
});
