/** What the services with models are called in sentences for the author. */
import { type CloudProvider, KEY_OF } from '../../ai/model-choices/role-choices.ts';
import { text } from '../text/current-text.ts';

export const providerName = (provider: CloudProvider): string => text.settings.providers[KEY_OF[provider]];
