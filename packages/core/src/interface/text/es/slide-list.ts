/** The sidebar with its slides, sections and outline, and the find bar. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { slideName, slideNumber, groupedNumber, list, pluralWord, counted } from './phrases.ts';
import { renameWords } from './platform-words.ts';

/**
 * Takes the platform's words because some rows name keys: the Tab and Return caps and the wording
 * for renaming come from the argument, so one call gives the text for one platform. Entries that
 * depend on a count, a name or a flag are functions, so that Spanish agreement is settled when the
 * caller has the values. The rest are fixed strings.
 */
export const slideListText: Section<'slideList' | 'find'> = (words) => {
  // Shared by the two 3D messages below, so the menu path reads the same in both. It repeats the
  // Spanish names of a menu and its command, and has to change along with them.
  const renderAll = 'Presentar › Renderizar todo';

  return {
    slideList: {
      slideName,
      // Inserts the number as it stands, with no thousands grouping: 1234 gives “(1234)”.
      skippedNumber: (number) => `(${number})`,
      // Starts with a lower-case article so it can stand inside another sentence. The capitalised
      // forms come from slideName.
      slideInSentence: (number) => `la diapositiva ${slideNumber(number)}`,
      // The parenthesis agrees with “diapositiva”, which is feminine, so the ending holds whatever
      // the slide is called.
      missingInSentence: (slide) => `la diapositiva "${slide}" (no encontrada)`,
      lightTable: 'Mosaico',
      slides: 'Diapositivas',
      unavailable: 'No se puede mostrar',
      outline: {
        label: 'Esquema',
        slideInfo: 'Mostrar esta diapositiva.',
        edit: 'Editar texto',
        editInfo: 'Editar el Markdown.',
        source: 'Markdown',
        sourceInfo: 'La diapositiva se actualiza mientras escribes.',
        sourceRows: [
          inputRow(words.keyCaps.tab, 'Aumentar la sangría en una lista o en código, o escribir un tabulador'),
          inputRow(
            ['shift', words.keyCaps.tab],
            'Reducir la sangría en una lista o en código, sacar de la lista un elemento del primer nivel o quitar un tabulador',
          ),
          inputRow('F6', 'Ir al panel siguiente'),
        ],
      },
      view: { label: 'Vista de la barra lateral', info: 'Qué muestra la barra lateral.' },
      addSlide: { info: 'Añadir una diapositiva con la disposición que elijas.' },
      filmstrip: {
        label: 'Tira de diapositivas',
        info: 'Las diapositivas se muestran aquí mientras la barra lateral está oculta o muestra el agente.',
        section: (number) => `Sección ${groupedNumber(number)}`,
        sectionInfo: 'Seleccionar las diapositivas de la sección.',
      },
      section: {
        title: 'Sección',
        // Names what a click will do, not the present state: a collapsed section called Intro
        // gives “Desplegar Intro”, an open one “Contraer Intro”.
        disclosure: (collapsed, name) => `${collapsed ? 'Desplegar' : 'Contraer'} ${name}`,
        disclosureInfo: 'Desplegar o contraer la sección.',
        info: 'Seleccionar las diapositivas de la sección.',
        rows: [inputRow('Doble clic en el nombre', renameWords(words)), inputRow('Arrastrar', 'Mover la sección')],
      },
      sectionName: { label: 'Nombre de sección', info: 'Dar nombre a la sección.' },
      // Builds one label from optional pieces. Each piece after the slide's name brings its own
      // leading comma or colon, because the join adds no separator. Conditions that don't hold
      // leave false or an empty title in the array, and the filter has to run before the join,
      // which would otherwise write the word “false” into the label. An unshowable slide gives its
      // state in place of its title; badges and media use still follow. The last two flags can be
      // omitted and then add nothing.
      thumbnail: (state, number, title, badges, usesSelectedMedia, unshowable = false, unrendered3d = false) =>
        [
          slideName(state, number),
          unshowable ? ', no se puede mostrar' : title && `: ${title}`,
          badges.length > 0 && `, con ${list(badges)}`,
          usesSelectedMedia && ', usa el archivo multimedia seleccionado',
          unrendered3d && ', tiene objetos 3D sin renderizar',
        ]
          .filter(Boolean)
          .join(''),
      slide: {
        title: 'Diapositiva',
        lightTableInfo: 'Haz clic para seleccionar. Arrastra para mover.',
        lightTableRows: [inputRow(words.return, 'Abrirla')],
        info: 'Haz clic para seleccionar. Arrastra para mover.',
        rows: [inputRow(words.return, 'Añadir una diapositiva después')],
      },
      hideSkipped: { label: 'Ocultar diapositivas omitidas', info: 'Mostrar solo las diapositivas no omitidas.' },
      thumbnailSize: { label: 'Tamaño de las miniaturas', info: 'A qué tamaño muestra el mosaico cada diapositiva.' },
      unrendered3d: {
        info: `Los objetos 3D de la diapositiva aún no se han renderizado. Elige “${renderAll}” para renderizarlos ahora.`,
        section: 'Algunos objetos 3D de esta sección aún no se han renderizado',
        sectionInfo: `Elige “${renderAll}” para renderizarlos ahora.`,
      },
      mediaInSection: {
        // One is written out whole because the verb changes along with the noun: “usa” against
        // “usan”. Zero goes down the plural branch.
        label: (count) =>
          count === 1
            ? '1 diapositiva usa el archivo multimedia seleccionado'
            : `${groupedNumber(count)} diapositivas usan el archivo multimedia seleccionado`,
        info: 'Despliega la sección para ver cuáles.',
      },
      sectionMenu: {
        rename: renameWords(words, 'sección'),
        remove: 'Quitar sección',
        removeAll: 'Quitar todas las secciones',
        collapseAll: 'Contraer todo',
        expandAll: 'Desplegar todo',
        removeWithSlides: 'Quitar sección y diapositivas',
        moveUp: 'Mover sección hacia arriba',
        moveDown: 'Mover sección hacia abajo',
      },
      slideMenu: { editLayout: 'Editar disposición' },
    },
    find: {
      title: 'Buscar y reemplazar',
      close: { label: 'Cerrar búsqueda', info: 'Cerrar la búsqueda.' },
      mode: {
        label: 'Modo de búsqueda',
        info: 'Cambiar entre buscar y reemplazar, y buscar solo palabras completas o distinguir mayúsculas.',
        find: 'Buscar',
        replace: 'Buscar y reemplazar',
        wholeWords: 'Palabras completas',
        matchCase: 'Distinguir mayúsculas',
      },
      field: {
        label: 'Buscar texto',
        placeholder: 'Buscar',
        info: 'Buscar en el texto de cada diapositiva y en sus notas del presentador.',
      },
      previous: { info: 'Ir a la coincidencia anterior.' },
      next: { info: 'Ir a la coincidencia siguiente.' },
      replaceWith: {
        label: 'Reemplazar por',
        info: 'El texto nuevo usa el formato del primer carácter de la coincidencia.',
      },
      replaceAll: { label: 'Reemplazar todo', info: 'Reemplazar todas las coincidencias que no están bloqueadas.' },
      replaceAndFind: { label: 'Reemplazar y buscar', info: 'Reemplazar esta coincidencia e ir a la siguiente.' },
      replace: { label: 'Reemplazar', info: 'Reemplazar esta coincidencia.' },
      // Reports two independent counts, each with its own verb and noun in agreement. With 3
      // replaced and 1 skipped it reads “Se han reemplazado 3 coincidencias y se ha omitido 1
      // bloqueada”.
      replaced: (replaced, skipped) => {
        // Begins with a space because it is attached straight to the noun before it. With nothing
        // skipped it is empty, and the sentence ends right after the replaced count.
        const left =
          skipped > 0
            ? ` y ${pluralWord(skipped, 'se ha', 'se han')} omitido ${counted(skipped, 'bloqueada', 'bloqueadas')}`
            : '';
        // The full stop belongs here and not in the optional clause, so the sentence closes
        // properly with or without it. Zero replacements get no wording of their own.
        return `${pluralWord(replaced, 'Se ha reemplazado', 'Se han reemplazado')} ${counted(replaced, 'coincidencia', 'coincidencias')}${left}`;
      },
      // Adds no offset, so the caller passes the position as it should be read, counting from one.
      position: (number, count) => `${groupedNumber(number)} de ${groupedNumber(count)}`,
      matches: (count) => counted(count, 'coincidencia', 'coincidencias'),
      replaceFailed: 'No se ha podido reemplazar el texto',
      // Tests for “locked” alone; any other reason reads as hidden. A further reason would need
      // its own branch, or it would be described as “oculto”.
      location: (reason) => `Esta coincidencia está en un objeto ${reason === 'locked' ? 'bloqueado' : 'oculto'}.`,
    },
  };
};
