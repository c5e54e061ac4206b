import { App } from '../../core/App';
import { ArtifactConfig } from './ArtifactConfig';

export class ArtifactUtil {
  /** Copies that went into this one. */
  static calculatePropExpendCountById(id: number): number {
    return ArtifactConfig.getRYCountByLv(App.UserData.artifact.get(id)?.slv ?? 0);
  }
}
