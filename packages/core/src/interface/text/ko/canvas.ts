/** The canvas: tools, handles, marks on objects, and the numbers shown while something is dragged. */
import { readoutNumber } from '../../../base/locales/sentence-numbers.ts';
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { list, morePeople, counted } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean text for working on the canvas: hints for tools and handles, labels for
 * objects and their warnings, and the short readouts of position, size and angle. One call takes
 * the shared words, picks the platform's verb forms and returns a nested object that follows the
 * parts of the canvas. Most hints pair a title and info with rows, each joining a key or gesture
 * to its effect through inputRow or commandRow. Entries that depend on an object, handle, axis or
 * measurement are functions, and they reuse the same verb forms so that hints and labels agree.
 */
export const canvasText: Section<'canvas'> = (words) => {
  // Each verb form fits one place in a sentence: dragging leads into the result, drag names the
  // gesture in a row, ifDragged states a condition and dragNow ends a request. They can't be
  // swapped freely. The tool hints also attach the object particle 을 to verbs.selection, which
  // only suits a word ending in a consonant.
  const verbs = platformVerbs(words.mac);
  return {
    canvas: {
      // The morePeople called inside is the imported phrase helper, not this property, so there is
      // no recursion. With extra 5, three names and further 2, the text is "+5 " and then a list
      // of the three names and the phrase for 2 more. With further 0 the list holds just the
      // names.
      morePeople: (extra, names, further) => `+${extra} ${list(further > 0 ? [...names, morePeople(further)] : names)}`,
      slide: {
        title: '슬라이드',
        info: `${verbs.dragging} 대상체를 선택합니다.`,
        // An empty or absent title drops the colon as well, so nothing is left hanging: slide 3
        // titled Intro gives "슬라이드 3: Intro", and without a title "슬라이드 3".
        label: (number, title) => `슬라이드 ${number}${title ? `: ${title}` : ''}`,
        // Uses a comma where label uses a colon, so the loading state doesn't read like a slide
        // title. Only the number is needed.
        loading: (number) => `슬라이드 ${number}, 로드 중`,
      },
      object: {
        info: `${verbs.dragging} 이동합니다.`,
        editing: `${verbs.dragging} 텍스트를 선택합니다.`,
        readOnly: '클릭하여 선택합니다.',
        tilted: `기울어진 그룹의 대상체는 ${words.mac ? '드래그할' : '끌'} 수 없습니다. 화살표 키로 이동하거나 ‘배치’ 탭에서 위치와 크기를 설정하십시오.`,
      },
      placement: {
        text: {
          info: `클릭하여 입력하거나 ${verbs.dragging} 너비를 설정합니다.`,
          rows: [
            inputRow('텍스트 상자 클릭', '편집'),
            inputRow(['option', verbs.drag], '가운데부터 그리기'),
            inputRow(['command', verbs.drag], '안내선 무시'),
            inputRow(words.return, '가운데에 추가'),
          ],
        },
        shape: {
          info: `클릭하여 배치하거나 ${verbs.dragging} 그립니다.`,
          rows: [
            inputRow(['shift', verbs.drag], '너비와 높이를 같게'),
            inputRow(['option', verbs.drag], '가운데부터 그리기'),
            inputRow(['command', verbs.drag], '안내선 무시'),
            inputRow(words.return, '가운데에 추가'),
          ],
        },
        icon: {
          info: `클릭하여 배치하거나 ${verbs.dragging} 그립니다.`,
          rows: [
            inputRow(['shift', verbs.drag], '비율 고정 해제'),
            inputRow(['option', verbs.drag], '가운데부터 그리기'),
            inputRow(['command', verbs.drag], '안내선 무시'),
            inputRow(words.return, '가운데에 추가'),
          ],
        },
        line: {
          info: `클릭하여 배치하거나 ${verbs.dragging} 그립니다.`,
          rows: [
            inputRow(['shift', verbs.drag], '45° 단위 유지'),
            inputRow(['command', verbs.drag], '스냅 무시'),
            inputRow(words.return, '가운데에 추가'),
          ],
          connectRows: [
            inputRow(['shift', verbs.drag], '45° 단위 유지'),
            inputRow(['command', verbs.drag], '스냅 무시'),
            inputRow(words.return, '선택한 대상체 연결'),
          ],
        },
      },
      drawing: {
        pen: {
          info: `클릭하여 점을 찍고 ${verbs.dragging} 곡선을 만듭니다.`,
          rows: [
            inputRow('첫 점 클릭', '패스 닫기'),
            inputRow([words.return, words.or, words.keyCaps.escape], '닫지 않고 마치기'),
            inputRow(words.delete, '마지막 점 제거'),
          ],
        },
        pencil: { info: `${verbs.dragging} 자유롭게 그립니다.`, rows: [inputRow(words.keyCaps.escape, '그리기 취소')] },
      },
      cameraTools: {
        label: '카메라',
        move: { title: '카메라 이동', info: `${verbs.dragging} 슬라이드의 카메라를 위아래나 옆으로 이동합니다.` },
        dolly: { title: '카메라 돌리', info: `${verbs.dragging} 슬라이드의 카메라를 앞뒤로 이동합니다.` },
        orbit: {
          title: '카메라 궤도 회전',
          info: `${verbs.dragging} 슬라이드의 카메라를 바라보는 지점을 중심으로 돌립니다.`,
        },
      },
      objectTools: {
        label: '변형',
        reasons: {
          floor: '바닥은 위아래로만 움직입니다.',
          target: `조명을 회전하려면 조명의 십자선을 ${verbs.dragNow}.`,
          lightSize: '영역 조명에만 크기가 있습니다.',
        },
        move: { title: '이동 도구', info: `${verbs.selection}을 이동하는 화살표를 표시합니다.` },
        rotate: { title: '회전 도구', info: `${verbs.selection}을 회전하는 링을 표시합니다.` },
        scale: { title: '스케일 도구', info: `${verbs.selection}을 스케일하는 핸들을 표시합니다.` },
      },
      historyTools: {
        label: `실행 취소 및 ${words.standard.redo}`,
        undo: {
          info: '마지막 변경을 취소합니다.',
          rows: [commandRow('undo', words.standard.undo)],
          nothing: '실행 취소할 작업이 없습니다.',
        },
        redo: {
          info: '마지막으로 취소한 변경을 되살립니다.',
          rows: [commandRow('redo', words.standard.redo)],
          nothing: `${words.standard.redo}할 작업이 없습니다.`,
        },
      },
      space: {
        rows: [
          inputRow(['shift', verbs.drag], `${verbs.selection}에 추가`),
          inputRow([words.keyCaps.space, verbs.drag], '화면 이동'),
        ],
        toolRows: [
          commandRow('move-tool', '이동 도구'),
          commandRow('rotate-tool', '회전 도구'),
          commandRow('scale-tool', '스케일 도구'),
        ],
      },
      manipulator: {
        moveView: { title: '화면에서 이동', info: `${verbs.dragging} 화면에서 위아래나 옆으로 이동합니다.` },
        aim: { title: '조명 조준', info: `${verbs.dragging} 조명을 3D 대상체나 바닥으로 향하게 합니다.` },
        aimRows: [inputRow(['command', verbs.drag], '회전하지 않고 조명 이동')],
        offView: '이 조명은 보이지 않는 곳에 있습니다. 핸들이 보이도록 축소하십시오.',
        behindCamera: '이 조명은 카메라 뒤에 있습니다. 인스펙터에서 편집하십시오.',
        moveRows: [inputRow(['shift', verbs.drag], '10px 단위로 이동')],
        rotateRows: [inputRow(['shift', verbs.drag], '45° 단위로 회전')],
        scaleRows: [inputRow(['shift', verbs.drag], '10% 단위로 스케일')],
        moveAxis: { title: (axis) => `${axis} 방향으로 이동`, info: `${verbs.dragging} 이동합니다.` },
        moveAxisEndOn: {
          // The title is the same as for moveAxis; what differs is the hint. It tells the user
          // that down brings the object nearer and up sends it away, since the direction on screen
          // no longer explains itself.
          title: (axis) => `${axis} 방향으로 이동`,
          info: `아래로 ${verbs.ifDragged} 가까워지고 위로 ${verbs.ifDragged} 멀어집니다.`,
        },
        moveAxisEndOnAbove: {
          // Mirror image of moveAxisEndOn: here up means nearer and down means farther. The caller
          // has to pick the entry that matches how the drag is applied, or the hint will tell the
          // user the opposite of what happens.
          title: (axis) => `${axis} 방향으로 이동`,
          info: `위로 ${verbs.ifDragged} 가까워지고 아래로 ${verbs.ifDragged} 멀어집니다.`,
        },
        movePlane: { title: (plane) => `${plane} 평면에서 이동`, info: `${verbs.dragging} 이동합니다.` },
        rotateAxis: { title: (axis) => `${axis} 축을 중심으로 회전`, info: `${verbs.dragging} 회전합니다.` },
        rotateView: { title: '화면에서 회전', info: `${verbs.dragging} 시선을 중심으로 회전합니다.` },
        rotateFree: { title: '자유롭게 회전', info: `${verbs.dragging} 어느 방향으로든 회전합니다.` },
        scaleAxis: { title: (axis) => `${axis} 방향으로 스케일`, info: `${verbs.dragging} 스케일합니다.` },
        scaleAxisEndOn: {
          // Shares its title with scaleAxis, but spells out the drag direction: up enlarges and
          // down shrinks. scaleCenter does the same with right and left.
          title: (axis) => `${axis} 방향으로 스케일`,
          info: `위로 ${verbs.ifDragged} 커지고 아래로 ${verbs.ifDragged} 작아집니다.`,
        },
        scalePlane: { title: (plane) => `${plane} 평면에서 스케일`, info: `${verbs.dragging} 스케일합니다.` },
        scaleCenter: {
          title: '고르게 스케일',
          info: `오른쪽으로 ${verbs.ifDragged} 커지고 왼쪽으로 ${verbs.ifDragged} 작아집니다.`,
        },
      },
      // The name stands directly before the verbal noun without an object particle, so it reads
      // correctly whatever sound it ends in.
      editText: (object) => `${object} 편집`,
      imageStatus: {
        label: '이미지가 생성되지 않음',
        info: '이미지를 선택하십시오. 프롬프트와 ‘생성’은 미디어 탭에 있습니다.',
      },
      textModelStatus: {
        label: '3D 모델이 일치하지 않음',
        info: '텍스트를 선택하십시오. 에이전트만 텍스트와 서체로 새로운 3D 모델을 만들 수 있습니다.',
      },
      overflow: {
        title: '이 텍스트가 프레임을 벗어납니다.',
        fitInfo: '상자를 텍스트에 맞춥니다.',
        path: '패스의 양 끝에서 텍스트 일부가 보이지 않습니다. 텍스트를 줄이거나 패스를 늘이십시오.',
        onPath: {
          title: '패스의 양 끝에서 텍스트 일부가 보이지 않습니다.',
          // The object comes after a colon at the end, outside the grammar of the sentence. That
          // lets any name fit without a choice of particle, and the other labels in this overflow
          // group are built the same way.
          label: (object) => `텍스트 패스 설정 표시: ${object}`,
        },
        counter: {
          marked: '이 숫자가 프레임을 벗어납니다.',
          title: '서체 크기는 그대로 유지됩니다.',
          // Same request as the fit label below, but about a number and not text, to match the
          // marked message of a counter. A change of wording in one should be carried over to the
          // other.
          label: (object) => `상자를 숫자에 맞추기: ${object}`,
        },
        // Goes with fitInfo: the box is changed to suit the text. The text itself is not described
        // as changing.
        fit: (object) => `상자를 텍스트에 맞추기: ${object}`,
        // States the problem alone, where fit names the remedy for the same object.
        label: (object) => `텍스트가 들어가지 않음: ${object}`,
        letters: {
          // Reports that some letters can't be shown. The info text below adds that no font in the
          // presentation has all of them, without proposing a step.
          title: (object) => `표시할 수 없는 글자가 있음: ${object}`,
          // Words the choice of a font as an action, in line with chooseInfo, which sends the user
          // to the theme fonts. title and info only describe the situation.
          choose: (object) => `이 글자가 있는 서체 선택: ${object}`,
          info: '이 프레젠테이션에는 이 글자를 모두 갖춘 서체가 없습니다.',
          chooseInfo:
            '이 프레젠테이션에는 이 글자를 모두 갖춘 서체가 없습니다. 테마 서체에서 이 글자가 있는 서체를 선택하십시오.',
        },
        hidden: {
          slide: '슬라이드 가장자리에서 텍스트 일부가 보이지 않습니다. 슬라이드 안으로 옮기십시오.',
          tooLarge:
            '슬라이드 가장자리에서 텍스트 일부가 보이지 않습니다. 서체 크기를 줄이거나 텍스트가 더 작은 레이아웃을 선택하십시오.',
          cell: '이 표의 셀에서 텍스트 일부가 보이지 않습니다.',
          column: '이 표의 열이 너무 좁아 단어나 숫자가 중간에서 두 줄로 나뉩니다. 열을 넓히십시오.',
          // One label serves the different causes listed above it. Whether the slide edge, a table
          // cell or a narrow column is to blame is told by the separate sentences, so the label
          // must stay general.
          label: (object) => `텍스트 일부가 보이지 않음: ${object}`,
        },
      },
      playVideo: {
        play: '비디오 재생',
        pause: '비디오 일시 정지',
        info: '슬라이드에서 비디오를 재생하거나 일시 정지합니다. 다른 항목을 선택하면 중단됩니다.',
      },
      editLink: {
        // Receives the text of the link, not an object name, so several links within one text can
        // be told apart.
        label: (linkText) => `링크 편집: ${linkText}`,
        title: '링크 편집…',
        info: '링크를 변경하거나 제거하거나 열 수 있도록 링크 설정을 표시합니다.',
      },
      tableTrack: {
        // Only the value column gives 열; anything else is worded as a row. The number joins the
        // counter word without a space: column 2 gives "2열 크기 조절" and row 2 gives "2행 크기 조절".
        label: (kind, number) => `${number}${kind === 'column' ? '열' : '행'} 크기 조절`,
        // The measured side changes with the kind, so the whole phrase is chosen: column 2 gives
        // "2열 너비" (width) and row 2 gives "2행 높이" (height).
        title: (kind, number) => (kind === 'column' ? `${number}열 너비` : `${number}행 높이`),
        // The Korean sentence suits columns and rows alike, so the kind is accepted and ignored.
        // What really differs between them, keeping the table's width or its height, is in
        // columnRows and rowRows.
        info: (_kind) => `${verbs.dragging} 크기를 조절합니다.`,
        columnRows: [inputRow(['shift', verbs.drag], '표의 너비 유지')],
        rowRows: [inputRow(['shift', verbs.drag], '표의 높이 유지')],
      },
      spacing: {
        // The gap is identified by the paragraph that follows it: 앞의 means the one before. Passing
        // the paragraph above the gap would name the wrong one.
        label: (paragraph) => `${paragraph} 앞의 간격 조절`,
        title: '간격',
        info: `${verbs.dragging} 모든 간격을 한꺼번에 변경합니다.`,
      },
      motionPath: {
        label: '모션 패스 구부리기',
        title: '모션 패스',
        info: '대상체가 따라 움직이는 패스입니다.',
        rows: [inputRow(`점 ${verbs.drag}`, '구부리기')],
      },
      handles: {
        nw: '왼쪽 상단 모서리',
        n: '상단 가장자리',
        ne: '오른쪽 상단 모서리',
        e: '오른쪽 가장자리',
        se: '오른쪽 하단 모서리',
        s: '하단 가장자리',
        sw: '왼쪽 하단 모서리',
        w: '왼쪽 가장자리',
      },
      resize: {
        // The handle is followed by 로, which is correct after a vowel or ㄹ. All eight texts in
        // handles end in 모서리 or 가장자리, so it fits; a new handle text ending in another consonant
        // would need 으로 here and in the other labels that begin with a handle.
        label: (object, handle) => `${handle}로 ${object} 크기 조절`,
        // Only the noun changes between a group and a single object. The different behaviour of
        // groups is explained in groupInfo and groupScale.
        title: (isGroup) => (isGroup ? '그룹 크기 조절' : '대상체 크기 조절'),
        info: `${verbs.dragging} 크기를 조절합니다.`,
        rows: [
          inputRow(['shift', verbs.drag], '비율 고정 또는 해제'),
          inputRow(['option', verbs.drag], '가운데부터 크기 조절'),
          inputRow(['command', verbs.drag], '안내선 무시'),
        ],
        textRows: [
          inputRow(`하단 ${verbs.doubleClick}`, '높이를 텍스트에 맞추기'),
          inputRow(`옆면 ${verbs.doubleClick}`, '너비를 텍스트에 맞추기'),
        ],
        generatingInfo: '이미지를 생성하는 동안 비율이 고정됩니다.',
        generatingRows: [inputRow(['command', verbs.drag], '안내선 무시')],
        groupInfo: `${verbs.dragging} 크기를 조절합니다. 서체 크기와 테두리 두께는 그대로 유지됩니다.`,
        groupRows: [
          inputRow(['shift', verbs.drag], '비율 유지'),
          inputRow(['option', verbs.drag], '가운데부터 크기 조절'),
          inputRow(['command', verbs.drag], '안내선 무시'),
        ],
        groupScale: {
          title: '그룹 스케일',
          info: `${verbs.dragging} 스케일합니다. 서체 크기와 테두리 두께도 스케일됩니다.`,
          rows: [
            inputRow(['shift', verbs.drag], '스케일 없이 크기 조절'),
            inputRow(['option', verbs.drag], '가운데부터 스케일'),
            inputRow(['command', verbs.drag], '안내선 무시'),
          ],
        },
        selection: {
          // Names no object, since the handle acts on the whole selection. The platform's word for
          // the selection takes the place that resize.label gives to the object's name.
          label: (handle) => `${handle}로 ${verbs.selection} 크기 조절`,
          title: `${verbs.selection} 크기 조절`,
          info: `${verbs.dragging} 대상체의 크기를 함께 조절합니다. 서체 크기와 테두리 두께는 그대로 유지됩니다.`,
        },
        objectScale: {
          title: '대상체 스케일',
          info: `${verbs.dragging} 대상체와 텍스트를 스케일합니다.`,
          rows: [
            inputRow(['option', verbs.drag], '가운데부터 스케일'),
            inputRow(['command', verbs.drag], '안내선 무시'),
          ],
        },
      },
      rotate: {
        // As in editText, the name is followed by a verbal noun, so no particle is required.
        label: (object) => `${object} 회전`,
        // Makes the same group or object choice as the resize title, so both hints call the item
        // by the same noun.
        title: (isGroup) => (isGroup ? '그룹 회전' : '대상체 회전'),
        // Only the group sentence says what the turn is centred on, namely the middle of the
        // group. For a single object the centre is its anchor, which has its own hint below.
        info: (isGroup) =>
          isGroup ? `${verbs.dragging} 그룹의 중심을 기준으로 회전합니다.` : `${verbs.dragging} 회전합니다.`,
        rows: [inputRow(['shift', verbs.drag], '45° 단위로 회전'), inputRow(['command', verbs.drag], '자유롭게 회전')],
      },
      anchor: {
        // The possessive 의 has one form after vowels and consonants, so the name can be attached
        // directly without a written pair.
        label: (object) => `${object}의 기준점 이동`,
        title: '기준점',
        info: '대상체가 회전하고 스케일되는 중심입니다.',
        rows: [inputRow(['command', verbs.drag], '자유롭게 배치')],
      },
      starPoints: {
        label: '별의 꼭짓점 조절',
        title: '별의 꼭짓점',
        info: '별의 꼭짓점 수입니다(3~20).',
        rows: [
          inputRow(`시계 방향으로 ${verbs.drag}`, '꼭짓점 추가'),
          inputRow(`시계 반대 방향으로 ${verbs.drag}`, '꼭짓점 제거'),
        ],
      },
      speechBubbleTail: {
        label: '말풍선 꼬리 이동',
        title: '말풍선 꼬리',
        info: `${verbs.dragging} 말풍선이 가리키는 방향을 바꿉니다.`,
      },
      bend: {
        label: '굽힘 조절',
        title: '굽힘',
        info: '선이 직선에서 굽은 정도입니다.',
        rows: [inputRow(['command', verbs.drag], '스냅 무시')],
      },
      path: {
        midpoint: {
          // A midpoint has no number of its own and is named by the point before it: for point 3
          // the label says that a point is added after point 3.
          label: (point) => `점 ${point} 뒤에 점 추가`,
          title: '세그먼트 중간점',
          info: `${verbs.dragging} 부드러운 점을 추가합니다.`,
          rows: [inputRow(['command', verbs.drag], '모서리 점 추가')],
        },
        handle: {
          // The value in gives the incoming handle and anything else the outgoing one. The
          // arguments come as side, then point, but the sentence puts the point first: in and 2
          // give "점 2의 들어오는 핸들 이동".
          label: (side, point) => `점 ${point}의 ${side === 'in' ? '들어오는' : '나가는'} 핸들 이동`,
          title: '곡선 핸들',
          info: `${verbs.dragging} 곡선을 구부립니다.`,
          rows: [inputRow(['option', verbs.drag], '이쪽만 구부리기')],
        },
        point: {
          // Compares with undefined and not for a falsy value, so a contour numbered 0 would still
          // be named. Point 4 on contour 2 gives "윤곽선 2의 점 4"; without a contour it is just "점 4".
          label: (point, contour) => `${contour === undefined ? '' : `윤곽선 ${contour}의 `}점 ${point}`,
          title: '패스 점',
          info: `${verbs.dragging} 이동합니다.`,
          rows: [inputRow(verbs.doubleClick, '모서리로 만들기')],
          cornerRows: [
            inputRow(verbs.doubleClick, '부드럽게 만들기'),
            inputRow(['option', verbs.drag], '곡선 핸들 꺼내기'),
          ],
        },
      },
      endpoint: {
        // The value start selects 시작점, and every other value is worded as the end point. The
        // line's name takes 의, which needs no variant.
        label: (line, end) => `${line}의 ${end === 'start' ? '시작점' : '끝점'} 이동`,
        title: '연결 끝점',
        info: `연결하려면 대상체 위로, 분리하려면 밖으로 ${verbs.dragNow}.`,
        rows: [inputRow(['shift', verbs.drag], '45° 단위 유지'), inputRow(['command', verbs.drag], '스냅 무시')],
      },
      // This entry is one function, not a group with a label: it returns the name of the crop and
      // the arrow key instruction together. The object particle sits inside the choice, so a new
      // kind must bring its own; 비디오 and 이미지 both end in a vowel and take 를.
      crop: (object, kind) =>
        `${object} 자르기. 화살표 키로 ${kind === 'video' ? '비디오를' : '이미지를'} 이동하십시오.`,
      cropTrim: {
        // Begins with the handle and 로 like resize.label, so it relies on the same vowel ending of
        // the handle texts.
        label: (object, handle) => `${handle}로 ${object} 자르기`,
        title: '자르기',
        info: `${verbs.dragging} 자릅니다.`,
        rows: [inputRow(['shift', verbs.drag], '비율 유지'), inputRow(['option', verbs.drag], '가운데부터 자르기')],
      },
      readout: {
        // Two spaces separate the coordinates, so that the pair reads as two values. Both numbers
        // go through readoutNumber with the Korean locale, as do the other measurements here.
        position: (x, y) => `X ${readoutNumber(x, 'ko')}  Y ${readoutNumber(y, 'ko')}`,
        // A guide fixes one coordinate, so a single axis letter and number are shown. Any axis
        // other than x is written as Y.
        guide: (axis, position) => `${axis === 'x' ? 'X' : 'Y'} ${readoutNumber(position, 'ko')}`,
        // Width comes first, and the multiplication sign has a space on each side.
        size: (width, height) => `${readoutNumber(width, 'ko')} × ${readoutNumber(height, 'ko')}`,
        // The degree sign follows the number without a space, unlike the px unit below.
        angle: (degrees) => `${readoutNumber(degrees, 'ko')}°`,
        // Gives the number alone, with no unit. Use pixels where the unit has to be visible.
        gap: (distance) => readoutNumber(distance, 'ko'),
        // Formats the distance exactly as gap does and then adds a space and px.
        pixels: (distance) => `${readoutNumber(distance, 'ko')} px`,
        // Passes the raw count and the noun for point to counted, which joins them, so this
        // readout does not go through readoutNumber.
        points: (count) => counted(count, '점'),
      },
      objectMenu: { pasteHere: '여기에 붙여넣기' },
      gradient: {
        start: { label: '그레이디언트의 시작점 이동', title: '그레이디언트 시작점' },
        line: { label: '그레이디언트 이동', title: '그레이디언트 선' },
        end: { label: '그레이디언트의 끝점 이동', title: '그레이디언트 끝점' },
        center: { label: '그레이디언트의 중심 이동', title: '그레이디언트 중심' },
        lineInfo: `${verbs.dragging} 그레이디언트를 이동합니다.`,
        endInfo: `${verbs.dragging} 이 끝점을 이동합니다.`,
        centerInfo: `${verbs.dragging} 중심을 이동합니다.`,
        endRows: [inputRow(['shift', verbs.drag], '45° 단위로 회전')],
      },
    },
  };
};
