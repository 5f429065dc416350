/** Texts that several windows share: first steps, the toolbar, tools over the canvas, failures, common buttons. */
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { ownSentence } from '../phrases.ts';
import { groupedNumber } from './phrases.ts';

/**
 * Supplies the Latin American Spanish wording that several parts of the application have in
 * common, from the first steps to the toolbar and failure messages. The caller passes in the
 * shared words, and the section takes the names of the View menu, the settings and the Escape key
 * from them, so that these read the same wherever they are mentioned. Most entries are plain
 * strings; those that depend on a value are functions. Rows of help pair a label either with a
 * command identifier, through commandRow, or with a written key or gesture, through inputRow.
 */
export const generalText: Section<
  | 'language'
  | 'whatsNew'
  | 'gettingStarted'
  | 'toolbar'
  | 'labelled'
  | 'heldBySurface'
  | 'stopTask'
  | 'copyName'
  | 'canvasTools'
  | 'rulers'
  | 'failure'
  | 'dialog'
  | 'goToSlide'
> = (words) => {
  // Built once per call and shared by failure.unexpected and failure.withDetailsLogged, so both
  // point to the same menu path. It is a whole sentence with its own final period, and whatever is
  // put before it must end its own sentence first. If words.standard.view were “Ver”, it would
  // read: Los detalles están en “Ver › Herramientas de desarrollo”.
  const detailsLogged = `Los detalles están en “${words.standard.view} › Herramientas de desarrollo”.`;

  // Strings that quote words, such as the settings name in gettingStarted or the Escape key in
  // toolbar.rename, are filled in while this object is being built. The needed words must
  // therefore exist before the call, and changing them later does not alter an object already
  // returned; the section has to be built again. The function entries fill in their arguments each
  // time they are called.
  return {
    language: 'es-419',
    whatsNew: {
      title: 'Novedades de VelMora',
      // The version is inserted as given, without number grouping, so “2.1” gives “Versión 2.1”.
      // The word is already part of the text and must not be in the argument.
      version: (version) => `Versión ${version}`,
      kinds: { new: 'Nuevo', improved: 'Mejorado', changed: 'Cambiado', fixed: 'Corregido' },
      // A description in words of the picture, naming the version it belongs to; “2.1” gives
      // “Imagen de las novedades de la versión 2.1”.
      banner: (version) => `Imagen de las novedades de la versión ${version}`,
      // The counterpart of banner for a video. The two differ only in the first word, so a change
      // to the wording of one belongs in the other too.
      video: (version) => `Video de las novedades de la versión ${version}`,
      /** What releases brought. Which one brought what stands beside the page that tells it. */
      changes: {
        copyElsewhere: 'Guarda una copia de una presentación en otra carpeta.',
        lostFolder:
          'Cuando la carpeta de una presentación desaparece, guarda la presentación en una nueva y sigue trabajando.',
        velc: 'Instala el comando velc para tu terminal desde la configuración.',
        firstSlideSooner: 'Una presentación grande muestra la primera diapositiva mientras se lee el resto.',
        keptTabs:
          'Las filas de hojas de cálculo y las líneas de código conservan sus tabuladores y espacios al pegarlas.',
      },
      none: 'Mejoras de estabilidad y corrección de errores.',
      allReleases: 'Todas las versiones',
      thanks: '¡Gracias!',
    },
    gettingStarted: {
      title: 'Primeros pasos con VelMora',
      words: {
        title: 'Primero, las palabras',
        body: 'Haz doble clic en el texto de una diapositiva para cambiarlo. El esquema reúne las palabras de todas las diapositivas, una debajo de otra.',
        rows: [commandRow('outline-view', 'Esquema'), commandRow('new-slide', 'Nueva diapositiva')],
      },
      help: {
        title: 'Ayuda donde miras',
        body: 'La vista de información, al pie de la barra lateral, describe lo que señalas y sus teclas.',
        rows: [commandRow('command-palette', 'Encontrar cualquier comando')],
      },
      files: {
        title: 'Archivos sencillos',
        body: 'Una presentación es una carpeta. Sus palabras están en slides.md, que se abre en cualquier editor de texto. Puedes trabajar en ambos a la vez.',
      },
      agent: {
        title: 'Agente',
        body: `Pide al Agente que cambie tu presentación. En ${words.standard.settings}, agrega la clave de un proveedor de IA o elige un modelo local para el Agente.`,
        localBody: `Pide al Agente que cambie tu presentación. En Ollama o LM Studio, ejecuta un modelo que pueda usar herramientas y leer imágenes. Después elige ese modelo para el Agente en ${words.standard.settings}.`,
      },
      codingAgents: {
        title: 'Agentes de código',
        body: `Un agente de código como Claude Code, Codex o Antigravity puede crear y editar tus presentaciones. En ${words.standard.settings}, instala el comando velc y la habilidad de VelMora.`,
      },
      obsidian: {
        title: 'Obsidian',
        body: 'El complemento gratuito de VelMora muestra el texto y las notas de tus diapositivas en Obsidian como un borrador continuo. Las dos aplicaciones editan los mismos archivos.',
        page: 'Abrir la página del complemento',
      },
      openSettings: `Abrir ${words.standard.settings}…`,
      continue: 'Continuar',
    },
    toolbar: {
      label: 'Barra de herramientas de la presentación',
      output: 'Compartir y presentar',
      menu: { label: 'Menú', info: 'Abrir los menús de la aplicación.', rows: [inputRow('F10', 'Menú')] },
      present: {
        title: 'Presentar',
        info: 'Presentar desde esta diapositiva.',
        runningInfo: 'Mostrar tus cambios en la presentación en curso. Se queda en su diapositiva.',
        starting: 'Iniciando…',
        startingInfo: 'La presentación se está iniciando.',
        stop: 'Detener',
        stopInfo: 'Impedir que se inicie la presentación.',
      },
      presentOptions: {
        label: 'Opciones de presentación',
        info: 'Presentar en pantalla completa, en esta ventana o desde el principio, o ensayar.',
      },
      showSidebar: 'Mostrar barra lateral',
      hideSidebar: 'Ocultar barra lateral',
      sidebar: { title: 'Barra lateral', info: 'Mostrar u ocultar la barra lateral.' },
      showInspector: 'Mostrar inspector',
      hideInspector: 'Ocultar inspector',
      inspector: { title: 'Inspector', info: 'Mostrar u ocultar el inspector.' },
      rename: {
        label: 'Nombre de la presentación',
        info: `Cambiar el nombre de la carpeta de la presentación. Presiona ${words.keyCaps.escape} para dejarlo como está.`,
      },
    },
    /** A control, a step or a page with what it shows or is called. */
    labelled: (label, value) => `${label}: ${value}`,
    heldBySurface: 'Termina primero lo que estás haciendo.',
    // The task stands in quotes after the verb, so it can be a title of any gender or number
    // without changing the sentence around it.
    stopTask: (task) => `Detener “${task}”`,
    // The word for a copy follows the name, as Spanish order requires, so “Ventas” becomes “Ventas
    // copia”. The result is only text: nothing here checks whether that name is already in use,
    // adds a number or notices an earlier suffix, so copying “Ventas copia” gives “Ventas copia
    // copia”.
    copyName: (name) => `${name} copia`,
    canvasTools: {
      label: 'Herramientas del lienzo',
      text: {
        title: 'Texto',
        info: 'Agregar un cuadro de texto donde hagas clic o arrastres.',
        rows: [commandRow('insert-text', 'Cuadro de texto')],
      },
      table: {
        title: 'Tabla',
        info: 'Agregar una tabla de 3 × 3.',
        rows: [inputRow('Clic en una celda', 'Escribir encima'), inputRow('Doble clic', 'Editar su texto')],
      },
      chart: { title: 'Gráfica', info: 'Agregar una gráfica dibujada a partir de una tabla de números.' },
      shape: {
        title: 'Figura',
        info: 'Dibujar una figura, una línea o un ícono.',
        rows: [commandRow('insert-rectangle', 'Rectángulo'), commandRow('insert-ellipse', 'Elipse')],
      },
      media: { title: 'Multimedia', info: 'Agregar una imagen, un video, un archivo de audio o un video web.' },
      model: { title: '3D', info: 'Importar un modelo 3D. Mostrar u ocultar las estructuras alámbricas 3D.' },
      comment: {
        title: 'Comentario',
        info: 'Leer y escribir comentarios.',
        rows: [commandRow('open-comments', 'Modo de comentarios')],
      },
    },
    rulers: {
      title: 'Reglas',
      info: 'Medir en píxeles de la diapositiva desde la esquina superior izquierda.',
      rows: [commandRow('toggle-rulers', 'Mostrar u ocultar')],
      themeInfo: 'Medir en píxeles de la diapositiva desde la esquina superior izquierda.',
      themeRows: [
        inputRow('Arrastrar hasta el patrón', 'Agregar una guía'),
        inputRow('Arrastrar una guía fuera del patrón', 'Eliminarla'),
      ],
    },
    failure: {
      unexpected: `Algo salió mal. ${detailsLogged}`,
      // Pass what happened without a final period, because the template adds it before the
      // sentence in detailsLogged, which brings its own. “No se pudo guardar” becomes “No se pudo
      // guardar. Los detalles están en …”.
      withDetailsLogged: (what) => `${what}. ${detailsLogged}`,
      // Here too the first part comes without a period. The reason goes through ownSentence
      // because it stands after that period as a separate sentence, and nothing is added behind
      // it. Use this one when there is a reason to show, and withDetailsLogged when the reader
      // should be sent to the developer tools instead.
      withReason: (what, reason) => `${what}. ${ownSentence(reason)}`,
    },
    dialog: { cancel: 'Cancelar', done: 'OK' },
    goToSlide: {
      title: 'Ir a la diapositiva',
      number: {
        label: 'Número de diapositiva',
        info: 'Escribe el número que aparece junto a la diapositiva. Las diapositivas omitidas también tienen número.',
      },
      // Starts in lower case because it reads as the tail of a phrase such as “3 de 40”. The count
      // is a number and goes through groupedNumber from this language's own phrases, so the caller
      // should not format it first.
      of: (count) => `de ${groupedNumber(count)}`,
      cancel: { info: 'Quedarse en esta diapositiva.' },
      go: { label: 'Ir', info: 'Mostrar la diapositiva con el número que escribiste.' },
    },
  };
};
