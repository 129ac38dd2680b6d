export { sideTab as default } from '../../components/menu/look';
