import { App } from '../../../core/App';
import { type KV, pairs, sumById } from '../../../core/kv';
import { StringUtils } from '../../../ui';
import { ofArtifact } from '../../strength';
import { ArtifactConfig } from './ArtifactConfig';
import type { Artifact } from './ArtifactModel';

/** Returns the attributes of an artifact at its level. */
export const attributesOf = ({ tid, slv }: Pick<Artifact, 'tid' | 'slv'>): KV[] =>
  sumById(ofArtifact(ArtifactConfig, { tid, slv }));

export function scoreOf({ tid, slv }: Pick<Artifact, 'tid' | 'slv'>): number {
  const added = slv > 0 ? Number(ArtifactConfig.artifact_level[slv]?.scoreadd ?? 0) * slv : 0;
  return Number(ArtifactConfig.artifact_base[tid]?.score ?? 0) + added;
}

const CHARS_PER_LINE = 40;

/** Returns the talents as two columns of markup with matching lines: required levels, and descriptions. */
export function talentColumns(tid: number, level: number) {
  const talents = pairs(ArtifactConfig.artifact_base[tid]?.talent).map(({ k: need, v }) => {
    const desc = String(ArtifactConfig.artifact_talent[v]?.desc ?? '');
    return { need, desc, colour: level < need ? '#66615C' : '#479000' };
  });
  return {
    levels: talents
      .map(
        ({ need, desc, colour }) =>
          App.tr(11600, need, colour) +
          '\n'.repeat(Math.max(0, Math.ceil(StringUtils.strlen(desc) / CHARS_PER_LINE) - 1)),
      )
      .join('\n'),
    words: talents.map(({ desc, colour }) => App.tr(11601, desc, colour)).join('\n'),
  };
}
