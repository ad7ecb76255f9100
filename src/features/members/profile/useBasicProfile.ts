import { computed, watch } from 'vue'
import { isOk, isOn } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import { redirect } from '@/kit/navigation'
import { usePage } from '@/kit/page'
import { useInit } from '@/store/init'
import { useWritingUntilSent } from '@/store/keptWriting'
import { launched } from '@/store/launched'
import { useStore } from '@/store/root'
import { routerTo } from '@/store/wayfinding'
import { withSpinner } from '@/ui/withSpinner'
import { fitsNewcomer, nicknameLimits } from '@/ui/fields/nicknameRule'
import { tellWhy } from '@/ui/publishing/contentViolation'
import { singly } from '@/ui/singly'
import { useGoingOn } from '@/ui/useGoingOn'
import { useOwnCard } from './useOwnCard'

/** Earlier versions may have kept real names under "profile". */
const name = 'basic profile'

export const sexes = ['保密', '男', '女'].map((name, value) => ({ name, value }))

/** The form for picture, name and sex, after the registration or later. */
export function useBasicProfile() {
  const store = useStore()
  const init = useInit()
  const isNew = Number(usePage().query.reg) === 1
  const goOn = useGoingOn()

  const { savePerson } = useOwnCard()
  const kept = useWritingUntilSent<{ nickname: string; sex: number }>()
  const { writing, shown: profile, known, open, drop } = kept

  const real = computed(() => store.userInfo.real_name)
  /** Whether the name can't be changed, because the site shows members' real names. */
  const isLocked = computed(() => {
    const mode = init.config.organization_set_data?.organization_show_nickname
    return Number(mode ?? 2) === 0 && Boolean(real.value)
  })

  const record = () => ({ nickname: store.userInfo.nickname ?? '', sex: Number(store.userInfo.sex ?? 0) })
  void launched.then(() => open(name, record()))
  watch(record, now => writing.value && open(name, now))

  /** What the field for the name shows. The real name is never sent as a nickname. */
  const shownName = computed({
    get: () => (isLocked.value ? real.value : profile.value?.nickname) ?? '',
    set: nickname => writing.value && Object.assign(writing.value, { nickname }),
  })

  /** The picture. Until new members choose one, it is the site's own picture for their sex. */
  const avatar = computed(() => {
    const { default_avatar, default_female_avatar } = init.config
    const own = store.userInfo.avatar_128
    const isDefault =
      !own || [default_avatar, default_female_avatar].some(picture => picture && own.startsWith(picture))
    if (!isNew || !isDefault) return own || default_avatar
    return profile.value?.sex === 2 ? default_female_avatar : default_avatar
  })

  const limits = computed(() => nicknameLimits(init.config))

  const save = singly(async () => {
    if (!profile.value) return
    const own = profile.value
    own.nickname = isLocked.value ? record().nickname : own.nickname.trim()
    if (!isLocked.value && !fitsNewcomer(own.nickname, limits.value)) return toast('昵称不符合规范！')
    const reply = await withSpinner(savePerson({ own, known: known.value }))
    if (!reply) return
    if (!isOk(reply)) return tellWhy(reply)
    drop(name)
    void goOn(leave)
  })

  function leave() {
    if (!isNew) return routerTo({ url: '/pages/user/index' })
    const { channel_first_page_open, recommend_at } = init.config
    if (isOn(channel_first_page_open)) return redirect('/packageA/channel/guide-channel')
    return isOn(recommend_at)
      ? redirect('/user/login-reg/recommend-user-guide')
      : store.jumpLoginRedirectUrl()
  }

  return { profile, record, isNew, shownName, isLocked, avatar, limits, save }
}
