import { bookStore } from './activity';
import { BookStoreView } from './BookStoreView';

export default bookStore.screens({ tab: { 46602: { BookStoreView } } });
