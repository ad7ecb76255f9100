import type { CertificationCondition, CertificationType } from '@/api/certification'
import { isOn } from '@/api/reply'
import { homePage } from '@/store/navigation'

type Status = CertificationType['status']

/** The member's application is with the site, or has been accepted. */
export const isTaken = (status: Status) => ['0', '1'].includes(String(status))

const buttons: Record<string, string> = { '-1': '重新申请', 0: '资料审核中', 1: '已认证' }
export const applyButton = (status: Status) => buttons[String(status)] ?? '立即申请'

/** Only null says that there was no application yet. */
export const mayApply = ({ status, satisfy_status }: CertificationType) =>
  (status === null || String(status) === '-1') && isOn(satisfy_status)

export const isMet = ({ condition }: CertificationCondition) => isOn(condition.satisfy.status)

/** Nothing in the app fulfils it. */
export const isBeyondApp = ({ condition }: CertificationCondition) => condition.name === 'rztj4'

const places: Record<string, string> = {
  rztj1: '/user/login-reg/perfect-userinfo',
  rztj2: '/user/account/rebind?type=phone',
  rztj7: '/user/account/rebind?type=email',
}
/** Where a condition is fulfilled. */
export const placeOf = ({ condition }: CertificationCondition) => places[condition.name] ?? homePage
