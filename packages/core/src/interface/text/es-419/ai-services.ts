/** Images that can’t be used, and what goes wrong with AI services. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { valueInSentence, detailInSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';

/**
 * The `Section` type fixes which three parts are returned and gives the functions their parameter
 * types, which is why none are written here. Texts that need just the platform's words are
 * finished strings by the time the catalogue is built. Texts that depend on a file, a provider or
 * an answer are functions, called when the message is needed.
 */
export const aiServicesText: Section<'images' | 'imageService' | 'ai'> = (words) => ({
  images: {
    // Two limits are named because an image can keep one and break the other: 10,000 × 100 pixels
    // has a long side but just 1,000,000 pixels in total. Both arrive as plain numbers and are
    // grouped here in the manner of this language.
    tooManyPixels: (side, total) =>
      `Esta imagen es demasiado grande. El límite es de ${groupedNumber(side)} píxeles por lado y ${groupedNumber(total)} píxeles en total.`,
    // The unit is part of the sentence, so the value has to be in megabytes already. A number of
    // bytes would be printed as it is, with MB after it.
    tooLargeToDraw: (megabytes) =>
      `El archivo de esta imagen es demasiado grande. El límite es de ${groupedNumber(megabytes)} MB.`,
    exceedsSize: 'Esta imagen es demasiado grande para dibujarla.',
    undecodable: 'No se puede leer la imagen. Prueba con otro archivo.',
    convertToRead: 'No se puede leer la imagen. Conviértela en PNG o JPEG y vuelve a intentarlo.',
    notEncoded: 'Esta imagen es demasiado grande para guardarla como PNG.',
    import: {
      unsupported: (name) => `“${name}” está en un formato que VelMora no puede usar.`,
      // Differs from `unsupported` in its advice: it tells the author to save the picture as JPEG
      // first, which makes sense just for a picture.
      unsupportedPhoto: (name) =>
        `“${name}” está en un formato que VelMora no puede usar. Guarda antes la imagen como JPEG.`,
      empty: 'El archivo está vacío',
      clipboardUndecodable: 'No se puede leer la imagen del portapapeles. Cópiala de nuevo.',
      missing: (name) => `VelMora no encuentra “${name}” en la carpeta multimedia de la presentación.`,
      // A kind outside the table falls through to the sentence about an image or a video. With a
      // plain index, a word such as `constructor` would find a function inherited from
      // `Object.prototype`, and `??` would let it pass as text.
      chooseKind: (kind) =>
        ownEntry(
          {
            audio: 'Elige un archivo de audio',
            image: 'Elige un archivo de imagen',
            video: 'Elige un archivo de video',
          },
          kind,
        ) ?? 'Elige un archivo de imagen o de video',
      // Here the sentence about audio is the fallback and has no entry of its own. A new kind of
      // media would be described as missing audio until it gets an entry in this table.
      locateKind: (kind) =>
        ownEntry(
          { image: 'Elige una imagen para la imagen que falta', video: 'Elige un video para el video que falta' },
          kind,
        ) ?? 'Elige un archivo de audio para el audio que falta',
      pastedName: 'Imagen pegada',
    },
    editor: {
      // The path to the setting is made from the platform's own word for the settings, so it reads
      // as the menu does there. The function keeps `words` from the call that built the catalogue.
      missing: (app) =>
        `Falta ${valueInSentence(app)}. Elige de nuevo el editor de imágenes en “${words.standard.settings} › General”.`,
      notAnApplication: (app) =>
        `${valueInSentence(app)} no es una aplicación que pueda abrir imágenes. Elige otro editor de imágenes en “${words.standard.settings} › General”.`,
      notStarted: `VelMora no pudo iniciar el editor de imágenes. Elige otro editor de imágenes en “${words.standard.settings} › General”.`,
      noFile: 'Esta imagen no tiene ningún archivo que editar.',
      themeArtwork: 'Esta imagen forma parte de la plantilla. Elige “Editar plantilla” para editarla.',
      masterArtwork: 'Esta imagen viene del patrón. Elige “Patrón” para editarla.',
      noPresentation: 'No hay ninguna presentación abierta en esta ventana',
      onlyMediaFolder: 'En un editor de imágenes solo se abren las imágenes de la carpeta multimedia.',
      chooseEditor: `Elige primero un editor de imágenes en “${words.standard.settings} › General”.`,
      slideGone: 'La diapositiva ya no está en la presentación',
      locked: 'La imagen está bloqueada. Desbloquéala para editarla.',
      // Both names are set in as they are given. “Reemplazar…” points to a control by its label,
      // so the two have to be changed together.
      changedMeanwhile: (editor, copy) =>
        `${editor} abrió la copia “${copy}”. La imagen aún no usa la copia porque la diapositiva cambió entretanto. Elige “Reemplazar…” y selecciona la copia.`,
    },
    styles: {
      gone: 'Este estilo ya no está en la biblioteca',
      libraryNewer:
        'Una versión más reciente de VelMora guardó tu biblioteca de estilos. Actualiza VelMora para usarla y cambiarla.',
      previewRunning: 'VelMora ya está generando una previsualización de este estilo.',
      windowClosed: 'La ventana de la presentación está cerrada.',
      unreadablePreview: 'El proveedor de imágenes devolvió una previsualización dañada. Vuelve a intentarlo.',
    },
    original: {
      tooLarge: (megabytes) =>
        `La imagen original es demasiado grande para enviarla. El límite es de ${groupedNumber(megabytes)} MB.`,
      changed: 'La imagen original cambió. Revísala y cambia su estilo de nuevo.',
      unsupported: 'El formato de la imagen original no es compatible.',
    },
  },
  imageService: {
    detailsExpired: 'Los detalles de la generación vencieron. Revísalos y vuelve a intentarlo.',
    alreadyRunning: 'VelMora ya está generando esta imagen.',
    settingsChanged: 'Las opciones de la imagen cambiaron. Revisa los detalles y vuelve a intentarlo.',
    themeNotOpen: 'VelMora no puede generar la imagen hasta que se cargue la plantilla.',
    masterUnreadable:
      'VelMora no puede generar la imagen porque no puede leer el patrón. Corrige el archivo del patrón y vuelve a intentarlo.',
    png: {
      invalid: 'El proveedor devolvió una imagen dañada. Vuelve a intentarlo.',
    },
  },
  ai: {
    // Joins a value of the moment, the provider's name, with a path that is fixed for the
    // platform.
    missingKey: (providerName) =>
      `No hay ninguna clave de API de ${providerName}. Agrega una en “${words.standard.settings} › IA”.`,
    turnedOff: `Tu organización desactivó la IA que se ejecuta fuera de ${words.thisComputer}.`,
    provider: {
      keyRejected: (provider) =>
        `${provider} rechazó la clave de API. Verifícala en “${words.standard.settings} › IA”.`,
      // The full stop stands after `afterColon`, so the sentence closes in the same way with or
      // without a detail. Given status 400 and no detail, it ends in “(400).”
      refused: (provider, status, detail) => `${provider} rechazó la solicitud (${status})${afterColon(detail)}.`,
      // A limit that passes with time, so the advice is to wait. `limitReached` below is about
      // billing or usage, where waiting a moment is not what the text suggests.
      rateLimited: (provider) =>
        `${provider} está limitando las solicitudes de tu clave de API. Espera un momento y vuelve a intentarlo.`,
      overloaded: (provider) => `${provider} está sobrecargado. Vuelve a intentarlo en un momento.`,
      // Unlike `refused`, this one ends by suggesting another try. The detail lands in the middle
      // of the message, and the full stop after it separates it from that advice.
      failed: (provider, status, detail) =>
        `${provider} no pudo responder (${status})${afterColon(detail)}. Vuelve a intentarlo.`,
      unreachable: (provider) => `No se pudo contactar con ${provider}. Verifica la conexión y vuelve a intentarlo.`,
      // Warns of a possible charge before it mentions another attempt, because the connection
      // broke after the request had been sent.
      brokenOff: (provider) =>
        `La conexión con ${provider} se interrumpió antes de que llegara la imagen. Es posible que se te cobre de todos modos. Verifica la conexión antes de volver a intentarlo.`,
      // The provider's name is used twice, the second time as the owner of a website, so it has to
      // be a name that reads well in both places.
      limitReached: (provider) =>
        `${provider} rechazó la solicitud por un problema de facturación o un límite de uso. Verifica tu facturación y tus límites de uso en el sitio web de ${provider}.`,
    },
    anthropic: {
      declined: `Claude rechazó esta solicitud. Elige otro modelo de escritura en “${words.standard.settings} › IA”.`,
      noPrompt: 'Anthropic no devolvió ninguna indicación. Vuelve a intentarlo.',
      outputLimit: (tokens) => `Anthropic se detuvo en el límite de salida de ${groupedNumber(tokens)} tokens.`,
    },
    openAi: {
      noPrompt: 'OpenAI no devolvió ninguna indicación. Vuelve a intentarlo.',
      emptyImage: 'OpenAI devolvió una imagen vacía. Vuelve a intentarlo.',
      noImageData: 'OpenAI no devolvió ninguna imagen. Vuelve a intentarlo.',
    },
    local: {
      unreachable: {
        ollama: 'No se pudo contactar con Ollama. Abre Ollama y vuelve a intentarlo.',
        lmstudio:
          'No se pudo contactar con LM Studio. En LM Studio, haz clic en “Model Server”, activa el interruptor “Status” y vuelve a intentarlo.',
      },
      noModel: (server, model) =>
        `${server} no tiene “${model}”. Elige otro modelo en “${words.standard.settings} › IA”.`,
      // Offers another model as a second way out, which the failure text shared by the providers
      // does not. The status is always printed here, whereas Meshy's `failed` can leave it out.
      failed: (server, status, detail) =>
        `${server} no pudo responder (${status})${afterColon(detail)}. Vuelve a intentarlo o elige otro modelo.`,
    },
    meshy: {
      needsKey: `No hay ninguna clave de API de Meshy. Agrega una en “${words.standard.settings} › IA”.`,
      keyRejected: `Meshy rechazó la clave de API. Verifícala en “${words.standard.settings} › IA”.`,
      // The detail explains the shortage, and the advice follows as a sentence of its own. Without
      // a detail the text runs straight from “para esto” to the full stop.
      tooFewCredits: (detail) =>
        `Tu cuenta de Meshy no tiene créditos suficientes para esto${afterColon(detail)}. Agrega créditos y vuelve a intentarlo.`,
      // Status and detail can each be missing. With neither, the result is “Meshy rechazó la
      // solicitud.”; with 402 alone it is “Meshy rechazó la solicitud (402).” The test is for
      // `undefined`, so a status of 0 would still be printed.
      failed: (status, detail) =>
        `Meshy rechazó la solicitud${status === undefined ? '' : ` (${status})`}${afterColon(detail)}.`,
      notAnswering: 'Meshy no responde. Vuelve a intentarlo más tarde.',
      tasksRunning:
        'Meshy todavía está trabajando en tus solicitudes anteriores. Vuelve a intentarlo cuando termine alguna.',
      taskStopped: (state, detail) => {
        // Two states have a wording of their own. Any other state counts as work that Meshy could
        // not finish. The phrases carry no full stop, since a detail may follow.
        const stopped =
          ownEntry({ canceled: 'El trabajo de Meshy se canceló', expired: 'El trabajo de Meshy venció' }, state) ??
          'Meshy no pudo terminar';
        // For `expired` without a detail this gives “El trabajo de Meshy venció. Vuelve a
        // intentarlo.”
        return `${stopped}${afterColon(detail)}. Vuelve a intentarlo.`;
      },
      unreachable: 'No se pudo contactar con Meshy. Volver a intentarlo no cuesta créditos.',
      downloadFailed: 'No se pudo descargar el modelo de Meshy. Volver a intentarlo no cuesta créditos.',
    },
    google: {
      unsupportedImage: (mediaType) => {
        // Leaves the short name of the format: “IMAGE/heic” loses its prefix whatever its case and
        // becomes “HEIC”. A media type that doesn't start with `image/` is kept whole, so
        // “application/pdf” would show as “APPLICATION/PDF”.
        const format = mediaType.replace(/^image\//i, '').toUpperCase();
        return `Google Gemini devolvió una imagen en un formato que VelMora no puede usar (${format}). Vuelve a intentarlo.`;
      },
      noImage: 'Google Gemini no devolvió ninguna imagen. Vuelve a intentarlo.',
      noPrompt: 'Google Gemini no devolvió ninguna indicación. Vuelve a intentarlo.',
    },
    suggestPrompt: {
      slideGone: 'La diapositiva ya no está disponible.',
      noText: 'Agrega texto a esta diapositiva para sugerir una indicación.',
      invalidAnswer: 'El modelo de escritura no devolvió ninguna indicación que se pueda usar. Vuelve a intentarlo.',
    },
  },
});

/** What a service said about it, if it said anything. */
function afterColon(detail: string | undefined): string {
  // An empty string counts as no detail, just like `undefined`, so a message can't end in a bare
  // colon. The space after the colon is added here, so callers put the result directly behind
  // their last word or bracket.
  return detail ? `: ${detailInSentence(detail)}` : '';
}
