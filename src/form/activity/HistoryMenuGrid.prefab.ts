import { wideTab } from '../../components/menu/looks';

export default wideTab;
