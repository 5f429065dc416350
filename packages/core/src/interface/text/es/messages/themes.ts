/**
 * Themes, their files and their fonts.
 */
import type { themeMessages as english } from '../../../../messages/english/themes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { lowerFirstWord } from '../../phrases.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, counted } from '../phrases.ts';

/**
 * Builds the Spanish messages about themes, theme files, masters and fonts for one platform. It is
 * a function and not a constant because the message about embedding a font names the user's
 * computer in the platform's words. Messages with an optional reason add a space and the reason's
 * own sentence only when there is one, so they end cleanly without it. A layout warning instead
 * wraps its reason after a colon, which is why lowerFirstWord adjusts the start. The Pick type
 * keeps the keys equal to those of the English catalogue, so add or remove a key in both.
 */
export const themeMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'theme.invalid-font-role': ({ role }) => `"${role}" no es un rol tipográfico.`,
  'theme.font-source-owned-by-app': ({ family }) =>
    `Solo la aplicación VelMora puede incrustar ${family} desde ${words.thisComputer}.`,
  'theme.font-files-required': ({ family }) =>
    `${family} no es un tipo de letra incluido en VelMora. Incrusta sus archivos en el tema para usarlo.`,
  'theme.invalid-color-role': ({ role }) => `"${role}" no es un rol de color.`,
  'theme.master-scheme-missing': ({ scheme }) => `Este patrón no tiene ningún esquema "${scheme}".`,
  'theme.invalid-text-mark': ({ mark }) => `"${mark}" no es un formato de texto.`,
  'theme.invalid-mark-property': ({ property }) => `"${property}" no es una clave de un formato de texto.`,
  'theme.invalid-text-style-property': ({ property }) => `"${property}" no es una clave de estilo de texto.`,
  'theme.unknown-master-setting': ({ type }) => `"${type}" no es una opción del patrón.`,
  'theme.unknown-layout-setting': ({ type }) => `"${type}" no es una opción de la disposición.`,
  'theme.layout-own-object-missing': ({ id }) => `La disposición no tiene ningún objeto propio "${id}".`,
  'theme.scheme-missing': ({ scheme }) => `El tema no tiene ningún esquema "${scheme}".`,
  'theme.placeholder-type': () =>
    'Solo un cuadro de texto, una imagen, un vídeo, una gráfica o una tabla pueden convertirse en marcador de posición.',
  'theme.placeholder-sample-replace': () =>
    'Para cambiar la imagen o el vídeo de un marcador de posición, elige “Reemplazar…”.',
  'theme.not-own-picture': ({ id }) => `El tema no tiene ninguna imagen ni vídeo propio "${id}".`,
  'theme.picture-location': () => 'Una ilustración debe ser un archivo de imagen o de vídeo de la carpeta del tema.',
  'theme.layout-scheme-undefined': ({ layout, scheme }) =>
    `La disposición "${layout}" usa el esquema "${scheme}". El patrón no tiene ese esquema.`,
  'theme.install-inside-destination': () =>
    'No se puede añadir un tema desde dentro de la carpeta en la que se guarda.',
  'theme.already-installed': ({ name }) => `Esta presentación ya tiene el tema “${name}”.`,
  'theme.package-mismatch': ({ file }) =>
    `Los archivos del tema no coinciden con el “manifest.json” de su paquete. El primero que no coincide es “${file}”.`,
  'theme.example-entry': ({ entry }) =>
    `“${entry}” no forma parte de la presentación de ejemplo de un tema. La carpeta “example” solo puede tener los archivos “presentation.velc” y “slides.md”, y las carpetas “media” y “generated”.`,
  'theme.example-folder': () =>
    '“example” es un archivo, no una carpeta. La carpeta “example” solo puede tener los archivos “presentation.velc” y “slides.md”, y las carpetas “media” y “generated”.',
  'theme.unlisted-folder': ({ folder }) =>
    `“${folder}” no tiene ningún archivo que “manifest.json” enumere. Un paquete de tema solo puede tener “manifest.json”, los archivos que enumera y las carpetas “previews” y “example”.`,
  'theme.previews-folder': () =>
    '“previews” es un archivo, no una carpeta. La carpeta “previews” solo puede tener “cover.jpg” y una carpeta “slides” con “1.jpg”, “2.jpg”, etc.',
  'theme.invalid-preview': ({ entry }) =>
    `“${entry}” no es una de las imágenes de vista previa de un tema. La carpeta “previews” solo puede tener “cover.jpg” y una carpeta “slides” con “1.jpg”, “2.jpg”, etc.`,
  'theme.reserved-name': ({ entry, name }) =>
    `Un paquete de tema no puede tener “${entry}” porque es otra forma de escribir “${name}”. Cámbiale el nombre.`,
  'theme.path-too-long': ({ entry }) =>
    `La ruta de “${entry}” es demasiado larga. Usa nombres más cortos o menos carpetas.`,
  'theme.move-interrupted': ({ source, transaction }) =>
    `Al interrumpirse el traslado de una disposición, ${source} se quedó en ${transaction}. Devuélvela a su sitio o elimínala.`,
  'theme.layout-missing': ({ layout }) => `El tema no tiene ninguna disposición "${layout}".`,
  'theme.layout-unread': ({ layout, reason }, word) =>
    `VelMora no puede leer la disposición "${layout}".${reason ? ` ${word(reason)}` : ''}`,
  'theme.layout-scheme-stale': ({ layout, scheme }) =>
    `La disposición "${layout}" usa el esquema "${scheme}". El tema no tiene ese esquema. Mientras no lo tenga, la diapositiva muestra el esquema “light”.`,
  'theme.scheme-stale': ({ scheme, shown }) =>
    `El tema no tiene ningún esquema "${scheme}". Mientras no lo tenga, la diapositiva muestra el esquema “${shown}”.`,
  'theme.layout-collision': ({ id }) =>
    `El objeto "${id}" no se dibuja porque un objeto del patrón tiene el mismo id. Cambia el objeto del patrón en los "overrides" de la disposición.`,
  'theme.layout-warning': ({ layout, reason }, word) =>
    `Disposición "${layout}": ${lowerFirstWord(reason, word(reason))}`,
  'theme-file.layout-key': ({ file, key }) => `${file}: "${key}" no es una clave de disposición.`,
  'theme-file.format-version': ({ file, readable }) =>
    `${file}: "velmora" debe ser una versión entre comillas, como "${readable}".`,
  'theme-file.type': ({ file, type }) => `${file}: "type" debe ser "${type}".`,
  'theme-file.layout-camera': ({ file }) =>
    `${file}: el patrón tiene la cámara. Una disposición la cambia en "overrides".`,
  'theme-file.layout-world': ({ file }) =>
    `${file}: el patrón tiene el Mundo. Una disposición lo cambia en "overrides".`,
  'theme-file.text-map': ({ file }) => `${file}: "text" debe asignar a cada id de objeto sus palabras.`,
  'theme-file.text-object': ({ file, id }) =>
    `${file}: "text.${id}" no nombra ningún texto, tabla, gráfica ni figura de este archivo.`,
  'theme-file.text-value': ({ file, id }) => `${file}: "text.${id}" debe ser palabras.`,
  'theme-file.layout-order': ({ at }) => `"${at}" debe enumerar claves de disposición sin repetir ninguna.`,
  'theme-file.order-unknown': ({ name, at }) =>
    `"${name}" en "${at}" se ignora porque el tema no tiene nada con ese nombre.`,
  'theme-file.category-unknown': ({ at, category }) =>
    `"${at}" es "${category}". VelMora no tiene esa categoría y muestra el tema en “Otros”.`,
  'theme-file.file-scheme-undefined': ({ at, scheme }) =>
    `"${at}" nombra un archivo para el esquema "${scheme}". El patrón no tiene ese esquema.`,
  'theme-file.file-missing': ({ missing, files }) =>
    `Falta “${missing}” en la carpeta del tema. Se nombra en ${list(files)}.`,
  'theme-file.id-kept': () => '"id" no puede cambiar. Devuélvele su valor original.',
  'themes.unstable': ({ path, attempts, reason }, word) =>
    `La carpeta de temas ${path} no ha dejado de cambiar durante ${counted(attempts, 'intento', 'intentos')} de leerla.${reason ? ` ${word(reason)}` : ''}`,
  'themes.unread': ({ path, reason }, word) =>
    `No se ha podido leer la carpeta de temas ${path}.${reason ? ` ${word(reason)}` : ''}`,
  'themes.unreadable': () => 'No se ha podido leer el tema.',
  'themes.arriving': () =>
    'Todavía están en camino algunos archivos de esta presentación. Las diapositivas aparecerán cuando lleguen.',
  'discovery.moves-uninspected': ({ path, reason }, word) =>
    `No se ha podido comprobar si en ${path} se interrumpió el traslado de alguna disposición.${reason ? ` ${word(reason)}` : ''}`,
  'discovery.master-missing': ({ folder }) => `${folder}/ no tiene ningún master.json cuyo "type" sea "master".`,
  'discovery.master-invalid': ({ path, reason }, word) =>
    `No se puede leer el patrón del tema ${path}.${reason ? ` ${word(reason)}` : ''}`,
  'discovery.format-marker': ({ readable }) => `"velmora" debe ser una versión entre comillas, como "${readable}".`,
  'discovery.master-file': ({ path }) => `${path}: "type" debe ser "master".`,
  'discovery.layout-file': ({ path }) => `${path}: "type" debe ser "layout". Solo master.json puede ser "master".`,
  'master.font-unused': ({ at }) => `"${at}" nombra una familia tipográfica. Ningún rol tipográfico la usa.`,
  'master.same-font-family': ({ at, first, second }) =>
    `"${at}": “${first}” y “${second}” cuentan como una sola familia tipográfica. Pon todos sus archivos bajo uno de los dos nombres.`,
  'master.font-family': ({ at }) => `"${at}" debe ser el nombre válido de una sola familia tipográfica.`,
  'master.font-file': ({ at }) => `"${at}" debe nombrar un archivo de tipo de letra .eot incrustado.`,
  'master.hex': ({ at }) => `"${at}" debe ser un color hexadecimal.`,
  'master.scheme-required': ({ scheme }) =>
    `Falta "schemes.${scheme}". Los "schemes" del patrón necesitan las claves "light" y "dark".`,
  'master.scheme-name': ({ scheme }) => `"schemes.${scheme}" tiene un nombre de esquema no válido.`,
  'master.role-name': ({ at }) => `"${at}" no es un nombre de rol válido.`,
  'master.none-role': ({ at }) => `"${at}.none": "none" no puede ser un rol de color. Significa que no hay pintura.`,
  'master.brand-color-undefined': ({ at, name }) => `"${at}": el patrón no tiene ningún color de marca "${name}".`,
  'master.style-name': ({ name }) => `"text-styles.${name}" tiene un nombre de estilo no válido.`,
  'master.color': ({ at }) => `"${at}" debe ser un rol de color o un color hexadecimal.`,
  'master.entry-name': ({ at }) => `"${at}" tiene un nombre no válido.`,
  'master.one-line': ({ at }) => `"${at}" debe ser texto en una sola línea y no estar vacío.`,
  'font.cut-short': () => 'El archivo del tipo de letra está incompleto.',
  'font.not-opentype': () => 'Esto no es un tipo de letra OpenType.',
  'font.table-cut-short': ({ table }) => `La tabla ${table} del tipo de letra está incompleta.`,
  'font.collection-cut-short': () => 'La colección de tipos de letra está incompleta.',
  'font.no-such-face': () => 'La colección no tiene esa variante.',
  'font.tables-missing': () => 'Al tipo de letra le faltan las tablas necesarias para incrustarlo.',
  'font.embedded-cut-short': () => 'El tipo de letra incrustado está incompleto.',
  'font.not-embedded': () => 'Esto no es un tipo de letra incrustado.',
  'font.compressed': () => 'VelMora no puede leer tipos de letra incrustados comprimidos.',
  'font.one-face': () => 'Un archivo de tipo de letra debe tener una sola variante.',
  'font.not-served': () => 'Este no es un archivo de tipo de letra incluido en VelMora.',
  'font.system-only': ({ family }) => `La licencia de ${family} solo permite su uso en el sistema de su fabricante.`,
  'font.view-and-print': ({ family }) => `${family} solo se puede incrustar para ver e imprimir.`,
  'font.bitmaps-only': ({ family }) => `${family} solo se puede incrustar como mapa de bits.`,
  'font.restricted': ({ family }) => `${family} no se puede incrustar.`,
  'font.embedding-unknown': ({ family }) => `${family} no indica si se puede incrustar.`,
});
