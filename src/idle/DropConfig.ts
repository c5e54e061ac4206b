export { DropConfig } from '../ui/items/DropConfig';
