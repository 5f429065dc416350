/** Exports: what stops them, and what PowerPoint shows differently. */
import type { Section } from '../english.ts';
import { slideNumberWords, counted } from './phrases.ts';

/**
 * Takes no parameter although the file dialog and general sections take the platform's words,
 * because no sentence here changes with the platform; TypeScript accepts a function with fewer
 * parameters than its type names. Texts that need a value known later are functions, the rest are
 * plain strings. A value goes into a finished German sentence, so it has to fit the case and
 * position that the sentence gives it. The questions come in pairs where publishing needs its own
 * verb, such as question and publishQuestion.
 */
export const exportsText: Section<'export' | 'movie' | 'pptx'> = () => ({
  export: {
    // The name stands in German quotation marks, so it needs no article and no ending: Umsatz.pdf
    // gives „Umsatz.pdf“ wurde exportiert.
    done: (name) => `„${name}“ wurde exportiert.`,
    showInFolder: { label: 'Im Ordner zeigen', info: 'Die exportierte Datei in ihrem Ordner zeigen.' },
    nothingToExport: 'Es gibt keine Folie zum Exportieren. Füge eine hinzu oder blende eine ein.',
    // Equal ends mean a single slide, which takes the singular and one number: 7 and 7 give „Es
    // gibt keine Folie 7.“, while 7 and 9 give „Es gibt keine Folien 7 bis 9.“ The numbers are
    // printed in the order given, so first has to be the lower one.
    noSlide: (first, last) =>
      first === last ? `Es gibt keine Folie ${first}.` : `Es gibt keine Folien ${first} bis ${last}.`,
    // Singular and plural are two whole sentences because more than the noun changes: for 4 and 4
    // the advice is to show that very slide („Blende sie ein“), for 4 to 6 to show one of them
    // („Blende eine ein“). A template with only the noun swapped would get the pronoun and the
    // verb wrong.
    allSkipped: (first, last) =>
      first === last
        ? `Folie ${first} ist ausgeblendet. Blende sie ein oder exportiere eine andere Folie.`
        : `Alle Folien von ${first} bis ${last} sind ausgeblendet. Blende eine ein oder exportiere andere Folien.`,
    // Puts the slide number before a complete sentence. No full stop is added, so the sentence has
    // to bring its own, as the sentences of the movie section do.
    onSlide: (slide, sentence) => `Folie ${slide}: ${sentence}`,
    names: {
      pdf: 'Der PDF-Export',
      png: 'Der PNG-Export',
      powerPoint: 'Der PowerPoint-Export',
      movie: 'Der Filmexport',
    },
    // The name opens the sentence and is its subject, so it needs a capital letter, its article
    // and the singular. The entries of names above have that form: with names.pdf the result
    // begins „Der PDF-Export wurde beim Zeichnen einer Folie unterbrochen“.
    rendererStopped: (name) => `${name} wurde beim Zeichnen einer Folie unterbrochen. Versuche es erneut.`,
    driveFull: 'Die Folien konnten nicht exportiert werden, weil das Laufwerk voll ist. Schaffe Platz.',
    tooLarge: 'Die Datei wäre 4 GB groß oder größer. Verwende kleinere Videos und exportiere erneut.',
    notSymbolicLink: 'Wähle einen Ort für den Export, der kein symbolischer Link ist.',
    newFolderName: 'Wähle einen neuen Ordnernamen für die exportierten Folien.',
    windowClosed: 'Das Fenster der Präsentation ist geschlossen. Öffne die Präsentation und exportiere erneut.',
    incomplete: {
      question: 'Ohne einige Objekte exportieren?',
      publishQuestion: 'Ohne einige Objekte veröffentlichen?',
      slidesQuestion: 'Ohne einige Folien exportieren?',
      publishSlidesQuestion: 'Ohne einige Folien veröffentlichen?',
      // The sentence has no noun for the slides, so slideNumberWords has to supply both the word
      // and the numbers, in the dative that „Auf“ asks for here. The verb „lassen“ agrees with
      // „Objekte“, which is why the same sentence serves one slide and several.
      onSlides: (slides) =>
        `Auf ${slideNumberWords(slides)} lassen sich Objekte nicht lesen. Sie werden fehlen. Wähle die Folie aus, um zu sehen, warum.`,
      // Differs from onSlides in what is lost: there single objects drop out, here nothing of the
      // slide can be drawn. It therefore belongs with the questions about leaving out slides, not
      // with those about objects. The singular „lässt“ agrees with „nichts“, however many slides
      // are named.
      undrawable: (slides) =>
        `Auf ${slideNumberWords(slides)} lässt sich nichts anzeigen. Wähle die Folie aus, um zu sehen, warum.`,
      misreadQuestion: 'Mit falsch gelesenen Zahlen exportieren?',
      publishMisreadQuestion: 'Mit falsch gelesenen Zahlen veröffentlichen?',
      // Covers both numbers read wrongly and numbers not shown, so it must not promise that a
      // wrong number is visible. The subject is „Diagramme“, which keeps the verb plural even for
      // one slide.
      misread: (slides) =>
        `Auf ${slideNumberWords(slides)} zeigen Diagramme einige Zahlen falsch oder gar nicht. Wähle die Folie aus, um zu sehen, warum.`,
      valuesQuestion: 'Ohne einige Werte exportieren?',
      publishValuesQuestion: 'Ohne einige Werte veröffentlichen?',
      // Here the numbers are read correctly but lack room in the chart, unlike misread above.
      // There is no advice to select the slide, because the sentence already gives the reason.
      values: (slides) => `Auf ${slideNumberWords(slides)} haben Diagramme keinen Platz für einige ihrer Werte.`,
      coveredQuestion: 'Mit verdecktem Text exportieren?',
      publishCoveredQuestion: 'Mit verdecktem Text veröffentlichen?',
      // Names cause and effect together: the table has grown past its place and lies over other
      // text. The question that goes with it therefore speaks of covered text and not of objects
      // left out.
      covered: (slides) => `Auf ${slideNumberWords(slides)} haben Tabellen zu viele Zeilen und verdecken anderen Text.`,
      confirm: 'Exportieren',
    },
    clipped: {
      question: 'Mit teilweise verborgenem Text exportieren?',
      uncheckedQuestion: 'Exportieren, ohne den Text zu prüfen?',
      unchecked: 'VelMora konnte nicht prüfen, ob Text teilweise verborgen ist.',
      // Returns the text unchanged, since German needs nothing around it. Whoever calls this has
      // to pass finished sentences, with their punctuation and spaces.
      detail: (text) => text,
      // Joins two different findings in one sentence: text hidden by an edge, of the slide or of a
      // table cell, and a word or number in a table that breaks in the middle. A slide listed here
      // may have either, so the sentence has to keep the „oder“.
      onSlides: (slides) =>
        `Auf ${slideNumberWords(slides)} verbirgt der Rand der Folie oder einer Tabellenzelle einen Teil des Texts, oder ein Wort oder eine Zahl in einer Tabelle bricht mittendrin um.`,
      confirm: 'Exportieren',
    },
    accessibility: {
      question: 'Trotz Problemen bei der Barrierefreiheit exportieren?',
      // The slide words stand in the middle of the sentence but still follow „auf“, so they need
      // the same dative form as in the sentences that begin with „Auf“. The kinds of object are
      // joined by „oder“, as one of them is enough for a slide to be named.
      noDescription: (slides) =>
        `Bilder, Videos, Symbole, Diagramme oder 3D-Modelle auf ${slideNumberWords(slides)} haben keinen Alternativtext.`,
      // „Text“ is the subject and stays singular, so the verb „ist“ holds for any number of
      // slides.
      hardToRead: (slides) => `Auf ${slideNumberWords(slides)} ist Text vor seinem Hintergrund schwer lesbar.`,
      // A single space is enough between the sentences because noDescription and hardToRead each
      // end with a full stop. Two sentences become one paragraph, one stays as it is, and an empty
      // list gives an empty string.
      detail: (sentences) => sentences.join(' '),
      confirm: 'Exportieren',
      review: 'Barrierefreiheit prüfen',
    },
  },
  movie: {
    busy: 'VelMora exportiert in diesem Fenster bereits einen Film. Versuche es erneut, wenn dieser Export fertig ist.',
    encoderMissing: 'Der Film-Encoder von VelMora fehlt. Installiere VelMora neu.',
    encodingFailed: 'VelMora konnte den Film nicht fertigstellen. Versuche es erneut.',
    sizeUnsupported: 'In dieser Foliengröße lässt sich kein Film machen. Wähle eine andere Foliengröße.',
    // Turns a limit in seconds into hours and minutes in three steps. 5430 seconds are 90 full
    // minutes, which become 1 hour and 30 minutes. Both parts are named even when one is zero:
    // 14400 seconds give 4 hours and 0 minutes.
    tooLong: (seconds) => {
      // Rounds down, so the sentence never names a longer time than the limit allows. For 5430
      // seconds the remaining 30 are dropped; rounding up would say 91 minutes, and a film of that
      // length would still be too long.
      const minutes = Math.floor(seconds / 60);
      // minutes holds the total, so the hours are its whole sixties and the remainder is what is
      // left: 135 gives 2 and 15. counted receives the singular and the plural form with each
      // number, so that 1 can take „Stunde“ and 2 „Stunden“.
      const longest = `${counted(Math.floor(minutes / 60), 'Stunde', 'Stunden')} und ${counted(minutes % 60, 'Minute', 'Minuten')}`;
      // The time follows „länger als“, so both parts joined by „und“ read as one measure.
      return `Ein Film kann nicht länger als ${longest} laufen. Verkürze die Verzögerungen oder exportiere weniger Folien.`;
    },
    // The file is called by its name here and in soundUndecodable, whereas videoUndecodable and
    // gifUndecodable point to a slide. The quotation marks keep a name with spaces or full stops
    // apart from the sentence.
    durationUnreadable: (name) =>
      `VelMora kann die Länge von „${name}“ nicht lesen. Ersetze die Datei und versuche es erneut.`,
    // Says that the sound is the problem and not the whole file. The name follows „in“ inside
    // quotation marks, which avoids an article whose gender would depend on the kind of file.
    soundUndecodable: (name) =>
      `VelMora kann den Ton in „${name}“ für den Film nicht lesen. Ersetze die Datei und exportiere erneut.`,
    // Takes one slide number and not a list, so „Folie“ is written out here and slideNumberWords
    // is not needed. Because no file name is given, the sentence says „ein Video“, which stays
    // true when the slide has several.
    videoUndecodable: (slide) =>
      `VelMora kann ein Video auf Folie ${slide} für den Film nicht lesen. Ersetze das Video und exportiere erneut.`,
    // Kept apart from videoUndecodable because the advice names what to replace: „das GIF“ here,
    // „das Video“ there.
    gifUndecodable: (slide) =>
      `VelMora kann ein animiertes GIF auf Folie ${slide} für den Film nicht lesen. Ersetze das GIF und exportiere erneut.`,
    recordingUndecodable:
      'VelMora kann eine Audiodatei in dieser Präsentation für den Film nicht lesen. Ersetze die Datei und exportiere erneut.',
    soundFailed: 'VelMora konnte den Ton nicht zum Film hinzufügen. Versuche es erneut.',
  },
  pptx: {
    textPath: 'PowerPoint zeigt den Text gerade in seinem Feld, ohne seinen Pfad.',
    pathTrim: 'PowerPoint zeigt den ganzen Pfad, ohne das Trimmen.',
    chartShapes: 'PowerPoint zeigt das Diagramm als Formen. Seine Zahlen lassen sich dort nicht ändern.',
    tableRotation: 'PowerPoint kann eine Tabelle nicht drehen. Sie wird gerade exportiert.',
    tableTextEffects: 'PowerPoint zeigt den Text der Tabelle ohne seinen Schatten.',
    steps: 'PowerPoint kann diese Animation nicht spielen. Das Objekt erscheint, wie es nach dem letzten Schritt ist.',
    nearest: {
      blur: 'PowerPoint spielt „Scharf werden“ und „Unscharf werden“ als Blenden.',
      draw: 'PowerPoint spielt „Zeichnen“ als Wischen.',
      grow: 'PowerPoint spielt „Wachsen“ als Wischen.',
      bounce: 'PowerPoint spielt „Hüpfen“ als Bewegungspfad nach oben und zurück.',
      pulse: 'PowerPoint spielt „Pulsieren“ als seinen Effekt „Vergrößern/Verkleinern“.',
      look: 'PowerPoint spielt einige Eingänge und Ausgänge nach Absatz, Wort oder Zeichen ohne ihre Drehung, Unschärfe, Skalierung oder ihr Wischen.',
      wipe: 'PowerPoint spielt „Wischen“ in der nächsten waagerechten oder senkrechten Richtung und mit harter Kante.',
      simpler: 'PowerPoint spielt diese Animation in einfacherer Form.',
    },
    transitions: 'Die PowerPoint-Datei hat keine Folienübergänge.',
    repeatCut: 'PowerPoint spielt einige Videos und Audios seltener als die Folie oder gar nicht.',
    backgroundGrayscale: 'PowerPoint zeigt das Hintergrundbild in voller Farbe.',
    backgroundShadowSpread: 'PowerPoint zeigt das Hintergrundbild mit weicherem Schatten.',
    backgroundUnavailable: 'Das nicht verfügbare Hintergrundbild fehlt in der Datei.',
    effectPicture:
      'PowerPoint kann die Maske, das Wischen oder die Unschärfe des Objekts nicht zeigen. Das Objekt wird als Bild exportiert.',
    groupMask: 'PowerPoint hat keine Masken, die andere Objekte beschneiden. Das Objekt wird ganz exportiert.',
    objectBlur: 'PowerPoint hat keine Unschärfe für Objekte. Das Objekt wird scharf exportiert.',
    groupOpacity:
      'PowerPoint wendet die Deckkraft einer Gruppe auf jedes Objekt einzeln an. Wo sich Objekte überlappen, scheinen sie durch.',
    fadedWords:
      'PowerPoint wendet die Deckkraft auf Füllung und Wörter einzeln an. Die Füllung scheint durch die Buchstaben.',
    groupBlur: 'PowerPoint hat keine Unschärfe für Gruppen. Die Gruppe wird scharf exportiert.',
    groupTilt: 'PowerPoint hat keine Neigung für Gruppen. Die Gruppe wird flach exportiert.',
    stretchedText: 'PowerPoint hat keinen gestreckten Text. Das Objekt wird als Bild exportiert.',
    largeType: 'PowerPoint hat keine so große Schriftgröße. Das Objekt wird als Bild exportiert.',
    textInFlight:
      'Ein Eingang oder Ausgang lässt die Wörter mitten in der Bewegung stehen. Das Objekt wird als Bild exportiert oder gar nicht, wenn nichts davon zu sehen ist.',
    objects3d: 'PowerPoint zeigt die 3D-Objekte als Bild und spielt ihre Animation als Videos.',
    movieBehind3d: 'PowerPoint zeigt das Video als Standbild, sobald sich die 3D-Objekte davor bewegen.',
    wipe: 'PowerPoint hat keine Wischmaske. Das teilweise weggewischte Objekt wird ganz exportiert.',
    blend: 'PowerPoint hat keine Füllmethoden. Das Objekt wird mit dem, was dahinter liegt, als Bild exportiert.',
    blendCovers: 'PowerPoint hat keine Füllmethoden. Das Objekt verdeckt, was dahinter liegt.',
    svgPreview: 'Die Datei enthält das SVG und eine PNG-Vorschau mit geringerer Auflösung.',
    // The format opens the sentence without an article and takes a singular verb, so it has to be
    // a short name that can stand alone: TIFF gives „TIFF wird in voller Auflösung in PNG
    // konvertiert.“
    bitmapConverted: (format) => `${format} wird in voller Auflösung in PNG konvertiert.`,
    lineTrim: 'PowerPoint zeigt die ganze Linie, ohne das Trimmen.',
    audioUnavailable: 'Das nicht verfügbare Audio fehlt in der Datei.',
    modelUnavailable: 'Das nicht verfügbare 3D-Modell fehlt in der Datei.',
    audioFormat:
      'PowerPoint kann dieses Audioformat auf manchen Computern nicht abspielen. Verwende AAC-Audio in einer M4A-Datei.',
    webVideo: 'Das Webvideo wird als Link zum Video exportiert.',
    videoFormat: 'PowerPoint kann dieses Videoformat auf manchen Computern nicht abspielen. Verwende ein H.264-MP4.',
    videoPoster: 'PowerPoint zeigt eine Wiedergabetaste, bis das Video spielt.',
    videoShadow: 'PowerPoint zeigt das Video ohne seinen Schatten.',
    shadowSpread: 'PowerPoint zeigt das Objekt mit weicherem Schatten.',
    videoFade: 'PowerPoint spielt das Video ohne die Tonblenden.',
    // Any kind other than audio gets the sentence about a video. The sentences differ in one noun,
    // and since „Audio“ and „Video“ are both neuter, „Es“ fits both. What they describe, with
    // numbers: a volume of 40 percent before the first step and a step that sets 80 percent mean
    // that PowerPoint plays at 80 percent throughout.
    volume: (kind) =>
      kind === 'audio'
        ? 'PowerPoint spielt das Audio ohne die Änderungen der Lautstärke in den Schritten. Es verwendet die höchste Lautstärke, die vor dem ersten Schritt oder in einem Schritt gesetzt ist.'
        : 'PowerPoint spielt das Video ohne die Änderungen der Lautstärke in den Schritten. Es verwendet die höchste Lautstärke, die vor dem ersten Schritt oder in einem Schritt gesetzt ist.',
    // Tests for image, so any other kind is called a video; volume above tests for audio instead.
    // Both sentences promise an empty frame, while a video that still has its poster has a
    // sentence of its own, unavailableVideoPoster.
    unavailableMedia: (kind) =>
      kind === 'image'
        ? 'Das nicht verfügbare Bild wird als leerer Rahmen exportiert.'
        : 'Das nicht verfügbare Video wird als leerer Rahmen exportiert.',
    unavailableVideoPoster: 'Das nicht verfügbare Video wird als sein Poster exportiert.',
    partialGrayscale: 'PowerPoint zeigt das Objekt in voller Farbe.',
    imageAdjustments:
      'PowerPoint zeigt das Bild ohne seine Einstellungen für Belichtung, Kontrast, Sättigung und Temperatur.',
    recoloredSvg: 'PowerPoint zeigt die SVG-Zeichnung als Bild in ihrer Farbe. Sie ist kein Vektor mehr.',
    inkedDiagram:
      'PowerPoint zeigt das Diagramm als Bild in den Farben des Themas und denen, die sein Code setzt. Es ist kein Vektor mehr.',
    horizontalRule: 'PowerPoint zeigt eine waagerechte Linie im Text als Zeile aus Zeichen.',
    blockQuote: 'PowerPoint zeigt das Blockzitat ohne Linie und Einzug.',
    notes: 'PowerPoint zeigt die Moderatornotizen als reinen Text.',
    notesIncluded: 'Die Moderatornotizen sind auch in der Datei. Wer die Datei öffnet, kann sie lesen.',
    unshownObjects:
      'Ausgeblendete Objekte und Objekte neben der Folie sind auch in der Datei. Wer die Datei öffnet, kann sie ansehen.',
    wholeImage:
      'Das ganze Bild ist in der Datei, auch was der Zuschnitt verbirgt. Wer die Datei öffnet, kann es ansehen.',
  },
});
