import type { ApplicationItem, CertificationCondition, CertificationType } from '@/api/certification'
import { isOn } from '@/api/reply'
import { toast } from '@/kit/dialogs'
import type { Address } from '@/kit/route'
import { phoneItem } from '@/kit/storage'
import { homePage } from '@/store/wayfinding'
import type { FormItem } from '@/ui/fields/form/formRules'

/** The agreement that is being read. */
export const openAgreement = phoneItem<NonNullable<CertificationType['agreement']> | string>('authAgreement')

type Status = CertificationType['status']

/** Whether an application is under review or accepted. */
export const isUnderWay = (status: Status) => ['0', '1'].includes(String(status))

const buttons: Record<string, string> = { '-1': '重新申请', 0: '资料审核中', 1: '已认证' }
export const applyButton = (status: Status) => buttons[String(status)] ?? '立即申请'

/** Whether the member may apply. No status means that they haven't applied yet. */
export const mayApply = ({ status, satisfy_status }: CertificationType) =>
  (status === undefined || String(status) === '-1') && isOn(satisfy_status)

export const isMet = ({ condition }: CertificationCondition) => isOn(condition.satisfy?.status)

/** Whether the member can do nothing in the app to meet a condition. */
export const isBeyondApp = ({ condition }: CertificationCondition) => condition.name === 'rztj4'

const places: Record<string, Address> = {
  rztj1: '/user/login-reg/perfect-userinfo',
  rztj2: '/user/account/rebind?type=phone',
  rztj7: '/user/account/rebind?type=email',
}
/** The page where the member can meet a condition. */
export const placeOf = ({ condition }: CertificationCondition) => places[condition.name] ?? homePage

/** Reads the title that will stand beside the member's name. */
function readTitle(typed: string) {
  const title = typed.replace(/[^a-z\u4e00-\u9fa5]/gi, '')
  if (title !== typed) toast('请输入中文或者英文！')
  return title.slice(0, 8)
}

export const toFormItem = (item: ApplicationItem): FormItem => ({
  ...item,
  required: isOn(item.is_must) ? `${item.name}不能为空` : '',
  clean: item.field === 'rztx' ? readTitle : undefined,
  firstYear: 1950,
})
