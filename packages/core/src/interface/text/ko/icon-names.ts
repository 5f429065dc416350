/** The names of icons and their categories. */
import type { Section } from '../english.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Supplies the Korean names of the icon categories and of the icons themselves. Categories are a
 * plain object, but the icon names stay one long text until names is first read; the getter then
 * has writtenNames fill in the platform’s verbs, cuts the text into lines and turns each line into
 * a key and a name. The resulting table is kept in a variable that belongs to this one call, so
 * later reads return the same object. Keys are the icon set’s own identifiers and must stay
 * untranslated, since names are looked up by them.
 */
export const iconNamesText: Section<'iconLibrary'> = (words) => {
  // Holds the finished table, or undefined until the first read. It lives inside the function and
  // not at the top of the module because the names depend on words.mac: a table shared by all
  // calls would keep the verbs of whichever platform asked first.
  let names: Readonly<Record<string, string>> | undefined;
  return {
    iconLibrary: {
      categories: {
        accessibility: '손쉬운 사용',
        account: '계정',
        animals: '동물',
        arrows: '화살표',
        buildings: '건물',
        charts: '차트',
        communication: '커뮤니케이션',
        connectivity: '연결',
        cursors: '커서',
        design: '디자인',
        development: '개발',
        devices: '기기',
        emoji: '이모지',
        files: '파일',
        finance: '금융',
        'food-beverage': '음식 및 음료',
        gaming: '게임',
        home: '집',
        layout: '레이아웃',
        mail: '메일',
        math: '수학',
        medical: '의료',
        multimedia: '멀티미디어',
        nature: '자연',
        navigation: '내비게이션',
        notifications: '알림',
        people: '사람',
        photography: '사진',
        science: '과학',
        seasons: '계절',
        security: '보안',
        shapes: '도형',
        shopping: '쇼핑',
        social: '소셜',
        sports: '스포츠',
        sustainability: '지속 가능성',
        text: '텍스트',
        time: '시간',
        tools: '도구',
        transportation: '이동 수단',
        travel: '여행',
        weather: '날씨',
      },
      /** Made when somebody looks for an icon: most windows never do. */
      get names() {
        // The table is built only while names is still undefined. The trim removes the line breaks
        // at both ends of the text, which would otherwise add an entry with an empty key. Each
        // line is cut at its first space only: ‘a-arrow-down 문자 A 아래쪽 화살표’ gives the key
        // ‘a-arrow-down’ and the name ‘문자 A 아래쪽 화살표’. The group in the pattern keeps the rest of
        // the line whole, where splitting at a plain space would leave just ‘문자’. The limit of 2
        // drops the empty piece that follows the match.
        return (names ??= Object.fromEntries(
          writtenNames(platformVerbs(words.mac))
            .trim()
            .split('\n')
            .map((line) => line.split(/ (.*)/, 2)),
        ));
      },
    },
  };
};

