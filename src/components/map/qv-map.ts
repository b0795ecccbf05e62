import {
  Component,
  ElementRef,
  EventEmitter,
  Input,
  NgZone,
  OnChanges,
  OnDestroy,
  Output,
  SimpleChanges,
  ViewEncapsulation,
  inject,
  viewChild,
} from '@angular/core';
import * as L from 'leaflet';
import { buildSettings, contentBase } from '../../core/build-settings';
import type { Coordinates } from '../../platform/position';
import { prefersReducedMotion } from '../../platform/reduced-motion';
import type { MapPin } from './map-pin';

export const DEFAULT_MAP_ZOOM = 14;

/** A tap beside a pin picks it from this far. A larger box around each pin would take its neighbours' taps. */
const TAP_REACH_PX = 22;
/** Leaflet adds a marker's pixel row to its z-index. */
const RANK_STEP = 10_000;
const SELECTED_RANK = 10;

const toLatLng = ({ latitude, longitude }: Coordinates) => L.latLng(latitude, longitude);

/**
 * A map with pins. Give it a height; projected content lies over it, and buttons go into `<div class="map-controls">`. Leaflet runs outside
 * Angular's zone, so that panning causes no change detection.
 */
@Component({
  selector: 'qv-map',
  template: `
    <div #box class="map-box" role="group" aria-label="Map"></div>
    @if (credit) {
      <p class="map-credit">{{ credit }}</p>
    }
    <ng-content />
  `,
  styleUrl: './qv-map.css',
  encapsulation: ViewEncapsulation.None,
})
export class QvMap implements OnChanges, OnDestroy {
  /** A new array replaces all pins. */
  @Input() pins: readonly MapPin[] = [];
  /** The index of the large pin. Without it, pins are plain buttons. */
  @Input() selected?: number;
  /** Where the user's dot is drawn. */
  @Input() user?: Coordinates;
  /** The camera moves whenever one of these two changes. `moveTo` moves it at once. */
  @Input() center?: Coordinates;
  @Input() zoom = DEFAULT_MAP_ZOOM;
  /** The index of the tapped pin. */
  @Output() readonly pinTap = new EventEmitter<number>();

  protected readonly credit = buildSettings.mapCredit;

  private readonly box = viewChild.required<ElementRef<HTMLElement>>('box');
  private readonly zone = inject(NgZone);
  private readonly resizes = this.zone.runOutsideAngular(() => new ResizeObserver(() => this.refreshSize()));
  private leaflet?: L.Map;
  private markers = new Map<number, L.Marker>();
  private dot?: L.Marker;
  private isZooming = false;

  /** Where the map stands now, which the user may have changed. */
  get camera(): { target: Coordinates; zoom: number } {
    const { lat, lng } = this.map.getCenter().wrap();
    return { target: { latitude: lat, longitude: lng }, zoom: this.map.getZoom() };
  }

  /** 0 by 0 while the map is hidden. */
  get size(): { width: number; height: number } {
    const { clientWidth, clientHeight } = this.box().nativeElement;
    return { width: clientWidth, height: clientHeight };
  }

  ngOnChanges({ pins, selected, user, center, zoom }: SimpleChanges): void {
    this.zone.runOutsideAngular(() => {
      if (center || zoom) this.moveTo(this.center ?? this.camera.target, zoom && this.zoom);
      if (user) this.drawUser();
      if (pins) this.drawPins();
      else if (selected) for (const index of [selected.previousValue, this.selected]) this.restyle(index);
    });
  }

  ngOnDestroy(): void {
    this.resizes.disconnect();
    const map = this.leaflet;
    if (!map) return;
    // Leaflet does not stop these two timers of zooming, and both throw on a removed map.
    clearTimeout((map.scrollWheelZoom as { _timer?: number })._timer);
    this.zone.runOutsideAngular(() => (this.isZooming ? map.once('moveend', () => queueMicrotask(() => map.remove())) : map.remove()));
  }

  /** Without a zoom it pans there; with one it jumps, so that `camera` has the new values at once. */
  moveTo(target: Coordinates, zoom?: number): void {
    const pans = zoom === undefined && this.size.height > 0 && !prefersReducedMotion();
    // Left to itself, Leaflet animates only when the target is near.
    this.zone.runOutsideAngular(() => this.map.setView(toLatLng(target), zoom, pans ? {} : { animate: false }));
  }

