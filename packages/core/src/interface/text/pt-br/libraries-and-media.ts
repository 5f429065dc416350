/** Shapes and icons to insert, chart data, controls of videos and audio, the Media list, and small dialogs that insert. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { counted, quotedList } from './phrases.ts';

/**
 * Supplies the Portuguese text for inserting shapes, icons, web videos, equations and diagrams,
 * for editing chart data, and for media controls and the media list. One function takes the
 * platform words, prepares the rename key and the file rows, and returns an object of fixed
 * strings and small functions that fill in names, numbers and counts when called. Empty names and
 * empty lists have their own wording, so no sentence is left with a gap. This table gives the
 * capitalized media names for the fade labels, while `trimmedMedia` gives lowercase ones for use
 * inside sentences.
 */
const FADE_MEDIA_WORDS = { audio: 'Áudio', soundtrack: 'Trilha sonora' };

/**
 * Strings that use `words` are fixed when this function runs, so a different platform needs a new
 * call. The nested functions look up `FADE_MEDIA_WORDS` and `trimmedMedia` only when they are
 * called themselves.
 */
export const librariesAndMediaText: Section<
  | 'shapeLibrary'
  | 'objectLibrary'
  | 'chartData'
  | 'posterFrame'
  | 'mediaTrim'
  | 'mediaFade'
  | 'audio'
  | 'soundtrack'
  | 'mediaDock'
  | 'webVideo'
  | 'equation'
  | 'diagram'
