/** The canvas: tools, handles, marks on objects, and the numbers shown while something is dragged. */
import { readoutNumber } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { list, morePeople, groupedNumber, counted } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the German canvas texts from one `words` argument, which carries the platform flag and
 * the names of keys and commands. Plain strings are fixed at the moment of the call, while texts
 * that depend on an object, a number or a state stay as functions that the interface calls later
 * with its own values. `Section<'canvas'>` ties the result to the shape declared beside the
 * English texts, so a key or signature that doesn't fit is a type error. Modifier hints go through
 * `inputRow` and command hints through `commandRow`; dragged numbers pass through `readoutNumber`
 * with the 'de' locale.
 */
export const canvasText: Section<'canvas'> = (words) => {
  // Platform-dependent verb forms are looked up once per call and then baked into strings such as
  // the undo reason and the paste entry of the object menu. A change of `words.mac` therefore
  // shows only after this function is called again.
  const verbs = platformVerbs(words.mac);
  return {
    canvas: {
      // When `further` is above zero, one more entry made from that count is added after the
      // names, so `list` joins it like another name; at zero the names stand alone. The inner
      // `morePeople` is the imported phrase helper, not this property, because object keys create
      // no variable. Spreading into a new array leaves the caller's `names` unchanged.
      morePeople: (extra, names, further) => `+${extra} ${list(further > 0 ? [...names, morePeople(further)] : names)}`,
      slide: {
        title: 'Folie',
        info: 'Ziehen, um Objekte auszuwählen.',
        // The colon belongs to the optional part, so a slide whose title is empty or undefined
        // ends right after its number instead of trailing off in ": ". A title of "Start" adds ":
        // Start".
        label: (number, title) => `Folie ${groupedNumber(number)}${title ? `: ${title}` : ''}`,
        // Takes no title, so a slide that is still loading can be named by its number alone.
        loading: (number) => `Folie ${groupedNumber(number)}, wird geladen`,
      },
      object: {
        info: 'Ziehen, um es zu bewegen.',
        editing: 'Ziehen, um Text auszuwählen.',
        readOnly: 'Klicken, um es auszuwählen.',
        tilted:
          'Ein Objekt in einer geneigten Gruppe lässt sich nicht ziehen. Bewege es mit den Pfeiltasten oder setze Position und Größe im Tab „Anordnen“.',
      },
      placement: {
        text: {
          info: 'Klicken, um zu tippen, oder ziehen, um die Breite festzulegen.',
          rows: [
            inputRow('Auf ein Textfeld klicken', 'Bearbeiten'),
            inputRow(['option', 'ziehen'], 'Aus der Mitte zeichnen'),
            inputRow(['command', 'ziehen'], 'Hilfslinien ignorieren'),
            inputRow(words.return, 'In der Mitte hinzufügen'),
          ],
        },
        shape: {
          info: 'Klicken zum Platzieren, ziehen zum Zeichnen.',
          rows: [
            inputRow(['shift', 'ziehen'], 'Gleiche Breite und Höhe'),
            inputRow(['option', 'ziehen'], 'Aus der Mitte zeichnen'),
            inputRow(['command', 'ziehen'], 'Hilfslinien ignorieren'),
            inputRow(words.return, 'In der Mitte hinzufügen'),
          ],
        },
        icon: {
          info: 'Klicken zum Platzieren, ziehen zum Zeichnen.',
          rows: [
            inputRow(['shift', 'ziehen'], 'Seiten\u00ADverhältnis freigeben'),
            inputRow(['option', 'ziehen'], 'Aus der Mitte zeichnen'),
            inputRow(['command', 'ziehen'], 'Hilfslinien ignorieren'),
            inputRow(words.return, 'In der Mitte hinzufügen'),
          ],
        },
        line: {
          info: 'Klicken zum Platzieren, ziehen zum Zeichnen.',
          rows: [
            inputRow(['shift', 'ziehen'], 'Auf 45° einrasten'),
            inputRow(['command', 'ziehen'], 'Nicht einrasten'),
            inputRow(words.return, 'In der Mitte hinzufügen'),
          ],
          connectRows: [
            inputRow(['shift', 'ziehen'], 'Auf 45° einrasten'),
            inputRow(['command', 'ziehen'], 'Nicht einrasten'),
            inputRow(words.return, 'Die ausgewählten Objekte verbinden'),
          ],
        },
      },
      drawing: {
        pen: {
          info: 'Klicken, um Punkte zu setzen, und ziehen, um Kurven zu formen.',
          rows: [
            inputRow('Auf den ersten Punkt klicken', 'Pfad schließen'),
            inputRow([words.return, words.or, words.keyCaps.escape], 'Ohne Schließen beenden'),
            inputRow(words.delete, 'Letzten Punkt entfernen'),
          ],
        },
        pencil: {
          info: 'Ziehen, um freihändig zu zeichnen.',
          rows: [inputRow(words.keyCaps.escape, 'Zeichnen abbrechen')],
        },
      },
      cameraTools: {
        label: 'Kamera',
        move: {
          title: 'Kamera verschieben',
          info: 'Ziehen, um die Kamera der Folie nach oben, unten oder zur Seite zu bewegen.',
        },
        dolly: {
          title: 'Kamera vor- und zurückfahren',
          info: 'Ziehen, um die Kamera der Folie vor- oder zurückzubewegen.',
        },
        orbit: {
          title: 'Kamera umkreisen lassen',
          info: 'Ziehen, um die Kamera der Folie um ihren Blickpunkt zu drehen.',
        },
      },
      objectTools: {
        label: 'Transformieren',
        reasons: {
          floor: 'Der Boden bewegt sich nur nach oben und unten.',
          target: 'Ziehe am Fadenkreuz des Lichts, um es zu drehen.',
          lightSize: 'Nur ein Flächenlicht hat eine Größe.',
        },
        move: { title: 'Bewegen-Werkzeug', info: 'Pfeile an der Auswahl zeigen, um sie zu bewegen.' },
        rotate: { title: 'Drehen-Werkzeug', info: 'Ringe an der Auswahl zeigen, um sie zu drehen.' },
        scale: { title: 'Skalieren-Werkzeug', info: 'Griffe an der Auswahl zeigen, um sie zu skalieren.' },
      },
      historyTools: {
        label: `${words.mac ? 'Widerrufen und wiederholen' : 'Rückgängig machen und wiederholen'}`,
        undo: {
          info: 'Die letzte Änderung zurücknehmen.',
          rows: [commandRow('undo', words.standard.undo)],
          nothing: `Es gibt nichts ${verbs.toUndo}.`,
        },
        redo: {
          info: 'Die zuletzt zurückgenommene Änderung wiederherstellen.',
          rows: [commandRow('redo', words.standard.redo)],
          nothing: 'Es gibt nichts zu wiederholen.',
        },
      },
      space: {
        rows: [
          inputRow(['shift', 'ziehen'], 'Zur Auswahl hinzufügen'),
          inputRow([words.keyCaps.space, 'ziehen'], 'Ansicht verschieben'),
        ],
        toolRows: [
          commandRow('move-tool', 'Bewegen-Werkzeug'),
          commandRow('rotate-tool', 'Drehen-Werkzeug'),
          commandRow('scale-tool', 'Skalieren-Werkzeug'),
        ],
      },
      manipulator: {
        moveView: {
          title: 'Auf dem Bildschirm bewegen',
          info: 'Ziehen, um auf dem Bildschirm nach oben, unten oder zur Seite zu bewegen.',
        },
        aim: { title: 'Licht ausrichten', info: 'Ziehen, um das Licht auf ein 3D-Objekt oder den Boden zu richten.' },
        aimRows: [inputRow(['command', 'ziehen'], 'Das Licht bewegen, ohne es zu drehen')],
        offView: 'Dieses Licht ist nicht im Bild. Zoome aus, um seine Griffe zu erreichen.',
        behindCamera: 'Dieses Licht ist hinter der Kamera. Bearbeite es im Informationsfenster.',
        moveRows: [inputRow(['shift', 'ziehen'], 'In Schritten von 10 px bewegen')],
        rotateRows: [inputRow(['shift', 'ziehen'], 'In Schritten von 45° drehen')],
        scaleRows: [inputRow(['shift', 'ziehen'], 'In Schritten von 10 % skalieren')],
        moveAxis: { title: (axis) => `Entlang ${axis} bewegen`, info: 'Ziehen, um es zu bewegen.' },
        moveAxisEndOn: {
          // Shares its title with `moveAxis`; only the hint differs. Here dragging down brings the
          // object towards the viewer, and the next entry states the reverse. The two hints must
          // stay opposites, since the title gives no clue which one applies.
          title: (axis) => `Entlang ${axis} bewegen`,
          info: 'Nach unten ziehen, um es zu dir zu bewegen, nach oben, um es wegzubewegen.',
        },
        moveAxisEndOnAbove: {
          // Mirror image of `moveAxisEndOn`: up means towards the viewer, down means away.
          // Swapping the two infos would tell people to drag the wrong way, and nothing in the
          // types would catch it.
          title: (axis) => `Entlang ${axis} bewegen`,
          info: 'Nach oben ziehen, um es zu dir zu bewegen, nach unten, um es wegzubewegen.',
        },
        movePlane: { title: (plane) => `In ${plane} bewegen`, info: 'Ziehen, um es zu bewegen.' },
        rotateAxis: { title: (axis) => `Um ${axis} drehen`, info: 'Ziehen, um es zu drehen.' },
        rotateView: { title: 'Auf dem Bildschirm drehen', info: 'Ziehen, um es um die Blickrichtung zu drehen.' },
        rotateFree: { title: 'Frei drehen', info: 'Ziehen, um es in jede Richtung zu drehen.' },
        scaleAxis: { title: (axis) => `Entlang ${axis} skalieren`, info: 'Ziehen, um es zu skalieren.' },
        scaleAxisEndOn: {
          // Along this axis the hint names up and down instead of a general drag: up enlarges,
          // down shrinks. Unlike the move hints there is just one end-on version for scaling.
          title: (axis) => `Entlang ${axis} skalieren`,
          info: 'Nach oben ziehen, um es zu vergrößern, nach unten, um es zu verkleinern.',
        },
        scalePlane: { title: (plane) => `In ${plane} skalieren`, info: 'Ziehen, um es zu skalieren.' },
        scaleCenter: {
          title: 'Gleichmäßig skalieren',
          info: 'Nach rechts ziehen, um es zu vergrößern, nach links, um es zu verkleinern.',
        },
      },
      // The object's name opens the sentence and is inserted unchanged, so it has to arrive with
      // the capital letter it should show. "Textfeld" gives "Textfeld bearbeiten".
      editText: (object) => `${object} bearbeiten`,
      imageStatus: {
        label: 'Bild noch nicht generiert',
        info: 'Wähle das Bild aus. Sein Prompt und „Generieren“ stehen im Tab „Medien“.',
      },
      textModelStatus: {
        label: '3D-Modell nicht mehr aktuell',
        info: 'Wähle den Text aus. Nur Agent kann aus seinen Wörtern und seiner Schrift ein neues 3D-Modell bauen.',
      },
      overflow: {
        title: 'Dieser Text passt nicht in seinen Rahmen.',
        fitInfo: 'Das Feld an den Text anpassen.',
        path: 'Die Enden des Pfads verbergen einen Teil dieses Texts. Kürze den Text oder verlängere den Pfad.',
        onPath: {
          title: 'Die Enden des Pfads verbergen einen Teil dieses Texts.',
          // Placing the name after a colon keeps it in its basic form. Inside the German sentence
          // it would need an article and a case ending that fit its gender, and this function
          // knows neither.
          label: (object) => `Einstellungen des Textpfads zeigen: ${object}`,
        },
        counter: {
          marked: 'Diese Zahl passt nicht in ihren Rahmen.',
          title: 'Die Schriftgröße bleibt gleich.',
          // Speaks of a number where the general `fit` label below speaks of text; the two
          // patterns are otherwise alike, so a change of wording in one usually belongs in the
          // other too.
          label: (object) => `Feld an Zahl anpassen: ${object}`,
        },
        // Names the action of fitting the box, while `label` below names the problem. Keep them
        // distinct, or a control that changes the box would read like a mere notice.
        fit: (object) => `Feld an Text anpassen: ${object}`,
        // States the condition only, with the object after the colon so that its name needs no
        // case ending. "Titel" gives "Text passt nicht: Titel".
        label: (object) => `Text passt nicht: ${object}`,
        letters: {
          // Reports missing letters for one object and goes with `info`, which explains the cause
          // without offering a step to take.
          title: (object) => `Buchstaben fehlen: ${object}`,
          // The counterpart that offers a choice: it goes with `chooseInfo`, which repeats the
          // cause and then points to the theme's fonts. Changing the cause in one info text means
          // changing it in the other.
          choose: (object) => `Schrift für die Buchstaben wählen: ${object}`,
          info: 'Keine Schrift dieser Präsentation enthält alle diese Buchstaben.',
          chooseInfo:
            'Keine Schrift dieser Präsentation enthält alle diese Buchstaben. Wähle in den Schriften des Themas eine, die sie enthält.',
        },
        hidden: {
          slide: 'Der Rand der Folie verbirgt einen Teil dieses Texts. Verschiebe ihn auf die Folie.',
          tooLarge:
            'Der Rand der Folie verbirgt einen Teil dieses Texts. Wähle eine kleinere Schriftgröße oder ein Layout mit kleinerem Text.',
          cell: 'Eine Zelle dieser Tabelle verbirgt einen Teil ihres Texts.',
          column:
            'Eine Spalte dieser Tabelle ist so schmal, dass ein Wort oder eine Zahl mittendrin umbricht. Mach die Spalte breiter.',
          // One label covers the slide edge, table cell and table column cases above. It has to
          // stay general, because the specific reason comes from those separate strings.
          label: (object) => `Text teilweise verborgen: ${object}`,
        },
      },
      playVideo: {
        play: 'Video abspielen',
        pause: 'Video anhalten',
        info: 'Das Video auf der Folie abspielen oder anhalten. Es hält an, wenn du etwas anderes auswählst.',
      },
      editLink: {
        // The link's text goes in as given, without quotation marks or shortening, so a long text
        // makes a long label. The visible title below leaves it out and ends in the platform's
        // ellipsis instead.
        label: (linkText) => `Link bearbeiten: ${linkText}`,
        title: `Link bearbeiten${words.ellipsis}`,
        info: 'Die Einstellungen des Links zeigen, um ihn zu ändern, zu entfernen oder zu öffnen.',
      },
      tableTrack: {
        // Any `kind` other than 'column' is worded as a row. For 'column' the noun is "Spalte",
        // for a row "Zeile", and since neither takes an article here, the rest of the sentence
        // fits both.
        label: (kind, number) => `Größe von ${kind === 'column' ? 'Spalte' : 'Zeile'} ${groupedNumber(number)} ändern`,
        // The two branches differ in more than the noun: a column is resized in width and a row in
        // height, so the whole phrase is chosen rather than one word inside it.
        title: (kind, number) =>
          kind === 'column' ? `Breite von Spalte ${groupedNumber(number)}` : `Höhe von Zeile ${groupedNumber(number)}`,
        // The hint is the same for columns and rows, so the argument is ignored; the leading
        // underscore marks that as intended. The parameter keeps the signature in line with
        // `label` and `title`, should the wording ever need to differ.
        info: (_kind) => 'Ziehen, um die Größe zu ändern.',
        columnRows: [inputRow(['shift', 'ziehen'], 'Breite der Tabelle behalten')],
        rowRows: [inputRow(['shift', 'ziehen'], 'Höhe der Tabelle behalten')],
      },
      spacing: {
        // No article is added, so the argument must read correctly straight after "vor". "Absatz
        // 2" gives "Abstand vor Absatz 2 anpassen".
        label: (paragraph) => `Abstand vor ${paragraph} anpassen`,
        title: 'Abstand',
        info: 'Ziehen, um alle Abstände auf einmal zu ändern.',
      },
      motionPath: {
        label: 'Bewegungspfad biegen',
        title: 'Bewegungspfad',
        info: 'Der Pfad, auf dem sich das Objekt bewegt.',
        rows: [inputRow('Am Punkt ziehen', 'Biegen')],
      },
      handles: {
        nw: 'linke obere Ecke',
        n: 'obere Kante',
        ne: 'rechte obere Ecke',
        e: 'rechte Kante',
        se: 'rechte untere Ecke',
        s: 'untere Kante',
        sw: 'linke untere Ecke',
        w: 'linke Kante',
      },
      resize: {
        // The handle's name comes last, after a colon, where the lower-case phrases in `handles`
        // fit without inflection. "Bild" with "obere Kante" gives "Größe von Bild ändern: obere
        // Kante".
        label: (object, handle) => `Größe von ${object} ändern: ${handle}`,
        // Whole phrases are switched because the article changes with the noun: "der Gruppe"
        // against "des Objekts". Swapping just the noun would give wrong German.
        title: (isGroup) => (isGroup ? 'Größe der Gruppe ändern' : 'Größe des Objekts ändern'),
        info: 'Ziehen, um die Größe zu ändern.',
        rows: [
          inputRow(['shift', 'ziehen'], 'Seiten\u00ADverhältnis beibehalten oder freigeben'),
          inputRow(['option', 'ziehen'], 'Größe aus der Mitte ändern'),
          inputRow(['command', 'ziehen'], 'Hilfslinien ignorieren'),
        ],
        textRows: [
          inputRow('Unten doppelklicken', 'Höhe an den Text anpassen'),
          inputRow('Seitlich doppelklicken', 'Breite an den Text anpassen'),
        ],
        generatingInfo: 'Das Seitenverhältnis bleibt fest, solange ein Bild generiert wird.',
        generatingRows: [inputRow(['command', 'ziehen'], 'Hilfslinien ignorieren')],
        groupInfo: 'Ziehen, um die Größe zu ändern. Schriftgrößen und Konturstärken bleiben gleich.',
        groupRows: [
          inputRow(['shift', 'ziehen'], 'Seiten\u00ADverhältnis beibehalten'),
          inputRow(['option', 'ziehen'], 'Größe aus der Mitte ändern'),
          inputRow(['command', 'ziehen'], 'Hilfslinien ignorieren'),
        ],
        groupScale: {
          title: 'Gruppe skalieren',
          info: 'Ziehen, um sie zu skalieren. Schriftgrößen und Konturstärken skalieren mit.',
          rows: [
            inputRow(['shift', 'ziehen'], 'Größe ohne Skalieren ändern'),
            inputRow(['option', 'ziehen'], 'Aus der Mitte skalieren'),
            inputRow(['command', 'ziehen'], 'Hilfslinien ignorieren'),
          ],
        },
        selection: {
          // Names no object, since the selection as a whole is resized; only the handle tells one
          // of these labels from another.
          label: (handle) => `Größe der Auswahl ändern: ${handle}`,
          title: 'Größe der Auswahl ändern',
          info: 'Ziehen, um die Größe der Objekte gemeinsam zu ändern. Schriftgrößen und Konturstärken bleiben gleich.',
        },
        objectScale: {
          title: 'Objekt skalieren',
          info: 'Ziehen, um es mit seinem Text zu skalieren.',
          rows: [
            inputRow(['option', 'ziehen'], 'Aus der Mitte skalieren'),
            inputRow(['command', 'ziehen'], 'Hilfslinien ignorieren'),
          ],
        },
      },
      rotate: {
        // The name comes first and unchanged, followed by the verb: "Stern" gives "Stern drehen".
        // The title below uses the generic noun instead.
        label: (object) => `${object} drehen`,
        // Neither phrase has an article, so one flag is enough to choose the noun. The info below
        // needs the same flag because its pronoun must agree with the noun shown here.
        title: (isGroup) => (isGroup ? 'Gruppe drehen' : 'Objekt drehen'),
        // The pronoun follows the noun's gender: "sie" for "die Gruppe", "es" for "das Objekt".
        // The group version also names the pivot, the middle of the group, which a single object's
        // hint leaves out.
        info: (isGroup) => (isGroup ? 'Ziehen, um sie um die Mitte der Gruppe zu drehen.' : 'Ziehen, um es zu drehen.'),
        rows: [
          inputRow(['shift', 'ziehen'], 'In Schritten von 45° drehen'),
          inputRow(['command', 'ziehen'], 'Frei drehen'),
        ],
      },
      anchor: {
        // The name follows "von" without an article, so a bare name such as "Stern" reads
        // correctly, giving "Ankerpunkt von Stern bewegen".
        label: (object) => `Ankerpunkt von ${object} bewegen`,
        title: 'Ankerpunkt',
        info: 'Von wo aus sich das Objekt dreht und skaliert.',
        rows: [inputRow(['command', 'ziehen'], 'Frei platzieren')],
      },
      starPoints: {
        label: 'Zacken des Sterns anpassen',
        title: 'Zacken',
        info: 'Die Zacken des Sterns, von 3 bis 20.',
        rows: [
          inputRow('Im Uhrzeigersinn ziehen', 'Zacken hinzufügen'),
          inputRow('Gegen den Uhrzeigersinn ziehen', 'Zacken entfernen'),
        ],
      },
      speechBubbleTail: {
        label: 'Zipfel der Sprechblase bewegen',
        title: 'Zipfel der Sprechblase',
        info: 'Ziehen, um die Sprechblase auf etwas zu richten.',
      },
      bend: {
        label: 'Biegung anpassen',
        title: 'Biegung',
        info: 'Wie weit sich die Linie von der Geraden wegbiegt.',
        rows: [inputRow(['command', 'ziehen'], 'Nicht einrasten')],
      },
      path: {
        midpoint: {
          // The number is that of the existing point before the new one, not of the point to be
          // added. With 2 the text reads "Punkt nach Punkt 2 hinzufügen", meaning the segment that
          // starts at point 2.
          label: (point) => `Punkt nach Punkt ${point} hinzufügen`,
          title: 'Mitte des Segments',
          info: 'Ziehen, um einen weichen Punkt hinzuzufügen.',
          rows: [inputRow(['command', 'ziehen'], 'Eckpunkt hinzufügen')],
        },
        handle: {
          // Only 'in' selects the incoming handle; any other side reads as outgoing. Both
          // adjectives end in "-en" because "Griff" is the masculine object of "bewegen", so a new
          // wording has to keep that ending.
          label: (side, point) => `${side === 'in' ? 'Eingehenden' : 'Ausgehenden'} Griff von Punkt ${point} bewegen`,
          title: 'Kurvengriff',
          info: 'Ziehen, um die Kurve zu biegen.',
          rows: [inputRow(['option', 'ziehen'], 'Nur diese Seite biegen')],
        },
        point: {
          // The contour is tested against undefined rather than for truthiness, so a contour
          // numbered 0 would still be named. Point 3 alone gives "Punkt 3"; point 3 with contour 2
          // gives "Punkt 3 von Kontur 2".
          label: (point, contour) => `Punkt ${point}${contour === undefined ? '' : ` von Kontur ${contour}`}`,
          title: 'Pfadpunkt',
          info: 'Ziehen, um es zu bewegen.',
          rows: [inputRow('Doppelklicken', 'Ecke daraus machen')],
          cornerRows: [
            inputRow('Doppelklicken', 'Weich machen'),
            inputRow(['option', 'ziehen'], 'Kurvengriffe herausziehen'),
          ],
        },
      },
      endpoint: {
        // Any value other than 'start' is worded as the end of the line. Both nouns work without
        // an article, so the remainder of the sentence is shared.
        label: (line, end) => `${end === 'start' ? 'Anfang' : 'Ende'} von ${line} bewegen`,
        title: 'Endpunkt der Verbindung',
        info: 'Auf ein Objekt ziehen, um die Linie anzuheften, oder davon weg, um sie zu lösen.',
        rows: [inputRow(['shift', 'ziehen'], 'Auf 45° einrasten'), inputRow(['command', 'ziehen'], 'Nicht einrasten')],
      },
      // A plain function, unlike the neighbouring entries that are objects with a title and an
      // info: the name and the arrow key instruction form one text. "Das Video" and "das Bild" are
      // both neuter, so the sentence around them needs no other change, and any kind but 'video'
      // is called a picture.
      crop: (object, kind) =>
        `Zuschnitt von ${object}. Bewege ${kind === 'video' ? 'das Video' : 'das Bild'} mit den Pfeiltasten.`,
      cropTrim: {
        // Crop handles get the object first and the handle after the colon, so with "Foto" and
        // "linke Kante" the label is "Foto zuschneiden: linke Kante".
        label: (object, handle) => `${object} zuschneiden: ${handle}`,
        title: 'Zuschneiden',
        info: 'Ziehen, um zuzuschneiden.',
        rows: [
          inputRow(['shift', 'ziehen'], 'Seiten\u00ADverhältnis beibehalten'),
          inputRow(['option', 'ziehen'], 'Aus der Mitte zuschneiden'),
        ],
      },
      readout: {
        // Both coordinates are formatted with the German locale, passed explicitly because the
        // number helper is shared and takes the language as an argument. Two spaces set the pair
        // apart without a comma, which in German would be easy to mistake for a decimal sign.
        position: (x, y) => `X ${readoutNumber(x, 'de')}  Y ${readoutNumber(y, 'de')}`,
        // A guide has one coordinate, so only the letter of its axis is shown; any axis other than
        // 'x' is written as Y. The pattern matches one half of `position`, which keeps the two
        // readouts alike.
        guide: (axis, position) => `${axis === 'x' ? 'X' : 'Y'} ${readoutNumber(position, 'de')}`,
        // Width comes before height, and no unit is shown. The multiplication sign rather than a
        // letter x keeps the size from looking like a coordinate.
        size: (width, height) => `${readoutNumber(width, 'de')} × ${readoutNumber(height, 'de')}`,
        // The degree sign follows the number without a space, as German writes angles. A percent
        // sign or a unit such as px does take one.
        angle: (degrees) => `${readoutNumber(degrees, 'de')}°`,
        // Returns the bare number with no unit, in contrast to `pixels` just below. Use that one
        // where the reader could not tell that a distance is meant.
        gap: (distance) => readoutNumber(distance, 'de'),
        // Same formatting as `gap` plus the unit, so one distance shows the same digits in both
        // and differs only by " px".
        pixels: (distance) => `${readoutNumber(distance, 'de')} px`,
        // Hands over the singular and the plural, leaving the choice between them to `counted`. A
        // star with one form for every count would read wrongly at 1, where German needs "Punkt".
        points: (count) => counted(count, 'Punkt', 'Punkte'),
      },
      objectMenu: { pasteHere: `Hier ${verbs.paste}` },
      gradient: {
        start: { label: 'Anfang des Verlaufs bewegen', title: 'Anfang des Verlaufs' },
        line: { label: 'Verlauf bewegen', title: 'Verlaufslinie' },
        end: { label: 'Ende des Verlaufs bewegen', title: 'Ende des Verlaufs' },
        center: { label: 'Mitte des Verlaufs bewegen', title: 'Mitte des Verlaufs' },
        lineInfo: 'Ziehen, um den Verlauf zu bewegen.',
        endInfo: 'Ziehen, um dieses Ende zu bewegen.',
        centerInfo: 'Ziehen, um die Mitte zu bewegen.',
        endRows: [inputRow(['shift', 'ziehen'], 'In Schritten von 45° drehen')],
      },
    },
  };
};
