/**
 * Reading and writing the files of a presentation.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { fileMessages as english } from '../../../../messages/english/files.ts';
import { quotedKeyList } from '../../../../messages/english/words.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { groupedNumber, list, expectedValues } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';
import { textBlockWords } from './words.ts';

/**
 * Words in Korean what is wrong with a presentation's files, from markers and frontmatter in the
 * .md file to keys, media and models in the .velc file, and what can't be read, opened or created.
 * A catalogue built for one platform holds functions that turn a message's values into sentences,
 * and some of them wrap other messages by calling the word function passed as their second
 * argument. Small tables around it translate the codes that arrive as values. This first one names
 * marker kinds, and its two uses fall back to the raw code, so an unlisted kind still yields a
 * readable sentence.
 */
const MARKER_WORDS: Readonly<Record<string, string>> = {
  slide: '슬라이드',
  section: '섹션',
  text: '텍스트',
  notes: '메모',
};

/**
 * Read by 'file.media-type' alone, which falls back to the raw type when there is no entry. The
 * word stands before 파일, so it needs no particle: audio gives 오디오 파일, while an unlisted type such
 * as model would appear as model 파일. The file kinds at the end repeat these three words but are
 * looked up without a fallback, so a change of wording belongs in both tables.
 */
const MEDIA_TYPE_WORDS: Readonly<Record<string, string>> = { image: '이미지', video: '비디오', audio: '오디오' };

/**
 * These subjects include their topic particle, because it depends on the final sound: 은 after
 * 프레젠테이션 or 레이아웃, 는 after 마스터 or 패키지. The sentences that use them, 'file.newer-minor-content' and
 * 'file.newer-format', put 이 in front and continue straight after the particle. The keys have to
 * match the kind exactly, including the space in 'styles file'; a kind that isn't listed falls
 * back to 파일은, so the sentence stays grammatical but less precise.
 */
const NEWER_FILE_SUBJECTS: Readonly<Record<string, string>> = {
  presentation: '프레젠테이션은',
  layout: '레이아웃은',
  master: '마스터는',
  'styles file': '스타일 파일은',
  'theme package': '테마 패키지는',
};

/**
 * The platform words are captured once and reach the text in two ways: through the verbs derived
 * from the mac flag, and through thisComputer in 'file.unsupported-drive'. Entries that take word
 * as a second argument pass nested reasons through it and place the result in their own sentence;
 * 'file.in-file', for example, puts the file name and a colon before the worded reason, and
 * 'file.reasons' joins several with spaces. In 'file.light-type' the destructured words is the
 * list of permitted values and hides the platform words, so no platform wording can be used there.
 */
