/*
 * Serves the site's rule texts, the list of deletion reasons and two switches that members set for
 * themselves. Each switch is a set of member ids kept per site, so being in the set is the whole
 * setting and repeating a call changes nothing.
 */
import { type Paths, flag, loggedIn, ok, refuse } from '../call'
import { deletionReasons } from '../community/decisions'
import { withoutPopups } from '../members/people'
import { expOfLevels } from '../shop/money'
import { perSite } from '../site'

/** The site's rules. */
const rules: Record<string, string> = {
  1: `<p>签到和参与讨论会增加经验，经验决定等级。加入社区时就是 LV1。</p>
<table><tbody>
<tr><th>等级</th><th>所需经验</th></tr>
${expOfLevels.map((exp, index) => `<tr><td>LV${index + 1}</td><td>${exp}</td></tr>`).join('')}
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
    // A status of "0" gives 0 and a missing one NaN, and both turn the reminder off.
    if (Number(call.fields.status)) reminded(call.site).add(uid)
    else reminded(call.site).delete(uid)
    return ok('')
  },
  'vyapi/Commessage/user_set_popup': call => {
    const { uid } = loggedIn(call)
    // This set holds those who turned popups off, so the switch works the other way round: a
    // nonzero status removes the member.
    if (Number(call.fields.status)) withoutPopups(call.site).delete(uid)
    else withoutPopups(call.site).add(uid)
    return ok('设置成功')
  },
  'vyapi/user/desc/type/*': ({ fields }) => {
    // An unlisted type, such as 2, finds no text and is refused.
    const text = rules[String(fields.value)]
    return text ? ok(text) : refuse('内容不存在')
  },
  'vyapi/com/del_reason_type': () => ok(deletionReasons.map((name, index) => ({ id: index + 1, name }))),
}
