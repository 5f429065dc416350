/**
 * The command-line tool, coding agents, exports, image generation and publishing.
 */
import type { serviceMessages as english } from '../../../../messages/english/services.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, groupedNumber } from '../phrases.ts';

/**
 * Builds the Korean service messages for one platform. `words` is captured by the returned
 * entries, but only two read it: the missing-program message names the computer, and the
 * transparency message names the settings window and offers the providers as alternatives. Each
 * call makes a separate catalogue, so another platform's wording needs another call. The key type
 * requires exactly the English keys. Limits come from two places: the 4GB upload size is written
 * into its sentence and must be edited by hand if it changes, while the number of publishable
 * presentations arrives as `limit`.
 */
export const serviceMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'work.too-much': () =>
    '이 작업은 너무 오래 걸리거나 메모리가 너무 많이 필요합니다. 더 작거나 단순한 것으로 시도하십시오.',
  'format-command.unreadable': () => '프레젠테이션을 읽을 수 없습니다.',
  'format-command.layout-failed': () => '슬라이드를 테마로 배치할 수 없습니다.',
  'format-command.changed': () => '포맷하는 동안 프레젠테이션이 변경되었습니다. 다시 포맷하십시오.',
  'outside.no-program': ({ name }) =>
    `${words.thisComputer}에 ‘${name}’을(를) 여는 응용 프로그램이 없습니다. 시스템 설정에서 응용 프로그램을 선택한 다음 다시 시도하십시오.`,
  'agent.endpoint-failed': () => 'VelMora가 코딩 에이전트 연결을 열 수 없습니다. VelMora를 다시 시작하십시오.',
  'output.files-changed': () => '읽는 동안 프레젠테이션의 파일 하나가 변경되었습니다. 다시 시도하십시오.',
  'image-generation.no-prompt': () => '프롬프트를 추가하십시오.',
  'image-generation.no-style': () => '이미지에 적용할 스타일을 선택하십시오.',
  'image-generation.no-source': () => '먼저 이미지를 생성하거나 선택하십시오.',
  'image-generation.picture-code': ({ id }) =>
    `${id} 이미지는 코드로 만든 이미지이므로 VelMora가 생성하거나 스타일을 바꿀 수 없습니다.`,
  'image-generation.no-transparency': ({ model, providers }) =>
    `‘${model}’ 이미지 모델은 투명한 배경을 만들 수 없습니다. ‘${words.standard.settings} › AI’에서 ${list(providers, 'disjunction')}의 이미지 모델을 선택하십시오. 선택한 이미지 모델에는 제공자의 키가 필요합니다.`,
  'image-styles.invalid-file': () =>
    'VelMora가 읽는 스타일 파일이 아닙니다. 스타일 보관함에서 내보낸 파일을 선택하십시오.',
  'image-styles.empty-file': () => '스타일 파일에는 스타일이 하나 이상 있어야 합니다.',
  'publication.invalid-request': () => '유효하지 않은 게시 요청입니다.',
  'publication.upload-limit': () => '이 프레젠테이션은 게시하기에 너무 큽니다. 최대 4GB입니다.',
  'publication.page-limit': () =>
    '이 프레젠테이션은 게시하기에 너무 큽니다. 슬라이드를 건너뛰거나 애니메이션이 있는 3D 모델을 제거한 다음 게시하십시오.',
  'publication.file-list-limit': () => '이 프레젠테이션에는 게시하기에 파일이 너무 많습니다.',
  'publication.sign-in': () => '게시하려면 VelMora에 로그인하십시오.',
  'publication.sign-in-again': () => '게시하려면 VelMora에 다시 로그인하십시오.',
  'publication.invalid-account': () => '유효하지 않은 VelMora 계정입니다.',
  'publication.verify-email': () => '게시하려면 VelMora 이메일을 확인하십시오.',
  'publication.account-verification-unavailable': () => '계정 서비스를 사용할 수 없습니다. 다시 시도하십시오.',
  'publication.post-required': () => '게시 요청에는 POST를 사용하십시오.',
  'publication.upload-id-used': () => '이 업로드는 이미 사용되었습니다. 다시 게시하십시오.',
  'publication.upload-unavailable': () => '이 업로드를 더 이상 사용할 수 없습니다. 다시 게시하십시오.',
  'publication.upload-expired': () => '이 업로드는 만료되었습니다. 다시 게시하십시오.',
  'publication.upload-incomplete': () => '프레젠테이션 업로드를 완료할 수 없습니다. 다시 게시하십시오.',
  'publication.edition-refused': () =>
    '이 버전의 VelMora는 이 프레젠테이션을 게시할 수 없습니다. VelMora를 업데이트한 다음 다시 게시하십시오.',
  'publication.font-unavailable': ({ family }) =>
    `게시 서비스에 아직 ${family} 서체가 없습니다. 나중에 다시 게시하십시오.`,
  'publication.player-unavailable': () =>
    '게시 서비스가 이 버전의 VelMora에서 만든 프레젠테이션을 받지 않습니다. 게시하려면 출시된 버전을 사용하십시오.',
  'publication.unavailable': () => '게시 서비스를 사용할 수 없습니다. 다시 시도하십시오.',
  'publication.changed': () =>
    '이 계정의 게시된 프레젠테이션이 변경되었습니다. ‘새로 고침’을 선택한 다음 다시 시도하십시오.',
  'publication.invalid-presentation': () => '유효하지 않은 프레젠테이션 식별 정보입니다.',
  'publication.capacity': ({ limit }) =>
    `이 계정은 프레젠테이션을 최대 ${groupedNumber(limit)}개까지 게시할 수 있습니다. 다른 것을 게시하려면 보기 링크를 삭제하십시오.`,
});
