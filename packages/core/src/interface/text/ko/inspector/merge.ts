/** Combining shapes into one. */
import type { Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

/**
 * Supplies the Korean text for combining shapes: the ways to combine them, and the reasons a
 * combination is refused or would leave nothing. It takes no words because none of its sentences
 * depends on the platform.
 */
export const mergeText: Section<'merge'> = () => ({
  merge: {
    title: '결합',
    info: '도형을 하나로 결합합니다. 결과에 한 도형의 스타일을 적용하려면 그 도형을 먼저 선택하십시오.',
    rows: [
      inputRow('합치기', '모든 도형을 하나로'),
      inputRow('교차', '겹친 부분만'),
      inputRow('빼기', '앞쪽 도형이 뒤쪽 도형을 잘라냄'),
      inputRow('제외', '겹친 부분을 뺀 나머지'),
    ],
    cannot:
      '결합하려면 같은 그룹 안에 있거나 그룹에 없고, 모두 같은 마스크로 클리핑되었거나 전혀 클리핑되지 않은, 잠기지 않은 도형이 두 개 이상 필요합니다. 마스크, 리피터가 있는 도형, 텍스트가 있는 도형, 레이아웃이나 마스터의 도형은 포함될 수 없습니다.',
    animated: '결합하려면 애니메이션이 없는 도형이 필요합니다. 먼저 애니메이션을 제거하십시오.',
    empty: '이 도형을 결합하면 아무것도 남지 않습니다. 다른 방식으로 결합해 보십시오.',
  },
});
