/**
 * The command-line tool, coding agents, exports, image generation and publishing.
 */
import type { serviceMessages as english } from '../../../../messages/english/services.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, pluralWord } from '../phrases.ts';

/**
 * Builds the Spanish messages for services around the editor, such as publishing and image
 * generation, from the wording of one platform. The returned functions keep hold of words, but
 * only outside.no-program and image-generation.no-transparency read it, for the name of the
 * computer and of the settings; a different platform needs another call. The other entries are
 * fixed sentences or insert the values passed with the message. Providers are listed as
 * alternatives, since one of them is enough. The 4 GB upload limit is written into its sentence,
 * whereas publication.capacity receives its limit and also uses it to choose the noun.
 */
export const serviceMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'work.too-much': () =>
    'Esto tarda demasiado o necesita demasiada memoria. Prueba con algo más pequeño o más sencillo.',
  'format-command.unreadable': () => 'No se pudo leer la presentación.',
  'format-command.layout-failed': () => 'No se pudieron componer las diapositivas con su plantilla.',
  'format-command.changed': () => 'La presentación cambió mientras se le daba formato. Formatéala de nuevo.',
  'outside.no-program': ({ name }) =>
    `Ninguna aplicación de ${words.thisComputer} abrió “${name}”. Elige una para este archivo en el sistema y vuelve a intentarlo.`,
  'agent.endpoint-failed': () => 'VelMora no pudo abrir su conexión para agentes de código. Reinicia VelMora.',
  'output.files-changed': () => 'Uno de los archivos de la presentación cambió mientras se leía. Vuelve a intentarlo.',
  'image-generation.no-prompt': () => 'Agrega una indicación.',
  'image-generation.no-style': () => 'Elige un estilo para cambiar el de la imagen.',
  'image-generation.no-source': () => 'Genera o elige primero una imagen.',
  'image-generation.picture-code': ({ id }) =>
    `VelMora no puede generar la imagen ${id} ni cambiar su estilo porque está hecha con código.`,
  'image-generation.no-transparency': ({ model, providers }) =>
    `El modelo de imagen “${model}” no puede crear un fondo transparente. En “${words.standard.settings} › IA”, elige un modelo de imagen de ${list(providers, 'disjunction')}. El modelo de imagen que elijas necesita una clave de su proveedor.`,
  'image-styles.invalid-file': () =>
    'Este no es un archivo de estilos que VelMora pueda leer. Elige un archivo exportado desde la biblioteca de estilos.',
  'image-styles.empty-file': () => 'Un archivo de estilos necesita al menos un estilo.',
  'publication.invalid-request': () => 'Solicitud de publicación no válida.',
  'publication.upload-limit': () => 'Esta presentación es demasiado grande para publicarla. El límite es de 4 GB.',
  'publication.page-limit': () =>
    'Esta presentación es demasiado grande para publicarla. Omite diapositivas o quita modelos 3D animados y publícala después.',
  'publication.file-list-limit': () => 'Esta presentación tiene demasiados archivos para publicarla.',
  'publication.sign-in': () => 'Inicia sesión en VelMora para publicar.',
  'publication.sign-in-again': () => 'Vuelve a iniciar sesión en VelMora para publicar.',
  'publication.invalid-account': () => 'Cuenta de VelMora no válida.',
  'publication.verify-email': () => 'Verifica el correo de tu cuenta de VelMora para publicar.',
  'publication.account-verification-unavailable': () =>
    'El servicio de cuentas no está disponible. Vuelve a intentarlo.',
  'publication.post-required': () => 'Usa POST para las solicitudes de publicación.',
  'publication.upload-id-used': () => 'Esta subida ya se usó. Publica de nuevo.',
  'publication.upload-unavailable': () => 'Esta subida ya no está disponible. Publica de nuevo.',
  'publication.upload-expired': () => 'Esta subida venció. Publica de nuevo.',
  'publication.upload-incomplete': () => 'No se pudo terminar de subir la presentación. Publica de nuevo.',
  'publication.edition-refused': () =>
    'Esta versión de VelMora no puede publicar esta presentación. Actualiza VelMora y publica de nuevo.',
  'publication.font-unavailable': ({ family }) =>
    `El servicio de publicación aún no tiene el tipo de letra ${family}. Publica de nuevo más tarde.`,
  'publication.player-unavailable': () =>
    'El servicio de publicación no acepta presentaciones de esta versión de VelMora. Usa una versión distribuida para publicar.',
  'publication.unavailable': () => 'El servicio de publicación no está disponible. Vuelve a intentarlo.',
  'publication.changed': () =>
    'Las presentaciones publicadas de esta cuenta cambiaron. Elige “Actualizar” y vuelve a intentarlo.',
  'publication.invalid-presentation': () => 'Identidad de presentación no válida.',
  'publication.capacity': ({ limit }) =>
    `Esta cuenta puede publicar como máximo ${limit} ${pluralWord(limit, 'presentación', 'presentaciones')}. Elimina un enlace de visualización para publicar otra.`,
});
