/** The open presentation: edits that can’t be made, presenting, and questions before a change of all slides. */
import type { Section } from '../english.ts';
import { letterWords, sizeWords, quotedList, groupedNumber, slideNumberWords } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Closes both `sizeDetail` and `themeDetail`. The names in quotes are the button labels
 * `rescale.fit` and `rescale.fill`, so a renamed button has to be renamed here too.
 */
const FIT_AND_FILL =
  '„Anpassen“ behält alles auf der Folie und kann an den Rändern leeren Raum lassen. „Füllen“ bedeckt die ganze Folie und kann Objekte an den Rändern abschneiden.';

/**
 * Plain strings are finished when this is called, with the key cap and verbs of the platform in
 * `words`; another platform needs another call. The entries that are functions wait for values
 * such as a version, a count or a layout name.
 */
export const presentationRuntimeText: Section<'presentationRuntime'> = (words) => {
  // Picks the verbs once, so that "gesichert" or "gespeichert" is the same throughout the section.
  const verbs = platformVerbs(words.mac);
  return {
    presentationRuntime: {
      noLongerOpen: 'Die Präsentation ist in diesem Fenster nicht mehr geöffnet',
      // The quoted commands are written out here, so they have to follow any change to the labels
      // they refer to.
      versionReadOnly: (version) =>
        `Version ${version} ist schreibgeschützt. Wähle „Wiederherstellen“, um die Präsentation durch sie zu ersetzen, oder „Fertig“, um zurückzukehren.`,
      versionUnreadable: (version) =>
        `VelMora konnte die Version nicht wiederherstellen. Version ${version} kann nicht gelesen werden.`,
      // Tells of a change by another program; `wordsChangedByOthers` has the same ending for a
      // change by other people.
      wordsKept: (version) =>
        `Ein anderes Programm hat geändert, was du geschrieben hast. In Version ${version} steht es, wie es war.`,
      wordsLost: {
        slide: 'Die Folie, auf der du geschrieben hast, wurde gelöscht.',
        text: 'Der Text, in dem du geschrieben hast, wurde gelöscht.',
        kept: (version) => `In Version ${version} steht, was du geschrieben hast.`,
        bringsBack: 'Gelöschtes zurückholen',
      },
      // Speaks of text still being written, so it is in the present tense, unlike its neighbors,
      // which tell where finished text was kept.
      wordsApart: (version) =>
        `Die Verbindung zu den anderen ist unterbrochen. Bis sie wieder da ist, steht in Version ${version}, was du schreibst.`,
      wordsChangedByOthers: (version) =>
        `Andere haben geändert, was du geschrieben hast. In Version ${version} steht es, wie es war.`,
      wordsFound: (version) =>
        `Was du zuletzt geschrieben hast, konnte nicht ${verbs.saved} werden. In Version ${version} steht es.`,
      activeEditRefused: `Deine aktuelle Eingabe konnte nicht abgeschlossen werden. Berichtige sie oder drücke ${words.keyCaps.escape} und versuche es erneut.`,
      slideArriving: `Eine Datei für eine Folie, die andere hinzugefügt haben, ist noch unterwegs. Die Folie erscheint, sobald die Datei da ist. Alles andere wird ${verbs.saved}.`,
      // `slideNumberWords` supplies the article along with the numbers, so "Auf" stands alone
      // before it: one slide gives "Auf Folie 3", several give "Auf den Folien" and their numbers.
      // Ten slides are told as the first eight and "2 weiteren".
      wordsClash: (slides) =>
        `Auf ${slideNumberWords(slides)} liegt Text jetzt auf anderem Text oder einer Linie, oder er ragt über den Rand hinaus.`,
      filesArriving: 'Es kommen noch Dateien zur Präsentation hinzu. Warte, bis sie da sind, und versuche es erneut.',
      windowUnresponsive: 'Das Fenster der Präsentation reagiert nicht mehr',
      changed: 'Die Änderung war nicht möglich, weil sich die Präsentation vorher geändert hat. Versuche es erneut.',
      // The letters decide which cause is told. With some, the font lacks them and the advice is
      // another font or other words; with none, or when the argument is left out, the model could
      // not be built and the advice is a restart. `textModelFlat('Öl', ['Ö'])` blames the font for
      // „Ö“.
      textModelFlat: (text, letters = []) =>
        letters.length > 0
          ? `VelMora zeigt „${text}“ flach, weil die Schrift kein ${letterWords(letters)} hat. Wähle eine andere Schrift oder bearbeite die Wörter.`
          : `VelMora zeigt „${text}“ flach, weil das 3D-Modell nicht gebaut werden konnte. Starte VelMora neu, um es erneut zu versuchen.`,
      present: {
        noVisibleSlides: 'Es gibt keine Folie zum Präsentieren. Füge eine hinzu oder blende eine ein.',
        webVideosDiffer: 'Einige Webvideos spielen anders',
        present: 'Präsentieren',
        cannotOpenLink: 'Der Link kann nicht geöffnet werden',
        // The slide follows "Folie" directly, so it has to be a bare number or label without an
        // article.
        renderFailed: (slide) =>
          `VelMora konnte die 3D-Objekte auf Folie ${slide} nicht rendern. Blende die Folie aus und präsentiere erneut.`,
        presenterWindow: (presentation) => `${presentation} – Moderatormonitor`,
      },
      rescale: {
        // This is the size to change to, whereas `sizeDetail` takes the size that the slides were
        // designed for.
        sizeQuestion: (size) => `Foliengröße auf ${sizeWords(size)} ändern?`,
        themeQuestion: (theme) => `Zum Thema „${theme}“ wechseln?`,
        sizeDetail: (size) => `Die Folien sind für ${sizeWords(size)} gestaltet. ${FIT_AND_FILL}`,
        // The theme's size comes first and the presentation's second. Both have the same shape, so
        // a swap would pass the type check and turn the statement around.
        themeDetail: (themeSize, presentationSize) =>
          `Die Folien des Themas sind ${sizeWords(themeSize)} groß. Diese Präsentation ist für ${sizeWords(presentationSize)} gestaltet. ${FIT_AND_FILL}`,
        fit: 'Anpassen',
        fill: 'Füllen',
      },
      notCopied:
        'Die Zwischenablage hat nicht übernommen, was du kopiert hast. Klicke auf die Folie und versuche es erneut.',
      slidePaste: {
        // The names are joined as alternatives because the sentence denies them: it has no layout
        // „A“ or „B“.
        question: (layouts) => `Diese Präsentation hat kein Layout ${quotedList(layouts, 'disjunction')}.`,
        detail: 'Wenn du die Layouts dieser Präsentation verwendest, bekommt jede Folie das ähnlichste.',
        useOwn: 'Layouts dieser Präsentation verwenden',
        bring: (count) => (count === 1 ? 'Layout mitbringen' : 'Layouts mitbringen'),
        unreadable: 'Die Folien in der Zwischenablage können nicht gelesen werden. Kopiere sie erneut.',
        notChosen:
          'Die Präsentation, aus der die Folien kopiert wurden, ist nicht geöffnet. Öffne sie und versuche es erneut.',
        layoutUnreadable: (layout) =>
          `Das Layout „${layout}“ kann nicht gelesen werden. Ändere das Layout der Folien, die es verwenden, und versuche es erneut.`,
      },
      theme: {
        noEditableTheme: 'Die Präsentation hat kein Thema, das sich bearbeiten lässt.',
        // The count changes the pronoun as well as the noun: "ihr" for one slide, "ihnen" for
        // several. The layout stays singular in both, unlike in `layoutsInUse`.
        layoutInUse: (count, action) => {
          // Any action other than `delete` is worded as moving, so a further action needs its own
          // verb here.
          const done = action === 'delete' ? 'löschst' : 'bewegst';
          return count === 1
            ? `Dieses Layout wird von 1 Folie verwendet. Gib ihr ein anderes Layout, bevor du dieses ${done}.`
            : `Dieses Layout wird von ${groupedNumber(count)} Folien verwendet. Gib ihnen ein anderes Layout, bevor du dieses ${done}.`;
        },
        // The count is of slides, not of layouts: even with one slide the layouts stay plural.
        layoutsInUse: (count) =>
          count === 1
            ? 'Diese Layouts werden von 1 Folie verwendet. Gib ihr ein anderes Layout, bevor du die Layouts löschst.'
            : `Diese Layouts werden von ${groupedNumber(count)} Folien verwendet. Gib ihnen ein anderes Layout, bevor du die Layouts löschst.`,
        selectedGone: 'VelMora kann das gewählte Thema nicht finden. Wähle ein anderes Thema.',
        workspaceChanged: 'Das Thema hat sich geändert, während du es gewählt hast. Versuche es erneut.',
        // One missing layout takes "das Layout" and "es", several take "die Layouts" and "sie".
        // The list needs at least one name, as an empty one would take the plural sentence with
        // nothing named.
        missingLayouts: (theme, layouts) =>
          layouts.length === 1
            ? `Die Folien verwenden das Layout ${quotedList(layouts)}. Das Thema „${theme}“ hat es nicht.`
            : `Die Folien verwenden die Layouts ${quotedList(layouts)}. Das Thema „${theme}“ hat sie nicht.`,
        unresolved: 'Das Thema kann nicht gezeichnet werden.',
      },
      history: {
        restoreVersion: 'Version wiederherstellen',
        othersAdded: `Dieser Schritt kann nicht mehr ${verbs.undone} werden, weil jemand etwas zu dem hinzugefügt hat, was du gemacht hast.`,
      },
    },
  };
};
