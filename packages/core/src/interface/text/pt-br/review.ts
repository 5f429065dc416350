/** Version history, comments, notes, the command palette, the list of shortcuts and the info view. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { platformVerbs, keyCaps } from './platform-words.ts';
import { ownEntry } from '../../../base/data/plain-data.ts';
import { counted, listingWords } from './phrases.ts';
import { objectNameList, ownSentence } from '../phrases.ts';

/**
 * Shared by `nudge` and `nudgeFar`, so both macOS entries show the same four symbols. For other
 * platforms those two entries spell the keys out as “Teclas de seta”.
 */
const MAC_ARROWS = '↑↓←→';

/**
 * Builds the six sections named in the type argument from `words`, the vocabulary of one platform.
 * Texts that need only `words` are fixed during this call, while those that depend on a count, a
 * name or a state stay functions and finish the sentence when called. Another platform's wording
 * therefore needs a new call with other `words`. Whole sentences are kept for each case where
 * Portuguese changes the article, pronoun or verb together with the noun.
 */
export const reviewText: Section<'versionHistory' | 'comments' | 'notes' | 'palette' | 'shortcuts' | 'infoView'> = (
  words,
) => {
  // Texts handed to `menuCase` are written with their main words capitalised. Labels outside menus
  // are typed in sentence case and skip it.
  const { menuCase } = portugueseCasing(words.mac);
  // These verb forms are spliced into sentences and some take an ending here, as in
  // `${verbs.deleted}o` and `${verbs.delete}-a`. A changed form must still join correctly with
  // those endings.
  const verbs = platformVerbs(words.mac);
  // Used twice: as the menu text itself and quoted in the explanation of resolving a conversation.
  // One constant keeps the quoted name identical to the menu item, casing included.
  const showResolved = menuCase('Mostrar Comentários Resolvidos');
  // Both platforms' key names are needed at once, because each entry of `canvasKeys` holds a
  // `macos` and an `other` text whatever `words.mac` says. The rows of `infoView` take the current
  // platform's `words.keyCaps` instead.
  const { macos, other } = keyCaps;

  return {
    versionHistory: {
      title: 'Histórico de versões',
      doneInfo: 'Volta à apresentação como ela está agora.',
      restore: {
        label: 'Restaurar',
        info: 'Substitui a apresentação pela versão mostrada. A atual é salva antes como uma versão.',
        choose: 'Mostre a versão que você quer restaurar.',
      },
      number: (version) => `v${version}`,
      unreadable: 'Não pode ser lida',
      empty: 'Nenhuma versão salva. Escolha “Salvar versão…” para salvar uma.',
      row: {
        info: 'Mostra esta versão como somente leitura.',
        rows: [inputRow(words.secondaryClickStart, words.standard.delete)],
      },
      // The number is left out for exactly one version. Any other count, 0 included, takes the
      // plural with its number, so 3 gives the delete verb followed by “3 Versões…”. Casing is
      // applied to the joined text, so the verb is covered too.
      deleteMenu: (count) =>
        count === 1
          ? menuCase(`${words.standard.delete} Versão…`)
          : menuCase(`${words.standard.delete} ${count} Versões…`),
      // Takes the versions themselves and not a count, because the question about a single version
      // names it. Several versions are only counted.
      deleteQuestion: (versions) => {
        // On an empty list `version` is undefined. The length test that follows returns first, so
        // undefined never reaches the text and an empty list reads “0 versões?”.
        const [version] = versions;
        if (versions.length !== 1) return `${words.standard.delete} ${versions.length} versões?`;
        // A numeric version such as 7 reads “a versão 7?”. Any other value is introduced as “a
        // versão salva”, which keeps a name or date from reading like a version number.
        return typeof version === 'number'
          ? `${words.standard.delete} a versão ${version}?`
          : `${words.standard.delete} a versão salva ${version}?`;
      },
      // Continues `deleteQuestion`: “Ela” and “Elas” refer to the feminine “versão” there, so both
      // must get the same count. `words.trash` follows “para” directly and has to bring any
      // article it needs.
      deleteDetail: (count) => (count === 1 ? `Ela vai para ${words.trash}.` : `Elas vão para ${words.trash}.`),
      delete: words.standard.delete,
    },
    comments: {
      title: 'Comentários',
      // Two full sentences, since “esta resposta” and “este comentário” differ in gender and
      // swapping the noun alone would be wrong.
      notEditable: (isReply) =>
        isReply ? 'Você não pode mais alterar esta resposta.' : 'Você não pode mais alterar este comentário.',
      authorUnreadable: 'Não foi possível ler o seu nome para os comentários',
      presentationChanged: 'A apresentação mudou. Tente novamente.',
      showResolved,
      writtenInfo: 'Quando foi escrito.',
      editComment: 'Editar comentário',
      editReply: 'Editar resposta',
      // The menu counterparts of `editReply` and `editComment`, which hold the same words in
      // sentence case.
      editMessage: (isReply) => menuCase(isReply ? 'Editar Resposta' : 'Editar Comentário'),
      // For a message that is not a reply the text says “Conversa”, not “Comentário”: deleting it
      // is presented as deleting the whole conversation. `messageOptions.info` says the same, so
      // the two must change together.
      deleteMessage: (isReply) =>
        menuCase(isReply ? `${words.standard.delete} Resposta` : `${words.standard.delete} Conversa`),
      options: { label: 'Opções dos comentários', info: 'Mostra ou oculta os comentários resolvidos.' },
      close: { label: 'Fechar comentários', info: 'Oculta os comentários e os pinos deles.' },
      onDeletedSlide: `Slide ${verbs.deleted}o`,
      author: 'Comentário',
      newComment: 'Novo comentário',
      reply: 'Responder',
      resolve: {
        // Names what the click will do, not the present state: a resolved conversation gets
        // “Reabrir conversa”.
        label: (resolved) => (resolved ? 'Reabrir conversa' : 'Resolver conversa'),
        info: (resolved) =>
          resolved
            ? 'Reabre a conversa para que você possa responder.'
            : `Marca a conversa como resolvida. Conversas resolvidas só aparecem enquanto “${showResolved}” está marcado.`,
      },
      messageOptions: {
        label: (isReply) => (isReply ? 'Opções da resposta' : 'Opções da conversa'),
        title: `Editar ou ${verbs.toDelete}`,
        // “Edite” is an imperative, so `verbs.delete` must be one too, and it must accept “-a”,
        // the pronoun for “resposta”. The title above follows “Editar” and therefore uses the
        // infinitive `verbs.toDelete`.
        info: (isReply) =>
          isReply
            ? `Edite a sua resposta ou ${verbs.delete}-a.`
            : `Edite o seu comentário ou ${verbs.delete} a conversa.`,
      },
      open: { title: 'Abrir comentário', info: 'Vai para o comentário.' },
      resolved: 'Resolvido',
      replies: (count) => counted(count, 'resposta', 'respostas'),
      // The invitation to click the slide appears only in comment mode. Otherwise the text just
      // reports that no comment is open.
      empty: (commentMode) =>
        commentMode ? 'Clique no slide para adicionar um comentário.' : 'Nenhum comentário aberto.',
      composer: {
        placeholder: (isReply) => (isReply ? 'Responder…' : 'Escreva um comentário…'),
        info: 'Texto simples.',
        rows: [inputRow(['shift', words.return], 'Nova linha')],
        cancelInfo: 'Descarta o que você digitou.',
        // `save` gives “Salvar” and `reply` gives “Responder”. An action without an entry falls
        // through `??` to “Publicar”, the wording for a new comment.
        action: (action) => ownEntry({ save: 'Salvar', reply: 'Responder' }, action) ?? 'Publicar',
        // Uses the same keys and the same kind of fallback as `action`. An action added to one
        // table but not the other would get a button and an explanation that disagree.
        actionInfo: (action) =>
          ownEntry({ save: 'Salva a sua edição.', reply: 'Adiciona a sua resposta à conversa.' }, action) ??
          'Adiciona o seu comentário ao slide.',
      },
      pins: {
        label: 'Comentários do slide',
        title: 'Comentários',
        info: (hasComments) => (hasComments ? 'Comentários deste slide.' : 'Clique no slide para comentar ali.'),
        pin: {
          // The label says in words that this is a comment, while `title` shows only author and
          // text. Neither shortens a long text.
          label: (author, text) => `Comentário de ${author}: ${text}`,
          title: (author, text) => `${author}: ${text}`,
          // The argument is ignored because the sentence is the same for everyone's pins. What
          // differs for one's own pin, dragging it, is in `ownRows`.
          info: (_own) => 'Abre o comentário.',
          ownRows: [inputRow('Arrastar', 'Mover o seu pino')],
        },
        draft: {
          label: 'Rascunho de comentário',
          info: 'Um comentário que você ainda não publicou.',
          rows: [inputRow('Arrastar', 'Mover o pino dele')],
        },
      },
    },
    notes: {
      title: 'Notas da apresentação',
      resizer: { label: 'Redimensionar notas da apresentação', info: 'Arraste para redimensionar.' },
      info: 'Notas deste slide. Elas aparecem na tela do apresentador.',
    },
    palette: {
      title: 'Paleta de comandos',
      search: {
        label: `${words.standard.find} comandos`,
        info: 'Encontra os comandos que você pode usar agora pelo nome ou pelo que fazem.',
      },
      list: 'Comandos',
      empty: 'Nenhum comando encontrado.',
      section: {
        newSlideDetail: 'Inserir um slide no fim da seção',
        addSlideDetail: 'Escolher um layout para um slide no fim da seção',
      },
      exitTheme: { label: 'Sair do tema', detail: 'Voltar aos slides' },
    },
    shortcuts: {
      title: 'Atalhos de teclado',
      search: {
        placeholder: words.standard.find,
        label: `${words.standard.find} atalhos`,
        info: 'Encontra comandos ou teclas.',
      },
      close: { label: 'Fechar atalhos de teclado', info: 'Fecha os atalhos.' },
      empty: 'Nenhum atalho encontrado.',
      groups: {
        file: 'Arquivo',
        editing: 'Edição',
        slides: 'Slides',
        navigation: 'Navegação',
        view: words.standard.view,
        presenting: 'Apresentação',
        canvas: 'Canvas',
      },
      canvasKeys: {
        nudge: { label: 'Mover a seleção um pouco', macos: MAC_ARROWS, other: 'Teclas de seta' },
        nudgeFar: {
          label: 'Mover a seleção 10 pixels',
          macos: `${macos.shift} ${MAC_ARROWS}`,
          other: `${other.shift}+Teclas de seta`,
        },
        nextObject: { label: 'Selecionar o próximo objeto', macos: macos.tab, other: other.tab },
        pane: {
          label: 'Ir para o próximo painel ou o anterior',
          macos: `F6 / ${macos.shift}F6`,
          other: `F6 / ${other.shift}+F6`,
        },
        pan: { label: 'Deslocar o canvas', macos: `${macos.space}–arrastar`, other: `${other.space}+arrastar` },
        zoom: { label: 'Zoom no ponteiro', macos: `${macos.command}-rolar`, other: `${other.command}+rolar` },
        selectGroup: {
          label: 'Selecionar o grupo do objeto ou anular a seleção',
          macos: macos.escape,
          other: other.escape,
        },
      },
    },
    infoView: {
      label: 'Ajuda rápida',
      /** A row as assistive technology says it. */
      rowSentence: (keys, effect) => ownSentence(`${keys}: ${effect}`),
      toggle: { label: 'Ajuda rápida', info: 'Oculta o painel que descreve o controle sob o ponteiro.' },
      rows: {
        divider: [inputRow('Clicar duas vezes', 'Redefinir')],
        columnDivider: [inputRow('Clicar duas vezes', 'Largura padrão')],
        slider: [inputRow('Clicar duas vezes', 'Redefinir')],
        canvasObject: [
          inputRow(['shift', 'arrastar'], 'Manter em 45°'),
          inputRow(['option', 'arrastar'], 'Soltar uma cópia'),
          inputRow(['command', 'arrastar'], 'Ignorar as guias'),
          inputRow(['option', 'command', 'arrastar'], 'Mover com a animação dele'),
          inputRow(['option', 'passar o ponteiro'], 'Mostrar distâncias'),
          inputRow([words.keyCaps.space, 'arrastar'], 'Deslocar a vista'),
          inputRow('F6', 'Ir para o próximo painel'),
        ],
        canvasClickBehind: [inputRow('Clicar', 'Selecionar o que está atrás')],
        canvasOpen: {
          group: [inputRow('Clicar duas vezes', 'Selecionar o objeto de dentro')],
          text: [inputRow('Clicar duas vezes', 'Editar texto')],
          media: [inputRow('Clicar duas vezes', 'Recortar')],
          path: [inputRow('Clicar duas vezes', 'Editar caminho')],
          code: [inputRow('Clicar duas vezes', 'Editar código')],
          fill: [inputRow('Clicar duas vezes', 'Preencher a caixa')],
        },
        canvasFill: [inputRow(['Clicar duas vezes', words.or, words.return], 'Preencher a caixa')],
        canvasCrop: [
          inputRow(words.keyCaps.escape, 'Terminar de recortar'),
          inputRow('F6', 'Ir para o próximo painel'),
        ],
        canvasSlide: [
          inputRow(['shift', 'arrastar'], 'Adicionar à seleção'),
          inputRow(['option', 'passar o ponteiro'], 'Mostrar distâncias'),
          inputRow([words.keyCaps.space, 'arrastar'], 'Deslocar a vista'),
          inputRow('F6', 'Ir para o próximo painel'),
        ],
      },
      reasons: {
        locked: 'Este objeto está bloqueado. Desbloqueie-o na aba Organizar.',
        lockedSelection: 'Estes objetos estão bloqueados. Desbloqueie-os na aba Organizar.',
        lockedSpace: 'Este objeto está bloqueado. Desbloqueie-o em Camadas.',
        lockedObjects: 'Estes objetos estão bloqueados. Desbloqueie-os em Camadas.',
        lockedGroup: (group) => `O grupo “${group}” está bloqueado. Desbloqueie-o em Camadas ou na aba Organizar dele.`,
        // Gives the cause and the way out together: the object shares its id in the file with text
        // that the slide kept from an earlier layout, so the user is sent to the theme to change
        // it.
        besideKeptWords: (object) =>
          `Você não pode alterar “${object}” neste slide porque um texto do próprio slide, de um layout anterior, tem o mesmo id no arquivo. Escolha “Editar tema” para alterar o objeto.`,
        // Verb, adjective and pronoun all follow the number of names: one gives “está bloqueado.
        // Desbloqueie-o”, two give “estão bloqueados. Desbloqueie-os”. The masculine agrees with
        // “objeto”, whatever the names are. An empty list would take the plural branch with no
        // names, so pass at least one.
        lockedNamed: (names) =>
          `${objectNameList(names, listingWords)} ${names.length === 1 ? 'está bloqueado. Desbloqueie-o' : 'estão bloqueados. Desbloqueie-os'} em Camadas.`,
        hidden: 'A seleção está oculta. Mostre-a em Camadas.',
        // Points only to “Camadas”, whereas `lockedGroup` also offers the “Organizar” tab.
        hiddenGroup: (group) => `O grupo “${group}” está oculto. Mostre-o em Camadas.`,
        attached:
          'Cada linha está presa a um objeto não selecionado. Selecione os objetos a que as linhas estão presas ou solte as linhas.',
        attachedLocked:
          'Você não pode mover esta linha porque ela está presa a um objeto bloqueado. Em Camadas, desbloqueie todos os objetos a que a linha está presa.',
        attachedHidden: 'Você não pode mover esta linha porque ela está presa a um objeto oculto.',
      },
    },
  };
};
