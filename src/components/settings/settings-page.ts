import { PAGE_FRAME } from '../page-frame';
import { TranslatePipe } from '../text/translate-pipe';
import { ActionRow } from './action-row';
import { ChoiceRow } from './choice-row';
import { LinkRow } from './link-row';
import { SettingsSection } from './settings-section';
import { SwitchRow } from './switch-row';

/** What the template of a settings page uses: `imports: [SETTINGS_PAGE]`. */
export const SETTINGS_PAGE = [...PAGE_FRAME, ActionRow, ChoiceRow, LinkRow, SettingsSection, SwitchRow, TranslatePipe] as const;
