import { App } from '../../core/App';
import { CommEvent } from '../../core/CommEvent';
import { defineModule } from '../../core/module';
import { TOOLS_SYSTEM } from '../../core/systems';
import { HeroEvent } from '../../hero/HeroEvent';
import { HeroToolConfig } from './HeroToolConfig';
import { HeroToolEvent } from './HeroToolEvent';
import { HeroToolModel } from './HeroToolModel';
import { HeroToolProxy } from './HeroToolProxy';
import { tools } from './tools';

const model = () => App.UserData.heroTool;

export default defineModule({
  configs: { HeroToolConfig },
  models: { heroTool: HeroToolModel },
  loginRequests: { 5601: () => HeroToolProxy.inst().load() },
  itemChanges: { htl: gained => model().take(gained) },
  gear: [tools],
  /** Red dot if a tool can be made in the smith's hall. */
  reds: {
    [TOOLS_SYSTEM]: { on: [HeroEvent.EQUIP_COUNT_UPDATE, CommEvent.DAOJU_GX], test: () => model().canEquipTool() },
  },
  toolCraft: {
    free: id => model().getCount(id),
    red: ({ id }) => model().canEquipToolById(id),
    send: (id, amount) => HeroToolProxy.inst().synthetic(id, amount),
    done: HeroToolEvent.HERO_TOOL_SYNTHETIC,
  },
});
