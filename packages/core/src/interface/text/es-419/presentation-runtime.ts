/** The open presentation: edits that can’t be made, presenting, and questions before a change of all slides. */
import type { Section } from '../english.ts';
import { letterWords, sizeWords, quotedList, pluralWord, counted, groupedNumber, slideNumberWords } from './phrases.ts';

/**
 * Of the platform words, this section reads only the Escape key cap. Its other texts are the same
 * on macOS and elsewhere.
 */
export const presentationRuntimeText: Section<'presentationRuntime'> = (words) => ({
  presentationRuntime: {
    noLongerOpen: 'La presentación ya no está abierta en esta ventana',
    // The version goes in as given, without digit grouping, as in the other sentences here that
    // name one.
    versionReadOnly: (version) =>
      `La versión ${version} es de solo lectura. Elige “Restaurar” para reemplazar la presentación por ella, o “OK” para volver.`,
    versionUnreadable: (version) => `VelMora no pudo restaurar la versión. La versión ${version} no se puede leer.`,
    wordsKept: (version) => `Otro programa cambió lo que escribiste. La versión ${version} lo tiene como estaba.`,
    wordsLost: {
      slide: 'Se eliminó la diapositiva en la que escribías.',
      text: 'Se eliminó el texto en el que escribías.',
      kept: (version) => `La versión ${version} tiene lo que escribiste.`,
      bringsBack: 'Recuperar lo que se eliminó',
    },
    wordsApart: (version) =>
      `Se perdió la conexión con los demás. Hasta que vuelva, la versión ${version} tiene lo que escribes.`,
    wordsChangedByOthers: (version) =>
      `Otras personas cambiaron lo que escribiste. La versión ${version} lo tiene como estaba.`,
    wordsFound: (version) => `Lo último que escribiste no se pudo guardar. La versión ${version} lo tiene.`,
    activeEditRefused: `No se pudo terminar el cambio que estás haciendo. Corrígelo o presiona ${words.keyCaps.escape} y vuelve a intentarlo.`,
    slideArriving:
      'Todavía está en camino un archivo de una diapositiva que agregaron otras personas. La diapositiva aparecerá cuando llegue. Todo lo demás se guarda.',
    // `slideNumberWords` brings the article and the noun, so only “En” stands before it. One slide
    // gives “En la diapositiva 4”. With 10 slides, the first 8 are listed and “2 más” closes the
    // list.
    wordsClash: (slides) =>
      `En ${slideNumberWords(slides)}, ahora hay texto que tapa otro texto, que queda cruzado por una línea o que se sale del borde.`,
    filesArriving: 'Todavía se están agregando archivos a la presentación. Espera a que estén y vuelve a intentarlo.',
    windowUnresponsive: 'La ventana de la presentación dejó de responder',
    changed: 'No se pudo hacer el cambio porque la presentación cambió antes. Vuelve a intentarlo.',
    // The letters decide which cause is told. With at least one, the font lacks them, and they are
    // joined as alternatives because “no tiene” comes before them. An omitted list and an empty
    // one mean the same: the model itself could not be made, and the advice is a restart.
    textModelFlat: (text, letters = []) =>
      letters.length > 0
        ? `VelMora muestra “${text}” plano porque el tipo de letra no tiene ${letterWords(letters)}. Elige otro tipo de letra o edita las palabras.`
        : `VelMora muestra “${text}” plano porque no pudo crear el modelo 3D. Reinicia VelMora para volver a intentarlo.`,
    present: {
      noVisibleSlides: 'No hay ninguna diapositiva que presentar. Agrega una diapositiva o deja de omitir alguna.',
      webVideosDiffer: 'Algunos videos web se reproducirán de otra forma',
      present: 'Presentar',
      cannotOpenLink: 'No se puede abrir el enlace',
      renderFailed: (slide) =>
        `VelMora no pudo renderizar los objetos 3D de la diapositiva ${slide}. Omite la diapositiva y presenta de nuevo.`,
      presenterWindow: (presentation) => `${presentation} – Pantalla del presentador`,
    },
    rescale: {
      // The size comes with no-break spaces around “×”, so “1920 × 1080” can’t be split over two
      // lines of the question.
      sizeQuestion: (size) => `¿Cambiar el tamaño de diapositiva a ${sizeWords(size)}?`,
      themeQuestion: (theme) => `¿Cambiar la plantilla a “${theme}”?`,
      // The sentences about “Ajustar” and “Llenar” stand again in `themeDetail` and quote the
      // labels `fit` and `fill` below. A new label or a new explanation has to be changed in all
      // these places.
      sizeDetail: (size) =>
        `Las diapositivas están compuestas para ${sizeWords(size)}. Ajustar mantiene todo dentro de la diapositiva y puede dejar espacio vacío en los bordes. Llenar cubre toda la diapositiva y puede cortar objetos en los bordes.`,
      // Both parameters are sizes, so exchanged arguments would go unnoticed by the type checker
      // and give a wrong sentence. The size of the theme comes first, that of the open
      // presentation second.
      themeDetail: (themeSize, presentationSize) =>
        `Las diapositivas de la plantilla miden ${sizeWords(themeSize)}. Esta presentación está compuesta para ${sizeWords(presentationSize)}. Ajustar mantiene todo dentro de la diapositiva y puede dejar espacio vacío en los bordes. Llenar cubre toda la diapositiva y puede cortar objetos en los bordes.`,
      fit: 'Ajustar',
      fill: 'Llenar',
    },
    notCopied: 'El portapapeles no aceptó lo que copiaste. Haz clic en la diapositiva y vuelve a intentarlo.',
    slidePaste: {
      // The names are joined with “o”, since “ninguna” denies them all: two layouts read “ninguna
      // disposición “A” o “B””.
      question: (layouts) => `Esta presentación no tiene ninguna disposición ${quotedList(layouts, 'disjunction')}.`,
      detail: 'Si usas las disposiciones de esta presentación, cada diapositiva adopta la más parecida.',
      useOwn: 'Usar las disposiciones de esta presentación',
      bring: (count) => (count === 1 ? 'Traer la disposición' : 'Traer las disposiciones'),
      unreadable: 'No se pueden leer las diapositivas del portapapeles. Cópialas de nuevo.',
      notChosen:
        'La presentación de la que se copiaron las diapositivas no está abierta. Ábrela y vuelve a intentarlo.',
      layoutUnreadable: (layout) =>
        `No se puede leer la disposición “${layout}”. Cambia la disposición de las diapositivas que la usan y vuelve a intentarlo.`,
    },
    theme: {
      noEditableTheme: 'La presentación no tiene una plantilla editable.',
      // The verb agrees with the slides, which follow it as the subject. One slide and `delete`
      // give “Usa esta disposición 1 diapositiva. Da otra disposición a esa diapositiva antes de
      // eliminar esta.” An action other than `delete` reads “mover”.
      layoutInUse: (count, action) => {
        const others = count === 1 ? 'a esa diapositiva' : 'a esas diapositivas';
        return `${pluralWord(count, 'Usa', 'Usan')} esta disposición ${counted(count, 'diapositiva', 'diapositivas')}. Da otra disposición ${others} antes de ${action === 'delete' ? 'eliminar' : 'mover'} esta.`;
      },
      // Here the layouts stay plural even when `count` is 1, because `count` is the number of
      // slides that use them. Only the verb and “esa diapositiva” follow it, which is why the two
      // sentences are written out whole.
      layoutsInUse: (count) =>
        count === 1
          ? 'Estas disposiciones las usa 1 diapositiva. Da otra disposición a esa diapositiva antes de eliminarlas.'
          : `Estas disposiciones las usan ${groupedNumber(count)} diapositivas. Da otra disposición a esas diapositivas antes de eliminarlas.`,
      selectedGone: 'VelMora no encuentra la plantilla que elegiste. Elige otra plantilla.',
      workspaceChanged: 'La plantilla cambió mientras la elegías. Vuelve a intentarlo.',
      // Three words must agree with the number of layouts: the article, the noun and the pronoun
      // in “no la tiene” or “no las tiene”. An empty list would take the plural sentence and name
      // nothing, so callers should have at least one layout.
      missingLayouts: (theme, layouts) =>
        layouts.length === 1
          ? `Las diapositivas usan la disposición ${quotedList(layouts)}. La plantilla “${theme}” no la tiene.`
          : `Las diapositivas usan las disposiciones ${quotedList(layouts)}. La plantilla “${theme}” no las tiene.`,
      unresolved: 'La plantilla no se puede dibujar.',
    },
    history: {
      restoreVersion: 'Restaurar versión',
      othersAdded: 'Este paso ya no se puede deshacer porque alguien agregó algo a lo que hiciste.',
    },
  },
});
