import { Component, ElementRef, EventEmitter, Input, OnChanges, Output, ViewEncapsulation, inject, viewChild } from '@angular/core';
import { ApiService } from '../../core/api/api-service';
import { report } from '../../core/api/report';
import type { User } from '../../core/records';
import { SearchService } from '../../core/search/search-service';
import { EventBus } from '../../navigation/events';
import { whileAlive } from '../../navigation/page-lifecycle';
import { shorten } from '../text/shorten';
import type { MentionList } from './mention-list';
import { MentionSet } from './mention-set';

/**
 * The auto-growing field for notes and comments. Typing "@" and the start of a name mentions a friend; the page shows the
 * suggestions with a `mention-list`: `<comment-input [suggestions]="friends" /><mention-list #friends />`.
 */
@Component({
  selector: 'comment-input',
  host: { '[attr.data-text]': 'comment || hint' },
  template: `
    <textarea
      #area
      rows="1"
      autocorrect="on"
      spellcheck="true"
      [placeholder]="hint"
      [value]="comment"
      [attr.role]="isSuggesting ? 'combobox' : null"
      [attr.aria-expanded]="isSuggesting || null"
      [attr.aria-controls]="isSuggesting ? suggestions.id : null"
      [attr.aria-activedescendant]="isSuggesting ? suggestions.selectedId : null"
      aria-autocomplete="list"
      (beforeinput)="selectionStart = area.selectionStart"
      (input)="onInput()"
      (keydown.arrowdown)="onKey($event)"
      (keydown.arrowup)="onKey($event)"
      (keydown.tab)="onKey($event)"
      (keydown.enter)="onKey($event)"
      (keydown.escape)="onKey($event)"
      (focus)="focus.emit()"
      (blur)="onBlur($event)"
    ></textarea>
  `,
  styleUrl: './writing.css',
  encapsulation: ViewEncapsulation.None,
})
export class CommentInput implements OnChanges {
  private readonly searchSvc = inject(SearchService);
  private readonly events = inject(EventBus);
  private readonly me = inject(ApiService).getUser();

  @Input({ required: true }) suggestions!: MentionList;
  @Input() placeholder = '';
  @Input() comment = '';
  @Input() mentions = new MentionSet();
  @Input() maxCommentLength = 140;
  @Output() readonly commentChange = new EventEmitter<string>();
  @Output() readonly mentionChange = new EventEmitter<MentionSet>();
  /** Emitted on Enter if anything subscribes; otherwise Enter inserts a new line. */
  @Output() readonly enter = new EventEmitter<void>();
  @Output() readonly focus = new EventEmitter<void>();
  @Output() readonly blur = new EventEmitter<FocusEvent>();

  private readonly textareaEl = viewChild.required<ElementRef<HTMLTextAreaElement>>('area');
  protected selectionStart = Infinity;
  /** The range of the mention being typed, starting at its "@". */
  private word?: { start: number; end: number };

  constructor() {
    whileAlive('mentions:completed', user => this.onSelectMentionedUser(user));
    whileAlive('mentions:release', () => this.textareaEl().nativeElement.blur());
  }

  protected get hint(): string {
    return this.placeholder || 'Leave a Comment...';
  }

  /** The page has one list, whichever of its fields is typed into. */
  protected get isSuggesting(): boolean {
    return !!this.word && this.suggestions.users.length > 0;
  }

  ngOnChanges(): void {
    this.mentions.dropMissingFrom(this.comment);
  }

  /** Puts the cursor at a place in the text, or at its end. */
  setFocus(position = this.comment.length): void {
    const area = this.textareaEl().nativeElement;
    area.focus();
    area.setSelectionRange(position, position);
  }

  clear(): void {
    this.mentions.clear();
    this.write('');
  }

  /** Inserts a user's short name, if the length limit allows. */
  addMention(position: number, user: User): void {
    if (this.mentions.findAt(position)?.startIndex === position) throw new Error(`There is already a mention at index ${position}`);
    this.insertName(user, position, position, '');
  }

  /** Appends an "@", for the user to go on with a name. */
  startMention(): void {
    const hasRoom = this.comment.length + 1 < this.maxCommentLength;
    this.append(/\S$/.test(this.comment) && hasRoom ? ' @' : '@');
    this.setFocus();
  }

  append(text: string): void {
    this.write(this.comment + text);
  }

  protected onInput(): void {
    const area = this.textareaEl().nativeElement;
    const { text, cursor } = this.mentions.edit(this.comment, area.value, this.selectionStart, area.selectionStart);
    this.selectionStart = Infinity;
    this.write(text, cursor);
    void this.completeMention(cursor);
  }

  protected onKey(event: Event): void {
    const { key, isComposing } = event as KeyboardEvent;
    // During IME composition, these keys belong to the keyboard.
    if (isComposing) return;
    if (this.isSuggesting) this.useSuggestions(key);
    else if (key === 'Enter' && this.enter.observed) this.enter.emit();
    else return;
    event.preventDefault();
    event.stopPropagation();
  }

  protected onBlur(event: FocusEvent): void {
    this.endSuggestions();
    this.blur.emit(event);
  }

  private useSuggestions(key: string): void {
    if (key === 'ArrowDown') this.suggestions.select(1);
    else if (key === 'ArrowUp') this.suggestions.select(-1);
    else if (key === 'Escape') this.endSuggestions();
    else this.suggestions.takeSelected();
  }

  /** Looks up friends while a name is being typed after an "@". */
  private async completeMention(cursor: number): Promise<void> {
    const typed = /(?<!\S)@[^\s@]+$/.exec(this.comment.slice(0, cursor));
    if (!typed) return this.endSuggestions();
    const word = (this.word = { start: typed.index, end: cursor });
    try {
      const user = await this.me;
      const friends = await this.searchSvc.algoliaSearchFriends(typed[0].slice(1), user!.uid, true);
      if (word !== this.word) return;
      this.events.publish(
        'mentions:users',
        friends.items.map(entry => entry.user),
      );
    } catch (error) {
      report(error);
    }
  }

  /** Every comment input receives this event; only the one with a mention in progress acts on it. */
  private onSelectMentionedUser(user: User): void {
    if (!this.word) return;
    const { start, end } = this.word;
    this.setFocus(this.insertName(user, start, end, ' ') ?? end);
    this.endSuggestions();
  }

  private endSuggestions(): void {
    this.word = undefined;
    this.events.publish('mentions:users', []);
  }

  /** Returns the position after the name, or undefined when the text would get too long. */
  private insertName(user: User, start: number, end: number, space: '' | ' '): number | undefined {
    const name = abbreviatedUserName(user);
    const text = this.comment.slice(0, start) + name + space + this.comment.slice(end);
    if (text.length > this.maxCommentLength) return undefined;
    this.mentions.replaceRange(start, end, name.length + space.length);
    this.mentions.add({ startIndex: start, value: name, userId: user.uid });
    this.write(text);
    return start + name.length + space.length;
  }

  private write(text: string, cursor?: number): void {
    this.comment = shorten(text, this.maxCommentLength);
    this.mentions.dropMissingFrom(this.comment);
    const area = this.textareaEl().nativeElement;
    if (area.value !== this.comment) {
      area.value = this.comment;
      if (cursor !== undefined) area.setSelectionRange(cursor, cursor);
    }
    this.commentChange.emit(this.comment);
    this.mentionChange.emit(this.mentions);
  }
}

/** "Joe S." */
function abbreviatedUserName({ first_name, last_name }: User): string {
  return [first_name, last_name && `${[...last_name][0]}.`].filter(Boolean).join(' ');
}
