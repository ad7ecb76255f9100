/*
 * Shows which outside services can open the member's account, and whether each is bound. The
 * site's settings choose among the fixed `kinds`, and the list that `load` fetches adds the state
 * of each; `accounts` follows both. Nothing is fetched until `load` is called. Unbinding fetches
 * the list again, while `bindWeCom` leaves that to its caller.
 */
import { computed, ref } from 'vue'
import { isAccepted, reasonOf } from '@/api/accountReply'
import { answered } from '@/api/api'
import { infoOf, isOk, isOn, type Reply } from '@/api/reply'
import { type OutsideAccount, thirdPartyBindList, unbindThirdAccount, weComBindByCode } from '@/api/user'
import { weChatBindDel } from '@/api/weixin'
import { toast } from '@/kit/dialogs'
import { useInit } from '@/store/init'

/**
 * `sign` ties three things together: this entry, its switch in `login_set` and its record in the
 * site's list. It has to be spelled the same in all of them.
 */
interface Kind {
  sign: OutsideAccount['sign']
  name: string
  unbind: () => Promise<Reply>
  /** Where it can be bound, as long as that isn't here. */
  elsewhere: string
}

const kinds: Kind[] = [
  { sign: 'weixin', name: '微信', unbind: weChatBindDel, elsewhere: '功能开发中' },
  {
    sign: 'dingding',
    name: '钉钉',
    unbind: () => unbindThirdAccount({ type: 'dingding' }),
    elsewhere: '请在钉钉浏览器中打开',
  },
  {
    sign: 'apple_id',
    name: 'Apple ID',
    // The type that this request takes differs from `sign`: "ios" for `apple_id`, and "wechat" for
    // `qy_weixin` below.
    unbind: () => unbindThirdAccount({ type: 'ios' }),
    elsewhere: '请在苹果APP中打开',
  },
  {
    sign: 'qy_weixin',
    name: '企业微信',
    unbind: () => unbindThirdAccount({ type: 'wechat' }),
    elsewhere: '请在浏览器中打开',
  },
  {
    sign: 'fly',
    name: '飞书',
    unbind: () => unbindThirdAccount({ type: 'fly' }),
    elsewhere: '请在飞书客户端中打开',
  },
]

/** Accounts of other services that open the member's own: those that the site takes. */
export function useOutsideAccounts() {
  const { config } = useInit()
  // Undefined until the first list has come. Until then `shown` stays empty, so that nobody is
  // told "未绑定" too early.
  const list = ref<OutsideAccount[]>()

  async function load() {
    const reply = await thirdPartyBindList()
    // A refused reply leaves the earlier list in place.
    if (isOk(reply)) list.value = reply.data
  }

  const accounts = computed(() =>
    kinds
      .filter(({ sign }) => isOn(config.login_set[sign]?.status))
      .map(kind => {
        const account = list.value?.find(({ sign }) => sign === kind.sign)
        const bound = isOn(account?.is_bind)
        // A bound account without a name still shows as "已绑定".
        const known = bound ? account?.name || '已绑定' : '未绑定'
        return { ...kind, bound, shown: list.value ? known : '' }
      }),
  )

  return {
    accounts,
    load,
    async unbind({ unbind }: Kind) {
      // This calls the request of the given kind, not the method itself. The list is loaded again
      // after a refusal too, so it shows what the site holds.
      const reply = await answered(unbind())
      if (!reply) return
      toast(isAccepted(reply) ? infoOf(reply) : reasonOf(reply))
      await load()
    },
    /** With the code that the service has sent the member back with; it is good for one time. */
    async bindWeCom(code: string) {
      const reply = await answered(weComBindByCode({ code }))
      if (reply) toast(infoOf(reply))
    },
  }
}
