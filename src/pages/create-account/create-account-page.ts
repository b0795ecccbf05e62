/*
 * Gathers the sign-up form into one userData record, creates the account and announces the login.
 * The record may come filled in through params, for example from a Facebook profile, and the
 * pickers for gender, country and photo add to it. createAccount sends it, stores the returned
 * token and publishes 'user:login'. Its failures go to explain(), which either shows a message or
 * offers a password reset, and remembers for the next try whether the account may already exist.
 */
import { Component, Input, OnInit, ViewEncapsulation, inject } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { DatePicker } from '../../components/controls/date-picker';
import { NightField } from '../../components/controls/night-field';
import { PAGE_FRAME } from '../../components/page-frame';
import { ApiResponse, isRefusal } from '../../core/api/api-response';
import { ApiService } from '../../core/api/api-service';
import { UserService } from '../../core/data/user-service';
import { dayText } from '../../core/dates';
import { passwordResetUrl, siteUrl } from '../../core/links/site-url';
import { trackPageViews } from '../../core/phone/page-views';
import { AvatarPicker } from '../../core/photos/avatar-picker';
import { PhotoService } from '../../core/photos/photo-service';
import { Country } from '../../core/records';
import { UserData, UserGender } from '../../core/records/models';
import { EventBus, Topics } from '../../navigation/events';
import { Overlays } from '../../navigation/overlays';
import { PageStack } from '../../navigation/page-stack';
import { Files } from '../../platform/files';

/**
 * Has no "Cancel" entry, because genderText searches this list too; selectGender adds one for its
 * sheet.
 */
const GENDERS = [
  { text: 'Male', value: UserGender.Male },
  { text: 'Female', value: UserGender.Female },
  { text: "I'd rather not say", value: UserGender.IdRatherNotSay },
];

@Component({
  selector: 'page-create-account',
  imports: [PAGE_FRAME, DatePicker, FormsModule, NightField],
  templateUrl: './create-account-page.html',
  styleUrl: './create-account-page.css',
  encapsulation: ViewEncapsulation.None,
})
export class CreateAccountPage implements OnInit {
  @Input() params?: {
    userData?: Partial<UserData>;
    userLoginMeta?: Topics['user:login'];
    /** The record comes from a Facebook profile. */
    facebookData?: boolean;
    /** There is an account with the same e-mail address. */
    emailCheck?: boolean;
  };

  private readonly avatarPicker = inject(AvatarPicker);
  private readonly photoSvc = inject(PhotoService);
  private readonly events = inject(EventBus);
  private readonly files = inject(Files);
  private readonly overlays = inject(Overlays);
  private readonly stack = inject(PageStack);
  private readonly userSvc = inject(UserService);
  protected readonly qv = inject(ApiService);

  /**
   * The birthday starts as today's date. This default is replaced, not merged, when a record is
   * passed in.
   */
  protected userData: Partial<UserData> = { user_birthday: dayText(new Date()) };
  /** A photo on the phone, or the picture of the Facebook profile. */
  protected avatarUrl?: string;
  /**
   * The whole record of the chosen country; userData takes only its id.
   */
  protected selectedCountry?: Country;
  /**
   * Undefined until the request of ngOnInit succeeds; the country page then fetches its own list.
   */
  private countries?: Country[];
  /** The server may have the account: the response was lost. */
  private mayExist = false;

  constructor() {
    trackPageViews('CreateAccountPage');
  }

  ngOnInit(): void {
    // The passed record is used directly, not copied, so what the form writes also lands in the
    // caller's object.
    this.userData = this.params?.userData ?? this.userData;
    this.avatarUrl = this.userData.picture ?? undefined;
    // Not awaited, so the countries are requested while the question is still open.
    if (this.params?.emailCheck)
      void this.offerReset(
        '',
        'You appear to already have a Quorvel account signed up with the same email as your Facebook account. Do you want to reset your password for this account?',
      );
    this.userSvc.countries().then(
      countries => (this.countries = countries),
      error => this.qv.handleError(error, 'Could not load countries'),
    );
  }

  protected isFormValid(): boolean {
    return !!this.userData.user_name && !!this.userData.password;
  }

