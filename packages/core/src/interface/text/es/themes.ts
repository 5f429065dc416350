/** Themes and layouts: choosing, editing and naming them. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { pluralWord, quotedList, groupedNumber, labelInSentence, counted } from './phrases.ts';
import { renameWords } from './platform-words.ts';

/**
 * Builds the Spanish labels, hints and dialog texts for choosing, editing and naming themes and
 * layouts, and for a custom slide size. It is called with the platform's words, which supply the
 * key names, the rename wording and the secondary click, and these are fixed into the plain
 * strings at that moment. Where text depends on a name, a count or a state, the entry is a method
 * that takes its parameter types from Section. Several strings quote the labels of other controls,
 * such as “Cambiar tema” and “Añadir diapositiva”, so renaming a control means searching for its
 * quoted name too.
 */
export const themesText: Section<'theme' | 'layouts' | 'themes' | 'layoutName' | 'slideSize'> = (words) => ({
  theme: {
    chooser: {
      title: 'Cambiar tema',
      description: 'Las diapositivas adoptan el aspecto del tema que elijas. Cada una sigue usando su disposición.',
      themes: 'Temas',
      ownThemes: 'En esta presentación',
      ownThemesInfo: 'Mostrar solo los temas de esta presentación.',
      missingTheme: 'No se encuentra el tema que usa esta presentación.',
      choose: {
        label: 'Elegir',
        info: 'Usar este tema.',
        inUse: 'La presentación ya usa este tema.',
        loading: 'VelMora todavía está cargando los temas.',
      },
      cancel: { info: 'Cerrar sin elegir ningún tema.' },
      import: { info: 'Añadir un tema desde un paquete de tema.' },
      export: {
        info: 'Guardar el tema seleccionado como paquete de tema para otras presentaciones y otras personas.',
        notOwn: 'Solo se puede exportar un tema de esta presentación.',
      },
      themeInfo: 'Todas las diapositivas adoptan el aspecto de este tema.',
      currentThemeInfo: 'Todas las diapositivas tienen el aspecto de este tema.',
      // Appends the state to the name in words, so that “Azul” becomes “Azul, tema actual” for the
      // theme in use. For other themes the name is returned alone.
      theme: (name, current) => `${name}${current ? ', tema actual' : ''}`,
      // Both sentences are built before pluralWord picks one by the number of layouts. They are
      // passed whole because the article, the noun and the verb all change: “La disposición … se
      // copia” against “Las disposiciones … se copian”.
      carries: (layouts) =>
        pluralWord(
          layouts.length,
          `La disposición ${quotedList(layouts)} se copia en este tema.`,
          `Las disposiciones ${quotedList(layouts)} se copian en este tema.`,
        ),
      menu: {
        newTheme: 'Nuevo tema…',
        install: 'Importar tema…',
        rename: `${renameWords(words, 'tema')}…`,
        delete: 'Eliminar tema',
        export: 'Exportar tema…',
      },
    },
    rail: {
      label: 'Tema',
      master: {
        name: 'Patrón',
        info: 'Editar lo que comparten todas las disposiciones.',
        lockedInfo: 'Mostrar lo que comparten todas las disposiciones.',
      },
      layout: {
        title: 'Disposición',
        // The second argument may be left out, which counts as a layout that can be shown. So 3
        // alone gives “Disposición 3”, and 3 with true gives “Disposición 3, no se puede mostrar”.
        // The number is not shifted here, so it has to be the position as the user counts it.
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
      add: { label: 'Añadir disposición', info: 'Añadir una disposición en blanco.' },
      layoutName: {
        label: 'Nombre de la disposición',
        info: '“Añadir diapositiva” y “Cambiar disposición” muestran la disposición con este nombre.',
      },
    },
    workspace: {
      uncommittedField: `El campo que estás editando tiene un valor que no se puede usar. Corrígelo o pulsa ${words.keyCaps.escape} e inténtalo de nuevo.`,
      gone: 'No se ha podido hacer el cambio porque el tema ya no está en esta presentación.',
      changedMeanwhile:
        'No se ha podido cambiar el tema porque la presentación o sus temas han cambiado antes. Elige el tema de nuevo.',
      newTheme: {
        name: 'Nuevo tema',
        title: 'Nuevo tema',
        description: '“Cambiar tema” muestra el tema con este nombre.',
        confirm: 'Crear',
      },
      renameTheme: {
        title: renameWords(words, 'tema'),
        description: '“Cambiar tema” muestra el tema con este nombre.',
        confirm: renameWords(words),
      },
    },
  },
  layouts: {
    chooser: {
      insert: 'Añadir diapositiva',
      change: 'Cambiar disposición',
      // One slide gets a sentence without a number, because the article, noun and verb are
      // singular. Other counts are written out, as in “Las 5 diapositivas seleccionadas adoptan…”.
      // The promise that text and the user's own objects are kept stands in both branches and has
      // to stay the same in both.
      changeDescription: (count) =>
        count === 1
          ? 'La diapositiva seleccionada adopta la disposición que elijas. El texto y tus propios objetos se conservan.'
          : `Las ${groupedNumber(count)} diapositivas seleccionadas adoptan la disposición que elijas. El texto y tus propios objetos se conservan.`,
      insertInSection: 'La diapositiva nueva se añade a la sección seleccionada.',
      insertAfterCurrent: 'La diapositiva nueva se añade después de la actual.',
      insertAtEnd: 'La diapositiva nueva se añade al final.',
      layoutsToApply: 'Disposiciones que aplicar',
      slidesToInsert: 'Diapositivas que añadir',
      rendering: 'Renderizando vistas previas…',
      retry: { label: 'Intentar de nuevo', info: 'Cargar las disposiciones de nuevo.' },
      cancel: { insert: 'Cerrar sin añadir ninguna diapositiva.', apply: 'Cerrar sin aplicar ninguna disposición.' },
      missingTheme: 'No se encuentra el tema que usa esta presentación. Elige primero un tema.',
      noLayouts: 'Este tema no tiene disposiciones.',
      failedPreview: 'VelMora no ha podido mostrar esta disposición.',
      // Joins the name with whichever details apply. Each detail brings its own leading comma, so
      // the parts are joined with nothing between them and a missing one leaves no stray comma.
      // The filter is needed because join would print a false from current as the word “false”. A
      // layout “Portada” with no scheme, the shortcut 2 and current set to true gives “Portada,
      // atajo 2, disposición actual”.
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
        'Pulsa el número de una disposición para usarla. Mantén pulsada la tecla Mayús para cambiar entre las disposiciones claras y oscuras.',
      shiftHint: 'Mantén pulsada la tecla Mayús para cambiar entre las disposiciones claras y oscuras.',
      tileRows: [
        inputRow('shift', 'Mostrar el otro esquema'),
        inputRow(['shift', 'clic'], 'Usarla con el otro esquema'),
        inputRow(words.secondaryClickStart, 'Definir su esquema o su atajo'),
      ],
      menu: {
        scheme: 'Esquema',
        shortcut: 'Atajo',
        none: 'Ninguno',
        moveToTheme: 'Mover al tema',
        duplicateToTheme: 'Duplicar en el tema',
        noOtherThemes: 'No hay otros temas',
      },
    },
    pane: {
      title: 'Disposición',
      name: {
        label: 'Nombre',
        info: '“Añadir diapositiva” y “Cambiar disposición” muestran la disposición con este nombre.',
      },
      scheme: {
        label: 'Esquema',
        info: 'El esquema de color que usan las diapositivas con esta disposición, a no ser que una diapositiva elija el suyo.',
      },
      resetBackground: {
        info: 'Usar el fondo del patrón en esta disposición.',
        unavailable: 'Esta disposición no tiene fondo propio.',
      },
    },
    reset: {
      // The label follows the verb “Restablecer”, so it first goes through labelInSentence to fit
      // the middle of a phrase. The names below hold labels with a capital, as they would stand
      // alone.
      property: (label) => {
        const text = `Restablecer ${labelInSentence(label)}`;
        // The whole phrase is passed to asWritten, not just the label, so that the verb and the
        // label are treated alike.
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
        parent: 'Superior',
        position: 'Posición',
        rotationMode: 'Modo de rotación',
        'web-video': 'Vídeo',
        text: 'Texto',
        end: 'Posición final',
        type: 'Tipo',
        url: 'URL del vídeo',
      },
      all: 'Restablecer todos los cambios',
    },
  },
  themes: {
    title: 'Elige un tema',
    description: 'La presentación nueva usa los tipos de letra, los colores y las disposiciones del tema.',
    label: 'Tema',
    // The quoted “Crear…” is the label of the create button defined further down in this object.
    // If that label changes, this sentence has to change with it, or it points to a button the
    // user cannot find.
    theme: (name) => `Selecciona “${name}” y haz clic en “Crear…”.`,
    createRows: [inputRow('Doble clic', 'Crear una presentación con este tema')],
    delete: 'Eliminar',
    deleteHint: 'Las presentaciones creadas con este tema lo siguen usando después de eliminarlo.',
    deleteRows: [inputRow(words.secondaryClickStart, 'Eliminar de VelMora')],
    unavailable: 'No se han podido cargar los temas.',
    loading: 'Cargando temas…',
    examples: {
      label: 'Crear diapositivas de ejemplo',
      info: 'Empezar la presentación nueva con las diapositivas de ejemplo del tema.',
      none: 'Este tema no tiene diapositivas de ejemplo. La presentación nueva empieza con una diapositiva vacía.',
    },
    cancel: { info: 'Cerrar sin crear ninguna presentación.' },
    create: { label: 'Crear…', title: 'Crear', info: 'Crear una presentación con el tema seleccionado.' },
    browse: { info: 'Encontrar más temas en internet.' },
    categories: {
      label: 'Categorías de temas',
      all: { label: 'Todos', info: 'Mostrar los temas de todas las categorías.' },
      // The argument is printed as it comes, so it has to be the Spanish name and not the key:
      // “Negocios” reads correctly, while “business” would show an English word in the sentence.
      info: (category) => `Mostrar solo los temas de “${category}”.`,
      names: {
        essentials: 'Esenciales',
        business: 'Negocios',
        education: 'Educación',
        community: 'Comunidad',
        personal: 'Personal',
      },
      other: 'Otros',
    },
    // Both forms are given in full because the plural changes the first word and not the last:
    // “diapositiva de ejemplo” becomes “diapositivas de ejemplo”.
    exampleSlides: (count) => counted(count, 'diapositiva de ejemplo', 'diapositivas de ejemplo'),
  },
  layoutName: {
    dialog: {
      title: 'Guardar diapositiva como disposición',
      description: '“Añadir diapositiva” y “Cambiar disposición” muestran la disposición con este nombre.',
      name: 'Nombre',
      cancel: { info: 'Cerrar.' },
      confirm: { label: words.standard.save, info: 'Usar este nombre.' },
    },
    fromSlide: 'Disposición personalizada',
  },
  slideSize: {
    title: 'Tamaño de diapositiva personalizado',
    // States the accepted range, whole pixels from 1 to the given maximum, both ends included. The
    // lower bound is written into the sentence, so only the upper one follows the argument. The
    // maximum is inserted without groupedNumber, unlike the counts elsewhere in this object, so
    // 12000 appears as plain digits.
    description: (largest) =>
      `Todas las diapositivas y sus objetos se escalan al tamaño nuevo. La anchura y la altura admiten píxeles enteros de 1 a ${largest}.`,
    width: {
      label: 'Anchura',
      title: 'Anchura de la diapositiva',
      info: 'La anchura a la que se escalan todas las diapositivas.',
    },
    height: {
      label: 'Altura',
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
