import { AfterViewInit, Component, ElementRef, Input, OnChanges, ViewEncapsulation, inject } from '@angular/core';
import { Icon } from '../../theme/icon';

let count = 0;

/**
 * An input or text area with its label above and its error below: `<qv-field label="Name"><input /></qv-field>`. Content marked `aside`,
 * such as a counter or a help button, stands at the end of the label's line.
 */
@Component({
  selector: 'qv-field',
  imports: [Icon],
  template: `
    <div class="label-line">
      <label class="s2" [for]="id">{{ label }}</label>
      <ng-content select="[aside]" />
    </div>
    <ng-content />
    @if (error) {
      <p class="hint bad" role="alert" [id]="id + '-error'"><qv-icon class="i20" name="alert" />{{ error }}</p>
    }
  `,
  styleUrl: './form-field.css',
  encapsulation: ViewEncapsulation.None,
})
export class FormField implements AfterViewInit, OnChanges {
  @Input({ required: true }) label!: string;
  /** What is wrong with the value; empty while nothing is. */
  @Input() error = '';

  protected readonly id = `field-${++count}`;
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private control?: Element;

  ngAfterViewInit(): void {
    this.control = this.host.querySelector('input, textarea')!;
    this.control.id = this.id;
    this.control.classList.add('field');
    this.control.setAttribute('aria-describedby', `${this.id}-error`);
    this.showValidity();
  }

  ngOnChanges(): void {
    this.showValidity();
  }

  private showValidity(): void {
    this.control?.classList.toggle('bad', !!this.error);
    this.control?.setAttribute('aria-invalid', String(!!this.error));
  }
}
