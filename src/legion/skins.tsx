import { horizontal, type JSX, tile, vertical } from 'skin/jsx-runtime';
import {
  Action,
  ALL,
  Card,
  Dialog,
  EmptyState,
  Fact,
  Field,
  Figure,
  GOLD,
  LevelPlate,
  LIGHT,
  ListRow,
  MIDDLE,
  NAME,
  NO_TOUCH,
  NOT_CENTRED,
  NOTE,
  ON_DARK,
  Price,
  Progress,
  Screen,
  Step,
  TEXT,
  Window,
} from '../../resource/skins/shared';

const HALF_WIDTH = 322;

// ---- the legion's home -----------------------------------------------------------------------------------------------

/** Pictures of the entrances by part. `btnBattles` leads to the legion's skills, `btnScience` to help with research. */
const ENTRANCES = {
  btnRefuge: 'qifu',
  btnActive: 'huoyue',
  btnDonate: 'juanxian',
  btnHelp: 'huzhu',
  btnFuBen: 'fuben',
  btnBattles: 'keji',
  btnScience: 'xiezhu',
  btnStore: 'shangdian',
};

/** An entrance. Its picture contains the name. */
const Entrance = ({ id, picture, ...more }: JSX.IntrinsicElements['button'] & { picture: string }) => (
  <button id={id} bgStr={`lm_btn_${picture}_png`} width={HALF_WIDTH} height={96} {...more} />
);

const TWO_COLUMNS = { requestedColumnCount: 2, horizontalGap: 12, verticalGap: 12 };

export const UnioViewSkin = () => (
  <skin {...ALL}>
    <Screen name="军团" paint="azure" close="btnBack" help="helpBtn">
      <group width={656} horizontalCenter={0} y={92} layout={tile({ ...TWO_COLUMNS, verticalGap: 6 })}>
        <Fact name="nameTitle" value="labName" width={HALF_WIDTH} />
        <Fact name="lvTitle" value="labLv" width={HALF_WIDTH} />
        <Fact name="leaderTitle" value="labLeader" width={HALF_WIDTH} />
        <Fact name="memberTitle" value="labMember" width={HALF_WIDTH} />
        <Fact name="scoreTitle" value="labScore" width={HALF_WIDTH} />
        <Fact name="rankTitle" value="labRank" width={HALF_WIDTH} />
      </group>
      <group width={656} horizontalCenter={0} y={250} height={72}>
        <Progress id="gpExp" bar="barExp" name="expTitle" value="labExp" width={656} horizontalCenter={NOT_CENTRED} />
        <Action id="btnLevelUp" width={160} height={64} right={0} verticalCenter={0} />
      </group>
      <group width={656} horizontalCenter={0} top={330} bottom={554}>
        <image source="lm_bg_gonggao_jpg" left={6} right={6} top={6} bottom={6} fillMode="middle" />
        <image source="lm_img_gonggao_png" {...ALL} />
        <label id="noticeTitle" {...ON_DARK} textColor={GOLD} x={24} y={16} />
        <rectRollerView id="rectRoller" left={24} right={92} top={16} bottom={14}>
          <scroller name="content" {...ALL}>
            <group>
              <label id="labNotice" {...ON_DARK} width={540} />
            </group>
          </scroller>
        </rectRollerView>
        <button id="btnEditorNotice" bgStr="com_btn_bianji_png" width={64} height={64} right={16} verticalCenter={0} />
      </group>
      <group width={656} horizontalCenter={0} bottom={124} layout={tile(TWO_COLUMNS)}>
        {Object.entries(ENTRANCES).map(([id, picture]) => (
          <Entrance id={id} picture={picture} />
        ))}
      </group>
      <Action id="btnMember" label="军团成员" paint="green" horizontalCenter={-132} bottom={32} />
      <Action id="btnManange" label="军团管理" paint="green" horizontalCenter={132} bottom={32} />
    </Screen>
  </skin>
);

// ---- lists of legions, members and applicants ------------------------------------------------------------------------

