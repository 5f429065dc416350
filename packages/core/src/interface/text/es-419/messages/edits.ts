/**
 * Edits that can’t be made.
 */
import type { editMessages as english } from '../../../../messages/english/edits.ts';
import { capitalize } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { pluralWord, list, measure, seconds, groupedNumber } from '../phrases.ts';
import { rescaledSubject } from './words.ts';

/**
 * Words the refusal of an edit in Latin-American Spanish, one sentence builder per message id. A
 * caller picks an entry of editMessages by id and passes the values; the entry fits them into a
 * template, and slide-refused also takes a second function that words a nested reason. Articles,
 * verbs and pronouns must agree in number and gender with what is named, so much of the logic
 * picks between singular and plural forms. The small tables hold phrases with their articles
 * included, and list, measure, seconds and groupedNumber format the values before they enter a
 * sentence.
 */
const CHANGED_THINGS = {
  layout: { thing: 'la disposición', newThing: 'la nueva disposición' },
  theme: { thing: 'la plantilla', newThing: 'la nueva plantilla' },
};

/**
 * Puts the article and noun in front of the ids, with the count of ids choosing the form, so one
 * id follows "el objeto" and three follow "los objetos". The phrase starts in lower case and
 * therefore only fits inside a sentence. Callers must make their own verb agree with the same
 * count.
 */
function objectsWords(ids: readonly string[]): string {
  return `${pluralWord(ids.length, 'el objeto', 'los objetos')} ${list(ids)}`;
}

/** The camera or the World, of which a slide has just one. */
function fixedObject(type: string) {
  // Any type other than 'camera' yields the World, so callers must pass only these two kinds. The
  // subject opens a sentence, hence its capital, and "one" carries the gender for the ending in
  // copy-fixed: a camera gives "Cada diapositiva tiene solo una", the World gives "uno".
  return type === 'camera' ? { subject: 'La cámara', one: 'una' } : { subject: 'El Mundo', one: 'uno' };
}

/**
 * The annotation takes its keys from the English table, so the two languages share one set of ids.
 * Entries are functions, which lets them read ROOT_ONLY_TYPE_WORDS and GROUP_LOOK_WORDS although
 * both constants are declared further down: the lookup happens when a message is worded, after the
 * module has loaded. Calling root-only or styled-ungroup while this module is still being
 * evaluated would throw. The rescale entries split off value and the limit and pass the remaining
 * fields to rescaledSubject, so a field added to those messages reaches that function too.
 */
