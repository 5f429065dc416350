// Made by packages/core/scripts/make-locale-tables.mjs from CLDR 48.2.0: don't edit.

export const CLDR_VERSION = '48.2.0';

/** Rules in the order in which they are tried, as OLD=NEW; some regions became several, joined by commas. */
export const WRITTEN_LOCALE_ALIASES = `
sgn-BR=bzs sgn-CO=csn sgn-DE=gsg sgn-DK=dsl sgn-ES=ssp sgn-FR=fsl sgn-GB=bfi sgn-GR=gss sgn-IE=isg sgn-IT=ise
sgn-JP=jsl sgn-MX=mfs sgn-NI=ncs sgn-NL=dse sgn-NO=nsi sgn-PT=psr sgn-SE=swl sgn-US=ase sgn-ZA=sfs aa-saaho=ssy
art-lojban=jbo cel-gaulish=xtg hy-arevmda=hyw no-bokmal=nb no-nynorsk=nn zh-guoyu=zh zh-hakka=hak zh-xiang=hsn
und-hepburn-heploc=und-alalc97 aam=aas aar=aa abk=ab adp=dz afr=af agp=apf ais=ami ajp=apc ajt=aeb aju=jrb aka=ak
alb=sq als=sq amh=am ara=ar arb=ar arg=an arm=hy asd=snz asm=as aue=ktz ava=av ave=ae aym=ay ayr=ay ayx=nun aze=az
azj=az bak=ba bam=bm baq=eu baz=nvo bcc=bal bcl=bik bel=be ben=bn bgm=bcg bh=bho bhk=fbl bic=bir bih=bho bis=bi
bjd=drl bjq=bzc bkb=ebk blg=iba bod=bo bos=bs bre=br btb=beb bul=bg bur=my bxk=luy bxr=bua cat=ca ccq=rki ces=cs
cha=ch che=ce chi=zh chu=cu chv=cv cjr=mom cka=cmr cld=syr cls=sa cmk=xch cmn=zh cnr=sr-ME cor=kw cos=co coy=pij
cqu=quh cre=cr cwd=cr cym=cy cze=cs daf=dnj dan=da dap=njz dek=sqm deu=de dgo=doi dhd=mwr dik=din diq=zza dit=dif
div=dv djl=dze dkl=aqd drh=mn drr=kzk drw=fa-AF dud=uth duj=dwu dut=nl dwl=dbt dzo=dz ekk=et ell=el elp=amq emk=man
eng=en epo=eo esk=ik est=et eus=eu ewe=ee fao=fo fas=fa fat=ak fij=fj fin=fi fra=fr fre=fr fry=fy fuc=ff ful=ff
gav=dev gaz=om gbc=wny gbo=grb geo=ka ger=de gfx=vaj ggn=gvr ggo=esg ggr=gtu gio=aou gla=gd gle=ga glg=gl gli=kzk
glv=gv gno=gon gom=kok gre=el grn=gn gti=nyc gug=gn guj=gu guv=duz gya=gba hat=ht hau=ha hbs=sr-Latn hdn=hai hea=hmn
heb=he her=hz him=srx hin=hi hmo=ho hrr=jal hrv=hr hun=hu hye=hy ibi=opa ibo=ig ice=is ido=io iii=ii ike=iu iku=iu
ile=ie ill=ilm ilw=gal in=id ina=ia ind=id ipk=ik isl=is ita=it iw=he izi=eza jar=jgk jav=jv jeg=oyb ji=yi jpn=ja
jw=jv kal=kl kan=kn kas=ks kat=ka kau=kr kaz=kk kdv=zkd kgc=tdf kgd=ncq kgh=kml kgm=plu khk=mn khm=km kik=ki kin=rw
kir=ky kmr=ku knc=kr kng=kg koj=kwv kom=kv kon=kg kor=ko kpp=jkm kpv=kv krm=bmf ktr=dtp kua=kj kur=ku kvs=gdj kwq=yam
kxe=tvd kxl=kru kzh=dgl kzj=dtp kzt=dtp lak=ksp lao=lo lat=la lav=lv lbk=bnc leg=enl lii=raq lim=li lin=ln lit=lt
llo=ngt lmm=rmx ltz=lb lub=lu lug=lg lvs=lv mac=mk mah=mh mal=ml mao=mi mar=mr may=ms meg=cir mgx=jbk mhr=chm mkd=mk
mlg=mg mlt=mt mnt=wnn mo=ro mof=xnt mol=ro mon=mn mri=mi msa=ms mst=mry mup=raj mwd=dmw mwj=vaj mya=my myd=aog myt=mry
nad=xny nau=na nav=nv nbf=nru nbl=nr nbx=gll ncp=kdz nde=nd ndo=ng nep=ne nld=nl nln=azd nlr=nrk nno=nn nns=nbr
nnx=ngv nob=nb nom=cbr noo=dtd nor=no npi=ne nte=eko nts=pij nxu=bpp nya=ny oci=oc ojg=oj oji=oj ori=or orm=om ory=or
oss=os oun=vaj pan=pa pat=kxr pbu=ps pcr=adx per=fa pes=fa pli=pi plt=mg pmc=huw pmk=crr pmu=phr pnb=lah pol=pl por=pt
ppa=bfy ppr=lcq prp=gu prs=fa-AF pry=prt pus=ps puz=pub que=qu quz=qu rmr=emx rmy=rom roh=rm ron=ro rum=ro run=rn
rus=ru sag=sg san=sa sap=aqt sca=hle scc=sr scr=hr sgl=isk sh=sr-Latn sin=si skk=oyb slk=sk slo=sk slv=sl smd=kmb
sme=se smo=sm sna=sn snb=iba snd=sd som=so sot=st spa=es spy=kln sqi=sq src=sc srd=sc srp=sr ssw=ss sul=sgd sum=ulw
sun=su swa=sw swc=sw-CD swe=sv swh=sw szd=umi tah=ty tam=ta tat=tt tdu=dtp tel=te tgg=bjp tgk=tg tgl=fil tha=th
thc=tpo thw=ola thx=oyb tib=bo tid=itd tie=ras tir=ti tkk=twm tl=fil tlw=weo tmk=tdg tmp=tyj tne=kak tnf=fa-AF ton=to
tpw=tpn tsf=taj tsn=tn tso=ts ttq=tmh tuk=tk tur=tr tw=ak twi=ak uig=ug ukr=uk umu=del unp=wro uok=ema urd=ur uzb=uz
uzn=uz ven=ve vie=vi vol=vo wel=cy wgw=wgb wit=nol wiw=nwo wln=wa wol=wo xba=cax xho=xh xia=acn xkh=waw xpe=kpe
xrq=dmw xsj=suj xsl=den xss=zko ybd=rki ydd=yi yen=ynq yid=yi yiy=yrm yma=lrr ymt=mtm yor=yo yos=zom yuu=yug zai=zap
zha=za zho=zh zir=scv zkb=kjh zsm=ms zul=zu zyb=za und-Qaai=und-Zinh und-004=und-AF und-008=und-AL und-010=und-AQ
und-012=und-DZ und-016=und-AS und-020=und-AD und-024=und-AO und-028=und-AG und-031=und-AZ und-032=und-AR
und-036=und-AU und-040=und-AT und-044=und-BS und-048=und-BH und-050=und-BD und-051=und-AM und-052=und-BB
und-056=und-BE und-060=und-BM und-062=und-034,und-143 und-064=und-BT und-068=und-BO und-070=und-BA und-072=und-BW
und-074=und-BV und-076=und-BR und-084=und-BZ und-086=und-IO und-090=und-SB und-092=und-VG und-096=und-BN
und-100=und-BG und-104=und-MM und-108=und-BI und-112=und-BY und-116=und-KH und-120=und-CM und-124=und-CA
und-132=und-CV und-136=und-KY und-140=und-CF und-144=und-LK und-148=und-TD und-152=und-CL und-156=und-CN
und-158=und-TW und-162=und-CX und-166=und-CC und-170=und-CO
und-172=und-RU,und-AM,und-AZ,und-BY,und-GE,und-KG,und-KZ,und-MD,und-TJ,und-TM,und-UA,und-UZ und-174=und-KM
und-175=und-YT und-178=und-CG und-180=und-CD und-184=und-CK und-188=und-CR und-191=und-HR und-192=und-CU
und-196=und-CY und-200=und-CZ,und-SK und-203=und-CZ und-204=und-BJ und-208=und-DK und-212=und-DM und-214=und-DO
und-218=und-EC und-222=und-SV und-226=und-GQ und-230=und-ET und-231=und-ET und-232=und-ER und-233=und-EE
und-234=und-FO und-238=und-FK und-239=und-GS und-242=und-FJ und-246=und-FI und-248=und-AX und-249=und-FR
und-250=und-FR und-254=und-GF und-258=und-PF und-260=und-TF und-262=und-DJ und-266=und-GA und-268=und-GE
und-270=und-GM und-275=und-PS und-276=und-DE und-278=und-DE und-280=und-DE und-288=und-GH und-292=und-GI
und-296=und-KI und-300=und-GR und-304=und-GL und-308=und-GD und-312=und-GP und-316=und-GU und-320=und-GT
und-324=und-GN und-328=und-GY und-332=und-HT und-334=und-HM und-336=und-VA und-340=und-HN und-344=und-HK
und-348=und-HU und-352=und-IS und-356=und-IN und-360=und-ID und-364=und-IR und-368=und-IQ und-372=und-IE
und-376=und-IL und-380=und-IT und-384=und-CI und-388=und-JM und-392=und-JP und-398=und-KZ und-400=und-JO
und-404=und-KE und-408=und-KP und-410=und-KR und-414=und-KW und-417=und-KG und-418=und-LA und-422=und-LB
und-426=und-LS und-428=und-LV und-430=und-LR und-434=und-LY und-438=und-LI und-440=und-LT und-442=und-LU
und-446=und-MO und-450=und-MG und-454=und-MW und-458=und-MY und-462=und-MV und-466=und-ML und-470=und-MT
und-474=und-MQ und-478=und-MR und-480=und-MU und-484=und-MX und-492=und-MC und-496=und-MN und-498=und-MD
und-499=und-ME und-500=und-MS und-504=und-MA und-508=und-MZ und-512=und-OM und-516=und-NA und-520=und-NR
und-524=und-NP und-528=und-NL und-530=und-CW,und-SX,und-BQ und-531=und-CW und-532=und-CW,und-SX,und-BQ und-533=und-AW
und-534=und-SX und-535=und-BQ und-536=und-SA,und-IQ und-540=und-NC und-548=und-VU und-554=und-NZ und-558=und-NI
und-562=und-NE und-566=und-NG und-570=und-NU und-574=und-NF und-578=und-NO und-580=und-MP und-581=und-UM
und-582=und-FM,und-MH,und-MP,und-PW und-583=und-FM und-584=und-MH und-585=und-PW und-586=und-PK und-591=und-PA
und-598=und-PG und-600=und-PY und-604=und-PE und-608=und-PH und-612=und-PN und-616=und-PL und-620=und-PT
und-624=und-GW und-626=und-TL und-630=und-PR und-634=und-QA und-638=und-RE und-642=und-RO und-643=und-RU
und-646=und-RW und-652=und-BL und-654=und-SH und-659=und-KN und-660=und-AI und-662=und-LC und-663=und-MF
und-666=und-PM und-670=und-VC und-674=und-SM und-678=und-ST und-682=und-SA und-686=und-SN und-688=und-RS
und-690=und-SC und-694=und-SL und-702=und-SG und-703=und-SK und-704=und-VN und-705=und-SI und-706=und-SO
und-710=und-ZA und-716=und-ZW und-720=und-YE und-724=und-ES und-728=und-SS und-729=und-SD und-732=und-EH
und-736=und-SD und-740=und-SR und-744=und-SJ und-748=und-SZ und-752=und-SE und-756=und-CH und-760=und-SY
und-762=und-TJ und-764=und-TH und-768=und-TG und-772=und-TK und-776=und-TO und-780=und-TT und-784=und-AE
und-788=und-TN und-792=und-TR und-795=und-TM und-796=und-TC und-798=und-TV und-800=und-UG und-804=und-UA
und-807=und-MK
und-810=und-RU,und-AM,und-AZ,und-BY,und-EE,und-GE,und-KZ,und-KG,und-LV,und-LT,und-MD,und-TJ,und-TM,und-UA,und-UZ
und-818=und-EG und-826=und-GB und-830=und-JE,und-GG und-831=und-GG und-832=und-JE und-833=und-IM und-834=und-TZ
und-840=und-US und-850=und-VI und-854=und-BF und-858=und-UY und-860=und-UZ und-862=und-VE und-876=und-WF
und-882=und-WS und-886=und-YE und-887=und-YE und-890=und-RS,und-ME,und-SI,und-HR,und-MK,und-BA und-891=und-RS,und-ME
und-894=und-ZM und-958=und-AA und-959=und-QM und-960=und-QN und-962=und-QP und-963=und-QQ und-964=und-QR
und-965=und-QS und-966=und-QT und-967=und-EU und-968=und-QV und-969=und-QW und-970=und-QX und-971=und-QY
und-972=und-QZ und-973=und-XA und-974=und-XB und-975=und-XC und-976=und-XD und-977=und-XE und-978=und-XF
und-979=und-XG und-980=und-XH und-981=und-XI und-982=und-XJ und-983=und-XK und-984=und-XL und-985=und-XM
und-986=und-XN und-987=und-XO und-988=und-XP und-989=und-XQ und-990=und-XR und-991=und-XS und-992=und-XT
und-993=und-XU und-994=und-XV und-995=und-XW und-996=und-XX und-997=und-XY und-998=und-XZ und-999=und-ZZ
und-AN=und-CW,und-SX,und-BQ und-BU=und-MM und-CS=und-RS,und-ME und-CT=und-KI und-DD=und-DE und-DY=und-BJ
und-FQ=und-AQ,und-TF und-FX=und-FR und-HV=und-BF und-JT=und-UM und-MI=und-UM und-NH=und-VU und-NQ=und-AQ
und-NT=und-SA,und-IQ und-PC=und-FM,und-MH,und-MP,und-PW und-PU=und-UM und-PZ=und-PA und-QU=und-EU und-RH=und-ZW
und-SU=und-RU,und-AM,und-AZ,und-BY,und-EE,und-GE,und-KZ,und-KG,und-LV,und-LT,und-MD,und-TJ,und-TM,und-UA,und-UZ
und-TP=und-TL und-UK=und-GB und-VD=und-VN und-WK=und-UM und-YD=und-YE und-YU=und-RS,und-ME und-ZR=und-CD
und-aaland=und-AX und-arevela=und und-arevmda=und und-bokmal=und und-hakka=und und-heploc=und-alalc97 und-lojban=und
und-nynorsk=und und-polytoni=und-polyton und-saaho=und und-xiang=und
`;

