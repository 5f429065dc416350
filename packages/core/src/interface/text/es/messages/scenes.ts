/**
 * What a slide can’t draw as its files say, advice about its layout, links and repeaters.
 */
import { ownEntry } from '../../../../base/data/plain-data.ts';
import type { sceneMessages as english } from '../../../../messages/english/scenes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { lowerFirstWord } from '../../phrases.ts';
import { counted, groupedNumber, measure, list, quotedList, pluralWord } from '../phrases.ts';
import { placeWords, tableSubject, SHOW_STOP_SENTENCE } from './words.ts';

/**
 * Turns the facts of a slide problem into a Spanish sentence, with one function per message key.
 * The Pick type ties the keys to the English catalogue, so a key that is missing here or absent
 * there fails the type check. Each function takes the message's values. Those that carry a nested
 * reason also take word, which renders that reason in turn, so one message can end with or wrap
 * another. Counts, lists, measures and table names go through the shared phrase helpers. Functions
 * with several wordings build the sentence in parts and join them in the last return.
 */
export const sceneMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'scene.model-file': ({ id }) => `El modelo ${id} no tiene archivo de modelo.`,
  'scene.audio-file': ({ id }) => `El objeto de audio ${id} no tiene archivo de audio.`,
  'scene.web-video-url': ({ id }) => `El vídeo web ${id} no tiene URL.`,
  'scene.missing-text': ({ id, type }) => {
    // The article is part of the chosen words because gender differs: "La tabla" and "La figura",
    // but "El objeto de texto". A type other than table or shape gets the text object wording.
    const object = type === 'table' ? 'La tabla' : type === 'shape' ? 'La figura' : 'El objeto de texto';
    return `${object} ${id} no tiene texto.`;
  },
  'scene.text-style-undeclared': ({ style }) => `El patrón no tiene ningún estilo de texto "${style}".`,
  'scene.field-unknown': ({ name }) => `El campo "${name}" no existe y se muestra como está escrito.`,
  'scene.field-unresolved': ({ name }) => `El campo "${name}" no tiene valor y se muestra como está escrito.`,
  'scene.markdown-table': ({ id }) =>
    `En ${id}, VelMora muestra una tabla de Markdown como texto sin formato. Pasa las filas a una tabla.`,
  'scene.markdown-task-list': ({ id }) =>
    `En ${id}, VelMora muestra una casilla de lista de tareas, como "[ ]", como texto sin formato. Elimina todas las casillas.`,
  'scene.markdown-math': ({ id }) =>
    `En ${id}, VelMora muestra como texto sin formato las fórmulas escritas entre signos $. Elimina los signos $ y pasa el contenido a una fórmula LaTeX.`,
  'scene.extra-table-lengths': ({ count, tracks }) =>
    tracks === 'columns'
      ? `La tabla tiene ${counted(count, 'columna', 'columnas')}. Las anchuras de columna que sobran se ignoran.`
      : `La tabla tiene ${counted(count, 'fila', 'filas')}. Las alturas mínimas de fila que sobran se ignoran.`,
  'scene.color-needs-svg': ({ id }) => `La imagen ${id} no es un dibujo SVG. Su color no se aplica.`,
  'scene.role-undeclared': ({ role }) => `El esquema no tiene ningún rol de color "${role}".`,
  'scene.literal-color-role': ({ value, role }) =>
    `"${value}" es el color "${role}" del esquema. Usa "${role}" si el color debe cambiar con el tema.`,
  'scene.literal-own-text-size': ({ style, size }) =>
    `El estilo de texto "${style}" ya fija el tamaño de letra en ${size}. Quita "font-size" para que el tamaño cambie con el tema.`,
  'scene.3d-parent': ({ id, parent, kind }) =>
    `${id} no puede moverse con ${parent}. Solo un modelo o una luz ${placeWords(kind)} puede ser el superior de otro objeto.`,
  'scene.3d-parent-cycle': ({ id, parent }) =>
    `${id} y su superior ${parent} forman un ciclo. ${id} se mueve por su cuenta.`,
  'scene.aim-cycle': ({ id, target }) => `El modelo ${id} no puede apuntar a ${target}. ${target} se mueve con él.`,
  'scene.aim-target': ({ id, target, kind }) =>
    `El modelo ${id} solo puede apuntar a un modelo, una luz o la cámara ${placeWords(kind)}, no a ${target}.`,
  'scene.aim-node': ({ id, node }) =>
    `El modelo ${id} no tiene ningún nodo “${node}”. La restricción “Apuntar” de ese nodo no tiene efecto.`,
  'scene.aim-target-node': ({ target, node, id }) =>
    `${target} no tiene ningún nodo “${node}”. El modelo ${id} apunta a ${target} en conjunto.`,
  'scene.position-target': ({ target, kind }) =>
    `La cámara solo puede seguir a un modelo o una luz ${placeWords(kind)}, no a ${target}.`,
  'scene.position-target-node': ({ target, node }) =>
    `${target} no tiene ningún nodo “${node}”. La cámara sigue a ${target} en conjunto.`,
  'scene.parent-node': ({ parent, node, id }) =>
    `${parent} no tiene ningún nodo “${node}”. ${id} se mueve con ${parent} en conjunto.`,
  'scene.override-uninherited': ({ id, kind }) =>
    `${id} no es un objeto heredado ${placeWords(kind)}. Su cambio se conserva pero se ignora.`,
  'scene.removal-kept': ({ id, kept }) =>
    `${id} es ${kept === 'camera' ? 'la cámara' : 'el Mundo'} del patrón y no se puede quitar. Su cambio se conserva pero se ignora.`,
  'scene.override-glb': ({ id }) => `El archivo que cambia ${id} se ignora porque no es un GLB.`,
  'scene.override-audio': ({ id }) => `El archivo que cambia ${id} se ignora porque no es un audio compatible.`,
  'scene.override-media': ({ id }) =>
    `El archivo que cambia ${id} se ignora porque no es una imagen ni un vídeo compatible.`,
  'scene.override-not-media': ({ id }) => `${id} no es un objeto multimedia. El archivo que lo cambia se ignora.`,
  'scene.override-fill-type': ({ id }) =>
    `${id} no es un marcador de posición de imagen, vídeo, gráfica o tabla. El tipo que lo cambia se ignora.`,
  'scene.override-web-video': ({ id }) => `La "url" que cambia ${id} se ignora porque no es un vídeo web compatible.`,
  'scene.override-not-web-video': ({ id }) => `${id} no es un vídeo web. La "url" que lo cambia se ignora.`,
  'scene.override-with-url': ({ key, id }) => `"${key}" en el vídeo web ${id} se ignora. Cámbialo junto con "url".`,
  'scene.override-property': ({ key, type, id }) =>
    `"${key}" se ignora porque el objeto ${id} de tipo ${type} no tiene esa clave.`,
  'scene.override-invalid': ({ key, id, reason }, word) =>
    `"${key}" en ${id} no es válido y se ignora. ${word(reason)}`,
  'scene.retype-failed': ({ id, type, reason }, word) =>
    `${id} no ha podido convertirse en ${RETYPE_TARGET_WORDS[type]}. ${word(reason)}`,
  'scene.in-object': ({ id, reason }, word) => `Objeto ${id}: ${lowerFirstWord(reason, word(reason))}`,
  'scene.table-cell-limit': ({ rows, columns, shownRows, shownColumns, maximum, ...table }) => {
    // One row drops the numeral and takes the singular, "su primera fila"; any other count reads
    // like "sus primeras 5 filas". The phrase has no verb, so both branches of the next step can
    // use it.
    const firstRows = shownRows === 1 ? 'su primera fila' : `sus primeras ${groupedNumber(shownRows)} filas`;
    // Cut columns decide the wording. With 12 columns of which 10 are shown, and 5 rows shown, it
    // reads "las primeras 10 columnas de sus primeras 5 filas". When no column is cut, only the
    // rows are named, and the verb has to agree with them: "muestra su primera fila" but "muestran
    // sus primeras 5 filas".
    const shown =
      shownColumns < columns
        ? `Solo se muestran las primeras ${groupedNumber(shownColumns)} columnas de ${firstRows}.`
        : `Solo se ${shownRows === 1 ? 'muestra' : 'muestran'} ${firstRows}.`;
    // The same key serves charts and tables, because type travels in the rest object. A type other
    // than chart gets the table advice.
    const advice =
      table.type === 'chart'
        ? 'Quita filas o columnas para mostrar toda la gráfica.'
        : 'Elimina filas o columnas para mostrar toda la tabla.';
    // The cell count is worked out here from the full size, not the shown size: 30 rows by 40
    // columns give 1200 cells to compare with the maximum. The row and column values were taken
    // out of the parameters, so tableSubject receives just what remains, which names the table or
    // chart.
    return `${tableSubject(table)} tiene ${groupedNumber(rows * columns)} celdas, pero puede tener como máximo ${groupedNumber(maximum)}. ${shown} ${advice}`;
  },
  'scene.area-point-limit': ({ series, shownSeries, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })} solo muestra las primeras ${groupedNumber(shownSeries)} de ${groupedNumber(series)} series porque cruzan el cero en demasiados sitios. Quita columnas para mostrar toda la gráfica.`,
  'scene.chart-cell-no-value': ({ words, row, column, others, example, ...chart }) => {
    // The chart messages hand tableSubject the values left after destructuring, plus a type.
    // Because type is written after the spread, "chart" wins over a type that the values might
    // carry. The cell's own words are quoted as received, so the author can find them in the data.
    const cell = `${tableSubject({ ...chart, type: 'chart' })} no puede usar como número "${words}" en la fila ${row}, columna ${column}.`;
    // Counts the other cells with the same problem, not this one, so 1 means two bad cells in
    // total. The leading space belongs to the sentence: when the sentence is left out, no double
    // space remains. The text is built for zero too, but the return below doesn't use it then.
    const alike =
      others === 1
        ? ' Otra celda tiene el mismo problema.'
        : ` Otras ${groupedNumber(others)} celdas tienen el mismo problema.`;
    // An example, when there is one, shows this very number rewritten. Without one, or with an
    // empty one, the advice falls back to the general rule for numbers in Markdown: a point for
    // decimals and no separator between thousands.
    const advice = example
      ? `Vuelve a escribir el número como ${example}.`
      : 'En el Markdown, escribe los números con un punto para los decimales y nada entre los millares, como en 1500.3.';
    // With others at 0 the result is the cell sentence, one space and the advice. With others at
    // 3, " Otras 3 celdas tienen el mismo problema." goes in between and brings its own space.
    return `${cell}${others > 0 ? alike : ''} ${advice}`;
  },
  'scene.chart-cell-scale': ({ words, row, column, other, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })} dibuja "${words}", en la fila ${row}, columna ${column}, a la misma escala que "${other}". Escribe todos los números de la misma forma y en la misma unidad.`,
  'scene.chart-without-numbers': (chart) =>
    `${tableSubject({ ...chart, type: 'chart' })} no tiene números. Escríbelos en sus datos.`,
  'scene.chart-cell-loss': ({ words, row, column, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })} no tiene ningún sector para "${words}" en la fila ${row}, columna ${column}, porque un sector no puede mostrar una pérdida. Elige otro tipo de gráfica para mostrarla.`,
  'scene.effect-size-limit': ({ place, id, step, effect, value, maximum }) => {
    // Blur is the one effect tested for, so another effect is worded as a shadow. The flag is used
    // twice, for the subject and for the closing advice, which keeps both about the same effect.
    const isBlur = effect === 'blur';
    // A missing id counts as the background image, whatever the place says, so the sentence can't
    // name an undefined object. The phrase starts in lower case because it follows "Con este
    // tamaño de diapositiva,".
    const thing = `${isBlur ? 'el desenfoque' : 'el tamaño de la sombra'} ${place === 'background' || !id ? 'de la imagen de fondo' : `del objeto ${id}`}`;
    // Tells the author where to look for the value. A start value is called "valor inicial"; other
    // places read "está fijado en". The step is added just when the place is a step and its number
    // is present: place "step" with step 3 ends in "en el paso 3", while a background value gets
    // no ending.
    const setting =
      place === 'start'
        ? `tiene un valor inicial de ${measure(value)}`
        : `está fijado en ${measure(value)}${place === 'step' && step ? ` en el paso ${step}` : ''}`;
    // Gives two sizes: the one that was set, inside setting, and the maximum at which it is drawn.
    // The opening words matter because the advice offers two ways out, a smaller effect or a
    // larger slide.
    return `Con este tamaño de diapositiva, ${thing} ${setting}, pero se dibuja a ${measure(maximum)}. Reduce ${isBlur ? 'el desenfoque' : 'la sombra'} o agranda la diapositiva.`;
  },
  'scene.not-on-slide': ({ id }) => `${id} no es un objeto de esta diapositiva.`,
  'scene.object-count-limit': ({ limit }) =>
    `En una diapositiva caben ${groupedNumber(limit)} objetos de repetidores y gráficas. Este cambio necesitaría más.`,
  'scene.object-count-left-out': ({ id, limit }) =>
    `El objeto ${id} no crea copias porque en una diapositiva solo caben ${groupedNumber(limit)} objetos de repetidores y gráficas. Crea menos copias en esta diapositiva.`,
  'scene.own-collision': ({ id }) =>
    `El objeto "${id}" de la diapositiva no se dibuja porque un objeto heredado tiene el mismo id.`,
  'scene.text-mask': ({ id }) =>
    `La figura ${id} no puede ser una máscara porque tiene texto. Una máscara es un trazado o una figura sin texto.`,
  'scene.root-mask': ({ id }) =>
    `${id} no recorta nada porque no está en un grupo. Una máscara recorta los objetos que la siguen en su grupo.`,
  'scene.text-block-missing': ({ id, slide }) =>
    `El archivo .md no tiene palabras para ${id} en la diapositiva ${slide}. El objeto no muestra ninguna.`,
  'scene.text-block-theme': ({ id, slide }) =>
    `El bloque de texto ${id} en la diapositiva ${slide} nombra un objeto que muestra las palabras del propio tema. Edítalas en la disposición o el patrón.`,
  'scene.text-block-unbound': ({ id, slide, placeholders }) => {
    // This part holds for every unmatched block and is a complete message by itself. The
    // placeholders of the layout are a hint added after it.
    const ignored = `El bloque de texto "${id}" no nombra ningún objeto de texto en la diapositiva ${slide}. El bloque se conserva pero se ignora.`;
    // Returns early when the layout offers no placeholder, since the hint below would otherwise
    // end in an empty list.
    if (placeholders.length === 0) return ignored;
    // At least one placeholder exists here, so the count only chooses between singular and plural.
    // Noun, article and verb all change together: "El marcador … es" or "Los marcadores … son".
    return `${ignored} ${placeholders.length === 1 ? 'El marcador de posición de la disposición es' : 'Los marcadores de posición de la disposición son'} ${list(placeholders)}.`;
  },
  'scene.text-in-default-box': ({ id, layout, placeholders }) => {
    // If the layout has empty placeholders, the words can move to one of them. The list is joined
    // as a disjunction because the words go under one id, not under each. With no placeholder to
    // offer, the advice is to make a new id and give it a text object in the slide's velc part.
    const advice =
      placeholders.length > 0
        ? `Ponlas bajo el marcador de posición vacío ${list(placeholders, 'disjunction')}.`
        : 'Ponlas bajo un id nuevo y añade un objeto de texto con ese id a la parte velc de la diapositiva.';
    // The id appears twice on purpose: first as the block whose words are shown, then as the
    // placeholder that the layout lacks. That mismatch is why the words land in the master's
    // default text box.
    return `Las palabras de "${id}" se muestran en el cuadro de texto por omisión del patrón porque la disposición "${layout}" no tiene ningún marcador de posición de texto "${id}". ${advice}`;
  },
  'scene.group-order': () => 'Los objetos de un grupo se han movido juntos en el orden de atrás hacia delante.',
  'scene.group-root': ({ id, reason, depth }) => {
    // Each branch is a predicate without a subject, because the return puts "El objeto" and the id
    // before it. The depth value is worded for the depth reason alone: a depth of 8 gives "está
    // dentro de más de 8 grupos". A reason other than depth or cycle reads as an invalid parent,
    // so a new reason needs its own branch to be told apart.
    const because =
      reason === 'depth'
        ? `está dentro de más de ${depth} grupos`
        : reason === 'cycle'
          ? 'está en grupos que se contienen unos a otros'
          : 'tiene un superior no válido';
    // The outcome is the same for every reason: the object is placed outside all groups. For that
    // reason it stands here once and not in the branches.
    return `El objeto ${id} ${because}. VelMora lo coloca fuera de todos los grupos.`;
  },
  'scene.order-unknown': ({ id, kind }) => `"${id}" en "objects" se ignora porque no es un objeto ${placeWords(kind)}.`,
  'scene.line-plane': ({ id, target, tilted }) => {
    // All three clauses are built and one is picked by tilted, which says which end leans with its
    // group. Each clause must read on from "no se dibuja porque". The "line" clause has no subject
    // of its own, since the line is already the subject of the sentence; the other two name
    // theirs. With "both", the trouble is that the groups differ, not that they tilt.
    const because = {
      target: `${target} se inclina con su grupo y la línea no`,
      line: `se inclina con su grupo y ${target} no`,
      both: `la línea y ${target} se inclinan con grupos distintos`,
    };
    // The lookup has no fallback, so each value that tilted can take must have an entry in the map
    // above.
    return `La línea ${id} no se dibuja porque ${because[tilted]}.`;
  },
  'scene.line-target': ({ id, target, kind }) =>
    `La línea ${id} no se dibuja porque no puede unirse a ${target} ${placeWords(kind)}.`,
  'scene.link-inactive': ({ reason }, word) => `${word(reason)} El enlace se conserva pero está inactivo.`,
  'scene.link-slide-unknown': ({ slide }) =>
    `La diapositiva "${slide}" no está en esta presentación. El enlace se conserva pero está inactivo.`,
  'scene.text-motion': ({ id, property }) =>
    `El objeto ${id} no tiene texto. Solo un objeto de texto o una figura con texto puede tener "${property}".`,
  'scene.path-delivery': ({ id }) =>
    `El texto ${id} va en una sola línea sobre un trazado. Su “Secuencia” no puede ser “Por párrafo”.`,
  'scene.path-extrusion': ({ id }) => `VelMora no puede crear el texto ${id} en 3D porque el texto sigue un trazado.`,
  'scene.picture-out-of-date': ({ id }) =>
    `${id} tiene una imagen desactualizada. Selecciónalo y luego elige “Renderizar”.`,
  'scene.picture-not-rendered': ({ id }) => `${id} aún no tiene imagen. Selecciónalo y luego elige “Renderizar”.`,
  'scene.picture-code-prompt-key': ({ id, key }) =>
    `La imagen ${id} no puede usar "${key}" porque está hecha con código.`,
  'scene.picture-fingerprint-alone': ({ id }) => `La imagen ${id} no puede usar "built-from" porque no tiene código.`,
  'scene.picture-code-backslash': ({ id, commands }) =>
    `En el código de la imagen ${id}, ${quotedList(commands)} ${pluralWord(commands.length, 'ha perdido la barra invertida', 'han perdido las barras invertidas')}. Elige “Editar…” en la pestaña Multimedia y luego “Actualizar”.`,
  'scene.loops-misaligned': ({ ids }) =>
    `${SHOW_STOP_SENTENCE} Los bucles de ${list(ids)} no coinciden. Cambia el “Inicio del bucle” de uno de los pasos.`,
  'scene.loops-misaligned-followed': ({ ids, others = [] }) => {
    // The followed ids are joined once and used in two sentences, so the name in the diagnosis and
    // the name in the advice can't drift apart.
    const followed = list(ids);
    // Number agreement for the followed objects. The count of others is tested separately below,
    // because the two lists vary independently.
    const isOne = ids.length === 1;
    // With no others, which is also the default when the value is left out, the fault lies in the
    // action's own duration, which the show can't loop. Otherwise the actions clash with other
    // loops. Two followed ids and one other give "Sus acciones no coinciden con el bucle de",
    // followed by that other.
    const actions =
      others.length === 0
        ? `${isOne ? 'Su acción tiene una duración' : 'Sus acciones tienen duraciones'} que el pase no puede repetir en bucle.`
        : `${isOne ? 'Su acción no coincide' : 'Sus acciones no coinciden'} con ${others.length === 1 ? 'el bucle' : 'los bucles'} de ${list(others)}.`;
    // The sentences run from effect to remedy: the shared show-stop sentence, whom the camera
    // follows, what fails to fit, and the setting to change. The remedy names the followed
    // objects, not the others, even when the clash is with the others' loops.
    return `${SHOW_STOP_SENTENCE} La cámara sigue a ${followed}. ${actions} Cambia la “Escala del clip” de ${followed}.`;
  },
  'scene.travel-in-loop': ({ ids }) => {
    // The verb must agree with the list of ids that the return puts before it, so the whole
    // predicate is chosen by count. The plural also says "cada modelo", because each action
    // follows the distance of its own model.
    const action =
      ids.length === 1
        ? 'reproduce una acción cuya velocidad sigue la distancia que recorre el modelo'
        : 'reproducen acciones cuya velocidad sigue la distancia que recorre cada modelo';
    // The ids are listed twice with different joins. The first list is the subject of the verb
    // above. The second is a disjunction, because a step needs the change as soon as its loop
    // moves one of these models, not only when it moves all of them.
    return `${SHOW_STOP_SENTENCE} ${list(ids)} ${action}. Borra el “Inicio del bucle” de cada paso cuyo bucle mueve ${list(ids, 'disjunction')}.`;
  },
  'scene.camera-spring-unsettled': () =>
    `${SHOW_STOP_SENTENCE} El resorte de la cámara tarda demasiado en asentarse. Acorta la “Respuesta” del resorte.`,
  'layout.slide-gone': () => 'La diapositiva ya no está en la presentación.',
  'layout.own-background': () =>
    'Una diapositiva con fondo propio no puede convertirse en disposición. Las disposiciones usan el fondo del tema.',
  'layout.contrast': ({ id, ratio, required }) =>
    `El texto de ${id} tiene un contraste de ${measure(ratio)}:1 y necesita ${measure(required)}:1.`,
  'layout.enlarged': ({ id, scale, poster }) =>
    `${poster ? 'La portada de' : 'La imagen'} ${id} se muestra a ${measure(scale)}× su resolución.`,
  'layout.alt-text': ({ id, type }) =>
    `${ownEntry(ALT_TEXT_TYPE_WORDS, type) ?? 'El modelo 3D'} ${id} necesita texto alternativo.`,
  'layout.values-without-room': ({ id }) =>
    `Algunos valores de ${id} no tienen espacio. Agranda la gráfica o reduce su texto.`,
  'layout.rows-without-room': ({ id }) =>
    `${id} tiene demasiadas filas y tapa el texto de abajo. Elimina filas o reparte la tabla en dos diapositivas.`,
  'layout.right-to-left-path': ({ id }) =>
    `En un enlace de visualización, Safari y todos los navegadores del iPhone y el iPad muestran desordenadas las letras escritas de derecha a izquierda de ${id} porque el texto sigue un trazado.`,
  'layout.text-direction': ({ id, direction }) =>
    direction === 'rtl'
      ? `El texto de ${id} se escribe de derecha a izquierda, pero su “Dirección del texto” es “De izquierda a derecha”. Cámbiala a “De derecha a izquierda” en la pestaña Texto.`
      : `El texto de ${id} se escribe de izquierda a derecha, pero su “Dirección del texto” es “De derecha a izquierda”. Cámbiala a “De izquierda a derecha” en la pestaña Texto.`,
  'link.destination': () => 'Un enlace necesita un destino sin espacios ni caracteres de control.',
  'link.slide-id': () => 'Un enlace a una diapositiva necesita el id de una diapositiva, como "intro".',
  'link.webpage': () => 'Un enlace a una página web necesita una URL completa que empiece por http:// o https://.',
  'link.contact': () => 'Un enlace de correo o de teléfono necesita un destino.',
  'link.protocol': () => 'Los destinos compatibles son http, https, mailto, tel y slide.',
  'link.scheme': () =>
    'Un enlace necesita "slide:" y el id de una diapositiva, como "slide:intro", o una URL completa, como "https://example.com".',
  'link.url': () => 'El destino del enlace no es una URL válida.',
  'repeater.shape-text': ({ id }) => `Un repetidor no puede copiar la figura ${id} porque tiene texto.`,
  'repeater.type': ({ type, id }) =>
    `Un repetidor no puede copiar ${id}, un objeto de tipo ${type}. Solo copia trazados, figuras, iconos, imágenes, grupos y gráficas.`,
  'repeater.line-outside': ({ id, target }) =>
    `${id} está unida a ${target}, fuera del grupo. Una línea de un grupo repetido solo puede unirse a objetos del mismo grupo.`,
  'repeater.member': ({ id, type }) => {
    // A shape can be in a repeated group, so its text is named as the problem. For another object
    // the type itself is the problem, and it is shown as received.
    const problem =
      type === 'shape'
        ? `La figura ${id} tiene texto.`
        : `Un grupo repetido no puede contener ${id}, un objeto de tipo ${type}.`;
    // The rule follows either problem. It differs from the list in 'repeater.type': lines are
    // allowed inside a repeated group, though a repeater's own list of what it copies doesn't name
    // them. Change the two lists separately.
    return `${problem} Un grupo repetido solo puede contener trazados, figuras sin texto, iconos, imágenes, líneas, grupos y gráficas.`;
  },
};

/**
 * Words for the new type, with the indefinite article that "convertirse en" needs. The constant
 * stands below the messages that read it, which works because they read it when called, after the
 * module has loaded. The lookup has no fallback, so a further target type needs an entry here.
 */
const RETYPE_TARGET_WORDS = { image: 'una imagen', video: 'un vídeo', chart: 'una gráfica', table: 'una tabla' };

/**
 * Subjects that open the alt text message, each with its definite article. The lookup goes through
 * ownEntry, and a type without an entry is called "El modelo 3D". A new type that needs alt text
 * must therefore be added here, or its message will speak of a 3D model.
 */
const ALT_TEXT_TYPE_WORDS: Readonly<Record<string, string>> = {
  image: 'La imagen',
  video: 'El vídeo',
  icon: 'El icono',
  chart: 'La gráfica',
};
