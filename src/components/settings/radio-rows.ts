import { AfterViewChecked, Component, ElementRef, EventEmitter, Input, Output, viewChild } from '@angular/core';
import { IonRadio } from '@ionic/angular/ion-radio';
import { IonRadioGroup } from '@ionic/angular/ion-radio-group';
import { SettingOption, findOption } from './options';

/** One row for each option. Like the switch row, it marks only what `value` says. */
@Component({
  selector: 'radio-rows',
  imports: [IonRadio, IonRadioGroup],
  template: `
    <ion-radio-group
      #group
      [attr.aria-label]="label"
      (ionChange)="valueChange.emit($event.detail.value)"
      (click)="choose($event)"
      (keydown.enter)="choose($event)"
      (keydown.space)="choose($event)"
    >
      @for (option of options; track option.value) {
        <ion-radio class="row tap one-line" justify="space-between" [value]="option.value">
          <span class="name">{{ option.text }}</span>
        </ion-radio>
      }
    </ion-radio-group>
  `,
})
export class RadioRows<V> implements AfterViewChecked {
  /** The group's name for screen readers. */
  @Input({ required: true }) label!: string;
  @Input({ required: true }) options!: readonly SettingOption<V>[];
  @Input({ required: true }) value: unknown;
  @Output() readonly valueChange = new EventEmitter<V>();
  /** A tap on an option, also on the current one. The arrow keys, which only move the mark, do not emit it. */
  @Output() readonly chosen = new EventEmitter<V>();

  private readonly group = viewChild.required('group', { read: ElementRef<HTMLIonRadioGroupElement> });

  ngAfterViewChecked(): void {
    this.group().nativeElement.value = findOption(this.options, this.value)?.value;
  }

  protected choose({ target }: Event): void {
    const radio = (target as Element).closest('ion-radio');
    if (radio) this.chosen.emit(radio.value as V);
  }
}
