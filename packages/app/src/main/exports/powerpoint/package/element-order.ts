/**
 * The order in which the format wants the children of an element. PowerPoint offers to repair a file that has them in
 * another one, while most other programs open it. So nobody needs to think of it: printing puts them in order.
 */
const FILL = 'a:noFill|a:solidFill|a:gradFill|a:blipFill|a:pattFill|a:grpFill';
const EFFECTS = 'a:effectLst|a:effectDag';
const LINE = `${FILL} a:prstDash|a:custDash a:round|a:bevel|a:miter a:headEnd a:tailEnd a:extLst`;
const RUN = `a:ln ${FILL} ${EFFECTS} a:highlight a:uLnTx|a:uLn a:uFillTx|a:uFill a:latin a:ea a:cs a:sym a:hlinkClick a:hlinkMouseOver a:rtl a:extLst`;
const BULLET =
  'a:buClrTx|a:buClr a:buSzTx|a:buSzPct|a:buSzPts a:buFontTx|a:buFont a:buNone|a:buAutoNum|a:buChar|a:buBlip';
const PARAGRAPH = `a:lnSpc a:spcBef a:spcAft ${BULLET} a:tabLst a:defRPr a:extLst`;

/** Each place takes one of the elements that it names. Elements that aren't here are written with care by their makers. */
const ORDERS: Readonly<Record<string, string>> = {
  'a:blip': 'a:alphaModFix a:grayscl a:extLst',
  'a:bodyPr': 'a:prstTxWarp a:noAutofit|a:normAutofit|a:spAutoFit a:scene3d a:sp3d|a:flatTx a:extLst',
  'a:defRPr': RUN,
  'a:endParaRPr': RUN,
  'a:hlinkClick': 'a:snd a:extLst',
  'a:ln': LINE,
  'a:lnB': LINE,
  'a:lnL': LINE,
  'a:lnR': LINE,
  'a:lnT': LINE,
  'a:pPr': PARAGRAPH,
  'a:rPr': RUN,
  'a:tblPr': `${FILL} ${EFFECTS} a:tableStyle|a:tableStyleId a:extLst`,
  'a:tc': 'a:txBody a:tcPr a:extLst',
  'a:tcPr': `a:lnL a:lnR a:lnT a:lnB a:lnTlToBr a:lnBlToTr a:cell3D ${FILL} a:headers a:extLst`,
  'p:blipFill': 'a:blip a:srcRect a:tile|a:stretch',
  'p:cNvPr': 'a:hlinkClick a:hlinkHover a:extLst',
  'p:graphicFrame': 'p:nvGraphicFramePr p:xfrm a:graphic p:extLst',
  'p:grpSpPr': `a:xfrm ${FILL} ${EFFECTS} a:scene3d a:extLst`,
  'p:nvPr': 'p:ph a:audioCd|a:wavAudioFile|a:audioFile|a:videoFile|a:quickTimeFile p:custDataLst p:extLst',
  'p:pic': 'p:nvPicPr p:blipFill p:spPr p:style p:extLst',
  'p:presentation':
    'p:sldMasterIdLst p:notesMasterIdLst p:handoutMasterIdLst p:sldIdLst p:sldSz p:notesSz p:smartTags p:embeddedFontLst p:custShowLst p:photoAlbum p:custDataLst p:kinsoku p:defaultTextStyle p:modifyVerifier p:extLst',
  'p:sld': 'p:cSld p:clrMapOvr p:transition p:timing p:extLst',
  'p:sldLayout': 'p:cSld p:clrMapOvr p:transition p:timing p:hf p:extLst',
  'p:sldMaster': 'p:cSld p:clrMap p:sldLayoutIdLst p:transition p:timing p:hf p:txStyles p:extLst',
  'p:sp': 'p:nvSpPr p:spPr p:style p:txBody p:extLst',
  'p:spPr': `a:xfrm a:custGeom|a:prstGeom ${FILL} a:ln ${EFFECTS} a:scene3d a:sp3d a:extLst`,
};

const SLOTS = new Map(
  Object.entries(ORDERS).map(([parent, order]) => {
    const places = order.split(' ').flatMap((names, place) => names.split('|').map((name) => [name, place] as const));
    return [parent, new Map(places)];
  }),
);

/** The place among its siblings that an element shares with those that exclude it; nothing in elements without an order. */
export function slotOf(parent: string, child: string): number | undefined {
  const slots = SLOTS.get(parent);
  if (!slots) return undefined;
  const slot = slots.get(child);
  if (slot === undefined) throw new Error(`The element ${parent} has no place for ${child}`);
  return slot;
}

export function inSchemaOrder<Child extends { readonly name: string } | string>(
  parent: string,
  children: readonly Child[],
): readonly Child[] {
  if (children.length < 2 || !SLOTS.has(parent)) return children;
  const placeOf = (child: Child) => (typeof child === 'string' ? -1 : slotOf(parent, child.name)!);
  return children
    .map((child) => ({ child, place: placeOf(child) }))
    .sort((a, b) => a.place - b.place)
    .map(({ child }) => child);
}
