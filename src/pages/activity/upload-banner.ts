/*
 * Shows one photo upload at a time, the one that PhotoUploadService names as most urgent, and lets
 * the user act on its outcome. A tap on a finished upload forgets it, and a tap on a failed one
 * sends it again through PhotoUploads. The parent hears about a retry that worked through an
 * output.
 */
import { DecimalPipe } from '@angular/common';
import { Component, EventEmitter, Output, inject } from '@angular/core';
import { PhotoUploads } from '../../components/checkin/photo-uploads';
import { QvCard } from '../../components/controls/qv-card';
import { TranslatePipe } from '../../components/text/translate-pipe';
import { PhotoUploadService, UploadedPhoto } from '../../core/photos/photo-upload-service';
import type { Checkin } from '../../core/records';
import { Icon } from '../../theme/icon';

/** Shows the progress and outcome of a check-in photo's upload. */
@Component({
  selector: 'upload-banner',
  imports: [DecimalPipe, Icon, QvCard, TranslatePipe],
  template: `
    @if (photoUploadSvc.mostUrgent; as photo) {
      <qv-card role="status">
        @switch (photo.state) {
          @case ('running') {
            <div class="row">
              <span class="t name">{{ 'uploading_photo' | translate }}</span>
              <span class="num">{{ photo.percent | number: '1.0-0' }}%</span>
            </div>
            <progress max="100" [value]="photo.percent" [attr.aria-label]="'uploading_photo' | translate"></progress>
          }
          @case ('done') {
            <button type="button" class="row tap" (click)="photoUploadSvc.forget(photo)">
              <span class="t name">{{ 'upload_success' | translate }}</span>
              <qv-icon name="close" label="Close" />
            </button>
          }
          @case ('failed') {
            <button type="button" class="row tap" (click)="retry(photo)">
              <span class="t name">{{ 'upload_failed' | translate }}</span>
              <span class="lab">Retry</span>
              <qv-icon name="refresh" />
            </button>
          }
        }
      </qv-card>
    }
  `,
})
export class UploadBanner {
  protected readonly photoUploadSvc = inject(PhotoUploadService);
  private readonly uploads = inject(PhotoUploads);

  /**
   * Emits after a retry from this banner. An upload that succeeds at the first try emits nothing
   * here.
   */
  @Output() readonly sentAgain = new EventEmitter<Checkin>();

  protected async retry(photo: UploadedPhoto): Promise<void> {
    // The same `photo` object is read again after the wait, so its state is the one the retry left
    // behind. A successful result with a state other than 'done' emits nothing.
    if (!(await this.uploads.retry(photo))) await this.uploads.tellFailure();
    else if (photo.state === 'done') this.sentAgain.emit(photo.checkin);
  }
}
