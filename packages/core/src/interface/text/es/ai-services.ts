/** Images that can’t be used, and what goes wrong with AI services. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';

/**
 * Returns three groups of Spanish texts together: `images`, `imageService` and `ai`. Menu names
 * and the term for the computer come from `words` when the function runs, while limits, names,
 * statuses and error details are filled in by the inner functions when a message is needed. Two
 * patterns recur: a table looked up with `ownEntry` and backed by a general text after `??`, and
 * an optional detail that `afterColon` adds before the full stop. No state is kept between calls.
 */
export const aiServicesText: Section<'images' | 'imageService' | 'ai'> = (words) => ({
  images: {
    // Two limits apply at once, pixels per side and pixels overall, and the sentence states both
    // because an image can pass one and exceed the other.
    tooManyPixels: (side, total) =>
      `Esta imagen es demasiado grande. El límite es de ${groupedNumber(side)} píxeles por lado y ${groupedNumber(total)} píxeles en total.`,
    // `megabytes` must already be converted, since the unit is written into the text. This limit
    // concerns the size of the file, not the pixels that `tooManyPixels` speaks of.
    tooLargeToDraw: (megabytes) =>
      `El archivo de esta imagen es demasiado grande. El límite es de ${groupedNumber(megabytes)} MB.`,
    exceedsSize: 'Esta imagen es demasiado grande para dibujarla.',
    undecodable: 'No se puede leer la imagen. Prueba con otro archivo.',
    convertToRead: 'No se puede leer la imagen. Conviértela en PNG o JPEG e inténtalo de nuevo.',
    notEncoded: 'Esta imagen es demasiado grande para guardarla como PNG.',
    import: {
      unsupported: (name) => `“${name}” está en un formato que VelMora no puede usar.`,
      // Same refusal as `unsupported`, with the advice to save as JPEG first. It suits photos,
      // where that conversion is a sensible way out.
      unsupportedPhoto: (name) =>
        `“${name}” está en un formato que VelMora no puede usar. Guarda antes la imagen como JPEG.`,
      empty: 'El archivo está vacío',
      clipboardUndecodable: 'No se puede leer la imagen del portapapeles. Cópiala de nuevo.',
      missing: (name) => `VelMora no encuentra “${name}” en la carpeta multimedia de la presentación.`,
      // A kind outside the table gets the text after `??`, which asks for an image or a video.
      // Audio has to keep its own entry, or the request would name the wrong kinds of file.
      chooseKind: (kind) =>
        ownEntry(
          {
            audio: 'Elige un archivo de audio',
            image: 'Elige un archivo de imagen',
            video: 'Elige un archivo de vídeo',
          },
          kind,
        ) ?? 'Elige un archivo de imagen o de vídeo',
      // The fallback here is the audio text, so “audio” gets its wording by being absent from the
      // table. A new kind without an entry would also be asked for as audio.
      locateKind: (kind) =>
        ownEntry(
          { image: 'Elige una imagen para la imagen que falta', video: 'Elige un vídeo para el vídeo que falta' },
          kind,
        ) ?? 'Elige un archivo de audio para el audio que falta',
      pastedName: 'Imagen pegada',
    },
    editor: {
      // For an editor that can't be found. `notAnApplication` below is for one that is there but
      // can't open images, so the advice changes from choosing it again to choosing another.
      missing: (app) =>
        `Falta ${valueInSentence(app)}. Elige de nuevo el editor de imágenes en “${words.standard.settings} › General”.`,
      notAnApplication: (app) =>
        `${valueInSentence(app)} no es una aplicación que pueda abrir imágenes. Elige otro editor de imágenes en “${words.standard.settings} › General”.`,
      notStarted: `VelMora no ha podido iniciar el editor de imágenes. Elige otro editor de imágenes en “${words.standard.settings} › General”.`,
      noFile: 'Esta imagen no tiene ningún archivo que editar.',
      themeArtwork: 'Esta imagen forma parte del tema. Elige “Editar tema” para editarla.',
      masterArtwork: 'Esta imagen viene del patrón. Elige “Patrón” para editarla.',
      noPresentation: 'No hay ninguna presentación abierta en esta ventana',
      onlyMediaFolder: 'En un editor de imágenes solo se abren las imágenes de la carpeta multimedia.',
      chooseEditor: `Elige primero un editor de imágenes en “${words.standard.settings} › General”.`,
      slideGone: 'La diapositiva ya no está en la presentación',
      locked: 'La imagen está bloqueada. Desbloquéala para editarla.',
      // The editor already has the copy open, but the slide still shows the old image. The text
      // therefore names the copy, so that the user can select that file by hand and keep the
      // edits.
      changedMeanwhile: (editor, copy) =>
        `${editor} ha abierto la copia “${copy}”. La imagen aún no usa la copia porque la diapositiva ha cambiado entretanto. Elige “Reemplazar…” y selecciona la copia.`,
    },
    styles: {
      gone: 'Este estilo ya no está en la biblioteca',
      libraryNewer:
        'Una versión más reciente de VelMora guardó tu biblioteca de estilos. Actualiza VelMora para usarla y cambiarla.',
      previewRunning: 'VelMora ya está generando una vista previa de este estilo.',
      windowClosed: 'La ventana de la presentación está cerrada.',
      unreadablePreview: 'El proveedor de imágenes ha devuelto una vista previa dañada. Inténtalo de nuevo.',
    },
    original: {
      tooLarge: (megabytes) =>
        `La imagen original es demasiado grande para enviarla. El límite es de ${groupedNumber(megabytes)} MB.`,
      changed: 'La imagen original ha cambiado. Revísala y cambia su estilo de nuevo.',
      unsupported: 'El formato de la imagen original no es compatible.',
    },
  },
  imageService: {
    detailsExpired: 'Los detalles de la generación han caducado. Revísalos e inténtalo de nuevo.',
    alreadyRunning: 'VelMora ya está generando esta imagen.',
    settingsChanged: 'Las opciones de la imagen han cambiado. Revisa los detalles e inténtalo de nuevo.',
    themeNotOpen: 'VelMora no puede generar la imagen hasta que se cargue el tema.',
    masterUnreadable:
      'VelMora no puede generar la imagen porque no puede leer el patrón. Corrige el archivo del patrón e inténtalo de nuevo.',
    png: {
      invalid: 'El proveedor ha devuelto una imagen dañada. Inténtalo de nuevo.',
    },
  },
  ai: {
    // `providerName` follows “de”, so it must be a bare name without an article.
    missingKey: (providerName) =>
      `No hay ninguna clave de API de ${providerName}. Añade una en “${words.standard.settings} › IA”.`,
    turnedOff: `Tu organización ha desactivado la IA que se ejecuta fuera de ${words.thisComputer}.`,
    provider: {
      keyRejected: (provider) =>
        `${provider} ha rechazado la clave de API. Compruébala en “${words.standard.settings} › IA”.`,
      // `status` sits in parentheses and the detail follows after a colon. With 400 and no detail
      // the message ends in “(400).”
      refused: (provider, status, detail) => `${provider} ha rechazado la solicitud (${status})${afterColon(detail)}.`,
      rateLimited: (provider) =>
        `${provider} está limitando las solicitudes de tu clave de API. Espera un momento e inténtalo de nuevo.`,
      overloaded: (provider) => `${provider} está sobrecargado. Inténtalo de nuevo en un momento.`,
      // Unlike `refused`, this asks the user to try again, because the provider failed to answer
      // and did not turn the request down.
      failed: (provider, status, detail) =>
        `${provider} no ha podido responder (${status})${afterColon(detail)}. Inténtalo de nuevo.`,
      unreachable: (provider) =>
        `No se ha podido contactar con ${provider}. Comprueba la conexión e inténtalo de nuevo.`,
      // Separate from `unreachable` because the request had already gone out. The provider may
      // have done the work, so the text warns of a possible charge before suggesting another
      // attempt.
      brokenOff: (provider) =>
        `La conexión con ${provider} se ha interrumpido antes de que llegara la imagen. Es posible que se te cobre de todos modos. Comprueba la conexión antes de volver a intentarlo.`,
      // Waiting doesn't help here, in contrast to `rateLimited`, so the text sends the user to the
      // provider's website. The provider's name appears twice and has to fit both places.
      limitReached: (provider) =>
        `${provider} ha rechazado la solicitud por un problema de facturación o un límite de uso. Comprueba tu facturación y tus límites de uso en el sitio web de ${provider}.`,
    },
    anthropic: {
      declined: `Claude ha rechazado esta solicitud. Elige otro modelo de escritura en “${words.standard.settings} › IA”.`,
      noPrompt: 'Anthropic no ha devuelto ninguna indicación. Inténtalo de nuevo.',
      outputLimit: (tokens) => `Anthropic se ha detenido en el límite de salida de ${groupedNumber(tokens)} tokens.`,
    },
    openAi: {
      noPrompt: 'OpenAI no ha devuelto ninguna indicación. Inténtalo de nuevo.',
      emptyImage: 'OpenAI ha devuelto una imagen vacía. Inténtalo de nuevo.',
      noImageData: 'OpenAI no ha devuelto ninguna imagen. Inténtalo de nuevo.',
    },
    local: {
      unreachable: {
        ollama: 'No se ha podido contactar con Ollama. Abre Ollama e inténtalo de nuevo.',
        lmstudio:
          'No se ha podido contactar con LM Studio. En LM Studio, haz clic en “Model Server”, activa el interruptor “Status” e inténtalo de nuevo.',
      },
      // `server` opens the sentence and `model` is quoted as passed, so both should be the names
      // the user sees in the local server.
      noModel: (server, model) =>
        `${server} no tiene “${model}”. Elige otro modelo en “${words.standard.settings} › IA”.`,
      failed: (server, status, detail) =>
        `${server} no ha podido responder (${status})${afterColon(detail)}. Inténtalo de nuevo o elige otro modelo.`,
    },
    meshy: {
      needsKey: `No hay ninguna clave de API de Meshy. Añade una en “${words.standard.settings} › IA”.`,
      keyRejected: `Meshy ha rechazado la clave de API. Compruébala en “${words.standard.settings} › IA”.`,
      // The detail goes between “para esto” and the full stop, which leaves the advice about
      // adding credits a sentence of its own.
      tooFewCredits: (detail) =>
        `Tu cuenta de Meshy no tiene créditos suficientes para esto${afterColon(detail)}. Añade créditos e inténtalo de nuevo.`,
      // Here the status may be missing too, and the parentheses then go with it. The test is
      // against undefined, so a status of 0 would still be shown. With 402 and no detail the text
      // is “Meshy ha rechazado la solicitud (402).”
      failed: (status, detail) =>
        `Meshy ha rechazado la solicitud${status === undefined ? '' : ` (${status})`}${afterColon(detail)}.`,
      notAnswering: 'Meshy no responde. Inténtalo de nuevo más tarde.',
      tasksRunning:
        'Meshy todavía está trabajando en tus solicitudes anteriores. Inténtalo de nuevo cuando termine alguna.',
      // Builds the message in two parts: a clause chosen by `state`, then the optional detail and
      // the advice to try again.
      taskStopped: (state, detail) => {
        // The clauses carry no full stop because a colon and detail may follow. A state such as
        // “failed”, which has no entry, becomes “Meshy no ha podido terminar”.
        const stopped =
          ownEntry(
            { canceled: 'El trabajo de Meshy se ha cancelado', expired: 'El trabajo de Meshy ha caducado' },
            state,
          ) ?? 'Meshy no ha podido terminar';
        // For “expired” without a detail this gives “El trabajo de Meshy ha caducado. Inténtalo de
        // nuevo.”
        return `${stopped}${afterColon(detail)}. Inténtalo de nuevo.`;
      },
      unreachable: 'No se ha podido contactar con Meshy. Intentarlo de nuevo no cuesta créditos.',
      downloadFailed: 'No se ha podido descargar el modelo de Meshy. Intentarlo de nuevo no cuesta créditos.',
    },
    google: {
      // Takes the full media type, not a file extension, and shortens it to something a user may
      // recognise.
      unsupportedImage: (mediaType) => {
        // Removes a leading “image/” in any letter case, then capitalises the rest: “image/tiff”
        // becomes “TIFF” and “image/svg+xml” becomes “SVG+XML”. A type with another prefix keeps
        // it, so “application/pdf” shows as “APPLICATION/PDF”.
        const format = mediaType.replace(/^image\//i, '').toUpperCase();
        return `Google Gemini ha devuelto una imagen en un formato que VelMora no puede usar (${format}). Inténtalo de nuevo.`;
      },
      noImage: 'Google Gemini no ha devuelto ninguna imagen. Inténtalo de nuevo.',
      noPrompt: 'Google Gemini no ha devuelto ninguna indicación. Inténtalo de nuevo.',
    },
    suggestPrompt: {
      slideGone: 'La diapositiva ya no está disponible.',
      noText: 'Añade texto a esta diapositiva para sugerir una indicación.',
      invalidAnswer: 'El modelo de escritura no ha devuelto ninguna indicación que se pueda usar. Inténtalo de nuevo.',
    },
  },
});

/** What a service said about it, if it said anything. */
function afterColon(detail: string | undefined): string {
  // Undefined and an empty string both count as no detail, so no colon is left hanging before the
  // full stop. Callers supply that full stop themselves, which is why the detail goes through
  // `detailInSentence` and not in raw.
  return detail ? `: ${detailInSentence(detail)}` : '';
}