/** By retired region: which of its successors a language takes, where that isn't the first one. */
export const WRITTEN_TERRITORY_CHOICES: Readonly<Record<string, string>> = {
  '172': 'GE: ab bbl bhn jge ka oav os sva uum xmf ku-Yezi lzz-Geor und-Geor und-Yezi TJ: abh paq sgh tg yah yai UZ: auz kaa sog uz xco und-Chrs und-Sogd und-Sogo AM: axm hy hyw rmi ku-Cyrl und-Armn AZ: az bdk kjj kry tkr tly ttt xag und-Aghb BY: be TM: chg tk UA: crh got jct ji rue uk yi und-Goth KG: dng ky MD: gag KZ: kk ug-Cyrl RU: az-Arab kk-Arab ky-Arab ky-Latn tg-Arab uz-Arab',
  '200': 'SK: rmc sk',
  '530': 'SX: vic',
  '532': 'SX: vic',
  '536': 'IQ: acm aii akk ayp bjm ckb kqd mid sdb sdf syr arc-Hatr ku-Arab und-Hatr und-Syrc und-Xsux',
  '582': 'MP: cal tpv MH: mh PW: pau sov tox',
  '810': 'GE: ab bbl bhn jge ka oav os sva uum xmf ku-Yezi lzz-Geor und-Geor und-Yezi TJ: abh paq sgh tg yah yai UZ: auz kaa sog uz xco und-Chrs und-Sogd und-Sogo AM: axm hy hyw rmi ku-Cyrl und-Armn AZ: az bdk kjj kry tkr tly ttt xag und-Aghb BY: be TM: chg tk UA: crh got jct ji rue uk yi und-Goth KG: dng ky EE: et ie vro MD: gag LT: kdr lt olt sgs KZ: kk ug-Cyrl LV: liv ltg lv RU: az-Arab kk-Arab ky-Arab ky-Latn tg-Arab uz-Arab',
  '830': '',
  '890': 'BA: bs HR: ckm dlm hr ist ruo MK: mk SI: sl',
  '891': '',
  '062': '',
  'AN': 'SX: vic',
  'CS': '',
  'FQ': '',
  'NT': 'IQ: acm aii akk ayp bjm ckb kqd mid sdb sdf syr arc-Hatr ku-Arab und-Hatr und-Syrc und-Xsux',
  'PC': 'MP: cal tpv MH: mh PW: pau sov tox',
  'SU': 'GE: ab bbl bhn jge ka oav os sva uum xmf ku-Yezi lzz-Geor und-Geor und-Yezi TJ: abh paq sgh tg yah yai UZ: auz kaa sog uz xco und-Chrs und-Sogd und-Sogo AM: axm hy hyw rmi ku-Cyrl und-Armn AZ: az bdk kjj kry tkr tly ttt xag und-Aghb BY: be TM: chg tk UA: crh got jct ji rue uk yi und-Goth KG: dng ky EE: et ie vro MD: gag LT: kdr lt olt sgs KZ: kk ug-Cyrl LV: liv ltg lv RU: az-Arab kk-Arab ky-Arab ky-Latn tg-Arab uz-Arab',
  'YU': '',
};

