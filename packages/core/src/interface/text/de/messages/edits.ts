/**
 * Edits that can’t be made.
 */
import type { PlatformWords } from '../../platform-words.ts';
import type { editMessages as english } from '../../../../messages/english/edits.ts';
import { capitalize } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { list, measure, seconds, groupedNumber } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';
import { fixedObject, rescaledSubject } from './words.ts';

/**
 * Returns the German messages for edits, parenting changes, slide sections and comments that are
 * refused. Unlike the other message catalogues here, it is a function of the platform words,
 * because the verb for pasting differs by platform. The entry about an object beside kept words
 * has a detail also called words, which hides that outer parameter inside it. The refused slide
 * entry takes a second argument, word, which turns the nested reason into text. The word tables at
 * the end of the module are read only when an entry runs, so their position after this function is
 * harmless.
 */
export const editMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'edit.object-locked': ({ id }) => `Das Objekt ${id} ist geschützt.`,
  'edit.object-beside-kept-words': ({ id, slide, group, words }) =>
    group
      ? `Das Objekt ${id} kann auf Folie ${slide} nicht geändert werden, weil es zur Gruppe ${group} gehört und in der Datei der eigene Text der Folie aus einem früheren Layout die ID der Gruppe hat. Dieser Text erscheint als Objekt ${words}. Ändere das Objekt ${id} im Layout oder Master.`
      : `Das Objekt ${id} kann auf Folie ${slide} nicht geändert werden, weil in der Datei der eigene Text der Folie aus einem früheren Layout dieselbe ID hat. Dieser Text erscheint als Objekt ${words}. Ändere das Objekt ${id} im Layout oder Master.`,
  'edit.group-locked': ({ id }) => `Die Gruppe ${id} ist geschützt.`,
  'edit.slide-refused': ({ slide, reason }, word) => `Die Folie ${slide} kann nicht bearbeitet werden. ${word(reason)}`,
  'edit.inherited-words': ({ id, slide }) =>
    `Das Objekt ${id} auf Folie ${slide} zeigt die eigenen Wörter des Themas. Bearbeite sie im Layout oder Master.`,
  'edit.layout-words': ({ id, layout }) =>
    `Das Objekt ${id} auf einer Folie mit dem Layout "${layout}" zeigt die eigenen Wörter des Themas. Bearbeite sie im Layout oder Master.`,
  'edit.text-not-owned': ({ id, slide }) =>
    `Der Text ${id} kann nicht ersetzt werden, weil ihn kein Textobjekt auf Folie ${slide} zeigt.`,
  'edit.text-changed': () => 'Der Text hat sich geändert, seit der Treffer gefunden wurde. Suche erneut danach.',
  'edit.words-changed': () => 'Die Präsentation hat sich geändert. Versuche es erneut.',
  'edit.fixed-object-flags': ({ type }) => `Die ${fixedObject(type)} kann weder ausgeblendet noch geschützt werden.`,
  'edit.own-object': ({ id }) =>
    `Das Objekt ${id} gehört der Folie selbst und hat kein Layout, auf das es zurückgesetzt werden könnte.`,
  'edit.mixed-parenting': () =>
    'VelMora kann Gruppe oder übergeordnetes Objekt nicht ändern, wenn Modelle, Lichter, Schattenfänger oder die Kamera zusammen mit anderen Objekten verschoben werden. Verschiebe erst die Modelle, Lichter, Schattenfänger und die Kamera, dann die anderen Objekte.',
  'edit.inherited-dissolve': ({ id }) =>
    `Die Gruppierung von ${id} kann nicht aufgehoben werden, weil die Gruppe aus dem Layout oder Master stammt.`,
  'edit.animated-ungroup': ({ id }) =>
    `Die Gruppe ${id} hat eine Animation. Entferne die Animation, bevor du die Gruppierung aufhebst.`,
  'edit.styled-ungroup': ({ id, looks }) =>
    `Die Gruppierung von ${id} kann nicht aufgehoben werden, solange die Gruppe ${list(
      looks.map((look) => GROUP_LOOK_WORDS[look]),
      'disjunction',
    )} hat.`,
  'edit.remove-fixed': ({ type }) =>
    type === 'camera'
      ? 'Eine Folie hat immer ihre Kamera. Setze sie auf das Layout zurück, um ihre Änderungen zu verwerfen.'
      : 'Eine Folie hat immer ihre Welt. Setze ihre Intensität auf 0, um sie auszuschalten.',
  'edit.all-locked': ({ action, ids }) => {
    // The participle closes both the singular and the plural sentence, so it is chosen once. An
    // action other than "delete" reads as duplicating.
    const done = action === 'delete' ? 'gelöscht' : 'dupliziert';
    return ids.length === 1
      ? `Das Objekt ${list(ids)} ist geschützt und kann nicht ${done} werden.`
      : `Die Objekte ${list(ids)} sind geschützt und können nicht ${done} werden.`;
  },
  'edit.copy-fixed': ({ type }) => `Die ${fixedObject(type)} kann nicht kopiert werden. Eine Folie hat nur eine.`,
  'edit.copy-too-far': ({ action }) =>
    `VelMora kann so weit von der Folie entfernt nichts ${action === 'paste' ? platformVerbs(words.mac).paste : 'duplizieren'}.`,
  'edit.reorder-locked': () => 'Geschützte Objekte können ihre Reihenfolge untereinander nicht ändern.',
  'edit.newer-slides': ({ ids }) =>
    `Diese Version von VelMora kann ${ids.length === 1 ? 'Folie' : 'die Folien'} ${list(ids)} nicht kopieren. Aktualisiere VelMora und versuche es erneut.`,
  'edit.newer-objects': ({ action, ids }) =>
    `Diese Version von VelMora kann ${ids.length === 1 ? 'das Objekt' : 'die Objekte'} ${list(ids)} nicht ${action === 'copy' ? 'kopieren' : 'duplizieren'}. Aktualisiere VelMora und versuche es erneut.`,
  'edit.unread-objects-inherited': ({ change, ids }) => {
    // Decides articles, pronouns and verb forms in every sentence of this entry. Since only a
    // length of 1 counts as singular, ids should hold at least one ID.
    const isOne = ids.length === 1;
    // Both returns end with this advice, so it is built before the branch. Its pronoun follows the
    // number of objects: "es" for one, "sie" for several.
    const mend = `Berichtige ${isOne ? 'es' : 'sie'} in presentation.velc und versuche es erneut.`;
    if (change === 'promotion') {
      // In a promotion, the obstacle is an object on another slide that uses the same layout, has
      // the same ID and can't be read. The clause doesn't repeat the ID, because the main clause
      // already names the object to be added.
      const because = isOne
        ? 'ein Objekt auf einer anderen Folie mit diesem Layout dieselbe ID hat und nicht gelesen werden kann'
        : 'Objekte auf einer anderen Folie mit diesem Layout dieselben IDs haben und nicht gelesen werden können';
      // Here ids name the objects the user wanted to add to the layout. For one ID, "das Objekt"
      // pairs with the singular reason above, and for two, "die Objekte" pairs with the plural
      // one.
      return `VelMora kann ${isOne ? 'das Objekt' : 'die Objekte'} ${list(ids)} nicht zum Layout hinzufügen, weil ${because}. ${mend}`;
    }
    // Any change other than "promotion" and "layout" is worded as a change of theme. Both nouns
    // are neuter, so "das" and "das neue" fit either without another choice.
    const changed = change === 'layout' ? 'Layout' : 'Thema';
    // This time the IDs go into the reason, because the main clause speaks of the layout or theme.
    // Only the verb for the objects changes with their number; "hat" stays singular since its
    // subject is the new layout or theme.
    const because = isOne
      ? `das Objekt ${list(ids)} nicht gelesen werden kann und das neue ${changed} dieselbe ID hat`
      : `die Objekte ${list(ids)} nicht gelesen werden können und das neue ${changed} dieselben IDs hat`;
    // With change "layout" and one ID, the result says that the layout can't be changed because
    // that object can't be read and the new layout has the same ID, followed by the advice to
    // correct it.
    return `VelMora kann das ${changed} nicht ändern, weil ${because}. ${mend}`;
  },
  'edit.newer-objects-inherited': ({ change, ids }) => {
    // Follows the same plan as the entry for unread objects, with a different cause: the objects
    // come from a newer version of VelMora. A change to the sentence structure in one usually has
    // to be carried over to the other.
    const isOne = ids.length === 1;
    // The remedy is an update of the app, not a correction in the file, so the sentence has no
    // pronoun and doesn't depend on the number of objects.
    const update = 'Aktualisiere VelMora und versuche es erneut.';
    if (change === 'promotion') {
      // Both verbs of the clause move to its end and agree with the objects: "hat" and "stammt"
      // for one, "haben" and "stammen" for several. The plural also allows for more than one other
      // slide.
      const because = isOne
        ? 'ein Objekt auf einer anderen Folie mit diesem Layout dieselbe ID hat und aus einer neueren Version von VelMora stammt'
        : 'Objekte auf anderen Folien mit diesem Layout dieselben IDs haben und aus einer neueren Version von VelMora stammen';
      // The subject is "Diese Version von VelMora" rather than the app in general, which prepares
      // the advice to update that follows.
      return `Diese Version von VelMora kann ${isOne ? 'das Objekt' : 'die Objekte'} ${list(ids)} nicht zum Layout hinzufügen, weil ${because}. ${update}`;
    }
    // Chosen after the promotion branch has returned, so the fallback to "Thema" can't catch a
    // promotion.
    const changed = change === 'layout' ? 'Layout' : 'Thema';
    // Number matters twice here, for the objects from the newer version and for those in the new
    // layout or theme. "ein Objekt mit derselben ID" therefore becomes "Objekte mit denselben
    // IDs".
    const because = isOne
      ? `das Objekt ${list(ids)} aus einer neueren Version von VelMora stammt und das neue ${changed} ein Objekt mit derselben ID hat`
      : `die Objekte ${list(ids)} aus einer neueren Version von VelMora stammen und das neue ${changed} Objekte mit denselben IDs hat`;
    // For a theme change with two IDs, this names both in the reason and puts "Thema" in the main
    // clause and in the reason.
    return `Diese Version von VelMora kann das ${changed} nicht ändern, weil ${because}. ${update}`;
  },
  'edit.import-overlap': ({ slides, sections, comments, settings, frontmatter }) => {
    // Collects the changed parts that aren't slides, in a fixed order. Each carries its article,
    // so it can stand in a list beside the slides or alone as the subject.
    const others = [
      ...(sections ? ['die Abschnitte'] : []),
      ...(comments ? ['die Kommentare'] : []),
      ...(settings ? ['die Präsentationseinstellungen'] : []),
      ...(frontmatter ? ['das Frontmatter'] : []),
    ];
    // The slides are worded differently when other parts join them. Slides 2 and 5 with comments
    // become "Folie 2", "Folie 5" and "die Kommentare" in one list, while the same slides alone
    // share a single "die Folien". Something has to have changed, or the subject would lack a
    // name.
    const changed =
      others.length > 0
        ? list([...slides.map((slide) => `Folie ${slide}`), ...others])
        : `${slides.length === 1 ? 'Folie' : 'die Folien'} ${list(slides)}`;
    // A single item isn't enough for a singular verb, because sections, comments and settings are
    // plural nouns even on their own. Slide 3 alone gives true, and so does the frontmatter alone.
    // Comments alone also make a sum of 1, but give false and so "wurden".
    const isOne = slides.length + others.length === 1 && !sections && !comments && !settings;
    // The subject opens the sentence, yet its parts are written for use inside one, so the first
    // letter is raised here: "die Kommentare" becomes "Die Kommentare". Raising it earlier would
    // put a capital in the middle of a list.
    return `${capitalize(changed)} ${isOne ? 'wurde' : 'wurden'} sowohl im Ordner als auch in der geteilten Präsentation geändert. VelMora liest den Ordner erneut ein, sobald ihn die Änderungen der geteilten Präsentation erreichen.`;
  },
  'edit.no-text': ({ id, slide }) => `Das Objekt ${id} auf Folie ${slide} hat keinen Text.`,
  'edit.placeholder-filled': ({ id, slide }) =>
    `Der Platzhalter ${id} auf Folie ${slide} hat ein Bild oder ein Video. Entferne es und fülle den Platzhalter dann mit einem Diagramm oder einer Tabelle.`,
  'edit.world-position': () => 'Die Welt leuchtet von überall und hat keine Position.',
  'edit.no-axis-scale': ({ id }) => `Das Objekt ${id} kann nicht entlang seiner Achsen skaliert werden.`,
  'edit.no-scale': ({ id }) => `Das Objekt ${id} kann nicht skaliert werden.`,
  'edit.web-video-rotation': () => 'Ein Webvideo kann nicht gedreht werden.',
  'edit.not-web-video': ({ id }) => `Das Objekt ${id} ist kein Webvideo.`,
  'edit.not-media': ({ id }) => `Das Objekt ${id} ist weder ein Bild noch ein Video oder ein Audioobjekt.`,
  'edit.audio-replacement': () =>
    'Audio kann nur durch eine Audiodatei ersetzt werden. Ein Bild oder ein Video kann nicht durch Audio ersetzt werden.',
  'edit.relink-type': () => 'Eine Datei kann nur mit einer Datei desselben Typs neu verknüpft werden.',
  'edit.id-taken': ({ at, id }) => `"${at}": "${id}" ist bereits vergeben.`,
  'edit.slide-exists': ({ slide }) => `Die Folie "${slide}" gibt es bereits.`,
  'edit.rescale-limit': ({ value, maximum, ...subject }) =>
    `${rescaledSubject(subject)} würde ${measure(value)} werden, kann aber nicht größer als ${measure(maximum)} sein.`,
  'edit.rescale-overflow': (subject) => `${rescaledSubject(subject)} würde zu groß werden.`,
  'edit.group-scale-animated': ({ group, id }) =>
    `Die Gruppe ${group} kann nicht skaliert werden, weil das Objekt ${id} in seiner Animation den Textstil ändert oder eine Größe zurücksetzt. Ziehe bei gedrückter Umschalttaste an einer Ecke, um die Größe der Gruppe ohne Skalieren zu ändern.`,
  'edit.rescale-minimum': ({ value, minimum, ...subject }) =>
    `${rescaledSubject(subject)} würde ${measure(value)} werden, kann aber nicht kleiner als ${measure(minimum)} sein.`,
  'edit.keyframe-clash': ({ curve, time }) =>
    `Zwei Keyframes von "${curve}" würden bei ${seconds(time)} landen. Rücke sie auseinander.`,
  'edit.other-presentation': ({ file, shared }) =>
    `Die Dateien gehören zu einer anderen Präsentation. Ihre ID ist "${file}", nicht "${shared}".`,
  'edit.group-depth': ({ maximum }) => `Eine Gruppe kann höchstens ${groupedNumber(maximum)} Ebenen tief sein.`,
  'edit.group-two': () => 'Zum Gruppieren braucht es mindestens zwei Objekte.',
  'edit.group-siblings': () => 'Zum Gruppieren braucht es Objekte in derselben Gruppe oder in keiner Gruppe.',
  'edit.group-parent-cycle': () => 'Eine Gruppe kann sich nicht selbst enthalten.',
  'edit.group-membership': ({ maximum }) =>
    `Eine Gruppe kann höchstens ${groupedNumber(maximum)} Ebenen tief sein und sich nicht selbst enthalten.`,
  'edit.root-only': ({ type }) =>
    `${ROOT_ONLY_TYPE_WORDS[type]} ${type === 'world' || type === 'text' ? 'kann' : 'können'} zu keiner Gruppe gehören.`,
  'edit.not-group': ({ id }) => `Das Objekt ${id} ist keine Gruppe.`,
  'edit.not-table': ({ id }) => `Das Objekt ${id} ist keine Tabelle.`,
  'edit.table-track-index': ({ axis, at, last }) =>
    `Der ${axis === 'row' ? 'Zeilenindex' : 'Spaltenindex'} ${groupedNumber(at)} liegt außerhalb des Bereichs. Verwende einen Index von 0 bis ${groupedNumber(last)}.`,
  'edit.table-last-track': ({ axis }) => `Eine Tabelle braucht mindestens eine ${axis === 'row' ? 'Zeile' : 'Spalte'}.`,
  'edit.empty-group': () => 'Eine leere Gruppe kann nicht verschoben, gedreht oder in der Größe geändert werden.',
  'edit.proportional-group': () => 'Diese Gruppe kann nur proportional vergrößert oder verkleinert werden.',
  'edit.insert-fixed': ({ at, type }) => {
    // The noun comes without an article, because the sentence needs it after "keine" and after
    // "einzige". Both forms, and the "sie" that follows, require a feminine noun, so a new fixed
    // type with another gender would need a different sentence.
    const object = fixedObject(type);
    // The path in at is where the insertion was tried. The message then points to "overrides" as
    // the place where a slide changes the object it shares with the master.
    return `"${at}" kann keine ${object} sein. Der Master hat die einzige ${object}. Eine Folie ändert sie unter "overrides".`;
  },
  'edit.replace-field': () => 'Eine Ersetzung kann kein Feld enthalten.',
  'edit.unclosed-fence': () =>
    'VelMora kann diese Änderung nicht vornehmen, weil der Text einen Codeblock offen lassen würde.',
  'edit.text-too-long': ({ limit }) =>
    `VelMora kann diese Änderung nicht vornehmen. Das Markdown im Text eines Objekts oder in den Moderatornotizen einer Folie kann höchstens ${groupedNumber(limit)} Zeichen lang sein.`,
  'parent.not-spatial': ({ id }) =>
    `${id} kann sich nicht mit einem 3D-Objekt bewegen, weil es weder ein Modell noch ein Licht, ein Schattenfänger oder die Kamera ist.`,
  'parent.invalid-target': ({ id }) => `${id} ist weder ein Modell noch ein Licht, mit dem man sich bewegen kann.`,
  'parent.nodes-need-model': () => 'Nur ein Modell hat Knoten, mit denen man sich bewegen kann.',
  'parent.cycle': ({ id, parent }) =>
    `${id} kann sich nicht mit ${parent} bewegen, weil sich ${parent} mit ${id} bewegt.`,
  'parent.aim': ({ id, parent, model }) => {
    // Links the parent to the model that aims. If they are the same object, the sentence would say
    // that it moves with itself, so it is left out. It brings its own leading space for that
    // reason.
    const between = model === parent ? '' : ` ${parent} bewegt sich mit ${model}.`;
    // Suppose b moves with c, and c aims at a. If a then moved with b, it would also move with c,
    // and c would be aiming at something that its own motion carries along. With id a, parent b
    // and model c, the message names both links; with parent and model both b, only the aim is
    // mentioned.
    return `${id} kann sich nicht mit ${parent} bewegen, weil ${model} auf ${id} oder auf ein Objekt zielt, das sich mit ${id} bewegt.${between} Entferne „Zielen“ von ${model} oder wähle ein anderes übergeordnetes Objekt.`;
  },
  'parent.no-size': ({ parent }) =>
    `Hier kann sich nichts mit ${parent} bewegen, weil das Objekt keine Größe hat. Versuche es an einer Stelle, an der es eine Größe hat.`,
  'parent.too-small': ({ id, parent }) =>
    `${id} kann nicht in ${parent} verschoben werden, weil ${parent} hier zu klein ist. Versuche es an einer Stelle, an der ${parent} größer ist.`,
  'parent.past-range': () =>
    'VelMora kann diese Änderung nicht vornehmen. Damit alles an seinem Platz bleibt, bräuchte ein Objekt eine Größe oder Position, die es nicht haben kann.',
  'parent.too-large': ({ id, parent }) =>
    `${id} kann nicht aus ${parent} heraus verschoben werden, weil ${parent} hier zu groß ist. Versuche es an einer Stelle, an der ${parent} kleiner ist.`,
  'parent.rig-unreadable': ({ id }) => `VelMora kann die Knoten in der Modelldatei von ${id} nicht lesen.`,
  'parent.node-missing': ({ id, node }) => `${id} hat keinen Knoten „${node}“.`,
  'parent.model-arriving': ({ id }) => `Die Modelldatei von ${id} wird noch geladen. Versuche es danach erneut.`,
  'slides.anchor-section': () => 'Die benachbarte Folie muss im Zielabschnitt liegen.',
  'slides.first-section': () =>
    'Der erste Abschnitt kann nicht allein entfernt werden. Entferne ihn mit seinen Folien oder verwende „Alle Abschnitte entfernen“.',
  'slides.into-section': () => 'Sobald eine Präsentation Abschnitte hat, muss jede Folie in einem liegen.',
  'comment.invalid-text': ({ id, reply }) => {
    // A known ID gives a definite subject with the ID in quotes, such as "Die Antwort" or "Der
    // Kommentar". Without one, the text may belong to a comment that has no ID to show, so the
    // indefinite article is used. In both cases reply chooses the noun.
    const subject = id
      ? `${reply ? 'Die Antwort' : 'Der Kommentar'} "${id}"`
      : reply
        ? 'Eine Antwort'
        : 'Ein Kommentar';
    // All four subjects are singular, so one predicate serves them. It covers both reasons for a
    // refusal together and doesn't say which of them applied.
    return `${subject} kann nicht leer sein und außer Zeilenumbrüchen und Tabulatoren keine Steuerzeichen enthalten.`;
  },
  'comment.reopen-to-reply': () => 'Öffne diesen Thread erneut, um zu antworten.',
  'comment.thread-deleted': () => 'Dieser Thread wurde gelöscht.',
  'comment.reply-deleted': () => 'Diese Antwort wurde gelöscht.',
});

/** Objects that stand outside all groups. */
const ROOT_ONLY_TYPE_WORDS = {
  audio: 'Audioobjekte',
  'web-video': 'Webvideos',
  model: 'Modelle',
  light: 'Lichter',
  'shadow-catcher': 'Schattenfänger',
  floor: 'Böden',
  world: 'Die Welt',
  text: '3D-Text',
};

/** Looks that a group's objects can't take over when the group goes. */
const GROUP_LOOK_WORDS = {
  opacity: 'eine Deckkraft unter 100\u00A0%',
  blur: 'eine Unschärfe',
  'blend-mode': 'eine andere Füllmethode als „Durchlassen“',
  wipe: 'ein Wischen unter 100\u00A0%',
  tilt: 'eine Neigung',
  repeater: 'einen Wiederholer',
};
