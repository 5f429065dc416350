/** The presentation’s folder and the people who edit it together; accounts, cloud drives and publishing. */
import type { Section } from '../english.ts';
import { valueInSentence } from '../phrases.ts';
import { groupedNumber, quotedList } from './phrases.ts';

/**
 * Builds the Latin American Spanish wording for ten sections of the interface. Calling it with
 * `words` fixes the phrases that differ by computer, such as `words.thisComputer`, `words.trash`
 * and the choices made on `words.mac`, so the result belongs to one platform. Plain strings are
 * ready at that point; entries that need a name, count or file are functions that fill the gap
 * when called. Several of those return fragments or whole sentences meant to be joined by others,
 * such as `located` and `withReason`, so punctuation at their edges matters. The `Section`
 * annotation ties the object to the listed section names.
 */
export const sharingText: Section<
  | 'folderEditing'
  | 'roomPeople'
  | 'presentationFolder'
  | 'collaboration'
  | 'credentials'
  | 'accounts'
  | 'dropbox'
  | 'oneDrive'
  | 'viewLink'
  | 'webPublication'
> = (words) => ({
  folderEditing: {
    viewingTitle: 'Solo lectura',
    // `drive` lands right after "unidades" with no quotes, so it has to read as a name there.
    // `words.thisComputer` follows "en" here and elsewhere, so it has to be a noun phrase that
    // fits after that preposition.
    unsupportedVolume: (drive) =>
      `VelMora no puede editar presentaciones en unidades ${drive}. Guarda una copia en ${words.thisComputer} para editar esta.`,
    unsupportedVolumeInfo: (drive) => `Las presentaciones en unidades ${drive} son de solo lectura aquí.`,
    saveCopy: { label: 'Guardar una copia…', title: 'Guardar una copia', info: 'Guardar una copia que puedas editar.' },
    themeHeld:
      'VelMora no puede cambiar la plantilla ni el tamaño de diapositiva mientras otras personas tengan esta presentación abierta contigo.',
    closeWaits: 'VelMora está esperando a que un colaborador termine de guardar antes de cerrar esta ventana.',
    // The verb is singular, so this takes one person, not a joined list of names.
    joining: (person) => `VelMora pausó la edición mientras se une ${person}.`,
    // A label rather than a sentence, hence no full stop. "Guardada" is feminine to agree with the
    // version or presentation it describes, not with the person.
    awayVersion: (person) => `Guardada por ${person} sin conexión`,
    waitingToMatch: `VelMora está preparando la presentación en ${words.thisComputer} para editarla con otras personas.`,
    // Opens with the same sentence as `writerSilent` but gives a different remedy: here reopening
    // helps once `person` has synced and all the computers run one version, while there waiting a
    // minute is enough.
    behind: (person) =>
      `VelMora no pudo preparar la presentación en ${words.thisComputer} para editarla con otras personas. Vuelve a abrir la presentación cuando ${person} haya sincronizado y todas las computadoras tengan la misma versión de VelMora.`,
    otherVersion:
      'Las demás personas que editan esta presentación usan otra versión de VelMora. Actualiza VelMora en todas las computadoras para editar juntos.',
    writerSilent: `VelMora no pudo preparar la presentación en ${words.thisComputer} para editarla con otras personas. Vuelve a abrir la presentación dentro de un minuto para volver a intentarlo.`,
    accountViews: (service) =>
      `Tu cuenta de ${service} solo puede ver esta presentación. Pide al propietario de la carpeta compartida que te permita editarla.`,
  },
  roomPeople: {
    title: 'Colaboradores',
    // Spanish changes both noun and verb with the number, so 1 has its own fixed sentence. Every
    // other count, zero included, takes the plural one: 2 gives "2 colaboradores tienen abierta
    // esta presentación".
    label: (count) =>
      count === 1
        ? '1 colaborador tiene abierta esta presentación'
        : `${groupedNumber(count)} colaboradores tienen abierta esta presentación`,
    info: 'Ver quién más tiene abierta esta presentación y en qué diapositiva está cada persona.',
    goInfo: 'Ir a la diapositiva en la que está.',
  },
  presentationFolder: {
    paused: 'VelMora no puede empezar nada nuevo porque se está cerrando.',
    changedTryAgain: 'La presentación cambió. Vuelve a intentarlo.',
    keepsChanging: 'La presentación no deja de cambiar en el disco. VelMora la guarda cuando los cambios se detienen.',
    // The order of arguments carries the meaning: `written` is the id now in the file, `own` is
    // the id this presentation had. Swapped, the message would still read well but would name the
    // wrong id as the intruder.
    anotherPresentation: (written, own) =>
      `El "id" del archivo .velc es ahora ${valueInSentence(written)}. El "id" de esta presentación es ${valueInSentence(own)}. Para seguir guardando, devuelve a su lugar los archivos de esta presentación.`,
    // `problems` follows a full stop, so it has to be able to stand as text of its own, in the way
    // a result of `located` does.
    invalidFiles: (problems) => `Esperando archivos de presentación válidos. ${problems}`,
    // `reason` is a complete sentence, placed after the first one. Names of presentations and
    // folders get curly quotes in this text, while keys, ids and markers copied from the files
    // keep straight ones.
    cantOpen: (presentation, reason) => `“${presentation}” no se puede abrir. ${reason}`,
    problem: {
      // Joins a position and a complaint. A `place` made by `line` or `slide` with `notJson` reads
      // like "…, línea 12, columna 3: Esto no es JSON válido." The place must therefore end
      // without punctuation.
      located: (place, problem) => `${place}: ${problem}`,
      line: (file, line, column) =>
        `${valueInSentence(file)}, línea ${line}${column === undefined ? '' : `, columna ${column}`}`,
      // `object` is left out only when undefined, giving "…, diapositiva "intro"" for a problem
      // with the slide as a whole and adding ", objeto "logo"" for one inside it.
      slide: (file, slide, object) =>
        `${valueInSentence(file)}, diapositiva "${slide}"${object === undefined ? '' : `, objeto "${object}"`}`,
      notMarker: (marker) => `"${marker}" no es una marca que VelMora lea.`,
      // The sentence spells out the whole id rule, so it has to change whenever the accepted ids
      // do. By its wording `plan-2` is fine, while `2-plan`, `plan-` and `plan--b` are not.
      notId: (text) =>
        `"${text}" no es un id. Un id solo tiene letras minúsculas de la a a la z, cifras del 0 al 9 y guiones sueltos. Empieza con una letra y termina en una letra o una cifra.`,
      markerLineBreak: 'Esta marca necesita un salto de línea detrás.',
      strayWords: 'Estas palabras no están en un bloque de texto ni de notas.',
      mergeConflict:
        'Aquí empieza un conflicto de fusión. Conserva las líneas que quieras y elimina las líneas <<<<<<<, ======= y >>>>>>>.',
      markerBeforeSlide: 'Esta marca no está bajo una marca de diapositiva.',
      sectionTwice: (section) => `La sección "${section}" aparece dos veces.`,
      slideTwice: (slide) => `La diapositiva "${slide}" aparece dos veces.`,
      // Names the block but not the slide, so the reader learns which slide is meant from the
      // position put in front by `located`.
      textTwice: (block) => `Esta diapositiva tiene dos marcas de texto para "${block}".`,
      notesTwice: 'Esta diapositiva tiene dos marcas de notas.',
      // This and the next entry are the two directions of one mismatch: here the slide is absent
      // from the .velc file, there it is absent from the .md file.
      slideNotInJson: (slide) => `La diapositiva "${slide}" no está en el archivo .velc.`,
      slideNotInMarkdown: (slide) =>
        `La diapositiva "${slide}" del archivo .velc no tiene ninguna marca en el archivo .md.`,
      // `entry` comes last with no full stop after it, because the reader is to paste it into the
      // file and a trailing stop would be copied along. `slideNeedsMarker` ends the same way for
      // the .md file.
      slideNeedsEntry: (slide, entry) =>
        `Para que aparezca la diapositiva "${slide}", agrega esto a "slides" en el archivo .velc: ${entry}`,
      slideNeedsMarker: (slide, marker) =>
        `Para que aparezca la diapositiva "${slide}", agrega esta marca al archivo .md: ${marker}`,
      slideOutsideSection: (slide) => `La diapositiva "${slide}" va antes de la primera sección. Ponla en una sección.`,
      sectionName: 'Escribe el nombre de esta sección en una sola línea bajo su marca, como # Nombre.',
      idsDiffer: 'Este valor de "id" es distinto del que hay en el archivo .velc.',
      frontMatterMissing: 'El archivo debe empezar con una cabecera entre dos líneas ---.',
      frontMatterOpen: 'La cabecera no tiene una línea --- de cierre.',
      // The key appears twice: first as a name in quotes, then as a model line followed by ":
      // valor". The wording suits a key that is absent, repeated or spread over several lines.
      frontMatterKey: (key) => `Escribe "${key}" una sola vez, en una línea, como ${valueInSentence(key)}: valor.`,
      notJson: 'Esto no es JSON válido.',
      keyTwice: (key) => `La clave "${key}" aparece dos veces.`,
      // `levels` is the limit, not the depth that was found. The noun is always plural, so the
      // sentence fits limits above 1.
      tooDeep: (levels) => `Algunos valores están anidados a más de ${groupedNumber(levels)} niveles de profundidad.`,
      notTable: 'Este bloque no es una tabla de Markdown.',
      newerFormat: 'Una versión más reciente de VelMora escribió este archivo. Actualiza VelMora para leerlo.',
      // The file messages use masculine forms such as "vacío" and "Guárdalo", agreeing with an
      // implied "archivo" whatever the file is called.
      fileMissing: (file) => `Falta ${valueInSentence(file)}.`,
      fileEmpty: (file) => `${valueInSentence(file)} está vacío.`,
      fileNotText: (file) => `${valueInSentence(file)} no es texto UTF-8. Guárdalo como UTF-8.`,
      otherFiles: 'VelMora no puede leer los archivos de la presentación.',
    },
    stalled: 'No se puede guardar la presentación.',
    driveFull: 'No se puede guardar la presentación porque la unidad está llena. Libera espacio.',
    folderMissing: (folder) => `No se encuentra la carpeta “${folder}”.`,
    // `words.trash` follows "está en" directly, so it has to bring its own article.
    folderInTrash: (folder) => `La carpeta “${folder}” está en ${words.trash}.`,
    // Tells the reader that saving resumes by itself once the other application lets go, so it
    // asks for no retry, unlike `inUse` under `rename`.
    fileInUse: (file) =>
      `${valueInSentence(file)} está abierto en otra aplicación. VelMora guarda la presentación cuando esa aplicación cierra el archivo.`,
    rename: {
      // Covers a name already used on disk; `openElsewhere` covers one held by another open
      // window. Further down, `characters` depends on `words.mac`: a Mac reader is told only about
      // the colon, others get nine characters on a line of their own, where `\\` prints a single
      // backslash.
      taken: (name) => `Ya existe un archivo o una carpeta con el nombre “${name}”. Elige otro nombre.`,
      openElsewhere: (name) =>
        `Hay una presentación con el nombre “${name}” abierta en otra ventana. Elige otro nombre.`,
      characters: words.mac
        ? 'Un nombre no puede contener dos puntos (:).'
        : 'Un nombre no puede contener estos caracteres:\n\\ / : * ? " < > |',
      unusable: 'Este nombre no se puede usar. Elige otro nombre.',
      // Windows keeps some names for devices, such as CON and NUL, even though all their
      // characters are permitted, so `characters` would not explain the refusal.
      reserved: (name) => `Windows reserva el nombre “${name}”. Elige otro nombre.`,
      tooLong: 'El nombre es demasiado largo. Elige uno más corto.',
      permission: 'No tienes permiso para cambiar el nombre de la carpeta.',
      inUse: 'La carpeta o uno de sus archivos está abierto en otra aplicación. Ciérralo ahí y vuelve a intentarlo.',
      failed: 'VelMora no pudo cambiar el nombre de la carpeta.',
    },
  },
  collaboration: {
    saveCopy: {
      sourceUnavailable:
        'VelMora no pudo guardar la copia porque la carpeta de la presentación ya no está donde estaba. Si se movió o cambió de nombre, vuelve a intentarlo.',
      exists: (target) => `VelMora no puede reemplazar ${valueInSentence(target)}. Elige otro nombre u otra carpeta.`,
      // `version` goes in unquoted and unformatted, so the caller has to pass it in readable form.
      versionUnreadable: (version) => `VelMora no pudo guardar la copia. La versión ${version} no se puede leer.`,
      notDownloaded: (file) =>
        `VelMora no pudo guardar la copia porque ${valueInSentence(file)} todavía no se descargó. Vuelve a intentarlo cuando termine la descarga.`,
    },
    // Concerns the destination of the copy, so the advice is to choose another folder. The entry
    // of the same name under `presentationFolder` concerns the presentation's own folder, and
    // `sourceUnavailable` the folder being copied from.
    folderMissing: (folder) =>
      `VelMora no pudo guardar la copia porque la carpeta ${valueInSentence(folder)} no existe. Elige otra carpeta.`,
  },
  credentials: {
    newerReadOnly:
      'Una versión más reciente de VelMora guardó tus claves de API y tu inicio de sesión. Actualiza VelMora para usarlos y cambiarlos.',
    secureStorageUnavailable: words.mac
      ? 'El almacenamiento seguro no está disponible. Desbloquea tu Mac antes de iniciar sesión.'
      : 'El almacenamiento seguro no está disponible. Cierra la sesión de Windows, vuelve a iniciarla e inicia sesión aquí de nuevo.',
    keyringUnavailable: 'El almacenamiento seguro no está disponible. Desbloquea tu llavero y vuelve a intentarlo.',
  },
  accounts: {
    serviceUnavailable: 'El servicio de cuentas no está disponible. Vuelve a intentarlo.',
    waitAMinute: 'Espera un minuto y vuelve a intentarlo.',
    invalidEmail: 'Escribe una dirección de correo válida.',
    enterCode: 'Escribe el código de seis dígitos.',
    codeExpired: 'Este código venció. Envía un código nuevo para continuar.',
    tooManyAttempts: 'Demasiados intentos. Envía un código nuevo para continuar.',
    codeIncorrect: 'Ese código no es correcto o venció. Verifícalo o envía un código nuevo.',
    termsRequired: 'Acepta la licencia para continuar.',
    signInUnavailable: 'No se puede iniciar sesión. Vuelve a intentarlo dentro de un minuto.',
    signInFailed: 'VelMora no pudo iniciar tu sesión. Vuelve a intentarlo.',
    signInReplaced: 'Otra ventana empezó a iniciar sesión.',
    accountChanged: 'La cuenta de VelMora cambió. Inicia sesión de nuevo.',
    signInCanceled: 'Inicio de sesión cancelado.',
    connection: {
      unreadable: 'VelMora perdió la conexión al iniciar tu sesión. Vuelve a intentarlo.',
      timedOut: 'VelMora no recibió respuesta al iniciar tu sesión. Vuelve a intentarlo.',
      failed: 'VelMora no pudo conectarse para iniciar tu sesión. Vuelve a intentarlo.',
    },
  },
  dropbox: {
    canceled: 'Conexión cancelada.',
    failed: 'No se pudo conectar tu cuenta de Dropbox. Vuelve a intentarlo.',
    turnedOff: `Tu organización desactivó las cuentas de Dropbox en VelMora en ${words.thisComputer}.`,
    page: {
      connected: 'Tu cuenta de Dropbox está conectada a VelMora.',
      notConnected: 'Tu cuenta de Dropbox no está conectada. Vuelve a intentarlo en VelMora.',
    },
  },
  oneDrive: {
    canceled: 'Conexión cancelada.',
    failed: 'No se pudo conectar tu cuenta de OneDrive. Vuelve a intentarlo.',
    turnedOff: `Tu organización desactivó las cuentas de OneDrive en VelMora en ${words.thisComputer}.`,
    adminApproval:
      'Tu organización aún no ha aprobado VelMora. Pide a tu administrador que lo apruebe y conéctate de nuevo.',
    page: {
      connected: 'Tu cuenta de OneDrive está conectada a VelMora.',
      notConnected: 'Tu cuenta de OneDrive no está conectada. Vuelve a intentarlo en VelMora.',
    },
  },
  viewLink: {
    signInAgain: 'Vuelve a iniciar sesión en VelMora para publicar.',
    accountChanged: 'La cuenta de VelMora cambió. Elige de nuevo “Publicar enlace de visualización…” y publica.',
    serviceUnavailable: 'El servicio de publicación no está disponible. Vuelve a intentarlo.',
    preparedChanged: 'VelMora no pudo publicar la presentación. Publica de nuevo.',
    uploadFailed: 'No se pudo terminar de subir la presentación. Publica de nuevo.',
    notAccepted: 'Esta versión de VelMora no puede publicar esta presentación. Actualiza VelMora y publica de nuevo.',
    alreadyRunning:
      'VelMora todavía está trabajando en el enlace de visualización. Vuelve a intentarlo cuando termine.',
    checkStale: 'VelMora no pudo verificar el enlace de visualización porque la presentación cambió.',
    publishStale: 'VelMora no pudo publicar porque la presentación cambió.',
    deleteStale:
      'VelMora no pudo eliminar el enlace porque la presentación cambió. Elige “Administrar enlaces de visualización…” para eliminarlo.',
    connection: {
      unreadable: 'No se pudo leer la respuesta del servicio de publicación. Vuelve a intentarlo.',
      timedOut: 'El servicio de publicación no respondió a tiempo. Vuelve a intentarlo.',
      failed: 'No se pudo conectar con el servicio de publicación. Vuelve a intentarlo.',
    },
    replaceDialog: {
      // `presentation` is the one the link shows now and would lose, not the one about to be
      // published.
      message: (presentation) => `¿Reemplazar “${presentation}” en este enlace de visualización?`,
      detail: {
        today: (name) => `“${name}” se publicó hoy.`,
        yesterday: (name) => `“${name}” se publicó ayer.`,
        // `date` follows "el", so it must come without an article: "3 de mayo" gives "se publicó
        // el 3 de mayo." Today and yesterday have their own entries because they take no article.
        on: (name, date) => `“${name}” se publicó el ${date}.`,
      },
      replace: 'Reemplazar',
      newLink: 'Publicar como enlace nuevo',
      // Puts a second sentence after one of the `detail` sentences, with one space between. Both
      // need their own full stop, and an empty `reason` would leave a trailing space, so use
      // `detail` alone when there is none.
      withReason: (detail, reason) => `${detail} ${reason}`,
    },
    deleteDialog: {
      message: '¿Eliminar este enlace de visualización?',
      detail:
        'El enlace deja de funcionar para todos los que lo tienen. Si publicas de nuevo, se crea un enlace nuevo. Los espectadores conservan los archivos que hayan descargado.',
      delete: 'Eliminar enlace',
    },
  },
  webPublication: {
    turnedOff: `Tu organización desactivó la publicación en ${words.thisComputer}.`,
    noVisibleSlides: 'No hay ninguna diapositiva que publicar. Agrega una diapositiva o deja de omitir alguna.',
    tooLarge:
      'Esta presentación es demasiado grande para publicarla. Omite diapositivas o quita modelos 3D animados y publícala después.',
    probeMissing:
      'VelMora no puede leer la duración del video y el audio de esta presentación. Vuelve a instalar VelMora y publica.',
    // One font needs the singular in verb, participle and advice; any other length takes the
    // plural, so two fonts give "están incrustados". The list opens the sentence, so `fonts` must
    // hold at least one name or the sentence would have no subject.
    embeddedFonts: (fonts) =>
      fonts.length === 1
        ? `${quotedList(fonts)} está incrustado en la plantilla de esta presentación. Todos los que abran el enlace de visualización recibirían una copia del tipo de letra. En el patrón, elige un tipo de letra incluido en VelMora y publica.`
        : `${quotedList(fonts)} están incrustados en la plantilla de esta presentación. Todos los que abran el enlace de visualización recibirían copias de estos tipos de letra. En el patrón, elige tipos de letra incluidos en VelMora y publica.`,
  },
});