/**
 * Each word that ends in a colon names a script, and the tags after it, up to the next such word,
 * are written in it. Line breaks fall anywhere, even between a script and its first tag, as after
 * `Beng:`, so they mean no more than a space. A tag with a region overrules its bare language and
 * has to be tried first: `az` is Latn, but `az-RU` is Cyrl and `az-IR` is Arab. Tags with `und`
 * give the script where only the region is known, as Grek for `und-CY`; `und` alone gives Latn.
 */
export const WRITTEN_LIKELY_SCRIPTS = `
Latn: aa af agq ak an ann arn asa ast az bas bem bew bez blo bm br bs bss ca cad cch ceb cgg cho cic co cs cy da dav
de dje dsb dua dyo ebu ee en eo es et eu ewo ff fi fil fo fr frr fur fy ga gaa gd gl gn gsw guz gv ha haw hr hsb ht hu
ia id ie ig io is it jbo jgo jmc jv kab kaj kam kcg kde kea kek ken kgp khq ki kkj kl kln kpe ksb ksf ksh ku kw kxv la
lag lb lg lij lkt lld lmo ln lt ltg lu luo luy lv lzz mas mer mfe mg mgh mgo mhn mi mic moh ms mt mua mus naq nb nd
nds nl nmg nn nnh no nr nso nus nv ny nyn oc oka om pap pcm pi pis pl pms prg pt qu quc rif rm rn ro rof rw rwk saq
sbp sc scn se seh ses sg sgs sid sk sl sma smj smn sms sn so sq ss ssy st su sv sw szl teo tk tn to tok tpi tr trv ts
twq tzm und uz ve vec vi vmw vo vun wa wae wbp wo xh xog yav yo yrl za zu ky-TR sr-ME sr-RO sr-TR Cyrl: ab ba be bg
bua ce cu cv kaa kk ky mdf mk mn myv os ru sah sr tg tt tyv uk az-RU ku-AM ku-AZ ku-GE ku-TM ug-KZ ug-MN und-BG und-BY
und-KG und-KZ und-MK und-MN und-RS und-RU und-TJ und-UA uz-CN Ethi: am byn gez ti tig wal und-ER und-ET Arab: apc ar
bal bgn bqi ckb fa ks lrc mzn ps sd sdh skr trw ug ur az-IQ az-IR ha-CM ha-SD kk-AF kk-CN kk-IR kk-MN ku-IQ ku-IR
ku-LB ky-CN ms-CC pa-PK tg-PK und-AE und-AF und-BH und-CC und-DZ und-EG und-EH und-IQ und-IR und-JO und-KM und-KW
und-LB und-LY und-MA und-MR und-OM und-PK und-PS und-QA und-SA und-SD und-SS und-SY und-TD und-TN und-YE uz-AF Beng:
as bn mni und-BD Deva: bgc bho brx doi hi kok mai mr ne raj sa suz xnr pi-IN sd-IN und-IN und-NP Tavt: blt Tibt: bo dz
und-BT Cakm: ccp Cher: chr Copt: cop Cans: csw iu Thaa: dv und-MV Grek: el und-CY und-GR Gujr: gu Hebr: he yi und-IL
Hmnp: hnj mww Armn: hy und-AM Yiii: ii Jpan: ja und-JP Geor: ka lzz-GE und-GE Khmr: km und-KH Knda: kn Kore: ko und-KP
und-KR Laoo: lo und-LA Mlym: ml Mymr: my shn pi-MM und-MM Nkoo: nqo Orya: or Osge: osa Guru: pa Rohg: rhg Olck: sat
Tfng: shi zgh Sinh: si pi-LK und-LK Syrc: syr Taml: ta Telu: te Thai: th pi-TH und-TH Vaii: vai Hant: yue und-HK
und-MO und-TW zh-AU zh-BN zh-GB zh-GF zh-HK zh-ID zh-MO zh-PA zh-PF zh-PH zh-SR zh-TH zh-TW zh-US zh-VN Hans: zh
und-CN yue-CN Mong: mn-CN
`;