> = (words) => {
  // One value serves both the file rows and the folder rows, so the two hints can't disagree: the
  // word for Return on a Mac, F2 elsewhere.
  const renameKey = words.mac ? words.return : 'F2';
  // Builds the five hint rows of a media file, where only the first row's explanation varies. It
  // is called twice below: `rows` also mentions replacing the selected image or video,
  // `newObjectRows` only placing the file. The pronouns are masculine to agree with “arquivo”, so
  // the folder has rows of its own with “Movê-la”.
  const fileRows = (placed: string) => [
    inputRow(['Clicar duas vezes', words.or, '→'], placed),
    inputRow('Arrastar para o slide', 'Colocá-lo ali'),
    inputRow(renameKey, 'Renomear'),
    inputRow('Arrastar para uma pasta', 'Movê-lo'),
    commandRow('delete', words.standard.delete),
  ];

  // The object is built anew on each call. Text that depends on a selection, a name or a count is
  // a function here, because those values aren't known yet.
  return {
    shapeLibrary: {
      categories: { basic: 'Básicas', lines: 'Linhas' },
      shapes: {
        pen: 'Desenhar com a caneta',
        pencil: 'Desenhar com o lápis',
        rectangle: 'Retângulo',
        ellipse: 'Elipse',
        triangle: 'Triângulo',
        diamond: 'Losango',
        hexagon: 'Hexágono',
        chevron: 'Divisa',
        arrow: 'Seta para a direita',
        'arrow-down': 'Seta para baixo',
        'arrow-left': 'Seta para a esquerda',
        'arrow-up': 'Seta para cima',
        'double-arrow': 'Seta dupla',
        star: 'Estrela',
        'speech-bubble': 'Balão de fala',
        line: 'Conector reto',
        'curved-line': 'Conector curvo',
        'bent-line': 'Conector angular',
      },
    },
    objectLibrary: {
      searchResults: 'Resultados da busca',
      kinds: { label: 'Biblioteca', info: 'Mostra formas ou ícones.', shapes: 'Formas', icons: 'Ícones' },
      shape: {
        title: 'Formas',
        all: 'Todas',
        search: `${words.standard.find} formas`,
        searchInfo: 'Encontra formas de todas as categorias pelo nome ou por uma palavra que as descreva.',
        categories: 'Categorias de formas',
        // A missing or empty category means the whole library. “Linhas” gives “Mostra a categoria
        // Linhas.”, and no argument gives “Mostra todas as formas.”
        browse: (category?) => (category ? `Mostra a categoria ${category}.` : 'Mostra todas as formas.'),
        // The article belongs to “forma”, not to the inserted name, so masculine and feminine
        // names both fit: “a forma “Retângulo”” and “a forma “Elipse””. The pen and pencil have
        // their own sentences below, since they are used differently.
        add: (shape) => `Adiciona a forma “${shape}” onde você clicar ou arrastar no canvas.`,
        // Keeps “a forma” before the name for the same reason of gender. Only the name changes,
        // and it is shown exactly as passed.
        replace: (shape) => `Muda para a forma “${shape}”.`,
        pen: 'Clique no canvas para colocar pontos e arraste para curvar.',
        pencil: 'Arraste no canvas para desenhar à mão livre.',
        empty: 'Nenhuma forma encontrada.',
      },
      icon: {
        title: 'Ícones',
        all: 'Todos',
        search: `${words.standard.find} ícones`,
        searchInfo: 'Encontra ícones de todas as categorias pelo nome ou por uma palavra que os descreva.',
        categories: 'Categorias de ícones',
        browse: (category?) => (category ? `Mostra a categoria ${category}.` : 'Mostra todos os ícones.'),
        // “Ícone” carries the article here, which lets an icon name of any gender or language
        // stand in the quotation marks unchanged.
        add: (icon) => `Adiciona o ícone “${icon}” onde você clicar ou arrastar no canvas.`,
        // Says that the present object changes into this icon, where `add` describes placing a new
        // one on the canvas.
        replace: (icon) => `Muda para o ícone “${icon}”.`,
        empty: 'Nenhum ícone encontrado.',
      },
    },
    chartData: {
      title: 'Dados',
      info: 'Séries nas colunas, categorias nas linhas.',
      number: {
        label: 'Número',
        // Both arguments are example numbers already written in the reader's format, since nothing
        // is formatted here. With “4,2” and “87” it reads “R$ 4,2 mi ou 87%”; the currency sign,
        // “mi” and the percent sign are part of the sentence and must not be in the arguments.
        info: (first, second) =>
          `O número até o qual contar. Digite-o como deve aparecer: R$ ${first} mi ou ${second}%.`,
      },
      rows: [inputRow(words.return, 'Descer uma linha'), inputRow(['shift', words.return], 'Subir uma linha')],
      categoryHeading: 'Título das categorias',
      // The number is printed as given, with nothing added. A caller holding a zero-based index
      // has to add 1 first, or the first series reads “Nome da série 0”.
      seriesName: (number) => `Nome da série ${number}`,
      // Follows the same counting rule as `seriesName`, applied to categories, which are the rows
      // of the table.
      categoryName: (number) => `Nome da categoria ${number}`,
      // Names a cell by its series and then its category, and an empty name falls back to its
      // number. Series “Vendas” with an unnamed third category gives “Vendas categoria 3”; with
      // both unnamed, series 2 gives “Série 2 categoria 3”. The category fallback is lowercase
      // because it stands in the middle of the label.
      cell: (series, seriesNumber, category, categoryNumber) =>
        `${series || `Série ${seriesNumber}`} ${category || `categoria ${categoryNumber}`}`,
      // A name that stands alone, hence the capital, unlike the lowercase “categoria” that `cell`
      // uses as its fallback.
      newCategory: (number) => `Categoria ${number}`,
      // Reads the same as the fallback in `cell`, so series 2 is “Série 2” whether that is its
      // stored name or its name is empty.
      newSeries: (number) => `Série ${number}`,
      removeRow: {
        // An unnamed row is identified by its number, so the label never ends in a blank: “Remover
        // linha Abril”, or “Remover linha 4” when the category is empty.
        label: (category, number) => `Remover linha ${category || number}`,
        title: 'Remover linha',
        info: 'Remove a categoria.',
        lastReason: 'Um gráfico precisa de pelo menos uma categoria.',
      },
      removeColumn: {
        // Columns hold series, so the series name is used here, with the column's number when that
        // name is empty.
        label: (series, number) => `Remover coluna ${series || number}`,
        title: 'Remover coluna',
        info: 'Remove a série.',
        lastReason: 'Um gráfico precisa de pelo menos uma série.',
      },
      addRow: { label: 'Adicionar linha', info: 'Adiciona uma categoria.' },
      addColumn: { label: 'Adicionar coluna', info: 'Adiciona uma série.' },
    },
    posterFrame: {
      title: 'Quadro do pôster',
      info: 'O quadro que o vídeo mostra antes de ser reproduzido e nas exportações.',
      choose: 'Escolher quadro…',
      preview: 'Pré-visualização do quadro do pôster',
      time: {
        label: 'Tempo',
        ariaLabel: 'Tempo do quadro do pôster',
        info: 'O momento mostrado como quadro do pôster.',
      },
      cancel: { info: 'Mantém o quadro do pôster atual.' },
      done: { info: 'Usa este quadro como quadro do pôster.' },
      saving: 'O VelMora está definindo o quadro do pôster.',
    },
    mediaTrim: {
      title: 'Trecho',
      // “Do” is fixed in the sentence, which works because both words `trimmedMedia` can return,
      // “áudio” and “vídeo”, are masculine.
      info: (kind) => `Reproduz parte do ${trimmedMedia(kind)}.`,
      start: {
        label: 'Início',
        // The spoken label names the medium because the visible one is just “Início”, which says
        // little on its own. For `audio` it reads “Início do trecho do áudio”.
        ariaLabel: (kind) => `Início do trecho do ${trimmedMedia(kind)}`,
        info: 'Onde a reprodução começa.',
      },
      end: {
        label: 'Fim',
        // Pairs with the label of the start field and differs in the first word, so the two ends
        // of the range can be told apart by ear.
        ariaLabel: (kind) => `Fim do trecho do ${trimmedMedia(kind)}`,
        info: 'Onde a reprodução termina.',
      },
    },
    mediaFade: {
      fadeIn: {
        label: 'Aumento gradual',
        // The medium follows a colon instead of “do” or “da”, because “Áudio” is masculine and
        // “Trilha sonora” feminine. `soundtrack` gives “Aumento gradual: Trilha sonora”. The audio
        // of a video has separate entries below and is not a key of the table.
        ariaLabel: (kind) => `Aumento gradual: ${FADE_MEDIA_WORDS[kind]}`,
        info: 'Segundos em que o volume aumenta no início.',
      },
      fadeOut: {
        label: 'Redução gradual',
        // Uses the same table and colon as the fade-in label, so a new kind of media needs one new
        // entry in `FADE_MEDIA_WORDS` to serve both.
        ariaLabel: (kind) => `Redução gradual: ${FADE_MEDIA_WORDS[kind]}`,
        info: 'Segundos em que o volume diminui no fim.',
      },
      audioFadeIn: {
        label: 'Aumento gradual do áudio',
        ariaLabel: 'Aumento gradual do áudio do vídeo',
        info: 'Segundos em que o áudio aumenta no início.',
      },
      audioFadeOut: {
        label: 'Redução gradual do áudio',
        ariaLabel: 'Redução gradual do áudio do vídeo',
        info: 'Segundos em que o áudio diminui no fim.',
      },
    },
    audio: {
      previewFailed: 'Não foi possível pré-escutar o áudio',
      file: 'Arquivo',
      replace: { label: 'Substituir…', title: 'Substituir', info: 'Usa outro arquivo de áudio e limpa o trecho.' },
      rewind: { label: 'Retroceder áudio', info: 'Volta cinco segundos.' },
      fastForward: { label: 'Avançar áudio', info: 'Avança cinco segundos.' },
      play: 'Reproduzir áudio',
      pause: 'Pausar áudio',
      playInfo: 'Pré-escuta.',
      volume: { label: 'Volume', ariaLabel: 'Volume do áudio', info: 'A altura em que o áudio é reproduzido.' },
      loop: { label: 'Loop', ariaLabel: 'Loop do áudio', info: 'Reproduz o áudio de novo cada vez que ele termina.' },
      startOnClick: { label: 'Iniciar áudio ao clicar', info: 'Começa em um passo.' },
    },
    soundtrack: {
      previewFailed: 'Não foi possível pré-escutar a trilha sonora',
      title: 'Trilha sonora',
      play: 'Reproduzir trilha sonora',
      pause: 'Pausar trilha sonora',
      playInfo: 'Pré-escuta.',
      add: { label: 'Adicionar arquivos de áudio…', info: 'Adiciona arquivos ao fim da lista.' },
      files: {
        label: 'Arquivos da trilha sonora',
        info: 'Os arquivos são reproduzidos de cima para baixo. A trilha sonora é desativada quando não resta nenhum arquivo.',
        rows: [inputRow('Arrastar arquivos de áudio para cá', 'Adicioná-los')],
        missing: 'Faltando',
        remove: {
          // Includes the file name so that the remove buttons of a list with several files have
          // different labels.
          label: (file) => `Remover ${file}`,
          info: 'Remove este arquivo da trilha sonora. Ela é desativada quando não resta nenhum arquivo.',
        },
      },
      remove: {
        label: 'Remover trilha sonora',
        info: 'Desativa a trilha sonora. Os arquivos continuam na pasta de mídia.',
      },
      loop: {
        label: 'Loop',
        ariaLabel: 'Loop da trilha sonora',
        info: 'Reproduz a trilha sonora de novo cada vez que ela termina.',
      },
      volume: {
        label: 'Volume',
        ariaLabel: 'Volume da trilha sonora',
        info: 'A altura em que a trilha sonora é reproduzida.',
      },
      choose: {
        label: 'Escolher…',
        title: 'Escolher trilha sonora',
        info: 'Reproduz arquivos de áudio durante toda a apresentação.',
      },
    },
    mediaDock: {
      title: 'Mídia',
      columnInfo: 'Os arquivos de mídia da apresentação.',
      columnRows: [
        commandRow('toggle-media', 'Mostrar ou ocultar'),
        inputRow(words.secondaryClickStart, 'Mover para baixo dos slides'),
      ],
      belowInfo: 'Mostra ou oculta a lista Mídia.',
      belowRows: [
        commandRow('toggle-media', 'Mostrar ou ocultar'),
        inputRow(words.secondaryClickStart, 'Mover para a esquerda dos slides'),
      ],
      filter: {
        title: 'Filtro de mídia',
        info: 'Todos os arquivos, os não usados ou os que faltam.',
        all: 'Todos',
        unused: 'Não usados',
        missing: 'Faltando',
      },
      height: { label: 'Altura de Mídia', info: 'Arraste para redimensionar.' },
      list: { label: 'Arquivos de mídia', info: 'O número depois de um arquivo indica quantos slides o usam.' },
      empty: {
        unused: 'Todos os arquivos são usados.',
        missing: 'Nenhum arquivo está faltando.',
        none: 'Nenhuma mídia ainda.',
        folder: 'Esta pasta está vazia.',
      },
      folder: {
        title: 'Pasta de mídia',
        info: 'Selecione para marcar os slides que a usam.',
        rows: [
          inputRow(renameKey, 'Renomear'),
          inputRow('Arrastar', 'Movê-la'),
          commandRow('delete', `${words.standard.delete} com os arquivos`),
        ],
      },
      file: {
        title: 'Arquivo de mídia',
        info: 'Selecione para marcar os slides que o usam.',
        rows: fileRows('Colocá-lo no slide ou substituir a imagem ou o vídeo selecionado'),
        newObjectRows: fileRows('Colocá-lo no slide'),
      },
      missingFile: {
        title: 'Mídia não encontrada',
        info: 'O VelMora não consegue encontrar este arquivo na pasta da apresentação.',
        rows: [inputRow(words.secondaryClickStart, 'Encontrá-lo')],
      },
      unsupportedName: {
        title: 'Nome não compatível',
        insideTitle: 'Nome de pasta não compatível',
        // With characters to name, the advice is to remove exactly those from the file's name. An
        // empty list means there is no particular character to point to, so the sentence asks for
        // a new name instead of leaving a gap after “remova”.
        file: (characters) =>
          characters.length > 0
            ? `Para usar este arquivo, remova ${quotedList(characters)} do nome dele.`
            : 'Para usar este arquivo, renomeie-o.',
        // Makes the same choice for a folder, but speaks of the files in it, which are what the
        // name keeps from being used. “Dela” and “renomeie-a” agree with “pasta”.
        folder: (characters) =>
          characters.length > 0
            ? `Para usar os arquivos desta pasta, remova ${quotedList(characters)} do nome dela.`
            : 'Para usar os arquivos desta pasta, renomeie-a.',
        // For an item whose own name is not the problem: the sentence names the folder to rename,
        // since the reader may not be looking at it. An empty list again leads to the general
        // advice.
        inside: (folder, characters) =>
          characters.length > 0
            ? `Para usar os arquivos da pasta “${folder}”, remova ${quotedList(characters)} do nome dela.`
            : `Para usar os arquivos da pasta “${folder}”, renomeie-a.`,
        rows: [inputRow(words.secondaryClickStart, `Mostrar n${words.fileManager}`)],
        // Joins the name and the problem with a comma into one label, so the reason is told along
        // with the file.
        label: (name) => `${name}, nome não compatível`,
        // Adds “de pasta” so the reader knows to change the folder's name, not that of the item
        // carrying this label.
        insideLabel: (name) => `${name}, nome de pasta não compatível`,
      },
      fileLabel: {
        missing: 'faltando',
        // Passes both noun forms so that the wording can follow the count, with “slide” for one
        // and “slides” for several. It starts in lowercase because it is a piece of a longer
        // label.
        slides: (count) => `em ${counted(count, 'slide', 'slides')}`,
        soundtrack: 'na trilha sonora',
        unused: 'não usado',
        // Joins the pieces in the order given: “em 3 slides” and “na trilha sonora” become “em 3
        // slides, na trilha sonora”. An empty list gives an empty string.
        parts: (parts) => parts.join(', '),
      },
      rename: { info: 'Renomeia o arquivo ou a pasta.' },
    },
    webVideo: {
      insertTitle: 'Inserir vídeo da web',
      replaceTitle: 'Substituir vídeo da web',
      description: 'Digite o URL de um vídeo do YouTube ou do Vimeo.',
      invalid: 'Esse não é o URL de um vídeo do YouTube ou do Vimeo.',
      url: { label: 'URL', title: 'URL do vídeo', info: 'Cole o URL de um vídeo do YouTube ou do Vimeo.' },
      cancelInfo: 'Fecha sem alterações.',
      insert: { label: 'Inserir', title: 'Inserir vídeo', info: 'Coloca o vídeo no canvas.' },
      replace: { label: 'Substituir', title: 'Substituir', info: 'Substitui o vídeo antigo por este.' },
      saving: 'O VelMora está colocando o vídeo no canvas.',
    },
    equation: {
      insertTitle: 'Inserir fórmula LaTeX',
      title: 'Editar fórmula LaTeX',
      code: {
        label: 'LaTeX',
        info: 'Escreva a fórmula em LaTeX.',
        rows: [inputRow(['shift', words.return], 'Nova linha')],
      },
      // Until there is a formula, the label is just “Pré-visualização”; an empty string counts as
      // none, so the label never ends in “de”.
      preview: (formula?) => (formula ? `Pré-visualização de ${formula}` : 'Pré-visualização'),
      cancelInfo: 'Fecha sem alterações.',
      insert: { label: 'Inserir', info: 'Coloca a fórmula no slide.' },
      update: { label: 'Atualizar', info: 'Substitui a fórmula do slide por esta.' },
      saving: 'O VelMora está salvando a fórmula.',
    },
    diagram: {
      insertTitle: 'Inserir diagrama Mermaid',
      title: 'Editar diagrama Mermaid',
      code: {
        label: 'Mermaid',
        info: 'Escreva o diagrama em Mermaid.',
        rows: [inputRow(['command', words.return], 'Inserir ou atualizar')],
      },
      // Takes no argument, unlike the equation's preview: the label stays the same whatever the
      // diagram's code says.
      preview: () => 'Pré-visualização do diagrama',
      cancelInfo: 'Fecha sem alterações.',
      insert: { label: 'Inserir', info: 'Coloca o diagrama no slide.' },
      update: { label: 'Atualizar', info: 'Substitui o diagrama do slide por este.' },
      saving: 'O VelMora está salvando o diagrama.',
    },
  };
};

/**
 * Gives the lowercase noun used after “do” in the trim texts. Every value other than `audio`
 * yields “vídeo”, and since the parameter is a plain string, the type checker won't point out a
 * new kind that needs its own word.
 */
function trimmedMedia(kind: string): string {
  return kind === 'audio' ? 'áudio' : 'vídeo';
}