  /** Enter leads from one text field to the next, and sends nothing. */
  protected focusNext(event: Event): void {
    // currentTarget is the element that holds the listener, so this must be bound on the form and
    // not on a single field.
    const form = event.currentTarget as HTMLFormElement;
    const fields = [...form.querySelectorAll<HTMLInputElement>('input:not([type=date])')];
    const index = fields.indexOf(event.target as HTMLInputElement);
    // Enter on a button or a date field is not in the list and keeps its normal effect.
    if (index < 0) return;
    event.preventDefault();
    // After the last text field there is no next one and nothing gets the focus, but the default
    // is already prevented, so the form is still not sent.
    fields[index + 1]?.focus();
  }

  protected viewable(location: string): string {
    return this.files.viewable(location);
  }

  protected genderText(): string {
    // Until something is chosen no entry matches, and the name of the field is shown instead.
    return GENDERS.find(({ value }) => value === this.userData.user_gender)?.text ?? 'Gender';
  }

  protected viewPage(page: 'terms' | 'privacy'): void {
    void this.qv.visitURL(siteUrl(`/${page}`));
  }

  protected async selectGender(): Promise<void> {
    // An answer without a value keeps the earlier choice. The ?? also lets a falsy enum value
    // through, which || would discard.
    this.userData.user_gender = (await this.overlays.sheet('Gender', [...GENDERS, { text: 'Cancel' }])) ?? this.userData.user_gender;
  }

  protected async selectCountry(): Promise<void> {
    const country = await this.overlays.modal('CountryFiltersPage', { title: 'Select Country', countries: this.countries });
    if (!country) return;
    this.selectedCountry = country;
    this.userData.user_country = country.country_id;
  }

  protected async addPhoto(): Promise<void> {
    // Leaving the picker without a photo keeps the current one.
    this.avatarUrl = (await this.avatarPicker.pick()) ?? this.avatarUrl;
  }

  protected async createAccount(event: Event): Promise<void> {
    event.preventDefault();
    // Ignores a second submit while the loading indicator is on, and a form without user name or
    // password.
    if (this.qv.loading.isOn || !this.isFormValid()) return;
    const create = async () => {
      // A picture that came with the record is not a file on the phone, so it is not sent as one.
      // Only a different avatarUrl becomes avatarFileUrl; without any photo the value is undefined
      // either way.
      const isPicked = this.avatarUrl !== this.userData.picture;
      const user = { ...this.userData, avatarFileUrl: isPicked ? this.avatarUrl : undefined };
      // The token is stored before the login is published, so listeners that make requests already
      // have it. mayExist tells add() that an earlier try may have gone through.
      await this.qv.setAccessToken(await this.userSvc.add(user, this.mayExist));
      // Only after the account exists: a failed try still needs the photo for the next one.
      if (user.avatarFileUrl) this.photoSvc.discard(user.avatarFileUrl);
      this.events.publish('user:login', this.params?.userLoginMeta ?? {});
    };
    await this.qv.attempt(create, error => this.explain(error), 'Creating account...');
  }

  private explain(error: unknown): void {
    // Set before the early return, so it applies to every kind of failure. Once true it stays
    // true: a later refusal does not prove that the earlier lost request failed.
    this.mayExist ||= !isRefusal(error);
    // Recognised by the wording of the server's message. If the detail is missing or worded
    // differently, the general message is shown.
    const isTaken = error instanceof ApiResponse && error.meta.error_detail?.includes('email address is already linked');
    if (!isTaken) return this.qv.handleError(error, 'Could not create account');
    void this.offerReset(
      'Email Address in Use',
      `There appears to be a Quorvel account already signed up with ${this.userData.email_address}. Do you want to reset your password for this account? You will not be able to sign up with this email address.`,
    );
  }

  private async offerReset(header: string, subHeader: string): Promise<void> {
    const answer = await this.overlays.alert({ header, subHeader, choices: [{ text: 'No' }, { text: 'Yes', value: true }] });
    if (!answer) return;
    // The form is left first, so the user does not come back to it from the reset page.
    await this.stack.pop();
    await this.qv.visitURL(passwordResetUrl);
  }
}
