import { Component, Input } from '@angular/core';
import { RowPicture } from '../../components/rows/row-picture';
import { DateFormatPipe } from '../../components/text/date-pipes';
import type { NewsItem } from '../../core/records';

/** One item of the service's own news. */
@Component({
  selector: 'news-row',
  imports: [DateFormatPipe, RowPicture],
  host: { class: 'row story' },
  template: `
    <row-picture [src]="item.news_image_link" />
    <div class="t">
      <div class="dated">
        <h2>{{ item.news_title }}</h2>
        <span class="s3">{{ item.created_at | dateFormat }}</span>
      </div>
      <p>{{ item.news_text }}</p>
    </div>
  `,
})
export class NewsRow {
  @Input({ required: true }) item!: NewsItem;
}
