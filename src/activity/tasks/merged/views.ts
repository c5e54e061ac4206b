import { mergeweal } from './activity';
import { MergeWealDetailView, MergeWealView } from './MergeWealView';

export default mergeweal.screens({
  tab: { 50601: { MergeWealView } },
  popups: { 50602: { MergeWealDetailView } },
});
