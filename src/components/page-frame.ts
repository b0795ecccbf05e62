import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { BackButton, CloseButton } from '../navigation/back-buttons';
import { Icon } from '../theme/icon';
import { Loaded } from './state/loaded';
import { Message } from './state/message';
import { Refresher } from './state/refresher';

/** What nearly every page's template uses: `imports: [PAGE_FRAME, …]`. */
export const PAGE_FRAME = [BackButton, CloseButton, Icon, IonContent, IonHeader, IonTitle, IonToolbar, Loaded, Message, Refresher] as const;