export const editMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'edit.object-locked': ({ id }) => `El objeto ${id} está bloqueado.`,
  'edit.object-beside-kept-words': ({ id, slide, group, words }) =>
    group
      ? `El objeto ${id} no se puede cambiar en la diapositiva ${slide} porque está en el grupo ${group}, y el texto que la diapositiva conserva de una disposición anterior tiene el id del grupo en el archivo. Ese texto se muestra como el objeto ${words}. Cambia el objeto ${id} en la disposición o el patrón.`
      : `El objeto ${id} no se puede cambiar en la diapositiva ${slide} porque el texto que la diapositiva conserva de una disposición anterior tiene el mismo id en el archivo. Ese texto se muestra como el objeto ${words}. Cambia el objeto ${id} en la disposición o el patrón.`,
  'edit.group-locked': ({ id }) => `El grupo ${id} está bloqueado.`,
  'edit.slide-refused': ({ slide, reason }, word) => `La diapositiva ${slide} no se puede editar. ${word(reason)}`,
  'edit.inherited-words': ({ id, slide }) =>
    `El objeto ${id} de la diapositiva ${slide} muestra las palabras de la propia plantilla. Edítalas en la disposición o el patrón.`,
  'edit.layout-words': ({ id, layout }) =>
    `El objeto ${id} de una diapositiva "${layout}" muestra las palabras de la propia plantilla. Edítalas en la disposición o el patrón.`,
  'edit.text-not-owned': ({ id, slide }) =>
    `El texto ${id} no se puede reemplazar porque ningún objeto de texto de la diapositiva ${slide} lo muestra.`,
  'edit.text-changed': () => 'El texto cambió desde que se encontró la coincidencia. Búscalo de nuevo.',
  'edit.words-changed': () => 'La presentación cambió. Vuelve a intentarlo.',
  'edit.fixed-object-flags': ({ type }) => `${fixedObject(type).subject} no se puede ocultar ni bloquear.`,
  'edit.own-object': ({ id }) =>
    `El objeto ${id} es de la propia diapositiva y no tiene ninguna disposición a la que restablecerse.`,
  'edit.mixed-parenting': () =>
    'VelMora no puede cambiar el grupo ni el padre de ningún objeto en un movimiento que mezcle modelos, luces, receptores de sombras o la cámara con otros objetos. Mueve los modelos, las luces, los receptores de sombras y la cámara en un movimiento y los demás objetos en otro.',
  'edit.inherited-dissolve': ({ id }) =>
    `El grupo ${id} no se puede desagrupar porque viene de la disposición o del patrón.`,
  'edit.animated-ungroup': ({ id }) => `El grupo ${id} tiene animación. Quita su animación antes de desagruparlo.`,
  'edit.styled-ungroup': ({ id, looks }) =>
    `El grupo ${id} no se puede desagrupar mientras tenga ${list(
      looks.map((look) => GROUP_LOOK_WORDS[look]),
      'disjunction',
    )}.`,
  'edit.remove-fixed': ({ type }) =>
    type === 'camera'
      ? 'Una diapositiva siempre tiene su cámara. Restablécela a la disposición para deshacer sus cambios.'
      : 'Una diapositiva siempre tiene su Mundo. Define su intensidad en 0 para apagarlo.',
  'edit.all-locked': ({ ids, action }) => {
    // An action other than 'delete' is worded as duplicating, so a third action would need its own
    // verb here. The infinitive fits after both "puede" and "pueden", which is why one word serves
    // the singular and the plural sentence.
    const verb = action === 'delete' ? 'eliminar' : 'duplicar';
    // Whole sentences are passed as the two forms because article, noun, adjective and both verbs
    // change together: "El objeto … está bloqueado" against "Los objetos … están bloqueados".
    return pluralWord(
      ids.length,
      `El objeto ${list(ids)} está bloqueado y no se puede ${verb}.`,
      `Los objetos ${list(ids)} están bloqueados y no se pueden ${verb}.`,
    );
  },
  'edit.copy-fixed': ({ type }) =>
    `${fixedObject(type).subject} no se puede copiar. Cada diapositiva tiene solo ${fixedObject(type).one}.`,
  'edit.copy-too-far': ({ action }) =>
    `VelMora no puede ${action === 'paste' ? 'pegar' : 'duplicar'} tan lejos de la diapositiva.`,
  'edit.reorder-locked': () => 'Los objetos bloqueados no pueden cambiar de orden entre sí.',
  'edit.newer-slides': ({ ids }) =>
    `Esta versión de VelMora no puede copiar ${pluralWord(ids.length, 'la diapositiva', 'las diapositivas')} ${list(ids)}. Actualiza VelMora y vuelve a intentarlo.`,
  'edit.newer-objects': ({ action, ids }) =>
    `Esta versión de VelMora no puede ${action === 'copy' ? 'copiar' : 'duplicar'} ${objectsWords(ids)}. Actualiza VelMora y vuelve a intentarlo.`,
  'edit.unread-objects-inherited': ({ change, ids }) => {
    // Counts the listed objects once, because the pronoun, the verb and the clause about matching
    // ids must all agree with the same number.
    const isOne = ids.length === 1;
    // The closing advice is built before the branch since both outcomes end with it. Its pronoun
    // refers to the unreadable objects, "Corrígelo" for one and "Corrígelos" for several.
    const mend = `${isOne ? 'Corrígelo' : 'Corrígelos'} en presentation.velc y vuelve a intentarlo.`;
    // Promotion has to return before the lookup below: CHANGED_THINGS has entries for layout and
    // theme only, so destructuring its result for 'promotion' would throw.
    if (change === 'promotion') {
      // The ids are named as the objects being added to the layout, while the unreadable ones sit
      // on another slide under the same ids. That is why the reading problem is stated in the
      // second half and not of the listed objects themselves.
      return `VelMora no puede agregar ${objectsWords(ids)} a la disposición porque otra diapositiva que la usa tiene ${isOne ? 'un objeto con el mismo id que no se puede leer' : 'objetos con los mismos ids que no se pueden leer'}. ${mend}`;
    }
    // Both phrases bring their own article, and the new one its adjective as well, so the template
    // below can place them without knowing the gender of the noun.
    const { thing, newThing } = CHANGED_THINGS[change];
    // Here the listed objects are themselves the unreadable ones, and the obstacle is that the
    // incoming layout or theme uses their ids. With change 'theme' and one id this reads "no puede
    // cambiar la plantilla porque el objeto … no se puede leer y la nueva plantilla tiene el mismo
    // id".
    return `VelMora no puede cambiar ${thing} porque ${objectsWords(ids)} no se ${isOne ? 'puede' : 'pueden'} leer y ${newThing} tiene ${isOne ? 'el mismo id' : 'los mismos ids'}. ${mend}`;
  },
  'edit.newer-objects-inherited': ({ change, ids }) => {
    const isOne = ids.length === 1;
    // Unlike the advice for unreadable objects, this one addresses the program and not the
    // objects, so it stays the same for one id or many.
    const mend = 'Actualiza VelMora y vuelve a intentarlo.';
    // As in the entry above, promotion must leave before CHANGED_THINGS is read, which has no
    // entry for it.
    if (change === 'promotion') {
      // The clause ends on its verb, "viene" or "vienen", because the template that follows
      // continues with "de una versión más reciente". Changing the end of either form means
      // changing that template as well.
      const because = isOne
        ? 'un objeto de otra diapositiva que usa la disposición tiene el mismo id y viene'
        : 'unos objetos de otras diapositivas que usan la disposición tienen los mismos ids y vienen';
      return `Esta versión de VelMora no puede agregar ${objectsWords(ids)} a la disposición porque ${because} de una versión más reciente de VelMora. ${mend}`;
    }
    const { thing, newThing } = CHANGED_THINGS[change];
    // In this branch the listed objects come from the newer version, so their verb is chosen here
    // and the incoming layout or theme only contributes the matching ids. The promotion branch
    // blames objects on other slides instead.
    return `Esta versión de VelMora no puede cambiar ${thing} porque ${objectsWords(ids)} ${isOne ? 'viene' : 'vienen'} de una versión más reciente de VelMora y ${newThing} tiene ${isOne ? 'un objeto con el mismo id' : 'objetos con los mismos ids'}. ${mend}`;
  },
  'edit.import-overlap': ({ slides, sections, comments, settings, frontmatter }) => {
    // Collects the changed parts that are not slides, in a fixed order and each with its article.
    // A part whose flag is falsy spreads an empty array and leaves no gap in the list.
    const others = [
      ...(sections ? ['las secciones'] : []),
      ...(comments ? ['los comentarios'] : []),
      ...(settings ? ['la configuración de la presentación'] : []),
      ...(frontmatter ? ['la cabecera'] : []),
    ];
    // With other parts present, every slide needs its own "la diapositiva" to stand beside items
    // such as "los comentarios". With slides alone the noun is said once, in the singular or
    // plural, and the bare ids follow it.
    const changed =
      others.length > 0
        ? list([...slides.map((slide: string) => `la diapositiva ${slide}`), ...others])
        : `${pluralWord(slides.length, 'la diapositiva', 'las diapositivas')} ${list(slides)}`;
    // The verb is singular only when one item is named and that item is grammatically singular.
    // One slide gives 1 + 0 and settings alone give 0 + 1, so both take "cambió". Comments alone
    // also total 1, but "los comentarios" is plural, so the flags for sections and comments force
    // "cambiaron".
    const isOne = slides.length + others.length === 1 && !sections && !comments;
    // The phrase was built in lower case from its articles, so it is capitalized here, where it
    // opens the sentence.
    return `${capitalize(changed)} ${isOne ? 'cambió' : 'cambiaron'} tanto en la carpeta como en la presentación compartida. Cuando los cambios de la presentación compartida lleguen a la carpeta, VelMora la vuelve a leer.`;
  },
  'edit.no-text': ({ id, slide }) => `El objeto ${id} de la diapositiva ${slide} no tiene texto.`,
  'edit.placeholder-filled': ({ id, slide }) =>
    `El marcador de posición ${id} de la diapositiva ${slide} tiene una imagen o un video. Quita la imagen o el video y llena después el marcador de posición con una gráfica o una tabla.`,
  'edit.world-position': () => 'El Mundo ilumina desde todas partes y no tiene posición.',
  'edit.no-axis-scale': ({ id }) => `El objeto ${id} no se puede escalar a lo largo de sus ejes.`,
  'edit.no-scale': ({ id }) => `El objeto ${id} no se puede escalar.`,
  'edit.web-video-rotation': () => 'Un video web no se puede girar.',
  'edit.not-web-video': ({ id }) => `El objeto ${id} no es un video web.`,
  'edit.not-media': ({ id }) => `El objeto ${id} no es una imagen, un video ni un objeto de audio.`,
  'edit.audio-replacement': () =>
    'Un audio solo se puede reemplazar por un archivo de audio. Una imagen o un video no se pueden reemplazar por un audio.',
  'edit.relink-type': () => 'Un archivo solo se puede volver a enlazar con un archivo del mismo tipo.',
  'edit.id-taken': ({ at, id }) => `"${at}": "${id}" ya está en uso.`,
  'edit.slide-exists': ({ slide }) => `La diapositiva "${slide}" ya existe.`,
  'edit.rescale-limit': ({ value, maximum, ...subject }) =>
    `${rescaledSubject(subject)} pasaría a ser ${measure(value)}, pero no puede ser mayor que ${measure(maximum)}.`,
  'edit.rescale-overflow': (subject) => `${rescaledSubject(subject)} pasaría a ser demasiado grande.`,
  'edit.group-scale-animated': ({ group, id }) =>
    `El grupo ${group} no se puede escalar porque el objeto ${id} cambia su estilo de texto o restablece un tamaño en su animación. Mantén presionada la tecla Mayús y arrastra una esquina para cambiar el tamaño del grupo sin escalarlo.`,
  'edit.rescale-minimum': ({ value, minimum, ...subject }) =>
    `${rescaledSubject(subject)} pasaría a ser ${measure(value)}, pero no puede ser menor que ${measure(minimum)}.`,
  'edit.keyframe-clash': ({ curve, time }) =>
    `Dos fotogramas clave de "${curve}" caerían en ${seconds(time)}. Sepáralos.`,
  'edit.other-presentation': ({ file, shared }) =>
    `Los archivos pertenecen a otra presentación. Su id es "${file}", no "${shared}".`,
  'edit.group-depth': ({ maximum }) => `Un grupo no puede tener más de ${maximum} niveles de profundidad.`,
  'edit.group-two': () => 'Para agrupar se necesitan al menos dos objetos.',
  'edit.group-siblings': () => 'Para agrupar, los objetos deben estar en el mismo grupo o fuera de todos los grupos.',
  'edit.group-parent-cycle': () => 'Un grupo no puede contenerse a sí mismo.',
  'edit.group-membership': ({ maximum }) =>
    `Un grupo no puede tener más de ${maximum} niveles de profundidad ni contenerse a sí mismo.`,
  'edit.root-only': ({ type }) =>
    `${ROOT_ONLY_TYPE_WORDS[type]} no ${type === 'world' || type === 'text' ? 'puede' : 'pueden'} pertenecer a un grupo.`,
  'edit.not-group': ({ id }) => `El objeto ${id} no es un grupo.`,
  'edit.not-table': ({ id }) => `El objeto ${id} no es una tabla.`,
  'edit.table-track-index': ({ axis, at, last }) =>
    `El índice de ${axis === 'row' ? 'fila' : 'columna'} ${at} está fuera de rango. Usa un índice del 0 al ${last}.`,
  'edit.table-last-track': ({ axis }) => `Una tabla necesita al menos una ${axis === 'row' ? 'fila' : 'columna'}.`,
  'edit.empty-group': () => 'Un grupo vacío no se puede mover, girar ni cambiar de tamaño.',
  'edit.proportional-group': () => 'Este grupo solo puede cambiar de tamaño de forma proporcional.',
  'edit.insert-fixed': ({ at, type }) =>
    type === 'camera'
      ? `"${at}" no puede ser una cámara. El patrón tiene la única cámara. Una diapositiva la cambia bajo "overrides".`
      : `"${at}" no puede ser un Mundo. El patrón tiene el único Mundo. Una diapositiva lo cambia bajo "overrides".`,
  'edit.replace-field': () => 'El texto de reemplazo no puede incluir un campo.',
  'edit.unclosed-fence': () =>
    'VelMora no puede hacer este cambio porque el texto dejaría un bloque de código abierto.',
  'edit.text-too-long': ({ limit }) =>
    `VelMora no puede aplicar este cambio. El Markdown del texto de un objeto o de las notas del presentador de una diapositiva puede tener como máximo ${groupedNumber(limit)} caracteres.`,
  'parent.not-spatial': ({ id }) =>
    `${id} no puede moverse con un objeto 3D porque no es un modelo, una luz, un receptor de sombras ni la cámara.`,
  'parent.invalid-target': ({ id }) => `${id} no es un modelo ni una luz con los que moverse.`,
  'parent.nodes-need-model': () => 'Solo un modelo tiene nodos con los que moverse.',
  'parent.cycle': ({ id, parent }) => `${id} no puede moverse con ${parent} porque ${parent} se mueve con ${id}.`,
  'parent.aim': ({ id, parent, model }) => {
    // When the model that aims is the chosen parent, the link is already plain and nothing is
    // added. Otherwise an extra sentence explains that the parent moves with that model. It brings
    // its own leading space, so leaving it out does not produce a double space.
    const between = model === parent ? '' : ` ${parent} se mueve con ${model}.`;
    // The advice names the model whose aim has to be removed, which can differ from the parent the
    // user picked; choosing another parent is the alternative.
    return `${id} no puede moverse con ${parent} porque ${model} apunta a ${id} o a un objeto que se mueve con ${id}.${between} Quita “Apuntar” de ${model} o elige otro padre.`;
  },
  'parent.no-size': ({ parent }) =>
    `Nada puede moverse con ${parent} aquí porque no tiene tamaño. Vuelve a intentarlo donde lo tenga.`,
  'parent.too-small': ({ id, parent }) =>
    `${id} no puede entrar en ${parent} porque ${parent} es demasiado pequeño aquí. Vuelve a intentarlo donde ${parent} sea más grande.`,
  'parent.past-range': () =>
    'VelMora no puede hacer este cambio. Para mantenerlo todo en su lugar, tendría que guardar un tamaño o una posición que ningún objeto puede tener.',
  'parent.too-large': ({ id, parent }) =>
    `${id} no puede salir de ${parent} porque ${parent} es demasiado grande aquí. Vuelve a intentarlo donde ${parent} sea más pequeño.`,
  'parent.rig-unreadable': ({ id }) => `VelMora no puede leer los nodos del archivo de modelo de ${id}.`,
  'parent.node-missing': ({ id, node }) => `${id} no tiene ningún nodo “${node}”.`,
  'parent.model-arriving': ({ id }) =>
    `El archivo de modelo de ${id} todavía se está descargando. Vuelve a intentarlo cuando se haya descargado.`,
  'slides.anchor-section': () => 'La diapositiva contigua debe estar en la sección de destino.',
  'slides.first-section': () =>
    'La primera sección no se puede quitar sola. Quítala con sus diapositivas o usa “Quitar todas las secciones”.',
  'slides.into-section': () => 'Cuando una presentación tiene secciones, todas las diapositivas deben estar en una.',
  'comment.invalid-text': ({ id, reply }) => {
    // Two questions decide the subject: whether it is a reply, and whether it has an id yet. A
    // known id takes the definite article and a missing one the indefinite, so a reply without an
    // id becomes "Una respuesta" and a comment with one "El comentario".
    const subject = reply ? (id ? 'La respuesta' : 'Una respuesta') : id ? 'El comentario' : 'Un comentario';
    // The quoted id appears under the same test that chose the definite article, so the two always
    // go together. The space sits inside the optional part to keep the sentence evenly spaced
    // without an id.
    return `${subject}${id ? ` "${id}"` : ''} no puede estar en blanco ni contener caracteres de control, salvo saltos de línea y tabuladores.`;
  },
  'comment.reopen-to-reply': () => 'Vuelve a abrir este hilo para responder.',
  'comment.thread-deleted': () => 'Este hilo se eliminó.',
  'comment.reply-deleted': () => 'Esta respuesta se eliminó.',
};

/** Objects that stand outside all groups. */
const ROOT_ONLY_TYPE_WORDS = {
  audio: 'Los objetos de audio',
  'web-video': 'Los videos web',
  model: 'Los modelos',
  light: 'Las luces',
  'shadow-catcher': 'Los receptores de sombras',
  floor: 'Los suelos',
  world: 'El Mundo',
  text: 'El texto 3D',
};

/** Looks that a group's objects can't take over when the group goes. */
const GROUP_LOOK_WORDS = {
  opacity: 'una opacidad inferior al 100%',
  blur: 'un difuminado',
  'blend-mode': 'un modo de fusión distinto de “Atravesar”',
  wipe: 'un barrido inferior al 100%',
  tilt: 'una inclinación',
  repeater: 'un repetidor',
};
