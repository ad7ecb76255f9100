import { isOn } from '@/api/reply'
import type { DistributorState } from '@/api/promotion'
import { goodsAddress } from '@/features/shop/goods'
import type { Address } from '@/kit/route'

interface DistributorOffer {
  lines: [string, string]
  /** What the member still has to do. */
  conditions?: string[]
  button: string
  /** Where the button leads. Missing: it only closes the sheet. */
  leads?: 'application' | { to: Address }
}

/** What to tell a member who doesn't sell for the site yet. */
export function distributorOffer(state: DistributorState): DistributorOffer {
  const { on_apply, agent_way, arrive_condition, need_condition = [], goods_type, goods } = state
  if (isOn(on_apply))
    return { lines: ['您好，您的申请已经提交', '我们将在3-7个工作日内为您审核'], button: '好的' }
  if (Number(agent_way) === 1 || isOn(arrive_condition))
    return {
      lines: ['恭喜，您已达到相关要求', '可以申请开通推广权限啦！'],
      button: '立即申请，马上赚钱',
      leads: 'application',
    }

  const lines: DistributorOffer['lines'] = ['抱歉，您未达到相关要求，', '暂无法开通相关权限！']
  if (Number(agent_way) !== 3) return { lines, conditions: need_condition, button: '好的' }
  const { id = '', store_name = '', name = '', type } = goods ?? {}
  if (goods_type === 'one_goods')
    return {
      lines,
      conditions: [`购买指定商品：${store_name}`],
      button: '立即前往',
      leads: { to: goodsAddress('mall', { id }) },
    }
  if (goods_type === 'column_goods')
    return {
      lines,
      conditions: [`购买指定${Number(type) === 0 ? '专栏' : '单品'}：${name}`],
      button: '立即前往',
      leads: { to: goodsAddress('school', { id, type }) },
    }
  return { lines, conditions: goods_type === 'all_goods' ? ['购买任意商品'] : [], button: '我知道了' }
}
