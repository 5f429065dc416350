/**
 * What a slide can’t draw as its files say, advice about its layout, links and repeaters.
 */
import { ownEntry } from '../../../../base/data/plain-data.ts';
import type { sceneMessages as english } from '../../../../messages/english/scenes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { groupedNumber, measure, list, quotedList } from '../phrases.ts';
import { placeWords, fixedObject, tableSubject, stepWords, SHOW_STOP_SENTENCE } from './words.ts';

/**
 * Maps each scene, layout, link and repeater message key to a function that turns the message's
 * values into a Korean sentence. Entries that carry a `reason` also take `word`, which renders
 * that inner message so it can be embedded in the outer one. The mapped type ties the keys to the
 * English catalogue, so a missing key fails to compile, and the type-only import loads no English
 * text. The two word tables at the bottom are read only when an entry runs; calling an entry
 * before the module finishes evaluating would throw. Names of unknown ending take double particles
 * such as 을(를) and 은(는).
 */
export const sceneMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'scene.model-file': ({ id }) => `${id} 모델에 모델 파일이 없습니다.`,
  'scene.audio-file': ({ id }) => `${id} 오디오 대상체에 오디오 파일이 없습니다.`,
  'scene.web-video-url': ({ id }) => `${id} 웹 비디오에 URL이 없습니다.`,
  'scene.missing-text': ({ id, type }) => {
    // Only `table` and `shape` get their own noun; every other type is called a text object.
    const object = type === 'table' ? '표' : type === 'shape' ? '도형' : '텍스트 대상체';
    // The particle 에 has the same form after a vowel or a consonant, so it fits all three nouns
    // and no double particle is needed.
    return `${id} ${object}에 텍스트가 없습니다.`;
  },
  'scene.text-style-undeclared': ({ style }) => `마스터에 "${style}" 텍스트 스타일이 없습니다.`,
  'scene.field-unknown': ({ name }) => `"${name}" 필드가 존재하지 않아 쓰인 그대로 표시됩니다.`,
  'scene.field-unresolved': ({ name }) => `"${name}" 필드에 값이 없어 쓰인 그대로 표시됩니다.`,
  'scene.markdown-table': ({ id }) =>
    `VelMora는 ${id} 대상체의 Markdown 표를 일반 텍스트로 표시합니다. 행을 표로 옮기십시오.`,
  'scene.markdown-task-list': ({ id }) =>
    `VelMora는 ${id} 대상체의 "[ ]" 같은 할 일 목록 상자를 일반 텍스트로 표시합니다. 각 상자를 삭제하십시오.`,
  'scene.markdown-math': ({ id }) =>
    `VelMora는 ${id} 대상체의 $ 기호 사이에 있는 수식을 일반 텍스트로 표시합니다. $ 기호를 삭제하고 수식을 LaTeX 수식으로 옮기십시오.`,
  'scene.extra-table-lengths': ({ count, tracks }) =>
    tracks === 'columns'
      ? `표에는 열이 ${groupedNumber(count)}개 있습니다. 나머지 열 너비는 무시됩니다.`
      : `표에는 행이 ${groupedNumber(count)}개 있습니다. 나머지 최소 행 높이는 무시됩니다.`,
  'scene.color-needs-svg': ({ id }) => `${id} 이미지는 SVG 그림이 아닙니다. 색상이 적용되지 않습니다.`,
  'scene.role-undeclared': ({ role }) => `배색에 "${role}" 색상 역할이 없습니다.`,
  'scene.literal-color-role': ({ value, role }) =>
    `"${value}" 값은 배색의 "${role}" 색상입니다. 색상이 테마에 따라 바뀌게 하려면 "${role}"을(를) 사용하십시오.`,
  'scene.literal-own-text-size': ({ style, size }) =>
    `"${style}" 텍스트 스타일이 이미 텍스트의 서체 크기를 설정합니다(${size}). 크기가 테마에 따라 바뀌도록 "font-size"를 제거하십시오.`,
  'scene.3d-parent': ({ id, parent, kind }) =>
    `${id} 대상체는 ${parent} 대상체와 함께 움직일 수 없습니다. ${placeWords(kind)}의 모델이나 조명만 다른 대상체의 부모가 될 수 있습니다.`,
  'scene.3d-parent-cycle': ({ id, parent }) =>
    `${id} 대상체와 부모인 ${parent} 대상체가 서로의 부모입니다. ${id} 대상체는 혼자 움직입니다.`,
  'scene.aim-cycle': ({ id, target }) =>
    `${id} 모델은 ${target} 대상체를 조준할 수 없습니다. ${target} 대상체가 이 모델과 함께 움직입니다.`,
  'scene.aim-target': ({ id, target, kind }) =>
    `${id} 모델은 ${target} 대상체를 조준할 수 없습니다. ${placeWords(kind)}의 모델, 조명 또는 카메라만 조준할 수 있습니다.`,
  'scene.aim-node': ({ id, node }) =>
    `${id} 모델에 ‘${node}’ 노드가 없습니다. 이 노드에 설정된 조준은 효과가 없습니다.`,
  'scene.aim-target-node': ({ target, node, id }) =>
    `${target} 대상체에 ‘${node}’ 노드가 없습니다. ${id} 모델은 ${target} 대상체 전체를 조준합니다.`,
  'scene.position-target': ({ target, kind }) =>
    `카메라는 ${target} 대상체를 따라갈 수 없습니다. ${placeWords(kind)}의 모델이나 조명만 따라갈 수 있습니다.`,
  'scene.position-target-node': ({ target, node }) =>
    `${target} 대상체에 ‘${node}’ 노드가 없습니다. 카메라는 ${target} 대상체 전체를 따라갑니다.`,
  'scene.parent-node': ({ parent, node, id }) =>
    `${parent} 대상체에 ‘${node}’ 노드가 없습니다. ${id} 대상체는 ${parent} 대상체 전체와 함께 움직입니다.`,
  'scene.override-uninherited': ({ id, kind }) =>
    `${id} 대상체는 ${placeWords(kind)}의 상속된 대상체가 아닙니다. 재정의는 유지되지만 무시됩니다.`,
  'scene.removal-kept': ({ id, kept }) =>
    `${id} 대상체는 마스터의 ${fixedObject(kept)}이므로 제거할 수 없습니다. 재정의는 유지되지만 무시됩니다.`,
  'scene.override-glb': ({ id }) => `${id} 대상체의 파일 재정의는 GLB가 아니므로 무시됩니다.`,
  'scene.override-audio': ({ id }) => `${id} 대상체의 파일 재정의는 지원되는 오디오가 아니므로 무시됩니다.`,
  'scene.override-media': ({ id }) => `${id} 대상체의 파일 재정의는 지원되는 이미지나 비디오가 아니므로 무시됩니다.`,
  'scene.override-not-media': ({ id }) => `${id} 대상체는 미디어 대상체가 아닙니다. 파일 재정의가 무시됩니다.`,
  'scene.override-fill-type': ({ id }) =>
    `${id} 대상체는 이미지, 비디오, 차트 또는 표 플레이스홀더가 아닙니다. 유형 재정의가 무시됩니다.`,
  'scene.override-web-video': ({ id }) => `${id} 대상체의 "url" 재정의는 지원되는 웹 비디오가 아니므로 무시됩니다.`,
  'scene.override-not-web-video': ({ id }) => `${id} 대상체는 웹 비디오가 아닙니다. "url" 재정의가 무시됩니다.`,
  'scene.override-with-url': ({ key, id }) =>
    `${id} 웹 비디오의 "${key}" 값은 무시됩니다. "url"과 함께 재정의하십시오.`,
  'scene.override-property': ({ key, type, id }) =>
    `${id} 대상체의 ${type} 유형에는 "${key}" 키가 없으므로 무시됩니다.`,
  'scene.override-invalid': ({ key, id, reason }, word) =>
    `${id} 대상체의 "${key}" 값이 유효하지 않아 무시됩니다. ${word(reason)}`,
  'scene.retype-failed': ({ id, type, reason }, word) =>
    `${id} 대상체를 ${RETYPE_TARGET_WORDS[type]}로 바꿀 수 없습니다. ${word(reason)}`,
  'scene.in-object': ({ id, reason }, word) => `${id} 대상체: ${word(reason)}`,
  'scene.table-cell-limit': ({ rows, columns, shownRows, shownColumns, maximum, ...table }) => {
    // The total is computed here from the full size, not the shown size: 40 rows by 30 columns
    // reports 1200 cells against `maximum`. The parameters not destructured stay in `table`, which
    // still holds `type` and whatever `tableSubject` needs to name the object.
    const cells = `셀이 ${groupedNumber(rows * columns)}개 있지만 최대 ${groupedNumber(maximum)}개까지만 있을 수 있습니다.`;
    // One row reads as 첫 행 (the first row), because 처음 1개 행 would be awkward Korean. Any other
    // count, such as 5, reads as 처음 5개 행.
    const firstRows = shownRows === 1 ? '첫 행' : `처음 ${groupedNumber(shownRows)}개 행`;
    // Columns are mentioned only when some are cut. With 30 columns, 5 shown rows and 20 shown
    // columns, the sentence says the first 20 columns of the first 5 rows; with all 30 columns
    // shown, it names just the first 5 rows.
    const shown =
      shownColumns < columns
        ? `${firstRows}의 처음 ${groupedNumber(shownColumns)}개 열만 표시됩니다.`
        : `${firstRows}만 표시됩니다.`;
    // The verb differs as well as the noun: a chart's rows are removed (제거) and a table's rows are
    // deleted (삭제). `type` is read from the rest object, so destructuring it above would also take
    // it away from `tableSubject`.
    const advice =
      table.type === 'chart'
        ? '차트 전체를 표시하려면 행이나 열을 제거하십시오.'
        : '표 전체를 표시하려면 행이나 열을 삭제하십시오.';
    // Each part is a finished sentence with its own full stop, so only single spaces join them.
    // `cells` is the exception in that it continues the subject that ends in 에는.
    return `${tableSubject(table)}에는 ${cells} ${shown} ${advice}`;
  },
  'scene.area-point-limit': ({ series, shownSeries, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })}에는 시리즈가 0을 지나는 곳이 너무 많아 시리즈 ${groupedNumber(series)}개 중 처음 ${groupedNumber(shownSeries)}개만 표시됩니다. 차트 전체를 표시하려면 열을 제거하십시오.`,
  'scene.chart-cell-no-value': ({ words: cell, row, column, others, example, ...chart }) => {
    // The leading space belongs to this optional sentence. The template below puts `alike`
    // directly after a full stop, so with no other cells affected the empty string leaves no
    // double space.
    const alike = others === 0 ? '' : ` 다른 셀 ${groupedNumber(others)}개에도 같은 문제가 있습니다.`;
    // A missing or empty `example` falls back to general advice on writing numbers in Markdown.
    // With an example of 1500.3, the reader is told to enter the number again like 1500.3.
    const advice = example
      ? `${example}처럼 숫자를 다시 입력하십시오.`
      : 'Markdown에 숫자를 쓸 때는 1500.3처럼 소수점에 마침표를 사용하고 1000 단위 구분 표시는 넣지 마십시오.';
    // `type: 'chart'` comes after the spread so that it wins over any `type` among the parameters
    // and `tableSubject` always words the object as a chart. Row and column are printed as passed,
    // with nothing added, so callers must supply them in the numbering the reader should see. The
    // cell's text can end in any sound, hence 을(를).
    return `${tableSubject({ ...chart, type: 'chart' })}에서는 ${groupedNumber(row)}행 ${groupedNumber(column)}열의 "${cell}"을(를) 숫자로 사용할 수 없습니다.${alike} ${advice}`;
  },
  'scene.chart-cell-scale': ({ words: cell, row, column, other, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })}에서는 ${groupedNumber(row)}행 ${groupedNumber(column)}열의 "${cell}"을(를) "${other}"과(와) 같은 척도로 그립니다. 모든 숫자를 같은 형식과 단위로 쓰십시오.`,
  'scene.chart-without-numbers': (chart) =>
    `${tableSubject({ ...chart, type: 'chart' })}에 숫자가 없습니다. 데이터에 숫자를 입력하십시오.`,
  'scene.chart-cell-loss': ({ words: cell, row, column, ...chart }) =>
    `${tableSubject({ ...chart, type: 'chart' })}에는 ${groupedNumber(row)}행 ${groupedNumber(column)}열의 "${cell}"에 해당하는 조각이 없습니다. 조각으로는 음수를 나타낼 수 없기 때문입니다. 이 값을 표시하려면 다른 차트 유형을 선택하십시오.`,
  'scene.effect-size-limit': ({ place, id, step, effect, value, maximum }) => {
    // Every effect other than `blur` is worded as a shadow size in the two choices below.
    const isBlur = effect === 'blur';
    // A missing or empty `id` also means the background image, even when `place` says something
    // else, so the sentence never prints an undefined id.
    const thing = place === 'background' || !id ? '배경 이미지' : `${id} 대상체`;
    // This noun carries no particle because `state` follows it and supplies the subject 값이. The
    // advice needs the object particle, so it spells the noun out again.
    const setting = isBlur ? '흐림 효과' : '그림자 크기';
    // Both branches end in a space, since the template puts the measured value right after them. A
    // `start` place is called the initial value and ignores `step`; otherwise the step is named if
    // there is one, and without it only 값이 remains.
    const state = place === 'start' ? '초기 값이 ' : `값이 ${step ? `${stepWords(step)}에서 ` : ''}`;
    // Both remedies are offered because the sentence gives the maximum as one that holds at this
    // slide size: either the effect shrinks or the slide grows.
    const advice = `${isBlur ? '흐림 효과를' : '그림자 크기를'} 줄이거나 슬라이드 크기를 키우십시오.`;
    // For id `box`, effect `blur`, place `start`, value 80 and maximum 50, the pieces read: at
    // this slide size, the blur of object box has an initial value of 80 but is drawn only up to
    // 50. The advice follows as a separate sentence.
    return `이 슬라이드 크기에서는 ${thing}의 ${setting} ${state}${measure(value)}이지만 ${measure(maximum)}까지만 그려집니다. ${advice}`;
  },
  'scene.not-on-slide': ({ id }) => `${id} 대상체는 이 슬라이드에 없습니다.`,
  'scene.object-count-limit': ({ limit }) =>
    `슬라이드에는 리피터와 차트에서 나오는 대상체를 위한 자리가 ${groupedNumber(limit)}개 있습니다. 이 변경에는 그보다 많은 자리가 필요합니다.`,
  'scene.object-count-left-out': ({ id, limit }) =>
    `${id} 대상체는 슬라이드에 리피터와 차트에서 나오는 대상체를 위한 자리가 ${groupedNumber(limit)}개뿐이어서 복사본을 만들지 않습니다. 이 슬라이드에서 복사본 수를 줄이십시오.`,
  'scene.own-collision': ({ id }) => `id가 같은 상속된 대상체가 있어 슬라이드의 "${id}" 대상체가 그려지지 않습니다.`,
  'scene.text-mask': ({ id }) =>
    `${id} 도형에 텍스트가 있어 마스크로 사용할 수 없습니다. 패스 또는 텍스트가 없는 도형만 마스크로 사용할 수 있습니다.`,
  'scene.root-mask': ({ id }) =>
    `${id} 대상체는 그룹 안에 있지 않아 아무것도 클리핑하지 않습니다. 마스크는 그룹에서 뒤에 오는 대상체를 클리핑합니다.`,
  'scene.text-block-missing': ({ id, slide }) =>
    `.md 파일에 슬라이드 ${slide}의 ${id} 대상체에 대한 텍스트가 없습니다. 이 대상체는 텍스트를 표시하지 않습니다.`,
  'scene.text-block-theme': ({ id, slide }) =>
    `슬라이드 ${slide}의 ${id} 텍스트 블록은 테마 자체의 텍스트를 표시하는 대상체를 가리킵니다. 레이아웃이나 마스터에서 텍스트를 편집하십시오.`,
  'scene.text-block-unbound': ({ id, slide, placeholders }) => {
    // This fragment opens with the full stop of the previous sentence and leaves out its own. The
    // template ends with one full stop after `own`, so the message is punctuated correctly with or
    // without the placeholder list. An empty list is skipped, as it would leave a sentence naming
    // nothing.
    const own = placeholders.length > 0 ? `. 레이아웃의 플레이스홀더는 ${list(placeholders)}입니다` : '';
    // The id stands in quotes because it comes from the text block and matches no text object on
    // the slide.
    return `"${id}" 텍스트 블록이 가리키는 텍스트 대상체가 슬라이드 ${slide}에 없습니다. 텍스트 블록은 유지되지만 무시됩니다${own}.`;
  },
  'scene.text-in-default-box': ({ id, layout, placeholders }) => {
    // The placeholders are joined with `disjunction` because the text moves under one of them,
    // unlike the plain list in the unbound message above. The sentence calls them empty, so
    // callers should pass only placeholders that have no text yet. With none, the advice is to use
    // a new id and add a matching text object.
    const advice =
      placeholders.length > 0
        ? `빈 ${list(placeholders, 'disjunction')} 플레이스홀더 아래로 옮기십시오.`
        : '새 id 아래로 옮기고 같은 id의 텍스트 대상체를 슬라이드의 velc 부분에 추가하십시오.';
    // The id appears twice on purpose: first as the heading the text sits under, then as the
    // placeholder the layout lacks, which is the reason the text lands in the master's default
    // box.
    return `"${id}" 아래의 텍스트는 "${layout}" 레이아웃에 "${id}" 텍스트 플레이스홀더가 없으므로 마스터의 기본 텍스트 상자에 표시됩니다. ${advice}`;
  },
  'scene.group-order': () => '그룹의 대상체가 뒤에서 앞 순서로 함께 이동되었습니다.',
  'scene.group-root': ({ id, reason, depth }) => {
    // `depth` is used only for the `depth` reason, where it is the limit that was exceeded: 8
    // reads as being inside more than 8 groups. A reason other than `depth` or `cycle` is reported
    // as an invalid parent. The clauses have no full stop because the template adds it.
    const because =
      reason === 'depth'
        ? `${groupedNumber(depth)}개가 넘는 그룹 안에 있습니다`
        : reason === 'cycle'
          ? '서로를 포함하는 그룹 안에 있습니다'
          : '부모가 유효하지 않습니다';
    // The second sentence holds for all three reasons: the object is placed outside every group.
    return `${id} 대상체는 ${because}. VelMora는 이 대상체를 모든 그룹 밖에 배치합니다.`;
  },
  'scene.order-unknown': ({ id, kind }) =>
    `"objects"의 "${id}"은(는) ${placeWords(kind)}의 대상체가 아니므로 무시됩니다.`,
  'scene.line-plane': ({ id, target, tilted }) =>
    ({
      target: `${id} 선은 ${target} 대상체와 달리 그룹과 함께 기울어지지 않으므로 그려지지 않습니다.`,
      line: `${id} 선은 ${target} 대상체와 달리 그룹과 함께 기울어지므로 그려지지 않습니다.`,
      both: `${id} 선과 ${target} 대상체가 서로 다른 그룹과 함께 기울어지므로 선이 그려지지 않습니다.`,
    })[tilted],
  'scene.line-target': ({ id, target, kind }) =>
    `${id} 선은 ${placeWords(kind)}에서 ${target}에 연결될 수 없으므로 그려지지 않습니다.`,
  'scene.link-inactive': ({ reason }, word) => `${word(reason)} 링크는 유지되지만 작동하지 않습니다.`,
  'scene.link-slide-unknown': ({ slide }) =>
    `"${slide}" 슬라이드가 이 프레젠테이션에 없습니다. 링크는 유지되지만 작동하지 않습니다.`,
  'scene.text-motion': ({ id, property }) =>
    `${id} 대상체에 텍스트가 없습니다. 텍스트 대상체나 텍스트가 있는 도형에만 "${property}"이(가) 있을 수 있습니다.`,
  'scene.path-delivery': ({ id }) =>
    `${id} 텍스트는 패스를 따라 한 줄로 이어집니다. ‘전달 방식’에 ‘단락별로’를 사용할 수 없습니다.`,
  'scene.path-extrusion': ({ id }) => `${id} 텍스트는 패스 위에 있으므로 VelMora가 3D로 만들 수 없습니다.`,
  'scene.picture-out-of-date': ({ id }) =>
    `${id} 이미지의 그림이 최신 상태가 아닙니다. 이미지를 선택한 다음 ‘렌더링’을 선택하십시오.`,
  'scene.picture-not-rendered': ({ id }) =>
    `${id} 이미지에 아직 그림이 없습니다. 이미지를 선택한 다음 ‘렌더링’을 선택하십시오.`,
  'scene.picture-code-prompt-key': ({ id, key }) =>
    `${id} 이미지는 코드로 만든 이미지이므로 "${key}" 키를 사용할 수 없습니다.`,
  'scene.picture-fingerprint-alone': ({ id }) => `${id} 이미지에는 코드가 없으므로 "built-from"을 사용할 수 없습니다.`,
  'scene.picture-code-backslash': ({ id, commands }) =>
    `${id} 이미지의 코드에서 ${quotedList(commands)}의 백슬래시가 사라졌습니다. ‘미디어’ 탭에서 ‘편집…’을 선택한 다음 ‘업데이트’를 선택하십시오.`,
  'scene.loops-misaligned': ({ ids }) =>
    `${SHOW_STOP_SENTENCE} ${list(ids)} 대상체의 루프가 서로 맞지 않습니다. 한 단계의 ‘루프 시작’을 변경하십시오.`,
  'scene.loops-misaligned-followed': ({ ids, others = [] }) => {
    // `others` defaults to an empty array, so leaving it out means the same as passing none. Then
    // the fault lies in the length of the actions themselves; otherwise they are said to clash
    // with the loops of the listed objects.
    const actions =
      others.length === 0
        ? '해당 대상체의 액션은 발표에서 루프할 수 없는 길이입니다.'
        : `해당 대상체의 액션이 ${list(others)} 대상체의 루프와 맞지 않습니다.`;
    // `ids` is listed twice: as the objects the camera follows, and as the objects whose clip
    // scale has to change. The objects in `others` are named only as the cause and get no
    // instruction.
    return `${SHOW_STOP_SENTENCE} 카메라가 ${list(ids)} 대상체를 따라갑니다. ${actions} ${list(ids)} 대상체의 ‘클립 스케일’을 변경하십시오.`;
  },
  'scene.travel-in-loop': ({ ids }) =>
    `${SHOW_STOP_SENTENCE} ${list(ids)} 대상체가 재생하는 액션의 속도는 모델이 이동한 거리를 따릅니다. 루프가 ${list(ids, 'disjunction')} 대상체를 이동하는 각 단계의 ‘루프 시작’을 비우십시오.`,
  'scene.camera-spring-unsettled': () =>
    `${SHOW_STOP_SENTENCE} 카메라의 스프링이 너무 느려서 안정되지 않습니다. 스프링의 ‘반응’을 줄이십시오.`,
  'layout.slide-gone': () => '슬라이드가 더 이상 프레젠테이션에 없습니다.',
  'layout.own-background': () =>
    '자체 배경이 있는 슬라이드는 레이아웃이 될 수 없습니다. 레이아웃은 테마의 배경을 사용합니다.',
  'layout.contrast': ({ id, ratio, required }) =>
    `${id} 대상체의 텍스트 대비는 ${measure(ratio)}:1이며 ${measure(required)}:1이 필요합니다.`,
  'layout.enlarged': ({ id, scale, poster }) =>
    `${id} ${poster ? '대상체의 포스터가' : '이미지가'} 원래 해상도의 ${measure(scale)}배로 표시됩니다.`,
  'layout.alt-text': ({ id, type }) =>
    `${id} ${ownEntry(ALT_TEXT_TYPE_WORDS, type) ?? '3D 모델'}에 대체 텍스트가 필요합니다.`,
  'layout.values-without-room': ({ id }) =>
    `${id} 차트에 일부 값이 들어갈 자리가 없습니다. 차트를 키우거나 텍스트를 줄이십시오.`,
  'layout.rows-without-room': ({ id }) =>
    `${id} 표에 행이 너무 많아 아래 텍스트를 가립니다. 행을 삭제하거나 표를 두 슬라이드로 나누십시오.`,
  'layout.right-to-left-path': ({ id }) =>
    `${id} 대상체의 텍스트가 패스를 따라가므로 보기 링크에서 Safari와 iPhone 및 iPad의 모든 브라우저는 오른쪽에서 왼쪽으로 쓰는 글자를 잘못된 순서로 표시합니다.`,
  'layout.text-direction': ({ id, direction }) =>
    direction === 'rtl'
      ? `${id} 대상체의 텍스트는 오른쪽에서 왼쪽으로 쓰이지만 ‘텍스트 방향’에는 ‘왼쪽에서 오른쪽으로’가 선택되어 있습니다. ‘텍스트’ 탭에서 ‘오른쪽에서 왼쪽으로’를 선택하십시오.`
      : `${id} 대상체의 텍스트는 왼쪽에서 오른쪽으로 쓰이지만 ‘텍스트 방향’에는 ‘오른쪽에서 왼쪽으로’가 선택되어 있습니다. ‘텍스트’ 탭에서 ‘왼쪽에서 오른쪽으로’를 선택하십시오.`,
  'link.destination': () => '링크에는 공백이나 제어 문자가 없는 대상이 필요합니다.',
  'link.slide-id': () => '슬라이드 링크에는 "intro" 같은 슬라이드의 id가 필요합니다.',
  'link.webpage': () => '웹페이지 링크에는 http:// 또는 https://로 시작하는 전체 URL이 필요합니다.',
  'link.contact': () => '이메일 또는 전화 링크에는 대상이 필요합니다.',
  'link.protocol': () => '지원되는 대상은 http, https, mailto, tel 및 slide입니다.',
  'link.scheme': () =>
    '링크에는 "slide:intro"처럼 "slide:"와 슬라이드의 id로 이루어진 대상 또는 "https://example.com" 같은 전체 URL이 필요합니다.',
  'link.url': () => '링크 대상이 유효한 URL이 아닙니다.',
  'repeater.shape-text': ({ id }) => `${id} 도형에 텍스트가 있어 리피터로 복사할 수 없습니다.`,
  'repeater.type': ({ type, id }) =>
    `${id} 대상체는 ${type} 유형이어서 리피터로 복사할 수 없습니다. 리피터는 패스, 도형, 아이콘, 이미지, 그룹 및 차트만 복사합니다.`,
  'repeater.line-outside': ({ id, target }) =>
    `${id} 선이 그룹 밖의 ${target}에 연결되어 있습니다. 반복되는 그룹의 선은 그룹 안의 대상체에만 연결할 수 있습니다.`,
  'repeater.member': ({ id, type }) => {
    // A shape is refused for its text and any other type for the type itself, so callers must not
    // report a shape here for a different reason.
    const problem =
      type === 'shape'
        ? `${id} 도형에 텍스트가 있습니다.`
        : `${id} 대상체는 ${type} 유형이어서 반복되는 그룹에 넣을 수 없습니다.`;
    // This list allows lines, while the one in `repeater.type` does not: a line can be repeated
    // inside a group but not by itself. Keep both sentences in step with what a repeater accepts.
    return `${problem} 반복되는 그룹에는 패스, 텍스트가 없는 도형, 아이콘, 이미지, 선, 그룹 및 차트만 넣을 수 있습니다.`;
  },
};

/**
 * `scene.retype-failed` indexes this table directly with no fallback, so every type it can receive
 * needs an entry. The template adds 로 straight after the word, which is right because all four
 * words end in a vowel; a word ending in most consonants would need 으로.
 */
const RETYPE_TARGET_WORDS = { image: '이미지', video: '비디오', chart: '차트', table: '표' };

/**
 * `layout.alt-text` looks types up here and uses 3D 모델 when nothing is found, so models need no
 * entry. The string key type means the compiler won't notice a missing type: a new kind of object
 * that needs alternative text would be called a 3D model until it is added.
 */
const ALT_TEXT_TYPE_WORDS: Readonly<Record<string, string>> = {
  image: '이미지',
  video: '비디오',
  icon: '아이콘',
  chart: '차트',
};
