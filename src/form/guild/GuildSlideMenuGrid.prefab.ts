export { menuEntry as default } from '../../components/menu/looks';
