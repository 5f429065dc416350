/** Animation: keyframes, effects and transitions, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote, seconds, quotedList } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Builds the Korean strings for keyframes, object effects, slide transitions and the pieces in
 * which text enters. Much of it explains why an edit can't be made or wouldn't show, and the
 * functions choose their wording from where the playhead is, which step is in the way and whether
 * an object is locked. Refusals that end in a way out share two helpers at the bottom:
 * `selectToChange` for values set by keyframes and `convertToChange` for values set by an effect.
 * Both expect to follow a finished sentence. Platform words for hiding, the window and the
 * selection are settled when the builder runs.
 */
export const animationText: Section<'animation' | 'effects' | 'transitions' | 'enter'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    animation: {
      keyframe: {
        // `where` tells where the property has a keyframe in relation to the playhead. Only `here`
        // turns the command into a removal; any other value offers to add. With `initial` set, the
        // same choice is made about the initial value instead.
        action: (property, where, initial) => {
          if (initial) return `${property} 초기 값 ${where === 'here' ? '제거' : '설정'}`;
          return `${property} 키프레임 ${where === 'here' ? '제거' : '추가'}`;
        },
        // Separates three cases where `action` needs two: a keyframe at the playhead is removed,
        // one elsewhere means another is added, and otherwise the new keyframe is what starts the
        // animation. `initial` is tested first because the time before the first step has no
        // keyframes to speak of. The property is accepted but not used.
        info: (_property, where, initial) => {
          if (initial) return where === 'here' ? '초기 값을 제거합니다.' : '첫 단계 전에 현재 값을 사용합니다.';
          if (where === 'here') return '재생헤드 위치의 키프레임을 제거합니다.';
          return where === 'elsewhere'
            ? '재생헤드 위치에 키프레임을 추가합니다.'
            : '재생헤드 위치의 키프레임부터 애니메이션을 적용합니다.';
        },
        constant: (property) =>
          `${property} 값을 편집하려면 ‘애니메이션 편집 완료’를 클릭하십시오. 슬라이드 전체에서 그대로 유지됩니다.`,
        effect: (property, step) =>
          `이 단계에서 ${quote(step)} 효과가 대상체에 애니메이션을 적용하므로 ${property} 키프레임을 추가할 수 없습니다`,
        entrance: (property, effect, step) =>
          `${quote(step)}에서 ${quote(effect)} 효과가 대상체를 등장시키므로 그 전에는 ${property} 값에 애니메이션을 적용할 수 없습니다`,
        base: {
          // For a property that is already animated the button leads to where that happens.
          // Otherwise it leads to the time before the first step.
          action: (property, animated) =>
            animated ? `${property} 값에 애니메이션이 있는 곳 표시` : `${property} 값을 위해 ‘첫 단계 전’ 선택`,
          // `settable` matters only when the property isn't animated. It adds the hint that an
          // initial value can be set there, which would mislead for a property that can't take
          // one.
          info: (animated, settable) => {
            if (animated)
              return '속성에 초기 값이 있으면 ‘첫 단계 전’을, 없으면 그 속성의 키프레임이 있는 첫 단계를 선택합니다.';
            return settable
              ? '‘첫 단계 전’을 선택합니다. 초기 값을 설정하려면 그곳에서 속성을 편집하십시오.'
              : '‘첫 단계 전’을 선택합니다.';
          },
        },
      },
      refusals: {
        slideChanged: '프레젠테이션이나 슬라이드가 먼저 변경되어 변경 사항을 적용할 수 없습니다.',
        objectUnavailable: `대상체가 없거나 ${words.mac ? '가려져' : '숨겨져'} 있거나 잠겨 있습니다.`,
        audioPosition:
          '오디오 위치를 편집하려면 ‘애니메이션 편집 완료’를 클릭하십시오. 오디오 볼륨에는 애니메이션을 적용할 수 있습니다.',
        groupGeometry: '그룹에 애니메이션을 적용할 보이는 대상체가 없습니다.',
        groupResize:
          '그룹을 스케일하려면 비율을 유지하며 크기를 조절하십시오. 크기만 편집하려면 ‘애니메이션 편집 완료’를 클릭하십시오.',
        connectorAttachments: '연결선의 연결을 편집하려면 ‘애니메이션 편집 완료’를 클릭하십시오.',
        notAnimated: (label) =>
          `${label} 값을 편집하려면 ‘애니메이션 편집 완료’를 클릭하십시오. 이 속성에는 애니메이션을 적용할 수 없습니다.`,
        // A null `step` means the blocking value is the initial one, set before any step, so the
        // reader is sent to ‘첫 단계 전’. Otherwise the step named in the reason is the one to select.
        keyedBefore: (property, step) =>
          step === null
            ? `${property} 값에 초기 값이 있으므로 이 변경 사항이 여기에 표시되지 않습니다. 변경하려면 ‘첫 단계 전’을 선택하십시오.`
            : `${quote(step)}에서 ${property} 값에 애니메이션을 적용하므로 이 변경 사항이 여기에 표시되지 않습니다. 변경하려면 그 단계를 선택하십시오.`,
        memberKeyedBefore: (property, member, step, locked) => {
          // Ends in the connective 므로 and not in a full stop, because the return line continues
          // the same sentence with what doesn't show.
          const why =
            step === null
              ? `${quote(member)} 대상체의 ${property} 값에 초기 값이 있으므로`
              : `${quote(step)}에서 ${quote(member)} 대상체의 ${property} 값에 애니메이션을 적용하므로`;
          // The particle for "and" is part of the value, since its form follows the word before
          // it: 전 ends in a consonant and takes 과, while 단계 ends in a vowel and takes 와.
          // `selectToChange` can then put the object's name straight after it.
          const place = step === null ? '‘첫 단계 전’과' : '그 단계와';
          return `${why} 이 변경 사항이 여기에 표시되지 않습니다. ${selectToChange(place, member, locked)}`;
        },
        // The value comes from an effect here, so selecting the step isn't enough: the advice is
        // to convert the effect to keyframes. That is why this uses `convertToChange` where
        // `memberKeyedBefore` uses `selectToChange`.
        effectBefore: (property, member, step, effect, locked) =>
          `${quote(step)}의 ${quote(effect)} 효과가 ${quote(member)} 대상체의 ${property} 값에 애니메이션을 적용하므로 이 변경 사항이 여기에 표시되지 않습니다. ${convertToChange(member, locked)}`,
        keyedLater: (property, step) =>
          `${quote(step)}에서 ${property} 값에 애니메이션을 적용한 후에는 이 변경 사항이 표시되지 않습니다. 변경하려면 그 단계를 선택하십시오.`,
        // Passes the step wording directly, with no case for the time before the first step,
        // because something that takes over later is by nature a step.
        memberKeyedLater: (property, member, step, locked) =>
          `${quote(step)}에서 ${quote(member)} 대상체의 ${property} 값에 애니메이션을 적용한 후에는 이 변경 사항이 표시되지 않습니다. ${selectToChange('그 단계와', member, locked)}`,
        // The counterpart of `effectBefore` for an effect that comes afterwards: the change shows
        // until that step and is then overridden. The remedy is the same.
        effectLater: (property, member, step, effect, locked) =>
          `${quote(step)}의 ${quote(effect)} 효과가 ${quote(member)} 대상체의 ${property} 값에 애니메이션을 적용한 후에는 이 변경 사항이 표시되지 않습니다. ${convertToChange(member, locked)}`,
        playedByEffect: (effect, object) =>
          `이 단계에서는 ${quote(effect)} 효과가 ${quote(object)} 대상체에 애니메이션을 적용합니다. ${quote(object)} 대상체에 키프레임으로 애니메이션을 적용하려면 대상체를 선택한 다음 ‘애니메이션’ 탭에서 ‘키프레임으로 변환’을 선택하십시오.`,
        enteredLater: (effect, object, step) =>
          `${quote(object)} 대상체는 나중에 ${quote(step)}에서 ${quote(effect)} 효과로 등장합니다. 등장 방식을 바꾸려면 그 단계와 ${quote(object)} 대상체를 선택한 다음 ‘애니메이션’ 탭에서 ‘키프레임으로 변환’을 선택하십시오.`,
        removeInBase: (what) => `${what}을(를) 제거하려면 ‘애니메이션 편집 완료’를 클릭하십시오.`,
        selectionMissing: `${verbs.selection}이 없거나 ${words.mac ? '가려져' : '숨겨져'} 있거나 잠겨 있습니다.`,
        selectionUnavailable: `${verbs.selection}이 ${words.mac ? '가려져' : '숨겨져'} 있거나 잠겨 있습니다.`,
        selectedStepRemoved: '선택한 단계가 제거되었습니다.',
        timingChanged: '프레젠테이션이나 단계가 먼저 변경되어 변경 사항을 적용할 수 없습니다.',
        stepRemovedBeforeTiming: '단계가 제거되어 변경 사항을 적용할 수 없습니다.',
        nothingToLoop: '이 단계에는 루프할 이 속성의 키프레임이 없습니다.',
        loopNeedsKeyframes: '루프에는 시간이 서로 다른 키프레임 두 개 또는 지연이 있는 키프레임 하나가 필요합니다.',
        notLooping: '이 속성은 루프하지 않습니다. 먼저 ‘루프’를 ‘반복’ 또는 ‘왕복’으로 설정하십시오.',
        keyframeChanged: '키프레임이 먼저 제거되거나 변경되어 변경 사항을 적용할 수 없습니다.',
        exponentialScaleNeedsScale: '‘지수 스케일’은 스케일 키프레임에만 사용할 수 있습니다.',
        // The label is inserted plain while the time goes through `seconds`, which supplies the
        // unit, so no 초 is written here.
        keyframesClash: (label, time) => `${label}의 두 키프레임이 ${seconds(time)}에 겹칩니다. 서로 떨어뜨리십시오.`,
      },
      paste: {
        stepGone: '복사한 애니메이션에서 사용한 단계가 없어졌습니다. 애니메이션을 다시 복사하십시오.',
        // One sentence covers both causes, so it also has to give both remedies, unlocking and
        // showing.
        lockedOrHidden: () =>
          `선택한 대상체가 잠겨 있거나 ${words.mac ? '가려져' : '숨겨져'} 있습니다. 붙여넣으려면 잠금을 해제하거나 표시하십시오.`,
        selectAnother: '애니메이션을 붙여넣을 다른 대상체를 선택하십시오.',
        cannotTake: (objects) => `복사한 애니메이션을 ${quotedList(objects)}에 붙여넣을 수 없습니다.`,
        nothing: '복사한 애니메이션에 붙여넣을 내용이 없습니다.',
      },
      motionPath: {
        noMove: '이 시간에 끝나는 이 대상체의 이동이 없습니다.',
        noPosition: '이 단계에서 이동할 대상체의 위치가 없습니다.',
        keyedApart:
          '이 단계에서는 대상체의 축이 함께 움직이지 않습니다. 키프레임을 같은 시간에 놓으십시오. ‘보간’, ‘지연’ 및 ‘루프’도 똑같이 설정하십시오.',
        takenOver: '같은 클릭의 앞 단계에서도 대상체를 이동하므로 이 단계에서는 대상체의 축이 함께 움직일 수 없습니다.',
      },
    },
    effects: {
      enter: {
        appear: '나타나기',
        fade: '페이드 인',
        rise: '떠오르기',
        scale: '커지기',
        blur: '선명해지기',
        draw: '그리기',
        wipe: '닦아내기',
        grow: '자라나기',
        paragraphs: '단락별로',
        words: '단어별로',
        typewriter: '타자기',
      },
      exit: {
        disappear: '사라지기',
        fade: '페이드 아웃',
        sink: '가라앉기',
        scale: '작아지기',
        blur: '흐려지기',
        paragraphs: '단락별로',
        words: '단어별로',
        typewriter: '타자기',
      },
      emphasis: { pulse: '펄스', bounce: '바운스', blink: '깜박임', spin: '회전' },
      refusals: {
        cannotTake: (object) => `${quote(object)} 대상체에는 이 효과를 사용할 수 없습니다.`,
        alreadyHidden: (object) => `${quote(object)} 대상체는 여기에서 이미 ${verbs.isHidden}.`,
        notVisible: (object) => `${quote(object)} 대상체는 여기에서 보이지 않습니다.`,
        // The two branches name different reasons why the object can't be seen: it is hidden, or
        // its opacity is 0%. Each adds that the effect leaves that very property alone, which is
        // why applying it would show nothing.
        staysInvisible: (object, hidden) =>
          hidden
            ? `${quote(object)} 대상체가 여기에서 ${verbs.isHidden}. 이 효과는 대상체를 표시하지 않습니다.`
            : `${quote(object)} 대상체의 불투명도가 여기에서 0%입니다. 이 효과는 불투명도를 변경하지 않습니다.`,
        trimmedToNothing: (object) =>
          `${quote(object)} 대상체가 여기에서 전부 트리밍되어 있습니다. 이 효과는 트리밍을 변경하지 않습니다.`,
        wipedToNothing: (object) =>
          `${quote(object)} 대상체가 여기에서 전부 닦여 있습니다. 이 효과는 닦아내기를 변경하지 않습니다.`,
        alreadyVisible: (object) =>
          `${quote(object)} 대상체는 여기에서 이미 보입니다. 먼저 퇴장을 추가하거나 앞 단계를 선택하십시오.`,
        noChange: (object) => `${quote(object)} 대상체는 여기에서 바뀌지 않습니다.`,
        animatesLater: (object) =>
          `${quote(object)} 대상체에는 이미 뒤 단계에 애니메이션이 있습니다. 변경하려면 그 단계를 선택하거나 그 단계 뒤에 효과를 추가하십시오.`,
        // The object already enters or leaves piece by piece in another step. `entering` selects
        // both the verb and the section of the pane to go to: with `word` and true, the text says
        // 단어별로 등장합니다 and points to ‘기준’ under ‘등장’.
        otherPieces: (object, step, pieces, entering) => {
          // An adverb, so that it can stand directly before the verb in either branch. There is no
          // fallback, so the table has to cover each value that `pieces` can take.
          const inTurn = { paragraph: '단락별로', word: '단어별로', character: '글자별로' }[pieces];
          return entering
            ? `${quote(object)}은(는) 이미 ${quote(step)}에서 ${inTurn} 등장합니다. 등장 방식을 바꾸려면 ‘등장’ 아래의 ‘기준’을 사용하십시오.`
            : `${quote(object)}은(는) 이미 ${quote(step)}에서 ${inTurn} 퇴장합니다. 퇴장 방식을 바꾸려면 ‘퇴장’ 아래의 ‘기준’을 사용하십시오.`;
        },
      },
    },
    transitions: {
      effects: {
        none: '없음',
        'cross-dissolve': '크로스 디졸브',
        'carry-over': '이어가기',
        push: '밀기',
        scroll: '스크롤',
        'move-in': '들어오기',
        reveal: '드러내기',
        wipe: '닦아내기',
        zoom: '확대/축소',
        'fade-through-color': '색상 거쳐 페이드',
      },
      direction: {
        label: '방향',
        left: '오른쪽에서 왼쪽으로',
        right: '왼쪽에서 오른쪽으로',
        up: '아래에서 위로',
        down: '위에서 아래로',
        info: '전환 효과가 화면을 가로지르는 방향입니다.',
      },
      color: { label: '색상', info: '슬라이드 사이의 색상입니다.' },
      interpolation: {
        label: '보간',
        linear: '선형',
        easeIn: '가속',
        easeOut: '감속',
        easeInOut: '가속 및 감속',
        info: '전환 효과가 빨라지고 느려지는 방식입니다.',
        scrollInfo:
          '전환 효과가 빨라지고 느려지는 방식입니다. 두 슬라이드의 카메라가 스프링으로 같은 대상체를 따라가면 슬라이드가 카메라와 함께 움직입니다.',
      },
      match: {
        label: '일치 기준',
        object: '대상체별로',
        word: '단어별로',
        character: '글자별로',
        info: '두 슬라이드에 모두 있는 텍스트가 바뀌는 방식입니다.',
        rows: [
          inputRow('대상체별로', '바뀐 텍스트를 디졸브'),
          inputRow('단어별로', '공통된 단어를 이동'),
          inputRow('글자별로', '공통된 글자를 이동'),
        ],
      },
      start: {
        label: '전환 시작',
        onClick: '클릭할 때',
        automatically: '자동으로',
        info: '클릭할 때 또는 슬라이드의 단계가 끝난 후 자동으로 시작합니다.',
        rows: [inputRow('클릭할 때', '클릭을 기다림'), inputRow('자동으로', '단계와 지연 후에 재생')],
      },
      videos: {
        awaited: '비디오가 클릭을 기다리는 동안 발표도 멈춥니다.',
        cutOff: '비디오가 재생 중이어도 지연 시간이 지나면 다음 슬라이드로 넘어갑니다.',
        // A self-playing presentation needs one setting changed for the video to play to its end.
        // Any other needs two, because waiting for a click doesn't by itself make the video play
        // automatically.
        whole: (isSelfPlaying) =>
          isSelfPlaying
            ? '비디오를 끝까지 재생하려면 ‘클릭할 때’를 선택하십시오.'
            : '비디오를 자동으로 끝까지 재생하려면 여기에서 ‘클릭할 때’를, ‘프레젠테이션 유형’에서 ‘자동 재생’을 선택하십시오.',
      },
      delay: {
        label: '지연',
        ariaLabel: '전환 지연(초)',
        info: '슬라이드의 단계와 전환 효과 사이의 시간입니다.',
      },
    },
    enter: {
      pieces: {
        paragraph: '단락',
        word: '단어',
        character: '글자',
        'character-and-space': '글자 및 공백',
      },
    },
  };
};

