/** Texts that several windows share: first steps, the toolbar, tools over the canvas, failures, common buttons. */
import type { Section } from '../english.ts';
import { commandRow, inputRow } from '../entry-shapes.ts';
import { ownSentence } from '../phrases.ts';
import { portugueseCasing } from './casing.ts';
import { groupedNumber } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Portuguese texts that are used in several places: news of releases, first steps, the
 * toolbar, the tools over the canvas, rulers, failures and common buttons. The words passed in
 * tell whether the platform is a Mac and what standard commands and keys are called there, and the
 * function first derives a few pieces from them that the texts then share. Those pieces are fixed
 * when the section is built, so a change of the words needs a new call. Lists of keys and commands
 * are made with commandRow, which takes the id of a command, and inputRow, which takes the input
 * as text.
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
  // Some wording depends on the platform, so it is looked up once from words.mac. Below it serves
  // the sentence about installing the velc command, which has to say where the settings are found.
  const verbs = platformVerbs(words.mac);

  // Takes the casing rule for menu names on this platform. It has to come before detailsLogged,
  // which uses it at once to write the name of a menu item.
  const { menuCase } = portugueseCasing(words.mac);
  // A complete sentence that tells where the details of a failure are, shared by two of the
  // failure texts so that both give the same path. The name of the menu comes from
  // words.standard.view and not from a literal here, so it follows the label used elsewhere. The
  // full stop stands after the closing quote, and the texts that append this sentence add nothing
  // behind it.
  const detailsLogged = `Os detalhes estão em “${words.standard.view} › ${menuCase('Ferramentas do Desenvolvedor')}”.`;

  // The template strings below are filled in now, with the words of this call. What stays a
  // function depends on something known only later, such as a version, a task or a count.
  return {
    language: 'pt-BR',
    whatsNew: {
      title: 'Novidades do VelMora',
      // The version is set in as text and not formatted as a number, so it must arrive in the form
      // the reader should see: “2.10” gives “Versão 2.10”, where a number would have lost the
      // zero.
      version: (version) => `Versão ${version}`,
      kinds: { new: 'Novo', improved: 'Melhorado', changed: 'Alterado', fixed: 'Corrigido' },
      // Describes the picture in words for readers who cannot see it, so it is a phrase without a
      // full stop. It must keep naming the version, as that is what tells the picture of one
      // release from that of another.
      banner: (version) => `Imagem das novidades da versão ${version}`,
      // The counterpart of banner for a video. The phrase is written out again because the first
      // word differs and is the part that tells the reader what kind of medium it is.
      video: (version) => `Vídeo das novidades da versão ${version}`,
      /** What releases brought. Which one brought what stands beside the page that tells it. */
      changes: {
        copyElsewhere: 'Salve uma cópia de uma apresentação em outra pasta.',
        lostFolder: 'Quando a pasta de uma apresentação desaparecer, salve a apresentação em uma nova e continue.',
        velc: `Instale o comando velc para o terminal ${verbs.inSettings}.`,
        firstSlideSooner: 'Uma apresentação grande mostra o primeiro slide enquanto o resto ainda é lido.',
        keptTabs: 'As linhas de planilhas e de código mantêm as tabulações e os espaços quando você as cola.',
      },
      none: 'Melhorias de estabilidade e correções de erros.',
      allReleases: 'Todas as versões',
      thanks: 'Obrigado!',
    },
    gettingStarted: {
      title: 'Primeiros passos com o VelMora',
      words: {
        title: 'As palavras primeiro',
        body: 'Clique duas vezes no texto de um slide para alterá-lo. O esboço tem as palavras de todos os slides, umas abaixo das outras.',
        rows: [commandRow('outline-view', 'Esboço'), commandRow('new-slide', 'Novo slide')],
      },
      help: {
        title: 'Ajuda para onde você olha',
        body: 'A Ajuda rápida, na parte de baixo da barra lateral, descreve aquilo para que você aponta e as teclas correspondentes.',
        rows: [commandRow('command-palette', 'Encontrar qualquer comando')],
      },
      files: {
        title: 'Arquivos simples',
        body: 'Uma apresentação é uma pasta. As palavras dela estão em slides.md, que abre em qualquer editor de texto. Você pode trabalhar nos dois ao mesmo tempo.',
      },
      agent: {
        title: 'Agente',
        body: `Peça ao Agente que altere a sua apresentação. Em ${words.standard.settings}, adicione a chave de um provedor de IA ou escolha um modelo local para o Agente.`,
        localBody: `Peça ao Agente que altere a sua apresentação. No Ollama ou no LM Studio, execute um modelo que possa usar ferramentas e ler imagens. Depois escolha esse modelo para o Agente em ${words.standard.settings}.`,
      },
      codingAgents: {
        title: 'Agentes de programação',
        body: `Um agente de programação, como Claude Code, Codex ou Antigravity, pode criar e alterar as suas apresentações. Em ${words.standard.settings}, instale o comando velc e a habilidade do VelMora.`,
      },
      obsidian: {
        title: 'Obsidian',
        body: 'O plugin gratuito do VelMora mostra o texto e as notas dos slides no Obsidian como um só rascunho contínuo. Os dois aplicativos editam os mesmos arquivos.',
        page: 'Abrir página do plugin',
      },
      openSettings: `Abrir ${words.standard.settings}…`,
      continue: 'Continuar',
    },
    toolbar: {
      label: 'Barra de ferramentas da apresentação',
      output: 'Compartilhar e apresentar',
      menu: { label: 'Menu', info: 'Abre os menus do aplicativo.', rows: [inputRow('F10', 'Menu')] },
      present: {
        title: 'Apresentar',
        info: 'Apresenta a partir deste slide.',
        runningInfo: 'Mostra suas alterações na apresentação em andamento. Ela continua no mesmo slide.',
        starting: 'Iniciando…',
        startingInfo: 'A apresentação está começando.',
        stop: 'Parar',
        stopInfo: 'Impede que a apresentação comece.',
      },
      presentOptions: {
        label: 'Opções de apresentação',
        info: 'Apresente em tela cheia, nesta janela ou desde o início, ou ensaie.',
      },
      showSidebar: 'Mostrar barra lateral',
      hideSidebar: 'Ocultar barra lateral',
      sidebar: { title: 'Barra lateral', info: 'Mostra ou oculta a barra lateral.' },
      showInspector: 'Mostrar inspetor',
      hideInspector: 'Ocultar inspetor',
      inspector: { title: 'Inspetor', info: 'Mostra ou oculta o inspetor.' },
      rename: {
        label: 'Nome da apresentação',
        info: `Renomeia a pasta da apresentação. Pressione ${words.keyCaps.escape} para manter o nome.`,
      },
    },
    /** A control, a step or a page with what it shows or is called. */
    labelled: (label, value) => `${label}: ${value}`,
    heldBySurface: 'Termine primeiro o que está fazendo.',
    // The task is quoted because it is set in unaltered and may itself be several words long.
    // Without the quotes it would run together with “Parar” and read as one instruction.
    stopTask: (task) => `Parar “${task}”`,
    // Adds the word after the name, as Portuguese order allows: “Vendas” becomes “Vendas cópia”.
    // The same name gives the same result every time, and a copy of a copy becomes “Vendas cópia
    // cópia”. No number is added, so this alone does not make a name unique.
    copyName: (name) => `${name} cópia`,
    canvasTools: {
      label: 'Ferramentas do canvas',
      text: {
        title: 'Texto',
        info: 'Adiciona uma caixa de texto onde você clicar ou arrastar.',
        rows: [commandRow('insert-text', 'Caixa de texto')],
      },
      table: {
        title: 'Tabela',
        info: 'Adiciona uma tabela 3 × 3.',
        rows: [inputRow('Clicar em uma célula', 'Digitar por cima'), inputRow('Clicar duas vezes', 'Editar o texto')],
      },
      chart: { title: 'Gráfico', info: 'Adiciona um gráfico desenhado a partir de uma tabela de números.' },
      shape: {
        title: 'Forma',
        info: 'Desenha uma forma, uma linha ou um ícone.',
        rows: [commandRow('insert-rectangle', 'Retângulo'), commandRow('insert-ellipse', 'Elipse')],
      },
      media: { title: 'Mídia', info: 'Adiciona uma imagem, um vídeo, um arquivo de áudio ou um vídeo da web.' },
      model: { title: '3D', info: 'Importa um modelo 3D. Mostra ou oculta os aramados 3D.' },
      comment: {
        title: 'Comentário',
        info: 'Para ler e escrever comentários.',
        rows: [commandRow('open-comments', 'Modo de comentário')],
      },
    },
    rulers: {
      title: 'Réguas',
      info: 'Medem em pixels do slide a partir do canto superior esquerdo.',
      rows: [commandRow('toggle-rulers', 'Mostrar ou ocultar')],
      themeInfo: 'Medem em pixels do slide a partir do canto superior esquerdo.',
      themeRows: [
        inputRow('Arrastar para o mestre', 'Adicionar uma guia'),
        inputRow('Arrastar uma guia para fora do mestre', `${words.standard.delete}`),
      ],
    },
    failure: {
      unexpected: `Ocorreu um erro inesperado. ${detailsLogged}`,
      // Adds the full stop after what happened, so the argument must come without one: “Não foi
      // possível salvar” gives “Não foi possível salvar. Os detalhes estão em …”. The second
      // sentence already ends in its own full stop.
      withDetailsLogged: (what) => `${what}. ${detailsLogged}`,
      // As in withDetailsLogged, the first part comes without a full stop. The reason goes through
      // ownSentence because it has to stand as a sentence of its own behind the first one, and no
      // punctuation is added after it here. Use this form when there is a reason to show, and
      // withDetailsLogged when the reader has to look in the log.
      withReason: (what, reason) => `${what}. ${ownSentence(reason)}`,
    },
    dialog: { cancel: 'Cancelar', done: 'Concluído' },
    goToSlide: {
      title: 'Ir para slide',
      number: {
        label: 'Número do slide',
        info: 'Digite o número ao lado do slide. Slides omitidos também têm números.',
      },
      // A fragment in lower case, meant to follow the number it belongs to, as in “3 de 12”. The
      // count goes through groupedNumber so that large totals are written in the Portuguese
      // manner.
      of: (count) => `de ${groupedNumber(count)}`,
      cancel: { info: 'Fica neste slide.' },
      go: { label: 'Ir', info: 'Mostra o slide com o número digitado.' },
    },
  };
};