/** Four states: legions, members, applicants, and participants of the war. */
export const UnioListViewSkin = () => (
  <skin {...ALL} states="n1 n2 n3 n4">
    <Dialog height={1040}>
      <label id="labelTip" in="n1" {...NOTE} horizontalCenter={0} bottom={116} />
      <Card in="n2" x={24} width={612} height={56} top={92}>
        <label id="labelShow" {...TEXT} {...MIDDLE} />
      </Card>
      <group
        id="listItem"
        x={24}
        width={612}
        top={92}
        bottom={144}
        when={{ n2: { top: 160, bottom: 124 }, n3: { bottom: 124 }, n4: { bottom: 36 } }}
      />
      <EmptyState id="nobody" words="nobodyLb" />
      <Action
        id="btnCreate"
        in="n1 n3"
        paint="green"
        horizontalCenter={-132}
        bottom={32}
        when={{ n3: { bgStr: 'com_btn_red_png' } }}
      />
      <Action id="btnEnter" in="n1 n3" horizontalCenter={132} bottom={32} />
      <Action id="btnExit" in="n2" paint="red" horizontalCenter={0} bottom={32} />
    </Dialog>
  </skin>
);

export const UnioListItemRendererSkin = () => (
  <ListRow width={612} height={150} button="btnApple" note="needLv">
    <group x={14} width={84} height={84} verticalCenter={0} {...NO_TOUCH}>
      <image source="item_banner_png" {...ALL} />
      <label id="flagLb" {...ON_DARK} fontFamily="brush" size={32} textColor={GOLD} {...MIDDLE} />
    </group>
    <group x={108} verticalCenter={0} layout={vertical({ gap: 8 })}>
      <label id="unioName" {...NAME} maxWidth={300} maxLines={1} />
      <label id="mengZhuName" {...TEXT} size={20} maxWidth={300} maxLines={1} />
      <group layout={horizontal({ gap: 18 })}>
        <label id="unioNum" {...TEXT} size={20} />
        <label id="unioRank" {...TEXT} size={20} />
      </group>
      <label id="unioScore" {...TEXT} size={20} />
    </group>
  </ListRow>
);

/** Three states: member, applicant, and participant of the war. */
export const UnioMemberItemRendererSkin = () => (
  <skin width={612} height={150} states="n1 n2 n3">
    <image source="com_img_row_png" {...ALL} />
    <group x={14} width={92} height="100%">
      <group width={88} height={88} horizontalCenter={0} y={12} {...NO_TOUCH}>
        <commHeadItemRenderer id="headItem" x={8} y={8} />
        <image source="com_img_txk1_png" {...ALL} />
        <LevelPlate id="labelLv" />
      </group>
      <group in="n1 n3" width={92} height={28} horizontalCenter={0} bottom={10} {...NO_TOUCH}>
        <image id="imgPost" {...ALL} />
        <label id="labelPost" size={18} textColor={LIGHT} stroke={2} {...MIDDLE} />
      </group>
    </group>
    <group x={122} verticalCenter={0} layout={vertical({ gap: 7 })}>
      <label id="labelName" {...NAME} maxWidth={330} maxLines={1} />
      <label id="activeLv" in="n1" {...TEXT} size={20} />
      <label id="hisContribution" in="n1" {...TEXT} size={20} />
      <label id="todayContribution" in="n1" {...TEXT} size={20} />
      <label id="score" in="n2 n3" {...TEXT} size={20} />
    </group>
    <label id="line" {...NOTE} right={20} y={18} />
    <group in="n1 n2" right={14} bottom={14} layout={horizontal({ gap: 8 })}>
      <Action id="btnExit" paint="red" width={112} height={64} />
      <Action id="btnAppoint" width={112} height={64} />
    </group>
    <image id="imgApply" in="n3" source="lm_font_ybm_png" right={28} bottom={26} />
  </skin>
);

// ---- founding, and conditions to join --------------------------------------------------------------------------------

/** A heading, and the input beside it. */
const FormField = ({ titleId, children }: { titleId: string; children: JSX.Element }) => (
  <group width={560} height={72}>
    <label id={titleId} {...TEXT} verticalCenter={0} />
    {children}
  </group>
);

const TextField = ({ id, charactersLeftId, height }: { id: string; charactersLeftId: string; height: number }) => (
  <group width={580} height={height} horizontalCenter={0}>
    <image source="com_img_shuru_png" {...ALL} />
    <textInput id={id} left={22} right={22} top={18} bottom={40} size={24} />
    <label id={charactersLeftId} {...NOTE} right={20} bottom={12} />
  </group>
);

