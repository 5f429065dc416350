/** The frame of the editor’s window, and the welcome screen. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import type { FilledPlaceholder } from '../en/welcome.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { counted, slideName, groupedNumber, list } from './phrases.ts';
import { renameWords } from './platform-words.ts';

/** What slides keep of a placeholder that they fill. */
const KEPT_CONTENT_WORDS = {
  text: 'su texto',
  image: 'su imagen',
  video: 'su vídeo',
  chart: 'su gráfica',
  table: 'su tabla',
};

/**
 * Builds the Spanish text for the editor's window and the welcome screen from the platform's
 * words. The mac flag picks between the Finder and the Windows file manager when the object is
 * built, while names, counts and states are filled in on each call. The two confirmations about
 * placeholders share keptContentSentence, so they describe in the same words what slides keep.
 */
export const welcomeText: Section<'app' | 'welcome'> = (words) => ({
  app: {
    untitledDocument: 'Presentación',
    untitledSection: 'Sección sin título',
    newLayout: 'Nueva disposición',
    placeholderSamples: { title: 'Título', content: 'Contenido' },
    rename: (name) => renameWords(words, name),
    zoom: {
      title: 'Zoom',
      info: 'A qué tamaño muestra el lienzo la diapositiva.',
      rows: [inputRow(['command', 'desplazar'], 'Cambiar el zoom en el puntero')],
      label: (percent) => `Zoom, ${percentText(percent, 'es')}`,
    },
    theme: {
      master: 'Patrón',
      layout: 'Disposición',
      done: { title: 'Aceptar', info: 'Volver a las diapositivas.' },
    },
    canvasUnavailable: {
      // Only “layout” and “master” have their own sentences. When ownEntry yields nothing for the
      // scope, the message is about a slide.
      title: (scope) =>
        ownEntry({ layout: 'Esta disposición no se puede mostrar', master: 'El patrón no se puede mostrar' }, scope) ??
        'Esta diapositiva no se puede mostrar',
      // An empty string means that there is no advice to give, because the object cannot be
      // edited.
      detail: (editable) => (editable ? 'Aún puedes editar la posición y el tamaño de un objeto en el inspector.' : ''),
    },
    retrySave: 'Volver a guardar',
    discardAndClose: 'Descartar y cerrar',
    discardAndQuit: 'Descartar y salir',
    discardAndReopen: 'Descartar y volver a abrir',
    inspectorTarget: {
      slides: (count) => counted(count, 'diapositiva', 'diapositivas'),
      noSlide: 'Ninguna diapositiva seleccionada',
    },
    mediaMenu: {
      // The dash is added only with a title, so a slide without one shows just its name.
      usedOnSlide: (state, number, title) => asWritten(`${slideName(state, number)}${title ? ` – ${title}` : ''}`),
      editIn: (editor) => (editor ? `Editar en ${editor}` : 'Editar en el editor de imágenes…'),
      addMedia: asWritten('Añadir archivo multimedia…'),
      mediaFolder: 'Carpeta multimedia',
      rename: renameWords(words),
      moveTo: 'Mover a',
      delete: 'Eliminar…',
      deleteNow: 'Eliminar',
      revealInFileManager: words.mac ? 'Mostrar en el Finder' : 'Mostrar en el Explorador de archivos',
      newFolder: 'Nueva carpeta',
      placeOnSlide: 'Colocar en la diapositiva',
      usedOn: 'Se usa en',
      noSlides: 'Ninguna diapositiva',
      locate: 'Localizar',
      locateChoose: 'Elegir…',
      locateFile: 'Localizar…',
    },
    deletePlaceholders: {
      message: (names) =>
        names.length === 1
          ? `¿Eliminar el marcador de posición “${names[0]}”?`
          : `¿Eliminar ${groupedNumber(names.length)} marcadores de posición?`,
      // Gives one sentence or pair of sentences per placeholder, in the order received. map also
      // passes an index and the array, which keptContentSentence ignores.
      detail: (placeholders) => placeholders.map(keptContentSentence).join(' '),
      confirm: 'Eliminar',
    },
    stopPlaceholder: {
      message: (placeholder) => `¿Dejar de usar “${placeholder}” como marcador de posición?`,
      // Says first what stays on the slides, then what disappears from the layout. For a text
      // placeholder “Título” filled on one slide with text, it reads “La diapositiva que llena
      // “Título” conserva su texto. Las palabras del cuadro de la disposición no se muestran en
      // esa diapositiva.”
      detail: (kind, placeholder) => {
        const hidden =
          kind === 'text'
            ? 'Las palabras del cuadro de la disposición no se muestran'
            : 'El cuadro de la disposición no se muestra';
        // The closing words depend on the same slide count that keptContentSentence uses, so both
        // sentences agree in number.
        return `${keptContentSentence(placeholder)} ${hidden} en ${placeholder.slides === 1 ? 'esa diapositiva' : 'esas diapositivas'}.`;
      },
      confirm: 'Dejar de usar',
    },
  },
  welcome: {
    newPresentation: 'Nueva presentación',
    openInfo: 'Abrir una presentación desde su carpeta.',
    notOpened: (name) => `VelMora no puede abrir “${name}”. Abre presentaciones creadas en VelMora.`,
    revealFailed: {
      label: words.mac ? 'Mostrar en el Finder' : 'Mostrar en el Explorador de archivos',
      info: 'Mostrar el archivo que hay que corregir. Si no hay ninguno, mostrar la carpeta de la presentación.',
    },
    recent: 'Recientes',
    recentInfo: 'Abrir esta presentación.',
    recentRows: [inputRow(words.delete, 'Quitar de recientes')],
    lines: {
      first: 'Ve al grano==.==',
      firstNote: 'Tus diapositivas son archivos Markdown que te pertenecen.',
      earlyBird: 'Hoy madrugas==.==',
      coffee: 'Primero, café. Luego, diapositivas==.==',
      monday: 'De vuelta al trabajo==.==',
      // The name goes before the ==.== ending, which the other greetings carry as well and only
      // firstNote lacks.
      backTo: (name) => `De vuelta a ${name}==.==`,
      friday: 'Por fin es viernes==.==',
      evening: 'Solo una diapositiva más==.==',
      nightOwl: 'Ave nocturna==.==',
      tomorrow: 'Ya es mañana==.==',
    },
    themes: {
      label: 'Tema para una presentación nueva',
      info: (theme, key) => `Haz clic o pulsa ${key} para crear una presentación con ${theme}.`,
    },
    forget: {
      title: 'Quitar de recientes',
      menu: 'Quitar de recientes',
      label: (presentation) => `Quitar ${presentation} de recientes`,
      info: 'La carpeta de la presentación se conserva.',
    },
    allThemes: { label: 'Todos los temas', info: 'Mostrar todos los temas para una presentación nueva.' },
    back: { label: 'Atrás', info: 'Volver a los tres primeros temas.' },
    today: 'Hoy',
    yesterday: 'Ayer',
    stillOpening: 'VelMora todavía está abriendo otra presentación en esta ventana.',
  },
});

/**
 * Takes the count and the kinds from one placeholder. Each kind is looked up in
 * KEPT_CONTENT_WORDS, so a new kind needs an entry there.
 */
function keptContentSentence({ name, slides, kept }: FilledPlaceholder): string {
  // The kinds are joined as alternatives, since the sentence speaks of a single slide, and
  // different slides may have filled the placeholder with different things.
  const content = list(
    kept.map((kind) => KEPT_CONTENT_WORDS[kind]),
    'disjunction',
  );
  // Three slides give two sentences, “Hay 3 diapositivas que llenan “Título”. Cada una conserva…”,
  // which lets the possessive “su” stay singular in both branches.
  return slides === 1
    ? `La diapositiva que llena “${name}” conserva ${content}.`
    : `Hay ${groupedNumber(slides)} diapositivas que llenan “${name}”. Cada una conserva ${content}.`;
}
