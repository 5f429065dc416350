/** Animation: keyframes, effects and transitions, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote, valueWithUnit, quotedList, pluralWord } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Most of the logic sits in the refusals. Those ending in `Before` explain that an earlier
 * animation hides the change, those ending in `Later` that a later one will override it. For a
 * member of the selection, the closing advice comes from `selectToChange` when keyframes are the
 * cause and from `convertToChange` when an effect is.
 */
export const animationText: Section<'animation' | 'effects' | 'transitions' | 'enter'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    animation: {
      keyframe: {
        // 'here' means that there is already something at the playhead, so the action removes it;
        // the other values of `where` share the adding label. `initial` swaps the keyframe for the
        // initial value: with 'here' and `initial` set, „Deckkraft“ gives „Anfangswert für
        // „Deckkraft“ entfernen“.
        action: (property, where, initial) => {
          if (initial) return `Anfangswert für „${property}“ ${where === 'here' ? 'entfernen' : 'setzen'}`;
          return `Keyframe für „${property}“ ${where === 'here' ? 'entfernen' : 'hinzufügen'}`;
        },
        // The property isn't needed in this text, but its parameter holds the place so that the
        // arguments line up with those of `action`. Unlike `action`, this tells three cases apart
        // for keyframes.
        info: (_property, where, initial) => {
          if (initial)
            return where === 'here'
              ? 'Den Anfangswert entfernen.'
              : 'Den aktuellen Wert vor dem ersten Schritt verwenden.';
          if (where === 'here') return 'Den Keyframe am Abspielkopf entfernen.';
          // With 'elsewhere' the property already has keyframes at other times, so one more is
          // added. The remaining case is a property that isn't animated yet, where the first
          // keyframe starts its animation.
          return where === 'elsewhere'
            ? 'Einen Keyframe am Abspielkopf hinzufügen.'
            : 'Ab einem Keyframe am Abspielkopf animieren.';
        },
        // Meant for a property whose value holds for the whole slide. The way to edit it is to
        // leave animating, so the button's name is part of the message.
        constant: (property) =>
          `Klicke auf „Animieren beenden“, um „${property}“ zu bearbeiten. Der Wert bleibt auf der ganzen Folie gleich.`,
        // Labels of properties get their quotation marks in the sentence, while names of steps,
        // objects and effects go through `quote`. Passing a name that is already quoted would
        // double the marks.
        effect: (property, step) =>
          `Kein Keyframe für „${property}“ möglich, weil ${quote(step)} das Objekt in diesem Schritt animiert`,
        // The arguments come as effect, then step, but the sentence names the step first. Both are
        // strings, so swapping them would go unnoticed by the type check.
        entrance: (property, effect, step) =>
          `„${property}“ lässt sich vor ${quote(step)} nicht animieren, weil der Effekt ${quote(effect)} das Objekt erst in diesem Schritt hereinbringt`,
        base: {
          // An animated property leads to the place where it is animated; otherwise the action
          // leads to the state before the first step.
          action: (property, animated) =>
            animated ? `Zeigen, wo „${property}“ animiert ist` : `„Vor dem ersten Schritt“ für „${property}“ auswählen`,
          // `animated` is decided first, and `settable` matters just when it is false. The
          // animated text covers two destinations, because the target depends on whether the
          // property has an initial value.
          info: (animated, settable) => {
            if (animated)
              return '„Vor dem ersten Schritt“ auswählen, wenn die Eigenschaft einen Anfangswert hat, sonst den ersten Schritt mit einem Keyframe dafür.';
            // Adds how to set an initial value when the property allows one. Otherwise the text
            // stops at the selection and promises nothing more.
            return settable
              ? '„Vor dem ersten Schritt“ auswählen. Bearbeite die Eigenschaft dort, um ihren Anfangswert zu setzen.'
              : '„Vor dem ersten Schritt“ auswählen.';
          },
        },
      },
      refusals: {
        slideChanged: 'Die Änderung war nicht möglich, weil sich die Präsentation oder die Folie vorher geändert hat.',
        objectUnavailable: 'Das Objekt fehlt, ist ausgeblendet oder geschützt.',
        audioPosition:
          'Klicke auf „Animieren beenden“, um die Position von Audio zu bearbeiten. Die Lautstärke lässt sich animieren.',
        groupGeometry: 'Die Gruppe enthält nichts Sichtbares zum Animieren.',
        groupResize:
          'Ändere die Größe einer Gruppe proportional, um sie zu skalieren, oder klicke auf „Animieren beenden“, um ihre Größe zu bearbeiten.',
        connectorAttachments:
          'Klicke auf „Animieren beenden“, um zu bearbeiten, woran Verbindungslinien geheftet sind.',
        notAnimated: (label) =>
          `Klicke auf „Animieren beenden“, um „${label}“ zu bearbeiten. Diese Eigenschaft lässt sich nicht animieren.`,
        // A step of null stands for the initial value, which belongs to no step. It changes both
        // halves of the message: the cause, and the place to select so the value can be edited.
        keyedBefore: (property, step) =>
          step === null
            ? `Diese Änderung wäre hier nicht zu sehen, weil „${property}“ einen Anfangswert hat. Wähle „Vor dem ersten Schritt“ aus, um ihn zu ändern.`
            : `Diese Änderung wäre hier nicht zu sehen, weil ${quote(step)} „${property}“ animiert. Wähle diesen Schritt aus, um sie zu ändern.`,
        // The same situation as `keyedBefore`, but the value belongs to a named member, which then
        // has to be selected together with the step. `locked` is handed on to `selectToChange`,
        // which decides whether unlocking must come first.
        memberKeyedBefore: (property, member, step, locked) => {
          // Completes the clause after „weil“, so the verb stands at the end in both forms. With
          // the step „Start“ and the member „Logo“ it reads „Start“ „Position“ von „Logo“
          // animiert; with null it ends in „einen Anfangswert hat“.
          const why =
            step === null
              ? `„${property}“ von ${quote(member)} einen Anfangswert hat`
              : `${quote(step)} „${property}“ von ${quote(member)} animiert`;
          // Object of „Wähle … aus“ in `selectToChange`, hence the accusative „diesen Schritt“. It
          // must test the same null as `why`, or the cause and the advice would point to different
          // places.
          const place = step === null ? '„Vor dem ersten Schritt“' : 'diesen Schritt';
          return `Diese Änderung wäre hier nicht zu sehen, weil ${why}. ${selectToChange(place, member, locked)}`;
        },
        // Here an effect hides the change, not a keyframe. Selecting the step would not be enough,
        // since there are no keyframes to edit, so the advice is to convert the effect first.
        effectBefore: (property, member, step, effect, locked) =>
          `Diese Änderung wäre hier nicht zu sehen, weil der Effekt ${quote(effect)} in ${quote(step)} „${property}“ von ${quote(member)} animiert. ${convertToChange(member, locked)}`,
        // There is no null case as in `keyedBefore`: an initial value lies before the first step,
        // so whatever takes over later is a step with a name.
        keyedLater: (property, step) =>
          `Diese Änderung wäre nicht mehr zu sehen, sobald ${quote(step)} „${property}“ animiert. Wähle diesen Schritt aus, um sie zu ändern.`,
        // For the same reason the place is fixed to „diesen Schritt“ instead of being worked out
        // from the step.
        memberKeyedLater: (property, member, step, locked) =>
          `Diese Änderung wäre nicht mehr zu sehen, sobald ${quote(step)} „${property}“ von ${quote(member)} animiert. ${selectToChange('diesen Schritt', member, locked)}`,
        effectLater: (property, member, step, effect, locked) =>
          `Diese Änderung wäre nicht mehr zu sehen, sobald der Effekt ${quote(effect)} in ${quote(step)} „${property}“ von ${quote(member)} animiert. ${convertToChange(member, locked)}`,
        // The effect runs in the step the user is in, so selecting the object is enough before
        // converting it.
        playedByEffect: (effect, object) =>
          `${quote(effect)} animiert ${quote(object)} in diesem Schritt. Um ${quote(object)} mit Keyframes zu animieren, wähle das Objekt aus und dann „In Keyframes konvertieren“ im Tab „Animation“.`,
        // The counterpart of `playedByEffect` for an effect in a later step. The user has to go to
        // that step as well, so the advice names both the step and the object.
        enteredLater: (effect, object, step) =>
          `${quote(object)} kommt erst später mit dem Effekt ${quote(effect)} in ${quote(step)} herein. Um das zu ändern, wähle diesen Schritt und ${quote(object)} aus und dann „In Keyframes konvertieren“ im Tab „Animation“.`,
        removeInBase: (what) => `Klicke auf „Animieren beenden“, um „${what}“ zu entfernen.`,
        selectionMissing: 'Die Auswahl fehlt, ist ausgeblendet oder geschützt.',
        selectionUnavailable: 'Die Auswahl ist ausgeblendet oder geschützt.',
        selectedStepRemoved: 'Der ausgewählte Schritt wurde entfernt.',
        timingChanged:
          'Die Änderung war nicht möglich, weil sich die Präsentation oder der Schritt vorher geändert hat.',
        stepRemovedBeforeTiming: 'Die Änderung war nicht möglich, weil der Schritt entfernt wurde.',
        nothingToLoop: 'Diese Eigenschaft hat im Schritt keine Keyframes für eine Schleife.',
        loopNeedsKeyframes:
          'Eine Schleife braucht zwei Keyframes zu verschiedenen Zeiten oder einen Keyframe mit Verzögerung.',
        notLooping:
          'Diese Eigenschaft läuft nicht in einer Schleife. Setze „Schleife“ zuerst auf „Wiederholen“ oder „Pingpong“.',
        keyframeChanged: 'Die Änderung war nicht möglich, weil ein Keyframe vorher entfernt oder geändert wurde.',
        exponentialScaleNeedsScale: 'Nur Keyframes der Skalierung können „Exponentiell skalieren“ verwenden.',
        // The time is given in seconds, as the unit passed along with it says. Two keyframes of
        // one property can't share a time, so the message names the time at which they would meet.
        keyframesClash: (label, time) =>
          `Zwei Keyframes von „${label}“ würden bei ${valueWithUnit(time, 's')} landen. Rücke sie auseinander.`,
      },
      paste: {
        stepGone: 'Ein Schritt, den die kopierte Animation verwendet hat, ist weg. Kopiere die Animation erneut.',
        // A count of 1 takes the singular, and any other count the plural. The sentence has no
        // „zu“ of its own after „um“, so `toPaste` must bring it along.
        lockedOrHidden: (count) =>
          count === 1
            ? `Das ausgewählte Objekt ist geschützt oder ausgeblendet. Hebe den Schutz auf oder blende es ein, um die Animation ${verbs.toPaste}.`
            : `Die ausgewählten Objekte sind geschützt oder ausgeblendet. Hebe den Schutz auf oder blende sie ein, um die Animation ${verbs.toPaste}.`,
        selectAnother: 'Wähle ein anderes Objekt aus, um ihm die Animation zu geben.',
        // The verb has to agree with the list, so `pluralWord` gets the number of objects along
        // with both forms.
        cannotTake: (objects) =>
          `${quotedList(objects)} ${pluralWord(objects.length, 'kann', 'können')} die kopierte Animation nicht übernehmen.`,
        nothing: `Die kopierte Animation enthält nichts zum ${words.mac ? 'Einsetzen' : 'Einfügen'}.`,
      },
      motionPath: {
        noMove: 'Keine Bewegung dieses Objekts endet zu dieser Zeit.',
        noPosition: 'Das Objekt hat in diesem Schritt keine Position, die sich bewegen lässt.',
        keyedApart:
          'Die Achsen des Objekts bewegen sich in diesem Schritt nicht zusammen. Lege ihre Keyframes auf dieselben Zeiten. Gib ihnen dieselbe „Interpolation“, „Verzögerung“ und „Schleife“.',
        takenOver:
          'Die Achsen des Objekts können sich in diesem Schritt nicht zusammen bewegen, weil ein früherer Schritt beim selben Klick das Objekt ebenfalls bewegt.',
      },
    },
    effects: {
      enter: {
        appear: 'Erscheinen',
        fade: 'Einblenden',
        rise: 'Aufsteigen',
        scale: 'Größer werden',
        blur: 'Scharf werden',
        draw: 'Zeichnen',
        wipe: 'Wischen',
        grow: 'Wachsen',
        paragraphs: 'Absatz für Absatz',
        words: 'Wort für Wort',
        typewriter: 'Schreibmaschine',
      },
      exit: {
        disappear: 'Verschwinden',
        fade: 'Ausblenden',
        sink: 'Versinken',
        scale: 'Kleiner werden',
        blur: 'Unscharf werden',
        paragraphs: 'Absatz für Absatz',
        words: 'Wort für Wort',
        typewriter: 'Schreibmaschine',
      },
      emphasis: { pulse: 'Pulsieren', bounce: 'Hüpfen', blink: 'Blinken', spin: 'Kreiseln' },
      refusals: {
        cannotTake: (object) => `${quote(object)} kann diesen Effekt nicht verwenden.`,
        alreadyHidden: (object) => `${quote(object)} ist hier schon ausgeblendet.`,
        notVisible: (object) => `${quote(object)} ist hier nicht zu sehen.`,
        // An object can be invisible for two reasons, and the effect would change neither.
        // `hidden` tells an object that is hidden at this point from one that is shown with 0 %
        // opacity, so the user knows which of the two to change.
        staysInvisible: (object, hidden) =>
          hidden
            ? `${quote(object)} ist hier ausgeblendet. Dieser Effekt blendet es nicht ein.`
            : `${quote(object)} hat hier 0 % Deckkraft. Dieser Effekt ändert die Deckkraft nicht.`,
        trimmedToNothing: (object) =>
          `${quote(object)} ist hier ganz weggetrimmt. Dieser Effekt ändert das Trimmen nicht.`,
        wipedToNothing: (object) =>
          `${quote(object)} ist hier ganz weggewischt. Dieser Effekt ändert das Wischen nicht.`,
        // An entrance needs an object that isn't visible yet. Both ways out create that state: an
        // exit before it, or an earlier step.
        alreadyVisible: (object) =>
          `${quote(object)} ist hier schon zu sehen. Füge zuerst einen Ausgang hinzu oder wähle einen früheren Schritt aus.`,
        noChange: (object) => `${quote(object)} würde sich hier nicht ändern.`,
        // The object's later animation stands in the way of adding the effect here. The advice
        // therefore leads to that step, to change it or to add the effect after it.
        animatesLater: (object) =>
          `${quote(object)} ist in einem späteren Schritt schon animiert. Wähle diesen Schritt aus, um ihn zu ändern, oder füge den Effekt danach hinzu.`,
        // The object already comes in or goes out in pieces in the named step. The message points
        // to the setting that controls the pieces, „Basierend auf“, instead of offering a second
        // effect.
        otherPieces: (object, step, pieces, entering) => {
          // Indexed directly and without a fallback, unlike the lookups with `ownEntry`, so
          // `pieces` must be one of these three keys. The wording for paragraphs and words matches
          // the effect names above; for characters the effect is called „Schreibmaschine“.
          const inTurn = { paragraph: 'Absatz für Absatz', word: 'Wort für Wort', character: 'Zeichen für Zeichen' }[
            pieces
          ];
          // `entering` changes the verb and the section together. With 'word' and false, the text
          // says that the object already goes out „Wort für Wort“ and refers to „Ausgang“.
          return entering
            ? `${quote(object)} kommt in ${quote(step)} bereits ${inTurn} herein. Um zu ändern, wie es hereinkommt, verwende „Basierend auf“ unter „Eingang“.`
            : `${quote(object)} geht in ${quote(step)} bereits ${inTurn} hinaus. Um zu ändern, wie es hinausgeht, verwende „Basierend auf“ unter „Ausgang“.`;
        },
      },
    },
    transitions: {
      effects: {
        none: 'Ohne',
        'cross-dissolve': 'Überblenden',
        'carry-over': 'Mitnehmen',
        push: 'Schieben',
        scroll: 'Scrollen',
        'move-in': 'Hereinbewegen',
        reveal: 'Aufdecken',
        wipe: 'Wischen',
        zoom: 'Zoomen',
        'fade-through-color': 'Blende über Farbe',
      },
      direction: {
        label: 'Richtung',
        left: 'Nach links',
        right: 'Nach rechts',
        up: 'Nach oben',
        down: 'Nach unten',
        info: 'In welche Richtung der Übergang über den Bildschirm läuft.',
      },
      color: { label: 'Farbe', info: 'Die Farbe zwischen den Folien.' },
      interpolation: {
        label: 'Interpolation',
        linear: 'Linear',
        easeIn: 'Sanft beginnen',
        easeOut: 'Sanft enden',
        easeInOut: 'Beidseitig sanft',
        info: 'Wie der Übergang schneller und langsamer wird.',
        scrollInfo:
          'Wie der Übergang schneller und langsamer wird. Wenn die Kameras beider Folien demselben Objekt mit einer Feder folgen, bewegen sich die Folien mit der Kamera.',
      },
      match: {
        label: 'Abgleich',
        object: 'Nach Objekt',
        word: 'Nach Wort',
        character: 'Nach Zeichen',
        info: 'Wie sich Text ändert, der auf beiden Folien steht.',
        rows: [
          inputRow('Nach Objekt', 'Blendet geänderten Text über'),
          inputRow('Nach Wort', 'Bewegt gemeinsame Wörter'),
          inputRow('Nach Zeichen', 'Bewegt gemeinsame Buchstaben'),
        ],
      },
      start: {
        label: 'Übergang starten',
        onClick: 'Bei Klick',
        automatically: 'Automatisch',
        info: 'Bei Klick oder von selbst nach den Schritten der Folie.',
        rows: [
          inputRow('Bei Klick', 'Wartet auf einen Klick'),
          inputRow('Automatisch', 'Spielt nach den Schritten und der Verzögerung'),
        ],
      },
      videos: {
        awaited: 'Ein Video wartet auf einen Klick, und die Präsentation mit ihm.',
        cutOff: 'Die Folie wechselt nach der Verzögerung, auch wenn ein Video noch läuft.',
        // In a self-playing presentation, choosing „Bei Klick“ is all that remains to be done.
        // Otherwise the presentation type has to change too, or the videos would not start by
        // themselves. „Bei Klick“ must match the label in `start.onClick`.
        whole: (isSelfPlaying) =>
          isSelfPlaying
            ? 'Damit Videos bis zum Ende laufen, wähle „Bei Klick“.'
            : 'Damit Videos von selbst und bis zum Ende laufen, wähle hier „Bei Klick“ und als „Präsentationsart“ „Selbstablaufend“.',
      },
      delay: {
        label: 'Verzögerung',
        ariaLabel: 'Verzögerung des Übergangs (s)',
        info: 'Zeit zwischen den Schritten der Folie und dem Übergang.',
      },
    },
    enter: {
      pieces: {
        paragraph: 'Absatz',
        word: 'Wort',
        character: 'Zeichen',
        'character-and-space': 'Zeichen und Leerzeichen',
      },
    },
  };
};

