import { App } from '../../core/App';
import { GameData } from '../../core/GameData';
import { AvatarConfig } from '../../player/AvatarConfig';
import { RankType } from '../../social/rank/RankType';
import {
  type Board,
  BaseUiView,
  ItemConfig,
  listIn,
  type Place,
  plain,
  Row,
  showBoard,
  showItems,
  showPlace,
  standFigure,
  StringUtils,
  TabWindow,
  wearing,
} from '../../ui';
