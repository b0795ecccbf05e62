import { Pipe, PipeTransform } from '@angular/core';
import { report } from '../../core/api/report';
import type { Mention } from '../../core/records';

interface Written {
  checkin_comment?: string;
  comment?: string;
  entities?: Mention[];
}

const signs: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };
const escaped = (text: string) => text.replace(/[&<>"']/g, sign => signs[sign]);

/** A comment as HTML for `[serverText]`: the text escaped, the mentions in bold or, with `link`, as links. */
// Impure because records change in place. The HTML is rebuilt only when the text or the mentions have changed.
@Pipe({ name: 'mentionHighlight', pure: false })
export class MentionHighlightPipe implements PipeTransform {
  private text?: string;
  private entities?: Mention[];
  private markup = '';

  transform(record: Written, link = false): string {
    const text = record.checkin_comment || record.comment || '';
    if (text !== this.text || record.entities !== this.entities) {
      this.text = text;
      this.entities = record.entities;
      this.markup = this.mark(text, record.entities ?? [], link);
    }
    return this.markup;
  }

  private mark(text: string, entities: Mention[], link: boolean): string {
    let markup = '';
    let done = 0;
    for (const { indices, username } of [...entities].sort((a, b) => a.indices[0] - b.indices[0])) {
      const [start, last] = indices;
      if (start < done || last < start || last >= text.length) {
        report(`The mention of ${username} does not fit its text.`);
        continue;
      }
      const name = escaped(text.slice(start, last + 1));
      markup += escaped(text.slice(done, start));
      markup += link
        ? `<span rel="deep-link-user"><strong title="${escaped(username)}">${name}</strong></span>`
        : `<strong>${name}</strong>`;
      done = last + 1;
    }
    return markup + escaped(text.slice(done));
  }
}
