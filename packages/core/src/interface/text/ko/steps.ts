/** Steps: their list, what each of them does, when it plays, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { groupedNumber, list, quote, seconds } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean text for animation steps: their list, editing header, spoken summaries,
 * timing controls and the refusals shown when a change can't be made. Summaries are layered, with
 * single action words combined by `actions` and then paired with object names by `parts`. The
 * timing hints and the refusals describe the same rules from two sides, so they have to change
 * together: a delay may be zero but not negative, a duration must be above zero, and a loop must
 * start before its step ends.
 */
export const stepsText: Section<'steps'> = (words) => {
  // `verbs.selection` is followed below by 이 and 을 with no alternative form, so the platform's
  // word for the selection must end in a consonant. A replacement ending in a vowel would break
  // each of those sentences.
  const verbs = platformVerbs(words.mac);
  return {
    steps: {
      list: {
        label: '단계',
        start: {
          name: '첫 단계 전',
          // The first sentence is shared. The second, about editing setting each object's initial
          // values, is added only when the presentation can be edited, since a reader can't act on
          // it.
          info: (readOnly) =>
            readOnly
              ? '청중이 처음 보는 슬라이드를 표시합니다.'
              : '청중이 처음 보는 슬라이드를 표시합니다. 여기에서 편집하면 각 대상체의 초기 값이 설정됩니다.',
        },
        delete: '단계 삭제',
        menu: { delete: '삭제' },
        remove: {
          // Steps can be given names by the user, so the name is quoted to keep it apart from the
          // word for the command.
          label: (step) => `${quote(step)} 삭제`,
          info: '이 단계를 삭제합니다. 대상체는 슬라이드에 유지됩니다.',
        },
        empty: '아직 단계가 없습니다',
        // Tells the user why steps seem to be absent: they are hidden along with their objects.
        // `verbs.isHidden` has to be a full predicate, because it ends the sentence.
        hidden: (count) => `단계 ${groupedNumber(count)}개가 대상체와 함께 ${verbs.isHidden}`,
        unplayed: {
          title: '재생되는 내용 없음',
          name: '아무것도 재생하지 않는 단계',
          info: '발표에서 이 단계를 건너뜁니다.',
        },
        step: {
          // Gives "3단계" for 3, the same text as `name` below. The two are separate entries, so
          // rewording one leaves the other as it was.
          title: (number) => `${groupedNumber(number)}단계`,
          name: (number) => `${groupedNumber(number)}단계`,
          info: (readOnly) => (readOnly ? '클릭하여 단계를 선택합니다.' : '클릭하여 단계를 편집합니다.'),
          rows: [
            inputRow(['option', '↑↓'], '이동'),
            inputRow(verbs.doubleClick, '이름 지정'),
            commandRow('delete', '삭제'),
          ],
        },
      },
      header: {
        // Wording for a numbered step. The state before the first step has no number and uses
        // `animatingStart` instead, so 0 should not be passed here.
        animating: (number) => `${groupedNumber(number)}단계 애니메이션 편집 중`,
        animatingStart: '첫 단계 전 애니메이션 편집 중',
        note: '슬라이드에서 변경한 내용이 이 단계에서 재생됩니다.',
        startNote: '슬라이드에서 변경하면 각 대상체의 초기 값이 설정됩니다.',
        doneAnimating: {
          title: '애니메이션 편집 완료',
          info: '슬라이드 전체로 돌아갑니다. 그곳에서 변경한 내용에는 애니메이션이 적용되지 않습니다.',
        },
        done: { title: '완료', info: '슬라이드 전체로 돌아갑니다.' },
      },
      summary: {
        pause: '일시 정지',
        verbs: {
          appears: '나타남',
          disappears: '사라짐',
          rotates: '회전',
          scales: '스케일',
          comesIntoFocus: '선명해짐',
          blurs: '흐려짐',
          fadesIn: '페이드 인',
          fadesOut: '페이드 아웃',
          fades: '페이드',
          rises: '떠오름',
          sinks: '가라앉음',
          scalesIn: '커지며 나타남',
          scalesOut: '작아지며 사라짐',
          draws: '그려짐',
          arrives: '등장',
          leaves: '퇴장',
          grows: '자라남',
          plays: '재생',
          reveals: '드러남',
          wipesIn: '닦이며 나타남',
          wipesOut: '닦이며 사라짐',
          movesInDepth: '앞뒤로 이동',
          morphs: '모양 변경',
          changesColor: '색상 변경',
          changes: '변경',
          moves: '이동',
          resizes: '크기 조절',
          blinks: '깜박임',
          pulses: '펄스',
          bounces: '바운스',
          spins: '회전 효과',
        },
        // `number` is shown as it comes, so it must already count from 1 for the first paragraph.
        paragraph: (number) => `단락 ${number}`,
        playsAction: (name) => `‘${name}’ 재생`,
        // The parameter hides the outer `verbs` that holds the platform's words. Here it is the
        // list of action words to be joined, such as those in the table above, and the platform
        // verbs can't be reached inside this function.
        actions: (verbs) => list(verbs),
        // A semicolon separates objects, which keeps them apart even when one object's action is
        // itself a list. A title that fades in and a logo that rotates give "제목 페이드 인; 로고 회전". An
        // empty array gives an empty string.
        parts: (parts) => parts.map(({ name, action }) => `${name} ${action}`).join('; '),
      },
      timing: {
        start: {
          label: '시작',
          onClick: '클릭할 때',
          withOthers: '나머지와 함께',
          afterOthers: '나머지 다음에',
          partInfo: `${verbs.selection}이 재생되는 시점입니다.`,
          partRows: [
            inputRow('클릭할 때', '별도의 단계에서 별도의 클릭으로'),
            inputRow('나머지와 함께', '단계의 나머지와 함께'),
            inputRow('나머지 다음에', '별도의 단계에서 나머지가 끝난 후'),
          ],
          withPrevious: '이전 단계와 함께',
          afterPrevious: '이전 단계 다음에',
          info: '클릭할 때, 이전 단계와 함께 또는 이전 단계 다음에 시작합니다.',
          rows: [
            inputRow('이전 단계와 함께', '지연은 이전 단계의 시작부터 계산'),
            inputRow('이전 단계 다음에', '지연은 이전 단계의 끝부터 계산'),
          ],
          afterTransition: '전환 효과 다음에',
          firstInfo: '클릭할 때 또는 전환 효과 다음에 시작합니다.',
        },
        delay: {
          label: '지연',
          partInfo: `${verbs.selection}이 재생되기 전에 기다리는 시간입니다.`,
          info: '선택한 각 단계가 재생되기 전에 기다리는 시간입니다.',
        },
        duration: {
          label: '재생 시간',
          partInfo: `${verbs.selection}이 재생되는 시간입니다.`,
          info: '선택한 각 단계가 재생되는 시간입니다. 각 단계의 키프레임과 효과가 새 길이에 맞게 늘어나거나 줄어듭니다.',
          keptInfo:
            '선택한 각 단계가 재생되는 시간입니다. 액션이 단계의 길이를 정하거나, 단계가 ‘등장’ 아래의 ‘재생 시간’을 사용하는 단락만 등장시키고 마지막 단락이 등장할 때 끝나거나, 새 길이가 잠긴 대상체의 애니메이션을 변경하게 되면 단계의 길이가 유지됩니다.',
          clipInfo: '액션을 한 번 재생하는 데 걸리는 시간입니다. 액션이 이에 맞게 빨라지거나 느려집니다.',
          paragraphs: '각 단락은 ‘등장’ 아래의 ‘재생 시간’을 사용합니다.',
          instant: `이 단계에서 ${verbs.selection}의 모든 동작이 한 순간에 시작하므로 재생 시간에 맞춰 늘릴 것이 없습니다.`,
          clips:
            '선택한 각 단계의 길이는 액션이 정합니다. 액션의 재생 속도를 변경하려면 클립을 선택하고 ‘클립 스케일’을 사용하십시오.',
          kept: '선택한 각 단계의 길이는 액션이나 ‘등장’ 아래의 ‘재생 시간’이 정합니다.',
        },
        alignToPath: { label: '패스에 맞춰 정렬', info: '대상체를 움직이는 방향으로 돌립니다.' },
        makeStraight: { label: '직선으로 만들기', info: '키프레임 사이에서 대상체를 직선으로 이동합니다.' },
        convertToKeyframes: {
          label: '키프레임으로 변환',
          info: `각 효과를 하나씩 편집할 수 있는 키프레임으로 ${verbs.replaces}. 슬라이드는 이전과 똑같이 재생됩니다.`,
          // Conversion has an order: when the object enters again in a later step, that entrance
          // must be converted first, and the text says which step and object to select. The
          // sentence names object, step and effect in that sequence, unlike the parameters, so
          // check the arguments by name when editing.
          entranceLater: (effect, object, step) =>
            `${quote(object)} 대상체는 나중에 ${quote(step)}에서 ${quote(effect)} 효과로 등장합니다. 이 효과를 변환하기 전에 그 단계와 ${quote(object)} 대상체를 선택한 다음 ‘키프레임으로 변환’을 선택하십시오.`,
          // The same ordering rule seen from an exit. `effect` and `step` describe the later
          // entrance that brings the object back, not the exit the user is trying to convert.
          entranceAfter: (effect, object, step) =>
            `${quote(step)}의 ${quote(effect)} 효과가 ${quote(object)} 대상체를 다시 등장시킵니다. 이 퇴장을 변환하기 전에 그 단계와 ${quote(object)} 대상체를 선택한 다음 ‘키프레임으로 변환’을 선택하십시오.`,
        },
        stagger: { label: '시차', info: '한 대상체가 시작하고 다음 대상체가 시작할 때까지의 시간입니다.' },
        order: {
          label: '순서',
          custom: '사용자 설정',
          forward: '앞으로',
          backward: '뒤로',
          'center-to-ends': '가운데에서 양 끝으로',
          info: '먼저 시작하는 대상체입니다.',
        },
        wholeStep: '단계 전체',
        repeat: {
          label: '반복',
          info: '단계가 재생되는 횟수입니다.',
          increase: '재생 횟수 늘리기',
          decrease: '재생 횟수 줄이기',
          shared: '이 단계는 반복할 수 없습니다. 같은 클릭에서 다른 단계가 재생됩니다.',
        },
        loop: {
          label: '루프 시작',
          info: '다음 클릭까지 단계가 이 시간부터 끝까지 루프합니다. 루프하지 않으려면 비워 두십시오.',
          off: '끔',
          paragraphs: '이 단계는 루프할 수 없습니다. 단락만 드러내는 단계입니다.',
          // Shown for a loop start that lies beyond the step's length. Such a loop never plays, so
          // the advice is to clear the field, which turns looping off as the `info` text above
          // explains.
          pastEnd: (time) =>
            `${seconds(time)}부터 시작하는 루프는 재생되지 않습니다. 루프를 제거하려면 시간을 지우십시오.`,
        },
      },
      refusals: {
        startRemoved: '시작을 변경하기 전에 이 단계가 제거되었습니다.',
        // The start must come strictly before the end: for a step of 2 seconds, a loop from 1.5
        // can play, while one from 2 has nothing left to repeat. This refuses a new value, whereas
        // `pastEnd` above describes one already set.
        loopPastEnd: (step, time) =>
          `루프는 단계가 끝나기 전에 시작해야 하므로 ${quote(step)}은(는) ${seconds(time)}부터 루프할 수 없습니다.`,
        // A repeating step has its click to itself. `repeat.shared` above states the same rule
        // from the other direction, refusing repetition when other steps play on that click.
        repeatsBesideOthers: (step) =>
          `${quote(step)}은(는) 반복됩니다. 반복되는 단계는 자체 클릭에서 혼자 재생됩니다.`,
        // An object can't leave and enter at the same moment, so an exit that would start together
        // with an entrance is refused, and the object is named to show which one is in conflict.
        exitWithEntrance: (object) => `${quote(object)} 대상체의 퇴장은 등장과 함께 시작할 수 없습니다.`,
        splitRemoved: `${verbs.selection}을 분리하기 전에 이 단계가 제거되었습니다.`,
        // Splitting is refused while the step repeats or loops, so the text points to the
        // timeline, where the keyframes can be edited without dividing the step. The step name
        // takes 이(가) because its ending varies, while the fixed word for the selection takes 을.
        splitLoops: (step) =>
          `${quote(step)}이(가) 반복되거나 루프하는 동안에는 ${verbs.selection}을 별도의 단계로 분리할 수 없습니다. 타임라인에서 ${verbs.selection}의 키프레임을 편집하십시오.`,
        splitSelection: '대상체를 별도의 단계로 분리하려면 이 단계의 대상체 중 일부만 선택하십시오.',
        beforeClick: '키프레임이 클릭보다 먼저 시작하게 됩니다.',
        sameTime: '두 키프레임이 같은 시간에 놓이게 됩니다. 더 긴 재생 시간을 선택하십시오.',
        delayRemoved: '지연을 변경하기 전에 이 단계가 제거되었습니다.',
        delayNegative: '지연은 음수일 수 없습니다.',
        durationRemoved: '재생 시간을 변경하기 전에 이 단계가 제거되었습니다.',
        durationZero: '재생 시간은 0보다 길어야 합니다.',
        durationParagraphs: '단락이 등장할 시간이 부족합니다. 더 긴 재생 시간을 선택하십시오.',
        staggerRemoved: '시차를 변경하기 전에 이 단계가 제거되었습니다.',
        staggerNegative: '시차는 음수일 수 없습니다.',
        staggerObjects: '시차를 사용하려면 단계에서 두 개 이상의 대상체에 애니메이션이 있어야 합니다.',
      },
    },
  };
};
