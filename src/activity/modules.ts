import framework from './module';
import { rebate, rebate2, rebate10096, rebate10128 } from './rebate/rebates';

const activities = [rebate, rebate2, rebate10096, rebate10128];

/** The framework, and every activity that stands on it. */
export default [framework, ...activities.map(({ module }) => module)];
