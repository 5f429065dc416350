/** Animation: keyframes, effects and transitions, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote, quotedList, labelInSentence, valueWithUnit } from './phrases.ts';

/**
 * Takes no `words`, since none of these texts depends on the system or on shared names. Many
 * messages quote controls by their visible label, such as “Terminar animação”, “Antes do primeiro
 * passo” or “Ao clicar”. Those labels are typed out in each message, so renaming a control means
 * changing the messages that quote it too.
 */
export const animationText: Section<'animation' | 'effects' | 'transitions' | 'enter'> = () => {
  return {
    animation: {
      keyframe: {
        // Names what the keyframe button will do. `initial` is tested first, because an initial
        // value is set (“Definir”) whereas a keyframe is added (“Adicionar”). Both are removed
        // when `where` is “here”, so the same button undoes its own work.
        action: (property, where, initial) => {
          if (initial)
            return `${where === 'here' ? 'Remover' : 'Definir'} valor inicial de ${labelInSentence(property)}`;
          return `${where === 'here' ? 'Remover' : 'Adicionar'} quadro principal de ${labelInSentence(property)}`;
        },
        // Explains the action that `action` names and takes its arguments in the same order, which
        // is why the unused property keeps its place.
        info: (_property, where, initial) => {
          // For an initial value there are just two cases: it exists here and goes away, or it
          // doesn't and the current value is taken over.
          if (initial)
            return where === 'here' ? 'Remove o valor inicial.' : 'Usa o valor atual antes do primeiro passo.';
          if (where === 'here') return 'Remove o quadro principal no cursor de reprodução.';
          // “elsewhere” means that the property already has keyframes at other points, so one more
          // is added. The remaining case is a property without animation, for which this first
          // keyframe starts it.
          return where === 'elsewhere'
            ? 'Adiciona um quadro principal no cursor de reprodução.'
            : 'Anima a propriedade a partir de um quadro principal no cursor de reprodução.';
        },
        // A property that isn't animated has one value for the whole slide, so it can't be edited
        // at a single step. The message sends the user out of animation editing instead.
        constant: (property) =>
          `Para editar ${labelInSentence(property)}, clique em “Terminar animação”. O valor é o mesmo durante todo o slide.`,
        effect: (property, step) =>
          `Não é possível adicionar um quadro principal de ${labelInSentence(property)} porque ${quote(step)} anima o objeto neste passo`,
        // The arguments come as effect, then step, but the sentence names the step first. Swapping
        // them still compiles if both are strings, and produces a wrong message.
        entrance: (property, effect, step) =>
          `Não é possível animar ${labelInSentence(property)} antes de ${quote(step)} porque o efeito ${quote(effect)} desse passo traz o objeto`,
        base: {
          // If the property is animated, the button leads to the place where that happens; if not,
          // it leads to the state before the first step.
          action: (property, animated) =>
            animated
              ? `Mostrar onde ${labelInSentence(property)} é uma propriedade animada`
              : `Selecionar “Antes do primeiro passo” para ${labelInSentence(property)}`,
          // `settable` matters only when the property isn't animated.
          info: (animated, settable) => {
            if (animated)
              return 'Seleciona “Antes do primeiro passo” se a propriedade tiver um valor inicial ou, se não tiver, o primeiro passo com um quadro principal dela.';
            // The advice to set an initial value there is left out when the property can't take
            // one; the selection itself is described the same way.
            return settable
              ? 'Seleciona “Antes do primeiro passo”. Edite a propriedade ali para definir o valor inicial dela.'
              : 'Seleciona “Antes do primeiro passo”.';
          },
        },
      },
      refusals: {
        slideChanged: 'Não foi possível fazer a alteração porque a apresentação ou o slide mudou antes.',
        objectUnavailable: 'O objeto não existe mais, está oculto ou está bloqueado.',
        audioPosition:
          'Para editar a posição do áudio, clique em “Terminar animação”. O volume do áudio pode ser animado.',
        groupGeometry: 'O grupo não tem nada visível para animar.',
        groupResize:
          'Redimensione o grupo mantendo as proporções para mudar a escala dele ou clique em “Terminar animação” para editar o tamanho.',
        connectorAttachments: 'Para editar as ligações do conector, clique em “Terminar animação”.',
        notAnimated: (label) =>
          `Para editar ${labelInSentence(label)}, clique em “Terminar animação”. Esta propriedade não pode ser animada.`,
        // `step` is null when the initial value, not a step, is what hides the change. The advice
        // then points to “Antes do primeiro passo”, as there is no step to name.
        keyedBefore: (property, step) =>
          step === null
            ? `Esta alteração não apareceria aqui porque ${labelInSentence(property)} tem um valor inicial. Selecione “Antes do primeiro passo” para alterá-lo.`
            : `Esta alteração não apareceria aqui porque ${quote(step)} anima ${labelInSentence(property)}. Selecione esse passo para fazer a alteração.`,
        // The same refusal for an object inside the selection, named by `member`. The reason and
        // the place to select are both derived from whether `step` is null, so they can't
        // contradict each other.
        memberKeyedBefore: (property, member, step, locked) => {
          const why =
            step === null
              ? `${labelInSentence(property)} de ${quote(member)} tem um valor inicial`
              : `${quote(step)} anima ${labelInSentence(property)} de ${quote(member)}`;
          // The fixed label carries its own quotation marks, while “esse passo” is a plain
          // description. For that reason `selectToChange` inserts the place as it stands and
          // doesn't quote it.
          const place = step === null ? '“Antes do primeiro passo”' : 'esse passo';
          return `Esta alteração não apareceria aqui porque ${why}. ${selectToChange(place, member, locked)}`;
        },
        // The value here comes from an effect and not from keyframes, so selecting the step isn't
        // enough: the effect must be converted first. `step` can't be null, since an effect
        // belongs to a step.
        effectBefore: (property, member, step, effect, locked) =>
          `Esta alteração não apareceria aqui porque o efeito ${quote(effect)} em ${quote(step)} anima ${labelInSentence(property)} de ${quote(member)}. ${convertToChange(member, locked)}`,
        // The change would show at first and then be replaced once the later step plays. There is
        // no null case as in `keyedBefore`, because an initial value can't come after a step.
        keyedLater: (property, step) =>
          `Esta alteração não apareceria depois que ${quote(step)} anima ${labelInSentence(property)}. Selecione esse passo para fazer a alteração.`,
        // Passes “esse passo” as a fixed place, since a later animation has a step that can be
        // selected.
        memberKeyedLater: (property, member, step, locked) =>
          `Esta alteração não apareceria depois que ${quote(step)} anima ${labelInSentence(property)} de ${quote(member)}. ${selectToChange('esse passo', member, locked)}`,
        effectLater: (property, member, step, effect, locked) =>
          `Esta alteração não apareceria depois que o efeito ${quote(effect)} em ${quote(step)} anima ${labelInSentence(property)} de ${quote(member)}. ${convertToChange(member, locked)}`,
        // The object is named twice so that the second sentence stands as an instruction of its
        // own, saying what to select before converting.
        playedByEffect: (effect, object) =>
          `${quote(effect)} anima ${quote(object)} neste passo. Para animar ${quote(object)} com quadros principais, selecione o objeto e escolha “Converter em quadros principais” na aba Animar.`,
        // Both the step and the object must be selected before converting, because the entrance
        // lies in a later step than the one being edited.
        enteredLater: (effect, object, step) =>
          `${quote(object)} entra mais tarde com o efeito ${quote(effect)} em ${quote(step)}. Para mudar como ele entra, selecione esse passo e ${quote(object)} e escolha “Converter em quadros principais” na aba Animar.`,
        removeInBase: (what) => `Para remover ${labelInSentence(what)}, clique em “Terminar animação”.`,
        selectionMissing: 'A seleção não existe mais, está oculta ou está bloqueada.',
        selectionUnavailable: 'A seleção está oculta ou bloqueada.',
        selectedStepRemoved: 'O passo selecionado foi removido.',
        timingChanged: 'Não foi possível fazer a alteração porque a apresentação ou o passo mudou antes.',
        stepRemovedBeforeTiming: 'Não foi possível fazer a alteração porque o passo foi removido.',
        nothingToLoop: 'Esta propriedade não tem quadros principais no passo para repetir em loop.',
        loopNeedsKeyframes:
          'Um loop precisa de dois quadros principais em tempos diferentes ou de um quadro principal com atraso.',
        notLooping: 'Esta propriedade não está em loop. Defina primeiro “Loop” como “Repetir” ou “Vaivém”.',
        keyframeChanged:
          'Não foi possível fazer a alteração porque um quadro principal foi removido ou alterado antes.',
        exponentialScaleNeedsScale: 'Só os quadros principais de escala podem usar “Escala exponencial”.',
        // `time` is in seconds, as the unit is fixed here. `label` goes in without
        // `labelInSentence`, so it must already suit the middle of a sentence.
        keyframesClash: (label, time) =>
          `Dois quadros principais de ${label} ficariam em ${valueWithUnit(time, 's')}. Afaste um do outro.`,
      },
      paste: {
        stepGone: 'Um passo usado pela animação copiada não existe mais. Copie a animação novamente.',
        // Two whole sentences, because verb, adjectives and pronouns change with the number.
        // Counts other than 1 take the plural.
        lockedOrHidden: (count) =>
          count === 1
            ? 'O objeto selecionado está bloqueado ou oculto. Desbloqueie-o ou mostre-o para colar.'
            : 'Os objetos selecionados estão bloqueados ou ocultos. Desbloqueie-os ou mostre-os para colar.',
        selectAnother: 'Selecione outro objeto em que colar a animação.',
        cannotTake: (objects) => `Não é possível colar a animação copiada em ${quotedList(objects)}.`,
        nothing: 'A animação copiada não tem nada para colar.',
      },
      motionPath: {
        noMove: 'Nenhum movimento deste objeto termina neste momento.',
        noPosition: 'O objeto não tem uma posição para mover neste passo.',
        keyedApart:
          'Os eixos do objeto não se movem juntos neste passo. Coloque os quadros principais deles nos mesmos tempos. Dê a eles os mesmos valores de “Interpolação”, “Atraso” e “Loop”.',
        takenOver:
          'Os eixos do objeto não podem se mover juntos neste passo porque um passo anterior do mesmo clique também move o objeto.',
      },
    },
    effects: {
      enter: {
        appear: 'Aparecer',
        fade: 'Esmaecer',
        rise: 'Subir',
        scale: 'Ampliar',
        blur: 'Entrar em foco',
        draw: 'Desenhar',
        wipe: 'Varredura',
        grow: 'Crescer',
        paragraphs: 'Parágrafo por parágrafo',
        words: 'Palavra por palavra',
        typewriter: 'Máquina de escrever',
      },
      exit: {
        disappear: 'Desaparecer',
        fade: 'Esmaecer',
        sink: 'Descer',
        scale: 'Reduzir',
        blur: 'Sair de foco',
        paragraphs: 'Parágrafo por parágrafo',
        words: 'Palavra por palavra',
        typewriter: 'Máquina de escrever',
      },
      emphasis: { pulse: 'Pulsar', bounce: 'Quicar', blink: 'Piscar', spin: 'Rodopiar' },
      refusals: {
        cannotTake: (object) => `${quote(object)} não pode usar este efeito.`,
        // “Já não” tells the user that the object has gone out of view by this point, while
        // `notVisible` says nothing about earlier.
        alreadyHidden: (object) => `${quote(object)} já não está à vista aqui.`,
        notVisible: (object) => `${quote(object)} não está visível aqui.`,
        // Separates two reasons why an effect would play unseen: the object is hidden, or it is
        // present with 0% opacity. Each names what the effect leaves unchanged.
        staysInvisible: (object, hidden) =>
          hidden
            ? `${quote(object)} não está à vista aqui. Este efeito não mostra o objeto.`
            : `${quote(object)} tem 0% de opacidade aqui. Este efeito não muda a opacidade.`,
        // As with `wipedToNothing`, the object is present but a property reduces it to nothing,
        // and the effect wouldn't alter that property.
        trimmedToNothing: (object) =>
          `O trecho de ${quote(object)} está reduzido a nada aqui. Este efeito não muda o trecho.`,
        wipedToNothing: (object) =>
          `A varredura oculta ${quote(object)} por inteiro aqui. Este efeito não muda a varredura.`,
        // An entrance needs an object that is out of view beforehand, so the text offers two ways
        // to get there: add an exit first, or go to an earlier step.
        alreadyVisible: (object) =>
          `${quote(object)} já está visível aqui. Adicione primeiro uma saída ou selecione um passo anterior.`,
        noChange: (object) => `${quote(object)} não mudaria aqui.`,
        animatesLater: (object) =>
          `${quote(object)} já tem animação em um passo posterior. Selecione esse passo para alterá-la ou adicione o efeito depois dele.`,
        // Used when the object already enters or leaves in other pieces. With “word” and
        // `entering` true, it says “já entra palavra por palavra”.
        otherPieces: (object, step, pieces, entering) => {
          // There is no fallback, so a value of `pieces` without a row would print “undefined”. A
          // new kind of piece needs a row in `PIECE_WORDS`.
          const unit = PIECE_WORDS[pieces];
          // Verb and section change together: “entra” goes with “Entrada”, “sai” with “Saída”.
          return entering
            ? `${quote(object)} já entra ${unit} no passo ${quote(step)}. Para mudar como ele entra, use “Com base em” em Entrada.`
            : `${quote(object)} já sai ${unit} no passo ${quote(step)}. Para mudar como ele sai, use “Com base em” em Saída.`;
        },
      },
    },
    transitions: {
      effects: {
        none: 'Nenhum',
        'cross-dissolve': 'Dissolver',
        'carry-over': 'Transportar',
        push: 'Empurrar',
        scroll: 'Rolar',
        'move-in': 'Deslizar',
        reveal: 'Revelar',
        wipe: 'Varredura',
        zoom: 'Zoom',
        'fade-through-color': 'Esmaecer por cor',
      },
      direction: {
        label: 'Direção',
        left: 'Para a esquerda',
        right: 'Para a direita',
        up: 'Para cima',
        down: 'Para baixo',
        info: 'Em que direção a transição percorre a tela.',
      },
      color: { label: 'Cor', info: 'A cor entre os slides.' },
      interpolation: {
        label: 'Interpolação',
        linear: 'Linear',
        easeIn: 'Início suave',
        easeOut: 'Fim suave',
        easeInOut: 'Pontas suaves',
        info: 'Como a transição acelera e desacelera.',
        scrollInfo:
          'Como a transição acelera e desacelera. Quando as câmeras dos dois slides seguem o mesmo objeto com uma mola, os slides se movem com a câmera.',
      },
      match: {
        label: 'Correspondência',
        object: 'Por objeto',
        word: 'Por palavra',
        character: 'Por caractere',
        info: 'Como muda o texto que está nos dois slides.',
        rows: [
          inputRow('Por objeto', 'Dissolve o texto alterado'),
          inputRow('Por palavra', 'Move as palavras em comum'),
          inputRow('Por caractere', 'Move as letras em comum'),
        ],
      },
      start: {
        label: 'Iniciar transição',
        onClick: 'Ao clicar',
        automatically: 'Automaticamente',
        info: 'Ao clicar ou por conta própria depois dos passos do slide.',
        rows: [
          inputRow('Ao clicar', 'Espera por um clique'),
          inputRow('Automaticamente', 'É reproduzida depois dos passos e do atraso'),
        ],
      },
      videos: {
        awaited: 'Um vídeo espera um clique, e a apresentação também.',
        cutOff: 'O slide avança após o atraso, mesmo com um vídeo em reprodução.',
        // If videos already play by themselves, one setting is enough. Otherwise two must change,
        // here and under “Tipo de apresentação”, so the text says which choice belongs where.
        whole: (isSelfPlaying) =>
          isSelfPlaying
            ? 'Para reproduzir os vídeos até o fim, escolha “Ao clicar”.'
            : 'Para que os vídeos se reproduzam sozinhos e até o fim, escolha “Ao clicar” aqui e “Automática” em “Tipo de apresentação”.',
      },
      delay: {
        label: 'Atraso',
        ariaLabel: 'Atraso da transição (s)',
        info: 'Tempo entre os passos do slide e a transição.',
      },
    },
    enter: {
      pieces: {
        paragraph: 'Parágrafo',
        word: 'Palavra',
        character: 'Caractere',
        'character-and-space': 'Caractere e espaço',
      },
    },
  };
};

