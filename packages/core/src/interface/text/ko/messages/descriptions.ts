/**
 * Kinds of text. Each phrase completes a sentence after "must be".
 */
import type { descriptionMessages as english } from '../../../../messages/english/descriptions.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';

export const descriptionMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'describe.color': () => '색상 역할 또는 16진수 색상',
  'describe.hex-color': () => '"#E85D3F" 같은 16진수 색상',
  'describe.opaque-color': () => '색상 역할 또는 "#000000" 같은 알파 값이 없는 16진수 색상',
  'describe.calendar-date': () => '"2026-03-14" 같은 YYYY-MM-DD 형식의 유효한 날짜',
  'describe.locale': () => '"sv" 또는 "sv-SE" 같은 언어 태그',
  'describe.utc-time': () => '"2026-10-17T19:30:00.000Z" 같은 밀리초 단위의 UTC 시간',
  'describe.relative-file-path': () => '프레젠테이션 폴더에 있는 파일 경로',
  'describe.prompt': () => 'NUL 문자가 없는 텍스트',
  'describe.image-style': () => '비어 있지 않고 NUL 문자가 없는 텍스트',
  'describe.image-style-or-none': () => '비어 있지 않고 NUL 문자가 없는 텍스트 또는 "none"',
  'describe.image-style-not-none': () => '비어 있지 않고 NUL 문자가 없으며 앞뒤 공백과 관계없이 "none"이 아닌 텍스트',
  'describe.one-line': () => '제어 문자나 줄 바꿈이 없는 한 줄',
  'describe.path-data': () => 'SVG 패스 데이터',
  'describe.text-model-fingerprint': () => 'velmora/text-model/<rule>:sha256:<hex>',
  'describe.picture-fingerprint': () => 'velmora/<type>/<rule>:sha256:<hex>',
  'describe.text-style-name': () => '텍스트 스타일 이름',
  'describe.model-node-name': () => '모델의 노드 이름',
  'describe.stable-id': () => '"title-card" 같은 id',
  'describe.object-id': () => '대상체의 id',
  'describe.sha256': () => '소문자 16진수 64자리',
  'describe.format-version': () => '"1.0" 같은 따옴표로 묶은 포맷 버전',
  'describe.theme-key': () => '"basic" 같은 테마 키',
  'describe.theme-file-path': () =>
    '테마 폴더 안에 있고 숨겨져 있지 않으며 manifest.json이 아니고 previews 및 example 폴더에 없는 파일 경로',
  'describe.presentation-audio-file': () => '프레젠테이션의 media 또는 generated 폴더에 있는 오디오 파일',
  'describe.object-parameter': () => '"card.opacity"처럼 대상체의 id, 마침표, 매개변수로 이루어진 텍스트',
  'describe.constraint-id': () => '"look" 같은 id',
  'describe.guide-id': () => '"guide-a1b2" 같은 id',
  'describe.presentation-image': () => '프레젠테이션의 media 또는 generated 폴더에 있는 이미지',
  'describe.scheme-name': () => '배색 이름',
  'describe.scheme-color': () => '"#E85D3F" 같은 16진수 색상 또는 "{brand.colors.coral}" 같은 브랜드 색상',
  'describe.brand-color-name': () => '"coral" 같은 브랜드 색상 이름',
  'describe.step-id': () => '"show-chart" 같은 id',
  'describe.keyframe-id': () => '"card-settles" 같은 키프레임 id',
  'describe.glb': () => '프레젠테이션 폴더를 기준으로 한 GLB 경로',
  'describe.supported-image': () =>
    '프레젠테이션의 media 또는 generated 폴더에 있는 "media/photo.png" 같은 지원되는 이미지 파일 경로',
  'describe.theme-supported-image': () =>
    '테마 폴더 안에 있고 previews 및 example 폴더에 없는 지원되는 이미지 파일 경로',
  'describe.icon-name': () => '포함된 Lucide 아이콘 이름',
  'describe.nonblank-line': () => '비어 있지 않고 제어 문자가 없는 한 줄',
  'describe.comment-author-id': () =>
    '"local:" 뒤에 소문자 UUID, "dropbox:" 뒤에 "dbid:"로 시작하는 Dropbox 계정 id, 또는 "microsoft:" 뒤에 소문자 UUID나 소문자 16진수 16자리인 Microsoft 계정 id',
  'describe.nonblank-text': () => '비어 있지 않고 NUL 문자가 없는 텍스트',
  'describe.well-formed-text': () => '\\ud800처럼 짝이 없는 서로게이트가 없는 텍스트',
};
