/** Themes and layouts: choosing, editing and naming them. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { pluralWord, quotedList, groupedNumber, labelInSentence, counted } from './phrases.ts';
import { renameWords } from './platform-words.ts';

/**
 * Supplies the Spanish strings for choosing, editing and naming themes and layouts, for starting a
 * presentation from a theme and for setting a custom slide size. Labels that depend on the
 * platform or its input devices, such as the rename command and the secondary click, come from
 * words directly or through renameWords, so they are not written out here. The remaining texts are
 * fixed strings or small functions of names and counts that keep no state. Several descriptions
 * quote other labels from this same object, for example “Cambiar plantilla” and “Agregar
 * diapositiva”, so renaming such a label means editing those sentences as well.
 */
export const themesText: Section<'theme' | 'layouts' | 'themes' | 'layoutName' | 'slideSize'> = (words) => ({
  theme: {
    chooser: {
      title: 'Cambiar plantilla',
      description:
        'Las diapositivas adoptan el aspecto de la plantilla que elijas. Cada una sigue usando su disposición.',
      themes: 'Plantillas',
      ownThemes: 'En esta presentación',
      ownThemesInfo: 'Mostrar solo las plantillas de esta presentación.',
      missingTheme: 'No se encuentra la plantilla que usa esta presentación.',
      choose: {
        label: 'Elegir',
        info: 'Usar esta plantilla.',
        inUse: 'La presentación ya usa esta plantilla.',
        loading: 'VelMora todavía está cargando las plantillas.',
      },
      cancel: { info: 'Cerrar sin elegir ninguna plantilla.' },
      import: { info: 'Agregar una plantilla desde un paquete de plantilla.' },
      export: {
        info: 'Guardar la plantilla seleccionada como paquete de plantilla para otras presentaciones y otras personas.',
        notOwn: 'Solo se puede exportar una plantilla de esta presentación.',
      },
      themeInfo: 'Todas las diapositivas adoptan el aspecto de esta plantilla.',
      currentThemeInfo: 'Todas las diapositivas tienen el aspecto de esta plantilla.',
      // Adds the state to the name as words, so a label read without seeing the selection still
      // tells which theme is in use. For a theme called Norte it gives “Norte, plantilla actual”
      // when current is true and plain “Norte” otherwise.
      theme: (name, current) => `${name}${current ? ', plantilla actual' : ''}`,
      // Article, noun and verb all change with the count, so pluralWord chooses between two
      // complete sentences instead of one word. Both are built before the choice, which means
      // quotedList runs twice on the same names. layouts should hold at least one name, because
      // neither sentence makes sense with an empty list.
      carries: (layouts) =>
        pluralWord(
          layouts.length,
          `La disposición ${quotedList(layouts)} se copia en esta plantilla.`,
          `Las disposiciones ${quotedList(layouts)} se copian en esta plantilla.`,
        ),
      menu: {
        newTheme: 'Nueva plantilla…',
        install: 'Importar plantilla…',
        rename: `${renameWords(words, 'plantilla')}…`,
        delete: 'Eliminar plantilla',
        export: 'Exportar plantilla…',
      },
    },
    rail: {
      label: 'Plantilla',
      master: {
        name: 'Patrón',
        info: 'Editar lo que comparten todas las disposiciones.',
        lockedInfo: 'Mostrar lo que comparten todas las disposiciones.',
      },
      layout: {
        title: 'Disposición',
        // unshowable defaults to false, so a caller with an ordinary layout can pass the number
        // alone: 3 gives “Disposición 3”, and 3 with true gives “Disposición 3, no se puede
        // mostrar”. The suffix starts with its own comma and is otherwise empty, which leaves no
        // trailing punctuation.
        label: (number, unshowable = false) =>
          `Disposición ${groupedNumber(number)}${unshowable ? ', no se puede mostrar' : ''}`,
        unavailable: 'No se puede mostrar',
        info: 'Editar la disposición para todas las diapositivas que la usan.',
        lockedInfo: 'Mostrar lo que comparten todas las diapositivas con esta disposición.',
        rows: [
          inputRow('Doble clic en el nombre', renameWords(words)),
          inputRow(words.secondaryClickStart, 'Duplicar o eliminar'),
        ],
      },
      menu: {
        duplicate: 'Duplicar',
        rename: renameWords(words),
        moveUp: 'Mover hacia arriba',
        moveDown: 'Mover hacia abajo',
        delete: 'Eliminar',
      },
      add: { label: 'Agregar disposición', info: 'Agregar una disposición en blanco.' },
      layoutName: {
        label: 'Nombre de la disposición',
        info: '“Agregar diapositiva” y “Cambiar disposición” muestran la disposición con este nombre.',
      },
    },
    workspace: {
      uncommittedField: `El campo que estás editando tiene un valor que no se puede usar. Corrígelo o presiona ${words.keyCaps.escape} y vuelve a intentarlo.`,
      gone: 'No se pudo hacer el cambio porque la plantilla ya no está en esta presentación.',
      changedMeanwhile:
        'No se pudo cambiar la plantilla porque la presentación o sus plantillas cambiaron antes. Elige la plantilla de nuevo.',
      newTheme: {
        name: 'Nueva plantilla',
        title: 'Nueva plantilla',
        description: '“Cambiar plantilla” muestra la plantilla con este nombre.',
        confirm: 'Crear',
      },
      renameTheme: {
        title: renameWords(words, 'plantilla'),
        description: '“Cambiar plantilla” muestra la plantilla con este nombre.',
        confirm: renameWords(words),
      },
    },
  },
  layouts: {
    chooser: {
      insert: 'Agregar diapositiva',
      change: 'Cambiar disposición',
      // The singular sentence leaves out the number and the plural one states it, so 5 reads “Las
      // 5 diapositivas seleccionadas adoptan…”. Both end with the same promise that text and the
      // user's own objects are kept, and that promise must stay the same in both. A count of 0
      // would take the plural, so a selection is expected.
      changeDescription: (count) =>
        count === 1
          ? 'La diapositiva seleccionada adopta la disposición que elijas. El texto y tus propios objetos se conservan.'
          : `Las ${groupedNumber(count)} diapositivas seleccionadas adoptan la disposición que elijas. El texto y tus propios objetos se conservan.`,
      insertInSection: 'La diapositiva nueva se agrega a la sección seleccionada.',
      insertAfterCurrent: 'La diapositiva nueva se agrega después de la actual.',
      insertAtEnd: 'La diapositiva nueva se agrega al final.',
      layoutsToApply: 'Disposiciones que aplicar',
      slidesToInsert: 'Diapositivas que agregar',
      rendering: 'Renderizando previsualizaciones…',
      retry: { label: 'Volver a intentar', info: 'Cargar las disposiciones de nuevo.' },
      cancel: { insert: 'Cerrar sin agregar ninguna diapositiva.', apply: 'Cerrar sin aplicar ninguna disposición.' },
      missingTheme: 'No se encuentra la plantilla que usa esta presentación. Elige primero una plantilla.',
      noLayouts: 'Esta plantilla no tiene disposiciones.',
      failedPreview: 'VelMora no pudo mostrar esta disposición.',
      // Builds the label of a layout tile from a name and up to three optional parts. Each
      // optional part carries its own leading comma, so the pieces are joined with nothing between
      // them. A missing part leaves a falsy value, and the filter must remove it before the join,
      // since join would write false out as a word. A layout called Título with no scheme,
      // shortcut 2 and current true gives “Título, atajo 2, disposición actual”. A shortcut given
      // as the number 0 would be dropped as well.
      tile: (name, scheme, shortcut, current) =>
        [
          name,
          scheme && `, ${labelInSentence(scheme)}`,
          shortcut && `, atajo ${shortcut}`,
          current && ', disposición actual',
        ]
          .filter(Boolean)
          .join(''),
      tileInfo: 'Usar esta disposición.',
      keysHint:
        'Presiona el número de una disposición para usarla. Mantén presionada la tecla Mayús para cambiar entre las disposiciones claras y oscuras.',
      shiftHint: 'Mantén presionada la tecla Mayús para cambiar entre las disposiciones claras y oscuras.',
      tileRows: [
        inputRow('shift', 'Mostrar el otro esquema'),
        inputRow(['shift', 'clic'], 'Usarla con el otro esquema'),
        inputRow(words.secondaryClickStart, 'Definir su esquema o su atajo'),
      ],
      menu: {
        scheme: 'Esquema',
        shortcut: 'Atajo',
        none: 'Ninguno',
        moveToTheme: 'Mover a la plantilla',
        duplicateToTheme: 'Duplicar en la plantilla',
        noOtherThemes: 'No hay otras plantillas',
      },
    },
    pane: {
      title: 'Disposición',
      name: {
        label: 'Nombre',
        info: '“Agregar diapositiva” y “Cambiar disposición” muestran la disposición con este nombre.',
      },
      scheme: {
        label: 'Esquema',
        info: 'El esquema de color que usan las diapositivas con esta disposición, a menos que una diapositiva elija el suyo.',
      },
      resetBackground: {
        info: 'Usar el fondo del patrón en esta disposición.',
        unavailable: 'Esta disposición no tiene fondo propio.',
      },
    },
    reset: {
      // Makes the reset command for one property from its label, so a new property needs only a
      // label and no sentence of its own. The names below give labels for particular properties.
      property: (label) => {
        // The label follows a verb here, so it goes through labelInSentence instead of being
        // inserted in the form it has when it stands alone.
        const text = `Restablecer ${labelInSentence(label)}`;
        // asWritten receives the finished text, so it covers the verb and the label together and
        // not just one of them.
        return asWritten(text);
      },
      names: {
        file: 'Archivo multimedia',
        frame: 'Marco',
        start: 'Posición inicial',
        visible: 'Visibilidad',
        iconPosition: 'Posición',
        locked: 'Bloqueo',
        name: 'Nombre',
        parent: 'Padre',
        position: 'Posición',
        rotationMode: 'Modo de rotación',
        'web-video': 'Video',
        text: 'Texto',
        end: 'Posición final',
        type: 'Tipo',
        url: 'URL del video',
      },
      all: 'Restablecer todos los cambios',
    },
  },
  themes: {
    title: 'Elige una plantilla',
    description: 'La presentación nueva usa los tipos de letra, los colores y las disposiciones de la plantilla.',
    label: 'Plantilla',
    // The quoted “Crear…” must match create.label below, including the ellipsis. create.title is
    // “Crear” without it, so the two are not interchangeable in this sentence.
    theme: (name) => `Selecciona “${name}” y haz clic en “Crear…”.`,
    createRows: [inputRow('Doble clic', 'Crear una presentación con esta plantilla')],
    delete: 'Eliminar',
    deleteHint: 'Las presentaciones creadas con esta plantilla la siguen usando después de eliminarla.',
    deleteRows: [inputRow(words.secondaryClickStart, 'Eliminar de VelMora')],
    unavailable: 'No se pudieron cargar las plantillas.',
    loading: 'Cargando plantillas…',
    examples: {
      label: 'Crear diapositivas de ejemplo',
      info: 'Empezar la presentación nueva con las diapositivas de ejemplo de la plantilla.',
      none: 'Esta plantilla no tiene diapositivas de ejemplo. La presentación nueva empieza con una diapositiva vacía.',
    },
    cancel: { info: 'Cerrar sin crear ninguna presentación.' },
    create: { label: 'Crear…', title: 'Crear', info: 'Crear una presentación con la plantilla seleccionada.' },
    browse: { info: 'Encontrar más plantillas en internet.' },
    categories: {
      label: 'Categorías de plantillas',
      all: { label: 'Todas', info: 'Mostrar las plantillas de todas las categorías.' },
      // Expects the category's displayed label and not its key: “Negocios” fits the sentence,
      // while business would appear in English. The all entry above has its own text because it
      // limits nothing.
      info: (category) => `Mostrar solo las plantillas de “${category}”.`,
      names: {
        essentials: 'Esenciales',
        business: 'Negocios',
        education: 'Educación',
        community: 'Comunidad',
        personal: 'Personal',
      },
      other: 'Otras',
    },
    // The whole noun phrase is given in both forms because the plural ending falls inside it, on
    // “diapositivas”, and not at its end. With 3 the result speaks of “diapositivas de ejemplo”,
    // with 1 of “diapositiva de ejemplo”.
    exampleSlides: (count) => counted(count, 'diapositiva de ejemplo', 'diapositivas de ejemplo'),
  },
  layoutName: {
    dialog: {
      title: 'Guardar diapositiva como disposición',
      description: '“Agregar diapositiva” y “Cambiar disposición” muestran la disposición con este nombre.',
      name: 'Nombre',
      cancel: { info: 'Cerrar.' },
      confirm: { label: words.standard.save, info: 'Usar este nombre.' },
    },
    fromSlide: 'Disposición personalizada',
  },
  slideSize: {
    title: 'Tamaño de diapositiva personalizado',
    // The upper bound is an argument and goes in as given, without the groupedNumber used for
    // counts elsewhere in this object. The lower bound of 1 and the demand for whole pixels are
    // fixed text, so they must be edited here if the accepted range changes. A largest of 5000
    // ends the sentence with “de 1 a 5000.”.
    description: (largest) =>
      `Todas las diapositivas y sus objetos se escalan al tamaño nuevo. El ancho y la altura admiten píxeles enteros de 1 a ${largest}.`,
    width: {
      label: 'Ancho',
      title: 'Ancho de la diapositiva',
      info: 'El ancho al que se escalan todas las diapositivas.',
    },
    height: {
      label: 'Alto',
      title: 'Altura de la diapositiva',
      info: 'La altura a la que se escalan todas las diapositivas.',
    },
    pixels: 'px',
    cancel: { info: 'Conservar el tamaño actual.' },
    change: {
      label: 'Cambiar tamaño',
      title: 'Cambiar tamaño de diapositiva',
      info: 'Cambiar el tamaño de todas las diapositivas.',
    },
  },
});
