/**
 * Agent: its pane, what it refuses, what it did, and the reports of its tools. Those reports are read by a model,
 * so the names in them stand in straight quotes.
 */
import { quotedId } from '../../../messages/any-message.ts';
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { detailInSentence, valueInSentence } from '../phrases.ts';
import { list, counted, groupedNumber, quote } from './phrases.ts';

/**
 * Returns the agent's texts in Spanish as a nested object under `agent`. Strings that use `words`
 * for keys, menu names or the computer are completed when this function runs, so other terms need
 * another call. The inner arrow functions wait for a name, count or error and complete their
 * sentence when they are called. Clauses that may be absent come from `overlap` and `sandbox`
 * below, which give an empty string when there is nothing to add. The texts hold no state and
 * depend on no order of calls.
 */
export const agentText: Section<'agent'> = (words) => ({
  agent: {
    textOverflow: {
      page: 'Comprobación del texto',
      // `overlap` adds its clause just before the full stop, so one sentence covers both the
      // overflow and the collision. With an empty `others` it ends at “se salen de su marco.”
      overflowing: (slide, object, others) =>
        `Diapositiva ${slide}: las palabras de "${object}" se salen de su marco${overlap(others)}.`,
      // Differs from `overflowing` in saying “algunas palabras”: here a part of the words runs out
      // of the frame, not the words as a whole.
      overflowingCopy: (slide, object, others) =>
        `Diapositiva ${slide}: algunas palabras de "${object}" se salen de su marco${overlap(others)}.`,
      hidden: {
        // The reports in this group pair what hides the words with a way to mend it, since the
        // remedy differs by cause: here moving the object, for a path shortening the text or
        // lengthening the path.
        slide: (slide, object) =>
          `Diapositiva ${slide}: el borde de la diapositiva oculta algunas palabras de "${object}". Mueve el objeto o sus palabras dentro de la diapositiva.`,
        path: (slide, object) =>
          `Diapositiva ${slide}: los extremos del trazado del texto de "${object}" ocultan algunas de sus palabras. Acorta el texto o alarga el trazado.`,
        // The remedy names the tool `slides_render` literally. If that tool is renamed, this text
        // and `unchecked` have to follow.
        cell: (slide, object) =>
          `Diapositiva ${slide}: una celda de "${object}" oculta algunas de sus palabras. Renderiza la diapositiva con slides_render para comprobar la tabla.`,
        // Concerns a word broken in two by a narrow column, not one that is cut off, so the advice
        // is about column width and letter size.
        column: (slide, object) =>
          `Diapositiva ${slide}: una columna de "${object}" es demasiado estrecha para una palabra o un número, que se parte en dos. Da a la columna más anchura de la tabla, o a la tabla un tamaño de letra menor.`,
        letters: (slide, object) =>
          `Diapositiva ${slide}: ningún tipo de letra de la presentación tiene todas las letras de "${object}", y las que faltan se ven como cuadros. Da al tema un tipo de letra que las tenga, o escribe el texto en otro alfabeto.`,
      },
      unchecked:
        'VelMora no ha podido medir si las palabras caben en sus marcos. Renderiza las diapositivas con slides_render para comprobarlo.',
      // One sentence serves a slide at rest and a slide partway through its steps; `step` decides
      // which.
      hiddenAt: (slide, step, objects) => {
        // The test is for null alone, so an empty step name would still produce the clause. For
        // slide 3 and step "Zoom" the report opens with: Diapositiva 3, al final del clic que
        // empieza con el paso "Zoom":
        const place = step === null ? '' : `, al final del clic que empieza con el paso "${step}"`;
        // `objects` should hold at least one id, because the sentence has no wording for an empty
        // list. `map` also hands `quotedId` the index and the array, so a second parameter added
        // to it would receive the index.
        return `Diapositiva ${slide}${place}: algunas palabras de ${list(objects.map(quotedId))} están ocultas.`;
      },
    },
    imageDetailsExpired: 'Los detalles de la generación han caducado. Prepáralos de nuevo con images_prepare.',
    modelBuild: {
      // `returned` is inserted as it comes and has to read as a noun phrase after “ha devuelto”.
      // The sandbox sentence goes after the closing full stop, so the advice reads the same with
      // or without it.
      notModel: (returned, refused) =>
        `La compilación ha devuelto ${returned}, no un modelo. Haz que su exportación por omisión devuelva { model, actions } con un Object3D como model, o devuelve los bytes de un GLB.${sandbox(refused)}`,
      // For a build that returned kinds of content that can't be read. The names in `kinds` are
      // joined by `list`, so several of them still make one sentence.
      unread: (kinds, refused) =>
        `VelMora no lee ${list(kinds)}, que ha devuelto la compilación. Haz que su exportación por omisión devuelva { model, actions } con los AnimationClips del modelo como actions.${sandbox(refused)}`,
      // The error text lands in the middle of a sentence, with a full stop and advice after it,
      // which is why it passes through `detailInSentence` first.
      threw: (detail, refused) =>
        `La compilación ha producido el error ${detailInSentence(detail)}. Corrige el módulo y compila de nuevo.${sandbox(refused)}`,
    },
    meshy: {
      pictureType: (file) =>
        `Meshy no puede crear un modelo a partir de ${valueInSentence(file)}. Usa una imagen PNG, JPEG o WebP.`,
      // The order matters to the reader of this report: the skeleton comes first, through
      // `models_rig`, and then the action that needed it.
      notRigged: (file) => `Meshy no ha añadido esqueleto a ${valueInSentence(file)}. Añádelo antes con models_rig.`,
      // `date` is inserted without formatting, so it must arrive already written the way a Spanish
      // reader expects.
      rigDeleted: (date) => `Meshy eliminó el esqueleto de este modelo el ${date}. Añádelo de nuevo con models_rig.`,
    },
    view: {
      label: 'Agente',
      region: 'Chat del agente',
      toolbar: {
        title: 'Agente',
        info: 'Pide al agente que cambie esta presentación.',
        rows: [commandRow('agent-view', 'Mostrar u ocultar')],
      },
      newChat: { label: 'Nuevo chat', info: 'Abrir un chat vacío.', emptyReason: 'Este chat ya está vacío.' },
      chats: { label: 'Chats', info: 'Mostrar los chats de esta presentación, del más reciente al más antiguo.' },
      back: { label: 'Volver al chat', info: 'Cerrar la lista de chats.' },
      noChats: 'Aún no hay chats.',
      deleteChat: 'Eliminar chat',
      chat: { title: 'Chat', info: 'Abrir el chat.', rows: [inputRow(words.secondaryClickStart, 'Eliminarlo')] },
      suggestion: { info: 'Enviar esta respuesta.' },
      copy: 'Copiar',
      placeholder: 'Pide un cambio…',
      followUp: 'Pide algo más…',
      input: {
        label: 'Solicitud',
        info: 'Di qué hay que cambiar.',
        rows: [inputRow(['shift', words.return], 'Nueva línea'), inputRow('Soltar o pegar una imagen', 'Adjuntarla')],
      },
      send: { label: 'Enviar', info: 'Enviar la solicitud al agente.' },
      stop: { label: 'Detener', info: 'Detener al agente sin deshacer lo que ha cambiado.' },
      attach: {
        label: 'Adjuntar imagen',
        info: 'Mostrar al agente una imagen con la solicitud. El agente puede imitar su aspecto o añadirla a una diapositiva.',
      },
      removePicture: (name) => `Quitar ${name}`,
      pastedPicture: 'Imagen pegada.png',
      pictureInfo: 'La imagen solo se importa si el agente la usa.',
      chips: {
        slide: 'La diapositiva de la que trata la solicitud. Quítala para preguntar por la presentación en conjunto.',
        selection: 'A qué se refiere “esto” en la solicitud. Quítalo para preguntar por toda la diapositiva.',
        playhead: 'La posición del cabezal de reproducción. El agente hace el cambio en ese momento.',
        remove: (chip) => `Quitar ${chip}`,
        // Gives `counted` both forms of the noun, so the choice between singular and plural is
        // made there and not in this entry.
        objects: (count) => counted(count, 'objeto', 'objetos'),
        // Neither value is formatted here. Given “Paso 2” and “1,5”, the chip reads “Paso 2 en 1,5
        // s”; a raw number 1.5 would show a point instead of the comma.
        playheadAt: (step, seconds) => `${step} en ${seconds} s`,
        // The step number goes through `groupedNumber`, unlike the seconds above, so the caller
        // passes a plain number.
        step: (number) => `Paso ${groupedNumber(number)}`,
        start: 'Inicio',
      },
      model: {
        label: 'Modelo del agente',
        info: `Abrir ${words.standard.settings} para cambiar el modelo con que funciona el agente.`,
      },
      steps: {
        actions: (count) => counted(count, 'acción', 'acciones'),
        // The seconds are shown exactly as passed, so any rounding has to happen before the call.
        time: (seconds) => `${seconds} s`,
        expand: 'Mostrar las acciones',
        collapse: 'Ocultar las acciones',
        title: 'Acciones',
        info: 'Lo que el agente ha leído y cambiado.',
      },
      change: {
        // Returns the label untouched because Spanish adds nothing around it. It stays a function
        // so that callers can treat every language alike, and `command` below does the same.
        slides: (label) => label,
        created: (count) => counted(count, 'diapositiva nueva', 'diapositivas nuevas'),
        command: (name) => name,
        select: { label: 'Seleccionar', info: 'Seleccionar este objeto en su diapositiva.' },
        selectObject: (name) => `Seleccionar ${name}`,
        play: { label: 'Reproducir', info: 'Reproducir el paso en el lienzo.' },
        timeline: { label: 'Línea de tiempo', info: 'Mostrar el paso en la línea de tiempo.' },
        hidden: 'Los objetos del paso están ocultos. Muéstralos en Capas.',
        show: { label: 'Mostrar', info: 'Ir a la diapositiva.' },
        // The slide name gets the quotation marks of this language from `quote`, while
        // `selectObject` above inserts its name bare.
        showSlide: (slide) => `Ir a ${quote(slide)}`,
      },
      undo: { label: 'Deshacer', info: 'Deshacer todo lo que ha cambiado esta solicitud.' },
      undone: 'Deshecho',
      cost: {
        credits: {
          // “Alrededor de” stands before the number, so the sentence is written out for each case.
          // 1 gives “Alrededor de 1 crédito”; 0 and 20 take the plural.
          amount: (count) => (count === 1 ? 'Alrededor de 1 crédito' : `Alrededor de ${groupedNumber(count)} créditos`),
          // Noun and participle change together: “1 crédito permitido”, but “5 créditos
          // permitidos”.
          allowed: (count) => (count === 1 ? '1 crédito permitido' : `${groupedNumber(count)} créditos permitidos`),
          allowInfo: 'Permitir que el agente gaste como máximo estos créditos de Meshy.',
          declineInfo: 'El agente no usará Meshy para esto.',
        },
        images: {
          amount: (count) => counted(count, 'imagen de pago', 'imágenes de pago'),
          // “permitida” agrees with the feminine “imagen”, so the endings can't be shared with the
          // credits above.
          allowed: (count) => (count === 1 ? '1 imagen permitida' : `${groupedNumber(count)} imágenes permitidas`),
          allowInfo: 'Permitir que el agente genere como máximo estas imágenes con tu clave.',
          declineInfo: 'El agente no generará imágenes para esto.',
        },
        allow: 'Permitir',
        decline: 'No permitir',
        declined: 'No permitido',
      },
      retry: { label: 'Intentar de nuevo', info: 'Enviar la solicitud otra vez.' },
      continue: {
        label: 'Continuar',
        info: 'Continuar donde se detuvo el agente.',
        message: 'Vuelve a leer lo que necesites de la presentación y continúa donde te detuviste.',
      },
      settings: {
        label: `Abrir ${words.standard.settings}…`,
        info: `Abrir ${words.standard.settings} para elegir el modelo con que funciona el agente.`,
      },
      working: 'Trabajando…',
      readOnly: 'Esta presentación es de solo lectura. El agente no puede cambiarla.',
    },
    provider: {
      declined: 'El modelo ha rechazado esta solicitud. Exprésala de otra forma o elige otro modelo.',
      tooLong: 'La respuesta ha superado el límite de salida del modelo. Pide un cambio más pequeño.',
    },
    busy: 'El agente todavía está trabajando en la última solicitud. Detenlo primero o espera.',
    emptyRequest: 'Escribe qué quieres cambiar.',
    // This sentence and the others about attachments use curly quotation marks, unlike the reports
    // further up, where names have straight ones.
    attachmentType: (name) => `“${name}” no es una imagen PNG, JPEG, GIF ni WebP.`,
    // `service` has to fit after “para”. `anyService` is worded for that place and gives
    // “demasiado grande para cualquier servicio de IA”. `limit` is in megabytes, not bytes.
    attachmentSize: (name, service, limit) =>
      `“${name}” es demasiado grande para ${service}. Usa una imagen de menos de ${groupedNumber(limit)} MB.`,
    anyService: 'cualquier servicio de IA',
    // The limit here is for the pictures added together, so it can apply even when each one passes
    // on its own. “No deben superar” lets the total equal the limit, whereas the single-picture
    // text asks for less than it.
    attachmentsSize: (service, limit) =>
      `Estas imágenes juntas son demasiado grandes para ${service}. No deben superar los ${groupedNumber(limit)} MB en total.`,
    attachmentGone: (name) => `“${name}” ya no está en ${words.thisComputer}. Adjúntala a una solicitud nueva.`,
    chatGone: `Ese chat ya no está en ${words.thisComputer}.`,
    chatSwitched: 'La solicitud no se ha enviado porque antes se ha abierto otro chat.',
    undoUnavailable: `No se han podido deshacer esos cambios porque después ha habido otros. Elige “${words.standard.edit} › ${words.standard.undo}” para deshacerlos paso a paso.`,
    undoPartial: `Solo se han podido deshacer algunos de esos cambios porque después ha habido otros. Elige “${words.standard.edit} › ${words.standard.undo}” para deshacer el resto paso a paso.`,
    failed: 'El agente no ha podido terminar esta solicitud. Inténtalo de nuevo.',
    unkept: 'No se ha podido guardar este chat. VelMora lo intenta de nuevo con la siguiente solicitud.',
    noModel: `En “${words.standard.settings} › IA”, añade una clave o elige un modelo local para el agente.`,
    noLocalModel: `En Ollama o LM Studio, ejecuta un modelo que pueda usar herramientas y leer imágenes. Después elige ese modelo para el agente en “${words.standard.settings} › IA”.`,
    stopped: 'Detenido.',
    interrupted: 'El agente se detuvo al cerrarse VelMora.',
    tooManySteps:
      'El agente se ha detenido después de muchas acciones sin terminar. Inténtalo de nuevo o pide una parte más pequeña del cambio.',
    closed: 'La presentación se cerró mientras el agente trabajaba.',
    canvas: {
      label: 'Preguntar al agente',
      placeholder: 'Pide al agente que cambie esto…',
      info: 'Preguntar al agente sobre la selección.',
      rows: [
        inputRow(words.return, 'Enviar y abrir el chat'),
        inputRow(['shift', words.return], 'Nueva línea'),
        commandRow('ask-agent', 'Abrir este cuadro para los objetos seleccionados'),
      ],
      sendInfo: 'Enviar y abrir el chat.',
      sendingReason: 'VelMora está enviando la solicitud al agente.',
    },
    placed: { generated: (slide) => `Ha puesto una imagen generada en ${slide}` },
    steps: {
      readPresentation: 'Ha leído la presentación',
      // `what` completes the sentence, so it needs its own article, as `aSlide` (“una
      // diapositiva”) has.
      lookedAt: (what) => `Ha mirado ${what}`,
      // Names one step in parentheses. When the measuring covered each wait for a click,
      // `measuredWaits` is the matching text and takes no step.
      measuredStep: (slide, step) => `Ha medido los modelos 3D en ${slide} (${step})`,
      measuredWaits: (slide) => `Ha medido los modelos 3D en ${slide} en cada espera de un clic`,
      measuredContrast: (slide) => `Ha medido el contraste del texto en ${slide}`,
      lookedUp: 'Ha consultado cómo hacer el cambio',
      readTheme: 'Ha leído el tema',
      imported: (name) => `Ha importado ${name}`,
      preparedImage: 'Ha preparado una imagen',
      generatedImage: 'Ha generado una imagen',
      inspectedModel: (name) => `Ha leído el modelo 3D “${name}”`,
      builtModel: (name) => `Ha creado el modelo 3D “${name}”`,
      listedActions: 'Ha leído la biblioteca de acciones de Meshy',
      generatedMeshyImage: 'Ha generado una vista previa con Meshy',
      generatedModel: (name) => `Ha generado el modelo 3D “${name}” con Meshy`,
      riggedModel: (name) => `Ha añadido un esqueleto a “${name}” con Meshy`,
      animatedModel: (name) => `Ha animado “${name}” con Meshy`,
      // `said` is already a complete sentence about the change, so it passes through unaltered.
      // `changed` below is the general wording that needs no such sentence.
      change: (said) => said,
      changed: 'Ha cambiado la presentación',
      unknownTool: 'Ha probado una acción que el agente no tiene',
      aSlide: 'una diapositiva',
      aStep: 'un paso',
    },
  },
});

/** What else the words of an object run into. */
function overlap(others: readonly string[]): string {
  // The clause brings its own leading space and no full stop, since both callers put it right
  // before theirs. An empty list has to give an empty string, or the sentence would end in a
  // dangling “de”.
  return others.length > 0 ? ` y se superponen a las palabras de ${list(others.map(quotedId))}` : '';
}

/**
 * Adds which requests the sandbox refused to a report on a failed build, so that the reader can
 * connect the failure with the refusal. The three `modelBuild` texts use it.
 */
function sandbox(refused: readonly string[]): string {
  // Unlike `overlap`, this is a whole sentence with its own full stop, placed after a finished
  // one. The leading space separates the two, and an empty list leaves no trailing space behind.
  return refused.length > 0 ? ` El entorno aislado ha rechazado ${list(refused)}.` : '';
}
