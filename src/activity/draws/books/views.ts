import { ObtainType } from '../../../recruit/JuXianGeConfig';
import { bookUp } from './activity';
import {
  BookUpMainView,
  BookUpPreviewItemRenerer,
  BookUpSelectBookView,
  claims,
  resultOptions,
} from './BookUpMainView';

export default bookUp.screens({
  tab: { 46210: { BookUpMainView } },
  popups: { 46211: { BookUpSelectBookView } },
  classes: { BookUpPreviewItemRenerer },
  milestoneClaims: [claims],
  draws: { [ObtainType.BookUp]: resultOptions },
});
