/** The master of a theme: fonts, colors, text styles, grid and guides. */
import { capitalize } from '../../../messages/english/words.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote } from './phrases.ts';

/**
 * Builds the German text for editing a theme’s master, from fonts and colors to text styles, grid
 * and guides. A call takes the platform words, first fixes two phrases that occur in more than one
 * place, and then returns the object that uses them. Fixed strings are complete at that point,
 * while functions add a role, style or font name later. This table lets those functions turn a
 * font role key into its German name. The same three names appear again as the role labels, so
 * both have to change together.
 */
const FONT_ROLES = { display: 'Titelschrift', body: 'Textschrift', mono: 'Codeschrift' };

/**
 * Needs the name for this computer and the wording for a secondary click from the platform words.
 * Nothing is kept between calls, so each result depends only on the words passed in.
 */
export const masterText: Section<'master'> = (words) => {
  // Used both as the label of a font group and inside the advice for a missing font. Sharing it
  // means the advice points to a heading the reader can find under exactly that name.
  const computerFonts = `Auf ${words.thisComputer}`;
  // The help for a locked guide tells the reader to choose this command by name, and the command
  // itself uses the same constant, so the two can't drift apart.
  const unlockGuide = 'Schutz der Hilfslinie aufheben';

  // Where a platform word opens a sentence, as in the help for a locked guide, it is capitalized
  // first, because the word itself may be written for use in mid-sentence.
  return {
    master: {
      title: 'Master',
      previewScheme: {
        label: 'Vorschau',
        title: 'Farbschema der Vorschau',
        info: 'Das Farbschema, das die Arbeitsfläche zeigt und „Farben“ bearbeitet.',
      },
      motion: {
        title: 'Bewegung',
        stepDuration: {
          label: 'Standarddauer der Animation',
          ariaLabel: 'Standarddauer der Animation (s)',
          info: 'Wie lange eine neue Animation dauert. „Zeichnen“ und einige andere dauern länger.',
        },
      },
      fonts: {
        title: 'Schriften',
        roles: { display: 'Titelschrift', body: 'Textschrift', mono: 'Codeschrift' },
        // Expects the role key, not a label: 'mono' gives „Codeschrift“.
        infoTitle: (role) => `${FONT_ROLES[role]}`,
        // Puts the role name in front of „des Themas“, so 'body' starts the text with „Textschrift
        // des Themas.“ The second sentence tells the reader that picking a font from the computer
        // copies it into the theme.
        info: (role) =>
          `${FONT_ROLES[role]} des Themas. Wenn du eine Schrift von ${words.thisComputer} wählst, wird sie in das Thema kopiert.`,
        included: 'In VelMora enthalten',
        computer: computerFonts,
        missingTitle: 'Fehlende Schrift',
        // Combines a fixed explanation with advice that depends on whether the font can be had
        // from this computer. The text covers a font that is wholly absent as well as one that
        // lacks only some weights or italics, so it suits both without a further flag.
        missing: (font, available) => {
          // If the font is available, the reader is told where to pick it so that it gets copied,
          // with another font as the alternative. If not, only choosing another font is offered,
          // since there would be no entry to point to.
          const advice = available
            ? `Wähle ${quote(font)} unter „${computerFonts}“, um sie in das Thema zu kopieren, oder wähle eine andere Schrift.`
            : 'Wähle eine andere Schrift.';
          // The explanation comes before the advice, and the space between them is part of this
          // template. Both advice texts are therefore complete sentences with their own full stop.
          return `Die Folien verwenden eine Ersatzschrift, weil dem Thema ${quote(font)} oder einige Schriftstärken und Kursivschnitte davon fehlen. ${advice}`;
        },
      },
      colors: {
        title: 'Farben',
        scheme: 'Farbschema',
        roles: {
          background: 'Hintergrund',
          text: 'Text',
          muted: 'Gedämpft',
          accent: 'Akzent',
          separator: 'Trennlinie',
          link: 'Link',
        },
        schemes: { light: 'Hell', dark: 'Dunkel' },
        // The name appears exactly as passed. A displayed word such as „Akzent“ gives „Farbe
        // „Akzent““, whereas the key 'accent' would show up untranslated.
        role: (name) => `Farbe „${name}“`,
        // Also expects the displayed role name. The background has separate help text, because its
        // color reaches only slides without a background fill or picture of their own, and this
        // general sentence would promise too much.
        info: (role) => `Die Farbe „${role}“ auf jeder Folie, die dieses Farbschema verwendet.`,
        backgroundInfo:
          'Die Farbe jeder Folie, die dieses Farbschema verwendet und keine Hintergrundfüllung und kein Hintergrundbild hat.',
        custom: 'Individuell',
        brandColors: {
          label: 'Markenfarben',
          info: 'Diese Farbe folgt der gewählten Markenfarbe. „Individuell“ gibt ihr einen eigenen Wert.',
        },
      },
      textStyles: {
        title: 'Textstile',
        empty: 'Dieser Master hat keine Textstile.',
        notSet: 'Nicht gesetzt',
        // The arguments come in the opposite order to the words: style first, property second, but
        // the property leads the label. Swapping them still compiles if both are strings, yet it
        // would quote the property and not the style. The property should be a displayed word such
        // as „Zeilenhöhe“, not the key 'line-height'.
        ofStyle: (style, property) => `${property} von ${quote(style)}`,
        properties: {
          'font-size': 'Schriftgröße',
          'line-height': 'Zeilenhöhe',
          tracking: 'Laufweite',
          'paragraph-spacing': 'Absatzabstand',
          'list-indent': 'Listeneinzug',
          'padding-top': 'Abstand oben',
          'padding-bottom': 'Abstand unten',
        },
        lineHeightInfo: 'Die Höhe jeder Zeile in diesem Stil als Vielfaches der Schriftgröße.',
        trackingInfo: 'Abstand zwischen den Buchstaben in em.',
        lengthInfo: {
          'font-size': 'Größe des ganzen Texts in diesem Stil.',
          'list-indent': 'Einzug pro Listenebene in diesem Stil.',
          'paragraph-spacing': 'Abstand zwischen Absätzen in diesem Stil.',
          'padding-top': 'Zusätzlicher Platz über der ersten Zeile in diesem Stil.',
          'padding-bottom': 'Zusätzlicher Platz unter der letzten Zeile in diesem Stil.',
        },
        font: { label: 'Schriftfamilie', info: 'Welche Schrift des Themas der Text in diesem Stil verwendet.' },
        weight: { label: 'Schriftstärke', info: 'Stärke des ganzen Texts in diesem Stil.' },
        case: {
          label: 'Schreibung',
          info: 'Groß- und Kleinschreibung des ganzen Texts in diesem Stil. „Wortanfänge groß“ beginnt jedes Wort mit einem Großbuchstaben.',
        },
        italic: { label: 'Kursiv', info: 'Den ganzen Text in diesem Stil kursiv machen.' },
        align: {
          label: 'Ausrichten',
          info: 'Ausrichtung des ganzen Texts in diesem Stil. „Nicht gesetzt“ richtet jede Zeile an der Seite aus, auf der sie beginnt.',
          left: 'Links',
          center: 'Zentriert',
          right: 'Rechts',
          justify: 'Blocksatz',
        },
        color: { label: 'Farbe', info: 'Farbe des ganzen Texts in diesem Stil.' },
        bullet: {
          label: 'Aufzählungszeichen',
          subLabel: 'Zweites Zeichen',
          info: 'Das Aufzählungszeichen auf der ersten Ebene von Listen in diesem Stil.',
          subInfo: 'Das Aufzählungszeichen auf der zweiten Ebene von Listen in diesem Stil.',
          default: 'Standard',
        },
      },
      grid: {
        title: 'Gitter',
        columns: 'Spalten',
        none: 'Ohne',
        gutter: 'Zwischenraum',
        margin: 'Rand',
        baseline: 'Grundlinie',
        start: 'Anfang',
        info: {
          columns: 'Anzahl der Spalten im Gitter. Leere das Feld für keine Spalten.',
          gutter: 'Abstand zwischen den Spalten des Gitters.',
          margin: 'Abstand zwischen dem Gitter und dem linken und rechten Rand der Folie.',
          baseline: 'Abstand zwischen den Linien des Grundliniengitters. Leere das Feld für kein Grundliniengitter.',
          start: 'Abstand vom oberen Rand der Folie zur ersten Grundlinie.',
        },
      },
      guides: {
        title: 'Hilfslinie',
        info: 'Ziehen, um sie zu bewegen.',
        rows: [inputRow('Vom Master ziehen', 'Löschen'), inputRow(words.secondaryClickStart, 'Schützen oder löschen')],
        locked: `Diese Hilfslinie ist geschützt. ${capitalize(words.secondaryClick)} sie und wähle „${unlockGuide}“.`,
        addVertical: 'Vertikale Hilfslinie hinzufügen',
        addHorizontal: 'Horizontale Hilfslinie hinzufügen',
        lock: 'Hilfslinie schützen',
        unlock: unlockGuide,
        delete: 'Hilfslinie löschen',
      },
    },
  };
};
