/** The names of icons and their categories. */
import type { Section } from '../english.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Returns the categories as a ready object, but the icon names through a getter that builds them
 * when first read. Building them means filling in the platform's words for clicking and dragging,
 * cutting the long text below into lines and turning these into a lookup by icon id. On macOS,
 * names['grip-vertical'] gives 垂直拖移手柄, because that line holds the word for dragging. An id that
 * has no line gives undefined, so a caller has to be ready for that. The line for a new icon needs
 * its id, one space and then the name.
 */
export const iconNamesText: Section<'iconLibrary'> = (words) => {
  // Holds the finished lookup, and stays undefined until somebody reads names. It belongs to one
  // call of iconNamesText, so the macOS translation and the other one keep separate lookups. That
  // separation matters because a few names contain platform words: with a single variable for the
  // whole module, whichever platform was read first would decide the wording for both.
  let names: Readonly<Record<string, string>> | undefined;
  // The lookup stays unbuilt just as long as nobody touches the getter. Passing iconLibrary on by
  // reference keeps it that way, but spreading it or copying it with Object.assign reads every
  // property, names included, and does all the work at once. The copy would then hold the finished
  // lookup as a plain value.
  return {
    iconLibrary: {
      categories: {
        accessibility: '无障碍',
        account: '账户',
        animals: '动物',
        arrows: '箭头',
        buildings: '建筑',
        charts: '图表',
        communication: '通信',
        connectivity: '连接',
        cursors: '光标',
        design: '设计',
        development: '开发',
        devices: '设备',
        emoji: '表情符号',
        files: '文件',
        finance: '财务',
        'food-beverage': '饮食',
        gaming: '游戏',
        home: '家居',
        layout: '布局',
        mail: '邮件',
        math: '数学',
        medical: '医疗',
        multimedia: '多媒体',
        nature: '自然',
        navigation: '导航',
        notifications: '通知',
        people: '人物',
        photography: '摄影',
        science: '科学',
        seasons: '季节',
        security: '安全',
        shapes: '形状',
        shopping: '购物',
        social: '社交',
        sports: '体育',
        sustainability: '环保',
        text: '文本',
        time: '时间',
        tools: '工具',
        transportation: '交通',
        travel: '旅行',
        weather: '天气',
      },
      /** Made when somebody looks for an icon: most windows never do. */
      get names() {
        // Reads the text once and keeps the result, so later reads return the same object.
        // Trimming drops the line breaks at both ends, which would otherwise become entries with
        // an empty key. The pattern splits at the first space and captures the rest, so
        // a-arrow-down 字母 A 下箭头 gives a-arrow-down and 字母 A 下箭头; splitting at a bare space with
        // the same limit would keep just 字母. The limit of 2 cuts off the empty piece after the
        // match. If an id stood on two lines, the later one would win.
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
const writtenNames = ({ click, drag }: ReturnType<typeof platformVerbs>) => `
a-arrow-down 字母 A 下箭头
a-arrow-up 字母 A 上箭头
a-large-small 大小字母 A
accessibility 无障碍
activity 活动
ad AD
air-vent 通风口
airplay 隔空播放
alarm-clock 闹钟
alarm-clock-check 闹钟勾号
alarm-clock-minus 闹钟减号
alarm-clock-off 闹钟关闭
alarm-clock-plus 闹钟加号
alarm-smoke 烟雾报警器
align-center-horizontal 垂直居中对齐
align-center-vertical 水平居中对齐
align-end-horizontal 下边缘对齐
align-end-vertical 右边缘对齐
align-horizontal-distribute-center 水平中心分布
align-horizontal-distribute-end 右边缘分布
align-horizontal-distribute-start 左边缘分布
align-horizontal-justify-center 水平居中靠拢
align-horizontal-justify-end 向右靠拢
align-horizontal-justify-start 向左靠拢
align-horizontal-space-around 左右间距相等
align-horizontal-space-between 水平分布
align-start-horizontal 上边缘对齐
align-start-vertical 左边缘对齐
align-vertical-distribute-center 垂直中心分布
align-vertical-distribute-end 下边缘分布
align-vertical-distribute-start 上边缘分布
align-vertical-justify-center 垂直居中靠拢
align-vertical-justify-end 向下靠拢
align-vertical-justify-start 向上靠拢
align-vertical-space-around 上下间距相等
align-vertical-space-between 垂直分布
ambulance 救护车
ampersand 和号
ampersands 多个和号
amphora 双耳瓶
anchor 锚
angle 角度
antenna 天线
anvil 铁砧
aperture 光圈
app-window 应用窗口
app-window-mac Mac 应用窗口
apple 苹果
archive 归档
archive-restore 恢复归档
archive-x 归档叉号
armchair 扶手椅
arrow-big-down 粗下箭头
arrow-big-down-dash 粗下箭头和短线
arrow-big-left 粗左箭头
arrow-big-left-dash 粗左箭头和短线
arrow-big-right 粗右箭头
arrow-big-right-dash 粗右箭头和短线
arrow-big-up 粗上箭头
arrow-big-up-dash 粗上箭头和短线
arrow-down 下箭头
arrow-down-0-1 下箭头 0 到 1
arrow-down-1-0 下箭头 1 到 0
arrow-down-a-z 下箭头 A 到 Z
arrow-down-from-line 下箭头离开线条
arrow-down-left 左下箭头
arrow-down-narrow-wide 下箭头窄到宽
arrow-down-right 右下箭头
arrow-down-to-dot 下箭头指向圆点
arrow-down-to-line 下箭头指向线条
arrow-down-up 下上箭头
arrow-down-wide-narrow 下箭头宽到窄
arrow-down-z-a 下箭头 Z 到 A
arrow-left 左箭头
arrow-left-from-line 左箭头离开线条
arrow-left-right 左右箭头
arrow-left-to-line 左箭头指向线条
arrow-right 右箭头
arrow-right-from-line 右箭头离开线条
arrow-right-left 右左箭头
arrow-right-to-line 右箭头指向线条
arrow-up 上箭头
arrow-up-0-1 上箭头 0 到 1
arrow-up-1-0 上箭头 1 到 0
arrow-up-a-z 上箭头 A 到 Z
arrow-up-down 上下箭头
arrow-up-from-dot 上箭头离开圆点
arrow-up-from-line 上箭头离开线条
arrow-up-left 左上箭头
arrow-up-narrow-wide 上箭头窄到宽
arrow-up-right 右上箭头
arrow-up-to-line 上箭头指向线条
arrow-up-wide-narrow 上箭头宽到窄
arrow-up-z-a 上箭头 Z 到 A
arrows-up-from-line 多个上箭头离开线条
asterisk 星号
astroid 星形线
at-sign @ 符号
atom 原子
audio-lines 音频线条
audio-lines-off 音频线条关闭
audio-lines-x 音频线条叉号
audio-waveform 音频波形
award 奖章
axe 斧头
axis-3d 3D 坐标轴
baby 婴儿
backpack 背包
badge 徽章
badge-alert 徽章警示
badge-cent 徽章美分
badge-check 徽章勾号
badge-dollar-sign 徽章美元符号
badge-euro 徽章欧元
badge-indian-rupee 徽章印度卢比
badge-info 徽章信息
badge-japanese-yen 徽章日元
badge-minus 徽章减号
badge-percent 徽章百分号
badge-plus 徽章加号
badge-pound-sterling 徽章英镑
badge-question-mark 徽章问号
badge-russian-ruble 徽章俄罗斯卢布
badge-swiss-franc 徽章瑞士法郎
badge-turkish-lira 徽章土耳其里拉
badge-x 徽章叉号
baggage-claim 行李提取
balloon 气球
ban 禁止
banana 香蕉
bandage 创可贴
banknote 钞票
banknote-arrow-down 钞票下箭头
banknote-arrow-up 钞票上箭头
banknote-check 钞票勾号
banknote-x 钞票叉号
barcode 条形码
barrel 木桶
baseline 基线
bath 浴缸
battery 电池
battery-charging 电池充电
battery-full 电池满电
battery-low 电池低电量
battery-medium 电池中等电量
battery-plus 电池加号
battery-warning 电池警告
beaker 烧杯
bean 豆子
bean-off 无豆类
bed 床
bed-double 双人床
bed-single 单人床
beef 牛肉
beef-off 无牛肉
beer 啤酒
beer-off 无啤酒
bell 铃铛
bell-check 铃铛勾号
bell-dot 铃铛圆点
bell-electric 电铃
bell-minus 铃铛减号
bell-off 铃铛关闭
bell-plus 铃铛加号
bell-ring 铃铛响铃
between-horizontal-end 从右侧指向行间的 V 形
between-horizontal-start 从左侧指向行间的 V 形
between-vertical-end 从下方指向列间的 V 形
between-vertical-start 从上方指向列间的 V 形
biceps-flexed 弯曲的二头肌
bike 自行车
binary 二进制
binoculars 双筒望远镜
biohazard 生物危害
bird 鸟
birdhouse 鸟屋
bitcoin 比特币
blend 混合
blender 搅拌机
blinds 百叶窗
blocks 方块
bluetooth 蓝牙
bluetooth-connected 蓝牙已连接
bluetooth-off 蓝牙关闭
bluetooth-searching 蓝牙正在搜索
bold 粗体
bolt 螺栓
bomb 炸弹
bone 骨头
bone-fracture 骨折
book 书本
book-a 书本字母 A
book-alert 书本警示
book-audio 书本音频
book-bookmark 书本书签
book-check 书本勾号
book-copy 书本复制
book-dashed 虚线书本
book-down 书本向下
book-headphones 书本耳机
book-heart 书本心形
book-image 书本图像
book-key 书本钥匙
book-lock 书本锁
book-minus 书本减号
book-open 打开的书本
book-open-check 打开的书本勾号
book-open-text 打开的书本文本
book-plus 书本加号
book-search 书本搜索
book-text 书本文本
book-type 书本字体
book-up 书本向上
book-up-2 书本向上 2
book-user 书本用户
book-x 书本叉号
bookmark 书签
bookmark-check 书签勾号
bookmark-minus 书签减号
bookmark-off 书签关闭
bookmark-plus 书签加号
bookmark-x 书签叉号
boom-box 手提音响
bot 机器人
bot-message-square 机器人和方形对话气泡
bot-off 机器人关闭
bottle-wine 葡萄酒瓶
bow-arrow 弓箭
box 盒子
boxes 多个盒子
braces 大括号
brackets 方括号
brain 大脑
brain-circuit 大脑电路
brain-cog 大脑齿轮
brick-wall 砖墙
brick-wall-fire 防火墙
brick-wall-shield 砖墙盾牌
bridge 桥
briefcase 公文包
briefcase-business 商务公文包
briefcase-conveyor-belt 传送带上的公文包
briefcase-medical 医疗公文包
bring-to-front 移到最前面
broccoli 西兰花
broom 扫帚
broom-sparkles 扫帚闪光
brush 刷子
brush-cleaning 清洁刷
bubbles 气泡
bug 虫子
bug-off 无虫害
bug-play 虫子播放
building 大楼
building-complex 建筑群
building-complex-plus 建筑群加号
bus 公交车
bus-front 公交车正面
cable 线缆
cable-car 缆车
cake 蛋糕
cake-slice 一块蛋糕
calculator 计算器
calendar 日历
calendar-1 日历 1
calendar-arrow-down 日历下箭头
calendar-arrow-up 日历上箭头
calendar-check 日历勾号
calendar-check-2 日历勾号 2
calendar-chevrons-right 日历双 V 形向右
calendar-clock 日历时钟
calendar-cog 日历齿轮
calendar-days 日历天数
calendar-fold 日历折角
calendar-heart 日历心形
calendar-minus 日历减号
calendar-minus-2 日历减号 2
calendar-off 日历关闭
calendar-plus 日历加号
calendar-plus-2 日历加号 2
calendar-range 日历范围
calendar-search 日历搜索
calendar-sync 日历同步
calendar-x 日历叉号
calendar-x-2 日历叉号 2
calendars 多个日历
camera 相机
camera-off 相机关闭
can 罐头
can-soda 汽水罐
candy 糖果
candy-cane 拐杖糖
candy-off 无糖果
cannabis 大麻
cannabis-off 无大麻
captions 字幕
captions-off 字幕关闭
car 汽车
car-battery 汽车电池
car-front 汽车正面
car-taxi-front 出租车正面
caravan 房车
card-sim SIM 卡
carrot 胡萝卜
carton 纸盒
carton-off 无乳制品
case-lower 小写
case-sensitive 区分大小写
case-upper 大写
cassette-tape 盒式磁带
cast 投屏
castle 城堡
cat 猫
cctv 监控摄像头
cctv-off 监控摄像头关闭
chart-area 面积图
chart-bar 条形图
chart-bar-big 大条形图
chart-bar-decreasing 递减条形图
chart-bar-increasing 递增条形图
chart-bar-stacked 堆叠条形图
chart-candlestick K 线图
chart-column 柱形图
chart-column-big 大柱形图
chart-column-decreasing 递减柱形图
chart-column-increasing 递增柱形图
chart-column-stacked 堆叠柱形图
chart-gantt 甘特图
chart-line 折线图
chart-network 网络图
chart-no-axes-column 无坐标轴柱形图
chart-no-axes-column-decreasing 无坐标轴递减柱形图
chart-no-axes-column-increasing 无坐标轴递增柱形图
chart-no-axes-combined 无坐标轴组合图
chart-no-axes-gantt 无坐标轴甘特图
chart-pie 饼图
chart-scatter 散点图
chart-spline 样条图
check 勾号
check-check 双勾号
check-line 勾号和横线
chef-hat 厨师帽
cherry 樱桃
chess-bishop 国际象棋象
chess-king 国际象棋王
chess-knight 国际象棋马
chess-pawn 国际象棋兵
chess-queen 国际象棋后
chess-rook 国际象棋车
chevron-down V 形向下
chevron-first V 形至开头
chevron-last V 形至末尾
chevron-left V 形向左
chevron-right V 形向右
chevron-up V 形向上
chevrons-down 双 V 形向下
chevrons-down-up 双 V 形下上
chevrons-left 双 V 形向左
chevrons-left-right 双 V 形左右
chevrons-left-right-ellipsis 双 V 形左右省略号
chevrons-right 双 V 形向右
chevrons-right-left 双 V 形右左
chevrons-up 双 V 形向上
chevrons-up-down 双 V 形上下
church 教堂
cigarette 香烟
cigarette-off 禁止吸烟
circle 圆形
circle-alert 圆圈警示
circle-arrow-down 圆圈下箭头
circle-arrow-left 圆圈左箭头
circle-arrow-out-down-left 圆圈左下箭头向外
circle-arrow-out-down-right 圆圈右下箭头向外
circle-arrow-out-up-left 圆圈左上箭头向外
circle-arrow-out-up-right 圆圈右上箭头向外
circle-arrow-right 圆圈右箭头
circle-arrow-up 圆圈上箭头
circle-check 圆圈勾号
circle-check-big 圆圈大勾号
circle-chevron-down 圆圈 V 形向下
circle-chevron-left 圆圈 V 形向左
circle-chevron-right 圆圈 V 形向右
circle-chevron-up 圆圈 V 形向上
circle-dashed 虚线圆形
circle-dashed-check 虚线圆圈勾号
circle-divide 圆圈除号
circle-dollar-sign 圆圈美元符号
circle-dot 圆圈圆点
circle-dot-dashed 圆点虚线圆圈
circle-ellipsis 圆圈省略号
circle-equal 圆圈等号
circle-euro 圆圈欧元
circle-fading-arrow-up 渐隐圆圈上箭头
circle-fading-plus 渐隐圆圈加号
circle-gauge 圆圈仪表
circle-minus 圆圈减号
circle-off 划掉的圆形
circle-parking 圆形停车标志
circle-parking-off 圆形禁止停车标志
circle-pause 圆圈暂停
circle-percent 圆圈百分号
circle-pile 一堆圆形
circle-play 圆圈播放
circle-plus 圆圈加号
circle-pound-sterling 圆圈英镑
circle-power 圆圈电源
circle-question-mark 圆圈问号
circle-slash 圆圈斜线
circle-slash-2 圆圈斜线 2
circle-small 小圆形
circle-star 圆圈星形
circle-stop 圆圈停止
circle-user 圆圈用户
circle-user-round 圆圈圆角用户
circle-x 圆圈叉号
circuit-board 电路板
citrus 柑橘
clapperboard 场记板
clef-alto 中音谱号
clef-bass 低音谱号
clef-treble 高音谱号
clipboard 剪贴板
clipboard-check 剪贴板勾号
clipboard-clock 剪贴板时钟
clipboard-copy 剪贴板复制
clipboard-list 剪贴板列表
clipboard-minus 剪贴板减号
clipboard-paste 剪贴板粘贴
clipboard-pen 剪贴板笔
clipboard-pen-line 剪贴板笔和横线
clipboard-plus 剪贴板加号
clipboard-type 剪贴板字体
clipboard-x 剪贴板叉号
clock 时钟
clock-1 时钟 1 点
clock-10 时钟 10 点
clock-11 时钟 11 点
clock-12 时钟 12 点
clock-2 时钟 2 点
clock-3 时钟 3 点
clock-4 时钟 4 点
clock-5 时钟 5 点
clock-6 时钟 6 点
clock-7 时钟 7 点
clock-8 时钟 8 点
clock-9 时钟 9 点
clock-alert 时钟警示
clock-arrow-down 时钟下箭头
clock-arrow-left 时钟左箭头
clock-arrow-right 时钟右箭头
clock-arrow-up 时钟上箭头
clock-check 时钟勾号
clock-fading 渐隐时钟
clock-plus 时钟加号
closed-caption 隐藏式字幕
cloud 云
cloud-alert 云警示
cloud-backup 云备份
cloud-check 云勾号
cloud-cog 云齿轮
cloud-download 云下载
cloud-drizzle 云和毛毛雨
cloud-fog 云和雾
cloud-hail 云和冰雹
cloud-lightning 云和雷电
cloud-moon 云和月亮
cloud-moon-rain 云、月亮和雨
cloud-off 云关闭
cloud-rain 云和雨
cloud-rain-wind 云、雨和风
cloud-snow 云和雪
cloud-sun 云和太阳
cloud-sun-rain 云、太阳和雨
cloud-sync 云同步
cloud-upload 云上传
cloudy 多云
clover 三叶草
club 梅花
code 代码
code-xml 代码 XML
coffee 咖啡
cog 齿轮
coins 硬币
columns-2 2 栏
columns-3 3 栏
columns-3-cog 3 栏齿轮
columns-4 4 栏
combine 组合
command Command 键
compass 指南针
component 组件
computer 电脑
concierge-bell 服务铃
cone 圆锥
construction 施工
contact 联系人
contact-round 圆角联系人
container 集装箱
contrast 对比度
cookie 饼干
cooking-pot 汤锅
copy 复制
copy-check 复制勾号
copy-minus 复制减号
copy-plus 复制加号
copy-slash 复制斜线
copy-x 复制叉号
copyleft 著佐权
copyright 版权
corner-down-left 拐角箭头下左
corner-down-right 拐角箭头下右
corner-left-down 拐角箭头左下
corner-left-up 拐角箭头左上
corner-right-down 拐角箭头右下
corner-right-up 拐角箭头右上
corner-up-left 拐角箭头上左
corner-up-right 拐角箭头上右
cpu CPU
creative-commons 知识共享
credit-card 信用卡
credit-card-check 信用卡勾号
credit-card-minus 信用卡减号
credit-card-plus 信用卡加号
credit-card-reader 信用卡读卡器
credit-card-x 信用卡叉号
croissant 羊角面包
crop 裁剪
cross 十字
crosshair 十字准线
crown 皇冠
cuboid 长方体
cup-soda 汽水杯
currency 货币
cylinder 圆柱体
dam 水坝
database 数据库
database-arrow-down 数据库下箭头
database-arrow-up 数据库上箭头
database-backup 数据库备份
database-check 数据库勾号
database-minus 数据库减号
database-plus 数据库加号
database-search 数据库搜索
database-x 数据库叉号
database-zap 数据库闪电
decimals-arrow-left 小数位左箭头
decimals-arrow-right 小数位右箭头
delete 删除
dessert 甜点
diameter 直径
diamond 菱形
diamond-minus 菱形减号
diamond-percent 菱形百分号
diamond-plus 菱形加号
dice-1 骰子 1
dice-2 骰子 2
dice-3 骰子 3
dice-4 骰子 4
dice-5 骰子 5
dice-6 骰子 6
dices 多个骰子
diff 差异
disc 光盘
disc-2 光盘 2
disc-3 光盘 3
disc-album 光盘专辑
divide 除号
dna DNA
dna-off 非转基因
dock 程序坞
dog 狗
dollar-sign 美元符号
dome 圆顶
donut 甜甜圈
door-closed 关着的门
door-closed-locked 关着并锁上的门
door-open 打开的门
door-stairwell 楼梯间的门
dot 圆点
download 下载
drafting-compass 绘图圆规
drama 戏剧
drill 钻头
drone 无人机
droplet 水滴
droplet-off 水滴关闭
droplets 多个水滴
drum 鼓
drumstick 鸡腿
dumbbell 哑铃
ear 耳朵
ear-off 耳朵关闭
earth 地球
earth-lock 地球锁
eclipse 日食
egg 鸡蛋
egg-fried 煎蛋
egg-off 无蛋类
eject 弹出
ellipse 椭圆
ellipsis 省略号
ellipsis-vertical 垂直省略号
engine 发动机
equal 等号
equal-approximately 约等号
equal-approximately-not 不约等号
equal-not 不等号
eraser 橡皮擦
ethernet-port 以太网端口
euro 欧元
ev-charger 电动汽车充电桩
expand 扩展
external-link 外部链接
eye 眼睛
eye-closed 闭着的眼睛
eye-dashed 虚线眼睛
eye-off 眼睛关闭
face-angry 生气的脸
face-expressionless 面无表情的脸
face-grinning 露齿而笑的脸
face-neutral 平静的脸
face-slightly-frowning 微微皱眉的脸
face-slightly-smiling 微笑的脸
face-slightly-smiling-plus 微笑的脸加号
factory 工厂
fan 风扇
fast-forward 快进
feather 羽毛
fence 栅栏
ferris-wheel 摩天轮
file 文件
file-archive 文件归档
file-axis-3d 文件 3D 坐标轴
file-badge 文件徽章
file-box 文件盒子
file-braces 文件大括号
file-braces-corner 文件大括号角标
file-chart-column 文件柱形图
file-chart-column-increasing 文件递增柱形图
file-chart-line 文件折线图
file-chart-pie 文件饼图
file-check 文件勾号
file-check-corner 文件勾号角标
file-clock 文件时钟
file-code 文件代码
file-code-corner 文件代码角标
file-cog 文件齿轮
file-diff 文件差异
file-digit 文件数字
file-down 文件向下
file-exclamation-point 文件感叹号
file-headphone 文件耳机
file-heart 文件心形
file-image 文件图像
file-input 文件输入
file-key 文件钥匙
file-lock 文件锁
file-minus 文件减号
file-minus-corner 文件减号角标
file-music 文件音乐
file-output 文件输出
file-pen 文件笔
file-pen-line 文件笔和横线
file-play 文件播放
file-plus 文件加号
file-plus-corner 文件加号角标
file-question-mark 文件问号
file-scan 文件扫描
file-search 文件搜索
file-search-corner 文件搜索角标
file-signal 文件信号
file-sliders 文件滑块
file-spreadsheet 文件电子表格
file-stack 文件堆叠
file-symlink 文件符号链接
file-terminal 文件终端
file-text 文件文本
file-type 文件字体
file-type-corner 文件字体角标
file-up 文件向上
file-user 文件用户
file-video-camera 文件摄像机
file-volume 文件音量
file-x 文件叉号
file-x-corner 文件叉号角标
files 多个文件
film 胶片
fingerprint-pattern 指纹图案
fire-extinguisher 灭火器
fish 鱼
fish-off 无鱼类
fish-symbol 鱼形符号
fishing-hook 鱼钩
fishing-rod 钓鱼竿
flag 旗帜
flag-off 旗帜关闭
flag-triangle-left 左三角旗
flag-triangle-right 右三角旗
flame 火焰
flame-kindling 篝火
flashlight 手电筒
flashlight-off 手电筒关闭
flask-conical 锥形烧瓶
flask-conical-off 锥形烧瓶关闭
flask-round 圆底烧瓶
flower 花
flower-2 花 2
focus 聚焦
fold-horizontal 水平折叠
fold-vertical 垂直折叠
folder 文件夹
folder-archive 文件夹归档
folder-bookmark 文件夹书签
folder-check 文件夹勾号
folder-clock 文件夹时钟
folder-closed 合上的文件夹
folder-code 文件夹代码
folder-cog 文件夹齿轮
folder-dot 文件夹圆点
folder-down 文件夹向下
folder-git 文件夹 Git
folder-git-2 文件夹 Git 2
folder-heart 文件夹心形
folder-input 文件夹输入
folder-kanban 文件夹看板
folder-key 文件夹钥匙
folder-lock 文件夹锁
folder-minus 文件夹减号
folder-open 打开的文件夹
folder-open-dot 打开的文件夹圆点
folder-output 文件夹输出
folder-pen 文件夹笔
folder-plus 文件夹加号
folder-root 文件夹根目录
folder-search 文件夹搜索
folder-search-2 文件夹搜索 2
folder-symlink 文件夹符号链接
folder-sync 文件夹同步
folder-tree 文件夹树
folder-up 文件夹向上
folder-x 文件夹叉号
folders 多个文件夹
footprints 脚印
forklift 叉车
form 表单
forward 转发
frame 画框
fuel 燃油
fullscreen 全屏幕
funnel 漏斗
funnel-plus 漏斗加号
funnel-x 漏斗叉号
galaxy 星系
gallery-horizontal 水平图库
gallery-horizontal-end 水平图库末尾
gallery-thumbnails 图库缩略图
gallery-vertical 垂直图库
gallery-vertical-end 垂直图库末尾
gamepad 游戏手柄
gamepad-2 游戏手柄 2
gamepad-directional 方向游戏手柄
gap-horizontal 水平间隙
gap-vertical 垂直间隙
gauge 仪表
gavel 法槌
gem 宝石
georgian-lari 格鲁吉亚拉里
germ 细菌
germ-off 无细菌
ghost 幽灵
gift 礼物
git-branch Git 分支
git-branch-minus Git 分支减号
git-branch-plus Git 分支加号
git-commit-horizontal 水平 Git 提交
git-commit-vertical 垂直 Git 提交
git-compare Git 比较
git-compare-arrows Git 比较箭头
git-fork Git 复刻
git-graph Git 图
git-merge Git 合并
git-merge-conflict Git 合并冲突
git-pull-request Git 拉取请求
git-pull-request-arrow Git 拉取请求箭头
git-pull-request-closed 已关闭的 Git 拉取请求
git-pull-request-create 创建 Git 拉取请求
git-pull-request-create-arrow 创建 Git 拉取请求箭头
git-pull-request-draft Git 拉取请求草稿
glass-water 一杯水
glasses 眼镜
globe 地球仪
globe-check 地球仪勾号
globe-code 地球仪代码
globe-lock 地球仪锁
globe-off 地球仪关闭
globe-x 地球仪叉号
goal 球门
gpu GPU
graduation-cap 学位帽
grape 葡萄
grid-2x2 网格 2×2
grid-2x2-check 网格 2×2 勾号
grid-2x2-plus 网格 2×2 加号
grid-2x2-x 网格 2×2 叉号
grid-3x2 网格 3×2
grid-3x3 网格 3×3
grip ${drag}手柄
grip-horizontal 水平${drag}手柄
grip-vertical 垂直${drag}手柄
group 群组
guitar 吉他
ham 火腿
hamburger 汉堡包
hammer 锤子
hand 手
hand-coins 手和硬币
hand-fist 拳头
hand-grab 抓取的手
hand-heart 手和心形
hand-helping 援手
hand-metal 摇滚手势
hand-platter 手和托盘
handbag 手提包
handshake 握手
hard-drive 硬盘
hard-drive-download 硬盘下载
hard-drive-upload 硬盘上传
hard-hat 安全帽
hash 井号
hat-glasses 帽子和眼镜
haze 霾
hd HD
hdmi-port HDMI 端口
heading 标题
heading-1 标题 1
heading-2 标题 2
heading-3 标题 3
heading-4 标题 4
heading-5 标题 5
heading-6 标题 6
headphone-off 耳机关闭
headphones 耳机
headset 头戴式耳麦
heart 心形
heart-crack 破碎的心形
heart-handshake 心形握手
heart-minus 心形减号
heart-off 心形关闭
heart-plus 心形加号
heart-pulse 心形脉搏
heart-x 心形叉号
heater 暖气
helicopter 直升机
hexagon 六边形
highlighter 荧光笔
hop 啤酒花
hop-off 无啤酒花
hospital 医院
hotel 酒店
hourglass 沙漏
hourglass-cog 沙漏齿轮
house 房屋
house-heart 房屋心形
house-plug 房屋插头
house-plus 房屋加号
house-wifi 房屋 Wi-Fi
houses 多座房屋
ice-cream-bowl 冰淇淋碗
ice-cream-cone 冰淇淋蛋筒
id-card 身份证
id-card-lanyard 身份证挂绳
image 图像
image-down 图像向下
image-minus 图像减号
image-off 图像关闭
image-play 图像播放
image-plus 图像加号
image-up 图像向上
image-upscale 图像提升分辨率
images 多张图像
import 导入
inbox 收件箱
indian-rupee 印度卢比
infinity 无穷大
info 信息
inspection-panel 检修面板
italic 斜体
iteration-ccw 逆时针迭代
iteration-cw 顺时针迭代
iv-bag 输液袋
japanese-yen 日元
joystick 摇杆
kanban 看板
kayak 皮划艇
key 钥匙
key-round 圆头钥匙
key-square 方头钥匙
keyboard 键盘
keyboard-music 键盘音乐
keyboard-off 键盘关闭
lamp 灯
lamp-ceiling 吸顶灯
lamp-desk 台灯
lamp-floor 落地灯
lamp-wall-down 壁灯向下
lamp-wall-up 壁灯向上
land-plot 地块
landmark 地标
languages 语言
laptop 笔记本电脑
laptop-minimal 简约笔记本电脑
laptop-minimal-check 简约笔记本电脑勾号
lasso 套索
lasso-select 套索选择
layer-arrow-down 单图层下箭头
layer-arrow-up 单图层上箭头
layers 图层
layers-2 图层 2
layers-arrow-down 图层下箭头
layers-arrow-up 图层上箭头
layers-minus 图层减号
layers-plus 图层加号
layout-arrow-down 布局下箭头
layout-arrow-right 布局右箭头
layout-dashboard 布局仪表板
layout-freeform 布局自由形式
layout-grid 布局网格
layout-list 布局列表
layout-panel-left 布局左侧面板
layout-panel-top 布局顶部面板
layout-template 布局模板
leaf 叶子
leafy-green 绿叶菜
lectern 讲台
lens-concave 凹透镜
lens-convex 凸透镜
library 书架
library-big 大书架
life-buoy 救生圈
ligature 连字
lightbulb 灯泡
lightbulb-off 灯泡关闭
lighthouse 灯塔
line-dot-right-horizontal 水平线和右侧圆点
line-squiggle 曲折线条
line-style 线条样式
link 链接
link-2 链接 2
link-2-off 链接 2 关闭
list 列表
list-check 列表勾号
list-checks 列表多个勾号
list-chevrons-down-up 列表双 V 形下上
list-chevrons-up-down 列表双 V 形上下
list-clock 列表时钟
list-collapse 列表收起
list-end 列表末尾
list-filter 列表筛选
list-filter-plus 列表筛选加号
list-indent-decrease 列表减少缩进
list-indent-increase 列表增加缩进
list-minus 列表减号
list-music 列表音乐
list-ordered 有序列表
list-plus 列表加号
list-restart 列表重新开始
list-sort-ascending 列表升序
list-sort-descending 列表降序
list-start 列表开头
list-todo 待办列表
list-tree 列表树
list-video 列表视频
list-x 列表叉号
loader 加载
loader-circle 圆形加载
loader-pinwheel 加载风车
locate 定位
locate-fixed 已定位
locate-off 定位关闭
lock 锁
lock-keyhole 锁孔锁
lock-keyhole-open 打开的锁孔锁
lock-open 打开的锁
log-in 登录
log-out 退出登录
logs 日志
lollipop 棒棒糖
luggage 行李箱
magnet 磁铁
mail 邮件
mail-badge 邮件徽章
mail-check 邮件勾号
mail-clock 邮件时钟
mail-minus 邮件减号
mail-open 打开的邮件
mail-pen 邮件笔
mail-plus 邮件加号
mail-question-mark 邮件问号
mail-search 邮件搜索
mail-warning 邮件警告
mail-x 邮件叉号
mailbox 邮筒
mails 一叠邮件
map 地图
map-minus 地图减号
map-pin 地图大头针
map-pin-check 地图大头针勾号
map-pin-check-inside 地图大头针内含勾号
map-pin-house 地图大头针房屋
map-pin-minus 地图大头针减号
map-pin-minus-inside 地图大头针内含减号
map-pin-off 地图大头针关闭
map-pin-pen 地图大头针笔
map-pin-plus 地图大头针加号
map-pin-plus-inside 地图大头针内含加号
map-pin-search 地图大头针搜索
map-pin-x 地图大头针叉号
map-pin-x-inside 地图大头针内含叉号
map-pinned 已标记的地图
map-plus 地图加号
mars 火星符号
mars-stroke 火星符号和横线
martini 马提尼
maximize 最大化
maximize-2 最大化 2
medal 奖牌
megaphone 扩音器
megaphone-off 扩音器关闭
memory-stick 内存条
menu 菜单
merge 合并
message-circle 圆形对话气泡
message-circle-check 圆形对话气泡勾号
message-circle-code 圆形对话气泡代码
message-circle-dashed 虚线圆形对话气泡
message-circle-dashed-check 虚线圆形对话气泡勾号
message-circle-heart 圆形对话气泡心形
message-circle-more 圆形对话气泡省略号
message-circle-off 圆形对话气泡关闭
message-circle-plus 圆形对话气泡加号
message-circle-question-mark 圆形对话气泡问号
message-circle-reply 圆形对话气泡回复
message-circle-warning 圆形对话气泡警告
message-circle-x 圆形对话气泡叉号
message-square 方形对话气泡
message-square-check 方形对话气泡勾号
message-square-code 方形对话气泡代码
message-square-dashed 虚线方形对话气泡
message-square-diff 方形对话气泡差异
message-square-dot 方形对话气泡圆点
message-square-heart 方形对话气泡心形
message-square-lock 方形对话气泡锁
message-square-more 方形对话气泡省略号
message-square-off 方形对话气泡关闭
message-square-plus 方形对话气泡加号
message-square-quote 方形对话气泡引号
message-square-reply 方形对话气泡回复
message-square-share 方形对话气泡共享
message-square-text 方形对话气泡文本
message-square-warning 方形对话气泡警告
message-square-x 方形对话气泡叉号
messages-circle 多个圆形对话气泡
messages-square 多个方形对话气泡
metronome 节拍器
mic 麦克风
mic-audio-lines 麦克风音频线条
mic-off 麦克风关闭
mic-signal 麦克风信号
mic-vocal 人声麦克风
microchip 微芯片
microscope 显微镜
microwave 微波炉
midi-port MIDI 端口
milestone 路标牌
milk 牛奶
milk-off 无牛奶
minimize 最小化
minimize-2 最小化 2
minus 减号
mirror-rectangular 矩形镜子
mirror-round 圆形镜子
monitor 显示器
monitor-check 显示器勾号
monitor-cloud 显示器云
monitor-cog 显示器齿轮
monitor-dot 显示器圆点
monitor-down 显示器向下
monitor-off 显示器关闭
monitor-pause 显示器暂停
monitor-pc 显示器和主机
monitor-play 显示器播放
monitor-smartphone 显示器和智能手机
monitor-speaker 显示器和扬声器
monitor-stop 显示器停止
monitor-up 显示器向上
monitor-x 显示器叉号
moon 月亮
moon-star 月亮和星形
mop 拖把
mop-sparkles 拖把闪光
mosque 清真寺
motorbike 摩托车
mountain 山
mountain-snow 雪山
mouse 鼠标
mouse-left 鼠标左键
mouse-off 鼠标关闭
mouse-pointer 鼠标指针
mouse-pointer-2 鼠标指针 2
mouse-pointer-2-off 鼠标指针 2 关闭
mouse-pointer-ban 鼠标指针禁止
mouse-pointer-click 鼠标指针${click}
mouse-right 鼠标右键
mouth 嘴巴
mouth-off 嘴巴静音
move 移动
move-3d 3D 移动
move-diagonal 对角移动
move-diagonal-2 对角移动 2
move-down 向下移动
move-down-left 向左下移动
move-down-right 向右下移动
move-horizontal 水平移动
move-left 向左移动
move-right 向右移动
move-up 向上移动
move-up-left 向左上移动
move-up-right 向右上移动
move-vertical 垂直移动
music 音乐
music-2 音乐 2
music-3 音乐 3
music-4 音乐 4
navigation 导航
navigation-2 导航 2
navigation-2-off 导航 2 关闭
navigation-off 导航关闭
network 网络
newspaper 报纸
nfc NFC
non-binary 非二元性别
notebook 笔记本
notebook-dot 笔记本圆点
notebook-pen 笔记本笔
notebook-tabs 笔记本标签页
notebook-text 笔记本文本
notepad-text 记事本文本
notepad-text-dashed 虚线记事本文本
nut 坚果
nut-off 无坚果
octagon 八边形
octagon-alert 八边形警示
octagon-minus 八边形减号
octagon-pause 八边形暂停
octagon-x 八边形叉号
omega 欧米伽
option Option 键
orbit 轨道
origami 折纸
package 包裹
package-2 包裹 2
package-check 包裹勾号
package-minus 包裹减号
package-open 打开的包裹
package-plus 包裹加号
package-search 包裹搜索
package-x 包裹叉号
paint-bucket 油漆桶
paint-roller 油漆滚筒
paintbrush 画笔
paintbrush-vertical 垂直画笔
palette 调色板
panda 熊猫
panel-bottom 底部面板
panel-bottom-close 底部面板收起
panel-bottom-dashed 虚线底部面板
panel-bottom-open 底部面板展开
panel-left 左侧面板
panel-left-close 左侧面板收起
panel-left-dashed 虚线左侧面板
panel-left-open 左侧面板展开
panel-left-right-dashed 虚线左右侧面板
panel-right 右侧面板
panel-right-close 右侧面板收起
panel-right-dashed 虚线右侧面板
panel-right-open 右侧面板展开
panel-top 顶部面板
panel-top-bottom-dashed 虚线顶部和底部面板
panel-top-close 顶部面板收起
panel-top-dashed 虚线顶部面板
panel-top-open 顶部面板展开
panels-left-bottom 左侧和底部面板
panels-right-bottom 右侧和底部面板
panels-top-left 顶部和左侧面板
paper-bag 纸袋
paperclip 回形针
parasol 遮阳伞
parentheses 圆括号
park 公园
parking-meter 停车计时器
party-popper 派对礼炮
pause 暂停
paw-print 爪印
pc-case 电脑机箱
pen 笔
pen-line 笔和横线
pen-off 笔关闭
pen-tool 钢笔工具
pencil 铅笔
pencil-line 铅笔和横线
pencil-off 铅笔关闭
pencil-ruler 铅笔和直尺
pencil-sparkles 铅笔闪光
pentagon 五边形
percent 百分号
person-standing 站立的人
phi 希腊字母 φ
philippine-peso 菲律宾比索
phone 电话
phone-call 电话通话
phone-forwarded 电话转接
phone-incoming 来电
phone-missed 未接来电
phone-off 电话关闭
phone-outgoing 去电
pi 圆周率
piano 钢琴
pickaxe 镐
picture-in-picture 画中画
picture-in-picture-2 画中画 2
piggy-bank 存钱罐
pilcrow 段落符号
pilcrow-left 段落符号向左
pilcrow-right 段落符号向右
pill 药丸
pill-bottle 药瓶
pin 图钉
pin-off 图钉关闭
pipette 滴管
pizza 披萨
plane 飞机
plane-landing 飞机降落
plane-takeoff 飞机起飞
plant-pot 盆栽
play 播放
play-off 划掉的播放
playing-card 扑克牌
playing-cards 多张扑克牌
playing-cards-fan 扇形扑克牌
plug 插头
plug-2 插头 2
plug-zap 插头闪电
plus 加号
pocket-knife 折叠刀
podium 领奖台
pointer 指针
pointer-off 指针关闭
popcorn 爆米花
popsicle 冰棍
pound-sterling 英镑
power 电源
power-off 电源关闭
presentation 演示文稿
printer 打印机
printer-check 打印机勾号
printer-x 打印机叉号
projector 投影仪
proportions 比例
puzzle 拼图
pyramid 棱锥
qr-code 二维码
quote 引号
rabbit 兔子
radar 雷达
radiation 辐射
radical 根号
radio 无线电
radio-off 无线电关闭
radio-receiver 收音机
radio-tower 无线电塔
radius 半径
rainbow 彩虹
rat 老鼠
ratio 比率
receipt 收据
receipt-cent 收据美分
receipt-euro 收据欧元
receipt-indian-rupee 收据印度卢比
receipt-japanese-yen 收据日元
receipt-pound-sterling 收据英镑
receipt-russian-ruble 收据俄罗斯卢布
receipt-swiss-franc 收据瑞士法郎
receipt-text 收据文本
receipt-turkish-lira 收据土耳其里拉
rectangle-circle 矩形圆形
rectangle-ellipsis 矩形省略号
rectangle-goggles 矩形护目镜
rectangle-horizontal 水平矩形
rectangle-vertical 垂直矩形
recycle 回收
redo 重做
redo-2 重做 2
redo-dot 重做圆点
refresh-ccw 逆时针刷新
refresh-ccw-dot 逆时针刷新圆点
refresh-cw 顺时针刷新
refresh-cw-off 顺时针刷新关闭
refrigerator 冰箱
regex 正则表达式
remove-formatting 移除格式
repeat 重复
repeat-1 单曲重复
repeat-2 转发
repeat-off 重复关闭
replace 替换
replace-all 全部替换
reply 回复
reply-all 全部回复
rewind 快退
ribbon 丝带
road 道路
robot-arm 机械臂
robot-vacuum 扫地机器人
rocket 火箭
rocking-chair 摇椅
roller-coaster 过山车
rose 玫瑰
rotate-3d 3D 旋转
rotate-ccw 逆时针旋转
rotate-ccw-clock 逆时针旋转时钟
rotate-ccw-key 逆时针旋转钥匙
rotate-ccw-square 逆时针旋转正方形
rotate-cw 顺时针旋转
rotate-cw-fading-clock 顺时针旋转渐隐时钟
rotate-cw-square 顺时针旋转正方形
route 路线
route-off 路线关闭
router 路由器
rows-2 2 行
rows-3 3 行
rows-4 4 行
rss RSS
ruler 直尺
ruler-dimension-line 直尺尺寸线
russian-ruble 俄罗斯卢布
sailboat 帆船
salad 沙拉
sandwich 三明治
satellite 卫星
satellite-dish 卫星天线
saudi-riyal 沙特里亚尔
save 保存
save-all 全部保存
save-check 保存勾号
save-off 保存关闭
save-pen 保存笔
save-plus 保存加号
scale 天平
scale-3d 3D 缩放
scaling 缩放
scan 扫描
scan-barcode 扫描条形码
scan-box 扫描盒子
scan-eye 扫描眼睛
scan-face 扫描面部
scan-heart 扫描心形
scan-line 扫描线
scan-qr-code 扫描二维码
scan-search 扫描搜索
scan-square 扫描正方形
scan-text 扫描文本
school 学校
scissors 剪刀
scissors-line-dashed 剪刀和虚线
scooter 滑板车
screen-share 屏幕共享
screen-share-off 屏幕共享关闭
scroll 卷轴
scroll-text 卷轴文本
search 搜索
search-alert 搜索警示
search-check 搜索勾号
search-code 搜索代码
search-slash 搜索斜线
search-x 搜索叉号
section 章节符号
send 发送
send-horizontal 水平发送
send-to-back 移到最后面
separator-horizontal 水平分隔线
separator-vertical 垂直分隔线
server 服务器
server-cog 服务器齿轮
server-crash 服务器崩溃
server-off 服务器关闭
server-plus 服务器加号
settings 设置
settings-2 设置 2
shapes 形状
share 共享
share-2 共享 2
sheet 工作表
shell 贝壳
shelving-unit 置物架
shield 盾牌
shield-alert 盾牌警示
shield-ban 盾牌禁止
shield-check 盾牌勾号
shield-cog 盾牌齿轮
shield-cog-corner 盾牌齿轮角标
shield-ellipsis 盾牌省略号
shield-half 半边盾牌
shield-keyhole 盾牌锁孔
shield-lock 盾牌锁
shield-minus 盾牌减号
shield-off 盾牌关闭
shield-plus 盾牌加号
shield-question-mark 盾牌问号
shield-user 盾牌用户
shield-x 盾牌叉号
ship 船
ship-cargo 货船
ship-wheel 船舵
shirt 衬衫
shopping-bag 购物袋
shopping-basket 购物篮
shopping-cart 购物车
shopping-cart-minus 购物车减号
shopping-cart-plus 购物车加号
shovel 铲子
shower-head 淋浴喷头
shredder 碎纸机
shrimp 虾
shrimp-off 无虾
shrink 收缩
shrub 灌木
shuffle 随机播放
sigma 西格玛
signal 信号
signal-high 信号强
signal-low 信号弱
signal-medium 信号中等
signal-zero 无信号
signature 签名
signpost 路标
signpost-big 大路标
siren 警笛
skip-back 跳到上一个
skip-forward 跳到下一个
skull 骷髅头
slash 斜线
slice 美工刀
sliders-horizontal 水平滑块
sliders-vertical 垂直滑块
smartphone 智能手机
smartphone-charging 智能手机充电
smartphone-nfc 智能手机 NFC
snail 蜗牛
snowflake 雪花
soap-dispenser-droplet 皂液器水滴
sofa 沙发
solar-panel 太阳能板
soup 汤
space 空格
spade 黑桃
sparkle 星光
sparkles 闪光
speaker 扬声器
speech 说话
spell-check 拼写检查
spell-check-2 拼写检查 2
spline 样条曲线
spline-pointer 样条曲线指针
split 拆分
spool 线轴
sport-shoe 运动鞋
spotlight 聚光灯
spray-can 喷雾罐
sprout 幼苗
square 正方形
square-activity 方框活动
square-arrow-down 方框下箭头
square-arrow-down-left 方框左下箭头
square-arrow-down-right 方框右下箭头
square-arrow-left 方框左箭头
square-arrow-out-down-left 方框左下箭头向外
square-arrow-out-down-right 方框右下箭头向外
square-arrow-out-up-left 方框左上箭头向外
square-arrow-out-up-right 方框右上箭头向外
square-arrow-right 方框右箭头
square-arrow-right-enter 方框右箭头进入
square-arrow-right-exit 方框右箭头离开
square-arrow-up 方框上箭头
square-arrow-up-left 方框左上箭头
square-arrow-up-right 方框右上箭头
square-asterisk 方框星号
square-bookmark 方框书签
square-bottom-dashed-scissors 底部虚线方框剪刀
square-centerline-dashed-horizontal 带垂直虚线中心线的正方形
square-centerline-dashed-vertical 带水平虚线中心线的正方形
square-chart-gantt 方框甘特图
square-check 方框勾号
square-check-big 方框大勾号
square-chevron-down 方框 V 形向下
square-chevron-left 方框 V 形向左
square-chevron-right 方框 V 形向右
square-chevron-up 方框 V 形向上
square-code 方框代码
square-dashed 虚线正方形
square-dashed-bottom 底部虚线正方形
square-dashed-bottom-code 底部虚线方框代码
square-dashed-kanban 虚线方框看板
square-dashed-mouse-pointer 虚线方框鼠标指针
square-dashed-text 虚线方框文本
square-dashed-top-solid 顶部实线的虚线正方形
square-dimensions 正方形尺寸
square-divide 方框除号
square-dot 方框圆点
square-equal 方框等号
square-exclamation-point 方框感叹号
square-function 方框函数
square-kanban 方框看板
square-library 方框书架
square-m 方框字母 M
square-menu 方框菜单
square-minus 方框减号
square-mouse-pointer 方框鼠标指针
square-off 划掉的正方形
square-parking 方形停车标志
square-parking-off 方形禁止停车标志
square-pause 方框暂停
square-pen 方框笔
square-percent 方框百分号
square-pi 方框圆周率
square-pilcrow 方框段落符号
square-play 方框播放
square-plus 方框加号
square-power 方框电源
square-radical 方框根号
square-round-corner 正方形圆角
square-scissors 方框剪刀
square-sigma 方框西格玛
square-slash 方框斜线
square-split-horizontal 水平拆分正方形
square-split-vertical 垂直拆分正方形
square-square 方框正方形
square-stack 堆叠正方形
square-star 方框星形
square-stop 方框停止
square-terminal 方框终端
square-text 方框文本
square-user 方框用户
square-user-round 方框圆角用户
square-x 方框叉号
squares-exclude 排除正方形
squares-intersect 相交正方形
squares-subtract 减去正方形
squares-unite 联合正方形
squircle 圆角方形
squircle-dashed 虚线圆角方形
squirrel 松鼠
stamp 图章
star 星形
star-check 星形勾号
star-half 半边星形
star-minus 星形减号
star-off 星形关闭
star-plus 星形加号
star-x 星形叉号
step-back 后退一步
step-forward 前进一步
stethoscope 听诊器
sticker 贴纸
sticky-note 便利贴
sticky-note-check 便利贴勾号
sticky-note-minus 便利贴减号
sticky-note-off 便利贴关闭
sticky-note-plus 便利贴加号
sticky-note-x 便利贴叉号
sticky-notes 多张便利贴
stone 石头
store 商店
stretch-horizontal 水平拉伸
stretch-vertical 垂直拉伸
strikethrough 删除线
subscript 下标
summary 摘要
sun 太阳
sun-dim 暗淡的太阳
sun-medium 中等亮度的太阳
sun-moon 太阳和月亮
sun-snow 太阳和雪
sunrise 日出
sunset 日落
superscript 上标
swatch-book 色卡
swiss-franc 瑞士法郎
switch-camera 切换相机
sword 剑
swords 双剑
syringe 注射器
table 表格
table-2 表格 2
table-cells-merge 表格合并单元格
table-cells-split 表格拆分单元格
table-columns-split 表格拆分列
table-of-contents 目录
table-properties 表格属性
table-rows-split 表格拆分行
tablet 平板电脑
tablet-smartphone 平板电脑和智能手机
tablets 药片
tag 标签
tag-plus 标签加号
tag-x 标签叉号
tags 多个标签
tally-1 计数符号 1
tally-2 计数符号 2
tally-3 计数符号 3
tally-4 计数符号 4
tally-5 计数符号 5
tangent 切线
target 靶子
telescope 望远镜
tent 帐篷
tent-tree 帐篷和树
terminal 终端
test-tube 试管
test-tube-diagonal 倾斜的试管
test-tubes 多支试管
text-align-center 文本居中对齐
text-align-end 文本末尾对齐
text-align-justify 文本两端对齐
text-align-start 文本开头对齐
text-cursor 文本光标
text-cursor-input 文本光标输入
text-initial 文本首字母
text-quote 文本引用
text-search 文本搜索
text-wrap 文本换行
theater 剧院
thermometer 温度计
thermometer-snowflake 温度计和雪花
thermometer-sun 温度计和太阳
thumbs-down 拇指向下
thumbs-up 拇指向上
tic-tac-toe 井字棋
ticket 票
ticket-check 票勾号
ticket-minus 票减号
ticket-percent 票百分号
ticket-plus 票加号
ticket-slash 票斜线
ticket-x 票叉号
tickets 多张票
tickets-plane 机票
timeline 时间线
timer 定时器
timer-off 定时器关闭
timer-reset 定时器重设
toggle-left 开关向左
toggle-right 开关向右
toilet 马桶
tool-case 工具包
toolbox 工具箱
toothbrush 牙刷
toothbrush-sparkles 牙刷闪光
tornado 龙卷风
torus 圆环体
touchpad 触控板
touchpad-off 触控板关闭
towel-rack 毛巾架
tower-control 塔台
toy-brick 玩具积木
tractor 拖拉机
traffic-cone 交通锥
trailer 拖车
train-front 火车正面
train-front-tunnel 火车正面和隧道
train-track 火车轨道
tram-front 有轨电车正面
transgender 跨性别
trash 垃圾桶
trash-off 垃圾桶关闭
tree-deciduous 落叶树
tree-palm 棕榈树
tree-pine 松树
trees 多棵树
trending-down 下降趋势
trending-up 上升趋势
trending-up-down 上下趋势
triangle 三角形
triangle-alert 三角形警示
triangle-dashed 虚线三角形
triangle-right 直角三角形
triangles-centerline-dashed-horizontal 水平虚线中心线三角形
triangles-centerline-dashed-vertical 垂直虚线中心线三角形
trophy 奖杯
truck 卡车
truck-electric 电动卡车
turkish-lira 土耳其里拉
turntable 唱盘
turtle 乌龟
tv 电视
tv-minimal 简约电视
tv-minimal-play 简约电视播放
type 字体
type-outline 字体轮廓
umbrella 雨伞
umbrella-off 雨伞关闭
underline 下划线
undo 撤销
undo-2 撤销 2
undo-dot 撤销圆点
unfold-horizontal 水平展开
unfold-vertical 垂直展开
ungroup 取消成组
university 大学
unlink 取消链接
unlink-2 取消链接 2
unplug 拔出插头
upload 上传
usb USB
usb-c-port USB-C 端口
user 用户
user-check 用户勾号
user-cog 用户齿轮
user-group 用户组
user-key 用户钥匙
user-lock 用户锁
user-minus 用户减号
user-pen 用户笔
user-plus 用户加号
user-round 圆角用户
user-round-arrow-left 圆角用户左箭头
user-round-check 圆角用户勾号
user-round-cog 圆角用户齿轮
user-round-group 圆角用户组
user-round-key 圆角用户钥匙
user-round-minus 圆角用户减号
user-round-pen 圆角用户笔
user-round-plus 圆角用户加号
user-round-search 圆角用户搜索
user-round-x 圆角用户叉号
user-search 用户搜索
user-shield 用户盾牌
user-star 用户星形
user-x 用户叉号
users 多个用户
users-round 多个圆角用户
utensils 餐具
utensils-crossed 交叉的餐具
utility-pole 电线杆
van 面包车
variable 变量
vault 保险库
vector-polygon 矢量多边形
vector-square 矢量正方形
vegan 纯素
venetian-mask 威尼斯面具
venus 金星符号
venus-and-mars 金星和火星符号
vibrate 振动
vibrate-off 振动关闭
video 视频
video-off 视频关闭
videotape 录像带
view 视图
virus 病毒
virus-off 无病毒
voicemail 语音信箱
volleyball 排球
volume 音量
volume-1 音量 1
volume-2 音量 2
volume-off 音量关闭
volume-x 音量叉号
vote 投票
wallet 钱包
wallet-cards 钱包卡片
wallet-minimal 简约钱包
wallpaper 壁纸
wand 魔杖
wand-sparkles 魔杖闪光
warehouse 仓库
washing-machine 洗衣机
watch 手表
waves-arrow-down 波浪下箭头
waves-arrow-up 波浪上箭头
waves-horizontal 水平波浪
waves-ladder 游泳池
waves-vertical 垂直波浪
waypoints 航点
webcam 网络摄像头
webcam-off 网络摄像头关闭
webhook Webhook
webhook-off Webhook 关闭
weight 砝码
weight-tilde 砝码波浪号
wheat 小麦
wheat-off 无小麦
whistle 哨子
whole-word 整个单词
wifi Wi-Fi
wifi-cog Wi-Fi 齿轮
wifi-high Wi-Fi 信号强
wifi-low Wi-Fi 信号弱
wifi-off Wi-Fi 关闭
wifi-pen Wi-Fi 笔
wifi-sync Wi-Fi 同步
wifi-zero Wi-Fi 无信号
wind 风
wind-arrow-down 风下箭头
wine 葡萄酒
wine-off 无葡萄酒
workflow 工作流程
worm 蠕虫
wrench 扳手
wrench-off 扳手关闭
x 叉号
x-line-top 平均值符号
zap 闪电
zap-off 闪电关闭
zodiac-aquarius 水瓶座
zodiac-aries 白羊座
zodiac-cancer 巨蟹座
zodiac-capricorn 摩羯座
zodiac-gemini 双子座
zodiac-leo 狮子座
zodiac-libra 天秤座
zodiac-ophiuchus 蛇夫座
zodiac-pisces 双鱼座
zodiac-sagittarius 射手座
zodiac-scorpio 天蝎座
zodiac-taurus 金牛座
zodiac-virgo 处女座
zoom-in 放大
zoom-out 缩小
`;
