/**
 * Edits that can’t be made.
 */
import type { editMessages as english } from '../../../../messages/english/edits.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, measure, seconds, groupedNumber } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';
import { fixedObject, rescaledSubject } from './words.ts';

/**
 * Builds the Korean sentences that explain why an edit, a change of parent, a slide move or a
 * comment was refused, usually with what to do instead. An entry receives the message's values and
 * returns finished text; 'edit.slide-refused' also receives a function that words the nested
 * reason it quotes. Platform differences come from the captured flag and the verbs derived from
 * it. The two word tables below the function are constants initialized after it, which works
 * because they are read only when an entry runs. Fixed particles after a table word or helper
 * result depend on how that word ends.
 */
export const editMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // Supplies the verb for replacing in 'edit.text-not-owned', 'edit.audio-replacement' and
  // 'edit.replace-field'. Two other entries test words.mac themselves, because their wording
  // differs in a verb form or sentence used nowhere else here.
  const verbs = platformVerbs(words.mac);
  // In 'edit.object-beside-kept-words' the destructured words is the id of an object and hides the
  // outer platform words, so words.mac can't be used inside that entry. The rescale entries with a
  // limit take out value and the limit, then hand the remaining fields to rescaledSubject as the
  // subject.
  return {
    'edit.object-locked': ({ id }) => `${id} 대상체가 잠겨 있습니다.`,
    'edit.object-beside-kept-words': ({ id, slide, group, words }) =>
      group
        ? `${id} 대상체는 ${group} 그룹 안에 있고 그 그룹이 이전 레이아웃에서 남은 슬라이드 자체의 텍스트와 파일상 id가 같으므로 슬라이드 ${slide}에서 변경할 수 없습니다. 그 텍스트는 ${words} 대상체로 표시됩니다. 레이아웃이나 마스터에서 ${id} 대상체를 변경하십시오.`
        : `${id} 대상체는 이전 레이아웃에서 남은 슬라이드 자체의 텍스트와 파일상 id가 같으므로 슬라이드 ${slide}에서 변경할 수 없습니다. 그 텍스트는 ${words} 대상체로 표시됩니다. 레이아웃이나 마스터에서 ${id} 대상체를 변경하십시오.`,
    'edit.group-locked': ({ id }) => `${id} 그룹이 잠겨 있습니다.`,
    'edit.slide-refused': ({ slide, reason }, word) => `슬라이드 ${slide}에서는 편집할 수 없습니다. ${word(reason)}`,
    'edit.inherited-words': ({ id, slide }) =>
      `슬라이드 ${slide}의 ${id} 대상체는 테마 자체의 텍스트를 표시합니다. 레이아웃이나 마스터에서 텍스트를 편집하십시오.`,
    'edit.layout-words': ({ id, layout }) =>
      `"${layout}" 슬라이드의 ${id} 대상체는 테마 자체의 텍스트를 표시합니다. 레이아웃이나 마스터에서 텍스트를 편집하십시오.`,
    'edit.text-not-owned': ({ id, slide }) =>
      `슬라이드 ${slide}에 ${id} 텍스트를 표시하는 텍스트 대상체가 없으므로 이 텍스트를 ${verbs.toReplace} 수 없습니다.`,
    'edit.text-changed': () => '일치하는 항목을 찾은 후에 텍스트가 변경되었습니다. 다시 찾으십시오.',
    'edit.words-changed': () => '프레젠테이션이 변경되었습니다. 다시 시도하십시오.',
    'edit.fixed-object-flags': ({ type }) =>
      `${fixedObject(type)}는 ${words.mac ? '가리거나' : '숨기거나'} 잠글 수 없습니다.`,
    'edit.own-object': ({ id }) => `${id} 대상체는 슬라이드 자체의 대상체이므로 재설정할 레이아웃이 없습니다.`,
    'edit.mixed-parenting': () =>
      '모델, 조명, 그림자 캐처 또는 카메라를 다른 대상체와 함께 이동할 때는 VelMora가 대상체의 그룹이나 부모를 변경할 수 없습니다. 모델, 조명, 그림자 캐처 및 카메라를 먼저 이동한 다음 다른 대상체를 따로 이동하십시오.',
    'edit.inherited-dissolve': ({ id }) => `${id} 그룹은 레이아웃이나 마스터에서 왔으므로 그룹화를 해제할 수 없습니다.`,
    'edit.animated-ungroup': ({ id }) =>
      `${id} 그룹에 애니메이션이 있습니다. 그룹화를 해제하기 전에 애니메이션을 제거하십시오.`,
    'edit.styled-ungroup': ({ id, looks }) =>
      `${id} 그룹에 ${list(
        looks.map((look) => GROUP_LOOK_WORDS[look]),
        'disjunction',
      )}가 있는 동안에는 그룹화를 해제할 수 없습니다.`,
    'edit.remove-fixed': ({ type }) =>
      type === 'camera'
        ? '슬라이드에는 항상 카메라가 있습니다. 변경 사항을 되돌리려면 레이아웃으로 재설정하십시오.'
        : '슬라이드에는 항상 월드가 있습니다. 끄려면 강도를 0으로 설정하십시오.',
    'edit.all-locked': ({ action, ids }) =>
      `${list(ids)} 대상체가 잠겨 있어 ${action === 'delete' ? '삭제' : '복제'}할 수 없습니다.`,
    'edit.copy-fixed': ({ type }) => `${fixedObject(type)}는 복사할 수 없습니다. 슬라이드에는 하나만 있습니다.`,
    'edit.copy-too-far': ({ action }) =>
      `VelMora는 슬라이드에서 그렇게 먼 곳에는 ${action === 'paste' ? '붙여넣을' : '복제할'} 수 없습니다.`,
    'edit.reorder-locked': () => '잠긴 대상체끼리는 순서를 변경할 수 없습니다.',
    'edit.newer-slides': ({ ids }) =>
      `이 버전의 VelMora는 슬라이드 ${list(ids)} 복사를 지원하지 않습니다. VelMora를 업데이트한 다음 다시 시도하십시오.`,
    'edit.newer-objects': ({ action, ids }) =>
      `이 버전의 VelMora는 ${list(ids)} 대상체를 ${action === 'copy' ? '복사할' : '복제할'} 수 없습니다. VelMora를 업데이트한 다음 다시 시도하십시오.`,
    'edit.unread-objects-inherited': ({ change, ids }) => {
      // Both outcomes end with this advice. The cure is in the file itself, since the objects
      // can't be read, unlike the next entry, where updating the app is the cure.
      const mend = 'presentation.velc에서 수정한 다음 다시 시도하십시오.';
      // Promotion adds objects to a layout, so the clash lies on other slides that use that
      // layout. It returns early, which leaves only the layout and theme changes for the code
      // below.
      if (change === 'promotion') {
        // The unreadable object here is the one on another slide that shares the id, not the
        // listed objects themselves.
        return `${list(ids)} 대상체는 같은 레이아웃을 사용하는 다른 슬라이드에 id가 같은 대상체가 있고 그 대상체를 읽을 수 없으므로 VelMora가 레이아웃에 추가할 수 없습니다. ${mend}`;
      }
      // Whatever isn't 'layout' is worded as a theme change. The bare noun is enough here because
      // the particle 에 that follows it has one form for both words.
      const changed = change === 'layout' ? '레이아웃' : '테마';
      // Here the listed objects are the unreadable ones. The object particle depends on the final
      // sound, 레이아웃을 but 테마를, so noun and particle are chosen together instead of reusing the bare
      // noun.
      return `${list(ids)} 대상체를 읽을 수 없고 새 ${changed}에 id가 같은 대상체가 있으므로 VelMora가 ${change === 'layout' ? '레이아웃을' : '테마를'} 변경할 수 없습니다. ${mend}`;
    },
    'edit.newer-objects-inherited': ({ change, ids }) => {
      // Shared by both outcomes, as the objects are intact but come from a newer version, so there
      // is nothing to mend in the file.
      const update = 'VelMora를 업데이트한 다음 다시 시도하십시오.';
      // Splits in the same way as 'edit.unread-objects-inherited'; a new kind of change needs a
      // branch in both entries, or it reads as a theme change.
      if (change === 'promotion') {
        // Again the obstacle is the object with the same id on another slide, this time one made
        // in a newer version.
        return `${list(ids)} 대상체는 같은 레이아웃을 사용하는 다른 슬라이드에 id가 같은 대상체가 있고 그 대상체가 더 새로운 버전의 VelMora에서 만들어졌으므로 이 버전의 VelMora가 레이아웃에 추가할 수 없습니다. ${update}`;
      }
      // For a theme change this gives 테마, which the sentence below completes as 새 테마에.
      const changed = change === 'layout' ? '레이아웃' : '테마';
      // Now the listed objects themselves come from the newer version, and the new layout or theme
      // holds objects with their ids.
      return `${list(ids)} 대상체가 더 새로운 버전의 VelMora에서 만들어졌고 새 ${changed}에 id가 같은 대상체가 있으므로 이 버전의 VelMora는 ${change === 'layout' ? '레이아웃을' : '테마를'} 변경할 수 없습니다. ${update}`;
    },
    'edit.import-overlap': ({ slides, sections, comments, settings, frontmatter }) => {
      // Collects the changed parts other than slides in a fixed order, whatever the order of the
      // fields. A falsy flag spreads an empty array and so leaves no gap in the list.
      const others = [
        ...(sections ? ['섹션'] : []),
        ...(comments ? ['주석'] : []),
        ...(settings ? ['프레젠테이션 설정'] : []),
        ...(frontmatter ? ['프런트매터'] : []),
      ];
      // In a mixed list each slide needs its own prefix, or a number could be taken for something
      // else. Slides 2 and 5 with comments become 슬라이드 2, 슬라이드 5 and 주석; without other parts the
      // prefix is written once before 2 and 5. With no slides and no flags the subject would name
      // nothing, so callers need at least one.
      const changed =
        others.length > 0
          ? list([...slides.map((slide) => `슬라이드 ${slide}`), ...others])
          : `슬라이드 ${list(slides)}`;
      // The phrase 에 대한 fits after any ending, so the list may close with a number or a noun.
      return `${changed}에 대한 변경 사항이 폴더뿐 아니라 공유 프레젠테이션에도 있습니다. 공유 프레젠테이션의 변경 사항이 폴더에 반영되면 VelMora가 폴더를 다시 읽습니다.`;
    },
    'edit.no-text': ({ id, slide }) => `슬라이드 ${slide}의 ${id} 대상체에 텍스트가 없습니다.`,
    'edit.placeholder-filled': ({ id, slide }) =>
      `슬라이드 ${slide}의 ${id} 플레이스홀더에 이미지나 비디오가 있습니다. 이미지나 비디오를 제거한 다음 플레이스홀더를 차트나 표로 채우십시오.`,
    'edit.world-position': () => '월드는 모든 방향에서 비추므로 위치가 없습니다.',
    'edit.no-axis-scale': ({ id }) => `${id} 대상체는 축을 따라 스케일할 수 없습니다.`,
    'edit.no-scale': ({ id }) => `${id} 대상체는 스케일할 수 없습니다.`,
    'edit.web-video-rotation': () => '웹 비디오는 회전할 수 없습니다.',
    'edit.not-web-video': ({ id }) => `${id} 대상체는 웹 비디오가 아닙니다.`,
    'edit.not-media': ({ id }) => `${id} 대상체는 이미지, 비디오 또는 오디오 대상체가 아닙니다.`,
    'edit.audio-replacement': () =>
      `오디오는 오디오 파일로만 ${verbs.toReplace} 수 있습니다. 이미지나 비디오는 오디오로 ${verbs.toReplace} 수 없습니다.`,
    'edit.relink-type': () => '파일은 같은 유형의 파일에만 다시 연결할 수 있습니다.',
    'edit.id-taken': ({ at, id }) => `"${at}": "${id}"은(는) 이미 사용 중입니다.`,
    'edit.slide-exists': ({ slide }) => `"${slide}" 슬라이드가 이미 있습니다.`,
    'edit.rescale-limit': ({ value, maximum, ...subject }) =>
      `${rescaledSubject(subject)}이 ${measure(value)}에 이르게 되지만 ${measure(maximum)}보다 클 수 없습니다.`,
    'edit.rescale-overflow': (subject) => `${rescaledSubject(subject)}이 너무 커지게 됩니다.`,
    'edit.group-scale-animated': ({ group, id }) =>
      `${id} 대상체의 애니메이션이 텍스트 스타일을 변경하거나 크기를 재설정하므로 ${group} 그룹을 스케일할 수 없습니다. ${words.mac ? '스케일 없이 그룹의 크기를 조절하려면 Shift를 누른 채로 모서리를 드래그하십시오.' : 'Shift를 누른 채로 모서리를 끌면 스케일 없이 그룹의 크기를 조절할 수 있습니다.'}`,
    'edit.rescale-minimum': ({ value, minimum, ...subject }) =>
      `${rescaledSubject(subject)}이 ${measure(value)}에 이르게 되지만 ${measure(minimum)}보다 작을 수 없습니다.`,
    'edit.keyframe-clash': ({ curve, time }) =>
      `"${curve}"의 두 키프레임이 ${seconds(time)}에 겹칩니다. 서로 떨어뜨리십시오.`,
    'edit.other-presentation': ({ file, shared }) =>
      `파일이 다른 프레젠테이션에 속합니다. 파일의 id는 "${shared}"이(가) 아니라 "${file}"입니다.`,
    'edit.group-depth': ({ maximum }) => `그룹은 ${groupedNumber(maximum)}겹보다 깊게 중첩할 수 없습니다.`,
    'edit.group-two': () => '그룹화하려면 대상체가 두 개 이상 필요합니다.',
    'edit.group-siblings': () => '그룹화하려면 대상체가 모두 같은 그룹 안에 있거나 그룹에 없어야 합니다.',
    'edit.group-parent-cycle': () => '그룹은 자신을 포함할 수 없습니다.',
    'edit.group-membership': ({ maximum }) =>
      `그룹은 ${groupedNumber(maximum)}겹보다 깊게 중첩하거나 자신을 포함할 수 없습니다.`,
    'edit.root-only': ({ type }) => `${ROOT_ONLY_TYPE_WORDS[type]} 그룹에 넣을 수 없습니다.`,
    'edit.not-group': ({ id }) => `${id} 대상체는 그룹이 아닙니다.`,
    'edit.not-table': ({ id }) => `${id} 대상체는 표가 아닙니다.`,
    'edit.table-track-index': ({ axis, at, last }) =>
      `${axis === 'row' ? '행' : '열'} 인덱스 ${groupedNumber(at)}이(가) 범위를 벗어났습니다. 0부터 ${groupedNumber(last)}까지의 인덱스를 사용하십시오.`,
    'edit.table-last-track': ({ axis }) => `표에는 ${axis === 'row' ? '행이' : '열이'} 하나 이상 있어야 합니다.`,
    'edit.empty-group': () => '빈 그룹은 이동하거나 크기를 조절하거나 회전할 수 없습니다.',
    'edit.proportional-group': () => '이 그룹은 비율을 유지해야만 크기를 조절할 수 있습니다.',
    'edit.insert-fixed': ({ at, type }) => {
      // Worded once because the sentence names the object four times.
      const object = fixedObject(type);
      // The particles 는 and 를 are fixed here, so the phrase from fixedObject has to end in a
      // vowel. The value of at is followed by the noun 항목, which takes the particle for it.
      return `"${at}" 항목은 ${object}일 수 없습니다. ${object}는 마스터에 하나만 있습니다. 슬라이드는 "overrides" 아래에서 ${object}를 변경합니다.`;
    },
    'edit.replace-field': () => `${verbs.toReplace} 텍스트에는 필드를 넣을 수 없습니다.`,
    'edit.unclosed-fence': () =>
      '텍스트 때문에 코드 블록이 닫히지 않으므로 VelMora가 이 변경 사항을 적용할 수 없습니다.',
    'edit.text-too-long': ({ limit }) =>
      `VelMora는 이 변경 사항을 적용할 수 없습니다. 대상체의 텍스트 또는 슬라이드의 발표자 메모는 Markdown으로 최대 ${groupedNumber(limit)}자까지 쓸 수 있습니다.`,
    'parent.not-spatial': ({ id }) =>
      `${id} 대상체는 모델, 조명, 그림자 캐처 또는 카메라가 아니므로 3D 대상체와 함께 움직일 수 없습니다.`,
    'parent.invalid-target': ({ id }) => `${id} 대상체는 함께 움직일 수 있는 모델이나 조명이 아닙니다.`,
    'parent.nodes-need-model': () => '함께 움직일 노드는 모델에만 있습니다.',
    'parent.cycle': ({ id, parent }) =>
      `${parent} 대상체가 ${id} 대상체와 함께 움직이므로 ${id} 대상체는 ${parent} 대상체와 함께 움직일 수 없습니다.`,
    'parent.aim': ({ id, parent, model }) => {
      // When the parent is the aiming model itself, the extra sentence would say that the model
      // moves with itself, so it is dropped. Otherwise it starts with a space, as it is set right
      // after the previous period. Parent p and model m give a sentence saying that p moves with
      // m.
      const between = model === parent ? '' : ` ${parent} 대상체가 ${model} 모델과 함께 움직입니다.`;
      // Explains a circle: the model aims at the object, or at something that moves with it, while
      // the wanted parent is that model or moves with it. Either remedy breaks the circle,
      // removing the aim or choosing another parent.
      return `${id} 대상체는 ${parent} 대상체와 함께 움직일 수 없습니다. ${model} 모델이 ${id} 대상체나 ${id} 대상체와 함께 움직이는 대상체를 조준합니다.${between} ${model} 모델에서 ‘조준’을 제거하거나 다른 부모를 선택하십시오.`;
    },
    'parent.no-size': ({ parent }) =>
      `${parent} 대상체는 여기에서 크기가 없으므로 아무것도 함께 움직일 수 없습니다. 크기가 있는 곳에서 다시 시도하십시오.`,
    'parent.too-small': ({ id, parent }) =>
      `${parent} 대상체가 여기에서 너무 작아 ${id} 대상체를 안으로 옮길 수 없습니다. ${parent} 대상체가 더 큰 곳에서 다시 시도하십시오.`,
    'parent.past-range': () =>
      'VelMora는 이 변경 사항을 적용할 수 없습니다. 모든 것을 제자리에 유지하려면 어떤 대상체도 가질 수 없는 크기나 위치를 저장해야 합니다.',
    'parent.too-large': ({ id, parent }) =>
      `${parent} 대상체가 여기에서 너무 커서 ${id} 대상체를 밖으로 옮길 수 없습니다. ${parent} 대상체가 더 작은 곳에서 다시 시도하십시오.`,
    'parent.rig-unreadable': ({ id }) => `VelMora가 ${id} 대상체의 모델 파일에서 노드를 읽을 수 없습니다.`,
    'parent.node-missing': ({ id, node }) => `${id} 대상체에 ‘${node}’ 노드가 없습니다.`,
    'parent.model-arriving': ({ id }) =>
      `${id} 대상체의 모델 파일을 아직 다운로드하는 중입니다. 다운로드된 후에 다시 시도하십시오.`,
    'slides.anchor-section': () => '이웃한 슬라이드는 대상 섹션 안에 있어야 합니다.',
    'slides.first-section': () =>
      '첫 번째 섹션만 제거할 수는 없습니다. 슬라이드와 함께 제거하거나 ‘모든 섹션 제거’를 사용하십시오.',
    'slides.into-section': () => '프레젠테이션에 섹션이 있으면 모든 슬라이드가 섹션 안에 있어야 합니다.',
    'comment.invalid-text': ({ id, reply }) =>
      `${id ? `"${id}" ` : ''}${reply ? '답글' : '주석'}은 비워 둘 수 없으며 줄 바꿈과 탭 외의 제어 문자를 포함할 수 없습니다.`,
    'comment.reopen-to-reply': () => '답글을 달려면 이 스레드를 다시 여십시오.',
    'comment.thread-deleted': () => '이 스레드는 삭제되었습니다.',
    'comment.reply-deleted': () => '이 답글은 삭제되었습니다.',
  };
};

/** Objects that stand outside all groups. */
const ROOT_ONLY_TYPE_WORDS = {
  audio: '오디오 대상체는',
  'web-video': '웹 비디오는',
  model: '모델은',
  light: '조명은',
  'shadow-catcher': '그림자 캐처는',
  floor: '바닥은',
  world: '월드는',
  text: '3D 텍스트는',
};

/** Looks that a group's objects can't take over when the group goes. */
const GROUP_LOOK_WORDS = {
  opacity: '100% 미만의 불투명도',
  blur: '흐림 효과',
  'blend-mode': '‘통과’ 이외의 혼합 모드',
  wipe: '100% 미만의 닦아내기',
  tilt: '기울기',
  repeater: '리피터',
};
