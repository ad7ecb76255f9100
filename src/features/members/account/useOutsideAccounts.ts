import { computed } from 'vue'
import { infoOf, isOk, isOn, reasonOf, type Reply } from '@/api/reply'
import {
  appleIdBind,
  dingTalkBind,
  type OutsideAccount,
  thirdPartyBindList,
  unbindThirdAccount,
  weChatBindDel,
  weComBindByCode,
  weixinAppWechatBind,
} from '@/api/account'
import { askApp, isOffered } from '@/features/members/login'
import type { Visit } from '@/kit/answerOf'
import { ask, toast } from '@/kit/dialogs'
import { loginApps } from '@/kit/loginApps'
import { useInit } from '@/store/init'
import { withSpinner } from '@/ui/withSpinner'
import { singly } from '@/ui/singly'
import { ifKnown, useQuery } from '@/ui/useQuery'

interface Kind {
  sign: OutsideAccount['sign']
  name: string
  unbind: () => Promise<Reply>
  /** Binds the account; gives nothing when the member has changed their mind. Missing when this phone can't do it. */
  bind?: () => Promise<Reply | undefined>
  /** Tells where else the account can be bound. */
  elsewhere: string
}

/** Binds an account: the app of the service gives a proof, and the back end reads there whose account it is. */
const bindWith =
  <Proof>(app: () => Visit<Proof | undefined>, send: (proof: Proof) => Promise<Reply>) =>
  async () => {
    const proof = await askApp(app)
    return proof ? withSpinner(send(proof)) : undefined
  }

const { weixin, apple, dingding } = loginApps

const kinds: Kind[] = [
  {
    sign: 'weixin',
    name: '微信',
    unbind: weChatBindDel,
    bind: weixin && bindWith(weixin, weixinAppWechatBind),
    elsewhere: '功能开发中',
  },
  {
    sign: 'dingding',
    name: '钉钉',
    unbind: () => unbindThirdAccount({ type: 'dingding' }),
    bind:
      dingding &&
      bindWith(
        () => dingding(useInit().config.dd_auth_crop_id ?? ''),
        code => dingTalkBind({ code }),
      ),
    elsewhere: '请在钉钉浏览器中打开',
  },
  {
    sign: 'apple_id',
    name: 'Apple ID',
    unbind: () => unbindThirdAccount({ type: 'ios' }),
    bind: apple && bindWith(apple, info => appleIdBind({ info })),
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

/** The accounts of other services with which the member can log in, as far as the site allows them. */
export function useOutsideAccounts() {
  const told = useQuery(thirdPartyBindList, { renews: true })
  const list = computed(() => ifKnown(told.now))

  const accounts = computed(() =>
    kinds
      .filter(({ sign }) => isOffered(sign))
      .map(kind => {
        const account = list.value?.find(({ sign }) => sign === kind.sign)
        const bound = isOn(account?.is_bind)
        const known = bound ? account?.name || '已绑定' : '未绑定'
        return { ...kind, bound, shown: list.value ? known : '' }
      }),
  )

  async function tell(reply?: Reply) {
    if (!reply) return
    toast(isOk(reply) ? infoOf(reply) : reasonOf(reply))
    await told.renew()
  }

  return {
    accounts,
    /** Whether it is known what is bound. If not, it is asked for again, and a failure is told. */
    async areKnown() {
      if (list.value) return true
      const reply = await withSpinner(told.needed())
      if (!isOk(reply)) toast(reasonOf(reply))
      return false
    },
    bind: singly(async ({ bind, elsewhere }: Kind) => (bind ? tell(await bind()) : toast(elsewhere))),
    unbind: async ({ unbind }: Kind) => tell(await withSpinner(unbind())),
    /**
     * Binds the account whose code came back from the service's web page. A stranger could send a link with a code of
     * their own, and get into the member's account: so the member is asked first.
     */
    async bindWeCom(code: string) {
      const content = '绑定后，可以用这个企业微信账号登录当前账号。确认是您本人的操作吗？'
      if (await ask({ title: '绑定企业微信', content, confirmText: '绑定' }))
        await tell(await withSpinner(weComBindByCode({ code })))
    },
  }
}
