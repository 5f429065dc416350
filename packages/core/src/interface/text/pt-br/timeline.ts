/** The timeline: keyframes, clips, effects and the graph. Names and times come as the panel writes them. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { portugueseCasing } from './casing.ts';
import { labelInSentence } from './phrases.ts';

/**
 * Builds the timeline's text. Objects, properties, times and values reach the function entries as
 * finished pieces, and nothing here rounds a time or adds a unit, so a time passed as “2 s”
 * appears just like that. The entries settle order, punctuation and the case of property names.
 * Mouse and key hints are built with inputRow, and rows that belong to a command with commandRow,
 * which takes the command's id, such as “paste”, in place of a key.
 */
export const timelineText: Section<'timeline'> = (words) => {
  // Used for the three menu items on clips and effects. The hints beside them are ordinary
  // sentences and keep sentence case.
  const { menuCase } = portugueseCasing(words.mac);

  return {
    timeline: {
      label: 'Linha do tempo da animação',
      title: 'Linha do tempo',
      preview: { label: 'Pré-visualizar animação', info: 'Reproduz o passo no canvas.' },
      stop: { label: 'Parar animação', info: 'Para de reproduzir o passo.' },
      goToStart: { label: 'Ir para o início do passo', info: 'Move o cursor de reprodução para 0 s.' },
      playheadTime: {
        label: 'Tempo do cursor de reprodução',
        info: 'Digite um tempo em segundos para mover o cursor de reprodução até ele.',
      },
      onlySelected: {
        label: 'Mostrar só os selecionados',
        info: 'Mostra só as linhas dos objetos selecionados.',
        nothingSelected: 'Selecione um objeto para mostrar só as linhas dele.',
      },
      timeOffset: {
        label: 'Deslocamento de tempo',
        info: 'Os quadros principais selecionados de cada objeto começam este tempo depois dos do objeto anterior. Os do primeiro objeto ficam no lugar.',
      },
      close: {
        label: 'Fechar linha do tempo',
        info: 'Oculta a linha do tempo. “Linha do tempo”, na aba Animar, mostra-a novamente.',
      },
      time: 'Tempo',
      playhead: {
        label: 'Cursor de reprodução da animação',
        title: 'Cursor de reprodução',
        info: 'Arraste para percorrer o passo.',
        rows: [
          inputRow(['shift', 'arrastar'], 'Encaixar nos quadros principais'),
          inputRow('J', 'Quadro principal anterior'),
          inputRow('K', 'Próximo quadro principal'),
          inputRow(words.keyCaps.space, 'Reproduzir ou parar'),
        ],
      },
      // The time is where the repeated part starts, not how long it lasts.
      loopsFrom: (time) => `Em loop a partir de ${time} durante a espera`,
      loopNotPlaying: 'Não é reproduzido',
      stretch: {
        // The article is part of each choice, so the phrase runs on into “da seleção”. Any side
        // other than “start” is treated as the end.
        handle: (side) => `Esticar ${side === 'start' ? 'o início' : 'o fim'} da seleção`,
        title: 'Esticar seleção',
        info: 'Arraste para esticar os quadros principais selecionados.',
      },
      keyframes: {
        title: 'Quadros principais',
        info: 'Arraste para selecionar quadros principais.',
        rows: [inputRow('Arrastar um quadro principal selecionado', 'Mover todos os quadros principais selecionados')],
      },
      // The object stands before the colon and the property after it, where it continues the
      // sentence and so goes through labelInSentence.
      track: (object, property) => `Quadros principais de ${object}: ${labelInSentence(property)}`,
      keyframe: {
        // Here the property keeps its own capital and follows the object without a preposition:
        // “Logo”, “Opacidade” and “1 s” give “Logo Opacidade, 1 s”. The object is included because
        // this text has to identify the keyframe without its row.
        label: (object, property, time) => `${object} ${property}, ${time}`,
        // Leaves the object out and puts the property first, where its capital is right as it
        // stands. With the same values this reads “Opacidade em 1 s”.
        title: (property, time) => `${property} em ${time}`,
        // The property now follows “de” inside a phrase, which is why this variant adapts it with
        // labelInSentence and the two above do not.
        infoTitle: (property) => `Quadro principal de ${labelInSentence(property)}`,
        info: 'Seleciona o quadro principal. O cursor de reprodução vai até ele.',
        rows: [
          commandRow('paste', 'Colar no cursor de reprodução'),
          inputRow(words.secondaryClickStart, words.standard.delete),
        ],
      },
      moveStart: {
        // Describes the point where movement towards a keyframe begins, which a delay can separate
        // from the keyframe before it. The time passed is that starting point, not the keyframe's
        // own time.
        label: (object, property, time) => `${object} ${property}, o movimento começa em ${time}`,
        // Needs neither object nor property, unlike the label above, and so says just when the
        // movement begins.
        title: (time) => `O movimento começa em ${time}`,
        info: 'Arraste para mudar quando o movimento começa.',
      },
      empty: { selection: 'Nenhuma propriedade animada nesta seleção', step: 'Nenhuma propriedade animada ainda' },
      cue: {
        // object and kind are placed side by side with no joining word, so kind has to read
        // naturally straight after the object's name.
        title: (object, kind, time) => `${object} ${kind} em ${time}`,
        info: 'Onde a mídia começa ou um parágrafo aparece.',
      },
      clips: {
        label: 'Ações',
        // The name is quoted after the word “Clipe” here, while the bar's text below begins with
        // the name itself and needs no quotes to set it apart.
        title: (name) => `Clipe “${name}”`,
        info: 'Seleciona o clipe e o modelo dele. A Ação e os tempos do clipe estão na aba Animar.',
        rows: [
          inputRow('Arrastar', 'Movê-lo no tempo'),
          commandRow('delete', words.standard.delete),
          inputRow(words.secondaryClickStart, words.standard.delete),
        ],
        bar: (name, time) => `${name} em ${time}`,
        remove: menuCase(`${words.standard.delete} Clipe`),
      },
      effect: {
        // Follows the clip's pattern: a quoted name in the title, and a bare name with its time in
        // bar. Keeping the two pairs alike lets clips and effects read the same way on the
        // timeline.
        title: (name) => `Efeito “${name}”`,
        info: 'Seleciona o efeito e o objeto dele.',
        rows: [
          inputRow('Arrastar o fim dele', 'Mudar a duração dele'),
          inputRow(words.secondaryClickStart, 'Convertê-lo em quadros principais ou removê-lo'),
        ],
        bar: (name, time) => `${name} em ${time}`,
        convert: menuCase('Converter em Quadros Principais'),
        remove: menuCase('Remover Efeito'),
      },
      interpolation: {
        label: 'Interpolação',
        mixed: 'Misto',
        severalInfo: 'Como os valores chegam aos quadros principais selecionados.',
        discreteInfo: 'O valor salta no quadro principal porque não pode mudar gradualmente.',
        info: 'Como o valor chega a este quadro principal.',
      },
      deleteKeyframes: { label: words.standard.delete },
      graph: {
        label: 'Gráfico',
        info: 'Mostra os valores como curvas.',
        rows: [inputRow(['shift', 'arrastar'], 'Fixar em um eixo'), inputRow('Arrastar uma alça', 'Moldar a curva')],
        mode: {
          label: 'O gráfico mostra',
          info: 'Valor ou velocidade.',
          rows: [
            inputRow('Valor', 'Os valores ao longo do tempo'),
            inputRow('Velocidade', 'A velocidade ao longo do tempo'),
          ],
          value: 'Valor',
          speed: 'Velocidade',
        },
        curves: 'Propriedades no gráfico',
        curve: { title: (name, detail) => `${name} (${detail})`, info: 'Mostra só esta propriedade no gráfico.' },
        area: 'Gráfico da animação',
        // Extends the wording of the track label with a time and a value, since a point on the
        // graph is placed by both. “Logo”, “Opacidade”, “1 s” and “50%” give an ending of “em 1 s,
        // 50%” after the property. The value must arrive formatted, with its unit.
        keyframe: (object, property, time, value) =>
          `Quadro principal de ${object}: ${labelInSentence(property)} em ${time}, ${value}`,
        keyframeInfo: 'Arraste para mudar o valor e o tempo.',
        keyframeRows: [
          inputRow(['shift', 'arrastar'], 'Fixar em um eixo'),
          inputRow(words.secondaryClickStart, words.standard.delete),
        ],
        handle: {
          // Index 0 is the outgoing handle and every other index the incoming one, so the caller's
          // order of handles decides the word. For a keyframe named “Opacidade”, index 0 gives
          // “Alça de saída de Opacidade” and index 1 “Alça de entrada de Opacidade”.
          label: (name, index) => `Alça de ${index === 0 ? 'saída' : 'entrada'} de ${name}`,
          info: 'Arraste para moldar a curva.',
          // A separate entry for the handle at the start of the movement, which is described by
          // its place and takes no index.
          start: (name) => `Alça de ${name} onde o movimento começa`,
        },
        empty:
          'Nenhuma propriedade aqui tem um número para mostrar no gráfico. Os quadros principais de cor, preenchimento, caminho e visibilidade só aparecem nas linhas.',
      },
      keyframeValue: {
        label: 'Valor',
        info: 'O valor que a propriedade atinge neste quadro principal.',
        severalInfo: 'O valor dos quadros principais selecionados.',
      },
      keyframeDelay: { label: 'Atraso', info: 'Tempo antes que o movimento comece.' },
      keyframeTime: { label: 'Tempo', info: 'Quando o quadro principal ocorre no passo, em segundos.' },
      loop: {
        label: 'Loop',
        info: 'O que acontece depois do último quadro principal.',
        rows: [
          inputRow('Repetir', 'Reproduz os quadros principais novamente'),
          inputRow('Vaivém', 'Reproduz os quadros principais para a frente e para trás'),
        ],
        none: 'Nenhum',
        repeat: 'Repetir',
        pingPong: 'Vaivém',
      },
      loopKeyframe: {
        label: 'Loop a partir deste quadro principal',
        info: 'Cada loop começa neste quadro principal, ou onde o movimento dele começa se houver um atraso.',
      },
      exponentialScale: { label: 'Escala exponencial', info: 'Aplica o zoom em um ritmo constante.' },
      back: { label: 'Retorno', info: 'Quanto o movimento recua ou ultrapassa.' },
      elasticAmplitude: {
        label: 'Amplitude',
        ariaLabel: 'Amplitude do elástico',
        info: 'Até onde o movimento balança além do quadro principal.',
      },
      period: {
        label: 'Período',
        placeholder: 'Ajustar',
        info: 'Quanto tempo dura um balanço. Deixe vazio para ajustar ao quadro principal.',
      },
      bounciness: { label: 'Elasticidade', info: 'A que altura cada quique sobe.' },
      springDampingRatio: {
        label: 'Amortecimento',
        info: 'Em 100%, a mola não ultrapassa. Com menos amortecimento, ela ultrapassa mais.',
      },
      response: {
        label: 'Resposta',
        placeholder: 'Ajustar',
        info: 'Com um tempo mais curto, a mola é mais rápida. Deixe vazio para ajustar ao quadro principal.',
      },
    },
  };
};
