/** Steps: their list, what each of them does, when it plays, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { quote, groupedNumber, valueWithUnit } from './phrases.ts';

/**
 * Supplies the German wording for the step list, the summaries, the timing controls and the
 * refusals. It takes no platform words because none of these texts differ between systems.
 * Summaries are put together from small pieces: a verb phrase per change, joined by actions, then
 * paired with a name by parts. Timing texts explain a control or why it has no effect, while
 * refusals explain why a requested change was not made. Times are given in seconds, since the unit
 * is fixed in the texts that show them.
 */
export const stepsText: Section<'steps'> = () => ({
  steps: {
    list: {
      label: 'Schritte',
      start: {
        name: 'Vor dem ersten Schritt',
        // The sentence about setting initial values is dropped for a read-only presentation, where
        // no such change can be made.
        info: (readOnly) =>
          readOnly
            ? 'Zeigt die Folie, wie das Publikum sie zuerst sieht.'
            : 'Zeigt die Folie, wie das Publikum sie zuerst sieht. Änderungen hier setzen die Anfangswerte der Objekte.',
      },
      delete: 'Schritt löschen',
      menu: { delete: 'Löschen' },
      remove: {
        // Receives the step's displayed name, not its number, and quotes it so that a custom name
        // stands apart from the verb.
        label: (step) => `${quote(step)} löschen`,
        info: 'Diesen Schritt löschen. Seine Objekte bleiben auf der Folie.',
      },
      empty: 'Noch keine Schritte',
      // Besides noun and verb, the possessive changes too, "seinen" for one step and "ihren" for
      // several, so each case is a full sentence.
      hidden: (count) =>
        count === 1
          ? '1 Schritt ist mit seinen Objekten ausgeblendet'
          : `${groupedNumber(count)} Schritte sind mit ihren Objekten ausgeblendet`,
      unplayed: {
        title: 'Spielt nichts',
        name: 'Schritt, der nichts spielt',
        info: 'Diesen Schritt lässt die Präsentation aus.',
      },
      step: {
        // Title and name happen to read alike in German but are separate entries, so one can be
        // reworded without touching the other.
        title: (number) => `Schritt ${groupedNumber(number)}`,
        name: (number) => `Schritt ${groupedNumber(number)}`,
        // Selecting is all a click offers when the presentation is read-only, so the text promises
        // editing only otherwise.
        info: (readOnly) =>
          readOnly ? 'Klicken, um den Schritt auszuwählen.' : 'Klicken, um den Schritt zu bearbeiten.',
        rows: [
          inputRow(['option', '↑↓'], 'Bewegen'),
          inputRow('Doppelklicken', 'Benennen'),
          commandRow('delete', 'Löschen'),
        ],
      },
    },
    header: {
      // Used for a numbered step; the state before the first step has no number and has its own
      // text in animatingStart.
      animating: (number) => `Schritt ${groupedNumber(number)} wird animiert`,
      animatingStart: 'Der Anfang wird bearbeitet',
      note: 'Änderungen an der Folie spielen in diesem Schritt.',
      startNote: 'Änderungen an der Folie setzen die Anfangswerte der Objekte.',
      doneAnimating: {
        title: 'Animieren beenden',
        info: 'Zur ganzen Folie zurückkehren. Änderungen dort werden nicht animiert.',
      },
      done: { title: 'Fertig', info: 'Zur ganzen Folie zurückkehren.' },
    },
    summary: {
      pause: 'Pause',
      verbs: {
        appears: 'erscheint',
        disappears: 'verschwindet',
        rotates: 'dreht sich',
        scales: 'skaliert',
        comesIntoFocus: 'wird scharf',
        blurs: 'wird unscharf',
        fadesIn: 'blendet ein',
        fadesOut: 'blendet aus',
        fades: 'ändert die Deckkraft',
        rises: 'steigt',
        sinks: 'sinkt',
        scalesIn: 'wird größer',
        scalesOut: 'wird kleiner',
        draws: 'zeichnet sich',
        arrives: 'kommt an',
        leaves: 'verlässt die Folie',
        grows: 'wächst',
        plays: 'spielt',
        reveals: 'zeigt',
        wipesIn: 'wird aufgewischt',
        wipesOut: 'wird weggewischt',
        movesInDepth: 'bewegt sich in der Tiefe',
        morphs: 'verwandelt sich',
        changesColor: 'ändert die Farbe',
        changes: 'ändert sich',
        moves: 'bewegt sich',
        resizes: 'ändert die Größe',
        blinks: 'blinkt',
        pulses: 'pulsiert',
        bounces: 'hüpft',
        spins: 'kreiselt',
      },
      // Fits as the name in parts, where a verb phrase follows it: "Absatz 2 erscheint".
      paragraph: (number) => `Absatz ${groupedNumber(number)}`,
      // Begins in lower case and in the third person singular, like the entries in verbs, so it
      // can stand among them in actions or follow a name in parts.
      playsAction: (name) => `spielt „${name}“`,
      // Places "und" between all the phrases, also when there are three or more: "steigt und
      // skaliert und blinkt". A single phrase comes back unchanged, and an empty list gives an
      // empty string.
      actions: (verbs) => verbs.join(' und '),
      // Each part becomes a name followed by its action. Semicolons separate the parts because an
      // action may already contain "und" from actions: Titel with "blendet ein" and Logo with
      // "dreht sich und skaliert" give "Titel blendet ein; Logo dreht sich und skaliert". The verb
      // stays singular, so a name should denote one thing.
      parts: (parts) => parts.map(({ name, action }) => `${name} ${action}`).join('; '),
    },
    timing: {
      start: {
        label: 'Start',
        onClick: 'Bei Klick',
        withOthers: 'Mit den anderen',
        afterOthers: 'Nach den anderen',
        partInfo: 'Wann die Auswahl spielt.',
        partRows: [
          inputRow('Bei Klick', 'In einem eigenen Schritt, mit eigenem Klick'),
          inputRow('Mit den anderen', 'Mit dem Rest des Schritts'),
          inputRow('Nach den anderen', 'In einem eigenen Schritt, nach dem Ende des Rests'),
        ],
        withPrevious: 'Mit vorigem',
        afterPrevious: 'Nach vorigem',
        info: 'Bei Klick, mit dem vorherigen Schritt oder danach.',
        rows: [
          inputRow('Mit vorigem', 'Die Verzögerung zählt ab seinem Start'),
          inputRow('Nach vorigem', 'Die Verzögerung zählt ab seinem Ende'),
        ],
        afterTransition: 'Nach dem Übergang',
        firstInfo: 'Bei Klick oder nach dem Übergang.',
      },
      delay: {
        label: 'Verzögerung',
        partInfo: 'Wie lange die Auswahl wartet, bevor sie spielt.',
        info: 'Wie lange jeder ausgewählte Schritt wartet, bevor er spielt.',
      },
      duration: {
        label: 'Dauer',
        partInfo: 'Wie lange die Auswahl spielt.',
        info: 'Wie lange jeder ausgewählte Schritt spielt. Keyframes und Effekte des Schritts strecken sich auf die neue Länge.',
        keptInfo:
          'Wie lange jeder ausgewählte Schritt spielt. Ein Schritt behält seine Länge, wenn seine Actions sie bestimmen, wenn er nur Absätze mit der „Dauer“ unter „Eingang“ hereinbringt und mit dem letzten endet oder wenn die neue Länge die Animation eines geschützten Objekts ändern würde.',
        clipInfo: 'Wie lange die Action braucht, um einmal zu spielen. Sie wird passend schneller oder langsamer.',
        paragraphs: 'Jeder Absatz verwendet die „Dauer“ unter „Eingang“.',
        instant:
          'Die Dauer kann nichts strecken, weil alles, was die Auswahl in diesem Schritt tut, zu einem Zeitpunkt beginnt.',
        clips:
          'Die Länge jedes ausgewählten Schritts bestimmen seine Actions. Um zu ändern, wie schnell eine Action spielt, wähle ihren Clip aus und verwende „Clipskalierung“.',
        kept: 'Die Länge jedes ausgewählten Schritts bestimmen seine Actions oder die „Dauer“ unter „Eingang“.',
      },
      alignToPath: { label: 'Am Pfad ausrichten', info: 'Das Objekt in seine Bewegungsrichtung drehen.' },
      makeStraight: { label: 'Begradigen', info: 'Das Objekt zwischen seinen Keyframes in geraden Linien bewegen.' },
      convertToKeyframes: {
        label: 'In Keyframes konvertieren',
        info: 'Jeden Effekt durch Keyframes ersetzen, die du einzeln bearbeiten kannst. Die Folie spielt wie zuvor.',
        // The arguments come as effect, object, step, but the sentence names the object first. All
        // three are merely quoted, so a swapped pair would still give a fluent sentence about the
        // wrong thing. The object is repeated in the advice because the reader has to select both
        // the step and the object before converting.
        entranceLater: (effect, object, step) =>
          `${quote(object)} kommt erst später mit dem Effekt ${quote(effect)} in ${quote(step)} herein. Bevor du diesen Effekt konvertierst, wähle diesen Schritt und ${quote(object)} aus und dann „In Keyframes konvertieren“.`,
        // Takes the same argument order as entranceLater, though here the effect leads the
        // sentence. It concerns the opposite case: an exit is to be converted while a later
        // entrance still brings the object back, so that entrance has to be converted first.
        entranceAfter: (effect, object, step) =>
          `Der Effekt ${quote(effect)} in ${quote(step)} bringt ${quote(object)} zurück. Bevor du diesen Ausgang konvertierst, wähle diesen Schritt und ${quote(object)} aus und dann „In Keyframes konvertieren“.`,
      },
      stagger: { label: 'Zeitversatz', info: 'Zeit vom Start eines Objekts bis zum Start des nächsten.' },
      order: {
        label: 'Reihenfolge',
        custom: 'Individuell',
        forward: 'Vorwärts',
        backward: 'Rückwärts',
        'center-to-ends': 'Mitte nach außen',
        info: 'Welches Objekt zuerst beginnt.',
      },
      wholeStep: 'Ganzer Schritt',
      repeat: {
        label: 'Wiederholen',
        info: 'Wie oft der Schritt spielt.',
        increase: 'Öfter spielen',
        decrease: 'Seltener spielen',
        shared: 'Dieser Schritt kann sich nicht wiederholen. Bei seinem Klick spielt ein weiterer Schritt.',
      },
      loop: {
        label: 'Schleifenstart',
        info: 'Der Schritt läuft ab dieser Zeit bis zu seinem Ende in einer Schleife, bis zum nächsten Klick. Leer lassen für keine Schleife.',
        off: 'Aus',
        paragraphs: 'Dieser Schritt kann nicht in einer Schleife laufen. Er bringt nur Absätze herein.',
        // Describes a loop start that is already set but lies too late to play, and tells how to
        // clear it. The refusal loopPastEnd covers the attempt to set such a time. The time must
        // be in seconds, as the unit is written in here.
        pastEnd: (time) =>
          `Die Schleife ab ${valueWithUnit(time, 's')} spielt nicht. Leere die Zeit, um die Schleife zu entfernen.`,
      },
    },
    refusals: {
      startRemoved: 'Dieser Schritt wurde entfernt, bevor sich sein Start ändern konnte.',
      // States the rule behind the refusal: a loop has to start before the step ends. In a step of
      // 2 seconds, a loop from 2 seconds on would have nothing left to play.
      loopPastEnd: (step, time) =>
        `${quote(step)} kann nicht ab ${valueWithUnit(time, 's')} in einer Schleife laufen, weil eine Schleife vor dem Ende des Schritts beginnen muss.`,
      // Names the repeating step, which may be a different one from the step the reader tried to
      // change. The second sentence gives the rule: a repeating step has its click to itself.
      repeatsBesideOthers: (step) =>
        `${quote(step)} wiederholt sich. Ein Schritt, der sich wiederholt, spielt bei seinem Klick allein.`,
      // Entrance and exit of one object can't share a starting time, so the sentence names the
      // object and not the step.
      exitWithEntrance: (object) => `${quote(object)} kann den Ausgang nicht zusammen mit dem Eingang beginnen.`,
      splitRemoved: 'Dieser Schritt wurde entfernt, bevor die Auswahl ihn verlassen konnte.',
      // One text covers both repeating and looping, so the caller need not say which applies. It
      // points to the timeline because the keyframes of the selection can still be edited there
      // without splitting the step.
      splitLoops: (step) =>
        `Die Auswahl kann keinen eigenen Schritt bekommen, solange sich ${quote(step)} wiederholt oder in einer Schleife läuft. Bearbeite die Keyframes der Auswahl in der Zeitleiste.`,
      splitSelection:
        'Um Objekten einen eigenen Schritt zu geben, wähle einige, aber nicht alle Objekte dieses Schritts aus.',
      beforeClick: 'Ein Keyframe würde vor dem Klick beginnen.',
      sameTime: 'Zwei Keyframes würden zur selben Zeit landen. Wähle eine längere Dauer.',
      delayRemoved: 'Dieser Schritt wurde entfernt, bevor sich seine Verzögerung ändern konnte.',
      delayNegative: 'Die Verzögerung kann nicht negativ sein.',
      durationRemoved: 'Dieser Schritt wurde entfernt, bevor sich seine Dauer ändern konnte.',
      durationZero: 'Die Dauer muss länger als null sein.',
      durationParagraphs: 'Die Absätze hätten keine Zeit, anzukommen. Wähle eine längere Dauer.',
      staggerRemoved: 'Dieser Schritt wurde entfernt, bevor sich sein Zeitversatz ändern konnte.',
      staggerNegative: 'Der Zeitversatz kann nicht negativ sein.',
      staggerObjects: 'Ein Zeitversatz braucht einen Schritt, der zwei oder mehr Objekte animiert.',
    },
  },
});
