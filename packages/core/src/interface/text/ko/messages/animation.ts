/**
 * Animation steps, their keyframes and their cues.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { animationMessages as english } from '../../../../messages/english/animation.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, seconds, groupedNumber } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';
import { stepWords } from './words.ts';

/**
 * Builds the Korean sentences for problems with animation steps, keyframes and cues, as a record
 * of small functions that turn a message's values into finished text. The return type takes its
 * keys from the English catalogue, so a message added here has to exist there too. Nothing is
 * formatted while the record is built; each sentence is made when its entry is called, with shared
 * helpers wording lists, times, numbers and step names. The platform matters in one place, the
 * verb for hiding. Raw values are followed either by a fixed noun such as 대상체, which carries the
 * particle, or by a double form such as 은(는).
 */
export const animationMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // Chosen once per catalogue from the platform flag and then captured by the entries. Only
  // 'animation.keyed-before-entrance' reads it, for the verb in the phrase about showing or hiding
  // an object, so a catalogue built for one platform must not be reused for the other.
  const verbs = platformVerbs(words.mac);
  // Several entries depend on which value is passed where. In 'animation.keyframes-same-time' the
  // keyframe given as next is the one reported to play, so swapping the two would name the wrong
  // winner. In 'animation.repeat-count-limit' a plays value of 1 is written as 한 번, while 3 goes
  // through groupedNumber and gets the counter 번. Entries that put 는 straight after
  // stepWords(step) rely on that phrase ending in a vowel.
  return {
    'animation.path-contour': ({ at }) => `"${at}"은(는) 이동의 시작부터 끝까지 이어지는 윤곽선 하나여야 합니다.`,
    'animation.path-open': ({ at }) => `"${at}"은(는) 세그먼트가 하나 이상 있는 열린 윤곽선이어야 합니다.`,
    'animation.path-ends': ({ at }) => `"${at}"은(는) 이동의 시작인 0 0에서 끝인 1 0까지 이어져야 합니다.`,
    'animation.object-unknown': ({ id }) => `애니메이션이 ${id} 대상체를 가리키지만 슬라이드에 이 대상체가 없습니다.`,
    'animation.parameter': ({ at, parameter }) => `"${at}": "${parameter}"은(는) 애니메이션 매개변수가 아닙니다.`,
    'animation.parameter-type': ({ parameter, type, id }) =>
      `${id} 대상체는 ${type} 유형이어서 "${parameter}" 매개변수에 애니메이션을 적용할 수 없습니다.`,
    'animation.setting-needed': ({ id, key, required = [] }) => {
      // A missing required list defaults to empty and adds nothing. Otherwise the fragment begins
      // with its own space and ends without one, because the next line sets it directly between 키를
      // and the space before the verb. That keeps the spacing single in both cases.
      const along = required.length > 0 ? ` 그 안의 ${list(required.map(quotedId))} 키와 함께` : '';
      // With key "a" and nothing required, the end reads "a" 키를 추가하십시오. With required keys, the
      // phrase naming them comes between 키를 and 추가하십시오, so the reader learns in one sentence that
      // the inner keys must be added together with the outer one.
      return `이 애니메이션을 재생하려면 ${id} 대상체에 "${key}" 키를${along} 추가하십시오.`;
    },
    'animation.point-start': ({ at, parameter }) =>
      `"${at}": "${parameter}"에는 초기 값을 지정할 수 없습니다. 각 부분의 초기 값을 지정하십시오.`,
    'animation.rotation-whole': ({ at }) =>
      `모델, 조명, 그림자 캐처 또는 카메라의 "rotation-mode"가 "quaternion"이면 "${at}"은(는) 쿼터니언 { w, x, y, z }여야 합니다. "rotation-mode"가 없으면 각 축을 "rotation.x", "rotation.y", "rotation.z"로 따로 쓰십시오. 그 밖의 대상체에서 "${at}"은(는) 도 단위의 숫자여야 합니다.`,
    'animation.rotation-number': ({ at }) => `"${at}"에는 도 단위의 숫자만 사용할 수 있습니다.`,
    'animation.keyframe-start': ({ at }) => `"${at}": "begin"은 "time"보다 앞이어야 합니다.`,
    'animation.interrupted-time': ({ at }) => `"${at}": "interrupted.time"은 "time"과 같거나 그보다 뒤여야 합니다.`,
    'animation.path-keyframe': ({ at }) =>
      `"${at}": "motion-path"는 "frame.position", "translation" 또는 "position" 키프레임에만 사용할 수 있습니다.`,
    'animation.exponential-scale-keyframe': ({ at }) =>
      `"${at}": "exponential-scale"은 "scale", "scale.x", "scale.y", "scale.z" 또는 "crop.scale" 키프레임에만 사용할 수 있습니다.`,
    'animation.target-repeated': ({ at }) => `"${at}"에 같은 대상체와 매개변수가 두 번 이상 있습니다.`,
    'animation.id-repeated': ({ at, id }) =>
      `"${at}": "${id}"은(는) 이 단계의 키프레임이나 큐 두 개 이상에 사용된 id입니다.`,
    'animation.curve-keyframes': ({ at }) => `"${at}"에는 키프레임이 하나 이상 필요합니다.`,
    'animation.paragraph-id': ({ at }) => `"${at}"에는 "k3x9a2" 같은 단락 id만 사용할 수 있습니다.`,
    'animation.paths-clash': ({ keyframe, id }) =>
      `"${keyframe}" 키프레임으로 이어지는 "translation" 패스와 "frame.position" 패스가 모두 ${id} 대상체를 진행 방향으로 돌립니다. "frame.position" 패스만 대상체를 돌립니다.`,
    'animation.curves-clash': ({ step, point, axis }) =>
      `${stepWords(step)}에서 "${point}" 전체와 그 일부인 "${axis}"에 모두 애니메이션이 있습니다. "${point}" 애니메이션만 재생됩니다.`,
    'animation.effect-keys': ({ step, id, curve }) =>
      `${stepWords(step)}에 ${id} 대상체의 효과와 "${curve}" 키프레임이 함께 있습니다. 효과만 재생됩니다.`,
    'animation.effect-unseen': ({ id, step }) =>
      `${stepWords(step)}에서 ${id} 대상체의 효과는 재생되지 않습니다. 마스크는 윤곽선만 사용하기 때문입니다. 효과를 제거하십시오.`,
    'animation.keyframes-same-time': ({ keyframe, next, name, step, time }) =>
      `${stepWords(step)}에서 "${name}"의 "${keyframe}" 키프레임과 "${next}" 키프레임이 모두 ${seconds(time)}에 있습니다. "${next}" 키프레임만 재생됩니다.`,
    'animation.repeat-shares-click': ({ step }) =>
      `${stepWords(step)}는 한 번 재생됩니다. "repeat-count"가 있는 단계는 자체 클릭에서 혼자 재생될 때만 반복됩니다.`,
    'animation.exit-joins-entrance': ({ id, step }) =>
      `${id} 대상체의 퇴장은 등장과 함께 시작할 수 없습니다. ${stepWords(step)}의 "start"를 "after-previous"로 설정하십시오.`,
    'animation.keyed-before-entrance': ({ step, id }) =>
      `${stepWords(step)}에서 ${id} 대상체가 효과로 등장하므로 그 단계 앞의 초기 값, 키프레임 또는 단락 큐는 ${id} 대상체를 표시하거나 ${verbs.toHide} 수 없고, 초기 값이 효과에서 나오는 매개변수를 설정할 수도 없습니다. ${id} 대상체의 등장 방식을 바꾸려면 효과 대신 같은 방식으로 재생되는 초기 값과 키프레임을 사용하십시오.`,
    'animation.repeat-count-limit': ({ step, plays, limit }) =>
      `${stepWords(step)}는 ${plays === 1 ? '한 번' : `${groupedNumber(plays)}번`} 재생됩니다. 단계의 실행 시간은 최대 ${groupedNumber(limit)}초입니다.`,
    'animation.loop-start-past-end': ({ step, loopStart }) =>
      `${stepWords(step)}는 ${seconds(loopStart)}부터 루프할 수 없습니다. 루프를 더 일찍 시작하거나 단계에 ${seconds(loopStart)}보다 긴 "min-duration"을 지정하십시오.`,
    'animation.loop-empty': ({ step, name }) =>
      `${stepWords(step)}에서 "${name}"의 루프는 마지막 키프레임에서 시작하므로 아무것도 반복하지 않습니다. "loop-keyframe"을 더 앞의 키프레임으로 설정하십시오.`,
    'cue.not-text': ({ id }) => `${id} 대상체는 텍스트 상자나 도형이 아닙니다.`,
    'cue.no-text': ({ id }) => `${id} 대상체에 텍스트가 없습니다.`,
    'cue.paragraph': ({ id, paragraph }) => `${id} 대상체에 id가 "${paragraph}"인 단락이 없습니다.`,
    'cue.media-type': ({ id }) => `${id} 대상체는 오디오 대상체, 비디오 또는 웹 비디오가 아닙니다.`,
    'cue.not-model': ({ id }) => `${id} 대상체는 모델이나 3D 텍스트가 아닙니다.`,
    'cue.text-stride': ({ id }) =>
      `${id} 대상체는 3D 텍스트입니다. "stride"는 모델의 클립에만 있을 수 있습니다. "stride"를 제거하십시오.`,
    'cue.link-letters-away': ({ action, id }) =>
      `‘${action}’ 액션은 ${id} 대상체의 글자가 제자리에 있지 않은 상태로 끝납니다. 그곳의 글자를 클릭해도 링크가 열리지 않습니다. 글자가 제자리에 있는 상태로 끝나는 액션을 선택하십시오.`,
    'cue.unknown-action': ({ action, id }) =>
      `${id} 대상체의 모델 파일에 그런 액션이 없으므로 ‘${action}’ 클립은 아무것도 재생하지 않습니다. 클립에 다른 액션을 선택하십시오.`,
    'cue.extrusion-action': ({ action, id }) =>
      `VelMora가 ${id} 대상체로 만드는 글자에는 액션이 없으므로 ‘${action}’ 클립은 아무것도 재생하지 않습니다. 클립을 삭제하십시오.`,
  };
};