export const fileMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // Used by 'file.presentation-renamed' for renameNow and by 'file.linked' for replaceNow. Both
  // stand where the whole closing instruction goes, and the template adds the period itself, so a
  // verb phrase that brought its own would double it.
  const verbs = platformVerbs(words.mac);
  // The key entries for lights, shapes and objects accept an absent or empty location: with at a
  // and key b they name "a.b", without it just "b". 'file.light-intensity' and 'file.in-field'
  // likewise drop their location prefix when there is none. The two respelling entries show text
  // through JSON.stringify, so quotes and line breaks inside it appear escaped and the old and new
  // spellings can be compared on one line. In 'file.unavailable' the state missing selects one
  // ending and any other state the unreadable one, and a reason, if given, follows after a space.
  return {
    'file.read-only': ({ file }) => `${file}은(는) 읽기 전용입니다. 쓸 수 있게 변경한 다음 다시 시도하십시오.`,
    'file.changed-while-copied': ({ file }) => `복사하는 동안 ‘${file}’ 파일이 변경되었습니다. 다시 시도하십시오.`,
    'file.file-location': ({ file }) =>
      `"${file}"은(는) 프레젠테이션의 media 또는 generated 폴더에 있는 파일이어야 합니다.`,
    'file.type': () => '"type"에는 "presentation"만 사용할 수 있습니다.',
    'file.slide-map': () => '"slides"는 각 슬라이드를 id 아래에 둔 레코드여야 합니다.',
    'file.slide-id': ({ id }) => `슬라이드를 식별하려면 "${id}"이(가) "title-card" 같은 id여야 합니다.`,
    'file.layout-key': ({ at }) => `"${at}.layout"에는 레이아웃 키만 사용할 수 있습니다.`,
    'file.comments-object': () => '"comments"는 레코드여야 합니다.',
    'file.steps-array': ({ at }) => `"${at}"에는 단계 목록만 사용할 수 있습니다.`,
    'file.object-id': ({ id }) => `대상체를 식별하려면 "${id}"이(가) "title-card" 같은 id여야 합니다.`,
    'file.override-type': ({ at }) =>
      `"${at}"에서 상속된 대상체를 변경하므로 유형을 지정할 수 없습니다. 새 대상체는 "objects" 아래에 넣으십시오.`,
    'file.override-fill': ({ at }) =>
      `"${at}"에는 "file"과 "type"이 함께 있을 수 없습니다. 파일을 표시하려면 "type"을, 차트나 표를 표시하려면 "file"을 제거하십시오.`,
    'file.override-fill-type': ({ at }) =>
      `"${at}"의 "type"에는 "chart" 또는 "table"만 사용할 수 있습니다. 이미지나 비디오를 표시하려면 "type"을 제거하고 "file"을 사용하십시오.`,
    'file.objects-array': ({ at }) => `"${at}"에는 뒤에서 앞 순서로 된 대상체 목록만 사용할 수 있습니다.`,
    'file.uninherited-order-id': ({ at, id }) =>
      `"${at}"에서 "${id}"을(를) 가리키지만 여기에는 상속된 대상체가 없습니다.`,
    'file.object-entry': ({ at }) => `"${at}"에는 대상체의 레코드 또는 상속된 대상체의 id만 사용할 수 있습니다.`,
    'file.object-repeated': ({ id, at }) => `"${id}" 대상체가 "${at}"에 두 번 이상 나옵니다.`,
    'file.object-owned-and-overridden': ({ id }) => `"${id}" 대상체가 "overrides"와 "objects" 모두에 있습니다.`,
    'file.inherited-change': () => '상속된 대상체의 변경 사항은 "overrides" 아래에 넣습니다.',
    'file.own-camera': () =>
      '슬라이드에는 "type": "camera"를 사용할 수 없습니다. 슬라이드의 "overrides" 아래에서 마스터의 카메라를 변경하십시오.',
    'file.own-world': () =>
      '슬라이드에는 "type": "world"를 사용할 수 없습니다. 슬라이드의 "overrides" 아래에서 마스터의 월드를 변경하십시오.',
    'file.generation-in-theme': ({ id }) =>
      `${id} 대상체에 이미지를 만든 방법이 기록되어 있습니다. 테마에는 완성된 이미지만 있을 수 있습니다.`,
    'file.text-model-in-theme': ({ id }) =>
      `${id} 대상체에 텍스트의 3D 모델이 있습니다. 슬라이드의 텍스트에만 3D 모델이 있을 수 있습니다.`,
    'file.placeholder-boolean': ({ at }) => `"${at}.placeholder"에는 true 또는 false만 사용할 수 있습니다.`,
    'file.placeholder-layout': ({ at }) => `"${at}.placeholder-layout"에는 레이아웃 키만 사용할 수 있습니다.`,
    'file.theme-path': ({ at }) =>
      `"${at}"에는 테마 폴더 안에 있고 숨겨져 있지 않으며 manifest.json이 아니고 previews 및 example 폴더에 없는 파일 경로만 사용할 수 있습니다.`,
    'file.master-placeholder': ({ id }) =>
      `${id} 대상체가 플레이스홀더입니다. 플레이스홀더는 레이아웃에만 있을 수 있습니다.`,
    'file.placeholder-type': ({ id }) =>
      `${id} 대상체가 플레이스홀더입니다. 플레이스홀더의 유형은 text, image, video, chart 또는 table이어야 합니다.`,
    'file.placeholder-single-file': ({ at }) => `"${at}.file"은 플레이스홀더의 예시입니다. 파일 하나여야 합니다.`,
    'file.id-mismatch': () => '.md 파일의 프런트매터에 있는 "id" 값이 .velc 파일의 값과 다릅니다.',
    'file.slide-marker-repeated': ({ id }) => `.md 파일에 "${id}" 슬라이드의 마커가 두 개 이상 있습니다.`,
    'file.slide-missing': ({ id }) =>
      `.md 파일에 "${id}" 슬라이드의 마커가 있지만 .velc 파일에는 이 슬라이드가 없습니다.`,
    'file.slide-marker-missing': ({ id }) =>
      `.velc 파일에 "${id}" 슬라이드가 있지만 .md 파일에는 이 슬라이드의 마커가 없습니다.`,
    'file.notes-repeated': ({ id }) => `.md 파일에 "${id}" 슬라이드의 메모 블록이 두 개 이상 있습니다.`,
    'file.text-block-repeated': ({ object, slide }) =>
      `.md 파일에 "${slide}" 슬라이드의 <!-- text: ${object} --> 블록이 두 개 이상 있습니다.`,
    'file.paragraph-id-repeated': ({ name, id }) =>
      `"${name}" 텍스트 블록의 한 단락이 앞 단락의 id "${id}"을(를) 반복합니다. 이 단락은 새 단락으로 읽습니다.`,
    'file.paragraph-id-misspelled': ({ comment, name }) =>
      `"${name}" 텍스트 블록의 "${comment}"은(는) 단락 id가 아니라 메모로 읽습니다. 단락 id는 <!-- id: k3x9a2 -->처럼 단락의 마지막 줄 끝에 넣습니다. id는 소문자로 시작하며 그 뒤에는 소문자와 숫자, 그 사이의 하이픈 하나만 올 수 있습니다.`,
    'file.paragraph-id-later': ({ id, name }) =>
      `"${name}" 텍스트 블록의 id "${id}"이(가) 목록 항목의 뒤쪽 단락에 있습니다. 그 위치에서는 어떤 단계도 이 id를 가리킬 수 없습니다. 목록 항목의 id는 첫 단락 끝에 넣습니다.`,
    'file.span-key-unknown': ({ block, name, key }) =>
      `${textBlockWords(block, name)}의 스팬에 "${key}" 키가 있습니다. 스팬에는 "color", "font-weight" 및 "font-style"만 있을 수 있으므로 VelMora가 이 키를 무시합니다.`,
    'file.span-value-invalid': ({ block, name, key, value }) =>
      `${textBlockWords(block, name)}의 스팬에서 "${key}" 값이 "${value}"입니다. VelMora가 이 값을 무시합니다. ${spanRule(key)}`,
    'file.span-key-repeated': ({ block, name, key }) =>
      `${textBlockWords(block, name)}의 스팬에 "${key}" 키가 두 번 이상 있습니다. VelMora는 첫 번째 이후의 키를 무시합니다.`,
    'file.media-type': ({ at, type, file }) =>
      `"${at}"에는 "${file}"이(가) 아니라 지원되는 ${MEDIA_TYPE_WORDS[type] ?? type} 파일을 지정해야 합니다.`,
    'file.media-file': ({ file }) => `"${file}" 파일은 이미지, 비디오, 오디오 파일 또는 GLB가 아닙니다.`,
    'file.media-required': ({ type }) => `${type} 유형의 대상체에는 파일이 필요합니다.`,
    'file.key-drawn-without': ({ key, object }) => {
      // Unlike most entries here, this one describes what the viewer will see rather than
      // demanding a correction. An icon object without its icon key shows no glyph, so the
      // sentence names the icon and that consequence.
      if (key === 'icon') return `"${object}" 아이콘에 "icon"이 없어 글리프가 표시되지 않습니다.`;
      // The key file is taken to belong to a video, which is then shown as an empty picture.
      // Another object type reported with this key would be called a video, since only the key is
      // tested and no type is passed in.
      if (key === 'file') return `"${object}" 비디오에 "file"이 없어 빈 그림이 표시됩니다.`;
      // Reached for whatever key is neither icon nor file, and worded for a shape without
      // shape-type, which is drawn as a rectangle. A new key therefore needs its own test above
      // this line, or its object will be described as a shape.
      return `"${object}" 도형에 "shape-type"이 없어 직사각형으로 표시됩니다.`;
    },
    'file.model-file-required': () => '모델에는 GLB 파일이 필요합니다.',
    'file.model-file-type': ({ file }) => `모델의 파일은 "${file}"이(가) 아니라 GLB여야 합니다.`,
    'file.web-video-url': ({ at }) => `"${at}"에는 YouTube 또는 Vimeo 비디오 URL만 사용할 수 있습니다.`,
    'file.object-type': () =>
      '대상체 유형은 "text", "table", "image", "video", "audio", "web-video", "shape", "path", "icon", "line", "group", "chart", "camera", "model", "light", "shadow-catcher", "floor" 또는 "world" 중 하나여야 합니다.',
    'file.camera-elsewhere': ({ id }) => `카메라의 id는 "${id}"이(가) 아니라 "camera"여야 합니다.`,
    'file.camera-id-taken': ({ type }) =>
      `id "camera"는 카메라에만 사용할 수 있으며 ${type} 유형의 대상체에는 사용할 수 없습니다.`,
    'file.world-elsewhere': ({ id }) => `월드의 id는 "${id}"이(가) 아니라 "world"여야 합니다.`,
    'file.world-id-taken': ({ type }) =>
      `id "world"는 월드에만 사용할 수 있으며 ${type} 유형의 대상체에는 사용할 수 없습니다.`,
    'file.parent-id': () => '"parent"에는 대상체의 id만 사용할 수 있습니다.',
    'file.3d-position': () => '모델, 조명 또는 그림자 캐처에는 "position": { x, y, z }가 필요합니다.',
    'file.floor-parent': () => '바닥에는 부모가 있을 수 없습니다.',
    'file.floor-position': ({ at }) => `"${at}": 바닥은 "y"를 따라 위아래로만 움직입니다.`,
    'file.light-key': ({ at, key, type }) =>
      at ? `"${at}.${key}"은(는) ${type} 조명의 키가 아닙니다.` : `"${key}"은(는) ${type} 조명의 키가 아닙니다.`,
    'file.shape-key': ({ at, key, kind }) =>
      at ? `"${at}.${key}"은(는) ${kind} 도형의 키가 아닙니다.` : `"${key}"은(는) ${kind} 도형의 키가 아닙니다.`,
    'file.object-key': ({ at, key, type }) =>
      at ? `"${at}.${key}"은(는) ${type} 대상체의 키가 아닙니다.` : `"${key}"은(는) ${type} 대상체의 키가 아닙니다.`,
    'file.frame-height-auto-size': ({ at }) =>
      `"${at}"에는 높이를 지정할 수 없습니다. 상자에 "text-path"가 없으면 "auto-size"가 상자의 높이를 텍스트에 맞춥니다.`,
    'file.frame-width-auto-size': ({ at }) =>
      `"${at}"에는 너비를 지정할 수 없습니다. 상자에 "text-path"나 2 이상의 "column-count"가 없으면 "auto-size"가 상자의 너비를 텍스트에 맞춥니다.`,
    'file.frame-height-table': ({ at }) => `"${at}"에는 높이를 지정할 수 없습니다. 표의 높이는 행이 결정합니다.`,
    'file.frame-width-table': ({ at }) => `"${at}"에는 너비를 지정할 수 없습니다. 표의 너비는 열이 결정합니다.`,
    'file.light-intensity': ({ at, type }) =>
      `${at ? `"${at}": ` : ''}${type} 조명에는 와트 단위의 "intensity"가 필요합니다.`,
    'file.3d-parent': () => '"parent"에는 모델 또는 조명의 id만 사용할 수 있습니다.',
    'file.parent-node-without-parent': () =>
      '"parent-node"에는 "parent"가 필요합니다. 부모의 노드를 가리키기 때문입니다.',
    'file.boolean': ({ at }) => `"${at}"에는 true 또는 false만 사용할 수 있습니다.`,
    'file.frontmatter-missing': () => '.md 파일은 YAML 프런트매터로 시작해야 합니다.',
    'file.frontmatter-unclosed': () => '.md 파일의 프런트매터에 닫는 --- 줄이 없습니다.',
    'file.frontmatter-too-long': ({ limit }) =>
      `.md 파일의 프런트매터는 최대 ${groupedNumber(limit)}자까지 쓸 수 있습니다.`,
    'file.frontmatter-fence-spaces': () =>
      '.md 파일의 프런트매터에 공백이나 탭으로 끝나는 --- 줄이 있습니다. 공백이나 탭을 제거하십시오.',
    'file.frontmatter-carriage-returns': () =>
      '.md 파일의 프런트매터에 캐리지 리턴만으로 끝나는 줄이 있습니다. 파일을 LF 또는 CRLF 줄 끝으로 저장하십시오.',
    'file.section-heading': ({ id }) => `"${id}" 섹션의 마커 아래에는 # 이름 같은 제목 줄 하나가 필요합니다.`,
    'file.section-heading-comment': ({ id, line }) =>
      `"${id}" 섹션의 제목 줄에 주석이 있습니다. "${line}"에서 주석을 제거하십시오.`,
    'file.section-repeated': ({ id }) => `"${id}" 섹션이 두 번 이상 나옵니다.`,
    'file.marker-outside-slide': () =>
      '텍스트 또는 메모 마커가 슬라이드 마커 아래에 있지 않습니다. 해당 슬라이드 아래로 옮기십시오.',
    'file.slide-outside-section': ({ id }) =>
      `"${id}" 슬라이드가 첫 번째 섹션보다 앞에 있습니다. 섹션이 있으면 모든 슬라이드가 섹션 안에 있어야 합니다.`,
    'file.frontmatter-one-line': ({ key }) => `.md 파일의 프런트매터에 있는 "${key}"은(는) 한 줄이어야 합니다.`,
    'file.frontmatter-twice': ({ key }) => `.md 파일의 프런트매터에 "${key}"이(가) 두 번 이상 나옵니다.`,
    'file.frontmatter-escape': ({ key }) =>
      `.md 파일의 프런트매터에 있는 "${key}"에 유효하지 않은 YAML 이스케이프 시퀀스가 있습니다.`,
    'file.frontmatter-form': ({ key }) =>
      `.md 파일의 프런트매터에 있는 "${key}"은(는) "${key}: value"처럼 써야 합니다.`,
    'file.frontmatter-plain': ({ key, quoted }) => `"${key}"의 값은 ${quoted}처럼 따옴표로 묶어야 합니다.`,
    'file.format-version': ({ at, readable }) =>
      `"${at}"에는 "${readable}"처럼 따옴표로 묶은 버전만 사용할 수 있습니다.`,
    'file.newer-minor-content': ({ kind }) =>
      `이 ${NEWER_FILE_SUBJECTS[kind] ?? '파일은'} 더 새로운 버전의 VelMora 기능을 사용합니다. 해당 기능은 그대로 유지됩니다.`,
    'file.rounded-number': () =>
      '이 프레젠테이션의 일부 숫자는 소수점 아래가 여섯 자리를 넘습니다. VelMora가 여섯 자리로 반올림합니다.',
    'file.respelled-markdown': ({ written, rewritten }) =>
      `VelMora가 돌려주는 부분에서는 ${JSON.stringify(written)}을(를) ${JSON.stringify(rewritten)}처럼 씁니다. 다음 편집의 "old"는 그 부분에서 복사하십시오. 문장 부호를 그대로 표시하려면 앞에 백슬래시를 넣으십시오.`,
    'file.respelled-chart-number': ({ written, rewritten }) =>
      `VelMora가 돌려주는 부분에서는 ${JSON.stringify(written)}을(를) ${JSON.stringify(rewritten)}처럼 씁니다. 다음 편집의 "old"는 그 부분에서 복사하십시오. 차트의 숫자에서 쉼표는 자릿수를 구분하고 마침표는 소수점을 나타냅니다.`,
    'file.issue-count-limit': ({ count }) => `VelMora가 다른 문제 ${groupedNumber(count)}개를 생략합니다.`,
    'file.uuid': ({ at }) => `"${at}"에는 소문자 UUID만 사용할 수 있습니다.`,
    'file.theme-key': ({ at }) =>
      `"${at}"에는 "basic" 같은 테마 키만 사용할 수 있습니다. 테마의 키는 프레젠테이션의 themes 폴더에 있는 테마 폴더의 이름입니다.`,
    'file.scheme-name': ({ at }) => `"${at}"에는 배색 이름만 사용할 수 있습니다.`,
    'file.file-path': ({ at }) => `"${at}"에는 프레젠테이션 또는 테마의 폴더에 있는 파일 경로만 사용할 수 있습니다.`,
    'file.marker-id': ({ marker, id }) =>
      `${MARKER_WORDS[marker] ?? marker} 마커의 "${id}"은(는) "title-card" 같은 id여야 합니다.`,
    'file.marker-line-break': ({ marker }) => `${MARKER_WORDS[marker] ?? marker} 마커는 줄 바꿈으로 끝나야 합니다.`,
    'file.marker-unsupported': ({ line }) =>
      `.md 파일의 마커에는 닫는 마커가 필요하지 않으므로 VelMora가 "${line}"을(를) 읽을 수 없습니다. 닫는 마커를 삭제하십시오.`,
    'file.marker-invalid': ({ line }) =>
      `마커는 별도의 줄에 소문자로 <!-- slide: intro -->, <!-- section: intro -->, <!-- text: intro --> 또는 <!-- notes --> 형식으로 써야 하므로 VelMora가 "${line}"을(를) 읽을 수 없습니다. 마커를 수정하십시오.`,
    'file.code-block-unclosed': () =>
      '여기에서 시작하는 코드 블록이 닫혀 있지 않아 이 줄 뒤의 모든 마커가 코드에 포함됩니다. 다음 마커 앞에서 코드 블록을 닫으십시오.',
    'file.block-too-long': ({ limit }) => `여기에서 시작하는 블록은 최대 ${groupedNumber(limit)}자까지 쓸 수 있습니다.`,
    'file.merge-conflict': () =>
      '여기에서 병합 충돌이 시작됩니다. 원하는 줄만 남기고 <<<<<<<, =======, >>>>>>> 줄을 삭제하십시오.',
    'file.words-before-slide': () =>
      '첫 번째 슬라이드 마커 앞의 텍스트는 어느 슬라이드에도 속하지 않습니다. 슬라이드의 텍스트 또는 메모 마커 아래로 옮기십시오.',
    'file.words-outside-slide': () =>
      '슬라이드 블록 밖의 텍스트는 어느 슬라이드에도 속하지 않습니다. 슬라이드의 텍스트 또는 메모 마커 아래로 옮기십시오.',
    'file.text-outside-blocks': ({ id }) => `"${id}" 슬라이드의 텍스트 및 메모 마커 밖에 텍스트가 있습니다.`,
    'file.record-keys': ({ at, unknown, missing }) => {
      // Gathers up to two complete sentences, unknown keys first and missing keys second, and
      // leaves out the one whose list is empty. The key list sits in parentheses between 키 and its
      // particle 가, so the particle agrees with 키 whatever the last key happens to be. With
      // unknown key a and missing key b, both sentences appear, each with its own list.
      const problems = [
        ...(unknown.length > 0 ? [`알 수 없는 키(${quotedKeyList(unknown)})가 있습니다.`] : []),
        ...(missing.length > 0 ? [`필요한 키(${quotedKeyList(missing)})가 없습니다.`] : []),
      ];
      // The location is written once and governs both sentences, which are joined by a space. At
      // least one of the two lists must have an entry: with both empty, the result would stop
      // after the location and its particle, with no statement about it.
      return `"${at}"에 ${problems.join(' ')}`;
    },
    'file.in-field': ({ at, reason }, word) => `${at ? `"${at}": ` : ''}${word(reason)}`,
    'file.in-file': ({ file, reason }, word) => `${file}: ${word(reason)}`,
    'file.newer-format': ({ kind, declared, readable }) =>
      `이 ${NEWER_FILE_SUBJECTS[kind] ?? '파일은'} 포맷 "${declared}"을(를) 사용합니다. 이 버전의 VelMora는 포맷 ${readable}을(를) 읽습니다. 열려면 VelMora를 업데이트하십시오.`,
    'file.incomplete': ({ file }) => `${file}이(가) 비어 있거나 완전하지 않아 읽을 수 없습니다.`,
    'file.waiting-icloud': ({ file }) => `iCloud에서 ${file}을(를) 다운로드하기를 기다리는 중…`,
    'file.not-downloaded': ({ file }) => `${file}이(가) 다운로드되지 않았습니다. 다운로드된 후에 다시 시도하십시오.`,
    'file.read-failed': ({ file }) => `${file}을(를) 읽을 수 없습니다.`,
    'file.not-utf8': ({ file }) => `${file}이(가) UTF-8 텍스트가 아닙니다. UTF-8로 저장하십시오.`,
    'file.pair-read-failed': ({ file }) => `${file} 또는 해당 .md 파일을 읽을 수 없습니다.`,
    'file.pair-unreadable': () => '프레젠테이션의 파일을 읽을 수 없습니다.',
    'file.pair-changed': () => '확인하는 동안 프레젠테이션의 파일이 변경되었습니다. 다시 확인하십시오.',
    'file.presentation-missing': ({ folder }) => `‘${folder}’ 폴더에 presentation.velc가 생기기를 기다리는 중…`,
    'file.pair-file-missing': ({ folder, file }) => `‘${folder}’ 폴더에 ‘${file}’ 파일이 없습니다.`,
    'file.presentation-renamed': ({ file, name }) =>
      `‘${file}’ 파일의 이름은 ‘${name}’이어야 합니다. ${verbs.renameNow}.`,
    'file.duplicates': ({ files, name }) =>
      `폴더에 ${list(files.map((file) => `‘${file}’`))}이(가) 있습니다. 하나만 남기고 ‘${name}’ 이름을 지정하십시오.`,
    'file.saved-version': ({ presentation }) =>
      `VelMora는 저장된 버전을 해당 프레젠테이션에서만 엽니다. ‘${presentation}’ 프레젠테이션을 열고 버전 기록에서 버전을 선택하십시오.`,
    'file.nested-presentation': ({ presentation, outer }) =>
      `‘${presentation}’ 프레젠테이션이 ‘${outer}’ 안에 있는 동안에는 VelMora가 열 수 없습니다. ‘${presentation}’ 폴더를 ‘${outer}’ 밖으로 옮긴 다음 여십시오.`,
    'file.folder-missing': ({ folder }) => `‘${folder}’ 폴더를 찾을 수 없습니다.`,
    'file.inside-presentation': ({ presentation }) =>
      `VelMora는 ‘${presentation}’ 프레젠테이션 안에 프레젠테이션을 만들 수 없습니다. 그 밖의 폴더를 선택하십시오.`,
    'file.name-too-long': ({ name }) => `‘${name}’은(는) 폴더 이름으로 너무 깁니다. 더 짧은 이름을 선택하십시오.`,
    'file.location-not-folder': ({ location }) => `프레젠테이션의 위치가 폴더가 아닙니다: ${location}`,
    'file.exists-in': ({ name, folder }) => `${folder}에 이름이 ‘${name}’인 파일이나 폴더가 이미 있습니다.`,
    'file.unsupported-drive': ({ format }) =>
      `VelMora는 ${format} 드라이브에 프레젠테이션을 만들 수 없습니다. ${words.thisComputer}에 있는 폴더를 선택하십시오.`,
    'file.unavailable': ({ state, kind, path, reason }, word) =>
      `‘${path}’ ${FILE_KIND_WORDS[kind]} 파일${state === 'missing' ? '이 없습니다' : '을 읽을 수 없습니다'}.${reason ? ` ${word(reason)}` : ''}`,
    'file.linked': ({ path }) =>
      `‘${path}’이(가) 링크이므로 VelMora가 읽을 수 없습니다. 링크를 원본의 복사본으로 ${verbs.replaceNow}.`,
    'file.spelled-otherwise': ({ kind, path, listed }) =>
      `디스크에서 ‘${path}’ ${FILE_KIND_WORDS[kind]} 파일의 이름은 ‘${listed}’입니다. 대소문자와 악센트를 구분하는 시스템에서는 이 파일을 찾을 수 없습니다. 두 이름을 똑같게 만드십시오.`,
    'file.model-too-large': ({ model }) => `‘${model}’ 3D 모델이 너무 커서 표시할 수 없습니다.`,
    'file.model-extension': ({ model, extension }) =>
      `‘${model}’ 3D 모델은 glTF 확장 ${extension}을(를) 사용하므로 표시할 수 없습니다. 이 확장 없이 모델을 내보내십시오.`,
    'file.model-version': ({ model }) => `‘${model}’ 3D 모델은 glTF 2 파일이 아닙니다. glTF 2로 내보내십시오.`,
    'file.fill-spelling': ({ at }) =>
      `"${at}"에는 색상, "none" 또는 각 색상점에 색상이 지정된 그레이디언트만 사용할 수 있습니다.`,
    'file.property-required': ({ at }) => `"${at}"이(가) 필요합니다.`,
    'file.property-unknown': ({ at }) => `"${at}"은(는) 대상체의 키가 아닙니다.`,
    'file.motion-seed': ({ at }) => `"${at}.seed"는 "${at}.order"가 "random"일 때만 적용됩니다.`,
    'file.motion-delivery': ({ at }) => `"${at}.delivery"는 "${at}.based-on"이 "paragraph"일 때만 적용됩니다.`,
    'file.transition-delay': ({ at }) => `"${at}.delay"는 "${at}.start"가 "automatically"일 때만 적용됩니다.`,
    'file.motion-delivered': ({ at, key }) =>
      `"${at}.${key}"은(는) "${at}.delivery"가 "by-paragraph"일 때는 적용되지 않습니다.`,
    'file.background-record': ({ at }) => `"${at}"에는 배경 레코드만 사용할 수 있습니다.`,
    'file.background-key': ({ at }) => `"${at}"은(는) 배경의 키가 아닙니다.`,
    'file.background-null': ({ at, key }) => `"${at}.${key}"은(는) null일 수 없습니다.`,
    'file.background-image': ({ at }) =>
      `"${at}.image.file"은 프레젠테이션의 media 또는 generated 폴더에 있는 파일이어야 합니다.`,
    'file.background-generation-in-theme': ({ at }) =>
      `"${at}"에 배경 이미지를 만든 방법이 기록되어 있습니다. 테마에는 완성된 이미지만 있을 수 있습니다.`,
    'file.background-type': ({ at, file }) =>
      `"${at}"에는 "${file}"이(가) 아니라 지원되는 이미지 파일을 지정해야 합니다.`,
    'file.soundtrack-type': ({ at, file }) =>
      `"${at}"에는 "${file}"이(가) 아니라 지원되는 오디오 파일을 지정해야 합니다.`,
    'file.light-type': ({ at, words }) =>
      `"${at}.light-type"에는 ${expectedValues.oneOf(words.map(quotedId))}만 사용할 수 있습니다.`,
    'file.rotation-mode': ({ at }) => `"${at}.rotation-mode"는 "quaternion"이거나 없어야 합니다.`,
    'file.transition-key': ({ at, key }) => `"${at}.${key}"은(는) ${TRANSITION_KEY_WORDS[key]}에만 사용할 수 있습니다.`,
    'file.constraint-list': ({ at }) => `"${at}"에는 제약 조건 목록만 사용할 수 있습니다.`,
    'file.constraint-repeated': ({ at, id }) => `"${at}": "${id}"은(는) 이미 다른 제약 조건의 id입니다.`,
    'file.spelled': ({ at, spelling }) => `"${at}"은(는) "${spelling}"처럼 써야 합니다.`,
    'file.parameter-spelled': ({ at, parameter, spelling }) =>
      `"${at}": "${parameter}"은(는) "${spelling}"처럼 써야 합니다.`,
    'file.curve-name': ({ at, name }) =>
      `"${at}": "${name}"은(는) "card.opacity"처럼 대상체와 매개변수를 가리켜야 합니다.`,
    'file.repeat-loop': ({ at }) =>
      `"${at}"에는 "ping-pong"을 사용할 수 없습니다. 이 루프는 앞으로만 재생됩니다. "repeat"를 사용하십시오.`,
    'file.trim-end': ({ at }) => `"${at}.end"는 시작보다 뒤여야 합니다.`,
    'file.object-name-text': () => '대상체 이름은 텍스트 또는 null이어야 합니다.',
    'file.stable-id': ({ at }) => `"${at}"에는 "title-card" 같은 id만 사용할 수 있습니다.`,
    'file.line-bend': ({ limit }) => `"bend"에는 ±${limit} 범위의 숫자만 사용할 수 있습니다.`,
    'file.quaternion': ({ at }) => `쿼터니언 모드에서 "${at}"에는 { w, x, y, z }만 사용할 수 있습니다.`,
    'file.quaternion-zero': ({ at }) =>
      `"${at}"의 "w", "x", "y", "z"가 모두 0일 수는 없습니다. 회전하지 않으려면 "w"를 1로 설정하십시오.`,
    'file.euler-w': ({ at }) =>
      `"${at}.w"는 쿼터니언 모드에만 사용합니다. 이 키를 제거하거나 "rotation-mode"를 "quaternion"으로 설정하십시오.`,
    'file.reasons': ({ reasons }, word) => reasons.map(word).join(' '),
    'file.array': ({ at }) => `"${at}"에는 목록만 사용할 수 있습니다.`,
    'file.collaborator-value': ({ key }) =>
      `공동 작업자가 "${key}"을(를) VelMora가 읽을 수 없는 값으로 설정했습니다. 이 값은 저장되지 않습니다.`,
  };
};

