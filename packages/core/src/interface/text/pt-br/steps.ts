/** Steps: their list, what each of them does, when it plays, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { platformVerbs } from './platform-words.ts';
import { quote, list, valueWithUnit } from './phrases.ts';
import { capitalize } from '../../../messages/english/words.ts';

/**
 * Builds the texts for the step list, the editing header, the spoken-style summaries, the timing
 * controls and the refusals. Names of steps, objects and effects mostly go through `quote`, and
 * times through `valueWithUnit`, so both look alike across the sections. The summary entries are
 * small pieces meant to be combined: a verb follows a name, and `parts` strings such pairs
 * together. The refusals each explain why one change was not made, often with what to do instead.
 */
export const stepsText: Section<'steps'> = (words) => {
  // Used for `deletes`, the third-person form that describes what a button does. It comes in lower
  // case, hence the `capitalize` where it opens a sentence.
  const verbs = platformVerbs(words.mac);
  return {
    steps: {
      list: {
        label: 'Passos',
        start: {
          name: 'Antes do primeiro passo',
          // A reader who cannot edit gets only the first sentence, because the second explains
          // what edits made here would do.
          info: (readOnly) =>
            readOnly
              ? 'Mostra o slide como o público o vê primeiro.'
              : 'Mostra o slide como o público o vê primeiro. As edições feitas aqui definem os valores iniciais de cada objeto.',
        },
        delete: `${words.standard.delete} passo`,
        menu: { delete: words.standard.delete },
        remove: {
          // The label uses the button word with the step's quoted name, while `info` below needs
          // the conjugated verb, so the two come from different sources.
          label: (step) => `${words.standard.delete} ${quote(step)}`,
          info: `${capitalize(verbs.deletes)} este passo. Os objetos dele continuam no slide.`,
        },
        empty: 'Nenhum passo ainda',
        // The possessive changes along with the verb: one step has "os objetos dele", several have
        // "os objetos deles". That is why the branches are whole sentences.
        hidden: (count) =>
          count === 1
            ? '1 passo está oculto com os objetos dele'
            : `${count} passos estão ocultos com os objetos deles`,
        unplayed: {
          title: 'Não reproduz nada',
          name: 'o passo que não reproduz nada',
          info: 'A apresentação ignora este passo.',
        },
        step: {
          // The capitalized form for standing alone, as in "Passo 3". `name` gives "passo 3" for
          // use within a sentence.
          title: (number) => `Passo ${number}`,
          // Has no article, so the sentence around it has to supply one if it needs it.
          name: (number) => `passo ${number}`,
          // The click is the same, but a read-only presentation promises selection only, not
          // editing.
          info: (readOnly) => (readOnly ? 'Clique para selecionar o passo.' : 'Clique para editar o passo.'),
          rows: [
            inputRow(['option', '↑↓'], 'Movê-lo'),
            inputRow('Clicar duas vezes', 'Dar um nome a ele'),
            commandRow('delete', words.standard.delete),
          ],
        },
      },
      header: {
        // The state before the first step has no number, so it has its own text in
        // `animatingStart` instead of passing 0 here.
        animating: (number) => `Animando o passo ${number}`,
        animatingStart: 'Animando antes do primeiro passo',
        note: 'As alterações que você faz no slide são reproduzidas neste passo.',
        startNote: 'As alterações que você faz no slide definem os valores iniciais de cada objeto.',
        doneAnimating: {
          title: 'Terminar animação',
          info: 'Volta ao slide inteiro. As alterações que você faz ali não são animadas.',
        },
        done: { title: 'Concluído', info: 'Volta ao slide inteiro.' },
      },
      summary: {
        pause: 'Pausa',
        verbs: {
          appears: 'aparece',
          disappears: 'desaparece',
          rotates: 'gira',
          scales: 'muda de escala',
          comesIntoFocus: 'entra em foco',
          blurs: 'desfoca',
          fadesIn: 'surge aos poucos',
          fadesOut: 'some aos poucos',
          fades: 'muda de opacidade',
          rises: 'sobe',
          sinks: 'desce',
          scalesIn: 'é ampliado',
          scalesOut: 'é reduzido',
          draws: 'é desenhado',
          arrives: 'chega',
          leaves: 'sai',
          grows: 'cresce',
          plays: 'é reproduzido',
          reveals: 'revela',
          wipesIn: 'surge com uma varredura',
          wipesOut: 'some com uma varredura',
          movesInDepth: 'se move em profundidade',
          morphs: 'muda de forma',
          changesColor: 'muda de cor',
          changes: 'muda',
          moves: 'se move',
          resizes: 'muda de tamanho',
          blinks: 'pisca',
          pulses: 'pulsa',
          bounces: 'quica',
          spins: 'rodopia',
        },
        // Lower case because it takes the place of an object's name inside a summary. The number
        // is printed unchanged, so counting from 1 is up to the caller.
        paragraph: (number) => `parágrafo ${number}`,
        // Starts with a verb in the third person, like the entries of `verbs` above, so it can
        // follow an object's name in the same way.
        playsAction: (name) => `reproduz “${name}”`,
        // This `verbs` parameter hides the platform `verbs` declared at the top; here it is the
        // list of actions of one object. They are joined into a single phrase that can serve as
        // the `action` of a part.
        actions: (verbs) => list(verbs),
        // Each part reads as name plus action, so the action must be a verb phrase in the third
        // person singular. "Título" with "surge aos poucos" and "Logo" with "gira" give "Título
        // surge aos poucos; Logo gira". The semicolon keeps objects apart even if an action
        // contains commas. An empty list gives an empty string.
        parts: (parts) => parts.map(({ name, action }) => `${name} ${action}`).join('; '),
      },
      timing: {
        start: {
          label: 'Início',
          onClick: 'Ao clicar',
          withOthers: 'Com os outros',
          afterOthers: 'Depois dos outros',
          partInfo: 'Quando a seleção é reproduzida.',
          partRows: [
            inputRow('Ao clicar', 'Em um passo próprio, com um clique próprio'),
            inputRow('Com os outros', 'Com o resto do passo'),
            inputRow('Depois dos outros', 'Em um passo próprio, depois que o resto termina'),
          ],
          withPrevious: 'Com o passo anterior',
          afterPrevious: 'Depois do passo anterior',
          info: 'Ao clicar, com o passo anterior ou depois dele.',
          rows: [
            inputRow('Com o passo anterior', 'O atraso conta a partir do início dele'),
            inputRow('Depois do passo anterior', 'O atraso conta a partir do fim dele'),
          ],
          afterTransition: 'Depois da transição',
          firstInfo: 'Ao clicar ou depois da transição.',
        },
        delay: {
          label: 'Atraso',
          partInfo: 'Quanto tempo a seleção espera antes de ser reproduzida.',
          info: 'Quanto tempo cada passo selecionado espera antes de ser reproduzido.',
        },
        duration: {
          label: 'Duração',
          partInfo: 'Quanto tempo dura a reprodução da seleção.',
          info: 'Quanto tempo dura cada passo selecionado. Os quadros principais e os efeitos de cada passo se esticam para a nova duração.',
          keptInfo:
            'Quanto tempo dura cada passo selecionado. Um passo mantém a duração quando ela é definida pelas Ações dele, quando ele só traz parágrafos que usam a “Duração” de “Entrada” e termina com a chegada do último, ou quando a nova duração mudaria a animação de um objeto bloqueado.',
          clipInfo:
            'Quanto tempo a Ação leva para ser reproduzida uma vez. Ela fica mais rápida ou mais lenta para caber.',
          paragraphs: 'Cada parágrafo usa a “Duração” de “Entrada”.',
          instant:
            'A duração não tem nada para esticar porque tudo o que a seleção faz neste passo começa no mesmo momento.',
          clips:
            'A duração de cada passo selecionado é definida pelas Ações dele. Para mudar a velocidade de uma Ação, selecione o clipe dela e use “Escala do clipe”.',
          kept: 'A duração de cada passo selecionado é definida pelas Ações dele ou pela “Duração” de “Entrada”.',
        },
        alignToPath: {
          label: 'Alinhar ao caminho',
          info: 'Gira o objeto para que ele aponte na direção do movimento.',
        },
        makeStraight: { label: 'Tornar reto', info: 'Move o objeto em linhas retas entre os quadros principais dele.' },
        convertToKeyframes: {
          label: 'Converter em quadros principais',
          info: 'Substitui cada efeito por quadros principais que você pode editar um a um. O slide é reproduzido como antes.',
          // Explains why an entrance effect must wait: the same object enters again in a later
          // step, and that one has to be converted first. The object is named again in the
          // instruction because the user must select both it and the step. The sentence uses the
          // arguments in a different order from the parameters, so check which is which when
          // editing.
          entranceLater: (effect, object, step) =>
            `${quote(object)} entra mais tarde com o efeito ${quote(effect)} em ${quote(step)}. Antes de converter este efeito, selecione esse passo e ${quote(object)} e escolha “Converter em quadros principais”.`,
          // The matching case for an exit: a later effect brings the object back, so that effect
          // is to be converted before this exit. Here `effect` and `step` come from the entrance
          // that has to be handled first, not from the exit being converted.
          entranceAfter: (effect, object, step) =>
            `O efeito ${quote(effect)} em ${quote(step)} traz ${quote(object)} de volta. Antes de converter esta saída, selecione esse passo e ${quote(object)} e escolha “Converter em quadros principais”.`,
        },
        stagger: { label: 'Defasagem', info: 'Tempo entre o início de um objeto e o do seguinte.' },
        order: {
          label: 'Ordem',
          custom: 'Personalizada',
          forward: 'Para a frente',
          backward: 'Para trás',
          'center-to-ends': 'Do centro às pontas',
          info: 'Que objeto começa primeiro.',
        },
        wholeStep: 'Passo inteiro',
        repeat: {
          label: 'Repetir',
          info: 'Quantas vezes o passo é reproduzido.',
          increase: 'Reproduzir mais vezes',
          decrease: 'Reproduzir menos vezes',
          shared: 'Este passo não pode se repetir. Outro passo é reproduzido no mesmo clique.',
        },
        loop: {
          label: 'Início do loop',
          info: 'O passo se repete em loop deste momento até o fim, até o próximo clique. Deixe vazio para não ter loop.',
          off: 'Desativado',
          paragraphs: 'Este passo não pode se repetir em loop. Ele só revela parágrafos.',
          // Describes a loop start that is already set but lies beyond the step's end, so it has
          // no effect. The cure is to clear the field, which `info` above describes as having no
          // loop. `refusals.loopPastEnd` is worded for a change that is turned down.
          pastEnd: (time) =>
            `O loop a partir de ${valueWithUnit(time, 's')} não é reproduzido. Limpe o tempo para remover o loop.`,
        },
      },
      refusals: {
        startRemoved: 'Este passo foi removido antes que o início dele pudesse mudar.',
        // States the rule that a loop must start before the step ends: for a step of 2 s, a start
        // at 3 s does not fit. The step is quoted by name because the message may be read away
        // from its row.
        loopPastEnd: (step, time) =>
          `${quote(step)} não pode se repetir em loop a partir de ${valueWithUnit(time, 's')} porque um loop deve começar antes do fim do passo.`,
        // Names the step that repeats as the obstacle. `repeat.shared` covers the opposite
        // approach, where a step cannot be made to repeat because another one plays on the same
        // click.
        repeatsBesideOthers: (step) =>
          `${quote(step)} se repete. Um passo que se repete é reproduzido sozinho no clique dele.`,
        // An object cannot begin to leave at the moment it enters, so the message names the object
        // and not the step.
        exitWithEntrance: (object) => `A saída de ${quote(object)} não pode começar com a entrada.`,
        splitRemoved: 'Este passo foi removido antes que a seleção pudesse sair dele.',
        // One message for both repeating and looping, since either one blocks the split. It points
        // to the timeline as the way that remains, where the keyframes of the selection can be
        // edited without giving it a step of its own.
        splitLoops: (step) =>
          `A seleção não pode ter um passo próprio enquanto ${quote(step)} se repete ou está em loop. Edite os quadros principais da seleção na linha do tempo.`,
        splitSelection: 'Para dar um passo próprio a objetos, selecione alguns dos objetos deste passo, mas não todos.',
        beforeClick: 'Um quadro principal começaria antes do clique.',
        sameTime: 'Dois quadros principais ficariam no mesmo momento. Escolha uma duração maior.',
        delayRemoved: 'Este passo foi removido antes que o atraso dele pudesse mudar.',
        delayNegative: 'O atraso não pode ser negativo.',
        durationRemoved: 'Este passo foi removido antes que a duração dele pudesse mudar.',
        durationZero: 'A duração deve ser maior que zero.',
        durationParagraphs: 'Os parágrafos não teriam tempo de chegar. Escolha uma duração maior.',
        staggerRemoved: 'Este passo foi removido antes que a defasagem dele pudesse mudar.',
        staggerNegative: 'A defasagem não pode ser negativa.',
        staggerObjects: 'A defasagem precisa de um passo que anime dois ou mais objetos.',
      },
    },
  };
};
