import { sideTab } from '../../components/menu/looks';

export default sideTab;
