/** Version history, comments, notes, the command palette, the list of shortcuts and the info view. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { ownSentence, objectNameList } from '../phrases.ts';
import { groupedNumber, counted, listingWords } from './phrases.ts';
import { keyCaps, toTrash } from './platform-words.ts';

/**
 * One string for the four arrows, so that the rows for a small and a large nudge show them in the
 * same order on macOS.
 */
const MAC_ARROWS = '↑↓←→';

/**
 * Two sources of key names meet here. Sentences and rows about the running platform read `words`,
 * while the list of shortcuts carries a macOS and an other form side by side and reads the
 * `keyCaps` table directly.
 */
export const reviewText: Section<'versionHistory' | 'comments' | 'notes' | 'palette' | 'shortcuts' | 'infoView'> = (
  words,
) => {
  // Held in a constant because the info of an unresolved thread quotes this label. Both uses stay
  // the same when the wording changes.
  const showResolved = 'Mostrar los comentarios resueltos';
  // Both platforms are needed at once, since `canvasKeys` below fills `macos` and `other`
  // whichever one is running. On macOS the modifier is followed by a space, by “y” or directly by
  // the key; elsewhere a plus sign joins them, as in “Mayús+F6” or “Ctrl+desplazar”.
  const { macos, other } = keyCaps;

  return {
    versionHistory: {
      title: 'Historial de versiones',
      doneInfo: 'Volver a la presentación como está ahora.',
      restore: {
        label: 'Restaurar',
        info: 'Reemplazar la presentación por la versión que se muestra. Antes se guarda la actual como versión.',
        choose: 'Muestra la versión que quieres restaurar.',
      },
      // The short form for a number: version 12 reads “v12”. No grouping is applied, so 1200 reads
      // “v1200”.
      number: (version) => `v${version}`,
      unreadable: 'No se puede leer',
      empty: 'No hay versiones guardadas. Elige “Guardar versión…” para guardar una.',
      row: {
        info: 'Mostrar esta versión en modo de solo lectura.',
        rows: [inputRow(words.secondaryClickStart, 'Eliminar')],
      },
      // The number appears only in the plural, where it is grouped. The ellipsis belongs to both
      // forms, so keep it in both when either changes.
      deleteMenu: (count) => (count === 1 ? 'Eliminar versión…' : `Eliminar ${groupedNumber(count)} versiones…`),
      // A single version is named, several are only counted. The length is tested before `version`
      // is used, so an empty list never reaches the last return and reads “¿Eliminar 0
      // versiones?”. A single entry that isn’t a number can’t follow “versión” as one, so it goes
      // in parentheses: 7 gives “¿Eliminar la versión 7?”, and a text gives “¿Eliminar la versión
      // guardada (texto)?”.
      deleteQuestion: (versions) => {
        const [version] = versions;
        if (versions.length !== 1) return `¿Eliminar ${groupedNumber(versions.length)} versiones?`;
        return typeof version === 'number'
          ? `¿Eliminar la versión ${version}?`
          : `¿Eliminar la versión guardada (${version})?`;
      },
      // `toTrash` supplies the preposition with its article, so the verb stands right before it:
      // “Va al Basurero.” on macOS, “Van a la Papelera de reciclaje.” elsewhere for several
      // versions. Adding “a” here would double it.
      deleteDetail: (count) => (count === 1 ? `Va ${toTrash(words)}.` : `Van ${toTrash(words)}.`),
      delete: 'Eliminar',
    },
    comments: {
      title: 'Comentarios',
      notEditable: (isReply) =>
        isReply ? 'Ya no puedes cambiar esta respuesta.' : 'Ya no puedes cambiar este comentario.',
      authorUnreadable: 'No se pudo leer tu nombre para los comentarios',
      presentationChanged: 'La presentación cambió. Vuelve a intentarlo.',
      showResolved,
      writtenInfo: 'Cuándo se escribió.',
      editComment: 'Editar comentario',
      editReply: 'Editar respuesta',
      // Editing touches one message, so the two forms name a reply or a comment. The delete
      // command below makes a different split.
      editMessage: (isReply) => (isReply ? 'Editar respuesta' : 'Editar comentario'),
      // What isn’t a reply is the message that heads a thread, and the label names the whole
      // thread as what gets deleted. `messageOptions` says the same in its info, so the two should
      // change together.
      deleteMessage: (isReply) => (isReply ? 'Eliminar respuesta' : 'Eliminar hilo'),
      options: { label: 'Opciones de comentarios', info: 'Mostrar u ocultar los comentarios resueltos.' },
      close: { label: 'Cerrar comentarios', info: 'Ocultar los comentarios y sus marcadores.' },
      onDeletedSlide: 'Diapositiva eliminada',
      author: 'Comentario',
      newComment: 'Nuevo comentario',
      reply: 'Responder',
      resolve: {
        label: (resolved) => (resolved ? 'Reabrir hilo' : 'Resolver hilo'),
        // The flag is the present state, not the one to come: a resolved thread gets the text
        // about reopening. The other text quotes `showResolved`, the label of the option that
        // brings resolved threads back into view.
        info: (resolved) =>
          resolved
            ? 'Reabrir el hilo para poder responder.'
            : `Marcar el hilo como resuelto. Los hilos resueltos solo se muestran mientras “${showResolved}” está marcado.`,
      },
      messageOptions: {
        label: (isReply) => (isReply ? 'Opciones de la respuesta' : 'Opciones del hilo'),
        title: 'Editar o eliminar',
        // A reply can be edited or deleted by itself. For the first message the sentence has two
        // objects: the comment is edited, the thread is deleted.
        info: (isReply) => (isReply ? 'Editar o eliminar tu respuesta.' : 'Editar tu comentario o eliminar el hilo.'),
      },
      open: { title: 'Abrir comentario', info: 'Ir al comentario.' },
      resolved: 'Resuelto',
      replies: (count) => counted(count, 'respuesta', 'respuestas'),
      // An empty list has two meanings. In comment mode the text tells how to add a comment;
      // otherwise it says that none are open, which leaves room for resolved ones that are not
      // shown.
      empty: (commentMode) =>
        commentMode ? 'Haz clic en la diapositiva para agregar un comentario.' : 'No hay comentarios abiertos.',
      composer: {
        placeholder: (isReply) => (isReply ? 'Responde…' : 'Escribe un comentario…'),
        info: 'Texto sin formato.',
        rows: [inputRow(['shift', words.return], 'Nueva línea')],
        cancelInfo: 'Descartar lo que escribiste.',
        // Only `save` and `reply` have names of their own. An action without an entry falls
        // through `??` to “Publicar”, the word for a new comment, so a new kind of action would
        // read that way until it gets an entry.
        action: (action) => ownEntry({ save: 'Guardar', reply: 'Responder' }, action) ?? 'Publicar',
        // The keys and the fallback mirror those of `action` above. An entry added to one of the
        // two lookups but not the other would pair a button with the explanation of a different
        // one.
        actionInfo: (action) =>
          ownEntry({ save: 'Guardar tu cambio.', reply: 'Agregar tu respuesta al hilo.' }, action) ??
          'Agregar tu comentario a la diapositiva.',
      },
      pins: {
        label: 'Comentarios de la diapositiva',
        title: 'Comentarios',
        // Without comments the pins have nothing to describe, so the text tells where to click
        // instead.
        info: (hasComments) =>
          hasComments ? 'Comentarios de esta diapositiva.' : 'Haz clic en la diapositiva para comentar ahí.',
        pin: {
          // This form begins with “Comentario de”, while the title below leaves that out and
          // starts at the author. Author and text go in as they are, without quotation marks.
          label: (author, text) => `Comentario de ${author}: ${text}`,
          title: (author, text) => `${author}: ${text}`,
          // The sentence is the same for the reader’s own pin and for others’. What sets an own
          // pin apart is told in `ownRows`, which adds that it can be dragged.
          info: (_own) => 'Abrir el comentario.',
          ownRows: [inputRow('Arrastrar', 'Mover tu marcador')],
        },
        draft: {
          label: 'Borrador de comentario',
          info: 'Un comentario que aún no has publicado.',
          rows: [inputRow('Arrastrar', 'Mover su marcador')],
        },
      },
    },
    notes: {
      title: 'Notas del presentador',
      resizer: { label: 'Cambiar tamaño de las notas del presentador', info: 'Arrastra para cambiar el tamaño.' },
      info: 'Notas de esta diapositiva. Se muestran en la pantalla del presentador.',
    },
    palette: {
      title: 'Paleta de comandos',
      search: {
        label: 'Buscar comandos',
        info: 'Buscar los comandos que puedes usar ahora por su nombre o por lo que hacen.',
      },
      list: 'Comandos',
      empty: 'No hay comandos que coincidan.',
      section: {
        newSlideDetail: 'Insertar una diapositiva al final de la sección',
        addSlideDetail: 'Elegir la disposición de una diapositiva al final de la sección',
      },
      exitTheme: { label: 'Salir de la plantilla', detail: 'Volver a las diapositivas' },
    },
    shortcuts: {
      title: 'Atajos de teclado',
      search: { placeholder: 'Buscar', label: 'Buscar atajos', info: 'Buscar comandos o teclas.' },
      close: { label: 'Cerrar atajos de teclado', info: 'Cerrar los atajos.' },
      empty: 'No hay atajos que coincidan.',
      groups: {
        file: 'Archivo',
        editing: 'Edición',
        slides: 'Diapositivas',
        navigation: 'Navegación',
        view: 'Vista',
        presenting: 'Presentación',
        canvas: 'Lienzo',
      },
      canvasKeys: {
        nudge: { label: 'Mover un poco la selección', macos: MAC_ARROWS, other: 'Teclas de flecha' },
        nudgeFar: {
          label: 'Mover la selección 10 píxeles',
          macos: `${macos.shift} ${MAC_ARROWS}`,
          other: `${other.shift}+Teclas de flecha`,
        },
        nextObject: { label: 'Seleccionar el objeto siguiente', macos: macos.tab, other: other.tab },
        pane: {
          label: 'Ir al panel siguiente o anterior',
          macos: `F6 / ${macos.shift}F6`,
          other: `F6 / ${other.shift}+F6`,
        },
        pan: {
          label: 'Desplazar la vista del lienzo',
          macos: `${macos.space} y arrastrar`,
          other: `${other.space}+arrastrar`,
        },
        zoom: {
          label: 'Cambiar el zoom en el puntero',
          macos: `${macos.command} y desplazar`,
          other: `${other.command}+desplazar`,
        },
        selectGroup: {
          label: 'Seleccionar el grupo del objeto o anular la selección',
          macos: macos.escape,
          other: other.escape,
        },
      },
    },
    infoView: {
      label: 'Vista de información',
      /** A row as assistive technology says it. */
      rowSentence: (keys, effect) => ownSentence(`${keys}: ${effect}`),
      toggle: {
        label: 'Vista de información',
        info: 'Ocultar el panel que describe el control que hay bajo el puntero.',
      },
      rows: {
        divider: [inputRow('Doble clic', 'Restablecer')],
        columnDivider: [inputRow('Doble clic', 'Ancho estándar')],
        slider: [inputRow('Doble clic', 'Restablecer')],
        canvasObject: [
          inputRow(['shift', 'arrastrar'], 'Mantener múltiplos de 45°'),
          inputRow(['option', 'arrastrar'], 'Soltar una copia'),
          inputRow(['command', 'arrastrar'], 'Ignorar las guías'),
          inputRow(['option', 'command', 'arrastrar'], 'Mover con su animación'),
          inputRow(['option', 'pasar el puntero'], 'Mostrar distancias'),
          inputRow([words.keyCaps.space, 'arrastrar'], 'Desplazar la vista'),
          inputRow('F6', 'Ir al panel siguiente'),
        ],
        canvasClickBehind: [inputRow('Clic', 'Seleccionar lo que hay detrás')],
        canvasOpen: {
          group: [inputRow('Doble clic', 'Seleccionar el objeto de dentro')],
          text: [inputRow('Doble clic', 'Editar texto')],
          media: [inputRow('Doble clic', 'Recortar')],
          path: [inputRow('Doble clic', 'Editar trazado')],
          code: [inputRow('Doble clic', 'Editar código')],
          fill: [inputRow('Doble clic', 'Llenar el cuadro')],
        },
        canvasFill: [inputRow(['Doble clic', words.or, words.return], 'Llenar el cuadro')],
        canvasCrop: [inputRow(words.keyCaps.escape, 'Terminar de recortar'), inputRow('F6', 'Ir al panel siguiente')],
        canvasSlide: [
          inputRow(['shift', 'arrastrar'], 'Agregar a la selección'),
          inputRow(['option', 'pasar el puntero'], 'Mostrar distancias'),
          inputRow([words.keyCaps.space, 'arrastrar'], 'Desplazar la vista'),
          inputRow('F6', 'Ir al panel siguiente'),
        ],
      },
      reasons: {
        locked: 'Este objeto está bloqueado. Desbloquéalo en la pestaña Organizar.',
        lockedSelection: 'Estos objetos están bloqueados. Desbloquéalos en la pestaña Organizar.',
        lockedSpace: 'Este objeto está bloqueado. Desbloquéalo en Capas.',
        lockedObjects: 'Estos objetos están bloqueados. Desbloquéalos en Capas.',
        // A group can be unlocked in two places, so both are named, unlike the sentences for
        // objects that point only to Capas. “su” refers to the group, whose name stands in
        // quotation marks.
        lockedGroup: (group) => `El grupo “${group}” está bloqueado. Desbloquéalo en Capas o en su pestaña Organizar.`,
        // The cause is a clash of ids: text that the slide kept from an earlier layout has the
        // same id in the file as the object. That is why the way out is the theme and not Capas,
        // and why the sentence names both the object and the kept text.
        besideKeptWords: (object) =>
          `No puedes cambiar “${object}” en esta diapositiva porque el texto que la diapositiva conserva de una disposición anterior tiene el mismo id en el archivo. Elige “Editar plantilla” para cambiar el objeto.`,
        // The names are listed with the quotation marks, conjunction and “más” of this language,
        // passed in as `listingWords`. The number of names then sets the verb, the participle and
        // the pronoun together: one gives “está bloqueado. Desbloquéalo”, two give “están
        // bloqueados. Desbloquéalos”. “en Capas” ends both, so it stands outside the choice.
        lockedNamed: (names) =>
          `${objectNameList(names, listingWords)} ${names.length === 1 ? 'está bloqueado. Desbloquéalo' : 'están bloqueados. Desbloquéalos'} en Capas.`,
        hidden: 'La selección está oculta. Muéstrala en Capas.',
        // Only Capas is named here, though `lockedGroup` also offers the tab Organizar.
        // “Muéstralo” agrees with “El grupo”, whatever the name of the group is.
        hiddenGroup: (group) => `El grupo “${group}” está oculto. Muéstralo en Capas.`,
        attached:
          'Cada línea está unida a un objeto sin seleccionar. Selecciona los objetos a los que están unidas las líneas, o suelta las líneas.',
        attachedLocked:
          'No puedes mover esta línea porque está unida a un objeto bloqueado. En Capas, desbloquea todos los objetos a los que está unida.',
        attachedHidden: 'No puedes mover esta línea porque está unida a un objeto oculto.',
      },
    },
  };
};