/** A line for each icon: what the icon set calls it, then its name. */
function writtenNames({ drag, replace }: ReturnType<typeof platformVerbs>): string {
  // Each line is an identifier without spaces, one space, then the name, which may contain spaces.
  // Lines start at the margin, because a leading space would make the key empty, and a blank line
  // in between would add an empty key with no name. A line without a name gives undefined for that
  // icon. If an identifier appears twice, the later line wins; otherwise the order has no effect
  // on lookups. The text is a template, so the lines for grip and replace take the platform’s
  // verbs: ‘replace-all’ becomes 모두 followed by the same verb as ‘replace’.
  return `
a-arrow-down 문자 A 아래쪽 화살표
a-arrow-up 문자 A 위쪽 화살표
a-large-small 크고 작은 A
accessibility 손쉬운 사용
activity 활동
ad 광고
air-vent 송풍구
airplay AirPlay
alarm-clock 알람 시계
alarm-clock-check 알람 시계 체크
alarm-clock-minus 알람 시계 제거
alarm-clock-off 알람 시계 끔
alarm-clock-plus 알람 시계 추가
alarm-smoke 연기 감지기
align-center-horizontal 세로 중앙 정렬
align-center-vertical 가로 중앙 정렬
align-end-horizontal 하단 가장자리 정렬
align-end-vertical 오른쪽 가장자리 정렬
align-horizontal-distribute-center 가로 중앙 배열
align-horizontal-distribute-end 오른쪽 가장자리 배열
align-horizontal-distribute-start 왼쪽 가장자리 배열
align-horizontal-justify-center 가운데로 모으기
align-horizontal-justify-end 오른쪽으로 모으기
align-horizontal-justify-start 왼쪽으로 모으기
align-horizontal-space-around 좌우 같은 간격
align-horizontal-space-between 가로로 배열
align-start-horizontal 상단 가장자리 정렬
align-start-vertical 왼쪽 가장자리 정렬
align-vertical-distribute-center 세로 중앙 배열
align-vertical-distribute-end 하단 가장자리 배열
align-vertical-distribute-start 상단 가장자리 배열
align-vertical-justify-center 중앙으로 모으기
align-vertical-justify-end 하단으로 모으기
align-vertical-justify-start 상단으로 모으기
align-vertical-space-around 위아래 같은 간격
align-vertical-space-between 세로로 배열
ambulance 구급차
ampersand 앰퍼샌드
ampersands 이중 앰퍼샌드
amphora 암포라
anchor 닻
angle 각도
antenna 안테나
anvil 모루
aperture 조리개
app-window 앱 윈도우
app-window-mac Mac 앱 윈도우
apple 사과
archive 보관 상자
archive-restore 보관 상자 복원
archive-x 보관 상자 X
armchair 안락의자
arrow-big-down 굵은 아래쪽 화살표
arrow-big-down-dash 굵은 아래쪽 화살표 대시
arrow-big-left 굵은 왼쪽 화살표
arrow-big-left-dash 굵은 왼쪽 화살표 대시
arrow-big-right 굵은 오른쪽 화살표
arrow-big-right-dash 굵은 오른쪽 화살표 대시
arrow-big-up 굵은 위쪽 화살표
arrow-big-up-dash 굵은 위쪽 화살표 대시
arrow-down 아래쪽 화살표
arrow-down-0-1 아래쪽 화살표 0에서 1
arrow-down-1-0 아래쪽 화살표 1에서 0
arrow-down-a-z 아래쪽 화살표 A에서 Z
arrow-down-from-line 선에서 아래쪽 화살표
arrow-down-left 좌하향 화살표
arrow-down-narrow-wide 아래쪽 화살표 좁은 순
arrow-down-right 우하향 화살표
arrow-down-to-dot 점까지 아래쪽 화살표
arrow-down-to-line 선까지 아래쪽 화살표
arrow-down-up 아래쪽 위쪽 화살표
arrow-down-wide-narrow 아래쪽 화살표 넓은 순
arrow-down-z-a 아래쪽 화살표 Z에서 A
arrow-left 왼쪽 화살표
arrow-left-from-line 선에서 왼쪽 화살표
arrow-left-right 왼쪽 오른쪽 화살표
arrow-left-to-line 선까지 왼쪽 화살표
arrow-right 오른쪽 화살표
arrow-right-from-line 선에서 오른쪽 화살표
arrow-right-left 오른쪽 왼쪽 화살표
arrow-right-to-line 선까지 오른쪽 화살표
arrow-up 위쪽 화살표
arrow-up-0-1 위쪽 화살표 0에서 1
arrow-up-1-0 위쪽 화살표 1에서 0
arrow-up-a-z 위쪽 화살표 A에서 Z
arrow-up-down 위쪽 아래쪽 화살표
arrow-up-from-dot 점에서 위쪽 화살표
arrow-up-from-line 선에서 위쪽 화살표
arrow-up-left 좌상향 화살표
arrow-up-narrow-wide 위쪽 화살표 좁은 순
arrow-up-right 우상향 화살표
arrow-up-to-line 선까지 위쪽 화살표
arrow-up-wide-narrow 위쪽 화살표 넓은 순
arrow-up-z-a 위쪽 화살표 Z에서 A
arrows-up-from-line 선에서 위쪽 이중 화살표
asterisk 별표
astroid 아스트로이드
at-sign 골뱅이표
atom 원자
audio-lines 오디오 선
audio-lines-off 오디오 선 끔
audio-lines-x 오디오 선 X
audio-waveform 오디오 파형
award 상장
axe 도끼
axis-3d 3D 축
baby 아기
backpack 배낭
badge 배지
badge-alert 배지 경고
badge-cent 배지 센트
badge-check 배지 체크
badge-dollar-sign 배지 달러
badge-euro 배지 유로
badge-indian-rupee 배지 인도 루피
badge-info 배지 정보
badge-japanese-yen 배지 일본 엔
badge-minus 배지 빼기
badge-percent 배지 퍼센트
badge-plus 배지 더하기
badge-pound-sterling 배지 영국 파운드
badge-question-mark 배지 물음표
badge-russian-ruble 배지 러시아 루블
badge-swiss-franc 배지 스위스 프랑
badge-turkish-lira 배지 튀르키예 리라
badge-x 배지 X
baggage-claim 수하물 찾는 곳
balloon 풍선
ban 금지
banana 바나나
bandage 반창고
banknote 지폐
banknote-arrow-down 지폐 아래쪽 화살표
banknote-arrow-up 지폐 위쪽 화살표
banknote-check 지폐 체크
banknote-x 지폐 X
barcode 바코드
barrel 통
baseline 기준선
bath 욕조
battery 배터리
battery-charging 배터리 충전 중
battery-full 배터리 가득 참
battery-low 배터리 낮음
battery-medium 배터리 중간
battery-plus 배터리 추가
battery-warning 배터리 경고
beaker 비커
bean 콩
bean-off 콩 없음
bed 침대
bed-double 더블 침대
bed-single 싱글 침대
beef 소고기
beef-off 소고기 없음
beer 맥주
beer-off 맥주 없음
bell 종
bell-check 종 체크
bell-dot 종 점
bell-electric 전기 벨
bell-minus 종 제거
bell-off 종 끔
bell-plus 종 추가
bell-ring 울리는 종
between-horizontal-end 행 사이 오른쪽 쉐브론
between-horizontal-start 행 사이 왼쪽 쉐브론
between-vertical-end 열 사이 아래쪽 쉐브론
between-vertical-start 열 사이 위쪽 쉐브론
biceps-flexed 이두근
bike 자전거
binary 이진수
binoculars 쌍안경
biohazard 생물학적 위험
bird 새
birdhouse 새집
bitcoin 비트코인
blend 혼합
blender 믹서기
blinds 블라인드
blocks 블록
bluetooth Bluetooth
bluetooth-connected Bluetooth 연결됨
bluetooth-off Bluetooth 끔
bluetooth-searching Bluetooth 검색 중
bold 굵게
bolt 볼트
bomb 폭탄
bone 뼈
bone-fracture 골절
book 책
book-a 책 A
book-alert 책 경고
book-audio 오디오 책
book-bookmark 책 책갈피
book-check 책 체크
book-copy 책 복사본
book-dashed 점선 책
book-down 책 아래쪽
book-headphones 책 헤드폰
book-heart 책 하트
book-image 책 이미지
book-key 책 열쇠
book-lock 책 잠금
book-minus 책 제거
book-open 펼친 책
book-open-check 펼친 책 체크
book-open-text 펼친 책 텍스트
book-plus 책 추가
book-search 책 검색
book-text 책 텍스트
book-type 책 서체
book-up 책 위쪽
book-up-2 책 위쪽 2
book-user 책 사용자
book-x 책 X
bookmark 책갈피
bookmark-check 책갈피 체크
bookmark-minus 책갈피 제거
bookmark-off 책갈피 끔
bookmark-plus 책갈피 추가
bookmark-x 책갈피 X
boom-box 붐박스
bot 봇
bot-message-square 사각형 말풍선 봇
bot-off 봇 끔
bottle-wine 와인병
bow-arrow 활과 화살
box 상자
boxes 여러 상자
braces 중괄호
brackets 대괄호
brain 뇌
brain-circuit 뇌 회로
brain-cog 뇌 기어
brick-wall 벽돌담
brick-wall-fire 방화벽
brick-wall-shield 벽돌담 방패
bridge 다리
briefcase 서류 가방
briefcase-business 업무용 서류 가방
briefcase-conveyor-belt 컨베이어 벨트 서류 가방
briefcase-medical 구급 가방
bring-to-front 맨 앞으로 가져오기
broccoli 브로콜리
broom 빗자루
broom-sparkles 빗자루 반짝임
brush 브러시
brush-cleaning 청소용 솔
bubbles 거품
bug 버그
bug-off 버그 없음
bug-play 버그 재생
building 건물
building-complex 복합 건물
building-complex-plus 복합 건물 추가
bus 버스
bus-front 버스 앞면
cable 케이블
cable-car 케이블카
cake 케이크
cake-slice 조각 케이크
calculator 계산기
calendar 캘린더
calendar-1 캘린더 1일
calendar-arrow-down 캘린더 아래쪽 화살표
calendar-arrow-up 캘린더 위쪽 화살표
calendar-check 캘린더 체크
calendar-check-2 캘린더 체크 2
calendar-chevrons-right 캘린더 이중 오른쪽 쉐브론
calendar-clock 캘린더 시계
calendar-cog 캘린더 기어
calendar-days 캘린더 날짜
calendar-fold 접힌 캘린더
calendar-heart 캘린더 하트
calendar-minus 캘린더 제거
calendar-minus-2 캘린더 제거 2
calendar-off 캘린더 끔
calendar-plus 캘린더 추가
calendar-plus-2 캘린더 추가 2
calendar-range 캘린더 기간
calendar-search 캘린더 검색
calendar-sync 캘린더 동기화
calendar-x 캘린더 X
calendar-x-2 캘린더 X 2
calendars 여러 캘린더
camera 카메라
camera-off 카메라 끔
can 캔
can-soda 탄산음료 캔
candy 사탕
candy-cane 지팡이 사탕
candy-off 사탕 없음
cannabis 대마
cannabis-off 대마 없음
captions 자막
captions-off 자막 끔
car 자동차
car-battery 자동차 배터리
car-front 자동차 앞면
car-taxi-front 택시 앞면
caravan 캠핑카
card-sim SIM 카드
carrot 당근
carton 우유팩
carton-off 유제품 없음
case-lower 소문자
case-sensitive 대소문자 구분
case-upper 대문자
cassette-tape 카세트테이프
cast 전송
castle 성
cat 고양이
cctv CCTV
cctv-off CCTV 끔
chart-area 영역 차트
chart-bar 가로 막대 차트
chart-bar-big 큰 가로 막대 차트
chart-bar-decreasing 감소하는 가로 막대 차트
chart-bar-increasing 증가하는 가로 막대 차트
chart-bar-stacked 누적 가로 막대 차트
chart-candlestick 캔들 차트
chart-column 세로 막대 차트
chart-column-big 큰 세로 막대 차트
chart-column-decreasing 감소하는 세로 막대 차트
chart-column-increasing 증가하는 세로 막대 차트
chart-column-stacked 누적 세로 막대 차트
chart-gantt 간트 차트
chart-line 꺾은선 차트
chart-network 네트워크 차트
chart-no-axes-column 축 없는 세로 막대 차트
chart-no-axes-column-decreasing 감소하는 축 없는 세로 막대 차트
chart-no-axes-column-increasing 증가하는 축 없는 세로 막대 차트
chart-no-axes-combined 축 없는 결합 차트
chart-no-axes-gantt 축 없는 간트 차트
chart-pie 원형 차트
chart-scatter 분산 차트
chart-spline 스플라인 차트
check 체크
check-check 이중 체크
check-line 체크 선
chef-hat 요리사 모자
cherry 체리
chess-bishop 체스 비숍
chess-king 체스 킹
chess-knight 체스 나이트
chess-pawn 체스 폰
chess-queen 체스 퀸
chess-rook 체스 룩
chevron-down 아래쪽 쉐브론
chevron-first 처음으로 쉐브론
chevron-last 마지막으로 쉐브론
chevron-left 왼쪽 쉐브론
chevron-right 오른쪽 쉐브론
chevron-up 위쪽 쉐브론
chevrons-down 이중 아래쪽 쉐브론
chevrons-down-up 아래쪽 위쪽 쉐브론
chevrons-left 이중 왼쪽 쉐브론
chevrons-left-right 왼쪽 오른쪽 쉐브론
chevrons-left-right-ellipsis 왼쪽 오른쪽 쉐브론 줄임표
chevrons-right 이중 오른쪽 쉐브론
chevrons-right-left 오른쪽 왼쪽 쉐브론
chevrons-up 이중 위쪽 쉐브론
chevrons-up-down 위쪽 아래쪽 쉐브론
church 교회
cigarette 담배
cigarette-off 금연
circle 원
circle-alert 원형 경고
circle-arrow-down 원형 아래쪽 화살표
circle-arrow-left 원형 왼쪽 화살표
circle-arrow-out-down-left 원형 바깥 좌하향 화살표
circle-arrow-out-down-right 원형 바깥 우하향 화살표
circle-arrow-out-up-left 원형 바깥 좌상향 화살표
circle-arrow-out-up-right 원형 바깥 우상향 화살표
circle-arrow-right 원형 오른쪽 화살표
circle-arrow-up 원형 위쪽 화살표
circle-check 원형 체크
circle-check-big 큰 원형 체크
circle-chevron-down 원형 아래쪽 쉐브론
circle-chevron-left 원형 왼쪽 쉐브론
circle-chevron-right 원형 오른쪽 쉐브론
circle-chevron-up 원형 위쪽 쉐브론
circle-dashed 점선 원
circle-dashed-check 점선 원 체크
circle-divide 원형 나누기
circle-dollar-sign 원형 달러
circle-dot 원형 점
circle-dot-dashed 점선 원형 점
circle-ellipsis 원형 줄임표
circle-equal 원형 등호
circle-euro 원형 유로
circle-fading-arrow-up 흐려지는 원형 위쪽 화살표
circle-fading-plus 흐려지는 원형 더하기
circle-gauge 원형 계기판
circle-minus 원형 빼기
circle-off 사선 그은 원
circle-parking 원형 주차
circle-parking-off 원형 주차 금지 표지판
circle-pause 원형 일시 정지
circle-percent 원형 퍼센트
circle-pile 원 더미
circle-play 원형 재생
circle-plus 원형 더하기
circle-pound-sterling 원형 영국 파운드
circle-power 원형 전원
circle-question-mark 원형 물음표
circle-slash 원형 사선
circle-slash-2 원형 사선 2
circle-small 작은 원
circle-star 원형 별
circle-stop 원형 중단
circle-user 원형 사용자
circle-user-round 원형 둥근 사용자
circle-x 원형 X
circuit-board 회로 기판
citrus 감귤
clapperboard 슬레이트
clef-alto 가온음자리표
clef-bass 낮은음자리표
clef-treble 높은음자리표
clipboard 클립보드
clipboard-check 클립보드 체크
clipboard-clock 클립보드 시계
clipboard-copy 클립보드 복사
clipboard-list 클립보드 목록
clipboard-minus 클립보드 제거
clipboard-paste 클립보드 붙여넣기
clipboard-pen 클립보드 펜
clipboard-pen-line 클립보드 펜 선
clipboard-plus 클립보드 추가
clipboard-type 클립보드 서체
clipboard-x 클립보드 X
clock 시계
clock-1 시계 1시
clock-10 시계 10시
clock-11 시계 11시
clock-12 시계 12시
clock-2 시계 2시
clock-3 시계 3시
clock-4 시계 4시
clock-5 시계 5시
clock-6 시계 6시
clock-7 시계 7시
clock-8 시계 8시
clock-9 시계 9시
clock-alert 시계 경고
clock-arrow-down 시계 아래쪽 화살표
clock-arrow-left 시계 왼쪽 화살표
clock-arrow-right 시계 오른쪽 화살표
clock-arrow-up 시계 위쪽 화살표
clock-check 시계 체크
clock-fading 흐려지는 시계
clock-plus 시계 추가
closed-caption 폐쇄 자막
cloud 구름
cloud-alert 클라우드 경고
cloud-backup 클라우드 백업
cloud-check 클라우드 체크
cloud-cog 클라우드 기어
cloud-download 클라우드 다운로드
cloud-drizzle 구름 이슬비
cloud-fog 구름 안개
cloud-hail 구름 우박
cloud-lightning 구름 번개
cloud-moon 구름 달
cloud-moon-rain 구름 달 비
cloud-off 클라우드 끔
cloud-rain 구름 비
cloud-rain-wind 구름 비바람
cloud-snow 구름 눈
cloud-sun 구름 해
cloud-sun-rain 구름 해 비
cloud-sync 클라우드 동기화
cloud-upload 클라우드 업로드
cloudy 흐림
clover 클로버
club 클럽 무늬
code 코드
code-xml XML 코드
coffee 커피
cog 기어
coins 동전
columns-2 2열
columns-3 3열
columns-3-cog 3열 기어
columns-4 4열
combine 결합
command Command
compass 나침반
component 구성 요소
computer 컴퓨터
concierge-bell 안내 데스크 벨
cone 원뿔
construction 공사
contact 연락처
contact-round 둥근 연락처
container 컨테이너
contrast 대비
cookie 쿠키
cooking-pot 냄비
copy 복사
copy-check 복사 체크
copy-minus 복사 제거
copy-plus 복사 추가
copy-slash 복사 사선
copy-x 복사 X
copyleft 카피레프트
copyright 저작권
corner-down-left 아래 왼쪽 꺾인 화살표
corner-down-right 아래 오른쪽 꺾인 화살표
corner-left-down 왼쪽 아래 꺾인 화살표
corner-left-up 왼쪽 위 꺾인 화살표
corner-right-down 오른쪽 아래 꺾인 화살표
corner-right-up 오른쪽 위 꺾인 화살표
corner-up-left 위 왼쪽 꺾인 화살표
corner-up-right 위 오른쪽 꺾인 화살표
cpu CPU
creative-commons Creative Commons
credit-card 신용 카드
credit-card-check 신용 카드 체크
credit-card-minus 신용 카드 제거
credit-card-plus 신용 카드 추가
credit-card-reader 신용 카드 단말기
credit-card-x 신용 카드 X
croissant 크루아상
crop 자르기
cross 십자가
crosshair 십자선
crown 왕관
cuboid 직육면체
cup-soda 탄산음료 컵
currency 통화
cylinder 원기둥
dam 댐
database 데이터베이스
database-arrow-down 데이터베이스 아래쪽 화살표
database-arrow-up 데이터베이스 위쪽 화살표
database-backup 데이터베이스 백업
database-check 데이터베이스 체크
database-minus 데이터베이스 제거
database-plus 데이터베이스 추가
database-search 데이터베이스 검색
database-x 데이터베이스 X
database-zap 데이터베이스 번개
decimals-arrow-left 소수점 왼쪽 화살표
decimals-arrow-right 소수점 오른쪽 화살표
delete 지우기
dessert 디저트
diameter 지름
diamond 마름모
diamond-minus 마름모 빼기
diamond-percent 마름모 퍼센트
diamond-plus 마름모 더하기
dice-1 주사위 1
dice-2 주사위 2
dice-3 주사위 3
dice-4 주사위 4
dice-5 주사위 5
dice-6 주사위 6
dices 여러 주사위
diff 차이
disc 디스크
disc-2 디스크 2
disc-3 디스크 3
disc-album 앨범 디스크
divide 나누기
dna DNA
dna-off GMO 없음
dock Dock
dog 개
dollar-sign 달러
dome 돔
donut 도넛
door-closed 닫힌 문
door-closed-locked 잠긴 문
door-open 열린 문
door-stairwell 계단실 문
dot 점
download 다운로드
drafting-compass 제도용 컴퍼스
drama 연극
drill 드릴
drone 드론
droplet 물방울
droplet-off 물방울 없음
droplets 여러 물방울
drum 북
drumstick 닭다리
dumbbell 덤벨
ear 귀
ear-off 귀 끔
earth 지구
earth-lock 지구 잠금
eclipse 일식
egg 달걀
egg-fried 달걀 프라이
egg-off 달걀 없음
eject 꺼내기
ellipse 타원
ellipsis 줄임표
ellipsis-vertical 세로 줄임표
engine 엔진
equal 등호
equal-approximately 근사 등호
equal-approximately-not 근사하지 않음
equal-not 부등호
eraser 지우개
ethernet-port 이더넷 포트
euro 유로
ev-charger 전기차 충전기
expand 확장
external-link 외부 링크
eye 눈
eye-closed 감은 눈
eye-dashed 점선 눈
eye-off 눈 끔
face-angry 화난 얼굴
face-expressionless 무표정한 얼굴
face-grinning 활짝 웃는 얼굴
face-neutral 담담한 얼굴
face-slightly-frowning 살짝 찡그린 얼굴
face-slightly-smiling 살짝 웃는 얼굴
face-slightly-smiling-plus 살짝 웃는 얼굴 추가
factory 공장
fan 선풍기
fast-forward 빨리 감기
feather 깃털
fence 울타리
ferris-wheel 대관람차
file 파일
file-archive 보관 파일
file-axis-3d 파일 3D 축
file-badge 파일 배지
file-box 파일 상자
file-braces 파일 중괄호
file-braces-corner 파일 중괄호 모서리
file-chart-column 파일 세로 막대 차트
file-chart-column-increasing 파일 증가하는 세로 막대 차트
file-chart-line 파일 꺾은선 차트
file-chart-pie 파일 원형 차트
file-check 파일 체크
file-check-corner 파일 체크 모서리
file-clock 파일 시계
file-code 파일 코드
file-code-corner 파일 코드 모서리
file-cog 파일 기어
file-diff 파일 차이
file-digit 파일 숫자
file-down 파일 아래쪽
file-exclamation-point 파일 느낌표
file-headphone 파일 헤드폰
file-heart 파일 하트
file-image 파일 이미지
file-input 파일 입력
file-key 파일 열쇠
file-lock 파일 잠금
file-minus 파일 제거
file-minus-corner 파일 제거 모서리
file-music 파일 음악
file-output 파일 출력
file-pen 파일 펜
file-pen-line 파일 펜 선
file-play 파일 재생
file-plus 파일 추가
file-plus-corner 파일 추가 모서리
file-question-mark 파일 물음표
file-scan 파일 스캔
file-search 파일 검색
file-search-corner 파일 검색 모서리
file-signal 파일 신호
file-sliders 파일 슬라이더
file-spreadsheet 스프레드시트 파일
file-stack 파일 더미
file-symlink 파일 심볼릭 링크
file-terminal 파일 터미널
file-text 텍스트 파일
file-type 파일 서체
file-type-corner 파일 서체 모서리
file-up 파일 위쪽
file-user 파일 사용자
file-video-camera 파일 비디오카메라
file-volume 파일 볼륨
file-x 파일 X
file-x-corner 파일 X 모서리
files 여러 파일
film 필름
fingerprint-pattern 지문
fire-extinguisher 소화기
fish 물고기
fish-off 생선 없음
fish-symbol 물고기 기호
fishing-hook 낚싯바늘
fishing-rod 낚싯대
flag 깃발
flag-off 깃발 끔
flag-triangle-left 왼쪽 삼각 깃발
flag-triangle-right 오른쪽 삼각 깃발
flame 불꽃
flame-kindling 모닥불
flashlight 손전등
flashlight-off 손전등 끔
flask-conical 삼각 플라스크
flask-conical-off 삼각 플라스크 없음
flask-round 둥근 플라스크
flower 꽃
flower-2 꽃 2
focus 초점
fold-horizontal 가로로 접기
fold-vertical 세로로 접기
folder 폴더
folder-archive 보관 폴더
folder-bookmark 폴더 책갈피
folder-check 폴더 체크
folder-clock 폴더 시계
folder-closed 닫힌 폴더
folder-code 폴더 코드
folder-cog 폴더 기어
folder-dot 폴더 점
folder-down 폴더 아래쪽
folder-git Git 폴더
folder-git-2 Git 폴더 2
folder-heart 폴더 하트
folder-input 폴더 입력
folder-kanban 폴더 칸반
folder-key 폴더 열쇠
folder-lock 폴더 잠금
folder-minus 폴더 제거
folder-open 열린 폴더
folder-open-dot 열린 폴더 점
folder-output 폴더 출력
folder-pen 폴더 펜
folder-plus 폴더 추가
folder-root 루트 폴더
folder-search 폴더 검색
folder-search-2 폴더 검색 2
folder-symlink 폴더 심볼릭 링크
folder-sync 폴더 동기화
folder-tree 폴더 트리
folder-up 폴더 위쪽
folder-x 폴더 X
folders 여러 폴더
footprints 발자국
forklift 지게차
form 양식
forward 전달
frame 프레임
fuel 연료
fullscreen 전체 화면
funnel 깔때기
funnel-plus 깔때기 추가
funnel-x 깔때기 X
galaxy 은하
gallery-horizontal 가로 갤러리
gallery-horizontal-end 가로 갤러리 끝
gallery-thumbnails 갤러리 축소판
gallery-vertical 세로 갤러리
gallery-vertical-end 세로 갤러리 끝
gamepad 게임패드
gamepad-2 게임패드 2
gamepad-directional 방향 게임패드
gap-horizontal 가로 간격
gap-vertical 세로 간격
gauge 계기판
gavel 의사봉
gem 보석
georgian-lari 조지아 라리
germ 세균
germ-off 세균 없음
ghost 유령
gift 선물
git-branch Git 브랜치
git-branch-minus Git 브랜치 제거
git-branch-plus Git 브랜치 추가
git-commit-horizontal 가로 Git 커밋
git-commit-vertical 세로 Git 커밋
git-compare Git 비교
git-compare-arrows Git 비교 화살표
git-fork Git 포크
git-graph Git 그래프
git-merge Git 병합
git-merge-conflict Git 병합 충돌
git-pull-request Git 풀 리퀘스트
git-pull-request-arrow Git 풀 리퀘스트 화살표
git-pull-request-closed Git 풀 리퀘스트 닫힘
git-pull-request-create Git 풀 리퀘스트 생성
git-pull-request-create-arrow Git 풀 리퀘스트 생성 화살표
git-pull-request-draft Git 풀 리퀘스트 초안
glass-water 물 한 잔
glasses 안경
globe 지구본
globe-check 지구본 체크
globe-code 지구본 코드
globe-lock 지구본 잠금
globe-off 지구본 끔
globe-x 지구본 X
goal 골
gpu GPU
graduation-cap 학사모
grape 포도
grid-2x2 격자 2×2
grid-2x2-check 격자 2×2 체크
grid-2x2-plus 격자 2×2 추가
grid-2x2-x 격자 2×2 X
grid-3x2 격자 3×2
grid-3x3 격자 3×3
grip ${drag} 핸들
grip-horizontal 가로 ${drag} 핸들
grip-vertical 세로 ${drag} 핸들
group 그룹화
guitar 기타
ham 햄
hamburger 햄버거
hammer 망치
hand 손
hand-coins 동전 든 손
hand-fist 주먹
hand-grab 쥐는 손
hand-heart 하트 든 손
hand-helping 돕는 손
hand-metal 뿔 모양 손짓
hand-platter 쟁반 든 손
handbag 핸드백
handshake 악수
hard-drive 하드 드라이브
hard-drive-download 하드 드라이브 다운로드
hard-drive-upload 하드 드라이브 업로드
hard-hat 안전모
hash 해시
hat-glasses 모자와 안경
haze 실안개
hd HD
hdmi-port HDMI 포트
heading 머리말
heading-1 머리말 1
heading-2 머리말 2
heading-3 머리말 3
heading-4 머리말 4
heading-5 머리말 5
heading-6 머리말 6
headphone-off 헤드폰 끔
headphones 헤드폰
headset 헤드셋
heart 하트
heart-crack 깨진 하트
heart-handshake 하트 악수
heart-minus 하트 제거
heart-off 하트 끔
heart-plus 하트 추가
heart-pulse 심장 박동
heart-x 하트 X
heater 히터
helicopter 헬리콥터
hexagon 육각형
highlighter 형광펜
hop 홉
hop-off 홉 없음
hospital 병원
hotel 호텔
hourglass 모래시계
hourglass-cog 모래시계 기어
house 집
house-heart 집 하트
house-plug 집 플러그
house-plus 집 추가
house-wifi 집 Wi-Fi
houses 여러 집
ice-cream-bowl 그릇 아이스크림
ice-cream-cone 콘 아이스크림
id-card 신분증
id-card-lanyard 목걸이 신분증
image 이미지
image-down 이미지 아래쪽
image-minus 이미지 제거
image-off 이미지 끔
image-play 이미지 재생
image-plus 이미지 추가
image-up 이미지 위쪽
image-upscale 이미지 업스케일
images 여러 이미지
import 가져오기
inbox 받은 편지함
indian-rupee 인도 루피
infinity 무한대
info 정보
inspection-panel 점검 패널
italic 기울임꼴
iteration-ccw 시계 반대 방향 반복
iteration-cw 시계 방향 반복
iv-bag 수액 팩
japanese-yen 일본 엔
joystick 조이스틱
kanban 칸반
kayak 카약
key 열쇠
key-round 둥근 열쇠
key-square 사각형 열쇠
keyboard 키보드
keyboard-music 건반
keyboard-off 키보드 끔
lamp 램프
lamp-ceiling 천장 램프
lamp-desk 책상 램프
lamp-floor 바닥 램프
lamp-wall-down 아래쪽 벽 램프
lamp-wall-up 위쪽 벽 램프
land-plot 토지 구획
landmark 랜드마크
languages 언어
laptop 노트북
laptop-minimal 간결한 노트북
laptop-minimal-check 간결한 노트북 체크
lasso 올가미
lasso-select 올가미 선택
layer-arrow-down 레이어 아래쪽 화살표
layer-arrow-up 레이어 위쪽 화살표
layers 여러 레이어
layers-2 여러 레이어 2
layers-arrow-down 여러 레이어 아래쪽 화살표
layers-arrow-up 여러 레이어 위쪽 화살표
layers-minus 여러 레이어 제거
layers-plus 여러 레이어 추가
layout-arrow-down 레이아웃 아래쪽 화살표
layout-arrow-right 레이아웃 오른쪽 화살표
layout-dashboard 대시보드 레이아웃
layout-freeform 자유 레이아웃
layout-grid 격자 레이아웃
layout-list 목록 레이아웃
layout-panel-left 왼쪽 패널 레이아웃
layout-panel-top 위쪽 패널 레이아웃
layout-template 템플릿 레이아웃
leaf 잎
leafy-green 잎채소
lectern 강연대
lens-concave 오목 렌즈
lens-convex 볼록 렌즈
library 서재
library-big 큰 서재
life-buoy 구명부환
ligature 합자
lightbulb 전구
lightbulb-off 전구 끔
lighthouse 등대
line-dot-right-horizontal 오른쪽 점 가로선
line-squiggle 구불구불한 선
line-style 선 스타일
link 링크
link-2 링크 2
link-2-off 링크 2 끔
list 목록
list-check 목록 체크
list-checks 목록 이중 체크
list-chevrons-down-up 목록 아래쪽 위쪽 쉐브론
list-chevrons-up-down 목록 위쪽 아래쪽 쉐브론
list-clock 목록 시계
list-collapse 목록 접기
list-end 목록 끝
list-filter 목록 필터
list-filter-plus 목록 필터 추가
list-indent-decrease 목록 내어쓰기
list-indent-increase 목록 들여쓰기
list-minus 목록 제거
list-music 음악 목록
list-ordered 번호 목록
list-plus 목록 추가
list-restart 목록 다시 시작
list-sort-ascending 목록 오름차순
list-sort-descending 목록 내림차순
list-start 목록 시작
list-todo 할 일 목록
list-tree 트리 목록
list-video 비디오 목록
list-x 목록 X
loader 로딩
loader-circle 원형 로딩
loader-pinwheel 바람개비 로딩
locate 위치 찾기
locate-fixed 고정된 위치
locate-off 위치 찾기 끔
lock 자물쇠
lock-keyhole 열쇠 구멍 자물쇠
lock-keyhole-open 열린 열쇠 구멍 자물쇠
lock-open 열린 자물쇠
log-in 로그인
log-out 로그아웃
logs 로그
lollipop 막대 사탕
luggage 여행 가방
magnet 자석
mail 메일
mail-badge 메일 배지
mail-check 메일 체크
mail-clock 메일 시계
mail-minus 메일 제거
mail-open 열린 메일
mail-pen 메일 펜
mail-plus 메일 추가
mail-question-mark 메일 물음표
mail-search 메일 검색
mail-warning 메일 경고
mail-x 메일 X
mailbox 우편함
mails 여러 메일
map 지도
map-minus 지도 제거
map-pin 지도 핀
map-pin-check 지도 핀 체크
map-pin-check-inside 지도 핀 안 체크
map-pin-house 지도 핀 집
map-pin-minus 지도 핀 제거
map-pin-minus-inside 지도 핀 안 빼기
map-pin-off 지도 핀 끔
map-pin-pen 지도 핀 펜
map-pin-plus 지도 핀 추가
map-pin-plus-inside 지도 핀 안 더하기
map-pin-search 지도 핀 검색
map-pin-x 지도 핀 X
map-pin-x-inside 지도 핀 안 X
map-pinned 핀 꽂힌 지도
map-plus 지도 추가
mars 남성
mars-stroke 막대 있는 남성
martini 마티니
maximize 최대화
maximize-2 최대화 2
medal 메달
megaphone 확성기
megaphone-off 확성기 끔
memory-stick 메모리 스틱
menu 메뉴
merge 병합
message-circle 원형 말풍선
message-circle-check 원형 말풍선 체크
message-circle-code 원형 말풍선 코드
message-circle-dashed 점선 원형 말풍선
message-circle-dashed-check 점선 원형 말풍선 체크
message-circle-heart 원형 말풍선 하트
message-circle-more 원형 말풍선 더 보기
message-circle-off 원형 말풍선 끔
message-circle-plus 원형 말풍선 추가
message-circle-question-mark 원형 말풍선 물음표
message-circle-reply 원형 말풍선 답장
message-circle-warning 원형 말풍선 경고
message-circle-x 원형 말풍선 X
message-square 사각형 말풍선
message-square-check 사각형 말풍선 체크
message-square-code 사각형 말풍선 코드
message-square-dashed 점선 사각형 말풍선
message-square-diff 사각형 말풍선 차이
message-square-dot 사각형 말풍선 점
message-square-heart 사각형 말풍선 하트
message-square-lock 사각형 말풍선 잠금
message-square-more 사각형 말풍선 더 보기
message-square-off 사각형 말풍선 끔
message-square-plus 사각형 말풍선 추가
message-square-quote 사각형 말풍선 인용
message-square-reply 사각형 말풍선 답장
message-square-share 사각형 말풍선 공유
message-square-text 사각형 말풍선 텍스트
message-square-warning 사각형 말풍선 경고
message-square-x 사각형 말풍선 X
messages-circle 여러 원형 말풍선
messages-square 여러 사각형 말풍선
metronome 메트로놈
mic 마이크
mic-audio-lines 마이크 오디오 선
mic-off 마이크 끔
mic-signal 마이크 신호
mic-vocal 보컬 마이크
microchip 마이크로칩
microscope 현미경
microwave 전자레인지
midi-port MIDI 포트
milestone 이정표
milk 우유
milk-off 우유 없음
minimize 최소화
minimize-2 최소화 2
minus 빼기
mirror-rectangular 직사각형 거울
mirror-round 둥근 거울
monitor 모니터
monitor-check 모니터 체크
monitor-cloud 모니터 구름
monitor-cog 모니터 기어
monitor-dot 모니터 점
monitor-down 모니터 아래쪽
monitor-off 모니터 끔
monitor-pause 모니터 일시 정지
monitor-pc PC 모니터
monitor-play 모니터 재생
monitor-smartphone 모니터 스마트폰
monitor-speaker 모니터 스피커
monitor-stop 모니터 중단
monitor-up 모니터 위쪽
monitor-x 모니터 X
moon 달
moon-star 달 별
mop 대걸레
mop-sparkles 대걸레 반짝임
mosque 모스크
motorbike 오토바이
mountain 산
mountain-snow 눈 덮인 산
mouse 마우스
mouse-left 마우스 왼쪽 버튼
mouse-off 마우스 끔
mouse-pointer 마우스 포인터
mouse-pointer-2 마우스 포인터 2
mouse-pointer-2-off 마우스 포인터 2 끔
mouse-pointer-ban 마우스 포인터 금지
mouse-pointer-click 마우스 포인터 클릭
mouse-right 마우스 오른쪽 버튼
mouth 입
mouth-off 입 음소거
move 이동
move-3d 3D 이동
move-diagonal 대각선 이동
move-diagonal-2 대각선 이동 2
move-down 아래로 이동
move-down-left 왼쪽 아래로 이동
move-down-right 오른쪽 아래로 이동
move-horizontal 가로 이동
move-left 왼쪽으로 이동
move-right 오른쪽으로 이동
move-up 위로 이동
move-up-left 왼쪽 위로 이동
move-up-right 오른쪽 위로 이동
move-vertical 세로 이동
music 음악
music-2 음악 2
music-3 음악 3
music-4 음악 4
navigation 내비게이션
navigation-2 내비게이션 2
navigation-2-off 내비게이션 2 끔
navigation-off 내비게이션 끔
network 네트워크
newspaper 신문
nfc NFC
non-binary 논바이너리
notebook 공책
notebook-dot 공책 점
notebook-pen 공책 펜
notebook-tabs 탭 공책
notebook-text 공책 텍스트
notepad-text 메모장 텍스트
notepad-text-dashed 점선 메모장 텍스트
nut 견과류
nut-off 견과류 없음
octagon 팔각형
octagon-alert 팔각형 경고
octagon-minus 팔각형 빼기
octagon-pause 팔각형 일시 정지
octagon-x 팔각형 X
omega 오메가
option Option
orbit 궤도
origami 종이접기
package 소포
package-2 소포 2
package-check 소포 체크
package-minus 소포 제거
package-open 열린 소포
package-plus 소포 추가
package-search 소포 검색
package-x 소포 X
paint-bucket 페인트통
paint-roller 페인트 롤러
paintbrush 붓
paintbrush-vertical 세로 붓
palette 팔레트
panda 판다
panel-bottom 아래쪽 패널
panel-bottom-close 아래쪽 패널 닫기
panel-bottom-dashed 점선 아래쪽 패널
panel-bottom-open 아래쪽 패널 열기
panel-left 왼쪽 패널
panel-left-close 왼쪽 패널 닫기
panel-left-dashed 점선 왼쪽 패널
panel-left-open 왼쪽 패널 열기
panel-left-right-dashed 점선 왼쪽 및 오른쪽 패널
panel-right 오른쪽 패널
panel-right-close 오른쪽 패널 닫기
panel-right-dashed 점선 오른쪽 패널
panel-right-open 오른쪽 패널 열기
panel-top 위쪽 패널
panel-top-bottom-dashed 점선 위쪽 및 아래쪽 패널
panel-top-close 위쪽 패널 닫기
panel-top-dashed 점선 위쪽 패널
panel-top-open 위쪽 패널 열기
panels-left-bottom 왼쪽 및 아래쪽 패널
panels-right-bottom 오른쪽 및 아래쪽 패널
panels-top-left 위쪽 및 왼쪽 패널
paper-bag 종이봉투
paperclip 클립
parasol 파라솔
parentheses 괄호
park 공원
parking-meter 주차 미터기
party-popper 파티 폭죽
pause 일시 정지
paw-print 발바닥 자국
pc-case PC 본체
pen 펜
pen-line 펜 선
pen-off 펜 끔
pen-tool 펜 도구
pencil 연필
pencil-line 연필 선
pencil-off 연필 끔
pencil-ruler 연필과 자
pencil-sparkles 연필 반짝임
pentagon 오각형
percent 퍼센트
person-standing 서 있는 사람
phi 파이(φ)
philippine-peso 필리핀 페소
phone 전화
phone-call 전화 통화
phone-forwarded 착신 전환
phone-incoming 수신 전화
phone-missed 부재중 전화
phone-off 전화 끔
phone-outgoing 발신 전화
pi 파이(π)
piano 피아노
pickaxe 곡괭이
picture-in-picture 화면 속 화면
picture-in-picture-2 화면 속 화면 2
piggy-bank 돼지 저금통
pilcrow 단락 기호
pilcrow-left 단락 기호 왼쪽
pilcrow-right 단락 기호 오른쪽
pill 알약
pill-bottle 약병
pin 핀
pin-off 핀 끔
pipette 스포이트
pizza 피자
plane 비행기
plane-landing 비행기 착륙
plane-takeoff 비행기 이륙
plant-pot 화분
play 재생
play-off 사선 그은 재생
playing-card 놀이 카드
playing-cards 여러 놀이 카드
playing-cards-fan 펼친 놀이 카드
plug 플러그
plug-2 플러그 2
plug-zap 플러그 번개
plus 더하기
pocket-knife 주머니칼
podium 시상대
pointer 포인터
pointer-off 포인터 끔
popcorn 팝콘
popsicle 아이스바
pound-sterling 영국 파운드
power 전원
power-off 전원 끔
presentation 프레젠테이션
printer 프린터
printer-check 프린터 체크
printer-x 프린터 X
projector 프로젝터
proportions 비율
puzzle 퍼즐
pyramid 피라미드
qr-code QR 코드
quote 인용
rabbit 토끼
radar 레이더
radiation 방사선
radical 근호
radio 라디오
radio-off 라디오 끔
radio-receiver 라디오 수신기
radio-tower 라디오 송신탑
radius 반지름
rainbow 무지개
rat 쥐
ratio 화면비
receipt 영수증
receipt-cent 영수증 센트
receipt-euro 영수증 유로
receipt-indian-rupee 영수증 인도 루피
receipt-japanese-yen 영수증 일본 엔
receipt-pound-sterling 영수증 영국 파운드
receipt-russian-ruble 영수증 러시아 루블
receipt-swiss-franc 영수증 스위스 프랑
receipt-text 영수증 텍스트
receipt-turkish-lira 영수증 튀르키예 리라
rectangle-circle 직사각형 원
rectangle-ellipsis 직사각형 줄임표
rectangle-goggles 직사각형 고글
rectangle-horizontal 가로 직사각형
rectangle-vertical 세로 직사각형
recycle 재활용
redo 실행 복귀
redo-2 실행 복귀 2
redo-dot 실행 복귀 점
refresh-ccw 시계 반대 방향 새로 고침
refresh-ccw-dot 시계 반대 방향 새로 고침 점
refresh-cw 시계 방향 새로 고침
refresh-cw-off 시계 방향 새로 고침 끔
refrigerator 냉장고
regex 정규식
remove-formatting 서식 제거
repeat 반복
repeat-1 한 곡 반복
repeat-2 리포스트
repeat-off 반복 끔
replace ${replace}
replace-all 모두 ${replace}
reply 답장
reply-all 전체 답장
rewind 되감기
ribbon 리본
road 도로
robot-arm 로봇 팔
robot-vacuum 로봇 청소기
rocket 로켓
rocking-chair 흔들의자
roller-coaster 롤러코스터
rose 장미
rotate-3d 3D 회전
rotate-ccw 시계 반대 방향 회전
rotate-ccw-clock 시계 반대 방향 회전 시계
rotate-ccw-key 시계 반대 방향 회전 열쇠
rotate-ccw-square 시계 반대 방향 회전 사각형
rotate-cw 시계 방향 회전
rotate-cw-fading-clock 시계 방향 회전 흐려지는 시계
rotate-cw-square 시계 방향 회전 사각형
route 경로
route-off 경로 끔
router 공유기
rows-2 2행
rows-3 3행
rows-4 4행
rss RSS
ruler 자
ruler-dimension-line 치수선 자
russian-ruble 러시아 루블
sailboat 돛단배
salad 샐러드
sandwich 샌드위치
satellite 인공위성
satellite-dish 위성 안테나
saudi-riyal 사우디 리얄
save 저장
save-all 모두 저장
save-check 저장 체크
save-off 저장 끔
save-pen 저장 펜
save-plus 저장 추가
scale 저울
scale-3d 3D 스케일
scaling 크기 조절
scan 스캔
scan-barcode 바코드 스캔
scan-box 상자 스캔
scan-eye 눈 스캔
scan-face 얼굴 스캔
scan-heart 하트 스캔
scan-line 선 스캔
scan-qr-code QR 코드 스캔
scan-search 검색 스캔
scan-square 사각형 스캔
scan-text 텍스트 스캔
school 학교
scissors 가위
scissors-line-dashed 점선 가위
scooter 스쿠터
screen-share 화면 공유
screen-share-off 화면 공유 끔
scroll 두루마리
scroll-text 두루마리 텍스트
search 검색
search-alert 검색 경고
search-check 검색 체크
search-code 검색 코드
search-slash 검색 사선
search-x 검색 X
section 섹션 기호
send 보내기
send-horizontal 가로 보내기
send-to-back 맨 뒤로 보내기
separator-horizontal 가로 구분선
separator-vertical 세로 구분선
server 서버
server-cog 서버 기어
server-crash 서버 충돌
server-off 서버 끔
server-plus 서버 추가
settings 설정
settings-2 설정 2
shapes 도형
share 공유
share-2 공유 2
sheet 시트
shell 조개껍데기
shelving-unit 선반
shield 방패
shield-alert 방패 경고
shield-ban 방패 금지
shield-check 방패 체크
shield-cog 방패 기어
shield-cog-corner 방패 기어 모서리
shield-ellipsis 방패 줄임표
shield-half 반쪽 방패
shield-keyhole 열쇠 구멍 방패
shield-lock 방패 잠금
shield-minus 방패 제거
shield-off 방패 끔
shield-plus 방패 추가
shield-question-mark 방패 물음표
shield-user 방패 사용자
shield-x 방패 X
ship 배
ship-cargo 화물선
ship-wheel 조타륜
shirt 셔츠
shopping-bag 쇼핑백
shopping-basket 장바구니
shopping-cart 쇼핑 카트
shopping-cart-minus 쇼핑 카트 제거
shopping-cart-plus 쇼핑 카트 추가
shovel 삽
shower-head 샤워기
shredder 문서 파쇄기
shrimp 새우
shrimp-off 새우 없음
shrink 축소하기
shrub 관목
shuffle 임의 재생
sigma 시그마
signal 신호
signal-high 신호 높음
signal-low 신호 낮음
signal-medium 신호 중간
signal-zero 신호 0
signature 서명
signpost 이정표 기둥
signpost-big 큰 이정표 기둥
siren 사이렌
skip-back 이전으로 건너뛰기
skip-forward 다음으로 건너뛰기
skull 해골
slash 사선
slice 공작용 칼
sliders-horizontal 가로 슬라이더
sliders-vertical 세로 슬라이더
smartphone 스마트폰
smartphone-charging 스마트폰 충전 중
smartphone-nfc 스마트폰 NFC
snail 달팽이
snowflake 눈송이
soap-dispenser-droplet 손 세정제
sofa 소파
solar-panel 태양광 패널
soup 수프
space 공백
spade 스페이드 무늬
sparkle 반짝임
sparkles 여러 반짝임
speaker 스피커
speech 발화
spell-check 맞춤법 검사
spell-check-2 맞춤법 검사 2
spline 스플라인
spline-pointer 스플라인 포인터
split 분할
spool 실패
sport-shoe 운동화
spotlight 스포트라이트
spray-can 스프레이 캔
sprout 새싹
square 사각형
square-activity 사각형 활동
square-arrow-down 사각형 아래쪽 화살표
square-arrow-down-left 사각형 좌하향 화살표
square-arrow-down-right 사각형 우하향 화살표
square-arrow-left 사각형 왼쪽 화살표
square-arrow-out-down-left 사각형 바깥 좌하향 화살표
square-arrow-out-down-right 사각형 바깥 우하향 화살표
square-arrow-out-up-left 사각형 바깥 좌상향 화살표
square-arrow-out-up-right 사각형 바깥 우상향 화살표
square-arrow-right 사각형 오른쪽 화살표
square-arrow-right-enter 사각형 들어가는 오른쪽 화살표
square-arrow-right-exit 사각형 나가는 오른쪽 화살표
square-arrow-up 사각형 위쪽 화살표
square-arrow-up-left 사각형 좌상향 화살표
square-arrow-up-right 사각형 우상향 화살표
square-asterisk 사각형 별표
square-bookmark 사각형 책갈피
square-bottom-dashed-scissors 아래쪽 점선 사각형 가위
square-centerline-dashed-horizontal 세로 점선 중심선이 있는 사각형
square-centerline-dashed-vertical 가로 점선 중심선이 있는 사각형
square-chart-gantt 사각형 간트 차트
square-check 사각형 체크
square-check-big 큰 사각형 체크
square-chevron-down 사각형 아래쪽 쉐브론
square-chevron-left 사각형 왼쪽 쉐브론
square-chevron-right 사각형 오른쪽 쉐브론
square-chevron-up 사각형 위쪽 쉐브론
square-code 사각형 코드
square-dashed 점선 사각형
square-dashed-bottom 아래쪽 점선 사각형
square-dashed-bottom-code 아래쪽 점선 사각형 코드
square-dashed-kanban 점선 사각형 칸반
square-dashed-mouse-pointer 점선 사각형 마우스 포인터
square-dashed-text 점선 사각형 텍스트
square-dashed-top-solid 위쪽 실선 점선 사각형
square-dimensions 사각형 치수
square-divide 사각형 나누기
square-dot 사각형 점
square-equal 사각형 등호
square-exclamation-point 사각형 느낌표
square-function 사각형 함수
square-kanban 사각형 칸반
square-library 사각형 서재
square-m 사각형 M
square-menu 사각형 메뉴
square-minus 사각형 빼기
square-mouse-pointer 사각형 마우스 포인터
square-off 사선 그은 사각형
square-parking 사각형 주차
square-parking-off 사각형 주차 금지 표지판
square-pause 사각형 일시 정지
square-pen 사각형 펜
square-percent 사각형 퍼센트
square-pi 사각형 파이(π)
square-pilcrow 사각형 단락 기호
square-play 사각형 재생
square-plus 사각형 더하기
square-power 사각형 전원
square-radical 사각형 근호
square-round-corner 둥근 모서리 사각형
square-scissors 사각형 가위
square-sigma 사각형 시그마
square-slash 사각형 사선
square-split-horizontal 가로 분할 사각형
square-split-vertical 세로 분할 사각형
square-square 사각형 속 사각형
square-stack 사각형 더미
square-star 사각형 별
square-stop 사각형 중단
square-terminal 사각형 터미널
square-text 사각형 텍스트
square-user 사각형 사용자
square-user-round 사각형 둥근 사용자
square-x 사각형 X
squares-exclude 사각형 제외
squares-intersect 사각형 교차
squares-subtract 겹친 사각형 빼기
squares-unite 사각형 합치기
squircle 스쿼클
squircle-dashed 점선 스쿼클
squirrel 다람쥐
stamp 도장
star 별
star-check 별 체크
star-half 반쪽 별
star-minus 별 제거
star-off 별 끔
star-plus 별 추가
star-x 별 X
step-back 한 단계 뒤로
step-forward 한 단계 앞으로
stethoscope 청진기
sticker 스티커
sticky-note 스티커 메모
sticky-note-check 스티커 메모 체크
sticky-note-minus 스티커 메모 제거
sticky-note-off 스티커 메모 끔
sticky-note-plus 스티커 메모 추가
sticky-note-x 스티커 메모 X
sticky-notes 여러 스티커 메모
stone 돌
store 가게
stretch-horizontal 가로로 늘이기
stretch-vertical 세로로 늘이기
strikethrough 취소선
subscript 아래 첨자
summary 요약
sun 해
sun-dim 어두운 해
sun-medium 중간 밝기 해
sun-moon 해와 달
sun-snow 해와 눈
sunrise 일출
sunset 일몰
superscript 위 첨자
swatch-book 색상 견본집
swiss-franc 스위스 프랑
switch-camera 카메라 전환
sword 검
swords 이중 검
syringe 주사기
table 표
table-2 표 2
table-cells-merge 표 셀 병합
table-cells-split 표 셀 분할
table-columns-split 표 열 분할
table-of-contents 목차
table-properties 표 속성
table-rows-split 표 행 분할
tablet 태블릿
tablet-smartphone 태블릿 스마트폰
tablets 여러 알약
tag 태그
tag-plus 태그 추가
tag-x 태그 X
tags 여러 태그
tally-1 탈리 마크 1
tally-2 탈리 마크 2
tally-3 탈리 마크 3
tally-4 탈리 마크 4
tally-5 탈리 마크 5
tangent 접선
target 과녁
telescope 망원경
tent 텐트
tent-tree 텐트 나무
terminal 터미널
test-tube 시험관
test-tube-diagonal 기울어진 시험관
test-tubes 여러 시험관
text-align-center 텍스트 가운데 정렬
text-align-end 텍스트 끝 정렬
text-align-justify 텍스트 양쪽 정렬
text-align-start 텍스트 시작 정렬
text-cursor 텍스트 커서
text-cursor-input 텍스트 커서 입력
text-initial 텍스트 머리글자
text-quote 텍스트 인용
text-search 텍스트 검색
text-wrap 텍스트 줄 바꿈
theater 극장
thermometer 온도계
thermometer-snowflake 온도계 눈송이
thermometer-sun 온도계 해
thumbs-down 싫어요
thumbs-up 좋아요
tic-tac-toe 틱택토
ticket 티켓
ticket-check 티켓 체크
ticket-minus 티켓 제거
ticket-percent 티켓 퍼센트
ticket-plus 티켓 추가
ticket-slash 티켓 사선
ticket-x 티켓 X
tickets 여러 티켓
tickets-plane 비행기 티켓
timeline 타임라인
timer 타이머
timer-off 타이머 끔
timer-reset 타이머 재설정
toggle-left 왼쪽 토글
toggle-right 오른쪽 토글
toilet 변기
tool-case 공구 가방
toolbox 공구함
toothbrush 칫솔
toothbrush-sparkles 칫솔 반짝임
tornado 토네이도
torus 토러스
touchpad 터치패드
touchpad-off 터치패드 끔
towel-rack 수건걸이
tower-control 관제탑
toy-brick 장난감 블록
tractor 트랙터
traffic-cone 안전 고깔
trailer 트레일러
train-front 기차 앞면
train-front-tunnel 터널 속 기차
train-track 철로
tram-front 트램 앞면
transgender 트랜스젠더
trash 휴지통
trash-off 휴지통 끔
tree-deciduous 활엽수
tree-palm 야자수
tree-pine 소나무
trees 여러 나무
trending-down 하락 추세
trending-up 상승 추세
trending-up-down 등락 추세
triangle 삼각형
triangle-alert 삼각형 경고
triangle-dashed 점선 삼각형
triangle-right 직각삼각형
triangles-centerline-dashed-horizontal 가로 점선 중심선이 있는 삼각형
triangles-centerline-dashed-vertical 세로 점선 중심선이 있는 삼각형
trophy 트로피
truck 트럭
truck-electric 전기 트럭
turkish-lira 튀르키예 리라
turntable 턴테이블
turtle 거북이
tv TV
tv-minimal 간결한 TV
tv-minimal-play 간결한 TV 재생
type 서체
type-outline 서체 윤곽선
umbrella 우산
umbrella-off 우산 끔
underline 밑줄
undo 실행 취소
undo-2 실행 취소 2
undo-dot 실행 취소 점
unfold-horizontal 가로로 펼치기
unfold-vertical 세로로 펼치기
ungroup 그룹화 해제
university 대학교
unlink 링크 해제
unlink-2 링크 해제 2
unplug 플러그 뽑기
upload 업로드
usb USB
usb-c-port USB-C 포트
user 사용자
user-check 사용자 체크
user-cog 사용자 기어
user-group 사용자 그룹
user-key 사용자 열쇠
user-lock 사용자 잠금
user-minus 사용자 제거
user-pen 사용자 펜
user-plus 사용자 추가
user-round 둥근 사용자
user-round-arrow-left 둥근 사용자 왼쪽 화살표
user-round-check 둥근 사용자 체크
user-round-cog 둥근 사용자 기어
user-round-group 둥근 사용자 그룹
user-round-key 둥근 사용자 열쇠
user-round-minus 둥근 사용자 제거
user-round-pen 둥근 사용자 펜
user-round-plus 둥근 사용자 추가
user-round-search 둥근 사용자 검색
user-round-x 둥근 사용자 X
user-search 사용자 검색
user-shield 사용자 방패
user-star 사용자 별
user-x 사용자 X
users 여러 사용자
users-round 여러 둥근 사용자
utensils 식기
utensils-crossed 교차한 식기
utility-pole 전봇대
van 승합차
variable 변수
vault 금고
vector-polygon 벡터 다각형
vector-square 벡터 사각형
vegan 비건
venetian-mask 베네치아 가면
venus 여성
venus-and-mars 여성과 남성
vibrate 진동
vibrate-off 진동 끔
video 비디오
video-off 비디오 끔
videotape 비디오테이프
view 보기
virus 바이러스
virus-off 바이러스 없음
voicemail 음성 메일
volleyball 배구공
volume 볼륨
volume-1 볼륨 1
volume-2 볼륨 2
volume-off 음소거
volume-x 볼륨 X
vote 투표
wallet 지갑
wallet-cards 카드 지갑
wallet-minimal 간결한 지갑
wallpaper 배경화면
wand 마술 지팡이
wand-sparkles 마술 지팡이 반짝임
warehouse 창고
washing-machine 세탁기
watch 손목시계
waves-arrow-down 물결 아래쪽 화살표
waves-arrow-up 물결 위쪽 화살표
waves-horizontal 가로 물결
waves-ladder 수영장
waves-vertical 세로 물결
waypoints 경유지
webcam 웹캠
webcam-off 웹캠 끔
webhook 웹훅
webhook-off 웹훅 끔
weight 무게
weight-tilde 무게 물결표
wheat 밀
wheat-off 밀 없음
whistle 호루라기
whole-word 전체 단어
wifi Wi-Fi
wifi-cog Wi-Fi 기어
wifi-high Wi-Fi 높음
wifi-low Wi-Fi 낮음
wifi-off Wi-Fi 끔
wifi-pen Wi-Fi 펜
wifi-sync Wi-Fi 동기화
wifi-zero Wi-Fi 0
wind 바람
wind-arrow-down 바람 아래쪽 화살표
wine 와인
wine-off 와인 없음
workflow 워크플로
worm 지렁이
wrench 렌치
wrench-off 렌치 끔
x X
x-line-top X 윗줄
zap 번개
zap-off 번개 끔
zodiac-aquarius 물병자리
zodiac-aries 양자리
zodiac-cancer 게자리
zodiac-capricorn 염소자리
zodiac-gemini 쌍둥이자리
zodiac-leo 사자자리
zodiac-libra 천칭자리
zodiac-ophiuchus 뱀주인자리
zodiac-pisces 물고기자리
zodiac-sagittarius 궁수자리
zodiac-scorpio 전갈자리
zodiac-taurus 황소자리
zodiac-virgo 처녀자리
zoom-in 확대
zoom-out 축소
`;
}
