/**
 * Reading and writing the files of a presentation.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { fileMessages as english } from '../../../../messages/english/files.ts';
import { capitalize, quotedKeyList } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { lowerFirstWord } from '../../phrases.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { groupedNumber, counted, quotedList, expectedValues } from '../phrases.ts';
import { textBlockWords } from './words.ts';

/**
 * Nouns for the 'file.media-type' sentence, placed after "un archivo de", so they carry no
 * article: type "image" gives "debe ser un archivo de imagen compatible". The lookup ends in "??
 * type", so a type with no entry here is printed as its own raw key instead of "undefined". The
 * index type is plain string, so the compiler won't report a media type that has no noun; add one
 * here whenever a new type can reach that message.
 */
const MEDIA_KIND_NOUNS: Readonly<Record<string, string>> = { image: 'imagen', video: 'vídeo', audio: 'audio' };

/**
 * Sentence parts chosen by the kind of file, shared by 'file.newer-minor-content', which takes
 * only the subject, and 'file.newer-format', which takes both. The subject is capitalized because
 * it opens the sentence. The ending of "open" has to agree in gender with the noun in "subject":
 * "presentación" and "disposición" are feminine and take "abrirla", while "patrón", "archivo" and
 * "paquete" are masculine and take "abrirlo". Keys are matched exactly, including the space in
 * 'styles file' and 'theme package'.
 */
const NEWER_FORMAT_SUBJECTS: Readonly<Record<string, { readonly subject: string; readonly open: string }>> = {
  presentation: { subject: 'Esta presentación', open: 'abrirla' },
  layout: { subject: 'Esta disposición', open: 'abrirla' },
  master: { subject: 'Este patrón', open: 'abrirlo' },
  'styles file': { subject: 'Este archivo de estilos', open: 'abrirlo' },
  'theme package': { subject: 'Este paquete de tema', open: 'abrirlo' },
};
/**
 * Stands in for a kind that has no entry in NEWER_FORMAT_SUBJECTS, so a new kind still gives a
 * grammatical, if less specific, sentence. It has the same two parts as the entries, and both
 * messages fall back to it as a whole, so its masculine subject and "abrirlo" stay together.
 */
const OTHER_FILE = { subject: 'Este archivo', open: 'abrirlo' };

/**
 * Builds a table from message id to a function that writes the Spanish sentence; no sentence is
 * written until its function is called. That delay lets entries read TRANSITION_KEY_WORDS and
 * FILE_KIND_WORDS, constants declared further down, which couldn't be read while the module is
 * still loading. The Pick return type ties the ids to the English table, so a missing or extra id
 * is a type error. Messages that wrap other messages take a second argument, "word", which turns a
 * nested reason into text. The outer "words" serves only 'file.unsupported-drive';
 * 'file.light-type' has its own value of that name.
 */