/**
 * The position of a pattern is its number in the table of locales below, 0 to 18, so putting one
 * in, taking one out or sorting them would give other locales the wrong order of day and month.
 * For 5 March 2024, pattern 1 gives 05/03/2024 and pattern 7 gives 03/05/2024. Patterns 8, 9 and
 * 10 differ only in spaces and the last full stop, and aren't duplicates. Number 3 carries
 * right-to-left marks before its slashes. In number 6 the quotes mark the letter as plain text and
 * aren't printed themselves.
 */
export const DATE_PATTERNS: readonly string[] = [
  "y-MM-dd",
  "dd/MM/y",
  "y/MM/dd",
  "dd\u200f/MM\u200f/y",
  "dd-MM-y",
  "dd.MM.y",
  "dd.MM.y\u202f'г'.",
  "MM/dd/y",
  "dd.MM.y.",
  "dd. MM. y.",
  "dd. MM. y",
  "y.MM.dd",
  "y. MM. dd.",
  "MM.dd.y",
  "y-dd-MM",
  "dd/MM y",
  "y / dd / MM",
  "#y)#MM)#dd",
  "y年MM月dd日",
];

/**
 * A number with a colon is a position in `DATE_PATTERNS`; the locales after it, across line
 * breaks, use that pattern. Every locale but `root` is written with its script, so a tag such as
 * zh-TW first needs one: `zh-TW` stands under Hant above, and `zh-Hant` stands here under 2, year
 * first. An entry with a region is an exception to its language: `en-Latn` has 7, month first, but
 * `en-Latn-CA` has 0 and `en-Latn-ZA` has 2. `root`, under 0, is the end of the line of
 * inheritance, for locales with nothing nearer.
 */
