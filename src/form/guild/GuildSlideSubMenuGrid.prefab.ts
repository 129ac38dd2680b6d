export { subMenuEntry as default } from '../../components/menu/look';
