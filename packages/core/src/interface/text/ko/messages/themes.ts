/**
 * Themes, their files and their fonts.
 */
import type { themeMessages as english } from '../../../../messages/english/themes.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { groupedNumber, list, quotedList } from '../phrases.ts';
import { platformVerbs } from '../platform-words.ts';

/**
 * Builds the Korean messages about themes, their files and fonts for one platform, with the same
 * keys as the English catalogue. Five messages about unreadable or changing content accept an
 * optional `reason`: the text from `word` is added with its own leading space, and without a
 * reason the sentence simply ends. `theme.layout-warning` has no such check and needs one. Two
 * messages report a missing color scheme on slides: `theme.scheme-stale` names the scheme shown
 * instead from its parameters, while `theme.layout-scheme-stale` has `light` written into its
 * text, so a different fallback means editing that sentence.
 */
export const themeMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => {
  // The verbs depend on whether the platform is a Mac, so they are chosen once per catalogue and
  // shared by the entries below. `replace` is a menu label: the placeholder message adds the
  // ellipsis and quotation marks around it, so the verb must come without them. `renameNow` closes
  // the reserved-name message as a whole instruction, and the template supplies its full stop, so
  // a verb that already ended in one would print two.
  const verbs = platformVerbs(words.mac);
  return {
    'theme.invalid-font-role': ({ role }) => `"${role}"은(는) 서체 역할이 아닙니다.`,
    'theme.font-source-owned-by-app': ({ family }) =>
      `VelMora 앱에서만 ${words.thisComputer}의 ${family} 서체를 포함할 수 있습니다.`,
    'theme.font-files-required': ({ family }) =>
      `${family}은(는) VelMora에 들어 있는 서체가 아닙니다. 사용하려면 서체 파일을 테마에 포함하십시오.`,
    'theme.invalid-color-role': ({ role }) => `"${role}"은(는) 색상 역할이 아닙니다.`,
    'theme.master-scheme-missing': ({ scheme }) => `이 마스터에는 "${scheme}" 배색이 없습니다.`,
    'theme.invalid-text-mark': ({ mark }) => `"${mark}"은(는) 텍스트 마크가 아닙니다.`,
    'theme.invalid-mark-property': ({ property }) => `"${property}"은(는) 마크의 키가 아닙니다.`,
    'theme.invalid-text-style-property': ({ property }) => `"${property}"은(는) 텍스트 스타일의 키가 아닙니다.`,
    'theme.unknown-master-setting': ({ type }) => `"${type}"은(는) 마스터 설정이 아닙니다.`,
    'theme.unknown-layout-setting': ({ type }) => `"${type}"은(는) 레이아웃 설정이 아닙니다.`,
    'theme.layout-own-object-missing': ({ id }) => `레이아웃 자체에는 "${id}" 대상체가 없습니다.`,
    'theme.scheme-missing': ({ scheme }) => `테마에 "${scheme}" 배색이 없습니다.`,
    'theme.placeholder-type': () => '텍스트 상자, 이미지, 비디오, 차트 또는 표만 플레이스홀더로 만들 수 있습니다.',
    'theme.placeholder-sample-replace': () =>
      `플레이스홀더의 이미지나 비디오를 변경하려면 ‘${verbs.replace}…’를 선택하십시오.`,
    'theme.not-own-picture': ({ id }) => `테마 자체에는 "${id}" 이미지나 비디오가 없습니다.`,
    'theme.picture-location': () => '아트워크는 테마 폴더에 있는 이미지 또는 비디오 파일이어야 합니다.',
    'theme.layout-scheme-undefined': ({ layout, scheme }) =>
      `"${layout}" 레이아웃이 "${scheme}" 배색을 사용합니다. 마스터에는 이 배색이 없습니다.`,
    'theme.install-inside-destination': () => '테마가 추가될 폴더 안에 있는 테마는 추가할 수 없습니다.',
    'theme.already-installed': ({ name }) => `이 프레젠테이션에는 ‘${name}’ 테마가 이미 있습니다.`,
    'theme.package-mismatch': ({ file }) =>
      `테마 파일이 패키지의 ‘manifest.json’과 일치하지 않습니다. 일치하지 않는 첫 번째 파일은 ‘${file}’입니다.`,
    'theme.example-entry': ({ entry }) =>
      `‘${entry}’ 항목은 테마의 예제 프레젠테이션에 속하지 않습니다. ‘example’ 폴더에는 ‘presentation.velc’ 및 ‘slides.md’ 파일과 ‘media’ 및 ‘generated’ 폴더만 있을 수 있습니다.`,
    'theme.example-folder': () =>
      '‘example’이 폴더가 아니라 파일입니다. ‘example’ 폴더에는 ‘presentation.velc’ 및 ‘slides.md’ 파일과 ‘media’ 및 ‘generated’ 폴더만 있을 수 있습니다.',
    'theme.unlisted-folder': ({ folder }) =>
      `‘${folder}’ 폴더에는 ‘manifest.json’에 나열된 파일이 없습니다. 테마 패키지에는 ‘manifest.json’과 거기에 나열된 파일, ‘previews’ 및 ‘example’ 폴더만 있을 수 있습니다.`,
    'theme.previews-folder': () =>
      '‘previews’가 폴더가 아니라 파일입니다. ‘previews’ 폴더에는 ‘cover.jpg’와, ‘1.jpg’, ‘2.jpg’ 등이 있는 ‘slides’ 폴더만 있을 수 있습니다.',
    'theme.invalid-preview': ({ entry }) =>
      `‘${entry}’ 항목은 테마의 미리보기 이미지가 아닙니다. ‘previews’ 폴더에는 ‘cover.jpg’와, ‘1.jpg’, ‘2.jpg’ 등이 있는 ‘slides’ 폴더만 있을 수 있습니다.`,
    'theme.reserved-name': ({ entry, name }) =>
      `‘${entry}’ 항목은 ‘${name}’의 다른 표기이므로 테마 패키지에 있을 수 없습니다. ${verbs.renameNow}.`,
    'theme.path-too-long': ({ entry }) =>
      `‘${entry}’ 항목의 경로가 너무 깁니다. 더 짧은 이름을 사용하거나 폴더 수를 줄이십시오.`,
    'theme.move-interrupted': ({ source, transaction }) =>
      `레이아웃 이동이 중단되어 ${source}이(가) ${transaction}에 남아 있습니다. 원래 위치로 옮기거나 삭제하십시오.`,
    'theme.layout-missing': ({ layout }) => `테마에 "${layout}" 레이아웃이 없습니다.`,
    'theme.layout-unread': ({ layout, reason }, word) =>
      `VelMora가 "${layout}" 레이아웃을 읽을 수 없습니다.${reason ? ` ${word(reason)}` : ''}`,
    'theme.layout-scheme-stale': ({ layout, scheme }) =>
      `"${layout}" 레이아웃이 "${scheme}" 배색을 사용합니다. 테마에는 이 배색이 없습니다. 배색이 생길 때까지 슬라이드는 ‘light’ 배색으로 표시됩니다.`,
    'theme.scheme-stale': ({ scheme, shown }) =>
      `테마에 "${scheme}" 배색이 없습니다. 배색이 생길 때까지 슬라이드는 ‘${shown}’ 배색으로 표시됩니다.`,
    'theme.layout-collision': ({ id }) =>
      `마스터에 id가 같은 대상체가 있어 "${id}" 대상체가 그려지지 않습니다. 레이아웃의 "overrides" 아래에서 마스터의 대상체를 변경하십시오.`,
    'theme.layout-warning': ({ layout, reason }, word) => `"${layout}" 레이아웃: ${word(reason)}`,
    'theme-file.layout-key': ({ file, key }) => `${file}: "${key}"은(는) 레이아웃 키가 아닙니다.`,
    'theme-file.format-version': ({ file, readable }) =>
      `${file}: "velmora"에는 "${readable}"처럼 따옴표로 묶은 버전만 사용할 수 있습니다.`,
    'theme-file.type': ({ file, type }) => `${file}: "type"에는 "${type}"만 사용할 수 있습니다.`,
    'theme-file.layout-camera': ({ file }) =>
      `${file}: 카메라는 마스터에 있습니다. 레이아웃은 "overrides" 아래에서 카메라를 변경합니다.`,
    'theme-file.layout-world': ({ file }) =>
      `${file}: 월드는 마스터에 있습니다. 레이아웃은 "overrides" 아래에서 월드를 변경합니다.`,
    'theme-file.text-map': ({ file }) => `${file}: "text"는 대상체 id에 해당 텍스트를 연결해야 합니다.`,
    'theme-file.text-object': ({ file, id }) =>
      `${file}: "text.${id}"은(는) 이 파일의 텍스트, 표, 차트 또는 도형을 가리키지 않습니다.`,
    'theme-file.text-value': ({ file, id }) => `${file}: "text.${id}"에는 텍스트만 사용할 수 있습니다.`,
    'theme-file.layout-order': ({ at }) => `"${at}"에는 레이아웃 키를 각각 한 번씩만 나열해야 합니다.`,
    'theme-file.order-unknown': ({ name, at }) => `테마에 그런 이름이 없으므로 "${at}"의 "${name}" 항목이 무시됩니다.`,
    'theme-file.category-unknown': ({ at, category }) =>
      `"${at}" 값이 "${category}"입니다. VelMora에는 그런 카테고리가 없으므로 테마를 ‘기타’에 표시합니다.`,
    'theme-file.file-scheme-undefined': ({ at, scheme }) =>
      `"${at}"에서 "${scheme}" 배색의 파일을 지정합니다. 마스터에는 이 배색이 없습니다.`,
    'theme-file.file-missing': ({ missing, files }) =>
      `테마 폴더에 ‘${missing}’ 파일이 없습니다. 이 파일을 사용하는 곳은 ${list(files)}입니다.`,
    'theme-file.id-kept': () => '"id"는 변경할 수 없습니다. 원래 값으로 되돌리십시오.',
    'themes.unstable': ({ path, attempts, reason }, word) =>
      `테마 폴더 ${path}을(를) ${groupedNumber(attempts)}번 읽는 동안 내용이 계속 변경되었습니다.${reason ? ` ${word(reason)}` : ''}`,
    'themes.unread': ({ path, reason }, word) =>
      `테마 폴더 ${path}을(를) 읽을 수 없습니다.${reason ? ` ${word(reason)}` : ''}`,
    'themes.unreadable': () => '테마를 읽을 수 없습니다.',
    'themes.arriving': () =>
      '이 프레젠테이션의 파일이 아직 도착하지 않았습니다. 파일이 도착하면 슬라이드가 나타납니다.',
    'discovery.moves-uninspected': ({ path, reason }, word) =>
      `${path}에서 중단된 레이아웃 이동을 확인할 수 없습니다.${reason ? ` ${word(reason)}` : ''}`,
    'discovery.master-missing': ({ folder }) => `${folder}/에 "type"이 "master"인 master.json이 없습니다.`,
    'discovery.master-invalid': ({ path, reason }, word) =>
      `테마의 마스터 ${path}을(를) 읽을 수 없습니다.${reason ? ` ${word(reason)}` : ''}`,
    'discovery.format-marker': ({ readable }) =>
      `"velmora"에는 "${readable}"처럼 따옴표로 묶은 버전만 사용할 수 있습니다.`,
    'discovery.master-file': ({ path }) => `${path}: "type"에는 "master"만 사용할 수 있습니다.`,
    'discovery.layout-file': ({ path }) =>
      `${path}: "type"에는 "layout"만 사용할 수 있습니다. "master"는 master.json에만 사용할 수 있습니다.`,
    'master.font-unused': ({ at }) => `"${at}"에서 서체 모음을 지정하지만 이를 사용하는 서체 역할이 없습니다.`,
    'master.same-font-family': ({ at, first, second }) =>
      `"${at}": ${quotedList([first, second])}은(는) 같은 서체 모음입니다. 모든 파일을 둘 중 한 이름 아래에 나열하십시오.`,
    'master.font-family': ({ at }) => `"${at}"에는 유효한 서체 모음 이름 하나만 사용할 수 있습니다.`,
    'master.font-file': ({ at }) => `"${at}"에는 포함된 .eot 서체 파일만 지정할 수 있습니다.`,
    'master.hex': ({ at }) => `"${at}"에는 16진수 색상만 사용할 수 있습니다.`,
    'master.scheme-required': ({ scheme }) =>
      `"schemes.${scheme}" 키가 없습니다. 마스터의 "schemes"에는 "light" 및 "dark" 키가 필요합니다.`,
    'master.scheme-name': ({ scheme }) => `"schemes.${scheme}"의 배색 이름이 유효하지 않습니다.`,
    'master.role-name': ({ at }) => `"${at}"은(는) 유효한 역할 이름이 아닙니다.`,
    'master.none-role': ({ at }) => `"${at}.none": "none"은 칠하지 않는다는 뜻이므로 색상 역할이 될 수 없습니다.`,
    'master.brand-color-undefined': ({ at, name }) => `"${at}": 마스터에 "${name}" 브랜드 색상이 없습니다.`,
    'master.style-name': ({ name }) => `"text-styles.${name}"의 스타일 이름이 유효하지 않습니다.`,
    'master.color': ({ at }) => `"${at}"에는 색상 역할 또는 16진수 색상만 사용할 수 있습니다.`,
    'master.entry-name': ({ at }) => `"${at}"의 이름이 유효하지 않습니다.`,
    'master.one-line': ({ at }) => `"${at}"에는 비어 있지 않은 한 줄의 텍스트만 사용할 수 있습니다.`,
    'font.cut-short': () => '서체 파일이 완전하지 않습니다.',
    'font.not-opentype': () => 'OpenType 서체가 아닙니다.',
    'font.table-cut-short': ({ table }) => `서체의 ${table} 테이블이 완전하지 않습니다.`,
    'font.collection-cut-short': () => '서체 컬렉션이 완전하지 않습니다.',
    'font.no-such-face': () => '컬렉션에 그런 서체가 없습니다.',
    'font.tables-missing': () => '서체를 포함하는 데 필요한 테이블이 없습니다.',
    'font.embedded-cut-short': () => '포함된 서체가 완전하지 않습니다.',
    'font.not-embedded': () => '포함된 서체가 아닙니다.',
    'font.compressed': () => 'VelMora는 압축된 포함 서체를 읽을 수 없습니다.',
    'font.one-face': () => '서체 파일에는 서체가 하나만 있어야 합니다.',
    'font.not-served': () => 'VelMora에 들어 있는 서체 파일이 아닙니다.',
    'font.system-only': ({ family }) => `${family} 서체는 제조사의 시스템에서만 사용할 수 있도록 허가되어 있습니다.`,
    'font.view-and-print': ({ family }) => `${family} 서체는 보기와 인쇄용으로만 포함할 수 있습니다.`,
    'font.bitmaps-only': ({ family }) => `${family} 서체는 비트맵으로만 포함할 수 있습니다.`,
    'font.restricted': ({ family }) => `${family} 서체는 포함할 수 없습니다.`,
    'font.embedding-unknown': ({ family }) => `${family} 서체에는 포함해도 되는지에 대한 정보가 없습니다.`,
  };
};