/** Two states: founding a legion, and changing the conditions to join. */
export const UnioCreateViewSkin = () => (
  <skin {...ALL} states="n1 n2">
    <heroCommonDlgView {...ALL} dlgWidth={660} dlgHeight={820} when={{ n2: { dlgHeight: 660 } }} />
    <group width={660} height={820} {...MIDDLE} touchThrough when={{ n2: { height: 660 } }}>
      <group width={660} top={100} layout={vertical({ gap: 14, horizontalAlign: 'center' })}>
        <label id="nameTitle" in="n1" {...NAME} />
        <group in="n1">
          <Field id="textinputName" width={580} />
        </group>
        <label id="wordTitle" {...NAME} />
        <TextField id="textinputWord" charactersLeftId="labelNum" height={170} />
        <label id="legionTitle" {...NAME} />
        <Card width={612} layout={vertical({ horizontalAlign: 'center', paddingTop: 8, paddingBottom: 8 })}>
          <FormField titleId="approveTitle">
            <group id="btnSwitch" width={104} height={64} right={0} verticalCenter={0}>
              <image id="imgSwitch" width={104} height={52} verticalCenter={0} />
              <image id="imgShow" source="lm_img_huakuai_png" y={10} />
            </group>
          </FormField>
          <FormField titleId="lvTitle">
            <group right={0} verticalCenter={0} layout={horizontal({ gap: 10, verticalAlign: 'middle' })}>
              <Step id="btnReduce" label="-" />
              <group width={96} height={56}>
                <image source="com_img_shuru_png" {...ALL} />
                <label id="labelEnterLv" {...NAME} {...MIDDLE} />
              </group>
              <Step id="btnAdd" label="+" />
            </group>
          </FormField>
        </Card>
      </group>
      <Price id="gpCost" in="n1" image="imgCost" count="labelCost" horizontalCenter={0} bottom={116} />
      <Action id="btnEnter" horizontalCenter={0} bottom={36} />
    </group>
  </skin>
);

export const UnioInfoViewSkin = () => (
  <skin {...ALL}>
    <Dialog height={980}>
      <Card x={24} width={612} height={250} top={92}>
        <Figure id="gMold" bottom={24} horizontalCenter={-176} />
        <group x={290} verticalCenter={0} layout={vertical({ gap: 14 })}>
          <image id="imgTitle" height={40} />
          <label id="leaderTitle" {...TEXT} />
          <label id="labelLeader" {...NAME} size={28} maxWidth={300} maxLines={1} />
        </group>
      </Card>
      <group x={24} width={612} top={356} layout={vertical({ gap: 8 })}>
        <Fact name="nameTitle" value="labelName" width={612} />
        <Fact name="lvTitle" value="labelLv" width={612} />
        <Fact name="expTitle" value="labelExp" width={612} />
        <Fact name="numTitle" value="labelNum" width={612} />
        <Fact name="rankTitle" value="labelRank" width={612} />
        <Fact name="powerTitle" value="labelPower" width={612} />
      </group>
      <Card x={24} width={612} height={126} top={686}>
        <label id="wordTitle" {...NAME} x={20} y={14} />
        <label id="labelWord" {...TEXT} x={20} y={48} width={572} maxLines={2} />
      </Card>
      <label id="labelNeed" {...NOTE} horizontalCenter={0} bottom={118} />
      <Action id="btnEnter" horizontalCenter={0} bottom={34} />
    </Dialog>
  </skin>
);

// ---- management ------------------------------------------------------------------------------------------------------

const HEIGHTS = { n1: 480, n2: 470, n3: 460, n4: 640 };
const heightByState = <K extends string>(key: K) =>
  Object.fromEntries(Object.entries(HEIGHTS).map(([state, height]) => [state, { [key]: height } as Record<K, number>]));

/** A post in the list of choices. */
const Post = ({ id, labelId, markId }: { id: string; labelId: string; markId: string }) => (
  <Card id={id} width={560} height={72}>
    <label id={labelId} {...NAME} left={24} verticalCenter={0} />
    <image source="com_img_gouxuank_png" width={40} height={40} right={24} verticalCenter={0} />
    <image id={markId} source="com_img_gouxuan_png" width={40} height={40} right={24} verticalCenter={0} />
  </Card>
);

