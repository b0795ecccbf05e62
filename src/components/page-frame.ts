import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BackButton, CloseButton } from '../navigation/back-buttons';
import { Icon } from '../theme/icon';
import { PageTitle } from './page-title';
import { Loaded } from './state/loaded';
import { Message } from './state/message';
import { Refresher } from './state/refresher';
import { TopOf } from './state/top-of';

/** What nearly every page's template uses: `imports: [PAGE_FRAME, …]`. */
export const PAGE_FRAME = [
  BackButton,
  CloseButton,
  Icon,
  IonContent,
  IonHeader,
  IonToolbar,
  Loaded,
  Message,
  PageTitle,
  Refresher,
  TopOf,
] as const;
