/** Every area registers its handlers when it is loaded: a new one only needs its line here. */
import './hall/auth';
import './hall/content';
import './logic/award';
import './logic/battle';
import './logic/card';
import './logic/entry';
import './logic/game';
import './logic/item';
import './logic/role';
import './logic/shop';
import './logic/task';
import './room';
import './team/lobby';
import './team/battle';
import './team/match';
import './comm';
