/** What a text style of the theme is called. Files name styles by keys: "section-title". */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { capitalize } from '@velmora/core/messages/english/words';

export const textStyleName = (key: string): string =>
  ownEntry<string>(text.inspector.style.textStyles, key) ?? capitalize(key.replaceAll('-', ' '));
