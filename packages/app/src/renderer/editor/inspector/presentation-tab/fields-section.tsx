/** What fields on slides show: footer and date, and the language in which they and all words are written. */
import { isRightToLeftLocale } from '@velmora/core/base/locales/locale-tags';
import { withoutControlCharacters } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import { letterRoomOf } from '@velmora/core/themes/letter-room';
import { DEFAULT_LOCALE } from '@velmora/core/words/fields/dates';
import { presentationLanguages } from '../../../../shared/presentation-languages.ts';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { DateRow } from '../../../kit/fields/date-row.tsx';
import { TextRow } from '../../../kit/fields/text-row.tsx';
import { runThemeOperation } from '../../commands/themes.ts';
import { useInspector } from '../frame/context.ts';
import { changeSetting, useSetting } from './setting-edits.ts';

/** Themes have slides for each side from which people read, and room for their letters. */
async function changeLanguage(from: string, to: string): Promise<void> {
  // One difference is enough: from English to Arabic the reading side changes, so the theme is
  // asked whatever the room for letters is.
  const hasOtherSlides =
    isRightToLeftLocale(from) !== isRightToLeftLocale(to) || letterRoomOf(from) !== letterRoomOf(to);
  const answer = hasOtherSlides ? await runThemeOperation({ operation: 'language', locale: to }) : null;
  // An applied theme operation ends the change here. In every other case, be it that no operation
  // was needed or that it wasn't applied, the setting alone is changed, so that the chosen
  // language isn't lost.
  if (answer?.status !== 'applied') await changeSetting('locale', () => to);
}

/**
 * An emptied footer is stored as null, also when only spaces or control characters were typed,
 * because the text is cleaned first. An empty date is passed over without an edit; the date is
 * taken away by its reset, which is offered only while one is set.
 */
export function FieldsSection() {
  const { onPreparePanelChange } = useInspector();
  const { title, footer, date, language } = text.presentationSettings.fields;
  const day = useSetting('date');
  // A presentation without a language of its own shows the default one, and a change is then
  // compared with that.
  const locale = useSetting('locale') ?? DEFAULT_LOCALE;
  return (
    <InspectorSection title={title} onPrepare={onPreparePanelChange}>
      <TextRow
        {...footer}
        value={useSetting('footer') ?? ''}
        clean={(typed) => withoutControlCharacters(typed).trim()}
        onCommit={(typed) => changeSetting('footer', () => typed || null)}
      />
      <DateRow
        {...date}
        value={day ?? ''}
        onCommit={(chosen) => chosen === '' || changeSetting('date', () => chosen)}
        onReset={day === undefined ? undefined : () => void changeSetting('date', () => null)}
      />
      <SelectRow
        label={language.label}
        info={language.info}
        value={locale}
        options={presentationLanguages(text.language, locale).map(({ tag, label }) => ({ value: tag, label }))}
        onChange={(tag) => void changeLanguage(locale, tag)}
      />
    </InspectorSection>
  );
}
