/** What a login needs of features of which no role has anything yet. Whoever builds one takes its lines along. */
import { serveEmpty } from '../serve';

serveEmpty(
  'logic/activity/GetTimeLimitActivityDataByUin',
  'logic/recharge/GetGameConsumeDataByTime',
  'logic/role/CheckGameDailyData',
);