export const WRITTEN_DATE_PATTERN_LOCALES = `
0: root en-Latn-CA en-Latn-SE fr-Latn-CA 1: agq-Latn am-Ethi asa-Latn ast-Latn bal-Latn bas-Latn bem-Latn bez-Latn
bm-Latn bn-Beng br-Latn ca-Latn ccp-Cakm cgg-Latn ckb-Arab cy-Latn dav-Latn dje-Latn doi-Deva dua-Latn dyo-Latn
ebu-Latn el-Grek es-Latn ewo-Latn fr-Latn ga-Latn gd-Latn gl-Latn gu-Gujr haw-Latn hi-Deva hi-Latn id-Latn ig-Latn
it-Latn kab-Latn kea-Latn kgp-Latn km-Khmr kn-Knda ksf-Latn kxv-Deva kxv-Latn kxv-Orya kxv-Telu lij-Latn ln-Latn
lo-Laoo lu-Latn mai-Deva mgh-Latn ml-Mlym mni-Beng mr-Deva ms-Arab ms-Latn mua-Latn my-Mymr nmg-Latn nnh-Latn nus-Latn
oc-Latn pa-Guru pcm-Latn pms-Latn pt-Latn rn-Latn sa-Deva sc-Latn scn-Latn su-Latn sw-Latn syr-Syrc ta-Taml te-Telu
th-Thai to-Latn tpi-Latn twq-Latn ur-Arab uz-Cyrl uz-Latn vec-Latn vi-Latn vmw-Latn xnr-Deva yav-Latn yo-Latn yrl-Latn
en-Latn-001 en-Latn-AE nl-Latn-BE zh-Hans-HK zh-Hant-HK 2: ak-Latn eu-Latn fa-Arab ja-Jpan yue-Hans yue-Hant za-Latn
zh-Hans zh-Hant en-Latn-JP en-Latn-ZA 3: ar-Arab 4: as-Beng bal-Arab brx-Deva ff-Adlm fy-Latn ia-Latn jv-Latn kek-Latn
kok-Deva kok-Latn mi-Latn nl-Latn nso-Latn qu-Latn rm-Latn rw-Latn wo-Latn yi-Hebr es-Latn-CL 5: az-Cyrl az-Latn
ba-Cyrl be-Cyrl bua-Cyrl da-Latn de-Latn dsb-Latn et-Latn fi-Latn fo-Latn he-Hebr hsb-Latn hy-Armn ie-Latn is-Latn
ka-Geor kk-Cyrl ku-Latn lb-Latn lld-Latn nb-Latn nds-Latn nn-Latn no-Latn pl-Latn prg-Latn ro-Latn ru-Cyrl smn-Latn
sq-Latn szl-Latn tg-Cyrl tk-Latn tr-Latn tt-Cyrl uk-Cyrl en-Latn-CH fr-Latn-CH se-Latn-FI sv-Latn-FI 6: bg-Cyrl
mk-Cyrl 7: blo-Latn ceb-Latn chr-Cher ee-Latn en-Latn fil-Latn gaa-Latn iu-Cans ks-Arab ks-Deva mt-Latn om-Latn
or-Orya sbp-Latn sd-Deva so-Latn ti-Ethi vai-Latn xh-Latn es-Latn-PA es-Latn-PR fa-Arab-AF 8: bs-Cyrl lv-Latn 9:
bs-Latn hr-Latn sr-Cyrl sr-Latn 10: cs-Latn sk-Latn sl-Latn 11: cv-Cyrl mn-Cyrl 12: hu-Latn ko-Kore 13: jgo-Latn 14:
kk-Arab ky-Cyrl ug-Arab 15: kkj-Latn 16: nqo-Nkoo 17: tok-Latn 18: zh-Hans-MO zh-Hans-SG
`;

