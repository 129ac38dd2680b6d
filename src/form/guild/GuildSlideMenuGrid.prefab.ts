export { menuEntry as default } from '../../components/menu/look';
