import { type FragmentMergeRules, FragmentMergeView } from '../../common/gear';
import { CommEvent } from '../../core/CommEvent';
import { GuoQiProxy } from './GuoQiProxy';

/** Makes treasures from fragments. */
export class GuoqiShardHcView extends FragmentMergeView {
  protected readonly rules: FragmentMergeRules = {
    on: [CommEvent.DAOJU_GX],
    makes: row => Number(row.ware),
    start: 'one',
    send: (row, amount) => GuoQiProxy.inst().hecheng(Number(row.ware), amount),
  };

  constructor() {
    super();
    this.setResGp('release_guoqiIcon');
  }
}
