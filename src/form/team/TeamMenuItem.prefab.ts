export { tab as default } from '../../components/menu/look';
