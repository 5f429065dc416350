/** The master of a theme: fonts, colors, text styles, grid and guides. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { platformVerbs } from './platform-words.ts';
import { quote, labelInSentence } from './phrases.ts';

/**
 * Supplies the Portuguese text for editing a theme's master, adjusted to the platform. It first
 * prepares the casing functions, the verbs and two menu labels, then returns one object whose
 * functions fill in font, color and style names. The two prepared labels appear both as menu
 * entries and inside sentences that tell the reader to choose them, so they are computed once.
 * This table turns a font role's key into its name for sentences; `fonts.roles` below repeats the
 * same three names, and the two must be changed together.
 */
const FONT_ROLES = { display: 'Exibição', body: 'Corpo', mono: 'Mono' };

/**
 * The constants come before the returned object because its strings and functions use them, some
 * while it is being built and `computerFonts` also later, when `missing` is called.
 */
export const masterText: Section<'master'> = (words) => {
  // Menu entries below are written with capitals, as in “Adicionar Guia Vertical”, and pass
  // through `menuCase`, which is made for the platform. A new menu entry needs the same call to
  // match its neighbors.
  const { menuCase, titleCase } = portugueseCasing(words.mac);
  // Needed for one guide row, where the verb for deleting follows “Bloquear ou” inside a phrase;
  // the standalone menu entry uses `words.standard.delete` instead.
  const verbs = platformVerbs(words.mac);
  // The leading “N” contracts “em” with the words for this computer, so “este computador” becomes
  // “Neste computador”; the font explanation prefixes “d” in the same way to get “deste”. Both
  // rely on `words.thisComputer` starting with a form of “este”. The label is title-cased first,
  // then given the platform's menu casing.
  const computerFonts = menuCase(titleCase(`N${words.thisComputer}`));
  // Shared by the menu entry and by the sentence on a locked guide, which tells the reader to
  // choose exactly this label.
  const unlockGuide = menuCase('Desbloquear Guia');

  // Lengths and colors are explained per text style here, while the names of the properties are
  // kept apart in `properties` so that `ofStyle` can be given one of them.
  return {
    master: {
      title: 'Mestre',
      previewScheme: {
        label: 'Pré-visualização',
        title: 'Esquema da pré-visualização',
        info: 'O esquema de cores que o canvas mostra e que “Cores” edita.',
      },
      motion: {
        title: 'Movimento',
        stepDuration: {
          label: 'Duração padrão da animação',
          ariaLabel: 'Duração padrão da animação (s)',
          info: 'Quanto tempo uma nova animação leva. “Desenhar” e algumas outras levam mais.',
        },
      },
      fonts: {
        title: 'Fontes',
        roles: { display: 'Exibição', body: 'Corpo', mono: 'Mono' },
        // Takes the role's key, not its shown name: `body` is looked up and gives “Corpo” in
        // quotation marks after “Fonte”.
        infoTitle: (role) => `Fonte ${quote(FONT_ROLES[role])}`,
        // Looks the role up as `infoTitle` does. The “d” before `words.thisComputer` forms the
        // contraction “deste”, so no space may come between them.
        info: (role) =>
          `A fonte de todo o texto de ${quote(FONT_ROLES[role])}. Uma fonte escolhida d${words.thisComputer} é copiada para o tema.`,
        included: menuCase('Incluídas no VelMora'),
        computer: computerFonts,
        missingTitle: 'Fonte não encontrada',
        // `font` is the name of the missing font, and `available` tells whether the reader can
        // pick it from this computer's fonts.
        missing: (font, available) => {
          // Copying the font into the theme is advised only when it can be found in the computer's
          // list, and that list is named by its actual menu label. Otherwise the one way on is
          // another font.
          const advice = available
            ? `Escolha ${quote(font)} em “${computerFonts}” para copiá-la para o tema ou escolha outra fonte.`
            : 'Escolha outra fonte.';
          // The wording also covers a font that is in the theme but lacks some weights or italics.
          // The advice is a complete sentence, so it can follow after a space.
          return `Os slides usam uma fonte substituta porque faltam no tema ${quote(font)} ou alguns dos pesos e itálicos dela. ${advice}`;
        },
      },
      colors: {
        title: 'Cores',
        scheme: 'Esquema',
        roles: {
          background: 'Fundo',
          text: 'Texto',
          muted: 'Atenuada',
          accent: 'Destaque',
          separator: 'Divisor',
          link: 'Link',
        },
        schemes: { light: 'Claro', dark: 'Escuro' },
        // The name comes after a colon, so it goes through `labelInSentence` instead of being
        // inserted with the form it has as a standalone label.
        role: (name) => `Cor: ${labelInSentence(name)}`,
        // The role is quoted as it comes, with no lookup as for fonts. It has to be the shown
        // name, such as “Destaque”; passing the key would put “accent” in the sentence.
        info: (role) => `A cor ${quote(role)} em todos os slides que usam este esquema.`,
        backgroundInfo: 'A cor de todos os slides que usam este esquema e não têm preenchimento nem imagem de fundo.',
        custom: 'Personalizada',
        brandColors: {
          label: 'Cores da marca',
          info: 'Esta cor segue a cor da marca que você escolher. “Personalizada” dá a ela um valor próprio.',
        },
      },
      textStyles: {
        title: 'Estilos de texto',
        empty: 'Este mestre não tem estilos de texto.',
        notSet: 'Não definido',
        // The arguments come in the opposite order to the text: style “Título” and property
        // “Altura da linha” give “Altura da linha de “Título””. Only the style is quoted, since
        // its name can be any text.
        ofStyle: (style, property) => `${property} de ${quote(style)}`,
        properties: {
          'font-size': 'Tamanho da fonte',
          'line-height': 'Altura da linha',
          tracking: 'Entreletras',
          'paragraph-spacing': 'Espaço entre parágrafos',
          'list-indent': 'Recuo da lista',
          'padding-top': 'Espaço acima',
          'padding-bottom': 'Espaço abaixo',
        },
        lineHeightInfo: 'A altura de cada linha neste estilo, como múltiplo do tamanho da fonte.',
        trackingInfo: 'Espaço entre as letras, em em.',
        lengthInfo: {
          'font-size': 'Tamanho de todo o texto neste estilo.',
          'list-indent': 'Recuo por nível da lista neste estilo.',
          'paragraph-spacing': 'Espaço entre parágrafos neste estilo.',
          'padding-top': 'Espaço extra acima da primeira linha neste estilo.',
          'padding-bottom': 'Espaço extra abaixo da última linha neste estilo.',
        },
        font: { label: 'Família de fontes', info: 'Que fonte do tema o texto neste estilo usa.' },
        weight: { label: 'Peso da fonte', info: 'Peso de todo o texto neste estilo.' },
        case: {
          label: 'Maiúsculas',
          info: 'Maiúsculas e minúsculas de todo o texto neste estilo. “Iniciais maiúsculas” começa cada palavra com maiúscula.',
        },
        italic: { label: 'Itálico', info: 'Deixa em itálico todo o texto neste estilo.' },
        align: {
          label: 'Alinhar',
          info: 'Alinhamento de todo o texto neste estilo. “Não definido” alinha cada linha ao lado em que ela começa.',
          left: 'À esquerda',
          center: 'Centro',
          right: 'À direita',
          justify: 'Justificar',
        },
        color: { label: 'Cor', info: 'Cor de todo o texto neste estilo.' },
        bullet: {
          label: 'Marcador',
          subLabel: 'Submarcador',
          info: 'O marcador do primeiro nível das listas neste estilo.',
          subInfo: 'O marcador do segundo nível das listas neste estilo.',
          default: 'Padrão',
        },
      },
      grid: {
        title: 'Grade',
        columns: 'Colunas',
        none: 'Nenhuma',
        gutter: 'Espaço',
        margin: 'Margem',
        baseline: 'Linha de base',
        start: 'Início',
        info: {
          columns: 'Número de colunas da grade. Deixe vazio para não ter colunas.',
          gutter: 'Espaço entre as colunas da grade.',
          margin: 'Espaço entre a grade e as bordas esquerda e direita do slide.',
          baseline: 'Espaço entre as linhas da grade de linhas de base. Deixe vazio para não ter essa grade.',
          start: 'Distância da borda superior do slide até a primeira linha de base.',
        },
      },
      guides: {
        title: 'Guia',
        info: 'Arraste para mover.',
        rows: [
          inputRow('Arrastar para fora do mestre', words.standard.delete),
          inputRow(words.secondaryClickStart, `Bloquear ou ${verbs.toDelete}`),
        ],
        locked: `Esta guia está bloqueada. ${words.secondaryClickStart} nela e escolha “${unlockGuide}”.`,
        addVertical: menuCase('Adicionar Guia Vertical'),
        addHorizontal: menuCase('Adicionar Guia Horizontal'),
        lock: menuCase('Bloquear Guia'),
        unlock: unlockGuide,
        delete: menuCase(`${words.standard.delete} Guia`),
      },
    },
  };
};
