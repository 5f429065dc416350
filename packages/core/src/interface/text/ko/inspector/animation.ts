/** The inspector for animation: text that arrives and leaves in pieces, and the Animate tab. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { objectNameList } from '../../phrases.ts';
import { groupedNumber, listingWords } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Builds the Korean text for the animation inspector: how text arrives and leaves in pieces, and
 * the steps, effects and slide transitions of the Animate tab. The second type argument places the
 * four sections inside the inspector part of the interface text rather than at its top level.
 * Platform verbs are chosen first and woven into the fixed strings while the object is built.
 * Entries that need a count, an effect name or a list of object names are functions, which format
 * their values through the shared number and list helpers when called.
 */
export const inspectorAnimationText: Section<
  'textMotion' | 'enter' | 'exit' | 'animate',
  InterfaceText['inspector']
> = (words) => {
  // These words land inside Korean sentences, so their grammatical form matters. verbs.hides
  // closes a sentence just before the full stop, verbs.hidden stands before a noun and modifies
  // it, and verbs.selection is followed directly by the object particle 을, which fits only a word
  // ending in a consonant. A new wording for any platform has to keep those forms.
  const verbs = platformVerbs(words.mac);
  // Enter and exit mirror each other but are not copies. Enter has eight named effects, with drop
  // and wipe; exit has seven, with sink and no wipe. The key rise means rising into place in one
  // and rising away in the other. The fade starts with the move on entry and ends with it on exit.
  // Each effect name appears twice, in the help rows and in the effects map, and the order names
  // in textMotion recur under both order entries, so a renamed choice must change in each place.
  return {
    textMotion: {
      basedOn: {
        rows: [
          inputRow('단락', '각 단락 또는 목록 항목'),
          inputRow('단어', '각 단어'),
          inputRow('글자', '각 글자 또는 이모지'),
          inputRow('글자 및 공백', '공백도 차례에 포함'),
        ],
      },
      order: {
        rows: [
          inputRow('앞으로', '처음부터 끝까지'),
          inputRow('뒤로', '끝부터 처음까지'),
          inputRow('가운데에서 양 끝으로', '가운데부터 바깥쪽으로'),
          inputRow('양 끝에서 가운데로', '양 끝부터 안쪽으로'),
          inputRow('무작위', '뒤섞인 순서'),
        ],
      },
    },
    enter: {
      title: '등장',
      info: '텍스트를 단락별, 단어별 또는 글자별로 등장시킵니다.',
      more: {
        label: '등장 설정 더 보기',
        info: `각 부분이 시작하는 모습과 등장 방식에 대한 설정을 표시하거나 ${verbs.hides}.`,
      },
      basedOn: { label: '기준', info: '차례로 등장하는 단위입니다.', off: '끔' },
      effect: {
        label: '효과',
        info: '각 부분이 등장하는 방식입니다.',
        rows: [
          inputRow('컷', '제자리에 나타남'),
          inputRow('페이드', '서서히 나타남'),
          inputRow('떠오르기', '제자리로 떠오름'),
          inputRow('떨어지기', '제자리로 떨어짐'),
          inputRow('스케일', '커지면서 나타남'),
          inputRow('회전', '제자리로 회전함'),
          inputRow('흐림', '점점 선명해짐'),
          inputRow('닦아내기', '닦이듯 나타남'),
          inputRow('사용자 설정', '설정한 모습에서 시작함'),
        ],
        custom: '사용자 설정',
        effects: {
          cut: '컷',
          fade: '페이드',
          rise: '떠오르기',
          drop: '떨어지기',
          scale: '스케일',
          rotate: '회전',
          blur: '흐림',
          wipe: '닦아내기',
        },
      },
      delivery: {
        label: '전달 방식',
        info: '단락이 등장하는 방식입니다.',
        rows: [inputRow('한꺼번에', '한 단계에서'), inputRow('단락별로', '단락마다 한 번 클릭')],
        allAtOnce: '한꺼번에',
        byParagraph: '단락별로',
        duration: { label: '재생 시간', info: '각 단락이 등장하는 데 걸리는 시간입니다.' },
        firstParagraph: {
          label: '첫 단락은 클릭 없이',
          info: '첫 단락이 텍스트 상자나 도형과 함께 등장합니다. 클릭은 둘째 단락부터 시작합니다.',
        },
      },
      offsetX: { label: '오프셋 X', info: '각 부분이 시작하는 오른쪽 거리(서체 크기 단위)입니다.' },
      offsetY: { label: '오프셋 Y', info: '각 부분이 시작하는 아래쪽 거리(서체 크기 단위)입니다.' },
      lookScale: {
        label: '시작 스케일',
        info: '각 부분이 시작하는 스케일입니다. 0이면 각 부분이 아무것도 없는 상태에서 커집니다.',
      },
      lookRotation: { label: '시작 회전', info: '각 부분이 시작하는 각도입니다.' },
      lookBlur: { label: '시작 흐림', info: '각 부분이 시작하는 흐림 정도(서체 크기 단위)입니다.' },
      lookOpacity: { label: '시작 불투명도', info: '각 부분이 시작하는 불투명도입니다.' },
      lookWipe: {
        label: '시작 닦아내기',
        info: '시작할 때 각 부분이 보이는 정도입니다. 각 부분은 대상체의 ‘닦아내기 각도’와 ‘닦아내기 페더’를 사용합니다.',
      },
      ease: { label: '보간', info: '각 부분이 제자리로 움직이는 방식입니다.' },
      springDampingRatio: {
        label: '감쇠',
        ariaLabel: '등장 보간 감쇠',
        info: '100%이면 어떤 부분도 목표를 지나치지 않습니다. 감쇠가 작을수록 더 많이 지나칩니다.',
      },
      back: {
        label: '반동',
        ariaLabel: '등장 보간 반동',
        info: '각 부분이 뒤로 물러나거나 지나치는 정도입니다.',
      },
      amplitude: { label: '진폭', ariaLabel: '등장 보간 진폭', info: '각 부분이 흔들리는 정도입니다.' },
      bounciness: {
        label: '탄력',
        ariaLabel: '등장 보간 탄력',
        info: '각 부분이 튀어 오르는 높이입니다.',
      },
      graph: { title: '보간 곡선', info: '각 순간에 각 부분의 이동이 진행된 정도입니다.' },
      fade: {
        label: '페이드',
        info: '이동 중 페이드가 차지하는 비율입니다. 페이드는 이동과 함께 시작하고 이동의 보간을 따릅니다.',
      },
      order: {
        label: '순서',
        info: '먼저 등장하는 부분입니다.',
        forward: '앞으로',
        backward: '뒤로',
        'center-to-ends': '가운데에서 양 끝으로',
        'ends-to-center': '양 끝에서 가운데로',
        random: '무작위',
      },
      seed: { label: '시드', info: '순서를 다르게 섞으려면 변경하십시오.' },
      spread: { label: '분산', info: '동시에 움직이는 부분의 수입니다. 높을수록 부드럽습니다.' },
      pause: {
        label: '일시 정지',
        info: '함께 시작하지 않는 단락 사이에서 텍스트가 기다리는 시간입니다. 1은 한 부분이 시작하고 다음 부분이 시작할 때까지의 시간입니다.',
      },
      progress: { label: '진행률', ariaLabel: '등장 진행률 %', info: '텍스트가 등장한 정도입니다.' },
    },
    exit: {
      title: '퇴장',
      info: '텍스트를 단락별, 단어별 또는 글자별로 퇴장시킵니다.',
      more: {
        label: '퇴장 설정 더 보기',
        info: `각 부분이 끝나는 모습과 퇴장 방식에 대한 설정을 표시하거나 ${verbs.hides}.`,
      },
      basedOn: { label: '기준', info: '차례로 퇴장하는 단위입니다.', off: '끔' },
      effect: {
        label: '효과',
        info: '각 부분이 퇴장하는 방식입니다.',
        rows: [
          inputRow('컷', '제자리에서 사라짐'),
          inputRow('페이드', '서서히 사라짐'),
          inputRow('가라앉기', '가라앉으며 사라짐'),
          inputRow('떠오르기', '떠오르며 사라짐'),
          inputRow('스케일', '작아지면서 사라짐'),
          inputRow('회전', '회전하며 사라짐'),
          inputRow('흐림', '점점 흐려짐'),
          inputRow('사용자 설정', '설정한 모습으로 끝남'),
        ],
        custom: '사용자 설정',
        effects: {
          cut: '컷',
          fade: '페이드',
          sink: '가라앉기',
          rise: '떠오르기',
          scale: '스케일',
          rotate: '회전',
          blur: '흐림',
        },
      },
      offsetX: { label: '오프셋 X', info: '각 부분이 끝나는 오른쪽 거리(서체 크기 단위)입니다.' },
      offsetY: { label: '오프셋 Y', info: '각 부분이 끝나는 아래쪽 거리(서체 크기 단위)입니다.' },
      lookScale: {
        label: '끝 스케일',
        info: '각 부분이 끝나는 스케일입니다. 0이면 각 부분이 없어질 때까지 작아집니다.',
      },
      lookRotation: { label: '끝 회전', info: '각 부분이 끝나는 각도입니다.' },
      lookBlur: { label: '끝 흐림', info: '각 부분이 끝나는 흐림 정도(서체 크기 단위)입니다.' },
      lookOpacity: { label: '끝 불투명도', info: '각 부분이 끝나는 불투명도입니다.' },
      lookWipe: {
        label: '끝 닦아내기',
        info: '끝날 때 각 부분이 보이는 정도입니다. 각 부분은 대상체의 ‘닦아내기 각도’와 ‘닦아내기 페더’를 사용합니다.',
      },
      ease: { label: '보간', info: '각 부분이 사라지며 움직이는 방식입니다.' },
      springDampingRatio: {
        label: '감쇠',
        ariaLabel: '퇴장 보간 감쇠',
        info: '100%이면 어떤 부분도 목표를 지나치지 않습니다. 감쇠가 작을수록 더 많이 지나칩니다.',
      },
      back: {
        label: '반동',
        ariaLabel: '퇴장 보간 반동',
        info: '각 부분이 뒤로 물러나거나 지나치는 정도입니다.',
      },
      amplitude: { label: '진폭', ariaLabel: '퇴장 보간 진폭', info: '각 부분이 흔들리는 정도입니다.' },
      bounciness: {
        label: '탄력',
        ariaLabel: '퇴장 보간 탄력',
        info: '각 부분이 튀어 오르는 높이입니다.',
      },
      graph: { title: '보간 곡선', info: '각 순간에 각 부분의 이동이 진행된 정도입니다.' },
      fade: {
        label: '페이드',
        info: '이동 중 페이드가 차지하는 비율입니다. 페이드는 이동과 함께 끝나고 이동의 보간을 따릅니다.',
      },
      order: {
        label: '순서',
        info: '먼저 퇴장하는 부분입니다.',
        forward: '앞으로',
        backward: '뒤로',
        'center-to-ends': '가운데에서 양 끝으로',
        'ends-to-center': '양 끝에서 가운데로',
        random: '무작위',
      },
      seed: { label: '시드', info: '순서를 다르게 섞으려면 변경하십시오.' },
      spread: { label: '분산', info: '동시에 움직이는 부분의 수입니다. 높을수록 부드럽습니다.' },
      pause: {
        label: '일시 정지',
        info: '함께 시작하지 않는 단락 사이에서 텍스트가 기다리는 시간입니다. 1은 한 부분이 시작하고 다음 부분이 시작할 때까지의 시간입니다.',
      },
      progress: { label: '진행률', ariaLabel: '퇴장 진행률 %', info: '퇴장이 진행된 정도입니다.' },
    },
    animate: {
      // The number is followed by the counter 개, and the particle attaches to that counter, so one
      // wording serves every count. A count of 3 gives "잠긴 대상체 3개를 건너뛰었습니다."
      skippedLocked: (count) => `잠긴 대상체 ${groupedNumber(count)}개를 건너뛰었습니다.`,
      // Same pattern as the locked message, except that the word for hidden comes from the
      // platform verbs, keeping it in line with the wording used for hiding elsewhere in this
      // section.
      skippedHidden: (count) => `${verbs.hidden} 대상체 ${groupedNumber(count)}개를 건너뛰었습니다.`,
      addEffect: {
        label: '효과 추가',
        info: `${verbs.selection}을 등장시키거나 강조하거나 퇴장시키는 단계를 추가합니다. 선택한 단계에 ${verbs.selection}의 등장 또는 퇴장 효과가 있으면 같은 종류의 새 효과가 이전 효과를 대신합니다.`,
        rows: {
          pulse: [inputRow('펄스', '커졌다가 다시 작아짐')],
          bounce: [inputRow('바운스', '튀어 오름')],
          blink: [inputRow('깜박임', '사라졌다가 다시 나타남')],
          spin: [inputRow('회전', '한 바퀴 돎')],
          preview: [inputRow('효과를 포인터로 가리킴', '미리보기')],
        },
      },
      enter: { label: '등장' },
      emphasis: { label: '강조' },
      exit: { label: '퇴장' },
      action: {
        label: '액션 추가',
        info: '3D 모델의 액션 하나를 선택한 단계의 재생헤드 위치에 추가합니다. 선택한 단계가 없으면 그 액션을 재생하는 단계를 추가합니다.',
        rows: [inputRow('액션을 포인터로 가리킴', '미리보기')],
      },
      clip: {
        action: { label: '액션', info: '클립이 재생하는 액션입니다.' },
        start: { label: '클립 시작', info: '단계가 시작된 후 이 시간(초)이 지나면 액션을 시작합니다.' },
        loop: { label: '루프', info: '액션이 끝날 때마다 다시 재생합니다.' },
        blendIn: { label: '블렌드 인', info: '액션이 섞여 들어가는 데 걸리는 시간(초)입니다.' },
        clipScale: {
          label: '클립 스케일',
          info: '액션을 느리게 또는 빠르게 합니다. 2이면 절반 속도로 재생됩니다.',
          stride: '액션의 속도는 모델이 이동한 거리를 따릅니다.',
        },
      },
      steps: '단계',
      preview: {
        label: '미리보기',
        info: `선택한 단계를 캔버스에서 재생합니다. 목록에서 선택한 단계가 없으면 ${verbs.selection}의 첫 단계를 재생하고, 선택한 대상체도 없으면 슬라이드의 첫 단계를 재생합니다.`,
        stopInfo: '단계 재생을 중단합니다.',
      },
      timing: { info: '단계의 키프레임이 캔버스 아래 타임라인에 표시됩니다.' },
      // Separates two reasons for having no step to act on. With steps on the slide, the reader is
      // told to select one in the list first; without steps, that advice would be useless, so the
      // text says that none play on this slide.
      noStep: (hasSteps) =>
        hasSteps ? '먼저 목록에서 단계를 선택하십시오.' : '이 슬라이드에서 재생되는 단계가 없습니다.',
      addStep: { label: '단계 추가', info: '선택한 단계 뒤에 또는 맨 끝에 빈 단계를 추가합니다.' },
      slideTransition: '다음 슬라이드로 전환',
      transitionPreview: {
        label: '전환 효과 미리보기',
        info: '캔버스에서 전환 효과를 재생합니다.',
        stopInfo: '전환 효과 재생을 중단합니다.',
        skipped: '발표에서 이 슬라이드를 건너뜁니다. 이 슬라이드에서는 전환 효과가 재생되지 않습니다.',
        last: '이 슬라이드 다음에 발표가 끝납니다. 이 슬라이드에서는 전환 효과가 재생되지 않습니다.',
        none: '다음 슬라이드로의 전환을 미리 보려면 효과를 선택하십시오.',
      },
      effect: {
        label: '효과',
        info: '슬라이드가 다음 슬라이드로 바뀌는 방식입니다.',
        rows: [
          inputRow('이어가기', '공통된 대상체를 새 위치로 이동'),
          inputRow('밀기, 들어오기 또는 드러내기', '한 슬라이드 또는 두 슬라이드가 화면을 가로질러 이동'),
          inputRow('스크롤', '슬라이드가 움직일 때 다음 슬라이드의 첫 단계 시작'),
          inputRow('닦아내기', '가장자리가 지나가며 다음 슬라이드가 드러남'),
          inputRow('확대/축소', '다음 슬라이드가 가운데에서 커짐'),
          inputRow('색상 거쳐 페이드', '한 색상으로 사라진 다음 다음 슬라이드가 나타남'),
        ],
        // Marks an effect name as the default by adding a suffix with no space before the bracket,
        // as Korean writes it: 스크롤 becomes "스크롤(기본값)".
        presentationDefault: (effect) => `${effect}(기본값)`,
        // The ending 입니다 can follow a consonant or a vowel, so any effect name fits between the
        // quotes.
        isDefault: (effect) => `프레젠테이션의 기본값은 ‘${effect}’입니다.`,
      },
      duration: { label: '재생 시간', ariaLabel: '재생 시간(초)', info: '전환 효과에 걸리는 시간(초)입니다.' },
      carryOver: {
        label: '이어가기',
        // Korean does not need a plural form here, so both branches hold the same sentence and
        // counts of 1 and 4 read alike. An edit to the wording has to be made in both branches to
        // keep it that way.
        info: (count) =>
          count === 1
            ? '다음 슬라이드가 시작할 때부터 이 대상체를 표시합니다. 그러면 전환 효과가 대상체를 이동합니다.'
            : '다음 슬라이드가 시작할 때부터 이 대상체를 표시합니다. 그러면 전환 효과가 대상체를 이동합니다.',
        // Joins the names into one phrase first, using the Korean listing words, then sets that
        // phrase at the head of the sentence. The topic particle is 은 after a consonant and 는
        // after a vowel, and the last name is not known in advance, so 은(는) shows both forms. One
        // name and several names get the same sentence, since the verb does not change with
        // number; an empty list takes the second branch.
        builtIn: (names) => {
          const objects = objectNameList(names, listingWords);
          return names.length === 1
            ? `${objects}은(는) 다음 슬라이드에서 등장하므로 전환 효과가 끝날 때 보이지 않습니다.`
            : `${objects}은(는) 다음 슬라이드에서 등장하므로 전환 효과가 끝날 때 보이지 않습니다.`;
        },
        // The label is the same for one object and for several, again because the Korean wording
        // does not change with number.
        showFromStart: (count) => (count === 1 ? '처음부터 표시' : '처음부터 표시'),
      },
    },
  };
};
