import { crazyshop } from './activity';
import { CrazyShopCartView } from './CrazyShopCartView';
import { CrazyShopDetailView } from './CrazyShopDetailView';
import { CrazyShopView } from './CrazyShopView';

export default crazyshop.screens({
  window: { 48600: { CrazyShopView } },
  popups: { 48601: { CrazyShopCartView }, 48602: { CrazyShopDetailView } },
});
