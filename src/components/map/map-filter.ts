import { Component, EventEmitter, Input, OnInit, Output, ViewEncapsulation } from '@angular/core';
import { IonButton } from '@ionic/angular/ion-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import type { Id } from '../../core/records';
import { QvCard } from '../controls/qv-card';
import { PAGE_FRAME } from '../page-frame';
import { TranslatePipe } from '../text/translate-pipe';

export interface MapFilterEntry {
  id: Id;
  name: string;
  count?: number;
}

/** The header and content of a modal that narrows the map's results to some categories. */
@Component({
  selector: 'map-filter',
  imports: [PAGE_FRAME, IonButton, IonButtons, QvCard, TranslatePipe],
  template: `
    <ion-header>
      <ion-toolbar>
        <ion-buttons slot="start"><ion-button (click)="cancelled.emit()">Cancel</ion-button></ion-buttons>
        <ion-title>Filter</ion-title>
        <ion-buttons slot="end"><ion-button fill="solid" color="gold" (click)="apply()">Apply</ion-button></ion-buttons>
      </ion-toolbar>
    </ion-header>
    <ion-content class="cards">
      <qv-card>
        <div class="cardhead">
          <h2>Categories</h2>
          @if (entries.length > 1) {
            <button type="button" class="aside" (click)="tick(entries, !allSelected)">
              {{ allSelected ? 'Deselect All' : 'Select All' }}
            </button>
          }
        </div>
        @for (entry of entries; track $index) {
          @let isTicked = ticked.has(entry.id);
          <button type="button" class="row one-line tap" role="checkbox" [attr.aria-checked]="isTicked" (click)="tick([entry], !isTicked)">
            <span class="t name">{{ entry.name }}</span>
            @if (entry.count) {
              <span class="s3">{{ entry.count }}</span>
            }
            <i class="tick" aria-hidden="true"></i>
          </button>
        }
      </qv-card>
      <p class="s3 attribution"><qv-icon name="foursquare" />{{ 'powered_by_foursquare' | translate }}</p>
    </ion-content>
  `,
  styles: `
    map-filter {
      display: contents;
    }
    map-filter .cardhead {
      flex-wrap: wrap;
    }
    map-filter .cardhead:last-child {
      padding-bottom: var(--qv-space-16);
    }
    map-filter .attribution {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: var(--qv-space-8);
      padding: 0 var(--qv-space-16) var(--qv-space-16);
    }
  `,
  encapsulation: ViewEncapsulation.None,
})
export class MapFilter implements OnInit {
  @Input({ required: true }) entries!: MapFilterEntry[];
  /** The ids filtered by now; without them all entries start ticked. Those that are not listed stay ticked. */
  @Input() selected?: Id[] | false;
  /** The ticked ids. None means no filter, which is also what ticking all gives. */
  @Output() readonly applied = new EventEmitter<Id[]>();
  @Output() readonly cancelled = new EventEmitter<void>();

  protected ticked = new Set<Id>();

  ngOnInit(): void {
    this.ticked = new Set(this.selected || this.entries.map(entry => entry.id));
  }

  protected get allSelected(): boolean {
    return this.entries.every(entry => this.ticked.has(entry.id));
  }

  protected tick(entries: MapFilterEntry[], isTicked: boolean): void {
    for (const { id } of entries) {
      if (isTicked) this.ticked.add(id);
      else this.ticked.delete(id);
    }
  }

  protected apply(): void {
    this.applied.emit(this.allSelected ? [] : [...this.ticked]);
  }
}
