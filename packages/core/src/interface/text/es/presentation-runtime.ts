/** The open presentation: edits that can’t be made, presenting, and questions before a change of all slides. */
import type { Section } from '../english.ts';
import {
  letterWords,
  slideNumber,
  sizeWords,
  quotedList,
  pluralWord,
  counted,
  groupedNumber,
  slideNumberWords,
} from './phrases.ts';

/**
 * The platform words are needed for one sentence, `activeEditRefused`, which names the Escape key.
 * Everything else reads the same on each platform.
 */
export const presentationRuntimeText: Section<'presentationRuntime'> = (words) => ({
  presentationRuntime: {
    noLongerOpen: 'La presentación ya no está abierta en esta ventana',
    // The quoted labels "Restaurar" and "Aceptar" have to match the buttons shown with this
    // sentence, or the reader is told to look for something that isn't there.
    versionReadOnly: (version) =>
      `La versión ${version} es de solo lectura. Elige “Restaurar” para reemplazar la presentación por ella, o “Aceptar” para volver.`,
    versionUnreadable: (version) =>
      `VelMora no ha podido restaurar la versión. La versión ${version} no se puede leer.`,
    // Says who changed the words (another program) and where the earlier wording can be found.
    // `wordsChangedByOthers` has the same ending for changes made by people.
    wordsKept: (version) => `Otro programa ha cambiado lo que escribiste. La versión ${version} lo tiene como estaba.`,
    wordsLost: {
      slide: 'Se ha eliminado la diapositiva en la que escribías.',
      text: 'Se ha eliminado el texto en el que escribías.',
      // Goes with `slide` or `text` above: those say what was deleted, this one says which version
      // still has the words. It is a sentence by itself, so it can be left off when no version has
      // them.
      kept: (version) => `La versión ${version} tiene lo que escribiste.`,
      bringsBack: 'Recuperar lo que se ha eliminado',
    },
    // Unlike its neighbours this is about something still going on, hence the present tense: the
    // version holds what is being typed until the connection returns.
    wordsApart: (version) =>
      `Se ha perdido la conexión con los demás. Hasta que vuelva, la versión ${version} tiene lo que escribes.`,
    wordsChangedByOthers: (version) =>
      `Otras personas han cambiado lo que escribiste. La versión ${version} lo tiene como estaba.`,
    // Here the words failed to be saved in the presentation itself, so the version is named as the
    // place that has them.
    wordsFound: (version) => `Lo último que escribiste no se ha podido guardar. La versión ${version} lo tiene.`,
    activeEditRefused: `No se ha podido terminar el cambio que estás haciendo. Corrígelo o pulsa ${words.keyCaps.escape} e inténtalo de nuevo.`,
    slideArriving:
      'Todavía está en camino un archivo de una diapositiva que han añadido otras personas. La diapositiva aparecerá cuando llegue. Todo lo demás se guarda.',
    // `slideNumberWords` receives the whole list and supplies the noun as well as the numbers,
    // since the template has just "En" before it. The sentence names three possible problems
    // because it doesn't know which one occurred on which slide.
    wordsClash: (slides) =>
      `En ${slideNumberWords(slides)}, ahora hay texto que tapa otro texto, que queda cruzado por una línea o que se sale del borde.`,
    filesArriving: 'Todavía se están añadiendo archivos a la presentación. Espera a que estén e inténtalo de nuevo.',
    windowUnresponsive: 'La ventana de la presentación ha dejado de responder',
    changed: 'No se ha podido hacer el cambio porque la presentación ha cambiado antes. Inténtalo de nuevo.',
    // Two causes share one function. With letters, the typeface lacks them and the advice is to
    // change typeface or words; without, building the model failed and the advice is to restart.
    // Leaving the argument out and passing an empty list mean the same, but null would not take
    // the default and would fail on `length`.
    textModelFlat: (text, letters = []) =>
      letters.length > 0
        ? `VelMora muestra “${text}” plano porque el tipo de letra no tiene ${letterWords(letters)}. Elige otro tipo de letra o edita las palabras.`
        : `VelMora muestra “${text}” plano porque no ha podido crear el modelo 3D. Reinicia VelMora para intentarlo de nuevo.`,
    present: {
      noVisibleSlides: 'No hay ninguna diapositiva que presentar. Añade una diapositiva o deja de omitir alguna.',
      webVideosDiffer: 'Algunos vídeos web se reproducirán de otra forma',
      present: 'Presentar',
      cannotOpenLink: 'No se puede abrir el enlace',
      // Names the slide because the way out is to skip exactly that one and present again.
      renderFailed: (slide) =>
        `VelMora no ha podido renderizar los objetos 3D de la diapositiva ${slideNumber(slide)}. Omite la diapositiva y presenta de nuevo.`,
      // The presentation's name comes first, so windows of different presentations differ from
      // their first word on.
      presenterWindow: (presentation) => `${presentation} – Pantalla del presentador`,
    },
    rescale: {
      // `sizeWords` puts the size into words, and the question mark follows directly, so its
      // result must not end in punctuation.
      sizeQuestion: (size) => `¿Cambiar el tamaño de diapositiva a ${sizeWords(size)}?`,
      themeQuestion: (theme) => `¿Cambiar el tema a “${theme}”?`,
      // Starts with the size that the slides were composed for, not the new one named in
      // `sizeQuestion`. The two sentences beginning "Ajustar" and "Llenar" explain the choices
      // `fit` and `fill` below and must use the same words as those labels.
      sizeDetail: (size) =>
        `Las diapositivas están compuestas para ${sizeWords(size)}. Ajustar mantiene todo dentro de la diapositiva y puede dejar espacio vacío en los bordes. Llenar cubre toda la diapositiva y puede cortar objetos en los bordes.`,
      // The theme's size comes first and the presentation's second. Both go through `sizeWords`,
      // so swapped arguments would still give a fluent sentence, but a false one. The explanation
      // of the choices repeats that of `sizeDetail`, so edit the two together.
      themeDetail: (themeSize, presentationSize) =>
        `Las diapositivas del tema miden ${sizeWords(themeSize)}. Esta presentación está compuesta para ${sizeWords(presentationSize)}. Ajustar mantiene todo dentro de la diapositiva y puede dejar espacio vacío en los bordes. Llenar cubre toda la diapositiva y puede cortar objetos en los bordes.`,
      fit: 'Ajustar',
      fill: 'Llenar',
    },
    notCopied: 'El portapapeles no ha aceptado lo que has copiado. Haz clic en la diapositiva e inténtalo de nuevo.',
    slidePaste: {
      // Asks for a list joined by "or", since "ninguna" denies each of the layouts.
      // `missingLayouts` leaves that argument out because there the slides use all the listed
      // layouts together.
      question: (layouts) => `Esta presentación no tiene ninguna disposición ${quotedList(layouts, 'disjunction')}.`,
      detail: 'Si usas las disposiciones de esta presentación, cada diapositiva adopta la más parecida.',
      useOwn: 'Usar las disposiciones de esta presentación',
      // The label doesn't name the layouts, because the question above it already does; it just
      // has to agree with their number.
      bring: (count) => (count === 1 ? 'Traer la disposición' : 'Traer las disposiciones'),
      unreadable: 'No se pueden leer las diapositivas del portapapeles. Cópialas de nuevo.',
      notChosen: 'La presentación de la que se copiaron las diapositivas no está abierta. Ábrela e inténtalo de nuevo.',
      layoutUnreadable: (layout) =>
        `No se puede leer la disposición “${layout}”. Cambia la disposición de las diapositivas que la usan e inténtalo de nuevo.`,
    },
    theme: {
      noEditableTheme: 'La presentación no tiene un tema editable.',
      // With a count of 1 and "delete", the verb is "Usa" and the end reads "Da otra disposición a
      // esa diapositiva antes de eliminar esta." With 3 it starts with "Usan" and speaks of "esas
      // diapositivas".
      layoutInUse: (count, action) => {
        // The preposition "a" is part of the phrase, so the template must not add another.
        const others = count === 1 ? 'a esa diapositiva' : 'a esas diapositivas';
        // The verb stands before its subject, so it is chosen from the same count that `counted`
        // puts after it. An action other than "delete" is worded as a move.
        return `${pluralWord(count, 'Usa', 'Usan')} esta disposición ${counted(count, 'diapositiva', 'diapositivas')}. Da otra disposición ${others} antes de ${action === 'delete' ? 'eliminar' : 'mover'} esta.`;
      },
      // For several layouts at once, so "Estas disposiciones" stays plural in both branches and
      // the count refers to the slides. It knows nothing of moving: both sentences speak of
      // deleting.
      layoutsInUse: (count) =>
        count === 1
          ? 'Estas disposiciones las usa 1 diapositiva. Da otra disposición a esa diapositiva antes de eliminarlas.'
          : `Estas disposiciones las usan ${groupedNumber(count)} diapositivas. Da otra disposición a esas diapositivas antes de eliminarlas.`,
      selectedGone: 'VelMora no encuentra el tema que has elegido. Elige otro tema.',
      workspaceChanged: 'El tema ha cambiado mientras lo elegías. Inténtalo de nuevo.',
      // The branch depends on the number of layouts, as noun and pronoun must agree ("la tiene",
      // "las tiene"). An empty list would take the plural and name nothing, so the function
      // expects at least one layout.
      missingLayouts: (theme, layouts) =>
        layouts.length === 1
          ? `Las diapositivas usan la disposición ${quotedList(layouts)}. El tema “${theme}” no la tiene.`
          : `Las diapositivas usan las disposiciones ${quotedList(layouts)}. El tema “${theme}” no las tiene.`,
      unresolved: 'El tema no se puede dibujar.',
    },
    history: {
      restoreVersion: 'Restaurar versión',
      othersAdded: 'Este paso ya no se puede deshacer porque alguien ha añadido algo a lo que hiciste.',
    },
  },
});
