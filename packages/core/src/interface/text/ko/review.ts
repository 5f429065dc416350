/** Version history, comments, notes, the command palette, the list of shortcuts and the info view. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { ownSentence, objectNameList } from '../phrases.ts';
import { groupedNumber, listingWords } from './phrases.ts';
import { platformVerbs, keyCaps } from './platform-words.ts';

/**
 * Builds the Korean texts for six parts of the interface from one set of platform words. A call
 * picks its verbs with words.mac, then returns a nested object of finished strings, rows and small
 * functions. The strings are filled in during that call, so a different platform needs a new call;
 * the functions wait for counts, names or states known later. Shortcut entries are the exception,
 * as they carry both a macos and an other form whatever words.mac says. These arrows serve the
 * macos forms, while the other forms spell out 화살표 키.
 */
const MAC_ARROWS = '↑↓←→';

/**
 * The type argument lists the six sections this function must return, so a key added to or removed
 * from the object has to agree with the Section type shared with the English texts.
 */
export const reviewText: Section<'versionHistory' | 'comments' | 'notes' | 'palette' | 'shortcuts' | 'infoView'> = (
  words,
) => {
  // The verbs come in ready-made grammatical forms: show ends a label, hides and isHidden close a
  // sentence, and hidden stands before a noun. Swapping one form for another breaks the sentence
  // around it.
  const verbs = platformVerbs(words.mac);

  // Held in a constant because the explanation of resolving a thread quotes this control by name.
  // Using one value keeps the quoted name equal to the label on either platform.
  const showResolved = `해결된 주석 ${verbs.show}`;
  const { macos, other } = keyCaps;

  return {
    versionHistory: {
      title: '버전 기록',
      doneInfo: '현재 상태의 프레젠테이션으로 돌아갑니다.',
      restore: {
        label: '복원',
        info: `프레젠테이션을 표시된 버전으로 ${verbs.replaces}. 현재 프레젠테이션은 먼저 버전으로 저장됩니다.`,
        choose: '복원할 버전을 표시하십시오.',
      },
      // The number is put in without grouping, so 1200 reads v1200, unlike the counts below, which
      // go through groupedNumber.
      number: (version) => `v${version}`,
      unreadable: '읽을 수 없음',
      empty: '저장된 버전이 없습니다. 저장하려면 ‘버전 저장…’을 선택하십시오.',
      row: { info: '이 버전을 읽기 전용으로 표시합니다.', rows: [inputRow(words.secondaryClickStart, '삭제')] },
      // One version is deleted without a number in the label; other counts, zero included, name
      // the amount, as in 버전 3개 삭제… for 3.
      deleteMenu: (count) => (count === 1 ? '버전 삭제…' : `버전 ${groupedNumber(count)}개 삭제…`),
      // Takes the versions themselves rather than a count, because a single version is named in
      // the question while several are only counted.
      deleteQuestion: (versions) => {
        const [version] = versions;
        // This test comes before version is used, so an empty list ends here with a count of 0 and
        // the undefined first element never reaches the text below.
        if (versions.length !== 1) return `버전 ${groupedNumber(versions.length)}개를 삭제하시겠습니까?`;
        // A numeric entry is a version number: [12] asks about 버전 12. Another kind of value is
        // placed before 에 저장한 버전, so it must read as a time of saving. The form 을(를) covers both
        // particles, since the right one depends on how the number is pronounced.
        return typeof version === 'number'
          ? `버전 ${version}을(를) 삭제하시겠습니까?`
          : `${version}에 저장한 버전을 삭제하시겠습니까?`;
      },
      // The particle 으로 is fixed, so words.trash must end in a consonant other than ㄹ; a word
      // ending in a vowel would need 로.
      deleteDetail: () => `${words.trash}으로 이동합니다.`,
      delete: '삭제',
    },
    comments: {
      title: '주석',
      notEditable: (isReply) =>
        isReply ? '이 답글은 더 이상 변경할 수 없습니다.' : '이 주석은 더 이상 변경할 수 없습니다.',
      authorUnreadable: '주석에 사용할 이름을 읽을 수 없습니다',
      presentationChanged: '프레젠테이션이 변경되었습니다. 다시 시도하십시오.',
      showResolved,
      writtenInfo: '작성한 시간입니다.',
      editComment: '주석 편집',
      editReply: '답글 편집',
      // Gives the same two wordings as editReply and editComment above, chosen by the flag, so a
      // change to one should be made in both places.
      editMessage: (isReply) => (isReply ? '답글 편집' : '주석 편집'),
      // Not symmetrical with editing: for a message that is no reply, the label names the whole
      // thread rather than the comment.
      deleteMessage: (isReply) => (isReply ? '답글 삭제' : '스레드 삭제'),
      options: { label: '주석 옵션', info: `해결된 주석을 표시하거나 ${verbs.hides}.` },
      close: { label: '주석 닫기', info: `주석과 핀을 ${verbs.hides}.` },
      onDeletedSlide: '삭제된 슬라이드',
      author: '주석',
      newComment: '새로운 주석',
      reply: '답글',
      resolve: {
        // The label names what a click will do, not the current state, so a resolved thread offers
        // reopening.
        label: (resolved) => (resolved ? '스레드 다시 열기' : '스레드 해결'),
        info: (resolved) =>
          resolved
            ? '답글을 달 수 있도록 스레드를 다시 엽니다.'
            : `스레드를 해결된 것으로 표시합니다. 해결된 스레드는 ‘${showResolved}’가 선택되어 있을 때만 표시됩니다.`,
      },
      messageOptions: {
        label: (isReply) => (isReply ? '답글 옵션' : '스레드 옵션'),
        title: '편집 또는 삭제',
        // Follows the labels of editMessage and deleteMessage: a reply is edited or deleted
        // itself, while the opening comment is edited but deletion applies to its thread.
        info: (isReply) => (isReply ? '답글을 편집하거나 삭제합니다.' : '주석을 편집하거나 스레드를 삭제합니다.'),
      },
      open: { title: '주석 열기', info: '주석으로 이동합니다.' },
      resolved: '해결됨',
      // The counter 개 does not change with the number, so one reply needs no wording of its own,
      // and zero would read as a count too.
      replies: (count) => `답글 ${groupedNumber(count)}개`,
      // In comment mode an empty list tells the user how to add a comment; otherwise it just says
      // that none are open.
      empty: (commentMode) => (commentMode ? '주석을 추가하려면 슬라이드를 클릭하십시오.' : '열린 주석이 없습니다.'),
      composer: {
        placeholder: (isReply) => (isReply ? '답글 작성…' : '주석 작성…'),
        info: '일반 텍스트입니다.',
        rows: [inputRow(['shift', words.return], '줄 바꿈')],
        cancelInfo: '입력한 내용을 버립니다.',
        // Only save and reply have entries; when the lookup yields nothing, the button reads 게시,
        // the wording for a new comment. A further action needs its own entry here and in
        // actionInfo.
        action: (action) => ownEntry({ save: '저장', reply: '답글' }, action) ?? '게시',
        // Uses the same keys and the same fallback as action, so the explanation stays matched to
        // the button.
        actionInfo: (action) =>
          ownEntry({ save: '편집 내용을 저장합니다.', reply: '스레드에 답글을 추가합니다.' }, action) ??
          '슬라이드에 주석을 추가합니다.',
      },
      pins: {
        label: '슬라이드 주석',
        title: '주석',
        info: (hasComments) =>
          hasComments ? '이 슬라이드의 주석입니다.' : '그 위치에 주석을 달려면 슬라이드를 클릭하십시오.',
        pin: {
          // The label adds 의 주석 to say that this is a comment; the title below gives just the
          // author and text.
          label: (author, text) => `${author}의 주석: ${text}`,
          title: (author, text) => `${author}: ${text}`,
          // The sentence is the same for either value of the argument. What differs for one's own
          // pin is kept in ownRows, which adds the hint about moving it.
          info: (_own) => '주석을 엽니다.',
          ownRows: [inputRow(verbs.drag, '핀 이동')],
        },
        draft: {
          label: '작성 중인 주석',
          info: '아직 게시하지 않은 주석입니다.',
          rows: [inputRow(verbs.drag, '핀 이동')],
        },
      },
    },
    notes: {
      title: '발표자 메모',
      resizer: { label: '발표자 메모 크기 조절', info: `${verbs.dragging} 크기를 조절합니다.` },
      info: '이 슬라이드의 메모입니다. 발표자 디스플레이에 표시됩니다.',
    },
    palette: {
      title: '명령 팔레트',
      search: { label: '명령 검색', info: '지금 사용할 수 있는 명령을 이름이나 기능으로 검색합니다.' },
      list: '명령',
      empty: '일치하는 명령이 없습니다.',
      section: {
        newSlideDetail: '섹션 끝에 슬라이드 삽입',
        addSlideDetail: '섹션 끝에 넣을 슬라이드의 레이아웃 선택',
      },
      exitTheme: { label: '테마 편집 종료', detail: '슬라이드로 돌아가기' },
    },
    shortcuts: {
      title: '키보드 단축키',
      search: { placeholder: '검색', label: '단축키 검색', info: '명령이나 키를 검색합니다.' },
      close: { label: '키보드 단축키 닫기', info: '단축키를 닫습니다.' },
      empty: '일치하는 단축키가 없습니다.',
      groups: {
        file: '파일',
        editing: '편집',
        slides: '슬라이드',
        navigation: '탐색',
        view: '보기',
        presenting: '발표',
        canvas: '캔버스',
      },
      canvasKeys: {
        nudge: { label: `${verbs.selection} 조금 이동`, macos: MAC_ARROWS, other: '화살표 키' },
        nudgeFar: {
          label: `${verbs.selection} 10픽셀 이동`,
          macos: `${macos.shift} ${MAC_ARROWS}`,
          other: `${other.shift}+화살표 키`,
        },
        nextObject: { label: '다음 대상체 선택', macos: macos.tab, other: other.tab },
        pane: {
          label: '다음 또는 이전 패널로 이동',
          macos: `F6 / ${macos.shift}F6`,
          other: `F6 / ${other.shift}+F6`,
        },
        pan: {
          label: '캔버스 화면 이동',
          macos: `${macos.space}–${verbs.drag}`,
          other: `${other.space}+${verbs.drag}`,
        },
        zoom: {
          label: '포인터 위치에서 확대/축소',
          macos: `${macos.command}-스크롤`,
          other: `${other.command}+스크롤`,
        },
        selectGroup: { label: '대상체의 그룹 선택 또는 선택 해제', macos: macos.escape, other: other.escape },
      },
    },
    infoView: {
      label: '정보 패널',
      /** A row as assistive technology says it. */
      rowSentence: (keys, effect) => ownSentence(`${keys}: ${effect}`),
      toggle: { label: '정보 패널', info: `포인터 아래 컨트롤을 설명하는 패널을 ${verbs.hides}.` },
      rows: {
        divider: [inputRow(verbs.doubleClick, '재설정')],
        columnDivider: [inputRow(verbs.doubleClick, '표준 너비')],
        slider: [inputRow(verbs.doubleClick, '재설정')],
        canvasObject: [
          inputRow(['shift', verbs.drag], '45° 단위 유지'),
          inputRow(['option', verbs.drag], '복사본 놓기'),
          inputRow(['command', verbs.drag], '안내선 무시'),
          inputRow(['option', 'command', verbs.drag], '애니메이션과 함께 이동'),
          inputRow(['option', '가리키기'], '거리 표시'),
          inputRow([words.keyCaps.space, verbs.drag], '화면 이동'),
          inputRow('F6', '다음 패널로 이동'),
        ],
        canvasClickBehind: [inputRow('클릭', '뒤에 있는 항목 선택')],
        canvasOpen: {
          group: [inputRow(verbs.doubleClick, '안에 있는 대상체 선택')],
          text: [inputRow(verbs.doubleClick, '텍스트 편집')],
          media: [inputRow(verbs.doubleClick, '자르기')],
          path: [inputRow(verbs.doubleClick, '패스 편집')],
          code: [inputRow(verbs.doubleClick, '코드 편집')],
          fill: [inputRow(verbs.doubleClick, '상자 채우기')],
        },
        canvasFill: [inputRow([verbs.doubleClick, words.or, words.return], '상자 채우기')],
        canvasCrop: [inputRow(words.keyCaps.escape, '자르기 마치기'), inputRow('F6', '다음 패널로 이동')],
        canvasSlide: [
          inputRow(['shift', verbs.drag], `${verbs.selection}에 추가`),
          inputRow(['option', '가리키기'], '거리 표시'),
          inputRow([words.keyCaps.space, verbs.drag], '화면 이동'),
          inputRow('F6', '다음 패널로 이동'),
        ],
      },
      reasons: {
        locked: '이 대상체는 잠겨 있습니다. ‘배치’ 탭에서 잠금을 해제하십시오.',
        lockedSelection: '이 대상체들은 잠겨 있습니다. ‘배치’ 탭에서 잠금을 해제하십시오.',
        lockedSpace: '이 대상체는 잠겨 있습니다. 레이어에서 잠금을 해제하십시오.',
        lockedObjects: '이 대상체들은 잠겨 있습니다. 레이어에서 잠금을 해제하십시오.',
        // The noun 그룹 follows the quoted name so that the particle 이 attaches to a known word. The
        // sentence then stays grammatical whatever the group is called.
        lockedGroup: (group) => `‘${group}’ 그룹이 잠겨 있습니다. 레이어나 ‘배치’ 탭에서 잠금을 해제하십시오.`,
        // As with groups, 대상체 after the quoted name carries the particle, so the object's name
        // cannot upset the grammar.
        besideKeptWords: (object) =>
          `이전 레이아웃에서 남은 슬라이드 자체의 텍스트와 파일상 id가 같으므로 이 슬라이드에서 ‘${object}’ 대상체를 변경할 수 없습니다. 대상체를 변경하려면 ‘테마 편집’을 선택하십시오.`,
        // Here the particle directly follows the list of names, whose last sound is unknown, hence
        // the double form 이(가). listingWords supplies the Korean words for joining the names.
        lockedNamed: (names) =>
          `${objectNameList(names, listingWords)}이(가) 잠겨 있습니다. 레이어에서 잠금을 해제하십시오.`,
        hidden: `${verbs.selection}이 ${verbs.isHidden}. 레이어에서 표시하십시오.`,
        // verbs.isHidden closes the sentence and must be a full predicate, unlike verbs.hidden in
        // attachedHidden, which describes the noun after it.
        hiddenGroup: (group) => `‘${group}’ 그룹이 ${verbs.isHidden}. 레이어에서 표시하십시오.`,
        attached:
          '각 선이 선택하지 않은 대상체에 연결되어 있습니다. 선이 연결된 대상체를 선택하거나 선을 분리하십시오.',
        attachedLocked:
          '이 선은 잠긴 대상체에 연결되어 있어 이동할 수 없습니다. 레이어에서 선이 연결된 모든 대상체의 잠금을 해제하십시오.',
        attachedHidden: `이 선은 ${verbs.hidden} 대상체에 연결되어 있어 이동할 수 없습니다.`,
      },
    },
  };
};
