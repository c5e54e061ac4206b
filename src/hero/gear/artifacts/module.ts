import { App } from '../../../core/App';
import { defineModule } from '../../../core/module';
import { ArtifactConfig } from './ArtifactConfig';
import { ArtifactModel } from './ArtifactModel';
import { ArtifactProxy } from './ArtifactProxy';

export default defineModule({
  configs: { ArtifactConfig },
  models: { artifact: ArtifactModel },
  loginRequests: { 2620: () => ArtifactProxy.inst().load() },
  itemChanges: { uaf: copies => App.UserData.artifact.update({ as: copies }) },
  holdings: [{ from: 50_001, to: 54_999, count: id => App.UserData.artifact.getAllCount(id) }],
});
