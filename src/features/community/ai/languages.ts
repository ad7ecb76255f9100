import { isOk } from '@/api/reply'
import { setUserLanguage } from '@/api/members'
import { toast } from '@/kit/dialogs'
import { useAi } from '@/store/ai'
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
