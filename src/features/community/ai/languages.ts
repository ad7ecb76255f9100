import { isOk } from '@/api/reply'
import { setUserLanguage } from '@/api/members'
import { choose, toast } from '@/kit/dialogs'
import { useAi } from '@/store/ai'
import { useStore } from '@/store/root'
import { withSpinner } from '@/ui/withSpinner'
import type { Language } from './flows'

/** The languages into which texts can be translated. */
export const languages: { name: string; value: Language }[] = [
  { name: '中文', value: 'Chinese' },
  { name: 'English', value: 'English' },
]

/** Keeps the member's choice with the account; gives it back once the back end has taken it. */
export async function saveLanguage(language: Language, refusal: string): Promise<Language | undefined> {
  const reply = await withSpinner(setUserLanguage({ language }))
  if (!isOk(reply)) return void toast(refusal)
  const ai = useAi()
  ai.isFirstTranslate = false
  return (ai.translateSource = language)
}

/** The language that the member reads. They are asked once; nothing when they close the question. */
export async function getLanguage(): Promise<Language | undefined> {
  const ai = useAi()
  if (!ai.isFirstTranslate && ai.translateSource) return ai.translateSource
  // The choice is kept with the account.
  if (!(await useStore().checkLogin())) return undefined
  const names = languages.map(({ name }) => name)
  const chosen = await choose(names, { title: '选择您的语言偏好', content: '后续可在【设置中心】中修改' })
  const language = languages.find(({ name }) => name === chosen)?.value
  return language && saveLanguage(language, '设置失败,请重试')
}
