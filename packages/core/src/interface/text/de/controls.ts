/** Controls that edit a property: numbers, colors, fills, strokes, shadows, crops and curves. */
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueWithUnit, quote, groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German texts for the property controls, from number fields and the color picker to
 * crops and easing curves. The type lists several sections as a union, so the one returned object
 * must hold them all under their own keys. Labels that depend on a value are functions called
 * later, while the rest is fixed when `words` is passed in. The platform flag in `words` picks the
 * verbs for pasting and saving, and it also swaps the eyedropper's texts between the whole screen
 * and this window.
 */
export const controlsText: Section<
  | 'propertyControls'
  | 'numberField'
  | 'colorPicker'
  | 'fill'
  | 'stroke'
  | 'textStyle'
  | 'imageEffects'
  | 'shadow'
  | 'imageAdjust'
  | 'crop'
  | 'interpolation'
> = (words) => {
  // German needs a different form in each sentence, so the color picker draws several from this
  // one lookup: the plain verb, the participle in "gespeichert"-style sentences, and the form with
  // "zu". Writing such a verb out by hand would break the match with the platform's usual wording.
  const verbs = platformVerbs(words.mac);
  return {
    propertyControls: {
      mixed: 'Gemischt',
      // The label opens the sentence and gets no article, so it must arrive capitalised and able
      // to stand alone: "Schriftart" gives "Schriftart wählen."
      chooseInfo: (label) => `${label} wählen.`,
      // Together with `decrease`, forms a pair that differs only in the verb, so the two buttons
      // of one field can be told apart by their last word.
      increase: (label) => `${label} erhöhen`,
      // Keep this parallel to `increase`: the same label goes into both, and "Winkel" gives
      // "Winkel verringern" here.
      decrease: (label) => `${label} verringern`,
      // Names the property, not the value it returns to; `resetDefault` in the number field below
      // is the text that states the value.
      reset: (label) => `${label} zurücksetzen`,
    },
    numberField: {
      // The control type comes before the colon, so the property name follows in its basic form:
      // "Deckkraft" gives "Schieberegler: Deckkraft".
      slider: (label) => `Schieberegler: ${label}`,
      seconds: 's',
      minutes: 'min',
      // Delegates to the same helper as `resetDefault`, so a field and its reset hint join number
      // and unit in the same way. The first argument is the number already written as text, the
      // second its unit.
      withUnit: (written, unit) => valueWithUnit(written, unit),
      // Embeds the combined value in a sentence after "von". Because the joining is left to
      // `valueWithUnit`, a change to spacing between number and unit reaches this hint without an
      // edit here.
      resetDefault: (written, unit) => `Den Standard von ${valueWithUnit(written, unit)} verwenden.`,
    },
    colorPicker: {
      default: 'Standard',
      custom: 'Individuell',
      // Passes the locale explicitly, since the percent helper is shared between languages. The
      // result is meant to follow a color's name, so no label or punctuation is added.
      opacityAfterName: (opacity) => percentText(opacity, 'de'),
      // The opacity brings its own leading space, so nothing trails when it is empty or undefined.
      // "Füllung", "Blau" and "50 %" give "Füllung: Blau 50 %"; without the last one the text ends
      // at "Blau".
      buttonName: (label, color, opacity) => `${label}: ${color}${opacity ? ` ${opacity}` : ''}`,
      button: {
        // Puts the label after the colon, the reverse of `buttonName`, where the label comes first
        // and the color follows it.
        info: (label) => `Farbe: ${label}.`,
        rows: [inputRow(words.secondaryClickStart, `Kopieren, ${verbs.paste} oder überall ändern`)],
      },
      themeColors: {
        label: 'Themenfarben',
        info: 'Farben, die sich mit dem Thema ändern.',
        rows: [inputRow(words.secondaryClickStart, 'Eine davon überall ändern')],
      },
      // The quotation marks set a color's own name apart from the sentence, and the ellipsis comes
      // from `words` so that it matches the other entries that open something further.
      change: (color) => `Farbe „${color}“ ändern${words.ellipsis}`,
      themeColor: {
        // German opens quotations low and closes them high, so the two marks are different
        // characters and must be kept as a pair when this text is edited.
        scheme: (scheme) => `Farbschema „${scheme}“`,
        brand: 'Markenfarbe',
        // Two names appear in one sentence, so the argument order matters: first the color's role,
        // then the scheme. "Akzent" and "Dunkel" give a text about the color „Akzent“ on slides
        // with the scheme „Dunkel“.
        schemeInfo: (role, scheme) => `Ändert die Farbe „${role}“ auf jeder Folie mit dem Farbschema „${scheme}“.`,
        // Unlike `schemeInfo`, this has no scheme argument, because a brand color changes in all
        // schemes. The quotation is left to `quote` here, so adding marks by hand would double
        // them.
        brandInfo: (color) => `Ändert ${quote(color)} in jedem Farbschema.`,
      },
      back: { label: (name) => `Zurück zu ${name}`, info: 'Die Themenfarbe nicht weiter ändern.' },
      saturation: { label: 'Sättigung', info: 'Kräftiger oder grauer.' },
      brightness: { label: 'Helligkeit', info: 'Heller oder dunkler.' },
      hue: { label: 'Farbton', info: 'Wo die Farbe im Farbkreis liegt.' },
      opacity: { label: 'Deckkraft', info: 'Die Farbe durchscheinend machen.' },
      hex: {
        label: 'Hex',
        info: 'Sechs Ziffern oder acht, um auch die Deckkraft zu setzen.',
        opaqueInfo: 'Sechs Ziffern.',
      },
      percent: { label: 'Deckkraft in Prozent', info: 'Deckkraft von 0 bis 100.' },
      eyedropper: words.mac
        ? {
            label: 'Farbe vom Bildschirm aufnehmen',
            info: 'Die Farbe eines beliebigen Punkts auf dem Bildschirm verwenden.',
          }
        : {
            label: 'Farbe aus diesem Fenster aufnehmen',
            info: 'Die Farbe eines beliebigen Punkts in diesem Fenster verwenden.',
          },
      actions: { label: 'Farbaktionen', info: `Die Farbe kopieren oder ${verbs.paste}.` },
      copy: 'Farbe kopieren',
      paste: `Farbe ${verbs.paste}`,
      noColor: `Es konnte keine Farbe ${verbs.pasted} werden. Kopiere zuerst eine Farbe oder ihren Hexcode.`,
      swatches: {
        label: 'Farbfelder',
        info: `Farben, die mit dieser Präsentation ${verbs.saved} sind.`,
        rows: [inputRow('Ziehen', 'Neu ordnen'), inputRow(words.secondaryClickStart, 'Ersetzen oder entfernen')],
        // The number is shown as passed, without an offset, so the caller has to count from 1 if
        // the first swatch is to be called 1.
        color: (number) => `Farbfeld ${groupedNumber(number)}`,
        add: `Aktuelle Farbe ${verbs.save}`,
        addInfo: 'Die Farbe zu den Farbfeldern dieser Präsentation hinzufügen.',
        addReason: `Wähle eine Farbe, um sie ${verbs.toSave}.`,
        replace: 'Durch aktuelle Farbe ersetzen',
        moveLeft: 'Nach links bewegen',
        moveRight: 'Nach rechts bewegen',
        remove: 'Entfernen',
      },
      // The property after the colon tells several pickers apart: "Kontur" gives "Farbauswahl:
      // Kontur".
      picker: (label) => `Farbauswahl: ${label}`,
    },
    fill: {
      color: { withDefault: (color) => `${color} (Standard)` },
      fill: 'Füllung',
      colorLabel: 'Farbe',
      noOverride: 'Standard',
      none: 'Ohne',
      mode: {
        label: 'Füllmodus',
        info: 'Eine Farbe oder ein Verlauf.',
        solid: 'Einfarbig',
        solidInfo: 'Eine Farbe.',
        gradient: 'Verlauf',
        gradientInfo: 'Farben, die ineinander übergehen.',
      },
      text: { color: 'Farbe', mode: 'Textfüllung', modeInfo: 'Eine Farbe oder ein Verlauf.' },
      colorControls: { info: 'Farbe der Füllung.' },
      line: {
        length: { label: 'Länge', info: 'Länge des Verlaufs.' },
        centerX: { label: 'Mitte X', info: 'Horizontale Mitte. 0 % ist der linke Rand.' },
        centerY: { label: 'Mitte Y', info: 'Vertikale Mitte. 0 % ist der obere Rand.' },
      },
      gradient: {
        type: {
          label: 'Verlaufstyp',
          short: 'Typ',
          info: 'Linear oder radial.',
          linear: 'Linear',
          linearInfo: 'Farben, die entlang einer Linie übergehen.',
          radial: 'Radial',
          radialInfo: 'Farben, die von einer Mitte aus übergehen.',
        },
        angle: { label: 'Winkel', ariaLabel: 'Winkel in °', info: 'Richtung des Verlaufs.' },
        editOnCanvas: {
          label: 'Auf der Arbeitsfläche bearbeiten',
          info: 'Die Linie oder die Mitte des Verlaufs auf der Arbeitsfläche zeigen, um sie zu ziehen.',
          rows: [
            inputRow('An einem Ende ziehen', 'Drehen und strecken'),
            inputRow('An der Raute ziehen', 'Die ganze Linie bewegen'),
            inputRow(['shift', 'ziehen'], 'In Schritten von 45° drehen'),
          ],
          centerRows: [inputRow('An der Mitte ziehen', 'Bewegen')],
        },
        form: {
          label: 'Verlaufsform',
          info: 'Ob sich der Verlauf anpasst oder rund bleibt.',
          rows: [inputRow('Ellipse', 'Streckt sich passend'), inputRow('Kreis', 'Bleibt rund')],
          ellipse: 'Ellipse',
          circle: 'Kreis',
        },
        stops: {
          heading: 'Farbstopps',
          reverse: { label: 'Verlauf umkehren', info: 'Die Reihenfolge der Farben umkehren.' },
          add: {
            label: 'Stopp hinzufügen',
            title: 'Farbstopp hinzufügen',
            info: 'Einen Stopp in der Mitte der größten Lücke hinzufügen.',
            rows: [inputRow('Auf die Leiste klicken', 'Dort einen hinzufügen')],
          },
          remove: {
            // Carries the stop's number, while the title below stays general. With several stops
            // in a gradient, the number is what makes clear which one would go.
            label: (number) => `Stopp ${groupedNumber(number)} entfernen`,
            title: 'Farbstopp entfernen',
            info: 'Den ausgewählten Stopp entfernen.',
            lastReason: 'Ein Verlauf braucht mindestens zwei Stopps.',
          },
          track: {
            label: 'Farbstopp hinzufügen',
            title: 'Farben des Verlaufs',
            info: 'Klicken, um einen Farbstopp hinzuzufügen.',
            rows: [inputRow('Auf einen Griff doppelklicken', 'Farbe bearbeiten')],
          },
          // The short name of a stop. The handle title below uses the longer "Farbstopp" with the
          // same number, so both must be given the same count to point at one stop.
          stop: (number) => `Stopp ${groupedNumber(number)}`,
          handle: {
            // Written out in full because a tooltip title stands alone, without the heading that
            // gives the short form its context.
            title: (number) => `Farbstopp ${groupedNumber(number)}`,
            info: 'Ziehen, um ihn zu bewegen.',
            rows: [inputRow('Doppelklicken', 'Farbe bearbeiten')],
          },
          color: 'Farbe',
          position: {
            label: 'Position',
            // Names the unit in the label, so the field's value can be a bare number. The visible
            // label above it is just "Position", which alone would not say which stop is meant.
            ariaLabel: (number) => `Position von Stopp ${groupedNumber(number)} in %`,
            info: 'Position im Verlauf.',
          },
        },
      },
    },
    stroke: {
      lines: {
        label: 'Linie',
        info: 'Wie die Linie gezeichnet wird.',
        style: 'Linienstil',
        styleInfo: 'Durchgezogen, gestrichelt, gepunktet oder ohne.',
        color: 'Linienfarbe',
        colorInfo: 'Farbe der Linie.',
        width: 'Linienstärke',
        widthInfo: 'Die Stärke der Linie in Pixeln.',
      },
      objects: {
        label: 'Kontur',
        info: 'Linie um das Objekt.',
        style: 'Konturstil',
        styleInfo: 'Durchgezogen, gestrichelt, gepunktet oder ohne.',
        color: 'Konturfarbe',
        colorInfo: 'Farbe der Kontur.',
        width: 'Konturstärke',
        widthInfo: 'Die Stärke der Kontur in Pixeln.',
      },
      styles: { none: 'Ohne', solid: 'Durchgezogen', dashed: 'Gestrichelt', dotted: 'Gepunktet' },
      drawing: {
        color: 'Konturfarbe',
        mode: 'Konturfüllung',
        modeInfo: 'Eine Farbe oder ein Verlauf.',
        colorInfo: 'Farbe der Kontur.',
      },
    },
    textStyle: {
      weights: {
        thin: 'Dünn',
        extraLight: 'Extraleicht',
        light: 'Leicht',
        regular: 'Normal',
        medium: 'Mittel',
        semibold: 'Halbfett',
        bold: 'Fett',
        extraBold: 'Extrafett',
        black: 'Schwarz',
      },
      cases: { none: 'Wie getippt', upper: 'Großbuchstaben', lower: 'Kleinbuchstaben', capitalize: 'Wortanfänge groß' },
      bullets: { disc: '● Punkt', circle: '○ Kreis', square: '▪ Quadrat' },
    },
    imageEffects: {
      shadow: { info: 'Schatten, der den Rändern des Bilds folgt.' },
    },
    shadow: {
      label: 'Schatten',
      dropInfo: 'Schatten hinter dem Objekt.',
      size: {
        label: 'Größe',
        ariaLabel: 'Größe des Schattens',
        info: 'Wie weit der Schatten über die Ränder reicht.',
        resetInfo: 'Den Standard der doppelten Schriftgröße verwenden.',
      },
      spread: {
        label: 'Ausdehnung',
        ariaLabel: 'Ausdehnung des Schattens',
        info: 'Wie viel des Schattens voll bleibt, bevor er ausläuft.',
      },
      offset: { label: 'Abstand', ariaLabel: 'Abstand des Schattens', info: 'Entfernung des Schattens.' },
      angle: {
        label: 'Winkel',
        ariaLabel: 'Winkel des Schattens',
        info: 'Richtung des Schattens. 270° ist gerade nach unten.',
      },
      color: { label: 'Farbe', info: 'Farbe des Schattens.' },
      opacity: { label: 'Deckkraft', ariaLabel: 'Deckkraft des Schattens', info: 'Deckkraft des Schattens.' },
    },
    imageAdjust: {
      title: 'Farbkorrektur',
      exposure: { label: 'Belichtung', ariaLabel: 'Belichtung in %', info: 'Aufhellen oder abdunkeln.' },
      contrast: { label: 'Kontrast', ariaLabel: 'Kontrast in %', info: 'Mehr oder weniger Kontrast.' },
      saturation: { label: 'Sättigung', ariaLabel: 'Sättigung in %', info: 'Kräftigere oder gedämpftere Farben.' },
      temperature: { label: 'Temperatur', ariaLabel: 'Temperatur in %', info: 'Wärmer oder kühler.' },
    },
    crop: {
      zoom: {
        label: 'Skalierung',
        info: 'Wie groß das Bild oder Video im Zuschnitt ist.',
        rows: [
          inputRow('Im Zuschnitt ziehen', 'Bild oder Video verschieben'),
          inputRow('An der Beschriftung ziehen', 'Skalierung in kleinen Schritten ändern'),
        ],
        // German joins a numeral to "fach" with a hyphen, so a scale of 2 reads "2-fach". The
        // value is inserted as passed, and 1 stands for the unscaled state that the reset hint
        // below writes as 1×.
        valueText: (scale) => `${scale}-fach`,
        resetInfo: 'Die Skalierung auf 1× setzen.',
      },
    },
    interpolation: {
      curve: {
        title: 'Interpolationskurve',
        info: 'Wie der Wert in diesen Keyframe übergeht.',
        rows: [inputRow('An einem Griff ziehen', 'Kurve formen')],
      },
      // Both coordinates go in exactly as received, without rounding or locale formatting, so the
      // caller decides how many digits are read out.
      startHandleAt: (x, y) => `Anfangsgriff ${x}, ${y}`,
      // Same pattern and order as the start handle, x before y, so the two ends of a curve differ
      // only in their first word.
      endHandleAt: (x, y) => `Endgriff ${x}, ${y}`,
      spring: { title: 'Feder', info: 'Wie der Wert in diesen Keyframe übergeht.' },
      choices: {
        hold: 'Halten',
        linear: 'Linear',
        easeIn: 'Sanft beginnen',
        easeOut: 'Sanft enden',
        easeInOut: 'Beidseitig sanft',
        smooth: 'Weich',
        anticipate: 'Ausholen',
        overshoot: 'Überschwingen',
        anticipateOvershoot: 'Ausholen und überschwingen',
        bounce: 'Hüpfen',
        elastic: 'Elastisch',
        spring: 'Feder',
        custom: 'Eigene Kurve',
      },
      rows: [
        inputRow('Halten', 'Springt am Ende'),
        inputRow('Linear', 'Gleiches Tempo'),
        inputRow('Sanft beginnen', 'Beginnt langsam'),
        inputRow('Sanft enden', 'Endet langsam'),
        inputRow('Beidseitig sanft', 'Beginnt und endet langsam'),
        inputRow('Weich', 'Gleiches Tempo zwischen langsamen Enden'),
        inputRow('Ausholen', 'Holt erst aus'),
        inputRow('Überschwingen', 'Schießt hinaus und kommt zurück'),
        inputRow('Ausholen und überschwingen', 'Holt aus und schießt dann hinaus'),
        inputRow('Hüpfen', 'Kommt hüpfend zur Ruhe'),
        inputRow('Elastisch', 'Schwingt hin und her'),
        inputRow('Feder', 'Federt an seinen Platz'),
      ],
      customRows: [inputRow('Eigene Kurve', 'Deine eigene Kurve')],
    },
  };
};
