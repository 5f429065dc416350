/** The inspector for animation: text that arrives and leaves in pieces, and the Animate tab. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { objectNameList } from '../../phrases.ts';
import { pluralWord, groupedNumber, listingWords } from '../phrases.ts';

/**
 * Supplies the German wording for animating text piece by piece, for adding effects and steps to
 * objects, and for the transition to the next slide. It takes no platform words, so its own
 * strings are the same on each platform, and its second type argument ties the keys to the
 * inspector part of the catalogue. The enter and exit sections mirror each other, and effect names
 * occur both in the help rows and in the effects maps, so they must be renamed together. Entries
 * under animate that depend on a count, a name or a state are functions that choose between whole
 * German phrases.
 */
export const inspectorAnimationText: Section<
  'textMotion' | 'enter' | 'exit' | 'animate',
  InterfaceText['inspector']
> = () => ({
  textMotion: {
    basedOn: {
      rows: [
        inputRow('Absatz', 'Jeder Absatz oder Listenpunkt'),
        inputRow('Wort', 'Jedes Wort'),
        inputRow('Zeichen', 'Jeder Buchstabe und jedes Emoji'),
        inputRow('Zeichen und Leerzeichen', 'Auch Leerzeichen kommen an die Reihe'),
      ],
    },
    order: {
      rows: [
        inputRow('Vorwärts', 'Vom ersten zum letzten'),
        inputRow('Rückwärts', 'Vom letzten zum ersten'),
        inputRow('Mitte nach außen', 'Von der Mitte zu den Enden'),
        inputRow('Außen zur Mitte', 'Von den Enden zur Mitte'),
        inputRow('Zufällig', 'Gemischte Reihenfolge'),
      ],
    },
  },
  enter: {
    title: 'Eingang',
    info: 'Text nach Absätzen, Wörtern oder Zeichen hereinbringen.',
    more: {
      label: 'Weitere Einstellungen für den Eingang',
      info: 'Die Einstellungen ein- oder ausblenden, mit denen du festlegst, wie jeder Teil anfangs aussieht und wie die Teile ankommen.',
    },
    basedOn: { label: 'Basierend auf', info: 'Was nacheinander ankommt.', off: 'Aus' },
    effect: {
      label: 'Effekt',
      info: 'Wie jeder Teil ankommt.',
      rows: [
        inputRow('Schnitt', 'Erscheint an seinem Platz'),
        inputRow('Blende', 'Blendet ein'),
        inputRow('Steigen', 'Steigt an seinen Platz'),
        inputRow('Fallen', 'Fällt an seinen Platz'),
        inputRow('Skalieren', 'Wächst heran'),
        inputRow('Drehen', 'Dreht sich an seinen Platz'),
        inputRow('Unschärfe', 'Wird scharf'),
        inputRow('Wischen', 'Wird freigewischt'),
        inputRow('Individuell', 'Beginnt so, wie du es festlegst'),
      ],
      custom: 'Individuell',
      effects: {
        cut: 'Schnitt',
        fade: 'Blende',
        rise: 'Steigen',
        drop: 'Fallen',
        scale: 'Skalieren',
        rotate: 'Drehen',
        blur: 'Unschärfe',
        wipe: 'Wischen',
      },
    },
    delivery: {
      label: 'Abfolge',
      info: 'Wie die Absätze ankommen.',
      rows: [inputRow('Alles auf einmal', 'In einem Schritt'), inputRow('Nach Absatz', 'Ein Klick pro Absatz')],
      allAtOnce: 'Alles auf einmal',
      byParagraph: 'Nach Absatz',
      duration: { label: 'Dauer', info: 'Wie lange jeder Absatz braucht, um anzukommen.' },
      firstParagraph: {
        label: 'Erster Absatz ohne Klick',
        info: 'Der erste Absatz kommt mit dem Textfeld oder der Form an. Klicks beginnen beim zweiten Absatz.',
      },
    },
    offsetX: { label: 'Versatz X', info: 'Wie weit rechts jeder Teil beginnt, in Schriftgrößen.' },
    offsetY: { label: 'Versatz Y', info: 'Wie weit unten jeder Teil beginnt, in Schriftgrößen.' },
    lookScale: {
      label: 'Startskalierung',
      info: 'Die Skalierung, mit der jeder Teil beginnt. Bei 0 wächst jeder Teil aus dem Nichts.',
    },
    lookRotation: { label: 'Startdrehung', info: 'Der Winkel, mit dem jeder Teil beginnt.' },
    lookBlur: { label: 'Startunschärfe', info: 'Die Unschärfe, mit der jeder Teil beginnt, in Schriftgrößen.' },
    lookOpacity: { label: 'Startdeckkraft', info: 'Die Deckkraft, mit der jeder Teil beginnt.' },
    lookWipe: {
      label: 'Startwischen',
      info: 'Wie viel von jedem Teil anfangs zu sehen ist. Jeder Teil verwendet „Wischwinkel“ und „Wischkante“ des Objekts.',
    },
    ease: { label: 'Interpolation', info: 'Wie sich jeder Teil an seinen Platz bewegt.' },
    springDampingRatio: {
      label: 'Dämpfung',
      ariaLabel: 'Dämpfung der Interpolation beim Eingang',
      info: 'Bei 100 % schwingt kein Teil über. Mit weniger Dämpfung schwingt jeder Teil weiter über.',
    },
    back: {
      label: 'Ausholen',
      ariaLabel: 'Ausholen der Interpolation beim Eingang',
      info: 'Wie weit jeder Teil ausholt oder überschwingt.',
    },
    amplitude: {
      label: 'Amplitude',
      ariaLabel: 'Amplitude der Interpolation beim Eingang',
      info: 'Wie weit jeder Teil schwingt.',
    },
    bounciness: {
      label: 'Sprungkraft',
      ariaLabel: 'Sprungkraft der Interpolation beim Eingang',
      info: 'Wie hoch jeder Teil springt.',
    },
    graph: { title: 'Interpolationskurve', info: 'Wie weit jeder Teil zu jedem Zeitpunkt mit seiner Bewegung ist.' },
    fade: {
      label: 'Blende',
      info: 'Wie viel der Bewegung die Blende einnimmt. Sie beginnt mit der Bewegung und folgt deren Interpolation.',
    },
    order: {
      label: 'Reihenfolge',
      info: 'Welcher Teil zuerst ankommt.',
      forward: 'Vorwärts',
      backward: 'Rückwärts',
      'center-to-ends': 'Mitte nach außen',
      'ends-to-center': 'Außen zur Mitte',
      random: 'Zufällig',
    },
    seed: { label: 'Startwert', info: 'Ändere ihn für eine andere Mischung.' },
    spread: { label: 'Überlappung', info: 'Wie viele Teile sich gleichzeitig bewegen. Mehr wirkt weicher.' },
    pause: {
      label: 'Pause',
      info: 'Wie lange der Text zwischen Absätzen wartet, die nicht zusammen beginnen. 1 ist die Zeit vom Start eines Teils bis zum nächsten.',
    },
    progress: {
      label: 'Fortschritt',
      ariaLabel: 'Fortschritt des Eingangs in %',
      info: 'Wie weit der Text schon angekommen ist.',
    },
  },
  exit: {
    title: 'Ausgang',
    info: 'Text nach Absätzen, Wörtern oder Zeichen hinausbringen.',
    more: {
      label: 'Weitere Einstellungen für den Ausgang',
      info: 'Die Einstellungen ein- oder ausblenden, mit denen du festlegst, wie jeder Teil am Ende aussieht und wie die Teile verschwinden.',
    },
    basedOn: { label: 'Basierend auf', info: 'Was nacheinander verschwindet.', off: 'Aus' },
    effect: {
      label: 'Effekt',
      info: 'Wie jeder Teil verschwindet.',
      rows: [
        inputRow('Schnitt', 'Verschwindet an seinem Platz'),
        inputRow('Blende', 'Blendet aus'),
        inputRow('Sinken', 'Sinkt davon'),
        inputRow('Steigen', 'Steigt davon'),
        inputRow('Skalieren', 'Schrumpft weg'),
        inputRow('Drehen', 'Dreht sich weg'),
        inputRow('Unschärfe', 'Wird unscharf'),
        inputRow('Individuell', 'Endet so, wie du es festlegst'),
      ],
      custom: 'Individuell',
      effects: {
        cut: 'Schnitt',
        fade: 'Blende',
        sink: 'Sinken',
        rise: 'Steigen',
        scale: 'Skalieren',
        rotate: 'Drehen',
        blur: 'Unschärfe',
      },
    },
    offsetX: { label: 'Versatz X', info: 'Wie weit rechts jeder Teil endet, in Schriftgrößen.' },
    offsetY: { label: 'Versatz Y', info: 'Wie weit unten jeder Teil endet, in Schriftgrößen.' },
    lookScale: {
      label: 'Endskalierung',
      info: 'Die Skalierung, mit der jeder Teil endet. Bei 0 schrumpft jeder Teil ins Nichts.',
    },
    lookRotation: { label: 'Enddrehung', info: 'Der Winkel, mit dem jeder Teil endet.' },
    lookBlur: { label: 'Endunschärfe', info: 'Die Unschärfe, mit der jeder Teil endet, in Schriftgrößen.' },
    lookOpacity: { label: 'Enddeckkraft', info: 'Die Deckkraft, mit der jeder Teil endet.' },
    lookWipe: {
      label: 'Endwischen',
      info: 'Wie viel von jedem Teil am Ende zu sehen ist. Jeder Teil verwendet „Wischwinkel“ und „Wischkante“ des Objekts.',
    },
    ease: { label: 'Interpolation', info: 'Wie sich jeder Teil wegbewegt.' },
    springDampingRatio: {
      label: 'Dämpfung',
      ariaLabel: 'Dämpfung der Interpolation beim Ausgang',
      info: 'Bei 100 % schwingt kein Teil über. Mit weniger Dämpfung schwingt jeder Teil weiter über.',
    },
    back: {
      label: 'Ausholen',
      ariaLabel: 'Ausholen der Interpolation beim Ausgang',
      info: 'Wie weit jeder Teil ausholt oder überschwingt.',
    },
    amplitude: {
      label: 'Amplitude',
      ariaLabel: 'Amplitude der Interpolation beim Ausgang',
      info: 'Wie weit jeder Teil schwingt.',
    },
    bounciness: {
      label: 'Sprungkraft',
      ariaLabel: 'Sprungkraft der Interpolation beim Ausgang',
      info: 'Wie hoch jeder Teil springt.',
    },
    graph: { title: 'Interpolationskurve', info: 'Wie weit jeder Teil zu jedem Zeitpunkt mit seiner Bewegung ist.' },
    fade: {
      label: 'Blende',
      info: 'Wie viel der Bewegung die Blende einnimmt. Sie endet mit der Bewegung und folgt deren Interpolation.',
    },
    order: {
      label: 'Reihenfolge',
      info: 'Welcher Teil zuerst verschwindet.',
      forward: 'Vorwärts',
      backward: 'Rückwärts',
      'center-to-ends': 'Mitte nach außen',
      'ends-to-center': 'Außen zur Mitte',
      random: 'Zufällig',
    },
    seed: { label: 'Startwert', info: 'Ändere ihn für eine andere Mischung.' },
    spread: { label: 'Überlappung', info: 'Wie viele Teile sich gleichzeitig bewegen. Mehr wirkt weicher.' },
    pause: {
      label: 'Pause',
      info: 'Wie lange der Text zwischen Absätzen wartet, die nicht zusammen beginnen. 1 ist die Zeit vom Start eines Teils bis zum nächsten.',
    },
    progress: {
      label: 'Fortschritt',
      ariaLabel: 'Fortschritt des Ausgangs in %',
      info: 'Wie weit der Ausgang schon ist.',
    },
  },
  animate: {
    // The singular and plural are passed as whole phrases because the adjective changes along with
    // the noun: "1 geschütztes Objekt" but "3 geschützte Objekte". The singular spells out its 1,
    // while the plural formats the count with groupedNumber so that large counts follow the number
    // style of the other German texts. The word "übersprungen" fits both forms and stays outside
    // the choice. Both phrases are built before pluralWord picks one.
    skippedLocked: (count) =>
      `${pluralWord(count, '1 geschütztes Objekt', `${groupedNumber(count)} geschützte Objekte`)} übersprungen.`,
    // Built the same way as the message for locked objects, but kept as a complete sentence of its
    // own, so either message can be shown alone or both one after the other. A count of 1 reads "1
    // ausgeblendetes Objekt übersprungen." and a count of 2 reads "2 ausgeblendete Objekte
    // übersprungen." There is no special wording for zero, so the message only makes sense once
    // something was skipped.
    skippedHidden: (count) =>
      `${pluralWord(count, '1 ausgeblendetes Objekt', `${groupedNumber(count)} ausgeblendete Objekte`)} übersprungen.`,
    addEffect: {
      label: 'Effekt hinzufügen',
      info: 'Einen Schritt hinzufügen, der die Auswahl hereinbringt, hervorhebt oder hinausbringt. Hat der ausgewählte Schritt schon einen Eingangs- oder Ausgangseffekt für die Auswahl, ersetzt ein neuer Effekt derselben Art den alten.',
      rows: {
        pulse: [inputRow('Pulsieren', 'Wächst und schrumpft zurück')],
        bounce: [inputRow('Hüpfen', 'Macht einen Sprung')],
        blink: [inputRow('Blinken', 'Blendet aus und wieder ein')],
        spin: [inputRow('Kreiseln', 'Dreht sich einmal')],
        preview: [inputRow('Auf einen Effekt zeigen', 'Vorschau ansehen')],
      },
    },
    enter: { label: 'Eingang' },
    emphasis: { label: 'Hervorhebung' },
    exit: { label: 'Ausgang' },
    action: {
      label: 'Action hinzufügen',
      info: 'Eine Action des 3D-Modells am Abspielkopf zum ausgewählten Schritt hinzufügen. Ohne ausgewählten Schritt kommt ein Schritt hinzu, der diese Action spielt.',
      rows: [inputRow('Auf eine Action zeigen', 'Vorschau ansehen')],
    },
    clip: {
      action: { label: 'Action', info: 'Die Action, die der Clip spielt.' },
      start: { label: 'Clipstart', info: 'Die Action so viele Sekunden nach Beginn des Schritts starten.' },
      loop: { label: 'Schleife', info: 'Die Action nach jedem Ende erneut spielen.' },
      blendIn: { label: 'Überblenden', info: 'Wie viele Sekunden die Action zum Überblenden braucht.' },
      clipScale: {
        label: 'Clipskalierung',
        info: 'Die Action verlangsamen oder beschleunigen. Bei 2 spielt sie halb so schnell.',
        stride: 'Die Geschwindigkeit der Action folgt dem Weg, den das Modell zurücklegt.',
      },
    },
    steps: 'Schritte',
    preview: {
      label: 'Vorschau',
      info: 'Den ausgewählten Schritt auf der Arbeitsfläche spielen. Ist in der Liste kein Schritt ausgewählt, den ersten Schritt der Auswahl spielen oder, wenn kein Objekt ausgewählt ist, den der Folie.',
      stopInfo: 'Den Schritt nicht weiter spielen.',
    },
    timing: { info: 'Die Keyframes des Schritts erscheinen in einer Zeitleiste unter der Arbeitsfläche.' },
    // The flag says whether there are steps to choose from, not whether one is selected. When it
    // is true the reader can act, so the text asks for a choice in the list. When it is false
    // there is nothing to select, and the text states that no step plays on this slide. Passing
    // the wrong value would send the reader to an empty list.
    noStep: (hasSteps) =>
      hasSteps ? 'Wähle zuerst in der Liste einen Schritt aus.' : 'Auf dieser Folie spielt kein Schritt.',
    addStep: {
      label: 'Schritt hinzufügen',
      info: 'Einen leeren Schritt nach dem ausgewählten oder am Ende hinzufügen.',
    },
    slideTransition: 'Übergang zur nächsten Folie',
    transitionPreview: {
      label: 'Vorschau des Übergangs',
      info: 'Den Übergang auf der Arbeitsfläche spielen.',
      stopInfo: 'Den Übergang nicht weiter spielen.',
      skipped: 'Diese Folie ist ausgeblendet. Von ihr aus spielt kein Übergang.',
      last: 'Die Präsentation endet nach dieser Folie. Von ihr aus spielt kein Übergang.',
      none: 'Wähle einen Effekt, um die Vorschau eines Übergangs zur nächsten Folie zu sehen.',
    },
    effect: {
      label: 'Effekt',
      info: 'Wie die Folie zur nächsten wechselt.',
      rows: [
        inputRow('Mitnehmen', 'Bewegt gemeinsame Objekte an ihre neuen Plätze'),
        inputRow('Schieben, Hereinbewegen oder Aufdecken', 'Eine Folie oder beide bewegen sich über den Bildschirm'),
        inputRow('Scrollen', 'Der erste Schritt der nächsten Folie beginnt, während sich die Folien bewegen'),
        inputRow('Wischen', 'Eine Kante deckt die nächste Folie auf'),
        inputRow('Zoomen', 'Die nächste Folie wächst aus der Mitte'),
        inputRow('Blende über Farbe', 'Blendet zu einer Farbe aus und dann zur nächsten Folie ein'),
      ],
      // The effect is expected as the name to display, already in German, because nothing is
      // looked up or translated here. "Wischen" becomes "Wischen (Standard)". The suffix marks the
      // entry as the presentation's default while keeping the effect name first, where it can be
      // compared with the other names.
      presentationDefault: (effect) => `${effect} (Standard)`,
      // The full-sentence counterpart of the short label above, taking the same display name. The
      // German quotation marks set the name apart from the sentence, which matters for names of
      // several words: „Blende über Farbe“ stays readable as one effect. They are added here, so
      // the caller must not quote the name itself.
      isDefault: (effect) => `Der Standard der Präsentation ist „${effect}“.`,
    },
    duration: { label: 'Dauer', ariaLabel: 'Dauer (s)', info: 'Wie lange der Übergang dauert, in Sekunden.' },
    carryOver: {
      label: 'Mitnehmen',
      // Only a count of exactly 1 gets the singular; anything else, zero included, gets the
      // plural. The number itself never appears in the text, so it needs no formatting and a plain
      // comparison is enough. Both sentences change together, since the pronoun in the second has
      // to agree with the first: "Dieses Objekt" goes with "es", "Diese Objekte" with "sie".
      info: (count) =>
        count === 1
          ? 'Dieses Objekt ab dem Anfang der nächsten Folie zeigen. Der Übergang bewegt es dann.'
          : 'Diese Objekte ab dem Anfang der nächsten Folie zeigen. Der Übergang bewegt sie dann.',
      // Explains why certain objects can't be seen when the transition ends: on the next slide
      // they only come in later. It takes the names instead of a count because the text lists
      // them, and the length of the list then decides the grammar. The list should hold at least
      // one name. An empty one would take the plural branch with no object to talk about.
      builtIn: (names) => {
        // The list is built once, ahead of the choice, because both sentences open with it. The
        // joining itself comes from a helper shared outside the German folder, and listingWords
        // gives it the German wording. The German catalogue spreads in the same listingWords, so a
        // change to them affects this sentence as well as the lists built elsewhere from the
        // catalogue.
        const objects = objectNameList(names, listingWords);
        // Two verbs have to agree with the number of names, "ist" with "hereinkommt" and "sind"
        // with "hereinkommen", so the whole sentence is swapped. The second clause repeats "das
        // Objekt" or "die Objekte" instead of using a pronoun, which keeps it correct whatever the
        // grammatical gender of a name. One name takes the first sentence, two or more take the
        // second.
        return names.length === 1
          ? `${objects} ist am Ende des Übergangs nicht zu sehen, weil das Objekt auf der nächsten Folie erst hereinkommt.`
          : `${objects} sind am Ende des Übergangs nicht zu sehen, weil die Objekte auf der nächsten Folie erst hereinkommen.`;
      },
      // Splits on the count just as info does, so the same count gives a label and a hint that
      // agree. With 1 the label is "Ab dem Anfang zeigen"; with 4 it starts with "Alle", which
      // tells the reader that the action covers the whole group and not a single object.
      showFromStart: (count) => (count === 1 ? 'Ab dem Anfang zeigen' : 'Alle ab dem Anfang zeigen'),
    },
  },
});
