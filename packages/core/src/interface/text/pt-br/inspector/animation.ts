/** The inspector for animation: text that arrives and leaves in pieces, and the Animate tab. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { objectNameList } from '../../phrases.ts';
import { counted, listingWords } from '../phrases.ts';

/**
 * Supplies the Brazilian Portuguese wording for text that enters or leaves piece by piece, and for
 * the steps and slide transitions of the animate section. The second type argument makes the
 * section names refer to the inspector part of the interface text. It takes no platform words, so
 * its fixed strings are the same everywhere. The enter and exit sections run closely parallel but
 * are not copies: the effects differ, delivery exists just for entering, and a fade starts with
 * the movement on the way in but ends with it on the way out. The functions in animate choose
 * wording from a count, a flag or names supplied when the text is shown.
 */
export const inspectorAnimationText: Section<
  'textMotion' | 'enter' | 'exit' | 'animate',
  InterfaceText['inspector']
> = () => ({
  textMotion: {
    basedOn: {
      rows: [
        inputRow('Parágrafo', 'Cada parágrafo ou item de lista'),
        inputRow('Palavra', 'Cada palavra'),
        inputRow('Caractere', 'Cada letra ou emoji'),
        inputRow('Caractere e espaço', 'Os espaços também têm a vez deles'),
      ],
    },
    order: {
      rows: [
        inputRow('Para a frente', 'Do primeiro ao último'),
        inputRow('Para trás', 'Do último ao primeiro'),
        inputRow('Do centro às pontas', 'Do meio para fora'),
        inputRow('Das pontas ao centro', 'Das pontas para dentro'),
        inputRow('Aleatória', 'Embaralhada'),
      ],
    },
  },
  enter: {
    title: 'Entrada',
    info: 'Traz o texto por parágrafo, palavra ou caractere.',
    more: {
      label: 'Mais opções de entrada',
      info: 'Mostra ou oculta as opções do visual inicial de cada parte e de como as partes chegam.',
    },
    basedOn: { label: 'Com base em', info: 'O que chega em sequência.', off: 'Desativado' },
    effect: {
      label: 'Efeito',
      info: 'Como cada parte chega.',
      rows: [
        inputRow('Corte', 'Aparece no lugar'),
        inputRow('Esmaecer', 'Surge gradualmente'),
        inputRow('Subir', 'Sobe até o lugar'),
        inputRow('Cair', 'Cai até o lugar'),
        inputRow('Escala', 'Cresce ao chegar'),
        inputRow('Girar', 'Gira até o lugar'),
        inputRow('Desfoque', 'Entra em foco'),
        inputRow('Varredura', 'Surge com uma varredura'),
        inputRow('Personalizado', 'Começa com um visual definido por você'),
      ],
      custom: 'Personalizado',
      effects: {
        cut: 'Corte',
        fade: 'Esmaecer',
        rise: 'Subir',
        drop: 'Cair',
        scale: 'Escala',
        rotate: 'Girar',
        blur: 'Desfoque',
        wipe: 'Varredura',
      },
    },
    delivery: {
      label: 'Sequência',
      info: 'Como os parágrafos chegam.',
      rows: [inputRow('De uma vez', 'Em um só passo'), inputRow('Por parágrafo', 'Um clique por parágrafo')],
      allAtOnce: 'De uma vez',
      byParagraph: 'Por parágrafo',
      duration: { label: 'Duração', info: 'Quanto tempo cada parágrafo leva para chegar.' },
      firstParagraph: {
        label: 'Primeiro parágrafo sem clique',
        info: 'O primeiro parágrafo chega com a caixa de texto ou a forma. Os cliques começam no segundo parágrafo.',
      },
    },
    offsetX: { label: 'Deslocamento X', info: 'Quanto mais à direita cada parte começa, em tamanhos de fonte.' },
    offsetY: { label: 'Deslocamento Y', info: 'Quanto mais abaixo cada parte começa, em tamanhos de fonte.' },
    lookScale: {
      label: 'Escala inicial',
      info: 'A escala com que cada parte começa. Em 0, cada parte cresce do nada.',
    },
    lookRotation: { label: 'Rotação inicial', info: 'O ângulo com que cada parte começa.' },
    lookBlur: { label: 'Desfoque inicial', info: 'O desfoque com que cada parte começa, em tamanhos de fonte.' },
    lookOpacity: { label: 'Opacidade inicial', info: 'A opacidade com que cada parte começa.' },
    lookWipe: {
      label: 'Varredura inicial',
      info: 'Quanto de cada parte aparece no início. Cada parte usa o “Ângulo da varredura” e a “Suavidade da varredura” do objeto.',
    },
    ease: { label: 'Interpolação', info: 'Como cada parte se move até o lugar.' },
    springDampingRatio: {
      label: 'Amortecimento',
      ariaLabel: 'Amortecimento da interpolação da entrada',
      info: 'Em 100%, nenhuma parte ultrapassa o lugar. Com menos amortecimento, cada parte ultrapassa mais.',
    },
    back: {
      label: 'Retorno',
      ariaLabel: 'Retorno da interpolação da entrada',
      info: 'Quanto cada parte recua ou ultrapassa.',
    },
    amplitude: {
      label: 'Amplitude',
      ariaLabel: 'Amplitude da interpolação da entrada',
      info: 'Quanto cada parte oscila.',
    },
    bounciness: {
      label: 'Elasticidade',
      ariaLabel: 'Elasticidade da interpolação da entrada',
      info: 'A que altura cada parte quica.',
    },
    graph: { title: 'Curva de interpolação', info: 'Quanto do movimento cada parte já fez em cada momento.' },
    fade: {
      label: 'Esmaecer',
      info: 'Quanto do movimento o esmaecimento ocupa. Ele começa com o movimento e segue a interpolação dele.',
    },
    order: {
      label: 'Ordem',
      info: 'Que parte chega primeiro.',
      forward: 'Para a frente',
      backward: 'Para trás',
      'center-to-ends': 'Do centro às pontas',
      'ends-to-center': 'Das pontas ao centro',
      random: 'Aleatória',
    },
    seed: { label: 'Semente', info: 'Mude-a para embaralhar de outro jeito.' },
    spread: { label: 'Sobreposição', info: 'Quantas partes se movem ao mesmo tempo. Um valor maior é mais suave.' },
    pause: {
      label: 'Pausa',
      info: 'Quanto tempo o texto espera entre parágrafos que não começam juntos. 1 é o tempo entre o início de uma parte e o da seguinte.',
    },
    progress: { label: 'Progresso', ariaLabel: '% de progresso da entrada', info: 'Quanto do texto já entrou.' },
  },
  exit: {
    title: 'Saída',
    info: 'Retira o texto por parágrafo, palavra ou caractere.',
    more: {
      label: 'Mais opções de saída',
      info: 'Mostra ou oculta as opções do visual final de cada parte e de como as partes saem.',
    },
    basedOn: { label: 'Com base em', info: 'O que sai em sequência.', off: 'Desativado' },
    effect: {
      label: 'Efeito',
      info: 'Como cada parte sai.',
      rows: [
        inputRow('Corte', 'Desaparece no lugar'),
        inputRow('Esmaecer', 'Some gradualmente'),
        inputRow('Descer', 'Desce e some'),
        inputRow('Subir', 'Sobe e some'),
        inputRow('Escala', 'Encolhe até sumir'),
        inputRow('Girar', 'Gira e some'),
        inputRow('Desfoque', 'Sai de foco'),
        inputRow('Personalizado', 'Termina com um visual definido por você'),
      ],
      custom: 'Personalizado',
      effects: {
        cut: 'Corte',
        fade: 'Esmaecer',
        sink: 'Descer',
        rise: 'Subir',
        scale: 'Escala',
        rotate: 'Girar',
        blur: 'Desfoque',
      },
    },
    offsetX: { label: 'Deslocamento X', info: 'Quanto mais à direita cada parte termina, em tamanhos de fonte.' },
    offsetY: { label: 'Deslocamento Y', info: 'Quanto mais abaixo cada parte termina, em tamanhos de fonte.' },
    lookScale: {
      label: 'Escala final',
      info: 'A escala com que cada parte termina. Em 0, cada parte encolhe até sumir.',
    },
    lookRotation: { label: 'Rotação final', info: 'O ângulo com que cada parte termina.' },
    lookBlur: { label: 'Desfoque final', info: 'O desfoque com que cada parte termina, em tamanhos de fonte.' },
    lookOpacity: { label: 'Opacidade final', info: 'A opacidade com que cada parte termina.' },
    lookWipe: {
      label: 'Varredura final',
      info: 'Quanto de cada parte aparece no fim. Cada parte usa o “Ângulo da varredura” e a “Suavidade da varredura” do objeto.',
    },
    ease: { label: 'Interpolação', info: 'Como cada parte se afasta.' },
    springDampingRatio: {
      label: 'Amortecimento',
      ariaLabel: 'Amortecimento da interpolação da saída',
      info: 'Em 100%, nenhuma parte ultrapassa o lugar. Com menos amortecimento, cada parte ultrapassa mais.',
    },
    back: {
      label: 'Retorno',
      ariaLabel: 'Retorno da interpolação da saída',
      info: 'Quanto cada parte recua ou ultrapassa.',
    },
    amplitude: {
      label: 'Amplitude',
      ariaLabel: 'Amplitude da interpolação da saída',
      info: 'Quanto cada parte oscila.',
    },
    bounciness: {
      label: 'Elasticidade',
      ariaLabel: 'Elasticidade da interpolação da saída',
      info: 'A que altura cada parte quica.',
    },
    graph: { title: 'Curva de interpolação', info: 'Quanto do movimento cada parte já fez em cada momento.' },
    fade: {
      label: 'Esmaecer',
      info: 'Quanto do movimento o esmaecimento ocupa. Ele termina com o movimento e segue a interpolação dele.',
    },
    order: {
      label: 'Ordem',
      info: 'Que parte sai primeiro.',
      forward: 'Para a frente',
      backward: 'Para trás',
      'center-to-ends': 'Do centro às pontas',
      'ends-to-center': 'Das pontas ao centro',
      random: 'Aleatória',
    },
    seed: { label: 'Semente', info: 'Mude-a para embaralhar de outro jeito.' },
    spread: { label: 'Sobreposição', info: 'Quantas partes se movem ao mesmo tempo. Um valor maior é mais suave.' },
    pause: {
      label: 'Pausa',
      info: 'Quanto tempo o texto espera entre parágrafos que não começam juntos. 1 é o tempo entre o início de uma parte e o da seguinte.',
    },
    progress: { label: 'Progresso', ariaLabel: '% de progresso da saída', info: 'Quanto da saída já passou.' },
  },
  animate: {
    // Both complete phrases are passed to counted because noun, adjective and verb all change
    // together in Portuguese: “objeto bloqueado foi ignorado” against “objetos bloqueados foram
    // ignorados”. Swapping the noun alone would leave the sentence ungrammatical. Neither phrase
    // contains the number, which is left to counted, and the full stop is added outside the call
    // so that both forms end alike.
    skippedLocked: (count) =>
      `${counted(count, 'objeto bloqueado foi ignorado', 'objetos bloqueados foram ignorados')}.`,
    // Hidden objects get a sentence of their own instead of sharing one with locked objects, since
    // the adjective names the reason for skipping. It follows the same pattern: “oculto foi
    // ignorado” for the singular, “ocultos foram ignorados” for the plural. Each message is a full
    // sentence with its own full stop, so the two can be read independently or one after the
    // other.
    skippedHidden: (count) => `${counted(count, 'objeto oculto foi ignorado', 'objetos ocultos foram ignorados')}.`,
    addEffect: {
      label: 'Adicionar efeito',
      info: 'Adiciona um passo que traz a seleção, chama a atenção para ela ou a retira. Se o passo selecionado tiver um efeito de Entrada ou de Saída na seleção, um novo efeito do mesmo tipo substitui o antigo.',
      rows: {
        pulse: [inputRow('Pulsar', 'Cresce e volta')],
        bounce: [inputRow('Quicar', 'Dá um salto')],
        blink: [inputRow('Piscar', 'Some e reaparece')],
        spin: [inputRow('Rodopiar', 'Dá uma volta')],
        preview: [inputRow('Apontar para um efeito', 'Pré-visualizar')],
      },
    },
    enter: { label: 'Entrada' },
    emphasis: { label: 'Ênfase' },
    exit: { label: 'Saída' },
    action: {
      label: 'Adicionar Ação',
      info: 'Adiciona uma das Ações do modelo 3D ao passo selecionado, na posição do cursor de reprodução. Se nenhum passo estiver selecionado, adiciona um passo que reproduz essa Ação.',
      rows: [inputRow('Apontar para uma Ação', 'Pré-visualizar')],
    },
    clip: {
      action: { label: 'Ação', info: 'A Ação que o clipe reproduz.' },
      start: { label: 'Início do clipe', info: 'Começa a Ação tantos segundos depois do início do passo.' },
      loop: { label: 'Loop', info: 'Reproduz a Ação de novo cada vez que ela termina.' },
      blendIn: { label: 'Transição suave', info: 'Quantos segundos a Ação leva para se fundir com a anterior.' },
      clipScale: {
        label: 'Escala do clipe',
        info: 'Torna a Ação mais lenta ou mais rápida. Em 2, ela é reproduzida com metade da velocidade.',
        stride: 'A velocidade da Ação acompanha a distância que o modelo percorre.',
      },
    },
    steps: 'Passos',
    preview: {
      label: 'Pré-visualizar',
      info: 'Reproduz o passo selecionado no canvas. Se nenhum passo estiver selecionado na lista, reproduz o primeiro passo da seleção, ou o do slide quando nenhum objeto está selecionado.',
      stopInfo: 'Para de reproduzir o passo.',
    },
    timing: { info: 'Os quadros principais do passo aparecem em uma linha do tempo abaixo do canvas.' },
    // Tells apart two reasons for having no step to work on. With true, the slide has steps and
    // the reader is asked to select one in the list. With false, there is nothing to select, so
    // that request would be impossible to follow and the text states instead that no step plays on
    // this slide. The flag must therefore describe whether steps exist, not whether one is
    // selected.
    noStep: (hasSteps) =>
      hasSteps ? 'Selecione primeiro um passo na lista.' : 'Nenhum passo é reproduzido neste slide.',
    addStep: { label: 'Adicionar passo', info: 'Adiciona um passo vazio depois do selecionado, ou no fim.' },
    slideTransition: 'Transição para o próximo slide',
    transitionPreview: {
      label: 'Pré-visualizar transição',
      info: 'Reproduz a transição no canvas.',
      stopInfo: 'Para de reproduzir a transição.',
      skipped: 'A apresentação omite este slide. Nenhuma transição é reproduzida a partir dele.',
      last: 'A apresentação termina depois deste slide. Nenhuma transição é reproduzida a partir dele.',
      none: 'Escolha um efeito para pré-visualizar uma transição para o próximo slide.',
    },
    effect: {
      label: 'Efeito',
      info: 'Como o slide muda para o próximo.',
      rows: [
        inputRow('Transportar', 'Move os objetos em comum para os novos lugares'),
        inputRow('Empurrar, Deslizar ou Revelar', 'Um slide ou os dois cruzam a tela'),
        inputRow('Rolar', 'O primeiro passo do próximo slide começa enquanto os slides se movem'),
        inputRow('Varredura', 'Uma borda descobre o próximo slide'),
        inputRow('Zoom', 'O próximo slide cresce a partir do centro'),
        inputRow('Esmaecer por cor', 'Esmaece até uma cor e depois mostra o próximo slide'),
      ],
      // Appends the marker for the presentation's default to an effect name, so “Zoom” becomes
      // “Zoom (padrão)”. The name is inserted unchanged, which means the caller must pass the
      // Portuguese label, not an internal key. Because the marker follows in brackets, it needs no
      // agreement with the name and works for a single word as well as for “Esmaecer por cor”.
      presentationDefault: (effect) => `${effect} (padrão)`,
      // The full-sentence counterpart of the short marker above: “Zoom” gives “O padrão da
      // apresentação é “Zoom”.” The quotation marks set the effect name apart from the sentence,
      // which matters because several effect names are ordinary verbs, such as “Empurrar” or
      // “Rolar”. It expects the same translated name, without the “(padrão)” suffix, which would
      // say the same thing twice.
      isDefault: (effect) => `O padrão da apresentação é “${effect}”.`,
    },
    duration: { label: 'Duração', ariaLabel: 'Duração (s)', info: 'Quanto tempo a transição leva, em segundos.' },
    carryOver: {
      label: 'Transportar',
      // Chooses between two whole sentences because the demonstrative, the noun and the pronoun
      // all depend on the number: “este objeto” with “a transição o move”, “estes objetos” with
      // “os move”. The count itself is not shown. Anything other than exactly 1 takes the plural,
      // so 0 would too, and the text makes sense just when there is at least one object to carry
      // over.
      info: (count) =>
        count === 1
          ? 'Mostre este objeto desde o início do próximo slide. Assim a transição o move.'
          : 'Mostre estes objetos desde o início do próximo slide. Assim a transição os move.',
      // Takes the names themselves instead of a count, because the message lists the objects and
      // also needs to know how many there are. It explains why they are missing at the end of the
      // transition: they enter on the next slide. An empty array would fall into the plural
      // sentence with no object to speak of, so callers should pass at least one name.
      builtIn: (names) => {
        // The list is built before the choice below because both sentences begin with it. The
        // joining is done by a helper shared outside this language's folder, and listingWords
        // supplies the Portuguese words it needs, so wording changes to the list belong there and
        // not in this function.
        const objects = objectNameList(names, listingWords);
        // Agreement is decided from the length of the array, not from the joined text, since an
        // object name may itself contain a comma or an “e”. One name takes “está visível” and
        // “entra”; two or more take “estão visíveis” and “entram”. Both verbs and the adjective
        // must change together, which is why the sentences are written out in full.
        return names.length === 1
          ? `${objects} não está visível no fim da transição porque entra no próximo slide.`
          : `${objects} não estão visíveis no fim da transição porque entram no próximo slide.`;
      },
      showFromStart: (count) => (count === 1 ? 'Mostrar desde o início' : 'Mostrar todos desde o início'),
    },
  },
});
