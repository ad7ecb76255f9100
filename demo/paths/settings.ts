import { type Paths, flag, loggedIn, ok, refuse } from '../call'
import { withoutPopups } from '../members/people'
import { perSite } from '../site'

/** The site's rules, with a table that is wider than a phone. */
const rules: Record<string, string> = {
  1: `<p>发帖、评论和签到都会增加经验，经验决定等级。</p>
<table width="900"><tbody>
<tr><th>等级</th><th>所需经验</th><th>每天可发布</th><th>可上传附件</th><th>专属标识</th></tr>
<tr><td>LV1 初来乍到</td><td>0</td><td>5 篇</td><td>10 MB</td><td>无</td></tr>
<tr><td>LV2 常来坐坐</td><td>100</td><td>10 篇</td><td>20 MB</td><td>铜色标识</td></tr>
<tr><td>LV3 熟门熟路</td><td>500</td><td>20 篇</td><td>50 MB</td><td>银色标识</td></tr>
</tbody></table>`,
  3: '<h3>怎样获得积分</h3><ol><li>每天签到</li><li>完成任务</li><li>内容被版主奖励</li></ol><h3>积分有什么用</h3><p>在积分商城兑换礼品，或打赏喜欢的作者。</p>',
  4: '<p>每天可签到一次，连续签到奖励递增。</p><p>中断后从第一天重新计算。</p>',
}

/** Members who are reminded of signing in. */
const reminded = perSite(() => new Set<number>())

/** What members choose for themselves, and what they read about the site. */
export const settings: Paths = {
  'vyapi/user/getSignRemind': call =>
    ok({ site_open: 1, remind_time: '21:30', open: flag(reminded(call.site).has(loggedIn(call).uid)) }),
  'vyapi/user/setSignRemind': call => {
    const { uid } = loggedIn(call)
    if (Number(call.fields.status)) reminded(call.site).add(uid)
    else reminded(call.site).delete(uid)
    return ok('')
  },
  'vyapi/Commessage/user_set_popup': call => {
    const { uid } = loggedIn(call)
    if (Number(call.fields.status)) withoutPopups(call.site).delete(uid)
    else withoutPopups(call.site).add(uid)
    return ok('设置成功')
  },
  'vyapi/user/desc/type/*': ({ fields }) => {
    const text = rules[String(fields.value)]
    return text ? ok(text) : refuse('内容不存在')
  },
  'vyapi/com/del_reason_type': () =>
    ok(
      ['垃圾广告', '人身攻击', '内容不实', '重复发布', '发错版块'].map((name, index) => ({
        id: index + 1,
        name,
      })),
    ),
}