export const fileMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'file.read-only': ({ file }) => `${file} es de solo lectura. Permite la escritura e inténtalo de nuevo.`,
  'file.changed-while-copied': ({ file }) => `“${file}” ha cambiado mientras se copiaba. Inténtalo de nuevo.`,
  'file.file-location': ({ file }) =>
    `"${file}" debe ser un archivo de la carpeta media o generated de la presentación.`,
  'file.type': () => '"type" debe ser "presentation".',
  'file.slide-map': () => '"slides" debe ser un registro con cada diapositiva bajo su id.',
  'file.slide-id': ({ id }) => `Para identificar una diapositiva, "${id}" debe ser un id, como "title-card".`,
  'file.layout-key': ({ at }) => `"${at}.layout" debe ser una clave de disposición.`,
  'file.comments-object': () => '"comments" debe ser un registro.',
  'file.steps-array': ({ at }) => `"${at}" debe ser una lista de pasos.`,
  'file.object-id': ({ id }) => `Para identificar un objeto, "${id}" debe ser un id, como "title-card".`,
  'file.override-type': ({ at }) =>
    `"${at}" cambia un objeto heredado y no puede darle un tipo. Pon los objetos nuevos en "objects".`,
  'file.override-fill': ({ at }) =>
    `"${at}" no puede tener "file" y "type" a la vez. Quita "type" para mostrar el archivo, o "file" para mostrar una gráfica o una tabla.`,
  'file.override-fill-type': ({ at }) =>
    `En "${at}", "type" debe ser "chart" o "table". Para mostrar una imagen o un vídeo, quita "type" y usa "file".`,
  'file.objects-array': ({ at }) => `"${at}" debe ser una lista de objetos ordenados de atrás hacia delante.`,
  'file.uninherited-order-id': ({ at, id }) => `"${at}" nombra "${id}", pero aquí no se hereda ningún objeto.`,
  'file.object-entry': ({ at }) => `"${at}" debe ser el registro de un objeto o el id de un objeto heredado.`,
  'file.object-repeated': ({ id, at }) => `El objeto "${id}" aparece más de una vez en "${at}".`,
  'file.object-owned-and-overridden': ({ id }) => `El objeto "${id}" aparece tanto en "overrides" como en "objects".`,
  'file.inherited-change': () => 'Los cambios de un objeto heredado van en "overrides".',
  'file.own-camera': () =>
    'Una diapositiva no puede tener "type": "camera". Cambia la cámara del patrón en los "overrides" de la diapositiva.',
  'file.own-world': () =>
    'Una diapositiva no puede tener "type": "world". Cambia el Mundo del patrón en los "overrides" de la diapositiva.',
  'file.generation-in-theme': ({ id }) =>
    `El objeto ${id} registra cómo se hizo su imagen. Un tema solo puede tener la imagen terminada.`,
  'file.text-model-in-theme': ({ id }) =>
    `El objeto ${id} tiene un modelo 3D de su texto. Solo el texto de una diapositiva puede tener uno.`,
  'file.placeholder-boolean': ({ at }) => `"${at}.placeholder" debe ser true o false.`,
  'file.placeholder-layout': ({ at }) => `"${at}.placeholder-layout" debe ser una clave de disposición.`,
  'file.theme-path': ({ at }) =>
    `"${at}" debe ser la ruta de un archivo de la carpeta del tema que no esté oculto, no sea manifest.json ni esté en las carpetas previews o example.`,
  'file.master-placeholder': ({ id }) =>
    `El objeto ${id} es un marcador de posición. Solo una disposición puede tener marcadores de posición.`,
  'file.placeholder-type': ({ id }) =>
    `El objeto ${id} es un marcador de posición. Su tipo debe ser text, image, video, chart o table.`,
  'file.placeholder-single-file': ({ at }) =>
    `"${at}.file" es la muestra de un marcador de posición. Debe ser un solo archivo.`,
  'file.id-mismatch': () =>
    'El valor de "id" en la cabecera del archivo .md es distinto del que hay en el archivo .velc.',
  'file.slide-marker-repeated': ({ id }) => `El archivo .md tiene más de una marca para la diapositiva "${id}".`,
  'file.slide-missing': ({ id }) =>
    `El archivo .md tiene una marca para la diapositiva "${id}", pero esa diapositiva no está en el archivo .velc.`,
  'file.slide-marker-missing': ({ id }) =>
    `El archivo .velc tiene la diapositiva "${id}", pero el archivo .md no tiene ninguna marca para ella.`,
  'file.notes-repeated': ({ id }) => `El archivo .md tiene más de un bloque de notas para la diapositiva "${id}".`,
  'file.text-block-repeated': ({ object, slide }) =>
    `El archivo .md tiene más de un bloque <!-- text: ${object} --> para la diapositiva "${slide}".`,
  'file.paragraph-id-repeated': ({ name, id }) =>
    `Un párrafo del bloque de texto "${name}" repite el id "${id}" de uno anterior. Se lee como un párrafo nuevo.`,
  'file.paragraph-id-misspelled': ({ comment, name }) =>
    `"${comment}" en el bloque de texto "${name}" se lee como una nota, no como el id de un párrafo. El id de un párrafo va al final de su última línea, como en <!-- id: k3x9a2 -->. Un id empieza por una letra minúscula y sigue con letras minúsculas y dígitos, con guiones sueltos entre ellos.`,
  'file.paragraph-id-later': ({ id, name }) =>
    `El id "${id}" en el bloque de texto "${name}" está en un párrafo posterior de un elemento de lista. Ningún paso puede nombrarlo ahí. El id de un elemento de lista va al final de su primer párrafo.`,
  'file.span-key-unknown': ({ block, name, key }) =>
    `Un fragmento ${textBlockWords(block, name)} tiene "${key}". VelMora ignora esa clave porque un fragmento solo puede tener "color", "font-weight" y "font-style".`,
  'file.span-value-invalid': ({ block, name, key, value }) =>
    `Un fragmento ${textBlockWords(block, name)} tiene "${key}" con el valor "${value}". VelMora ignora ese valor porque ${spanRule(key)}`,
  'file.span-key-repeated': ({ block, name, key }) =>
    `Un fragmento ${textBlockWords(block, name)} tiene "${key}" más de una vez. VelMora solo tiene en cuenta la primera.`,
  'file.media-type': ({ at, type, file }) =>
    `"${at}" debe ser un archivo de ${MEDIA_KIND_NOUNS[type] ?? type} compatible, no "${file}".`,
  'file.media-file': ({ file }) => `El archivo "${file}" no es una imagen, un vídeo, un archivo de audio ni un GLB.`,
  'file.media-required': ({ type }) => `Un objeto de tipo ${type} necesita un archivo.`,
  'file.key-drawn-without': ({ key, object }) => {
    // The key that is absent decides both the noun and the consequence, because the object's type
    // isn't passed in: "icon" implies an icon, "file" a video, and anything else a shape. For key
    // "icon" and object "logo" the result starts with: El icono "logo" no muestra ningún dibujo.
    if (key === 'icon') return `El icono "${object}" no muestra ningún dibujo porque no tiene "icon".`;
    // "file" is taken to mean a video here, so the sentence speaks of an empty picture. An object
    // of another type that lacks "file" needs a different message, such as 'file.media-required',
    // which names the type it is given.
    if (key === 'file') return `El vídeo "${object}" muestra una imagen vacía porque no tiene "file".`;
    // Reached for every key other than "icon" and "file", without testing for "shape-type". A
    // further key added to this message needs its own branch above, or it would be reported as a
    // shape drawn as a rectangle.
    return `La figura "${object}" es un rectángulo porque no tiene "shape-type".`;
  },
  'file.model-file-required': () => 'Un modelo necesita un archivo GLB.',
  'file.model-file-type': ({ file }) => `El archivo de un modelo debe ser un GLB, no "${file}".`,
  'file.web-video-url': ({ at }) => `"${at}" debe ser la URL de un vídeo de YouTube o Vimeo.`,
  'file.object-type': () =>
    'El tipo de un objeto debe ser "text", "table", "image", "video", "audio", "web-video", "shape", "path", "icon", "line", "group", "chart", "camera", "model", "light", "shadow-catcher", "floor" o "world".',
  'file.camera-elsewhere': ({ id }) => `El id de una cámara debe ser "camera", no "${id}".`,
  'file.camera-id-taken': ({ type }) => `Solo la cámara puede tener el id "camera", no un objeto de tipo ${type}.`,
  'file.world-elsewhere': ({ id }) => `El id del Mundo debe ser "world", no "${id}".`,
  'file.world-id-taken': ({ type }) => `Solo el Mundo puede tener el id "world", no un objeto de tipo ${type}.`,
  'file.parent-id': () => '"parent" debe ser el id de un objeto.',
  'file.3d-position': () => 'Un modelo, una luz o un receptor de sombras necesita "position": { x, y, z }.',
  'file.floor-parent': () => 'Un suelo no puede tener un superior.',
  'file.floor-position': ({ at }) => `"${at}": un suelo solo se mueve arriba y abajo, a lo largo de "y".`,
  'file.light-key': ({ at, key, type }) =>
    at ? `"${at}.${key}" no es una clave de las luces ${type}.` : `"${key}" no es una clave de las luces ${type}.`,
  'file.shape-key': ({ at, key, kind }) =>
    at ? `"${at}.${key}" no es una clave de las figuras ${kind}.` : `"${key}" no es una clave de las figuras ${kind}.`,
  'file.object-key': ({ at, key, type }) =>
    at ? `"${at}.${key}" no es una clave de los objetos ${type}.` : `"${key}" no es una clave de los objetos ${type}.`,
  'file.frame-height-auto-size': ({ at }) =>
    `"${at}" no puede tener una altura. "auto-size" aumenta la altura del cuadro para que quepa el texto, a no ser que el cuadro tenga un "text-path".`,
  'file.frame-width-auto-size': ({ at }) =>
    `"${at}" no puede tener una anchura. "auto-size" aumenta la anchura del cuadro para que quepa el texto, a no ser que el cuadro tenga un "text-path" o un "column-count" de 2 o más.`,
  'file.frame-height-table': ({ at }) =>
    `"${at}" no puede tener una altura. Las filas de una tabla determinan su altura.`,
  'file.frame-width-table': ({ at }) =>
    `"${at}" no puede tener una anchura. Las columnas de una tabla determinan su anchura.`,
  'file.light-intensity': ({ at, type }) => {
    // Written with a lowercase first letter because it may follow a path and a colon, where
    // Spanish continues in lowercase. It already carries its full stop, so neither branch below
    // adds one. The type is inserted as it is given, without translation or quotes.
    const light = `una luz ${type} necesita "intensity" en vatios.`;
    // An empty or absent "at" means there is no path to point to, so the clause becomes the whole
    // sentence and needs its capital. With at "key.intensity" and type "spot" the text is:
    // "key.intensity": una luz spot necesita "intensity" en vatios. Without "at" it starts with
    // "Una luz spot". The messages for light, shape and object keys make the same choice on "at",
    // but they open with a quoted key and so need no change of case.
    return at ? `"${at}": ${light}` : capitalize(light);
  },
  'file.3d-parent': () => '"parent" debe ser el id de un modelo o de una luz.',
  'file.parent-node-without-parent': () => '"parent-node" necesita "parent". Nombra un nodo del superior.',
  'file.boolean': ({ at }) => `"${at}" debe ser true o false.`,
  'file.frontmatter-missing': () => 'El archivo .md debe empezar con una cabecera YAML.',
  'file.frontmatter-unclosed': () => 'La cabecera del archivo .md no tiene una línea --- de cierre.',
  'file.frontmatter-too-long': ({ limit }) =>
    `La cabecera del archivo .md puede tener como máximo ${groupedNumber(limit)} caracteres.`,
  'file.frontmatter-fence-spaces': () =>
    'La cabecera del archivo .md tiene una línea --- que termina en espacios o tabuladores. Quítalos.',
  'file.frontmatter-carriage-returns': () =>
    'La cabecera del archivo .md tiene una línea que termina solo en un retorno de carro. Guarda el archivo con finales de línea LF o CRLF.',
  'file.section-heading': ({ id }) =>
    `La sección "${id}" necesita una línea de encabezado bajo su marca, como # Nombre.`,
  'file.section-heading-comment': ({ id, line }) =>
    `La sección "${id}" tiene un comentario en su línea de encabezado. Quítalo de "${line}".`,
  'file.section-repeated': ({ id }) => `La sección "${id}" aparece más de una vez.`,
  'file.marker-outside-slide': () =>
    'Hay una marca de texto o de notas que no está bajo una marca de diapositiva. Ponla bajo la diapositiva a la que pertenece.',
  'file.slide-outside-section': ({ id }) =>
    `La diapositiva "${id}" va antes de la primera sección. Cuando hay secciones, todas las diapositivas deben estar en una.`,
  'file.frontmatter-one-line': ({ key }) => `"${key}" en la cabecera del archivo .md debe ocupar una sola línea.`,
  'file.frontmatter-twice': ({ key }) => `"${key}" aparece más de una vez en la cabecera del archivo .md.`,
  'file.frontmatter-escape': ({ key }) =>
    `"${key}" en la cabecera del archivo .md tiene una secuencia de escape de YAML no válida.`,
  'file.frontmatter-form': ({ key }) => `"${key}" en la cabecera del archivo .md debe escribirse como "${key}: value".`,
  'file.frontmatter-plain': ({ key, quoted }) => `"${key}" necesita su valor entre comillas, como en ${quoted}.`,
  'file.format-version': ({ at, readable }) => `"${at}" debe ser una versión entre comillas, como "${readable}".`,
  'file.newer-minor-content': ({ kind }) =>
    `${(NEWER_FORMAT_SUBJECTS[kind] ?? OTHER_FILE).subject} usa funciones de una versión más reciente de VelMora. Se conservan como están.`,
  'file.rounded-number': () =>
    'Algunos números de esta presentación tienen más de seis decimales. VelMora los redondea a seis.',
  'file.respelled-markdown': ({ written, rewritten }) =>
    `VelMora escribe ${JSON.stringify(written)} como ${JSON.stringify(rewritten)} en la parte que devuelve. Copia de esa parte el "old" del siguiente cambio. Si un signo de puntuación debe mostrarse tal cual, pon una barra invertida delante.`,
  'file.respelled-chart-number': ({ written, rewritten }) =>
    `VelMora escribe ${JSON.stringify(written)} como ${JSON.stringify(rewritten)} en la parte que devuelve. Copia de esa parte el "old" del siguiente cambio. En los números de una gráfica, la coma agrupa las cifras y el punto marca los decimales.`,
  'file.issue-count-limit': ({ count }) => `VelMora omite ${counted(count, 'problema', 'problemas')} más.`,
  'file.uuid': ({ at }) => `"${at}" debe ser un UUID en minúsculas.`,
  'file.theme-key': ({ at }) =>
    `"${at}" debe ser una clave de tema, como "basic". La clave de un tema es el nombre de su carpeta dentro de la carpeta themes de la presentación.`,
  'file.scheme-name': ({ at }) => `"${at}" debe ser el nombre de un esquema.`,
  'file.file-path': ({ at }) => `"${at}" debe ser la ruta de un archivo de la carpeta de la presentación o del tema.`,
  'file.marker-id': ({ marker, id }) => `En una marca ${marker}, "${id}" debe ser un id, como "title-card".`,
  'file.marker-line-break': ({ marker }) => `La marca ${marker} debe terminar con un salto de línea.`,
  'file.marker-unsupported': ({ line }) =>
    `VelMora no puede leer "${line}" porque una marca del archivo .md no necesita marca de cierre. Elimina la marca de cierre.`,
  'file.marker-invalid': ({ line }) =>
    `VelMora no puede leer "${line}" porque una marca ocupa su propia línea y se escribe en minúsculas con una de las formas <!-- slide: intro -->, <!-- section: intro -->, <!-- text: intro --> o <!-- notes -->. Corrige la marca.`,
  'file.code-block-unclosed': () =>
    'Todas las marcas que siguen a esta línea forman parte del código porque el bloque de código que empieza aquí no está cerrado. Ciérralo antes de la siguiente marca.',
  'file.block-too-long': ({ limit }) =>
    `El bloque que empieza aquí puede tener como máximo ${groupedNumber(limit)} caracteres.`,
  'file.merge-conflict': () =>
    'Aquí empieza un conflicto de fusión. Conserva las líneas que quieras y elimina las líneas <<<<<<<, ======= y >>>>>>>.',
  'file.words-before-slide': () =>
    'El texto que hay antes de la primera marca de diapositiva no forma parte de ninguna diapositiva. Ponlo bajo la marca de texto o de notas de una diapositiva.',
  'file.words-outside-slide': () =>
    'El texto que está fuera de un bloque de diapositiva no forma parte de ninguna diapositiva. Ponlo bajo la marca de texto o de notas de una diapositiva.',
  'file.text-outside-blocks': ({ id }) => `La diapositiva "${id}" tiene texto fuera de sus marcas de texto y de notas.`,
  'file.record-keys': ({ at, unknown, missing }) => {
    // Collects up to two verb phrases that share the subject "at": first the unknown keys, then
    // the missing ones. Each is spread in from an array that is empty when its list is empty, so
    // no blank entry reaches the join. Only the unknown phrase contains a noun, so only it changes
    // with number: one key gives "la clave desconocida", two give "las claves desconocidas". The
    // missing phrase, "no tiene" plus the list, reads the same for any count.
    const problems = [
      ...(unknown.length > 0
        ? [
            `tiene ${unknown.length === 1 ? 'la clave desconocida' : 'las claves desconocidas'} ${quotedKeyList(unknown)}`,
          ]
        : []),
      ...(missing.length > 0 ? [`no tiene ${quotedKeyList(missing)}`] : []),
    ];
    // With one unknown and one missing key the sentence has the form: "at" tiene la clave
    // desconocida … y no tiene …, while a single phrase is printed without "y". Joining with " y "
    // is right for two phrases at most; a third would need a comma between the first ones. At
    // least one of the two lists must have an entry, since the verb comes from these phrases and
    // the sentence would have none without them.
    return `"${at}" ${problems.join(' y ')}.`;
  },
  'file.in-field': ({ at, reason }, word) => (at ? `"${at}": ${lowerFirstWord(reason, word(reason))}` : word(reason)),
  'file.in-file': ({ file, reason }, word) => `${file}: ${lowerFirstWord(reason, word(reason))}`,
  'file.newer-format': ({ kind, declared, readable }) => {
    // Falls back on the whole entry, not on each part, so the subject and the pronoun ending
    // always come from the same object and agree. Kind "layout" gives "Esta disposición" and
    // "abrirla"; a kind that isn't listed gives "Este archivo" and "abrirlo".
    const { subject, open } = NEWER_FORMAT_SUBJECTS[kind] ?? OTHER_FILE;
    // "declared" is the format the file names for itself and is quoted as it was written;
    // "readable" is the one this version can read. For kind "master", declared "3" and readable
    // "2", the text opens with: Este patrón usa el formato "3", goes on to say that format 2 is
    // read, and ends with "para abrirlo". Here the file can't be opened, unlike in
    // 'file.newer-minor-content', which tells the reader that the newer features are kept as they
    // are.
    return `${subject} usa el formato "${declared}". Esta versión de VelMora lee el formato ${readable}. Actualiza VelMora para ${open}.`;
  },
  'file.incomplete': ({ file }) => `No se ha podido leer ${file} porque está vacío o incompleto.`,
  'file.waiting-icloud': ({ file }) => `Esperando a que iCloud descargue ${file}…`,
  'file.not-downloaded': ({ file }) => `${file} no se ha descargado. Inténtalo de nuevo cuando se haya descargado.`,
  'file.read-failed': ({ file }) => `No se ha podido leer ${file}.`,
  'file.not-utf8': ({ file }) => `${file} no es texto UTF-8. Guárdalo como UTF-8.`,
  'file.pair-read-failed': ({ file }) => `No se ha podido leer ${file} o su archivo .md.`,
  'file.pair-unreadable': () => 'No se han podido leer los archivos de la presentación.',
  'file.pair-changed': () =>
    'Los archivos de la presentación han cambiado durante la comprobación. Compruébalos de nuevo.',
  'file.presentation-missing': ({ folder }) => `Esperando a que presentation.velc aparezca en “${folder}”…`,
  'file.pair-file-missing': ({ folder, file }) => `“${folder}” no contiene “${file}”.`,
  'file.presentation-renamed': ({ file, name }) => `Cambia el nombre de “${file}” a “${name}”.`,
  'file.duplicates': ({ files, name }) => `La carpeta tiene ${quotedList(files)}. Conserva uno y llámalo “${name}”.`,
  'file.saved-version': ({ presentation }) =>
    `VelMora solo abre las versiones guardadas desde su presentación. Abre “${presentation}” y elige una versión en Historial de versiones.`,
  'file.nested-presentation': ({ presentation, outer }) =>
    `VelMora no puede abrir “${presentation}” mientras esté dentro de “${outer}”. Saca la carpeta “${presentation}” de “${outer}” y ábrela después.`,
  'file.folder-missing': ({ folder }) => `No se encuentra “${folder}”.`,
  'file.inside-presentation': ({ presentation }) =>
    `VelMora no puede crear una presentación dentro de “${presentation}”. Elige una carpeta que esté fuera.`,
  'file.name-too-long': ({ name }) =>
    `“${name}” es demasiado largo para el nombre de una carpeta. Elige uno más corto.`,
  'file.location-not-folder': ({ location }) => `La ubicación de la presentación no es una carpeta: ${location}`,
  'file.exists-in': ({ name, folder }) => `Ya existe un archivo o una carpeta con el nombre “${name}” en ${folder}.`,
  'file.unsupported-drive': ({ format }) =>
    `VelMora no puede crear presentaciones en unidades ${format}. Elige una carpeta de ${words.thisComputer}.`,
  'file.unavailable': ({ kind, path, state, reason }, word) =>
    `${FILE_KIND_WORDS[kind]} “${path}” ${state === 'missing' ? 'no se encuentra' : 'no se puede leer'}.${reason ? ` ${word(reason)}` : ''}`,
  'file.linked': ({ path }) =>
    `VelMora no puede leer “${path}” porque es un enlace. Reemplaza el enlace por una copia del original.`,
  'file.spelled-otherwise': ({ kind, path, listed }) =>
    `${FILE_KIND_WORDS[kind]} “${path}” se llama “${listed}” en el disco. No se encuentra en los sistemas que distinguen las mayúsculas y los acentos. Haz que los dos nombres coincidan.`,
  'file.model-too-large': ({ model }) => `El modelo 3D “${model}” es demasiado grande para mostrarlo.`,
  'file.model-extension': ({ model, extension }) =>
    `El modelo 3D “${model}” no se puede mostrar porque usa la extensión de glTF ${extension}. Exporta el modelo sin ella.`,
  'file.model-version': ({ model }) => `El modelo 3D “${model}” no es un archivo glTF 2. Expórtalo como glTF 2.`,
  'file.fill-spelling': ({ at }) =>
    `"${at}" debe ser un color, "none" o un degradado cuyas paradas nombren sus colores.`,
  'file.property-required': ({ at }) => `"${at}" es obligatorio.`,
  'file.property-unknown': ({ at }) => `"${at}" no es una clave de objeto.`,
  'file.motion-seed': ({ at }) => `"${at}.seed" solo se aplica cuando "${at}.order" es "random".`,
  'file.motion-delivery': ({ at }) => `"${at}.delivery" solo se aplica cuando "${at}.based-on" es "paragraph".`,
  'file.transition-delay': ({ at }) => `"${at}.delay" solo se aplica cuando "${at}.start" es "automatically".`,
  'file.motion-delivered': ({ at, key }) => `"${at}.${key}" no se aplica cuando "${at}.delivery" es "by-paragraph".`,
  'file.background-record': ({ at }) => `"${at}" debe ser un registro de fondo.`,
  'file.background-key': ({ at }) => `"${at}" no es una clave de fondo.`,
  'file.background-null': ({ at, key }) => `"${at}.${key}" no puede ser null.`,
  'file.background-image': ({ at }) =>
    `"${at}.image.file" debe ser un archivo de la carpeta media o generated de la presentación.`,
  'file.background-generation-in-theme': ({ at }) =>
    `"${at}" registra cómo se hizo la imagen de fondo. Un tema solo puede tener la imagen terminada.`,
  'file.background-type': ({ at, file }) => `"${at}" debe ser un archivo de imagen compatible, no "${file}".`,
  'file.soundtrack-type': ({ at, file }) => `"${at}" debe ser un archivo de audio compatible, no "${file}".`,
  'file.light-type': ({ at, words }) => `"${at}.light-type" debe ser ${expectedValues.oneOf(words.map(quotedId))}.`,
  'file.rotation-mode': ({ at }) => `"${at}.rotation-mode" debe ser "quaternion" o no estar.`,
  'file.transition-key': ({ at, key }) => `"${at}.${key}" solo está disponible para ${TRANSITION_KEY_WORDS[key]}.`,
  'file.constraint-list': ({ at }) => `"${at}" debe ser una lista de restricciones.`,
  'file.constraint-repeated': ({ at, id }) => `"${at}": "${id}" ya es el id de otra restricción.`,
  'file.spelled': ({ at, spelling }) => `"${at}" debe escribirse "${spelling}".`,
  'file.parameter-spelled': ({ at, parameter, spelling }) => `"${at}": "${parameter}" debe escribirse "${spelling}".`,
  'file.curve-name': ({ at, name }) => `"${at}": "${name}" debe nombrar un objeto y un parámetro, como "card.opacity".`,
  'file.repeat-loop': ({ at }) =>
    `"${at}" no puede ser "ping-pong". Este bucle solo se reproduce hacia delante. Usa "repeat".`,
  'file.trim-end': ({ at }) => `"${at}.end" debe ser posterior a su inicio.`,
  'file.object-name-text': () => 'El nombre de un objeto debe ser texto o null.',
  'file.stable-id': ({ at }) => `"${at}" debe ser un id, como "title-card".`,
  'file.line-bend': ({ limit }) => `"bend" debe ser un número entre ±${limit}.`,
  'file.quaternion': ({ at }) => `"${at}" en modo de cuaternión debe ser { w, x, y, z }.`,
  'file.quaternion-zero': ({ at }) =>
    `"${at}" no puede tener "w", "x", "y" y "z" todos a 0. Para que no haya rotación, pon "w" a 1.`,
  'file.euler-w': ({ at }) =>
    `"${at}.w" es solo para el modo de cuaternión. Quítalo o pon "rotation-mode" como "quaternion".`,
  'file.reasons': ({ reasons }, word) => reasons.map(word).join(' '),
  'file.array': ({ at }) => `"${at}" debe ser una lista.`,
  'file.collaborator-value': ({ key }) =>
    `Un colaborador ha puesto en "${key}" un valor que VelMora no puede leer. El valor no se guarda.`,
});

