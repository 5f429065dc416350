/** The timeline: keyframes, clips, effects and the graph. Names and times come as the panel writes them. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German wording of the animation timeline from the platform's words. Each call picks
 * the verbs for the platform, then returns one nested object: fixed labels are plain strings, and
 * wording that needs a name, time, value or side is a function that fills a template. Parameter
 * types come from the Section annotation, so the arrow functions carry none. Times and values go
 * in as received, so they must arrive formatted for display. The row about speed holds a soft
 * hyphen inside the word, so that string does not equal the plain word under speed.
 */
export const timelineText: Section<'timeline'> = (words) => {
  // Looked up once per call, because the verb depends on the platform. Here it serves the paste
  // row of a keyframe, where it ends the phrase begun by „Am Abspielkopf“, so it has to be a form
  // that can stand there.
  const verbs = platformVerbs(words.mac);
  return {
    timeline: {
      label: 'Animationszeitleiste',
      title: 'Zeitleiste',
      preview: { label: 'Vorschau der Animation', info: 'Den Schritt auf der Arbeitsfläche spielen.' },
      stop: { label: 'Animation stoppen', info: 'Den Schritt nicht weiter spielen.' },
      goToStart: { label: 'Zum Anfang des Schritts gehen', info: 'Den Abspielkopf auf 0 s bewegen.' },
      playheadTime: {
        label: 'Zeit des Abspielkopfs',
        info: 'Eine Zeit in Sekunden eingeben, um den Abspielkopf dorthin zu bewegen.',
      },
      onlySelected: {
        label: 'Nur Ausgewählte zeigen',
        info: 'Nur die Zeilen der ausgewählten Objekte zeigen.',
        nothingSelected: 'Wähle ein Objekt aus, um nur seine Zeilen zu zeigen.',
      },
      timeOffset: {
        label: 'Zeitabstand',
        info: 'Die ausgewählten Keyframes jedes Objekts beginnen so viel später als die des vorigen. Die des ersten Objekts bleiben.',
      },
      close: {
        label: 'Zeitleiste schließen',
        info: 'Die Zeitleiste ausblenden. „Zeitleiste“ im Tab „Animation“ zeigt sie wieder.',
      },
      time: 'Zeit',
      playhead: {
        label: 'Abspielkopf der Animation',
        title: 'Abspielkopf',
        info: 'Ziehen, um durch den Schritt zu gehen.',
        rows: [
          inputRow(['shift', 'ziehen'], 'An Keyframes einrasten'),
          inputRow('J', 'Voriger Keyframe'),
          inputRow('K', 'Nächster Keyframe'),
          inputRow(words.keyCaps.space, 'Spielen oder stoppen'),
        ],
      },
      // The unit belongs to the argument: „1,5 s“ gives „Beim Warten Schleife ab 1,5 s“, while a
      // bare number would appear without a unit.
      loopsFrom: (time) => `Beim Warten Schleife ab ${time}`,
      loopNotPlaying: 'Spielt nicht',
      stretch: {
        // Only 'start' selects „am Anfang“; any other value falls through to „am Ende“. So 'start'
        // gives „Auswahl am Anfang strecken“. The verb closes the sentence in German, which is why
        // the side goes into the middle.
        handle: (side) => `Auswahl ${side === 'start' ? 'am Anfang' : 'am Ende'} strecken`,
        title: 'Auswahl strecken',
        info: 'Ziehen, um die ausgewählten Keyframes zu strecken.',
      },
      keyframes: {
        title: 'Keyframes',
        info: 'Ziehen, um Keyframes auszuwählen.',
        rows: [inputRow('An einem ausgewählten Keyframe ziehen', 'Alle ausgewählten Keyframes bewegen')],
      },
      // Names a whole row, hence the plural „Keyframes“ and no time. Object „Kreis“ and property
      // „Breite“ give „Keyframes: Kreis, Breite“.
      track: (object, property) => `Keyframes: ${object}, ${property}`,
      keyframe: {
        // The full name of one keyframe, including its object, so that keyframes of different
        // objects at the same time stay distinct. „Kreis“, „Breite“ and „2 s“ give „Kreis Breite,
        // 2 s“.
        label: (object, property, time) => `${object} ${property}, ${time}`,
        // Shorter than the label: the object is left out and only property and time remain, as in
        // „Breite bei 2 s“.
        title: (property, time) => `${property} bei ${time}`,
        // Carries neither object nor time, so two keyframes of the same property get the same
        // heading.
        infoTitle: (property) => `Keyframe: ${property}`,
        info: 'Den Keyframe auswählen. Der Abspielkopf rückt dorthin.',
        rows: [commandRow('paste', `Am Abspielkopf ${verbs.paste}`), inputRow(words.secondaryClickStart, 'Löschen')],
      },
      moveStart: {
        // Object and property are separated by a comma here, and the colon sets off the start of
        // the movement. The time is when the movement begins, not when the keyframe is reached;
        // with a delay the two must not be confused.
        label: (object, property, time) => `${object}, ${property}: Bewegung beginnt bei ${time}`,
        // Drops object and property, which the label above still gives.
        title: (time) => `Bewegung beginnt bei ${time}`,
        info: 'Ziehen, um zu ändern, wann die Bewegung beginnt.',
      },
      empty: {
        selection: 'Keine animierten Eigenschaften in dieser Auswahl',
        step: 'Noch keine animierten Eigenschaften',
      },
      cue: {
        // The kind is placed directly after the object's name and is not translated here, so it
        // must arrive as German wording that reads well in that position.
        title: (object, kind, time) => `${object} ${kind} bei ${time}`,
        info: 'Wo Medien starten oder ein Absatz erscheint.',
      },
      clips: {
        label: 'Actions',
        // The template adds the German quotation marks, low at the start and high at the end, so
        // the name must come without its own.
        title: (name) => `Clip „${name}“`,
        info: 'Den Clip und sein Modell auswählen. Action und Zeiten des Clips stehen im Tab „Animation“.',
        rows: [
          inputRow('Ziehen', 'Zeitlich verschieben'),
          commandRow('delete', 'Löschen'),
          inputRow(words.secondaryClickStart, 'Löschen'),
        ],
        // Unlike the title, this leaves the name unquoted and adds a time: „Winken“ and „1 s“ give
        // „Winken bei 1 s“.
        bar: (name, time) => `${name} bei ${time}`,
        remove: 'Clip löschen',
      },
      effect: {
        // Follows the clip's title in form; the leading noun is what tells an effect and a clip of
        // the same name apart.
        title: (name) => `Effekt „${name}“`,
        info: 'Den Effekt und sein Objekt auswählen.',
        rows: [
          inputRow('An seinem Ende ziehen', 'Dauer ändern'),
          inputRow(words.secondaryClickStart, 'In Keyframes konvertieren oder entfernen'),
        ],
        // Produces the same pattern as a clip's bar, so the wording alone does not say which of
        // the two it is.
        bar: (name, time) => `${name} bei ${time}`,
        convert: 'In Keyframes konvertieren',
        remove: 'Effekt entfernen',
      },
      interpolation: {
        label: 'Interpolation',
        mixed: 'Gemischt',
        severalInfo: 'Wie die Werte zu den ausgewählten Keyframes gelangen.',
        discreteInfo: 'Der Wert springt beim Keyframe, weil er sich nicht allmählich ändern kann.',
        info: 'Wie der Wert zu diesem Keyframe gelangt.',
      },
      deleteKeyframes: { label: asWritten(words.standard.delete) },
      graph: {
        label: 'Graph',
        info: 'Werte als Kurven zeigen.',
        rows: [
          inputRow(['shift', 'ziehen'], 'Auf eine Achse beschränken'),
          inputRow('An einem Griff ziehen', 'Kurve formen'),
        ],
        mode: {
          label: 'Graph zeigt',
          info: 'Wert oder Geschwindigkeit.',
          rows: [
            inputRow('Wert', 'Werte im Verlauf der Zeit'),
            inputRow('Geschwindigkeit', 'Geschwindig\u00ADkeit im Verlauf der Zeit'),
          ],
          value: 'Wert',
          speed: 'Geschwindigkeit',
        },
        curves: 'Gezeigte Eigenschaften',
        curve: { title: (name, detail) => `${name} (${detail})`, info: 'Nur diese Eigenschaft zeigen.' },
        area: 'Graph der Animation',
        // The singular „Keyframe“ separates a point on the graph from the label of a track, which
        // begins with the plural. The value comes last, after the time: „Keyframe: Kreis, Breite
        // bei 2 s, 40“.
        keyframe: (object, property, time, value) => `Keyframe: ${object}, ${property} bei ${time}, ${value}`,
        keyframeInfo: 'Ziehen, um Wert und Zeit zu ändern.',
        keyframeRows: [
          inputRow(['shift', 'ziehen'], 'Auf eine Achse beschränken'),
          inputRow(words.secondaryClickStart, 'Löschen'),
        ],
        handle: {
          // Index 0 is the outgoing handle and every other index reads as incoming. For the name
          // „Breite“, 0 gives „Ausgehender Griff: Breite“ and 1 gives „Eingehender Griff: Breite“,
          // so the order of a keyframe's handles must match this.
          label: (name, index) => `${index === 0 ? 'Ausgehender' : 'Eingehender'} Griff: ${name}`,
          info: 'Ziehen, um die Kurve zu formen.',
          // The handle at the start of a movement has its own wording and takes no index, so it is
          // not described as outgoing or incoming.
          start: (name) => `Griff am Beginn der Bewegung: ${name}`,
        },
        empty:
          'Hier hat keine Eigenschaft eine Zahl für den Graphen. Keyframes für Farbe, Füllung, Pfad und Sichtbarkeit erscheinen nur in den Zeilen.',
      },
      keyframeValue: {
        label: 'Wert',
        info: 'Der Wert, den die Eigenschaft bei diesem Keyframe erreicht.',
        severalInfo: 'Wert der ausgewählten Keyframes.',
      },
      keyframeDelay: { label: 'Verzögerung', info: 'Zeit, bevor die Bewegung beginnt.' },
      keyframeTime: { label: 'Zeit', info: 'Wann der Keyframe im Schritt liegt, in Sekunden.' },
      loop: {
        label: 'Schleife',
        info: 'Was nach dem letzten Keyframe geschieht.',
        rows: [inputRow('Wiederholen', 'Spielt die Keyframes erneut'), inputRow('Pingpong', 'Spielt sie hin und her')],
        none: 'Ohne',
        repeat: 'Wiederholen',
        pingPong: 'Pingpong',
      },
      loopKeyframe: {
        label: 'Schleife ab diesem Keyframe',
        info: 'Jeder Durchlauf beginnt bei diesem Keyframe oder, wenn er eine Verzögerung hat, beim Beginn seiner Bewegung.',
      },
      exponentialScale: { label: 'Exponentiell skalieren', info: 'Zoomt in gleichmäßigem Tempo.' },
      back: { label: 'Ausholen', info: 'Wie weit die Bewegung ausholt oder überschwingt.' },
      elasticAmplitude: {
        label: 'Amplitude',
        ariaLabel: 'Elastische Amplitude',
        info: 'Wie weit die Bewegung über den Keyframe hinausschwingt.',
      },
      period: {
        label: 'Periode',
        placeholder: 'Passend',
        info: 'Wie lange eine Schwingung dauert. Leer lassen, um sie an den Keyframe anzupassen.',
      },
      bounciness: { label: 'Sprungkraft', info: 'Wie hoch jeder Sprung steigt.' },
      springDampingRatio: {
        label: 'Dämpfung',
        info: 'Bei 100 % schwingt die Feder nicht über. Mit weniger Dämpfung schwingt sie weiter über.',
      },
      response: {
        label: 'Reaktion',
        placeholder: 'Passend',
        info: 'Eine kürzere Zeit federt schneller. Leer lassen, um sie an den Keyframe anzupassen.',
      },
    },
  };
};
