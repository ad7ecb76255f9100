import { toast } from '@/kit/dialogs'
import { topPage } from '@/kit/navigation'
import { navToLoginUrl } from '@/store/navigation'
import { singly } from '@/ui/singly'

/** What a guest's tap leads to: the login page, once they have read why. */
export const useLoginPrompt = () =>
  singly(async () => {
    const page = topPage.value
    toast('请先登录')
    await new Promise(resolve => setTimeout(resolve, 1000))
    if (topPage.value === page) await navToLoginUrl()
  })
