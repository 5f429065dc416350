/** Publishing, exports, presentation settings, and the dialogs for 3D models, versions and media. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueInSentence } from '../phrases.ts';
import { MOVIE_MAX_LONG_SIDE } from '../shown-limits.ts';
import { counted, quote, timeOfDay, groupedNumber, quotedList, pluralWord } from './phrases.ts';
import { settingsPhrase } from './platform-words.ts';

/**
 * The type lists the sections that this function must return, so a missing or misspelled text
 * fails type checking. The platform words are used in two places, the settings phrase and the
 * trash in `cleanUp`. The `{license}` and `{privacy}` in the label of `share.agree` are literal
 * text in an ordinary string; whoever shows the label fills them in, so their spelling and braces
 * must survive a translation.
 */
export const publishingText: Section<
  | 'share'
  | 'presentationSettings'
  | 'showRendering'
  | 'movieExport'
  | 'powerPointExport'
  | 'modelSheet'
  | 'saveVersion'
  | 'cleanUp'
> = (words) => {
  // Shared by the first and the last slide of a movie range, so that both fields explain the
  // number alike. It points out that skipped slides are numbered too; someone who counted just the
  // visible ones would choose the wrong range.
  const slideNumberInfo =
    'Escribe el número que aparece junto a la diapositiva. Las diapositivas omitidas también tienen número.';

  return {
    share: {
      title: 'Publicar enlace de visualización',
      // The lifetime of the link is passed in rather than written into the sentence, and `counted`
      // picks "día" or "días" to suit it. The quoted "Publicar actualización" is the label of
      // `publish.update` further down, so the two have to change together.
      description: (days) =>
        `Los espectadores solo necesitan el enlace. “Publicar actualización” hace públicos los cambios posteriores. El enlace deja de funcionar ${counted(days, 'día', 'días')} después de la última publicación.`,
      checking: 'Comprobando enlace de visualización…',
      link: { label: 'Enlace de visualización', info: 'El enlace que debes enviar a los espectadores.' },
      copyLink: {
        label: 'Copiar enlace',
        copied: 'Copiado',
        title: 'Copiar enlace',
        info: 'Copiar el enlace en el portapapeles.',
      },
      options: { label: 'Opciones del enlace de visualización', info: 'Eliminar el enlace para siempre.' },
      deleteLink: 'Eliminar enlace…',
      branding: {
        label: 'Mostrar la marca VelMora',
        title: 'Marca VelMora',
        // The quotation marks come from `quote`, which is why the template has none around the
        // brand. Adding them here would double them.
        info: (brand) => `Mostrar ${quote(brand)} debajo de las diapositivas.`,
      },
      ends: {
        // Three functions cover the ways to name the day. None of them looks at the clock: the
        // caller decides which one applies and passes the time. The template has no preposition
        // before the time, so the result of `timeOfDay` must bring it.
        today: (time) => `El enlace deja de funcionar hoy ${timeOfDay(time)}.`,
        // Takes the time alone, as "mañana" already fixes the day. A caller must work out
        // "tomorrow" in the same time zone as the time it passes, or the sentence names the wrong
        // day.
        tomorrow: (time) => `El enlace deja de funcionar mañana ${timeOfDay(time)}.`,
        // For other days. The article "el" is written here, so the date must come without one: "3
        // de mayo" gives "el 3 de mayo". The date is inserted as text, already formatted.
        on: (date, time) => `El enlace deja de funcionar el ${date} ${timeOfDay(time)}.`,
      },
      notPublished:
        'Las notas del presentador y el original editable no se publican. Los espectadores pueden descargar los archivos multimedia.',
      publishingAs: 'Publicar como',
      account: { label: 'Cuenta de VelMora', info: 'Gestionar los enlaces de visualización o cerrar la sesión.' },
      manageLinks: 'Gestionar enlaces de visualización…',
      signOut: 'Cerrar sesión en VelMora',
      // The limit is an argument, so the sentence stays right if an account's allowance changes.
      // `counted` keeps the noun in step, for instance "presentación" for a limit of 1.
      atLimit: (limit) =>
        `Esta cuenta puede publicar como máximo ${counted(limit, 'presentación', 'presentaciones')}. Elimina un enlace de visualización para publicar otra.`,
      signInPrompt: 'Inicia sesión en VelMora para publicar. Te enviaremos un código por correo.',
      noAccounts: 'Para publicar necesitas una cuenta de VelMora, pero no hay ningún servicio de cuentas configurado.',
      // The address goes through `valueInSentence` because it is a value from outside that has to
      // stand within a sentence and is followed directly by its full stop.
      codeSent: (address) => `Escribe el código enviado a ${valueInSentence(address)}.`,
      email: {
        label: 'Dirección de correo',
        info: 'El correo de tu cuenta de VelMora. Si inicias sesión con una dirección nueva, se crea una cuenta.',
      },
      code: { label: 'Código de inicio de sesión', info: 'El código de seis dígitos.' },
      sendNewCode: { label: 'Enviar un código nuevo', info: 'Enviar otro código a la misma dirección.' },
      changeEmail: { label: 'Cambiar correo', info: 'Volver y escribir otra dirección de correo.' },
      progress: {
        label: 'Progreso de la publicación',
        canceling: 'Cancelando…',
        preparing: 'Preparando presentación…',
        rendering: 'Renderizando objetos 3D…',
        uploading: 'Subiendo presentación…',
        publishing: 'Publicando presentación…',
      },
      refresh: {
        label: 'Actualizar',
        title: 'Actualizar enlace de visualización',
        info: 'Comprobar el enlace de nuevo.',
      },
      // Tells what has become of the link and leaves out that some cleaning up is still to come.
      // True stands for an updated link, false for a deleted one, so a wrong flag would announce
      // the opposite of what happened.
      cleanupPending: (updated) => (updated ? 'Enlace actualizado.' : 'Enlace eliminado.'),
      cancel: { info: 'Dejar de publicar.' },
      done: { info: 'Cerrar.' },
      publish: {
        create: { label: 'Publicar', title: 'Publicar enlace de visualización' },
        update: { label: 'Publicar actualización', title: 'Publicar actualización' },
        info: 'Publicar la presentación como está ahora.',
      },
      stopSignIn: { info: 'Dejar de iniciar sesión.' },
      agree: {
        label: 'Al continuar, aceptas la {license} y confirmas que has leído la página de {privacy}.',
        license: 'Licencia',
        privacy: 'Privacidad',
        title: 'Licencia y privacidad',
        info: 'Abrir la página de licencia o de privacidad en el navegador.',
      },
      continueWithEmail: { label: 'Continuar con correo', info: 'Recibir un código de inicio de sesión.' },
      signIn: { label: 'Iniciar sesión', info: 'Iniciar sesión con el código.' },
    },
    presentationSettings: {
      noPresentation: `Abre una presentación para editar ${settingsPhrase(words)}.`,
      fields: {
        title: 'Campos',
        footer: { label: 'Pie de página', info: 'El texto de los campos de pie de página.' },
        date: { label: 'Fecha', info: 'La fecha de los campos de fecha.', resetInfo: 'Borrar la fecha.' },
        language: {
          label: 'Idioma',
          info: 'El idioma de esta presentación determina el formato de las fechas, cómo muestran los números las gráficas, dónde se dividen las palabras y el aspecto de los caracteres de Asia oriental.',
          names: { 'nb-NO': 'Noruego (Noruega)' },
        },
      },
      transitions: {
        title: 'Transiciones entre diapositivas',
        effect: { label: 'Efecto', info: 'Transición por omisión.' },
        duration: {
          label: 'Duración',
          ariaLabel: 'Duración de la transición (s)',
          info: 'Duración de la transición por omisión.',
        },
      },
      playback: {
        title: 'Reproducción',
        presentationType: {
          label: 'Tipo de presentación',
          normal: 'Normal',
          selfPlaying: 'Automática',
          info: 'Cómo avanza la presentación por sus diapositivas y pasos.',
          rows: [
            inputRow('Normal', 'Espera un clic, a no ser que un paso o una transición empiece por sí solo'),
            inputRow('Automática', 'Avanza sin esperar un clic'),
          ],
        },
        timer: {
          label: 'Temporizador del presentador',
          elapsed: 'Transcurrido',
          remaining: 'Restante',
          info: 'Qué muestra el temporizador.',
        },
        talkLength: {
          label: 'Cuenta atrás desde',
          ariaLabel: 'Cuenta atrás desde (min)',
          info: 'Minutos de la cuenta atrás.',
        },
        slideDelay: {
          label: 'Retardo de diapositiva',
          ariaLabel: 'Retardo de diapositiva (s)',
          info: 'Segundos antes de la diapositiva siguiente.',
        },
        clickDelay: {
          label: 'Retardo de clic',
          ariaLabel: 'Retardo de clic (s)',
          info: 'Segundos antes de cada clic.',
        },
        loop: { label: 'Bucle', info: 'Empezar de nuevo después de la última diapositiva.' },
      },
      theme: {
        title: 'Tema',
        change: { title: 'Cambiar tema', info: 'Usar otro tema en esta presentación.' },
        edit: { title: 'Editar tema', info: 'Editar el patrón y las disposiciones.' },
      },
      slideSize: {
        title: 'Tamaño de diapositiva',
        size: { label: 'Tamaño', info: 'El tamaño de todas las diapositivas.' },
        presets: { widescreen: 'Panorámico (16:9)', standard: 'Estándar (4:3)', portrait: 'Vertical (9:16)' },
        // Shown for a size that isn't one of the presets above. Width comes first, as in the
        // ratios of the presets, and both numbers are grouped in the same way so that they can be
        // compared.
        current: (width, height) => `Personalizado (${groupedNumber(width)} × ${groupedNumber(height)})`,
        custom: 'Tamaño personalizado…',
      },
      images: {
        title: 'Imágenes',
        backgroundStyle: { label: 'Estilo de fondo', info: 'Estilo de los fondos que se generen.' },
        imageStyle: { label: 'Estilo de imagen', info: 'Estilo de las imágenes que se generen.' },
      },
    },
    showRendering: {
      title: 'Preparando presentación…',
      failed: 'No se puede presentar',
      progress: 'Progreso de la preparación',
      cancel: { info: 'Cerrar sin presentar.' },
      preview: {
        title: 'Preparando previsualización…',
        failed: 'No se puede previsualizar',
        cancel: { info: 'Cerrar sin previsualizar.' },
      },
    },
    movieExport: {
      title: 'Exportar vídeo',
      canceling: 'Cancelando exportación…',
      cancelingReason: 'VelMora está cancelando la exportación.',
      preparing: 'Preparando vídeo…',
      creating: 'Creando vídeo…',
      finishing: 'Terminando vídeo…',
      description: 'El vídeo se reproduce por sí solo.',
      working: 'VelMora está exportando la presentación como vídeo.',
      progress: 'Progreso de la exportación del vídeo',
      slides: {
        label: 'Diapositivas',
        all: { label: 'Todas', title: 'Todas las diapositivas', info: 'Todas las diapositivas, salvo las omitidas.' },
        from: {
          label: 'Intervalo',
          title: 'Intervalo de diapositivas',
          info: 'Todas las diapositivas del intervalo, salvo las omitidas.',
        },
        first: { label: 'Primera diapositiva', info: slideNumberInfo },
        to: 'a',
        last: { label: 'Última diapositiva', info: slideNumberInfo },
        // One sentence covers both mistakes, a number outside 1 to the count and a first slide
        // after the last. Equal numbers are fine and mean a single slide. As skipped slides have
        // numbers too, the count must include them; with 12 slides of which 2 are skipped, the
        // upper end is 12, not 10.
        rangeError: (count) =>
          `Escribe números de diapositiva de 1 a ${groupedNumber(count)}. La primera no puede ir después de la última.`,
      },
      resolution: {
        label: 'Resolución',
        title: 'Resolución del vídeo',
        info: `Cuánto detalle tiene el vídeo. Su lado largo mide como máximo ${groupedNumber(MOVIE_MAX_LONG_SIDE)} píxeles.`,
        rows: [inputRow('4K', 'El máximo detalle'), inputRow('720p', 'El vídeo más pequeño')],
        uhd: '4K',
        fullHd: '1080p',
        hd: '720p',
      },
      slideDelay: { label: 'Retardo de diapositiva', info: 'Segundos antes de la diapositiva siguiente.' },
      clickDelay: { label: 'Retardo de clic', info: 'Segundos antes de cada clic.' },
      delayError: 'Escribe un número de segundos.',
      timingHelp:
        'El retardo de diapositiva empieza cuando terminan los pasos, los vídeos y el audio de una diapositiva. El retardo de clic empieza cuando termina la transición o el clic anterior.',
      webVideos:
        'Los vídeos web no se reproducirán en el vídeo exportado. Cada uno mostrará su imagen de vista previa, o un icono de reproducción si no tiene ninguna.',
      advanced: { label: 'Opciones avanzadas', info: 'Formato y fondos transparentes.' },
      format: {
        label: 'Formato',
        title: 'Formato del vídeo',
        info: 'El tipo de archivo de vídeo.',
        rows: [
          inputRow('H.264', 'MP4 pequeño para compartir'),
          inputRow('ProRes 4444', 'QuickTime grande para editar vídeo'),
        ],
        h264: 'H.264',
        prores4444: 'ProRes 4444',
      },
      transparent: {
        label: 'Fondos transparentes',
        info: 'Quitar los fondos para colocar las diapositivas sobre otro vídeo.',
        reason: 'Un vídeo transparente necesita ProRes 4444. Elígelo en Formato.',
      },
      // The duration arrives as finished text; no unit is added here, so it has to carry its own.
      length: (duration) => `Duración ${duration}`,
      cancel: { info: 'Cerrar sin guardar ningún vídeo.' },
      export: {
        label: 'Exportar…',
        title: 'Exportar vídeo',
        // The format decides the container that is named: ProRes 4444 is saved as QuickTime, and
        // other values are described as MP4. This matches the rows under `format`, so a third
        // format would need a branch here as well as a row there.
        info: (format) => `Guardar el vídeo ${format === 'prores4444' ? 'QuickTime' : 'MP4'}.`,
      },
    },
    powerPointExport: {
      title: 'PowerPoint exportado',
      // Gives number and noun without a verb or a full stop, because it stands as a short label in
      // the report and not as a sentence.
      slides: (count) => counted(count, 'diapositiva', 'diapositivas'),
      fonts: 'Tipos de letra',
      fontsNote:
        'El archivo incluye estos tipos de letra. PowerPoint los muestra incluso en ordenadores que no los tienen.',
      fontsUsed: 'Tipos de letra usados',
      // The fonts are the subject, so "está" or "están" depends on how many there are, while the
      // second sentence is the same for both. An empty list would take the plural branch and begin
      // with nothing, so call this just when a font is missing.
      fontsMissing: (fonts) =>
        fonts.length === 1
          ? `${quotedList(fonts)} no está en el archivo. Su texto usa los tipos de letra incluidos en VelMora.`
          : `${quotedList(fonts)} no están en el archivo. Su texto usa los tipos de letra incluidos en VelMora.`,
      conversion: 'Conversión',
      conversionNote:
        'El texto sigue siendo editable. El texto en un tipo de letra incrustado en el tema se muestra en normal o negrita. En PowerPoint, una línea puede partirse en otra palabra. Las diapositivas omitidas se convierten en diapositivas ocultas.',
      conversionChanges: 'Cambios de la conversión',
      // Puts the place in parentheses after the change. Neither part is altered, so `what` should
      // come without a final stop: "Sombra quitada" and "Diapositiva 3" give "Sombra quitada
      // (Diapositiva 3)".
      changeAt: (what, where) => `${what} (${where})`,
      goToObject: 'Seleccionar este objeto en su diapositiva.',
      goToSlide: 'Mostrar esta diapositiva.',
      close: {
        label: 'Cerrar informe de exportación',
        info: 'Mostrar el inspector, o “Accesibilidad” si estaba abierta.',
      },
    },
    modelSheet: {
      title: 'Generar modelo 3D',
      describe: {
        label: 'Descripción',
        placeholder: 'Un cohete de juguete rojo',
        characterPlaceholder: 'Una joven piloto con un traje de vuelo naranja',
        info: 'Qué es el modelo y qué aspecto tiene.',
        nextInfo: 'Qué muestra la siguiente vista previa.',
      },
      kind: {
        label: 'Tipo',
        character: 'Personaje',
        object: 'Objeto',
        objectInfo: 'Crear un modelo que mantiene su forma.',
        characterInfo:
          'Crear un modelo que puede tener esqueleto. Un personaje con esqueleto puede andar, correr y usar acciones de la biblioteca de Meshy.',
        info: 'Solo un personaje puede tener esqueleto y acciones.',
      },
      picture: { label: 'Generar vista previa', info: 'Ver el modelo de frente antes de crearlo.' },
      anotherPicture: {
        label: 'Probar otra vista previa',
        info: 'Generar una vista previa nueva a partir de la descripción. Si ya se ha creado un modelo, se queda en la carpeta multimedia de la presentación.',
      },
      model: { label: 'Crear este modelo', info: 'Crear el modelo 3D a partir de esta imagen.' },
      rig: {
        label: 'Añadir esqueleto',
        info: 'Dar un esqueleto al personaje. Incluye las acciones “Walk” y “Run”.',
        theme:
          'Un personaje de una disposición o del patrón no puede reproducir acciones porque solo las diapositivas tienen animación.',
      },
      actions: {
        label: 'Acciones',
        search: 'Buscar acciones',
        info: 'Marca las acciones que quieras añadir al personaje.',
      },
      addActions: {
        // For one action the label drops the number. Zero would read "Añadir 0 acciones", so the
        // label makes sense once something is ticked.
        label: (count) => (count === 1 ? 'Añadir acción' : `Añadir ${groupedNumber(count)} acciones`),
        info: 'Añadir al personaje las acciones marcadas.',
      },
      cost: creditCount,
      loadActions: {
        label: 'Cargar acciones',
        info: 'Cargar de nuevo la biblioteca de acciones de Meshy. Cargarla no cuesta créditos.',
      },
      insert: { label: 'Insertar', info: 'Colocar el modelo en el lienzo.' },
      cancel: {
        label: 'Cancelar',
        info: 'Cerrar sin colocar ningún modelo. Los modelos ya guardados se quedan en la carpeta multimedia de la presentación.',
      },
      stop: {
        info: 'Dejar de esperar a Meshy. Meshy devuelve los créditos si aún no ha empezado.',
        question: {
          message: 'Meshy ya ha empezado.',
          // One credit needs the singular article and no numeral, "el crédito"; going through
          // `creditCount` would give "los 1 crédito". From two up the article is "los" and the
          // helper adds number and noun, so 5 gives "Si lo detienes, Meshy no devuelve los 5
          // créditos."
          detail: (credits) =>
            `Si lo detienes, Meshy no devuelve ${credits === 1 ? 'el crédito' : `los ${creditCount(credits)}`}.`,
          stopAnyway: 'Detener de todos modos',
          continue: 'No detener',
        },
      },
      working: {
        picture: 'Generando la vista previa…',
        model: 'Creando el modelo…',
        rig: 'Añadiendo el esqueleto…',
        actions: 'Cargando acciones…',
        animate: 'Añadiendo acciones…',
      },
      progress: 'Progreso de Meshy',
      ready: 'El modelo está guardado en la carpeta multimedia de la presentación.',
      slideGone:
        'La diapositiva ya no está en la presentación. El modelo está guardado en la carpeta multimedia de la presentación.',
      // Explains why the model isn't in the usual media folder: saving it with the presentation
      // failed, so it went to the user's documents. The file name is given because that is how the
      // user will find it there.
      kept: (file) =>
        `VelMora ha guardado el modelo nuevo como “${file}” en tus documentos porque no ha podido guardarlo con la presentación.`,
      // Verb and noun are chosen separately from the same number, so they agree: 1 gives "Queda 1
      // crédito", 20 gives "Quedan 20 créditos". Passing different values to the two helpers would
      // break that agreement.
      balance: (credits) => `${pluralWord(credits, 'Queda', 'Quedan')} ${creditCount(credits)}`,
      fileFilter: 'Modelos 3D',
      preview: 'Modelo 3D',
      picturePreview: 'Imagen a partir de la cual se crea el modelo',
    },
    saveVersion: {
      // The number is the one that the new version is going to get, since the dialog asks before
      // anything is saved. The name in the field below it is optional and doesn't replace the
      // number.
      title: (number) => `Guardar versión ${groupedNumber(number)}`,
      name: { label: 'Nombre', info: 'Un nombre opcional para la versión.' },
      cancel: { info: 'Cerrar sin guardar ninguna versión.' },
      confirm: { label: 'Guardar', info: 'Guardar una versión numerada de la presentación como está ahora.' },
    },
    cleanUp: {
      title: 'Limpiar',
      description: 'Ni la presentación ni sus versiones guardadas usan estos archivos.',
      file: { info: 'Eliminar este archivo al hacer clic en “Eliminar”.' },
      // `counted` gets noun and participle together because both change with the number: "archivo
      // marcado", "archivos marcados". The size is finished text with its unit. When nothing is
      // ticked, `noneChecked` is there to be shown instead of a zero.
      checked: (count, size) => `${counted(count, 'archivo marcado', 'archivos marcados')}, ${size}`,
      noneChecked: 'Ningún archivo marcado',
      // The name of the trash depends on the platform and already has its article, so "a" stands
      // directly before it: "va a la Papelera" on macOS, "va a la Papelera de reciclaje"
      // elsewhere. A name beginning with "el" would need "al" in these sentences. Both tell the
      // reader that Undo works until the presentation is closed, as the files move to the trash at
      // that moment.
      hint: (count) =>
        count === 1
          ? `Un archivo eliminado va a ${words.trash} al cerrar la presentación. Hasta entonces, puedes recuperarlo con Deshacer.`
          : `Los archivos eliminados van a ${words.trash} al cerrar la presentación. Hasta entonces, puedes recuperarlos con Deshacer.`,
      cancel: { info: 'Cerrar sin eliminar archivos.' },
      confirm: { label: 'Eliminar', info: 'Eliminar los archivos marcados.' },
    },
  };
};

/**
 * Kept outside the object because three texts use it: the cost, the balance and the question about
 * stopping. `cost` is this function itself, not a wrapper, so a change to its parameters changes
 * that text's signature too. As a function declaration it is hoisted and can stand below the code
 * that refers to it.
 */
function creditCount(credits: number): string {
  // Only exactly 1 is singular. Zero gives "0 créditos", which is correct Spanish, so an empty
  // balance needs no case of its own.
  return credits === 1 ? '1 crédito' : `${groupedNumber(credits)} créditos`;
}
