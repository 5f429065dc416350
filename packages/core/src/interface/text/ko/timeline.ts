/** The timeline: keyframes, clips, effects and the graph. Names and times come as the panel writes them. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the words for the timeline panel, from the playhead and keyframe rows to clips,
 * effects, the graph and the fields for easing and springs. Objects, properties, times and values
 * arrive as finished text and are set into the labels unchanged, so their formatting has to be
 * done before these methods are called. Hints pair a gesture with its result through `inputRow`,
 * or a command's name with its result through `commandRow`, and the gestures depend on the
 * platform passed in `words`.
 */
export const timelineText: Section<'timeline'> = (words) => {
  // The verbs come in different grammatical forms. `verbs.drag` stands as a noun in the gesture
  // column of a row, while `verbs.dragging` opens a sentence and leads into its main verb.
  // Swapping them breaks the Korean even though both are strings.
  const verbs = platformVerbs(words.mac);
  return {
    timeline: {
      label: '애니메이션 타임라인',
      title: '타임라인',
      preview: { label: '애니메이션 미리보기', info: '캔버스에서 단계를 재생합니다.' },
      stop: { label: '애니메이션 중단', info: '단계 재생을 중단합니다.' },
      goToStart: { label: '단계 시작으로 이동', info: '재생헤드를 0초로 이동합니다.' },
      playheadTime: { label: '재생헤드 시간', info: '재생헤드를 이동할 시간을 초 단위로 입력하십시오.' },
      onlySelected: {
        label: '선택한 항목만 표시',
        info: '선택한 대상체의 행만 표시합니다.',
        nothingSelected: '대상체를 선택하면 그 행만 표시할 수 있습니다.',
      },
      timeOffset: {
        label: '시간 오프셋',
        info: '각 대상체의 선택한 키프레임이 이전 대상체의 키프레임보다 이 시간만큼 늦게 시작합니다. 첫 대상체의 키프레임은 그대로 유지됩니다.',
      },
      close: {
        label: '타임라인 닫기',
        info: `타임라인을 ${verbs.hides}. ‘애니메이션’ 탭의 ‘타임라인’을 선택하면 다시 표시됩니다.`,
      },
      time: '시간',
      playhead: {
        label: '애니메이션 재생헤드',
        title: '재생헤드',
        info: `${verbs.dragging} 단계 안에서 이동합니다.`,
        rows: [
          inputRow(['shift', verbs.drag], '키프레임에 스냅'),
          inputRow('J', '이전 키프레임'),
          inputRow('K', '다음 키프레임'),
          inputRow(words.keyCaps.space, '재생 또는 중단'),
        ],
      },
      // The particle 부터 has one form, so the time can end in any unit or digit.
      loopsFrom: (time) => `기다리는 동안 ${time}부터 루프`,
      loopNotPlaying: '재생되지 않음',
      stretch: {
        // Any side other than `start` is worded as the end. The order is selection, side, then
        // 늘이기, so the handle's label extends the plain title below it with the side.
        handle: (side) => `${verbs.selection} ${side === 'start' ? '시작' : '끝'} 늘이기`,
        title: `${verbs.selection} 늘이기`,
        info: `${verbs.dragging} 선택한 키프레임을 늘입니다.`,
      },
      keyframes: {
        title: '키프레임',
        info: `${verbs.dragging} 키프레임을 선택합니다.`,
        rows: [inputRow(`선택한 키프레임 ${verbs.drag}`, '선택한 키프레임 모두 이동')],
      },
      // Names a whole row, so it has no time; the labels of single keyframes below add one.
      track: (object, property) => `${object} ${property} 키프레임`,
      keyframe: {
        // For 로고, 위치 and 1초 this gives 로고 위치, 1초. The title that follows leaves out the object and
        // gives 위치, 1초, so only this label tells apart keyframes of the same property and time on
        // two objects.
        label: (object, property, time) => `${object} ${property}, ${time}`,
        title: (property, time) => `${property}, ${time}`,
        infoTitle: (property) => `${property} 키프레임`,
        info: '키프레임을 선택합니다. 재생헤드가 그 위치로 이동합니다.',
        rows: [commandRow('paste', '재생헤드 위치에 붙여넣기'), inputRow(words.secondaryClickStart, '삭제')],
      },
      moveStart: {
        // Follows the keyframe label but adds 에 이동 시작 after the time, which keeps the start of a
        // move distinct from a keyframe of the same object and property. The particle 에 fits any
        // time text.
        label: (object, property, time) => `${object} ${property}, ${time}에 이동 시작`,
        title: (time) => `${time}에 이동 시작`,
        info: `${verbs.dragging} 이동이 시작하는 시점을 변경합니다.`,
      },
      empty: {
        selection: `${verbs.selection}에 애니메이션이 있는 속성이 없습니다`,
        step: '아직 애니메이션이 있는 속성이 없습니다',
      },
      cue: {
        // `kind` is printed as it comes, so it has to be a Korean word already and not a key.
        title: (object, kind, time) => `${object} ${kind}, ${time}`,
        info: '미디어가 시작하거나 단락이 나타나는 시점입니다.',
      },
      clips: {
        label: '액션',
        title: (name) => `‘${name}’ 클립`,
        info: '클립과 모델을 선택합니다. 클립의 액션과 타이밍은 애니메이션 탭에 있습니다.',
        rows: [
          inputRow(verbs.drag, '시간 이동'),
          commandRow('delete', '삭제'),
          inputRow(words.secondaryClickStart, '삭제'),
        ],
        // Has the same form as the bar of an effect, name and then time. Only the titles say 클립 or
        // 효과, so the bar text alone doesn't tell which of the two it is.
        bar: (name, time) => `${name}, ${time}`,
        remove: '클립 삭제',
      },
      effect: {
        title: (name) => `‘${name}’ 효과`,
        info: '효과와 대상체를 선택합니다.',
        rows: [
          inputRow(`끝 ${verbs.drag}`, '재생 시간 변경'),
          inputRow(words.secondaryClickStart, '키프레임으로 변환하거나 제거'),
        ],
        bar: (name, time) => `${name}, ${time}`,
        convert: '키프레임으로 변환',
        remove: '효과 제거',
      },
      interpolation: {
        label: '보간',
        mixed: '혼합',
        severalInfo: '값이 선택한 키프레임에 이르는 방식입니다.',
        discreteInfo: '값이 점차 변할 수 없으므로 키프레임에서 바로 바뀝니다.',
        info: '값이 이 키프레임에 이르는 방식입니다.',
      },
      deleteKeyframes: { label: asWritten(words.standard.delete) },
      graph: {
        label: '그래프',
        info: '값을 곡선으로 표시합니다.',
        rows: [inputRow(['shift', verbs.drag], '한 축으로 고정'), inputRow(`핸들 ${verbs.drag}`, '곡선 모양 변경')],
        mode: {
          label: '그래프 표시 내용',
          info: '값 또는 속도.',
          rows: [inputRow('값', '시간에 따른 값'), inputRow('속도', '시간에 따른 속도')],
          value: '값',
          speed: '속도',
        },
        curves: '그래프로 표시된 속성',
        curve: { title: (name, detail) => `${name} (${detail})`, info: '이 속성만 그래프로 표시합니다.' },
        area: '애니메이션 그래프',
        // Adds the value as the last part, since a point in the graph stands for both a time and a
        // value: 로고 위치 키프레임, 1초, 40.
        keyframe: (object, property, time, value) => `${object} ${property} 키프레임, ${time}, ${value}`,
        keyframeInfo: `${verbs.dragging} 값과 시간을 변경합니다.`,
        keyframeRows: [inputRow(['shift', verbs.drag], '한 축으로 고정'), inputRow(words.secondaryClickStart, '삭제')],
        handle: {
          // Index 0 is the outgoing handle and every other index is worded as incoming, so 위치 with
          // index 1 gives 위치 들어오는 핸들. Reordering the handles where they are drawn would swap these
          // words without any error.
          label: (name, index) => `${name} ${index === 0 ? '나가는' : '들어오는'} 핸들`,
          info: `${verbs.dragging} 곡선의 모양을 변경합니다.`,
          // Takes no index, because this handle is named by the place where the move starts rather
          // than by a direction.
          start: (name) => `${name} 이동이 시작하는 곳의 핸들`,
        },
        empty:
          '여기에는 그래프로 표시할 숫자 속성이 없습니다. 색상, 채우기, 패스 및 가시성 키프레임은 행에만 표시됩니다.',
      },
      keyframeValue: {
        label: '값',
        info: '이 키프레임에서 속성이 이르는 값입니다.',
        severalInfo: '선택한 키프레임의 값입니다.',
      },
      keyframeDelay: { label: '지연', info: '이동이 시작하기 전의 시간입니다.' },
      keyframeTime: { label: '시간', info: '단계에서 키프레임이 놓이는 시점(초)입니다.' },
      loop: {
        label: '루프',
        info: '마지막 키프레임 후의 동작입니다.',
        rows: [inputRow('반복', '키프레임을 다시 재생'), inputRow('왕복', '앞뒤로 번갈아 재생')],
        none: '없음',
        repeat: '반복',
        pingPong: '왕복',
      },
      loopKeyframe: {
        label: '이 키프레임부터 루프',
        info: '각 루프가 이 키프레임에서, 또는 지연이 있으면 이동이 시작하는 곳에서 시작합니다.',
      },
      exponentialScale: { label: '지수 스케일', info: '일정한 비율로 확대하거나 축소합니다.' },
      back: { label: '반동', info: '이동이 뒤로 물러나거나 지나치는 정도입니다.' },
      elasticAmplitude: {
        label: '진폭',
        ariaLabel: '탄성 진폭',
        info: '이동이 키프레임을 지나 흔들리는 정도입니다.',
      },
      period: {
        label: '주기',
        placeholder: '맞추기',
        info: '한 번 흔들리는 데 걸리는 시간입니다. 키프레임에 맞추려면 비워 두십시오.',
      },
      bounciness: { label: '탄력', info: '한 번 튀어 오르는 높이입니다.' },
      springDampingRatio: {
        label: '감쇠',
        info: '100%이면 스프링이 목표를 지나치지 않습니다. 감쇠가 작을수록 더 많이 지나칩니다.',
      },
      response: {
        label: '반응',
        placeholder: '맞추기',
        info: '시간이 짧을수록 스프링이 빨라집니다. 키프레임에 맞추려면 비워 두십시오.',
      },
    },
  };
};