/**
 * `place` is inserted as it stands, so callers pass it in the accusative and with any quotation
 * marks. `locked` is the name of what is locked, not a flag, and it is separate from `member`
 * because the two can be different objects.
 */
function selectToChange(place: string, member: string, locked: string | null): string {
  if (locked === null) return `Wähle ${place} und ${quote(member)} aus, um das zu ändern.`;
  // Unlocking is named first because it is the order the user has to follow. With „Logo“ inside
  // the locked „Gruppe“, the text asks to unlock „Gruppe“ and then to select the step and „Logo“.
  return `Hebe den Schutz von ${quote(locked)} auf und wähle ${place} und ${quote(member)} aus, um das zu ändern.`;
}

/**
 * Used where an effect does the animating. Selecting alone doesn't help there, so both forms end
 * with the command that turns the effect into keyframes.
 */
function convertToChange(member: string, locked: string | null): string {
  // Starts in lower case and has no period, because it follows a comma in both sentences below.
  const select = `wähle diesen Schritt und ${quote(member)} aus und dann „In Keyframes konvertieren“ im Tab „Animation“`;
  return locked === null
    ? `Um das zu ändern, ${select}.`
    : `Um das zu ändern, hebe den Schutz von ${quote(locked)} auf, ${select}.`;
}
