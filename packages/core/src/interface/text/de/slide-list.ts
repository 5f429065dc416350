/** The sidebar with its slides, sections and outline, and the find bar. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { slideName, groupedNumber, list, pluralWord } from './phrases.ts';

/**
 * Builds the sidebar and find bar wording. The platform words are needed only for the key names in
 * the input rows; the rest is the same everywhere. Functions that take a count choose between
 * whole German phrases, because verbs and endings change along with the noun. Texts that name a
 * command, button or key repeat its label, so they must be changed together with it.
 */
export const slideListText: Section<'slideList' | 'find'> = (words) => {
  // The menu path quoted in both hints about unrendered 3D objects. Keeping it in one constant
  // stops the two from drifting apart; it must still match the labels the menu itself shows.
  const renderAll = 'Präsentieren › Alles rendern';

  return {
    slideList: {
      slideName,
      // The number goes in ungrouped, unlike in slideInSentence: 1200 becomes "(1200)". The
      // parentheses alone mark the slide as skipped.
      skippedNumber: (number) => `(${number})`,
      slideInSentence: (number) => `Folie ${groupedNumber(number)}`,
      // Takes the slide's own identifier instead of a number, since a slide that was not found has
      // no position to count.
      missingInSentence: (slide) => `Folie "${slide}" (nicht gefunden)`,
      lightTable: 'Leuchttisch',
      slides: 'Folien',
      unavailable: 'Kann nicht gezeigt werden',
      outline: {
        label: 'Gliederung',
        slideInfo: 'Diese Folie zeigen.',
        edit: 'Text bearbeiten',
        editInfo: 'Das Markdown bearbeiten.',
        source: 'Markdown',
        sourceInfo: 'Die Folie ändert sich beim Tippen mit.',
        sourceRows: [
          inputRow(words.keyCaps.tab, 'Einzug in einer Liste oder im Code vergrößern oder einen Tabulator tippen'),
          inputRow(
            ['shift', words.keyCaps.tab],
            'Einzug in einer Liste oder im Code verkleinern, einen Punkt der ersten Ebene aus seiner Liste nehmen oder einen Tabulator entfernen',
          ),
          inputRow('F6', 'Zum nächsten Bereich gehen'),
        ],
      },
      view: { label: 'Ansicht der Seitenleiste', info: 'Was die Seitenleiste zeigt.' },
      addSlide: { info: 'Eine Folie mit dem gewählten Layout hinzufügen.' },
      filmstrip: {
        label: 'Filmstreifen',
        info: 'Die Folien erscheinen hier, solange die Seitenleiste ausgeblendet ist oder Agent zeigt.',
        section: (number) => `Abschnitt ${groupedNumber(number)}`,
        sectionInfo: 'Die Folien des Abschnitts auswählen.',
      },
      section: {
        title: 'Abschnitt',
        // Names what a click will do, not the present state: a collapsed section called Einleitung
        // gives "Einleitung ausklappen", an open one "Einleitung einklappen".
        disclosure: (collapsed, name) => `${name} ${collapsed ? 'ausklappen' : 'einklappen'}`,
        disclosureInfo: 'Den Abschnitt aus- oder einklappen.',
        info: 'Die Folien des Abschnitts auswählen.',
        rows: [inputRow('Auf Namen doppelklicken', 'Umbenennen'), inputRow('Ziehen', 'Den Abschnitt bewegen')],
      },
      sectionName: { label: 'Abschnittsname', info: 'Den Abschnitt benennen.' },
      // Assembles one spoken-style label from optional pieces that bring their own leading
      // punctuation, so they can be joined with nothing between them. An unset piece yields false
      // or an empty string, which filter(Boolean) removes before it could print as "false". A
      // slide that can't be shown gets that notice in place of its title. With the title Ziele and
      // unrendered3d set, slideName's text is followed by ": Ziele, hat noch nicht gerenderte
      // 3D-Objekte".
      thumbnail: (state, number, title, badges, usesSelectedMedia, unshowable = false, unrendered3d = false) =>
        [
          slideName(state, number),
          unshowable ? ', kann nicht gezeigt werden' : title && `: ${title}`,
          badges.length > 0 && `, mit ${list(badges)}`,
          usesSelectedMedia && ', verwendet die ausgewählte Mediendatei',
          unrendered3d && ', hat noch nicht gerenderte 3D-Objekte',
        ]
          .filter(Boolean)
          .join(''),
      slide: {
        title: 'Folie',
        lightTableInfo: 'Klicken, um sie auszuwählen. Ziehen, um sie zu bewegen.',
        lightTableRows: [inputRow(words.return, 'Öffnen')],
        info: 'Klicken, um sie auszuwählen. Ziehen, um sie zu bewegen.',
        rows: [inputRow(words.return, 'Folie danach hinzufügen')],
      },
      hideSkipped: { label: 'Ausgeblendete Folien verbergen', info: 'Nur Folien zeigen, die nicht ausgeblendet sind.' },
      thumbnailSize: { label: 'Größe der Miniaturen', info: 'Wie groß der Leuchttisch jede Folie zeigt.' },
      unrendered3d: {
        info: `Die 3D-Objekte der Folie sind noch nicht gerendert. Wähle „${renderAll}“, um sie jetzt zu rendern.`,
        section: 'Einige 3D-Objekte in diesem Abschnitt sind noch nicht gerendert',
        sectionInfo: `Wähle „${renderAll}“, um sie jetzt zu rendern.`,
      },
      mediaInSection: {
        // The verb changes with the count, "verwendet" for 1 and "verwenden" otherwise, so
        // swapping the noun alone would not do.
        label: (count) =>
          count === 1
            ? '1 Folie verwendet die ausgewählte Mediendatei'
            : `${groupedNumber(count)} Folien verwenden die ausgewählte Mediendatei`,
        info: 'Klappe den Abschnitt aus, um zu sehen, welche.',
      },
      sectionMenu: {
        rename: 'Abschnitt umbenennen',
        remove: 'Abschnitt entfernen',
        removeAll: 'Alle Abschnitte entfernen',
        collapseAll: 'Alle einklappen',
        expandAll: 'Alle ausklappen',
        removeWithSlides: 'Abschnitt mit Folien entfernen',
        moveUp: 'Abschnitt nach oben bewegen',
        moveDown: 'Abschnitt nach unten bewegen',
      },
      slideMenu: { editLayout: 'Layout bearbeiten' },
    },
    find: {
      title: 'Suchen und ersetzen',
      close: { label: 'Suche schließen', info: 'Die Suche schließen.' },
      mode: {
        label: 'Suchmodus',
        info: 'Zwischen Suchen und Ersetzen wechseln und ganze Wörter oder Groß- und Kleinschreibung beachten.',
        find: 'Suchen',
        replace: 'Suchen und ersetzen',
        wholeWords: 'Ganze Wörter',
        matchCase: 'Groß-/Kleinschreibung',
      },
      field: {
        label: 'Suchtext',
        placeholder: 'Suchen',
        info: 'Den eigenen Text jeder Folie und ihre Moderatornotizen durchsuchen.',
      },
      previous: { info: 'Zum vorherigen Treffer gehen.' },
      next: { info: 'Zum nächsten Treffer gehen.' },
      replaceWith: {
        label: 'Ersetzen durch',
        info: 'Der neue Text übernimmt die Formatierung des ersten Zeichens im Treffer.',
      },
      replaceAll: { label: 'Alle ersetzen', info: 'Jeden ungeschützten Treffer ersetzen.' },
      replaceAndFind: { label: 'Ersetzen und suchen', info: 'Diesen Treffer ersetzen und zum nächsten gehen.' },
      replace: { label: 'Ersetzen', info: 'Diesen Treffer ersetzen.' },
      // "Treffer" is the same in singular and plural, so the first number needs no choice. The
      // skipped part appears only above zero, and its adjective is in the accusative: 3 and 1 give
      // "3 Treffer ersetzt und 1 geschützten übersprungen", while 3 and 2 end in "2 geschützte
      // übersprungen".
      replaced: (replaced, skipped) =>
        `${groupedNumber(replaced)} Treffer ersetzt${skipped > 0 ? ` und ${groupedNumber(skipped)} ${pluralWord(skipped, 'geschützten', 'geschützte')} übersprungen` : ''}`,
      position: (number, count) => `${groupedNumber(number)} von ${groupedNumber(count)}`,
      // One template serves every count, including 0 and 1, because "Treffer" has the same form
      // throughout.
      matches: (count) => `${groupedNumber(count)} Treffer`,
      replaceFailed: 'Der Text konnte nicht ersetzt werden',
      // Only 'locked' is tested, and any other reason reads as hidden. A further reason would need
      // its own branch here, or the message would call the object "ausgeblendet".
      location: (reason) =>
        `Dieser Treffer steht in einem ${reason === 'locked' ? 'geschützten' : 'ausgeblendeten'} Objekt.`,
    },
  };
};
