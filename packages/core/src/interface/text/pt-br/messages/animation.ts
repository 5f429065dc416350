/**
 * Animation steps, their keyframes and their cues.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { animationMessages as english } from '../../../../messages/english/animation.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { pluralWord, list, measure, groupedNumber } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Supplies the Portuguese sentences for problems in animation steps, keyframes and cues, keyed by
 * message id. The return type takes its keys from the English catalogue, so the compiler reports
 * an id that is missing here. Calling the function fixes the platform's words, and the catalogue
 * it returns holds one function per id. Each of those receives the details of a single problem as
 * an object and returns finished text, with numbers passed through the formatting helpers where
 * grouping or decimals matter. The sentences are independent of one another and share no state
 * besides the chosen verbs.
 */
export const animationMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // The platform affects a single sentence in this catalogue, the last one, which tells the user
  // to remove a clip. verbs.Delete opens that sentence, so it is the capitalized command and not
  // the participle stem that other catalogues extend with endings.
  const verbs = platformVerbs(words.mac);
  // Straight quotation marks surround keys and values as they are written in the presentation
  // file, and those words stay in English because the user must find them there. Curly ones
  // surround names of Actions. In "animation.setting-needed", an absent "required" counts as empty
  // and removes the whole clause between the commas; two entries give "os" before the list and one
  // gives "o". In "animation.repeat-count-limit", plays of 1 becomes "uma vez", while 3 becomes "3
  // vezes". Times go through measure and are followed by "s", so they must be given in seconds.
  return {
    'animation.path-contour': ({ at }) => `"${at}" deve ser um só contorno, do início ao fim do movimento.`,
    'animation.path-open': ({ at }) => `"${at}" deve ser um contorno aberto com pelo menos um segmento.`,
    'animation.path-ends': ({ at }) => `"${at}" deve ir do início do movimento, em 0 0, até o fim, em 1 0.`,
    'animation.object-unknown': ({ id }) => `A animação menciona ${id}, mas o slide não tem esse objeto.`,
    'animation.parameter': ({ at, parameter }) => `"${at}": "${parameter}" não é um parâmetro de animação.`,
    'animation.parameter-type': ({ parameter, type, id }) =>
      `O parâmetro "${parameter}" não pode ser animado em ${type} ${id}.`,
    'animation.setting-needed': ({ id, key, required = [] }) =>
      `Para reproduzir esta animação, adicione "${key}"${required.length > 0 ? `, com ${pluralWord(required.length, 'o', 'os')} ${list(required.map(quotedId))} dele,` : ''} a ${id}.`,
    'animation.point-start': ({ at, parameter }) =>
      `"${at}": "${parameter}" não pode ter um valor inicial. Defina um para cada uma das partes.`,
    'animation.rotation-whole': ({ at }) =>
      `Para um modelo, uma luz, um captador de sombras ou a câmera, "${at}" deve ser um quaternion { w, x, y, z } quando o "rotation-mode" for "quaternion". Quando um deles não tiver "rotation-mode", escreva cada eixo separadamente, como "rotation.x", "rotation.y" e "rotation.z". Para qualquer outro objeto, "${at}" deve ser um número em graus.`,
    'animation.rotation-number': ({ at }) => `"${at}" deve ser um número em graus.`,
    'animation.keyframe-start': ({ at }) => `"${at}": "begin" deve vir antes de "time".`,
    'animation.interrupted-time': ({ at }) => `"${at}": "interrupted.time" não pode vir antes de "time".`,
    'animation.path-keyframe': ({ at }) =>
      `"${at}": "motion-path" só cabe em um quadro principal de "frame.position", "translation" ou "position".`,
    'animation.exponential-scale-keyframe': ({ at }) =>
      `"${at}": "exponential-scale" só cabe em um quadro principal de "scale", "scale.x", "scale.y", "scale.z" ou "crop.scale".`,
    'animation.target-repeated': ({ at }) => `"${at}" lista o mesmo objeto e parâmetro mais de uma vez.`,
    'animation.id-repeated': ({ at, id }) =>
      `"${at}": "${id}" é o id de mais de um quadro principal ou deixa do passo.`,
    'animation.curve-keyframes': ({ at }) => `"${at}" precisa de pelo menos um quadro principal.`,
    'animation.paragraph-id': ({ at }) => `"${at}" deve ser um id de parágrafo, como "k3x9a2".`,
    'animation.paths-clash': ({ keyframe, id }) =>
      `O caminho de "translation" até o quadro principal "${keyframe}" e um caminho de "frame.position" giram ${id} para acompanhar a direção. Só o caminho de "frame.position" o gira.`,
    'animation.curves-clash': ({ step, point, axis }) =>
      `O passo ${step} anima "${point}" e a parte "${axis}" dele. Só "${point}" é reproduzido.`,
    'animation.effect-keys': ({ step, id, curve }) =>
      `O passo ${step} tem um efeito em ${id} e quadros principais para "${curve}". Só o efeito é reproduzido.`,
    'animation.effect-unseen': ({ id, step }) =>
      `O efeito em ${id} no passo ${step} não reproduz nada porque uma máscara usa apenas o contorno dele. Remova o efeito.`,
    'animation.keyframes-same-time': ({ keyframe, next, name, step, time }) =>
      `Os quadros principais "${keyframe}" e "${next}" de "${name}" no passo ${step} estão ambos em ${measure(time)} s. Só "${next}" é reproduzido.`,
    'animation.repeat-shares-click': ({ step }) =>
      `O passo ${step} é reproduzido uma vez. Um passo com "repeat-count" só se repete quando é reproduzido sozinho no clique dele.`,
    'animation.exit-joins-entrance': ({ id, step }) =>
      `${id} não pode começar a saída junto com a entrada. Defina o "start" do passo ${step} como "after-previous".`,
    'animation.keyed-before-entrance': ({ step, id }) =>
      `Como o passo ${step} traz ${id} com um efeito, nenhum valor inicial, quadro principal ou deixa de parágrafo antes desse passo pode mostrar ou ocultar ${id} nem definir um parâmetro cujo valor inicial venha do efeito. Para mudar a forma como ${id} entra, substitua o efeito por valores iniciais e quadros principais que façam o mesmo.`,
    'animation.repeat-count-limit': ({ step, plays, limit }) =>
      `O passo ${step} é reproduzido ${plays === 1 ? 'uma vez' : `${groupedNumber(plays)} vezes`}. Um passo dura no máximo ${groupedNumber(limit)} segundos.`,
    'animation.loop-start-past-end': ({ step, loopStart }) =>
      `O passo ${step} não pode fazer loop a partir de ${measure(loopStart)} s. Comece o loop antes ou dê ao passo um "min-duration" maior que ${measure(loopStart)} s.`,
    'animation.loop-empty': ({ step, name }) =>
      `O loop de "${name}" no passo ${step} não repete nada, porque começa no último quadro principal. Indique em "loop-keyframe" um anterior.`,
    'cue.not-text': ({ id }) => `${id} não é uma caixa de texto nem uma forma.`,
    'cue.no-text': ({ id }) => `${id} não tem texto.`,
    'cue.paragraph': ({ id, paragraph }) => `${id} não tem um parágrafo com o id "${paragraph}".`,
    'cue.media-type': ({ id }) => `${id} não é um objeto de áudio, um vídeo nem um vídeo da web.`,
    'cue.not-model': ({ id }) => `${id} não é um modelo nem um texto 3D.`,
    'cue.text-stride': ({ id }) => `${id} é um texto 3D. Só o clipe de um modelo pode ter "stride". Remova o "stride".`,
    'cue.link-letters-away': ({ action, id }) =>
      `“${action}” termina com as letras de ${id} fora do lugar. Clicar nas letras ali não abre o link. Escolha uma Ação que termine com as letras no lugar.`,
    'cue.unknown-action': ({ action, id }) =>
      `O clipe “${action}” não reproduz nada porque o arquivo de modelo de ${id} não tem essa Ação. Escolha outra Ação para o clipe.`,
    'cue.extrusion-action': ({ action, id }) =>
      `O clipe “${action}” não reproduz nada porque as letras que o VelMora constrói para ${id} não têm Ações. ${verbs.Delete} o clipe.`,
  };
};
