/** Themes and layouts: choosing, editing and naming them. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { quotedList, groupedNumber, counted } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German text for five parts of the interface from one `words` object, covering the
 * choice of themes and layouts, their editing and naming, and the custom slide size. Key names,
 * click wording, the ellipsis and the Save label come from `words`, so they follow the platform.
 * Most entries are finished strings. Those that depend on a name, count or list are functions
 * which return the whole phrase, including its singular or plural. Rows that pair a gesture with
 * its effect are made with `inputRow`.
 */
export const themesText: Section<'theme' | 'layouts' | 'themes' | 'layoutName' | 'slideSize'> = (words) => {
  // The infinitive `save` is used twice below, in the hint for exporting a theme and in the title
  // of the dialog that turns a slide into a layout. Both need it at the end of its phrase, where
  // German puts the infinitive.
  const verbs = platformVerbs(words.mac);
  return {
    theme: {
      chooser: {
        title: 'Thema wechseln',
        description: 'Die Folien bekommen das Aussehen des gewählten Themas. Jede Folie behält ihr Layout.',
        themes: 'Themen',
        ownThemes: 'In dieser Präsentation',
        ownThemesInfo: 'Nur die Themen in dieser Präsentation zeigen.',
        missingTheme: 'Das Thema, das diese Präsentation verwendet, kann nicht gefunden werden.',
        choose: {
          label: 'Wählen',
          info: 'Dieses Thema verwenden.',
          inUse: 'Die Präsentation verwendet dieses Thema bereits.',
          loading: 'VelMora lädt noch die Themen.',
        },
        cancel: { info: 'Schließen, ohne ein Thema zu wählen.' },
        import: { info: 'Ein Thema aus einem Themenpaket hinzufügen.' },
        export: {
          info: `Das ausgewählte Thema als Themenpaket ${verbs.save}, für andere Präsentationen und andere Personen.`,
          notOwn: 'Nur ein Thema in dieser Präsentation lässt sich exportieren.',
        },
        themeInfo: 'Jede Folie bekommt das Aussehen dieses Themas.',
        currentThemeInfo: 'Jede Folie hat das Aussehen dieses Themas.',
        // The name stands without quotation marks, and the current theme gets a suffix after a
        // comma. A theme called Nord reads „Nord, aktuelles Thema“ while in use and plain „Nord“
        // otherwise.
        theme: (name, current) => `${name}${current ? ', aktuelles Thema' : ''}`,
        // The length is tested twice because the noun phrase before the names and the verb after
        // them both have to agree: „Das Layout … wird“ for one, „Die Layouts … werden“ for
        // several. An empty list would take the plural with no names in it, so call it with at
        // least one layout.
        carries: (layouts) =>
          `${layouts.length === 1 ? 'Das Layout' : 'Die Layouts'} ${quotedList(layouts)} ${layouts.length === 1 ? 'wird' : 'werden'} in dieses Thema kopiert.`,
        menu: {
          newTheme: `Neues Thema${words.ellipsis}`,
          install: `Thema importieren${words.ellipsis}`,
          rename: `Thema umbenennen${words.ellipsis}`,
          delete: 'Thema löschen',
          export: `Thema exportieren${words.ellipsis}`,
        },
      },
      rail: {
        label: 'Thema',
        master: {
          name: 'Master',
          info: 'Bearbeiten, was alle Layouts gemeinsam haben.',
          lockedInfo: 'Zeigen, was alle Layouts gemeinsam haben.',
        },
        layout: {
          title: 'Layout',
          // `unshowable` can be left out and then counts as false, so `label(3)` gives „Layout 3“
          // and `label(3, true)` gives „Layout 3, kann nicht gezeigt werden“. The number is shown
          // as passed, so a caller holding an index from 0 has to add 1 first.
          label: (number, unshowable = false) =>
            `Layout ${groupedNumber(number)}${unshowable ? ', kann nicht gezeigt werden' : ''}`,
          unavailable: 'Kann nicht gezeigt werden',
          info: 'Das Layout für alle Folien bearbeiten, die es verwenden.',
          lockedInfo: 'Zeigen, was alle Folien mit diesem Layout gemeinsam haben.',
          rows: [
            inputRow('Auf Namen doppelklicken', 'Umbenennen'),
            inputRow(words.secondaryClickStart, 'Duplizieren oder löschen'),
          ],
        },
        menu: {
          duplicate: 'Duplizieren',
          rename: 'Umbenennen',
          moveUp: 'Nach oben bewegen',
          moveDown: 'Nach unten bewegen',
          delete: 'Löschen',
        },
        add: { label: 'Layout hinzufügen', info: 'Ein leeres Layout hinzufügen.' },
        layoutName: {
          label: 'Name des Layouts',
          info: '„Folie hinzufügen“ und „Layout ändern“ führen das Layout unter diesem Namen auf.',
        },
      },
      workspace: {
        uncommittedField: `Das Feld, das du bearbeitest, hat einen Wert, der nicht möglich ist. Berichtige ihn oder drücke ${words.keyCaps.escape} und versuche es erneut.`,
        gone: 'Die Änderung war nicht möglich, weil das Thema nicht mehr zu dieser Präsentation gehört.',
        changedMeanwhile:
          'Der Wechsel des Themas war nicht möglich, weil sich die Präsentation oder ihre Themen vorher geändert haben. Wähle das Thema erneut.',
        newTheme: {
          name: 'Neues Thema',
          title: 'Neues Thema',
          description: '„Thema wechseln“ führt das Thema unter diesem Namen auf.',
          confirm: 'Erstellen',
        },
        renameTheme: {
          title: 'Thema umbenennen',
          description: '„Thema wechseln“ führt das Thema unter diesem Namen auf.',
          confirm: 'Umbenennen',
        },
      },
    },
    layouts: {
      chooser: {
        insert: 'Folie hinzufügen',
        change: 'Layout ändern',
        // The singular sentence leaves the number out altogether, because „Die ausgewählte Folie“
        // already says it. Any other count is written into the plural sentence, so 0 would speak
        // of zero selected slides.
        changeDescription: (count) =>
          count === 1
            ? 'Die ausgewählte Folie bekommt das gewählte Layout. Text und deine eigenen Objekte bleiben.'
            : `Die ${groupedNumber(count)} ausgewählten Folien bekommen das gewählte Layout. Text und deine eigenen Objekte bleiben.`,
        insertInSection: 'Die neue Folie kommt in den ausgewählten Abschnitt.',
        insertAfterCurrent: 'Die neue Folie kommt nach der aktuellen Folie.',
        insertAtEnd: 'Die neue Folie kommt ans Ende.',
        layoutsToApply: 'Layouts zum Anwenden',
        slidesToInsert: 'Folien zum Hinzufügen',
        rendering: `Vorschauen werden gerendert${words.ellipsis}`,
        retry: { label: 'Erneut versuchen', info: 'Die Layouts erneut laden.' },
        cancel: { insert: 'Schließen, ohne eine Folie hinzuzufügen.', apply: 'Schließen, ohne ein Layout anzuwenden.' },
        missingTheme:
          'Das Thema, das diese Präsentation verwendet, kann nicht gefunden werden. Wähle zuerst ein Thema.',
        noLayouts: 'Dieses Thema hat keine Layouts.',
        failedPreview: 'VelMora konnte dieses Layout nicht zeigen.',
        // Joins the name with whichever details exist. Each detail brings its own leading comma
        // and `join('')` adds nothing, so a missing one leaves no stray separator:
        // `filter(Boolean)` drops undefined, false and empty strings. „Titel“ with scheme
        // „Dunkel“, shortcut „2“ and `current` set reads „Titel, Dunkel, Kurzbefehl 2, aktuelles
        // Layout“; with `current` alone it reads „Titel, aktuelles Layout“. The name must not be
        // empty, or the result would begin with a comma.
        tile: (name, scheme, shortcut, current) =>
          [name, scheme && `, ${scheme}`, shortcut && `, Kurzbefehl ${shortcut}`, current && ', aktuelles Layout']
            .filter(Boolean)
            .join(''),
        tileInfo: 'Dieses Layout verwenden.',
        keysHint:
          'Drücke die Nummer eines Layouts, um es zu verwenden. Halte die Umschalttaste gedrückt, um helle und dunkle Layouts zu tauschen.',
        shiftHint: 'Halte die Umschalttaste gedrückt, um helle und dunkle Layouts zu tauschen.',
        tileRows: [
          inputRow('shift', 'Das andere Farbschema zeigen'),
          inputRow(['shift', 'klicken'], 'Im anderen Farbschema verwenden'),
          inputRow(words.secondaryClickStart, 'Farbschema oder Kurzbefehl setzen'),
        ],
        menu: {
          scheme: 'Farbschema',
          shortcut: 'Kurzbefehl',
          none: 'Ohne',
          moveToTheme: 'In Thema bewegen',
          duplicateToTheme: 'In Thema duplizieren',
          noOtherThemes: 'Keine anderen Themen',
        },
      },
      pane: {
        title: 'Layout',
        name: {
          label: 'Name',
          info: '„Folie hinzufügen“ und „Layout ändern“ führen das Layout unter diesem Namen auf.',
        },
        scheme: {
          label: 'Farbschema',
          info: 'Das Farbschema, das Folien mit diesem Layout verwenden, solange sie kein eigenes wählen.',
        },
        resetBackground: {
          info: 'Auf diesem Layout den Hintergrund des Masters verwenden.',
          unavailable: 'Dieses Layout hat keinen eigenen Hintergrund.',
        },
      },
      reset: {
        // Turns the label of a property into a reset command. The finished text is passed through
        // `asWritten` before it is returned, so callers get that result and not the bare template
        // string.
        property: (label) => {
          // German puts the infinitive last, so the label leads: „Rahmen“ becomes „Rahmen
          // zurücksetzen“. The label has to be a noun without an article, like those in `names`
          // below.
          const text = `${label} zurücksetzen`;
          return asWritten(words.mac ? text : text);
        },
        names: {
          file: 'Medien',
          frame: 'Rahmen',
          start: 'Anfangsposition',
          visible: 'Sichtbarkeit',
          iconPosition: 'Position',
          locked: 'Schutz',
          name: 'Name',
          parent: 'Übergeordnetes Objekt',
          position: 'Position',
          rotationMode: 'Rotationsmodus',
          'web-video': 'Video',
          text: 'Text',
          end: 'Endposition',
          type: 'Typ',
          url: 'URL des Videos',
        },
        all: 'Alle Änderungen zurücksetzen',
      },
    },
    themes: {
      title: 'Thema wählen',
      description: 'Die neue Präsentation verwendet Schriften, Farben und Layouts des Themas.',
      label: 'Thema',
      // Quotes the button the user should click, so „Erstellen“ with the ellipsis has to stay the
      // same as `create.label` further down. Renaming the button means changing both.
      theme: (name) => `Wähle „${name}“ aus und klicke dann auf „Erstellen${words.ellipsis}“.`,
      createRows: [inputRow('Doppelklicken', 'Eine Präsentation mit diesem Thema erstellen')],
      delete: 'Löschen',
      deleteHint: 'Präsentationen mit diesem Thema verwenden es weiterhin, wenn du es löschst.',
      deleteRows: [inputRow(words.secondaryClickStart, 'Aus VelMora löschen')],
      unavailable: 'Die Themen konnten nicht geladen werden.',
      loading: `Themen werden geladen${words.ellipsis}`,
      examples: {
        label: 'Beispielfolien erstellen',
        info: 'Die neue Präsentation mit den Beispielfolien des Themas beginnen.',
        none: 'Dieses Thema hat keine Beispielfolien. Die neue Präsentation beginnt mit einer leeren Folie.',
      },
      cancel: { info: 'Schließen, ohne eine Präsentation zu erstellen.' },
      create: {
        label: `Erstellen${words.ellipsis}`,
        title: 'Erstellen',
        info: 'Eine Präsentation mit dem ausgewählten Thema erstellen.',
      },
      browse: { info: 'Weitere Themen im Web finden.' },
      categories: {
        label: 'Themenkategorien',
        all: { label: 'Alle', info: 'Die Themen aller Kategorien zeigen.' },
        // Expects the displayed category name, such as „Bildung“, rather than its key `education`,
        // since the value goes into the sentence unchanged.
        info: (category) => `Nur die Themen in „${category}“ zeigen.`,
        names: {
          essentials: 'Grundlagen',
          business: 'Business',
          education: 'Bildung',
          community: 'Gemeinschaft',
          personal: 'Persönlich',
        },
        other: 'Sonstige',
      },
      // Passes both forms of the compound noun, as `counted` is given the plural instead of
      // deriving it. The case of a theme without example slides has its own sentence in
      // `examples.none`.
      exampleSlides: (count) => counted(count, 'Beispielfolie', 'Beispielfolien'),
    },
    layoutName: {
      dialog: {
        title: `Folie als Layout ${verbs.save}`,
        description: '„Folie hinzufügen“ und „Layout ändern“ führen das Layout unter diesem Namen auf.',
        name: 'Name',
        cancel: { info: 'Schließen.' },
        confirm: { label: words.standard.save, info: 'Diesen Namen verwenden.' },
      },
      fromSlide: 'Eigenes Layout',
    },
    slideSize: {
      title: 'Eigene Foliengröße',
      // Just the upper bound is passed in. The lower bound of 1 and the demand for whole pixels
      // are part of the sentence, so a change to either rule needs an edit here as well. One range
      // is stated for width and height together, which means `largest` has to hold for both
      // fields.
      description: (largest) =>
        `Alle Folien und ihre Objekte werden auf die neue Größe skaliert. Breite und Höhe sind ganze Pixel von 1 bis ${groupedNumber(largest)}.`,
      width: { label: 'Breite', title: 'Breite der Folien', info: 'Die Breite, auf die alle Folien skaliert werden.' },
      height: { label: 'Höhe', title: 'Höhe der Folien', info: 'Die Höhe, auf die alle Folien skaliert werden.' },
      pixels: 'px',
      cancel: { info: 'Die aktuelle Größe behalten.' },
      change: { label: 'Größe ändern', title: 'Foliengröße ändern', info: 'Die Größe aller Folien ändern.' },
    },
  };
};
