import { Injectable, inject } from '@angular/core';
import { PhoneHttp } from '../../platform/http';
import { Platform } from '../../platform/platform';
import type { Coordinates } from '../../platform/position';
import { ApiResponse } from '../api/api-response';
import { ApiService } from '../api/api-service';
import { send } from '../api/requests';
import { buildSettings, insightsBase, searchBase } from '../build-settings';
import { normalize } from '../records/normalize';

export const HITS_PER_PAGE = 25;

export type IndexName = 'beer' | 'brewery' | 'venue' | 'user';

export interface Query {
  indexName: IndexName | `${IndexName}_exact`;
  query: string;
  [parameter: string]: string | number | boolean;
}

export interface IndexResult<H> {
  hits: H[];
  page?: number;
  queryID?: string;
}

/** The client of the search host. */
@Injectable({ providedIn: 'root' })
export class HostedSearch {
  private readonly http = inject(PhoneHttp);
  private readonly platform = inject(Platform);
  private readonly qv = inject(ApiService);
  /** Groups the clicks of one app session without identifying the user. */
  private readonly userToken = Math.random().toString(36).slice(2);

  /** Returns one result per query, in order; `never` is assignable to any index's hit type. Rejects with a `message` for the user. */
  async query(queries: Query[], limit?: number): Promise<IndexResult<never>[]> {
    const requests = queries.map(query => ({ ...query, hitsPerPage: HITS_PER_PAGE }));
    const reply = await this.post(`${searchBase}/1/indexes/*/queries`, { requests }, limit).catch(() => {
      throw new DOMException('The search takes too long. Please try again.', 'AlgoliaSearchRequestTimeoutError');
    });
    if (!reply.status) throw reply;
    const isJson = reply.headers.get('content-type')?.includes('json');
    const { results, message }: { results?: IndexResult<never>[]; message?: string } = isJson ? normalize(JSON.parse(reply.text)) : {};
    if (!reply.ok || !results) throw new Error(message);
    return results;
  }

  /** Reports to the search host which hit was opened. Fire and forget. */
  reportClick(index: IndexName, objectID: number, queryID: string, position: number): void {
    const event = {
      eventType: 'click',
      eventName: 'Search result',
      index,
      userToken: this.userToken,
      queryID,
      objectIDs: [String(objectID)],
      positions: [position],
    };
    this.post(`${insightsBase}/1/events`, { events: [event] }).catch(() => undefined);
  }

  private post(url: string, content: object, limit?: number): Promise<ApiResponse> {
    const body = JSON.stringify(content);
    const headers = {
      'Content-Type': 'application/json',
      'x-algolia-application-id': this.qv.algoliaAppId,
      'x-algolia-api-key': this.qv.algoliaSearchKey,
      'X-Quorvel-App-Version': this.qv.appVersion,
    };
    return this.platform.isDevice ? this.postFromPhone(url, body, headers, limit) : send(url, { method: 'POST', body, headers }, limit);
  }

  /** The search answers only known web sites. An app has to name one. */
  private async postFromPhone(url: string, body: string, headers: Record<string, string>, limit = 30_000): Promise<ApiResponse> {
    const Referer = this.platform.isAndroid ? buildSettings.androidOrigin : buildSettings.iosOrigin;
    try {
      const { status, headers: received, text } = await this.http.post(url, body, { ...headers, Referer }, limit);
      return new ApiResponse('POST', url, status, received, text);
    } catch (error) {
      if ((error as Error).name === 'TimeoutError') throw error;
      return new ApiResponse('POST', url, 0);
    }
  }
}

/** The queries for everything that the search pages show, sent as one request. */
export function searchQueries(text: string, near?: Coordinates, beerOnly = false): Query[] {
  const query = straightQuotes(text);
  const common = { query, page: 0, clickAnalytics: true, analytics: query.length >= 3 };
  const beers = { indexName: indexFor('beer', query), ...common };
  if (beerOnly) return [beers];
  return [
    beers,
    { indexName: indexFor('brewery', query), ...common },
    {
      indexName: indexFor('venue', query),
      ...common,
      aroundRadius: 'all',
      getRankingInfo: true,
      filters: 'is_testing_venue:0 AND is_hidden:0',
      ...(near?.latitude && near.longitude ? { aroundLatLng: `${near.latitude}, ${near.longitude}` } : { aroundLatLngViaIP: 'true' }),
    },
  ];
}

export function pageQuery(index: 'beer' | 'brewery', text: string, page: number): Query {
  const query = straightQuotes(text);
  return { indexName: indexFor(index, query), query, page };
}

/** Phone keyboards type curly quotes, but exact matches need straight ones. */
function straightQuotes(text: string): string {
  return text.replace(/[\u2018\u2019]/g, "'").replace(/[\u201C\u201D]/g, '"');
}

/** Words in quotes are matched exactly. */
function indexFor(index: IndexName, query: string): Query['indexName'] {
  return query.startsWith('"') && query.endsWith('"') ? `${index}_exact` : index;
}
