/** The theme hub: browsing its themes and publishing one. */
import { withDecimalSign } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { quote, groupedNumber, counted } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German text of two parts of the interface from one `words` object, which supplies
 * what differs between platforms: the ellipsis, the names of the File menu and the settings, and
 * the `mac` flag. Entries that need no further value are finished strings, fixed at the moment of
 * the call, so a different `words` needs a new call. Entries that depend on a name, count or limit
 * are functions the caller runs later. The `Section` type comes from the English text, so keys and
 * parameters have to fit what it declares for these two names.
 */
export const themeHubText: Section<'themesWindow' | 'publishTheme'> = (words) => {
  // Picks the verb forms by platform once for the whole object. Here they serve the button that
  // saves the public author name, where the verb has to fit as an infinitive before „und im
  // Themen-Hub veröffentlichen“.
  const verbs = platformVerbs(words.mac);
  return {
    themesWindow: {
      title: 'Themen',
      search: {
        label: 'Themen suchen',
        placeholder: 'Suchen',
        info: 'In der gewählten Kategorie Themen nach Name, Autor oder einem beschreibenden Wort suchen.',
      },
      sort: {
        label: 'Sortieren',
        info: 'Die Reihenfolge der Themen in der Liste.',
        names: { installs: 'Am häufigsten installiert', rating: 'Am besten bewertet', new: 'Neueste' },
      },
      card: (name) => `Die Seite von ${quote(name)} öffnen.`,
      loading: `Themen werden geladen${words.ellipsis}`,
      pageLoading: `Thema wird geladen${words.ellipsis}`,
      empty: 'Keine passenden Themen.',
      // `??` steps in for null and undefined alone, which gives „von Anonym“. An empty string
      // counts as an author and would leave nothing after „von“.
      byline: (author) => `von ${author ?? 'Anonym'}`,
      // Exactly 1 takes the singular with a fixed digit. Everything else, 0 included, takes the
      // plural with a grouped number.
      installs: (count) => (count === 1 ? '1 Installation' : `${groupedNumber(count)} Installationen`),
      // `toFixed(1)` rounds to one decimal and writes a point whatever the locale, so 4.666
      // becomes "4.7" and 5 becomes "5.0". That string then goes through `withDecimalSign` with
      // 'de', and the number of ratings follows in parentheses. `average` has to be a number,
      // because null or undefined would throw here.
      rating: (average, count) => `★ ${withDecimalSign(average.toFixed(1), 'de')} (${groupedNumber(count)})`,
      added: 'Hinzugefügt',
      back: { label: 'Alle Themen', info: 'Zur Liste der Themen zurückkehren.' },
      add: {
        label: 'Thema hinzufügen',
        info: `Das Thema zu „${words.standard.file} › Neue Präsentation${words.ellipsis}“ hinzufügen.`,
      },
      adding: `Wird hinzugefügt${words.ellipsis}`,
      update: { label: 'Thema aktualisieren', info: 'Auf diese Version aktualisieren.' },
      newPresentation: {
        label: `Neue Präsentation${words.ellipsis}`,
        info: `„${words.standard.file} › Neue Präsentation${words.ellipsis}“ mit diesem Thema öffnen.`,
      },
      slides: 'Beispielfolien',
      tag: (tag) => `Themen mit dem Schlagwort ${quote(tag)} zeigen.`,
      retry: { label: 'Erneut versuchen', info: 'Die Themen erneut laden.' },
      pageRetry: { label: 'Erneut versuchen', info: 'Das Thema erneut laden.' },
      rate: {
        label: 'Deine Bewertung',
        // Both noun forms are passed in because German plurals follow no single ending: Stern
        // becomes Sterne here, while Folie becomes Folien further down.
        star: (count) => counted(count, 'Stern', 'Sterne'),
        info: 'Dem Thema so viele Sterne geben.',
        remove: { label: 'Bewertung entfernen', info: 'Deine Sterne von diesem Thema entfernen.' },
        pending: 'VelMora aktualisiert deine Bewertung im Themen-Hub.',
        signIn: {
          label: `Zum Bewerten anmelden${words.ellipsis}`,
          info: `${words.standard.settings} öffnen, um dich bei VelMora anzumelden.`,
        },
        signedOut: 'Melde dich an, um Themen zu bewerten.',
        own: 'Du kannst dein eigenes Thema nicht bewerten.',
      },
    },
    publishTheme: {
      title: 'Thema veröffentlichen',
      description: 'Alle können das Thema dieser Präsentation aus dem Themen-Hub hinzufügen.',
      loading: `Das Thema wird gelesen${words.ellipsis}`,
      // The name goes in exactly as given, between quotation marks written into the sentence
      // instead of coming from `quote`.
      updates: (name) => `Beim Veröffentlichen wird dein Thema „${name}“ aktualisiert.`,
      name: { label: 'Name', info: 'Der Name, unter dem das Thema aufgeführt wird.' },
      category: { label: 'Kategorie', choose: `Wählen${words.ellipsis}`, info: 'Wo das Thema aufgeführt wird.' },
      descriptionField: {
        label: 'Beschreibung',
        // The limit is a parameter, so this hint follows whatever the caller enforces. It is
        // written as plain digits without grouping.
        info: (limit) => `Wofür das Thema da ist. Höchstens ${limit} Zeichen.`,
      },
      tags: {
        label: 'Schlagwörter',
        placeholder: 'quartalsbericht, minimal',
        info: (limit) => `Höchstens ${limit} Suchwörter, durch Kommas getrennt.`,
      },
      // `slides` is the total and has to include the `skipped` ones, because „davon“ means "of
      // these". 12 slides with 3 hidden are passed as 12 and 3, not as 9 and 3.
      example: (slides, skipped) => {
        // The part about hidden slides brings its own comma at both ends, since German sets it off
        // from the rest of the sentence. With 3 skipped it adds „, davon 3 ausgeblendet,“ after
        // the slide count; with 0 it adds nothing, and the count runs straight into „mit den
        // Bildern“.
        const shown = `${counted(slides, 'Folie', 'Folien')}${skipped > 0 ? `, davon ${groupedNumber(skipped)} ausgeblendet,` : ''}`;
        return `Diese Präsentation wird das Beispiel des Themas: ${shown} mit den Bildern und 3D-Modellen darauf. Notizen und Kommentare bleiben privat.`;
      },
      // There is no wording for "none", so 0 would come out as a plural sentence about zero files.
      // It suits a count of at least 1.
      leftOut: (count) =>
        count === 1
          ? 'Das Beispiel des Themas lässt 1 Video- oder Audiodatei weg.'
          : `Das Beispiel des Themas lässt ${groupedNumber(count)} Video- oder Audiodateien weg.`,
      license:
        'Alle dürfen dieses Thema verwenden, ändern und teilen, auch kommerziell. Mit dem Veröffentlichen bestätigst du, dass du jedes Bild und 3D-Modell darin teilen darfst.',
      problems: {
        name: 'Gib dem Thema einen Namen.',
        category: 'Wähle eine Kategorie.',
        // Has to receive the same limit as the hint of the description field, or the two texts
        // will contradict each other.
        description: (limit) => `Kürze die Beschreibung auf ${limit} Zeichen.`,
        // The limit on the number of tags is passed in, but the message after this one spells out
        // the length range of 2 to 24 and the permitted characters. A change to that rule
        // therefore also needs an edit to the text.
        tagCount: (limit) => `Verwende höchstens ${limit} Schlagwörter.`,
        tag: 'Jedes Schlagwort muss 2 bis 24 Zeichen lang sein. Verwende nur die Buchstaben a bis z, Ziffern, Leerzeichen und Bindestriche.',
      },
      publish: { label: 'Veröffentlichen', info: 'Das Thema im Themen-Hub aufführen.' },
      update: { label: 'Update veröffentlichen', info: 'Eine neue Version veröffentlichen.' },
      again: 'Erneut veröffentlichen',
      checking: `Das Thema wird geprüft${words.ellipsis} Das Veröffentlichen kann einige Minuten dauern.`,
      rejected: 'Der Themen-Hub kann dieses Thema nicht aufführen.',
      publicName: {
        label: 'Öffentlicher Autorenname',
        why: 'Themen zeigen, wer sie gemacht hat. Dieser Name steht bei jedem Thema, das du veröffentlichst.',
        info: 'Dein Name bei deinen Themen.',
        save: { label: 'Veröffentlichen', info: `Den Namen ${verbs.save} und im Themen-Hub veröffentlichen.` },
      },
      published: (name) => `„${name}“ wurde veröffentlicht. Alle können das Thema aus dem Themen-Hub hinzufügen.`,
      updated: (name) => `Ein Update von „${name}“ wurde veröffentlicht.`,
      view: { label: 'Im Themen-Hub ansehen', info: 'Die Seite des Themas öffnen.' },
      done: { info: 'Schließen.' },
      cancel: {
        info: 'Schließen, ohne zu veröffentlichen.',
        unanswered: 'Schließen. Das Thema ist vielleicht schon veröffentlicht.',
      },
      needsPresentation: {
        message: 'Öffne die Präsentation, deren Thema du veröffentlichen möchtest.',
        detail: `Wähle dann in ihrem Fenster „${words.standard.file} › Thema veröffentlichen${words.ellipsis}“. Die Präsentation wird das Beispiel des Themas.`,
      },
      fromThemes: {
        label: `Thema veröffentlichen${words.ellipsis}`,
        info: 'Das Thema einer geöffneten Präsentation im Themen-Hub veröffentlichen.',
      },
    },
  };
};
