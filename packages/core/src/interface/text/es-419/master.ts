/** The master of a theme: fonts, colors, text styles, grid and guides. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote } from './phrases.ts';

/**
 * Builds the Spanish texts for the panel that edits a theme's master, from preview scheme and
 * fonts to grid and guides. A call with the platform's words returns one object holding fixed
 * labels next to functions that fill a name or role into a sentence. Labels that another sentence
 * has to quote are kept in constants, so the quotation matches the control the user looks for. The
 * font role names here serve the two sentences about a role and repeat the labels under
 * fonts.roles, so a change to one belongs in the other too.
 */
const FONT_ROLES = { display: 'Títulos', body: 'Cuerpo', mono: 'Monoespaciado' };

/**
 * Takes the platform's wording once and closes over it, so the returned functions need only their
 * own arguments. The Section type ties the result to the 'master' part of the interface texts,
 * which gives the callbacks their parameter types without annotations here.
 */
export const masterText: Section<'master'> = (words) => {
  // Used twice: as the label of the font group and, quoted, in the advice for a missing font.
  // Sharing it keeps the advice pointing at a label that exists. The inserted phrase must read
  // well after "En" here and after "de" in the font info, so one that opens with "el" would not
  // fit, as Spanish contracts "de el" to "del".
  const computerFonts = `En ${words.thisComputer}`;
  // Shared by the unlock command and the notice on a locked guide, which tells the user to choose
  // this command by name. Rewording only one of them would send the user after a command that
  // isn't there.
  const unlockGuide = 'Desbloquear guía';

  return {
    master: {
      title: 'Patrón',
      previewScheme: {
        label: 'Previsualización',
        title: 'Esquema de la previsualización',
        info: 'El esquema de color que muestra el lienzo y que edita “Colores”.',
      },
      motion: {
        title: 'Movimiento',
        stepDuration: {
          label: 'Duración de las animaciones',
          ariaLabel: 'Duración de las animaciones predeterminadas (s)',
          info: 'Cuánto dura una animación nueva. “Dibujo” y algunas otras duran más.',
        },
      },
      fonts: {
        title: 'Tipos de letra',
        roles: { display: 'Títulos', body: 'Cuerpo', mono: 'Monoespaciado' },
        // Receives the role's key, not its label: 'body' is looked up in FONT_ROLES and "Cuerpo"
        // is what gets quoted. A role added to the theme needs an entry there, or the title would
        // have no name to show.
        infoTitle: (role) => `Tipo de letra ${quote(FONT_ROLES[role])}`,
        // Also tells the user that choosing a font of the computer has a side effect, the copy
        // into the template. The platform phrase stands in mid-sentence here, so computerFonts,
        // which starts with a capital "En", can't be reused.
        info: (role) =>
          `Tipo de letra de todo el texto con la función ${quote(FONT_ROLES[role])}. Si eliges uno de ${words.thisComputer}, se copia en la plantilla.`,
        included: 'Incluidos en VelMora',
        computer: computerFonts,
        missingTitle: 'Falta el tipo de letra',
        // The second argument decides only the advice; the explanation of the substitute font
        // stays the same. It speaks of the font or one of its weights and italics, because a
        // family can be present in part and still cause the substitution.
        missing: (font, available) => {
          // When the font is available, the advice names it and the group to pick it from, then
          // offers another font as a second way out. Otherwise copying isn't possible, and only
          // "Elige otro tipo de letra." remains. Both variants are complete sentences with their
          // own period.
          const advice = available
            ? `Elige ${quote(font)} en “${computerFonts}” para copiarlo en la plantilla, o elige otro tipo de letra.`
            : 'Elige otro tipo de letra.';
          // The advice comes last and nothing follows it, so the space before it is the only joint
          // between the two sentences.
          return `Las diapositivas usan un tipo de letra sustituto porque a la plantilla le falta ${quote(font)} o alguno de sus pesos y cursivas. ${advice}`;
        },
      },
      colors: {
        title: 'Colores',
        scheme: 'Esquema',
        roles: {
          background: 'Fondo',
          text: 'Texto',
          muted: 'Atenuado',
          accent: 'Énfasis',
          separator: 'Líneas',
          link: 'Enlace',
        },
        schemes: { light: 'Claro', dark: 'Oscuro' },
        // Unlike the font texts, this one looks nothing up: the name is quoted as it arrives. A
        // caller that wants "Fondo" in the label has to pass "Fondo" and not the key 'background'.
        role: (name) => `Color ${quote(name)}`,
        info: (role) => `El color ${quote(role)} en todas las diapositivas que usan este esquema.`,
        backgroundInfo:
          'El color de todas las diapositivas que usan este esquema y no tienen relleno ni imagen de fondo.',
        custom: 'Personalizado',
        brandColors: {
          label: 'Colores de marca',
          info: 'Este color sigue el color de marca que elijas. “Personalizado” le da su propio valor.',
        },
      },
      textStyles: {
        title: 'Estilos de texto',
        empty: 'Este patrón no tiene estilos de texto.',
        notSet: 'Sin definir',
        // The arguments come in the order style, property, but Spanish puts the property first.
        // With 'Interlineado' as the property the text starts "Interlineado de", followed by the
        // quoted style. The property is inserted unchanged, so it should be a label from the
        // properties below and not a key such as 'line-height'.
        ofStyle: (style, property) => `${property} de ${quote(style)}`,
        properties: {
          'font-size': 'Tamaño de letra',
          'line-height': 'Interlineado',
          tracking: 'Espaciado',
          'paragraph-spacing': 'Espacio entre párrafos',
          'list-indent': 'Sangría de lista',
          'padding-top': 'Margen superior',
          'padding-bottom': 'Margen inferior',
        },
        lineHeightInfo: 'La altura de cada línea en este estilo, como múltiplo del tamaño de letra.',
        trackingInfo: 'Espacio entre las letras, en em.',
        lengthInfo: {
          'font-size': 'Tamaño de todo el texto de este estilo.',
          'list-indent': 'Sangría por cada nivel de lista en este estilo.',
          'paragraph-spacing': 'Espacio entre los párrafos de este estilo.',
          'padding-top': 'Espacio adicional encima de la primera línea en este estilo.',
          'padding-bottom': 'Espacio adicional debajo de la última línea en este estilo.',
        },
        font: {
          label: 'Tipo de letra',
          info: 'Cuál de los tipos de letra de la plantilla usa el texto de este estilo.',
        },
        weight: { label: 'Peso', info: 'Peso de todo el texto de este estilo.' },
        case: {
          label: 'Mayúsculas',
          info: 'Mayúsculas y minúsculas de todo el texto de este estilo. “Iniciales en mayúscula” empieza cada palabra con mayúscula.',
        },
        italic: { label: 'Cursiva', info: 'Poner en cursiva todo el texto de este estilo.' },
        align: {
          label: 'Alinear',
          info: 'Alineación de todo el texto de este estilo. “Sin definir” alinea cada línea al lado en que empieza.',
          left: 'Izquierda',
          center: 'Centro',
          right: 'Derecha',
          justify: 'Justificar',
        },
        color: { label: 'Color', info: 'Color de todo el texto de este estilo.' },
        bullet: {
          label: 'Viñeta',
          subLabel: 'Subviñeta',
          info: 'La viñeta del primer nivel de las listas de este estilo.',
          subInfo: 'La viñeta del segundo nivel de las listas de este estilo.',
          default: 'Predeterminado',
        },
      },
      grid: {
        title: 'Cuadrícula',
        columns: 'Columnas',
        none: 'Ninguna',
        gutter: 'Medianil',
        margin: 'Margen',
        baseline: 'Línea base',
        start: 'Inicio',
        info: {
          columns: 'Número de columnas de la cuadrícula. Bórralo para que no haya columnas.',
          gutter: 'Espacio entre las columnas de la cuadrícula.',
          margin: 'Espacio entre la cuadrícula y los bordes izquierdo y derecho de la diapositiva.',
          baseline: 'Espacio entre las líneas de la cuadrícula base. Bórralo para que no haya cuadrícula base.',
          start: 'Distancia del borde superior de la diapositiva a la primera línea base.',
        },
      },
      guides: {
        title: 'Guía',
        info: 'Arrastra para mover.',
        rows: [
          inputRow('Arrastrar fuera del patrón', 'Eliminar'),
          inputRow(words.secondaryClickStart, 'Bloquear o eliminar'),
        ],
        locked: `Esta guía está bloqueada. ${words.secondaryClickStart} en ella y elige “${unlockGuide}”.`,
        addVertical: 'Agregar guía vertical',
        addHorizontal: 'Agregar guía horizontal',
        lock: 'Bloquear guía',
        unlock: unlockGuide,
        delete: 'Eliminar guía',
      },
    },
  };
};