/**
 * Ends the refusals about members with what to do next. `locked` is the name of what must be
 * unlocked first, or null; it is separate from `member`, so the two may be different objects.
 */
function selectToChange(place: string, member: string, locked: string | null): string {
  if (locked === null) return `Selecione ${place} e ${quote(member)} para fazer a alteração.`;
  // Unlocking comes first in the sentence because it has to be done before the selection.
  return `Desbloqueie ${quote(locked)} e selecione ${place} e ${quote(member)} para fazer a alteração.`;
}

/**
 * Lower-case forms for the middle of a sentence, unlike the capitalised effect names above. The
 * table is read when `otherPieces` is called, so it may stand below `animationText` as long as no
 * call comes while the module is still loading.
 */
const PIECE_WORDS = {
  paragraph: 'parágrafo por parágrafo',
  word: 'palavra por palavra',
  character: 'caractere por caractere',
};
function convertToChange(member: string, locked: string | null): string {
  // The optional part brings its own comma and space and starts in lower case, so the sentence
  // reads on either way. Without a lock it is “Para fazer a alteração, selecione esse passo e …”.
  const unlock = locked === null ? '' : `desbloqueie ${quote(locked)}, `;
  return `Para fazer a alteração, ${unlock}selecione esse passo e ${quote(member)} e escolha “Converter em quadros principais” na aba Animar.`;
}
