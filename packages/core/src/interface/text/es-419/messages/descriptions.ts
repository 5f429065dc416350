/**
 * Kinds of text. Each phrase completes a sentence after "must be".
 */
import type { descriptionMessages as english } from '../../../../messages/english/descriptions.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';

export const descriptionMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'describe.color': () => 'un rol de color o un color hexadecimal',
  'describe.hex-color': () => 'un color hexadecimal, como "#E85D3F"',
  'describe.opaque-color': () => 'un rol de color o un color hexadecimal sin alfa, como "#000000"',
  'describe.calendar-date': () => 'una fecha válida del calendario con el formato YYYY-MM-DD, como "2026-03-14"',
  'describe.locale': () => 'una etiqueta de idioma, como "sv" o "sv-SE"',
  'describe.utc-time': () => 'una marca de tiempo UTC con milisegundos, como "2026-10-17T19:30:00.000Z"',
  'describe.relative-file-path': () => 'la ruta de un archivo de la carpeta de la presentación',
  'describe.prompt': () => 'texto sin caracteres NUL',
  'describe.image-style': () => 'texto que no esté en blanco ni tenga caracteres NUL',
  'describe.image-style-or-none': () => 'texto que no esté en blanco ni tenga caracteres NUL, o "none"',
  'describe.image-style-not-none': () =>
    'texto que no esté en blanco, no tenga caracteres NUL ni sea "none", con o sin espacios alrededor',
  'describe.one-line': () => 'una sola línea sin caracteres de control ni saltos de línea',
  'describe.path-data': () => 'datos de trazado SVG',
  'describe.text-model-fingerprint': () => 'velmora/text-model/<rule>:sha256:<hex>',
  'describe.picture-fingerprint': () => 'velmora/<type>/<rule>:sha256:<hex>',
  'describe.text-style-name': () => 'el nombre de un estilo de texto',
  'describe.model-node-name': () => 'el nombre de uno de los nodos del modelo',
  'describe.stable-id': () => 'un id, como "title-card"',
  'describe.object-id': () => 'el id de un objeto',
  'describe.sha256': () => '64 dígitos hexadecimales en minúsculas',
  'describe.format-version': () => 'una versión de formato entre comillas, como "1.0"',
  'describe.theme-key': () => 'una clave de plantilla, como "basic"',
  'describe.theme-file-path': () =>
    'la ruta de un archivo de la carpeta de la plantilla que no esté oculto, no sea manifest.json ni esté en las carpetas previews o example',
  'describe.presentation-audio-file': () => 'un archivo de audio de la carpeta media o generated de la presentación',
  'describe.object-parameter': () => 'el id de un objeto, un punto y un parámetro, como "card.opacity"',
  'describe.constraint-id': () => 'un id, como "look"',
  'describe.guide-id': () => 'un id, como "guide-a1b2"',
  'describe.presentation-image': () => 'una imagen de la carpeta media o generated de la presentación',
  'describe.scheme-name': () => 'el nombre de un esquema',
  'describe.scheme-color': () =>
    'un color hexadecimal, como "#E85D3F", o un color de marca, como "{brand.colors.coral}"',
  'describe.brand-color-name': () => 'el nombre de un color de marca, como "coral"',
  'describe.step-id': () => 'un id, como "show-chart"',
  'describe.keyframe-id': () => 'el id de un fotograma clave, como "card-settles"',
  'describe.glb': () => 'la ruta de un GLB relativa a la carpeta de la presentación',
  'describe.supported-image': () =>
    'la ruta de un archivo de imagen compatible de la carpeta media o generated de la presentación, como "media/photo.png"',
  'describe.theme-supported-image': () =>
    'la ruta de un archivo de imagen compatible de la carpeta de la plantilla que no esté en las carpetas previews o example',
  'describe.icon-name': () => 'el nombre de un ícono de Lucide incluido',
  'describe.nonblank-line': () =>
    'una sola línea que no esté en blanco ni tenga caracteres de control ni saltos de línea',
  'describe.comment-author-id': () =>
    '"local:" seguido de un UUID en minúsculas, "dropbox:" seguido del id de una cuenta de Dropbox que empiece con "dbid:", o "microsoft:" seguido del id de una cuenta de Microsoft que sea un UUID en minúsculas o 16 dígitos hexadecimales en minúsculas',
  'describe.nonblank-text': () => 'texto que no esté en blanco ni tenga caracteres NUL',
  'describe.well-formed-text': () => 'texto sin sustitutos desparejados como \\ud800',
};