/**
 * The tag with the colon is the parent, and the locales after it inherit from it instead of from
 * their own tag with the region cut off. The steps can follow each other: `en-Latn-AT` leads to
 * `en-Latn-150`, that to `en-Latn-001`, which has pattern 1, day first. Cutting off the region
 * would lead to `en-Latn` and pattern 7, month first. Likewise `zh-Hant-MO` takes pattern 1 from
 * `zh-Hant-HK`, not 2 from `zh-Hant`. A parent may be of another language, as for `ht-Latn`, and
 * needs no pattern of its own. The children have none in the table above.
 */
export const WRITTEN_DATE_PARENT_LOCALES = `
fr-Latn-HT: ht-Latn en-Latn-001: en-Latn-150 en-Latn-AG en-Latn-AI en-Latn-AU en-Latn-BB en-Latn-BM en-Latn-BS
en-Latn-BW en-Latn-BZ en-Latn-CC en-Latn-CK en-Latn-CM en-Latn-CX en-Latn-CY en-Latn-DG en-Latn-DM en-Latn-ER
en-Latn-FJ en-Latn-FK en-Latn-FM en-Latn-GB en-Latn-GD en-Latn-GG en-Latn-GH en-Latn-GI en-Latn-GM en-Latn-GS
en-Latn-GY en-Latn-HK en-Latn-ID en-Latn-IE en-Latn-IL en-Latn-IM en-Latn-IN en-Latn-IO en-Latn-JE en-Latn-JM
en-Latn-KE en-Latn-KI en-Latn-KN en-Latn-KY en-Latn-LC en-Latn-LR en-Latn-LS en-Latn-MG en-Latn-MO en-Latn-MS
en-Latn-MT en-Latn-MU en-Latn-MV en-Latn-MW en-Latn-MY en-Latn-NA en-Latn-NF en-Latn-NG en-Latn-NR en-Latn-NU
en-Latn-NZ en-Latn-PG en-Latn-PK en-Latn-PN en-Latn-PW en-Latn-RW en-Latn-SB en-Latn-SC en-Latn-SD en-Latn-SG
en-Latn-SH en-Latn-SL en-Latn-SS en-Latn-SX en-Latn-SZ en-Latn-TC en-Latn-TK en-Latn-TO en-Latn-TT en-Latn-TV
en-Latn-TZ en-Latn-UG en-Latn-VC en-Latn-VG en-Latn-VU en-Latn-WS en-Latn-ZM en-Latn-ZW en-Latn-150: en-Latn-AT
en-Latn-BE en-Latn-CZ en-Latn-DE en-Latn-DK en-Latn-EE en-Latn-ES en-Latn-FI en-Latn-FR en-Latn-GE en-Latn-HU
en-Latn-IT en-Latn-LT en-Latn-LV en-Latn-NL en-Latn-NO en-Latn-PL en-Latn-PT en-Latn-RO en-Latn-SI en-Latn-SK
en-Latn-UA zh-Hant-HK: zh-Hant-MO
`;

