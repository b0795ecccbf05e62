import { TestBed } from '@angular/core/testing';
import type { Toast } from '../../core/records';
import { PageStack } from '../../navigation/page-stack';
import { Toasted } from './toasted';

const toasts = ['Ann Lee', 'Bo', 'Cy Fox', 'Di Ray', 'Ed Poe'].map((name, uid) => {
  const [first_name, last_name = ''] = name.split(' ');
  return { user: { uid, first_name, last_name } } as Toast;
});

it.each([
  [1, 1, 'Ann Lee toasted this.'],
  [1, 2, 'Ann Lee and 1 other toasted this.'],
  [2, 2, 'Ann Lee and Bo toasted this.'],
  [2, 5, 'Ann Lee and Bo and 3 others toasted this.'],
  [3, 3, 'Ann Lee, Bo and Cy Fox toasted this.'],
  [3, 10, 'Ann Lee, Bo, Cy Fox and 7 others toasted this.'],
  [4, 4, 'Ann Lee, Bo, Cy Fox and Di Ray toasted this.'],
  [5, 5, 'Ann Lee, Bo, Cy Fox, Di Ray and 1 other toasted this.'],
  [0, 0, ''],
  [2, 1, ''],
])('%i known toasts of %i read "%s"', (known, total, sentence) => {
  TestBed.configureTestingModule({ providers: [{ provide: PageStack, useValue: {} }] });
  const line = TestBed.createComponent(Toasted);
  line.componentRef.setInput('toasts', toasts.slice(0, known));
  line.componentRef.setInput('checkinId', 1);
  line.componentRef.setInput('totalCount', total);
  line.detectChanges();
  expect(line.nativeElement.textContent.trim().replace(/\s+/g, ' ')).toBe(sentence);
});