/** Which transitions a key is for. */
const TRANSITION_KEY_WORDS = {
  duration: 'una transición que se reproduce',
  interpolation: 'carry-over y scroll',
  match: 'carry-over',
  direction: 'push, scroll, move-in, reveal y wipe',
  color: 'fade-through-color',
};

/**
 * Sentence openings for 'file.unavailable' and 'file.spelled-otherwise', each with its article and
 * a capital, followed by the path in curly quotes. The verbs after the path ("no se encuentra",
 * "no se puede leer", "se llama") don't change with gender, so masculine and feminine entries can
 * share one template; a wording with a participle would break that. 'poster-frame' ends in "de" on
 * purpose, so the path completes the phrase: El fotograma de portada de “clip.mp4” no se puede
 * leer. Neither message has a fallback, so each kind they receive needs an entry, or "undefined"
 * would be printed.
 */
const FILE_KIND_WORDS = {
  image: 'La imagen',
  video: 'El vídeo',
  audio: 'El audio',
  poster: 'La portada',
  'poster-frame': 'El fotograma de portada de',
  font: 'El tipo de letra',
  model: 'El modelo 3D',
};

/**
 * Gives the end of the 'file.span-value-invalid' sentence, directly after "porque ". Each result
 * therefore opens with the quoted key, which needs no capital in mid-sentence, and brings its own
 * full stop, because the caller adds nothing after it. The value itself isn't checked here; the
 * caller has already decided that it is invalid, and this only states the rule for the key. The
 * keys covered are the ones that 'file.span-key-unknown' lists as allowed, so a new span key has
 * to be added in both places.
 */
function spanRule(key: string): string {
  // Names the two accepted forms, a colour role or a hexadecimal colour. For key "color" and value
  // "rojo" the full message says that the fragment has "color" with the value "rojo", that the
  // value is ignored, and then, after "porque", this rule.
  if (key === 'color') return '"color" debe ser un rol de color o un color hexadecimal.';
  // The rule has two parts, the step and the range, and the sentence has to give both: 450 lies
  // within 100 to 900 but isn't a multiple of 100, and 1000 is a multiple but lies above the
  // range. Both ends, 100 and 900, are allowed.
  if (key === 'font-weight') return '"font-weight" debe ser un múltiplo de 100 entre 100 y 900.';
  // The answer for every key other than the two above, so a new span key needs its own test before
  // this line or it would get the rule for "font-style". The second sentence is there because
  // "normal" is the only value accepted, and someone who wrote "italic" has to be told where
  // italics go instead: between asterisks in the text, as Markdown does it.
  return '"font-style" debe ser "normal". Las palabras en cursiva van entre asteriscos.';
}
