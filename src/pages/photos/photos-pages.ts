// The photos of the check-ins of one beer, brewery, venue or user. The pages differ only in their title and request.
import { Component, Directive, Input, OnInit, inject } from '@angular/core';
import { PAGE_FRAME } from '../../components/page-frame';
import { PhotoGrid } from '../../components/photos/photo-grid';
import { BeerService } from '../../core/data/beer-service';
import { BreweryService } from '../../core/data/brewery-service';
import { UserService } from '../../core/data/user-service';
import { VenueService } from '../../core/data/venue-service';
import type { PhotoPagedList } from '../../core/lists/list-requests';
import { Loader, loader } from '../../core/lists/loader';
import { trackCreationAndViews, trackPageViews } from '../../core/phone/page-views';
import type { Beer, Brewery, User, Venue } from '../../core/records';

const imports = [PAGE_FRAME, PhotoGrid];
const templateUrl = './photos-page.html';

/**
 * The bare decorator lets Angular pass the params input and the ngOnInit hook on to the
 * subclasses, though this class has no selector or template of its own.
 */
@Directive()
abstract class PhotosPage<P> implements OnInit {
  @Input() params!: P;

  /**
   * The string annotation matters: without it the type would be the literal 'Photos', and the
   * subclass that overrides the title with other text would not compile.
   */
  protected readonly title: string = 'Photos';
  protected abstract readonly photos: Loader<PhotoPagedList>;

  /**
   * Loading waits for this hook because params is still unset while the constructor and field
   * initialisers run. By now the subclass has also assigned photos.
   */
  ngOnInit(): void {
    void this.photos.load();
  }
}

/**
 * Pick limits what a caller must supply to the bid, so a partial record such as { bid: 7 } is
 * enough to open the page.
 */
@Component({ selector: 'page-beer-photos', imports, templateUrl })
export class BeerPhotosPage extends PhotosPage<{ beer: Pick<Beer, 'bid'> }> {
  private readonly beerSvc = inject(BeerService);
  /**
   * The arrow function puts off reading params until load runs. Read directly in this initialiser,
   * params would be undefined and the access to beer would throw.
   */
  protected readonly photos = loader(() => this.beerSvc.photos(this.params.beer.bid), "Could not load the beer's photos");

  constructor() {
    super();
    trackCreationAndViews('BeerPhotosPage');
  }
}

@Component({ selector: 'page-brewery-photos', imports, templateUrl })
export class BreweryPhotosPage extends PhotosPage<{ brewery: Pick<Brewery, 'brewery_id'> }> {
  private readonly brewerySvc = inject(BreweryService);
  /**
   * No message is given here, so the wording for a failed request is left to the loader.
   */
  protected readonly photos = loader(() => this.brewerySvc.photos(this.params.brewery.brewery_id));

  constructor() {
    super();
    trackPageViews('BreweryPhotosPage');
  }
}

/**
 * Photos of a user are requested by user_name, whereas the other pages send an id.
 */
@Component({ selector: 'page-user-photos', imports, templateUrl })
export class UserPhotosPage extends PhotosPage<{ user: Pick<User, 'user_name'> }> {
  private readonly userSvc = inject(UserService);
  protected readonly photos = loader(() => this.userSvc.photos(this.params.user.user_name), "Could not load the user's photos");

  constructor() {
    super();
    trackPageViews('UserPhotosPage');
  }
}

@Component({ selector: 'page-venue-photos', imports, templateUrl })
export class VenuePhotosPage extends PhotosPage<{ venue: Pick<Venue, 'venue_id'> }> {
  private readonly venueSvc = inject(VenueService);
  /**
   * The base initialiser sets 'Photos' first and this one then replaces it, before the template is
   * rendered.
   */
  protected override readonly title = 'Venue Photos';
  protected readonly photos = loader(() => this.venueSvc.photos(this.params.venue.venue_id), "Could not load the venue's photos");

  constructor() {
    super();
    trackPageViews('VenuePhotosPage');
  }
}