/** Decimal symbol, symbol between groups, digits of the last group and of those before it. */
export const NUMBER_SYMBOL_SETS: readonly (readonly [string, string, number, number])[] = [
  [".",",",3,3],
  [",","\u00a0",3,3],
  [".",",",3,2],
  [",",".",3,3],
  [".","\u00a0",3,3],
  ["\u066b","\u060c",3,3],
  [",","\u202f",3,3],
  [".","\u2e41",3,3],
  [".","'",3,3],
  [".","\u060c",3,3],
  [",","'",3,3],
  [",","\u00a0",2,2],
];

/**
 * The numbers with a colon are positions in `NUMBER_SYMBOL_SETS`, 0 to 11, so the order of the
 * sets must stay in step with this text. They have nothing to do with the numbers of the date
 * patterns. For 1234567.5, set 0 gives 1,234,567.5, set 2 gives 12,34,567.5 and set 3 gives
 * 1.234.567,5. Regions again stand apart from their language: `de-Latn` has 3, `de-Latn-AT` has 1
 * and `de-Latn-CH` has 8. English is listed only by regions that differ, as `en-Latn-IN` under 2;
 * `en-Latn` itself is left to `root` and set 0.
 */
export const WRITTEN_NUMBER_LOCALES = `
0: root es-Latn-419 ta-Taml-MY ta-Taml-SG 1: af-Latn agq-Latn bas-Latn be-Cyrl bg-Cyrl blo-Latn br-Latn bua-Cyrl
cs-Latn cv-Cyrl dua-Latn dyo-Latn et-Latn ewo-Latn ff-Latn fi-Latn ht-Latn hu-Latn hy-Armn ie-Latn ka-Geor kab-Latn
kea-Latn kk-Cyrl ksf-Latn ksh-Latn ky-Cyrl lt-Latn lv-Latn nb-Latn nmg-Latn nn-Latn no-Latn nr-Latn oc-Latn os-Cyrl
pl-Latn prg-Latn ru-Cyrl sah-Cyrl se-Latn shi-Latn shi-Tfng sk-Latn smn-Latn sq-Latn ss-Latn sv-Latn szl-Latn tg-Cyrl
tk-Latn ts-Latn tt-Cyrl tzm-Latn uk-Cyrl uz-Cyrl uz-Latn ve-Latn yav-Latn zgh-Tfng de-Latn-AT en-Latn-CZ en-Latn-EE
en-Latn-FI en-Latn-HU en-Latn-LT en-Latn-LV en-Latn-NO en-Latn-PT en-Latn-SE en-Latn-SK en-Latn-UA en-Latn-ZA
es-Latn-CR fr-Latn-CA pt-Latn-AO pt-Latn-CH pt-Latn-CV pt-Latn-FR pt-Latn-GQ pt-Latn-GW pt-Latn-LU pt-Latn-MO
pt-Latn-MZ pt-Latn-PT 2: as-Beng bn-Beng brx-Deva ccp-Cakm dz-Tibt gu-Gujr hi-Deva hi-Latn kok-Deva kok-Latn kxv-Deva
kxv-Latn kxv-Orya kxv-Telu ml-Mlym mr-Deva ne-Deva or-Orya pa-Guru sa-Deva ta-Taml te-Telu xnr-Deva en-Latn-IN 3:
ast-Latn az-Cyrl az-Latn bs-Cyrl bs-Latn ca-Latn da-Latn de-Latn dsb-Latn el-Grek es-Latn eu-Latn fo-Latn fur-Latn
fy-Latn gl-Latn hr-Latn hsb-Latn ia-Latn id-Latn is-Latn it-Latn jgo-Latn jv-Latn kgp-Latn kkj-Latn kl-Latn ku-Latn
lb-Latn lij-Latn lld-Latn ln-Latn lo-Laoo lu-Latn mgh-Latn mk-Cyrl mua-Latn nds-Latn nl-Latn nnh-Latn pms-Latn ps-Arab
pt-Latn rn-Latn ro-Latn rw-Latn sc-Latn scn-Latn seh-Latn sg-Latn sl-Latn sr-Cyrl sr-Latn su-Latn tr-Latn uz-Arab
vi-Latn vmw-Latn wo-Latn yrl-Latn ar-Arab-DZ ar-Arab-LB ar-Arab-LY ar-Arab-MA ar-Arab-MR ar-Arab-TN en-Latn-AT
en-Latn-BE en-Latn-DE en-Latn-DK en-Latn-ES en-Latn-ID en-Latn-IT en-Latn-NL en-Latn-PL en-Latn-RO en-Latn-SI
fr-Latn-LU fr-Latn-MA ms-Arab-BN ms-Latn-BN ms-Latn-ID qu-Latn-BO sw-Latn-CD 4: ba-Cyrl dje-Latn khq-Latn mfe-Latn
ses-Latn twq-Latn tyv-Cyrl xh-Latn 5: bgn-Arab 6: eo-Latn fr-Latn rm-Latn vec-Latn en-Latn-FR en-Latn-GE 7: ff-Adlm 8:
gsw-Latn tn-Latn de-Latn-CH de-Latn-LI en-Latn-CH it-Latn-CH 9: ks-Arab nqo-Nkoo 10: lmo-Latn wae-Latn fr-Latn-CH 11:
tok-Latn
`;

/**
 * Written like the parents for dates, but the two can't stand in for each other: `es-Latn-PA` has
 * a date pattern of its own, yet takes its number symbols from `es-Latn-419`. For `es-Latn-MX` the
 * parent leads to set 0 and 1,234.5, where cutting off the region would lead to `es-Latn`, set 3
 * and 1.234,5. `pt-Latn-ST` and `pt-Latn-TL` get set 1 through `pt-Latn-PT`, where `pt-Latn` has
 * 3. `es-Latn-CR` isn't among the children, as it has set 1 by an entry of its own.
 */
export const WRITTEN_NUMBER_PARENT_LOCALES = `
es-Latn-419: es-Latn-BR es-Latn-BZ es-Latn-CU es-Latn-DO es-Latn-GT es-Latn-HN es-Latn-JP es-Latn-MX es-Latn-NI
es-Latn-PA es-Latn-PE es-Latn-PR es-Latn-SV es-Latn-US pt-Latn-PT: pt-Latn-ST pt-Latn-TL
`;
