import { menuEntry } from '../../components/menu/looks';

export default menuEntry;