/** Which transitions a key is for. */
const TRANSITION_KEY_WORDS = {
  duration: '재생되는 전환 효과',
  interpolation: 'carry-over 및 scroll',
  match: 'carry-over',
  direction: 'push, scroll, move-in, reveal 및 wipe',
  color: 'fade-through-color',
};

/**
 * Nouns for the kind of a referenced file, placed between its path and 파일 in 'file.unavailable'
 * and 'file.spelled-otherwise'. Kind poster-frame with state missing, for example, ends in 포스터 프레임
 * 파일이 없습니다. There is no fallback at either use, so a new kind needs an entry here; the table has
 * no string index type, which lets the compiler notice a kind without one. It is initialized after
 * the catalogue function is defined, which is fine because entries read it only when they run.
 */
const FILE_KIND_WORDS = {
  image: '이미지',
  video: '비디오',
  audio: '오디오',
  poster: '포스터',
  'poster-frame': '포스터 프레임',
  font: '서체',
  model: '3D 모델',
};

/**
 * Returns the closing sentence of 'file.span-value-invalid', which has already said that the value
 * is ignored; this part tells the writer what the key does accept. The result has to be a full
 * sentence with its own period, since the template adds nothing after it. The keys covered are the
 * three that 'file.span-key-unknown' lists as permitted in a span, so a key added to spans needs a
 * change in both places.
 */
function spanRule(key: string): string {
  // Color takes a color role or a hexadecimal value, the same two forms that the catalogue of
  // descriptions gives for a color. Keep the two texts in step if another form becomes acceptable.
  if (key === 'color') return '"color"에는 색상 역할 또는 16진수 색상만 사용할 수 있습니다.';
  // The stated range includes both ends and moves in hundreds, so 100, 400 and 900 fit the rule,
  // while 450 and 1000 don't.
  if (key === 'font-weight') return '"font-weight"에는 100부터 900까지 100의 배수만 사용할 수 있습니다.';
  // The last case has no test, so whatever key isn't color or font-weight gets the font-style
  // rule. Callers must pass only the three known keys, and a fourth needs its own line above. The
  // second sentence is there because italic isn't accepted as a value: a writer who tried it is
  // pointed to asterisks in the text instead.
  return '"font-style"에는 "normal"만 사용할 수 있습니다. 기울임꼴 단어는 별표 사이에 씁니다.';
}
