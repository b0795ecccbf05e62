import { AfterViewChecked, Component, ElementRef, EventEmitter, Input, Output, ViewEncapsulation, viewChild } from '@angular/core';
import { IonToggle } from '@ionic/angular/ion-toggle';

/** A row with a switch. It always shows `checked`: a change that the page does not take over at once flips back. */
@Component({
  selector: 'switch-row',
  imports: [IonToggle],
  host: { class: 'row tap one-line' },
  template: `
    <ion-toggle #toggle justify="space-between" (ionChange)="checkedChange.emit($event.detail.checked)">
      <span class="name"><ng-content /></span>
    </ion-toggle>
  `,
  styleUrl: './switch-row.css',
  encapsulation: ViewEncapsulation.None,
})
export class SwitchRow implements AfterViewChecked {
  @Input({ required: true }) checked: boolean | undefined;
  @Output() readonly checkedChange = new EventEmitter<boolean>();

  private readonly toggle = viewChild.required('toggle', { read: ElementRef<HTMLIonToggleElement> });

  /** Not a binding: the toggle flips itself, and a binding would not undo that while `checked` stays the same. */
  ngAfterViewChecked(): void {
    this.toggle().nativeElement.checked = !!this.checked;
  }
}