  /** A hidden map keeps its last size, and with it its centre. */
  refreshSize(): void {
    if (this.size.height) this.zone.runOutsideAngular(() => this.map.invalidateSize());
  }

  private get map(): L.Map {
    return (this.leaflet ??= this.zone.runOutsideAngular(() => this.createMap()));
  }

  private createMap(): L.Map {
    const box = this.box().nativeElement;
    const map = L.map(box, {
      center: [0, 0],
      zoom: this.zoom,
      minZoom: 3,
      zoomControl: false,
      zoomAnimation: !prefersReducedMotion(),
      attributionControl: false,
      trackResize: false,
      worldCopyJump: true,
      // There are no tiles beyond the poles. East and west the map repeats.
      maxBounds: L.latLngBounds([-90, -3600], [90, 3600]),
      maxBoundsViscosity: 1,
    });
    L.tileLayer(buildSettings.mapTiles || `${contentBase}/pictures/map/{z}/{x}/{y}`).addTo(map);
    this.resizes.observe(box);
    return map
      .on('click', ({ containerPoint }) => this.tapNear(containerPoint))
      .on('zoomanim zoomend', ({ type }) => (this.isZooming = type === 'zoomanim'));
  }

  private drawUser(): void {
    this.dot?.remove();
    const icon = L.divIcon({ className: 'map-user', iconSize: [16, 16] });
    this.dot = this.user && L.marker(toLatLng(this.user), { icon, interactive: false, keyboard: false }).addTo(this.map);
  }

  private drawPins(): void {
    for (const marker of this.markers.values()) marker.remove();
    this.markers.clear();
    this.pins.forEach(({ at, label }, index) => {
      if (!at) return;
      const marker = L.marker(toLatLng(at), { icon: this.iconOf(index), alt: label, autoPanOnFocus: false })
        .on('click', () => this.tap(index))
        .on('keydown', ({ originalEvent }) => {
          if (!['Enter', ' '].includes(originalEvent.key)) return;
          originalEvent.preventDefault();
          this.tap(index);
        });
      this.markers.set(index, marker.addTo(this.map));
      marker.getElement()?.addEventListener('focus', () => this.showFocused(marker));
      this.restyle(index);
    });
  }

  /** Leaflet would pan only until the pin touches the edge, where cards and buttons cover it. */
  private showFocused(marker: L.Marker): void {
    if (!marker.getElement()?.matches(':focus-visible')) return;
    const { width, height } = this.size;
    this.map.panInside(marker.getLatLng(), {
      paddingTopLeft: [width / 4, height / 4],
      paddingBottomRight: [width / 4, height / 2],
      animate: false,
    });
  }

  private iconOf(index: number): L.Icon {
    const isSelected = index === this.selected;
    const [width, height] = isSelected ? [34, 44] : [24, 30];
    return L.icon({
      iconUrl: `assets/pins/pin${this.pins[index].kind}${isSelected ? 'Selected' : ''}.svg`,
      iconSize: [width, height],
      iconAnchor: [width / 2, height],
    });
  }

  private restyle(index: number): void {
    const marker = this.markers.get(index);
    if (!marker) return;
    const isSelected = index === this.selected;
    marker.setIcon(this.iconOf(index)).setZIndexOffset((isSelected ? SELECTED_RANK : this.pins[index].rank) * RANK_STEP);
    if (this.selected !== undefined) marker.getElement()?.setAttribute('aria-pressed', String(isSelected));
  }

  private tapNear(point: L.Point): void {
    const [nearest] = [...this.markers]
      // A pin's head stands above its position.
      .map(([index, marker]) => ({ index, away: this.map.latLngToContainerPoint(marker.getLatLng()).subtract([0, 15]).distanceTo(point) }))
      .sort((a, b) => a.away - b.away);
    if (nearest?.away <= TAP_REACH_PX) this.tap(nearest.index);
  }

  private tap(index: number): void {
    this.zone.run(() => this.pinTap.emit(index));
  }
}
