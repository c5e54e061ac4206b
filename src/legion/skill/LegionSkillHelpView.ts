import { showHead } from '../../common/players/looks';
import { App } from '../../core/App';
import type { GameEvent } from '../../core/EventMgr';
import { ui } from '../../core/ui';
import { DialogView, escapeText, listIn, Row, withSkin } from '../../ui';
import { UnioConfig } from '../UnioConfig';
import { UnioEvent } from '../UnioEvent';
import { LegionSkillProxy } from './LegionSkillProxy';
import { skills } from './research';
import type { HelpEntry } from './types';

const GREEN = '#307607';
const RED = '#AD1800';
const PLAIN_FRAME = 'box_01_png';

/** Returns the colour of a number: red for 0, green for others. */
const colourOf = (left: number): string => (left > 0 ? GREEN : RED);

/** Whether the player can still help today. If not, shows a toast. */
function mayHelp(): boolean {
  if (!skills().helpsLeft) ui.toast(App.tr(22238));
  return skills().helpsLeft > 0;
}

/** A member's research, with a button to help. */
export class LegionSkillHelpItemRenderer extends withSkin(Row<HelpEntry>, 'LegionSkillHelpItemSkin') {
  override get recordId(): number {
    return this.data.aid;
  }

  protected draw(entry: HelpEntry): void {
    const { aid, n: name, sn: skill, lv, h: hasHelped, yp: appearance } = entry;
    const remaining = skills().helpsReceivable(entry);
    const refusal = hasHelped ? 22227 : remaining ? undefined : 22236;
    showHead({ headItem: this.headItem, iconBg: this.iconBg, iconTitle: this.title }, appearance, PLAIN_FRAME);
    this.lbLv.text = String(appearance.l);
    this.labName.text = name;
    this.labStudy.textFlow = App.tr2(22224, escapeText(skill), lv);
    this.labHelp.textFlow = App.tr2(22225, colourOf(remaining), remaining, UnioConfig.setting('techhelp'));
    this.btnHelp.label = App.tr(refusal ?? 22226);
    this.btnHelp.setBgGray(refusal !== undefined);
    this.scope.tap(this.btnHelp, () => {
      if (refusal) ui.toast(App.tr(refusal));
      else if (mayHelp()) void LegionSkillProxy.inst().scienceHelpReq(aid);
    });
  }
}

/** Lists the research of other members. */
export class LegionSkillHelpView extends withSkin(DialogView, 'LegionSkillHelpSkin') {
  protected override readonly dialog = { title: 22223 };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btnHelp.label = App.tr(22228);
    this.labNull.text = App.tr(22240);
    this.grpNull.visible = false;
  }

  override open(): void {
    super.open();
    this.scope.on(UnioEvent.LEGION_SCIENCE_MENU, this.#show, this);
    this.scope.on(UnioEvent.LEGION_SCIENCE_HELP, this.#load, this);
    this.scope.tap(this.btnHelp, this.#helpAll, this);
    this.scope.load(this.#load, this);
  }

  #load(): void {
    void LegionSkillProxy.inst().scienceMenuReq();
  }

  #show({ data: entries = [] }: GameEvent<HelpEntry[] | undefined>): void {
    const { helpsLeft } = skills();
    this.grpNull.visible = !entries.length;
    this.labHelp.textFlow = App.tr2(22237, colourOf(helpsLeft), helpsLeft, UnioConfig.setting('techgive'));
    listIn<HelpEntry>(this.scope, this.list, { row: LegionSkillHelpItemRenderer }).refreshList(entries, true);
  }

  /** Helps with all research in the list, up to the daily limit. */
  #helpAll(): void {
    const { sr, helpable, helpsLeft } = skills();
    // If no member is researching (`sr.sh` is empty), the toast says so, even if the daily limit is reached.
    if (sr?.sh?.length && !mayHelp()) return;
    if (!helpable.length) ui.toast(App.tr(22239));
    else void LegionSkillProxy.inst().scienceHelpReq(...helpable.slice(0, helpsLeft).map(({ aid }) => aid));
  }
}
