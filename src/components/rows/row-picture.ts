import { Component, EventEmitter, Input, Output, inject } from '@angular/core';
import { Overlays } from '../../navigation/overlays';

/** The square picture at the start of a row. With `large` a tap opens that picture full size; otherwise the row gets the tap. */
@Component({
  selector: 'row-picture',
  host: { class: 'lb' },
  template: `
    <img
      [src]="(src !== failedSrc && src) || placeholder"
      [alt]="alt"
      loading="lazy"
      decoding="async"
      (error)="failedSrc = src"
      (recovered)="failedSrc = undefined"
    />
    @if (large) {
      <button type="button" class="over" aria-label="Open image" (click)="show($event)"></button>
    }
    <ng-content />
  `,
})
export class RowPicture {
  private readonly overlays = inject(Overlays);

  @Input({ required: true }) src: string | undefined;
  @Input() alt = '';
  @Input() placeholder = 'assets/icons/placeholder-beer.svg';
  @Input() large?: string | false;
  @Output() readonly opened = new EventEmitter<void>();
  protected failedSrc?: string;

  protected show(event: Event): void {
    event.stopPropagation();
    this.opened.emit();
    void this.overlays.modal('ImageDetailPage', { photo_url: this.large });
  }
}