/**
 * `place` must arrive with its particle attached, as in 그 단계와, because the object's name follows
 * it directly. `locked` is the name of the object that holds the lock, or null. It is quoted
 * separately from `member`, so the two may be different objects.
 */
function selectToChange(place: string, member: string, locked: string | null): string {
  if (locked === null) return `변경하려면 ${place} ${quote(member)} 대상체를 선택하십시오.`;
  // Unlocking is named first because the reader has to do it before the selection can lead to an
  // edit.
  return `변경하려면 ${quote(locked)} 대상체의 잠금을 해제한 다음 ${place} ${quote(member)} 대상체를 선택하십시오.`;
}

/**
 * Same meaning of `locked` as in `selectToChange`, but the place is fixed to the step, since an
 * effect belongs to one.
 */
function convertToChange(member: string, locked: string | null): string {
  const unlock = locked === null ? '' : `${quote(locked)} 대상체의 잠금을 해제하고`;
  // The space after the unlocking clause is added only when there is a clause. Without this, an
  // unlocked object would leave two spaces after 변경하려면.
  return `변경하려면 ${unlock ? `${unlock} ` : ''}그 단계와 ${quote(member)} 대상체를 선택한 다음 ‘애니메이션’ 탭에서 ‘키프레임으로 변환’을 선택하십시오.`;
}
