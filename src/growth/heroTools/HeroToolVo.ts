import { BaseVo } from '../../core/base';
import { GameUtils } from '../../core/GameUtils';
import type { KV } from '../../core/kv';
import { HeroToolConfig, type Tool, type ToolRow } from './HeroToolConfig';

/** Attributes from both kinds of levels, the total of both, and the score of this total. */
export interface ToolWorth {
  atrStrength: KV[];
  atrPractice: KV[];
  attribute: KV[];
  score: number;
  quality: number;
}

/** Calculates the value of tools, and caches it until a tool changes. */
export class HeroToolVo extends BaseVo<Tool> {
  inf: ToolRow | undefined;

  constructor(private readonly find: (uid: number) => Tool | undefined) {
    super();
  }

  /** Selects a tool. If there is no such tool, the values are empty. */
  get(uid: number): this {
    const tool = this.find(uid);
    this.inf = tool && HeroToolConfig.equip_tool[tool.tid];
    if (tool) return this.set(uid, tool);
    console.log('异常不存在的宝具id:', uid);
    return this.clear();
  }

  override update(): boolean {
    const tool = this.data!;
    const atrStrength = HeroToolConfig.attributesOf(tool, 'strengthen');
    const atrPractice = HeroToolConfig.attributesOf(tool, 'practice');
    const attribute = GameUtils.mergekvs(atrStrength, atrPractice);
    const score = HeroToolConfig.calcScore(attribute);
    Object.assign(this._fenv!, { atrStrength, atrPractice, attribute, score, quality: this.inf?.quality ?? 0 });
    return true;
  }

  override get fenv(): ToolWorth | undefined {
    return super.fenv as ToolWorth | undefined;
  }
}
