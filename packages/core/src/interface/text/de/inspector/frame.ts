/** The inspector: its heading and tabs, arranging, geometry, the Slide tab, and the names of properties. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { counted, quote } from '../phrases.ts';

/**
 * Turns the shared `words` into one object of German text, with the same fourteen top-level groups
 * that the key union names, so a group added or dropped must change in both places. Most entries
 * are fixed strings; arrow functions stand where a sentence depends on a value known only when it
 * is shown. The parameter is read only in `slide`, for the ellipsis on labels, and is unrelated to
 * the key `words`. Some sentences quote labels by hand: `tabs.spaces.style` repeats `castShadow`
 * and `shadowColor` from `propertyNames`, and `fitToSlideReasons.constrained` repeats the label of
 * `constrainProportions`, so rename those together.
 */
export const inspectorFrameText: Section<
  | 'heading'
  | 'noCanvas'
  | 'tabs'
  | 'section'
  | 'sections'
  | 'words'
  | 'arrange'
  | 'geometry'
  | 'slide'
  | 'selection'
  | 'placeholder'
  | 'textModel'
  | 'kind'
  | 'propertyNames',
  InterfaceText['inspector']
> = (words) => ({
  heading: {
    slide: 'Folie',
    // Both noun forms are passed because German plurals follow no single ending that could be
    // added to the singular. There is no test for one or zero here: choosing between "Objekt" and
    // "Objekte", and writing the number, is left to `counted`. Keep the singular before the
    // plural, since the two strings differ only by their position in the call.
    objects: (count) => counted(count, 'Objekt', 'Objekte'),
    // The name goes in exactly as given, with no quotation marks and no article, so it has to read
    // well directly after "von". For example, "Form" gives "Eigenschaften von Form". An empty name
    // would leave the heading ending in "von" and a space, so the caller needs a name before it
    // asks for this text. The slide has its own fixed heading, `slideProperties`, because "Folie"
    // needs an article there.
    properties: (name) => `Eigenschaften von ${name}`,
    slideProperties: 'Eigenschaften der Folie',
    objectActions: {
      label: 'Objektaktionen',
      info: 'Das Objekt auf die Werte des Themas zurücksetzen.',
      addInfo: 'Das Objekt zu seinem Layout hinzufügen.',
    },
    // Picks the sentence shown when nothing is selected, and the order of the two tests matters.
    // `canAdd` is checked first, so `noSlides` has an effect only when a slide can be added. The
    // four combinations therefore give three sentences: (false, true) and (false, false) read the
    // same, (true, true) asks for a new slide, and (true, false) offers adding or choosing one.
    // Both arguments are flags of the same kind, so swapping them in a call would not stand out.
    noSelection: (canAdd, noSlides) => {
      // Returns before `noSlides` is looked at, because both sentences below tell the reader to
      // add a slide, which is no help when adding is not possible. This is the only one of the
      // three that states a fact and asks for nothing.
      if (!canAdd) return 'Es gibt keine Folie zum Anzeigen.';
      // Reached only when `canAdd` is true, so both sentences may begin with adding. With
      // `noSlides` true there is nothing to choose from, and the second half is left out. The
      // longer sentence is written out whole, not built by appending to the shorter one, because
      // the full stop moves and the separable verb splits into "wähle" and "aus" around "eine".
      return noSlides ? 'Füge eine Folie hinzu.' : 'Füge eine Folie hinzu oder wähle eine aus.';
    },
    issues: 'Probleme',
  },
  noCanvas: 'Zeige die Folie zuerst auf der Arbeitsfläche.',
  tabs: {
    style: { label: 'Stil', info: 'Füllung, Kontur, Effekte und Deckkraft.' },
    text: { label: 'Text', info: 'Schrift, Größe, Farbe und Abstände.' },
    media: { label: 'Medien', info: 'Datei, Zuschnitt und Skalierung.' },
    audio: { label: 'Audio', info: 'Lautstärke, Blenden, Schleife und Trimmen.' },
    'web-video': { label: 'Webvideo', info: 'Das Video und wann es lädt.' },
    animate: { label: 'Animation', info: 'Übergang und Schritte.' },
    arrange: { label: 'Anordnen', info: 'Position, Größe, Drehung und Reihenfolge.' },
    space: {
      model: {
        style: 'Deckkraft, Schatten und Alternativtext.',
        arrange: 'Position, Drehung, Skalierung, Beziehungen und Bindungen.',
      },
      'shadow-catcher': { style: 'Schattenfarbe und Deckkraft.', arrange: 'Position, Drehung, Größe und Ausrichtung.' },
      floor: { style: 'Schattenfarbe, Deckkraft und Spiegelung.', arrange: 'Position.' },
    },
    codePicture: { media: 'Code, Farbe und Alternativtext.' },
    spaces: {
      style:
        'Deckkraft sowie „Schatten werfen“ oder „Schattenfarbe“, wenn alle Objekte, die du ändern kannst, es haben.',
      arrange: 'Position sowie Drehung und Skalierung, wenn alle Objekte, die du ändern kannst, sie haben.',
    },
    slide: { label: 'Folie', info: 'Layout und Hintergrund.' },
    camera: { label: 'Kamera', info: 'Brennweite, Position, Blickpunkt, Bewegungsunschärfe und Rendereffekte.' },
    light: { label: 'Licht', info: 'Typ, Farbe, Intensität, Form, Position, Blickpunkt und Beziehungen.' },
    presentation: { label: 'Präsentation', info: 'Thema, Foliengröße, Soundtrack und Standardwerte.' },
  },
  section: {
    // The title is known only at the call, so its quotation marks come from `quote`, while
    // sentences about fixed labels elsewhere in this object have the marks typed in. The marks set
    // the title apart from the running sentence, so a title of several words still reads as one
    // name. "ein- oder ausblenden" covers both directions, which is why the function takes no
    // argument for whether the settings are open or closed.
    toggleInfo: (title) => `Die Einstellungen für ${quote(title)} ein- oder ausblenden.`,
    // Here the title follows a colon and ends the text, so it needs neither quotation marks nor a
    // full stop. "Effekte" gives "Weitere Einstellungen: Effekte". The colon also keeps the title
    // out of the grammar of the phrase: singular, plural and any gender fit without an article or
    // a changed ending.
    more: (title) => `Weitere Einstellungen: ${title}`,
  },
  sections: { text: 'Text', code: 'Code', effects: 'Effekte', background: 'Hintergrund' },
  words: { mixed: 'Gemischt', none: 'Ohne', useDefault: 'Standard verwenden' },
  arrange: {
    constrainProportions: {
      label: 'Seitenverhältnis beibehalten',
      info: 'Beim Ändern der Größe das Seitenverhältnis beibehalten.',
      generatingReason: 'Eine Gruppe kann ihr Seitenverhältnis nicht ändern, solange darin ein Bild generiert wird.',
      forcedReason: 'Eine Gruppe mit gedrehten Objekten oder Kurven kann ihr Seitenverhältnis nicht ändern.',
    },
    fitToSlideInfo: 'Die Folie füllen.',
    fitToSlideReasons: {
      constrained:
        'Eine Gruppe kann sich nicht auf die Folie strecken, solange „Seitenverhältnis beibehalten“ eingeschaltet ist.',
      generating:
        'Ein Bild kann sich nicht auf die Folie strecken, solange es generiert wird. Dasselbe gilt für eine Gruppe, die es enthält.',
      members: 'Eine Gruppe mit gedrehten Objekten oder Kurven kann sich nicht auf die Folie strecken.',
      fills: 'Die Auswahl füllt die Folie bereits.',
      line: 'Eine Linie kann die Folie nicht füllen.',
      audio: 'Audio kann die Folie nicht füllen.',
    },
    fitFrameToText: { label: 'Feld an Text anpassen', info: 'Das Feld so hoch machen wie seinen Text.' },
    connection: {
      label: 'Verbindung',
      info: 'Die Linie zu einer geraden, gebogenen oder gewinkelten Verbindungslinie machen.',
      rows: [inputRow('Ende auf ein Objekt ziehen', 'Anheften')],
      straight: 'Gerade',
      curved: 'Gebogen',
      elbow: 'Gewinkelt',
      startObject: {
        label: 'Anfang heften an',
        info: 'Den Anfang der Linie an diesem Objekt halten, auch wenn es sich bewegt.',
      },
      endObject: {
        label: 'Ende heften an',
        info: 'Das Ende der Linie an diesem Objekt halten, auch wenn es sich bewegt.',
      },
    },
    align: {
      title: 'Ausrichten',
      label: 'Ausrichten und verteilen',
      info: 'Ein Objekt richtet sich an der Folie aus, mehrere aneinander.',
      rows: [
        inputRow('Verteilen', 'Drei oder mehr Objekte in gleichen Abständen'),
        inputRow('…', 'Größen an das Hauptobjekt anpassen'),
      ],
    },
    matchSize: { label: 'Größe anpassen', alreadyMatching: 'Die Größen stimmen bereits überein.' },
    // The limit is written as a word, and only two words exist: 2 gives "Wähle zuerst zwei oder
    // mehr Objekte aus.", and every other value gives "drei". Callers should therefore pass 2 or
    // 3, and a command with a higher limit needs another branch here first. Three is also the
    // limit named in the "Verteilen" row of `align`, so a change to that rule touches both texts.
    tooFew: (least) => `Wähle zuerst ${least === 2 ? 'zwei' : 'drei'} oder mehr Objekte aus.`,
    alreadyThere: 'Die Auswahl ist bereits dort.',
    layer: 'Ebene',
    order: { label: 'Reihenfolge', info: 'Die Auswahl vor oder hinter andere Objekte bewegen.' },
    objectState: 'Zustand des Objekts',
    lock: 'Schützen',
    unlock: 'Schutz aufheben',
    show: 'Einblenden',
    hide: 'Ausblenden',
    hiddenInfo:
      'Ein ausgeblendetes Objekt ist an dieser Stelle der Animation weder auf der Arbeitsfläche noch beim Präsentieren und Exportieren zu sehen.',
  },
  geometry: {
    x: 'X',
    y: 'Y',
    edgeInfo: {
      x: 'Abstand vom linken Rand der Folie zum linken Rand des Objektrahmens. Das Objekt kann gedreht oder außerhalb dieses Rahmens gezeichnet sein.',
      y: 'Abstand vom oberen Rand der Folie zum oberen Rand des Objektrahmens. Das Objekt kann gedreht oder außerhalb dieses Rahmens gezeichnet sein.',
    },
    width: 'B',
    height: 'H',
    sizeInfo: { width: 'Breite des Objektrahmens.', height: 'Höhe des Objektrahmens.' },
    startX: 'X1',
    startY: 'Y1',
    endX: 'X2',
    endY: 'Y2',
    endInfo: {
      startX:
        'Abstand vom linken Rand der Folie zum Anfang der Linie. Die Linie kann abseits dieses Punkts gezeichnet sein.',
      startY:
        'Abstand vom oberen Rand der Folie zum Anfang der Linie. Die Linie kann abseits dieses Punkts gezeichnet sein.',
      endX: 'Abstand vom linken Rand der Folie zum Ende der Linie. Die Linie kann abseits dieses Punkts gezeichnet sein.',
      endY: 'Abstand vom oberen Rand der Folie zum Ende der Linie. Die Linie kann abseits dieses Punkts gezeichnet sein.',
    },
    transform: 'Transformieren',
    threeD: '3D',
    angle: {
      label: 'Drehung',
      info: 'In der Ebene der Folie drehen. Positive Werte drehen im Uhrzeigersinn.',
    },
    scale: {
      label: 'Skalierung',
      info: 'Skalieren, ohne den Text neu umzubrechen.',
      x: { label: 'Skalierung X', info: 'In der Breite strecken oder stauchen, ohne den Text neu umzubrechen.' },
      y: { label: 'Skalierung Y', info: 'In der Höhe strecken oder stauchen, ohne den Text neu umzubrechen.' },
      constrain: { label: 'Seitenverhältnis beibehalten', info: 'Beim Skalieren das Seitenverhältnis beibehalten.' },
    },
    flip: { label: 'Spiegeln', info: 'Die Auswahl spiegeln. Wörter bleiben lesbar.' },
    tiltX: {
      label: 'Neigung X',
      info: 'Um die horizontale Achse neigen. Positive Werte neigen die Oberkante nach hinten.',
    },
    tiltY: { label: 'Neigung Y', info: 'Seitwärts neigen. Positive Werte holen die linke Seite nach vorne.' },
    rotationX: { label: 'Drehung X' },
    rotationY: { label: 'Drehung Y', info: 'Seitwärts drehen. Positive Werte holen die linke Seite nach vorne.' },
    focalLength: {
      label: 'Brennweite',
      info: 'Kürzer verstärkt die Perspektive der 3D-Objekte, bis der Z-Wert der Kamera gesetzt ist. Danach macht kürzer sie kleiner.',
    },
    lensShift: { label: 'Objektivverschiebung', info: 'Wie weit das Objektiv der Kamera nach oben verschoben ist.' },
    motionBlur: {
      title: 'Bewegungsunschärfe',
      on: {
        info: 'Bewegte 3D-Objekte unscharf zeichnen, nur in exportierten Filmen.',
        baseOnly: 'Klicke auf „Animieren beenden“ und schalte dann die Bewegungsunschärfe ein oder aus.',
      },
      shutter: {
        label: 'Verschluss',
        info: 'Wie lange der Verschluss offen bleibt, in Einzelbildern. Länger macht unschärfer.',
      },
      shutterPosition: {
        label: 'Verschlussposition',
        info: 'Wo jedes Einzelbild liegt, während der Verschluss offen ist.',
        choices: { start: 'Beginnt beim Bild', center: 'Mittig zum Bild', end: 'Endet beim Bild' },
      },
      samples: {
        label: 'Abtastungen',
        info: 'Wie oft die 3D-Objekte für jedes Einzelbild gezeichnet werden. Mehr Abtastungen machen die Unschärfe weicher und den Export langsamer.',
      },
    },
    renderEffects: {
      title: 'Rendereffekte',
      globalIllumination: {
        label: 'Globale Beleuchtung',
        info: 'Licht von beleuchteten 3D-Flächen auf nahe Flächen zurückwerfen.',
      },
      ambientOcclusion: {
        label: 'Kontaktschatten',
        info: 'Das Licht der Welt abdunkeln, wo 3D-Flächen einander nahe kommen, und einen Boden oder Schattenfänger dunkler machen, wo etwas darauf steht.',
      },
      distance: {
        label: 'Abstand',
        info: 'Wie weit Flächen voneinander entfernt sein können, um noch das Licht der anderen zu ändern.',
      },
    },
    anchorPoint: {
      title: 'Ankerpunkt',
      x: { label: 'Anker X', info: 'Mittelpunkt von Drehung und Skalierung. 0 % ist der linke Rand.' },
      y: { label: 'Anker Y', info: 'Mittelpunkt von Drehung und Skalierung. 0 % ist der obere Rand.' },
      edit: { label: 'Ankerpunkt bearbeiten', info: 'Den Ankerpunkt auf der Folie zeigen, um ihn zu ziehen.' },
      done: { label: 'Fertig', info: 'Das Bearbeiten des Ankerpunkts beenden.' },
    },
  },
  slide: {
    settings: 'Folieneinstellungen',
    changeLayout: `Layout ändern${words.ellipsis}`,
    resetToLayoutUnavailable:
      'Keine ausgewählte Folie hat ein eigenes Farbschema oder Änderungen an den Objekten ihres Layouts.',
    editLayout: { label: 'Layout bearbeiten', info: 'Das Layout für alle Folien bearbeiten, die es verwenden.' },
    scheme: 'Farbschema',
    schemeInfo: 'Welches Farbschema des Themas jede ausgewählte Folie verwendet.',
    skip: {
      label: 'Folie ausblenden',
      title: 'Folie ausblenden',
      info: 'Jede ausgewählte Folie beim Präsentieren und in Exporten auslassen.',
    },
    background: {
      image: 'Bild',
      chooseImage: {
        title: 'Bild wählen',
        info: 'Den Hintergrund mit einem Bild füllen.',
        choose: `Wählen${words.ellipsis}`,
        replace: { label: `Ersetzen${words.ellipsis}`, title: 'Ersetzen' },
      },
      removeThemeImage: 'Das Bild entfernen. Die Füllung bleibt.',
      opacity: {
        label: 'Deckkraft des Bilds',
        ariaLabel: 'Deckkraft des Bilds in %',
        info: 'Das Bild in die Hintergrundfarbe überblenden.',
      },
      position: {
        label: 'Fokuspunkt',
        ariaLabel: 'Fokuspunkt des Hintergrundbilds',
        info: 'Welcher Teil des Bilds sichtbar bleibt.',
        positions: {
          center: 'Mitte',
          top: 'Oben',
          bottom: 'Unten',
          left: 'Links',
          right: 'Rechts',
          'top-left': 'Oben links',
          'top-right': 'Oben rechts',
          'bottom-left': 'Unten links',
          'bottom-right': 'Unten rechts',
        },
        custom: 'Individuell',
      },
      applyToAll: {
        info: 'Diesen Hintergrund auf jeder Folie verwenden.',
        multipleInfo: 'Wähle zuerst eine einzelne Folie aus.',
      },
      resetBackground: {
        label: 'Hintergrund zurücksetzen',
        info: 'Auf jeder ausgewählten Folie den Hintergrund des Layouts verwenden.',
        unavailable: 'Keine ausgewählte Folie hat einen eigenen Hintergrund.',
      },
    },
  },
  selection: {
    // The label opens the sentence, so it must be a noun or noun phrase with a capital letter:
    // "Deckkraft" gives "Deckkraft aller ausgewählten Objekte." The genitive after it stays the
    // same whatever the gender or number of the label, so one template serves them all.
    // `colorInfo` and `fillInfo` below spell out the same pattern as fixed strings and should
    // change along with it.
    numberInfo: (label) => `${label} aller ausgewählten Objekte.`,
    resetInfo: 'Den Standardwert jedes Objekts verwenden.',
    // The German wording equals that of `numberInfo`, yet the two remain separate entries, and
    // editing one leaves the other as it is. The same condition holds for the label: "Ebene" gives
    // "Ebene aller ausgewählten Objekte.", while a verb or a full sentence would not fit before
    // "aller".
    selectInfo: (label) => `${label} aller ausgewählten Objekte.`,
    shadowApart:
      'VelMora kann die Schatten der ausgewählten Objekte nicht gemeinsam ändern. Wähle nur flachen Text, nur Text in 3D oder nur andere Objekte aus.',
    colorInfo: 'Farbe aller ausgewählten Objekte.',
    fillInfo: 'Füllung aller ausgewählten Objekte.',
  },
  placeholder: {
    use: {
      label: 'Als Platzhalter verwenden',
      info: 'Jede Folie mit diesem Layout zeigt in diesem Feld ihren eigenen Inhalt.',
    },
  },
  textModel: {
    stale: 'Das 3D-Modell passt nicht mehr zu den Wörtern oder zur Schrift.',
    askAgentInfo: 'Bitte Agent um ein neues 3D-Modell, das zu den Wörtern und zur Schrift passt.',
  },
  kind: {
    shape: { label: 'Form', ariaLabel: 'Art der Form', info: 'Welche Form es ist.' },
    icon: {
      label: 'Symbol',
      // The icon's name is inserted untouched and is not translated here, so "star" gives "Symbol:
      // star". The colon lets a name in any language stand beside the German word. "Symbol" is
      // typed again and not taken from `label` above, so a new term for icons has to be changed in
      // both, and in the two info sentences below.
      named: (iconName) => `Symbol: ${iconName}`,
      info: 'Das Symbol durch eines aus der Bibliothek ersetzen. Das neue Symbol hat keinen Alternativtext.',
      keyedInfo: 'Das Symbol durch eines aus der Bibliothek ersetzen.',
    },
  },
  propertyNames: {
    width: 'Breite',
    height: 'Höhe',
    positionX: 'Position X',
    positionY: 'Position Y',
    positionZ: 'Position Z',
    scaleX: 'Skalierung X',
    scaleY: 'Skalierung Y',
    scaleZ: 'Skalierung Z',
    tilt: 'Neigung',
    squashAndStretch: 'Stauchen und strecken',
    aim: 'Zielen',
    aimStrength: 'Stärke des Zielens',
    squashAndStretchStrength: 'Stärke von Stauchen und strecken',
    positionStrength: 'Stärke der Position',
    squashAndStretchVolume: 'Volumen von Stauchen und strecken',
    parentInverse: 'Inverse Unterordnung',
    castShadow: 'Schatten werfen',
    lightType: 'Lichttyp',
    intensity: 'Intensität',
    coneAngle: 'Kegelwinkel',
    falloffAngle: 'Abfallwinkel',
    lightRadius: 'Lichtradius',
    lightAngle: 'Lichtwinkel',
    size: 'Lichtgröße',
    sizeX: 'Lichtgröße X',
    sizeY: 'Lichtgröße Y',
    shadowColor: 'Schattenfarbe',
    target: 'Blickpunkt',
    targetX: 'Blickpunkt X',
    targetY: 'Blickpunkt Y',
    targetZ: 'Blickpunkt Z',
    textModel: '3D-Modell',
    latex: 'LaTeX',
    mermaid: 'Mermaid',
    offsetX: 'Versatz X',
    offsetY: 'Versatz Y',
    offset: 'Versatz',
    visible: 'Sichtbarkeit',
    verticalAlign: 'Vertikale Ausrichtung',
    pathOffset: 'Pfadversatz',
    textColor: 'Textfarbe',
    textStrokeColor: 'Farbe der Textkontur',
    textStrokeWeight: 'Stärke der Textkontur',
    cropZoom: 'Zuschnittskalierung',
    cropX: 'Fokuspunkt X',
    cropY: 'Fokuspunkt Y',
    arrowDirection: 'Pfeilrichtung',
    tailX: 'Zipfel X',
    tailY: 'Zipfel Y',
    path: 'Pfad',
    repeaterPositionX: 'Wiederholer: Position X',
    repeaterPositionY: 'Wiederholer: Position Y',
    repeaterRotation: 'Wiederholer: Drehung',
    repeaterScale: 'Wiederholer: Skalierung',
    enterProgress: 'Fortschritt des Eingangs',
    exitProgress: 'Fortschritt des Ausgangs',
    columnWidths: 'Spaltenbreiten',
    rowHeights: 'Mindesthöhen der Zeilen',
    chartType: 'Diagrammtyp',
    generatedImage: 'Generiertes Bild',
    poster: 'Poster',
  },
});