/** Four states: notice, management, name and posts. */
export const UnioManangeSkin = () => (
  <skin {...ALL} states="n1 n2 n3 n4">
    <heroCommonDlgView id="dlg" {...ALL} dlgWidth={660} dlgHeight={500} when={heightByState('dlgHeight')} />
    <group width={660} height={500} {...MIDDLE} touchThrough when={heightByState('height')}>
      <group in="n1" {...ALL} touchThrough>
        <group y={100} width={660}>
          <TextField id="textinputNotice" charactersLeftId="labelNum" height={230} />
        </group>
        <Action id="btnSave" horizontalCenter={0} bottom={36} />
      </group>
      <group in="n2" horizontalCenter={0} y={112} layout={tile({ ...TWO_COLUMNS, horizontalGap: 8, verticalGap: 18 })}>
        <Entrance id="btnApply" picture="shenqing" width={300} height={90} />
        <Entrance id="btnEnterUnioSet" picture="rutuan" width={300} height={90} />
        <Entrance id="btnUnioChangeName" picture="gaiming" width={300} height={90} />
        <Entrance id="btnWorldInvitation" picture="zhaomu" width={300} height={90} />
        <Entrance id="btnUnioList" picture="paihang" width={300} height={90} />
        <Entrance id="btnExitUnio" picture="tuichu" width={300} height={90} />
      </group>
      <group in="n3" {...ALL} touchThrough>
        <label id="labelTitle" {...NAME} horizontalCenter={0} y={104} />
        <group y={148} horizontalCenter={0}>
          <Field id="textinputName" />
        </group>
        <label id="labelTip" {...NOTE} horizontalCenter={0} y={228} />
        <Price image="imgCost" count="labelCost" horizontalCenter={0} bottom={122} />
        <Action id="btnChange" horizontalCenter={0} bottom={36} />
      </group>
      <group in="n4" {...ALL} touchThrough>
        <label id="labelShow" {...TEXT} size={24} horizontalCenter={0} y={100} maxWidth={600} maxLines={1} />
        <group horizontalCenter={0} verticalCenter={6} layout={vertical({ gap: 10 })}>
          <Post id="gpMengZhu" labelId="labelMengZhu" markId="imgMengZhu" />
          <Post id="gpFuMengZhu" labelId="labelFuMengZhu" markId="imgFuMengZhu" />
          <Post id="gpElite" labelId="labelElite" markId="imgElite" />
          <Post id="gpMember" labelId="labelMember" markId="imgMember" />
        </group>
        <Action id="btnCancel" paint="green" horizontalCenter={-132} bottom={36} />
        <Action id="btnSuer" horizontalCenter={132} bottom={36} />
      </group>
    </group>
  </skin>
);

// ---- shared with other modules ---------------------------------------------------------------------------------------

/** Shows the name of an unlocked system, and a link to it. */
export const UnioTipViewSkin = () => (
  <skin {...ALL}>
    <Window name="新的征程" close="btnClose" height={400}>
      <group width={560} height={96} horizontalCenter={0} top={104}>
        <image source="com_img_tishi_png" {...ALL} />
        <label id="bitmalabel" {...ON_DARK} size={44} fontFamily="brush" {...MIDDLE} />
      </group>
      <label id="labelTip" {...TEXT} horizontalCenter={0} top={226} maxWidth={560} textAlign="center" />
      <Action id="btnEnter" horizontalCenter={0} bottom={36} />
    </Window>
  </skin>
);

/** Contents of a chest, optionally with a text. */
export const UnioCommonTipsViewSkin = () => (
  <skin {...ALL} states="words goods">
    <heroCommonDlgView {...ALL} dlgWidth={660} dlgHeight={390} when={{ goods: { dlgHeight: 310 } }} />
    <group width={660} height={390} {...MIDDLE} touchThrough when={{ goods: { height: 310 } }}>
      <label id="labelTips" {...TEXT} horizontalCenter={0} top={104} maxWidth={580} textAlign="center" />
      <group width={600} height={150} horizontalCenter={0} bottom={48}>
        <image source="com_img_inset_png" {...ALL} />
        <group id="listGoods" height={120} {...MIDDLE} />
      </group>
    </group>
  </skin>
);
