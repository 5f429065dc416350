/** Themes and layouts: choosing, editing and naming them. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { platformVerbs } from './platform-words.ts';
import { counted, quotedList, labelInSentence } from './phrases.ts';

/**
 * Builds the text of five sections: the theme editor, the layout chooser and pane, the window for
 * picking a theme, the dialog that names a layout, and custom slide sizes. Several sentences quote
 * the label of another command, such as “Mudar layout” or “Adicionar slide”, as plain text.
 * Nothing ties those quotes to the labels, so renaming a command means searching for its quotes as
 * well.
 */
export const themesText: Section<'theme' | 'layouts' | 'themes' | 'layoutName' | 'slideSize'> = (words) => {
  // The two helpers serve different input. menuCase takes literals already written with title
  // capitals, whereas titleCase adds capitals to text put together at run time and is needed just
  // for the reset command.
  const { menuCase, titleCase } = portugueseCasing(words.mac);
  // The delete verb is used here as an infinitive, in the layout row hint, and in the present
  // tense, in the hint about presentations that keep a deleted theme.
  const verbs = platformVerbs(words.mac);

  // Labels made with menuCase or words are settled when this object is built. Plain dialog titles
  // such as “Novo tema” stay in sentence case on each platform, while the menu item for the same
  // action is “Novo Tema…” passed through menuCase.
  return {
    theme: {
      chooser: {
        title: 'Mudar tema',
        description: 'Os slides recebem o visual do tema que você escolher. Cada slide continua usando o layout dele.',
        themes: 'Temas',
        ownThemes: 'Nesta apresentação',
        ownThemesInfo: 'Mostra só os temas desta apresentação.',
        missingTheme: 'Não foi possível encontrar o tema que esta apresentação usa.',
        choose: {
          label: 'Escolher',
          info: 'Usa este tema.',
          inUse: 'A apresentação já usa este tema.',
          loading: 'O VelMora ainda está carregando os temas.',
        },
        cancel: { info: 'Fecha sem escolher um tema.' },
        import: { info: 'Adiciona um tema de um pacote de tema.' },
        export: {
          info: 'Salva o tema selecionado como um pacote de tema, para outras apresentações e outras pessoas.',
          notOwn: 'Só um tema desta apresentação pode ser exportado.',
        },
        themeInfo: 'Todos os slides recebem o visual deste tema.',
        currentThemeInfo: 'Todos os slides têm o visual deste tema.',
        // The current theme is marked in words after the name: “Aurora” becomes “Aurora, tema
        // atual”. Other themes give the bare name.
        theme: (name, current) => `${name}${current ? ', tema atual' : ''}`,
        // The length is tested twice because the names stand in the middle: article and noun come
        // before them, and the verb with its participle after. Both tests must stay alike, or one
        // layout could read “O layout … são copiados”. An empty array would take the plural and
        // name nothing, so the caller should have at least one layout.
        carries: (layouts) =>
          `${layouts.length === 1 ? 'O layout' : 'Os layouts'} ${quotedList(layouts)} ${layouts.length === 1 ? 'é copiado' : 'são copiados'} para este tema.`,
        menu: {
          newTheme: menuCase('Novo Tema…'),
          install: menuCase('Importar Tema…'),
          rename: menuCase('Renomear Tema…'),
          delete: menuCase(`${words.standard.delete} Tema`),
          export: menuCase('Exportar Tema…'),
        },
      },
      rail: {
        label: 'Tema',
        master: {
          name: 'Mestre',
          info: 'Edita o que todos os layouts têm em comum.',
          lockedInfo: 'Mostra o que todos os layouts têm em comum.',
        },
        layout: {
          title: 'Layout',
          // unshowable may be left out and then counts as false, giving “Layout 3”; with true it
          // becomes “Layout 3, não pode ser mostrado”. The layout is identified by number, not by
          // its name.
          label: (number, unshowable = false) => `Layout ${number}${unshowable ? ', não pode ser mostrado' : ''}`,
          unavailable: 'Não pode ser mostrado',
          info: 'Edita o layout em todos os slides que o usam.',
          lockedInfo: 'Mostra o que todos os slides com este layout têm em comum.',
          rows: [
            inputRow('Clicar duas vezes no nome', 'Renomear'),
            inputRow(words.secondaryClickStart, `Duplicar ou ${verbs.toDelete}`),
          ],
        },
        menu: {
          duplicate: 'Duplicar',
          rename: 'Renomear',
          moveUp: menuCase('Mover para Cima'),
          moveDown: menuCase('Mover para Baixo'),
          delete: words.standard.delete,
        },
        add: { label: 'Adicionar layout', info: 'Adiciona um layout vazio.' },
        layoutName: {
          label: 'Nome do layout',
          info: '“Adicionar slide” e “Mudar layout” listam o layout com este nome.',
        },
      },
      workspace: {
        uncommittedField: `O campo que você está editando tem um valor que não pode ser usado. Corrija-o ou pressione ${words.keyCaps.escape} e tente novamente.`,
        gone: 'Não foi possível fazer a alteração porque o tema não está mais nesta apresentação.',
        changedMeanwhile:
          'Não foi possível mudar o tema porque a apresentação ou os temas dela mudaram antes. Escolha o tema novamente.',
        newTheme: {
          name: 'Novo tema',
          title: 'Novo tema',
          description: '“Mudar tema” lista o tema com este nome.',
          confirm: 'Criar',
        },
        renameTheme: {
          title: 'Renomear tema',
          description: '“Mudar tema” lista o tema com este nome.',
          confirm: 'Renomear',
        },
      },
    },
    layouts: {
      chooser: {
        insert: 'Adicionar slide',
        change: 'Mudar layout',
        // One slide gets a sentence without a number, since article, noun, participle and verb all
        // change with the plural and could not share one template. Any other count is written into
        // the plural sentence, so 3 reads “Os 3 slides selecionados recebem…”.
        changeDescription: (count) =>
          count === 1
            ? 'O slide selecionado recebe o layout que você escolher. O texto e os seus próprios objetos continuam.'
            : `Os ${count} slides selecionados recebem o layout que você escolher. O texto e os seus próprios objetos continuam.`,
        insertInSection: 'O novo slide é adicionado à seção selecionada.',
        insertAfterCurrent: 'O novo slide é adicionado depois do slide atual.',
        insertAtEnd: 'O novo slide é adicionado no fim.',
        layoutsToApply: 'Layouts para aplicar',
        slidesToInsert: 'Slides para adicionar',
        rendering: 'Renderizando pré-visualizações…',
        retry: { label: 'Tentar novamente', info: 'Carrega os layouts novamente.' },
        cancel: { insert: 'Fecha sem adicionar um slide.', apply: 'Fecha sem aplicar um layout.' },
        missingTheme: 'Não foi possível encontrar o tema que esta apresentação usa. Escolha primeiro um tema.',
        noLayouts: 'Este tema não tem layouts.',
        failedPreview: 'O VelMora não conseguiu mostrar este layout.',
        // Assembles a tile's name from up to four parts, of which scheme, shortcut and current may
        // be absent. Each optional part carries its own leading comma, so join needs no separator.
        // A layout “Título” with shortcut 2 that is in use, but has no scheme, gives “Título,
        // atalho 2, layout atual”. The filter matters for current: join would skip undefined but
        // write false out as the word “false”.
        tile: (name, scheme, shortcut, current) =>
          [
            name,
            scheme && `, ${labelInSentence(scheme)}`,
            shortcut && `, atalho ${shortcut}`,
            current && ', layout atual',
          ]
            .filter(Boolean)
            .join(''),
        tileInfo: 'Usa este layout.',
        keysHint:
          'Pressione o número de um layout para usá-lo. Mantenha Shift pressionada para trocar layouts claros e escuros.',
        shiftHint: 'Mantenha Shift pressionada para trocar layouts claros e escuros.',
        tileRows: [
          inputRow('shift', 'Mostrar o outro esquema'),
          inputRow(['shift', 'clicar'], 'Usá-lo no outro esquema'),
          inputRow(words.secondaryClickStart, 'Definir o esquema ou o atalho dele'),
        ],
        menu: {
          scheme: 'Esquema',
          shortcut: 'Atalho',
          none: 'Nenhum',
          moveToTheme: menuCase('Mover para o Tema'),
          duplicateToTheme: menuCase('Duplicar para o Tema'),
          noOtherThemes: menuCase('Nenhum Outro Tema'),
        },
      },
      pane: {
        title: 'Layout',
        name: {
          label: 'Nome',
          info: '“Adicionar slide” e “Mudar layout” listam o layout com este nome.',
        },
        scheme: {
          label: 'Esquema',
          info: 'O esquema de cores que os slides com este layout usam, a menos que um slide escolha o próprio.',
        },
        resetBackground: {
          info: 'Usa o fundo do mestre neste layout.',
          unavailable: 'Este layout não tem um fundo próprio.',
        },
      },
      reset: {
        // Names the command that resets one property. The label arrives in the form used on its
        // own, with a capital, and must be fitted into the phrase before the platform's casing is
        // applied.
        property: (label) => {
          // labelInSentence comes first, so “Posição” can follow the verb as a word within a
          // sentence. This is already the finished text where words.mac is false.
          const text = `Redefinir ${labelInSentence(label)}`;
          // On the Mac the whole phrase is title-cased, verb and property together. menuCase would
          // not suit here, because it expects text with the capitals already in place, and this
          // phrase has just had the label adapted to running text.
          return words.mac ? titleCase(text) : text;
        },
        names: {
          file: 'Mídia',
          frame: 'Moldura',
          start: 'Posição inicial',
          visible: 'Visibilidade',
          iconPosition: 'Posição',
          locked: 'Bloquear',
          name: 'Nome',
          parent: 'Pai',
          position: 'Posição',
          rotationMode: 'Modo de rotação',
          'web-video': 'Vídeo',
          text: 'Texto',
          end: 'Posição final',
          type: 'Tipo',
          url: 'URL do vídeo',
        },
        all: menuCase('Redefinir Todas as Alterações'),
      },
    },
    themes: {
      title: 'Escolher um tema',
      description: 'A nova apresentação usa as fontes, as cores e os layouts do tema.',
      label: 'Tema',
      // “Criar…” repeats the label of the create button further down in this section, including
      // the ellipsis; the two have to be changed together.
      theme: (name) => `Selecione “${name}” e clique em “Criar…”.`,
      createRows: [inputRow('Clicar duas vezes', 'Criar uma apresentação com este tema')],
      delete: words.standard.delete,
      deleteHint: `As apresentações feitas com este tema continuam a usá-lo depois que você o ${verbs.deletes}.`,
      deleteRows: [inputRow(words.secondaryClickStart, `${words.standard.delete} do VelMora`)],
      unavailable: 'Não foi possível carregar os temas.',
      loading: 'Carregando temas…',
      examples: {
        label: 'Criar slides de exemplo',
        info: 'Começa a nova apresentação com os slides de exemplo do tema.',
        none: 'Este tema não tem slides de exemplo. A nova apresentação começa com um slide vazio.',
      },
      cancel: { info: 'Fecha sem criar uma apresentação.' },
      create: { label: 'Criar…', title: 'Criar', info: 'Cria uma apresentação com o tema selecionado.' },
      browse: { info: 'Encontra mais temas online.' },
      categories: {
        label: 'Categorias de temas',
        all: { label: 'Todos', info: 'Mostra os temas de todas as categorias.' },
        // The category is inserted as given, so it must be the displayed name, such as “Negócios”
        // from the table below, and not the key “business”.
        info: (category) => `Mostra só os temas de “${category}”.`,
        names: {
          essentials: 'Essenciais',
          business: 'Negócios',
          education: 'Educação',
          community: 'Comunidade',
          personal: 'Pessoal',
        },
        other: 'Outros',
      },
      // The whole phrase is passed in both numbers because the plural changes its first word,
      // “slide”, and leaves “de exemplo” alone.
      exampleSlides: (count) => counted(count, 'slide de exemplo', 'slides de exemplo'),
    },
    layoutName: {
      dialog: {
        title: 'Salvar slide como layout',
        description: '“Adicionar slide” e “Mudar layout” listam o layout com este nome.',
        name: 'Nome',
        cancel: { info: 'Fecha.' },
        confirm: { label: words.standard.save, info: 'Usa este nome.' },
      },
      fromSlide: 'Layout personalizado',
    },
    slideSize: {
      title: 'Tamanho de slide personalizado',
      // The lower bound of 1 is part of the wording, while the upper bound is the caller's. It is
      // written without digit grouping, so 4000 appears as “4000”, the way it would be typed into
      // the width or height field.
      description: (largest) =>
        `Todos os slides e os objetos deles mudam de escala para o novo tamanho. A largura e a altura são pixels inteiros de 1 a ${largest}.`,
      width: {
        label: 'Largura',
        title: 'Largura do slide',
        info: 'A largura para a qual todos os slides mudam de escala.',
      },
      height: {
        label: 'Altura',
        title: 'Altura do slide',
        info: 'A altura para a qual todos os slides mudam de escala.',
      },
      pixels: 'px',
      cancel: { info: 'Mantém o tamanho atual.' },
      change: { label: 'Mudar tamanho', title: 'Mudar tamanho do slide', info: 'Redimensiona todos os slides.' },
    },
  };
};
