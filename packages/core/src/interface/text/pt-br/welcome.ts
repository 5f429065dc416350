/** The frame of the editor’s window, and the welcome screen. */
import type { FilledPlaceholder } from '../en/welcome.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import { counted, list, slideName } from './phrases.ts';

/** What slides keep of a placeholder that they fill. */
const KEPT_CONTENT_WORDS = {
  text: 'suas palavras',
  image: 'sua imagem',
  video: 'seu vídeo',
  chart: 'seu gráfico',
  table: 'sua tabela',
};

/**
 * Builds the two sections anew for the platform described by `words`. The wording for deleting and
 * for the file manager is taken from there instead of being typed here, because the translation
 * checks reject “Apagar” or “Finder” in texts for the non-Mac platform. Where “Mostrar n” runs
 * straight into `words.fileManager`, that value has to begin with its article for the contraction
 * to come out right.
 */
export const welcomeText: Section<'app' | 'welcome'> = (words) => {
  // Menu items pass through `menuCase`, whose casing depends on `words.mac`. It is called with a
  // plain string for fixed labels and as a template tag where a name is inserted, which hands it
  // the literal text and the name separately.
  const { menuCase } = portugueseCasing(words.mac);

  return {
    app: {
      untitledDocument: 'Apresentação',
      untitledSection: 'Seção sem título',
      newLayout: 'Novo layout',
      placeholderSamples: { title: 'Título', content: 'Conteúdo' },
      rename: (name) => `Renomear ${name}`,
      zoom: {
        title: 'Zoom',
        info: 'O tamanho em que o canvas mostra o slide.',
        rows: [inputRow(['command', 'rolar'], 'Zoom no ponteiro')],
        label: (percent) => `Zoom, ${percentText(percent, 'pt-BR')}`,
      },
      theme: {
        master: 'Mestre',
        layout: 'Layout',
        done: { title: 'Concluído', info: 'Volta aos slides.' },
      },
      canvasUnavailable: {
        // Only the layout and master scopes have an entry of their own; any other scope falls
        // through `??` to the sentence about a slide.
        title: (scope) =>
          ownEntry(
            { layout: 'Não é possível mostrar este layout', master: 'Não é possível mostrar o mestre' },
            scope,
          ) ?? 'Não é possível mostrar este slide',
        // Gives an empty string, not undefined, when the object can't be edited, so the caller
        // still gets text.
        detail: (editable) =>
          editable ? 'Você ainda pode editar a posição e o tamanho de um objeto no inspetor.' : '',
      },
      retrySave: 'Tentar salvar novamente',
      discardAndClose: 'Descartar e fechar',
      discardAndQuit: words.mac ? 'Descartar e encerrar' : 'Descartar e sair',
      discardAndReopen: 'Descartar e reabrir',
      inspectorTarget: { slides: (count) => counted(count, 'slide', 'slides'), noSlide: 'Nenhum slide selecionado' },
      mediaMenu: {
        // The dash belongs to the title: with a missing or empty title, the slide's name stands
        // alone.
        usedOnSlide: (state, number, title?) => `${slideName(state, number)}${title ? ` – ${title}` : ''}`,
        // Without an editor's name, the item falls back to the built-in wording, which also ends
        // in an ellipsis.
        editIn: (editor?) => (editor ? menuCase`Editar em ${editor}` : menuCase('Editar no Editor de Imagens…')),
        addMedia: menuCase('Adicionar Mídia…'),
        mediaFolder: menuCase('Pasta de Mídia'),
        rename: 'Renomear',
        moveTo: menuCase('Mover para'),
        delete: `${words.standard.delete}…`,
        deleteNow: words.standard.delete,
        revealInFileManager: menuCase(`Mostrar n${words.fileManager}`),
        newFolder: menuCase('Nova Pasta'),
        placeOnSlide: menuCase('Colocar no Slide'),
        usedOn: menuCase('Usado em'),
        noSlides: menuCase('Nenhum Slide'),
        locate: 'Encontrar',
        locateChoose: 'Escolher…',
        locateFile: 'Encontrar…',
      },
      deletePlaceholders: {
        // A single placeholder is named in the question; any other number is only counted, so two
        // names give “2 marcadores de posição”.
        message: (names) =>
          names.length === 1
            ? `${words.standard.delete} o marcador de posição “${names[0]}”?`
            : `${words.standard.delete} ${names.length} marcadores de posição?`,
        // Gives one sentence for each placeholder, joined by spaces, and an empty text for an
        // empty list.
        detail: (placeholders) => placeholders.map(keptContentSentence).join(' '),
        confirm: words.standard.delete,
      },
      stopPlaceholder: {
        message: (placeholder) => `Deixar de usar “${placeholder}” como marcador de posição?`,
        // Two sentences in a row: what the slides keep, then what of the layout's box no longer
        // shows on them.
        detail: (kind, placeholder) => {
          // The verb is part of each choice because “As palavras” needs the plural “aparecem” and
          // “A caixa” the singular “aparece”.
          const hidden =
            kind === 'text' ? 'As palavras da caixa do layout não aparecem' : 'A caixa do layout não aparece';
          // “nesse slide” refers back to the slide or slides that the first sentence mentions, so
          // both parts switch to the plural on the same test, `slides === 1`.
          return `${keptContentSentence(placeholder)} ${hidden} ${placeholder.slides === 1 ? 'nesse slide' : 'nesses slides'}.`;
        },
        confirm: 'Deixar de usar',
      },
    },
    welcome: {
      newPresentation: 'Nova apresentação',
      openInfo: 'Abre uma apresentação a partir da pasta dela.',
      notOpened: (name) => `O VelMora não consegue abrir “${name}”. Ele abre apresentações criadas no VelMora.`,
      revealFailed: {
        label: `Mostrar n${words.fileManager}`,
        info: 'Mostra o arquivo a corrigir. Se não houver nenhum, mostra a pasta da apresentação.',
      },
      recent: 'Recentes',
      recentInfo: 'Abre esta apresentação.',
      recentRows: [inputRow(words.delete, 'Remover dos recentes')],
      lines: {
        first: 'Vá direto ao ponto==.==',
        firstNote: 'Os seus slides são arquivos Markdown que pertencem a você.',
        earlyBird: 'Acordou cedo==.==',
        coffee: 'Primeiro o café. Depois os slides==.==',
        monday: 'De volta ao trabalho==.==',
        backTo: (name) => `De volta a ${name}==.==`,
        friday: 'Sextou==.==',
        evening: 'Só mais um slide==.==',
        nightOwl: 'Noite adentro==.==',
        tomorrow: 'Já é amanhã==.==',
      },
      themes: {
        label: 'Tema de uma nova apresentação',
        info: (theme, key) => `Clique ou pressione ${key} para criar uma apresentação com ${theme}.`,
      },
      forget: {
        title: 'Remover dos recentes',
        menu: menuCase('Remover dos Recentes'),
        label: (presentation) => `Remover ${presentation} dos recentes`,
        info: 'A pasta da apresentação continua.',
      },
      allThemes: { label: 'Todos os temas', info: 'Mostra todos os temas para uma nova apresentação.' },
      back: { label: 'Voltar', info: 'Volta aos três primeiros temas.' },
      today: 'Hoje',
      yesterday: 'Ontem',
      stillOpening: 'O VelMora ainda está abrindo outra apresentação nesta janela.',
    },
  };
};

/**
 * Shared by the questions about deleting a placeholder and about no longer using one. Each kind in
 * `kept` is looked up in KEPT_CONTENT_WORDS, so a new kind needs an entry there, with its
 * possessive in the right gender and number.
 */
function keptContentSentence({ name, slides, kept }: FilledPlaceholder): string {
  // The kinds are joined as alternatives (“ou”), not as a sum.
  const content = list(
    kept.map((kind) => KEPT_CONTENT_WORDS[kind]),
    'disjunction',
  );
  // For more than one slide, noun and verb go into `counted` together so that they agree: 3 slides
  // give “slides preenchem”, and “Cada um” then returns to the singular for what is kept.
  return slides === 1
    ? `O slide que preenche “${name}” ainda tem ${content}.`
    : `${counted(slides, 'slide preenche', 'slides preenchem')} “${name}”. Cada um ainda tem ${content}.`;
}
